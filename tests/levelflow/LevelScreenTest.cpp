// The popup before a level.
#include "game/levelflow/LevelScreen.h"

#include <gtest/gtest.h>

#include "engine/draw/Screen.h"
#include "engine/draw/Writing.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/level/SeasonPlay.h"

// One popup serves all calls of Open within a test, so a test can also see whether something of
// the last level is left on it.
class LevelScreenTest : public testing::Test {
 protected:
  LevelScreenTest() {
    TextStyles::Load();
    // Places in this list are scene numbers: the map is 1 and the level is 6, here played by
    // "Look".
    Scenes::SetNames({"", "Demo", "", "", "", "", "Look"});
    ConnectDB::LoadDataGame();
    GameSetting::IDWorldMap = GameSetting::IDRestaurant = 1;
    GameData::OnSetLevelUnlock(1, 20);
  }
  // The stage is shared by all tests, so what one of them made must not be left to the next.
  ~LevelScreenTest() override { Stage::Clear(); }

  // The stage is the number of stars already won on that level, from 0 to 3.
  LevelScreen& Open(int stage = 0, int level = 7) {
    DataManager::SetLevelStage(1, level, 0);
    DataManager::SetLevelStage(1, level, stage);
    return Open(LevelChoice::Next(1, level));
  }
  LevelScreen& Open(const LevelChoice& level) {
    GameSetting::STATUSGAME = STATUSGAME::SceneMap;
    if (!popup_) {
      Scenes::ShowNow("Demo");
      popup_ = Templates::Create("Prefabs/LevelScreen").Get<LevelScreen>();
    }
    // The popup is switched off, filled and switched on again, so every call goes through a real
    // opening, even when it is still shown from the call before.
    popup_->object().SetActive(false);
    popup_->ResetData(level);
    popup_->object().SetActive(true);
    return *popup_;
  }
  // Scenes and objects advance together in steps of 0.02 seconds, so Pass(0.02f) is exactly one
  // frame.
  static void Pass(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) {
      Scenes::Step();
      Stage::Frame(0.02);
    }
  }

 private:
  Ref<LevelScreen> popup_;
};

TEST_F(LevelScreenTest, TellsWhichStarIsNext) {
  // The label names the star to play for and stops at the third; the bar is filled by half for
  // each star won, up to 1. The last row goes back from three stars to none, which shows that
  // nothing of the fuller state stays behind.
  for (auto [stage, label, fill] : {std::tuple{0, "Level 7-1", 0.f},
                                    {1, "Level 7-2", 0.5f},
                                    {2, "Level 7-3", 1.f},
                                    {3, "Level 7-3", 1.f},
                                    {0, "Level 7-1", 0.f}}) {
    const LevelScreen& popup = Open(stage);
    EXPECT_EQ(popup.txtLevel->Shown(), label);
    EXPECT_EQ(popup.ProcessRank->fillAmount, fill) << stage;
    // With two stars won, ranks 0 and 1 are lit and rank 2 is not.
    for (int rank = 0; rank < 3; ++rank)
      EXPECT_EQ(popup.LstImgrank[size_t(rank)]->sprite, rank < stage ? "star_on" : "star_off") << stage;
    EXPECT_EQ(popup.lstGemRank[0]->IsActive(), stage < 3) << stage;
  }
}

TEST_F(LevelScreenTest, ItsDarkCoversTheScreenWhileItOpens) {
  Scenes::ShowNow("Demo");
  Object& canvas = Object::Create("Canvas");
  canvas.Add<Canvas>();
  // This popup is made under a canvas of its own instead of through Open, because its dark is
  // measured against that canvas.
  Ref<LevelScreen> popup = Templates::Create("Prefabs/LevelScreen", &canvas).Get<LevelScreen>();
  popup->ResetData(LevelChoice::Next(1, 7));
  popup->object().SetActive(true);
  // Half a second, looked at frame by frame, as a gap at the edge might show only for a moment of
  // the opening.
  for (int frame = 0; frame < 25; ++frame) {
    Pass(0.02f);
    // A rectangle that holds both opposite corners of the screen covers all of it.
    const Rect dark = Screen::Bounds(popup->imgBlack->object()), screen = Screen::Bounds(canvas);
    EXPECT_TRUE(dark.Has(screen.min) && dark.Has(screen.max)) << frame;
  }
}

TEST_F(LevelScreenTest, ShowsTheKeyAtItsStarUntilItWasTaken) {
  // The star that carries the key comes from the level data and counts from 1, so the test follows
  // that data instead of a fixed star.
  const int rank = ConnectDB::GetKeyLevel(7, 1);
  auto shown = [&](const LevelScreen& popup) {
    // Gives the number of the star whose key is shown, or 0 if there is none.
    int found = 0;
    for (int i = 0; i < 3; ++i)
      if (popup.LstObjKey[size_t(i)]->IsActive()) found = i + 1;
    return found;
  };
  // With rank - 1 stars won, the key's star is the next one to play for; with one more star it has
  // been passed and the key goes.
  EXPECT_EQ(shown(Open(rank - 1)), rank);
  EXPECT_EQ(shown(Open(rank)), 0);
  Preferences::SetText("KeyDone1_7", "Ok");
  // Even with no star won, a key that was taken is not shown again.
  EXPECT_EQ(shown(Open(0)), 0);
}

