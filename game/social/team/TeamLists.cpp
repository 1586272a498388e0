/*
 * Asks the server for teams and shows each as a row that keeps the team's id, with which a tap
 * opens it. Suggestions are fetched when their tab opens with none stored, a search when the
 * button is tapped, and the best teams as a world or a country list. Old rows are destroyed before
 * new ones go in. Replies may come late: the search drops one whose tab is gone, the ranking one
 * that does not answer its latest request. Badges and the loading cover go through
 * UISocialHandle::instance, so that window has to exist first.
 */
#include "game/social/team/TeamLists.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/social/SocialScreen.h"
#include "game/social/team/AboutTeam.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/UIUtils.h"
#include "game/ui/popups/UIController.h"

COMPONENT(ItemTeamJoin, Component);
COMPONENT(JoinTeam, Component);
COMPONENT(FindTeamController, Component);
COMPONENT(ItemTeamAbout, RankedRow);
COMPONENT(RatingController, Component);

namespace {
void ListTeams(const std::vector<TeamData>& teams, const Object& pattern, Object& parent) {
  UIUtils::Destroy(&parent);
  for (const TeamData& team : teams) {
    auto& row = SocialScreen::AddRow<ItemTeamJoin>(pattern, parent);
    row.ShowInfoTeam(team.id, team.avatar_id, team.member, team.name);
    row.imgPrivate->SetActive(team.type != 0);
  }
}
}  // namespace

// ---- Teams to join ----

void ItemTeamJoin::ShowInfoTeam(int id, int idAvata, int member, const std::string& name) {
  IDTeam = id;
  UISocialHandle::instance->ConvertAvatarTeam(idAvata, *imgAvatar);
  txtTeamName->SetText(name);
  txtMember->SetText(SocialScreen::Members(member));
}

void ItemTeamJoin::JoinTeam() { AboutTeam::Open(IDTeam, 5); }

void JoinTeam::OnEnabled() {
  if (teamDatas.empty()) LoadTeam();
}

void JoinTeam::LoadTeam() {
  if (!RequireInternet()) return;
  SocialScreen::Post(*this, APITeamOfferJoin(), [this](const APITeamOfferJoinResult& result) {
    // The assignment also keeps the reply, which is why OnEnabled does not ask again. An empty
    // reply leaves teamDatas empty, so the next opening does ask.
    ListTeams(teamDatas = result.teamDatas, *objItemTeam, *_target);
  });
}

void FindTeamController::OnEnabled() {
  isClickSearch = false;
  ClearList();
  _txtTeamName->SetText("");
  _txtTeamName->Focus();
  CheckInputTeamName();
}

void FindTeamController::CheckInputTeamName() {
  if (_txtTeamName->text.empty())
    SocialScreen::Paint(btnSearch->object(), sprDeActive, TYPE_TEXT::ButtonGrey);
  else SocialScreen::Paint(btnSearch->object(), sprActive, TYPE_TEXT::ButtonGreen);
}

void FindTeamController::ClearList() {
  UIUtils::Destroy(_target.Get());
  warning_find_null->SetActive(true);
}

void FindTeamController::OnSearchClick() {
  Click();
  // While a search is on its way a second tap sends nothing. Both callbacks below clear the flag;
  // if one did not, the button would stay dead until the tab is enabled again.
  if (isClickSearch) return;
  if (_txtTeamName->text.empty()) return SocialScreen::Tip(object(), "Social/enter_name_search");
  if (!GameConstan::HasInternet()) return UIController::Instance->InitUINoInternetEvent();

  // Emptied only after the checks above, so a refused tap leaves the earlier results standing.
  ClearList();
  APITeamSearch request;
  request.AddField("name", _txtTeamName->text);
  request.AddField("page", 0);
  isClickSearch = true;
  // The callbacks may run after this component is gone, so they test this reference before they
  // touch a member.
  const Ref<FindTeamController> self = this;
  APIServerManager::Instance->SendPostAPI(
      request,
      [=, this](const APITeamSearchResult& result) {
        if (!self) return;
        isClickSearch = false;
        // The list was emptied before sending, so after a failed or empty reply warning_find_null
        // is still up.
        if (!result.IsSucessRequest()) return;
        if (result.teamDatas.empty()) return SocialScreen::Tip(object(), "Social/find_team_null");
        warning_find_null->SetActive(false);
        ListTeams(result.teamDatas, *objItem, *_target);
      },
      [=](long code, std::string_view error) {
        if (self) self->isClickSearch = false;
        SocialScreen::LogFailure(code, error);
      });
}

// ---- The best ----

void ItemTeamAbout::ShowItemTeam(int rank, const TeamData& teamData) {
  IDTeam = teamData.id;
  ShowPlace(rank);
  UISocialHandle::instance->ConvertAvatarTeam(teamData.avatar_id, *imgAvatar);
  txtTeamName->SetText(teamData.name);
  txtMember->SetText(SocialScreen::Members(teamData.member));
  txtStar->SetText(Cat(teamData.score));
}

void ItemTeamAbout::ShowAboutTeam() { AboutTeam::Open(IDTeam, 10); }

void RatingController::OnEnabled() {
  instance = this;
  if (_targetGlobal->ChildCount() == 0) ShowTopTeam();
}

void RatingController::ClearList() {
  UIUtils::Destroy(_targetGlobal.Get());
  UIUtils::Destroy(_targetCountry.Get());
}

void RatingController::ShowTopTeam() {
  Click();
  ClearList();
  if (!RequireInternet()) return;
  APITeamTopGlobal request;
  request.AddField("page", 0);
  // Await runs first, being an argument, so the list is turned to and covered before the request
  // leaves.
  SocialScreen::Post(*this, request, Await(true));
}

void RatingController::ShowTeamCountry() {
  Click();
  // Asked before ClearList, so without a connection the rows already shown stay.
  if (!RequireInternet()) return;
  ClearList();
  APITeamTopCountry request;
  request.AddField("page", 0);
  request.AddField("country", GameSetting::COUNTRY_NAME);
  SocialScreen::Post(*this, request, Await(false));
}

// Turns to a list and covers it, until what is returned fills it.
std::function<void(const APITeamSearchResult&)> RatingController::Await(bool global) {
  UISocialHandle& window = *UISocialHandle::instance;
  global ? window.OpenUITopTeams() : window.OpenUITopPlayers();
  window.InitLoading(5, global ? *window.ParentRating : *window.ParentTopPlayer);
  // The request's number is fixed here and compared when the reply comes. If the world list is
  // number 1 and the country list, tapped soon after, is number 2, reply 1 finds asked_ at 2 and
  // is dropped, leaving the cover for reply 2.
  return [=, this, number = ++asked_](const APITeamSearchResult& result) {
    if (number != asked_) return;
    // Places count from 1 in the order of the reply, which fits because page 0 is the one asked
    // for.
    for (int rank = 1; const TeamData& team : result.teamDatas)
      SocialScreen::AddRow<ItemTeamAbout>(*objTeam, global ? *_targetGlobal : *_targetCountry)
          .ShowItemTeam(rank++, team);
    UISocialHandle::instance->EndLoading();
  };
}
