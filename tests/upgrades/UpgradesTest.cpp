// What a purchase changes, and when nothing may be paid.
#include <gtest/gtest.h>

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/upgrades/EffectUpgrade.h"
#include "game/upgrades/UpgradeItem.h"
#include "game/upgrades/UpgradePurchase.h"

namespace {
class Upgrading : public testing::Test {
 protected:
  // The test framework builds a new fixture for each test, so the data is loaded again before each
  // of them. The world map is set to 1 because the price test puts its coins there.
  Upgrading() {
    ConnectDB::LoadDataGame();
    GameSetting::IDWorldMap = 1;
  }
  // Makes the given restaurant the current one, then tries a single purchase. The prices default
  // to nothing, so tests about levels and effects need no money. 41, 42 and 43 differ so that a
  // test can tell which of the three ended up under a key. The item must exist, since the result
  // of Find is used without a check.
  static bool Buy(int restaurant, int id, int coins = 0, int gems = 0) {
    GameSetting::IDRestaurant = restaurant;
    return UpgradePurchase{*UpgradeItem::Find(restaurant, id), 41, 42, 43}.Buy(coins, gems);
  }
};

TEST_F(Upgrading, EachRestaurantHasAsManyStepsAsTheLostScreensExpect) {
  const int steps[] = {16, 28, 32, 32, 28, 34, 32, 34};
  for (int restaurant = 1; restaurant <= 8; ++restaurant) {
    for (const UpgradeItem& item : UpgradeItem::Of(restaurant)) {
      // Has to be read before the purchases below, which change the level.
      EXPECT_EQ(item.RowsAt(1).next->Type == 1, item.IsOnCookTab()) << item.stem;
      // The answers are ignored: what counts is that the level stands at 3 after four attempts and
      // goes no further.
      for (int attempt = 0; attempt < 4; ++attempt) Buy(restaurant, item.id);
      EXPECT_EQ(item.Level(), 3) << item.stem;
    }
    EXPECT_EQ(Preferences::Int(Cat("UPGRADE_PROGRESS_RES", restaurant)), steps[restaurant - 1]);
  }
}

TEST_F(Upgrading, TakesBothPricesOrNothing) {
  DataManager::SetWorldmapCoins(1, 500);
  // Adds the difference to what is there, so the balance is 2 whatever it was before.
  GameConstan::AddGem("", "", "", 2 - GameConstan::GetGem());
  DataManager::GetDataRes(1).dataUpgrade.SetData({2, 2});  // full, as an old save has it
  // One coin and one gem are at hand, so the refusal must come from the full level.
  EXPECT_FALSE(Buy(1, 2, 1, 1));
  // One coin short with enough gems, then one gem short with enough coins. If either refusal kept
  // a part of the price, the exact purchase of 500 and 2 further down would fail.
  EXPECT_FALSE(Buy(2, 6, 501, 2));
  EXPECT_FALSE(Buy(2, 6, 500, 3));
  EXPECT_FALSE(GameSetting::isUpgradeRes2Egg);
  EXPECT_TRUE(Buy(2, 6, 500, 2));
  EXPECT_EQ(GameConstan::GetCoin() + GameConstan::GetGem(), 0);
  EXPECT_TRUE(GameSetting::isUpgradeRes2Egg);
  EXPECT_EQ(GameSetting::Res2_Egg_Up, 2);
}

TEST_F(Upgrading, SetsTheKitchensNumbersAndTheirKeys) {
  // Pairs of restaurant and item. The keys below are then checked for the number that belongs to
  // them, and some near misses for having stayed unset.
  for (auto [restaurant, id] : {std::pair{1, 1}, {1, 3}, {3, 3}, {5, 8}, {5, 10}, {8, 2}, {8, 5}, {8, 7}})
    Buy(restaurant, id);
  for (auto [key, value] : {std::pair{"TimeCookDonut_Juice", 41},
                            {"Res3_TimeCookLobster", 41},
                            {"Res3_TimeBurntLobster", 43},
                            {"Res_TimeBurntPan28", 43}})
    EXPECT_EQ(Preferences::Float(key), value) << key;
  for (auto [key, value] :
       {std::pair{"Res1_JuiceMachineSlot", 42}, {"Res5_MeatPrice", 41}, {"Res5_OtPrice", 41}})
    EXPECT_EQ(Preferences::Int(key), value) << key;
  for (const char* key : {"DonutJuice_Price", "Res_TimeCookPan58", "Res_Price_Item78"})
    EXPECT_FALSE(Preferences::Has(key)) << key;
  EXPECT_EQ(Common::Res3_TimeBurntLobster, 43);
  EXPECT_EQ(Common::Res_Price_Item7, 41);
  EXPECT_EQ(Common::Res_Price_Item2, 0);
}

TEST_F(Upgrading, AnEffectPlaysOnceForWhatWasBoughtSinceItWasLastSeen) {
  GameSetting::IDRestaurant = 2;
  Object& station = Object::Create("Station");
  station.SetActive(false);
  auto& effect = station.Add<EffectUpgrade>();
  effect.idItem = IDITEM::ID12;
  effect.LstUpgradeEffect = {Object::Create("First"), Object::Create("Second")};
  // Switches both pictures off, shows the station once and tells what came on: 0 for none, 1 for
  // the first, 2 for the second, 3 for both.
  auto show = [&] {
    for (const Ref<Object>& one : effect.LstUpgradeEffect) one->SetActive(false);
    station.SetActive(true);
    station.SetActive(false);
    return effect.LstUpgradeEffect[0]->IsActive() + 2 * effect.LstUpgradeEffect[1]->IsActive();
  };
  EXPECT_EQ(show(), 0);
  // The first purchase must light the first picture and the second one the second. Showing the
  // station again without a purchase must light neither.
  for (int step : {1, 2}) {
    Buy(2, 12);
    EXPECT_EQ(show(), step);
    EXPECT_EQ(show(), 0);
  }
}
}  // namespace
