/*
 * Gives objects small behaviours that start when they are started, shown, pressed or stepped each
 * frame. Several run a tween or a timer and hide or destroy an object at its end. They keep no
 * state in common, and those that depend on a level or on the map's buttons check that these
 * exist.
 */
#include "game/ui/SmallEffects.h"

#include <cmath>

#include "game/levelflow/UIGameplayManager.h"
#include "game/map/UINaviagteButtonHandle.h"
#include "game/ui/AudioManage.h"

COMPONENT(ButterflyEffect, Component);
COMPONENT(CircleEffect, Component);
COMPONENT(ClosePopup, Component);
COMPONENT(DisableObject, Component);
COMPONENT(DisableHand, Component);
COMPONENT(AutoSnap, Component);
COMPONENT(MoveOrder, Component);

void ButterflyEffect::OnStarted() {
  if (ID == 1) return Fly("Fly1");
  After("Play2", 30, [this] {
    if (UIGameplayManager::Instance) Fly("Fly2");
  });
}

void ButterflyEffect::Fly(std::string_view path) {
  Tween::FollowPath(object(), path, 15).SetEase(Ease::Linear).OnEnd([this] { object().SetActive(false); });
}

void CircleEffect::OnEnabled() {
  auto* image = object().Get<Image>();
  if (!image) return;
  image->fillAmount = 0;
  fill_ = Tween::Value(*image, image->fillAmount, 1, 0.3f);
}
void CircleEffect::OnDisabled() {
  // The tween is stopped first, or it could write over the 0 set next.
  fill_.Kill();
  if (auto* image = object().Get<Image>()) image->fillAmount = 0;
}

// Grows from whatever scale the panel has: closePopup leaves 0, while the button handlers hide the
// panel at its full size.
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
}

void DisableObject::OnEnabled() {
  After("DisableObj", Time, [this] { object().SetActive(false); });
}

void DisableHand::OnPressed(const Tap&) {
  // Once ShowHand is cleared below, further taps end here until it is set again.
  if (!UINaviagteButtonHandle::Instance || !UINaviagteButtonHandle::Instance->ShowHand) return;
  UINaviagteButtonHandle::Instance->DisableHand();
  UINaviagteButtonHandle::Instance->ShowHand = false;
  object().SetActive(false);
}

void AutoSnap::OnFrame() {
  // With a step of 0.5, 1.3 becomes 2.6 steps, rounds to 3 and gives 1.5.
  auto snap = [](float at, float step) { return step == 0 ? at : std::nearbyint(at / step) * step; };
  const Vec2 at = object().WorldPos(), to{snap(at.x, snapValueX), snap(at.y, snapValueY)};
  if (at != to) object().SetWorldPos(to);
}

void MoveOrder::OnStarted() {
  // The carrier travels straight to the target while the object hops inside it, so the two
  // movements never write the same position. Up and down take 0.25 seconds each, which matches the
  // carrier's 0.5.
  Object& carrier = Object::Create("Parent", object().Parent());
  carrier.SetWorldPos(object().WorldPos());
  object().SetParent(&carrier);
  Tween::MoveWorld(carrier, _target->WorldPos(), 0.5f).SetEase(Ease::Linear).OnEnd([&carrier] {
    carrier.Destroy();
  });
  // Read after the change of parent, because the hop is relative to the carrier.
  const float ground = object().pos.y;
  Tween::MoveY(object(), ground + 22, 0.25f).SetEase(Ease::OutQuart);
  Tween::MoveY(object(), ground, 0.25f).SetEase(Ease::InCubic).Delay(0.25f);
}
