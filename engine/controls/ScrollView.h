#pragma once
// Shows a part of something larger, which fingers and the wheel move.
#include "engine/controls/Control.h"
#include "engine/time/Tween.h"

class ScrollView : public Control {
 public:
  Ref<Object> content;  // empty: the first child
  bool horizontal = false, vertical = true;
  bool inertia = true, bounce = true;
  Event onScrolled;  // the content has moved, whoever moved it
  FIELDS(ScrollView, content, horizontal, vertical, inertia, bounce, onScrolled, Part, SetPart)

  // Where the content stands, from 0 at its left or lower end to 1 at its right or upper end.
  float Part() const;
  void SetPart(float part);
  Tween ScrollTo(float part, float seconds);  // real time
  Tween ScrollTo(const Object& item,
                 float seconds);  // until it is in the middle, as far as the content reaches

  Object& Content();
  Vec2 Overshoot();       // by which the content has to move to fill the view
  void MoveBy(Vec2 way);  // both in the view's units
  Color Tint() const override { return {}; }

  void OnEnabled() override { Place(); }
  void OnStarted() override { Place(); }
  void OnFrame() override;
  void OnLateFrame() override;
  void OnPressed(const Tap& tap) override;
  void OnReleased(const Tap& tap) override;
  void OnDragged(const Tap& tap) override;
  void OnWheel(const Tap& tap) override;
  void OnDisabled() override { held_ = false; }

 private:
  Ref<ScrollView> outer_;  // takes this drag, which goes across
  Tween way_;
  bool held_ = false, dragged_ = false;
  Vec2 speed_;  // units a second
  Vec2 last_;   // of the content, in the frame before

  bool HasContent() const { return content || object().ChildCount() > 0; }
  void Place();
  Rect ContentBounds();  // in the view's units
  Tween Glide(Vec2 way, float seconds);
};
