// Goal, clock and sign. The combo is in TopBarCombo.cpp.
#include "game/level/TopBar.h"

#include "engine/draw/Camera.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/events/tournament/TournamentRecords.h"
#include "game/level/GameManage.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/tutorial/AutoTutorial.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/motion/LoopAnimations.h"
#include "game/ui/motion/Motion.h"

COMPONENT(TopBar, Component);

namespace {
// By Type_Level and Condition_Level.
struct Fact {
  LEVEL_TYPE type;
  const char *sprite, *info;
};
constexpr Fact kGoals[] = {{LEVEL_TYPE::NONE, "", ""},
                           {LEVEL_TYPE::COIN, "coin", "InfoCOIN"},
                           {LEVEL_TYPE::DISH, "dish", "InfoDISH"},
                           {LEVEL_TYPE::LIKE, "like", "InfoLIKE"}};
constexpr Fact kConditions[] = {{LEVEL_TYPE::NONE, "", ""},
                                {LEVEL_TYPE::NO_RECYLE, "no_trash", "Levscreen7"},
                                {LEVEL_TYPE::NO_BURN, "no_fire", "Levscreen9"},
                                {LEVEL_TYPE::NO_CUSTOMER_LEAVE, "no_leave", "Levscreen8"}};
constexpr int kHurry = 10;  // seconds left at which the clock rings

// Numbers outside 1 to 3 give row 0, whose NONE and empty texts tell the callers that there is
// nothing to show.
const Fact& Of(const Fact (&facts)[4], int number) { return facts[number >= 1 && number <= 3 ? number : 0]; }

// HideIcons may have switched the icon off, so it is activated before it pulses.
void Pulse(Object& icon) {
  icon.SetActive(true);
  ScaleThrough(icon, icon.scale, {1.5f, 0.95f, 1}, 0.1f);
}
}  // namespace

// Listeners and buttons are bound once here and not in OnEnabled, which can run again and would
// add them a second time.
void TopBar::OnCreated() {
  EventDispatcher& events = EventDispatcher::instance;
  events.AddListener(EventName::CompCoinFoodGamePlay, {this, &TopBar::AnimationTarget});
  events.AddListener(EventName::UsingBoost11, {this, &TopBar::UpdateUIBoost11});
  events.AddListener(EventName::ScaleIcontyleTopbar, {this, &TopBar::ScaleIconTyleAfterGoal});
  events.AddListener(EventName::ScaleIconModeTopbar, {this, &TopBar::ScaleIconModeAfterGoal});
  events.AddListener(EventName::ScaleIconConditionTopbar, {this, &TopBar::scaleIconConditionAfterGoal});
  BindInfo();
}

// Clears what the last level left. UseBoost11 sets timeCombo, by which StepCombo divides, so it
// has to run before the first combo.
void TopBar::OnEnabled() {
  instance = this;
  _totalValue = 0;
  under5s = false;
  progressBar->SetNow(0);
  ShowEvent();
  IconTypeLevel->SetSprite(GameSetting::Mode_Level == 1 ? "clock" : "customer");
  UseBoost11();
  RefreshUI();
}

void TopBar::OnStarted() {
  if (GameSetting::isIphoneX) ButtonPause->pos.x -= 30;
}

void TopBar::RefreshUI() {
  ShowCloseCus(false);
  txtCUS_NUM->SetText(Cat(GameSetting::CUS_NUM));
  txtCoins->SetText(Cat("0/", GameSetting::GOAL));

  // Without a goal from 1 to 3 the icon and levelType stay as they were.
  if (const Fact& goal = Of(kGoals, GameSetting::Type_Level); goal.type != LEVEL_TYPE::NONE) {
    levelType = goal.type;
    iconCoins->SetSprite(goal.sprite);
    if (goal.type == LEVEL_TYPE::COIN) GameSetting::ChangeUICoin(*iconCoins);
  }
  const Fact& condition = Of(kConditions, GameSetting::Condition_Level);
  const bool shown = condition.type != LEVEL_TYPE::NONE;
  if (shown) iconFinish->SetSprite(condition.sprite);
  objLevelCondition->SetActive(shown);
  // A condition needs the wide board. Only the narrow one gets its sprite here, and a hard level
  // goes before a super hard one.
  imgBg->object().size.x = shown ? big : small;
  if (!shown)
    imgBg->SetSprite(GameSetting::isHardLevel   ? "panel_pink"
                     : GameSetting::isSuperHard ? "panel_gold"
                                                : "panel_counter");
  EndCombo();
  UpdateUIBoost11(GameSetting::useBoost11);
}

// ---- What is left, and the sign at the door ----

