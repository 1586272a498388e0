/*
 * Loads the table of tutorials, records which ones are done and starts those that a level still
 * needs. A key counts as done as soon as its stored state is not 0, and setting a state also
 * reports the key to tracking.
 */
#include "game/core/TutorialProgress.h"

#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/tutorial/BaseTutorial.h"
#include "game/tutorial/MoreTutorialBase.h"

std::vector<StepTut> SharedCaches::Tutorial;

bool TutorialProgress::HasTutorial(const std::string& key) { return DataManager::GetTutorial(key) != 0; }

void TutorialProgress::SetTutorial(const std::string& key, int state) {
  DataManager::SetTutorial(key, state);
  MyFirebaseTracking::CompleteTutorial(key);
}

void TutorialProgress::LoadJsonTutorials() {
  SharedCaches::Tutorial = ConnectDB::Load<std::vector<StepTut>>("Tutorials");
}

void TutorialProgress::LoadTutorials() {
  if (BaseTutorial::FindRow() >= 0 && !HasTutorial(BaseTutorial::Flag()))
    UIGameplayManager::Instance->ObjectTut->Add<BaseTutorial>().InitStep();
  const std::string rule = MoreTutorialBase::FlagOf(TypeMoreTutorial::TutorialCondition);
  // Does not depend on the check above, so one level can start both. An empty flag starts nothing.
  if (!rule.empty() && !HasTutorial(rule)) MoreTutorialBase::Start(TypeMoreTutorial::TutorialCondition);
}
