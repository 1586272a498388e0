/*
 * Builds one cell for each listed booster that the player owns when the popup is created, so the
 * counts are those of that moment. A cell keeps its own name and text, and a tap passes them with
 * the icon through Instance to the popup, which fills its info panel. The map's bars go when the
 * popup is enabled and come back in Hide.
 */
#include "game/shop/BackpackController.h"

#include "game/shop/ItemShopBoost.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"

COMPONENT(itemBackpack, Component);
COMPONENT(BackpackController, PopupBase);

void itemBackpack::OnCreated() {
  btnItem->onClick.Add(*this, [this] { ClickItem(); });
}

void itemBackpack::SetIcon() { imgIcon->SetSprite(Cat("reward_", int(TYPE))); }

void itemBackpack::ClickItem() {
  Click();
  if (BackpackController::Instance)
    BackpackController::Instance->ShowBoostInfo(imgIcon->sprite, strNameBoost, strContentBoost);
}

void BackpackController::OnCreated() {
  if (!Instance) Instance = this;
  btnClose->onClick.Add(*this, [this] { Hide(); });
  btnCloseBoostInfo->onClick.Add(*this, [this] { CloseBoostInfo(); });
  // These are REWARD_TYPE numbers, in the order the cells are made. Each also forms its sprite and
  // name keys, so 3 gives "reward_3" and "Boost_3".
  for (int booster : {1, 3, 5, 6, 7, 8, 9, 10, 11, 26}) {
    const int owned = ItemShopBoost::GetCurrentBoost(booster);
    if (owned <= 0) continue;
    auto& cell = Prefab->object().Copy(Viewport.Get()).Need<itemBackpack>();
    cell.TYPE = REWARD_TYPE(booster);
    cell.SetIcon();
    cell.txtCount->SetText(Cat("x", owned));
    cell.strNameBoost = Words::Get(Cat("Boost_", booster));
    cell.strContentBoost = ItemShopBoost::InfoBoost(booster);
    cell.object().SetActive(true);
    lstClone.push_back(cell);
  }
  objEmpty->SetActive(lstClone.empty());
}

void BackpackController::OnEnabled() { MapBars::Hide(); }

void BackpackController::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MapBars::Show();
  PopupBase::Hide();
}

void BackpackController::ShowBoostInfo(std::string_view iconsprite, std::string_view strNameboost,
                                       std::string_view strContentBoost) {
  imgIconBoostInfo->SetSprite(iconsprite);
  txtNameBoostInfo->SetText(strNameboost);
  txtContentBoostInfo->SetText(strContentBoost);
  BoostInfo->SetActive(true);
}

void BackpackController::CloseBoostInfo() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  BoostInfo->SetActive(false);
}
