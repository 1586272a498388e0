#pragma once
// Sells three of a booster in the middle of a level, which stands still meanwhile.
#include <string>
#include <vector>

#include "engine/controls/Button.h"
#include "game/ui/PopupBase.h"
#include "game/ui/TextStyle.h"

class UIBoostInfo : public PopupBase {
 public:
  static inline Ref<UIBoostInfo> Instance;  // while it is shown
  // What led to it, by the names of the steps: after "PauseGame", closing it opens the pause again.
  static inline std::vector<std::string> userInteractBoostGamepause;

  Ref<TextStyle> txtContent;
  Ref<Text> txtBoostName, txtPrice3;
  Ref<Image> imgBlack, ImgBoost;
  Ref<Button> btnBuy3;
  Ref<Object> BG;
  int IDBoost = 0;  // the booster's number
  FIELDS(UIBoostInfo, txtContent, txtBoostName, txtPrice3, imgBlack, ImgBoost, btnBuy3, BG, IDBoost,
         ShowUIBoostInfo, ShowInfoBoost, BuyBoost, Close)

  void ShowUIBoostInfo();
  void ShowInfoBoost(int ID);
  void BuyBoost();
  void Close();
  void HideUIBoostInfo();

  static std::string Interact();  // the steps that led here, each with a blank behind it
  static void ForgetPause();      // the pause was left, and nothing leads back to it

  void OnEnabled() override { Instance = this; }
  void OnDisabled() override;

 private:
  int Price() const;  // of three, in gems
  static void Resume();
  void SendTrack(bool is_Use) const;
};
