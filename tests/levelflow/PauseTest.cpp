// The ways out of a running level.
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/levelflow/LostLevel.h"
#include "game/levelflow/PauseGameControll.h"
#include "game/levelflow/PopupPause.h"
#include "tests/levelflow/ShopWithPopups.h"

// The pause is opened three seconds into level 12, with three lives. Level 20 is already reached,
// so this level is a replay.
class Pause : public ShopWithPopups {
 protected:
  Pause() : ShopWithPopups(12, 20) { GameConstan::SetHeart(3); }
  void Open() {
    OpenCounter();
    Wait(3);
    UIGameplayManager::Instance->onShowGamePause();
  }
};

TEST_F(Pause, LeavingCostsOneLifeAndLeadsToTheMap) {
  Open();
  // The win is asked for before the player leaves, and the stage checked at the end must still be
  // 0.
  GameManage::Instance->TestButton(1);  // a win on its way comes too late
  PauseGameControll::Instance->ClickBackMap();
  EXPECT_FALSE(PauseGameControll::Instance);
  PopupPause& question = *PopupPause::Instance;
  question.btnYes();
  // A double click on the answer must not take a second life.
  question.btnYes();
  EXPECT_EQ(GameConstan::GetHeart(), 2);
  EXPECT_FALSE(DataManager::m_DataCurrency.TimeHeart.Get().empty());
  EXPECT_EQ(GameSetting::Num_LevelsTmp, 12);
  Pass(2);
  EXPECT_EQ(Scenes::Current(), "Demo");
  EXPECT_EQ(DataManager::GetLevelStage(1, 12), 0);
}

TEST_F(Pause, LeavingIsFreeWhileLivesAreUnlimited) {
  GameConstan::AddInfinityHeart(10);
  Open();
  // Leaves without the question, straight through the step that would take the life.
  PauseGameControll::BackWorldMap();
  EXPECT_EQ(GameConstan::GetHeart(), 3);
}

TEST_F(Pause, WhoStaysIsBackInThePause) {
  Open();
  PauseGameControll::Instance->ClickBackMap();
  PopupPause::Instance->btnNo();
  // The pause was closed for the question, so the answer has to open it anew and keep the game
  // standing.
  EXPECT_TRUE(PauseGameControll::Instance);
  EXPECT_FALSE(PopupPause::Instance);
  EXPECT_TRUE(GameSetting::isOnPause && GameSetting::isPauseGame);
  EXPECT_EQ(GameConstan::GetHeart(), 3);
}

TEST_F(Pause, StartingAgainEndsTheOldAttemptAndKeepsWhatIsOwned) {
  ConnectDB::LoadDataGame();
  GameSetting::Condition_Level = 2;
  Open();
  GameSetting::isNofire = GameSetting::isDoubleCoin = true;
  GameSetting::isShowChane = GameSetting::isUsedChanceBoost = GameSetting::isItemFire = true;
  Preferences::SetInt("BurnCondition", 3);
  // Only booster 1 is in stock. The new attempt therefore keeps isNofire and drops isDoubleCoin,
  // whose booster has run out.
  DataManager::m_DataCurrency.Boost1 = 1;
  PauseGameControll::Instance->ResetGame();
  EXPECT_TRUE(GameSetting::LstCustomerCreate.empty());
  EXPECT_TRUE(GameSetting::isNofire);
  EXPECT_FALSE(GameSetting::isDoubleCoin) << "none is left";
  EXPECT_FALSE(GameSetting::isShowChane || GameSetting::isUsedChanceBoost ||
               Preferences::Has("BurnCondition"));
  // The switch is still under way, and in this time no customer may come into the emptied shop.
  Pass(0.3f);
  EXPECT_TRUE(GameSetting::LstCustomerCreate.empty()) << "the old attempt goes on";
  EXPECT_EQ(GameConstan::GetHeart(), 3);
  // This reference empties when the old host is destroyed, which proves that the scene was really
  // built anew.
  const Ref<UIGameplayManager> old = UIGameplayManager::Instance;
  Pass(2);
  EXPECT_FALSE(old);
  EXPECT_EQ(Scenes::Current(), "Customers");
}

TEST(LostLevel, TheFestivalFallsBackToTheLastBox) {
  ConnectDB::FoodFestData.Point1 = 5;
  ConnectDB::FoodFestData.Point2 = 10;
  ConnectDB::FoodFestData.Point3 = 15;
  // A score drops to the highest box it has reached: 12 goes back to 10, and 3, below the first
  // box, to 0. From the last box on, nothing is taken, so 18 stays 18.
  for (auto [score, left] : {std::pair{3, 0}, {5, 5}, {7, 5}, {12, 10}, {15, 15}, {18, 18}}) {
    Preferences::SetInt("SCORE_FOODFEST", score);
    LostLevel::LowerFestival();
    EXPECT_EQ(Preferences::Int("SCORE_FOODFEST"), left) << score;
  }
}
