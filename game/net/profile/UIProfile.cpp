#include "game/net/profile/UIProfile.h"

#include "game/map/hub/UIMapHandle.h"
#include "game/net/profile/ChangeProfile.h"
#include "game/social/SocialDataManager.h"
#include "game/social/team/DesignBadgeController.h"
#include "game/social/team/TeamForms.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/Offline.h"

COMPONENT(UIProfile, PopupBase);
COMPONENT(SelectAvata, Component);
COMPONENT(PopupWaitUpgradeLeaderBoard, Component);

namespace {
void Check(const std::vector<Ref<Object>>& marks, int id) {
  for (int number = 1; const Ref<Object>& mark : marks) mark->SetActive(number++ == id);
}
}  // namespace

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
  Check(lstCheck, idAvatar = id);
}

void UIProfile::UpdateUIBtn() {
  const size_t length = CountLetters(txtName->text);
  const bool isGood = length >= 3 && length <= Avatars::longestName;
  txtConfirm->ChangeStyleText(isGood ? TYPE_TEXT::ButtonGreen : TYPE_TEXT::ButtonGrey);
  imgbtnContinue->SetSprite(lstBGbtn.at(isGood ? 0 : 1));
}

void UIProfile::ChangeProfile() {
  Click();
  const std::string name = Trim(txtName->text).empty() ? txtDefault->text : txtName->text;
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

void SelectAvata::ShowPopup(int id) {
  Check(lstCheck, id);
  constexpr float byTens[] = {1, 0.75f, 0.6f, 0.3f, 0};
  scrollAvatar->ScrollTo(byTens[std::clamp((id - 1) / 10, 0, 4)], 1);
}

void SelectAvata::OnSelectAvatar(int id) {
  Click();
  Check(lstCheck, IDAvatar = id);
}

void SelectAvata::ChoiceAvata() {
  Click();
  IDAvatar = std::max(IDAvatar, 1);
  CreateTeam::idAvata = IDAvatar;
  if (EditTeamInfo::Instance) EditTeamInfo::Instance->SetIDAavata(IDAvatar);
}

void SelectAvata::Close() {
  Click();
  if (DesignBadgeController::instance) DesignBadgeController::instance->Hide();
}
