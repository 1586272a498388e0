/*
 * Plays the game at random through scenario steps and throws when it gets stuck. The steps
 * registered at the end fill one shared `monkey` with goals and habits, and `random` then runs its
 * loop. A round makes a move, waits, checks the goals, keeps the habits, and looks now and then
 * whether the screen still changes. Goals come before habits because whether one is overdue
 * decides which habits rest. Boredom and trail outlive a `random` step, so a second one goes on
 * with what the first has learned.
 */
#include "engine/app/Monkey.h"

#include "engine/app/Inspection.h"
#include "engine/app/Lookup.h"
#include "engine/app/Scenario.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/controls/TextInput.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/time/Clock.h"

namespace {
constexpr double lookEvery = 6;  // seconds
// Looks in a row that find the same screen as the one before: 10 times 6 seconds make the minute
// of the message below.
constexpr int mostAlike = 10;    // looks
constexpr size_t trailLength = 5;

constexpr const char* words[] = {"Robin",
                                 "Donut",
                                 "25",
                                 "ana@example.org",
                                 "Zoë 寿司 ไทย 🍩",
                                 "<b><sprite=gem><color=",
                                 "\"'\\%s{0}&=,",
                                 "AWordThatIsLongerThanAnyFieldWasMadeForAndStillGoesOn"};

bool Chance(double part) { return Random::Part() < part; }

bool Holds(const std::string& condition) try {
  std::string seen;
  return Lookup::Holds(condition, seen);
} catch (const std::exception&) {
  return false;  // what it names is not there now
}

// The log then tells how it came to a failure.
void Do(const std::string& step, std::string_view what = {}) {
  Log(Cat(int(Clock::Real()), " s: ", step, " ", what));
  Scenario::Do(step);
}

// `moments` is a set of bits, so one component with the bit for drags is enough.
bool TakesDrags(const Object& object) {
  bool takes = false;
  object.EachComponent([&](Component& component) { takes |= (component.Info().moments & DragMoment) != 0; });
  return takes;
}
}  // namespace

// The time runs from here, not from the start of `random`, as if the condition had held just now.
void Monkey::Reach(double seconds, std::string condition) {
  goals_.push_back({seconds, std::move(condition), Clock::Real()});
}

void Monkey::Sometimes(double seconds, std::string condition, std::string steps) {
  habits_.push_back({seconds, std::move(condition), std::move(steps)});
}

// Controls draw lots, which favour those that bore least; the best that a finger can reach wins.
Object* Monkey::Choose() const {
  // Sorted by lot, so the lowest comes first. A control never tapped draws from 0 to 1; one with a
  // boredom of 2 draws from 0 to 9, since (1 + 2) squared is 9. It can still win, but rarely.
  std::multimap<float, Object*> lots;
  for (const Ref<Object>& control : Inspection::Controls()) {
    const auto known = boredom_.find(control->Path());
    const float boredom = 1 + (known == boredom_.end() ? 0 : known->second);
    lots.emplace(Random::Part() * boredom * boredom, control.Get());
  }
  // The test for a finger's reach runs in the order of the lots and stops at the first that
  // passes. Null means that nothing can be tapped now.
  for (const auto& [lot, control] : lots)
    if (Inspection::TakesTap(*control)) return control;
  return nullptr;
}

// The way to something new is worth going again: that is how deep screens are reached.
void Monkey::Remember(const std::string& path) {
  // This has to come before the increment, which creates the entry and would make each path look
  // known. A path that stands twice in the trail is eased twice: 0.7 * 0.7 = 0.49 of its boredom
  // is left.
  if (!boredom_.contains(path))
    for (const std::string& before : trail_) boredom_[before] *= 0.7f;
  ++boredom_[path];
  if (trail_.size() == trailLength) trail_.erase(trail_.begin());
  trail_.push_back(path);
}

// Types first when a field has the focus, then goes on to a tap, drag, wheel or hold all the same.
// About 8 times in 100 it picks a point anywhere on the screen instead of a control, as it does
// when no control can be reached.
void Monkey::Move() {
  if (TextInput::Focused() && Chance(0.7)) {
    // These key presses go straight to Taps, so they are neither logged nor followed by a frame
    // each.
    if (Chance(0.2))
      for (int i = 0; i < 20; ++i) Taps::PressKey("Backspace");
    else Do(Cat("type ", words[Random::Range(0, int(std::size(words)))]));
    if (Chance(0.5)) Do("key Return");
  }
  const Object* control = Chance(0.92) ? Choose() : nullptr;
  // Path and point are taken before the step runs, since a tap may destroy the control. Nothing
  // below touches `control` once a step has begun.
  const std::string path = control ? control->Path() : "";
  if (control) Remember(path);
  const Vec2 pixels = control ? Screen::Bounds(*control).Center()
                              : Vec2{Random::Part() * Screen::Size().x, Random::Part() * Screen::Size().y};
  // Steps take whole canvas units, and Scenario multiplies them by the same factor to get pixels
  // again.
  const Vec2 at = pixels / Camera::PixelsPerUnit();
  const std::string point = Cat(int(at.x), " ", int(at.y));
  // The condition covers `!control || TakesDrags(*control)`: 0.6 for an empty choice or something
  // that can be dragged, 0.02 for other controls.
  if (Chance(!control || TakesDrags(*control) ? 0.6 : 0.02))
    return Do(Cat("drag ", point, " by ", Random::Range(-600, 600), " ", Random::Range(-400, 400)), path);
  if (Chance(0.02)) return Do(Cat("wheel ", point, " ", Random::Range(-5, 6)), path);
  if (Chance(0.02)) return Do(Cat("hold ", point, " 0.7"), path);
  Do("tap " + point, path);
  // Follows the first tap after three frames, soon enough to count as a double click.
  if (Chance(0.1)) Do("tap " + point, "again");
}

