/*
 * Shows a team with its members and carries out joining, leaving, cancelling a request and
 * editing. Open fetches any team and fills one window, while MyTeam keeps the player's own team
 * and fills the tab and the second window. Actions send a request and then have the team loaded
 * again, so the screen follows the loaded record and not the click. The shared state is the
 * player's team id in DataLoginUtils and the record in SocialDataManager. ShowFigures has to run
 * before the buttons are chosen or a join is tried, as both use the team that it stores.
 */
#include "game/social/team/AboutTeam.h"

#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/social/SocialDataManager.h"
#include "game/social/SocialScreen.h"
#include "game/social/team/TeamForms.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/UIUtils.h"

COMPONENT(ItemMember, RankedRow);
COMPONENT(AboutTeam, Component);
COMPONENT(MyTeam, Component);

namespace {
UISocialHandle& Window() { return *UISocialHandle::instance; }

// Empties the parent first, so a second call replaces the rows. Places count from 1 in the order
// of the vector; nothing is sorted here.
void ListMembers(const std::vector<MemberData>& members, const Object& pattern, Object& parent) {
  UIUtils::Destroy(&parent);
  for (int rank = 1; const MemberData& member : members)
    SocialScreen::AddRow<ItemMember>(pattern, parent).ShowMemberTeam(rank++, member);
}

// The window follows by itself when the team is loaded; `then` comes after that.
void Leave(std::function<void()> then) {
  // Taken before the request goes out, so that the answer can be compared with the team that was
  // really left.
  const int team = DataLoginUtils::SyncTeamId;
  auto request = SocialScreen::About<APITeamLeave>(team);
  request.AddField("confirmed", 1);
  SocialScreen::Change(request, [=] {
    // If another team has become the player's own while the answer was under way, its id must
    // stay.
    if (DataLoginUtils::SyncTeamId == team) DataLoginUtils::SyncTeamId = 0;
    SocialDataManager::Instance->LoadTeamDatas(then, true);
  });
}
}  // namespace

void ItemMember::ShowMemberTeam(int rank, const MemberData& memberData) {
  ShowPlace(rank);
  idMember = memberData.id;
  idAvatar = memberData.avatar_id;
  portrait->Show(idMember, idAvatar, memberData.avatar_url, memberData.avatar_frame);
  imgLeader->SetActive(memberData.leader != 0);
  txtTeamName->SetText(memberData.name);
  // The first operand is widened, so the sum is made in 64 bits and two large counts do not
  // overflow.
  txtAssists->SetText(Cat(int64_t(memberData.boost_point) + memberData.heart_point));
  txtStars->SetText(Cat(memberData.score));
}

// ---- What is shown ----

void AboutTeam::Open(int team_id, float patience) {
  Click();
  if (!RequireInternet()) return;
  GameSetting::InitLoadAds(patience);
  SocialScreen::Post(SocialScreen::About<APITeamGetInfo>(team_id), [](const APITeamGetInfoResult& result) {
    GameSetting::RemoveLoadAds();
    // By the time of the answer the window may be closed, and the answer may hold no team.
    if (UISocialHandle::instance && result.teamDatas)
      Window()._aboutTeam->ShowAboutTeam(result.memberDatas, *result.teamDatas);
  });
}

void AboutTeam::ShowFigures(const TeamData& team) {
  // JoinTeam and EditTeam work on this copy later, so their checks use the figures that were on
  // the screen.
  _currentTeam = team;
  ID_Team = team.id;
  Window().ConvertAvatarTeam(team.avatar_id, *imgAvatar);
  txtTeamName->SetText(team.name);
  txtDescription->SetText(team.description);
  txtTeamType->SetTerm(SocialScreen::KindTerm(team.type));
  txtTeamScore->SetText(Cat(team.score));
  txtMember->SetText(SocialScreen::Members(team.member));
  txtRequired->SetText(Cat(team.require_star));
  txtWeekly->SetText(Cat(int64_t(team.total_help_boost) + team.total_help_heart));
}

void AboutTeam::ShowAboutTeam(const std::vector<MemberData>& memberDatas, const TeamData& teamData) {
  ShowFigures(teamData);
  // Needs the ID_Team that ShowFigures has just set; before it, the buttons would follow the team
  // shown earlier.
  ShowButtons();
  ListMembers(memberDatas, *objItemMember, *_target);
  Window().OpenUIAboutTeam();
}

void AboutTeam::ShowAboutMyTeam(const TeamData& teamData) {
  ShowFigures(teamData);
  btnEdit->SetActive(teamData.owner_id == DataLoginUtils::SyncUserId);
}

void AboutTeam::ShowButtons() {
  const TeamData* own = SocialDataManager::GetMyTeamData();
  // -1 means that the player has no tie to the team shown. Status 0 hides both buttons, 1 leaves
  // only the one that takes the request back, and -1 leaves only the one to join.
  const int status = own && own->id == ID_Team ? own->join_status : -1;
  btnJoin->SetActive(status != 0 && status != 1);
  btnCanceTeam->SetActive(status == 1);
}

void AboutTeam::ClearListMember() { UIUtils::Destroy(_target.Get()); }

void AboutTeam::OnDisabled() {
  Instance = nullptr;
  // An open question would otherwise still be there when the window is shown again.
  for (const Ref<Object>& question : {warningLeave, _noticeJoinTeam})
    if (question) question->SetActive(false);
}

