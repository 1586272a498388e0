/*
 * Runs the cover that leads from one scene to another and checks where the player ends up, also
 * when the clock stands still or the target cannot be loaded. The tests ask for a scene by its
 * number, let frames pass and read back the name of the current scene. Scene names, the clock's
 * scale and the game settings are shared state, so a test that stops the clock starts it again at
 * its end.
 */
#include "game/app/LoadingNew.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/time/Clock.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"

namespace {
void Pass(double seconds) {
  for (double t = 0; t < seconds; t += 0.02) {
    Scenes::Step();
    Stage::Frame(0.02);
  }
}

// Goes from one scene to the other, and to the end.
void Switch(int from, int to) {
  Scenes::ShowNow(Scenes::Name(from));
  Templates::Create("Prefab/LoadingNew").Need<LoadingNew>().LoadingData(to);
  Pass(2);
}

struct Witness : Component {
  Ref<Object> fade;
  int told = 0;  // while the fade was still there
  // Adds 1 only while the fade is active, so a message that comes after it has gone leaves no
  // trace in the count.
  void Hear() { told += fade->IsActive(); }
};
COMPONENT(Witness, Component);

struct SceneSwitch : testing::Test {
  SceneSwitch() { Scenes::SetNames({"", "Demo", "Look", "Demo", "", "Demo"}); }
};
}  // namespace

TEST_F(SceneSwitch, GoesToOneSceneAtATimeEvenWhileTheGameStands) {
  Scenes::ShowNow("Demo");
  LoadingNew& cover = Templates::Create("Prefab/LoadingNew").Need<LoadingNew>();
  Clock::SetScale(0);
  cover.LoadingData(2);
  // The second request comes while the first is under way and is ignored: the end is scene 2,
  // "Look", and not scene 1.
  cover.LoadingData(1);
  Pass(0.45);
  EXPECT_EQ(Scenes::Current(), "Demo");
  EXPECT_TRUE(LoadingNew::isStartLoading);
  Pass(2);
  EXPECT_EQ(Scenes::Current(), "Look");
  EXPECT_FALSE(LoadingNew::isStartLoading);
  EXPECT_FALSE(LoadingNew::Instance);
  Clock::SetScale(1);
}

TEST_F(SceneSwitch, StaysWhereTheOtherSceneCannotBeLoaded) {
  Scenes::ShowNow("Popups");
  LoadingNew& cover = Templates::Create("Prefab/LoadingNew").Need<LoadingNew>();
  // Number 4 has an empty name. The error has to be announced before the call that causes it.
  ExpectError("there is no scene ''");
  cover.LoadingData(4);
  Pass(2);
  EXPECT_EQ(Scenes::Current(), "Popups");
  EXPECT_FALSE(cover.imgLoading->object().IsActive());
  EXPECT_TRUE(Object::FindAny("PopupError(Clone)"));
  // The failed attempt leaves the cover in working order, so the same one can go to another scene.
  cover.LoadingData(2);
  Pass(2);
  EXPECT_EQ(Scenes::Current(), "Look");
}

TEST_F(SceneSwitch, TellsThatTheSceneIsThereOnceItIsUncovered) {
  Scenes::ShowNow("Look");
  Object& fade = Templates::Create("Prefab/LoadingOut");
  Witness& witness = Object::Create("witness").Add<Witness>();
  witness.fade = fade;
  EventDispatcher::instance.AddListener(EventName::SwitchScene, {&witness, &Witness::Hear});
  Clock::SetScale(0);
  Pass(1.4);
  // The message comes between 1.4 and 1.6 seconds, although the clock stands still.
  EXPECT_EQ(witness.told, 0);
  Pass(0.2);
  EXPECT_EQ(witness.told, 1);
  EXPECT_FALSE(fade.IsActive());
  Clock::SetScale(1);
}

TEST_F(SceneSwitch, AReturnFromDecoratingOpensTheFeaturePackAgain) {
  struct Case {
    int from, to, world1, world2, world;
    bool coinTutorial, opens;
  };
  // From scene 3, world 1 must have reached 11. From scene 5, world 2 must have reached 2 unless
  // the coin tutorial is done. From scene 2 the pack does not open, whatever was reached.
  for (auto [from, to, world1, world2, world, coinTutorial, opens] : {
           Case{3, 1, 11, 0, 1, false, true},
           {3, 1, 10, 0, 1, false, false},
           {5, 2, 90, 2, 2, false, true},
           {5, 2, 90, 1, 2, false, false},
           {5, 2, 90, 1, 2, true, true},
           {2, 1, 90, 5, 1, false, false},
       }) {
    // "Demo" stands under several numbers, of which the first counts.
    Scenes::SetNames(from == 3   ? std::vector<std::string>{"", "Look", "", "Demo"}
                     : from == 5 ? std::vector<std::string>{"", "", "Look", "", "", "Demo"}
                                 : std::vector<std::string>{"", "Look", "Demo"});
    GameData::OnSetLevelUnlock(1, world1);
    GameData::OnSetLevelUnlock(2, world2);
    DataManager::SetTutorial("TUTORIAL_NEW_COIN", coinTutorial);
    GameSetting::IDWorldMap = world;
    // The 7 is a marker: it turns to 0 when the pack opens and stays when it does not.
    GameSetting::FeaturePack = 7;
    Switch(from, to);
    EXPECT_EQ(GameSetting::FeaturePack, opens ? 0 : 7)
        << from << " to " << to << ", " << world1 << " " << world2;
  }
}
