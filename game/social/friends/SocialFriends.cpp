/*
 * Fills the friends' tab and leads from it to the pages for lives. RefreshData decides what is
 * seen: without a login the rows are cleared and the login part shows, with one SetData rebuilds
 * the rows from GameSetting::_lstInfoFriends. It runs when the tab is enabled and again at each
 * TEAM_DATA_LOAD. A row fills itself in SetData and gets its team through ShowTeam, at once for
 * the player's own team and otherwise by a lookup. Request fetches the requests of one type before
 * it opens their page.
 */
#include "game/social/friends/SocialFriends.h"

#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/social/FacebookManager.h"
#include "game/social/NotificationCenter.h"
#include "game/social/SocialDataManager.h"
#include "game/social/SocialResouces.h"
#include "game/social/SocialScreen.h"
#include "game/social/team/ItemBadgeController.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/UIUtils.h"
#include "game/ui/popups/UIController.h"

COMPONENT(SocialItemFriends, RankedRow);
COMPONENT(SocialFriends, Component);

namespace {
using Account = DataLoginUtils;

// Stands in for the friends when their list is empty, so the tab still has one row.
InfoFriends Player() {
  const DataSocial& social = DataManager::m_DataSocial;
  return {.id = Account::SyncUserId,
          .name = Account::SyncFullName,
          .star = DataManager::m_DataCurrency.TotalStars,
          .team_id = Account::SyncTeamId,
          .username = Account::GetUserName(),
          .avatar_id = social.avatarId,
          .avatar_url = social.avatarUrl};
}
}  // namespace

void SocialItemFriends::SetData(int rank, const InfoFriends& person) {
  fbID = person.username;
  // A template without a picture for the place leaves imgRank unset, and its rows go without one.
  if (imgRank) ShowPlace(rank);
  imgAvatar->Show(person.id, person.avatar_id, person.avatar_url);
  txtUsername->SetText(person.name);
  txtStars->SetText(Cat(person.star));
  ShowTeam(person.team_id);
}

void SocialItemFriends::ShowTeam(int id) {
  // Badge and name are blanked first, because they stay that way for id 0 and until a lookup calls
  // show.
  imgAvatarTeam->object().SetActive(false);
  txtTeamName->SetText("");
  auto show = [this](const TeamData& team) {
    imgAvatarTeam->object().SetActive(true);
    UISocialHandle::instance->ConvertAvatarTeam(team.avatar_id, *imgAvatarTeam);
    txtTeamName->SetText(team.name);
  };
  const DataSocial& social = DataManager::m_DataSocial;
  if (id == 0) return;
  // The player's own team is already in DataSocial and needs no lookup.
  if (id == Account::SyncTeamId) show({.name = social.teamName, .avatar_id = social.avatarTeamId});
  else SocialDataManager::Instance->GetTeamData(id, show);
}

// ---- The tab ----

// The friends' teams come a moment after the friends.
void SocialFriends::OnEnabled() {
  Instance = this;
  NotificationCenter2::DefaultInstance().AddObserver(this, NotificationCenterEvent::TEAM_DATA_LOAD,
                                                     [this] { RefreshData(); });
  RefreshData();
}

void SocialFriends::OnDisabled() {
  // Request and MyFriends::LeadTo test Instance, so clearing it keeps them from opening pages for
  // a tab that is gone.
  Instance = nullptr;
  NotificationCenter2::DefaultInstance().RemoveObserver(this, NotificationCenterEvent::TEAM_DATA_LOAD);
}

void SocialFriends::RefreshData() {
  const bool isLoggedIn = FacebookManager::IsLoggedIn();
  objLogin->SetActive(!isLoggedIn);
  groupButton->SetActive(isLoggedIn);
  if (isLoggedIn) SetData();
  else ClearItems();
}

void SocialFriends::ClearItems() { UIUtils::Destroy(target.Get()); }

void SocialFriends::SetData() {
  ClearItems();
  std::vector<InfoFriends> people = InOrder(GameSetting::_lstInfoFriends);
  if (people.empty()) people.push_back(Player());
  // The place is the position in the list that InOrder gives, counted from 1; stars are not
  // compared here.
  int rank = 0;
  for (const InfoFriends& person : people)
    SocialScreen::AddRow<SocialItemFriends>(*objFriends, *target).SetData(++rank, person);
}

void SocialFriends::ConnectFB() {
  Click();
  UIMapHandle::Instance->ShowPopupFB();
}

void SocialFriends::OpenAskLives() { UISocialHandle::instance->OpenUIAskLives(); }

void SocialFriends::OpenRanking() {
  Click();
  UIController::Instance->InitMyFriends();
}

void SocialFriends::Request(TypeRequest type) {
  Click();
  if (!RequireInternet()) return;
  // The answer may come after the tab has closed, so the callback captures only the type and looks
  // at Instance again. ASK lists those who ask, hence the page to send lives; SEND lists those who
  // gave, hence the page to accept them.
  AppRequests::Fetch(type, [type] {
    if (!Instance) return;
    if (type == TypeRequest::ASK) UISocialHandle::instance->OpenUISendLives();
    else UISocialHandle::instance->OpenUIAccept();
  });
}
