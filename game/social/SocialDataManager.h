#pragma once
// What the game knows about teams and their members, and the player's profile among them.
#include <map>

#include "game/core/Singleton.h"
#include "game/social/TeamRecords.h"

class SocialDataManager : public SingletonPersistent<SocialDataManager> {
 public:
  static inline std::map<int, TeamData> dictTeamDatas;  // by id, until the player logs out
  std::optional<TeamData> prevTeamData, m_teamData;
  static const TeamData* GetMyTeamData() {
    return Instance && Instance->m_teamData ? &*Instance->m_teamData : nullptr;
  }

  void GetTeamDataList(std::vector<int> teamIds);  // fetches those that are not known
  void ChangeProfile(int idAvatar, const std::string& _fullname, const std::string& _avatarUrl);
  void LoadTeamDatas(std::function<void()> callBack, bool raiseEvent) { NotBuilt(); }
  void ReloadMyProfileData() { NotBuilt(); }

  void OnStarted() override;
};
