// How often different people win, in the real game. tests/scenarios/people/run makes a table of it.
#include <algorithm>
#include <cstdio>

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/upgrades/UpgradeItem.h"
#include "tests/play/Career.h"
#include "tests/play/Level.h"

namespace {
constexpr int kSampled[] = {2, 5, 8, 10};  // of each ten levels

struct Tally {
  int played = 0, won = 0;
  std::string Percent() const { return played ? Cat((100 * won + played / 2) / played) : "-"; }
};

struct Ten {
  Tally stars[Career::kTiers + 1], helped;
  int upgrades = 0;
};

// The booster that helps with most goals: none of them is owned, so that the level spends nothing.
void TakeBooster() {
  (GameSetting::Type_Level == 1 ? GameSetting::isDoubleCoin : GameSetting::useBoost26) = true;
}
void LeaveBooster() { GameSetting::isDoubleCoin = GameSetting::useBoost26 = false; }

bool IsSampled(int level) { return std::ranges::count(kSampled, (level - 1) % 10 + 1) > 0; }

// By the last level of each ten. The others are played once, for what they bring.
std::map<int, Ten> Measure(int restaurant, const Habits& who, int tries) {
  Career career(restaurant, who);
  std::map<int, Ten> tens;
  const auto play = [&](int level, int tier, Tally& tally, const std::function<void()>& change = {}) {
    for (int attempt = 0; attempt < tries; ++attempt)
      ++tally.played, tally.won += career.Play(level, tier, change);
  };
  career.Begin();
  for (const auto& [level, tier] : career.AllStars()) {
    if (!IsSampled(level)) {
      career.Play(level, tier);
      career.Spend();
      continue;
    }
    Ten& ten = tens[(level + 9) / 10 * 10];
    if (tier == 1 && who.name == kCasual.name) {
      play(level, tier, ten.helped, TakeBooster);
      LeaveBooster();
    }
    play(level, tier, ten.stars[tier - 1]);
    career.Spend();
    if (tier == 1) ten.upgrades = career.CountUpgrades();
  }
  SetUpgrades(restaurant, 3);
  constexpr int extra = Career::kTiers + 1;
  for (int level = career.levels.first; level <= career.levels.last; ++level)
    if (IsSampled(level)) play(level, extra, tens[(level + 9) / 10 * 10].stars[extra - 1]);
  return tens;
}
}  // namespace

// people 3 5: prints a row for each ten levels of restaurant 3, with five tries for each star.
static const bool added = Scenario::Add("people", [](const std::string& rest) {
  const std::vector<std::string> words = Split(rest, ' ');
  const int restaurant = IntOf(words[0]), tries = words.size() > 1 ? IntOf(words[1]) : 3;
  std::map<int, std::string> rows;
  for (const Habits& who : {kGood, kAverage, kCasual})
    for (const auto& [end, ten] : Measure(restaurant, who, tries)) {
      std::string& row = rows[end];
      if (row.empty()) row = Cat("| ", LevelsOf(restaurant).world, "-", end - 9, " to ", end, " ");
      row += "|";
      for (const Tally& star : ten.stars) row += Cat(" ", star.Percent());
      if (ten.helped.played) row += Cat(" | ", ten.helped.Percent());
      row += Cat(" | ", ten.upgrades, " ");
    }
  for (const auto& [end, row] : rows) std::puts((row + "|").c_str());
  std::fflush(stdout);
});
