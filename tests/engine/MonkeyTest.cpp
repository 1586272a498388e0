/*
 * Lets a Monkey tap around on a small screen and checks when it complains of a dead end. The
 * fixture has an opener, a popup over it and a close button inside the popup; each test takes away
 * or adds a way out, then plays some seconds. Play reports through an exception, which Complaint
 * turns into text, empty if all went well.
 */
#include "engine/app/Monkey.h"

#include <gtest/gtest.h>

#include "engine/app/Scenario.h"
#include "engine/controls/Button.h"
#include "engine/controls/Taps.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Stage.h"
#include "engine/time/Clock.h"

// A button that opens a popup, which covers the screen and has a way out.
class MonkeyTest : public testing::Test {
 protected:
  Object& canvas = Object::Create("Canvas");
  Button& opener = Make("Opener", canvas, {0, 0});
  Button& popup = Make("Popup", canvas, {0, 0});
  Button& close = Make("Close", popup.object(), {300, 200});
  Monkey monkey;

  void SetUp() override {
    Screen::SetSize(1334, 750);
    canvas.Add<Canvas>();
    Stage::input = Taps::Step;
    // A fixed seed makes the taps the same in each run, so a failure can be repeated.
    Random::Seed(1);
    Scenario::Do("limit 100");
    popup.object().SetSize({1334, 750});
    popup.object().SetActive(false);
    opener.onClick.Add([this] { popup.object().SetActive(true); });
    close.onClick.Add([this] { popup.object().SetActive(false); });
  }

  static Button& Make(std::string_view name, Object& parent, Vec2 pos) {
    Object& object = Object::Create(name, &parent);
    object.pos = pos;
    object.SetSize({80, 80});
    return object.Add<Button>();
  }
  // Something in the popup that answers taps and leads nowhere.
  void AddToy() {
    Button& toy = Make("Toy", popup.object(), {-300, 0});
    // toy is itself a reference, so the handler keeps referring to the button after AddToy has
    // returned.
    toy.onClick.Add([&toy] { toy.object().pos.y = Random::Range(-300.f, 300.f); });
  }
  std::string Complaint(double seconds) try {
    monkey.Play(seconds);
    return "";
  } catch (const std::exception& problem) {
    return problem.what();
  }
};

TEST_F(MonkeyTest, APopupThatClosesIsNoDeadEnd) {
  AddToy();
  monkey.Reach(100, "free Opener");
  // Six times as long as the goal allows, so finding the opener once is not enough to prove much;
  // the popup has to keep closing.
  EXPECT_EQ(Complaint(600), "");
}

TEST_F(MonkeyTest, AScreenThatStandsStillIsADeadEnd) {
  // The popup still opens but no longer closes, and without a toy no tap changes the screen.
  close.onClick.Clear();
  EXPECT_EQ(Complaint(100), "a dead end: for a minute no tap has changed anything");
}

// Also when the time is over before the goal's.
TEST_F(MonkeyTest, ALivelyPopupWithoutAWayOutIsADeadEnd) {
  AddToy();
  // Shrunk to nothing, the button is still active but offers no area to tap, while the toy keeps
  // the screen changing.
  close.object().scale = {};
  monkey.Reach(100, "free Opener");
  EXPECT_EQ(Complaint(40), "a dead end: in 100 s nothing led to free Opener");
}

TEST_F(MonkeyTest, WhileAGoalIsOverdueOnlyStepsWithAConditionHelp) {
  AddToy();
  close.object().scale = {};
  popup.object().SetActive(true);
  monkey.Reach(100, "free Opener");
  Scenario::Wait(30);
  // The empty condition makes this a step that may come at any time, so it does not count as a way
  // out.
  monkey.Sometimes(0, "", "set Close.scale 1 1");
  EXPECT_NE(Complaint(1), "");

  Monkey helped;
  helped.Reach(100, "free Opener");
  Scenario::Wait(30);
  // The same command now depends on the toy being free, which it is while the popup is open.
  helped.Sometimes(0, "free Toy", "set Close.scale 1 1");
  EXPECT_NO_THROW(helped.Play(1));
}
