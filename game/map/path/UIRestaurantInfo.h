#pragma once
// A restaurant that is still a building site: the keys that open it, and what its opening brings.
#include <string>
#include <vector>

#include "engine/controls/Button.h"
#include "game/map/path/KeyPopups.h"
#include "game/map/path/OpeningReward.h"

class UIRestaurantInfo : public KeyPopup, private OpeningReward {
 public:
  Ref<Image> imgRestaurant;
  std::vector<std::string> lstImgres;  // from restaurant 2 on
  Ref<Text> txtName;
  Ref<Button> btnOK;
  Ref<Text> txtBtn, TextUnlock;  // its two captions
  Ref<Object> objKey, imgGift;
  Ref<ItemRewardIAP2020> ItemRewardGems, ItemRewardCoin, ItemRewardHeart;
  FIELDS(UIRestaurantInfo, imgRestaurant, lstImgres, txtName, btnOK, txtBtn, TextUnlock, objKey, imgGift,
         ItemRewardGems, ItemRewardCoin, ItemRewardHeart, ClickUnlock, OnClickOKButton, ClosedPopup)

  void OnSetData(int id);
  void ClickUnlock();
  void OnClickOKButton() { Run(Close(true)); }  // leads to a key
  void ClosedPopup() { Run(Close(false)); }

 private:
  bool closing_ = false;

  void OnUpdateKey(int id);
  void ActionUI(bool canOpen);

  Sequence Close(bool findKey);
};
