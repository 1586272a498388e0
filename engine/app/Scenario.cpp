/*
 * Runs scenario files against the game, frame by frame. Scenario::Play sets clock, seed and
 * language, starts the game where needed and hands the file to the inner Play, which passes its
 * lines to Scenario::Do. That runs the step, built in or added, and then looks for missing
 * pictures. Steps let time pass through Scenario::Frame, where a closed window and the time limit
 * end a run. Failures travel up as exceptions, gain file and line on the way, and end as a log
 * entry with a picture.
 */
#include "engine/app/Scenario.h"

#include <chrono>
#include <filesystem>
#include <map>
#include <thread>

#include "engine/app/App.h"
#include "engine/app/Inspection.h"
#include "engine/app/Lookup.h"
#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceCard.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Words.h"
#include "engine/network/Http.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"
#include "engine/time/Uptime.h"

namespace {
using RealTime = std::chrono::steady_clock;

constexpr double frameSeconds = 1.0 / 60;
// A fixed start, so that a run doesn't depend on the day it is made.
const DateTime firstDay = DateTime::Of(2026, 6, 1, 8);

std::string shotFolder, currentFile;
// In real time, unlike the waits of the steps, so that it also ends a run whose frames are slow.
RealTime::time_point limit;
int currentLine = 0;
double speed = 1;

// A static inside the function, because other files add their steps while globals are still being
// set up, perhaps before those of this file.
std::map<std::string, Scenario::Step>& Added() {
  static std::map<std::string, Scenario::Step> steps;
  return steps;
}

// It isn't derived from std::exception, so the handlers for that let it through up to
// Scenario::Play.
struct Closed {};  // thrown when the window is closed; steps catch exceptions, but not this

[[noreturn]] void Fail(std::string text) { throw std::runtime_error(std::move(text)); }

// Takes the first word away.
std::string Word(std::string& rest) {
  // Without a blank the whole text is the word, and `rest` ends up empty.
  size_t end = std::min(rest.find(' '), rest.size());
  std::string word = rest.substr(0, end);
  rest = Trim(std::string_view(rest).substr(end));
  return word;
}

Vec2 ScreenPoint(float x, float y) { return Vec2{x, y} * Camera::PixelsPerUnit(); }

// Where a person would put a finger to tap this: `3 of Star`, `Star`, or a point of the canvas.
Vec2 PointOf(std::string target) {
  std::string rest = target, first = Word(rest);
  double x, y;
  // A bare point is taken as it is, without asking whether anything there takes a tap.
  if (ReadNumber(first, x) && ReadNumber(rest, y)) return ScreenPoint(float(x), float(y));
  int number = 0;
  // People count from 1 and Find from 0: `3 of Star` looks for `Star` with number 2. The else is
  // needed because a target that merely begins with a number has already changed `number`.
  if (ReadNumber(first, number) && rest.starts_with("of ")) target = rest.substr(3), --number;
  else number = 0;
  Object* object = Lookup::Find(target, number);
  if (!object) Fail(Cat("there is no '", target, "'"));
  // Fails where a finger would fail too, and `why` says what is in the way.
  if (std::string why; !Inspection::TakesTap(*object, &why)) Fail(Cat("'", target, "' ", why));
  return Screen::Bounds(*object).Center();
}

// The finger stays down for some frames so that the game sees the press, and one more frame lets
// it react to the release.
void TapOn(Vec2 point, double seconds = 2 * frameSeconds) {
  Taps::Press(0, point);
  Scenario::Wait(seconds);
  Taps::Release(0);
  Scenario::Frame();
}

void Drag(std::string rest) {
  size_t by = rest.find(" by "), to = rest.find(" to ");
  Vec2 from, end;
  if (by != rest.npos) {
    // For `X by 0 -200`, `way` is `0 -200`: Word takes the 0 away and leaves -200 for the second
    // number. Both are canvas units.
    std::string way = rest.substr(by + 4);
    from = PointOf(rest.substr(0, by));
    float x = float(NumberOf(Word(way)));
    end = from + ScreenPoint(x, float(NumberOf(way)));
  } else if (to != rest.npos) {
    from = PointOf(rest.substr(0, to));
    // Both ends are settled before the press, so what moves or is covered during the drag doesn't
    // matter.
    end = PointOf(rest.substr(to + 4));
  } else {
    Fail("drag X to Y, or drag X by 0 100");
  }
  Taps::Press(0, from);
  Scenario::Frame();
  constexpr int steps = 12;
  // Twelve moves, a frame each, take 0.2 seconds at normal speed; the last one lands on `end`
  // itself.
  for (int i = 1; i <= steps; ++i) {
    Taps::Move(0, Mix(from, end, float(i) / steps));
    Scenario::Frame();
  }
  Scenario::Wait(0.1);  // no swing at the end
  Taps::Release(0);
  Scenario::Frame();
}

// `for CONDITION`, after the seconds that it may take.
void WaitFor(double most, const std::string& condition) {
  std::string seen;
  // Counts frames rather than the clock: 10 seconds are about 600 frames whatever `speed` says.
  // The condition is tested before the first frame, so one that already holds costs no time.
  for (double left = most; left > 0; left -= frameSeconds) {
    bool holds = false;
    try {
      holds = Lookup::Holds(condition, seen);
    } catch (const std::exception& missing) {
      seen = missing.what();  // it may still come
    }
    if (holds) return;
    Scenario::Frame();
  }
  Fail(Cat("waited ", most, " s for ", condition, "; ", seen));
}

void Shot(const std::string& name) {
  for (int frame = 0; frame < 2; ++frame) Screen::Draw();  // what rests is sharp from its second one on
  // A name may contain folders; the missing ones are made.
  std::string file = Cat(shotFolder, "/", name);
  if (!Files::MakeFolder(std::filesystem::path(file).parent_path().string()) || !Screen::Save(file))
    Fail(Cat("can't write ", file));
}

void FailOn(const std::string& flaws) {
  if (!flaws.empty()) Fail("the screen has flaws:" + flaws);
}

// `90 minutes`, `2 days`
void Later(std::string rest) {
  const double count = NumberOf(Word(rest));
  // Comparing just the beginning accepts `minute` and `minutes` alike: `90 minutes` skips 90 * 60
  // = 5400 seconds.
  for (auto [unit, seconds] : {std::pair{"second", 1}, {"minute", 60}, {"hour", 3600}, {"day", 86400}})
    if (rest.starts_with(unit) && count > 0) return Uptime::Skip(count * seconds);
  Fail("later 90 minutes, or seconds, hours, days");
}

void SetDate(const std::string& text, bool passes) {
  int year, month, day, hour, minute, second;
  if (std::sscanf(text.c_str(), "%d/%d/%d %d:%d:%d", &year, &month, &day, &hour, &minute, &second) != 6)
    Fail("date 2026/12/31 23:59:00");
  const DateTime date = DateTime::Of(year, month, day, hour, minute, second);
  // The difference must be taken before the clock is set, or it would be zero. `clock` leaves this
  // out: the date jumps, but the game's uptime does not.
  if (passes) Uptime::Skip(date - DateTime::UtcNow());
  Clock::SetUtc(date);
}

// `NAME`, or `NAME with PART` of what was sent along.
bool WasSent(const std::string& what) {
  // ` with ` has 6 characters. Without it the name reaches to the end and `part` is empty, which
  // is found in any text, so the name alone decides.
  const size_t with = std::min(what.find(" with "), what.size());
  const std::string part = what.substr(std::min(with + 6, what.size()));
  // Looks through the older log as well; one that doesn't exist or can't be read counts as empty.
  for (const std::string& path : {SentLog::Path() + ".old", SentLog::Path()})
    for (const std::string& line : Split(Files::Exists(path) ? Files::Read(path).value_or("") : "", '\n'))
      if (const Json sent = Json::Parse(line);
          sent["what"].AsText() == what.substr(0, with) && sent["with"].Print().find(part) != line.npos)
        return true;
  return false;
}

void Play(const std::string& file, int from);

void Include(const std::string& name) {
  const std::string outer = currentFile;
  // The name is relative to the folder of the file that includes it, not to the working folder.
  Play((std::filesystem::path(outer).parent_path() / name).string(), 0);
  currentFile = outer;
}

void Do(std::string rest) {
  const std::string word = Word(rest);
  double number = 0;
  // Added steps come first, so the game can replace a built-in word.
  if (auto added = Added().find(word); added != Added().end()) return added->second(rest);
  // Most steps that act on the game end with a frame, so that the next line finds their effect.
  if (word == "scene") return Scenes::ShowNow(rest), Scenario::Frame();
  if (word == "tap") return TapOn(PointOf(rest));
  if (word == "press") return Taps::Press(0, PointOf(rest)), Scenario::Frame();
  if (word == "release") return Taps::Release(0), Scenario::Frame();
  if (word == "drag") return Drag(rest);
  if (word == "type") return Taps::Type(rest), Scenario::Frame();
  if (word == "key") return Taps::PressKey(rest), Scenario::Frame();
  if (word == "call") return Lookup::Call(rest);
  if (word == "shot") return Scenario::Picture(rest);
  if (word == "offline" || word == "online") return Network::SwitchOn(word == "online");
  if (word == "later") return Later(rest), Scenario::Frame();
  if (word == "date") return SetDate(rest, true), Scenario::Frame();
  if (word == "clock") return SetDate(rest, false), Scenario::Frame();
  if (word == "pause") return Stage::Pause();
  if (word == "resume") return Stage::Resume();
  if (word == "focus" || word == "unfocus") return void(Stage::hasFocus = word == "focus");
  if (word == "include") return Include(rest);
  if (word == "restart") App::StartAgain({"--from", Cat(currentLine, ",", (long long)DateTime::UtcNow().ms)});
  if (word == "seed") return Random::Seed(uint64_t(IntOf(rest)));
  if (word == "speed") return speed = NumberOf(rest, 1), void();
  if (word == "draw") return Screen::Draw();
  // Replaces the old limit and counts from now, not from the start of the scenario.
  if (word == "limit") return limit = RealTime::now() + std::chrono::seconds(IntOf(rest)), void();
  if (word == "hold" || word == "wheel") {
    // The number is split off at the last blank because a target may have blanks itself: `hold 3
    // of Star 1` holds `3 of Star` for a second.
    size_t last = rest.rfind(' ');
    if (last == rest.npos) Fail(Cat(word, " TARGET NUMBER"));
    number = NumberOf(rest.substr(last + 1));
    Vec2 point = PointOf(rest.substr(0, last));
    if (word == "hold") return TapOn(point, number);
    return Taps::Wheel(point, float(number)), Scenario::Frame();
  }
  if (word == "set") {
    bool saved = rest.starts_with("saved ");
    // `saved` is taken off first so that the next word is the key: `set saved NamePlayer Ana` sets
    // `saved NamePlayer` to `Ana`. What remains is the value, blanks included.
    if (saved) Word(rest);
    std::string name = Word(rest);
    return Lookup::Set(saved ? "saved " + name : name, rest);
  }
  if (word == "wait") {
    // A plain number is a wait. Otherwise `30 for X` reads 30 and then `for`, while `for X` goes
    // straight on with the usual 10 seconds.
    if (ReadNumber(rest, number)) return Scenario::Wait(number);
    std::string first = Word(rest);
    if (first != "for") number = NumberOf(first), first = Word(rest);
    if (first == "for") return WaitFor(number > 0 ? number : 10, rest);
  }
  if (word == "expect") {
    if (rest.starts_with("error ")) return ExpectError(rest.substr(6));
    if (const bool no = rest.starts_with("no sent "); no || rest.starts_with("sent ")) {
      // One comparison serves both forms: `sent` fails when nothing is found, `no sent` when
      // something is.
      if (WasSent(rest.substr(no ? 8 : 5)) == no) Fail(Cat("expected ", rest, "; see ", SentLog::Path()));
      return;
    }
    std::string seen;
    if (Lookup::Holds(rest, seen)) return;
    Fail(Cat("expected ", rest, "; ", seen));
  }
  Fail(Cat("'", word, " ", rest, "' is no step"));
}

void Play(const std::string& file, int from) {
  auto text = Files::Read(file);
  if (!text) Fail(Cat("can't read ", file));
  std::vector<std::string> lines = Split(*text, '\n');
  // `from` is an index, 0 for the whole file; messages count lines from 1.
  for (int i = from; i < int(lines.size()); ++i) {
    std::string rest(Trim(lines[size_t(i)]));
    if (rest.empty() || rest[0] == '#') continue;
    currentFile = file, currentLine = i + 1;
    int errors = ErrorCount();
    try {
      Scenario::Do(rest);
    } catch (const std::exception& problem) {
      // A message that already names its place comes from an included file. It passes unchanged,
      // so the innermost line is the one reported.
      if (std::string_view(problem.what()).starts_with("in ")) throw;
      Fail(Cat("in ", file, ":", i + 1, ": ", problem.what()));
    }
    // Errors are counted line by line, so a logged one is pinned to the step that caused it even
    // when that step threw nothing.
    if (ErrorCount() > errors) Fail(Cat("in ", file, ":", i + 1, ": an error was logged, see above"));
  }
}
}  // namespace

