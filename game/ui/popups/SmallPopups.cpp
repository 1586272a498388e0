/*
 * Plays the closing sound of small notices: popupError when it is deactivated, ErrorChance in
 * Hide, which also clears the flag that was raised at creation.
 */
#include "game/ui/popups/SmallPopups.h"

#include "engine/base/Text.h"
#include "game/core/LevelActions.h"
#include "game/core/Tuning.h"
#include "game/ui/AudioManage.h"

COMPONENT(popupError, PopupBase);
COMPONENT(ErrorChance, PopupBase);
COMPONENT(popupUnlockSocial, popupError);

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
  // Called by hand, since this override replaces it and the dark would otherwise be left unset.
  popupError::OnEnabled();
  txtContent->ChangeContent(Words::Get("ContentUnlockSocial", {{"", Cat(Tuning::LEVEL_UNLOCK_SOCIAL)}}));
}
