/*
 * Asks the server about the player's team, other teams and members, and keeps the answers. Login,
 * the choice of a save and join answers lead to LoadTeamDatas; the newest answer goes to TakeTeam,
 * which replaces the record, raises the event if one is due, updates the save and only then calls
 * those who wait. Other teams and members are fetched by id into two static caches, and a
 * notification tells when to read them. ChangeProfile stores the new profile only after the server
 * agrees. Logout empties the caches and voids team and profile answers still under way.
 */
#include "game/social/SocialDataManager.h"

#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/net/APIServerManager.h"
#include "game/net/profile/UIProfile.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/services/OneSignalManager.h"
#include "game/social/EventManager.h"
#include "game/social/NotificationCenter.h"
#include "game/social/SocialResouces.h"
#include "game/social/team/TeamForms.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"

COMPONENT(SocialDataManager, Component);

namespace {
DataSocial& social = DataManager::m_DataSocial;

void Post(const char* notification) { NotificationCenter2::DefaultInstance().PostNotification(notification); }

void Save(const TeamData& team) {
  SaveTransaction together;
  DataLoginUtils::SyncTeamId = team.id;
  social.avatarTeamId = team.avatar_id;
  social.teamName = team.name;
}

template <class Cache>
std::vector<int> Missing(const Cache& cache, const std::vector<MemberData>& members, int MemberData::* id) {
  // The ids keep the order of the members and may repeat: team ids 7, 7 and 9 with 9 cached give
  // 7, 7.
  std::vector<int> ids;
  for (const MemberData& member : members)
    if (!cache.contains(member.*id)) ids.push_back(member.*id);
  return ids;
}
}  // namespace

void SocialDataManager::OnStarted() {
  EventManager::onAfterLoginEvent.Add(*this, [this](bool result, bool) {
    if (!result) return;
    LoadTeamDatas({}, true);
    ReloadMyProfileData();
  });
  EventManager::onAfterChooseDataEvent.Add(*this, [this] { LoadTeamDatas({}, true); });
  EventManager::onAcceptOrRejectEvent.Add(*this, [this](bool) { LoadTeamDatas({}, true); });
  EventManager::onTeamEditEvent.Add(*this, [this] {
    if (m_teamData && m_teamData->owner_id != DataLoginUtils::SyncUserId) LoadTeamDatas({}, false);
  });
  EventManager::onUserChangeProfile.Add(*this, [this] { ReloadMyProfileData(); });
  EventManager::onLogoutEvent.Add(*this, [this] {
    ForgetQuestions();
    dictTeamDatas.clear();
    dictMemberDatas.clear();
  });
}

// ---- The player's team ----

void SocialDataManager::SetTeamData(std::optional<TeamData> team) {
  // The old record is kept for TakeTeam, which hands it to the team event.
  prevTeamData = std::exchange(m_teamData, std::move(team));
  if (!IsJoinTeam()) return;
  MyFirebaseTracking::SetUserProperties("TEAM_ID", Cat(m_teamData->id));
  OneSignalManager::SendTag("TEAM_ID", Cat(m_teamData->id));
}

std::string SocialDataManager::GetMyTeamAvatar() const { return SocialResouces::GetCurrentTeamAvatar(); }

// What was asked before somebody joined or left a team can be answered after that, so only the newest
// question counts. It answers those before it, too.
void SocialDataManager::LoadTeamDatas(std::function<void()> callBack, bool raiseEvent) {
  if (callBack) waiting_.push_back(std::move(callBack));
  // Once due, the event stays due through later questions and failures until an answer raises it.
  isEventDue_ |= raiseEvent;
  StopTimer("LoadTeam");
  // Each question gets its own number. If 5 is under way when 6 is sent, the answer to 5 is
  // dropped and that to 6 serves both, since waiting_ is shared. The Ref is tested first, as this
  // object may be gone by then.
  const auto isNewest = [self = Ref(this), question = ++question_] {
    return self && self->question_ == question;
  };
  // An open window asks until it knows; others ask when they open.
  const auto again = [=, this] {
    if (!isNewest()) return;
    // Without the window there is no retry, and those who wait are dropped without a call.
    if (!UISocialHandle::instance) return waiting_.clear();
    // Empty arguments are enough, as waiting_ and isEventDue_ still hold what was asked.
    After("LoadTeam", APIConstants::RetryDelay(retries_++), [this] { LoadTeamDatas({}, false); });
  };
  APIServerManager::Instance->SendPostAPI(
      APITeamMe(),
      [=, this](const APITeamMeResult& result) {
        if (!result.IsSucessRequest()) return again();
        if (isNewest()) TakeTeam(result);
      },
      [again](long, std::string_view) { again(); });
}

void SocialDataManager::TakeTeam(const APITeamGetInfoResult& answer) {
  retries_ = 0;
  if (answer.teamDatas) SetTeamData(answer.teamDatas);
  else ResetData();
  memberDatas = answer.memberDatas;

  // A copy, as a listener of the event below could replace m_teamData. Both branches above have
  // set it, so there is a record to copy.
  const TeamData team = *m_teamData;
  const bool isMember = IsJoinTeam();
  // For somebody who is in no team the event gets null twice, even if there was a team before.
  const TeamData* before = isMember && prevTeamData ? &*prevTeamData : nullptr;
  // Cleared before the event is raised, so that a load started by a listener can mark its own.
  if (std::exchange(isEventDue_, false)) EventManager::RaiseTeamDataEvent(before, isMember ? &team : nullptr);
  CreateTeam::PayFor(team);
  // Status 0 saves the team, 1 leaves the save alone, and other values overwrite it with an empty
  // record.
  if (isMember) Save(team);
  else if (team.join_status != 1) Save({});
  if (UISocialHandle::instance) UISocialHandle::instance->OnTeamLoaded(isMember);

  fetchDataSucess = true;
  // The list is emptied first: a callback may call LoadTeamDatas, which would otherwise add to it
  // during the loop.
  for (const auto& callBack : std::exchange(waiting_, {})) callBack();
}

