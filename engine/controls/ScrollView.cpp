/*
 * Slides one content object about inside the view. Drags, the wheel, SetPart and inertia move it
 * through MoveBy, while Glide hands the way to a tween. OnFrame moves the content when neither a
 * finger nor a tween has it. OnLateFrame then compares it with last_, so one place measures the
 * finger's speed and reports scrolling, whatever the cause.
 */
#include "engine/controls/ScrollView.h"

#include "engine/controls/Layout.h"
#include "engine/controls/Taps.h"
#include "engine/time/Clock.h"

COMPONENT(ScrollView, Control);

Object& ScrollView::Content() { return content ? *content : object().Child(0); }

Rect ScrollView::ContentBounds() {
  Object& inner = Content();
  Rect bounds = inner.Bounds();
  Vec2 a = inner.Convert(bounds.min, object()), b = inner.Convert(bounds.max, object());
  return {{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}};
}

// A content that is smaller than the view stays at the upper left.
Vec2 ScrollView::Overshoot() {
  // Across, in a view from 0 to 100: content from 20 to 320 gives min(-20, 0) = -20, content from
  // -250 to 50 gives min(250, 50) = 50. Y grows upwards and the top has to win, so min and max
  // change places there.
  Rect view = object().Bounds(), inner = ContentBounds();
  Vec2 back;
  if (horizontal) back.x = std::min(view.min.x - inner.min.x, std::max(0.f, view.max.x - inner.max.x));
  if (vertical) back.y = std::max(view.max.y - inner.max.y, std::min(0.f, view.min.y - inner.min.y));
  return back;
}

void ScrollView::MoveBy(Vec2 way) {
  Object& inner = Content();
  Object& around = inner.Parent() ? *inner.Parent() : object();
  inner.pos += object().Convert(way, around) - object().Convert({}, around);
}

float ScrollView::Part() const {
  auto& self = const_cast<ScrollView&>(*this);
  Rect view = object().Bounds(), inner = self.ContentBounds();
  // With a view from 0 to 100 and content from -150 to 150 the room is 200 and the part 150 / 200
  // = 0.75. Content without room counts as being at its start: top, or left.
  Vec2 room = inner.Size() - view.Size();
  if (vertical) return room.y <= 0 ? 1 : (view.min.y - inner.min.y) / room.y;
  return room.x <= 0 ? 0 : (view.min.x - inner.min.x) / room.x;
}

void ScrollView::SetPart(float part) {
  way_.Kill();
  speed_ = {};
  Vec2 room = ContentBounds().Size() - object().Size();
  float by = Part() - part;
  if (vertical) MoveBy({0, std::max(0.f, room.y) * by});
  else MoveBy({std::max(0.f, room.x) * by, 0});
}

Tween ScrollView::Glide(Vec2 way, float seconds) {
  way_.Kill();
  speed_ = {};
  // Makes the move for real to learn where the limits stop it, then puts the content back and lets
  // the tween go there.
  Vec2 before = Content().pos;
  MoveBy(way);
  MoveBy(Overshoot());
  Vec2 to = std::exchange(Content().pos, before);
  return way_ = Tween::Move(Content(), to, seconds).RealTime();
}

Tween ScrollView::ScrollTo(float part, float seconds) {
  Vec2 room = ContentBounds().Size() - object().Size();
  float by = Part() - part;
  return Glide(vertical ? Vec2{0, std::max(0.f, room.y) * by} : Vec2{std::max(0.f, room.x) * by, 0}, seconds);
}

Tween ScrollView::ScrollTo(const Object& item, float seconds) {
  Vec2 way = object().Bounds().Center() - item.Convert(item.Bounds().Center(), object());
  return Glide({horizontal ? way.x : 0, vertical ? way.y : 0}, seconds);
}

