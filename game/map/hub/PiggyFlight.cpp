// The gems of a won level fly from its node to the piggy bank.
#include "engine/storage/Preferences.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/effects/EffectController.h"

// One second after the call, looks up the level's node and the piggy bank's button and sends gems
// from one to the other. On arrival the saved gem count goes out as an event and CollectPiggy
// clears, which CheckShowSomething waits for. With either end absent, arrival runs at once.
void EffectController::RunEffectPiggyBank(const Payload& level) {
  RunEffectPiggy = true;
  After("EffectPiggyBank", 1, [this, level = level.As<int>()] {
    Object* from = ObjectMap::Instance ? ObjectMap::Instance->GetLevelOnMap(level) : nullptr;
    Object* to = ButtonMap::Instance ? &ButtonMap::Instance->btnPiggyBank->object() : nullptr;
    auto arrive = [this] {
      RunEffectPiggy = false;
      EventDispatcher::instance.Dispatch(EventName::UpdateTextGembtnPiggy,
                                         Preferences::Int("GEMPIGGYBANK_COLLECT"));
      GameSetting::CollectPiggy = false;
    };
    if (from && to)
      MoveEffectDuration(::EffectName::GemFly, from->WorldPos(), to->WorldPos(), -3, 0.3f, arrive, false,
                         true, false);
    else arrive();
  });
}
