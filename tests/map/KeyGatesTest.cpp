/*
 * Plays the gates on the map's path, where keys open restaurants, landmarks and the next world,
 * and checks what is stored, paid and shown. A test stores progress, loads the map scene and runs
 * frames by hand, then taps a level or calls a popup and reads the result from the shared game
 * state. Progress has to be stored before the scene is loaded. The map can open a level by itself
 * once a popup has gone, so tests that run on after one switch that off first.
 */
#include "game/map/path/KeyGates.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Writing.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Files.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/Infokey.h"
#include "game/map/path/KeyPopups.h"
#include "game/map/path/Landmark.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/MysteryGift.h"
#include "game/map/path/NewRestaurant.h"
#include "game/map/path/ObjectMap.h"
#include "game/map/path/UnlockNewWorld.h"
#include "game/ui/popups/UIController.h"
#include "tests/play/Map.h"

namespace {
struct KeyGatesTest : testing::Test {
  KeyGatesTest() {
    TextStyles::Load();
    Scenes::SetNames({"DownloadData", "Map1", "Map2", "Decorate1", "", "Decorate2", "Gameplay"});
  }
  ~KeyGatesTest() override { Stage::Clear(); }

  // missingKeys is how many of the latest keys are left out: level 11 with 2 missing has 8 of its
  // 10. The short wait lets the scene settle before it is tapped.
  static void Show(int level, int missingKeys = 0) {
    SetProgress(1, level, missingKeys);
    Scenes::ShowNow("Map1");
    Pass(0.2);
  }
  static void Pass(double seconds) {
    for (double t = 0; t < seconds; t += 0.05) Stage::Frame(0.05);
  }
  // At most 20 seconds.
  static bool Await(const std::function<bool()>& condition) {
    // The condition is asked before each frame, so one that already holds costs no time. It is
    // asked again at the end, so it must not change anything itself.
    for (int i = 0; i < 400 && !condition(); ++i) Stage::Frame(0.05);
    return condition();
  }
  // Nodes count from 0, so level 11 is node 10.
  static void Tap(int level) { ManageLevel::Instance->Node(level - 1)->ClickButton(); }
  // This acts on the map that is loaded now; after another ShowNow it has to be called again.
  static void OpenNothing() { ManageLevel::Instance->isAutoShowLevel = false; }
  // Neither beyond the screen's edge nor under the buttons along it.
  static bool IsInTheClear(const Object& object) {
    // The bounds are looked up on each call, because loading a map or scrolling it moves what was
    // measured before. Y grows upwards, so the object must begin above the top of the lower
    // buttons.
    auto place = [](const char* name) { return Screen::Bounds(*Object::FindAny(name)); };
    const Rect own = Screen::Bounds(object);
    return own.min.x >= place("Buttons/Left").max.x && own.max.x <= place("Buttons/Right").min.x &&
           own.min.y >= place("Buttons/Lower").max.y;
  }
  static bool IsRestaurantOpen(int restaurant) {
    return DataManager::GetDataRes(restaurant).UnlockRes == "ok";
  }
};
}  // namespace

TEST_F(KeyGatesTest, ARestaurantOpensOnceAndPaysOnce) {
  Show(11);
  DataManager::SetWorldMapKeys(1, 12);  // more than the gate asks for
  const int gems = GameConstan::GetGem();
  // Two taps without a frame between them, as from a quick finger. The second comes while the
  // first is still being handled and must not open or count the gate again.
  Tap(11);
  Tap(11);
  ASSERT_TRUE(Await([] { return bool(NewRestaurant::Instance); }));
  EXPECT_TRUE(IsRestaurantOpen(2));
  // The next gate after 11 is at 21. A second step here or after the popup would skip it.
  EXPECT_EQ(GameSetting::GetKeyUnlock(), 21);
  EXPECT_EQ(GameSetting::GetScoreDailyTask(32), 1);
  const int reward = NewRestaurant::Instance->rewardGems;
  // The gems are already stored while the popup is up. Hide follows twice below, and neither call
  // may add them again.
  EXPECT_EQ(GameConstan::GetGem(), gems + reward);  // also when the game ends here
  NewRestaurant::Instance->Hide();
  NewRestaurant::Instance->Hide();
  ASSERT_TRUE(Await([] { return !NewRestaurant::Instance; }));
  OpenNothing();
  Pass(2);
  EXPECT_GT(reward, 0);
  EXPECT_EQ(GameConstan::GetGem(), gems + reward);
  EXPECT_EQ(GameSetting::GetKeyUnlock(), 21);
  EXPECT_EQ(GameSetting::LevelFindKey, 11);
}

