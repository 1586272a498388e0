// The program that makes the configuration database, run as the build runs it.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace {
namespace fs = std::filesystem;

// A file that cannot be opened gives an empty text and no error, so a wrong path shows up later,
// for instance in Change, which then finds nothing to replace.
std::string ReadText(const fs::path& path) {
  std::ostringstream text;
  text << std::ifstream(path).rdbuf();
  return text.str();
}

// Reads the finished tables under assets, not what Run makes, so they must exist already and the
// working directory must be the one that holds assets.
Json BuiltTable(const std::string& name) {
  return Json::Parse(ReadText("assets/database/" + name + ".json"));
}

// A copy of the database's sources that may be spoilt.
class LevelsTest : public testing::Test {
 protected:
  void SetUp() override {
    std::string name = (fs::temp_directory_path() / "levelsXXXXXX").string();
    // mkdtemp writes the name it has chosen over the six X in place, so it needs a string of its
    // own that may be changed.
    ASSERT_NE(mkdtemp(name.data()), nullptr);
    folder_ = name;
    fs::copy("assets/source/database", folder_ / "source", fs::copy_options::recursive);
    for (int restaurant = 3; restaurant <= 8; restaurant++)  // they would only take time
      fs::remove(folder_ / "source/levels" / Cat("res", restaurant, ".txt"));
  }
  void TearDown() override { fs::remove_all(folder_); }

  // Of several matches the first is replaced. A failed assertion marks the test as failed but
  // leaves only this helper, not the test that called it.
  void Change(const std::string& file, const std::string& from, const std::string& to) {
    std::string text = ReadText(folder_ / "source" / file);
    size_t at = text.find(from);
    ASSERT_NE(at, text.npos) << file << " has no " << from;
    std::ofstream(folder_ / "source" / file) << text.replace(at, from.size(), to);
  }

  // What the program complains about; empty when it was content.
  std::string Run() {
    std::string made = (folder_ / "made").string(), content = (folder_ / "content").string();
    // Whether this folder exists is compared with the exit status below, so the one an earlier run
    // has made must go first.
    fs::remove_all(made);
    FILE* pipe =
        popen(Cat("./levels ", (folder_ / "source").string(), " ", made, " ", content, " 2>&1").c_str(), "r");
    std::string output;
    // The letter is an int because a char could not tell EOF from a byte of 255.
    for (int letter; (letter = fgetc(pipe)) != EOF;) output += char(letter);
    bool good = pclose(pipe) == 0;
    EXPECT_EQ(good, fs::exists(folder_ / "made")) << output;  // a failure leaves nothing half done
    EXPECT_EQ(good, output.empty()) << output;
    return output;
  }
  std::string Version() { return Json::Parse(ReadText(folder_ / "content/zt_313.json"))["db"].Text(); }

  fs::path folder_;
};

TEST_F(LevelsTest, MistakesAreToldWithTheirPlace) {
  struct Case {
    const char *file, *from, *to, *complaint;
  };
  const Case cases[] = {
      {"levels/res1.txt", "\npart juice     3", "\npart juice     much",
       "res1.txt:LINE: 'much' should be a number"},
      {"levels/res1.txt", "donut cream berries", "donut cream snow",
       "res1.txt:LINE: 'snow' is not described"},
      {"levels/res1.txt", "10  hard", "10  hrad", "unknown word 'hrad'"},
      {"levels/res1.txt", "10  hard", "2  customers 20  pace 1  size 3  wait 1", "too fast"},
      {"levels/res1.txt", "only 2 ", "only 6 ", "level 1 has no dishes"},
      {"levels/res2.txt", "purse 200", "purse 20000", "restaurant 2: nothing to save for"},
      {"Shop.json", "\"Gems2\": 40", "\"Gems2\": \"40\"", "Shop, row 1: 'Gems2' has another kind of value"},
      {"Shop.json", "\"Gems2\"", "\"Gem2\"", "Shop, row 1: has an unknown 'Gem2'"},
      {"SeasonPass.json", "\"27,15\"", "\"27\"", "differ in length"},
      {"FirstPurchaseEvent.json", "\"Type\": 14", "\"Type\": 12", "12 is no reward"},
      {"DailyBonus.json", "\"7\"", "\"8\"", "DailyBonus, row 7: is missing"},
      {"Ads.json", "}", "", "Ads.json: "}};
  for (const Case& wrong : cases) {
    std::string before = ReadText(folder_ / "source" / wrong.file), complaint = wrong.complaint;
    // Counting goes to the end of the replaced text, not to its start, since some of these texts
    // begin with a line break. If that break is the fourth of the file, three come before the
    // match but four before its end, and 4 + 1 = 5 is the line where 'part juice' stands.
    auto end = before.begin() + long(before.find(wrong.from) + strlen(wrong.from));
    ReplaceAll(complaint, "LINE", ToText((long long)std::count(before.begin(), end, '\n') + 1));
    Change(wrong.file, wrong.from, wrong.to);
    std::string said = Run();
    EXPECT_NE(said.find(complaint), said.npos) << complaint << " is not in: " << said;
    std::ofstream(folder_ / "source" / wrong.file) << before;
  }
}

