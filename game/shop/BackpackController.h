#pragma once
// The boosters that the player has; a tap on one tells what it does.
#include "engine/controls/Button.h"
#include "game/data/Rewards.h"
#include "game/ui/popups/PopupBase.h"

class itemBackpack : public Component {
 public:
  REWARD_TYPE TYPE = REWARD_TYPE::SupperCook;
  Ref<Image> imgIcon;
  Ref<Text> txtCount;
  Ref<Button> btnItem;
  std::string strNameBoost, strContentBoost;
  FIELDS(itemBackpack, TYPE, imgIcon, txtCount, btnItem, strNameBoost, strContentBoost)

  void SetIcon();
  void ClickItem();
  void OnCreated() override;
};

class BackpackController : public PopupBase {
 public:
  static inline Ref<BackpackController> Instance;

  Ref<itemBackpack> Prefab;  // one booster,
  Ref<Object> Viewport;      // and where they stand
  Ref<Object> objEmpty;      // in their place when there is none
  Ref<Button> btnClose, btnCloseBoostInfo;
  Ref<Object> BoostInfo;
  Ref<Image> imgIconBoostInfo;
  Ref<Text> txtNameBoostInfo, txtContentBoostInfo;
  FIELDS(BackpackController, Prefab, Viewport, objEmpty, btnClose, btnCloseBoostInfo, BoostInfo,
         imgIconBoostInfo, txtNameBoostInfo, txtContentBoostInfo, lstClone)

  void ShowBoostInfo(std::string_view iconsprite, std::string_view strNameboost,
                     std::string_view strContentBoost);
  void CloseBoostInfo();

  NamePopups GetNamePopup() const override { return NamePopups::Backpack; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;

 private:
  std::vector<Ref<itemBackpack>> lstClone;
};
