#pragma once
// Asks before a level is left, and offers a life to who has none left for another try.
#include "engine/controls/Skeleton.h"
#include "game/ui/popups/PopupBase.h"

class PopupPause : public PopupBase {
 public:
  static inline Ref<PopupPause> Instance;

  Ref<Text> txtLevel;
  Ref<Text> txtWords;  // what leaving costs
  Ref<Text> txtPrice;  // of a life
  Ref<Skeleton> animHeart;
  FIELDS(PopupPause, txtLevel, txtWords, txtPrice, animHeart, ShowWarning, btnYes, btnNo, btnYesLost,
         btnNoLost)

  void ShowWarning();  // names the level
  void btnYes();       // leave
  void btnNo();
  void btnYesLost();  // buy a life
  void btnNoLost();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Sequence HideComplete();
};