// The second run shows that the version follows the content and not the number of runs; without it
// the last check would prove nothing.
TEST_F(LevelsTest, AnyChangeOfATableIsAnnouncedAsANewVersion) {
  EXPECT_EQ(Run(), "");
  std::string before = Version();
  EXPECT_EQ(Run(), "");
  EXPECT_EQ(Version(), before);
  Change("Ads.json", "\"VideoAds\": 5", "\"VideoAds\": 6");
  EXPECT_EQ(Run(), "");
  EXPECT_NE(Version(), before);
}

// Each script of the donut shop ends with a dish; the guest whom it seats must want that one.
TEST(Database, TutorialsServeWhatTheirGuestOrders) {
  // Dishes are states and taps lead from one to the next: from 0 a tap at 11 gives 2, then 22
  // gives 4 and 23 gives 6. A pair that is not listed fails the test, so 17 is here although it
  // leaves 0 as it is.
  std::map<std::pair<int, int>, int> taps = {
      // what is there, where one taps → what is there then
      {{0, 17}, 0}, {{0, 11}, 2}, {{0, 26}, 1}, {{2, 22}, 4}, {{4, 23}, 6}, {{2, 24}, 3}, {{3, 25}, 5}};
  int scripts = 0;
  Json tutorials = BuiltTable("Tutorials"), orders = BuiltTable("Cus_Order11");
  for (const Json& script : tutorials.Items()) {
    int level = script["Level"].Int();
    const Json& steps = script["StepTutorialLevel"];
    // Scripts that are skipped are not counted, which is why the number of those followed is
    // checked at the end.
    if (level > 10 || steps[0]["pauseTimeWaitCus"].Int() == 1) continue;
    int dish = steps[0]["FoodInit"][0].Int();
    for (const Json& step : steps.Items()) {
      if (step["numAction"].Int() != 0) continue;
      auto next = taps.find({dish, step["PosTarget1"].Int()});
      ASSERT_NE(next, taps.end()) << "level " << level << ": nothing happens at " << step.Print();
      dish = next->second;
    }
    EXPECT_EQ(dish, orders[ToText((long long)level)][0]["IdFood1"].Int()) << "level " << level;
    EXPECT_EQ(steps[steps.Size() - 1]["isFinish"].Int(), 1) << "level " << level;
    scripts++;
  }
  EXPECT_GE(scripts, 6);
}

TEST(Database, OffersOnlyLanguagesThatHaveWords) {
  Json languages = BuiltTable("Language");
  for (const auto& [name, offered] : languages.Members()) {
    if (name == "ID" || offered.Int() == 0) continue;
    EXPECT_TRUE(fs::exists(Cat("assets/source/texts/", name, ".json"))) << name;
  }
  EXPECT_EQ(languages["English"].Int(), 1);
}

// Before each gate some levels keep their key for the second star, but never so many that the way feels
// blocked.
TEST(Database, MostKeysComeWithTheFirstStar) {
  for (const char* table : {"ControlKey_1", "ControlKey_2"}) {
    std::map<int, int> late;  // by group of ten levels
    Json keys = BuiltTable(table);
    for (const auto& [level, row] : keys.Members()) {
      EXPECT_TRUE(row["Key"].Int() >= 1 && row["Key"].Int() <= 2 && row["Card"].Int() >= 1 &&
                  row["Card"].Int() <= 3);
      // Levels 1 to 10 fall into group 0 and 11 to 20 into group 1, for (10 - 1) / 10 is 0 and (11
      // - 1) / 10 is 1. The comparison adds 1 for a key that needs the second star.
      late[(IntOf(level) - 1) / 10] += row["Key"].Int() > 1;
    }
    for (auto [group, count] : late) EXPECT_LE(count, 3) << table << ", group " << group;
  }
}

// The helping hand, though it helps, is not among them.
TEST(Database, HardLevelsRecommendABoosterThatTheirBoardCanPointAt) {
  const std::set<int> shown = {1, 3, 6, 11};
  int hard = 0;
  for (int restaurant = 1; restaurant <= 8; restaurant++) {
    Json levels = BuiltTable(Cat("GamePlay", restaurant, 1));
    for (const auto& [level, row] : levels.Members()) {
      if (row["FlagHard"].Int() == 0) continue;
      EXPECT_TRUE(shown.count(row["Boost"].Int())) << "restaurant " << restaurant << ", level " << level;
      hard++;
    }
  }
  // Without any hard level the loop would check nothing and still pass.
  EXPECT_GT(hard, 0);
}

TEST(Database, WhoWinsAllKeysCanBuildBothPlaces) {
  // The sum runs on from the first place to the second, so cards left over from one may pay for
  // the other, but it may not be below zero after either.
  int cards = 6;  // of a new player
  for (auto [keys, missions] : {std::pair{"ControlKey_1", "Mission"}, {"ControlKey_2", "Mission2"}}) {
    Json levels = BuiltTable(keys), place = BuiltTable(missions);
    // A card counts if it needs no more stars than the key does: with the key at 2, a card at 1 or
    // 2 counts and one at 3 does not.
    for (const auto& [level, row] : levels.Members()) cards += row["Card"].Int() <= row["Key"].Int();
    for (const auto& [id, mission] : place.Members()) cards -= mission["Card"].Int();
    EXPECT_GE(cards, 0) << missions;
  }
}
}  // namespace
