#pragma once
// What plays the animations of skeletons, and what hears of them.
#include "engine/controls/Skeleton.h"

// Hears the events of a skeleton.
class AnimationTrigger : public Component {
 public:
  Ref<Skeleton> SpineAni;  // empty: the first one below
  FIELDS(AnimationTrigger, SpineAni)

  void OnStarted() override;
  virtual void HandleEvent(std::string_view event) {}
};

// Lets the rewards out of the reward box.
class AnimBoxTrigger : public AnimationTrigger {
 public:
  std::string CannonPaper;  // the event
  FIELDS(AnimBoxTrigger, CannonPaper)

  void HandleEvent(std::string_view event) override;
};

// A word of praise and a smile, which show for two seconds. The word is written into a label below its
// skeleton.
class PlayYummy : public Component {
 public:
  Ref<Skeleton> ObjSkeleton, ObjSmile;
  FIELDS(PlayYummy, ObjSkeleton, ObjSmile, PlayAnim)

  void PlayAnim();
};
