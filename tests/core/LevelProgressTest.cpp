/*
 * Checks how levels, keys, stars and restaurants follow from one another, and how an older save
 * moves to the present numbering. Tests fill the stored state through DataManager, call
 * GameSetting, and read the answer as a return value or from static fields. Several calls take the
 * world from IDWorldMap, which the fixture sets to 1 and some tests change before they ask again.
 */
#include "game/core/LevelProgress.h"

#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

class LevelProgressTest : public testing::Test {
 protected:
  LevelProgressTest() { GameSetting::IDWorldMap = 1; }
  static void SetKeys(int world1, int world2 = 0) {
    DataManager::SetWorldMapKeys(1, world1);
    DataManager::SetWorldMapKeys(2, world2);
  }
  static std::string OpenRestaurants() {
    std::string open;
    for (int id = 1; id <= 8; ++id)
      if (DataManager::GetDataRes(id).UnlockRes.Get() == "ok") open += Cat(id);
    return open;
  }
};

TEST_F(LevelProgressTest, AGateIsNeverBehindTheLastLevel) {
  GameSetting::SetKeyUnlock(95);
  EXPECT_EQ(GameSetting::GetKeyUnlock(), 90);
  // Takes its world as an argument, while GetKeyUnlock reads that of IDWorldMap. World 1 ends at
  // level 90 and world 2 at 130, so 95 and 200 are cut to these.
  GameSetting::ForceKeyUnlock(200, 2);
  GameSetting::IDWorldMap = 2;
  EXPECT_EQ(GameSetting::GetKeyUnlock(), 130);
}

TEST_F(LevelProgressTest, RestaurantsOpenAsLevelsAreReached) {
  struct Case {
    int world, level;
    const char* open;
  };
  // The cases build on one save, so opened restaurants add up. Level 12 opens the second where 11
  // does not, and the leap from 31 to 62 opens 3 and 4 together.
  for (Case reached : {Case{1, 11, ""},
                       {1, 12, "2"},
                       {1, 31, "2"},
                       {1, 62, "234"},
                       {2, 1, "234"},
                       {2, 2, "2345"},
                       {2, 91, "234567"},
                       {2, 92, "2345678"}}) {
    GameSetting::UnlockRes(reached.world, reached.level);
    EXPECT_EQ(OpenRestaurants(), reached.open) << reached.level;
  }
}

TEST_F(LevelProgressTest, KeysFillOneRestaurantAfterTheOther) {
  struct Case {
    int keys1, keys2, restaurant, share, reached;
  };
  // Keys go to the restaurants in order: of 15, the first takes 10 and the second the other 5. Of
  // 140 in world 2, restaurant 8 gets the 50 beyond the first 90. The last number counts the
  // restaurants up to the asked one, and one more when that one is full.
  for (Case key : {Case{15, 0, 1, 10, 2},
                   {15, 0, 2, 5, 2},
                   {30, 0, 2, 20, 3},
                   {30, 0, 4, 0, 4},
                   {90, 20, 5, 20, 5},
                   {90, 140, 8, 50, 9},
                   {90, 140, 6, 30, 7}}) {
    SetKeys(key.keys1, key.keys2);
    EXPECT_EQ(GameSetting::GetCurrentKeyRes(key.restaurant), key.share) << key.restaurant;
    EXPECT_EQ(std::ranges::count(GameSetting::StatusAllRes, 1), key.reached) << key.restaurant;
  }
  EXPECT_EQ(GameSetting::GetCurrentKeyRes(9), 0);
}

TEST_F(LevelProgressTest, GroupsOfKeysAndOfTheMapDifferAtFullTens) {
  SetKeys(30);
  // Here a full ten ends its group: 30 belongs to 21 to 30. With 30 keys, the group from 31 is not
  // full.
  for (auto [level, start] : {std::pair{1, 1}, {10, 1}, {30, 21}, {31, 31}}) {
    EXPECT_EQ(GameSetting::CheckFullKeyGroup(level), level <= 30);
    EXPECT_EQ(GameSetting::LevelStartGroupKey, start) << level;
    EXPECT_EQ(GameSetting::LevelEndGroupKey, start + 9) << level;
  }
  GameSetting::LevelFindKey = 61;
  struct Case {
    int level, start, restaurant;
  };
  // On the map a full ten already starts the next group, so 10 gives 11. The restaurant is still
  // that of the level itself: 30 stays in the second. Level 0 stands for LevelFindKey, 61.
  for (Case group : {Case{5, 1, 1}, {10, 11, 1}, {30, 31, 2}, {0, 61, 4}}) {
    GameSetting::SetLevelStartEndGroup(group.level);
    EXPECT_EQ(GameSetting::LevelStartGroup, group.start) << group.level;
    EXPECT_EQ(GameSetting::IDResTracking, group.restaurant) << group.level;
  }
}

