/*
 * Shows one help page at a time and marks its button. Buttons and pages are paired by index, and
 * opening starts at page 0. A page refreshes its own numbers and scroll position whenever ShowTab
 * makes it active.
 */
#include "game/map/hub/Help.h"

#include "engine/controls/Layout.h"
#include "engine/controls/ScrollView.h"
#include "game/core/GameSetting.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"

COMPONENT(Help, PopupBase);
COMPONENT(HelpTab, Component);

void Help::AddListener() {
  for (int i = 0; i < int(btnTab.size()); ++i)
    btnTab[size_t(i)]->onClick.Add(*this, [this, i] { ShowTab(i); });
}

void Help::OnEnabled() {
  GameSetting::setAlphaBlack(*imgBlack);
  HideAllTab();
  ShowTab(0);
}

void Help::ShowTab(int indextab) {
  Click();
  for (size_t i = 0; i < AllTab.size(); ++i) {
    const bool chosen = int(i) == indextab;
    // The bool serves as index: 0 is the plain picture, 1 the chosen one.
    btnTab[i]->object().Need<Image>().SetSprite(lstSprtBGbtn[chosen]);
    AllTab[i]->SetActive(chosen);
  }
}

void Help::HideAllTab() {
  for (const Ref<Object>& tab : AllTab) tab->SetActive(false);
}

void Help::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  PopupBase::Hide();
}

void HelpTab::OnEnabled() {
  UpdateUI();
  UpdateContent();
}

void HelpTab::UpdateUI() {
  if (!isTabCombos) return;
  // The first label reads CoinCombo3, the second CoinCombo4, so the order of the labels matters.
  for (int combo = 3; const Ref<Text>& label : TextmeshCoinCombo)
    label->SetText(Cat("+", GameSetting::Member<int>(Cat("CoinCombo", combo++))));
}

void HelpTab::UpdateContent() {
  // Arranged first, since the scroll position depends on the content's height.
  Layout::Arrange(*content);
  object().Need<ScrollView>().SetPart(1);
}
