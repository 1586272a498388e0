/*
 * Runs the season pass page: it builds the row of levels once, refreshes it at each opening and
 * plays the level-up and the purchase. OnCreated copies one row per table entry, and the rest
 * finds rows in lstClone by level. isUnlockNextLevel, set by PointSeasonPass, decides whether
 * UpdateProgress shows the bar at once or runs the level-up first; the scroll position depends on
 * it too. PlayingPurchaseSSP keeps the page open while the locks open. The points and claims
 * themselves live in PointSeasonPass and the data model.
 */
#include "game/events/seasonpass/SeasonPassControl.h"

#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/events/seasonpass/SeasonPanels.h"
#include "game/level/SeasonPlay.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/path/ManageLevel.h"
#include "game/shop/RewardIAP2020.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(SeasonPassControl, PopupBase);

namespace {
using Points = PointSeasonPass;
constexpr float listStart = 2900, rowWidth = 173, previewWidth = 84;
constexpr auto previewKey = "CurentItemSpecial";

// The last level whose bar has filled; the last gift counts as one behind the table.
int FilledLevel() { return Points::GetCurrentLevel() + Points::IsLastGiftReached(); }

// Level 0 gives 2900 - 173 * 2 = 2554, level 10 gives 824. Scroll limits what lies beyond the
// list's ends.
float PlaceOf(int level) { return listStart - rowWidth * float(level + 2); }

void ShowPath(bool shown) {
  if (ManageLevel::Instance) ManageLevel::Instance->object().SetActive(shown);
}
}  // namespace

// ---- Coming and going ----

void SeasonPassControl::OnCreated() {
  if (!Instance) Instance = this;
  Offer(*this, Rank::InPopup);
  PosStartEffectFly = EffectFlyLevel->pos;
  // The bubble lies outside the list and would stay behind when its cell scrolls away.
  ViewPort->Need<ScrollView>().onScrolled.Add(*this, [this] {
    if (bubble_) bubble_->Destroy();
  });
  // lstClone is indexed by level, so the table has to come in order, from 0 and without gaps.
  for (const auto& [level, row] : ConnectDB::SeasonPassData) {
    auto& item = rowTemplate->Copy(Content.Get()).Need<SeasonPassItem>();
    item.ID = level;
    item.specialReward = row.SpecialReward;
    item.object().SetName(Cat("Level", level));
    lstClone.push_back(item);
  }
  CloneLastGift = lastGiftTemplate->Copy(Content.Get()).Need<LastGiftSSP>();

  // The barrier at a row's edge lies over the next one, so they are stacked from the right.
  Content->size.x = rowWidth * float(lstClone.size()) + CloneLastGift->object().size.x;
  float x = -Content->size.x / 2;
  // Walks over a copy of the children, because SetIndex reorders the real ones. x is the left edge
  // of the next row, and each row is placed by its centre.
  for (Object* row : std::vector(Content->Children())) {
    row->pos = {x + row->size.x / 2, 0};
    x += row->size.x;
    row->SetIndex(0);
    row->SetActive(true);
  }
}

void SeasonPassControl::OnEnabled() {
  DataManager::dataModel.dataSeasonPass.Begin();
  MapBars::Hide();
  MiniTopbar::Open(true, true, false, true);
  ShowPath(false);
  isShownotice = PlayingPurchaseSSP = false;

  Unlockpp->SetActive(false);
  EffectFlyLevel->pos = PosStartEffectFly;
  FlagX3->SetActive(SeasonPlay::CheckResultX3());
  imgActive->SetActive(!SeasonRow::IsBought());
  btn2->SetActive(!SeasonRow::IsBought());
  StopTimer("CountTime");
  Every("CountTime", 0, 1, [this] { CountTime(); });
  // Must come before ScrollItem: at level 0 it clears isUnlockNextLevel, which ScrollItem
  // subtracts from the level.
  UpdateProgress();
  ScrollItem();
  CaculaterItemSpecialReward();
  if (!GameSetting::HasTutorial("TUTORIAL_SSP")) MoreTutorialBase::Start(TypeMoreTutorial::TutorialSSP);
}

void SeasonPassControl::CountTime() {
  txtCountdown->SetText(Countdown::Text(DataManager::dataModel.dataSeasonPass.SecondsLeft()));
  // The offer closes before the page beneath it. While the purchase plays Hide refuses, and a
  // later tick of this timer tries again.
  if (!DataManager::dataModel.dataSeasonPass.HasEnded()) return;
  IAPSeasonPass->Need<SeasonPanel>().Hide();  // what is over is not for sale
  Hide();
}

void SeasonPassControl::Hide() {
  if (PlayingPurchaseSSP || !object().IsShown()) return;
  AudioManage::Play(&AudioManage::PlayButtonClose);
  isUnlockNextLevel = false;  // who leaves before the cheers is not called back after every level
  object().SetActive(false);
  StopTimer("CountTime");
  ShowPath(true);
  MiniTopbar::Close();
  if (ButtonMap::Instance) ButtonMap::Instance->SetActivebtnSSP();  // with its badge
}

