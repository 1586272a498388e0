/*
 * Runs animated components through simulated time and checks where they come to rest and what
 * being hidden does to them. A test builds its objects by hand, adds the component, lets Pass
 * drive Stage::Frame and then reads scales, positions or counters. Several switch an object off in
 * the middle of a movement, where it could be left half done or start twice. The clock, the tweens
 * and the pointer are shared by the whole program, so a test sets the time scale or input it
 * needs.
 */
#include <gtest/gtest.h>

#include "engine/controls/EventTrigger.h"
#include "engine/controls/Skeleton.h"
#include "engine/controls/Taps.h"
#include "engine/objects/Stage.h"
#include "engine/time/Clock.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/gallery/ButtonMotion.h"
#include "game/gallery/ControCam.h"
#include "game/gallery/MapParts.h"
#include "game/gallery/Motions.h"
#include "game/map/path/MapAnimations.h"
#include "game/ui/motion/ClickHandlers.h"
#include "game/ui/motion/MonoExtensions.h"
#include "game/ui/motion/Placing.h"

namespace {
constexpr double frame = 1. / 64;  // adds up without rounding
// Rounds up to whole frames: 0.01 gives one, and 0.1 gives seven, as 0.1 * 64 is 6.4.
void Pass(double seconds) {
  for (double t = 0; t < seconds; t += frame) Stage::Frame(frame);
}

}  // namespace

class AnimationsTest : public testing::TestWithParam<const char*> {};

TEST_P(AnimationsTest, EndsWhenItIsHiddenAndBeginsAnewOnce) {
  Object& object = Object::Create("object");
  object.SetActive(false);
  object.Add(*FindComponentType(GetParam()));
  for (const char* part : {"plate", "food", "topping"}) Object::Create(part, &object);

  int first = 0;
  for (int round = 0; round < 3; ++round) {
    object.SetActive(true);
    int most = 0;  // movements at a time; a second loop would double them
    // Finds the largest number of tweens at once in about 4.7 seconds. The first round sets the
    // measure: if it was 2, a loop started twice would give 4, above the limit of 3.
    for (int i = 0; i < 300; ++i) Pass(frame), most = std::max(most, Tween::Count());
    if (!round) first = most;
    EXPECT_GT(most, 0);
    EXPECT_LT(most, first * 1.5) << "shown for the " << round + 1 << ". time";
    object.SetActive(false);
    Pass(frame);
    EXPECT_EQ(Tween::Count(), 0);
  }
}
// The component names also become test names, for which gtest allows only letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(All, AnimationsTest,
                         testing::Values("AnimationDailyBonus", "thiennga", "TodayAnimation",
                                         "UIEffectButton", "EffectGift", "DiskFoodAnim"),
                         [](const auto& test) { return std::string(test.param); });

TEST(Animations, TheSignOfMoreLevelsIsThereOnceAllKeysAreWon) {
  Object& object = Object::Create("sign");
  object.SetActive(false);
  auto& sign = object.Add<AnimComingSoon>();
  sign.btnCom = object.Add<Button>();
  sign.StartPos = {10, 0};
  sign.posrandom = {{160, 0}};
  GameSetting::IDWorldMap = 1;
  // With 89 keys the sign switches itself off as soon as it is shown, and the event for the 90th
  // has to reach it while it is off.
  DataManager::SetWorldMapKeys(1, 89);
  object.SetActive(true);
  EXPECT_FALSE(object.IsActive());
  DataManager::SetWorldMapKeys(1, 90);
  EventDispatcher::instance.Dispatch(EventName::ChangeActiveCoomingSoon);
  EXPECT_TRUE(object.IsActive());
  EXPECT_EQ(object.pos.x, 10);
  Pass(7.5);
  // Half of the way, as (10 + 160) / 2 = 85. The three hidden seconds below must not add to it.
  EXPECT_NEAR(object.pos.x, 85, 1);
  object.SetActive(false);
  Pass(3);
  object.SetActive(true);  // where it was
  EXPECT_NEAR(object.pos.x, 85, 1);
}

TEST(Animations, TheChefWaitsAndLooksAroundByTurns) {
  Object& object = Object::Create("chef");
  auto& chef = object.Add<Skeleton>();
  chef.data = "Chef";
  object.Add<MCMap>();
  EXPECT_EQ(chef.Current(), "front/waiting");
  Pass(2.6);
  EXPECT_EQ(chef.Current(), "front/idle");
  Pass(2);
  EXPECT_EQ(chef.Current(), "front/waiting");
}

