#pragma once
// Asks after some won levels whether the player likes the game. Who rates it or writes to us is not asked
// again. Then the way leads on to the map.
#include "engine/draw/Image.h"

class RateScript : public Component {
 public:
  Ref<Image> imgBlack;
  FIELDS(RateScript, imgBlack, Rate, NoThanks, HideRate, SendEmail)

  void Rate();       // opens the game's page in the store
  void SendEmail();  // for who is not happy
  void NoThanks();   // for now
  void HideRate() { HideComplete(); }
  void OnEnabled() override;

 private:
  void HideComplete();
};
