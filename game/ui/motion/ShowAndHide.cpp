#include "game/ui/motion/ShowAndHide.h"

#include "engine/base/Log.h"
#include "game/ui/AudioManage.h"

COMPONENT(ClosePopup, Component);
COMPONENT(CircleEffect, Component);
COMPONENT(DisableObject, Component);
COMPONENT(StopEffect, DisableObject);

void ClosePopup::OnEnabled() { Tween::Scale(object(), 1, 0.2f).RealTime().SetEase(Ease::OutBack); }

void ClosePopup::closePopup() {
  Tween::Scale(object(), 0, 0.2f).RealTime().SetEase(Ease::InBack).OnEnd([this] {
    object().SetActive(false);
  });
}

void ClosePopup::ClosePopUpBtnClick() {
  AudioManage::instance->PlayButtonClose();
  object().SetActive(false);
}

void ClosePopup::BtnClosePopUpBtnClick() {
  AudioManage::instance->PlayButtonClose();
  object().Parent()->SetActive(false);
  Log("Popup closed!");
}

void CircleEffect::OnEnabled() {
  auto* image = object().Get<Image>();
  if (!image) return;
  image->fillAmount = 0;
  fill_ = Tween::Value(*image, image->fillAmount, 1, 0.3f);
}

void CircleEffect::OnDisabled() {
  fill_.Kill();
  if (auto* image = object().Get<Image>()) image->fillAmount = 0;
}

void DisableObject::OnEnabled() {
  After("DisableObj", Time, [this] { object().SetActive(false); });
}
