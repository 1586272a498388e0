#include "engine/draw/Sprites.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"

namespace {

class SpritesTest : public testing::Test {
 protected:
  void SetUp() override {
    std::filesystem::create_directories(folder + "/bundles");
    Write("ui",
          "page 64 32 ui_1.png\n1 2 30 20 40 30 4.5 5 30 20 0 0 0 0 Donut/Up1/cup of tea\n"
          "33 1 16 16 16 16 0 0 16 16 5 6 7 8 panel\n");
    Write("bundles/res2", "page 8 8 res2_1.png\n0 0 8 8 8 8 0 0 8 8 0 0 0 0 panel\n");
    Sprites::Open(folder);
  }
  void TearDown() override {
    Sprites::Close();
    std::filesystem::remove_all(folder);
  }
  void Write(const std::string& group, const std::string& index) {
    std::ofstream(folder + "/" + group + ".sprites") << index;
  }
  const std::string folder =
      testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name();
};

TEST_F(SpritesTest, NameShowsItsPartOfThePage) {
  Sprite cup = Sprites::Find("Donut/Up1/cup of tea");
  ASSERT_FALSE(cup->IsMissing());
  EXPECT_EQ(cup->page->file, folder + "/ui_1.png");
  EXPECT_EQ(cup->x, 1);
  EXPECT_EQ(cup->height, 20);
  EXPECT_EQ(cup->sizeX, 40);
  EXPECT_EQ(cup->partX, 4.5f);
  EXPECT_FALSE(cup->HasBorder());
  EXPECT_EQ(Sprites::Find("panel")->bottom, 8);
}

TEST_F(SpritesTest, BundleCoversANameUntilItGoes) {
  Sprite panel = Sprites::Find("panel");
  uint32_t before = panel->id;
  ASSERT_TRUE(Sprites::LoadGroup("res2"));
  EXPECT_EQ(panel->width, 8);
  EXPECT_NE(panel->id, before);
  EXPECT_EQ(Sprites::InGroup("res2"), std::vector{panel});
  uint32_t covered = panel->id;
  Sprites::UnloadGroup("res2");
  EXPECT_EQ(panel->width, 16);
  EXPECT_NE(panel->id, before);
  EXPECT_NE(panel->id, covered);
  EXPECT_FALSE(Sprites::LoadGroup("res99"));
}

TEST_F(SpritesTest, UnknownNameIsMissingUntilItIsAdded) {
  Sprite face = Sprites::Find("face");
  EXPECT_TRUE(face->IsMissing());
  EXPECT_FALSE(Sprites::Has("face"));
  EXPECT_EQ(Sprites::Add("face", 1, 2, std::vector<uint8_t>(8)), face);
  EXPECT_EQ(face->sizeY, 2);
  EXPECT_EQ(face->page->pixels.size(), 8u);
  Sprites::Remove("face");
  EXPECT_TRUE(face->IsMissing());
}

TEST_F(SpritesTest, BrokenIndexOrPixelsAreRefused) {
  Write("bundles/cut", "page 8 8 cut_1.png\n0 0 8 8 8 8 0 0 panel\n");
  ExpectError("broken picture index");
  EXPECT_FALSE(Sprites::LoadGroup("cut"));
  EXPECT_EQ(Sprites::Find("panel")->width, 16);
  ExpectError("has 3 bytes");
  EXPECT_TRUE(Sprites::Add("face", 1, 1, std::vector<uint8_t>(3))->IsMissing());
}

}  // namespace
