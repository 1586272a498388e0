#pragma once
// Sells three of a booster in the middle of a level, which stands still meanwhile.
#include <string>
#include <vector>

#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class UIBoostInfo : public PopupBase {
 public:
  static inline Ref<UIBoostInfo> Instance;  // while it is shown
  // What led to it, by the names of the steps: after "PauseGame", closing it opens the pause again.
  static inline std::vector<std::string> userInteractBoostGamepause;

  Ref<TextStyle> txtContent;
  Ref<Text> txtBoostName, txtPrice3;
  Ref<Image> imgBlack, ImgBoost;
  int IDBoost = 0;  // the booster's number
  FIELDS(UIBoostInfo, txtContent, txtBoostName, txtPrice3, imgBlack, ImgBoost, IDBoost, ShowUIBoostInfo,
         ShowInfoBoost, BuyBoost, Close)

  void ShowUIBoostInfo();
  void ShowInfoBoost(int ID);
  void BuyBoost();
  void Close();
  void HideUIBoostInfo();

  static void ForgetPause();  // the pause was left, and nothing leads back to it

  void OnEnabled() override { Instance = this; }
  void OnDisabled() override;

 private:
  bool open_ = false;  // the shop may lie over it meanwhile

  int Price() const;        // of three, in gems
  static bool IsInPause();  // it was opened from there
  static void Resume();
  void SendTrack(bool is_Use) const;
};
