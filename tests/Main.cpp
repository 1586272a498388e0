#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/draw/Writing.h"
#include "engine/storage/Preferences.h"
#include "game/core/PlayerPrefKey.h"

// A logged error is a failure unless the test expected it, and so is an expected one that did not come.
struct ErrorsAreFailures : testing::EmptyTestEventListener {
  void OnTestEnd(const testing::TestInfo&) override {
    EXPECT_EQ(ErrorCount(), 0);
    EXPECT_EQ(OpenExpectedErrors(), 0);
  }
};

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  TextStyles::Load();  // templates name their colours
  Preferences::onNewKey = PlayerPrefKey::Check;
  testing::UnitTest::GetInstance()->listeners().Append(new ErrorsAreFailures);
  // What a test downloads never lands among the files of somebody who plays on this machine.
  const std::string data = testing::TempDir() + "zestoria-tests-" + std::to_string(getpid());
  setenv("XDG_DATA_HOME", data.c_str(), true);
  const int result = RUN_ALL_TESTS();
  std::filesystem::remove_all(data);
  return result;
}
