#pragma once
// Panels that tell of the maker's other games, and of the cupcake. Their scenes show them; closed, they only
// hide.
#include "game/ui/popups/SwingingPanel.h"

// One game of the list.
class AppItem : public Component {
 public:
  Ref<Image> Logo;
  Ref<Text> AppName;
  std::string LinkApp;
  FIELDS(AppItem, Logo, AppName, LinkApp, OnClick)

  void ShowApp(int ID, const std::string& Name, const std::string& linkApp);
  void OnClick();

 private:
  void LoadIcon(int ID);  // from the data folder, if it is there
};

// Lists GameSetting's LstAppName.
class MorgameManage : public SwingingPanel {
 public:
  Ref<AppItem> MorgameItem;
  Ref<Object> LstItem;
  Ref<Object> none;  // instead of the rows
  FIELDS(MorgameManage, MorgameItem, LstItem, none, HideMoregame)

  void HideMoregame();
  void OnEnabled() override;

 private:
  void ClearMoregame();
  void ShowMoreGame() { SwingingPanel::OnEnabled(); }
  void HideComplete() { object().SetActive(false); }
};

class UIMoreGameHandle : public SwingingPanel {
 public:
  FIELDS(UIMoreGameHandle, OnClickCloseButton, OnClickPlayNowButton)
  void OnClickCloseButton();
  void OnClickPlayNowButton();
};

class UICupcakePopupEffectHandle : public SwingingPanel {
 public:
  FIELDS(UICupcakePopupEffectHandle, OnClickCloseButton)
  void OnClickCloseButton();
};
