// The display over a level.
#include "game/level/TopBar.h"

#include "engine/objects/Templates.h"
#include "game/core/GameConstan.h"
#include "game/data/DataManager.h"
#include "tests/level/Shop.h"

class TopBarTest : public Shop {
 protected:
  static TopBar& Bar() { return *TopBar::instance; }
  // Hides the Open of Shop: one fixed order, and the display added on top. The scene must be shown
  // first, because the display is hung under its Canvas.
  void Open() {
    Shop::Open({{0, 1}});
    Templates::Create("Gameplay/TopBar", Object::FindAny("Canvas"));
  }
  static void Arrive(int amount) {
    EventDispatcher::instance.Dispatch(EventName::CompCoinFoodGamePlay, amount);
  }
  static int Marks() {
    return int(std::ranges::count_if(Bar().LstItemCombo, [](const auto& mark) { return mark->IsActive(); }));
  }
};

// The text changes on arrival, not when the counter does. In a level of type 1 the arriving amount
// is added, so 5 is shown although the counter says 12; the other types show their counter and
// ignore the amount.
TEST_F(TopBarTest, CountsCoinsWhenTheyArrive) {
  struct Case {
    int type;
    int* counter;
    const char *served, *arrived;
  };
  for (const Case& one : {Case{1, &GameSetting::Current_Coins, "0/20", "5/20"},
                          Case{2, &GameSetting::Current_Dishes, "0/20", "12/20"},
                          Case{3, &GameSetting::Current_Likes, "0/20", "12/20"}}) {
    GameSetting::Type_Level = one.type;
    GameSetting::GOAL = 20;
    Open();
    *one.counter = 12;
    EXPECT_EQ(Bar().txtCoins->text, one.served);
    Arrive(5);
    EXPECT_EQ(Bar().txtCoins->text, one.arrived);
  }
}

TEST_F(TopBarTest, CombosPayFromTheThirdDishToTheEighth) {
  int* coins[] = {&GameSetting::CoinCombo3, &GameSetting::CoinCombo4, &GameSetting::CoinCombo5,
                  &GameSetting::CoinCombo6, &GameSetting::CoinCombo7, &GameSetting::CoinCombo8};
  for (int i = 0; i < 6; ++i) *coins[i] = i + 1;
  GameSetting::Time_Combo = 4;
  GameSetting::SetTutorial("TUTORIAL_MAX_COMBO", 1);
  Open();
  Object& customer = Object::Create("Customer");
  // Running totals. The third dish pays 1, the fourth 2, up to 6 for the eighth, which makes 21.
  // The ninth starts a new combo, so the eleventh is its third dish and pays 1 again.
  const int paid[] = {0, 0, 1, 3, 6, 10, 15, 21, 21, 21, 22};
  for (int dish = 1; dish <= 11; ++dish) {
    Bar().UpdateClockCombo(customer, {});
    const int step = (dish - 1) % 8 + 1;
    EXPECT_EQ(Bar().CountCombo, step);
    EXPECT_EQ(Marks(), step);
    // The eighth dish completes the combo, so there is no time left to show.
    EXPECT_EQ(Bar().ClockCombo->object().IsShown(), step != 8);
    EXPECT_EQ(GameSetting::Coins_Combo, paid[dish - 1]) << dish;
    // Just under the 4 seconds of a combo, so the next dish still belongs to it.
    Wait(3.9f);
  }
  EXPECT_EQ(DataManager::GetDataAchievement().GetScoreAchiment(4), 2);
  GameSetting::OnPauseGame();
  // The last combo has 0.1 seconds left. The pause must not use them up, and the 0.2 seconds after
  // it must.
  Wait(5);
  GameSetting::UnPauseGame();
  EXPECT_TRUE(Bar().isCombo);
  Wait(0.2f);
  EXPECT_FALSE(Bar().isCombo);
  EXPECT_EQ(Marks(), 0);
}

TEST_F(TopBarTest, TheBoosterForCombosCountsOnce) {
  GameSetting::Time_Combo = 4;
  GameSetting::useBoost11 = true;
  GameSetting::valueBoost_11 = 1.5f;
  Open();
  Bar().UseBoost11();
  // 4 seconds times 1.5 make 6; applied twice it would be 9.
  EXPECT_EQ(Bar().timeCombo, 6);
  EXPECT_EQ(GameSetting::numUseBoost, 1);
  EXPECT_TRUE(Bar().imgSnow->IsActive());
}

TEST_F(TopBarTest, RingsOnceWhenTenSecondsAreLeft) {
  Open();
  // Feeds the countdown by hand, without waiting, and reports the flag after the last second. It
  // turns on at 10 and stays on down to 3, and a higher time turns it off, so that the bell can
  // ring again.
  auto seconds = [](int from, int to) {
    for (int left = from; left >= to; --left) Bar().ConvertIntToTime(left);
    return Bar().under5s;
  };
  EXPECT_FALSE(seconds(30, 11));
  EXPECT_TRUE(seconds(10, 3));
  EXPECT_FALSE(seconds(33, 11));  // time was bought
  EXPECT_TRUE(seconds(10, 10));
}

// Whoever closes the game in a level loses a life.
TEST_F(TopBarTest, HoldsALifeWhileTheAppIsAway) {
  struct Case {
    const char* name;
    int lives, away;
    void (*change)();
  };
  for (const Case& one : {Case{"in a level", 3, 2, [] {}}, Case{"without lives", 0, 0, [] {}},
                          Case{"won", 3, 3, [] { GameSetting::isGamewin = true; }},
                          Case{"lost, and paid for", 3, 3, [] { GameSetting::isGameLose = true; }},
                          Case{"with unlimited lives", 3, 3, [] { GameConstan::AddInfinityHeart(30); }}}) {
    // These flags are static and would otherwise carry over from the case before.
    GameSetting::isGamewin = GameSetting::isGameLose = false;
    GameConstan::SetHeart(one.lives);
    Open();
    one.change();
    // The life that comes back must not count as progress in the daily task, so its score is
    // compared before and after.
    const int counted = GameSetting::GetScoreDailyTask(23);
    // Going away takes a life at once, 3 to 2, and coming back returns it. With 0 lives nothing is
    // taken, and so nothing may be returned.
    Stage::Pause();
    EXPECT_EQ(GameConstan::GetHeart(), one.away) << one.name;
    Stage::Resume();
    EXPECT_EQ(GameConstan::GetHeart(), one.lives) << one.name;
    EXPECT_EQ(GameSetting::GetScoreDailyTask(23), counted) << one.name;
  }
}
