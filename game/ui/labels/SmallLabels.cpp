#include "game/ui/labels/SmallLabels.h"

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataLoginUtils.h"
#include "game/map/hub/UIMapHandle.h"

COMPONENT(UpdateProgress, Component);
COMPONENT(PanelFB, Component);
COMPONENT(UserIDLabel, Component);
COMPONENT(CameraCanvasInit, Component);
COMPONENT(BGipad, Component);

void UpdateProgress::Display(float part, std::string_view words) {
  imgProgress->fillAmount = part;
  progressBar->value = part;
  txtTexprogress->SetText(words);
}
void UpdateProgress::OnEnabled() {
  Display(0, "0%");
  Instance = this;
}
void UpdateProgress::OnFrame() { Display(imgProgress1->fillAmount, txtTexprogress1->text); }

void PanelFB::OnEnabled() {
  content->SetActive(bool(UIMapHandle::Instance));
  if (!UIMapHandle::Instance) return;
  ConnectDB::LoadRewardLoginFB();
  txtGem->SetTerm("F32", {{"", Cat(GameSetting::FB_RewardGem)}});
  txtHeart->SetTerm("F33", {{"", Cat(GameSetting::FB_RewardHeart)}});
}

void UserIDLabel::OnEnabled() {
  object().Need<Text>().SetText(Cat("UserID: ", int(DataLoginUtils::SyncUserId)));
}