TEST_F(KeyGatesTest, ARestaurantThatBringsNothingLeavesByItself) {
  Show(11);
  // The popup is made from its template instead of by a tap on the gate, so no reward was handed
  // to it. Hide then has nothing to show first, and it is gone within 0.1 s.
  NewRestaurant& news =
      Templates::Create("Prefabs/NewRestaurant", UIController::Instance->_parent.Get()).Need<NewRestaurant>();
  news.SetIDResIdLevel(2, 11);
  news.UpdateUI();
  news.Hide();
  Pass(0.1);
  EXPECT_FALSE(NewRestaurant::Instance);
  OpenNothing();
}

TEST_F(KeyGatesTest, ALandmarkWakesOnlyWhenItsGateIsNextAndCountsOnce) {
  // The next level is one of a restaurant that need not be there.
  WatchErrors([](std::string_view error) { return !error.ends_with(" is missing"); });
  Show(21);
  Landmark& first = *ObjectMap::Instance->GetLandmark(0);
  // Level 21 is the gate of landmark 0, so its hand invites a tap while that of landmark 1 waits
  // for its own turn.
  EXPECT_TRUE(first.animHand->IsActive());
  EXPECT_FALSE(ObjectMap::Instance->GetLandmark(1)->animHand->IsActive());
  Tap(21);
  Tap(21);
  // Tapping starts the claim but counts nothing yet. The daily task and the next gate, 31, move
  // with PlayAnimReward, and calling that twice moves them once.
  EXPECT_EQ(GameSetting::GetScoreDailyTask(32), 0);
  first.PlayAnimReward();
  first.PlayAnimReward();
  EXPECT_EQ(GameSetting::GetScoreDailyTask(32), 1);
  EXPECT_EQ(GameSetting::GetKeyUnlock(), 31);
  ASSERT_TRUE(Await([] { return bool(MysteryGift::Instance); }));
  // The place of a claimed landmark stays empty in the list, so the indices of the others don't
  // shift.
  EXPECT_FALSE(ObjectMap::Instance->GetLandmark(0));
  EXPECT_FALSE(GameSetting::isTapingLandmark);
  MysteryGift::Instance->Hide();  // opens the free box first
  ASSERT_TRUE(Await([] { return !MysteryGift::Instance; }));
  OpenNothing();
  Pass(0.5);
  EXPECT_EQ(GameSetting::LevelFindKey, 21);

  // Loading the map afresh shows that the landmark stays away because of the stored progress, not
  // just because this scene removed it.
  Scenes::ShowNow("Map1");
  Pass(0.2);
  OpenNothing();
  EXPECT_FALSE(ObjectMap::Instance->GetLandmark(0));
}

TEST_F(KeyGatesTest, WorldTwoBeginsWithItsFirstRestaurant) {
  SetProgress(2, 1);
  DataManager::SetTutorial("TUTORIAL_NEW_COIN", 0);
  Scenes::ShowNow("Map2");
  Pass(0.2);
  // A node exists from the start and is hidden by the alpha of its icon, so looking for the object
  // would not tell whether it is seen.
  auto isSeen = [](int level) { return ManageLevel::Instance->Node(level - 1)->imgIcon->color.a > 0; };
  EXPECT_TRUE(isSeen(1));
  EXPECT_FALSE(isSeen(2) || isSeen(11));
  // No tap is needed here: the world's first level is itself the gate of restaurant 5.
  ASSERT_TRUE(Await([] { return bool(NewRestaurant::Instance); }));
  EXPECT_TRUE(IsRestaurantOpen(5));
  EXPECT_EQ(GameSetting::GetKeyUnlock(), 11);
  NewRestaurant::Instance->Hide();
  ASSERT_TRUE(Await([] { return !NewRestaurant::Instance; }));
  OpenNothing();
  Pass(3);
  // Levels appear up to the next gate, so 11 is seen and 12, behind it, is not.
  EXPECT_TRUE(isSeen(2) && isSeen(11));
  EXPECT_FALSE(isSeen(12));
}

