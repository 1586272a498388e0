/*
 * Shows the coins of a combo from 0.4 s to 1.5 s after the start, then removes the whole object
 * once its animation has ended.
 */
#include "game/level/FlyEffectComobo.h"

#include "engine/controls/Skeleton.h"
#include "game/core/GameSetting.h"

COMPONENT(FlyEffectComobo, Component);

Sequence FlyEffectComobo::Show() {
  GameSetting::ChangeUICoin(*imgCoin);
  co_await Seconds(0.4);
  txtNumCombo->SetText(Cat("+ ", numCombo));
  ShowCoins(true);
  co_await Seconds(1.1);
  ShowCoins(false);
  auto* picture = object().GetBelow<Skeleton>();
  // Without a skeleton, or when it has gone, the wait ends at once.
  co_await Until([picture = Ref(picture)] { return !picture || !picture->IsPlaying(); });
  object().Destroy();
}

void FlyEffectComobo::ShowCoins(bool shown) {
  imgCoin->object().SetActive(shown);
  txtNumCombo->object().SetActive(shown);
}
