#pragma once
// The forms with which a team is founded and changed.
#include "engine/controls/Button.h"
#include "engine/controls/TextInput.h"
#include "game/net/APIRequests.h"
#include "game/social/team/ItemBadgeController.h"

// What both have: the template Social/TeamForm.
class TeamForm : public Component {
 public:
  static constexpr size_t shortestName = 3, longestName = 12;  // see SocialScreen::Length

  Ref<ItemBadgeController> itemBadge;
  Ref<TextInput> inputTeamName, inputTeamDes;
  Ref<Text> txtTeamType, txtLevelTeam;
  Ref<Button> btnNextType, btnPrevType, btnNextLevel, btnPrevLevel;
  int _idTeamType = 0;  // 0 public, 1 private
  int _levelIndex = 1;  // the stars that a player needs to join
  FIELDS(TeamForm, itemBadge, inputTeamName, inputTeamDes, txtTeamType, txtLevelTeam, btnNextType,
         btnPrevType, btnNextLevel, btnPrevLevel, _idTeamType, _levelIndex, NextTeamType, PrevTeamType,
         NextLevel, PrevLevel, ChangeAvata, CheckInputTeamName)

  void NextTeamType();
  void PrevTeamType() { NextTeamType(); }
  void NextLevel();
  void PrevLevel();
  void ChangeAvata();
  virtual void CheckInputTeamName();  // the player has typed

 protected:
  void Fill(const TeamData& team);
  size_t NameLength() const;
  bool HasLevel();  // when not, the player is told
  void AddFields(APIBase& request, int badge) const;

 private:
  void ShowSettings();
};

class CreateTeam : public TeamForm {
 public:
  static inline Ref<CreateTeam> instance;
  static constexpr int firstBadge = 1010102;
  static inline int idAvata = firstBadge;

  Ref<Button> btnCreate;
  Ref<Text> txtNumGem;
  std::string sprActive, sprDeActive;  // of the button, for a name that is long enough and one that is not
  FIELDS(CreateTeam, idAvata, btnCreate, txtNumGem, sprActive, sprDeActive, OnCreateTeam)

  void ResetUI();
  void CheckInputTeamName() override;
  void SetUiBadge(int typeBg, int typeIcon, int typeBorderColor, int typeCoreColor, int typeIconColor) {
    itemBadge->SetUiBadge(typeBg, typeIcon, typeBorderColor, typeCoreColor, typeIconColor);
  }
  void OnCreateTeam();
  static void PayFor(const TeamData& team);  // the player's, if it was founded and not paid yet

  void OnCreated() override { instance = this; }

 private:
  static inline bool isSending_ = false;  // also when the window has been closed
};

// For the team's owner.
class EditTeamInfo : public TeamForm {
 public:
  static inline Ref<EditTeamInfo> Instance;  // while it is shown

  int _idAvatar = 0;
  TeamData _currentTeam;
  FIELDS(EditTeamInfo, _idAvatar, Close, ClickEditTeam)

  void ShowInfoTeam(const TeamData& teamData);
  void SetIDAavata(int ID);
  void Close();
  void ClickEditTeam();

  void OnEnabled() override { Instance = this; }
  void OnDisabled() override { Instance = nullptr; }
};

// The player has too few gems to found a team.
class WarningBuyGem : public Component {
 public:
  FIELDS(WarningBuyGem, Close, ClickOK)

  void Close();
  void ClickOK();
  void ShowShop();
};
