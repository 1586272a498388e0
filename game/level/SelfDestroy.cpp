/*
 * Waits, then starts the level if wanted before the overlay is deactivated or destroyed.
 */
#include "game/level/SelfDestroy.h"

#include "game/level/GameManage.h"

COMPONENT(SelfDestroy, PopupBase);

Sequence SelfDestroy::destroy() {
  co_await Seconds(time);
  if (startGameplay) GameManage::Instance->StartGameplay();
  if (CheckDestroy) object().SetActive(false);
  else object().Destroy();
}
