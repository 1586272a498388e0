#pragma once
// What moves and shows on a map.
#include "engine/controls/Button.h"
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"
#include "game/map/hub/MapWidgets.h"
#include "game/map/hub/OnScreen.h"
#include "game/ui/motion/Motion.h"

// Sways to the right and back.
class AnimbtnResortMap : public LoopAnimation {
  std::vector<Motion> Cycle() const override;
};

// Pops, rests, and pops again.
class PlayPoin : public Component {
 public:
  float timeDelay = 0, timeDie = 0;  // seconds before the first pop, and between two
  FIELDS(PlayPoin, timeDelay, timeDie, playNow)
  void playNow();
  void OnStarted() override {
    After("playNow", timeDelay, [this] { playNow(); });
  }
};

// Three dots that come one after the other.
class PlayPoin2 : public Component {
 public:
  Ref<Object> poin1, poin2, poin3;
  FIELDS(PlayPoin2, poin1, poin2, poin3, playPoin1, playPoin2, playPoin3, DeActiveAll)

  void playPoin1() { Step(poin1, &PlayPoin2::playPoin2); }
  void playPoin2() { Step(poin2, &PlayPoin2::playPoin3); }
  void playPoin3() { Step(poin3, &PlayPoin2::DeActiveAll); }
  void DeActiveAll();
  void OnEnabled() override;  // hides them
  void OnStarted() override;

 private:
  void Step(Ref<Object> dot, void (PlayPoin2::*next)());
};

// Breathes, also while the game is paused.
class UIAvatarAnimation : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Tween tween;
  Vec2 rest_;
};

// The picture beside it fades away.
class FadeDown : public Component {
 public:
  void OnEnabled() override;
};

// The picture beside it comes from half to full.
class FadeImage : public Component {
 public:
  void OnStarted() override;
};

// Pops, and its picture fades away.
class UIBubbleAnimation : public Component {
 public:
  void OnEnabled() override;
};

// Smaller on a tablet.
class ScalePopupInit : public Component {
 public:
  void OnStarted() override;
};

// Gives a picture its sprite. Sprites are found by name, whichever group holds them.
class LoadSpriteAtlas : public Component {
 public:
  std::string SpriteName;
  Ref<Image> img;
  PACKASLATNAME aslatName = PACKASLATNAME::ButtonMap;
  FIELDS(LoadSpriteAtlas, SpriteName, img, aslatName)
  void OnEnabled() override;
};

// A column of buttons beside a decorated place.
class LstBtnLeftMap4 : public Component {
 public:
  static inline Ref<LstBtnLeftMap4> Instance;

  Ref<Button> btnBackMap, btnSpinWheel, btnMission;
  FIELDS(LstBtnLeftMap4, btnBackMap, btnSpinWheel, btnMission, ClickBtnBackMap, ClickBtnMission,
         ClickBtnSpinWheel)

  void ClickBtnBackMap();
  void ClickBtnMission();
  void ClickBtnSpinWheel();
  void OnCreated() override;
};

// A bubble that comes out and goes back in.
class AnimationDailyBonus : public Component {
 public:
  void OnEnabled() override { Run(RunDotween()); }
  void OnDisabled() override;

 private:
  Sequence RunDotween();
};

// Marks today.
class TodayAnimation : public Component {
 public:
  FIELDS(TodayAnimation, callAnimations)
  void callAnimations();
  void OnEnabled() override;
  void OnDisabled() override;
};

// Falls on in the next scene.
class snow : public Component {
 public:
  void OnStarted() override { object().Survive(); }
};

// A background picture that need not be drawn all the time.
class Background : public OnScreen {};
