#include "tests/play/Taught.h"

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/tutorial/BaseTutorial.h"

void Teach() {
  constexpr std::string_view features =
      "TUTORIAL_ASKHEART TUTORIAL_COLLECT_KEY TUTORIAL_DAILYTASK TUTORIAL_DAILY_GIFT TUTORIAL_DECORATE "
      "TUTORIAL_DECORATE_BUILD TUTORIAL_DECORATE_MAP TUTORIAL_HEART TUTORIAL_LEVEL11 TUTORIAL_MAX_COMBO "
      "TUTORIAL_NEW_COIN TUTORIAL_NEXT_LEVEL TUTORIAL_REPLAY TUTORIAL_SOCIAL TUTORIAL_SSP TUTORIAL_TIPS "
      "TUTORIAL_UPGRADE Tutorial_burn Tutorial_need_cus Tutorial_need_sc Tutorial_need_time tut_burn "
      "tut_heart "
      "tut_noburn tut_nocusleave tut_notrash";
  SaveTransaction together;
  Preferences::SetInt("FirstInteraction", 1);
  for (const std::string& feature : Split(features, ' ')) DataManager::SetTutorial(feature, 1);
  for (int booster : {1, 3, 4, 5, 6, 10, 11, 26})
    DataManager::SetTutorial(Cat("TUTORIAL_BOOST_", booster), 1);
  for (const StepTut& step : ConnectDB::Load<std::vector<StepTut>>("Tutorials")) {
    const bool second = step.Level > LevelCount(1);
    DataManager::SetTutorial(Cat("Tutorial", second ? 2 : 1, step.Level - (second ? LevelCount(1) : 0)), 1);
  }
}

static const bool added = Scenario::Add("taught", [](const std::string&) { Teach(); });

// From the next start on this is a tester's device, by a table that it has downloaded.
static const bool listed = Scenario::Add("listed", [](const std::string&) {
  while (!Preferences::Has("VersionDB" + Device::version)) Scenario::Frame();
  Files::Write(Files::Data() + "/Database/TestButton.json", Cat("{\"", Device::Id(), "\":{\"State\":1}}"));
});
