#pragma once
// The overlay through which tutorials speak. Its flags tell the game what has to hold still meanwhile.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class TutorialManage : public Component {
 public:
  static inline Ref<TutorialManage> Instance;  // of the current scene

  Ref<Object> parent;             // holds all that it shows
  bool isTutorial = false;        // the level and its customers stand still
  bool TutorialBurn = false;      // the clocks of the kitchen, too
  bool DontMoveCus = false;       // who has paid stays at the counter
  bool pauseTimeWaitCus = false;  // patience stands still
  FIELDS(TutorialManage, isTutorial, TutorialBurn, DontMoveCus, pauseTimeWaitCus, OnClear)

  static bool IsRunning() { return Instance && Instance->isTutorial; }

  void SetBlockInput(bool isBlock) { NotBuilt(); }          // taps reach the overlay alone
  void SetCircle1(std::string_view target) { NotBuilt(); }  // rings a station, by the name of its place
  void OnClear() { NotBuilt(); }

  void OnCreated() override { Instance = this; }
};
