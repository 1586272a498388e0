#include "game/ui/labels/SmallLabels.h"

#include "engine/base/Text.h"
#include "game/data/DataLoginUtils.h"

COMPONENT(UpdateProgress, Component);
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

void UserIDLabel::OnEnabled() { object().Need<Text>().SetText(Cat("ID ", int(DataLoginUtils::SyncUserId))); }
