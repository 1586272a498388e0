// Everything in assets/ loads, and every name in it means something.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Rig.h"
#include "engine/controls/UnknownAnimation.h"
#include "engine/draw/Sprites.h"
#include "engine/draw/Words.h"
#include "engine/draw/Writing.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "game/kitchen/Kitchen.h"
#include "game/level/GameManage.h"
#include "game/level/StatusObject.h"
#include "tests/play/Bundles.h"
#include "tests/play/Level.h"

namespace {
// BundleTest sets it before it checks anything. While it is empty, CheckScenes takes just those
// scenes for which BundleFor finds no bundle.
std::string openBundle;  // its name

// All that have pictures.
std::vector<std::string> BundleNames() {
  // Googletest also calls this while it registers the tests of BundleTest, before a fixture
  // exists, so it can't rely on opened sprites or an installed bundle.
  std::vector<std::string> names;
  for (const std::string& file : Files::List(Files::Asset("art/bundles")))
    if (file.ends_with(".sprites")) names.push_back(file.substr(0, file.rfind('.')));
  return names;
}

// Expects the field's name in lower case. A field that matches none of the kinds below counts as
// fine, so a new kind of reference goes unchecked until it gets a branch here.
bool Exists(std::string_view name, const std::string& field) {
  if (field == "term") return Words::Has(name);
  if (field == "style" || field == "colors") return TextStyles::Has(name);
  // A sound is taken to exist when it has a length.
  if (field == "clip") return Sound::Seconds(std::string(name)) > 0;
  // The game's own skeletons are tried first, then those of the open bundle.
  if (field == "data")
    return !Files::Asset(Cat("skeletons/", name, ".xml")).empty() ||
           !Files::Asset(Cat("bundles/", openBundle, "/skeletons/", name, ".xml")).empty();
  if (field.find("sprite") != field.npos) {
    // "{}" stands for the upgrade's level.
    for (const char* level : {"1", "2", "3"}) {
      // A copy for each level, since the replacement changes it: "pan_{}" is looked up as pan_1,
      // pan_2 and pan_3, and all three have to exist. A name without braces is just looked up
      // three times.
      std::string sprite(name);
      ReplaceAll(sprite, "{}", level);
      if (!Sprites::Has(sprite)) return false;
    }
  }
  return true;
}

// Turns loading into a check. The constructor hooks into the error log and into the reading of
// template fields, the Check methods then load everything of one kind, and a test passes if
// nothing was gathered in wrong.
class AssetsTest : public testing::Test {
 protected:
  std::string wrong;  // all complaints, a line each