TEST_F(KeyGatesTest, AGateWithoutItsKeysTellsWhereToFindThem) {
  Show(11, 2);
  Tap(11);
  FindKey* popup = Object::FindAny<FindKey>();
  ASSERT_TRUE(popup);
  EXPECT_EQ(popup->txtKey->text, "8/10");
  // Of the ten levels before the gate, 9 and 10 lack their keys. The button leads to the earlier
  // one and takes the popup away.
  popup->ClickFindKey();
  Pass(0.2);
  EXPECT_EQ(LevelScreen::instance->txtLevel->Shown(), "Level 9-1");
  EXPECT_FALSE(Object::FindAny<FindKey>());
}

TEST_F(KeyGatesTest, ASaveWhoseCountFellBehindIsNotLockedOut) {
  SetProgress(1, 11);
  // The levels keep their keys and just the stored sum is lowered, to 7 where the gate asks for
  // 10. HasKeys has to go by the levels, and LevelForKey then names the gate itself, as nothing
  // before it is owed.
  DataManager::SetWorldMapKeys(1, 7);
  EXPECT_TRUE(KeyGates::HasKeys());
  EXPECT_EQ(KeyGates::LevelForKey(), 11);
}

TEST_F(KeyGatesTest, ASaveWhoseCountFellBehindLeavesItsWorld) {
  SetProgress(1, 90);
  DataManager::SetLevelStage(1, 90, 3);
  // All 90 levels are won but the sum says 84. Unlocking must still go through and mark the
  // world's reward as taken.
  DataManager::SetWorldMapKeys(1, 84);
  Scenes::ShowNow("Map1");
  Pass(0.2);
  ObjectMap::Instance->ClickBtnNextWorld();
  Object::FindAny<UnlockNewWorld>()->ClickUnlock();
  EXPECT_EQ(DataManager::GetDataWorld(1).RewardWorld, 1);
}

TEST_F(KeyGatesTest, ALevelThatWasWonWithoutItsKeyIsNotCounted) {
  SetProgress(1, 90);
  // Finds the first level whose key comes with a later star than the first. Given one star, it is
  // won but has no key, so the recount gets 88 from the 89 levels before 90.
  int late = 1;
  while (late < 90 && ConnectDB::GetKeyLevel(late, 1) == 1) ++late;
  for (int stage : {0, 1}) DataManager::SetLevelStage(1, late, stage);  // only 0 lowers one
  DataManager::SetWorldMapKeys(1, 0);
  KeyGates::Recount();
  EXPECT_EQ(DataManager::GetWorldMapKeys(1), 88);
}

TEST_F(KeyGatesTest, TheLastLevelOfAWorldNeedsTheKeysBeforeIt) {
  Show(90);
  // LevelForKey gives "found" and the automatic opening gives "opens"; 0 stands for no level. The
  // gate asks for 89 keys. With 1 missing and the last level done there are 88 + 1 = 89, which is
  // enough, so 89 can still be found but doesn't open by itself. With 2 missing there are 88, and
  // the first that owes its key, 88, opens.
  const struct {
    int missing, stage;  // of the last level
    bool lacks;
    int found, opens;
  } cases[] = {{0, 0, false, 90, 90},
               {2, 0, true, 88, 88},
               {0, 3, false, 0, 0},
               {1, 3, false, 89, 0},
               {2, 3, true, 88, 88}};
  for (const auto& one : cases) {
    SCOPED_TRACE(Cat(one.missing, " missing, stage ", one.stage));
    SetProgress(1, 90, one.missing);
    DataManager::SetLevelStage(1, 90, one.stage);
    // The stage was changed after the progress was stored, so the sum has to be counted again
    // before the gate is asked.
    KeyGates::Recount();
    GameSetting::Num_Levels = 90;
    EXPECT_EQ(KeyGates::LacksKeys(), one.lacks);
    EXPECT_EQ(KeyGates::LevelForKey(), one.found);
    EXPECT_EQ(ManageLevel::Instance->CaculatorAndAutoShow(), one.opens);
  }
}

TEST_F(KeyGatesTest, TheKeySignRestsWhileALandmarkIsClaimed) {
  Show(21);
  // No frame passes before the sign is clicked, so the claim is still under way. A key popup now
  // would get in the way of the gift that follows.
  ObjectMap::Instance->GetLandmark(0)->PlayAnimReward();
  Infokey::Instance->ClickSign();
  EXPECT_FALSE(Object::FindAny<KeyPopup>());
}