// Checks the goals afresh after a move. With `reach 300` a goal is overdue after 75 seconds away
// and throws after 300. Without goals nothing is ever overdue.
bool Monkey::IsOverdue() {
  bool overdue = false;
  for (Goal& goal : goals_) {
    if (Holds(goal.condition)) goal.reached = Clock::Real();
    const double away = Clock::Real() - goal.reached;
    if (away > goal.seconds)
      throw std::runtime_error(Cat("a dead end: in ", goal.seconds, " s nothing led to ", goal.condition));
    overdue |= away > goal.seconds / 4;
  }
  return overdue;
}

void Monkey::KeepHabits(double passed, bool overdue) {
  for (const Habit& habit : habits_) {
    // Makes the average independent of how long a round took: with 90 seconds and a round of 1
    // second the chance is 1 - exp(-1/90), about 0.011. Zero seconds skip the draw, which also
    // avoids dividing by zero.
    if (habit.seconds > 0 && !Chance(1 - std::exp(-passed / habit.seconds))) continue;
    // A habit without a condition rests while a goal is overdue; one with a condition goes by that
    // alone.
    if (habit.condition.empty() ? overdue : !Holds(habit.condition)) continue;
    for (const std::string& part : Split(habit.steps, ';')) {
      const std::string step(Trim(part));
      // Habits of 0 seconds run after every move and are left out of the log, which they would
      // flood.
      habit.seconds > 0 ? Do(step) : Scenario::Do(step);
    }
  }
}

void Monkey::Play(double seconds) {
  // Errors from before this call don't count against it.
  const int errors = ErrorCount();
  const double end = Clock::Real() + seconds;
  double looked = Clock::Real();
  size_t screen = 0;
  int alike = 0;
  // Past its end the loop goes on while a goal is overdue. That can't last: either the goal is
  // reached or IsOverdue throws.
  for (bool overdue = false; Clock::Real() < end || overdue;) {
    const double before = Clock::Real();
    Move();
    // Often too soon for what is still moving.
    Scenario::Wait(Chance(0.4) ? 0.05 : Chance(0.85) ? Random::Range(0.3f, 0.8f) : Random::Range(1.f, 4.f));
    overdue = IsOverdue();
    KeepHabits(Clock::Real() - before, overdue);
    if (ErrorCount() > errors) throw std::runtime_error("an error was logged, see above");
    if (Clock::Real() < looked + lookEvery) continue;
    looked = Clock::Real();
    const size_t now = Inspection::Fingerprint();
    // The first look has nothing to compare with and normally gives 0; after it ten equal
    // fingerprints in a row are needed. One that differs starts the count again.
    alike = std::exchange(screen, now) == now ? alike + 1 : 0;
    if (alike == mostAlike) throw std::runtime_error("a dead end: for a minute no tap has changed anything");
  }
}

namespace {
Monkey monkey;

// `90 WORDS`
std::pair<double, std::string> SecondsAnd(const std::string& rest) {
  const size_t blank = rest.find(' ');
  double seconds = 0;
  // Without a blank there are no words after the number, which fails just like a missing number.
  if (blank == rest.npos || !ReadNumber(rest.substr(0, blank), seconds))
    throw std::runtime_error("seconds come first");
  return {seconds, rest.substr(blank + 1)};
}

// Runs before main and registers the steps; the array exists just to make these calls happen.
const bool added[] = {Scenario::Add("random", [](const std::string& rest) { monkey.Play(NumberOf(rest)); }),
                      Scenario::Add("reach",
                                    [](const std::string& rest) {
                                      const auto [seconds, condition] = SecondsAnd(rest);
                                      monkey.Reach(seconds, condition);
                                    }),
                      Scenario::Add("sometimes", [](const std::string& rest) {
                        const auto [seconds, what] = SecondsAnd(rest);
                        // `if Oven: play 5` has its colon at 7: the condition is the 4 characters
                        // from 3 on, `Oven`, and the steps begin at 9. The first colon with a
                        // blank splits, so a condition can't contain one. Without it the whole
                        // text is taken as steps.
                        const size_t colon = what.find(": ");
                        if (!what.starts_with("if ") || colon == what.npos)
                          return monkey.Sometimes(seconds, "", what);
                        monkey.Sometimes(seconds, what.substr(3, colon - 3), what.substr(colon + 2));
                      })};
}  // namespace
