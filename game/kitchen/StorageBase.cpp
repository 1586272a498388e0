/*
 * Fills, serves and empties a plate. InitFoodStorage shows a dish; a tap goes through
 * CheckRemoveFood, which may throw the dish away, and then to Serve, which offers what is left to
 * the customers. ServerDone clears state and picture together. The AutoServe event reaches Serve
 * too, half a second later.
 */
#include "game/kitchen/StorageBase.h"

#include "game/core/EventDispatcher.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickEffect.h"
#include "game/kitchen/Kitchen.h"
#include "game/level/GameManage.h"

COMPONENT(StorageBase, Component);
COMPONENT(TriggerStorage, Component);

void StorageBase::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::AutoServeStorage, {this, &StorageBase::AutoServe});
}
void StorageBase::OnDestroyed() {
  EventDispatcher::instance.RemoveListener(EventName::AutoServeStorage, {this, &StorageBase::AutoServe});
}

void StorageBase::OnClickServe() {
  if (_clickEffect) _clickEffect->OnClick();
  if (!isFull) return;
  CheckRemoveFood({});
  Serve();  // nobody wants what was just thrown away
}

void StorageBase::Serve() {
  // Beginnings, at 0 or less, stay on the plate even when it is full.
  if (isFull && IDFood > 0) GameManage::Instance->ServeCustomer(IDFood, {}, {}, this, true, true, true);
}

void StorageBase::CheckRemoveFood(std::function<void()> callBack) {
  if (!taps_.Tap() || !isFull) return;
  GameSetting::isItemRecebin = true;
  Kitchen::ThrowAway();
  if (callBack) callBack();
  ServerDone();
}

void StorageBase::InitFoodStorage(int ID) {
  taps_.onClick = false;
  IDFood = ID;
  if (_sparkle) _sparkle->Play();
  if (!_configFood) return;
  if (ID > 0) _configFood->SetFood(PictureOf(ID));
  else _configFood->ShowLayers(ID);
  Land();
}

void StorageBase::Land() { GameSetting::AnimFood(_configFood->object(), 0); }

void StorageBase::ServerDone() {
  isFull = taps_.onClick = false;
  IDFood = 0;
  if (_configFood) _configFood->ResetFood();
}

// The helping hand asks in every frame.
void StorageBase::AutoServe() {
  // The event comes in every frame, so a wait that is running must not be started again. Serve
  // looks at the plate anew afterwards.
  if (isFull && !isDontServe && !serving_) serving_ = Run(DelayServe());
}

Sequence StorageBase::DelayServe() {
  co_await Seconds(0.5);
  Serve();
}