void TopBar::ConvertIntToTime(int time) {
  // Comes before under5s is renewed, so CloseSign still sees the state of the previous call when
  // it decides whether to stop the clock sound.
  if (time == 0) ShowCloseCus(true);
  txtCUS_NUM->SetText(Cat(time));
  // The old value tells whether the hurry had begun already. From 11 to 10 the sound starts once,
  // and another call with 10 doesn't repeat it; a jump from 12 to 9 only starts the shaking. If
  // time is added and goes above 10, the hurry ends and can begin anew.
  const bool ringing = std::exchange(under5s, time <= kHurry);
  if (auto* shake = IconTypeLevel->object().Get<EffectClock>()) shake->SetEnabled(under5s);
  if (under5s && !ringing && time == kHurry && AudioManage::instance)
    AudioManage::instance->PlayTimeClockSound();
}

void TopBar::CloseSign() {
  // Both the clock and the delayed check in ShowCloseCus can close the sign; the second call must
  // not play animation and sound again.
  if (std::exchange(closed_, true)) return;
  Object& sign = ObjClose->object();
  // Stops an opening that still runs, which would otherwise turn the sign back to "Open".
  Tween::Kill(sign);
  sign.scale = {1, 1};
  Close_txt->SetTerm("Close");
  ObjClose->SetSprite("door_sign_closed");
  Tween::MoveY(sign, 0, 0.5f).SetEase(Ease::OutBack);
  if (under5s) AudioManage::Play(&AudioManage::StopSound);  // the clock, which a pause has started anew
  AudioManage::Play(&AudioManage::PlayTimeUpSound);
}

void TopBar::ShowCloseCus(bool isActive) {
  if (isActive) return CloseSign();
  closed_ = false;
  Object& sign = ObjClose->object();
  Tween::Kill(sign);
  Close_txt->SetTerm("Close");
  ObjClose->SetSprite("door_sign_closed");
  // The sign is folded to no width, and text and sprite change while it can't be seen. The second
  // tween unfolds it from 0.15 seconds on.
  Tween::Scale(sign, {0, 1}, 0.15f).OnEnd([this] {
    Close_txt->SetTerm("Open");
    ObjClose->SetSprite("door_sign_open");
  });
  Tween::Scale(sign, {1, 1}, 0.15f).Delay(0.15f);
  // Looks once more after 1.3 seconds whether anything is left: seconds on a timed level,
  // otherwise customers. If not, the sign closes for good; if so, it waits another second and
  // moves away.
  Tween::Delayed(sign, 1.3f, [this, &sign] {
    const bool timed = GameSetting::Mode_Level == 1;
    const bool nobody = GameManage::Instance && GameManage::Instance->CusNum_Level == 0;
    if (timed ? GameSetting::CUS_NUM == 0 : nobody) CloseSign();
    else Tween::MoveY(sign, 200, 0.5f).Delay(1);
  });
}

// ---- What was earned ----

void TopBar::AnimationTarget(const Payload& amount) {
  ScaleThrough(*posEffect, {1, 1}, {1.2f, 1}, 0.1f);
  updateProgress(amount.As<int>());
}

// Coin goals show the sum of what was passed in here, other goals the level's own counter, for
// which the amount passed doesn't matter. With a goal of 200 and 50 coins arrived, the text is
// "50/200" and the bar stands at 0.25.
void TopBar::updateProgress(int valueProcess) {
  _totalValue += valueProcess;
  int* counter = GameSetting::GoalCounter();
  if (!counter) return;
  *counter = std::max(*counter, 0);
  const int shown = GameSetting::Type_Level == 1 ? _totalValue : *counter;
  // A goal of 0 gives a full bar instead of a division by zero.
  progressBar->value =
      GameSetting::GOAL > 0 ? std::clamp(float(shown) / float(GameSetting::GOAL), 0.f, 1.f) : 1;
  txtCoins->SetText(Cat(shown, "/", GameSetting::GOAL));
}

void TopBar::ShowEvent() {
  // The required level only matters on world 1; on other worlds this part is met at once.
  const bool reached = GameSetting::IDWorldMap != 1 || GameData::OnGetLevel(1) >= GameSetting::LevelOpenEvent;
  const int id = GameSetting::EventInfo.id;
  objEvents->SetActive(reached && id != 0 && GameSetting::CheckTimeEvent() &&
                       Preferences::Has(Cat("ShowEvent", id)));
}

// ---- Explanations ----

void TopBar::BindInfo() {
  // The term is a function that runs at the tap, so a button bound once still explains the level
  // being played. An empty name, as for a level without a condition, opens nothing.
  auto bind = [this](const Ref<Button>& button, auto term) {
    if (!button) return;
    button->onClick.Add(*this, [this, &element = button->object(), term] {
      if (const std::string name = term(); !name.empty()) ShowInfo(element, Words::Get(name));
    });
  };
  bind(btnInfoGoal1, [] { return GameSetting::Mode_Level == 1 ? "TargetMode2" : "TargetMode1"; });
  bind(btnInfoGoal2, [] { return Of(kGoals, GameSetting::Type_Level).info; });
  bind(btnInfoGoal3, [] { return Of(kConditions, GameSetting::Condition_Level).info; });
  bind(btnInfoBoost1, [] { return "InfoNoBurn"; });
  bind(btnInfoBoost3, [] { return "InfoX2"; });
  bind(btnInfoBoost26, [] { return "BoostInfo26"; });
  bind(btnInfoEvent, [] { return "EventInfo"; });
}

