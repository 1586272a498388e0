#include "game/map/path/MapAnimations.h"

#include "engine/controls/Particles.h"
#include "engine/controls/Skeleton.h"
#include "engine/time/Clock.h"
#include "game/core/EventDispatcher.h"
#include "game/core/RunState.h"
#include "game/data/DataManager.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/path/UINaviagteButtonHandle.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(AnimComingSoon, Component);
COMPONENT(MCMap, Component);
COMPONENT(thiennga, Component);
COMPONENT(AnimFishFly, Component);
COMPONENT(AnimFishFlyController, Component);
COMPONENT(ButterflyEffect, Component);
COMPONENT(DisableHand, Component);

void AnimComingSoon::OnCreated() {
  btnCom->onClick.Add(*this, [this] { ClickbtnCom(); });
  EventDispatcher::instance.AddListener(EventName::ChangeActiveCoomingSoon,
                                        {this, &AnimComingSoon::ChangeActive});
  ChangeActive();
}

void AnimComingSoon::ChangeActive() {
  constexpr int allButOne = 89;  // keys
  object().SetActive(DataManager::GetWorldMapKeys(RunState::IDWorldMap) > allButOne);
}

void AnimComingSoon::OnEnabled() {
  ChangeActive();
  if (!object().IsShown()) return;
  object().SetLocalPos(poswhenOff_ == Vec2() ? StartPos : poswhenOff_);
  Anim();
}

void AnimComingSoon::Anim() {
  object().scale = {1, 1};
  if (posrandom.empty()) return;
  const Vec2 next = posrandom[size_t(Random::Range(0, int(posrandom.size())))];
  Tween::MoveLocal(object(), next, timeFly).SetEase(Ease::Linear).OnEnd([this] { Anim(); });
}

void AnimComingSoon::OnDisabled() {
  Tween::Kill(object());
  poswhenOff_ = object().LocalPos();
}

void AnimComingSoon::ClickbtnCom() {
  Click();
  UIController::Instance->InitComingSoon();
}

void MCMap::OnEnabled() {
  Skeleton& chef = object().Need<Skeleton>();
  chef.skin = "fashion-4";
  chef.Initialize();
  Run(Pose());
}

Sequence MCMap::Pose() {
  Ref<Skeleton> chef = object().Need<Skeleton>();
  for (;;) {
    chef->Play("front/waiting");
    co_await Seconds(2.5);
    chef->Play("front/idle");
    co_await Seconds(2);
  }
}

void thiennga::OnDisabled() {
  Tween::Kill(object());
  object().pos.x = defaulX_;
}

Sequence thiennga::Swim() {
  for (bool left = true;; left = !left) {
    object().scale = {left ? 1.f : -1.f, 1};
    co_await Tween::MoveX(object(), defaulX_ - (left ? 80 : 0), 3).SetEase(Ease::Linear);
  }
}

void AnimFishFly::OnEnabled() {
  if (!objFish) return;
  Object& fish = objFish->object();
  fish.SetActive(true);
  objEffect->SetActive(false);
  fish.SetLocalPos({});
  fish.turn = {0, 0, 45};
  const float y = fish.pos.y, x = fish.pos.x;

  Tween::Value(*objFish, objFish->color.a, 1, 0.05f);
  Tween::MoveY(fish, y + 37, 0.3f);
  Tween::MoveY(fish, y + 27, 0.2f).Delay(0.45f);
  Tween::MoveY(fish, y - 28, 0.3f).Delay(0.65f);
  Tween::Value(*objFish, objFish->color.a, 0, 0.5f).Delay(0.65f);
  Tween::Turn(fish, -85, 1).SetEase(Ease::Linear);
  Tween::MoveX(fish, x + 130, 0.8f).SetEase(Ease::Linear).OnEnd([this] {
    objFish->object().SetActive(false);
    objEffect->SetActive(true);
    if (Particles* splash = objEffect->GetBelow<Particles>()) splash->Play();
  });
}

void AnimFishFly::OnDisabled() {
  if (!objFish) return;
  Tween::Kill(*objFish);
  Tween::Kill(objFish->object());
}

Sequence AnimFishFlyController::InitAnim() {
  co_await Seconds(1);
  for (;; ran_ = 1 - ran_) {
    for (const Ref<Object>& fish : {fish1, fish2, fish3})
      if (fish) fish->SetActive(false);
    objFishPfrefab->SetLocalPos(ran_ == 0 ? vec1 : vec2);
    if (fish1) fish1->SetActive(true);
    co_await Seconds(0.5);
    if (fish2) fish2->SetActive(true);
    co_await Seconds(0.5);
    if (fish3) fish3->SetActive(true);
    co_await Seconds(2);
  }
}

void ButterflyEffect::OnStarted() {
  if (ID == 1) return Fly("Fly1");
  After("Play2", 30, [this] {
    if (UIGameplayManager::Instance) Fly("Fly2");
  });
}

void ButterflyEffect::Fly(std::string_view path) {
  Tween::FollowPath(object(), path, 15).SetEase(Ease::Linear).OnEnd([this] { object().SetActive(false); });
}

void DisableHand::OnPressed(const Tap&) {
  if (!UINaviagteButtonHandle::Instance || !UINaviagteButtonHandle::Instance->ShowHand) return;
  UINaviagteButtonHandle::Instance->DisableHand();
  UINaviagteButtonHandle::Instance->ShowHand = false;
  object().SetActive(false);
}
