/*
 * Sends a copy of a reward cell to the counter of its kind while the cell itself stays where it
 * is. On arrival Land plays a sound and calls Count, which makes the shown counters catch up and
 * then dispatches the event for hearts, coins or gems.
 */
#include "game/ui/rewards/RewardFlight.h"

#include "engine/draw/Camera.h"
#include "game/core/EventDispatcher.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/rewards/Counters.h"

Object* RewardFlight::CounterOf(REWARD_TYPE type, Object* backpack) {
  Object* counter = Counters::Of(type);
  // The backpack stands in only for kinds that go there; coins without a visible counter still
  // give null.
  return counter || !GoesToBackpack(type) ? counter : backpack;
}

bool RewardFlight::GoesToBackpack(REWARD_TYPE type) {
  using enum REWARD_TYPE;
  return type != HeartIntiny && type != Heart && type != Coins && type != Gems && type != Medal;
}

void RewardFlight::Land(REWARD_TYPE type) {
  if (AudioManage* audio = AudioManage::instance.Get()) {
    if (type == REWARD_TYPE::Coins) audio->PlayRunCoin();
    else audio->PlayRunGem();
  }
  Count(type);
}

void RewardFlight::Count(REWARD_TYPE type) {
  Counters::CountUp();
  EventDispatcher& events = EventDispatcher::instance;
  if (type == REWARD_TYPE::Heart || type == REWARD_TYPE::HeartIntiny) events.Dispatch(EventName::PlusHeart);
  if (type == REWARD_TYPE::Coins) events.Dispatch(EventName::AnimCoinTopbar);
  if (type == REWARD_TYPE::Gems) events.Dispatch(EventName::AnimGemTopbar);
}

bool RewardFlight::Send(const ItemRewardIAP2020& cell, Object& parent, std::function<void()> landed) {
  Object* counter = CounterOf(cell.Type);
  if (!counter || !EffectController::Instance) return false;
  auto& copy = cell.object().Copy(&parent).Need<ItemRewardIAP2020>();
  copy.object().SetActive(true);
  // The copy has another parent, so its world position is set to that of the cell.
  copy.object().SetWorldPos(cell.object().WorldPos());
  copy.txtNumber->object().SetActive(false);
  copy.OffEffectSkeleton();
  copy.OffEffectStar();
  copy.SetColorLine();
  copy.OnActiveEffectLine();
  Object& icon = copy.Picture().object();
  // The callback keeps the kind by value and a reference to the copy, so landing does not depend
  // on the cell still being there.
  EffectController::Instance->MoveFood(
      icon, icon.WorldPos(), counter->WorldPos(), -1, 0.5f,
      [type = cell.Type, copy = Ref<Object>(copy.object()), landed = std::move(landed)] {
        Land(type);
        copy->DestroyAfter(0.5f);  // with what is left of its trail
        if (landed) landed();
      },
      false);
  return true;
}