TEST_F(KeyGatesTest, AnOwedGiftOpensOnce) {
  // Two reasons for a gift meet here, the owed one and that of the landmark. The extra second
  // gives another one time to appear, and the count over the whole stage would find it.
  MysteryGift::Owed = true;  // since an earlier run
  Show(21);
  ObjectMap::Instance->GetLandmark(0)->PlayAnimReward();
  ASSERT_TRUE(Await([] { return bool(MysteryGift::Instance); }));
  EXPECT_FALSE(GameSetting::isTapingLandmark);
  Pass(1);
  EXPECT_EQ(Stage::Root().AllBelow<MysteryGift>().size(), 1u);
}

TEST_F(KeyGatesTest, AWorldGivesNothingForANumberThatIsNoBooster) {
  const std::string folder = testing::TempDir() + Cat("world-reward-", getpid());
  // The folder has to be chosen first, since the table below is written under Files::Data(). The
  // process id in its name keeps parallel runs apart.
  Files::UseFolder(folder);
  Preferences::SetText("VersionDB" + Device::version, "1");
  Files::Write(Files::Data() + "/Database/CompleteWorld.json",
               R"({"1": {"ID": 1, "World": 1, "Coin": 1, "Gem": 1, "Heart": 1,
      "Boost1": 15, "Boost2": 5, "Boost3": 99, "X": 1},
      "2": {"ID": 2, "World": 2, "Coin": 1, "Gem": 1, "Heart": 1, "Boost1": 1, "Boost2": 1, "Boost3": 1, "X": 1}})");
  Show(90);
  DataManager::SetWorldMapKeys(1, 90);
  const int gems = GameConstan::GetGem(), boosters = DataManager::m_DataCurrency.TotalBoost();
  ObjectMap::Instance->ClickBtnNextWorld();
  Object::FindAny<UnlockNewWorld>()->ClickUnlock();
  // Of 15, 5 and 99 one is a booster, so the boosters rise by one. The bad numbers must not stop
  // the rest of the reward, such as the gem.
  EXPECT_EQ(GameConstan::GetGem(), gems + 1);
  EXPECT_EQ(DataManager::m_DataCurrency.TotalBoost(), boosters + 1);
  Files::Remove(folder);
}

TEST_F(KeyGatesTest, WhatAGateOpensIsInSightBeforeAndWhileItOpens) {
  for (int world : {1, 2}) {
    SetProgress(world, 2);
    Scenes::ShowNow(Cat("Map", world));
    Pass(0.2);
    // Scrolling comes before measuring, as the same object has other bounds from each position.
    auto isSeenFrom = [](int index, const Object& object) {
      ManageLevel::Instance->Scrollmap1(index);
      return IsInTheClear(object);
    };
    // Gates stand at the first level of a group of ten: 1, 11, 21 and so on. Groups without one
    // are skipped.
    for (int level = 1; level < LevelCount(world); level += 10) {
      const KeyGate* gate = KeyGates::Find(world, level);
      if (!gate) continue;
      std::vector<Object*> parts;
      // A gate opens either a restaurant, with three parts to see, or a landmark, which is a
      // single object.
      if (!gate->restaurant) parts = {&ObjectMap::Instance->GetLandmark(gate->landmark)->object()};
      else
        for (const char* part : {"House", "Keys", "Upgrade"})
          parts.push_back(ObjectMap::Instance->object().FindDeep(Cat(part, gate->restaurant)));
      // A part that isn't found would be dereferenced in the loop below, so the test stops here
      // instead.
      ASSERT_FALSE(std::ranges::count(parts, nullptr)) << "restaurant " << gate->restaurant;
      for (const Object* part : parts)
        for (int index : {level - 1, gate->scroll})
          EXPECT_TRUE(isSeenFrom(index, *part)) << part->Path() << " from " << index;
    }
    EXPECT_TRUE(isSeenFrom(LevelCount(world) - 1, ObjectMap::Instance->btnNextWorld->object()));
    // World 1 has no world before it, so the button back is looked for in world 2 alone.
    if (world == 1) continue;
    for (int index : {0, 1, 2})
      EXPECT_TRUE(isSeenFrom(index, ObjectMap::Instance->btnPreviousWorld->object()));
  }
}