void SeasonPassControl::OnDestroyed() { Preferences::Delete(previewKey); }

// ---- Taps ----

void SeasonPassControl::Clickbtn1() {
  Click();
  HowDoesItWork->SetActive(true);
}

void SeasonPassControl::Clickbtn2() {
  Click();
  if (!SeasonRow::IsBought()) ShowIAPSeasonPass();
}

void SeasonPassControl::Clickbtn3() {
  Click();
  ShowTutSeasonPoint();
}

void SeasonPassControl::Clickbtn10() { SeasonRow::IsBought() ? Clickbtn3() : Clickbtn2(); }

// ---- The list ----

Ref<SeasonPassItem> SeasonPassControl::CurrentRow() {
  // Without a page there is no row. Level 0 has one too, the first in the list.
  return Instance ? Instance->lstClone.at(size_t(Points::GetCurrentLevel())) : nullptr;
}

Tween SeasonPassControl::Scroll(float x, float seconds) {
  // The content is centred, so it can move by half of what sticks out: 3000 in a view of 1000
  // moves from -1000 to 1000. A list shorter than the view gets 0, which keeps the limits of the
  // clamp in order.
  const float reach = std::max(Content->Size().x - ViewPort->Size().x, 0.f) / 2;
  Tween::Kill(*Content);
  return Tween::MoveX(*Content, std::clamp(x, -reach, reach), seconds).SetEase(Ease::Linear);
}

// While a level-up waits to be shown, the list stops one level earlier: with level 5 filled it
// goes to 4, and AnimEffectUnlockLevel calls this again for 5 after clearing the flag.
void SeasonPassControl::ScrollItem() { Scroll(PlaceOf(FilledLevel() - isUnlockNextLevel), 0.3f); }

void SeasonPassControl::ScrollItemSpecial() {
  // When no special reward is left ahead, the list goes to its last row.
  Scroll(PlaceOf((CurrentItemSpecial ? CurrentItemSpecial : lstClone.back())->ID), 0.3f);
}

void SeasonPassControl::CaculaterItemSpecialReward() {
  Click();
  const auto next = std::ranges::find_if(lstClone, [level = Points::GetCurrentLevel()](const auto& row) {
    return row->specialReward && row->ID > level;
  });
  CurrentItemSpecial = next == lstClone.end() ? nullptr : next->Get();
  if (CloneSpecialReward) {
    // The copy on show already belongs to this level, so it is kept. With no special reward left,
    // the picture of the last gift is made anew each time.
    if (CurrentItemSpecial && CurrentItemSpecial->ID == Preferences::Int(previewKey)) return;
    CloneSpecialReward->Destroy();
  }
  if (CurrentItemSpecial) {
    txtLevelSpcialReward->SetText(Cat(CurrentItemSpecial->ID));
    CloneSpecialReward = CurrentItemSpecial->imgRewardBuy->Picture().object().Copy(ParentSpecialReward.Get());
    Preferences::SetInt(previewKey, CurrentItemSpecial->ID);
  } else {
    txtLevelSpcialReward->SetTerm("Upgrade/Max");
    CloneSpecialReward = Object::Create("LastGift", ParentSpecialReward.Get());
    CloneSpecialReward->Add<Image>().SetSprite(CloneLastGift->imgIconReward->sprite);
    CloneSpecialReward->Need<Image>().SetNativeSize();
    // Scales the height along with the width: a picture of 168 by 100 becomes 84 by 50.
    CloneSpecialReward->size = CloneSpecialReward->size * (previewWidth / CloneSpecialReward->size.x);
  }
  CloneSpecialReward->pos = {};
}

// Outside of the list, which would cut it off.
void SeasonPassControl::Explain(const Object& cell, std::string_view term, float height) {
  if (bubble_) bubble_->Destroy();
  bubble_ = Object::Create("Explanation", flights.Get());
  bubble_->SetWorldPos(cell.WorldPos());
  UIController::Instance->InitPopupWarning(3, *bubble_, Words::Get(term), {0, height}, 5);
}

// Names the backpack only while it is visible, so Fly shows it before sending the reward.
Object* SeasonPassControl::CounterOf(REWARD_TYPE type) {
  return backpack->IsShown() && RewardFlight::GoesToBackpack(type) ? backpack.Get() : nullptr;
}

void SeasonPassControl::Fly(const ItemRewardIAP2020& reward) {
  if (RewardFlight::GoesToBackpack(reward.Type)) {
    backpack->SetActive(true);
    // Each further reward starts the 1.4 seconds again, so the backpack stays until the last one
    // has had its time.
    StopTimer("Backpack");
    After("Backpack", 1.4f, [this] { backpack->SetActive(false); });
  }
  RewardFlight::Send(reward, *flights);
}

// ---- Progress ----

