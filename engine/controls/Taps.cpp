/*
 * Gathers reports of fingers, wheel and keys and turns them into component calls once a frame.
 * Press, Move and their like queue a report; Step takes the queue in order through Take, then
 * looks for fingers that are held still. A Touch stays in `fingers` from press to release and
 * remembers who took the press and who would take a drag, so later calls go there wherever the
 * finger is. While `blocks` is above 0, new presses, wheel turns and clicks reach no component,
 * yet fingers are still counted.
 */
#include "engine/controls/Taps.h"

#include <algorithm>
#include <vector>

#include "engine/controls/TextInput.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/time/Clock.h"

namespace {

constexpr float dragDistance = 12;  // canvas units that a finger may tremble
constexpr double holdTime = 0.5, doubleClickTime = 0.3;

struct Report {
  enum Kind { Press, Move, Release, Wheel, Cancel, Type, Key } kind;
  int finger = 0;
  Vec2 point;
  float wheel = 0;
  std::string text;
};

struct Touch {
  Tap tap;
  double since = 0;
  Ref<Object> pressed, dragged;  // who took the press, and who would take a drag
  bool dragging = false, held = false;
};

std::vector<Report> reports;
std::vector<Touch> fingers;
std::vector<std::string> keys;
Vec2 lastPoint;
float wheelTurn = 0;
int blocks = 0;
bool isTelling = false;  // the components, what fingers do

struct {
  Ref<Object> object;
  Vec2 point;
  double time = 0;
  int count = 0;
} lastClick;

Object* TopmostAt(Vec2 point) {
  const std::vector<Ref<Component>> under = Screen::At(point);
  return under.empty() ? nullptr : &under[0]->object();
}

// Climbs from the object to the nearest one, itself included, with a component that is on and
// listens to this moment. A press on the words in a button thus finds the button.
Object* Taker(Object* object, Moment moment) {
  for (; object; object = object->Parent()) {
    bool takes = false;
    object->EachComponent([&](Component& c) { takes |= c.IsOn() && (c.Info().moments & moment); });
    if (takes) return object;
  }
  return nullptr;
}
Object* TakerAt(Vec2 point, Moment moment) { return Taker(TopmostAt(point), moment); }

void Send(const Ref<Object>& to, const char* what, void (Component::*moment)(const Tap&), Tap tap) {
  if (!to) return;
  // The components are listed first and checked again before their call, because a handler may
  // remove or switch off those that follow.
  std::vector<Ref<Component>> components;
  to->EachComponent([&](Component& component) { components.push_back(&component); });
  for (const Ref<Component>& component : components)
    if (component && component->IsOn()) Guarded(*component, what, [&] { (component.Get()->*moment)(tap); });
}

std::vector<Touch>::iterator Find(int id) {
  return std::find_if(fingers.begin(), fingers.end(), [&](const Touch& f) { return f.tap.finger == id; });
}

bool IsNear(Vec2 point, Vec2 other) {
  // Points are in pixels: at 2 pixels a unit a finger may stray 12 * 2 = 24 of them.
  return Distance(point, other) <= dragDistance * Camera::PixelsPerUnit();
}

// Handlers may report new taps but never reach `fingers`, so references into it hold while they run.
void Press(const Report& report) {
  if (Find(report.finger) != fingers.end() || (!fingers.empty() && !Taps::manyFingers)) return;
  Touch& finger = fingers.emplace_back();
  finger.tap.finger = report.finger;
  finger.tap.point = finger.tap.start = report.point;
  finger.since = Clock::Real();
  // A blocked finger is kept without takers, so its moves and its release tell nobody, even if the
  // block ends meanwhile.
  if (blocks) return;
  Object* topmost = TopmostAt(report.point);
  // The two can differ: a button in a list takes the press, the list takes the drag.
  finger.pressed = Taker(topmost, PressMoment);
  finger.dragged = Taker(topmost, DragMoment);
  if (TextInput* field = TextInput::Focused(); field && finger.pressed != &field->object()) field->Unfocus();
  // Counted from the last click to this press: the same object, pressed again within 0.3 seconds,
  // gets clicks 2, then 3.
  if (finger.since - lastClick.time < doubleClickTime) {
    if (finger.pressed == lastClick.object) finger.tap.clicks = lastClick.count + 1;
    // The rest of a double click is not for what the first one has opened or uncovered.
    else if (IsNear(report.point, lastClick.point)) finger.pressed = finger.dragged = nullptr;
  }
  Send(finger.pressed, "OnPressed", &Component::OnPressed, finger.tap);
}

void Move(Touch& finger, Vec2 point) {
  Tap& tap = finger.tap;
  tap.moved = point - tap.point;
  tap.point = point;
  if (!finger.dragging) {
    if (!finger.dragged || !finger.tap.HasMoved()) return;
    finger.dragging = true;
    // The first drag brings the whole way since the press, so the stretch that was held back isn't
    // lost.
    tap.moved = point - tap.start;
    if (finger.dragged != finger.pressed) {  // it changes hands
      Send(finger.pressed, "OnReleased", &Component::OnReleased, tap);
      // From here on the release goes to the one that drags; the first taker has had its
      // OnReleased and gets no click.
      finger.pressed = finger.dragged;
      Send(finger.pressed, "OnPressed", &Component::OnPressed, tap);
    }
  }
  Send(finger.dragged, "OnDragged", &Component::OnDragged, tap);
}

void Release(int id, bool lost) {
  auto place = Find(id);
  if (place == fingers.end()) return;
  Touch finger = *place;
  fingers.erase(place);
  Tap& tap = finger.tap;
  tap.moved = {};
  tap.seconds = Clock::Real() - finger.since;
  if (!finger.pressed) return;
  // Decided before OnReleased, whose handler may change what lies under the finger. A long hold
  // can still end in a click.
  bool clicked = !lost && !blocks && !finger.dragging && finger.pressed == TakerAt(tap.point, PressMoment);
  Send(finger.pressed, "OnReleased", &Component::OnReleased, tap);
  if (!clicked) return;
  lastClick = {finger.pressed, tap.point, Clock::Real(), tap.clicks};
  Send(finger.pressed, "OnClicked", &Component::OnClicked, tap);
}

void Take(const Report& report) {
  switch (report.kind) {
    case Report::Press:
      lastPoint = report.point;
      return Press(report);
    case Report::Move:
      // A mouse with no button down also moves lastPoint, which Finger returns when nothing is
      // down.
      if (fingers.empty() || report.finger == fingers[0].tap.finger) lastPoint = report.point;
      if (auto finger = Find(report.finger); finger != fingers.end()) Move(*finger, report.point);
      return;
    case Report::Release:
      return Release(report.finger, false);
    case Report::Cancel:
      while (!fingers.empty()) Release(fingers[0].tap.finger, true);
      return;
    case Report::Wheel:
      wheelTurn += report.wheel;
      if (!blocks) {
        Tap tap;
        tap.point = tap.start = report.point;
        tap.wheel = report.wheel;
        Send(TakerAt(report.point, WheelMoment), "OnWheel", &Component::OnWheel, tap);
      }
      return;
    case Report::Type:
      if (TextInput* field = TextInput::Focused()) field->Type(report.text);
      return;
    case Report::Key:
      if (TextInput* field = TextInput::Focused()) field->PressKey(report.text);
      else keys.push_back(report.text);
      return;
  }
}

}  // namespace

