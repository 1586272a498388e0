#pragma once
// The picture that pops up over a customer for a combo, with the coins that it brings. It goes when it has
// been seen, or with its customer.
#include "engine/draw/Image.h"

class FlyEffectComobo : public Component {
 public:
  Ref<Image> imgCoin;
  Ref<Text> txtNumCombo;
  int numCombo = 0;  // coins
  FIELDS(FlyEffectComobo, imgCoin, txtNumCombo, numCombo)

  void OnStarted() override { Run(Show()); }
  void OnDisabled() override { object().Destroy(); }

 private:
  Sequence Show();
  void ShowCoins(bool shown);
};
