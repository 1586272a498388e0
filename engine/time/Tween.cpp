/*
 * Moves values over time. A Tween finds its data in the one TweenStore by place and serial; Start
 * fills a place, and the chained setters do nothing once the tween has ended. Step adds the
 * frame's time and writes a plain value midway directly, while first and last steps, loops and
 * callbacks go through Advance, Show and Finish. Callbacks may start and end tweens, so places are
 * looked up again by index after them, and a place that ended is reused only after Step's loop.
 */
#include "engine/time/Tween.h"

#include <cmath>
#include <memory>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/objects/Stage.h"
#include "engine/time/Clock.h"

COMPONENT(Waypoints, Component);

// What a tween seldom has.
struct Tween::Extra {
  std::function<void(float)> step;  // moves by itself, in place of a plain value
  std::function<void()> onStep, onEnd;
};

struct Tween::Data {
  float* value = nullptr;  // in the target's memory
  float from[4] = {}, to[4] = {};
  // `time` is below zero during a delay, and loses `seconds` at each new loop.
  float time = 0, seconds = 0;
  uint32_t target = 0, generation = 0;  // a Ref, written out for speed
  // New for each tween, so that a Tween kept from an earlier use of the place no longer finds
  // anything.
  uint32_t serial = 0;
  int loops = 1;
  // Made only on demand, since a tween that has it can't take the short way in Step.
  std::unique_ptr<Extra> extra;
  Ease ease = Ease::OutQuad;
  uint8_t count = 0;
  bool on = false, begun = false, real = false, backAndForth = false, backwards = false, fixedStart = false;
};

namespace {
float BounceOut(float t) {
  constexpr float n = 7.5625f, d = 2.75f;
  // Four parabolas that meet at 1: this one gets there at t = 1/2.75, and the next dips to 0.75 at
  // 1.5/2.75 and is back at 1 by 2/2.75.
  if (t < 1 / d) return n * t * t;
  if (t < 2 / d) return t -= 1.5f / d, n * t * t + 0.75f;
  if (t < 2.5f / d) return t -= 2.25f / d, n * t * t + 0.9375f;
  return t -= 2.625f / d, n * t * t + 0.984375f;
}

// Each family by the curve that starts slowly.
float EaseIn(int family, float t) {
  constexpr float pi = 3.14159265f, back = 1.70158f;
  switch (family) {
    case 0:
      return 1 - std::cos(t * pi / 2);
    case 1:
      return t * t;
    case 2:
      return t * t * t;
    case 3:
      return t * t * t * t;
    case 4:
      return t * t * t * t * t;
    case 5:
      // The formula gives about 0.001 at t = 0, so the start is set to 0 by hand.
      return t <= 0 ? 0 : std::exp2(10 * t - 10);
    case 6:
      // Without the max, a t slightly above 1 would give the root of a negative number.
      return 1 - std::sqrt(std::max(0.f, 1 - t * t));
    case 7:
      // Goes below 0 first: t = 0.5 gives about -0.088, so the value draws back before it sets
      // off.
      return t * t * ((back + 1) * t - back);
    case 8:
      return t <= 0 ? 0 : t >= 1 ? 1 : -std::exp2(10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * pi / 3);
    default:
      return 1 - BounceOut(1 - t);
  }
}
}  // namespace

float Eased(Ease ease, float t) {
  // The default ease, answered first. It equals 1 - (1 - t) * (1 - t).
  if (ease == Ease::OutQuad) return t * (2 - t);
  if (ease == Ease::Linear) return t;
  // The other eases stand in threes: value 6 gives family 1 and remainder 2, the curve that is
  // slow at both ends. There t = 0.25 gives 0.125 and t = 0.75 gives 0.875.
  int family = (int(ease) - 1) / 3;
  switch ((int(ease) - 1) % 3) {
    case 0:
      return EaseIn(family, t);
    case 1:
      return 1 - EaseIn(family, 1 - t);
    default:
      return t < 0.5f ? EaseIn(family, t * 2) / 2 : 1 - EaseIn(family, 2 - t * 2) / 2;
  }
}

struct TweenStore {
  using Data = Tween::Data;
  std::vector<Data> items;  // free places have on == false
  std::vector<uint32_t> free;
  std::vector<uint32_t> leaving;  // free after this frame
  uint32_t serials = 0;

