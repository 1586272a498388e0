/*
 * Declares the badge window and the three kinds of cells it offers. Each cell remembers the number
 * it was shown with and gives it to the window through the static instance when it is clicked. The
 * window keeps no copy of the choice besides its preview badge, so marks and result are both read
 * from there.
 */
#pragma once
// Where a player puts a badge together, for the form that creates a team or the one that edits it.
#include "engine/controls/Button.h"
#include "game/social/team/ItemBadgeController.h"
#include "game/ui/labels/TextStyle.h"

// Names the part that a picked colour goes to, and by that also the tab that is open.
ENUM(TYPE_COLOR, None, Border_color, Core_color, Icon_color)

// One of a row of things to choose.
class BadgeChoice : public Component {
 public:
  // The sign on the chosen cell; the window switches it, not the cell itself.
  Ref<Object> objSelected;
  Ref<Button> btnSelect;
  FIELDS(BadgeChoice, objSelected, btnSelect)

  virtual void Show(int value) {}
  void SetActiveObjSelected(bool active) { objSelected->SetActive(active); }
};

class SocialItemSelectBadgeBg : public BadgeChoice {
 public:
  // 0 until Show is called, then the number of the shape from 1 up. The icon and colour cells do
  // the same with theirs.
  int typeBg = 0;
  Ref<Image> imgBadgeBg;
  FIELDS(SocialItemSelectBadgeBg, typeBg, imgBadgeBg, SelectBadgeBg)

  void Show(int value) override;
  void SelectBadgeBg();
};

class SocialItemSelectBadgeIcon : public BadgeChoice {
 public:
  int typeIcon = 0;
  Ref<Image> imgBadgeIcon;
  FIELDS(SocialItemSelectBadgeIcon, typeIcon, imgBadgeIcon, SelectBadgeIcon)

  void Show(int value) override { ItemBadgeController::ShowIcon(*imgBadgeIcon, typeIcon = value); }
  void SelectBadgeIcon();
};

class SocialItemSelectColor : public BadgeChoice {
 public:
  // A place in the palette counted from 1, not a colour value.
  int typeColor = 0;
  Ref<Image> imgBadgecolor;
  FIELDS(SocialItemSelectColor, typeColor, imgBadgecolor, SelectBadgeColor)

  void Show(int value) override { ItemBadgeController::Tint(*imgBadgecolor, typeColor = value); }
  void SelectBadgeColor();
};

class DesignBadgeController : public Component {
 public:
  // Cells use this without a check, so they can be clicked only while the window exists.
  static inline Ref<DesignBadgeController> instance;
  // The enums start with None at 0 and go up by one, so the last value is also the count: 12, 10
  // and 20. Whoever adds a value must change the last name here and in the range checks of
  // ItemBadgeController.
  static constexpr int quantityBadgeBg = int(TYPE_BADGE_BG::Badge_bg_12),
                       quantityBadgeIcon = int(TYPE_BADGE_ICON::Badge_icon_10),
                       quantityBadgeColor = int(TYPE_BADGE_COLOR::Badge_color_20);

  TYPE_COLOR typeColor = TYPE_COLOR::Border_color;  // what the colours are for
  // The shapes and the icons take turns; the colours stay with both, except for icons that have
  // their own.
  Ref<Object> objSelectBg, objSelectIcon, objSelectColor;
  // Each pattern is copied into the content object of the same kind below.
  Ref<Object> prefabItemSelectBadgeBg, prefabItemSelectBadgeIcon, prefabItemSelectBadgeColor;
  Ref<Object> objContentSelectBg, objContentSelectIcon, objContentSelectColor;
  Ref<Button> btnClose, btnOk, btnDice;
  Ref<Button> btnExternal, btnInternal;  // the tabs of shapes and of icons
  Ref<Button> btnBorder, btnCore;
  Ref<TextStyle> txtExternal, txtInternal;
  std::string sprTabSelect, sprTabDeselect;
  // The preview, and the only record of what has been chosen so far. OnclickBtnOk reads its five
  // numbers.
  Ref<ItemBadgeController> itemBadge;
  FIELDS(DesignBadgeController, typeColor, objSelectBg, objSelectIcon, objSelectColor,
         prefabItemSelectBadgeBg, prefabItemSelectBadgeIcon, prefabItemSelectBadgeColor, objContentSelectBg,
         objContentSelectIcon, objContentSelectColor, btnClose, btnOk, btnDice, btnExternal, btnInternal,
         btnBorder, btnCore, txtExternal, txtInternal, sprTabSelect, sprTabDeselect, itemBadge,
         OnclickBtnExternal, OnclickBtnInternal, OnclickBtnBorder, OnclickBtnCore, OnclickBtnDice,
         OnclickBtnOk, OnclickBtnClose)

  void SetTypeBadgeBg(int typeBg);
  void SetTypeBadgeIcon(int typeIcon);
  void SetTypeBadgeColor(int color);
  void SetActiveObjSelectColor(int typeIcon);
  void SetActiveBtnTabColor(bool active);

  // Pass false when code opens the tab and not the player's finger.
  void OnclickBtnExternal(bool playSound);
  void OnclickBtnInternal();
  void OnclickBtnBorder(bool playSound);
  void OnclickBtnCore();
  void OnclickBtnDice();
  void OnclickBtnOk();
  void OnclickBtnClose();
  void Hide();

  void OnCreated() override { instance = this; }
  void OnEnabled() override;

 private:
  // Filled when the window is enabled. Index i holds the cell for value i + 1.
  std::vector<Ref<BadgeChoice>> lstItemBadgeBg, lstItemBadgeIcon, lstItemBadgeColor;

  // Sets typeColor together with all that has to follow it; setting the field alone would leave
  // tabs, colours and marks behind.
  void OpenTab(TYPE_COLOR colors);
  void ShowMarks();
};
