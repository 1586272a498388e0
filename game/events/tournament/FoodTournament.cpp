/*
 * The invitation joins the tournament when it is enabled and counts down to its end. Both ways out
 * of it lead on to a level, through EventLevelPlay::Play or Tournament::OpenNextLevel. Play goes
 * to the next level on the map, or to a bonus level once CheckFullLevel holds. The choice of bonus
 * level is saved for each world, so that later calls find the same one. The tutorial reveals its
 * groups one after another.
 */
#include "game/events/tournament/FoodTournament.h"

#include "engine/draw/Camera.h"
#include "game/app/LoadingNew.h"
#include "game/events/tournament/EventLeaderboard.h"
#include "game/events/tournament/Tournament.h"
#include "game/levelflow/LevelScreen.h"
#include "game/levelflow/SetKeyPrefsGameWin.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"

COMPONENT(FoodTournament, Component);
COMPONENT(EventLevelPlay, PopupBase);
COMPONENT(EventTutContent, PopupBase);

namespace {
std::string BonusKey() { return Cat("BonusLevelWorld", GameSetting::IDWorldMap); }
LevelChoice BonusLevel() { return {GameSetting::IDWorldMap, EventLevelPlay::SelectLevel(), 3, true}; }
}  // namespace

// ---- The invitation ----

void FoodTournament::OnCreated() {
  if (!instance) instance = this;
  // Starts at once and then runs every second. When no time is left, the text changes and the play
  // button goes.
  Every("CountTime", 0, 1, [this] { CountTime(); });
}

void FoodTournament::OnEnabled() {
  GameSetting::setAlphaBlack(*imageBlack);
  MapBars::Hide();
  Tournament::Join();
}

void FoodTournament::CountTime() {
  const double left = Tournament::SecondsLeft();
  txtTime->SetText(left > 0 ? Countdown::Text(left) : Words::Get("FoodTournament/Results"));
  btnPlay->SetActive(left > 0);
}

void FoodTournament::ShowLevelPlay() {
  MapBars::Show();
  EventLevelPlay::Play();
  object().Destroy();
}

void FoodTournament::ClosePopup() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MapBars::Show();
  Tournament::OpenNextLevel();
  object().Destroy();
}

void FoodTournament::ShowTut() {
  Click();
  UIController::Instance->InitPopupTutEvent();
}

// ---- The next level ----

void EventLevelPlay::OnCreated() {
  if (!Instance) Instance = this;
  EventDispatcher::instance.AddListener(EventName::CloseEventLevelPlay, {this, &EventLevelPlay::Hide});
  txtPlay->SetTerm(GameSetting::CheckFullLevel() ? "FoodTournament/Bonus" : "FoodTournament/Next");
}

void EventLevelPlay::OnFrame() {
  const bool isOn = GameSetting::CheckTimeEvent();
  txtPlay->object().SetActive(isOn);
  howToScore->SetActive(isOn);
  howToClaim->SetActive(!isOn);
}

void EventLevelPlay::Play() {
  // Hiding the board also hides this popup, through the event it dispatches.
  if (EventLeaderboard::Instance) EventLeaderboard::Instance->Hide();
  if (!GameSetting::CheckFullLevel()) return PlayNotMax();

  const LevelChoice level = BonusLevel();
  // Without a saved number, SelectLevel would ask SetKeyPrefsGameWin again when the game begins.
  Preferences::SetInt(BonusKey(), level.level);
  Click();
  UIController::Instance->InitLevelScreen(level);
}

int EventLevelPlay::SelectLevel() { return Preferences::Int(BonusKey(), SetKeyPrefsGameWin::SelectLevel()); }

int EventLevelPlay::SelectRes() { return BonusLevel().Restaurant(); }

void EventLevelPlay::PlayNotMax() { ManageLevel::Instance->GoTo(ManageLevel::Instance->LevelToPlay()); }

void EventLevelPlay::playgamelv() {
  GameSetting::isStartGame = false;
  BonusLevel().Begin();
  if (GameSetting::IDRestaurant > 1) {
    GameSetting::StopAllAudio();
    GameSetting::CheckLoadBundleRes(GameSetting::IDRestaurant);
  }
  LoadingNew::Instance->LoadingData(GameConstan::id_MainScene);
  MapBars::Show();
}

// ---- How it is played ----

Sequence EventTutContent::ShowGroups() {
  constexpr size_t closer = 5;
  for (size_t index = 0; index < group.size(); ++index) {
    // The second group waits 0.5 seconds and the next three 0.2 each, so they start at 0.5, 0.7,
    // 0.9 and 1.1. Groups from index 5 on start together with the one at index 4.
    if (index > 0 && index < closer) co_await Seconds(index == 1 ? 0.5 : 0.2);
    // Not awaited, so one group may still be fading in when the next starts.
    Run(Reveal(index));
  }
}

// Nothing takes taps before it can be seen.
Sequence EventTutContent::Reveal(size_t index) {
  group[index]->SetActive(true);
  GroupAlpha* fade = group[index]->Get<GroupAlpha>();
  // A group without a GroupAlpha simply appears, with no delay or fade.
  if (!fade) co_return;
  fade->takesTaps = false;
  if (index > 0) co_await Seconds(0.2);
  fade->takesTaps = true;
  Tween::Value(*fade, fade->alpha, 1, 0.3f);
}

void EventTutContent::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  PopupBase::Hide();
}
