#include "tests/play/Career.h"

#include <algorithm>
#include <cstdio>

#include "engine/app/Scenario.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/kitchen/Kitchen.h"
#include "game/upgrades/UpgradeItem.h"
#include "tests/play/Level.h"

namespace {
constexpr int kReplayAfter = 5;   // levels until one comes back for the next star
constexpr int kLastLevels = 3;    // of a restaurant, which are tried without upgrades
constexpr float kSpent = 0.7f;    // the part of what is earned that goes into upgrades
constexpr float kPatience = 400;  // seconds after which a level is stuck
// By restaurant: the coins that a new player has, and the gifts at the openings. Nothing else is brought
// along.
constexpr int kPurses[] = {0, 200, 200, 300, 400, 500, 600, 800, 1200};
}  // namespace

Career::Career(int restaurant, const Habits& who)
    : restaurant(restaurant), levels(LevelsOf(restaurant)), who_(who) {}

std::vector<std::pair<int, int>> Career::AllStars() const {
  std::vector<std::pair<int, int>> turns;
  for (int turn = levels.first; turn <= levels.last + kReplayAfter * (kTiers - 1); ++turn)
    for (int tier = 1; tier <= kTiers; ++tier)
      if (const int level = turn - kReplayAfter * (tier - 1); level >= levels.first && level <= levels.last)
        turns.push_back({level, tier});
  return turns;
}

void Career::Begin() {
  SetUpgrades(restaurant, 1);
  coins_ = float(kPurses[restaurant]);
  reached_ = 0;
}

bool Career::Play(int level, int tier, const std::function<void()>& change) {
  EnterLevel(level, tier, change, levels.world);
  reached_ = std::max(reached_, level);
  const double start = Clock::Now();
  const auto broken = [] { return GameSetting::isStartGame && GameSetting::IsConditionBroken(); };
  player.person = Person(who_, ++tries_);
  const bool ended = player.Play(kPatience, broken);
  result = Cat("level ", level, "-", tier, ": ", GameSetting::GoalCount(), " of ", GameSetting::GOAL, " in ",
               int(Clock::Now() - start), " s", broken() ? ", rule broken" : "", ended ? "" : ", not ended");
  Log(result);
  return ended && !broken() && GameSetting::GoalCount() >= GameSetting::GOAL;
}

void Career::Spend() {
  coins_ += kSpent * float(GameSetting::Current_Coins);
  // The donut shop sells nothing before its second level is won.
  if (restaurant > 1 || reached_ > 1) coins_ = float(BuyUpgrades(restaurant, int(coins_), reached_));
}

int Career::CountUpgrades() const {
  int count = 0;
  for (const UpgradeItem& item : UpgradeItem::Of(restaurant)) count += item.Level() - 1;
  return count;
}

namespace {
// Wants to win all there is in a restaurant, and keeps a list of what went wrong.
class Winner : Career {
 public:
  Winner(int restaurant, const Habits& who, int tries) : Career(restaurant, who), tries_(tries) {}

  void WinAllKeys() {
    Begin();
    for (int level = levels.first; level <= levels.last; ++level)
      for (int tier = 1; tier <= ConnectDB::GetKeyLevel(level, levels.world); ++tier) Win(level, tier);
  }

  void WinAllStars() {
    Begin();
    for (const auto& [level, tier] : AllStars()) Win(level, tier);
    for (const Recipe& recipe : Kitchen::Current().recipes)
      if (!player.served.contains(recipe.dish)) faults_ += Cat("\n  dish ", recipe.dish, " was never served");
  }

  // They ask for everything that the kitchen can give.
  void WinExtraJobs() {
    SetUpgrades(restaurant, 3);
    for (int level = levels.first; level <= levels.last; ++level) Win(level, kTiers + 1);
  }

  void LoseWithoutUpgrades() {
    SetUpgrades(restaurant, 1);
    int lost = 0;
    for (int level = levels.last; level > levels.last - kLastLevels; --level)
      for (int tier = 1; tier <= kTiers; ++tier) lost += !Play(level, tier);
    if (lost < kLastLevels) faults_ += Cat("\n  only ", lost, " of the last stars need upgrades");
  }

  // The last level has everything on its menu, and counts customers.
  void LeaveServingToTheHand() {
    SetUpgrades(restaurant, 3);
    player.serves = false;
    Play(levels.last, kTiers, [] { GameSetting::useBoost26 = true; });
    GameSetting::useBoost26 = false;
    int ordered = 0;
    for (const auto& [index, order] : GameSetting::_infoCusLevel)
      ordered += (order.IDFood1 != 0) + (order.IDFood2 != 0) + (order.IDFood3 != 0);
    if (GameSetting::Current_Dishes != ordered)
      faults_ += Cat("\n  the hand served ", GameSetting::Current_Dishes, " of ", ordered, " dishes");
  }

  void Judge() const {
    std::printf("%d of %d tries were lost\n", lost_, played_);
    std::fflush(stdout);
    if (!faults_.empty()) throw std::runtime_error(Cat("in restaurant ", restaurant, ":", faults_));
  }

 private:
  void Win(int level, int tier) {
    bool won = false;
    for (int attempt = 1; !won && attempt <= tries_; ++attempt) {
      won = Play(level, tier);
      ++played_, lost_ += !won;
    }
    if (!won) faults_ += Cat("\n  lost ", result);
    Spend();
  }

  const int tries_;  // for each star
  int played_ = 0, lost_ = 0;
  std::string faults_;
};
}  // namespace

// career 3: plays restaurant 3 without boosters, with the upgrades that its levels pay for: each level just
// until its key; once more from the start for all stars; the extra jobs. All must be won, and every dish
// served.
// career 3 average: just for all stars, as an average person who may try each four times.
// career 3 average keys: the same, but each level just until its key.
static const bool addedCareer = Scenario::Add("career", [](const std::string& rest) {
  const std::vector<std::string> words = Split(rest, ' ');
  if (words.size() > 1 && words[1] == kAverage.name) {
    Winner average(IntOf(words[0]), kAverage, 4);
    words.back() == "keys" ? average.WinAllKeys() : average.WinAllStars();
    return average.Judge();
  }
  Winner career(IntOf(rest), kThumb, 1);
  career.WinAllKeys();
  career.WinAllStars();
  career.WinExtraJobs();
  career.LoseWithoutUpgrades();
  career.LeaveServingToTheHand();
  career.Judge();
});