  // The reference returned holds only until the next Add, which may move the items.
  Data& Add(uint32_t& index) {
    if (free.empty()) {
      index = uint32_t(items.size());
      items.emplace_back();
    } else {
      index = free.back();
      free.pop_back();
      items[index] = Data();
    }
    items[index].serial = ++serials;
    items[index].on = true;
    return items[index];
  }
  static bool Lives(const Data& tween) {
    const Target::Slot& slot = Target::slots[tween.target];
    // Has to be asked before `value` is written or a step is called, since both reach into the
    // target.
    return slot.generation == tween.generation;
  }
  void End(uint32_t index) {
    if (!items[index].on) return;
    items[index].on = false;
    // Not free yet: a callback of this tween may still be running, and its `extra` must outlive
    // it.
    leaving.push_back(index);
  }
  static void Write(Data& tween, float part) {
    for (int i = 0; i < tween.count; ++i)
      tween.value[i] = tween.from[i] + (tween.to[i] - tween.from[i]) * part;
  }
  // A callback may start and end tweens, so no reference into `items` is kept over it.
  void Call(uint32_t index, const std::function<void()>& step) {
    if (!step) return;
    // The copy keeps the function alive if it sets another OnStep on its own tween while it runs.
    auto copy = step;
    try {
      copy();
    } catch (const std::exception& error) {
      LogError(Cat("tween: ", error.what()));
      End(index);
    }
  }
  void Show(uint32_t index, float part) {
    Data& tween = items[index];
    // The part is mirrored before easing, so the way back retraces the same curve: with OutQuad, a
    // quarter of the way back stands at Eased(0.75) = 0.9375.
    float eased = Eased(tween.ease, tween.backwards ? 1 - part : part);
    if (tween.count) Write(tween, eased);
    if (!tween.extra) return;
    // It remembers where it began, so it is not copied. It stays at least until the end of the frame.
    if (tween.extra->step) Call(index, [&step = tween.extra->step, eased] { step(eased); });
    // The step above may have ended the tween or moved `items`, hence the new look at both.
    if (items[index].on && items[index].extra->onStep) Call(index, items[index].extra->onStep);
  }
  void Begin(uint32_t index) {
    Data& tween = items[index];
    tween.begun = true;
    // The start is read here, after any delay, so a delayed tween sets off from what the value is
    // by then. From has already given one if fixedStart is set.
    if (!tween.fixedStart)
      for (int i = 0; i < tween.count; ++i) tween.from[i] = tween.value[i];
  }
  void Finish(uint32_t index) {
    // Copied out and called after End, so that the callback finds the tween off and can start the
    // next one.
    std::function<void()> onEnd;
    if (items[index].extra) onEnd = items[index].extra->onEnd;
    End(index);
    Call(index, onEnd);
  }
  void Advance(uint32_t index) {  // the long way: delays, loops, callbacks
    if (!items[index].begun) Begin(index);
    if (!items[index].on) return;
    Data& tween = items[index];
    bool done = tween.time >= tween.seconds;
    // A tween of no length goes straight to its end, without a division by zero.
    Show(index, done || tween.seconds <= 0 ? 1 : tween.time / tween.seconds);
    if (!done || !items[index].on) return;
    Data& now = items[index];
    // Loop(3) makes three passes, as the count goes 3, 2, 1 and then finishes. A count below 1 is
    // never lowered and goes on until the tween is ended. Tweens of no length don't loop.
    if (now.loops != 1 && now.seconds > 0) {
      if (now.loops > 0) --now.loops;
      // What ran over is kept: at 1.03 of 1 second the next pass begins at 0.03, which keeps loops
      // in time.
      now.time -= now.seconds;
      if (now.backAndForth) now.backwards = !now.backwards;
    } else {
      Finish(index);
    }
  }
};

namespace {
TweenStore& Store() {
  // Never deleted, so objects destroyed while the program exits can still reach it.
  static auto& store = *new TweenStore;
  return store;
}
}  // namespace

