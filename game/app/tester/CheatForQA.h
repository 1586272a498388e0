#pragma once
// The tester's window: a button at the screen's edge turns its pages of short cuts. Only devices that the
// table "TestButton" lists have it.
#include "engine/draw/Image.h"
#include "game/core/Singleton.h"

class CheatForQA : public Singleton<CheatForQA> {
 public:
  int isFlagTestbtn = 0;            // of the version file; nothing depends on it
  bool isDebugAndroid = false;      // this device is listed
  int toggleAds = -1;               // the page; -1: none
  std::string currentAds = "None";  // its title
  FIELDS(CheatForQA, isFlagTestbtn, isDebugAndroid, toggleAds, currentAds, TurnPage)

  void TurnPage();
  void OnFrame() override;

 private:
  Ref<Object> window_;

  void ChangeText();
  void WindowFunction(int id);  // fills the window with a page
};
