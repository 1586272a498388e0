/*
 * Turns a list of rewards into changes of the player's data. GrantRewards opens one transaction
 * and hands each reward to Grant, which tries boosters first, then cosmetics, then the remaining
 * kinds. PairRewards builds such lists from table columns.
 */
#include "game/data/Rewards.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/core/GameConstan.h"
#include "game/core/RunState.h"
#include "game/data/DataManager.h"

// Numbers 1 to 12 lie one above their enum positions, so 1 gives BOOST1 at position 0. 26 is
// handled apart, as BOOST26 directly follows BOOST12. When it returns false, type is left
// unchanged.
bool FindBooster(int id, BOOST_TYPE& type) {
  if (id == 26) return type = BOOST_TYPE::BOOST26, true;
  if (id < 1 || id > 12) return false;
  return type = BOOST_TYPE(id - 1), true;
}

namespace {
// Cosmetic things are owned or not; the amount does not matter.
Saved<std::string>* Cosmetic(REWARD_TYPE type) {
  DataCurrency& currency = DataManager::m_DataCurrency;
  // Must keep the order of REWARD_TYPE from Frame_puppy on, since the position is the index.
  Saved<std::string>* const fromFrame[] = {&currency.Frame_puppy,     &currency.Avartar_puppy_1,
                                           &currency.Avartar_puppy_2, &currency.Avartar_puppy_3,
                                           &currency.Emoji_puppy_1,   &currency.Emoji_puppy_2,
                                           &currency.Emoji_puppy_3};
  // Kinds before Frame_puppy wrap around to a huge unsigned number, so the one comparison below
  // rejects both ends.
  const size_t i = size_t(type) - size_t(REWARD_TYPE::Frame_puppy);
  return i < std::size(fromFrame) ? fromFrame[i] : nullptr;
}

void Grant(const Reward& reward, const RewardSource& source) {
  const auto& [changeType, desc, detail] = source;
  const int world = reward.world ? reward.world : RunState::IDWorldMap;
  if (BOOST_TYPE booster; FindBooster(int(reward.type), booster))
    return DataManager::m_DataCurrency.AddBooster(booster, reward.amount);
  if (Saved<std::string>* cosmetic = Cosmetic(reward.type)) {
    *cosmetic = "owned";
    return;
  }
  switch (reward.type) {
    case REWARD_TYPE::HeartIntiny:
      return GameConstan::AddInfinityHeart(reward.amount);
    case REWARD_TYPE::Heart:
      return GameConstan::AddHeart(reward.amount);
    case REWARD_TYPE::Coins:
      return GameConstan::AddCoin(changeType, desc, detail, reward.amount, false, true, world);
    case REWARD_TYPE::Gems:
      return GameConstan::AddGem(changeType, desc, detail, reward.amount);
    case REWARD_TYPE::keys:
      return DataManager::AddWorldmapKeys(world, reward.amount);
    case REWARD_TYPE::Card:
      DataManager::m_DataCurrency.TotalCard += reward.amount;
      return;
    // Listed so that a medal does not end up in the error below.
    case REWARD_TYPE::Medal:
      return;
    case REWARD_TYPE::NoAds:
      DataManager::m_DataCurrency.NoAds = "ok";
      return;
    default:
      LogError(Cat("there is no reward of kind ", int(reward.type)));
  }
}
}  // namespace

void GrantRewards(const std::vector<Reward>& rewards, const RewardSource& source) {
  SaveTransaction together;
  for (const Reward& reward : rewards) Grant(reward, source);
}

// When the lengths differ, the surplus is dropped: 3 kinds and 2 amounts give 2 rewards. World
// stays 0, the current one when granted.
std::vector<Reward> PairRewards(const std::vector<int>& types, const std::vector<int>& amounts) {
  if (types.size() != amounts.size())
    LogError(Cat(types.size(), " kinds of rewards, but ", amounts.size(), " amounts"));
  std::vector<Reward> rewards;
  for (size_t i = 0; i < std::min(types.size(), amounts.size()); ++i)
    rewards.push_back({REWARD_TYPE(types[i]), amounts[i]});
  return rewards;
}
