/*
 * Runs the window's menu, its tabs and the panels that take the menu's place. The window is drawn
 * at once from the saved team, and OnTeamLoaded later compares that with what is known by then and
 * redraws only if the membership or the team has changed. teamJoined decides which entries are
 * visible, idUI holds the open tab and shownTeam the team last drawn, so these must change
 * together with what is on the screen. Most panels hide uiMain while they are open and bring it
 * back when they close. Requests for the player's team lay a loading cover over the list, one
 * cover at a time.
 */
#include "game/social/team/UISocialHandle.h"

#include "engine/objects/Templates.h"
#include "game/app/LoadAds.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/social/FacebookManager.h"
#include "game/social/SocialScreen.h"
#include "game/social/team/AboutTeam.h"
#include "game/social/team/TeamForms.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/Offline.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(UISocialHandle, PopupBase);
COMPONENT(SocialMain, Component);

void UISocialHandle::OnEnabled() {
  GameSetting::setAlphaBlack(*imgBlack, 1);
  // Set before StateUI, which reads it to choose the entries and the first tab.
  teamJoined = DataLoginUtils::SyncTeamId != 0;
  StateUI();
  SocialScreen::LoadTeam();
  MapBars::Hide();
}

void UISocialHandle::OnStarted() {
  // An extra listener for this one button: besides opening the tab, a tap on it clears the form.
  btnMenu[Create]->onClick.Add(*this, [this] { objTab[Create]->Need<CreateTeam>().ResetUI(); });
  // Each listener keeps its own copy of the number, so btnMenu must follow the order of the enum
  // Tab.
  for (int id = 0; const Ref<Button>& button : btnMenu)
    button->onClick.Add(*this, [this, id = id++] { OnClickMenuButton(id); });
  btnClose->onClick.Add(*this, [this] { OnClickCloseButton(); });
  btnTopTeams->onClick.Add(*this, [this] { OpenUITopTeams(); });
  btnTopPlayers->onClick.Add(*this, [this] { OpenUITopPlayers(); });
  objFriends->SetActive(FacebookManager::IsLoggedIn() || GameSetting::OpenLoginFb != 0);
}

// The counters go with the menu.
void UISocialHandle::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  object().Destroy();
  MapBars::Show();
}

void SocialMain::OnEnabled() {
  if (UIController::Instance) MiniTopbar::Open(false, true, false, true);
}

void SocialMain::OnDisabled() { MiniTopbar::Close(false); }

// ---- The player's team ----

void UISocialHandle::ConvertAvatarTeam(int idAvatar, ItemBadgeController& itemBadge) {
  if (idAvatar < 1000) return;
  // Two digits for each part, read from the right. 101010203 gives the icon colour 3 and leaves
  // 1010102, which then splits into background 1, icon 1, border colour 1 and core colour 2.
  if (idAvatar >= 100'000'000) {  // only these have a fifth pair of digits
    indexIconColor = idAvatar % 100;
    idAvatar /= 100;
  }
  indexBG = idAvatar / 1'000'000;
  indexIcon = idAvatar / 10'000 % 100;
  indexBorderColor = idAvatar / 100 % 100;
  indexCoreColor = idAvatar % 100;
  itemBadge.SetUiBadge(indexBG, indexIcon, indexBorderColor, indexCoreColor, indexIconColor);
}

void UISocialHandle::SetAvata(const std::string& teamName, int IDAvata) {
  const bool hasBadge = IDAvata >= 1;
  _avataTeam->SetActive(hasBadge);
  objAvatarDefault->SetActive(!hasBadge);
  txtTeamName->SetActive(teamJoined);
  txtName->SetText(teamName);
  ConvertAvatarTeam(IDAvata, *imgAvatar);
}

void UISocialHandle::StateUI() {
  // Remembered so that OnTeamLoaded can tell a reply about the same team from a change of team.
  shownTeam = DataLoginUtils::SyncTeamId;
  objCreate->SetActive(!teamJoined);
  objJoin->SetActive(!teamJoined);
  objChat->SetActive(teamJoined);
  objMyTeam->SetActive(teamJoined);
  const DataSocial& saved = DataManager::m_DataSocial;
  // Without a team the badge is passed as 0, whatever is saved, and SetAvata then shows the
  // default picture.
  SetAvata(saved.teamName, teamJoined ? saved.avatarTeamId.Get() : 0);
  if (!teamJoined) objTab[Create]->Need<CreateTeam>().ResetUI();
  ShowTab(teamJoined ? Chat : Create);
}

void UISocialHandle::OnTeamLoaded(bool isMember) {
  if (!isMember) {
    _aboutTeam->ShowButtons();
    // Nothing changes if the window already shows the menu for no team, or while a team id is
    // still set.
    if (!teamJoined || DataLoginUtils::SyncTeamId != 0) return;
    teamJoined = false;
    StateUI();
    if (objAboutMyteam->IsActive()) CloseUIAboutMyteam();
    if (objEditTeam->IsActive()) CloseUIEditTeam();
  } else if (teamJoined && (shownTeam == DataLoginUtils::SyncTeamId || idUI == Friends)) {
    // What is open stays. From the friends' tab somebody else may have logged in.
    shownTeam = DataLoginUtils::SyncTeamId;
    SetAvata(DataManager::m_DataSocial.teamName, DataManager::m_DataSocial.avatarTeamId);
    if (idUI == Members) objTab[Members]->Need<MyTeam>().Refresh();
  } else {
    // Reached when the player has just got a team or has another one than was drawn. The menu
    // starts anew at the chat, and the panels for finding and viewing teams are closed.
    teamJoined = true;
    StateUI();
    if (uiFindTeam->IsActive()) Close(*uiFindTeam);
    if (uiAboutTeam->IsActive()) CloseUIAboutTeam();
  }
}

