#pragma once
// The state of the running game that all features share, and the rules that they ask about it. It is one name
// for parts that stand in headers of their own; include those where a few members are enough. Nothing here is
// saved, but for the members of type Preference.
#include "game/core/Bundles.h"
#include "game/core/DailyTasks.h"
#include "game/core/Dates.h"
#include "game/core/LevelActions.h"
#include "game/core/LevelBoosters.h"
#include "game/core/LevelProgress.h"
#include "game/core/LevelState.h"
#include "game/core/PlatformCalls.h"
#include "game/core/PlayerProfile.h"
#include "game/core/RunState.h"
#include "game/core/SharedCaches.h"
#include "game/core/Tuning.h"
#include "game/core/TutorialProgress.h"
#include "game/core/UpgradeLevels.h"

// Scenarios, bindings and tables reach by name what the parts list.
template <class... Parts>
struct PartsOfGameSetting : Parts... {
  template <class Visitor>
  static void VisitFields(Visitor&& visit) {
    (Parts::VisitFields(visit), ...);
  }
};

struct GameSetting : PartsOfGameSetting<RunState, LevelState, Tuning, SharedCaches, UpgradeLevels, Dates,
                                        LevelProgress, Bundles, DailyTasks, TutorialProgress, LevelBoosters,
                                        PlayerProfile, LevelActions, PlatformCalls> {
  // For members that differ in a number: Member<int>(Cat("lvUnlockBoost_", 3)). Throws when there is none.
  template <class T>
  static T& Member(std::string_view name) {
    return *static_cast<T*>(Find(name, TypeOf<T>()));
  }

 private:
  static void* Find(std::string_view name, const ValueType& type);
};
