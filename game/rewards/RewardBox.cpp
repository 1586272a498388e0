// What the reward box does for daily tasks and achievements.
#include "game/app/GameController.h"
#include "game/core/GameConstan.h"
#include "game/data/DataManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/rewards/AchievementControl.h"
#include "game/rewards/DailyTaskController.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/MiniTopbar.h"

// Sets the counters back to what they were before the rewards, which the balance already includes,
// so that they can rise from there. With 500 coins in the balance and a CoinReward of 80, the bar
// starts at 420.
Sequence BoxReward2020::GetPosItemGrip() {
  const int coins = GameConstan::GetCoin(), gems = GameConstan::GetGem();
  if (TopBarMap::Instance && TopBarMap::Instance->Showing) {
    if (GameController::Instance && GameController::Instance->ShowingFullStar.first) {
      TopBarMap::Instance->txtsCoin->SetText(Cat(coins));
      TopBarMap::Instance->txtsGem->SetText(Cat(gems));
    }
    co_return;
  }
  // The bar may not be there yet when the box starts, and the lines below use it without a check.
  co_await Until([] { return bool(MiniTopbar::Instance); });
  const int boosts = DataManager::GetDataCurrency().TotalBoost();
  const int hearts = GameConstan::GetHeart();
  // Reading and clearing in one step keeps the next box from subtracting the same gems again.
  if (const int earned = std::exchange(AchievementItem::GemAchiitem, 0); earned > 0)
    MiniTopbar::Instance->SetCurrentCoinGemBoost(coins, gems - earned, boosts, hearts);
  if (!DailyTaskController::intance) co_return;
  DailyTaskController& tasks = *DailyTaskController::intance;
  if (tasks.CoinReward < 1 && tasks.GemReward < 1 && tasks.BootReward < 1) co_return;
  MiniTopbar::Instance->SetCurrentCoinGemBoost(coins - tasks.CoinReward, gems - tasks.GemReward,
                                               boosts - tasks.BootReward, hearts);
  // Cleared once they are shown, or the next box would start its counters too low by the same
  // amounts.
  tasks.CoinReward = tasks.GemReward = tasks.BootReward = 0;
}

void BoxReward2020::CheerMedal() {
  if (!DailyTaskController::intance) return;
  const DailyTaskController& tasks = *DailyTaskController::intance;
  if (auto* animation = tasks.Medal->Get<Animator>()) animation->SetEnabled(true);
  for (const Ref<Particles>& effect : tasks.lstEffectSpaw) {
    effect->object().SetActive(true);
    effect->Play();
  }
}