TEST_F(LevelScreenTest, PromisesThePointsThatAWinBrings) {
  int levels[] = {15, 15};  // an easy one and a hard one
  // Both searches go upward from level 15 and stop at the first level of the wanted kind, so
  // levels[0] is easy and levels[1] is hard.
  for (bool hard : {false, true})
    while (LevelChoice{1, levels[hard]}.Terms().IsHard() != hard) ++levels[hard];
  DataSeasonPass& marks = DataManager::dataModel.dataSeasonPass;
  const int base = PointSeasonPass::PointGoc;
  struct Case {
    bool first, lost, second, hard;
    int points;  // 0: the tag is hidden
  };
  // A hard level adds 2 points and a lost first play takes 1 away, so both together give base + 1.
  // After the second play there is nothing more to win and the tag goes.
  for (auto [first, lost, second, hard, points] : {Case{false, false, false, false, base},
                                                   {false, false, false, true, base + 2},
                                                   {true, true, false, false, base - 1},
                                                   {true, true, false, true, base + 1},
                                                   {true, true, true, false, 0}}) {
    DataSeasonPass::Plays plays = marks.Of(1, levels[hard], 0);
    plays.first = first;
    plays.firstLoss = lost;
    plays.second = second;
    const LevelScreen& popup = Open(0, levels[hard]);
    EXPECT_EQ(popup.SSPGroup->IsActive(), points > 0) << first << lost << second;
    if (points) EXPECT_EQ(popup.txtSSpoint->Shown(), Cat("+", points)) << first << lost << second;
  }
  // The last row used up the plays of this same easy level, yet its extra job still promises the
  // full points.
  EXPECT_EQ(Open({1, levels[0], LevelChoice::extraJob}).txtSSpoint->Shown(), Cat("+", base))
      << "an extra job has plays of its own";

  // This play is given back so that only the end of the season can be what hides the tag.
  marks.Of(1, levels[0], 0).second = false;
  marks.SSP_TIME_START = GameSetting::ConvertTimeToString(DateTime::UtcNow().AddDays(-30));
  EXPECT_FALSE(Open(0, levels[0]).SSPGroup->IsActive()) << "the season is over";
}

TEST_F(LevelScreenTest, BoostersAreChosenOnceTheyWereTaught) {
  // The level at which booster 3 opens, so that only the missing tutorial can hold it back.
  const int level = GameSetting::LevelUnlockBoost[3];
  DataManager::m_DataCurrency.Boost3 = 2;
  LevelScreen& popup = Open(0, level);
  popup.UsingBosster3();
  EXPECT_FALSE(GameSetting::isDoubleCoin);
  GameSetting::SetTutorial("TUTORIAL_BOOST_3", 1);
  popup.UsingBosster3();
  EXPECT_TRUE(GameSetting::isDoubleCoin);
  EXPECT_EQ(popup.modelBooster3.imgQuanity->sprite, "badge_check");
  popup.UsingBosster3();
  EXPECT_FALSE(GameSetting::isDoubleCoin);
  EXPECT_EQ(popup.modelBooster3.txtQuantity->Shown(), "2");
  // Chosen once more, so that the next opening has a choice to drop.
  popup.UsingBosster3();
  Open(0, level);
  EXPECT_FALSE(GameSetting::isDoubleCoin) << "chosen anew for each level";
  // A choice costs nothing on this popup: after four clicks there are still 2.
  EXPECT_EQ(DataManager::m_DataCurrency.Boost3, 2);
}

TEST_F(LevelScreenTest, ALevelCountsAsBegunWhenItsSceneComes) {
  LevelScreen& popup = Open();
  // Without a LoadingNew on the stage the popup closes, but no play is counted.
  popup.ClickButton();  // nothing leads to the level
  EXPECT_EQ(Preferences::Int("CountPlayLevel"), 0);
  EXPECT_FALSE(popup.object().IsActive());

  Templates::Create("Prefab/LoadingNew");
  Open().ClickButton();
  // The same popup is clicked again while the switch is under way, and the level must still count
  // once.
  popup.ClickButton();
  EXPECT_EQ(Preferences::Int("CountPlayLevel"), 1);
  EXPECT_EQ(DataManager::GetDataRes(1).PlayLevelBeginRes, "ok");
  Pass(2);
  EXPECT_EQ(Scenes::Current(), "Look");

  // The content of this restaurant was never fetched, and cannot be: the popup stays.
  LevelScreen& other = Templates::Create("Prefabs/LevelScreen").Need<LevelScreen>();
  // The cover used above went with its scene, so this attempt needs a new one.
  Templates::Create("Prefab/LoadingNew");
  other.ResetData({2, 61});
  GameSetting::versionBundleRes7 = "3";
  other.ClickButton();
  EXPECT_FALSE(LoadingNew::isStartLoading);
  EXPECT_TRUE(other.object().IsActive());
  // Level 61 of world 2 belongs to restaurant 7, whose record must stay untouched when the level
  // does not start.
  EXPECT_EQ(DataManager::GetDataRes(7).PlayLevelBeginRes, "");
}