  AssetsTest() {
    Sprites::Open(Files::Asset("art"));
    TextStyles::Load();
    WatchErrors([this](std::string_view error) {
      wrong += Cat(error, "\n");
      return false;
    });
    // Returns the complaint, or an empty text if there is none. Only text fields with a value are
    // looked up.
    Templates::check = [](const Field& field, std::string_view value) {
      std::string name(field.name);
      // In lower case, "Sprite" and "pressedSprite" both contain "sprite". The parameter is an
      // unsigned char because std::tolower is undefined for negative values, which a plain char
      // may have.
      std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
      if (field.type != &TypeOf<std::string>() || value.empty() || Exists(value, name)) return std::string();
      return Cat("there is no ", field.name, " '", value, "'");
    };
  }
  // The hooks have to go before the fixture does: the error watcher holds this object, and the
  // animation hook refers to a local of a test that has already returned. The stage is cleared
  // while the sprites are still open.
  ~AssetsTest() override {
    WatchErrors(nullptr);
    Templates::check = nullptr;
    onUnknownAnimation = nullptr;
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

  // The files of the game itself that need a bundle are named after it: scenes/Map2.xml, templates/Map2/….
  static std::string BundleFor(const std::string& path) {
    // Compares in lower case, so "/Map2.xml" and "Map2/Sign" both belong to a bundle called map2.
    // Bundles whose names start with "res" are never returned; files that match only those count
    // as the game's own.
    for (const std::string& bundle : BundleNames())
      if (const std::string name = Lower(Cat("/", path));
          name.find(Cat("/", bundle, "/")) != name.npos || name.ends_with(Cat("/", bundle, ".xml")))
        if (!bundle.starts_with("res")) return bundle;
    return "";
  }

  // Building the objects is the whole check, as whatever goes wrong is gathered by the hooks. That
  // is why the inner loop has no body.
  void CheckScenes() {
    for (const std::string& scene : FilesOf("scenes")) {
      if (BundleFor(scene.substr(scene.rfind('/'))) != openBundle) continue;
      ObjectFile file(scene);
      while (file.BuildNext(Stage::Shelf())) {
      }
    }
  }
  void CheckTemplates() {
    for (const std::string& path : Templates::Paths()) {
      // A template outside the game's own folder is tested in any case. One of the game's own is
      // tested only when the bundle it belongs to is the open one, since its pictures would be
      // missing otherwise.
      const bool builtIn = !Files::Asset(Cat("templates/", path, ".xml")).empty();
      if (!builtIn || BundleFor(path) == openBundle) EXPECT_TRUE(Templates::Find(path)) << path;
    }
  }
  void CheckSkeletons(const std::string& folder) {
    for (const std::string& path : FilesOf(folder)) {
      // Cuts the bare name out of the path: 5 is the slash and ".xml", so "x/Pan.xml" with 9
      // characters and the slash at 1 leaves 9 - 1 - 5 = 3, "Pan".
      auto rig = Rig::Load(path.substr(path.rfind('/') + 1, path.size() - path.rfind('/') - 5));
      // ASSERT leaves only this helper, not the test that called it. The skeletons after a broken
      // one are then not looked at.
      ASSERT_TRUE(rig) << path;
      // Names with braces are filled in when it is known who is shown.
      const auto check = [&](const std::string& sprite) {
        if (!sprite.empty() && sprite != "-" && sprite.find('{') == sprite.npos)
          EXPECT_TRUE(Sprites::Has(sprite)) << path << ": " << sprite;
      };
      for (const Rig::Part& part : rig->parts) check(part.sprite);
      for (const Rig::Animation& animation : rig->animations)
        for (const Rig::Track& track : animation.tracks) std::ranges::for_each(track.sprites, check);
    }
  }
};

// The parameter is the name of a bundle.
class BundleTest : public AssetsTest, public testing::WithParamInterface<std::string> {};
// The parameter is the number of a kitchen.
class KitchenAssetsTest : public AssetsTest, public testing::WithParamInterface<int> {};
}  // namespace

TEST_F(AssetsTest, ScenesNameOnlyWhatExists) {
  CheckScenes();
  EXPECT_EQ(wrong, "");
}

TEST_F(AssetsTest, TemplatesNameOnlyWhatExists) {
  CheckTemplates();
  EXPECT_EQ(wrong, "");
}

TEST_F(AssetsTest, SkeletonsShowOnlyPicturesThatExist) {
  CheckSkeletons("skeletons");
  EXPECT_EQ(wrong, "");
}

// As it comes out of its archive, and alone: no other bundle fills its gaps.
TEST_P(BundleTest, NamesOnlyWhatItOrTheGameHas) {
  // Set before anything is loaded, because Exists and the Check methods go by it.
  const std::string name = openBundle = GetParam();
  InstallBundle(name);
  // The number is the last character alone: "res5" gives 5. It is used for the res and decorate
  // bundles; the others are loaded by name.
  const int number = name.back() - '0';
  if (name.starts_with("res")) GameSetting::LoadBundleRes(number);
  else if (name.starts_with("decorate")) GameSetting::LoadBundleDecorate(number);
  else GameSetting::LoadBundleMap2(name);
  CheckScenes();
  CheckTemplates();
  CheckSkeletons(Cat("bundles/", name, "/skeletons"));
  EXPECT_EQ(wrong, "");
}
// The bundle's name becomes the test's name, and googletest accepts only letters, digits and
// underscores there.
INSTANTIATE_TEST_SUITE_P(Assets, BundleTest, testing::ValuesIn(BundleNames()),
                         [](const auto& bundle) { return bundle.param; });

// At each upgrade level everything cooks, burns and is tapped.
TEST_P(KitchenAssetsTest, HasEveryAnimationAndPictureThatItsTablesName) {
  // Field names are left to the other tests. The error watcher stays on, so wrong still fills.
  Templates::check = nullptr;
  // A set, since the same gap turns up in many rounds and at several levels but should be reported
  // once.
  std::set<std::string> missing;
  onUnknownAnimation = [&](std::string_view skeleton, std::string_view animation) {
    missing.insert(Cat("animation ", animation, " of ", skeleton));
  };
  const auto picture = [&](const LevelName& name) {
    if (*name.text && !Sprites::Has(name.Get())) missing.insert(Cat("picture ", name.Get()));
  };
  for (int level = 1; level <= 3; ++level) {
    SetUpgrades(GetParam(), level);
    EnterKitchen(GetParam());
    for (int round = 0; round < 8; ++round) {
      for (int frame = 0; frame < 3; ++frame) Stage::Frame(0.1);
      // Sets the clocks instead of waiting. In rounds 0 to 3 food is just cooked, in rounds 4 to 7
      // it has burnt as well: with TimeCook 4 and TimeBurnt 6 the clock is put at 4, later at 10.
      // The frames before let new food appear, those after let its animation start, and the taps
      // then act on that state.
      for (ClockBase* clock : Stage::Root().AllBelow<ClockBase>())
        clock->time = clock->TimeCook + (round < 4 ? 0 : clock->TimeBurnt);
      for (int frame = 0; frame < 3; ++frame) Stage::Frame(0.1);
      // The list holds references whose station may be gone, and hidden stations can't be tapped
      // by a player either.
      for (const Ref<ItemClickBase>& station : GameManage::Instance->LstItemClick)
        if (station && station->object().IsShown()) station->RestaurantAction();
    }
    for (const DishLayer& layer : Kitchen::Current().layers) picture(layer.sprite);
    for (const Recipe& recipe : Kitchen::Current().recipes) {
      picture(recipe.picture);
      std::ranges::for_each(recipe.ingredients, picture);
    }
  }
  EXPECT_EQ(missing, std::set<std::string>());
  EXPECT_EQ(wrong, "");
}
// Range leaves out its end, so these are kitchens 1 to 8.
INSTANTIATE_TEST_SUITE_P(Assets, KitchenAssetsTest, testing::Range(1, 9), testing::PrintToStringParamName());

// Templates whose names are put together; uses.py looks for all others.
TEST_P(KitchenAssetsTest, EveryDishCanBeOrderedAndServed) {
  Templates::check = nullptr;
  for (int level = 1; level <= 3; ++level) {
    SetUpgrades(GetParam(), level);
    EnterKitchen(GetParam());
    StatusObject& bubble = *Templates::Create("Gameplay/Customer").GetBelow<StatusObject>();
    // Showing the order puts the name of the dish's template together; a failure there counts
    // against this recipe, and the loop goes on to the next.
    for (const Recipe& recipe : Kitchen::Current().recipes) EXPECT_NO_THROW(bubble.ShowOrder({recipe.dish}));
    // A flight covers its dishes from first to last, both included.
    for (const DishFlight& flight : Kitchen::Current().flights)
      for (int dish = flight.first; dish <= flight.last; ++dish)
        EXPECT_TRUE(Templates::Has(flight.Template(dish))) << flight.Template(dish);
  }
  EXPECT_EQ(wrong, "");
}

TEST_F(AssetsTest, EveryComboThatPaysHasItsPicture) {
  for (int combo = 3; combo <= 8; ++combo)
    EXPECT_TRUE(Templates::Has(Cat("Prefab/Combo/ComboEffect", combo)));
}

TEST_F(AssetsTest, LanguagesHaveEveryTermWithTheSamePlaceholders) {
  auto read = [](const std::string& language) {
    return Json::Parse(Files::Read(Files::Asset(Cat("texts/", language, ".json"))).value());
  };
  // Gathers the placeholders without their closing brace. Being a multiset, it ignores their order
  // but not their number: "{0} of {1}" equals "{1}: {0}", but not "{0} of {0}".
  auto placeholders = [](const std::string& words) {
    std::multiset<std::string> found;
    for (size_t at = words.find('{'); at != std::string::npos; at = words.find('{', at + 1))
      found.insert(words.substr(at, words.find('}', at) - at));
    return found;
  };
  Json english = read("English");
  // Without a lower limit, an empty list of languages would pass every check below.
  ASSERT_GE(Words::Languages().size(), 12u);
  for (const std::string& language : Words::Languages()) {
    Json translated = read(language);
    // English decides which terms there have to be; a missing or empty translation fails.
    for (const auto& [term, words] : english.Members()) {
      EXPECT_NE(translated[term].Text(), "") << language << ": " << term;
      EXPECT_EQ(placeholders(translated[term].Text()), placeholders(words.Text()))
          << language << ": " << term;
    }
    // No line ends before these signs, nor between a number and its unit.
    for (const auto& [term, words] : translated.Members())
      for (const char* parted : {" !", " ?", " :", " ;", " »", "« ", " %"})
        EXPECT_EQ(words.Text().find(parted), std::string::npos) << language << ": " << term;
    for (const char* term : {"Time/Hours", "Time/Minutes", "Time/Seconds", "Social/CHAT_TIME"})
      EXPECT_EQ(translated[term].Text().find(' '), std::string::npos) << language << ": " << term;
    // A world is called the same on its locks and on its signs.
    for (int world = 1; world <= 2; ++world)
      EXPECT_EQ(translated[Cat("Map", world + 4)], translated[Cat("Mapname_", world)]) << language;
  }
}

TEST_F(AssetsTest, EveryLanguageCanBeRead) {
  for (const std::string& language : Words::Languages()) {
    Words::SetLanguage(language);
    EXPECT_EQ(Words::Language(), language);
    EXPECT_TRUE(Words::Has("Popup/OK"));
  }
  // Catches what was logged as an error while the languages were switched.
  EXPECT_EQ(wrong, "");
}
