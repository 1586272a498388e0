/*
 * Sends effects, dishes and rewards on their way in simulated time and counts in arrived how often
 * their callback comes. The fixture puts a host and a controller on the stage; effects show up as
 * children of the host, copies with '(Clone)' after the name, and Shown counts them by that name.
 * Pass moves time on in frames of 0.02 seconds, so a test can look shortly before and after the
 * moment of arrival. Loops over several flights set arrived back to 0 for each.
 */
#include <gtest/gtest.h>

#include "engine/controls/Particles.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"
#include "game/ui/effects/EffectController.h"

class EffectsTest : public testing::Test {
 protected:
  // Members are made in the order of their declaration, so the sounds and the host are on the
  // stage before the controller is.
  Object& sounds = Templates::Create("Prefabs/AudioManage");
  Object& host = MakeHost();
  EffectController& effects = Templates::Create("Prefabs/EffectController").Need<EffectController>();
  int arrived = 0;
  EffectController::Action arrive = [this] { ++arrived; };

  void SetUp() override { Pass(0.02); }
  static Object& MakeHost() {
    Object& host = Templates::Create("Prefabs/ParentEffect");
    host.SetName("ParentEffect");
    return host;
  }
  static void Pass(double seconds) {
    // The 0.001 keeps a remainder of rounding from adding another frame.
    for (; seconds > 0.001; seconds -= 0.02) Stage::Frame(0.02);
  }
  // An effect shrunk to nothing counts as gone even if its object is still there. The whole name
  // must match, so copies are counted apart from their original.
  int Shown(std::string_view name) const {
    int count = 0;
    for (Object* each : host.Children())
      count += each->Name() == name && each->IsShown() && each->scale != Vec2();
    return count;
  }
};

TEST_F(EffectsTest, EveryEffectThatIsAskedForByNameIsThere) {
  for (const char* name : {EffectName::EffectDefaul,
                           EffectName::EffectStar,
                           EffectName::EffectPoint,
                           EffectName::EffectHeart,
                           EffectName::EffectCollectCoin,
                           EffectName::EffectPoinLight,
                           EffectName::EffectKey,
                           EffectName::EffectSmoke,
                           EffectName::EffectLightYellow,
                           EffectName::EffectBufterFly,
                           EffectName::EffectDiamon,
                           EffectName::EffectDolar,
                           EffectName::EffectPointLightV2,
                           EffectName::EffectCoinSingle,
                           EffectName::EffectPointV3,
                           EffectName::CoinFly,
                           EffectName::GemFly,
                           EffectName::KeyFly,
                           EffectName::CardFly,
                           EffectName::EffectPointDishDW,
                           EffectName::CupcakeFly,
                           EffectName::EffectLineLight,
                           EffectName::EffectFollowLine,
                           EffectName::EffectFollowLineV2,
                           EffectName::EffectLineBoost,
                           EffectName::EffectLiveMusic1,
                           EffectName::EffectLiveMusic2,
                           EffectName::intHeartFly,
                           EffectName::NomalHeartFly,
                           EffectName::EffectLineKeyCard,
                           EffectName::EffectKeyOutline,
                           EffectName::EffectCardOutline}) {
    effects.RunEffectTransForm({}, name, arrive);
    // Read and set back to 0 in one go: the name must answer exactly once, and without a frame
    // passing.
    EXPECT_EQ(std::exchange(arrived, 0), 1) << name;
  }
  effects.RunEffectTransForm({}, "Nothing(Clone)", arrive);
  EXPECT_EQ(arrived, 0);
}

TEST_F(EffectsTest, ABurstThatStillPlaysGetsHelpFromACopy) {
  const std::string name = EffectName::EffectCollectCoin;
  effects.RunEffect(host, name, arrive, true);
  EXPECT_EQ(arrived, 1);  // at once, not at its end
  effects.RunEffect(host, name, arrive, true);
  // The first burst plays in the host's own effect and, while that is busy, the second in a copy.
  // Two seconds later the copy is gone and the host's own is used again.
  EXPECT_EQ(Shown(name), 1);
  EXPECT_EQ(Shown(name + "(Clone)"), 1);
  Pass(2);
  EXPECT_EQ(Shown(name + "(Clone)"), 0);
  effects.RunEffect(host, name, arrive, true);  // free again
  EXPECT_EQ(Shown(name + "(Clone)"), 0);
  EXPECT_EQ(arrived, 3);
}