void Tween::Step() {
  TweenStore& store = Store();
  // Places added at the end by callbacks have their first turn in the next frame.
  size_t count = store.items.size();
  float delta = Clock::Delta(), realDelta = Clock::RealDelta();
  for (uint32_t i = 0; i < count; ++i) {
    Data& tween = store.items[i];
    if (!tween.on) continue;
    if (!TweenStore::Lives(tween)) {
      store.End(i);
      continue;
    }
    tween.time += tween.real ? realDelta : delta;
    if (tween.time < 0) continue;
    // The short way for the bulk of a plain tween's life. The last step is left to Advance, which
    // lands exactly on the end.
    if (tween.begun && tween.time < tween.seconds && !tween.extra && !tween.backwards)
      TweenStore::Write(tween, Eased(tween.ease, tween.time / tween.seconds));
    else store.Advance(i);
  }
  // Only now, with no callback of this loop running, are the functions and what they captured let
  // go.
  for (uint32_t index : store.leaving) store.items[index].extra.reset();
  store.free.insert(store.free.end(), store.leaving.begin(), store.leaving.end());
  store.leaving.clear();
}

int Tween::Count() {
  int count = 0;
  for (const Data& tween : Store().items) count += tween.on;
  return count;
}

// Null for a tween that has ended, even if its place is taken again. The pointer must not be kept
// while another tween is started.
Tween::Data* Tween::Find() const {
  auto& items = Store().items;
  if (index_ >= items.size() || items[index_].serial != serial_ || !items[index_].on) return nullptr;
  return &items[index_];
}

Tween::Extra* Tween::More() const {
  Data* tween = Find();
  if (!tween) return nullptr;
  if (!tween->extra) tween->extra = std::make_unique<Extra>();
  return tween->extra.get();
}

Tween Tween::Start(Target& target, float* value, int count, const float* to, float seconds) {
  Tween tween;
  Data& data = Store().Add(tween.index_);
  tween.serial_ = data.serial;
  data.target = target.slot();
  data.generation = target.IsDestroyed() ? 0 : Target::slots[target.slot()].generation;
  data.value = value;
  data.count = uint8_t(count);
  // `from` and `to` have room for four floats, so `count` may be 4 at most.
  std::copy(to, to + count, data.to);
  data.seconds = seconds;
  return tween;
}

Tween Tween::Start(Target& target, float seconds, std::function<void(float)> step) {
  Tween tween = Start(target, nullptr, 0, nullptr, seconds);
  tween.More()->step = std::move(step);
  return tween;
}

Tween Tween::Value(Target& owner, float& value, float to, float seconds) {
  return Start(owner, &value, 1, &to, seconds);
}
Tween Tween::Value(Target& owner, Vec2& value, Vec2 to, float seconds) {
  // Reads and writes y through the address of x, so the two must lie side by side as floats. The
  // colour below needs the same of its four.
  return Start(owner, &value.x, 2, &to.x, seconds);
}
Tween Tween::Value(Target& owner, Color& value, Color to, float seconds) {
  return Start(owner, &value.r, 4, &to.r, seconds);
}

Tween Tween::Move(Object& object, Vec2 to, float seconds) { return Value(object, object.pos, to, seconds); }
Tween Tween::MoveX(Object& object, float to, float seconds) {
  return Value(object, object.pos.x, to, seconds);
}
Tween Tween::MoveY(Object& object, float to, float seconds) {
  return Value(object, object.pos.y, to, seconds);
}
Tween Tween::Scale(Object& object, Vec2 to, float seconds) {
  return Value(object, object.scale, to, seconds);
}
Tween Tween::Size(Object& object, Vec2 to, float seconds) {
  // `size` and Size() can differ, so the stored value is moved by the wanted change: stored 20
  // with Size() 120 and a goal of 150 ends at 50. The difference is taken now, not when a delay is
  // over.
  return Value(object, object.size, object.size + to - object.Size(), seconds);
}

Tween Tween::MoveLocal(Object& object, Vec2 to, float seconds) {
  return Move(object, object.pos + to - object.LocalPos(), seconds);
}

// Moves that are told in world units start where the object is when they begin, and follow a moving parent.
Tween Tween::MoveWorld(Object& object, Vec2 to, float seconds) {
  // The bare reference to the object is good for as long as the target lives, which is checked
  // before each step is called.
  return Start(object, seconds, [&object, to, from = Vec2(), begun = false](float part) mutable {
    if (!std::exchange(begun, true)) from = object.WorldPos();
    object.SetWorldPos(Mix(from, to, part));
  });
}

