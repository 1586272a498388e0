/*
 * Runs the popup that lists what can be built, with an inbox tab, a video for a reward and the bar
 * of the big missions. Opening it reads the saved progress, picks the unbuilt missions of the
 * current phase, makes rows for them up to mostRows and only then draws the tab.
 * DecorateController counts builds towards the big missions and leaves a name in a shared trail,
 * from which UpdateUIMSB decides whether the bar moves. Rewards are booked in a SaveTransaction
 * before their box is presented.
 */
#include "game/decoration/MissionController.h"

#include "engine/device/Device.h"
#include "game/app/SupportMail.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/AppTables.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/decoration/DecorateController.h"
#include "game/decoration/ReviewRewardMSB.h"
#include "game/decoration/itemDecorate.h"
#include "game/map/hub/TopBarMap.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(MissionController, PopupBase);

namespace {
// The trail puts a blank behind each name, hence the one at the end. With any further step in the
// trail the texts differ.
constexpr std::string_view strUserBuild = "CaculatorMSB ";

bool IsVideoLeft() {
  // Without a table there is no video. With a NumAds of 3 the third one watched is the last.
  const auto& videos = GameSetting::_AdsDecoMission;
  return !videos.empty() && DataManager::m_DataDecorate.NumAdsDecoMissionWatched < videos[0].NumAds;
}

// Those of its three that a big mission can give.
std::vector<Reward> RewardMSB(const MissionBigData& row) {
  std::vector<Reward> rewards = PairRewards({row.TypeReward1, row.TypeReward2, row.TypeReward3},
                                            {row.NumberReward1, row.NumberReward2, row.NumberReward3});
  std::erase_if(rewards, [](const Reward& reward) {
    using enum REWARD_TYPE;
    const REWARD_TYPE type = reward.type;
    // A test by range leans on the order of the enum: a type added between HeartIntiny and
    // EasyCombo passes too.
    return !((type >= HeartIntiny && type <= EasyCombo && type != CookDouble) || type == Coins ||
             type == Gems || type == REWARD_TYPE::Card || type == HelpingHand);
  });
  return rewards;
}

// Before the rewards are granted, so that the counters have something to count.
void ShowCounters(bool boosters) {
  MapBars::Hide();
  MiniTopbar::Open(true, true, boosters, true);
}

RewardSource Source(const char* name) { return {name, name, name}; }
}  // namespace

ProcessMission& MissionController::ProgressOf(int id) {
  // The reference points into processMissions, so it is void once LoadDataMission has filled the
  // list anew.
  const auto found = std::ranges::find(processMissions, id, &ProcessMission::ID);
  if (found == processMissions.end()) throw std::runtime_error(Cat("there is no mission ", id));
  return *found;
}

void MissionController::OnCreated() {
  if (!Instance) Instance = this;
  GameSetting::setAlphaBlack(*imgBlack);
  EventDispatcher::instance.AddListener(EventName::ClickbtnDoit, {this, &MissionController::EventHide});
  // Comes before SetTab, which reads the rows and showItemAds.
  CheckProgress();
  SetTab(0);
  SetActivebtnUpdate();
  imgAvarDecorate->SetSprite(sprAvarDeco.at(DecorateController::Instance->IDDecorate != 1));
}

// A row may have shown a payment that is never made now.
void MissionController::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  if (TopBarMap::Instance) TopBarMap::Instance->UpdateCard();
  if (ReviewRewardMSB::Instance) ReviewRewardMSB::Instance->Close();
  ClearLstCloneItemMission();
  PopupBase::Hide();
}

// Unlike Hide it leaves the rows alone, plays no sound and doesn't refresh the card count.
void MissionController::EventHide() {
  if (ReviewRewardMSB::Instance) ReviewRewardMSB::Instance->Hide();
  PopupBase::Hide();
}

// ---- What can be built ----

std::vector<MisionData> MissionController::NotBuilt(const std::vector<ProcessMission>& progress,
                                                    const std::map<int, MisionData>& missions) {
  std::vector<MisionData> open;
  // The first mission not built sets the phase. With phases 1, 1, 2 and the first one built, only
  // the second is open; the third waits. When all are built this is the end of the list, but the
  // loop then never looks at its Phase.
  const auto next = std::ranges::find(progress, false, &ProcessMission::Builted);
  for (const ProcessMission& one : progress)
    if (!one.Builted && one.Phase == next->Phase && missions.contains(one.ID))
      open.push_back(missions.at(one.ID));
  return open;
}

void MissionController::CheckProgress() {
  DecorateController::Instance->LoadDataMission();
  CaculatorMission();
}