TEST_F(EffectsTest, AnArcBulgesToTheLeftOfItsWay) {
  struct Case {
    Vec2 to, middle;
  };
  // The way is a sixth of a circle: for a length of 1 the radius is 1 and the bulge 1 - cos 30° =
  // 0.134, upwards when going right and downwards when going left. A way of no length must still
  // arrive, and in the same time.
  for (Case way : {Case{{1, 0}, {0.5f, 0.134f}}, {{-1, 0}, {-0.5f, -0.134f}}, {{0, 0}, {0, 0}}}) {
    Object& dish = Object::Create("dish");
    Ref<Object> flown = dish;
    arrived = 0;
    effects.MoveFood(dish, {}, way.to, -3, 1, arrive, true);
    // The second part has run for 0.1 of its 0.6 by now: 0.4 + 0.6 * 0.1 / 0.6 = 0.5, the middle.
    // The end is due at 1.2, between the 1.16 and 1.24 checked below.
    Pass(0.7);  // 0.4 of the way take 0.6, the rest as long
    EXPECT_LT(Distance(dish.WorldPos(), way.middle), 0.02f) << way.to.x;
    Pass(0.46);
    EXPECT_EQ(arrived, 0);
    Pass(0.08);
    EXPECT_EQ(arrived, 1);
    EXPECT_FALSE(flown);
  }
}

TEST_F(EffectsTest, AParabolaAlwaysArrives) {
  struct Case {
    Vec2 to;
    float seconds, height;
  };
  // The speed of 2 applies to the horizontal distance, so {-4, 2} takes 4 / 2 = 2 seconds as well.
  // Half way, its height is 2 / 2 + 3 = 4. Straight up there is no bulge, and 4 / 2 = 2 is just
  // the middle.
  for (Case way : {Case{{4, 0}, 2, 3}, {{-4, 2}, 2, 4}, {{0, 4}, 2, 2}}) {
    Object& coin = Object::Create("coin");
    arrived = 0;
    effects.MoveObjectParabolBasic(coin, {}, way.to, 2, 3, arrive, true);
    Pass(way.seconds / 2);
    EXPECT_LT(Distance(coin.WorldPos(), {way.to.x / 2, way.height}), 0.1f) << way.to.x;
    Pass(way.seconds / 2 + 0.04);
    EXPECT_EQ(arrived, 1);
    EXPECT_EQ(coin.WorldPos(), way.to);
    EXPECT_FALSE(coin.IsActive());
  }
  // From a point to itself there is nothing to fly, so the callback comes before any frame and
  // makes arrived 2.
  effects.MoveObjectParabolBasic(Object::Create("still"), {1, 1}, {1, 1}, 2, 3, arrive, false);
  EXPECT_EQ(arrived, 2);
}

TEST_F(EffectsTest, WhatIsGoneOnItsWayNeverArrives) {
  Object& dish = Object::Create("dish");
  Object& coin = Object::Create("coin");
  effects.MoveReward(&dish, {}, {1, 1}, 0, 1, arrive, true, 0.5f);
  effects.MoveReward(nullptr, {}, {1, 1}, 0, 1, arrive, true, 0.5f);
  effects.MoveObjectParabolBasic(coin, {}, {1, 1}, 1, 3, arrive, true);
  Pass(0.5);
  // Both are destroyed in mid-flight; neither they nor the null object above may call arrive.
  dish.Destroy();
  coin.Destroy();
  Pass(2);
  EXPECT_EQ(arrived, 0);
}

TEST_F(EffectsTest, RewardsVanishAtTheirCounterWhileTheirTrailFades) {
  const std::string copies = std::string(EffectName::GemFly) + "(Clone)";
  effects.MoveEffectDuration(EffectName::GemFly, {}, {2, 2}, -3, 0.5f, arrive, false, true, false);
  EXPECT_EQ(Shown(copies), 1);
  Pass(0.64);
  EXPECT_EQ(arrived, 1);
  EXPECT_EQ(Shown(copies), 0);
  // The copy outlives its arrival, unseen by Shown, because its trail still has to fade; it must
  // be gone about a second later.
  EXPECT_TRUE(host.Find(copies));
  Pass(1.1);
  EXPECT_FALSE(host.Find(copies));
}

TEST_F(EffectsTest, BurstsOfRewardsDoNotDisturbEachOther) {
  for (int i = 0; i < 2; ++i)
    effects.MoveObjectBurst(EffectName::CoinFly, {}, {2, 2}, 4, -2, arrive, true, 5);
  Pass(0.3);
  // Three from each burst. At 0.9 seconds all six have arrived in silence, and by 2.5 the sound
  // must have been heard.
  EXPECT_EQ(Shown(std::string(EffectName::CoinFly) + "(Clone)"), 6);
  Pass(0.6);
  EXPECT_EQ(arrived, 6);
  EXPECT_FALSE(Sound::Heard("snd_DiamondGain"));
  Pass(1.6);
  EXPECT_TRUE(Sound::Heard("snd_DiamondGain"));
}

TEST_F(EffectsTest, AnotherSceneGetsItsOwnEffects) {
  host.Destroy();
  Pass(0.02);
  // Without a host the request comes to nothing and does not call back. Once a new host is there,
  // the old controller must serve it, for effects still refers to that one.
  effects.RunEffectTransForm({}, EffectName::EffectStar, arrive);
  EXPECT_EQ(arrived, 0);
  MakeHost();
  Templates::Create("Prefabs/EffectController");  // the new scene's, which gives way
  Pass(0.02);
  effects.RunEffectTransForm({}, EffectName::EffectStar, arrive);
  EXPECT_EQ(arrived, 1);
}
