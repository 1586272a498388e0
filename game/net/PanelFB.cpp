/*
 * Whenever the panel is enabled on a map, it loads the login rewards first and then writes their
 * gem and heart amounts into its texts.
 */
#include "game/net/PanelFB.h"

#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/ui/labels/Countdown.h"

COMPONENT(PanelFB, Component);

void PanelFB::OnEnabled() {
  content->SetActive(bool(UIMapHandle::Instance));
  if (!UIMapHandle::Instance) return;
  ConnectDB::LoadRewardLoginFB();
  txtGem->SetTerm("F32", {{"", Cat(GameSetting::FB_RewardGem)}});
  txtHeart->SetText(Cat("+", Countdown::Length(GameSetting::FB_RewardHeart * 60)));
}
