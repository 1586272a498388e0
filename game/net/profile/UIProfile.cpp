/*
 * Lets the player pick a name and an avatar, then passes both on. Online, ChangeProfile leaves the
 * rest to SocialDataManager; offline, it stores them on the device and destroys the popup itself.
 * UpdateUIBtn only colours the button by the length of the name.
 */
#include "game/net/profile/UIProfile.h"

#include "game/map/hub/UIMapHandle.h"
#include "game/net/profile/ChangeProfile.h"
#include "game/social/SocialDataManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/Offline.h"

COMPONENT(UIProfile, PopupBase);
COMPONENT(PopupWaitUpgradeLeaderBoard, Component);

void TickOnly(const std::vector<Ref<Object>>& marks, int id) {
  // Ticks one mark and clears the others: with three marks, id 2 gives off, on, off. An id of 0 or
  // beyond the list clears them all.
  for (int number = 1; const Ref<Object>& mark : marks) mark->SetActive(number++ == id);
}

void UIProfile::OnEnabled() {
  Instance = this;
  GameSetting::setAlphaBlack(*imgBlack);
  txtDefault->SetText(Avatars::DefaultName());
  txtName->limit = Avatars::longestName;
  txtName->SetText("");
  txtName->Focus();
  btnConnectFb->SetActive(GameSetting::OpenLoginFb != 0);
}

void UIProfile::OnSelectAvatar(int id) {
  Click();
  TickOnly(lstCheck, idAvatar = id);
}

void UIProfile::UpdateUIBtn() {
  const size_t length = CountLetters(txtName->text);
  const bool isGood = length >= 3 && length <= Avatars::longestName;
  txtConfirm->ChangeStyleText(isGood ? TYPE_TEXT::ButtonGreen : TYPE_TEXT::ButtonGrey);
  imgbtnContinue->SetSprite(lstBGbtn.at(isGood ? 0 : 1));
}

void UIProfile::ChangeProfile() {
  Click();
  // A name of nothing but spaces counts as empty and gives way to the default name.
  const std::string name = Trim(txtName->text).empty() ? txtDefault->text : txtName->text;
  // With no avatar chosen, idAvatar is still 0 and becomes 1.
  idAvatar = std::max(idAvatar, 1);
  if (GameConstan::HasInternet()) return SocialDataManager::Instance->ChangeProfile(idAvatar, name, "");
  DataManager::m_DataSocial.avatarId = idAvatar;
  Preferences::SetText("fullName", name);
  object().Destroy();
}

void UIProfile::ConnectFB() {
  Click();
  if (!RequireInternet()) return;
  MapBars::Hide();
  UIMapHandle::Instance->ShowPopupFB();
}

void UIProfile::Close() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Hide();
}
