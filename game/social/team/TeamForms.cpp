/*
 * Runs the forms that found a team and change one, and the notice for too few gems. Both forms
 * share their fields and checks: Fill loads them from a team, and AddFields writes them into a
 * request. The price of founding is noted as a debt before the request is sent and taken by PayFor
 * once a loaded team shows the outcome. A lost answer therefore neither loses the price nor
 * charges for a team that was not founded.
 */
#include "game/social/team/TeamForms.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/social/SocialDataManager.h"
#include "game/social/SocialScreen.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/popups/SmallPopups.h"
#include "game/ui/popups/UIController.h"

COMPONENT(TeamForm, Component);
COMPONENT(CreateTeam, TeamForm);
COMPONENT(EditTeamInfo, TeamForm);
COMPONENT(WarningBuyGem, Component);

namespace {
int OwnStars() { return DataManager::m_DataCurrency.TotalStars; }

// Holds the price from the moment a founding is sent until it is refused or settled.
constexpr auto owedKey = "TeamPriceOwed";

void TellOfName() {
  UIController::Instance->InitPopupError();
  Object& popup = Object::FindAny<popupError>()->object();
  popup.FindDeep("Words")->Need<Text>().SetTerm("Social/TipText_team_create_name_invalid");
}
}  // namespace

// ---- Both ----

void TeamForm::Fill(const TeamData& team) {
  inputTeamName->limit = int(longestName);
  inputTeamName->SetText(team.name);
  inputTeamDes->SetText(team.description);
  _idTeamType = team.type;
  _levelIndex = team.require_star;
  UISocialHandle::instance->ConvertAvatarTeam(team.avatar_id, *itemBadge);
  // Reads the type and the level, so both have to be set above.
  ShowSettings();
  CheckInputTeamName();
}

void TeamForm::ShowSettings() {
  txtTeamType->SetTerm(SocialScreen::KindTerm(_idTeamType));
  txtLevelTeam->SetText(Cat(_levelIndex));
  btnPrevLevel->interactable = _levelIndex > 1;
  // The highest level is the player's own number of stars, but at least 1. With no stars both
  // buttons are off at level 1. A team that asks for more than its editor has can only be lowered.
  btnNextLevel->interactable = _levelIndex < std::max(OwnStars(), 1);
}

void TeamForm::NextTeamType() {
  Click();
  // Switches between 0 and 1.
  _idTeamType = !_idTeamType;
  ShowSettings();
}

void TeamForm::NextLevel() {
  Click();
  if (_levelIndex < std::max(OwnStars(), 1)) ++_levelIndex;
  ShowSettings();
}

void TeamForm::PrevLevel() {
  Click();
  if (_levelIndex > 1) --_levelIndex;
  ShowSettings();
}

void TeamForm::ChangeAvata() {
  Click();
  UISocialHandle::instance->OpenUITeamBadge();
}

size_t TeamForm::NameLength() const { return SocialScreen::Length(inputTeamName->text); }

// The field counts letters, of which some are two units long.
void TeamForm::CheckInputTeamName() {
  // A copy, as the field itself may be set below.
  const std::string typed = inputTeamName->text;
  // `end` moves on by one whole letter at a time, and `fits` is where the last one that had room
  // ended. With one unit left, a letter of two units is dropped whole and not split.
  for (size_t fits = 0, end = 0; end < typed.size(); fits = end) {
    NextLetter(typed, end);
    if (SocialScreen::Length(typed.substr(0, end)) > longestName)
      return inputTeamName->SetText(typed.substr(0, fits));
  }
}

// Fill takes the level from the team as it is, so it can be 0 here although the buttons do not go
// below 1.
bool TeamForm::HasLevel() {
  if (_levelIndex < 1) SocialScreen::Tip(object(), "Social/TipText_requiment_level");
  return _levelIndex >= 1;
}

// The badge is passed in because the two forms keep it in different places.
void TeamForm::AddFields(APIBase& request, int badge) const {
  request.AddField("team_name", inputTeamName->text);
  request.AddField("team_avatar_id", badge);
  request.AddField("team_avatar_url", "");
  request.AddField("team_type", _idTeamType);
  request.AddField("team_description", inputTeamDes->text);
  request.AddField("require_star", _levelIndex);
}

// ---- Founding ----

void CreateTeam::ResetUI() {
  // Set before Fill, which draws the badge from it, so that picture and request agree.
  idAvata = firstBadge;
  Fill({.avatar_id = idAvata, .require_star = 1});
  txtNumGem->SetText(Cat("<sprite=gem> ", GameSetting::_gemCreateTeam));
}

void CreateTeam::CheckInputTeamName() {
  // The name is cut first, so the button is judged by the text that remains.
  TeamForm::CheckInputTeamName();
  if (NameLength() >= shortestName)
    SocialScreen::Paint(btnCreate->object(), sprActive, TYPE_TEXT::ButtonGreen);
  else SocialScreen::Paint(btnCreate->object(), sprDeActive, TYPE_TEXT::ButtonGrey);
}

