#pragma once
// What types, counts and fills labels.
#include "engine/controls/ProgressBar.h"
#include "engine/draw/Image.h"

// Types the text of the label beside it, letter by letter, then shows what waited for that.
class TextEffect : public Component {
 public:
  Ref<Object> icon, btnOK;  // may be empty
  FIELDS(TextEffect, icon, btnOK)

  void OnEnabled() override;

 private:
  Sequence PlayText();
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

// Destroys its object after a while.
class TimerLife : public Component {
 public:
  float time = 0;  // seconds
  FIELDS(TimerLife, time)
  void OnStarted() override {
    After("Destroy", time, [this] { object().Destroy(); });
  }
};

// Shows the same progress as another display.
class UpdateProgress : public Component {
 public:
  static inline Ref<UpdateProgress> Instance;

  Ref<Image> imgProgress, imgProgress1;  // the second ones are those that it follows
  Ref<Text> txtTexprogress, txtTexprogress1;
  Ref<ProgressBar> progressBar;
  FIELDS(UpdateProgress, imgProgress, imgProgress1, txtTexprogress, txtTexprogress1, progressBar)

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  void Display(float part, std::string_view words);
};

// Marks in scenes.
class CameraCanvasInit : public Component {};
class BGipad : public Component {};

// Labels with the prices of the products in the store's order.
class IAPInfo : public Component {
 public:
  static inline Ref<IAPInfo> intance;

  std::vector<Ref<Text>> arrayCurrencyText, arrayPriceText;
  FIELDS(IAPInfo, arrayCurrencyText, arrayPriceText)

  void OnSetBestFit(Text& label);
  void OnEnabled() override;
  void OnStarted() override;
};

// A bar that fills again and again while the store is waited for, and gives up after seven seconds.
class LoadingIAP : public Component {
 public:
  float timeLeft = 0, timeCount = 0;
  Ref<Image> LoadBar;
  FIELDS(LoadingIAP, timeLeft, timeCount, LoadBar)

  void OnEnabled() override { timeLeft = timeCount = 0; }
  void OnFrame() override;
};
