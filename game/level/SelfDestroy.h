#pragma once
// An overlay that removes itself a while after it is shown, and can start the level as it goes.
#include "game/ui/popups/PopupBase.h"

class SelfDestroy : public PopupBase {
 public:
  float time = 0;             // seconds until it goes
  bool CheckDestroy = false;  // deactivate instead of destroying
  bool startGameplay = false;
  FIELDS(SelfDestroy, time, CheckDestroy, startGameplay)

  NamePopups GetNamePopup() const override { return NamePopups::loadingOut; }
  void OnEnabled() override { Run(destroy()); }

 private:
  Sequence destroy();
};