bool Tap::HasMoved() const { return !IsNear(point, start); }

Vec2 Tap::In(const Object& object) const { return Canvas::PointIn(object, point); }
Vec2 Tap::MovedIn(const Object& object) const { return In(object) - Canvas::PointIn(object, point - moved); }

void Taps::Press(int finger, Vec2 point) { reports.push_back({Report::Press, finger, point}); }
void Taps::Move(int finger, Vec2 point) {
  // Moves in a row become one, without loss, since the way is measured from the last point taken:
  // 10, 14 and 20 after 8 give one way of 12. Another report in between starts a new one, which
  // keeps the order.
  if (!reports.empty() && reports.back().kind == Report::Move && reports.back().finger == finger)
    reports.back().point = point;
  else reports.push_back({Report::Move, finger, point});
}
void Taps::Release(int finger) { reports.push_back({Report::Release, finger}); }
void Taps::Wheel(Vec2 point, float by) { reports.push_back({Report::Wheel, 0, point, by}); }
void Taps::Cancel() { reports.push_back({Report::Cancel}); }
void Taps::Type(std::string_view letters) {
  reports.push_back({Report::Type, 0, {}, 0, std::string(letters)});
}
void Taps::PressKey(std::string_view key) { reports.push_back({Report::Key, 0, {}, 0, std::string(key)}); }

bool Taps::IsKeyPressed(std::string_view key) {
  return std::find(keys.begin(), keys.end(), key) != keys.end();
}

void Taps::Step() {
  keys.clear();
  wheelTurn = 0;
  isTelling = true;
  // The queue is swapped out, so what handlers report meanwhile waits for the next Step and can't
  // disturb this loop.
  for (const Report& report : std::exchange(reports, {})) Take(report);
  isTelling = false;
  for (Touch& finger : fingers) {
    finger.tap.seconds = Clock::Real() - finger.since;
    if (finger.held || finger.tap.seconds < holdTime || finger.tap.HasMoved()) continue;
    finger.held = true;
    finger.tap.moved = {};
    Send(finger.pressed, "OnHeld", &Component::OnHeld, finger.tap);
  }
}

int Taps::FingerCount() { return int(fingers.size()); }
bool Taps::IsDown(int index) { return index >= 0 && size_t(index) < fingers.size(); }
Vec2 Taps::Finger(int index) { return IsDown(index) ? fingers[size_t(index)].tap.point : lastPoint; }
double Taps::SinceClick() { return isTelling ? 0 : Clock::Real() - lastClick.time; }
float Taps::WheelTurn() { return wheelTurn; }
void Taps::Block() { ++blocks; }
// A surplus Unblock stops at 0, since a negative count would block as well.
void Taps::Unblock() { blocks = std::max(0, blocks - 1); }
