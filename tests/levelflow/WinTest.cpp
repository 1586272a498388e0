// What a won level leaves behind, and the screen that shows it.
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/draw/Writing.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Files.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/levelflow/GameWin.h"
#include "game/levelflow/SetKeyPrefsGameWin.h"
#include "game/map/path/ManageLevel.h"

// The fixture puts each test in world 1 and restaurant 1. A test either calls Win, which stores a
// result without a screen, or Open, which builds the screen from its template. Both take the level
// from GameSetting::Num_Levels, so that has to be set before the call.
class WinTest : public testing::Test {
 protected:
  WinTest() {
    TextStyles::Load();
    GameSetting::IDWorldMap = 1;
    GameSetting::IDRestaurant = 1;
    // The same row goes into the tables of both worlds, up to 130 for the longer second world, so
    // the expected keys and cards don't hang on the game's real tables.
    for (int level = 1; level <= 130; ++level)  // the key with the second star, the card with the first
      ConnectDB::_tableControKey1[level] = ConnectDB::_tableControKey2[level] = {level, 2, 1};
  }
  ~WinTest() override { Stage::Clear(); }

  static void Win(int level, int stage) {
    GameSetting::Num_Levels = level;
    SetKeyPrefsGameWin::SetKeyPrefs(stage);
  }
  static GameWin& Open(int level) {
    GameSetting::Num_Levels = level;
    return Templates::Create("UI/Gameplay/GameWin").Need<GameWin>();
  }
  // Time passes in frames of 0.02 s. Rounding in the float may add a frame, so checks should not
  // sit exactly on the moment of a change.
  static void Pass(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) Stage::Frame(0.02);
  }
  // A row still at scale 0 counts as hidden even when it is active, so the text tells which rows
  // have popped up so far. Each one adds its name and amount, as in "Coins 100 ".
  static std::string Rows(const GameWin& screen) {
    std::string shown;
    for (const Ref<Object>& row : screen.Items)
      if (row->IsShown() && row->scale.x > 0)
        shown += Cat(row->Name(), " ", row->FindDeep("Amount")->Need<Text>().Shown(), " ");
    return shown;
  }
};

TEST_F(WinTest, ALevelGivesItsKeyAndItsCardOnce) {
  DataCurrency& currency = DataManager::m_DataCurrency;
  const int cards = currency.TotalCard;
  struct Case {
    int stage, keys, cards, stars;
  };
  // One level is won four times. One star brings the card, two bring the key, and neither comes
  // again afterwards. The star total rises with each of these wins, also with the fourth, which
  // leaves the stage at 3. The card field is bound as "more" because "cards" is the count from
  // before the loop.
  for (auto [stage, keys, more, stars] : {Case{1, 0, 1, 1}, {2, 1, 1, 2}, {3, 1, 1, 3}, {2, 1, 1, 4}}) {
    Win(7, stage);
    EXPECT_EQ(DataManager::GetWorldMapKeys(1), keys) << stage;
    EXPECT_EQ(DataManager::GetItemKeyData(1, 7), keys) << stage;
    EXPECT_EQ(currency.TotalCard, cards + more) << stage;
    EXPECT_EQ(currency.TotalStars, stars) << stage;
  }
  EXPECT_TRUE(GameSetting::isShowKey && GameSetting::isShowCard);
  EXPECT_EQ(DataManager::GetLevelStage(1, 7), 3);

  Preferences::Delete("KeyDone1_7");  // as on another device with the same save
  Win(7, 2);
  EXPECT_EQ(DataManager::GetWorldMapKeys(1), 1);

  GameSetting::isPlayLevelExtra = true;
  Win(8, 2);
  EXPECT_EQ(DataManager::GetWorldMapKeys(1), 1) << "an extra job has no key";
  EXPECT_EQ(currency.TotalStars, 5);
  EXPECT_EQ(DataManager::GetLevelStage(1, 8), 2);
}

TEST_F(WinTest, TheNextLevelOpensUpToTheLastOfItsWorld) {
  struct Case {
    int world, level, stage, unlocked;
    const char* noted;
    int after;
    const char* notedAfter;
  };
  // MAX_LEVEL counts through both worlds, so level 13 of world 2 is noted as 90 + 13 = 103.
  // Winning level 12 while 31 is open leaves 31 and notes 121. At the end of world 1 nothing
  // further opens: a note of 85-1 rises to 90-2, but 90-1 stays, since its level is no lower.
  for (auto [world, level, stage, unlocked, noted, after, notedAfter] :
       {Case{1, 12, 1, 12, "12-1", 13, "13-1"},
        {2, 12, 1, 12, "", 13, "103-1"},
        {2, 30, 2, 31, "121-1", 31, "121-1"},
        {1, 89, 1, 89, "89-1", 90, "90-1"},
        {1, 90, 2, 90, "90-1", 90, "90-1"},
        {1, 90, 2, 90, "85-1", 90, "90-2"},
        {1, 90, 2, 90, "", 90, ""},
        {2, 130, 3, 130, "130-1", 130, "220-3"},  // an old note of world 1's count
        {2, 130, 3, 130, "220-1", 130, "220-1"}}) {
    GameSetting::IDWorldMap = world;
    DataManager::GetDataWorld(world).UnlockState = unlocked;
    Preferences::SetText("MAX_LEVEL", noted);
    Win(level, stage);
    EXPECT_EQ(DataManager::GetWorldmapLevels(world), after) << world << " " << level;
    EXPECT_EQ(Preferences::Text("MAX_LEVEL"), notedAfter) << world << " " << level << " after " << noted;
  }
}

