/*
 * Shows the achievements as a list of reused rows and pays out gems for finished tiers. ScrollAchi
 * copies the sorted order into types_, and each row looks up its achievement there by index, then
 * reads the current figures through a fresh Achievement. A claim runs from ClickBtnClaim through
 * the reward box to AfterClaim, which either refreshes the rows in place or sorts the list anew.
 * Rows reach the list through ScrollAchi::intance, so it must be enabled before they are filled.
 */
#include "game/rewards/AchievementControl.h"

#include "engine/base/Text.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/rewards/Achievement.h"
#include "game/rewards/Presents.h"
#include "game/ui/AudioManage.h"
#include "game/ui/MapBars.h"
#include "game/ui/rewards/BoxReward2020.h"

COMPONENT(AchievementControl, PopupBase);
COMPONENT(ScrollAchi, Component);
COMPONENT(AchievementItem, Component);
COMPONENT(UIAchievement, Component);

void AchievementControl::OnCreated() {
  btnClose->onClick.Add(*this, [this] { ClosedPopup(); });
}

void AchievementControl::OnEnabled() {
  intance = this;
  scrollAchievement->SetPart(1);
}

void AchievementControl::CheckNumAchieCanClaim() {
  // A percentDone of 1 means that the whole target is reached.
  numAchieisActive = int(std::ranges::count_if(
      ConnectDB::ListAchivementObj, [](const AchievementObj& one) { return one.percentDone >= 1; }));
}

void AchievementControl::ClosedPopup() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  // The popup also closes where there is no map; only the map's own updates are left out then.
  if (UIMapHandle* map = UIMapHandle::Instance.Get()) {
    map->CheckDataAchie();
    MapBars::Show();
  }
  Hide();
}

// ---- The list ----

void ScrollAchi::OnEnabled() {
  intance = this;
  // Set before Sort, whose SetCount tells the list how many rows it has to fill.
  scrollAchievement->fill = [this](Object& row, int idx) { OnGetItemByIndex(row, idx); };
  Sort();
}

void ScrollAchi::Sort() {
  ConnectDB::OnSetdataAchie();
  types_.clear();
  for (const AchievementObj& one : ConnectDB::ListAchivementObj) types_.push_back(one.archivnetType);
  NumAchievement = int(types_.size());
  scrollAchievement->SetCount(NumAchievement);
}

// A negative index becomes a huge one in the cast, so one comparison covers both ends.
int ScrollAchi::TypeAt(int index) const { return size_t(index) < types_.size() ? types_[size_t(index)] : 0; }

void ScrollAchi::OnGetItemByIndex(Object& row, int idx) { row.Need<AchievementItem>().InitData(idx); }

// ---- A row ----

void AchievementItem::InitData(int index) {
  StopSequences();
  Object& card = Bg->object();
  Tween::Kill(card);
  card.pos.x = 0;
  card.scale = {1, 1};
  index_ = index;
  archivnetType = ScrollAchi::intance->TypeAt(index);
  isClaim = false;
  CheckData();
}

void AchievementItem::CheckData() {
  const Achievement one(archivnetType);
  scoreCurrent = one.score;
  levelDone = one.levelDone;
  isComplete = one.IsComplete();
  isClaimActive = one.IsClaimable();
  // A finished achievement shows its last tier, any other the one after those claimed: with 2 of 5
  // claimed, tier 3.
  const int tier = isComplete ? one.Tiers() : levelDone + 1, target = one.Target(tier);

  Bg->SetSprite(isComplete ? popupComple : popupNomal);
  iconCup->SetSprite(isComplete || isClaimActive ? imgCup : imgCup_Disable);
  txtName->SetText(one.Name(tier));
  txtContent->SetText(one.Content(tier));
  txtProcessNomal->SetText(Cat(scoreCurrent, "/", target));
  // A score of 30 with a target of 50 fills 0.6 of the bar. A score beyond the target stays at 1,
  // and the test also keeps a target of 0 out of the division.
  process->fillAmount = scoreCurrent >= target ? 1 : float(scoreCurrent) / float(target);
  txtReward->SetText(Cat(one.Gems(tier)));
  textCompleted->object().SetActive(isComplete);
  for (Object* open : {processbar.Get(), imgGem.Get(), &btnClaim->object()}) open->SetActive(!isComplete);
  btnClaim->interactable = isClaimActive;
  btnClaim->object().Need<Image>().SetSprite(isClaimActive ? btnClaimEnable : btnClaimDisable);
  txtClaimNomal->colors = isClaimActive ? "button" : "button_grey";
}

