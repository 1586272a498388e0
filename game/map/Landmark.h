#pragma once
// A sight that stands at a gate of the path. While keys are missing it tells how many; when it is woken, a
// tap opens the gate, brings a gift, and the landmark goes.
#include "engine/controls/Button.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/Skeleton.h"
#include "game/map/OnScreen.h"
#include "game/ui/PopupBase.h"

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
};

// Tells how many keys a landmark needs and leads to a level that has one.
class NewLandmark : public PopupBase {
 public:
  static inline Ref<NewLandmark> Instance;

  Ref<Image> imgBlack;
  Ref<Button> btnFindkey, btnclose;
  Ref<ProgressBar> progressBar;
  Ref<Text> TextKey;
  int Maxkey = 0;
  FIELDS(NewLandmark, imgBlack, btnFindkey, btnclose, progressBar, TextKey, Maxkey, SetMaxKey, FindKey)

  void SetMaxKey(int value);
  void UpdateUI();
  void FindKey();
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;
};
