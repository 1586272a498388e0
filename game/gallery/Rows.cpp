/*
 * Handles taps and display for rows and pickers: choosing a team's picture, a rising gem count,
 * and ticking friends. Choices are written to state shared with other screens, namely the team
 * forms and the friend lists in GameSetting.
 */
#include "game/gallery/Rows.h"

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/net/profile/UIProfile.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/social/team/DesignBadgeController.h"
#include "game/social/team/TeamForms.h"
#include "game/ui/Click.h"

COMPONENT(MissionObj, Component);
COMPONENT(SpriteItemDecorate, Component);
COMPONENT(SelectAvata, Component);
COMPONENT(ParentAchieItem, PopupBase);
COMPONENT(RewardGemAchi, Component);
COMPONENT(ItemRewardMSB, Component);
COMPONENT(FriendsInfo, Component);

void SelectAvata::ShowPopup(int id) {
  TickOnly(lstCheck, id);
  // One scroll position for every ten pictures: id 25 gives (25 - 1) / 10 = 2 and so 0.6. The
  // clamp keeps ids above 50 at the last entry.
  constexpr float byTens[] = {1, 0.75f, 0.6f, 0.3f, 0};
  scrollAvatar->ScrollTo(byTens[std::clamp((id - 1) / 10, 0, 4)], 1);
}

void SelectAvata::OnSelectAvatar(int id) {
  Click();
  TickOnly(lstCheck, IDAvatar = id);
}

void SelectAvata::ChoiceAvata() {
  Click();
  // With nothing picked the id is still 0, so the first picture is taken.
  IDAvatar = std::max(IDAvatar, 1);
  CreateTeam::idAvata = IDAvatar;
  // The choice is stored for a new team in any case, and goes to the edit form only if that
  // exists.
  if (EditTeamInfo::Instance) EditTeamInfo::Instance->SetIDAavata(IDAvatar);
}

void SelectAvata::Close() {
  Click();
  if (DesignBadgeController::instance) DesignBadgeController::instance->Hide();
}

void RewardGemAchi::OnEnabled() {
  object().Need<Text>().SetText(Cat("x", numReward));
  Tween::MoveY(object(), 150, 0.7f).OnEnd([this] { DestroyObj(); });
}

void FriendsInfo::ShowInfo(const std::string& name, const std::string& id) {
  ID = id;
  txtName->SetText(Name = name);
}

void FriendsInfo::ChangeListAsk() {
  // A tick that already agrees with the list changes nothing, so the same friend is not added
  // twice.
  if (Checkbox->isOn == bool(std::ranges::count(GameSetting::LstIDFriends, ID))) return;
  if (Checkbox->isOn) GameSetting::LstIDFriends.push_back(ID), GameSetting::LstNameFriends.push_back(Name);
  else std::erase(GameSetting::LstIDFriends, ID), std::erase(GameSetting::LstNameFriends, Name);
}
