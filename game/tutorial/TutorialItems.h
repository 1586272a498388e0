#pragma once
// What the tutorials' overlay shows: highlights, the dark around them, and the cook with her words.
#include <functional>

#include "engine/controls/Cover.h"
#include "engine/controls/Skeleton.h"
#include "game/tutorial/TutorialTargets.h"

// Bubble: the frame of timeWait, for what is tapped.
ENUM(UIFocusTypeCT, None, Circle, TwoCircle, Button, timeWait, Bubble)

class ItemTutorialBase : public Component {
 public:
  using Action = std::function<void()>;

  Ref<Object> panel;  // what is seen of it
  Action callback;
  FIELDS(ItemTutorialBase, panel, OnClick, OnClear)

  void OnTutorial(Action action);
  void SetSize(Vec2 size) { panel->SetSize(size); }
  void OnClick();
  virtual void OnClear();
};

// A ring, a frame or the hand. It stays on its target while that moves, and has no action of its own.
class PositionTarget : public ItemTutorialBase {
 public:
  using PosTarget = ::PosTarget;

  Ref<Object> GroupFocus;  // is moved, with the panel in it
  Ref<Image> rim;          // of the panel; as thick at any scale
  PosTarget target = PosTarget::NONE;
  FIELDS(PositionTarget, GroupFocus, rim, target, SetPositionTarget)

  void OnTutorial(Vec2 scale, PosTarget data);
  void SetPositionTarget(PosTarget posTarget);  // it stays where it is when that does not show
  void ShowRim(bool shown) { rim->SetAlpha(shown); }
  void OnLateFrame() override { SetPositionTarget(target); }
};

// The inside of a highlight.
class FocusHole : public Component {
 public:
  std::function<void()> action;  // without one taps go to what lies below

  bool Covers(Vec2 point) const override { return action && object().Bounds().Has(point); }
  void OnClicked(const Tap& tap) override;
};

// Darkens all but what the highlights frame. With an action their holes take the taps.
class TargetTutorial : public ItemTutorialBase {
 public:
  using UIFocusTypeCT = ::UIFocusTypeCT;

  std::vector<Ref<FocusHole>> imgFocus;  // of the two circles, the button's frame and the other one
  Ref<Cover> _coverImage;
  FIELDS(TargetTutorial, imgFocus, _coverImage)

  void OnTutorial(UIFocusTypeCT kind, Action action);
  void AddOneFocus(UIFocusTypeCT type);
  void ResetView();
  void OnClear() override;
};

class ConversationTutorial : public ItemTutorialBase {
 public:
  Ref<Skeleton> animMC;
  Ref<Text> txtTutorial;
  Ref<Object> GroupText, tapToContinue;
  FIELDS(ConversationTutorial, animMC, txtTutorial, GroupText, tapToContinue)

  void OnTutorial(Vec2 position, Action action);
  // `dir` -1 puts the cook on the other side; `show` asks for a tap.
  void OnConversation(const std::string& keyTut, float dir, bool show);
  void KeepClearOf(const Object& other);  // goes to the other half of the screen when it would hide that
};

// Near the right or the lower edge of the screen a hand comes from the other side, so that it stays in view.
class HandInView : public Component {
 public:
  void OnLayout() override;
};

// The cook waves, and then stands at ease.
class AnimationTut : public Component {
 public:
  Ref<Skeleton> animMC;
  FIELDS(AnimationTut, animMC)

  void OnEnabled() override { Run(Greet()); }

 private:
  Sequence Greet();
};

// Swings into place.
class AnimationTutEvent : public Component {
 public:
  void OnCreated() override { start_ = object(); }
  void OnEnabled() override;

 private:
  Place start_;
};
