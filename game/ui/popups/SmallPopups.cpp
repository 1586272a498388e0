#include "game/ui/popups/SmallPopups.h"

#include "engine/base/Text.h"
#include "game/core/LevelActions.h"
#include "game/core/Tuning.h"
#include "game/ui/AudioManage.h"

COMPONENT(popupError, PopupBase);
COMPONENT(ErrorChance, PopupBase);
COMPONENT(popupUnlockSocial, popupError);
COMPONENT(PopupFaceBook, UIPopup);

void popupError::OnEnabled() { LevelActions::setAlphaBlack(*imgBlack); }

void popupError::OnDisabled() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  object().Destroy();
}

void ErrorChance::OnCreated() {
  Showing = true;
  LevelActions::setAlphaBlack(*imgBlack);
}

void ErrorChance::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Showing = false;
  PopupBase::Hide();
}

void popupUnlockSocial::OnEnabled() {
  popupError::OnEnabled();
  txtContent->ChangeContent(Words::Get("ContentUnlockSocial", {{"", Cat(Tuning::LEVEL_UNLOCK_SOCIAL)}}));
}

void PopupFaceBook::Clam() {
  ShowRewards(false);
  Run(ResetIC(3));
}

Sequence PopupFaceBook::ResetIC(float time) {
  co_await Seconds(time);
  ShowRewards(true);
}

void PopupFaceBook::ShowRewards(bool show) {
  for (const Ref<Image>& icon : {iconGem, iconHeath}) icon->SetEnabled(show);
  for (const Ref<Text>& text : {txtGem, txtHeath}) text->object().SetActive(show);
}
