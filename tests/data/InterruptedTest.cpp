/*
 * Kills a child process at ever later moments of a step and compares what its preferences file
 * holds with the stores before and after the step. KilledAfter runs one child and reads its file.
 * The test calls it without a kill, then with one at once, then with growing delays until a child
 * gets to its end. Each step has a function that prepares the save and one that is interrupted.
 */
#include <gtest/gtest.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

// Steps that would do harm by half, or twice.
struct Step {
  const char* name;
  void (*prepare)();
  void (*take)();
  friend void PrintTo(const Step& step, std::ostream* out) { *out << step.name; }
};

class Interrupted : public testing::TestWithParam<Step> {
 protected:
  using Store = std::map<std::string, Preferences::Value>;

  const std::string folder = Cat(testing::TempDir(), "interrupted", int(getpid()));
  bool ended = false;  // the last child got to its end

  // What a game keeps that is killed so many microseconds after the step began.
  Store KilledAfter(int microseconds) {
    Files::Remove(folder);
    Files::MakeFolder(folder);
    const std::string file = folder + "/preferences.db";
    // The child works on its own copy of memory and opens the file after the fork, so the file is
    // all that comes back from it.
    const pid_t child = fork();
    if (child == 0) {
      Preferences::Open(file);
      // A fixed time, as any stored time would otherwise differ between runs and spoil the
      // comparison of stores.
      Clock::SetUtc(DateTime::Of(2026, 3, 1));
      GameSetting::IDWorldMap = 1;
      GetParam().prepare();
      // The timer fires once, and its signal ends the process. Zero microseconds set no timer at
      // all, which is how the step runs undisturbed.
      const itimerval alarm{{}, {0, microseconds}};
      setitimer(ITIMER_REAL, &alarm, nullptr);
      GetParam().take();
      // Leaves without returning into the test framework, which the child has copied too. Status 0
      // tells the parent that the step was finished.
      _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    ended = WIFEXITED(status) && WEXITSTATUS(status) == 0;

    Store left;
    Preferences::Open(file);
    for (const std::string& key : Preferences::Keys()) left[key] = Preferences::Get(key);
    Preferences::Close();
    Files::Remove(folder);
    return left;
  }
};

TEST_P(Interrupted, HappensWhollyOrNotAtAll) {
  constexpr int never = 0, atOnce = 1;
  const Store after = KilledAfter(never);
  ASSERT_TRUE(ended);
  const Store before = KilledAfter(atOnce);
  // Equal stores would mean that the step changes nothing or was over before the kill, and the
  // loop would prove nothing.
  ASSERT_NE(before, after);
  // Grows by a third each time: 50, 66, 88, 117. The run at once has left ended false, so the loop
  // can begin.
  for (int delay = 50; delay < 500'000 && !ended; delay += delay / 3) {
    const Store left = KilledAfter(delay);
    EXPECT_TRUE(left == before || left == after) << "killed after " << delay << " microseconds";
  }
}

INSTANTIATE_TEST_SUITE_P(
    , Interrupted,
    testing::Values(Step{"Migration",
                         [] {
                           Preferences::SetText("ThanksVersion", "3.0.5");
                           DataManager::GetDataWorld(1).UnlockState = 40;
                           for (int level = 1; level < 40; ++level)
                             DataManager::SetLevelStage(1, level, 1 + level % 3);
                         },
                         [] { GameSetting::SetNewVersion(); }},
                    Step{"OldSeason",
                         [] {
                           ConnectDB::LoadSeasonPass();
                           DataSeasonPass& pass = DataManager::GetDataModel().dataSeasonPass;
                           // Two months before the child's clock, so that the season is over.
                           pass.SSP_TIME_START = "2026/01/01 00:00:00";
                           pass.SSP_POINT = 10'000;
                           pass.SSP_CLAIMED_OUTTIME = "";
                         },
                         [] { ConnectDB::AutoAddDataRewardSSPOutDate(); }},
                    Step{"Import",
                         [] {
                           // The import must replace the gems and remove the marks together; 8
                           // gems beside old marks would be a half import.
                           DataManager::m_DataCurrency.Gems = 3;
                           for (int level = 1; level < 40; ++level)
                             Preferences::SetText(Cat("KeyDone1_", level), "ok");
                         },
                         [] {
                           DataSyncUtils::SaveData(
                               R"({"cr_i":"{\"pg\":8}","world1_i":"{\"unlock\":9}","achi":{"1":[1,5,0]}})");
                         }}),
    [](const auto& info) { return info.param.name; });
