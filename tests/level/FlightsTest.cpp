/*
 * Checks the flights that carry a reward: the star of a collected coin and the like of a customer.
 * The objects are built by hand on an empty stage, and static values in GameSetting select the
 * behaviour. Clearing the stage in the destructor keeps objects of one test from being found by
 * the next.
 */
#include <gtest/gtest.h>

#include "engine/objects/Stage.h"
#include "game/core/GameSetting.h"
#include "game/gallery/ManageLike.h"
#include "game/level/CoinsEffect.h"

namespace {
struct Flights : testing::Test {
  ~Flights() override { Stage::Clear(); }
  static void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) Stage::Frame(0.02);
  }
};
}  // namespace

TEST_F(Flights, ACollectedCoinSendsItsBonusToTheDisplay) {
  Object& display = Object::Create("Display");
  display.pos = {5, 4};
  Object& flight = Object::Create("Flight");
  // Only a pattern: it stays inactive, and the effect sends off a copy, found below as
  // "Flight(Clone)".
  flight.SetActive(false);
  Object::Create("Star", &flight).Add<StarEffect>();
  for (int type : {1, 2}) {
    GameSetting::Current_Coins = 0;
    GameSetting::Type_Level = type;
    Object& coin = Object::Create("Coin");
    auto& effect = coin.Add<CoinsEffect>();
    effect.bonus = 20;
    effect.StarEffect = flight;
    effect.Topbar = display;
    effect.DestroyCoins();
    // The bonus counts at once, before the star lands, and only in a level of type 1.
    EXPECT_EQ(GameSetting::Current_Coins, type == 1 ? 20 : 0);
    EXPECT_FALSE(coin.IsShown());
    Object* star = Object::FindAny("Flight(Clone)");
    ASSERT_TRUE(star);
    Wait(0.9f);
    EXPECT_EQ(star->WorldPos(), display.WorldPos());
    EXPECT_GT(display.scale.x, 1);
    // Otherwise the search by name in the next round could find this old copy.
    star->Destroy();
  }
}

TEST_F(Flights, ALikeTakesTheWayOfItsLine) {
  auto& likes = Object::Create("Likes").Add<ManageLike>();
  for (int line = 0; line < 6; ++line) {
    Object& like = Object::Create("Like");
    like.SetActive(false);
    likes.LstObjLikes.push_back(like.Add<LikeEffect>());
  }
  struct Case {
    int restaurant, line;
    bool tablet;
    const char* path;
    Vec2 start;
  };
  GameSetting::Type_Level = 3;
  for (const Case& one : {Case{6, 2, false, "Line3", {}},
                          {6, 2, true, "CoinLine3", {}},
                          {1, 0, false, "CoinLine1", {}},
                          {4, 3, true, "CoinLine3", {176, 171}},
                          {4, 5, false, "Line4", {456.5f, 186.7f}},
                          {5, 5, true, "Line4", {-483, 134.9f}},
                          {11, 1, false, "", {}}}) {
    GameSetting::IDRestaurant = one.restaurant;
    GameSetting::isSceneIPAD = one.tablet;
    LikeEffect& like = *likes.LstObjLikes[size_t(one.line)];
    like.path.clear();
    like.object().pos = {};
    likes.ShowLikeEffect(one.line);
    EXPECT_TRUE(like.object().IsActive());
    EXPECT_EQ(like.path, one.path) << one.restaurant << ' ' << one.line;
    EXPECT_EQ(like.object().pos, one.start);
    like.object().SetActive(false);
  }
  GameSetting::Type_Level = 1;
  likes.ShowLikeEffect(0);
  EXPECT_FALSE(likes.LstObjLikes[0]->object().IsActive());
}
