#pragma once
// What the game knows about the player's team, about other teams and their members, and the player's profile
// among them.
#include <map>
#include <optional>

#include "game/core/Singleton.h"
#include "game/social/TeamRecords.h"

struct APITeamGetInfoResult;

class SocialDataManager : public SingletonPersistent<SocialDataManager> {
 public:
  // By id, until the player logs out.
  static inline std::map<int, TeamData> dictTeamDatas;
  static inline std::map<int, MemberData> dictMemberDatas;

  std::optional<TeamData> prevTeamData;  // what the current record has replaced
  std::vector<MemberData> memberDatas;   // of the player's team
  bool fetchDataSucess = false;          // it has been loaded once
  FIELDS(SocialDataManager, memberDatas, fetchDataSucess, IsJoinTeam)

  // The team that the player is in, or has asked to join.
  const TeamData* teamData() const { return m_teamData ? &*m_teamData : nullptr; }
  void SetTeamData(std::optional<TeamData> team);
  static const TeamData* GetMyTeamData() { return Instance ? Instance->teamData() : nullptr; }
  void ResetData() { SetTeamData(TeamData()); }
  bool IsJoinTeam() const { return m_teamData && m_teamData->join_status == 0; }
  std::string GetMyTeamAvatar() const;
  // Also brings the save and the teams' window up to date. What is known stays until the server tells.
  void LoadTeamDatas(std::function<void()> callBack, bool raiseEvent);

  // These fetch who is not known yet, and post TEAM_DATA_LOAD or MEMBER_DATA_LOAD once they have come.
  void GetTeamDataList(std::vector<int> teamIds);
  void GetMemberDataList(std::vector<int> Ids);
  // The same, but they post at once when nobody is missing.
  void CheckTeamDataExits(const std::vector<MemberData>& data);
  void CheckMemberDataExits(const std::vector<MemberData>& data);
  // No call for one who is not known.
  void GetTeamData(int teamId, const std::function<void(const TeamData&)>& callBack) const;
  void GetUserData(int userId, const std::function<void(const MemberData&)>& callBack) const;

  static inline int newestProfile = 0;  // number of the newest change; answers to older ones do not count
  void ChangeProfile(int idAvatar, const std::string& _fullname, const std::string& _avatarUrl);
  void ReloadMyProfileData();

  void OnStarted() override;

 private:
  std::optional<TeamData> m_teamData;           // none until the first answer
  int question_ = 0;                            // number of the newest one about it
  bool isEventDue_ = false;                     // with the answer,
  std::vector<std::function<void()>> waiting_;  // and who waits for it
  int retries_ = 0;                             // since the last answer

  void TakeTeam(const APITeamGetInfoResult& answer);
  void ForgetQuestions();
};