TEST_F(WinTest, BonusLevelsFollowEachOtherAndBeginAgainAtTheEndOfTheWorld) {
  struct Case {
    int world, restaurant, now, next;
  };
  GameSetting::IsBonusLevel = true;
  // Bonus levels skip stretches of the path: after 40 comes 61. The restaurant sets where the
  // round ends, so restaurant 3 turns back at 70 and restaurant 4 at 90, both to 31. World 2
  // begins again at 21.
  for (auto [world, restaurant, now, next] : {Case{1, 2, 38, 39},
                                              {1, 2, 40, 61},
                                              {1, 3, 70, 31},
                                              {1, 4, 90, 31},
                                              {2, 5, 60, 81},
                                              {2, 8, 129, 130},
                                              {2, 8, 130, 21}}) {
    GameSetting::IDWorldMap = world;
    GameSetting::IDRestaurant = restaurant;
    Preferences::SetInt(Cat("BonusLevelWorld", world), now);
    Win(now, 3);
    EXPECT_EQ(Preferences::Int(Cat("BonusLevelWorld", world)), next) << now;
  }
}

TEST_F(WinTest, ARestaurantIsCompleteOnce) {
  // Nine keys are stored beforehand, so the second star of level 9 brings the tenth and completes
  // restaurant 1. In world 2 the count goes from 119 to 120 in the same way.
  DataManager::SetWorldMapKeys(1, 9);
  Win(9, 2);
  EXPECT_EQ(Preferences::Text("TrackCompleteRes1"), "ok");
  EXPECT_FALSE(Preferences::Has("TrackCompleteRes2"));
  GameSetting::IDWorldMap = 2;
  DataManager::SetWorldMapKeys(2, 119);
  Win(110, 2);
  EXPECT_EQ(Preferences::Text("TrackCompleteRes8"), "ok");
}

TEST_F(WinTest, TheScreenPaysOnceAndShowsTheSameEachTime) {
  // The total of 142 is 100 for the dishes' base plus 24 and 18, and the gems are 2 + 1. The
  // screen shows these parts one after the other but pays the sums.
  GameSetting::Current_Coins = 142;
  GameSetting::Coin_New_DW = 100;
  GameSetting::Coins_Combo = 24;
  GameSetting::Coins_Tip = 18;
  GameSetting::Bonus3Star = 2;
  GameSetting::RewardHardLevel = 1;
  const int coins = GameConstan::GetCoin(), gems = GameConstan::GetGem();
  GameWin& screen = Open(7);
  // The coins and gems are there before the first frame, so leaving during the animation loses
  // nothing. The second round switches the same screen on again: the rows start from nothing,
  // while the totals and the stage stay.
  for (int shown = 1; shown <= 2; ++shown) {
    EXPECT_EQ(GameConstan::GetCoin(), coins + 142);
    EXPECT_EQ(GameConstan::GetGem(), gems + 3);
    EXPECT_EQ(DataManager::GetLevelStage(1, 7), 1);
    EXPECT_EQ(screen.txtLevel->GetCurrentContent(), "Level 7-1");
    EXPECT_EQ(Rows(screen), "");
    Pass(1);
    EXPECT_EQ(Rows(screen), "Coins 100 Gems 0 ");
    EXPECT_FALSE(screen.btnTaptpContinue->object().IsActive());
    Pass(2);
    EXPECT_EQ(Rows(screen), "Coins 142 Gems 3 Card 1 ");
    EXPECT_TRUE(screen.btnTaptpContinue->object().IsActive());
    screen.object().SetActive(false);
    EXPECT_FALSE(GameWin::Instance || GameSetting::isOnPause);
    screen.object().SetActive(true);
  }
}

TEST_F(WinTest, TheStarsOfTheLevelsOwnGroupLeadToTheNextOne) {
  // The group is levels 1 to 10. The first opening gives level 10 its second star and the second
  // its third, which fills the group.
  for (int level = 1; level <= 9; ++level) DataManager::SetLevelStage(1, level, 3);
  DataManager::SetLevelStage(1, 10, 1);
  Open(10);
  EXPECT_FALSE(ManageLevel::isAutoFullStar);
  Open(10);
  EXPECT_TRUE(ManageLevel::isAutoFullStar);
}

// A child wins the level and is killed when it hears of the coins, in the middle of what is stored.
TEST_F(WinTest, AKilledGameHasAllOfAWinOrNothing) {
  const std::string folder = Cat(testing::TempDir(), "win", int(getpid())), file = folder + "/preferences.db";
  Files::MakeFolder(folder);
  // Set before the fork so that the child inherits it; without coins to pay, the event that kills
  // the child might not come.
  GameSetting::Current_Coins = 142;
  if (const pid_t child = fork(); child == 0) {
    Preferences::Open(file);
    DataManager::GetDataWorld(1).UnlockState = 7;
    // SIGKILL can't be caught and runs no destructors, so nothing gets a last chance to write.
    DataManagerEvent::onCurrencyChange.push_back([](DATA_CURRENCY, int) { kill(getpid(), SIGKILL); });
    Open(7);
    // Reached if the handler never ran. The child then ends normally, which the parent reports,
    // and _exit keeps it from going on with the other tests.
    _exit(0);
  } else {
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_TRUE(WIFSIGNALED(status)) << "nobody heard of the coins";
  }
  Preferences::Open(file);
  // The child stored 7 before the win, so finding 7 shows that the file was written and that the
  // win's step to 8 was not.
  EXPECT_EQ(DataManager::GetWorldmapLevels(1), 7);
  EXPECT_EQ(DataManager::GetLevelStage(1, 7), 0);
  EXPECT_EQ(DataManager::m_DataCurrency.TotalStars, 0);
  EXPECT_FALSE(Preferences::Has("CardDone1_7") || Preferences::Has("MAX_LEVEL"));
  Preferences::Close();
  Files::Remove(folder);
}
