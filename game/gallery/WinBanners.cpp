/*
 * Plays the movements of a won level: a banner that comes in with sound, and a coin count that
 * flies to its target and then starts the doubled coins' text.
 */
#include "game/gallery/WinBanners.h"

#include "engine/base/Text.h"
#include "game/core/LevelState.h"
#include "game/levelflow/GameWin.h"
#include "game/ui/AudioManage.h"

COMPONENT(EffectGameWin, Component);
COMPONENT(RanDomRewardVideo, Component);
COMPONENT(LevelComplete, Component);

void EffectGameWin::OnStarted() {
  AudioManage::Play(&AudioManage::StopSound);
  AudioManage::Play(&AudioManage::PlayGameWin);
  if (starFly) After("star", 0.25f, [this] { starFly->SetActive(true); });
  Tween::MoveLocal(object(), Vec2{float(x), float(yStart)}, 0.15f);
  // The delay equals the first move's length, so the two follow each other and end after 0.55
  // seconds.
  Tween::MoveLocal(object(), Vec2{float(x), float(yEnd)}, 0.4f).Delay(0.15f);
  spineChar->SetLocalPos({-435, -386});
}

Sequence RanDomRewardVideo::Fly() {
  numberCoin->SetText(Cat(LevelState::Current_Coins));
  co_await Seconds(0.5);
  // The flight starts after half a second; with the pause behind it, the text follows at about 1.5
  // seconds.
  co_await Tween::MoveWorld(object(), _target->WorldPos(), 0.5f);
  co_await Seconds(0.5);
  GameWin::Instance->PlayTextDoubleCoins();
  object().SetActive(false);
}
