#pragma once
// A team and its members, and the ways into it and out of it.
#include "engine/controls/Button.h"
#include "game/social/SocialResouces.h"
#include "game/social/team/ItemBadgeController.h"
#include "game/social/team/RankedRow.h"

class EditTeamInfo;

class ItemMember : public RankedRow {
 public:
  Ref<Portrait> portrait;
  Ref<Text> txtTeamName;  // the member's own
  Ref<Text> txtAssists, txtStars;
  Ref<Object> imgLeader;
  int idMember = 0, idAvatar = 0;
  FIELDS(ItemMember, portrait, txtTeamName, txtAssists, txtStars, imgLeader, idMember, idAvatar)

  void ShowMemberTeam(int rank, const MemberData& memberData);
};

// The window has two: one for any team, with its members, and one for the player's own.
class AboutTeam : public Component {
 public:
  static inline Ref<AboutTeam> Instance;  // the one that is shown

  Ref<Object> btnJoin, btnEdit, btnCanceTeam;
  Ref<Object> objItemMember, _target;
  Ref<Object> warningLeave, _noticeJoinTeam;  // ask whether to leave, and whether to change teams
  Ref<ItemBadgeController> imgAvatar;
  Ref<Text> txtTeamName, txtDescription, txtTeamType, txtTeamScore, txtMember, txtRequired, txtWeekly;
  Ref<EditTeamInfo> _editTeam;
  int ID_Team = 0;
  TeamData _currentTeam;
  FIELDS(AboutTeam, btnJoin, btnEdit, btnCanceTeam, objItemMember, _target, warningLeave, _noticeJoinTeam,
         imgAvatar, txtTeamName, txtDescription, txtTeamType, txtTeamScore, txtMember, txtRequired, txtWeekly,
         _editTeam, ID_Team, _currentTeam, JoinTeam, LeaveTeam, LeaveAndJoinTeam, CanceTeam, EditTeam, Close,
         CloseAboutTeam, ShowWarningLeave, HideWarningLeave, CloseNotice)

  // Fetches a team and shows it. The screen waits for it, so many seconds at most.
  static void Open(int team_id, float patience);
  void ShowAboutTeam(const std::vector<MemberData>& memberDatas, const TeamData& teamData);
  void ShowAboutMyTeam(const TeamData& teamData);
  void ShowButtons();  // to join, or to take a request back
  void ClearListMember();

  void JoinTeam();
  static void CallAPIJoinTeam(int team_id);
  void LeaveTeam();
  void LeaveAndJoinTeam();
  void CanceTeam();
  void EditTeam();

  void Close();
  void CloseAboutTeam();
  void ShowWarningLeave();
  void HideWarningLeave();
  void CloseNotice();

  void OnEnabled() override { Instance = this; }
  void OnDisabled() override;

 private:
  void ShowFigures(const TeamData& team);
};

// The tab with the members of the player's team.
class MyTeam : public Component {
 public:
  Ref<Image> _avataTeam;               // for a team that has a picture,
  Ref<ItemBadgeController> itemBadge;  // and for one with a badge
  Ref<Text> txtTeamName, txtMember;
  Ref<Object> _itemMember, _target;
  std::vector<MemberData> memberDatas;
  TeamData teamDatas;
  FIELDS(MyTeam, _avataTeam, itemBadge, txtTeamName, txtMember, _itemMember, _target, memberDatas, teamDatas,
         ShowAboutTeam)

  void RequestMyTeam();
  void Refresh();  // from the record that has just been loaded
  void ShowMyTeam();
  void ShowAboutTeam();
  void ClearMemeber();
  void ClearMyTeam();

  void OnEnabled() override;

 private:
  int asked_ = 0;  // number of the newest question
};