void MissionController::CaculatorMission() {
  MissionCurrentPhaseNotComplate = NotBuilt(processMissions, GameSetting::_MissionDecorateData);
  for (const MisionData& mission : MissionCurrentPhaseNotComplate | std::views::take(mostRows))
    InitnextItemMission(mission);
  InitAdsMission();
}

void MissionController::InitnextItemMission(const MisionData& mission) {
  auto& row = rowTemplate->object().Copy(&Viewport->object()).Need<itemmission>();
  row.ID = mission.ID;
  row.bundlepack = mission.Bundle;
  row.UpdateUI(mission.Content, Cat(mission.Card));
  row.LoadIcon();
  row.object().SetActive(true);
  lstItemmissionClone.push_back(row);
}

void MissionController::ClearLstCloneItemMission() {
  for (const Ref<itemmission>& row : std::exchange(lstItemmissionClone, {})) row->object().Destroy();
}

// ---- Tabs ----

void MissionController::SetTab(int index) {
  _tabIndex = index;
  const bool inbox = index == 1;
  // Picture 0 is for the open tab and 1 for the other.
  btnToDo->object().Need<Image>().SetSprite(lstSpritab.at(inbox));
  btnInbox->object().Need<Image>().SetSprite(lstSpritab.at(!inbox));
  // May clear showItemAds, which is read below.
  UpdateUIbtn();
  txtRestaurantCompleted->object().SetActive(index == 0 && lstItemmissionClone.empty());
  for (const Ref<itemmission>& row : lstItemmissionClone) row->object().SetActive(!inbox);
  for (const Ref<Object>& entry : lstBtnTabInbox) entry->SetActive(inbox);
  itemWatchAds->SetActive(inbox || (index == 0 && showItemAds));
  // The video stands first in the inbox, but after the rows in the other tab.
  inbox ? itemWatchAds->SetIndex(0) : itemWatchAds->ToFront();
}

// While a card flies its row has to stay.
void MissionController::ClickToDo() {
  Click();
  if (!FlyingCard) SetTab(0);
}

void MissionController::ClickInbox() {
  Click();
  if (!FlyingCard) SetTab(1);
}

// ---- The video ----

void MissionController::InitAdsMission() {
  // The offer joins the list of missions when a single one is open; with none or two it stays in
  // the inbox.
  showItemAds = MissionCurrentPhaseNotComplate.size() == 1 && IsVideoLeft();
}

void MissionController::CheckShowWatchAds() {
  InitAdsMission();
  SetTab(_tabIndex);
}

void MissionController::UpdateUIbtn() {
  const bool left = IsVideoLeft();
  btnWatchAds->object().Need<Image>().SetSprite(lstSpritebtn.at(!left));
  txtWatch->colors = left ? "button" : "button_grey";
  // Only turns the offer off; turning it on is left to InitAdsMission.
  showItemAds &= left;
}

void MissionController::ClickBtnWatch() {
  if (BoxReward2020::Instance || FlyingCard) return;
  Click();
  if (IsVideoLeft()) WatchAds();
}

void MissionController::WatchAds() {
  if (!AllAdsController::PayWithVideo(*this, "Decorate_Mission", [this] { Run(DelayRewardAds()); }))
    UIController::Instance->InitUINoInternetEvent();
}

Sequence MissionController::DelayRewardAds() {
  co_await EndOfFrame();
  MyFirebaseTracking::TrackAdsDecorate();
  RewardAds();
}

void MissionController::RewardAds() {
  const AdsDecoMission& row = GameSetting::_AdsDecoMission.at(0);
  const Reward prizes[] = {{REWARD_TYPE::Coins, row.NumType1},
                           {REWARD_TYPE::Gems, row.NumType2},
                           {REWARD_TYPE::HeartIntiny, row.NumType3}};
  const std::vector<Reward> RewardsAds{prizes[Random::Range(0, 3)]};
  ShowCounters(false);
  {
    SaveTransaction together;
    DataManager::m_DataDecorate.NumAdsDecoMissionWatched += 1;
    GameSetting::AddScoreDailyTask(DailyTask::Videos, 1);
    MyFirebaseTracking::CoundAds();
    GrantRewards(RewardsAds, Source("Reward_Ads_Decomission"));
  }
  // The count has just gone up, so the button may have to turn grey.
  UpdateUIbtn();
  BoxReward2020::Present(RewardsAds);
}

// ---- The rest of the inbox ----

void MissionController::clickBtnContact() {
  Click();
  if (GameConstan::HasInternet()) SupportMail::WriteFeedback();
  else UIController::Instance->InitUINoInternetEvent();
}

