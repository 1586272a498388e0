#pragma once
// Asks for consent to the terms before the game starts for the first time.
#include "engine/objects/Object.h"

class PolycyControl : public Component {
 public:
  std::string url;  // of the privacy policy; empty: as the settings say
  Ref<Object> imgBlack;
  FIELDS(PolycyControl, url, imgBlack, ShowPopUp, HidePopUp, clickButtonPolycy)

  void ShowPopUp() { object().SetActive(true); }
  void HidePopUp() { object().SetActive(false); }
  void clickButtonPolycy(int acept);  // 1 accepts, 0 opens the page

  void OnEnabled() override;
  void OnStarted() override;
};
