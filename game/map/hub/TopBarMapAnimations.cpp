// How the counters of the map move.
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/map/hub/TopBarMap.h"
#include "game/ui/motion/Motion.h"

// Bounces an icon when something reaches it and keeps the numbers in step: lives, keys and cards
// are rewritten at once, while coins and gems run to the balance over half a second.
void TopBarMap::RunAnimCoin() { Bounce(*imgCoins, 1.08f); }
void TopBarMap::RunAnimGem() { Bounce(*imgGems, 1.08f); }
void TopBarMap::RunAnimHeart() {
  Bounce(*imgHeart, 1.1f);
  SetInfoHeart();
}

void TopBarMap::PlayAnimationKey() {
  UpdateKey();
  if (AnimationKey) AnimationKey->Trigger("show");
}
void TopBarMap::PlayAnimationCard() {
  UpdateCard();
  if (AnimationCard) AnimationCard->Trigger("show");
}

void TopBarMap::Count() {
  auto count = [](Text& text, int to) {
    // The start is the number on screen: a text of 100 with a balance of 150 runs from 100 to 150.
    // Text that is no number starts from 0.
    const int from = GameSetting::IsNumber(text.text) ? IntOf(text.text) : 0;
    GameSupportUI::OnPlayCountEffect(from, to, 0.5f, text);
  };
  count(*txtsCoin, GameConstan::GetCoin());
  count(*txtsGem, GameConstan::GetGem());
}
void TopBarMap::UpdateCoinsGemEffect() { Count(); }

Sequence TopBarMap::CountEffect() {
  co_await RealSeconds(0.5);
  Count();
}

Object* TopBarMap::CounterOf(REWARD_TYPE type) {
  // Types without an icon below, such as cards, get null as well.
  if (!Showing) return nullptr;
  if (type == REWARD_TYPE::Heart || type == REWARD_TYPE::HeartIntiny) return imgHeart.Get();
  return type == REWARD_TYPE::Coins ? imgCoins.Get() : type == REWARD_TYPE::Gems ? imgGems.Get() : nullptr;
}
