/*
 * Moves, hides and animates objects. Tweens open and close popups, timers hide objects or start
 * skeleton animations, and two components correct position or direction as frames and fixed steps
 * pass. CharMapAniamtion and FishControler give their base classes tables of motion.
 */
#include "game/gallery/Motions.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/ui/AudioManage.h"

COMPONENT(ClosePopup, Component);
COMPONENT(DisableObject, Component);
COMPONENT(StopEffect, DisableObject);
COMPONENT(AutoSnap, Component);
COMPONENT(RotateToTarget, Component);
COMPONENT(ArrowAnimTrigger, AnimationTrigger);
COMPONENT(ArrowAnim, Component);
COMPONENT(PlayAnimSpine, Component);
COMPONENT(StartAnimator, Component);
COMPONENT(CharMapAniamtion, LoopAnimation);
COMPONENT(FishControler, FishTankControl);

void ClosePopup::OnEnabled() { Tween::Scale(object(), 1, 0.2f).RealTime().SetEase(Ease::OutBack); }

void ClosePopup::closePopup() {
  Tween::Scale(object(), 0, 0.2f).RealTime().SetEase(Ease::InBack).OnEnd([this] {
    // Hidden once the shrinking is over, which leaves scale 0 for OnEnabled to grow from next
    // time.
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

void DisableObject::OnEnabled() {
  After("DisableObj", Time, [this] { object().SetActive(false); });
}

void AutoSnap::OnFrame() {
  // A step of 0 leaves that axis free. With a step of 5, 7 becomes 5 and 8 becomes 10; a tie such
  // as 12.5 goes to the even number of steps, 10.
  auto snap = [](float at, float step) { return step == 0 ? at : std::nearbyint(at / step) * step; };
  const Vec2 at = object().WorldPos(), to{snap(at.x, snapValueX), snap(at.y, snapValueY)};
  if (at != to) object().SetWorldPos(to);
}

void RotateToTarget::OnFixedStep() {
  if (!m_Target) return;
  // Both in the units of the object around this one, which also hold its size.
  const Object* parent = object().Parent();
  const Vec2 target = (parent ? parent->ToWorld().Inverse() : Affine()) * m_Target->WorldPos();
  const Vec2 way = target - object().LocalPos();
  // The factor turns radians into degrees. For a way of (0, 200) and a width of 50, the turn is 90
  // degrees and the scale 4; a width under 1 counts as 1, which keeps the divisor above zero.
  object().turn = {0, 0, std::atan2(way.y, way.x) * 57.29578f};
  object().scale = {way.Length() / std::max(object().Size().x, 1.f), 1};
}

void ArrowAnim::PlayAim() {
  AnimArrow->Initialize();
  AnimArrow->Play("up", false, 3.2f);
}

void PlayAnimSpine::OnEnabled() {
  // isLogo wins over isLoop and starts the idle loop after 1.367 seconds. With isLoop alone the
  // animation plays at once and again every 5 seconds; with neither, nothing is started here.
  if (isLogo) After("PlayAnimLogo", 1.367f, [this] { PlayAnimLogo(); });
  else if (isLoop) Every("LoopAnim", 0, 5, [this] { object().Need<Skeleton>().Play("animation"); });
}

void PlayAnimSpine::PlayAnimLogo() { object().Need<Skeleton>().Play("idle", true); }

void PlayAnimSpine::PlayAnimLogoLoop() { object().Need<Skeleton>().Play("6", true); }

std::vector<Motion> CharMapAniamtion::Cycle() const {
  // Each move starts 0.2 seconds after its scale. The second pair begins when the first move ends,
  // at 1.2, and the cycle is over at 2.4.
  return {{Motion::Scale, 1, 0, 1, Ease::Linear},
          {Motion::Y, -280, 0.2f, 1, Ease::Linear},
          {Motion::Scale, 0.97f, 1.2f, 1, Ease::Linear},
          {Motion::Y, -290, 1.4f, 1, Ease::Linear}};
}

const FishTankControl::Leg& FishControler::FindLeg(int fish, bool back) const {
  static const Leg legs[3][2] = {
      {{{-341.3f, 36}, {{-255, 13.7f}, {-160, -15}, {-17, -7}, {103, 16}, {330, 36}}, 10},
       {{338, 36}, {{180, 2.6f}, {-40, -23}, {-340, 100}}, 10}},
      {{{-320, -84}, {{-320, 135}, {-110, -15}, {320, 100}}, 6, Ease::OutQuad},
       {{327, -85}, {{327, -85}, {105, -38}, {-205, 66}, {-322, 112}}, 6, Ease::OutQuad}},
      {{{-330, -18}, {{-910, 50}, {-940, 200}, {-380, 165}}, 6, Ease::Linear, 1},
       {{320, 0}, {{-380, 50}, {-930, 125}, {-932, 210}}, 6}}};
  // false picks the way out, true the way back; fish has to be 0 to 2. The table is static, so the
  // returned reference stays valid.
  return legs[fish][back];
}

void FishControler::OnEnabled() {
  tweens_.assign(3, {});
  for (int fish = 0; fish < 3; ++fish) Swim(fish, false);
}
