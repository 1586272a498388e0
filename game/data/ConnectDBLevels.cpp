// Levels and upgrades.
#include "engine/base/Text.h"
#include "game/core/GameData.h"
#include "game/core/LevelState.h"
#include "game/core/RunState.h"
#include "game/core/Tuning.h"
#include "game/core/UpgradeLevels.h"
#include "game/data/Common.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

// Turns the level and upgrade tables into the settings that a level plays with. Load reads a table
// by name, and CopyColumns copies a row into members, each pair naming the member first and the
// column second. Upgrade tables are held for one restaurant at a time and read through the local
// Upgrade. That lookup and LoadInfoGameplay follow RunState::IDRestaurant, so it has to be set
// before they run.
std::map<int, InfoCustomer> LevelState::_infoCusLevel;

void ConnectDB::LoadInfoGameplay(int idLevels, int tier) {
  _tableGameplay = Load<std::map<int, TableGameplay>>(Cat("GamePlay", RunState::IDRestaurant, tier));
  SetDataGameplay(_tableGameplay, idLevels);
}

void ConnectDB::SetDataGameplay(const std::map<int, TableGameplay>& tableGameplay, int idLevels) {
  // A level without a row leaves the copied settings and both hard flags as they were.
  if (auto level = tableGameplay.find(idLevels); level != tableGameplay.end()) {
    const TableGameplay& row = level->second;
    CopyColumns("GameSetting", row,
                "Mode_Level=Mode Type_Level=Type Condition_Level=Codition CUS_NUM=CusNum CacheTarget=CusNum "
                "GOAL=Goal TIME_CUS=TimeWait TimeCreateCustomer=TimeInit Time_Combo=TimeCombo "
                "extraTime=ExtraTime Bonus3Star=RewardGem RewardHardLevel=GemRewardHard "
                "Recommend_Boost=Boost");
    LevelState::isSuperHard = row.IsSuperHard();
    LevelState::isHardLevel = row.IsHard();
  }
  CalcExtraTime();
}
void ConnectDB::CalcExtraTime() { LevelState::calExtraTime = LevelState::extraTime; }

void ConnectDB::LoadCusNum(std::string_view table, int idLevel) {
  auto orders = Load<std::map<int, std::vector<TableCusOrder>>>(table, Cat(idLevel));
  LevelState::_infoCusLevel.clear();
  // Customers get the keys 0, 1, 2 in row order, as the size is read before the new entry goes in;
  // that is why the map was cleared first. A level without rows gives an empty list, and Max_Cus
  // becomes 0.
  for (const TableCusOrder& row : orders[idLevel])
    LevelState::_infoCusLevel[int(LevelState::_infoCusLevel.size())] = {0, row.IdFood1, row.IdFood2,
                                                                        row.IdFood3};
  LevelState::Max_Cus = int(LevelState::_infoCusLevel.size());
}

std::map<int, TableControlKey>* ConnectDB::LoadIndexRankKey(int mapId) {
  std::map<int, TableControlKey>* tables[] = {&_tableControKey1, &_tableControKey2, &_tableControKey3};
  if (mapId < 1 || mapId > 3) return nullptr;
  auto& table = *tables[mapId - 1];
  LoadOnce(table, Cat("ControlKey_", mapId));
  return &table;
}

namespace {
// Gives both getters an answer even for a map or level without a row: a row made of the level's id
// and ones.
TableControlKey ControlKey(int levelId, int mapId) {
  if (auto* table = ConnectDB::LoadIndexRankKey(mapId))
    if (auto level = table->find(levelId); level != table->end()) return level->second;
  return {levelId, 1, 1};
}
}  // namespace
int ConnectDB::GetKeyLevel(int levelId, int mapId) { return ControlKey(levelId, mapId).Key; }
int ConnectDB::GetCardLevel(int levelId, int mapId) { return ControlKey(levelId, mapId).Card; }

void ConnectDB::LoadControMoveCus() {
  LevelState::_modeMoveCus = ModeMove(Load<TableStateMoveCus>("ControllModeCus").StateMoveCus);
}

void ConnectDB::LoadCoinCombo() {
  CopyColumns("GameSetting", Load<TableCoinCombo>("CoinCombo"),
              "CoinCombo3=Combo3 CoinCombo4=Combo4 CoinCombo5=Combo5 CoinCombo6=Combo6 CoinCombo7=Combo7 "
              "CoinCombo8=Combo8 TimeAddCoin_Combo=timeAddCoin");
}