void CreateTeam::OnCreateTeam() {
  Click();
  // A second click during the wait must not found a second team.
  if (isSending_) return;
  if (NameLength() < shortestName) return TellOfName();
  if (!HasLevel()) return;
  const int price = GameSetting::_gemCreateTeam;
  if (GameConstan::GetGem() < price) return UISocialHandle::instance->OpenUIWarning();
  if (!RequireInternet()) return;

  APICreateTeam request;
  AddFields(request, idAvata);
  // A debt from an earlier try must outlive a refusal of this one, since that earlier team may
  // exist.
  const bool wasOwed = Preferences::Has(owedKey);  // for one that had no answer
  // Written before sending, so the debt is known even if the game ends before the answer comes.
  Preferences::SetInt(owedKey, price);
  isSending_ = true;
  // The form may be gone when the answer comes, so it is checked before use.
  const Ref<CreateTeam> self = this;
  APIServerManager::Instance->SendPostAPI(
      request,
      [=](const APICreateTeamResult& result) {
        isSending_ = false;
        // An empty status says nothing about the outcome and does not count as a refusal; the debt
        // stays.
        const bool isRefused = !result.status.empty() && !result.IsSucessRequest();
        if (isRefused && !wasOwed) Preferences::Delete(owedKey);
        if (self && result.status == "2")
          SocialScreen::Tip(self->btnCreate->object(), "Social/TipText_name_team_invalid");
        SocialScreen::LoadTeam();  // which turns the window to the chat
      },
      [](long code, std::string_view error) {
        // The debt is kept here too, because the server may have founded the team all the same.
        // The flag is lowered before loading, or PayFor could put the matter off.
        isSending_ = false;
        SocialScreen::LogFailure(code, error);
        SocialScreen::LoadTeam();
      });
}

// The answer to its founding may have been lost. Who is in no team by then has founded none.
void CreateTeam::PayFor(const TeamData& team) {
  // Takes no more than there is: of a debt of 100, a player with 60 gems pays 60.
  const int price = std::min(Preferences::Int(owedKey), GameConstan::GetGem());
  // While a founding is under way, only a team that the player is in settles the debt; any other
  // record may be older than the founding.
  if (!Preferences::Has(owedKey) || (isSending_ && team.join_status != 0)) return;
  // Opened before both changes, so that it spans the end of the debt and the payment.
  SaveTransaction together;
  Preferences::Delete(owedKey);
  // Only the owner pays. For anyone else the debt just ends.
  if (team.owner_id == DataLoginUtils::SyncUserId)
    GameConstan::AddGem("Social", "CreateTeam", "CreateTeam", -price, true);
}

void WarningBuyGem::Close() {
  Click();
  object().SetActive(false);
}

void WarningBuyGem::ClickOK() {
  Click();
  ShowShop();
}

// It stays behind the shop, so the gems may be there by now.
void WarningBuyGem::ShowShop() {
  // At a price of 100 and with 70 gems, the shop is opened for the missing 30. With enough gems
  // the notice closes instead.
  const int missing = GameSetting::_gemCreateTeam - GameConstan::GetGem();
  if (missing > 0) UIController::Instance->InitShopAI(missing);
  else object().SetActive(false);
}

// ---- Changing ----

void EditTeamInfo::ShowInfoTeam(const TeamData& teamData) {
  // Kept for its id, which ClickEditTeam sends; the badge has its own field because it can change
  // before that.
  _currentTeam = teamData;
  _idAvatar = teamData.avatar_id;
  Fill(teamData);
}

void EditTeamInfo::SetIDAavata(int ID) {
  // Stores the number and draws it in one step, so what is seen is what will be sent.
  UISocialHandle::instance->ConvertAvatarTeam(_idAvatar = ID, *itemBadge);
}

void EditTeamInfo::Close() {
  Click();
  UISocialHandle::instance->CloseUIEditTeam();
}

void EditTeamInfo::ClickEditTeam() {
  Click();
  // Has to come before the check for short names, which would catch an empty one too and give the
  // other tip.
  if (NameLength() == 0) return SocialScreen::Tip(object(), "Social/TipText_team_create_name_empty");
  if (NameLength() < shortestName || NameLength() > longestName)
    return SocialScreen::Tip(object(), "Social/TipText_team_create_name_invalid");
  if (!HasLevel() || !RequireInternet()) return;

  APITeamEdit request;
  AddFields(request, _idAvatar);
  request.AddField("team_id", _currentTeam.id);
  APIServerManager::Instance->SendPostAPI(
      request,
      [name = inputTeamName->text, badge = _idAvatar](const APITeamEditResult& result) {
        if (Instance && result.status == "2")
          SocialScreen::Tip(Instance->object(), "Social/TipText_name_team_invalid");
        if (!result.IsSucessRequest()) return;
        SocialDataManager::Instance->LoadTeamDatas({}, false);
        if (Instance) Instance->Close();
        // Shows the new name and badge at once, without waiting for the load started above.
        if (UISocialHandle::instance) UISocialHandle::instance->SetAvata(name, badge);
      },
      SocialScreen::LogFailure);
}
