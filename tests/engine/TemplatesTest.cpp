/*
 * Builds objects and scenes from XML and checks the result: copies of templates, the changes
 * written inside them, messages that carry file and line, and scenes shown in place of others. The
 * fixture makes a temporary folder the asset folder; a test writes its XML there and then asks for
 * it by name. Expected errors are announced with ExpectError before the call that causes them.
 * Teardown clears the stage and deletes the folder, because the next test in the same process uses
 * the same path.
 */
#include "engine/objects/Templates.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/objects/Event.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"

namespace {
struct Prize {
  std::string kind;
  int count = 0;
  FIELDS(Prize, kind, count)
};

class Shelf : public Component {
 public:
  std::vector<Prize> prizes;
  Ref<Object> door;
  std::vector<Ref<Object>> doors;
  Event onOpen;
  int opened = 0;
  // Open is listed so that XML can call it as Shelf.Open(2); opened is not, so XML reaches it
  // through that call.
  FIELDS(Shelf, prizes, door, doors, onOpen, Open)
  void Open(int by) { opened += by; }
};
COMPONENT(Shelf, Component);

class TemplatesTest : public testing::Test {
 protected:
  std::string folder = testing::TempDir() + "templates" + std::to_string(getpid());

  void SetUp() override { Files::UseAssetFolders({folder}); }
  void TearDown() override {
    Stage::Clear();
    std::filesystem::remove_all(folder);
  }
  void Write(const char* name, const char* text) {
    // A failed ASSERT leaves this helper but not the test that called it.
    ASSERT_TRUE(Files::Write(folder + "/" + name + ".xml", text));
  }
};
}  // namespace

TEST_F(TemplatesTest, WhatIsWrittenInsideChangesTheCopy) {
  Write("templates/Box", R"X(<Object name="Box" size="10 20">
    <Shelf door="#Lid" doors="#Lid #Back"><prizes kind="coin" count="3"/><prizes kind="gem"/></Shelf>
    <Object name="Lid"/><Object name="Back"><Object name="Hinge" pos="1 2"/></Object>
  </Object>)X");
  Write("templates/Shop", R"X(<Object>
    <Object name="First" template="Box"/>
    <Object name="Second" template="Box" pos="5 5">
      <Shelf onOpen="Shelf.Open(2); #Hinge.SetActive(false)"><prizes kind="key" count="9"/></Shelf>
      <Object name="Back/Hinge" scale="2 2"/>
      <Object name="Sign"/>
    </Object>
  </Object>)X");
  Object& shop = Templates::Create("Shop");
  auto& first = shop.Find("First")->Need<Shelf>();
  auto& second = shop.Find("Second")->Need<Shelf>();
  ASSERT_EQ(first.prizes.size(), 2u);
  EXPECT_EQ(first.prizes[0].count, 3);
  // A list written in the copy replaces the template's list: one key, not coin, gem and key.
  ASSERT_EQ(second.prizes.size(), 1u);
  EXPECT_EQ(second.prizes[0].kind, "key");
  // '#Lid' is looked up within the copy, so Second's door is its own Lid and not First's.
  EXPECT_EQ(second.door.Get(), shop.Find("Second/Lid"));
  EXPECT_EQ(second.doors[1].Get(), shop.Find("Second/Back"));
  Object* hinge = shop.Find("Second/Back/Hinge");
  // The name Back/Hinge leads to an object the template already has, so its scale changes and its
  // pos of 1 2 stays. Sign has no match and is added.
  EXPECT_EQ(hinge->scale, Vec2(2, 2));
  EXPECT_EQ(hinge->pos, Vec2(1, 2));
  EXPECT_TRUE(shop.Find("Second/Sign"));
  EXPECT_FALSE(shop.Find("First/Sign"));
  second.onOpen.Invoke();
  EXPECT_EQ(second.opened, 2);
  EXPECT_FALSE(hinge->IsActive());
  EXPECT_TRUE(shop.Find("First/Back/Hinge")->IsActive());
}

TEST_F(TemplatesTest, EveryMistakeNamesItsFileAndLine) {
  Write("templates/Bad", R"X(<Object name="Bad" colour="red">
  <Shelf doors="#Nowhere" width="3"/>
  <Chair/>
  <Object template="Missing"/>
  <Object template="Bad" pos="here"/>
  <Shelf onOpen="Shelf.Close"/>
</Object>)X");
  for (const char* error :
       {"Bad.xml:1: an object has no 'colour'", "Bad.xml:2: '#Nowhere' does not fit doors",
        "Bad.xml:2: Shelf has no field 'width'", "Bad.xml:3: no component 'Chair'",
        "Bad.xml:4: no template 'Missing'", "Bad.xml:5: no template 'Bad'",
        "Bad.xml:5: 'here' does not fit pos", "Bad.xml:6: 'Shelf.Close' does not fit onOpen"})
    ExpectError(error);
  EXPECT_EQ(Templates::Create("Bad").ChildCount(), 2u);
  Write("templates/Torn", "<Object>\n<Object>\n</Object>");
  ExpectError("Torn.xml:3: ");
  EXPECT_EQ(Templates::Find("Torn"), nullptr);
  EXPECT_EQ(OpenExpectedErrors(), 0);
  EXPECT_EQ(ErrorCount(), 0);
}

TEST_F(TemplatesTest, ASceneAppearsWhenItIsTold) {
  Write("scenes/Street", "<Scene><Object name='House'/><Object name='Car'/></Scene>");
  Write("scenes/Shop", "<Scene><Object name='Till'/></Scene>");
  // The empty name keeps number 1 occupied, so Shop is number 2.
  Scenes::SetNames({"Street", "", "Shop"});
  Scenes::ShowNow("Street");
  Object::FindAny("Car")->Survive();
  Scenes::Loading shop = Scenes::Load(2);
  for (int i = 0; i < 10; ++i) Scenes::Step(), Stage::Frame(0.02);
  // Without Show the loading stops at 0.9 and the old scene stays, however many steps follow.
  EXPECT_FLOAT_EQ(shop.Progress(), 0.9f);
  EXPECT_TRUE(Object::FindAny("House"));
  shop.Show();
  Scenes::Step(), Stage::Frame(0.02);
  EXPECT_EQ(Scenes::CurrentNumber(), 2);
  EXPECT_TRUE(Object::FindAny("Till"));
  EXPECT_FALSE(Object::FindAny("House"));
  EXPECT_TRUE(Object::FindAny("Car"));
}

TEST_F(TemplatesTest, ASceneThatCannotBeReadLeavesTheOldOne) {
  Write("scenes/Street", "<Scene><Object name='House'/></Scene>");
  Write("scenes/Torn", "<Scene><Object name='Till'/>");
  Scenes::ShowNow("Street");
  ExpectError("Torn.xml:1: ");
  ExpectError("there is no scene 'Nowhere'");
  // One scene has a file that ends too early, the other has no file; both must leave Street in
  // place.
  for (const char* name : {"Torn", "Nowhere"}) {
    Scenes::Loading next = Scenes::Load(name, true);
    for (int i = 0; i < 3; ++i) Scenes::Step(), Stage::Frame(0.02);
    EXPECT_TRUE(next.HasFailed());
    EXPECT_FALSE(next.IsReady());
    EXPECT_EQ(Scenes::Current(), "Street");
    EXPECT_TRUE(Object::FindAny("House"));
  }
}