void ConnectDB::InitStar() {
  if (int map = RunState::IDWorldMap; map >= 1 && map <= 3)
    LevelState::LstStar.assign(map == 2 ? GameData::TOTAL_LEVEL_WORLD2 : GameData::TOTAL_LEVEL_WORLD1, 0);
  LoadStarLevel();
}
void ConnectDB::LoadStarLevel() {
  // Levels that were never unlocked are not asked for: a question stores its answer.
  int unlocked = GameData::OnGetLevel(0);
  // Entry i belongs to level i + 1. With 5 levels unlocked, entries 0 to 4 are asked for levels 1
  // to 5 and the rest become 0.
  for (int i = 0; i < int(LevelState::LstStar.size()); ++i)
    LevelState::LstStar[size_t(i)] =
        i < unlocked ? DataManager::GetLevelStage(RunState::IDWorldMap, i + 1) : 0;
}

const std::map<int, std::vector<TableUpgrade>>& ConnectDB::SetUpgradeRest(int idRest) {
  // Only one table is kept, so asking for another restaurant ends the references and pointers into
  // the former one.
  if (idRest != _currentResUpgrade || _tableUpgrade.empty()) {
    _currentResUpgrade = idRest;
    _tableUpgrade = LoadUpgradeRes(Cat("Upgrade", idRest));
  }
  return _tableUpgrade;
}
std::map<int, std::vector<TableUpgrade>> ConnectDB::LoadUpgradeRes(std::string_view fileJson) {
  return Load<std::map<int, std::vector<TableUpgrade>>>(fileJson);
}

namespace {
// The item of the current restaurant at this rank, or at the nearest that it has. Null when it lacks the
// item.
const TableUpgrade* Upgrade(int id, int rank) {
  const auto& table = ConnectDB::SetUpgradeRest(RunState::IDRestaurant);
  auto item = table.find(id);
  if (item == table.end() || item->second.empty()) return nullptr;
  // Ranks count from 1, entries from 0. With three ranks, rank 0 gives entry 0 and rank 5 gives
  // entry 2. The empty list has to be turned away first, as clamp needs an upper bound of at least
  // 1.
  return &item->second[size_t(std::clamp(rank, 1, int(item->second.size())) - 1)];
}
}  // namespace

// The result stays in a member, so for an item that the restaurant lacks the answer of the call
// before comes back. GetPriceFood and GetSlotMachine work the same way; Index is a time here but a
// price there.
std::array<float, 2> ConnectDB::GetCookingTime(int id, int rank) {
  if (const TableUpgrade* item = Upgrade(id, rank)) _cookingTime = {float(item->Index), item->TimeBurn};
  return _cookingTime;
}
int ConnectDB::GetPriceFood(int id, int rank) {
  if (const TableUpgrade* item = Upgrade(id, rank)) _price = item->Index;
  return _price;
}
int ConnectDB::GetSlotMachine(int id, int rank) {
  if (const TableUpgrade* item = Upgrade(id, rank)) _slot = item->Slot;
  return _slot;
}

void ConnectDB::LoadPriceFood() {
  Common::LoadFoodPrice(1);
  Common::Res1_JuiceMachineSlot = GetSlotMachine(1, DataManager::GetItemUpgradeData(1, 1));
  Preferences::SetInt("Res1_JuiceMachineSlot", Common::Res1_JuiceMachineSlot);
}

void ConnectDB::LoadUnlockFood(int IDRes) {
  LoadOnce(_tableFood, "Food");
  for (int food = 1; food <= 18; ++food)
    CopyColumns("GameSetting", _tableFood.at(IDRes), "UnlockFood#=Food#", food);
}

bool ConnectDB::CheckShowItTimeToUp(int idRes, int idLevel, int rank) {
  // Ranks above 3 read the table of tier 3. The table is local, so _tableGameplay keeps the level
  // that was loaded.
  auto levels = Load<std::map<int, TableGameplay>>(Cat("GamePlay", idRes, std::min(rank, 3)));
  auto level = levels.find(idLevel);
  if (level == levels.end() || level->second.NeedToUpgrade == "0") return false;
  // Each part is an item and the rank it needs: in "2_3,5_1" item 2 needs rank 3. If it has rank
  // 2, 2 < 3 returns true at once. A part without a readable number on each side ends the check
  // with false, but one that begins with _ is only skipped.
  for (const std::string& part : Split(level->second.NeedToUpgrade, ',')) {
    if (part.starts_with('_')) continue;
    size_t line = part.find('_');
    int item, needed;
    if (line == part.npos || !ReadNumber(part.substr(0, line), item) ||
        !ReadNumber(part.substr(line + 1), needed))
      return false;
    if (DataManager::GetItemUpgradeData(idRes, item) < needed) return true;
  }
  return false;
}

void ConnectDB::LoadGemMapConvert() {
  LstGemMapConvert = Load<std::map<int, TableConvertGem>>("GemRestConvert", "1-8");
}
int ConnectDB::GetGemRestConvert(int idRest) {
  const auto row = LstGemMapConvert.find(idRest);
  return row == LstGemMapConvert.end() ? 0 : row->second.Value;
}
