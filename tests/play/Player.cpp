#include "tests/play/Player.h"

#include <algorithm>

#include "engine/app/Lookup.h"
#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "game/kitchen/KitchenView.h"
#include "game/level/GameManage.h"
#include "game/tutorial/TutorialManage.h"
#include "tests/play/Follow.h"

namespace {
constexpr double kGlance = 0.1;  // seconds between two looks at a kitchen in which nothing is to be done
constexpr int kNoTrash = 1, kNoBurn = 2;  // the level's condition

bool HasCome(double time) { return Clock::Now() > time - 0.001; }
}  // namespace

bool Player::Play(float seconds, const std::function<bool()>& enough) {
  KitchenView view;
  const Worktop& top = view.Look();
  Chef chef(top);
  chef.throwsAway = GameSetting::Condition_Level != kNoTrash;
  chef.cooksAhead = GameSetting::Condition_Level != kNoBurn;

  const double end = Clock::Now() + seconds;
  double next = Clock::Now();
  std::optional<Move> move;
  int taps = 0;  // that it still takes
  while (!GameManage::Instance->_endGame) {
    if (Clock::Now() > end) return false;
    if (TutorialManage::IsRunning()) {
      FollowHand();
      taps = 0, move.reset();
    } else if (HasCome(next)) {
      // It was due since the last frame. Slow frames must not make people slower.
      const double due = std::max(next, Clock::Now() - Clock::Delta());
      if (move) {
        const int before = GameSetting::Current_Dishes;
        const Vec2 point = Screen::Bounds(KitchenView::AreaOf(view.TargetOf(*move))).Center();
        Scenario::TapAt(point.x, point.y);
        if (top.Offered(*move) && GameSetting::Current_Dishes > before) served.insert(top.Offered(*move));
      }
      double pause = kTap;
      if (--taps <= 0) {
        view.Look();
        move = GameSetting::isStartGame ? chef.Next(KitchenView::Wanted()) : std::nullopt;
        if (move && !serves && top.Offered(*move)) move.reset();
        taps = move ? move->CountTaps() : 0;
        pause = move ? person.Decide(*move, top) : kGlance;
      }
      next = due + pause;
    } else {
      Scenario::Frame();
    }
    if (enough && enough()) return true;
  }
  return true;
}

// play: until the level has its result. Also: play 20, for so many seconds; play until Popup.
static const bool added = Scenario::Add("play", [](const std::string& rest) {
  constexpr float longest = 300;
  if (double seconds; ReadNumber(rest, seconds)) return void(Player().Play(float(seconds)));
  std::string seen;
  std::function<bool()> enough;
  if (rest.starts_with("until ")) enough = [&] { return Lookup::Holds(rest.substr(6), seen); };
  if (!Player().Play(longest, enough)) throw std::runtime_error(Cat("played for ", longest, " s; ", seen));
  if (!rest.empty() && !enough()) throw std::runtime_error(Cat("the level is over; ", seen));
});
