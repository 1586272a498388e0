#pragma once
// The food festival on the screen.

#include "engine/controls/Button.h"
#include "game/core/Names.h"
#include "game/events/festival/FoodFest.h"
#include "game/ui/popups/PopupBase.h"

// Its popup: a bar with the three boxes.
class FoodFestController : public PopupBase {
 public:
  static inline Ref<FoodFestController> Instance;

  Ref<Button> NAMES_3(btnBoxReward);  // below each an EffectGift and a "Tick"
  Ref<Text> NAMES_3(txtPoint), txtTimeFoodfest, txtScore, txtButton;
  Ref<Object> objRect;  // moves along the bar
  Ref<Image> process;
  Ref<Object> imgBlack;
  FIELDS(FoodFestController, NAMES_3(btnBoxReward), NAMES_3(txtPoint), txtTimeFoodfest, txtScore, txtButton,
         objRect, process, imgBlack, NAMES_3(ClickBtnReward), ClickPlay, Close, SetData)

  void ClickBtnReward1() { ClickBox(FoodFest::boxes[0]); }
  void ClickBtnReward2() { ClickBox(FoodFest::boxes[1]); }
  void ClickBtnReward3() { ClickBox(FoodFest::boxes[2]); }
  void ClickPlay();
  void Close();
  void SetData();

  void OnEnabled() override;

 private:
  Object& ButtonOf(const FoodFest::Box& box) const;
  void SettimeEndFoodFest();
  static void OpenMiniTopBar();
  void SetUIGift();
  void CheckEnoughtPointsToCliamGift();
  void ClickBox(const FoodFest::Box& box);
  void ClaimReward(const FoodFest::Box& box);
  static bool CheckFullStarMap();
};

// Slides in after a win and counts its point.
class FoodFestNotice : public Component {
 public:
  Ref<Image> Process;
  Ref<Text> Score;
  FIELDS(FoodFestNotice, Process, Score)

  void OnEnabled() override { Run(Move()); }

 private:
  Sequence Move();
};
