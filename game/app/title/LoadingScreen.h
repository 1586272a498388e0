#pragma once
// What there is to look at while the game loads.
#include "engine/draw/Image.h"

// One of the tips, drawn anew whenever it is shown.
class ControlLoading : public Component {
 public:
  static constexpr int tipCount = 30;
  static inline Ref<ControlLoading> Instance;

  Ref<Text> tip;
  int ran = 1;
  FIELDS(ControlLoading, tip, ran, ShowTextTip, ResetText)

  void ShowTextTip();
  void ResetText() { ShowTextTip(); }  // the same one, in the language of now
  void OnEnabled() override;
};

// A bar that fills by the clock, and a dish that is put together again and again.
class LoadingAnimation : public Component {
 public:
  std::vector<Ref<Object>> item;  // fall on the dish
  Ref<Object> disk;
  Ref<Image> slider;
  Ref<Text> sliderText;  // the percentage
  Ref<Text> loadingTxt;  // pulses
  Ref<Object> doing;     // goes when the bar has come to its end
  float timeLoad = 2;    // seconds
  FIELDS(LoadingAnimation, item, disk, slider, sliderText, loadingTxt, doing, timeLoad, beginAnimLoading,
         animSlider, changeVals, Animation)

  void beginAnimLoading();
  void animSlider();
  void changeVals(float val);
  void Animation();

  void OnEnabled() override;
  void OnFrame() override;
};

// A dish of the current restaurant and what it is made of. In restaurants 2 and 4 it is drawn from those that
// the player has reached.
class RandomFoodLoading : public Component {
 public:
  std::vector<Ref<Object>> ListFoodRandom;  // the ingredients, by dish
  std::vector<std::string> ListIconFood;
  Ref<Image> icon;
  int rand = 0;
  FIELDS(RandomFoodLoading, ListFoodRandom, ListIconFood, icon, rand, OnSetDataPanel)

  void OnSetDataPanel(int panel, const std::vector<std::string>& sprites);  // shows it with other ingredients
  void OnStarted() override;
};