// The first step with a word keeps it; a second one is dropped and gives false.
bool Scenario::Add(const std::string& word, Step step) {
  return Added().emplace(word, std::move(step)).second;
}

void Scenario::Do(const std::string& step) {
  ::Do(step);
  FailOn(Inspection::MissingPictures());
}

void Scenario::Frame() {
  // Waits for unpacking in the background, so that what a frame shows doesn't depend on how fast
  // other threads are. The limit ends this wait too, and the check below then fails.
  while (Unpacking::IsAnyRunning() && RealTime::now() < limit)
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  App::Frame(frameSeconds * speed);
  if (Window::WasClosed()) throw Closed();
  if (RealTime::now() > limit) Fail("the time limit is over");
}

void Scenario::Wait(double seconds) {
  // Half a frame is taken off so that rounding can't add one: with a clock that moves 1/60 a
  // frame, 0.05 seconds are 3 frames. Zero seconds run none.
  for (double end = Clock::Real() + seconds - frameSeconds / 2; Clock::Real() < end;) Frame();
}

// The picture is written first, so it is there to look at when a label fails.
void Scenario::Picture(const std::string& name) { Shot(name), FailOn(Inspection::CutLabels()); }

void Scenario::TapAt(float x, float y) { TapOn({x, y}); }

bool Scenario::Play(const std::string& file, const std::string& shots, const std::string& from,
                    const std::function<void()>& start) {
  const auto text = Files::Read(file);
  // An unreadable file gives false without a log entry.
  if (!text) return false;
  shotFolder = shots;
  limit = RealTime::now() + std::chrono::minutes(10);
  size_t comma = std::min(from.find(','), from.size());
  long long now = firstDay.ms;
  if (comma < from.size()) ReadNumber(std::string_view(from).substr(comma + 1), now);
  // Clock, seed and language are set before the game starts, since its start may already use them.
  Clock::SetUtc({now});
  Random::Seed(1);
  Words::SetLanguage(Device::Language());
  try {
    // A scenario that begins with a scene of its own needs no start of the game.
    std::string first;
    for (const std::string& line : Split(*text, '\n'))
      if (first = Trim(line); !first.empty() && first[0] != '#') break;
    // After a restart the game is started in any case, because the new program hasn't shown the
    // scene from the earlier lines.
    if (!from.empty() || !first.starts_with("scene ")) start();
    ::Play(file, IntOf(from.substr(0, comma)));
    // Only at the end is it certain that an announced error stayed away.
    if (int open = OpenExpectedErrors()) Fail(Cat(open, " expected errors did not come"));
    return true;
  } catch (const Closed&) {
    return false;
  } catch (const std::exception& problem) {
    std::string picture = Cat(std::filesystem::path(file).stem().string(), "-failed.png");
    LogError(Cat(problem.what(), " (", picture, " shows it)"));
    // The picture can fail as well, for instance when the folder can't be written. That is logged
    // too and must not hide the first problem.
    try {
      Shot(picture);
    } catch (const std::exception& second) {
      LogError(second.what());
    }
    return false;
  }
}
