#pragma once
#include "engine/time/Sequence.h"
#include "engine/time/Tween.h"
#include "game/ui/AudioManage.h"

// A prize jumps out of its box, to applause. Also while the game stands still.
inline Sequence RiseFromBox(Ref<Object> prize) {
  AudioManage::Play(&AudioManage::PlayCongrat);
  co_await Tween::MoveY(*prize, 69, 0.2f).RealTime();
  co_await Tween::Scale(*prize, 1.3f, 0.2f).RealTime();
  co_await Tween::Scale(*prize, 1, 0.2f).RealTime();
}
