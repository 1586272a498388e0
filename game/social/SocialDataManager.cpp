#include "game/social/SocialDataManager.h"

#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/net/APIServerManager.h"
#include "game/net/profile/UIProfile.h"
#include "game/social/EventManager.h"
#include "game/social/NotificationCenter.h"
#include "game/ui/AudioManage.h"

COMPONENT(SocialDataManager, Component);

void SocialDataManager::OnStarted() {
  EventManager::onAfterLoginEvent.Add(*this, [this](bool result, bool) {
    if (!result) return;
    LoadTeamDatas({}, true);
    ReloadMyProfileData();
  });
  EventManager::onAfterChooseDataEvent.Add(*this, [this] { LoadTeamDatas({}, true); });
  EventManager::onLogoutEvent.Add(*this, [] { dictTeamDatas.clear(); });
}

void SocialDataManager::GetTeamDataList(std::vector<int> teamIds) {
  std::erase_if(teamIds, [](int id) { return dictTeamDatas.contains(id); });
  if (teamIds.empty()) return;
  APIServerManager::Instance->SendPostAPI(
      APITeamInfoGetList(ToJson(teamIds).Print()), [](const APITeamInfoGetListResult& result) {
        for (const auto& [id, team] : result.teamDatas) dictTeamDatas[id] = team;
        NotificationCenter2::DefaultInstance().PostNotification(NotificationCenterEvent::TEAM_DATA_LOAD);
      });
}

void SocialDataManager::ChangeProfile(int idAvatar, const std::string& _fullname,
                                      const std::string& _avatarUrl) {
  AudioManage::Play(&AudioManage::PlayButtonNormalClick);
  APIUserChangeProfile request;
  request.AddField(
      "new_profile",
      Json::Object({{"avatar_id", idAvatar}, {"avatar_url", _avatarUrl}, {"fullname", _fullname}}).Print());
  APIServerManager::Instance->SendPostAPI(
      request,
      [=](const APIResultBase& result) {
        if (!result.IsSucessRequest()) return;
        DataSocial& social = DataManager::m_DataSocial;
        social.avatarId = idAvatar;
        social.avatarUrl = _avatarUrl;
        DataLoginUtils::SyncFullName = _fullname;
        social.changeProfile = 1;
        if (!UIProfile::Instance) return;
        UIProfile::Instance->object().Destroy();
        ButtonMap::Instance->clickBtnSocial();
      },
      [](long, std::string_view error) { Log(Cat("fail ", error)); });
}
