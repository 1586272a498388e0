// Everything in assets/ loads, and every name in it means something.
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Rig.h"
#include "engine/draw/Sprites.h"
#include "engine/draw/Words.h"
#include "engine/draw/Writing.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"

namespace {
bool Exists(std::string_view name, const std::string& field) {
  if (field == "term") return Words::Has(name);
  if (field == "style" || field == "colors") return TextStyles::Has(name);
  if (field == "clip") return Sound::Seconds(std::string(name)) > 0;
  if (field == "data") return !Files::Asset(Cat("skeletons/", name, ".xml")).empty();
  if (field.find("sprite") != field.npos) {
    // "{}" stands for the upgrade's level.
    for (const char* level : {"1", "2", "3"}) {
      std::string sprite(name);
      ReplaceAll(sprite, "{}", level);
      if (!Sprites::Has(sprite)) return false;
    }
  }
  return true;
}

class AssetsTest : public testing::Test {
 protected:
  std::string wrong;  // all complaints, a line each

  AssetsTest() {
    Sprites::Open(Files::Asset("art"));
    for (const std::string& file : Files::List(Files::Asset("art/bundles")))
      if (file.ends_with(".sprites")) Sprites::LoadGroup(file.substr(0, file.rfind('.')));
    TextStyles::Load();
    WatchErrors([this](std::string_view error) {
      wrong += Cat(error, "\n");
      return false;
    });
    Templates::check = [](const Field& field, std::string_view value) {
      std::string name(field.name);
      std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
      if (field.type != &TypeOf<std::string>() || value.empty() || Exists(value, name)) return std::string();
      return Cat("there is no ", field.name, " '", value, "'");
    };
  }
  ~AssetsTest() override {
    WatchErrors(nullptr);
    Templates::check = nullptr;
    Stage::Clear();
    Sprites::Close();
  }
  static std::vector<std::string> FilesOf(const std::string& folder) {
    std::vector<std::string> paths;
    for (const std::string& assets : Files::AssetFolders())
      for (const std::string& file : Files::List(Cat(assets, "/", folder), true))
        if (file.ends_with(".xml")) paths.push_back(Cat(assets, "/", folder, "/", file));
    return paths;
  }
};
}  // namespace

TEST_F(AssetsTest, ScenesNameOnlyWhatExists) {
  for (const std::string& scene : FilesOf("scenes")) {
    ObjectFile file(scene);
    while (file.BuildNext(Stage::Shelf())) {
    }
  }
  EXPECT_EQ(wrong, "");
}

TEST_F(AssetsTest, TemplatesNameOnlyWhatExists) {
  for (const std::string& path : Templates::Paths()) EXPECT_TRUE(Templates::Find(path)) << path;
  EXPECT_EQ(wrong, "");
}

TEST_F(AssetsTest, SkeletonsShowOnlyPicturesThatExist) {
  for (const std::string& path : FilesOf("skeletons")) {
    auto rig = Rig::Load(path.substr(path.rfind('/') + 1, path.size() - path.rfind('/') - 5));
    ASSERT_TRUE(rig) << path;
    // Names with braces are filled in when it is known who is shown.
    for (const Rig::Part& part : rig->parts)
      if (!part.sprite.empty() && part.sprite.find('{') == part.sprite.npos)
        EXPECT_TRUE(Sprites::Has(part.sprite)) << path << ": " << part.sprite;
  }
  EXPECT_EQ(wrong, "");
}

TEST_F(AssetsTest, EveryLanguageCanBeRead) {
  for (const std::string& language : Words::Languages()) {
    Words::SetLanguage(language);
    EXPECT_EQ(Words::Language(), language);
    EXPECT_TRUE(Words::Has("Popup/OK"));
  }
  EXPECT_EQ(wrong, "");
}