Tween Tween::Jump(Object& object, Vec2 to, float height, int jumps, float seconds) {
  auto step = [&object, to, height, jumps, from = Vec2(), begun = false](float part) mutable {
    if (!std::exchange(begun, true)) from = object.WorldPos();
    // How far the present hop has come. With 2 jumps, part 0.25 gives 0.5, the top, where 4 * 0.5
    // * 0.5 makes the full height; part 1 gives 0, so it lands on `to`.
    float hop = part * float(jumps) - std::floor(part * float(jumps));
    object.SetWorldPos(Mix(from, to, part) + Vec2{0, 4 * height * hop * (1 - hop)});
  };
  // Any other ease would make the hops differ in length of time.
  return Start(object, seconds, step).SetEase(Ease::Linear);
}

Tween Tween::Arc(Object& object, Vec2 to, float bulge, float seconds) {
  return Start(object, seconds, [&object, to, bulge, from = Vec2(), begun = false](float part) mutable {
    if (!std::exchange(begun, true)) from = object.WorldPos();
    Vec2 way = to - from;
    float length = way.Length();
    // At right angles to the way: (1, 0) gives (0, 1), and a negative bulge bends to the other
    // side. With no way to go there is no side, and nothing is divided by zero.
    Vec2 side = length > 0 ? Vec2{-way.y, way.x} / length : Vec2{};
    object.SetWorldPos(Mix(from, to, part) + side * (4 * bulge * part * (1 - part)));
  });
}

Tween Tween::Follow(Object& object, std::vector<Vec2> points, float seconds, bool curved) {
  return Start(object, seconds, [&object, points = std::move(points), curved](float part) {
    if (!points.empty()) object.SetWorldPos(AlongPath(points, part, curved));
  });
}

Tween Tween::FollowPath(Object& object, std::string_view name, float seconds) {
  Waypoints* path = Waypoints::Named(name);
  if (!path) LogError(Cat("there is no path '", name, "' in the scene"));
  // Without the path the tween still runs its time and calls OnEnd, so what waits for it goes on,
  // but the object stays put.
  return Follow(object, path ? path->WorldPoints() : std::vector<Vec2>(), seconds, !path || path->curved);
}

Tween Tween::Turn(Object& object, float to, float seconds) {
  return Turn(object, {object.turn.x, object.turn.y, to}, seconds);
}
Tween Tween::Turn(Object& object, Angles to, float seconds) {
  return Start(object, seconds, [&object, to, from = Angles(), begun = false](float part) mutable {
    if (!std::exchange(begun, true)) from = object.turn;
    // Takes the shorter way round: from 350 to 10 the remainder is 20, so the angle ends at 370.
    auto turn = [&](float a, float b) { return a + std::remainder(b - a, 360.f) * part; };
    object.turn = {turn(from.x, to.x), turn(from.y, to.y), turn(from.z, to.z)};
  });
}
Tween Tween::Spin(Object& object, float by, float seconds) {
  // A plain value without that shortening, so 720 makes two whole turns.
  return Value(object, object.turn.z, object.turn.z + by, seconds);
}

Tween Tween::Count(Target& owner, float from, float to, float seconds, std::function<void(float)> show) {
  return Start(owner, seconds, [from, to, show = std::move(show)](float part) { show(Mix(from, to, part)); });
}
Tween Tween::Delayed(Target& owner, float seconds, std::function<void()> step) {
  return Start(owner, nullptr, 0, nullptr, seconds).OnEnd(std::move(step));
}

Tween Tween::SetEase(Ease ease) const {
  if (Data* tween = Find()) tween->ease = ease;
  return *this;
}
Tween Tween::Delay(float seconds) const {
  // Delays add up, and time has to climb back to 0 before the tween begins.
  if (Data* tween = Find()) tween->time -= seconds;
  return *this;
}
Tween Tween::Loop(int times, bool backAndForth) const {
  if (Data* tween = Find()) tween->loops = times, tween->backAndForth = backAndForth;
  return *this;
}
Tween Tween::RealTime(bool real) const {
  if (Data* tween = Find()) tween->real = real;
  return *this;
}
Tween Tween::From(float value) const { return From(Vec2{value, value}); }
Tween Tween::From(Vec2 value) const {
  // Written at once, even before a delay is over. Tweens of more than two floats, such as colours,
  // are left as they are.
  if (Data* tween = Find(); tween && tween->count <= 2) {
    tween->from[0] = value.x, tween->from[1] = value.y;
    std::copy_n(tween->from, tween->count, tween->value);
    tween->fixedStart = true;
  }
  return *this;
}
Tween Tween::OnStep(std::function<void()> step) const {
  if (Extra* extra = More()) extra->onStep = std::move(step);
  return *this;
}
Tween Tween::OnEnd(std::function<void()> step) const {
  if (Extra* extra = More()) extra->onEnd = std::move(step);
  return *this;
}

