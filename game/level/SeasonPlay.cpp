/*
 * Keeps account, for the season pass, of how the first and the second play of a level went, and
 * works out the points for them. CheckFirlPlayLevel opens a play, and MarkWin, MarkLoss or
 * SetKeySeasonPass closes it. InteractFirstPlay links the two steps: only while it holds the key
 * of a first play does a result count as the first one. The getters read the same marks to tell
 * which play is on and what it is worth.
 */
#include "game/level/SeasonPlay.h"

#include "engine/base/Log.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/levelflow/GameWin.h"

namespace {
constexpr auto kFirstPlay = "SetKeyPlayFirstLevel", kWinFirst = "ResultWinFirst";

DataSeasonPass& Pass() { return DataManager::dataModel.dataSeasonPass; }
int Stage() { return DataManager::GetLevelStage(GameSetting::IDWorldMap, GameSetting::Num_Levels); }
DataSeasonPass::Plays Plays() {
  return Pass().Of(GameSetting::IDWorldMap, GameSetting::Num_Levels,
                   GameSetting::isPlayLevelExtra ? DataSeasonPass::extraStage : Stage());
}

int ByHardness(int normal, int hard, int superHard) {
  // A level that is marked both hard and super hard counts as super hard.
  return GameSetting::isSuperHard ? superHard : GameSetting::isHardLevel ? hard : normal;
}
// With a PointGoc of 10 a second win brings 9, 11 or 12 points.
int SecondPoints() { return PointSeasonPass::PointGoc + ByHardness(-1, 1, 2); }

void AddPoints(int points) {
  // Below the unlock level nothing is added, and PointSSPWin keeps its former value.
  if (GameData::OnGetLevel(1) < GameSetting::LEVEL_UNLOCK_SSP) return;
  PointSeasonPass::PlusPoint(points);
  GameWin::PointSSPWin = points;
}

bool IsSecondOpen(const DataSeasonPass::Plays& plays) {
  return plays.second && !plays.secondWin && !plays.secondLoss;
}
}  // namespace

void SeasonPlay::CheckFirlPlayLevel() {
  InteractFirstPlay.clear();  // a play that was left counts no longer
  if (!Pass().IsRunning()) return;
  DataSeasonPass::Plays plays = Plays();
  if (!plays.first) {
    plays.first = true;
    InteractFirstPlay = kFirstPlay;
  } else if (plays.firstLoss || !plays.firstWin) {
    plays.second = true;
  }
}

void SeasonPlay::MarkWin() {
  if (!Pass().IsRunning()) return;
  DataSeasonPass::Plays plays = Plays();
  if (InteractFirstPlay == kFirstPlay) {
    InteractFirstPlay.clear();
    plays.firstWin = true;
    UserinteractWinlose = kWinFirst;
    // The stage follows the level without a separator: world 1, level 12, stage 2 gives "1_122".
    GameSetting::KeyLevelLastFirstWin = Cat(GameSetting::IDWorldMap, "_", GameSetting::Num_Levels, Stage());
    if (!plays.second && !plays.secondWin) AddPoints(GameSetting::PointPlusTag);
  }
  if (IsSecondOpen(plays)) {
    plays.secondWin = true;
    AddPoints(SecondPoints());
    UserinteractWinlose = "ResultWinSecond";
  }
}

void SeasonPlay::MarkLoss() {
  if (!Pass().IsRunning()) return;
  DataSeasonPass::Plays plays = Plays();
  if (InteractFirstPlay == kFirstPlay) {
    InteractFirstPlay.clear();
    plays.firstLoss = true;
    UserinteractWinlose = "ResultLoseFirst";
  } else if (IsSecondOpen(plays)) {
    plays.secondLoss = true;
    UserinteractWinlose = "ResultLoseSecond";
  } else {
    UserinteractWinlose = "ResultLoseDefault";
  }
}

// Closes as lost whatever is still open. Both checks may apply in one call, and then the text of
// the second play stays. With the marker cleared, a later result cannot count as a first play.
void SeasonPlay::SetKeySeasonPass() {
  InteractFirstPlay.clear();
  DataSeasonPass::Plays plays = Plays();
  if (plays.first && !plays.firstWin && !plays.firstLoss) {
    plays.firstLoss = true;
    UserinteractWinlose = "ResultLoseFirst";
  }
  if (IsSecondOpen(plays)) {
    plays.secondLoss = true;
    UserinteractWinlose = "ResultLoseSecond";
  }
}

SSP_Level_Type SeasonPlay::GetTyleLevelSSP() {
  const DataSeasonPass::Plays plays = Plays();
  if (!plays.first) return SSP_Level_Type::NONE;
  // A first play that was won still counts as FIRST, so its points can be asked for after the win.
  if (!plays.firstLoss) return plays.second ? SSP_Level_Type::NONE : SSP_Level_Type::FIRST;
  return IsSecondOpen(plays) ? SSP_Level_Type::SECOND : SSP_Level_Type::NONE;
}

bool SeasonPlay::CheckResultX3() {
  // The list is checked for being empty before its first entry is read.
  return UserinteractWinlose == kWinFirst && !ConnectDB::LasGiftSSPData.empty() &&
         PointSeasonPass::GetCurrentLevel() >= ConnectDB::LasGiftSSPData[0].levelx3Point;
}

// With a PointGoc of 10 this gives 30, 32 or 33: the extra for a hard level is not tripled.
int SeasonPlay::GetPointX3SSP() { return 3 * PointSeasonPass::PointGoc + ByHardness(0, 2, 3); }

int SeasonPlay::GetPointNonX3SSP() {
  switch (GetTyleLevelSSP()) {
    case SSP_Level_Type::FIRST:
      return PointSeasonPass::PointGoc + ByHardness(0, 2, 3);
    case SSP_Level_Type::SECOND:
      return SecondPoints();
    case SSP_Level_Type::NONE:
      break;
  }
  return 0;
}

// The first value tells whether the level brings points at all. Only a first win can be tripled:
// with a PointGoc of 10 a hard level then gives 32 in place of 12.
std::pair<bool, int> SeasonPlay::CheckLevelPoint() {
  const SSP_Level_Type type = GetTyleLevelSSP();
  if (type == SSP_Level_Type::NONE) return {false, 0};
  const bool triple = type == SSP_Level_Type::FIRST && CheckResultX3();
  return {true, triple ? GetPointX3SSP() : GetPointNonX3SSP()};
}