TEST_F(LevelProgressTest, TheNextKeyIsTheFirstThatIsMissingBeforeTheGate) {
  DataManager::GetDataWorld(1).UnlockState = 11;
  SetKeys(8);
  for (int level : {1, 2, 3, 4, 6, 7, 8, 9}) Preferences::SetText(Cat("KeyDone1_", level), "ok");
  GameSetting::SetlevelKey();
  EXPECT_EQ(GameSetting::LevelFindKey, 5);
  // No mark for level 5 is added; the total of ten alone moves the search on to 11.
  SetKeys(10);
  GameSetting::SetlevelKey();
  EXPECT_EQ(GameSetting::LevelFindKey, 11);
}

TEST_F(LevelProgressTest, TheLastLevelOfTheSecondWorldComesFirstWhileItIsUnplayed) {
  GameSetting::IDWorldMap = 2;
  DataManager::GetDataWorld(2).UnlockState = 150;
  EXPECT_EQ(GameData::OnGetLevel(), 130);
  GameSetting::SetKeyUnlock(130);
  SetKeys(90, 120);
  GameSetting::SetlevelKey();
  EXPECT_EQ(GameSetting::LevelFindKey, 130);
  // One star makes 130 a played level, and the search goes by the keys again: 120 are there, so
  // 121 is next.
  DataManager::SetLevelStage(2, 130, 1);
  GameSetting::SetlevelKey();
  EXPECT_EQ(GameSetting::LevelFindKey, 121);
}

TEST_F(LevelProgressTest, AllStarsOfARestaurantCountInItsOwnWorld) {
  for (int level = 11; level <= 30; ++level) DataManager::SetLevelStage(1, level, 3);
  EXPECT_TRUE(GameSetting::CheckFullStarRes(2));
  EXPECT_FALSE(GameSetting::CheckFullStarRes(1));
  EXPECT_TRUE(GameSetting::CheckFullStarGroup(1, 10));
  EXPECT_FALSE(GameSetting::CheckFullStarGroup(1, 9));
  GameSetting::IDWorldMap = 2;
  EXPECT_FALSE(GameSetting::CheckFullStarRes(2));
}

// The old version's save: its first restaurant had five levels more.
struct OldSave {
  int level;
  bool isSecondRestaurantOpen, isSecondWorldOpen;
  int gate, keys, unlocked;  // afterwards
  friend void PrintTo(const OldSave& save, std::ostream* out) {
    *out << "level " << save.level << " with gate " << save.gate << " and " << save.keys << " keys";
  }
};
class Migration : public testing::TestWithParam<OldSave> {};
// With the second restaurant open, levels move down by five: 40 becomes 35, with 34 keys for the
// levels before it. While it is closed the level stops at 11, so 14 and 16 both end there and 8
// stays. An open second world puts all three numbers at 90.
INSTANTIATE_TEST_SUITE_P(
    , Migration,
    testing::Values(OldSave{8, false, false, 11, 0, 8}, OldSave{14, false, false, 11, 10, 11},
                    OldSave{16, true, false, 21, 10, 11}, OldSave{16, false, false, 11, 10, 11},
                    OldSave{14, true, false, 11, 8, 9}, OldSave{26, true, false, 21, 20, 21},
                    OldSave{40, true, false, 41, 34, 35}, OldSave{87, true, false, 90, 81, 82},
                    OldSave{40, true, true, 90, 90, 90}));

TEST_P(Migration, MovesTheSaveOnce) {
  const OldSave& old = GetParam();
  DataWorldmap& world = DataManager::GetDataWorld(1);
  world.UnlockState = old.level;
  if (old.isSecondRestaurantOpen) DataManager::GetDataRes(2).UnlockRes = "ok";
  if (old.isSecondWorldOpen) DataManager::GetDataWorld(2).UnlockState = 1;
  for (int level = 1; level < old.level; ++level) DataManager::SetLevelStage(1, level, 1 + level % 3);

  GameSetting::SetNewVersion();
  EXPECT_EQ(world.UnlockState, old.level);  // other versions stay as they are
  Preferences::SetText("ThanksVersion", "3.0.5");
  // The second round must change nothing; otherwise 35 would sink to 30 and the boosters checked
  // below would be given twice.
  for (int i = 0; i < 2; ++i) {
    GameSetting::SetNewVersion();
    EXPECT_EQ(world.KeyUnlock, old.gate);
    EXPECT_EQ(world.TotalKeys, old.keys);
    EXPECT_EQ(world.UnlockState, old.unlocked);
  }
  EXPECT_EQ(DataManager::m_DataCurrency.GetBooster(BOOST_TYPE::BOOST10), 3);
  EXPECT_EQ(DataManager::m_DataCurrency.GetBooster(BOOST_TYPE::BOOST3), old.level > 10 ? 3 : 0);
  // New level 15 was old level 20, with 3 stars. Had the stars not moved, the 1 star of old level
  // 15 would show.
  if (old.level > 20) EXPECT_EQ(DataManager::GetLevelStage(1, 15), 1 + 20 % 3);
}
