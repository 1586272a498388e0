/*
 * Checks the small bubble that explains something on the screen: it slides out, stays long enough
 * to be read and then goes. Each test builds a canvas, makes the bubble from its template under an
 * icon or the canvas, and moves time on by frames. One bubble is current at a time, held in
 * UIWarningHandle::Instance, so a new one sends the old one away.
 */
#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "game/map/hub/UIWarningHandle.h"

namespace {
struct UIWarningTest : testing::Test {
  Object& canvas = Object::Create("Canvas");
  UIWarningTest() {
    Screen::SetSize(1334, 750);
    canvas.Add<Canvas>();
  }
  ~UIWarningTest() override { Stage::Clear(); }
  static void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) Stage::Frame(0.02);
  }
};
}  // namespace

TEST_F(UIWarningTest, SlidesOutOfWhatItExplainsAndGoesByItself) {
  Object& icon = Object::Create("Icon", &canvas);
  icon.pos = {-600, 0};
  Ref<UIWarningHandle> bubble = Templates::Create("Prefabs/UIWarning", &icon).Need<UIWarningHandle>();
  bubble->ShowWarning(1, icon, "first", {0, 120}, 1);
  // It starts 50 short of its place, at 70, and slides away from the icon to 120.
  EXPECT_EQ(bubble->object().LocalPos(), (Vec2{0, 70}));
  Wait(0.4f);
  EXPECT_EQ(bubble->object().LocalPos(), (Vec2{0, 120}));
  const Rect body = Screen::Bounds(*bubble->objMain);
  EXPECT_GE(body.min.x, 11);  // it keeps clear of the edge
  // The icon is 600 left of the middle of a screen 1334 wide, so 67 from the edge. The body is
  // pushed inwards to fit, while the tail still points at the icon.
  EXPECT_NEAR(Screen::Bounds(*bubble->tail).Center().x, Screen::Bounds(icon).Center().x, 1);
  bubble->ShowWarning(2, icon, "second", {0, -40}, 1);  // too late
  EXPECT_EQ(bubble->txtContent->GetCurrentContent(), "first");
  Wait(1);
  // Hiding comes first and the object goes a little later, after which the Ref is empty.
  EXPECT_FALSE(bubble->object().IsShown());
  Wait(0.6f);
  EXPECT_FALSE(bubble);
}

TEST_F(UIWarningTest, StaysAsLongAsItTakesToRead) {
  Object& icon = Object::Create("Icon", &canvas);
  Ref<UIWarningHandle> bubble = Templates::Create("Prefabs/UIWarning", &icon).Need<UIWarningHandle>();
  // One second is asked for, but 60 letters need longer: the bubble still stands at 3.2 s and has
  // gone by 3.4 s.
  bubble->ShowWarning(1, icon, std::string(60, 'x'), {0, 120}, 1);
  Wait(3.2f);
  EXPECT_TRUE(bubble->object().IsShown());
  Wait(0.2f);
  EXPECT_FALSE(bubble->object().IsShown());
}

TEST_F(UIWarningTest, GoesWhenAnotherOneComes) {
  Ref<UIWarningHandle> first = Templates::Create("Prefabs/UIWarning", &canvas).Need<UIWarningHandle>();
  // Creating the second is enough; ShowWarning isn't called on either.
  Ref<UIWarningHandle> second = Templates::Create("Prefabs/UIWarning", &canvas).Need<UIWarningHandle>();
  EXPECT_FALSE(first->object().IsShown());
  EXPECT_TRUE(second->object().IsShown());
  EXPECT_EQ(UIWarningHandle::Instance, second);
}

TEST_F(UIWarningTest, GoesWhenAPopupCoversWhatItExplains) {
  Object& icon = Object::Create("Icon", &canvas);
  icon.SetSize({50, 50});
  // The icon and the popup both take taps, and the popup is added later, so it lies on top and
  // covers the icon's place.
  icon.Add<Image>().takesTaps = true;
  Ref<UIWarningHandle> bubble = Templates::Create("Prefabs/UIWarning", &icon).Need<UIWarningHandle>();
  bubble->ShowWarning(1, icon, "first", {0, 75}, 1);
  Wait(0.8f);
  EXPECT_TRUE(bubble->object().IsShown());
  Object& popup = Object::Create("Popup", &canvas);
  popup.SetSize({600, 400});
  popup.Add<Image>().takesTaps = true;
  Wait(0.05f);
  EXPECT_FALSE(bubble->object().IsShown());
}
