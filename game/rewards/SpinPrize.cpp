/*
 * Holds the table of the wheel's slots, rolls one by weight and remembers the prize until it is
 * paid. A spin goes from Roll through Of to Owe, which stores the prize as text, and later to Pay,
 * which deletes that text and grants the prize in one transaction. Owe first settles whatever is
 * still owed, so a new prize does not overwrite an old one.
 */
#include "game/rewards/SpinPrize.h"

#include "engine/base/Text.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/data/DataManager.h"
#include "game/ui/rewards/BoxReward2020.h"

namespace {
using enum REWARD_TYPE;
// Kind, amount, world. Lives are counted outside of the save, so only the device that won them owes them. All
// else comes and goes with the save, like the day's spins.
constexpr auto owedKey = "SpinWheelOwed", owedLivesKey = "SpinLivesOwed";

// Amounts and weights are references, so a value that changes in Common later is seen here at
// once.
const struct {
  REWARD_TYPE type;
  const int &amount, &weight;
  const char* key;
} table[SpinPrize::slots] = {{Gems, Common::SpinRewardPack1, Common::SpinPack1, "Gems"},
                             {Gems, Common::SpinRewardPack2, Common::SpinPack2, "Gems"},
                             {Coins, Common::SpinRewardPack3, Common::SpinPack3, "Coins"},
                             {SupperCook, Common::SpinRewardPack4, Common::SpinPack4, "SupperCook"},
                             {DoubleCoins, Common::SpinRewardPack5, Common::SpinPack5, "DoubleCoins"},
                             {FastCooking, Common::SpinRewardPack6, Common::SpinPack6, "FastCooking"},
                             {HelpingHand, Common::SpinRewardPack7, Common::SpinPack7, "FastServe"},
                             {HeartIntiny, Common::SpinRewardPack8, Common::SpinPack8, "HeartIntiny"}};

bool IsRefused(REWARD_TYPE type) {
  return (type == SupperCook && !GameData::CheckUnlockLevel(GameSetting::lvUnlockBoost_1)) ||
         (type == DoubleCoins && !GameData::CheckUnlockLevel(GameSetting::lvUnlockBoost_3));
}
}  // namespace

Reward SpinPrize::Of(int slot) { return {table[slot].type, table[slot].amount, GameSetting::IDWorldMap}; }

std::string SpinPrize::Key(int slot) {
  const auto& row = table[slot];
  return row.type == Gems || row.type == Coins ? Cat(row.amount, row.key) : row.key;
}

// Each slot takes a range as wide as its weight, from 100 down. If slot 7 weighs 10 and slot 6
// weighs 5, ratios 91 to 100 give slot 7 and 86 to 90 give slot 6. The weight of slot 0 is not
// read.
int SpinPrize::SlotAt(int randRatio) {
  int threshold = 100;
  for (int slot = slots - 1; slot > 0; --slot)
    if (threshold -= table[slot].weight; randRatio > threshold) return slot;
  return 0;
}

// As good as rolling until a slot is not refused, but sure to end.
int SpinPrize::Roll() {
  // Each allowed slot is listed once for every ratio that leads to it, so a weight of 10 gives ten
  // entries, and the share of refused slots is spread over the others in proportion.
  std::vector<int> chances;
  for (int randRatio = 1; randRatio <= 100; ++randRatio)
    if (const int slot = SlotAt(randRatio); !IsRefused(table[slot].type)) chances.push_back(slot);
  return chances.empty() ? 0 : chances[size_t(Random::Range(0, int(chances.size())))];
}

void SpinPrize::Owe(const Reward& prize) {
  while (Owed()) Pay();
  Preferences::SetText(prize.type == HeartIntiny ? owedLivesKey : owedKey,
                       Cat(int(prize.type), ",", prize.amount, ",", prize.world));
  DataSyncUtils::PackDay();  // the server hears of the spin now, and not with the next change of the save
}

std::optional<Reward> SpinPrize::Owed() {
  // Lives are looked up first, and Pay must choose its key in the same order. Text that does not
  // have three parts counts as nothing owed.
  const std::vector<std::string> parts =
      Split(Preferences::Text(owedLivesKey, Preferences::Text(owedKey)), ',');
  if (parts.size() != 3) return {};
  return Reward{REWARD_TYPE(IntOf(parts[0])), IntOf(parts[1]), IntOf(parts[2])};
}

void SpinPrize::PayAndShow() {
  // Read before Pay, which deletes the record.
  const std::optional<Reward> prize = Owed();
  Pay();
  if (prize) BoxReward2020::Present({*prize});
}

void SpinPrize::Pay() {
  const std::optional<Reward> prize = Owed();
  if (!prize) return;
  SaveTransaction together;
  Preferences::Delete(Preferences::Has(owedLivesKey) ? owedLivesKey : owedKey);
  GrantRewards({*prize}, {"Spinwheel_Reward", "Spinwheel_Reward", "Spinwheel_Reward"});
  if (BOOST_TYPE booster; FindBooster(int(prize->type), booster))
    GameSetting::AddScoreDailyTask(DailyTask::WheelBoosters, 1);
}
