#include "game/ui/motion/SpineAnimations.h"

#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "game/core/EventDispatcher.h"

COMPONENT(AnimationTrigger, Component);
COMPONENT(AnimBoxTrigger, AnimationTrigger);
COMPONENT(ArrowAnimTrigger, AnimationTrigger);
COMPONENT(ArrowAnim, Component);
COMPONENT(PlayAnimSpine, Component);
COMPONENT(PlayYummy, Component);
COMPONENT(StartAnimator, Component);

void AnimationTrigger::OnStarted() {
  if (!SpineAni) SpineAni = object().GetBelow<Skeleton>();
  if (!SpineAni) return;
  SpineAni->Initialize();
  SpineAni->onEvent = [trigger = Ref(*this)](std::string_view event) {
    if (trigger) trigger->HandleEvent(event);
  };
}

void AnimBoxTrigger::HandleEvent(std::string_view event) {
  if (event == CannonPaper) EventDispatcher::instance.Dispatch(EventName::EventSpineBoxReward);
}

void ArrowAnim::PlayAim() {
  AnimArrow->Initialize();
  AnimArrow->Play("up", false, 3.2f);
}

void PlayAnimSpine::OnEnabled() {
  if (isLogo) After("PlayAnimLogo", 1.367f, [this] { PlayAnimLogo(); });
  else if (isLoop) Every("LoopAnim", 0, 5, [this] { object().Need<Skeleton>().Play("animation"); });
}
void PlayAnimSpine::PlayAnimLogo() { object().Need<Skeleton>().Play("idle", true); }
void PlayAnimSpine::PlayAnimLogoLoop() { object().Need<Skeleton>().Play("6", true); }

void PlayYummy::PlayAnim() {
  static constexpr struct {
    const char* name;
    float scale;
  } words[] = {{"good", 1}, {"tasty", 1}, {"yummy", 0.8f}};
  const auto& word = words[Random::Range(0, 3)];
  object().SetActive(true);
  ObjSkeleton->Play(word.name);
  if (Text* label = ObjSkeleton->object().GetBelow<Text>()) label->SetTerm(Cat("Praise/", word.name));
  ObjSkeleton->object().scale = {word.scale, word.scale};
  ObjSmile->Play("smile");
  StopTimers();
  After("HideObject", 2, [this] { object().SetActive(false); });
}
