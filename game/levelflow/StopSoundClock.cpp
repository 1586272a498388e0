/*
 * Switches off the object of each clock found under the stage root, then stops the sounds.
 */
#include "game/levelflow/StopSoundClock.h"

#include "engine/objects/Stage.h"
#include "game/kitchen/ManageSound.h"

void StopSoundClock::StopSound() {
  Stage::Root().Each(typeInfo<ClockBase>, false, [](Component& clock) { clock.object().SetActive(false); });
  ManageSound::StopAll();
}
