#pragma once
// The window of teams and friends: a menu of six tabs, of which a player sees those for somebody with a team
// or those for somebody without, and the panels that open in its place.
#include "engine/controls/Button.h"
#include "game/social/TeamRecords.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class AboutTeam;
struct APITeamGetInfoResult;
class ItemBadgeController;

class UISocialHandle : public PopupBase {
 public:
  static inline Ref<UISocialHandle> instance;

  Ref<Object> imgBlack, ParentTablet, uiMain, objWarning;
  Ref<Object> objCreate, objChat, objJoin, objMyTeam, objRatings, objFriends;  // the menu's entries
  std::vector<Ref<Button>> btnMenu;                                            // in the same order
  std::vector<Ref<TextStyle>> txtBtnMenu;
  std::vector<Ref<Object>> objTab;
  std::string sprSelect, sprDeselect;
  std::string sprBtnGreen, sprBtnRed;  // the chosen and the other side of a switch
  Ref<Button> btnClose, btnTopTeams, btnTopPlayers;
  Ref<TextStyle> txtTopTeams, txtTopPlayers;
  Ref<Object> uiFindTeam, uiSendLives, uiAskLives, uiAccept, uiAboutTeam, uiTopTeams, uiTopPlayers,
      uiAskBoosts, objAboutMyteam, objEditTeam;
  Ref<AboutTeam> _aboutTeam, _aboutMyteam;
  std::string uiTeamBadge, LoadSocialPrefab;  // templates
  Ref<Object> obLoading;
  Ref<Object> ParentMail, ParentMyTeam, ParentRating, ParentTopPlayer;  // what it covers
  // The head of the menu.
  Ref<Object> _avataTeam, txtTeamName, objAvatarDefault;
  Ref<Text> txtName;
  Ref<ItemBadgeController> imgAvatar;

  bool teamJoined = false;
  int idUI = 0;       // the open tab
  int shownTeam = 0;  // its id; 0: none
  TeamData teamDatas;
  int indexBG = 0, indexIcon = 0, indexBorderColor = 0, indexCoreColor = 0, indexIconColor = 0;  // last drawn
  FIELDS(UISocialHandle, imgBlack, ParentTablet, uiMain, objWarning, objCreate, objChat, objJoin, objMyTeam,
         objRatings, objFriends, btnMenu, txtBtnMenu, objTab, sprSelect, sprDeselect, sprBtnGreen, sprBtnRed,
         btnClose, btnTopTeams, btnTopPlayers, txtTopTeams, txtTopPlayers, uiFindTeam, uiSendLives,
         uiAskLives, uiAccept, uiAboutTeam, uiTopTeams, uiTopPlayers, uiAskBoosts, objAboutMyteam,
         objEditTeam, _aboutTeam, _aboutMyteam, uiTeamBadge, LoadSocialPrefab, obLoading, ParentMail,
         ParentMyTeam, ParentRating, ParentTopPlayer, _avataTeam, txtTeamName, objAvatarDefault, txtName,
         imgAvatar, teamJoined, idUI, ShowAboutTeam, OpenUIFindTeam, CloseUIFindTeam, OpenUISendLives,
         CloseUISendLives, OpenUIAccept, CloseUIAccept, OpenUIAskLives, CloseUIAskLives, CloseUIAskBoosts)

  NamePopups GetNamePopup() const override { return NamePopups::UISocial; }

  // A code of fewer than four digits draws nothing.
  void ConvertAvatarTeam(int idAvatar, ItemBadgeController& itemBadge);
  void SetAvata(const std::string& teamName, int IDAvata);

  void StateUI();  // the menu and its first tab, as `teamJoined` has them
  void OnTeamLoaded(bool isMember);
  void SetStatusBtnMenu(int id, bool active);
  void UpdateUI(int id);
  void OnClickMenuButton(int idButton);
  void OnClickCloseButton();
  void SetSwitch(Button& side, TextStyle& label, bool chosen) const;

  void ShowAboutTeam();
  void RequestMyTeam();
  // Covers the list of members meanwhile. `then` comes only with a team, and while the window is there.
  void FetchMyTeam(std::function<void(const APITeamGetInfoResult&)> then);
  void InitLoading(float timeDestroy, Object& parent);  // in place of the one before
  void EndLoading();

  void OpenUITeamBadge();
  void CloseUITeamBadge();
  void OpenUIAboutMyteam() { Open(*objAboutMyteam); }
  void CloseUIAboutMyteam() { Close(*objAboutMyteam); }
  void OpenUIEditTeam() { Open(*objEditTeam); }
  void CloseUIEditTeam() { Close(*objEditTeam); }
  void OpenUIWarning() { objWarning->SetActive(true); }
  void OpenUIFindTeam();
  void CloseUIFindTeam() { CloseByTap(*uiFindTeam); }
  void OpenUIAboutTeam() { Open(*uiAboutTeam); }
  void CloseUIAboutTeam();
  void OpenUISendLives() { Open(*uiSendLives); }
  void CloseUISendLives() { CloseByTap(*uiSendLives); }
  void OpenUIAccept() { Open(*uiAccept); }
  void CloseUIAccept() { CloseByTap(*uiAccept); }
  void OpenUIAskLives();
  void CloseUIAskLives() { CloseByTap(*uiAskLives); }
  void OpenUIAskBoosts() { uiAskBoosts->SetActive(true); }
  void CloseUIAskBoosts() { uiAskBoosts->SetActive(false); }
  void OpenUITopTeams() { ShowRanking(true); }
  void OpenUITopPlayers() { ShowRanking(false); }

  void OnCreated() override { instance = this; }
  void OnEnabled() override;
  void OnStarted() override;

 private:
  enum Tab { Create, Chat, Join, Members, Rankings, Friends };

  void ShowTab(int id);
  void ShowRanking(bool global);
  void Open(Object& panel);
  void Close(Object& panel);
  void CloseByTap(Object& panel);
};

// The menu with its tabs. Gems and lives are shown above it.
class SocialMain : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};
