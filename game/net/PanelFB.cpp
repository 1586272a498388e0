#include "game/net/PanelFB.h"

#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/map/hub/UIMapHandle.h"

COMPONENT(PanelFB, Component);

void PanelFB::OnEnabled() {
  content->SetActive(bool(UIMapHandle::Instance));
  if (!UIMapHandle::Instance) return;
  ConnectDB::LoadRewardLoginFB();
  txtGem->SetTerm("F32", {{"", Cat(GameSetting::FB_RewardGem)}});
  txtHeart->SetTerm("F33", {{"", Cat(GameSetting::FB_RewardHeart)}});
}