TEST_F(KeyGatesTest, OneLevelOpensByItself) {
  Show(11);
  // "level" is the newest open one and "played" the one somebody comes back from. With 3 keys
  // missing before 21, levels 18 to 20 owe theirs and 18 opens. A group full of stars, 21 to 30,
  // leads to 31 from any place in it, here 25 and 30, although 32 is open.
  const struct {
    const char* what;
    int level, missing, played;
    bool fullStars, asked;
    int opens;
  } cases[] = {{"the next one", 15, 0, 14, false, false, 15},
               {"a gate", 21, 0, 20, false, false, 21},
               {"the first that owes its key", 21, 3, 20, false, false, 18},
               {"none after an old one", 25, 0, 3, false, false, 0},
               {"unless somebody asks", 25, 0, 3, false, true, 25},
               {"the next group after one full of stars", 32, 0, 25, true, false, 31},
               {"also from the end of that group", 32, 0, 30, true, false, 31},
               {"the last one", 90, 0, 89, false, false, 90}};
  for (const auto& one : cases) {
    SetProgress(1, one.level, one.missing);
    if (one.fullStars)
      for (int level = 21; level <= 30; ++level) DataManager::SetLevelStage(1, level, 3);
    ManageLevel& path = *ManageLevel::Instance;
    path.isAutoShowLevel = true;
    // The map is loaded once, so each case has to set all that the choice reads; a flag left from
    // the case before would change the next answer.
    GameSetting::Num_Levels = GameSetting::Num_LevelsTmp = one.played;
    ManageLevel::isAutoFullStar = one.fullStars;
    ManageLevel::isBreakLevelDifferentGroup = one.asked || one.fullStars;
    EXPECT_EQ(path.CaculatorAndAutoShow(), one.opens) << one.what;
  }
  SetProgress(1, 21);
  ManageLevel::isGateRefused = true;
  EXPECT_EQ(ManageLevel::Instance->CaculatorAndAutoShow(), 0) << "who closed the gate's popup is left alone";
}

TEST_F(KeyGatesTest, APickUpThatCannotPlayIsSkipped) {
  GameSetting::isShowKey = GameSetting::isShowCard = GameSetting::CollectPiggy =
      true;  // but no isEffectKeyCard
  Show(7);
  // Flags without their effect must be cleared rather than waited for. Otherwise the overlay would
  // go on blocking the map, and the key count would stay one behind the 6 that are stored.
  Pass(2.5);
  EXPECT_FALSE(GameSetting::isShowKey || GameSetting::isShowCard || GameSetting::CollectPiggy);
  EXPECT_EQ(TopBarMap::Instance->txtsKey->text, "6/90");
  EXPECT_FALSE(ManageLevel::Instance->imgOvelay->object().IsActive());
}

TEST_F(KeyGatesTest, AKeyFliesBeforeACardAndFreesTheMap) {
  SetProgress(1, 7);
  GameSetting::isShowKey = GameSetting::isShowCard = GameSetting::isEffectKeyCard = true;
  Scenes::ShowNow("Map1");
  ASSERT_TRUE(Await([] { return !GameSetting::isShowKey; }));
  // The key has landed and the card is still to come, so the overlay must hold taps back until
  // both are done.
  EXPECT_TRUE(GameSetting::isShowCard);
  EXPECT_TRUE(ManageLevel::Instance->imgOvelay->object().IsActive());
  ASSERT_TRUE(Await([] { return !GameSetting::isShowCard; }));
  EXPECT_FALSE(GameSetting::isEffectKeyCard);
  EXPECT_FALSE(ManageLevel::Instance->imgOvelay->object().IsActive());
}

TEST_F(KeyGatesTest, BoxesHoldDifferentThingsAndOpenOneByOne) {
  Show(15);
  UIController::Instance->InitMysteryGift();
  MysteryGift& gift = *MysteryGift::Instance;
  // The set drops equal pairs of type and quantity, so four entries mean that four boxes differ.
  std::set<std::pair<int, int>> contents;
  std::vector<ItemMysteryGift*> boxes;
  for (ItemMysteryGift* box : gift.ParentItem->AllBelow<ItemMysteryGift>()) {
    contents.insert({int(box->Type_Reward), box->Quantity});
    boxes.push_back(box);
  }
  EXPECT_EQ(contents.size(), 4u);
  Pass(0.5);
  boxes[2]->Claim();
  // The first claim is still running, and checkClaimMysteryGift turns the second away. Once it is
  // released, the boxes left closed offer a video and the claimed one does not.
  boxes[1]->Claim();  // too early
  EXPECT_TRUE(boxes[2]->Claimed);
  EXPECT_FALSE(boxes[1]->Claimed);
  ASSERT_TRUE(Await([] { return !GameSetting::checkClaimMysteryGift; }));
  EXPECT_TRUE(boxes[1]->imgVideo->object().IsActive());
  EXPECT_FALSE(boxes[2]->imgVideo->object().IsActive());
}

