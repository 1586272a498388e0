#pragma once
// The buttons of the map.
#include "engine/base/Log.h"
#include "engine/controls/Button.h"

class ButtonMap : public Component {
 public:
  static inline Ref<ButtonMap> Instance;

  bool Showing = false;  // on the screen
  Ref<Button> btnMenu, btnPiggyBank;

  void CheckShowNoticeDailyTask() { NotBuilt(); }
};
