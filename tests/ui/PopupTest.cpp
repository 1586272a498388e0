/*
 * Exercises how popups open, close, announce their end and darken what lies behind them, as well
 * as the hints and scene states that UIController handles. The fixture gives the tests a layer
 * with a controller and a listener that counts the DestroyPopup events. Tests then advance the
 * stage by small frames and compare positions, scales or drawn pixels at chosen moments.
 * References of type Ref turn false once their object is destroyed, which is how the tests see
 * that something is gone.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/controls/Taps.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/time/Clock.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/UIWarningHandle.h"
#include "game/ui/popups/EFPopupBtn.h"
#include "game/ui/popups/UIController.h"

// A declaration is enough, since IsOpen gets the class only as a template argument.
class PopupUpgrade;

namespace {
// Counts announcements from the moment it is created, so the fixture adds it before a test opens
// its first popup.
class Hearer : public Component {
 public:
  int destroyed = 0;
  void OnDestroyPopup() { ++destroyed; }
  void OnCreated() override {
    EventDispatcher::instance.AddListener(EventName::DestroyPopup, {this, &Hearer::OnDestroyPopup});
  }
};
COMPONENT(Hearer, Component);

class PopupTest : public testing::Test {
 protected:
  Hearer& hearer = Object::Create("Hearer").Add<Hearer>();
  Object& layer = Object::Create("Layer");
  UIController& controller = layer.Add<UIController>();

  // Runs frames of 10 ms. The 0.001 taken off keeps rounding errors from adding a frame: Pass(0.4)
  // makes 40 of them, not 41.
  static void Pass(double seconds) {
    for (double t = 0; t < seconds - 0.001; t += 0.01) Stage::Frame(0.01);
  }
  // Gives null for an empty layer, so a caller that dereferences it must know that something is
  // open.
  Object* Last() { return layer.ChildCount() ? &layer.Child(layer.ChildCount() - 1) : nullptr; }
};
}  // namespace

TEST_F(PopupTest, HidingDestroysAndAnnouncesOnce) {
  Ref<PopupBase> popup = Object::Create("Popup", &layer).Add<PopupBase>();
  popup->DestroyPopup();  // it is open
  EXPECT_TRUE(popup);
  popup->object().SetActive(false);
  popup->Hide();  // it is hidden already
  EXPECT_TRUE(popup);
  popup->Show();
  // The Ref turns false with the hide, so the repeated calls need a plain reference. They must not
  // raise the count above one.
  PopupBase& kept = *popup;
  popup->Hide();
  EXPECT_FALSE(popup);
  kept.Hide();
  kept.DestroyPopup();
  EXPECT_EQ(hearer.destroyed, 1);
}

TEST_F(PopupTest, TheStandardEntranceAndExitGoOnWhileTheGameStands) {
  // With the game clock at a standstill, the board moves only if its tweens ignore the scale.
  Clock::SetScale(0);
  Object& object = Object::Create("Popup", &layer);
  auto& board = Object::Create("BG", &object);
  board.Add<EFPopupBtn>();  // which boards have, stays out of it
  auto& black = Object::Create("Black", &object).Add<Image>();
  // Inactive while the parts are assigned, so that the popup has its board and black image when it
  // is switched on.
  object.SetActive(false);
  Ref<UIPopup> popup = object.Add<UIPopup>();
  popup->BG = board;
  popup->imgBlack = black;
  object.SetActive(true);
  EXPECT_EQ(board.scale, Vec2());

  bool arrived = false;
  popup->ShowPopup([&] { arrived = true; });
  // At 0.4 s the board has grown past its full size and the callback is still due. At 0.52 s it
  // has settled at 1, while the darkening is checked only at 0.92 s.
  Pass(0.4);
  EXPECT_GT(board.scale.x, 1);
  EXPECT_FALSE(arrived);
  Pass(0.12);
  EXPECT_TRUE(arrived);
  EXPECT_EQ(board.scale, Vec2(1, 1));
  Pass(0.4);
  EXPECT_FLOAT_EQ(black.color.a, 0.87f);

  popup->HidePopup();
  Pass(0.12);
  EXPECT_FALSE(popup);
  EXPECT_EQ(hearer.destroyed, 1);
}

TEST_F(PopupTest, WhatIsBehindPopupsNeverFlashesWhileTheyComeAndGo) {
  Object::Create("Camera").Add<Camera>().background = {1, 1, 1, 1};
  layer.Add<Canvas>();
  const auto open = [&](float dark) {
    Object& veil = Templates::Create("Look/Veil", &layer);
    GameSetting::setAlphaBlack(veil, dark);
    return Ref<Object>(veil);
  };
  // Draws 70 frames, about 1.2 s, and keeps the highest value of one colour channel of the first
  // pixel. A single bright frame among them is therefore enough to fail a check.
  const auto brightest = [] {
    uint32_t most = 0;
    for (int frame = 0; frame < 70; ++frame) {
      Stage::Frame(1.0 / 60);
      Screen::Draw();
      most = std::max(most, Screen::Pixels().front() & 255);
    }
    return most;
  };
  EXPECT_EQ(brightest(), 255u);
  Ref<Object> first = open(0.87f);
  EXPECT_GT(brightest(), 200u);  // it fades in

  // White is 255, and 255 × 0.13 is about 33; the other 8 are tolerance.
  constexpr uint32_t dark = 33 + 8;  // what 0.87 leaves of white, and what nobody sees
  Ref<Object> second = open(0.87f);
  EXPECT_LT(brightest(), dark);
  const Ref<Object> third = open(0.6f);  // lighter
  EXPECT_LT(brightest(), dark);
  second->Destroy();
  EXPECT_LT(brightest(), dark);
  first->Destroy();
  first = open(0.87f);  // follows at once
  EXPECT_LT(brightest(), dark);
  first->Destroy();
  Stage::Frame(1.0 / 60);
  first = open(0.87f);  // or a frame later
  EXPECT_LT(brightest(), dark);
  // The new veil has to be dark from its first frame, because both older ones go before another
  // frame is drawn.
  second = open(0.87f);
  first->Destroy();
  third->Destroy();
  EXPECT_LT(brightest(), dark);

  second->Destroy();
  Stage::Frame(1.0 / 60);
  Screen::Draw();
  EXPECT_LT(Screen::Pixels().front() & 255, 100u);  // it fades out, too
  EXPECT_EQ(brightest(), 255u);
}

TEST_F(PopupTest, ErrorNoticesAreGoneOnceHiddenWithoutAnAnnouncement) {
  controller.InitPopupError();
  // No frame is run after the click, so the notice has to leave the layer within the click itself.
  Last()->FindDeep("OK")->Need<Button>().Click();
  EXPECT_EQ(layer.ChildCount(), 0u);
  EXPECT_EQ(hearer.destroyed, 0);
}

TEST_F(PopupTest, AHintComesOutOfWhatItExplainsAndGoesByItself) {
  Object& button = Object::Create("Button");
  controller.InitPopupWarning(1, button, "Opens at level 12", {0, 75}, 1);
  Ref<UIWarningHandle> hint = UIWarningHandle::Instance;
  ASSERT_TRUE(hint);
  EXPECT_EQ(hint->object().Parent(), &button);
  // The hint starts 50 below the offset it was given, 75 − 50 = 25, and has risen to 75 after 0.35
  // s.
  EXPECT_EQ(hint->object().LocalPos(), Vec2(0, 25));
  Pass(0.35);
  EXPECT_EQ(hint->object().LocalPos(), Vec2(0, 75));
  // At 1.4 s the hint is invisible but still exists; by 1.95 s it is destroyed.
  Pass(1.05);
  ASSERT_TRUE(hint);
  EXPECT_FALSE(hint->object().IsShown());
  Pass(0.55);
  EXPECT_FALSE(hint);
}

TEST_F(PopupTest, TheSceneInFrontSaysWhatItIs) {
  EXPECT_EQ(GameSetting::STATUSGAME, STATUSGAME::SceneDownload);
  Object& level = Object::Create("Level");
  // The status has to be set before the activation, as GameSetting is compared right after it.
  level.SetActive(false);
  level.Add<UIController>()._statusGame = STATUSGAME::SceneGamePlay;
  level.SetActive(true);
  EXPECT_EQ(UIController::Instance, level.Get<UIController>());
  EXPECT_EQ(GameSetting::STATUSGAME, STATUSGAME::SceneGamePlay);
  EXPECT_TRUE(Taps::manyFingers);
  // Hiding the older controller must not clear Instance, which by now belongs to the level. Only
  // when the level goes does it become empty.
  layer.SetActive(false);  // the older scene goes later
  EXPECT_TRUE(UIController::Instance);
  level.SetActive(false);
  EXPECT_FALSE(UIController::Instance);
  layer.SetActive(true);
  EXPECT_FALSE(Taps::manyFingers);
}

TEST_F(PopupTest, OnlyARestaurantHasUpgrades) {
  // 3 comes last, because the popup it opens would still be there when 0 and 10 are checked.
  for (int restaurant : {0, 10, 3}) {
    GameSetting::IDRestaurant = restaurant;
    controller.OnShowUpgrade();
    EXPECT_EQ(UIController::IsOpen<PopupUpgrade>(), restaurant == 3) << restaurant;
  }
}

// Never defined: the wrong name compiles, and the mistake shows only at run time as an exception.
class Misspelt;
TEST_F(PopupTest, AskingForAPopupThatDoesNotExistIsAnError) {
  EXPECT_FALSE(UIController::IsOpen<PopupUpgrade>());
  EXPECT_THROW(UIController::IsOpen<Misspelt>(), std::runtime_error);
}