TEST_F(KeyGatesTest, AGiftThatIsGoneBeforeItWasOpenedLeavesGems) {
  Show(15);
  const int gems = GameConstan::GetGem();
  UIController::Instance->InitMysteryGift();
  // Destroying the object skips Hide, which would have opened the free box. The player gets 2 gems
  // in its place.
  MysteryGift::Instance->object().Destroy();
  Pass(0.1);
  EXPECT_EQ(GameConstan::GetGem(), gems + 2);
}

TEST_F(KeyGatesTest, AWorldPaysAllThatItShowsOnce) {
  Show(90);
  DataManager::SetWorldMapKeys(1, 90);
  const int coins = GameConstan::GetCoin(), gems = GameConstan::GetGem();
  const int boosters = DataManager::m_DataCurrency.TotalBoost();
  ObjectMap::Instance->ClickBtnNextWorld();
  auto* popup = Object::FindAny<UnlockNewWorld>();
  ASSERT_TRUE(popup);
  popup->ClickUnlock();
  EXPECT_EQ(DataManager::GetDataWorld(1).RewardWorld, 1);
  EXPECT_EQ(GameConstan::GetCoin(), coins + GameSetting::World_RewardCoin);
  EXPECT_EQ(GameConstan::GetGem(), gems + GameSetting::World_RewardGem);
  EXPECT_TRUE(GameSetting::CheckImmortalHeart());
  // Three boosters come with the world, one for each of its booster fields.
  EXPECT_EQ(DataManager::m_DataCurrency.TotalBoost(), boosters + 3);
}

TEST_F(KeyGatesTest, TheWayToTheNextWorldCanBeAskedAgain) {
  Show(45);
  // At level 45 the world isn't finished, so the popup shows the way to what is left. Closing it
  // must let the button open a new one.
  for (int i = 0; i < 2; ++i) {
    ObjectMap::Instance->ClickBtnNextWorld();
    auto* popup = Object::FindAny<UnlockNewWorld>();
    ASSERT_TRUE(popup);
    EXPECT_TRUE(popup->ObjFind->IsActive());
    popup->OnHide();
    Pass(0.1);
  }
}

TEST_F(KeyGatesTest, AFinishedLevelLeadsToOneWithSomethingLeft) {
  Show(90);
  // The remainder picks levels 4 and 64 for two stars. Their keys are marked as given, so a third
  // star is all that is left to win.
  for (int level = 1; level <= 90; ++level) DataManager::SetLevelStage(1, level, level % 60 == 4 ? 2 : 3);
  for (const char* key : {"KeyDone1_4", "KeyDone1_64"}) Preferences::SetInt(key, 1);
  UIController::Instance->InitPopupNojob(9);
  auto* popup = Object::FindAny<PopupNojob>();
  EXPECT_EQ(popup->Level->Shown(), "Level 9");
  popup->ClickFindKey();
  Pass(0.2);
  // The first of the two is chosen, and it opens at the star that follows its stored two.
  EXPECT_EQ(LevelScreen::instance->txtLevel->Shown(), "Level 4-3");
}

TEST_F(KeyGatesTest, AMissingMarkOfARestaurantLowersNoProgress) {
  Files::UseFolder(Cat(testing::TempDir(), "mark", getpid()));
  SetProgress(2, 31);
  // The level says that restaurant 5 was opened long ago, but its own mark is taken away. Loading
  // the map must not send the player back to that gate at the start of the world.
  DataManager::GetDataRes(5).UnlockRes = "";
  Scenes::ShowNow("Map2");
  Pass(3);
  EXPECT_EQ(DataManager::GetWorldmapLevels(2), 31);
  EXPECT_EQ(KeyGates::Next()->level, 31);
  Files::Remove(Files::Data());
}
