#pragma once
// Teaches the game in a few tabs with pictures.
#include "engine/controls/Button.h"
#include "game/ui/popups/PopupBase.h"

class Help : public PopupBase {
 public:
  std::vector<Ref<Button>> btnTab;
  std::vector<std::string> lstSprtBGbtn;  // of a tab's button: not chosen, chosen
  std::vector<Ref<Object>> AllTab;
  Ref<Object> imgBlack, Bg;
  FIELDS(Help, btnTab, lstSprtBGbtn, AllTab, imgBlack, Bg, ShowTab, HideAllTab)

  NamePopups GetNamePopup() const override { return NamePopups::Help; }
  void ShowTab(int indextab);
  void HideAllTab();
  void Hide() override;

  void OnCreated() override { AddListener(); }
  void OnEnabled() override;

 private:
  void AddListener();
};

// A page that scrolls, and begins at its top whenever it is shown.
class HelpTab : public Component {
 public:
  Ref<Object> content;
  bool isTabCombos = false;
  std::vector<Ref<Text>> TextmeshCoinCombo;  // what combos of 3 to 8 pay
  FIELDS(HelpTab, content, isTabCombos, TextmeshCoinCombo, UpdateUI)

  void UpdateUI();
  void OnEnabled() override;

 private:
  void UpdateContent();
};
