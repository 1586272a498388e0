/*
 * Clicks through two popups by the names of their buttons, then checks what Preferences hold and
 * whether the popup has left its layer.
 */
#include "game/ui/popups/Notices.h"

#include <gtest/gtest.h>

#include "engine/controls/Button.h"
#include "engine/controls/TextInput.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Preferences.h"
#include "game/ui/popups/UIController.h"

class NoticesTest : public testing::Test {
 protected:
  Object& sounds = Templates::Create("Prefabs/AudioManage");
  Object& layer = Object::Create("Popups");
  UIController& controller = layer.Add<UIController>();

  // The button has to exist, as the result of the search is used unchecked. The frame afterwards
  // lets the effects of the click settle.
  static void Tap(const Object& popup, std::string_view button) {
    popup.FindDeep(button)->Need<Button>().Click();
    Stage::Frame(0.02);
  }
};

TEST_F(NoticesTest, WhoTypesNoNameGetsTheSuggestedOne) {
  struct Case {
    const char *typed, *stored;
  };
  // Two blanks count as a name and are stored as typed; the suggestion stands in only for nothing
  // at all.
  for (Case name : {Case{"", "Chef Amber"}, {"Zoë", "Zoë"}, {"  ", "  "}}) {
    Object& popup = Templates::Create("Prefabs/NamePopup", &layer);
    popup.GetBelow<TextInput>()->SetText(name.typed);
    Stage::Frame(0.02);
    Tap(popup, "OK");
    EXPECT_EQ(Preferences::Text("NamePlayer"), name.stored);
    EXPECT_EQ(layer.ChildCount(), 0u);
  }
}

TEST_F(NoticesTest, AnUpdateWaitsForTheInternet) {
  controller.InitUpdateAvailable();
  Object& popup = layer.Child(0);
  Tap(popup, "Update");
  EXPECT_FALSE(Preferences::Has("isUpdateAvailable"));
  EXPECT_EQ(layer.ChildCount(), 2u);  // says that there is none
  // The first popup is still the one held here, so this closes it and not the notice on top.
  Tap(popup, "Close");
  EXPECT_EQ(Preferences::Text("isUpdateAvailable"), "ok");
  EXPECT_FALSE(UpdateAvailable::Instance);
}
