#pragma once
// Shows what a service of the device asks: a purchase to confirm, an advert, a login. Lies over everything
// else.
#include "engine/controls/Button.h"
#include "engine/device/DeviceCard.h"
#include "engine/draw/Image.h"

class ServiceCard : public Component {
 public:
  Ref<Text> title, words, seconds;
  std::vector<Ref<Button>> buttons;  // as many as a card can have
  FIELDS(ServiceCard, title, words, seconds, buttons, Press)

  static void Open(DeviceCard card);  // for DeviceCard::show
  void Press(int button);
  void OnFrame() override;

 private:
  DeviceCard card_;
  int shown_ = -1;  // full seconds that are left
};
