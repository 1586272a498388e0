/*
 * Runs level effects, sound switches, advert rules and restaurant bundles against the engine and
 * reads the outcome from objects, mixers and preferences. Pass moves the stage on by hand, so a
 * check can fall in the middle of an animation. Much of what the calls work on is static, such as
 * GameSetting, Clock and Preferences, so tests put the values they depend on in place before they
 * act.
 */
#include "game/core/LevelActions.h"

#include <gtest/gtest.h>
#include <stdlib.h>

#include "engine/base/Log.h"
#include "engine/controls/Rig.h"
#include "engine/draw/Image.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/Bundles.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"

namespace {
// Small steps let an animation go through its middle states. The rounding of t may add or drop a
// frame, so checks in mid-animation need a tolerance.
void Pass(float seconds) {
  for (float t = 0; t < seconds; t += 0.01f) Stage::Frame(0.01);
}
}  // namespace

TEST(LevelActions, ADishBouncesOnItsLowerEdgeAndComesToRest) {
  Object& dish = Object::Create("dish");
  dish.SetSize({100, 80});
  dish.pos = {10, 20};
  // World height of the lower edge, which must hold still while the dish is stretched.
  const float bottom = dish.ToWorld().ty + dish.Bounds().min.y;
  LevelActions::AnimFood(dish, 0.05f);
  Pass(0.075f);
  EXPECT_NEAR(dish.scale.x, 1.12f, 0.05f);
  EXPECT_NEAR(dish.ToWorld().ty + dish.Bounds().min.y, bottom, 0.01f);
  Pass(0.4f);
  EXPECT_EQ(dish.pos, Vec2(10, 20));
  EXPECT_EQ(dish.scale, Vec2(1, 1));
  EXPECT_EQ(dish.pivot, Vec2(0.5f, 0.5f));
}

TEST(LevelActions, TheNextBounceEndsTheOneBefore) {
  Object& first = Object::Create("first");
  Object& second = Object::Create("second");
  first.SetSize({100, 80});
  LevelActions::AnimFood(first, 0);
  Pass(0.1f);
  LevelActions::AnimFood(second, 0);
  // No frame has passed since the second bounce began, so that call itself must have put the first
  // dish back.
  EXPECT_EQ(first.pos, Vec2());
  EXPECT_EQ(first.scale, Vec2(1, 1));
  EXPECT_EQ(first.pivot, Vec2(0.5f, 0.5f));
  LevelActions::AnimFood(second, 0);
  second.Destroy();
  LevelActions::AnimFood(first, 0);  // whatever became of it
}

TEST(LevelActions, TheDarkComesWhileTheGameStands) {
  Image& black = Object::Create("black").Add<Image>();
  // Game time stands still from here, so the fade has to run on time that this scale leaves alone.
  Clock::SetScale(0);
  LevelActions::setAlphaBlack(black.object());
  EXPECT_EQ(black.color.a, 0);
  Pass(0.6f);
  EXPECT_FLOAT_EQ(black.color.a, 0.87f);
  LevelActions::HideBlack(black.object());
  Pass(0.3f);
  EXPECT_EQ(black.color.a, 0);
}

TEST(LevelActions, SoundsFollowThePlayersSwitches) {
  LevelActions::PlayAllAudio();
  EXPECT_EQ(Sound::GetMixer(Mixer::MusicVol), 0);
  Preferences::SetInt("SoundVol", 0);
  LevelActions::StopAllAudio();
  EXPECT_EQ(Sound::GetMixer(Mixer::SoundVol), 0);  // clicks are still heard
  LevelActions::PlayAllAudio();
  EXPECT_EQ(Sound::GetMixer(Mixer::MusicVol), 0);
  // The one preference SoundVol mutes this channel and ClockVol alike; -80 is a muted channel, 0
  // an open one.
  EXPECT_EQ(Sound::GetMixer(Mixer::SoundVol), -80);
  EXPECT_EQ(Sound::GetMixer(Mixer::ClockVol), -80);
}

TEST(PlatformCalls, AnAdvertComesAfterEnoughLevels) {
  struct Case {
    int world, level, levelEnds, switchedOn;
    const char* noAds;
    bool shown;
  };
  // In world 1, level 5 fails even after nine level ends, and level 6 fails after two but not
  // after three. Level 1 of world 2 is late enough.
  for (const Case& end : {Case{1, 5, 9, 1, "", false},
                          {1, 6, 3, 1, "", true},
                          {1, 6, 2, 1, "", false},
                          {2, 1, 3, 1, "", true},
                          {1, 6, 3, 0, "", false},
                          {1, 6, 3, 1, "ok", false}}) {
    GameSetting::IDWorldMap = end.world;
    GameSetting::State_AdsWin = end.switchedOn;
    GameSetting::showNoAds = false;
    DataManager::m_DataCurrency.NoAds = end.noAds;
    Preferences::SetInt("MaxAdsEndgameTemp", end.levelEnds);
    GameSetting::showAdsGameWin("test", end.level);
    EXPECT_EQ(GameSetting::showNoAds, end.shown) << end.level;
    // The count starts anew when an advert was shown; otherwise it is kept for the next win.
    EXPECT_EQ(Preferences::Int("MaxAdsEndgameTemp"), end.shown ? 0 : end.levelEnds);
  }
}

TEST(Bundles, OneRestaurantIsOpenAtATime) {
  char folder[] = "/tmp/bundlesXXXXXX";
  ASSERT_TRUE(mkdtemp(folder));
  Files::UseFolder(folder);
  // Both folders hold a template called Plate, and the differing object names tell which one is
  // open.
  Files::Write(Files::Data() + "/res5/templates/Plate.xml", "<Object name=\"Plate\"/>");
  Files::Write(Files::Data() + "/res5/skeletons/Bin.xml", "<Skeleton size=\"5 5\"/>");
  Files::Write(Files::Data() + "/res7/templates/Plate.xml", "<Object name=\"Board\"/>");
  GameSetting::CheckLoadBundleRes(5);
  EXPECT_EQ(Templates::Find("Plate")->Name(), "Plate");
  EXPECT_EQ(Rig::Load("Bin")->size.x, 5);
  GameSetting::CheckLoadBundleRes(7);
  EXPECT_EQ(Templates::Find("Plate")->Name(), "Board");
  EXPECT_NE(Rig::Load("Bin")->size.x, 5);  // the game's own
  ExpectError("restaurant 6");
  GameSetting::CheckLoadBundleRes(6);
  // Nothing was written for 6, yet 7 must be closed all the same, or its templates would serve the
  // wrong restaurant.
  EXPECT_FALSE(Templates::Has("Plate"));
  GameSetting::CheckLoadBundleRes(5);
  EXPECT_TRUE(Templates::Has("Plate"));
  GameSetting::CheckLoadBundleRes(1);
  EXPECT_FALSE(Templates::Has("Plate"));
  Stage::Clear();
  Files::Remove(folder);
}