void SeasonPassControl::ShowProgress(int points, int cost, int level) {
  txtProgress->SetText(Cat(points, "/", cost));
  imgFillProgress->fillAmount = float(points) / float(std::max(cost, 1));
  txtLevel->SetText(Points::IsAtLastGift() ? Words::Get("Upgrade/Max") : Cat(level));
}

// Behind the table the bar fills twice.
void SeasonPassControl::ShowReached() {
  const int next = Points::GetCurrentLevel() + 1, cost = Points::GetPoinLevel(next);
  const int points = Points::GetCurrentPoint(next);
  // Within the table the points are below the cost, or the level would be reached. Behind it, with
  // a cost of 50, 70 points show as 20/50 in the second filling, and 130 are capped at 50/50.
  ShowProgress(std::min(points < cost ? points : points - cost, cost), cost, next);
}

void SeasonPassControl::UpdateProgress() {
  const int level = FilledLevel(), cost = Points::GetPoinLevel(level);
  if (level == 0) isUnlockNextLevel = false;
  if (!isUnlockNextLevel) return ShowReached();
  // The bar starts one point short of the level just filled, such as 19/20, and the sequence fills
  // the rest.
  ShowProgress(cost - 1, cost, level);
  Run(AnimEffectUnlockLevel());
}

Sequence SeasonPassControl::AnimEffectUnlockLevel() {
  const int level = FilledLevel(), cost = Points::GetPoinLevel(level);
  // The barrier that opens belongs to the row before the filled level; UpdateProgress starts this
  // only from level 1 on, so that row exists. The last gift counts as one level behind the list,
  // and then there is no reached row.
  const Ref<SeasonPassItem> passed = lstClone.at(size_t(level - 1)),
                            reached = size_t(level) < lstClone.size() ? lstClone[size_t(level)] : nullptr;
  co_await Seconds(1);
  effecticonlevel->Play();
  co_await Tween::Value(*imgFillProgress, imgFillProgress->fillAmount, 1, 0.5f)
      .SetEase(Ease::Linear)
      .RealTime();
  ShowProgress(cost, cost, level);
  // The full bar stays for a frame before it drops to what counts towards the next level.
  co_await NextFrame();
  ShowReached();
  co_await Tween::MoveWorld(*EffectFlyLevel, passed->obIconLock->object().WorldPos(), 0.3f)
      .SetEase(Ease::Linear);
  EffectFlyLevel->pos = PosStartEffectFly;
  AudioManage::Play(&AudioManage::PlayRunGem);
  co_await passed->AnimunLock();

  isUnlockNextLevel = false;
  Object& cheer = AnimUnlock->object();
  // The previous cheer ended shrunk to 0, so the scale is set back before it plays again.
  cheer.scale = {1, 1};
  AnimUnlock->Initialize();
  groupLightUnlock->SetActive(true);
  Unlockpp->SetActive(true);
  co_await Seconds(1);
  co_await Tween::Scale(cheer, 1.3f, 0.15f);
  Tween::Scale(cheer, 0, 0.25f);
  co_await Seconds(0.2);
  groupLightUnlock->SetActive(false);
  co_await Seconds(0.3);
  Unlockpp->SetActive(false);

  ScrollItem();
  if (reached) co_await reached->AnimLock();
  // The level just reached may have been the special one in the preview, so the next is looked up
  // now.
  CaculaterItemSpecialReward();
}

// ---- After the purchase ----

void SeasonPassControl::ActiveEfIconLevelAndBtnActive(bool ef, bool btn) {
  EffectFlyLevel->SetActive(ef);
  btn2->SetActive(btn);
  imgActive->SetActive(btn);
}

void RewardIAP2020::CheckBuySSP() {
  SeasonPassControl* pass = SeasonPassControl::Instance.Get();
  // The locks open only on a page that is on, and only if the pass is really bought.
  if (!pass || !pass->IsOn() || !SeasonRow::IsBought()) return;
  pass->ActiveEfIconLevelAndBtnActive(true, false);
  pass->StartAnimPurchaseSSP();
}

void SeasonPassControl::StartAnimPurchaseSSP() {
  // Set before the sequence starts, so that Hide refuses from its first frame on.
  PlayingPurchaseSSP = true;
  Run(AnimPurchase());
}

Sequence SeasonPassControl::AnimPurchase() {
  co_await NextFrame();
  // Both scroll targets lie at or beyond the ends and are clamped to them. The first lock opens at
  // the left end and gets 0.7 seconds; then the list glides right for 5 seconds while the others
  // open 0.2 apart. With 30 rows the last gift follows after 30 * 0.2 + 0.5 = 6.5 seconds.
  Scroll(listStart, 0.3f);
  for (size_t level = 0; level < lstClone.size(); ++level) {
    lstClone[level]->PlayAnimUnLockBuy();
    co_await Seconds(0.2);
    if (level > 0) continue;
    co_await Seconds(0.5);
    Scroll(-listStart, 5).SetEase(Ease::InSine);
  }
  CloneLastGift->AnimPurchase();
}
