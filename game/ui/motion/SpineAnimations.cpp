/*
 * Ties skeletons to the game in both directions. At its start a trigger puts a handler on its
 * skeleton, which passes event names to the virtual HandleEvent; PlayYummy picks a word, plays it
 * and hides itself by a timer.
 */
#include "game/ui/motion/SpineAnimations.h"

#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "game/core/EventDispatcher.h"

COMPONENT(AnimationTrigger, Component);
COMPONENT(AnimBoxTrigger, AnimationTrigger);
COMPONENT(PlayYummy, Component);

void AnimationTrigger::OnStarted() {
  if (!SpineAni) SpineAni = object().GetBelow<Skeleton>();
  if (!SpineAni) return;
  SpineAni->Initialize();
  // The skeleton can outlive this component, so the handler holds a Ref and does nothing once that
  // is empty.
  SpineAni->onEvent = [trigger = Ref(*this)](std::string_view event) {
    if (trigger) trigger->HandleEvent(event);
  };
}

void AnimBoxTrigger::HandleEvent(std::string_view event) {
  if (event == CannonPaper) EventDispatcher::instance.Dispatch(EventName::EventSpineBoxReward);
}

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
  // Otherwise the timer of an earlier call could hide the new word before its two seconds are
  // over.
  StopTimers();
  After("HideObject", 2, [this] { object().SetActive(false); });
}
