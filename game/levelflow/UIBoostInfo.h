#pragma once
// Sells three of a booster in the middle of a level, which stands still meanwhile.
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class UIBoostInfo : public PopupBase {
 public:
  static inline Ref<UIBoostInfo> Instance;  // while it is shown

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

  bool IsFromPause() const { return bool(afterwards); }  // and leads back there

  void OnEnabled() override { Instance = this; }
  void OnDisabled() override;

 private:
  bool open_ = false;  // the shop may lie over it meanwhile

  int Price() const;  // of three, in gems
  static void Resume();
  void SendTrack(bool is_Use) const;
};
