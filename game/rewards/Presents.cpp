/*
 * Opens the counters for a set of rewards, grants them together with the caller's own write and
 * shows them in the gift box, or flies a single picture to its counter. Give keeps a fixed order:
 * the counters open, the mark and the grant share one transaction, and the box comes last. Fly has
 * no grant of its own, so whoever calls it must see to the reward itself.
 */
#include "game/rewards/Presents.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/data/DataManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/ui/rewards/RewardFlight.h"

using enum REWARD_TYPE;

void Presents::OpenCounters(const std::vector<Reward>& rewards) {
  auto has = [&](REWARD_TYPE type) {
    // A kind whose amount is zero opens no counter.
    return std::ranges::any_of(rewards,
                               [&](const Reward& one) { return one.type == type && one.amount > 0; });
  };
  MiniTopbar::Open(has(Coins), has(Gems), false, has(HeartIntiny) || has(Heart));
}

void Presents::Give(const std::vector<Reward>& rewards, const RewardSource& source,
                    const std::function<void()>& mark) {
  OpenCounters(rewards);
  {
    SaveTransaction together;
    mark();
    GrantRewards(rewards, source);
  }
  BoxReward2020::Present(rewards);
}

void Presents::Fly(Component& owner, REWARD_TYPE type, const Object& from, float seconds,
                   std::function<void()> landed) {
  const bool coins = type == Coins, gems = type == Gems;
  AudioManage::Play(coins ? &AudioManage::PlayClickCoin : &AudioManage::PlayClickGem);
  // The flight may outlive its owner, so the owner is tested on landing: the counter is landed
  // either way, and just the callback is dropped.
  auto land = [owner = Ref(owner), type, landed = std::move(landed)] {
    RewardFlight::Land(type);
    if (owner) landed();
  };
  const Object* counter = Counters::Of(type);
  // With nowhere to fly, the landing runs at once, so the callback can come before Fly returns.
  if (!counter || !EffectController::Instance) return land();
  const char* picture = coins ? EffectName::CoinFly : gems ? EffectName::GemFly : EffectName::intHeartFly;
  EffectController::Instance->MoveEffectDuration(picture, from.WorldPos(), counter->WorldPos(), -3, seconds,
                                                 land, coins, gems, !coins && !gems);
}

std::string Presents::Amount(const Reward& reward) {
  return reward.type == HeartIntiny ? Countdown::Length(reward.amount * 60) : Cat(reward.amount);
}
