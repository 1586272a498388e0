#pragma once
// What moves or switches texts.
#include "engine/draw/Image.h"
#include "game/core/Singleton.h"

// Types the text of the label beside it, letter by letter, then shows what waited for that.
class TextEffect : public Component {
 public:
  Ref<Object> icon, btnOK;  // may be empty
  FIELDS(TextEffect, icon, btnOK)

  void OnEnabled() override;

 private:
  Sequence PlayText();
};

// Text that comes in from its beginning to its end. Others wait until it is all there.
class RollingTextFade : public Component {
 public:
  static inline bool isCompleteText = false;  // of the one that changed it last

  Ref<Text> txtContent;
  float FadeSpeed = 23;  // up to 25: a letter takes a quarter of a second less a hundredth of this
  int range = 3;         // steps from the first sight of a letter to its full strength
  FIELDS(RollingTextFade, isCompleteText, txtContent, FadeSpeed, range)

  void OnStarted() override { Run(FadeInText()); }
  void OnDisabled() override { isCompleteText = false; }

 private:
  Sequence FadeInText();
};

// Gives the label around it one look in English and another one in all other languages.
class changeFont : public Component {
 public:
  std::vector<std::string> font;
  bool isHeartTopbar = false;  // the counter of lives, which also moves
  FIELDS(changeFont, font, isHeartTopbar)

  void OnCreated() override;
  void OnEnabled() override { ChangeFontSource(); }

 private:
  void ChangeFontSource();
};

// Counts the number of a label up or down, in steps.
class CountingLabel : public Component {
 public:
  float totalCountTime = 1, stepTime = 0.1f;  // seconds
  int targetValue = 0;
  Ref<Text> lbCount;  // empty: the one beside it
  FIELDS(CountingLabel, totalCountTime, stepTime, targetValue, lbCount, SetValue)

  void SetValue(int value);
  void CountTo(int target, float timeCount, std::function<void()> onCountFinish = {});
  void OnStarted() override;

 private:
  float countValue_ = 0;  // shown
  Running count_;
  Sequence ICountLabel(std::function<void()> onCountFinish);
  Text& Label() const { return lbCount ? *lbCount : object().Need<Text>(); }
};

class CountTime : public SingletonPersistent<CountTime> {
 public:
  void CountTimeHeart(std::string_view strTime, Text& txtTime, int typeDate) {}
};

// Destroys its object after a while.
class TimerLife : public Component {
 public:
  float time = 0;  // seconds
  FIELDS(TimerLife, time)
  void OnStarted() override {
    After("Destroy", time, [this] { object().Destroy(); });
  }
};
