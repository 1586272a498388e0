/*
 * Writes the keys owned against those needed and places the sign at the next gate's node. Refresh
 * feeds both steps with one number, and a tap opens one of two popups, as HasKeys decides.
 */
#include "game/map/Infokey.h"

#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/map/KeyGates.h"
#include "game/map/ManageLevel.h"
#include "game/map/UIMapHandle.h"
#include "game/ui/AudioManage.h"

COMPONENT(Infokey, Component);

void Infokey::OnUpdateKey(int maxKey) {
  txtCurrentKey->ChangeContent(Cat(DataManager::GetWorldMapKeys(GameSetting::IDWorldMap), "/", maxKey));
}

void Infokey::MoveInfoKey(int index) {
  const KeyGate* gate = KeyGates::Next();
  object().SetActive(gate && gate->level > 1);
  if (hand) hand->SetActive(gate && gate->restaurant && KeyGates::HasKeys() && !GameSetting::DoUnlockRes);
  DragSelectLevel* node = ManageLevel::Instance ? ManageLevel::Instance->Node(index) : nullptr;
  if (!node) return;
  object().SetWorldPos(node->object().WorldPos());
  // Comes after SetWorldPos, which would overwrite it. A sign 80 high moves by 35 + 40 = 75.
  object().pos.y -= 35 + object().Size().y / 2;
}

void Infokey::Refresh() {
  // At an unlock level of 6 this is 5, both the keys to show and the node's index.
  const int keys = GameSetting::GetKeyUnlock() - 1;
  OnUpdateKey(keys);
  MoveInfoKey(keys);
}

void Infokey::ClickSign() {
  if (AudioManage::instance) AudioManage::instance->PlayButtonClick();
  if (KeyGates::HasKeys()) UIMapHandle::Instance->OnShowPopupUnlock();
  else UIMapHandle::Instance->OnShowFindKey();
}
