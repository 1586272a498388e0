#include "game/levelflow/WinEffects.h"

#include "engine/base/Text.h"
#include "game/core/LevelState.h"
#include "game/levelflow/GameWin.h"
#include "game/ui/AudioManage.h"

COMPONENT(EffectGameWin, Component);
COMPONENT(ControlStar, Component);
COMPONENT(ZoomStar, Component);
COMPONENT(RanDomRewardVideo, Component);

void EffectGameWin::OnStarted() {
  AudioManage::Play(&AudioManage::StopSound);
  AudioManage::Play(&AudioManage::PlayGameWin);
  if (starFly) After("star", 0.25f, [this] { starFly->SetActive(true); });
  Tween::MoveLocal(object(), Vec2{float(x), float(yStart)}, 0.15f);
  Tween::MoveLocal(object(), Vec2{float(x), float(yEnd)}, 0.4f).Delay(0.15f);
  spineChar->SetLocalPos({-435, -386});
}

void ControlStar::OnStarted() {
  Every("star", 0.25f, 0.55f, [this] {
    if (i < numberStar) starIcon.at(size_t(i++))->SetActive(true);
  });
}

void ZoomStar::OnStarted() {
  Tween::Scale(object(), 1.1f, 0.2f);
  Tween::Scale(object(), 1, 0.2f).Delay(0.2f);
}

Sequence RanDomRewardVideo::Fly() {
  numberCoin->SetText(Cat(LevelState::Current_Coins));
  co_await Seconds(0.5);
  co_await Tween::MoveWorld(object(), _target->WorldPos(), 0.5f);
  co_await Seconds(0.5);
  GameWin::Instance->PlayTextDoubleCoins();
  object().SetActive(false);
}
