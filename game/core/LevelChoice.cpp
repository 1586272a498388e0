/*
 * Turns a world, level and star into what is played. Terms only looks the goal up, while Begin
 * writes the shared run state and loads the tables that belong to it.
 */
#include "game/core/LevelChoice.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/core/RunState.h"
#include "game/data/Common.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

LevelChoice LevelChoice::Next(int world, int level) {
  // Stage 0 leads to star 1; stage 3 would lead to 4 and is held at 3.
  return {world, level, std::min(DataManager::GetLevelStage(world, level) + 1, 3)};
}

LevelChoice LevelChoice::Played() {
  return {RunState::IDWorldMap, RunState::Num_Levels, LevelProgress::GetTier(), RunState::IsBonusLevel};
}

TableGameplay LevelChoice::Terms() const {
  // Restaurant 2 with rank 3 reads "GamePlay23". A level that is not listed gets default terms.
  const auto levels = ConnectDB::Load<std::map<int, TableGameplay>>(Cat("GamePlay", Restaurant(), rank));
  const auto found = levels.find(level);
  return found == levels.end() ? TableGameplay() : found->second;
}

void LevelChoice::Begin() const {
  const int restaurant = RunState::IDRestaurant = Restaurant();
  RunState::IDWorldMap = world;
  RunState::Num_Levels = level;
  RunState::Tier_Level = rank;
  RunState::isPlayLevelExtra = IsExtraJob();
  RunState::IsBonusLevel = isBonus;
  RunState::wasInterrupted = false;
  ConnectDB::LoadUnlockFood(restaurant);
  ConnectDB::LoadInfoGameplay(level, rank);
  ConnectDB::LoadCusNum(Cat("Cus_Order", restaurant, rank), level);
  Common::LoadFoodPrice(restaurant);
}
