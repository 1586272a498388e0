/*
 * Works out from a fixed table and the save which gate comes next, whether its keys are there and
 * which level to play for another. Passing a gate has two halves: Open turns the path and starts
 * the restaurant's opening or the landmark's waking, while Pass moves the stored KeyUnlock on by
 * one group and unlocks the nodes. Lookups return pointers into the table, or null where no gate
 * matches.
 */
#include "game/map/path/KeyGates.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/Infokey.h"
#include "game/map/path/Landmark.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/ObjectMap.h"

namespace {
// A row has either a restaurant and landmark -1, or restaurant 0 and a landmark, whose index
// starts again at 0 in world 2. Levels must stay ten apart within a world, because Pass adds ten
// to reach the next one.
constexpr KeyGate gates[] = {{1, 11, 2, -1, 12}, {1, 21, 0, 0, 21},  {1, 31, 3, -1, 33},  {1, 41, 0, 1, 44},
                             {1, 51, 0, 2, 51},  {1, 61, 4, -1, 61}, {1, 71, 0, 3, 71},   {1, 81, 0, 4, 82},
                             {2, 1, 5, -1, 2},   {2, 11, 0, 0, 11},  {2, 21, 0, 1, 21},   {2, 31, 6, -1, 34},
                             {2, 41, 0, 2, 42},  {2, 51, 0, 3, 51},  {2, 61, 7, -1, 61},  {2, 71, 0, 4, 71},
                             {2, 81, 0, 5, 82},  {2, 91, 8, -1, 91}, {2, 101, 0, 6, 104}, {2, 111, 0, 7, 113},
                             {2, 121, 0, 8, 123}};
constexpr int group = 10;

// The first of these levels that still owes its key, or 0.
int Owing(int world, int from, int end) {
  // Levels count from 1, so a start below that is raised; `end` itself is not examined.
  for (int level = std::max(from, 1); level < end; ++level)
    if (!GameSetting::CheckKeyDone(world, level)) return level;
  return 0;
}

bool HasKeysBefore(int world, int level) {
  // The stored count can lag behind, so the levels have the last word: gate 21 has its keys with
  // 20 stored, or with fewer when levels 1 to 20 have all given theirs.
  return DataManager::GetWorldMapKeys(world) >= level - 1 || !Owing(world, 1, level);
}
}  // namespace

const KeyGate* KeyGates::Find(int world, int level) {
  for (const KeyGate& gate : gates)
    if (gate.world == world && gate.level == level) return &gate;
  return nullptr;
}

const KeyGate* KeyGates::Of(int restaurant) {
  for (const KeyGate& gate : gates)
    if (restaurant && gate.restaurant == restaurant) return &gate;
  return nullptr;
}

const KeyGate* KeyGates::Next() {
  const int world = GameSetting::IDWorldMap;
  // World 2 has a gate before its first level. It comes ahead of the stored one until restaurant 5
  // is open.
  return Find(world, world == 2 && !IsOpen(5) ? 1 : GameSetting::GetKeyUnlock());
}

bool KeyGates::IsOpen(int restaurant) {
  return restaurant == 1 || !DataManager::GetDataRes(restaurant).UnlockRes.empty();
}

int KeyGates::CountClosed(bool ofRestaurants) {
  return int(std::ranges::count_if(gates, [ofRestaurants](const KeyGate& gate) {
    // A landmark's gate is closed until KeyUnlock has moved beyond it: with 21 stored, gate 11 is
    // passed and gate 21 still counts.
    return gate.restaurant ? !IsOpen(gate.restaurant)
                           : !ofRestaurants && gate.level >= DataManager::GetDataWorld(gate.world).KeyUnlock;
  }));
}

bool KeyGates::HasKeys() {
  const KeyGate* gate = Next();
  return gate && HasKeysBefore(gate->world, gate->level);
}