TEST(Animations, ABeamReachesItsTarget) {
  Object& object = Object::Create("beam");
  object.pivot = {0, 0.5f};
  object.SetSize({20, 5});
  Object& target = Object::Create("target");
  // The target is 50 away from the origin, by 30 and 40, so a beam of 20 that starts there has to
  // be turned and stretched 2.5 times for its far end to reach it.
  target.pos = {-30, 40};
  object.Add<RotateToTarget>().m_Target = target;
  Pass(0.05);
  EXPECT_LT(Distance(object.ToWorld() * Vec2{20, 0}, target.WorldPos()), 0.01f);
}

TEST(ClickHandlers, AButtonIsAsLargeAsEverAfterEachTap) {
  Clock::SetScale(0);
  Object& object = Object::Create("button");
  object.scale = {1.2f, 1.2f};
  auto& jelly = object.Add<UIClickHandle>();
  jelly.OnClicked({});
  Pass(6 * frame);
  // 1.2 * 1.08 is 1.296 and 1.2 * 0.94 is 1.128, so the button is wide and flat at this moment.
  // The next click falls right into this and must not take the squeezed size for the button's own.
  EXPECT_NEAR(object.scale.x, 1.296f, 0.01f);
  EXPECT_NEAR(object.scale.y, 1.128f, 0.01f);
  jelly.OnClicked({});
  Pass(0.45);
  EXPECT_EQ(object.scale, Vec2(1.2f, 1.2f));
  jelly.OnClicked({});
  Pass(0.15);
  object.SetActive(false);  // such as a tab that goes with its page
  object.SetActive(true);
  EXPECT_EQ(object.scale, Vec2(1.2f, 1.2f));

  Object& other = Object::Create("other");
  auto& press = other.Add<UIButtonHandle>();
  press.OnPressed({});
  Pass(0.02);
  press.OnReleased({});
  Pass(0.4);
  EXPECT_EQ(other.scale, Vec2(1, 1));
  press.OnPressed({});
  Pass(0.2);
  other.SetActive(false);
  EXPECT_EQ(other.scale, Vec2(1, 1));
}

TEST(ControCam, TheWorldStaysUnderThePointerAndTheZoomInItsLimits) {
  Stage::input = Taps::Step;
  Object& object = Object::Create("camera");
  auto& camera = object.Add<Camera>();
  auto& control = object.Add<ControCam>();
  Taps::HoldMiddle(true);
  Taps::Move(0, {100, 100});
  Pass(0.01);
  // This point of the world has to stay under the pointer while the middle button is held, and
  // where it was left once the button is up.
  const Vec2 grabbed = camera.WorldPoint({100, 100});
  Taps::Move(0, {300, 50});
  Pass(0.01);
  EXPECT_LT(Distance(camera.WorldPoint({300, 50}), grabbed), 0.001f);
  Taps::HoldMiddle(false);
  Taps::Move(0, {0, 0});
  Pass(0.01);
  EXPECT_LT(Distance(camera.WorldPoint({300, 50}), grabbed), 0.001f);

  struct Case {
    float wheel, size;
  };
  // A turn goes on from the size the last one left, 5 for each unit: 80 - 3 * 5 is 65. Turns of
  // -100 and 100 would go far beyond and are held at 80 and 0.
  for (Case turn : {Case{-1, 10}, {-100, 80}, {3, 65}, {100, 0}}) {
    Taps::Wheel({}, turn.wheel);
    Pass(0.01);
    EXPECT_EQ(camera.size, turn.size);
  }
  control.zoom(-1);
  EXPECT_EQ(camera.size, 5);
}

TEST(MonoExtensions, CallsComeOnRealTimeWhileTheirHostIsShown) {
  Clock::SetScale(0);
  auto& host = Object::Create("host").Add<Collider>();
  int once = 0, often = 0;
  MonoExtensions::InvokeSafe(host, [&] { ++once; }, 0.5f);
  MonoExtensions::InvokeSafe(host, {}, 0.1f);
  // Comes at 0 and at 0.25 within the first 0.4 seconds, which makes two. Hiding the host ends
  // this and the waiting single call for good, even if it is shown again before the next frame.
  MonoExtensions::InvokeRepeatingSafe(host, [&] { ++often; }, 0, 0.25f);
  Pass(0.4);
  EXPECT_EQ(once, 0);
  EXPECT_EQ(often, 2);
  host.object().SetActive(false);
  host.object().SetActive(true);
  Pass(1);
  EXPECT_EQ(once, 0);
  EXPECT_EQ(often, 2);
}
