/*
 * Runs single scenario steps and a whole scenario file, and checks the wording of complaints and
 * what a closed window leaves behind. The steps work on the same saved values that the tests set
 * through Preferences.
 */
#include "engine/app/Scenario.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

namespace {
// The try block spans the whole function, so an exception from either step becomes the returned
// text; an empty text means that both went through.
std::string Complaint(const std::string& step) try {
  Scenario::Do("limit 100");
  Scenario::Do(step);
  return "";
} catch (const std::exception& problem) {
  return problem.what();
}
}  // namespace

TEST(Scenarios, SeeWhetherAKeyIsSaved) {
  EXPECT_EQ(Complaint("expect no saved OpenPiggy"), "");
  EXPECT_EQ(Complaint("expect saved OpenPiggy"), "expected saved OpenPiggy; OpenPiggy was not saved");
  Preferences::SetInt("OpenPiggy", 3);
  EXPECT_EQ(Complaint("expect saved OpenPiggy and saved OpenPiggy == 3"), "");
  EXPECT_EQ(Complaint("expect no saved OpenPiggy"), "expected no saved OpenPiggy; OpenPiggy was 3");
}

TEST(Scenarios, TellThatATableNeedsTheGame) {
  EXPECT_TRUE(Complaint("table Version {}").starts_with("the game has not started"));
}

TEST(Scenarios, EndWithTheirWindow) {
  const std::string folder = Cat(testing::TempDir(), "watched", getpid());
  Files::Write(folder + "/long.txt", "wait 90\nset saved OpenPiggy 5");
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  ASSERT_TRUE(Window::Open("Test", 640, 400, false));
  SDL_Event quit{.type = SDL_QUIT};  // also what SIGTERM becomes
  // Queued before Play starts, so the scenario has to end during its wait of 90 and never reach
  // the line that saves a value.
  SDL_PushEvent(&quit);
  EXPECT_FALSE(Scenario::Play(folder + "/long.txt", folder, "", [] {}));
  EXPECT_EQ(Files::List(folder), std::vector<std::string>{"long.txt"});  // no picture of a failure
  EXPECT_FALSE(Preferences::Has("OpenPiggy"));
  Window::Close();
  Files::Remove(folder);
}
