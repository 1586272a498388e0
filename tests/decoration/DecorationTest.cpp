/*
 * Each test enters a decoration place with EnterPlace, acts on it through taps, buttons or direct
 * calls, and then looks at the save, the purse, the open popups or the bounds on screen. Time
 * passes only in steps of 0.05 seconds that the test asks for, so an animation or a touch needs
 * its frames before it can be checked. The controllers are reached through static instances, which
 * exist only while their place or popup does. Entering a place without a number of builds goes on
 * from what is saved.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/controls/Taps.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/app/Zestoria.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/decoration/DecorateCamera.h"
#include "game/decoration/DecorateController.h"
#include "game/decoration/DecoratePopups.h"
#include "game/decoration/MissionController.h"
#include "game/decoration/ReviewRewardMSB.h"
#include "game/decoration/SelectOptionController.h"
#include "game/decoration/itemDecorate.h"
#include "game/gallery/CameraMapManager.h"
#include "game/gallery/Popups.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/popups/UIController.h"
#include "tests/play/Decorate.h"

class ShopAI;

namespace {
struct DecorationTest : testing::Test {
  // References to the game's own static data, so a test sees what a purchase writes at once, and
  // what it sets is what the game reads.
  DataDecorateSync& save = DataManager::m_DataDecorate;
  DataCurrency& purse = DataManager::m_DataCurrency;

  // The size matters to the tests: their finger positions and the distances they expect are in
  // pixels of a screen 750 high.
  DecorationTest() {
    Zestoria();
    Sprites::Open(Files::Asset("art"));
    Screen::SetSize(1334, 750);
  }
  // The static instances belong to objects on the stage, so it is emptied before the next test
  // builds its own.
  ~DecorationTest() override { Stage::Clear(); }

  static DecorateController& Place() { return *DecorateController::Instance; }
  // Touches are handed on before the stage moves, so that objects see them in the same frame.
  static void Frame() {
    Taps::Step();
    Stage::Frame(0.05);
  }
  static void Pass(double seconds) {
    for (double t = 0; t < seconds; t += 0.05) Frame();
  }
  // An item that is not built may be inactive, so it is switched on before it is selected. The
  // reference is good only until the book closes.
  static SelectOptionController& Open(int id) {
    Place().Item(id).object().SetActive(true);
    Place().Item(id).Select(1);
    return *SelectOptionController::Instance;
  }
  // SetOption only tries a look; ChooseOption builds and pays for it.
  static void Choose(int id, int look) {
    Open(id).SetOption(look);
    SelectOptionController::Instance->ChooseOption();
  }
  // One digit for each big mission, in order, so "34100" reads as 3, 4, 1, 0 and 0 builds.
  static std::string BigMissions() {
    std::string counts;
    for (const ProcessMissionBig& mission : Place().lstProcessMSB) counts += Cat(mission.process);
    return counts;
  }
  // The index is the finger, so both lists need the same length. Press and move get a frame each,
  // or the place would see no way between them. The last frame lets the end of the touches arrive.
  static void Fingers(std::vector<Vec2> from, std::vector<Vec2> to) {
    for (int i = 0; i < int(from.size()); ++i) Taps::Press(i, from[size_t(i)]);
    Frame();
    for (int i = 0; i < int(to.size()); ++i) Taps::Move(i, to[size_t(i)]);
    Frame();
    Taps::Cancel();
    Frame();
  }
};
}  // namespace

TEST_F(DecorationTest, ChoicesAreSavedAtTheFirstEntryAndProgressAtTheFirstBuild) {
  EnterPlace(1);
  // The looks of all 20 items are written on entry, but the two lists of progress only once
  // something is built.
  EXPECT_EQ(Json::Parse(save.GetString("DecorateData")).Size(), 20u);
  EXPECT_EQ(save.GetString("MissionDecorateProcess") + save.GetString("Processmsb"), "");
  // Exactly the price of item 1, so nothing is left after the build.
  purse.TotalCard = 2;
  Choose(1, 3);
  EXPECT_EQ(purse.TotalCard, 0);
  EXPECT_EQ(Json::Parse(save.GetString("MissionDecorateProcess"))[0].Print(),
            R"({"ID":1,"Builted":true,"Phase":1,"BuyOtion1":false,"BuyOtion2":false,"BuyOtion3":true})");
  EXPECT_EQ(Json::Parse(save.GetString("Processmsb"))[0].Print(),
            R"({"Level":1,"process":1,"Rewarded":false})");
  // The other place has keys of its own, which a build here must not touch.
  EXPECT_EQ(save.GetString("MissionDecorate2Process"), "");
}

TEST_F(DecorationTest, WhatCannotBeReadIsKeptAsideAndNeverTakenFromTheOtherPlace) {
  // Five builds in the other place come first, so that progress taken over from there would show
  // in the counts below.
  EnterPlace(2, 5);
  const char* keys[] = {"DecorateData", "MissionDecorateProcess", "Processmsb"};
  for (const char* key : keys) save.SetString(key, "[{\"ID\":");
  int errors = 0;
  // The watcher counts and then returns false, by the comma operator. It holds a reference to a
  // local variable and is therefore removed before the test ends.
  WatchErrors([&](std::string_view) { return ++errors, false; });
  EnterPlace(1);
  WatchErrors(nullptr);
  EXPECT_EQ(errors, 3);
  Choose(2, 1);
  // One build, the one just made: place 1 began from nothing, although place 2 has five.
  EXPECT_EQ(std::ranges::count(MissionController::processMissions, true, &ProcessMission::Builted), 1);
  EXPECT_EQ(BigMissions(), "10000");
  // The text that could not be read survives under another key, even though the build has since
  // saved new lists.
  for (const char* key : keys) EXPECT_EQ(Preferences::Text(Cat(key, "_unreadable")), "[{\"ID\":");
}

TEST_F(DecorationTest, AShortListOfChoicesIsMatchedById) {
  // The single entry is first in the list but belongs to item 7. Matched by position, it would
  // have gone to item 1.
  save.SetString("DecorateData", R"([{"decorate_id":7,"option":3,"active":true}])");
  EnterPlace(1);
  EXPECT_EQ(Place().Item(7).NameSprite, "7_Decorate_3");
  EXPECT_EQ(Place().Item(1).NameSprite, "1_Decorate_0");
  EXPECT_FALSE(Place().Item(5).object().IsActive());
}

TEST_F(DecorationTest, ABuildCountsForTheFirstBigMissionWithRoom) {
  EnterPlace(1, 8);
  // The eight builds fill the first mission with 3 and the second with 4, and the one left goes to
  // the third.
  EXPECT_EQ(BigMissions(), "34100");
  // The missions hold 3, 4, 4, 4 and 5 builds, 20 in all. Twelve of these 14 fill them, and the
  // last two must change nothing.
  for (int build = 0; build < 14; ++build) Place().PlusProcessMSB();
  EXPECT_EQ(BigMissions(), "34445");
  for (ProcessMissionBig& mission : Place().lstProcessMSB) mission.Rewarded = true;
  Place().PlusProcessMSB();
  // With every reward taken there is no current mission, which is -1. The popup must open all the
  // same and hide its reward button.
  EXPECT_EQ(Place().indexCurrentMSB, -1);
  UIController::Instance->InitMissionNew();
  EXPECT_FALSE(MissionController::Instance->btnRewardMSB->object().IsActive());
}

TEST_F(DecorationTest, ABuildWithGemsCountsForNothingElse) {
  EnterPlace(1, 19);
  // The cards do not pay for item 20, so gems are asked for: 13 are one too few and open the shop,
  // 14 are exactly enough.
  purse.TotalCard = 7;
  purse.Gems = 13;
  Choose(20, 1);
  EXPECT_TRUE(UIController::IsOpen<ShopAI>());
  EXPECT_TRUE(Place().Item(20).object().IsActive());  // as the plot that is on offer
  EXPECT_EQ(Place().Item(20).option, 0);
  purse.Gems = 14;
  Choose(20, 1);
  EXPECT_TRUE(MissionController::ProgressOf(20).Builted);
  // The cards stay at 7, and the big missions still add up to 19, although this was build 20. No
  // congratulation appears either.
  EXPECT_EQ(Cat(GameConstan::GetGem(), " ", int(purse.TotalCard), " ", BigMissions()), "0 7 34444");
  EXPECT_FALSE(CongratDecorate::Instance);
}

TEST_F(DecorationTest, InATutorialALookIsTriedFirstAndCostsNothing) {
  EnterPlace(1, 1);
  Preferences::SetInt(SelectOptionController::videosKey, 99);
  TutorialManage::Instance->isTutorial = true;
  SelectOptionController& book = Open(1);
  // The button stays hidden until a look has been tried with SetOption.
  EXPECT_FALSE(book.btnChoose->object().IsActive());
  book.SetOption(3);
  book.btnChoose->Click();
  EXPECT_TRUE(MissionController::ProgressOf(1).BuyOtion3);
}

TEST_F(DecorationTest, MissionsAreThoseOfOnePhaseAndTheLastComesWithAVideo) {
  // A phase has several missions, of which at most three are listed: 4 waits until one before it
  // is built. The video joins when one mission of the phase is left, but not after three have been
  // watched. The first entry names the type for the braced ones after it.
  for (auto [built, watched, rows] : {std::tuple{0, 0, "1 2 3 "},
                                      {2, 0, "3 4 "},
                                      {3, 2, "4 video"},
                                      {3, 3, "4 "},
                                      {4, 0, "5 6 7 "},
                                      {20, 0, ""}}) {
    EnterPlace(1, built);
    // Set after entering, so the event has to build the list again for the number to count.
    save.NumAdsDecoMissionWatched = watched;
    EventDispatcher::instance.Dispatch(EventName::ReOpenMissionPop);
    std::string shown;
    for (const auto& row : MissionController::Instance->lstItemmissionClone) shown += Cat(row->ID, " ");
    if (MissionController::Instance->itemWatchAds->IsShown()) shown += "video";
    EXPECT_EQ(shown, rows) << built;
  }
}

TEST_F(DecorationTest, AMouseClickOpensTheLooksOfAnItemAndOnAPlotTheMissions) {
  EnterPlace(1, 1);
  const auto tap = [](int id, Vec2 way) {
    const Vec2 at = Screen::Bounds(Place().Item(id).object()).Center();
    Taps::Press(0, at);
    Frame();
    Taps::Move(0, at + way);
    Frame();
    Taps::Release(0);
    Frame();
  };
  // A way of 40 pixels is a drag and opens nothing; 2 pixels still count as a click.
  tap(1, {40, 0});
  EXPECT_FALSE(SelectOptionController::Instance);
  tap(1, {2, 0});
  ASSERT_TRUE(SelectOptionController::Instance);
  SelectOptionController::Instance->Hide();
  // Gives the book time to go away, so that the next tap reaches the plot.
  Pass(1);
  tap(2, {});
  EXPECT_TRUE(MissionController::Instance);
}

TEST_F(DecorationTest, ABigMissionPaysOnce) {
  EnterPlace(1, 3);
  // Remembered rather than taken as 0, since only the difference counts.
  const int coins = GameConstan::GetCoin();
  for (int claim = 0; claim < 2; ++claim) {
    UIController::Instance->InitMissionNew();
    MissionController::Instance->ClaimMSB();
    // Entering again reads the save, so the second claim fails only if the first one was stored.
    // Both together bring 200.
    EnterPlace(1);
  }
  EXPECT_EQ(GameConstan::GetCoin(), coins + 200);
}

TEST_F(DecorationTest, OnePreviewShowsAtATimeAndNotForLong) {
  EnterPlace(1);
  UIController::Instance->InitReviewReward({});
  // The second preview replaces the first, so one is left on the stage.
  UIController::Instance->InitReviewRewardFoodFest({});
  ReviewRewardMSB::Instance->CreateOneItem(REWARD_TYPE::HeartIntiny, 30);
  ASSERT_EQ(Stage::Root().AllBelow<ReviewRewardMSB>().size(), 1u);
  EXPECT_EQ(ReviewRewardMSB::Instance->Clones.at(0)->txtNumber->text, "30m");
  Pass(5.2);
  EXPECT_FALSE(ReviewRewardMSB::Instance);

  UIController::Instance->InitMissionNew();
  MissionController::Instance->ClaimMSB();
  // The touch takes three frames, or 0.15 seconds, so a preview gone by then has not simply run
  // out of time.
  Fingers({{60, 300}}, {{60, 400}});
  EXPECT_FALSE(ReviewRewardMSB::Instance);
}

TEST_F(DecorationTest, ACompletedMissionIsAcknowledged) {
  EnterPlace(1);
  UIController::Instance->InitPopupMissionComplete();
  EXPECT_EQ(MissionComplete::instance->txtCongratulation->Shown(), "Congratulations!");
  MissionComplete::instance->btnOK->Click();
  EXPECT_FALSE(MissionComplete::instance);
}

TEST_F(DecorationTest, NoEdgeShowsInAnyCorner) {
  for (int place : {1, 2}) {
    EnterPlace(place);
    // The usual size, a wider screen and one that is almost square, since the place must cover
    // them all.
    for (Vec2 screen : {Vec2{1334, 750}, {1750, 750}, {1280, 1024}})
      for (Vec2 corner : {Vec2{-1, -1}, {-1, 1}, {1, -1}, {1, 1}}) {
        Screen::SetSize(int(screen.x), int(screen.y));
        for (float notches : {-9.f, 9.f}) {
          // Far beyond the ground in each direction; the frame after the wheel has to bring the
          // camera back.
          Camera::Main().object().pos = corner * 200;
          Taps::Wheel({600, 400}, notches);
          Frame();
          // Nine notches go past either limit, so the size stops at 13 or 16.
          if (screen.y == 750) EXPECT_EQ(Camera::Main().size, notches < 0 ? 13 : 16);
          const Rect ground = Screen::Bounds(Place().sprBG->object());
          // One pixel more than the screen on each side, so that rounding cannot let an edge
          // through.
          EXPECT_TRUE(ground.Has({-1, -1}) && ground.Has(Screen::Size() + Vec2{1, 1}))
              << place << " " << screen.x;
        }
      }
  }
}

TEST_F(DecorationTest, FingersMoveThePlaceUnlessTheyAreOnControls) {
  EnterPlace(2);
  const Object& camera = Camera::Main().object();
  // This finger is on a control, so the camera stays and the arrow remains. The next one is on
  // open ground and moves both.
  Fingers({{60, 60}}, {{80, 70}});
  EXPECT_EQ(camera.pos, Vec2());
  EXPECT_TRUE(Place().Arrow);
  Fingers({{600, 400}}, {{675, 400}});
  // The 75 pixels are a tenth of the height, and a camera of size 16 shows 32 units there, which
  // makes 3.2. The camera goes against the finger.
  EXPECT_NEAR(camera.pos.x, -3.2, 0.01);
  EXPECT_FALSE(Place().Arrow);
  Fingers({{600, 400}, {700, 400}}, {{590, 400}, {710, 400}});
  EXPECT_NEAR(Camera::Main().size, 15, 0.01);
  UIController::Instance->InitMissionNew();
  // The same spread as before, now with a popup open, must not zoom any further.
  Fingers({{600, 400}, {700, 400}}, {{590, 400}, {710, 400}});
  EXPECT_NEAR(Camera::Main().size, 15, 0.01);
}

TEST_F(DecorationTest, TheBookNeverCoversItsItem) {
  for (int place : {1, 2}) {
    EnterPlace(place, 20);
    for (int id = 1; id <= 20; ++id)
      for (float size : {13.f, 16.f}) {
        Camera::Main().size = size;
        SelectOptionController& chooser = Open(id);
        Pass(0.6);
        chooser.Hide();
        // Selecting may leave the item in the middle of a change of size, so it is measured at its
        // plain scale, and before the book opens again.
        Place().Item(id).object().scale = {1, 1};
        const Rect item = Screen::Bounds(Place().Item(id).object()), book = Screen::Bounds(*Open(id).RectBG);
        constexpr float rim = 12;  // of the item's picture, which is clear
        // Only the height is compared: the book has to lie wholly above or below the item,
        // whatever their places from left to right.
        EXPECT_TRUE(item.min.y + rim > book.max.y || item.max.y - rim < book.min.y) << place << ": " << id;
      }
  }
}

TEST_F(DecorationTest, ATouchLayerMovesAndZoomsTheMainCamera) {
  Object& camera = Object::Create("Camera");
  camera.Add<Camera>();
  camera.Add<CameraMapManager>();
  const Ref<Object> second = Object::Create("Second");
  second->Add<CameraMapManager>();
  // There can be one manager only; the second removes its object, and the reference turns empty.
  EXPECT_FALSE(second);
  Object& layer = Object::Create("Layer");
  layer.Add<Canvas>();
  layer.Add<Toucher>();
  Taps::manyFingers = true;
  Pass(0.1);
  Fingers({{600, 400}}, {{675, 400}});
  // The camera begins at 24 and goes against the finger by the same 3.2 as in a place.
  EXPECT_NEAR(camera.pos.x, 24 - 3.2, 0.01);
  Fingers({{600, 400}, {700, 400}}, {{500, 400}, {800, 400}});
  EXPECT_NEAR(Camera::Main().size, 14, 0.01);

  bool arrived = false;
  CameraMapManager::Instance().MoveMapToElement({1, 2}, true, 0.5f, [&] { arrived = true; });
  // A move that comes during another one is ignored: the camera still arrives at 1, 2 and not at
  // 9, 9.
  CameraMapManager::Instance().MoveCamera({9, 9});
  Pass(1.2);
  EXPECT_TRUE(arrived);
  EXPECT_NEAR(Distance(camera.pos, {1, 2}), 0, 0.01);
  EXPECT_EQ(Camera::Main().size, 7);
}
