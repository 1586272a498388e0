#pragma once
// A sight that stands at a gate of the path. While keys are missing it tells how many; when it is woken, a
// tap opens the gate, brings a gift, and the landmark goes.
#include "engine/controls/Button.h"
#include "engine/controls/Skeleton.h"
#include "game/map/hub/OnScreen.h"

class Landmark : public OnScreen {
 public:
  int idlevelUnlockEffect = 0;  // the level of its gate
  Ref<Skeleton> animLandmark;   // knows idle and active
  Ref<Button> btnLandMark, btnWhenLock;
  Ref<Object> animHand;
  bool click = false;  // its gate opens
  FIELDS(Landmark, idlevelUnlockEffect, animLandmark, btnLandMark, btnWhenLock, animHand, click, Wake,
         PlayAnimReward, ShowNewLandmark)

  void Wake();            // its gate can be opened
  void PlayAnimReward();  // opens it
  void ShowNewLandmark();

  void ActiveButton();
  void OnAnimHand() { animHand->SetActive(true); }
  void PlayAnimIdle() { animLandmark->Play("idle", true); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  Sequence ShowmysterRy();
  void Leave();
};