void AchievementItem::ClickBtnClaim() {
  // Asks the save again instead of relying on the fields, which may be older than the latest
  // score. An open reward box or a claim under way blocks a second tap.
  const Achievement one(archivnetType);
  if (BoxReward2020::Instance || isClaim || !one.IsClaimable()) return;
  isClaim = true;
  isClaimActive = false;
  const int tier = one.levelDone + 1, rewardClaim = one.Gems(tier);
  GemAchiitem = rewardClaim;
  // The callback marks the tier as claimed. It refers to the local `tier`, so it has to run before
  // this method returns. GemAchiitem holds the amount only while Give runs.
  Presents::Give({{REWARD_TYPE::Gems, rewardClaim}},
                 {"Achievement", "Reward_Achievement", "Reward_Achievement"},
                 [&] { DataManager::GetDataAchievement().SetLevelDoneAchiment(archivnetType, tier); });
  GemAchiitem = 0;
  AudioManage::Play(&AudioManage::PlayIapSound);
  Run(AfterClaim());
}

// Waits for the reward box to close, so that the row's animation is seen. CheckData then renews
// isComplete and isClaimActive, on which the choice below rests. A row shrinks away and the list
// is sorted when it is complete, or when it cannot be claimed but the next one can.
Sequence AchievementItem::AfterClaim() {
  co_await Until([] { return !BoxReward2020::Instance; });
  if (!Achievement(archivnetType).IsComplete()) co_await AnimItemNormal();
  CheckData();
  isClaim = false;
  AchievementControl::intance->CheckNumAchieCanClaim();
  // It makes way for those that can be claimed.
  if (isComplete || (!isClaimActive && CheckNextItemComplete())) co_await PlayAnimComplete();
  else ScrollAchi::intance->scrollAchievement->Refresh();  // another row counts the gems
}

// The card leaves to the left, changes its content while away, and comes back from the right as
// the next tier.
Sequence AchievementItem::AnimItemNormal() {
  co_await Tween::MoveX(Bg->object(), -700, 0.5f);
  CheckData();
  co_await Tween::MoveX(Bg->object(), 0, 0.5f).From(1000.f);
}

// The card stays at scale 0 until InitData fills the row again and sets it back to 1.
Sequence AchievementItem::PlayAnimComplete() {
  co_await Tween::Scale(Bg->object(), 0, 0.5f).Delay(1);
  Refesh();
}

// The last row has 0 below it, and no Achievement is built for that.
bool AchievementItem::CheckNextItemComplete() const {
  const int below = ScrollAchi::intance->TypeAt(index_ + 1);
  return below && Achievement(below).IsClaimable();
}

void AchievementItem::Refesh() { ScrollAchi::intance->Sort(); }

// ---- Decorations ----

void UIAchievement::OnEnabled() {
  object().scale = {};
  float start = 0;
  for (float scale : {0.3f, 0.6f, 1.f}) {
    Tween::Scale(object(), scale, 0.2f).Delay(start).RealTime();
    start += 0.2f;
  }
}

// Tweens still waiting are killed first; otherwise they could enlarge the object again after it
// was set to nothing.
void UIAchievement::OnDisabled() {
  Tween::Kill(object());
  object().scale = {};
}
