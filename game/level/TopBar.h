#pragma once
// The display over a level: its goal, the customers or seconds left, the combo, the boosters that help, and
// the pause. Coins, dishes and likes count here when they have arrived.
#include <string>
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/Skeleton.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LevelState.h"

class TopBar : public Component {
 public:
  static inline Ref<TopBar> instance;

  // Goal, mode and condition.
  Ref<Image> iconCoins, IconTypeLevel, iconFinish;
  Ref<Text> txtCoins, txtCUS_NUM;
  Ref<ProgressBar> progressBar;
  Ref<Object> posEffect;     // where coins, dishes and likes fly to
  Ref<Image> imgBg;          // the board below them,
  float small = 0, big = 0;  // as wide as this without and with a condition
  Ref<Object> objLevelType, objLevelCondition;
  Ref<Text> NoteIsfinish;  // says which condition was broken
  Ref<Image> ObjClose;     // the sign at the door
  Ref<Text> Close_txt;
  Ref<Object> objEvents;  // the tournament
  Ref<Text> txtEvent;
  Ref<Object> ButtonPause;
  Ref<AudioSource> soundStartLevel;
  Ref<Object> noFire, x2Coin, Boost26;                   // boosters that work; their start effects show them
  Ref<Button> btnInfoGoal1, btnInfoGoal2, btnInfoGoal3;  // mode, goal, condition
  Ref<Button> btnInfoBoost1, btnInfoBoost3, btnInfoBoost26, btnInfoEvent;
  // The combo.
  Ref<Object> objCombo;  // all of it; where the screen is narrow it stands in a row of its own
  Ref<Image> ClockCombo, imgBGCircle, imgBGProgressbar;
  Ref<Object> imgSnow, EffectSnow;        // shown with the booster for longer combos
  std::vector<Ref<Object>> LstItemCombo;  // a mark for each of the eight steps
  Ref<Text> txtCoinCombo;

  LEVEL_TYPE levelType = LEVEL_TYPE::NONE;  // COIN, LIKE or DISH
  bool under5s = false;                     // the last ten seconds run
  bool isCombo = false;
  int CountCombo = 0;          // its step, 1 to 8
  float timeCombo = 0;         // seconds in which the next dish must follow
  Ref<Object> posCombo;        // the last combo picture,
  Ref<Skeleton> animMaxCombo;  // and what moves in it
  Tween tween;                 // of the icon that shows the broken condition

  FIELDS(TopBar, iconCoins, IconTypeLevel, iconFinish, txtCoins, txtCUS_NUM, progressBar, posEffect, imgBg,
         small, big, objLevelType, objLevelCondition, NoteIsfinish, ObjClose, Close_txt, objEvents, txtEvent,
         ButtonPause, soundStartLevel, noFire, x2Coin, Boost26, btnInfoGoal1, btnInfoGoal2, btnInfoGoal3,
         btnInfoBoost1, btnInfoBoost3, btnInfoBoost26, btnInfoEvent, objCombo, ClockCombo, imgBGCircle,
         imgBGProgressbar, imgSnow, EffectSnow, LstItemCombo, txtCoinCombo, levelType, under5s, isCombo,
         CountCombo, timeCombo, animMaxCombo, PauseGame, UseBoost11, ShowCloseCus)

  // A dish was served: `cus` is who got it, `enpos` the place of its picture in the world.
  void UpdateClockCombo(Object& cus, Vec2 enpos);
  void UseBoost11();  // makes combos longer

  void PauseGame();
  void ShowCloseCus(bool isActive);  // closes or opens the sign, which goes away when it is open
  void ConvertIntToTime(int time);   // shows the seconds left
  void updateProgress(int valueProcess);
  void HideIcons();      // until those of the goal popup land
  void RotateIfinish();  // shows the broken condition
  void ShowInfo(Object& obj, const std::string& content);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnFrame() override;
  void OnAppPaused() override;
  void OnAppResumed() override;

 private:
  int _totalValue = 0;   // coins that have arrived
  bool closed_ = false;  // what the sign says
  Vec2 posIsFinish;      // of the condition's icon at rest

  void BindInfo();
  void ShowEvent();
  void RefreshUI();
  void CloseSign();
  void EffectTween();
  void AnimationTarget(const Payload& amount);
  void ScaleIconTyleAfterGoal();
  void ScaleIconModeAfterGoal();
  void scaleIconConditionAfterGoal();

  void StepCombo();
  void EndCombo();
  void ShowMarks(int count);
  void AddCoin(int coin);
  void AnimCombo(Object& cus, Vec2 enpos, int coin);
  Sequence WaitTusCombo();
  void UpdateUIBoost11(const Payload& on);
};
