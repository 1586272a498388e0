// Which buttons of the map are there, and how long their features still run.
#include "engine/objects/Scenes.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/GameUtils.h"
#include "game/core/Stamp.h"
#include "game/core/TimeUtils.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/festival/FoodFest.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/events/tournament/PushScoreEvent.h"
#include "game/events/tournament/Tournament.h"
#include "game/events/tournament/TournamentRecords.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/ui/Click.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"

namespace {
// Switches an Object itself, or for any other type the object that the component sits on. A null
// reference is skipped, so a scene may leave out buttons.
template <class T>
void Show(const Ref<T>& thing, bool shown) {
  if (!thing) return;
  if constexpr (std::is_same_v<T, Object>) thing->SetActive(shown);
  else thing->object().SetActive(shown);
}

// The level gates hold in world 1 only. With a gate at 10, level 7 is below it there, but in world
// 2 the answer is false at any level.
bool IsBelow(int level) { return GameSetting::IDWorldMap == 1 && GameData::OnGetLevel() < level; }
bool KnowsTournament() { return GameSetting::EventInfo.id != 0; }

// A gift that was taken with a video can be taken again after a while.
template <class Gifts>
void ForgetGift(const char* key, const Gifts& gifts) {
  // Time is in minutes: an entry of 30 lets the stamp go once 1800 seconds have passed. Without an
  // entry 1 in the table the stamp stays, and the next minute's call tries again.
  const Stamp taken(key, DateTime::UtcNow);
  const auto first = gifts.find(1);
  if (first != gifts.end() && taken.LeftOf(first->second.Time * 60) <= 0) taken.Clear();
}
}  // namespace

// Replaces a timer of the same name, so calling it again restarts the step and never doubles it.
// The first wait is 0, and the interval counts from then on.
void ButtonMap::Repeat(const char* name, float interval, std::function<void()> step) {
  StopTimer(name);
  Every(name, 0, interval, std::move(step));
}

void ButtonMap::OnEnabled() {
  Showing = true;
  // Noted at the first enabling only, as later the buttons may have been moved and their current
  // position would be taken for the resting one. `away` is the offset to the hidden place: 150
  // down, or 307 to the right or left.
  if (places_.empty()) {
    auto note = [this](const std::vector<Ref<Object>>& group, Vec2 away) {
      for (const Ref<Object>& object : group) places_.push_back({object, object->pos, away});
    };
    note(groupbtnShowDownToUp, {0, -150});
    note(GroupbtnShowRightToLeft, {307, 0});
    note(groupbtnShowLeftToRight, {-307, 0});
    if (lstbtnLeft) leftColumn_ = lstbtnLeft->pos;
  }
  SetActiveButtons();
  ConnectDB::GetDailyGiftShop();
  ConnectDB::GetWeekGiftShop();
  // The tables may still lack their entries when this first runs; ForgetGift copes with that.
  Repeat("CountTimeWeekly", 60, [] { ForgetGift("WATCH_WEEKLY_GIFT", ConnectDB::tableWeeklyGift); });
  Repeat("CountTimeDaily", 60, [] { ForgetGift("WATCH_DAILY_GIFT", ConnectDB::tableDailyGift); });
  Show(rangeEffectbtnShop, false);
  StartPulses();
  SetActivebtnSSP();
  SetActiveBtnExchange();
  SetActiveButtonAds();
  // Without a tournament, or in a decoration scene, the button goes. Below the opening level it is
  // left as it was, and no countdown starts.
  if (!KnowsTournament() || IsDecoration(Scenes::CurrentNumber())) Show(btnEvent, false);
  else if (!IsBelow(GameSetting::LevelOpenEvent)) Repeat("CountTimeEvent", 1, [this] { CountTimeEvent(); });
}

void ButtonMap::SetActiveButtons() {
  const bool starterKit =
      ConnectDB::UnlockButton.StarterKit && !IsBelow(GameSetting::LEVEL_UNLOCK_STARTER_KITS);
  Show(btnStarterKit, starterKit);
  Show(GroupSTK, starterKit);
  Show(btnMail, !IsBelow(GameSetting::LEVEL_UNLOCK_MAIL));
  Show(btnMap, !IsBelow(GameSetting::LEVEL_UNLOCK_WORLD_MAP));
  Show(btnBackMap, false);
  Show(btnMission, false);
  ChangeStateBtn();
  SetActivebtnFoodFest();
  SetDataPiggyBank();
}

void ButtonMap::ChangeStateBtn() {
  // An empty claim entry means that the offer was not taken yet.
  const bool unclaimed = DataManager::m_DataCurrency.FPE_CLAIM.empty();
  Show(GroupFPE, unclaimed);
  Show(btnFPE, unclaimed);
}

// ---- Food festival ----

void ButtonMap::SetActivebtnFoodFest() {
  // Opens from level 25 on. CountTime then decides each second whether the icon stays.
  const bool open = GameData::OnGetLevel(1) > 24 && !IsDecoration(Scenes::CurrentNumber());
  Show(iconFoodFest, open);
  if (open) Repeat("CountTime", 1, [this] { CountTime(); });
}

