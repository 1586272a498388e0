#include "game/ui/rewards/RewardFlight.h"

#include "engine/draw/Camera.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/TopBarMap.h"
#include "game/rewards/DailyTaskController.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/rewards/MiniTopbar.h"

Object* RewardFlight::CounterOf(REWARD_TYPE type, Object* backpack) {
  auto counter = [](Ref<Object> MiniTopbar::* overlay, Ref<Object> TopBarMap::* map) -> Object* {
    if (MiniTopbar::Instance && MiniTopbar::Instance->show) return (*MiniTopbar::Instance.*overlay).Get();
    if (TopBarMap::Instance && TopBarMap::Instance->Showing) return (*TopBarMap::Instance.*map).Get();
    return nullptr;
  };
  switch (type) {
    case REWARD_TYPE::HeartIntiny:
    case REWARD_TYPE::Heart:
      return counter(&MiniTopbar::imgHeart, &TopBarMap::imgHeart);
    case REWARD_TYPE::Coins:
      return counter(&MiniTopbar::imgCoin, &TopBarMap::imgCoins);
    case REWARD_TYPE::Gems:
      return counter(&MiniTopbar::imgGem, &TopBarMap::imgGems);
    case REWARD_TYPE::Medal:
      return DailyTaskController::intance ? DailyTaskController::intance->Medal.Get() : nullptr;
    default:
      if (ButtonMap::Instance && ButtonMap::Instance->Showing) return &ButtonMap::Instance->btnMenu->object();
      return backpack;
  }
}

void RewardFlight::Land(REWARD_TYPE type) {
  if (AudioManage* audio = AudioManage::instance.Get()) {
    if (type == REWARD_TYPE::Coins) audio->PlayRunCoin();
    else audio->PlayRunGem();
  }
  if (MiniTopbar::Instance) MiniTopbar::Instance->UpdateTopbar(true, true, true, true);
  if (TopBarMap::Instance) TopBarMap::Instance->UpdateCoinsGemEffect();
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
  copy.object().SetWorldPos(cell.object().WorldPos());
  copy.txtNumber->object().SetActive(false);
  copy.OffEffectSkeleton();
  copy.OffEffectStar();
  copy.SetColorLine();
  copy.OnActiveEffectLine();
  Object& icon = copy.Picture().object();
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
