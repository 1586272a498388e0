/*
 * Puts the game into a decorated place: progress and tutorials come first, then the bundle and the
 * scene, and last the built missions, because the controller that records them is taken from the
 * scene once it has run for twenty frames.
 */
#include "tests/play/Decorate.h"

#include "engine/app/Scenario.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/decoration/DecorateController.h"
#include "game/decoration/MissionController.h"
#include "tests/play/Bundles.h"
#include "tests/play/Map.h"
#include "tests/play/Taught.h"

void EnterPlace(int place, int built, int look) {
  // Progress is raised but not lowered here, as SetProgress rewrites stars and keys.
  if (GameData::OnGetLevel(1) < GameSetting::LEVEL_UNLOCK_DECORATE)
    SetProgress(1, GameSetting::LEVEL_UNLOCK_DECORATE);
  GameSetting::SetTutorial("TUTORIAL_DECORATE", 1);
  Teach();
  InstallBundle(Cat("decorate", place));
  Scenes::ShowNow(Cat("Decorate", place));
  for (int frame = 0; frame < 20; ++frame) Stage::Frame(0.1);

  DecorateController& controller = *DecorateController::Instance;
  for (int id = 1; id <= built; ++id) {
    ProcessMission& mission = MissionController::ProgressOf(id);
    // The exchange yields the old flag, so a mission that was already built does not add to the
    // progress twice.
    if (!std::exchange(mission.Builted, true)) controller.PlusProcessMSB();
    mission.Owned(look) = true;
    controller.ChangeDataDecorateItem(id, look, true);
    controller.ParseProcessToJson(MissionController::processMissions);
  }
  controller.UpdateItemDecorate();
}

// decorate 2 19 3: the garden, with its first 19 missions built in look 3.
static const bool added = Scenario::Add("decorate", [](const std::string& rest) {
  std::vector<std::string> numbers = Split(rest, ' ');
  // Padding keeps the indexes below valid when fewer numbers are given.
  numbers.resize(3);
  EnterPlace(IntOf(numbers[0], 1), IntOf(numbers[1]), IntOf(numbers[2], 1));
  Scenario::Frame();
});