void MissionController::SetActivebtnUpdate() {
  if (GameSetting::strVersion.empty()) ConnectDB::LoadInfoVersion();
  const bool newer = GameConstan::compareString(Device::version, GameSetting::strVersion);
  txtUpdateVersion->SetTerm(newer ? "Decorate/update_version" : "Decorate/MissionPage12");
  btnUpdateVersion->object().SetActive(newer);
}

void MissionController::ClickBtnUpdate() {
  Click();
  Device::OpenUrl(GameConstan::URL_UPDATE());
}

// ---- Big missions ----

void MissionController::UpdateUIMSB() {
  const std::vector<ProcessMissionBig>& all = DecorateController::Instance->lstProcessMSB;
  indexCurrentMSB = DecorateController::Instance->FirstUnrewarded();
  ShowGift(false);
  if (indexCurrentMSB < 0) {
    btnRewardMSB->object().SetActive(false);
    txtProcessMSB->object().pos.x = 30;
    txtProcessMSB->SetText("100%");
    imgBarMSB->fillAmount = 1;
    return;
  }
  const size_t index = size_t(indexCurrentMSB);
  // At least 1, since it divides below.
  const int need = std::max(GameSetting::_MissionBigData.at(indexCurrentMSB).CountNeed, 1);
  const int built = all[index].process;
  // True if the last build counted for this mission, so that the bar can move up to it. Take comes
  // first and empties the trail, so the same build isn't shown twice. Once the next mission has
  // begun to count, this bar stands still.
  const bool moved = UserinteractMission.Take() == strUserBuild && index + 1 < all.size() &&
                     all[index + 1].process == 0 && built > 0;
  auto showPercent = [this, need](int count) { txtProcessMSB->SetText(Cat(count * 100 / need, "%")); };
  // With 3 of 5 after a build the text starts at 40% and the bar at 0.4; the bar runs to 0.6, and
  // its end sets 60%.
  showPercent(built - moved);
  imgBarMSB->fillAmount = float(built - moved) / float(need);
  // Runs even when nothing moved, because its end is what lights the gift.
  Tween::Value(*imgBarMSB, imgBarMSB->fillAmount, float(built) / float(need), 0.5f)
      .SetEase(Ease::Linear)
      .RealTime()
      .OnEnd([=, this] {
        showPercent(built);
        ShowGift(built >= need);
      });
}

void MissionController::ShowGift(bool ready) {
  for (const Ref<Object>& shine : {glow, imgLight}) shine->SetActive(ready);
  // The old spin has to end, or two would turn the same light.
  rotionlight.Kill();
  if (ready) rotionlight = Tween::Spin(*imgLight, -360, 18).SetEase(Ease::Linear).Loop(200);
}

void MissionController::ClaimMSB() {
  if (BoxReward2020::Instance || FlyingCard || indexCurrentMSB < 0) return;
  Click();
  DecorateController& place = *DecorateController::Instance;
  ProcessMissionBig& progress = place.lstProcessMSB.at(size_t(indexCurrentMSB));
  const MissionBigData& row = GameSetting::_MissionBigData.at(indexCurrentMSB);
  const std::vector<Reward> Rewards = RewardMSB(row);
  // While it is not full, or once it is claimed, a tap only previews the rewards.
  if (progress.Rewarded || progress.process < row.CountNeed) {
    UIController::Instance->InitReviewReward(btnRewardMSB->object().WorldPos() + Vec2{0, 3});
    for (const Reward& reward : Rewards) ReviewRewardMSB::Instance->CreateOneItem(reward.type, reward.amount);
    return;
  }
  ShowCounters(true);
  {
    SaveTransaction together;
    GrantRewards(Rewards, Source("Reward_missionBig"));
    // This changes the place's own list, which the next line saves. Granting and marking share one
    // transaction, so that a reward isn't given without being marked as claimed.
    progress.Rewarded = true;
    place.ParseOBjectProcessMSBToJson(place.lstProcessMSB);
  }
  BoxReward2020::Present(Rewards);
  UserClaimMSB.Add("ClaimMSB");
  Hide();
}

// An advert follows the reward of a big mission.
void BoxReward2020::OnDestroyed() {
  // Take runs only in a decorated place and empties the trail, so one claim brings one advert. The
  // box of a video adds nothing to the trail and brings none.
  if (GameSetting::STATUSGAME == STATUSGAME::SceneDecorate && !MissionController::UserClaimMSB.Take().empty())
    GameSetting::showAdsMisionBigDecorate("Decorate MissionBig");
}