void ScrollView::Place() {
  if (!HasContent()) return;
  Object& inner = Content();
  Layout::Arrange(inner);
  if (inner.pos == Vec2() && inner.pivot == Vec2{0.5f, 0.5f}) {
    // Nobody has placed it: it begins at its start, and grows away from there.
    SetPart(vertical ? 1 : 0);
    // A new pivot alone would shift the content, so pos makes up for it: from 0.5 to 1, at a
    // height of 300 and scale 1, pos.y grows by 150.
    Vec2 pivot{horizontal ? 0 : 0.5f, vertical ? 1 : 0.5f};
    inner.pos += (pivot - inner.pivot) * inner.Size() * inner.scale;
    inner.pivot = pivot;
  }
  MoveBy(Overshoot());
  // Keeps OnLateFrame from reporting the placing as a scroll.
  last_ = Content().pos;
}

void ScrollView::OnFrame() {
  if (held_ || way_.IsOn() || !HasContent()) return;
  float time = Clock::RealDelta();
  if (speed_ != Vec2()) {
    MoveBy(speed_ * time);
    speed_ *= std::exp(-2.f * time);
    if (speed_.Length() < 10) speed_ = {};
  }
  Vec2 back = Overshoot();
  if (back == Vec2()) return;
  speed_ *= std::exp(-20.f * time);
  // At 60 frames a second this closes about 18% of the gap in a frame; the last half unit goes at
  // once, which ends the spring.
  MoveBy(bounce && back.Length() > 0.5f ? back * (1 - std::exp(-12.f * time)) : back);
}

void ScrollView::OnLateFrame() {
  if (!HasContent()) return;
  Vec2 now = Content().pos;
  // Measured before the early return below, so the speed sinks while a finger rests and its
  // release throws nothing far.
  if (held_ && Clock::RealDelta() > 0) {
    Object& around = *Content().Parent();
    Vec2 moved = around.Convert(now, object()) - around.Convert(last_, object());
    speed_ = Mix(speed_, moved / Clock::RealDelta(), 0.5f);
  }
  if (now == last_) return;
  last_ = now;
  onScrolled.Invoke();
}

void ScrollView::OnPressed(const Tap& tap) {
  way_.Kill();
  speed_ = {};
  held_ = true;
  dragged_ = false;
  outer_ = nullptr;
}

void ScrollView::OnDragged(const Tap& tap) {
  if (!interactable) return;
  if (!dragged_) {
    dragged_ = true;
    // A list inside a page: what goes across the list moves the page.
    bool across = std::abs(tap.moved.x) > std::abs(tap.moved.y);
    Object* around = object().Parent();
    // The search starts at the parent, so it can't find this view itself. The outer view gets a
    // press of its own first and may in turn hand the drag further out.
    if (!(across ? horizontal : vertical) && around) outer_ = around->GetAbove<ScrollView>();
    if (outer_) outer_->OnPressed(tap);
  }
  if (outer_) return outer_->OnDragged(tap);
  Vec2 way = tap.MovedIn(object()), back = Overshoot();
  if (!horizontal) way.x = 0;
  if (!vertical) way.y = 0;
  if (way.x * back.x < 0) way.x *= 0.4f;  // beyond the end it follows unwillingly
  if (way.y * back.y < 0) way.y *= 0.4f;
  MoveBy(way);
  if (!bounce) MoveBy(Overshoot());
}

void ScrollView::OnReleased(const Tap& tap) {
  held_ = false;
  if (outer_) outer_->OnReleased(tap);
  // A tap, a drag handed to outer_ or a view without inertia must not leave a speed for OnFrame to
  // spend.
  if (!inertia || !dragged_ || outer_) speed_ = {};
}

void ScrollView::OnWheel(const Tap& tap) {
  constexpr float step = 90;
  if (!interactable) return;
  way_.Kill();
  MoveBy(vertical ? Vec2{0, -tap.wheel * step} : Vec2{tap.wheel * step, 0});
  MoveBy(Overshoot());
}