// They were another account's.
void SocialDataManager::ForgetQuestions() {
  StopTimer("LoadTeam");
  waiting_.clear();
  // Raising both numbers makes answers under way fail their comparison, in LoadTeamDatas and in
  // ChangeProfile.
  ++question_;
  ++newestProfile;
}

// ---- Others ----

void SocialDataManager::GetTeamDataList(std::vector<int> teamIds) {
  // If all are known, nothing is fetched and nothing posted; CheckTeamDataExits posts in that
  // case.
  std::erase_if(teamIds, [](int id) { return dictTeamDatas.contains(id); });
  if (teamIds.empty()) return;
  APIServerManager::Instance->SendPostAPI(APITeamInfoGetList(ToJson(teamIds).Print()),
                                          [](const APITeamInfoGetListResult& result) {
                                            // The cache is filled before the post, so observers
                                            // find the new teams in it.
                                            for (const auto& [id, team] : result.teamDatas)
                                              dictTeamDatas[id] = team;
                                            if (result.dataResponse.IsObject())
                                              Post(NotificationCenterEvent::TEAM_DATA_LOAD);
                                          });
}

void SocialDataManager::GetMemberDataList(std::vector<int> Ids) {
  std::erase_if(Ids, [](int id) { return dictMemberDatas.contains(id); });
  if (Ids.empty()) return;
  APIUserInfoGetList request;
  request.AddField("user_ids", ToJson(Ids).Print());
  APIServerManager::Instance->SendPostAPI(request, [](const APIUserInfoGetListResult& result) {
    for (const auto& [id, member] : result.memberData) dictMemberDatas[id] = member;
    if (result.dataResponse.IsObject()) Post(NotificationCenterEvent::MEMBER_DATA_LOAD);
  });
}

void SocialDataManager::CheckTeamDataExits(const std::vector<MemberData>& data) {
  const std::vector<int> ids = Missing(dictTeamDatas, data, &MemberData::team_id);
  if (ids.empty()) Post(NotificationCenterEvent::TEAM_DATA_LOAD);
  else GetTeamDataList(ids);
}

void SocialDataManager::CheckMemberDataExits(const std::vector<MemberData>& data) {
  const std::vector<int> ids = Missing(dictMemberDatas, data, &MemberData::id);
  if (ids.empty()) Post(NotificationCenterEvent::MEMBER_DATA_LOAD);
  else GetMemberDataList(ids);
}

void SocialDataManager::GetTeamData(int teamId, const std::function<void(const TeamData&)>& callBack) const {
  // The callback runs at once, with a reference into the cache that logout makes invalid.
  if (const auto team = dictTeamDatas.find(teamId); team != dictTeamDatas.end()) callBack(team->second);
}

void SocialDataManager::GetUserData(int userId,
                                    const std::function<void(const MemberData&)>& callBack) const {
  if (const auto user = dictMemberDatas.find(userId); user != dictMemberDatas.end()) callBack(user->second);
}

// ---- The player's profile ----

void SocialDataManager::ReloadMyProfileData() {
  // Copies the saved profile over the player's cached record, which spares a new fetch; if it is
  // not cached, nothing happens.
  const auto own = dictMemberDatas.find(DataLoginUtils::SyncUserId);
  if (own == dictMemberDatas.end()) return;
  own->second.avatar_id = social.avatarId;
  own->second.name = DataLoginUtils::SyncFullName;
  own->second.avatar_url = social.avatarUrl;
}

void SocialDataManager::ChangeProfile(int idAvatar, const std::string& _fullname,
                                      const std::string& _avatarUrl) {
  Click();
  auto fail = [] {
    if (UIProfile::Instance) TellOffline();
  };
  if (DataLoginUtils::SyncUserId == 0) return fail();  // the server has never answered
  APIUserChangeProfile request;
  request.AddField(
      "new_profile",
      Json::Object({{"avatar_id", idAvatar}, {"avatar_url", _avatarUrl}, {"fullname", _fullname}}).Print());
  APIServerManager::Instance->SendPostAPI(
      request,
      [=, number = ++newestProfile](const APIResultBase& result) {
        if (!result.IsSucessRequest()) return fail();
        // With changes 1 and 2 sent in turn, success of 1 is ignored whenever it comes. Failures
        // are reported whatever their number.
        if (number != newestProfile) return;
        social.avatarId = idAvatar;
        social.avatarUrl = _avatarUrl;
        DataLoginUtils::SyncFullName = _fullname;
        social.changeProfile = 1;
        if (!UIProfile::Instance) return;
        UIProfile::Instance->object().Destroy();
        ButtonMap::Instance->clickBtnSocial();
      },
      [=](long, std::string_view error) {
        Log(Cat("fail ", error));
        fail();
      });
}
