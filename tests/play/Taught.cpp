/*
 * Sets the save's tutorial flags so that scenarios can start as if the player had seen the
 * tutorials. Teach marks them all up to the level reached, except those in spared, which
 * `untaught` fills and which outlast later calls. The last two steps replace downloaded tables,
 * `listed` by way of `table`.
 */
#include "tests/play/Taught.h"

#include <set>

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/tutorial/BaseTutorial.h"
#include "game/tutorial/MoreTutorialBase.h"

namespace {
std::set<std::string> spared;

void Mark(const std::string& flag) {
  if (!spared.contains(flag) && !GameSetting::HasTutorial(flag)) DataManager::SetTutorial(flag, 1);
}
}  // namespace

void Teach(int reached) {
  SaveTransaction together;
  Preferences::SetInt("FirstInteraction", 1);
  // Skipping these in Mark is not enough: a flag that is already set has to be cleared again.
  for (const std::string& flag : spared)
    if (GameSetting::HasTutorial(flag)) DataManager::SetTutorial(flag, 0);
  for (int type = 1; type <= int(TypeMoreTutorial::TutorialBoot26); ++type) {
    const std::string flag = MoreTutorialBase::FlagOf(TypeMoreTutorial(type));
    // TUTORIAL_BOOST_7 would give "7", and so the member lvUnlockBoost_7. A booster that unlocks
    // above the level reached stays unmarked; flags without this prefix are marked at any level.
    const std::string booster = flag.starts_with("TUTORIAL_BOOST_") ? flag.substr(flag.rfind('_') + 1) : "";
    if (!flag.empty() && (booster.empty() || GameSetting::Member<int>("lvUnlockBoost_" + booster) <= reached))
      Mark(flag);
  }
  for (const char* flag : {"TUTORIAL_DECORATE_BUILD", "TUTORIAL_DECORATE_MAP", "TUTORIAL_REPLAY",
                           "tut_noburn", "tut_nocusleave", "tut_notrash"})
    Mark(flag);
  for (const StepTut& step : ConnectDB::Load<std::vector<StepTut>>("Tutorials")) {
    // Steps count levels through both restaurants, flags within one. If the first had 40 levels,
    // step 43 would be level 3 of the second: Tutorial23.
    const bool second = step.Level > LevelCount(1);
    Mark(Cat("Tutorial", second ? 2 : 1, step.Level - (second ? LevelCount(1) : 0)));
  }
}

static const bool added = Scenario::Add("taught", [](const std::string&) { Teach(); });

// untaught Tutorial_burn TUTORIAL_TIPS: these are still to come, also after each `taught`, `map` and `level`.
static const bool spares = Scenario::Add("untaught", [](const std::string& rest) {
  GameSetting::LoadJsonTutorials();
  for (const std::string& flag : Split(rest, ' ')) {
    spared.insert(flag);
    DataManager::SetTutorial(flag, 0);
  }
});

// table Version {"ID":1}: as if the game had downloaded this table, which holds from its next start on.
static const bool table = Scenario::Add("table", [](const std::string& rest) {
  const std::string start = "VersionDB" + Device::version;  // stored by the game's first start
  // Runs frames until the first start has stored its key, and gives up after 30 seconds.
  for (const double end = Clock::Real() + 30; !Preferences::Has(start); Scenario::Frame())
    if (Clock::Real() > end)
      throw std::runtime_error("the game has not started: a scenario with tables begins without `scene`");
  // Only the first blank separates, so the JSON may hold more of them.
  const size_t blank = rest.find(' ');
  Files::Write(Cat(Files::Data(), "/Database/", rest.substr(0, blank), ".json"), rest.substr(blank + 1));
});

// From the next start on this is a tester's device.
static const bool listed = Scenario::Add("listed", [](const std::string&) {
  Scenario::Do(Cat("table TestButton {\"", Device::Id(), "\":{\"State\":1}}"));
});
