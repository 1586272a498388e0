/*
 * Shows what a closed restaurant will bring and how its keys stand. The one button either opens
 * the gate or leaves the popup, as ActionUI decides from the gate's state.
 */
#include "game/map/path/UIRestaurantInfo.h"

#include "engine/time/Tween.h"
#include "game/core/GameData.h"
#include "game/core/GameSupportUI.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(UIRestaurantInfo, KeyPopup);

void UIController::InitPopupInfoRes(int id) {
  Open("Prefab/UIRestaurantInfo").Need<UIRestaurantInfo>().OnSetData(id);
}

void UIRestaurantInfo::OnSetData(int id) {
  // With no gate for this id the picture, name and rewards stay unset and the button only closes.
  if (!KeyGates::Of(id)) return ActionUI(false);
  OnUpdateKey(id);
  // The pictures begin with restaurant 2, which is entry 0.
  imgRestaurant->SetSprite(lstImgres.at(size_t(id - 2)));
  txtName->SetText(Trim(GameData::RestaurantName[id]));
  LoadReward(id, ItemRewardGems, ItemRewardCoin, ItemRewardHeart);
  imgGift->SetActive(ShowMystery);
}

void UIRestaurantInfo::OnUpdateKey(int id) {
  const KeyGate* gate = KeyGates::Of(id);
  ShowKeys(gate->level - 1);
  // Enough keys are not enough by themselves: the gate must also be the next one.
  ActionUI(gate == KeyGates::Next() && KeyGates::HasKeys());
}

void UIRestaurantInfo::ActionUI(bool canOpen) {
  TextUnlock->object().SetActive(canOpen);
  txtBtn->object().SetActive(!canOpen);
  objKey->SetActive(!canOpen);
  // Without this an earlier handler would fire along with the new one.
  btnOK->onClick.Clear();
  btnOK->onClick.Add(*this, [this, canOpen] { canOpen ? ClickUnlock() : OnClickOKButton(); });
}

void UIRestaurantInfo::ClickUnlock() {
  // Shared with Close, so opening and closing exclude each other.
  if (std::exchange(closing_, true)) return;
  Click();
  KeyGates::Open();
  OnHide();
}

Sequence UIRestaurantInfo::Close(bool findKey) {
  if (std::exchange(closing_, true)) co_return;
  AudioManage::Play(&AudioManage::PlayButtonClose);
  imgBlack->object().SetActive(false);
  co_await Tween::Scale(object(), GameSupportUI::endScale, GameSupportUI::timeClose).RealTime();
  if (findKey) ManageLevel::Instance->GoTo(KeyGates::LevelForKey());
  Hide();
}
