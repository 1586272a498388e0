#pragma once
// The patience of a customer: a bar that runs from green over yellow to red. The customer's mood follows it,
// and so does the like that it would give; when the bar is empty it leaves.
#include <string>

#include "engine/draw/Image.h"
#include "engine/time/Sequence.h"

class CustomerObject;

class HeartTimeLest : public Component {
 public:
  Ref<CustomerObject> _CusScript;
  Ref<Image> TimeBar, imgLike;
  std::string Yellow, Red, Green;          // sprites of the bar
  Ref<Image> creamImg, patinceImg;         // pop up before the bar when a booster fills it
  Ref<Image> boderRedBubble;               // blinks while the bar is red
  Ref<Object> CoinEffect;                  // tips appear to the lower left of it
  float times = 0;                         // seconds that the customer waits,
  float timeTemp = 0;                      // and those that are left
  int MaxLike = 1;                         // 1 while the customer would give a like
  bool isCupcakeAnimationRunning = false;  // a booster is on its way: the time stands still
  FIELDS(HeartTimeLest, _CusScript, TimeBar, imgLike, Yellow, Red, Green, creamImg, patinceImg,
         boderRedBubble, CoinEffect, times, timeTemp, MaxLike, isCupcakeAnimationRunning, AddTimes,
         AddTimesBoost, AddTimesBoostPatience, AddTimesBoost10, SetTimeCupcake)

  void ResetTime();                // full, with the level's wait
  void AddTimes(float time);       // a part of the order was served
  void AddTimesBoost(float time);  // calms the customer at once
  void AddTimesBoostPatience() { Run(Refill(patinceImg, 0.25f)); }
  void AddTimesBoost10() { Run(Refill(creamImg, 0.5f)); }
  void SetTimeCupcake();  // a tutorial's: runs down to a quarter, also while the level stands still

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

 private:
  enum class Stage { Calm, Sad, Angry } stage_ = Stage::Calm;
  bool isAddTime = false;  // the next change of mood waits until the customer has enjoyed its dish
  Running mood_, blink_;

  float Part() const { return times > 0 ? timeTemp / times : 0; }
  Stage StageNow() const {
    return Part() >= 0.5f ? Stage::Calm : Part() >= 0.25f ? Stage::Sad : Stage::Angry;
  }
  void ShowBar() { TimeBar->fillAmount = Part(); }
  void Enter(Stage stage);
  void ShowLike(bool willGive);
  Sequence CheckStateAnim();
  Sequence SetBorderRed();
  Sequence Refill(Ref<Image> picture, float seconds);
  Sequence PopUp(Ref<Object> picture);
};
