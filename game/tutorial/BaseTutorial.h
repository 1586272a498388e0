#pragma once
// Teaches a level step by step, as the table "Tutorials" says.
#include <vector>

#include "engine/objects/Object.h"

struct StepTutorialLevel {
  std::vector<int> CusID, FoodInit;
  int ShowConverstion = 0;
  std::string keyI2;
  int DontMoveCus = 0, pauseTimeWaitCus = 0;
  float WaitNextStep = 0;
  std::vector<float> converPos;
  int EnumTarget = 0;
  std::vector<float> ScaleTarget, ScaleTarget2;
  int PosTarget1 = 0, PosTarget2 = 0;
  int ShowHand = 0, idClick = 0, numAction = 0, isFinish = 0;
  FIELDS(StepTutorialLevel, CusID, FoodInit, ShowConverstion, keyI2, DontMoveCus, pauseTimeWaitCus,
         WaitNextStep, converPos, EnumTarget, ScaleTarget, ScaleTarget2, PosTarget1, PosTarget2, ShowHand,
         idClick, numAction, isFinish)
};

struct StepTut {
  int Level = 0;  // levels of world 2 count on from 90
  std::vector<::StepTutorialLevel> StepTutorialLevel;
  FIELDS(StepTut, Level, StepTutorialLevel)
};

class BaseTutorial : public Component {
 public:
  virtual void InitStep();
};
