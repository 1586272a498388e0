/*
 * Switches on the first numberStar icons, one at each tick, and makes an object swell briefly and
 * settle again.
 */
#include "game/levelflow/WinEffects.h"

#include "game/levelflow/GameWin.h"

COMPONENT(ControlStar, Component);
COMPONENT(ZoomStar, Component);

void ControlStar::OnStarted() {
  Every("star", 0.25f, 0.55f, [this] {
    if (i < numberStar) starIcon.at(size_t(i++))->SetActive(true);
  });
}

void ZoomStar::OnStarted() {
  Tween::Scale(object(), 1.1f, 0.2f);
  Tween::Scale(object(), 1, 0.2f).Delay(0.2f);
}
