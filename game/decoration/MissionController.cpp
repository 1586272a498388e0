#include "game/decoration/MissionController.h"

#include "game/core/GameSetting.h"
#include "game/ui/rewards/BoxReward2020.h"

void BoxReward2020::OnDestroyed() {
  if (GameSetting::STATUSGAME != STATUSGAME::SceneDecorate || !MissionController::UserClaimMSB) return;
  MissionController::UserClaimMSB = nullptr;
  GameSetting::showAdsMisionBigDecorate("Decorate MissionBig");
}
