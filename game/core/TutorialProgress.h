#pragma once
// Which tutorials were played, and those of levels. Part of GameSetting; defined in
// game/tutorial/TutorialProgress.cpp.
#include <string>

#include "engine/base/Fields.h"

struct TutorialProgress {
  static bool HasTutorial(const std::string& key);  // it was played
  static void SetTutorial(const std::string& key, int state);
  static void LoadJsonTutorials();
  static void LoadTutorials();  // starts what the level has to teach

  FIELDS(TutorialProgress, HasTutorial, SetTutorial, LoadJsonTutorials, LoadTutorials)
};