void KeyGates::Recount() {
  const int world = GameSetting::IDWorldMap;
  int keys = 0;
  for (int level = 1; level <= LevelCount(world); ++level) keys += GameSetting::CheckKeyDone(world, level);
  // The count is only raised, so a stored number above what the levels show is kept.
  if (keys <= DataManager::GetWorldMapKeys(world)) return;
  DataManager::SetWorldMapKeys(world, keys);
  GameSetting::SetlevelKey();
}

bool KeyGates::Open() {
  ManageLevel* path = ManageLevel::Instance.Get();
  if (!HasKeys() || !path || !ObjectMap::Instance) return false;
  const KeyGate& gate = *Next();
  path->WantNextLevel();
  path->ScrollMap(gate.scroll, 0.5f);
  if (gate.restaurant && !IsOpen(gate.restaurant)) {
    // The overlay stays up through the opening; Khaitruong takes it down once the popup of the new
    // restaurant exists.
    path->imgOvelay->object().SetActive(true);
    ObjectMap::Instance->AnimNewRes(gate.restaurant);
  } else if (Landmark* landmark =
                 gate.restaurant ? nullptr : ObjectMap::Instance->GetLandmark(gate.landmark)) {
    landmark->Wake();
  } else {
    // What it leads to is there already, from a save that another device wrote.
    Pass(gate.level);
    if (UIMapHandle::Instance) UIMapHandle::Instance->EffectUnlock(gate.level);
  }
  if (Infokey::Instance) Infokey::Instance->Refresh();
  return true;
}

void KeyGates::Pass(int level) {
  const int before = GameSetting::GetKeyUnlock();
  // Passing gate 11 stores 21 and calls UnlockLevel on nodes 10 to 20, which are levels 11 to 21,
  // so the next gate's node is included. Level 1 with 11 stored leaves the number alone and does
  // the same for levels 1 to 11.
  if (level == before) GameSetting::SetKeyUnlock(before + group);
  else if (level != 1 || before != group + 1)
    return;  // the first group has its gate behind it from the start
  const int gate = GameSetting::GetKeyUnlock();
  GameSetting::Num_LevelsTmp = gate - group - 1;
  if (!ManageLevel::Instance) return;
  ManageLevel::Instance->WantNextLevel();
  for (int index = gate - group - 1; index < gate; ++index)
    if (DragSelectLevel* node = ManageLevel::Instance->Node(index)) node->UnlockLevel();
}

bool KeyGates::LacksKeys() {
  const int gate = GameSetting::GetKeyUnlock();
  return GameData::OnGetLevel() == gate && !HasKeysBefore(GameSetting::IDWorldMap, gate);
}

int KeyGates::LevelForKey() {
  const int world = GameSetting::IDWorldMap, gate = GameSetting::GetKeyUnlock();
  const int current = std::max(GameData::OnGetLevel(), 1), last = LevelCount(world);
  if (!LacksKeys() && (current != last || !GameSetting::CheckKeyDone(world, last))) return current;
  const int end = gate == last ? gate + 1 : gate;  // the last level stands behind no gate
  // With gate 31 this looks through levels 21 to 30 first, and the line below then goes back to
  // level 1.
  const int level = Owing(world, end - group, end);
  return level ? level : Owing(world, 1, end);
}

int KeyGates::LevelToWin(int from) {
  const int world = GameSetting::IDWorldMap, last = LevelCount(world);
  auto lacksStars = [world](int level) { return DataManager::GetLevelStage(world, level) < 3; };
  if (const int level = LevelForKey(); level && lacksStars(level)) return level;
  // From 12 this tries 12 down to 1, and the next loop 13 upwards. From 0 it starts at the last
  // level and covers the whole world.
  for (int level = from > 0 ? from : last; level > 0; --level)
    if (lacksStars(level)) return level;
  for (int level = from + 1; level <= last; ++level)
    if (lacksStars(level)) return level;
  return 0;
}
