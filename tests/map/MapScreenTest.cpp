/*
 * Checks the map screen around the path: counters, badges, bars, signs, the side menu and the
 * change of worlds. The fixture starts the game's own set-up and loads its tables, so the tests
 * run against real data. Show stores an open level and a number of keys and then loads the map,
 * which takes its first state from them and from shared flags in GameSetting. Flags that describe
 * the return from a level therefore have to be set before Show.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Preferences.h"
#include "game/app/Zestoria.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/RestaurantFacts.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/ManageLevelExtras.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/MapBars.h"
#include "game/ui/popups/UIController.h"
#include "tests/play/Map.h"
#include "tests/play/Taught.h"

namespace {
// The map of world 1 as somebody sees it who comes back from a level.
struct MapScreenTest : testing::Test {
  MapScreenTest() {
    Zestoria();
    ConnectDB::LoadDataGame();
    KeepDailyPopupsAway();
    Teach();
  }
  ~MapScreenTest() override { Stage::Clear(); }

  // Level and keys are given apart so that a test can choose both. SetlevelKey comes after they
  // are stored and before the scene is loaded, so the map starts from values that fit.
  static void Show(int level, int keys) {
    GameData::OnSetLevelUnlock(1, level);
    DataManager::SetWorldMapKeys(1, keys);
    GameSetting::SetlevelKey();
    Scenes::ShowNow("Map1");
    Pass(0.2);
  }
  static void Pass(double seconds) {
    for (double t = 0; t < seconds; t += 0.05) Stage::Frame(0.05);
  }
  static std::string Shown(const char* path) { return Object::FindAny(path)->Need<Text>().Shown(); }
};
}  // namespace

TEST_F(MapScreenTest, AKeyOnItsWayIsNotCountedYet) {
  GameSetting::isShowKey = GameSetting::isEffectKeyCard = true;
  GameSetting::Num_Levels = 6;
  Show(7, 6);
  // Six keys are stored, but one is still flying to the counter. The number shows 5 until it
  // lands, or the key would seem to be counted twice.
  EXPECT_EQ(Shown("Keys/Number"), "5/90");
  Pass(4);
  EXPECT_EQ(Shown("Keys/Number"), "6/90");
}

TEST_F(MapScreenTest, ABadgeStaysWhileSomethingBehindItsButtonWaits) {
  Show(7, 6);
  const ButtonMap& buttons = *ButtonMap::Instance;
  // The mail reports through an event and the achievements through a direct call, yet both share
  // the menu's badge. Taking back one reason must not hide it while the other still holds.
  const auto mail = [](bool waits) {
    EventDispatcher::instance.Dispatch(EventName::ChangeActiveObjectnumMail, waits);
  };
  mail(true);
  ButtonMap::Instance->SetNumAchievement(true);
  ButtonMap::Instance->SetNumAchievement(false);
  EXPECT_TRUE(buttons.imgNoticebtnMenu->IsActive());
  mail(false);
  EXPECT_FALSE(buttons.imgNoticebtnMenu->IsActive());

  EXPECT_TRUE(buttons.objNoticeDeco->IsActive());  // for the free spin
  Preferences::SetText("FREE_SPIN_DAILY", "Ok");
  // With the free spin used up, cards are the reason left: one card is too few to pay and two are
  // enough. Hiding and showing the bars makes the badge look at the count again.
  for (auto [cards, pays] : {std::pair{1, false}, {2, true}}) {
    DataManager::m_DataCurrency.TotalCard = cards;
    MapBars::Hide();
    MapBars::Show();
    EXPECT_EQ(buttons.objNoticeDeco->IsActive(), pays);
  }
}

TEST_F(MapScreenTest, ButtonsAndCountersLeaveForAPopupAndComeBackToTheirPlaces) {
  Show(7, 6);
  Object& lower = *Object::FindAny("Lower");
  const Vec2 place = lower.pos, bar = TopBarMap::Instance->object().LocalPos();
  // Both rounds must end at the same place. A bar that took the spot where it was interrupted for
  // its home would drift a little further with each popup.
  for (int i = 0; i < 2; ++i) {
    MapBars::Hide();
    MapBars::Hide();         // by a button, and by the popup that it opens
    Pass(i == 0 ? 1 : 0.1);  // the second time the way back begins before the end
    EXPECT_FALSE(TopBarMap::Instance->Showing || ButtonMap::Instance->Showing);
    MapBars::Show();
    Pass(1);
    EXPECT_LT(Distance(lower.pos, place), 0.01f);
    EXPECT_LT(Distance(TopBarMap::Instance->object().LocalPos(), bar), 0.01f);
  }
}

TEST_F(MapScreenTest, CoinsCountUpToWhatThePlayerHas) {
  Show(7, 6);
  GameConstan::AddCoin("", "", "", 300);
  // The coins are stored at once, but the counter keeps the old 200 until its animation is asked
  // for.
  EXPECT_EQ(Shown("Coins/Number"), "200");
  TopBarMap::Instance->UpdateCoinsGemEffect();
  TopBarMap::Instance->RunAnimCoin();
  // The second start falls into the first one's run. The number must still end at 200 + 300 = 500,
  // and the icon must come to rest at its height of 4 instead of staying where the first hop was
  // cut off.
  TopBarMap::Instance->RunAnimCoin();
  Pass(1);
  EXPECT_EQ(Shown("Coins/Number"), "500");
  EXPECT_FLOAT_EQ(TopBarMap::Instance->imgCoins->pos.y, 4);
}

TEST_F(MapScreenTest, SignsTellTheKeysOfClosedRestaurants) {
  Show(21, 20);
  Pass(0.2);
  // The 20 keys count towards both signs at once, 30 for restaurant 3 and 60 for restaurant 4;
  // they are not divided between them.
  EXPECT_EQ(Shown("Keys3/Number"), "20/30");
  EXPECT_EQ(Shown("Keys4/Number"), "20/60");
}

TEST_F(MapScreenTest, TheNextLevelOpensAfterAWin) {
  // These flags say that an effect is to come, but none of them has anything to play. The map must
  // get past them and still open level 7 after 6 was played.
  GameSetting::isEffect3star = GameSetting::isEffectKeyCard = GameSetting::DoUnlockRes = true;  // forgotten
  GameSetting::Num_LevelsTmp = GameSetting::Num_Levels = 6;
  Show(7, 6);
  Pass(3);
  EXPECT_TRUE(UIController::IsOpen<LevelScreen>());
  EXPECT_EQ(LevelScreen::instance->txtLevel->Shown(), "Level 7-1");
}

TEST_F(MapScreenTest, WithoutLivesNoLevelOpens) {
  Show(7, 6);
  GameConstan::AddHeart(-5);
  // Index 6 is level 7, the open one, so missing lives are the reason that nothing opens.
  ManageLevel::Instance->Drag_Level.at(6)->ClickButton();
  Pass(0.2);
  EXPECT_FALSE(UIController::IsOpen<LevelScreen>());
}

// One without a building site would never open, and say nothing.
TEST_F(MapScreenTest, EveryRestaurantHasItsPlacesOnTheMap) {
  for (int world : {1, 2}) {
    SetProgress(world, 5);
    Scenes::ShowNow(Cat("Map", world));
    const ObjectMap& map = *ObjectMap::Instance;
    // An index below 0 is turned away before the cast to size_t, which would make it huge. An
    // entry in range still has to refer to an object.
    const auto has = [](const auto& list, int index) {
      return index >= 0 && index < int(list.size()) && list[size_t(index)];
    };
    for (const RestaurantFacts& one : RestaurantFacts::All()) {
      if (one.levels.world != world) continue;
      EXPECT_TRUE(has(map.btnUpgradeRes, one.upgrade) && has(map.objUpgradeRes, one.upgrade)) << one.name;
      EXPECT_TRUE(has(map.LstLevelOnScene1, one.levels.last - 1)) << one.name;
      EXPECT_TRUE(
          std::ranges::count(ManageLevelExtras::Instance->_managerResExtra, one.id, &ResExtraLevel::IDRes))
          << one.name;
      // The first restaurant has no gate, building site or sign, so the checks below don't apply
      // to it.
      if (one.id == 1) continue;  // stands from the start
      EXPECT_TRUE(KeyGates::Of(one.id)) << one.name;
      EXPECT_TRUE(has(map.btnProgress, one.site) && has(map.txtProgresRes, one.site)) << one.name;
      EXPECT_TRUE(has(map.ParentRes, one.site)) << one.name;
      EXPECT_TRUE(has(map.animResUnlock, one.building) && has(map.animResUnlock, one.sign)) << one.name;
    }
  }
}

TEST_F(MapScreenTest, AWorldThatIsEnteredIsTheOneToStartWith) {
  Show(90, 90);
  UIMapHandle::Instance->LoadingMap(2);
  EXPECT_EQ(GameSetting::maxLevelWorld, 130);
  EXPECT_EQ(Preferences::Int("WorldMap"), 2);
  const std::string first = DataManager::GetDataWorld(2).FIRSTPLAYMAP2.Get();
  EXPECT_FALSE(first.empty());
  // Without a number the map stays with the world that was entered last, here 2.
  UIMapHandle::Instance->LoadingMap(0);
  EXPECT_EQ(GameSetting::IDWorldMap, 2);
}

TEST_F(MapScreenTest, AWorldIsNotEnteredBeforeItsMapIsThere) {
  Show(90, 90);
  Preferences::SetText("UnlockWorld2", "ok");
  // The world is unlocked but its map isn't there yet. If it were, the test would prove nothing,
  // so it stops here.
  ASSERT_FALSE(GameSetting::HasMap2());
  UIMapHandle::Instance->OnShowWorldMap();
  EXPECT_EQ(GameSetting::IDWorldMap, 1);
  EXPECT_NE(Preferences::Int("WorldMap"), 2);
}

TEST_F(MapScreenTest, ThePathTurnsToTheRestaurantThatWasChosen) {
  GameSetting::ChooseRes2 = true;
  Show(75, 74);
  Pass(0.2);
  // The path would otherwise stand near level 75. Node 13 is level 14, and x 0 puts it in the
  // middle. The flag is used up, so the next visit starts at the player's own level.
  EXPECT_NEAR(ManageLevel::Instance->Node(13)->object().WorldPos().x, 0, 0.01f);
  EXPECT_FALSE(GameSetting::ChooseRes2);
}

TEST_F(MapScreenTest, TheSideMenuStartsOpen) {
  Show(7, 6);
  ButtonMap& buttons = *ButtonMap::Instance;
  EXPECT_TRUE(buttons.btnMail->object().IsShown());
  EXPECT_EQ(buttons.Group->scale, (Vec2{1, 1}));
  buttons.btnMenu->onClick.Invoke();
  Pass(0.5);
  EXPECT_FALSE(buttons.btnMail->object().IsShown());
}
