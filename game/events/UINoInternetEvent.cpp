/*
 * Fills in the notice of a missing connection and closes it, from either button, through the
 * overridden Hide.
 */
#include "game/events/UINoInternetEvent.h"

#include "game/core/LevelActions.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/AudioManage.h"

COMPONENT(UINoInternetEvent, PopupBase);

void UINoInternetEvent::OnCreated() {
  for (const Ref<Button>& button : {btnClose, btnOk}) button->onClick.Add(*this, [this] { Hide(); });
  if (txtContent) txtContent->ChangeContent(Words::Get("EventNoInternet"));
}

void UINoInternetEvent::OnEnabled() {
  LevelActions::setAlphaBlack(*imgBlack);
  instance = this;
}

void UINoInternetEvent::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  // Outside a map there is no click to reset.
  if (ObjectMap::Instance) ObjectMap::Instance->ResetClickNextWorld();
  PopupBase::Hide();
}
