#pragma once
// Tells how a lost level went, and takes the life that it costs. Each loss makes a new one.
#include <string>

#include "engine/controls/Button.h"
#include "engine/controls/Skeleton.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class LevelFailed : public PopupBase {
 public:
  Ref<Button> btnUpgrade;
  Ref<Image> imgBG, imgHeader, imgBlack;
  Ref<Text> txtLevel, txtCoin;
  Ref<Image> imgCoin, imgGoal1;
  Ref<Text> txtCurrent;       // what was reached,
  Ref<TextStyle> txtGoal1;    // of what
  Ref<Object> objGoal3;       // the condition:
  Ref<Image> imgGoal2, objX;  // its picture, and whether it was kept
  Ref<Skeleton> AnimMC;
  FIELDS(LevelFailed, btnUpgrade, imgBG, imgHeader, imgBlack, txtLevel, txtCoin, imgCoin, imgGoal1,
         txtCurrent, txtGoal1, objGoal3, imgGoal2, objX, AnimMC, Retry, BackMap, OnShowUpgradeRes, Close)

  void Retry();
  void BackMap();
  void OnShowUpgradeRes();
  void Close() { Hide(); }

  void OnEnabled() override;

 private:
  // Level and star of the last loss that did not lead to the upgrades.
  static inline std::string LastLevelLose;

  bool left_ = false;

  void SetUpdateUI();
  Sequence CheckShowUpgrade();
};
