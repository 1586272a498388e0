/*
 * Keeps the sign of the next gate in step with the save. Refresh takes the number of keys needed
 * and the node to hang below from the same stored level, and a tap lets KeyGates::HasKeys choose
 * between the two popups.
 */
#include "game/map/path/Infokey.h"

#include "engine/draw/Image.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"

COMPONENT(Infokey, Component);

void Infokey::OnUpdateKey(int maxKey) {
  const int keys = DataManager::GetWorldMapKeys(GameSetting::IDWorldMap);
  // A key still flying to its counter is left out: with 10 stored and isShowKey set this reads
  // 9/10.
  txtCurrentKey->ChangeContent(Cat(keys - GameSetting::isShowKey, "/", maxKey));
}

void Infokey::MoveInfoKey(int index) {
  const KeyGate* gate = KeyGates::Next();
  // The gate at level 1 of world 2 asks for no keys, so it gets no sign.
  object().SetActive(gate && gate->level > 1);
  const bool busy = GameSetting::isShowKey || GameSetting::DoUnlockRes;
  if (hand) hand->SetActive(gate && gate->restaurant && KeyGates::HasKeys() && !busy);
  const bool ready = gate && KeyGates::HasKeys() && !busy;
  object().Need<Image>().SetSprite(ready ? "panel_counter_ready" : "panel_counter");
  DragSelectLevel* node = ManageLevel::Instance ? ManageLevel::Instance->Node(index) : nullptr;
  if (!node) return;
  object().SetWorldPos(node->object().WorldPos());
  object().pos.y -= 35 + object().Size().y / 2;
}

void Infokey::Refresh() {
  // Gate 11 gives 10: the keys it needs, and its node's index from 0.
  const int keys = GameSetting::GetKeyUnlock() - 1;
  OnUpdateKey(keys);
  MoveInfoKey(keys);
}

void Infokey::ClickSign() {
  if (GameSetting::isTapingLandmark) return;
  AudioManage::Play(&AudioManage::PlayButtonClick);
  if (KeyGates::HasKeys()) UIMapHandle::Instance->OnShowPopupUnlock();
  else UIMapHandle::Instance->OnShowFindKey();
}
