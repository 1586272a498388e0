/*
 * Turns the wheel and removes the cover by real time, so a paused game holds up neither.
 */
#include "game/app/LoadAds.h"

#include "engine/time/Clock.h"

COMPONENT(LoadAds, Component);
COMPONENT(LoadSocial, LoadAds);

void LoadAds::OnFrame() {
  if (wheel) wheel->turn.z -= 300 * Clock::RealDelta();
}

Sequence LoadAds::Leave(float seconds) {
  co_await RealSeconds(seconds);
  object().Destroy();
}

// A hidden cover cannot run the wait, so it goes at once.
void LoadSocial::SefDestroyLoad(float timewait) {
  if (object().IsShown()) LoadAds::SefDestroyLoad(timewait);
  else object().Destroy();
}