void UISocialHandle::ShowAboutTeam() {
  if (teamJoined) RequestMyTeam();
}

void UISocialHandle::FetchMyTeam(std::function<void(const APITeamGetInfoResult&)> then) {
  const int team = DataLoginUtils::SyncTeamId;
  if (team == 0 || !RequireInternet()) return;
  InitLoading(5, *ParentMyTeam);
  SocialScreen::Post(*this, SocialScreen::About<APITeamGetInfo>(team),
                     [this, then](const APITeamGetInfoResult& result) {
                       // A reply without a team leaves the cover to the time it was given, and
                       // `then` is not called.
                       if (!result.teamDatas) return;
                       EndLoading();
                       then(result);
                     });
}

void UISocialHandle::RequestMyTeam() {
  FetchMyTeam([this](const APITeamGetInfoResult& result) {
    Click();
    _aboutMyteam->ShowAboutMyTeam(teamDatas = *result.teamDatas);
    OpenUIAboutMyteam();
    GameSetting::RemoveLoadAds();
  });
}

void UISocialHandle::InitLoading(float timeDestroy, Object& parent) {
  // obLoading can hold one cover only; without this the earlier one would lose its reference and
  // EndLoading could not remove it.
  EndLoading();
  Object& cover = Templates::Create(LoadSocialPrefab, &parent);
  obLoading = cover;
  cover.Need<LoadSocial>().SefDestroyLoad(timeDestroy);
}

void UISocialHandle::EndLoading() {
  if (obLoading) obLoading->Destroy();
}

// ---- Tabs ----

void UISocialHandle::SetStatusBtnMenu(int id, bool active) {
  // at() throws for an id outside the menu, also for a negative one, which the cast turns into a
  // huge number.
  Object& button = btnMenu.at(size_t(id))->object();
  Image& picture = button.Need<Image>();
  picture.SetSprite(active ? sprSelect : sprDeselect);
  picture.SetNativeSize();
  // Set outright and not added, so choosing a tab twice does not shift its button further.
  button.pos = active ? Vec2{11, -1} : Vec2{};
  SocialScreen::ShowChosen(*txtBtnMenu.at(size_t(id)), active);
}

void UISocialHandle::ShowTab(int id) {
  idUI = id;
  // The count comes from objTab but the buttons and labels are indexed with it too, so those two
  // lists need at least as many entries. The chosen tab is switched on last, when the others are
  // already off.
  for (int each = 0; each < int(objTab.size()); ++each) {
    SetStatusBtnMenu(each, each == id);
    if (each != id) objTab[size_t(each)]->SetActive(false);
  }
  objTab.at(size_t(id))->SetActive(true);
}

// The open tab is shown anew, too, and so loads again.
void UISocialHandle::UpdateUI(int id) {
  // Without this a tap on the open tab would do nothing, since ShowTab leaves that tab active.
  objTab.at(size_t(idUI))->SetActive(false);
  uiMain->SetActive(true);
  ShowTab(id);
}

void UISocialHandle::OnClickMenuButton(int idButton) {
  Click();
  UpdateUI(idButton);
}

void UISocialHandle::SetSwitch(Button& side, TextStyle& label, bool chosen) const {
  side.object().Need<Image>().SetSprite(chosen ? sprBtnGreen : sprBtnRed);
  SocialScreen::ShowChosen(label, chosen);
}

// Also reached from RatingController when it asks for a list, so the switch matches the list
// without a tap on it.
void UISocialHandle::ShowRanking(bool global) {
  SetSwitch(*btnTopTeams, *txtTopTeams, global);
  SetSwitch(*btnTopPlayers, *txtTopPlayers, !global);
  uiTopTeams->SetActive(global);
  uiTopPlayers->SetActive(!global);
}

// ---- Panels ----

void UISocialHandle::Open(Object& panel) {
  uiMain->SetActive(false);
  panel.SetActive(true);
}

void UISocialHandle::Close(Object& panel) {
  panel.SetActive(false);
  uiMain->SetActive(true);
}

void UISocialHandle::CloseByTap(Object& panel) {
  Click();
  Close(panel);
}

void UISocialHandle::OpenUITeamBadge() { Open(Templates::Create(uiTeamBadge, ParentTablet.Get())); }

void UISocialHandle::CloseUITeamBadge() {
  // While the team is being edited the form is what should reappear, so the menu stays hidden.
  if (!EditTeamInfo::Instance) uiMain->SetActive(true);
}

void UISocialHandle::OpenUIFindTeam() {
  Click();
  Open(*uiFindTeam);
}

void UISocialHandle::CloseUIAboutTeam() {
  uiAboutTeam->SetActive(false);
  // If the team was opened from the search, that panel is still active beneath and the menu waits
  // until it closes.
  if (!uiFindTeam->IsActive()) uiMain->SetActive(true);
}

void UISocialHandle::OpenUIAskLives() {
  Click();
  if (RequireInternet()) Open(*uiAskLives);
}
