#pragma once
// Teaches a level step by step, as the table "Tutorials" says.
#include <vector>

#include "game/tutorial/Lesson.h"
#include "game/tutorial/TutorialTargets.h"

struct StepTutorialLevel {
  std::vector<int> CusID;     // seats at which a customer appears
  std::vector<int> FoodInit;  // dishes on the plates; of the first step
  int ShowConverstion = 0;    // the bubble's direction; 0: none
  std::string keyI2;          // its term
  int DontMoveCus = 0;
  int pauseTimeWaitCus = 0;      // a first step that only lets patience run down
  float WaitNextStep = 0;        // seconds until it goes on by itself; 1 to 3 name times of cooking
  std::vector<float> converPos;  // in the overlay's units
  int EnumTarget = 0;            // a UIFocusTypeCT up to timeWait
  std::vector<float> ScaleTarget, ScaleTarget2;
  int PosTarget1 = 0, PosTarget2 = 0;
  int ShowHand = 0;
  int idClick = 0;    // 0: any tap will do, else only one into the focus
  int numAction = 0;  // what it does: a BaseTutorial::Deed
  int isFinish = 0;
  FIELDS(StepTutorialLevel, CusID, FoodInit, ShowConverstion, keyI2, DontMoveCus, pauseTimeWaitCus,
         WaitNextStep, converPos, EnumTarget, ScaleTarget, ScaleTarget2, PosTarget1, PosTarget2, ShowHand,
         idClick, numAction, isFinish)
};

struct StepTut {
  int Level = 0;  // levels of world 2 count on from 90
  std::vector<::StepTutorialLevel> StepTutorialLevel;
  FIELDS(StepTut, Level, StepTutorialLevel)
};

class BaseTutorial : public Lesson {
 public:
  enum Deed { TapStation, Serve, GoOn, TapFirst, Boost10, Boost5, Boost4, TapAndWait, Hide, Bake };

  int step = 0;
  int idTut = 0;                          // its row of GameSetting.Tutorial
  PosTarget posTarget = PosTarget::NONE;  // the last one that it showed
  FIELDS(BaseTutorial, step, idTut, posTarget)

  static int FindRow();       // of the running level; -1 when it has none
  static std::string Flag();  // is stored when that has been played

  virtual void SetConfigs() { InitStep(); }
  virtual void InitStep() { Queue(); }
  virtual void NextStep();
  virtual void CompleteTutorial();

 private:
  bool acted_ = false;  // the step has had its tap

  const std::vector<StepTutorialLevel>& Steps() const;
  const StepTutorialLevel& Step() const { return Steps()[size_t(step)]; }
  bool IsLast() const { return step + 1 >= int(Steps().size()); }
  void LoadIDTut() { idTut = FindRow(); }
  void Begin() override;

  void SetCus();
  void SetFood();
  bool SetTarget();  // false when it has given up
  void showStepTutorial();
  void SetBlur();
  void SetConversation();
  void SetHand();
  PosTarget ReturnEnum(int i) { return posTarget = PosTarget(i); }
  std::function<void()> Tap(bool counts);

  void SetActionCallback(int i);
  bool TapTarget();
  bool CheckFish(const StepTutorialLevel& record);  // true when that was the end
  Sequence StepFocusBarWait();
  Sequence WaitTimeWaitCusRun();
  Sequence CheckNextStep();
  Sequence FocusNextPan();
};