void ButtonMap::CountTime() {
  if (clock_.Look() < 0) UIMapHandle::Instance->CheckEvent();  // the clock stood ahead, maybe for a festival
  const double left = FoodFest::SecondsLeft();
  // Claiming every box ends the festival early for this player. An empty list of boxes counts as
  // all claimed, so the icon is hidden then too.
  const bool over = left <= 0 || std::ranges::all_of(FoodFest::boxes, &FoodFest::Box::IsClaimed);
  if (txtTimeFoodfest) txtTimeFoodfest->SetText(Countdown::Text(left, 1));
  Show(iconFoodFest, !over);
  OpenNoticFoodFest();
}

void ButtonMap::OpenNoticFoodFest() {
  Show(NoticeFF, std::ranges::any_of(FoodFest::boxes, &FoodFest::Box::IsDue));
}

void ButtonMap::OnClickFoodFest() {
  Click();
  if (!isClick) UIController::Instance->InitFoodFest();
}

// ---- Tournament ----

void ButtonMap::SetActiveButtonEvent() {
  // Leaves the button untouched below the opening level, which matters in world 1 only.
  if (GameSetting::IDWorldMap == 1 && GameData::OnGetLevel(1) < GameSetting::LevelOpenEvent) return;
  const bool open = KnowsTournament() && GameSetting::STATUSGAME != STATUSGAME::SceneDecorate;
  Show(btnEvent, open);
  // The button is shown before this, but CountTimeEvent has the last word and may hide it at its
  // first step.
  if (open) Repeat("CountTimeEvent", 1, [this] { CountTimeEvent(); });
}

void ButtonMap::CountTimeEvent() {
  // Without a known end nothing can be counted, so label and button stay as they are.
  if (!Tournament::End()) return;
  const double left = Tournament::SecondsLeft();
  const bool over = left <= 0;
  if (txtTimeEvent)
    txtTimeEvent->ChangeContent(over ? Words::Get("FoodTournament/Results") : Countdown::Text(left));
  // After the end the button remains only for players with a score, who can still look at the
  // results.
  Show(btnEvent, GameSetting::CheckTimeClaimEvent() && (!over || Tournament::HasScore()));
  // Looked at each second, so scores that were held back offline go out once the connection
  // returns, but not after the end.
  if (!over && PushScoreEvent::Unsent() > 0 && GameConstan::HasInternet()) PushScoreEvent::Send();
}

void ButtonMap::ClickButtonEvent() {
  if (isClick) return;
  Click();
  UIController& popups = *UIController::Instance;
  if (!GameConstan::HasInternet()) popups.InitPopupNoInternetEvents();
  else if (Tournament::IsBeingCounted()) popups.InitPopupWaitUpDateLeaderBroad();
  else if (Tournament::HasScore()) popups.InitPopupLeaderBroad();
  else popups.InitPopupTournament();
}

// ---- Season pass ----

void ButtonMap::SetActivebtnSSP() {
  const bool known =
      GameData::OnGetLevel(1) >= GameSetting::LEVEL_UNLOCK_SSP && !IsDecoration(Scenes::CurrentNumber());
  Show(GroupSSP, known);
  Show(btnSSP, known);
  if (!known) return;
  // Only set when the button is set up; the countdown does not touch this notice.
  Show(imgIconNoticeSSP, SeasonPassControl::isShownotice);
  CountDownTimeSSP();
}

void ButtonMap::CountDownTimeSSP() {
  // Has to come before the first count, which reads the time left of this same pass.
  DataManager::dataModel.dataSeasonPass.Begin();
  CountTimeSSP();
  Repeat("CountTimeSSP", 1, [this] { CountTimeSSP(); });
}

// Also after the end, which a clock that is set right may take back.
void ButtonMap::CountTimeSSP() {
  const double left = DataManager::dataModel.dataSeasonPass.SecondsLeft();
  if (txtTimeSSP) txtTimeSSP->ChangeContent(Countdown::Text(left));
  Show(GroupSSP, left > 0);
  Show(btnSSP, left > 0);
}

// ---- Coin exchange: in the first hour of a new world ----

void ButtonMap::SetActiveBtnExchange() {
  // Stays 0 in world 1, so the exchange is closed there.
  double left = 0;
  if (GameSetting::IDWorldMap != 1)
    left = Stamp(DataManager::GetDataWorld(GameSetting::IDWorldMap).FIRSTPLAYMAP2, DateTime::UtcNow)
               .LeftOf(3600);
  const bool open = left > 0 && GameSetting::STATUSGAME != STATUSGAME::SceneDecorate;
  Show(btnExChange, open);
  Show(GroupEX, open);
  if (open) {
    // The button for adverts gives way while the exchange is open.
    Show(objWatchAds, false);
    if (txtTimeExChange) txtTimeExChange->ChangeContent(Countdown::Text(left));
    // This method is the timer's own step. Repeat would replace the running timer each time, with
    // a first wait of 0, and the beat of one second would be lost.
    if (!HasTimer("CountTimeExChange")) Every("CountTimeExChange", 1, 1, [this] { SetActiveBtnExchange(); });
  } else {
    // Stopped first, so the timer does not ask for the gem video again each second.
    StopTimer("CountTimeExChange");
    OfferGemVideo();
  }
}
