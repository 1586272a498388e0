#pragma once
// Plays a text file in the real game, one step a line:
//
//   scene Kitchen         shows a scene at once
//   set Player.coins 30   also: set saved NamePlayer Ana
//   call Shop.Open(3)
//   tap Button            also: tap "Play", tap Door[number=2], tap 3 of Star, tap 100 200 (canvas units).
//                         Two within 0.3 s in one place are a double click
//   press X, release, hold X 1, drag X to Y, drag X by 0 -200, wheel X -3, type words, key Return
//   wait 1.5              seconds of the game
//   wait for Popup        at most 10 seconds, or: wait 30 for Player.coins > 100
//   expect no Popup       also: expect "Play" and Player.coins == 30, expect error part of its text
//   expect sent NAME      of the log of what was sent; also: expect no sent NAME with part of its values
//   shot NAME.png         fails when a label is cut off, does not fit its box or has shrunk too
//                         far; `draw` only draws
//   random 20             so many seconds of random taps: see Monkey.h
//   later 90 minutes      also seconds, hours, days; date 2026/12/31 23:59:00
//   clock 2027/12/31 23:59:00    somebody turns the clock: no time passes
//   offline, online, restart, pause, resume, unfocus, focus, seed 5, speed 2, limit 900 (real seconds),
//   include FILE
//
// A logged error fails a scenario, and so does a missing word or picture. tests/play adds the game's steps.
// LANG=de_DE plays it in German.
#include <functional>
#include <string>
#include <string_view>

class Scenario {
 public:
  // True when all went as expected. The first failure is logged with file, line, and what was there. `from`
  // is empty or what this class gave the program that it started again; `start` starts the game where the
  // scenario shows no scene of its own.
  static bool Play(const std::string& file, const std::string& shots, const std::string& from,
                   const std::function<void()>& start);

  // A further step of the game's own. Throws when it fails; calls Frame to let time pass.
  using Step = std::function<void(const std::string& rest)>;
  static bool Add(const std::string& word, Step step);
  static void Do(const std::string& step);  // as a line of the file
  static void Frame();                      // 1/60 s of the game; throws when the limit on real time is over
  static void Wait(double seconds);

  static void TapAt(float x, float y);           // screen pixels
  static void Picture(const std::string& name);  // as the step `shot`
};
