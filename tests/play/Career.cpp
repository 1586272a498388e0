// All levels of a restaurant, as they are won one after the other.
#include <algorithm>

#include "engine/app/Scenario.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/kitchen/Kitchen.h"
#include "tests/play/Level.h"
#include "tests/play/Player.h"

namespace {
constexpr int kTiers = 3;
constexpr int kReplayAfter = 5;   // levels until one comes back for the next star
constexpr int kLastLevels = 3;    // of a restaurant, which are tried without upgrades
constexpr float kSpent = 0.7f;    // the part of what is earned that goes into upgrades
constexpr float kPatience = 400;  // seconds after which a level is stuck
// By restaurant: the coins that a new player has, and the gifts at the openings. Nothing else is brought
// along.
constexpr int kPurses[] = {0, 200, 200, 300, 400, 300, 400, 500, 600};

class Career {
 public:
  explicit Career(int restaurant) : restaurant_(restaurant), levels_(LevelsOf(restaurant)) {}

  void WinAllKeys() {
    Begin();
    for (int level = levels_.first; level <= levels_.last; ++level)
      for (int tier = 1; tier <= ConnectDB::GetKeyLevel(level, levels_.world); ++tier) Win(level, tier);
  }

  void WinAllStars() {
    Begin();
    for (int turn = levels_.first; turn <= levels_.last + kReplayAfter * (kTiers - 1); ++turn)
      for (int tier = 1; tier <= kTiers; ++tier)
        if (const int level = turn - kReplayAfter * (tier - 1);
            level >= levels_.first && level <= levels_.last)
          Win(level, tier);
    for (const Recipe& recipe : Kitchen::Current().recipes)
      if (!player_.served.contains(recipe.dish))
        faults_ += Cat("\n  dish ", recipe.dish, " was never served");
  }

  void WinExtraJobs() {
    for (int level = levels_.first; level <= levels_.last; ++level) Win(level, kTiers + 1);
  }

  void LoseWithoutUpgrades() {
    SetUpgrades(restaurant_, 1);
    int lost = 0;
    for (int level = levels_.last; level > levels_.last - kLastLevels; --level)
      for (int tier = 1; tier <= kTiers; ++tier) lost += !Play(level, tier);
    if (lost < kLastLevels) faults_ += Cat("\n  only ", lost, " of the last stars need upgrades");
  }

  // The last level has everything on its menu, and counts customers.
  void LeaveServingToTheHand() {
    SetUpgrades(restaurant_, 3);
    player_.serves = false;
    Play(levels_.last, kTiers, [] { GameSetting::useBoost26 = true; });
    GameSetting::useBoost26 = false;
    int ordered = 0;
    for (const auto& [index, order] : GameSetting::_infoCusLevel)
      ordered += (order.IDFood1 != 0) + (order.IDFood2 != 0) + (order.IDFood3 != 0);
    if (GameSetting::Current_Dishes != ordered)
      faults_ += Cat("\n  the hand served ", GameSetting::Current_Dishes, " of ", ordered, " dishes");
  }

  void Judge() const {
    if (!faults_.empty()) throw std::runtime_error(Cat("in restaurant ", restaurant_, ":", faults_));
  }

 private:
  void Begin() {
    SetUpgrades(restaurant_, 1);
    coins_ = float(kPurses[restaurant_]);
    reached_ = 0;
  }

  bool Play(int level, int tier, const std::function<void()>& change = {}) {
    EnterLevel(level, tier, change, levels_.world);
    const double start = Clock::Now();
    const auto broken = [] { return GameSetting::isStartGame && GameSetting::IsConditionBroken(); };
    const bool ended = player_.Play(kPatience, broken);
    result_ = Cat("level ", level, "-", tier, ": ", GameSetting::GoalCount(), " of ", GameSetting::GOAL,
                  " in ", int(Clock::Now() - start), " s", broken() ? ", rule broken" : "");
    Log(result_);
    if (!ended) faults_ += Cat("\n  ", result_, ", not ended");
    return !broken() && GameSetting::GoalCount() >= GameSetting::GOAL;
  }

  void Win(int level, int tier) {
    if (!Play(level, tier)) faults_ += Cat("\n  lost ", result_);
    coins_ += kSpent * float(GameSetting::Current_Coins);
    reached_ = std::max(reached_, level);
    // The donut shop sells nothing before its second level is won.
    if (restaurant_ > 1 || reached_ > 1) coins_ = float(BuyUpgrades(restaurant_, int(coins_), reached_));
  }

  const int restaurant_;
  const RestaurantLevels levels_;
  Player player_;
  float coins_ = 0;
  int reached_ = 0;
  std::string result_, faults_;
};
}  // namespace

// career 3: plays restaurant 3 without boosters, with the upgrades that its levels pay for: each level just
// until its key; once more from the start for all stars; the extra jobs. All must be won, and every dish
// served.
static const bool addedCareer = Scenario::Add("career", [](const std::string& restaurant) {
  Career career(IntOf(restaurant));
  career.WinAllKeys();
  career.WinAllStars();
  career.WinExtraJobs();
  career.LoseWithoutUpgrades();
  career.LeaveServingToTheHand();
  career.Judge();
});