Tween Tween::OnEnd(const Target& owner, std::function<void()> step) const {
  // If the owner is gone by then, the step is skipped while the tween itself ends as usual.
  return OnEnd([owner = Ref<const Target>(&owner), step = std::move(step)] {
    if (owner) step();
  });
}

bool Tween::IsOn() const {
  Data* tween = Find();
  // A tween whose target is gone keeps its place until the next Step, so being found is not
  // enough.
  return tween && TweenStore::Lives(*tween);
}
void Tween::Kill() const {
  if (Find()) Store().End(index_);
}
void Tween::Complete() const {
  Data* tween = Find();
  if (!tween || !TweenStore::Lives(*tween)) return;
  // Drops the passes that remain, so Advance finishes at once, callbacks included. On a way back
  // it ends at the start value.
  tween->loops = 1;
  tween->time = tween->seconds;
  Store().Advance(index_);
}

namespace {
template <class Visit>
void EachOf(const Target& target, const Visit& visit) {
  auto& items = Store().items;
  // By index, with the size read anew, because completing a tween runs callbacks that may add to
  // `items`.
  for (uint32_t i = 0; i < items.size(); ++i)
    if (items[i].on && items[i].target == target.slot() && TweenStore::Lives(items[i])) visit(i);
}
}  // namespace

void Tween::Kill(const Target& target) {
  EachOf(target, [](uint32_t index) { Store().End(index); });
}
void Tween::Complete(const Target& target) {
  EachOf(target, [](uint32_t index) {
    Tween tween;
    tween.index_ = index;
    tween.serial_ = Store().items[index].serial;
    tween.Complete();
  });
}
bool Tween::IsOn(const Target& target) {
  bool on = false;
  EachOf(target, [&](uint32_t) { on = true; });
  return on;
}

std::vector<Vec2> Waypoints::WorldPoints() const {
  std::vector<Vec2> world;
  Affine place = object().ToWorld();
  for (Vec2 point : points) world.push_back(place * point);
  // A path without points of its own goes through its children, in their order.
  if (points.empty())
    for (Object* child : object().Children()) world.push_back(child->WorldPos());
  return world;
}

Waypoints* Waypoints::Named(std::string_view name) {
  // The first match counts, and Root is searched before Survivors.
  for (Object* root : {&Stage::Root(), &Stage::Survivors()})
    for (Waypoints* path : root->AllBelow<Waypoints>(false))
      if (path->object().Name() == name) return path;
  return nullptr;
}

Vec2 AlongPath(const std::vector<Vec2>& points, float part, bool curved) {
  if (points.empty()) return {};
  if (points.size() == 1) return points[0];
  float length = 0;
  for (size_t i = 1; i < points.size(); ++i) length += Distance(points[i - 1], points[i]);
  // Goes by length, not by number of points, for an even speed. Over (0,0), (10,0), (10,30), part
  // 0.5 is 20 of 40: 10 are used up by the first stretch, and a third of the second gives (10,10).
  float at = part * length;
  size_t i = 1;
  // Stops at the last stretch, so a part above 1, as some eases give, runs on past the end.
  for (; i + 1 < points.size() && at > Distance(points[i - 1], points[i]); ++i)
    at -= Distance(points[i - 1], points[i]);
  float stretch = Distance(points[i - 1], points[i]);
  // Two equal points make a stretch of no length, which counts as passed.
  float t = stretch > 0 ? at / stretch : 1;
  if (!curved) return Mix(points[i - 1], points[i], t);
  // Catmull-Rom through the two points and their neighbours.
  Vec2 a = points[i >= 2 ? i - 2 : 0], b = points[i - 1], c = points[i],
       d = points[std::min(i + 1, points.size() - 1)];
  return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
          (b * 3 - a - c * 3 + d) * (t * t * t)) *
         0.5f;
}
