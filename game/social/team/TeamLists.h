#pragma once
// Lists of teams: those that the server suggests, those found by name, and the best. A tap on a row opens the
// team.
#include "engine/controls/Button.h"
#include "engine/controls/TextInput.h"
#include "game/social/TeamRecords.h"
#include "game/social/team/ItemBadgeController.h"
#include "game/social/team/RankedRow.h"

class ItemTeamJoin : public Component {
 public:
  Ref<Text> txtTeamName, txtMember;
  Ref<ItemBadgeController> imgAvatar;
  Ref<Object> imgPrivate;
  int IDTeam = 0;
  FIELDS(ItemTeamJoin, txtTeamName, txtMember, imgAvatar, imgPrivate, IDTeam, JoinTeam)

  void ShowInfoTeam(int id, int idAvata, int member, const std::string& name);
  void JoinTeam();
};

// The tab of suggestions. They are fetched once for a window.
class JoinTeam : public Component {
 public:
  std::vector<TeamData> teamDatas;
  Ref<Object> _target, objItemTeam;
  FIELDS(JoinTeam, teamDatas, _target, objItemTeam)

  void LoadTeam();
  void OnEnabled() override;
};

class FindTeamController : public Component {
 public:
  Ref<TextInput> _txtTeamName;
  Ref<Button> btnSearch;
  std::string sprActive, sprDeActive;  // of the button, with something typed and without
  Ref<Object> _target, objItem;
  Ref<Object> warning_find_null;  // stands where no results do
  bool isClickSearch = false;     // a search is on its way
  FIELDS(FindTeamController, _txtTeamName, btnSearch, sprActive, sprDeActive, _target, objItem,
         warning_find_null, isClickSearch, CheckInputTeamName, OnSearchClick)

  void CheckInputTeamName();
  void OnSearchClick();
  void ClearList();

  void OnEnabled() override;
};

class ItemTeamAbout : public RankedRow {
 public:
  Ref<ItemBadgeController> imgAvatar;
  Ref<Text> txtTeamName, txtMember, txtStar;
  int IDTeam = 0;
  FIELDS(ItemTeamAbout, imgAvatar, txtTeamName, txtMember, txtStar, IDTeam, ShowAboutTeam)

  void ShowItemTeam(int rank, const TeamData& teamData);
  void ShowAboutTeam();
};

// The tab of the best teams: of the world, and of the player's country.
class RatingController : public Component {
 public:
  static inline Ref<RatingController> instance;

  Ref<Object> _targetGlobal, _targetCountry, objTeam;
  Ref<Button> btnTopPlayers;
  FIELDS(RatingController, _targetGlobal, _targetCountry, objTeam, btnTopPlayers, ShowTopTeam,
         ShowTeamCountry)

  void ShowTopTeam();
  void ShowTeamCountry();
  void ClearList();

  void OnEnabled() override;

 private:
  int asked_ = 0;  // how many lists; only the last one is shown
  std::function<void(const struct APITeamSearchResult&)> Await(bool global);
};