// ---- In and out ----

void AboutTeam::JoinTeam() {
  Click();
  if (!RequireInternet()) return;
  // Exactly the required number of stars is enough. This and the full team are checked first, so
  // nobody is asked to leave a team for one that would not take them.
  if (DataManager::m_DataCurrency.TotalStars < _currentTeam.require_star)
    return SocialScreen::Tip(*btnJoin, "Social/TipText_dont_have_star");
  if (_currentTeam.member >= GameSetting::_maxMember)
    return SocialScreen::Tip(*btnJoin, "this_team_is_full_msg");
  // The notice asks first; LeaveAndJoinTeam carries on from there.
  if (SocialDataManager::Instance->IsJoinTeam()) _noticeJoinTeam->SetActive(true);
  else CallAPIJoinTeam(ID_Team);
}

// Whether the player is in or has to wait, the window learns from the team that is loaded.
void AboutTeam::CallAPIJoinTeam(int team_id) {
  auto request = SocialScreen::About<APITeamJoin>(team_id);
  request.AddField("confirmed", 1);
  SocialScreen::Change(request, [] {
    SocialScreen::LoadTeam();
    // Ends the wait that LeaveAndJoinTeam began. A direct join begins none.
    GameSetting::RemoveLoadAds();
  });
}

void AboutTeam::LeaveTeam() {
  Click();
  if (!RequireInternet()) return;
  Leave({});
}

void AboutTeam::LeaveAndJoinTeam() {
  CloseNotice();
  GameSetting::InitLoadAds(5);
  // The id is copied now, because the window may show another team, and change ID_Team, before the
  // leaving is done.
  Leave([team = ID_Team] { CallAPIJoinTeam(team); });
}

void AboutTeam::CanceTeam() {
  // The player's record also holds a team that has only been asked, so the request is withdrawn by
  // that id and not by the team on the screen.
  if (const TeamData* asked = SocialDataManager::GetMyTeamData())
    SocialScreen::Change(SocialScreen::About<APITeamCancel>(asked->id), SocialScreen::LoadTeam);
}

void AboutTeam::EditTeam() {
  Close();
  Window().OpenUIEditTeam();
  _editTeam->ShowInfoTeam(_currentTeam);
}

void AboutTeam::Close() {
  Click();
  Window().CloseUIAboutMyteam();
}

void AboutTeam::CloseAboutTeam() {
  Click();
  Window().CloseUIAboutTeam();
}

void AboutTeam::ShowWarningLeave() {
  Click();
  warningLeave->SetActive(true);
}

void AboutTeam::HideWarningLeave() {
  Click();
  warningLeave->SetActive(false);
}

void AboutTeam::CloseNotice() {
  Click();
  _noticeJoinTeam->SetActive(false);
}

// ---- The player's own ----

void MyTeam::OnEnabled() {
  // Name and picture of the same team may stay while it is fetched again; those of a former team
  // may not. The member rows are emptied in both cases.
  if (teamDatas.id != DataLoginUtils::SyncTeamId) ClearMyTeam();
  RequestMyTeam();
}

void MyTeam::ClearMemeber() { UIUtils::Destroy(_target.Get()); }

void MyTeam::ClearMyTeam() {
  // This sets the id to 0, which ShowAboutTeam takes to mean that no team has arrived.
  teamDatas = {};
  txtTeamName->SetText("");
  txtMember->SetText("");
  _avataTeam->SetSprite("");
  itemBadge->object().SetActive(false);
  ClearMemeber();
}

void MyTeam::RequestMyTeam() {
  ClearMemeber();
  // Each question takes the next number. If a second one is asked before the first is answered,
  // the first answer carries 1, finds asked_ at 2 and is dropped.
  Window().FetchMyTeam([this, number = ++asked_](const APITeamGetInfoResult& result) {
    if (number != asked_) return;  // it may have got another name since
    teamDatas = *result.teamDatas;
    memberDatas = result.memberDatas;
    ShowMyTeam();
  });
}

void MyTeam::Refresh() {
  // Makes an answer still under way outdated, so it cannot replace the newer record. The loading
  // sign is then ended here. Call this only when the player's team record exists.
  ++asked_;
  Window().EndLoading();
  teamDatas = *SocialDataManager::GetMyTeamData();
  memberDatas = SocialDataManager::Instance->memberDatas;
  ShowMyTeam();
  Window()._aboutMyteam->ShowAboutMyTeam(teamDatas);
}

void MyTeam::ShowMyTeam() {
  _avataTeam->SetSprite(SocialResouces::GetTeamAvatarSprite(teamDatas.avatar_id));
  // An empty sprite name means that there is no picture for this avatar, so the number is shown as
  // a badge. The sprite must be set before this is read.
  itemBadge->object().SetActive(_avataTeam->sprite.empty());
  Window().ConvertAvatarTeam(teamDatas.avatar_id, *itemBadge);
  txtTeamName->SetText(teamDatas.name);
  txtMember->SetText(SocialScreen::Members(teamDatas.member));
  ListMembers(memberDatas, *_itemMember, *_target);
}

void MyTeam::ShowAboutTeam() {
  if (teamDatas.id == 0) return Window().ShowAboutTeam();  // it has not come yet
  Click();
  Window().OpenUIAboutMyteam();
  Window()._aboutMyteam->ShowAboutMyTeam(teamDatas);
}
