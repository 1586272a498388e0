/*
 * Decides at the start of a level which tutorials to add to `ObjectTut`, and keeps the record of
 * those already done. LoadJsonTutorials has to run before LoadTutorials, which searches the cached
 * table for the level.
 */
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/tutorial/BaseTutorial.h"
#include "game/tutorial/MoreTutorialBase.h"

COMPONENT(BaseTutorial, Component);
COMPONENT(MoreTutorialBase, Component);

std::vector<StepTut> SharedCaches::Tutorial;

bool DailyTasks::HasTutorial(const std::string& key) { return DataManager::GetTutorial(key) != 0; }

void DailyTasks::SetTutorial(const std::string& key, int state) {
  DataManager::SetTutorial(key, state);
  MyFirebaseTracking::CompleteTutorial(key);
}

void DailyTasks::LoadJsonTutorials() {
  SharedCaches::Tutorial = ConnectDB::Load<std::vector<StepTut>>("Tutorials");
}

void DailyTasks::LoadTutorials() {
  const int world = RunState::IDWorldMap, level = RunState::Num_Levels;
  Object& host = *UIGameplayManager::Instance->ObjectTut;

  // The table counts the levels of world 2 on from 90.
  const int number = world == 1 && level < 90 ? level : world == 2 ? level + 90 : 0;
  // World 2, level 3 is searched as 93, but its flag uses the plain numbers: Tutorial23. A number
  // of 0 means no tutorial; other worlds get it, and so does world 1 from level 90 on, where its
  // numbers would meet those of world 2.
  if (number && std::ranges::count(SharedCaches::Tutorial, number, &StepTut::Level) &&
      !HasTutorial(Cat("Tutorial", world, level)))
    host.Add<BaseTutorial>().InitStep();

  constexpr const char* conditions[] = {"", "tut_notrash", "tut_noburn", "tut_nocusleave"};
  const int condition = LevelState::Condition_Level;
  // The range check also guards the array; entry 0 only fills the place, so that a condition is
  // its own index.
  if (condition >= 1 && condition <= 3 && !HasTutorial(conditions[condition]))
    host.Add<MoreTutorialBase>().InitStep(TypeMoreTutorial::TutorialCondition);
}