void TopBar::ShowInfo(Object& obj, const std::string& content) {
  UIGameplayManager::Instance->initPopUpWarning(2, obj, content, {0, -60});
}

void TopBar::HideIcons() {
  for (const Ref<Image>& icon : {iconCoins, IconTypeLevel, iconFinish}) icon->object().SetActive(false);
}
// Brings back two of the icons that HideIcons took away, but only the goal's icon pulses; the
// mode's has its own event.
void TopBar::ScaleIconTyleAfterGoal() {
  IconTypeLevel->object().SetActive(true);
  Pulse(iconCoins->object());
}
void TopBar::ScaleIconModeAfterGoal() { Pulse(IconTypeLevel->object()); }
void TopBar::scaleIconConditionAfterGoal() { Pulse(iconFinish->object()); }

// ---- A broken condition: its icon comes to the middle, large, with a note ----

void TopBar::RotateIfinish() {
  GameSetting::StopAllAudio();
  AudioManage::Play(&AudioManage::PlayShowError);
  EffectTween();
}

// The icon takes 0.7 seconds to the middle, the note is gone 2.1 seconds later, and the way back
// takes another 0.7, so the tutorial is released after about 3.5 seconds. Each stage starts at the
// end of the one before.
void TopBar::EffectTween() {
  if (AutoTutorial::Instance) {
    AutoTutorial::Instance->destroyHand();
    EventDispatcher::instance.Dispatch(EventName::DestroyHandError, 0);
  }
  Object& icon = iconFinish->object();
  Object& note = NoteIsfinish->object();
  const Ref<Sorting> sorting = icon.Add<Sorting>();
  sorting->layer = SortingLayer::Tutorial;
  sorting->order = 102;
  // Has to be read before the icon moves, as the last stage brings it back to this place.
  posIsFinish = icon.LocalPos();
  note.SetLocalPos({0, -40});
  GroupAlpha& fade = note.Need<GroupAlpha>();

  tween = Tween::Scale(icon, 3, 0.7f);
  Tween::MoveLocal(icon, {0, -230}, 0.7f).OnEnd([this, &icon, &note, &fade, sorting] {
    Tween::Value(fade, fade.alpha, 1, 0.3f);
    Tween::Scale(note, 0.25f, 0.3f);
    Tween::Value(fade, fade.alpha, 0, 0.3f).Delay(1.8f);
    Tween::Scale(note, 0, 0.3f).Delay(1.8f).OnEnd([this, &icon, &note, sorting] {
      Tween::Scale(icon, 1, 0.7f);
      Tween::MoveLocal(icon, posIsFinish, 0.7f).OnEnd([&note, sorting] {
        sorting->Remove();
        note.scale = {};
        if (TutorialManage::Instance) TutorialManage::Instance->Release();
      });
    });
  });
}

// ---- Pause ----

void TopBar::PauseGame() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  if (GameSetting::isPauseGame || GameSetting::isGameLose) return;
  UIGameplayManager::Instance->onShowGamePause();
}

// Whoever closes the game in the middle of a level has lost a life. So one is taken while the app is in the
// background, and given back when it returns.
void TopBar::OnAppPaused() {
  // No life is taken once the level is decided, when none is left, or while lives are unlimited.
  // isTruHeart also keeps a second pause from taking another.
  if (GameManage::Instance && GameManage::Instance->IsOver()) return;
  const int lives = GameConstan::GetHeart();
  if (GameSetting::isTruHeart || GameSetting::isGamewin || GameSetting::isGameLose || lives < 1 ||
      GameSetting::CheckImmortalHeart())
    return;
  GameSetting::isTruHeart = true;
  auto& refillsFrom = DataManager::m_DataCurrency.TimeHeart;
  // The refill clock starts now only if it wasn't running; a start already set is kept, so the
  // wait doesn't begin again.
  if (refillsFrom.Get().empty()) refillsFrom = GameSetting::ConvertTimeToString(DateTime::UtcNow());
  GameConstan::SetHeart(lives - 1);
}

void TopBar::OnAppResumed() {
  // Clearing the flag in the same step gives back one life for each one taken, and none if none
  // was.
  if (std::exchange(GameSetting::isTruHeart, false)) GameConstan::AddHeart(1);
}

void TopBar::OnFrame() {
  txtEvent->SetText(Cat(GameSetting::ScorePlus));
  // The score above is renewed even in a pause, while the combo's clock and the automatic serving
  // stand still.
  if (TutorialManage::IsRunning() || GameSetting::isOnPause) return;
  if (GameSetting::useBoost26) EventDispatcher::instance.Dispatch(EventName::AutoServe);
  StepCombo();
}
