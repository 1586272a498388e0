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

DataSeasonPass& Marks() { return DataManager::dataModel.dataSeasonPass; }
bool Has(const std::string& mark) { return mark == "OK"; }

std::string Key(std::string_view stage) {
  return Cat(GameSetting::IDWorldMap, "_", GameSetting::Num_Levels, stage);
}
std::string Stage() {
  return ToText((long long)DataManager::GetLevelStage(GameSetting::IDWorldMap, GameSetting::Num_Levels));
}
// All marks of the play are stored under this key.
void SetKey() { DataKey::DataSeasonPassKey::change_key = Key(GameSetting::isPlayLevelExtra ? "4" : Stage()); }

int ByHardness(int normal, int hard, int superHard) {
  return GameSetting::isSuperHard ? superHard : GameSetting::isHardLevel ? hard : normal;
}
int SecondPoints() { return PointSeasonPass::PointGoc + ByHardness(-1, 1, 2); }

void AddPoints(int points) {
  if (GameData::OnGetLevel(1) < GameSetting::LEVEL_UNLOCK_SSP) return;
  PointSeasonPass::PlusPoint(points);
  GameWin::PointSSPWin = points;
}

bool IsSecondOpen() {
  return Has(Marks().SSP_SECOND_PLAYER_LEVEL) && !Has(Marks().SSP_WIN_SECOND) &&
         !Has(Marks().SSP_LOSE_SECOND);
}
}  // namespace

void SeasonPlay::CheckFirlPlayLevel() {
  InteractFirstPlay.clear();  // a play that was left counts no longer
  if (!Marks().IsRunning()) return;
  SetKey();
  DataSeasonPass& marks = Marks();
  if (!Has(marks.SSP_FIRST_PLAY_LEVEL)) {
    marks.SSP_FIRST_PLAY_LEVEL = "OK";
    InteractFirstPlay = kFirstPlay;
  } else if (Has(marks.SSP_LOSE_FIRST) || !Has(marks.SSP_WIN_FIRST)) {
    marks.SSP_SECOND_PLAYER_LEVEL = "OK";
  }
}

void SeasonPlay::MarkWin() {
  SetKey();
  if (!Marks().IsRunning()) return;
  DataSeasonPass& marks = Marks();
  if (InteractFirstPlay == kFirstPlay) {
    InteractFirstPlay.clear();
    marks.SSP_WIN_FIRST = "OK";
    UserinteractWinlose = kWinFirst;
    GameSetting::KeyLevelLastFirstWin = Key(Stage());
    if (!Has(marks.SSP_SECOND_PLAYER_LEVEL) && !Has(marks.SSP_WIN_SECOND))
      AddPoints(GameSetting::PointPlusTag);
  }
  if (IsSecondOpen()) {
    marks.SSP_WIN_SECOND = "OK";
    AddPoints(SecondPoints());
    UserinteractWinlose = "ResultWinSecond";
  }
}

void SeasonPlay::MarkLoss() {
  if (!Marks().IsRunning()) return;
  if (InteractFirstPlay == kFirstPlay) {
    InteractFirstPlay.clear();
    Marks().SSP_LOSE_FIRST = "OK";
    UserinteractWinlose = "ResultLoseFirst";
  } else if (IsSecondOpen()) {
    Marks().SSP_LOSE_SECOND = "OK";
    UserinteractWinlose = "ResultLoseSecond";
  } else {
    UserinteractWinlose = "ResultLoseDefault";
  }
}

void SeasonPlay::SetKeySeasonPass() {
  SetKey();
  InteractFirstPlay.clear();
  DataSeasonPass& marks = Marks();
  if (Has(marks.SSP_FIRST_PLAY_LEVEL) && !Has(marks.SSP_WIN_FIRST) && !Has(marks.SSP_LOSE_FIRST)) {
    marks.SSP_LOSE_FIRST = "OK";
    UserinteractWinlose = "ResultLoseFirst";
  }
  if (IsSecondOpen()) {
    marks.SSP_LOSE_SECOND = "OK";
    UserinteractWinlose = "ResultLoseSecond";
  }
}

SSP_Level_Type SeasonPlay::GetTyleLevelSSP() {
  SetKey();
  const DataSeasonPass& marks = Marks();
  if (!Has(marks.SSP_FIRST_PLAY_LEVEL)) return SSP_Level_Type::NONE;
  if (!Has(marks.SSP_LOSE_FIRST))
    return Has(marks.SSP_SECOND_PLAYER_LEVEL) ? SSP_Level_Type::NONE : SSP_Level_Type::FIRST;
  return IsSecondOpen() ? SSP_Level_Type::SECOND : SSP_Level_Type::NONE;
}

bool SeasonPlay::CheckResultX3() {
  return UserinteractWinlose == kWinFirst && !ConnectDB::LasGiftSSPData.empty() &&
         PointSeasonPass::GetCurrentLevel() >= ConnectDB::LasGiftSSPData[0].levelx3Point;
}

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

std::pair<bool, int> SeasonPlay::CheckLevelPoint() {
  const SSP_Level_Type type = GetTyleLevelSSP();
  if (type == SSP_Level_Type::NONE) return {false, 0};
  const bool triple = type == SSP_Level_Type::FIRST && CheckResultX3();
  return {true, triple ? GetPointX3SSP() : GetPointNonX3SSP()};
}
