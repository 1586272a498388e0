#pragma once
// A popup that ranks the player against a rival. The friends' tab opens it, and its own tabs lead on to the
// pages where lives are sent, collected and asked for.
#include "engine/controls/Button.h"
#include "game/social/friends/SocialFriends.h"
#include "game/ui/popups/PopupBase.h"

class FriendsItem : public Component {
 public:
  std::string fId;  // on the social network
  Ref<Text> txtName, txtLevel, txtMapName, txtRank;
  Ref<Image> imgPic, imgRank;
  Ref<Toggle> checkSeclect;
  std::string sprRank1, sprRank2, sprRank3;
  bool isAvataDefault = false;  // it keeps the picture of its template
  bool isDisable = false;       // it cannot be ticked
  FIELDS(FriendsItem, txtName, txtLevel, txtMapName, txtRank, imgPic, imgRank, checkSeclect, sprRank1,
         sprRank2, sprRank3)

  void SetRank(int rank);  // 0: none
  void OnEnabled() override;
};

class MyFriends : public PopupBase {
 public:
  static inline Ref<MyFriends> Instance;

  Ref<Image> imgBlack;
  Ref<Object> BG, target, itemFriends, objLoad, objNoti;
  Ref<Text> txtNumInbox;
  std::vector<Ref<Image>> lstMenu;  // send, inbox, ask, wave
  std::vector<Ref<Text>> lstTextMenu;
  std::string sprMenuActive, sprMenuUnActive;
  Ref<Object> objSend, objInbox, objAsk, lstInbox, lstSendAsk, received, noneReceived;
  FIELDS(MyFriends, imgBlack, BG, target, itemFriends, objLoad, objNoti, txtNumInbox, lstMenu, lstTextMenu,
         sprMenuActive, sprMenuUnActive, objSend, objInbox, objAsk, lstInbox, lstSendAsk, received,
         noneReceived, OnClose, ShowSend, ShowInbox, ShowAsk, ShowWave, OpenSend, OpenInbox, OpenAsk)

  void OnShow();
  void OnClose();
  void SetNotiInbox(int send, int ask);
  void ShowInboxCount();  // of the requests that were last read
  void InitFriends();
  void ShowMe() { InitFriends(); }
  void ShowSend() { ShowTab(0); }
  void ShowInbox() { ShowTab(1); }
  void ShowAsk() { ShowTab(2); }
  void ShowWave() { ShowTab(3); }
  void OpenSend() { LeadTo(&SocialFriends::RequestAskHeart); }
  void OpenInbox() { LeadTo(&SocialFriends::RequestSendHeart); }
  void OpenAsk() { LeadTo(&SocialFriends::OpenAskLives); }
  static std::string _getMapName(int level);
  static std::string _getLevel(int level, int n);  // within its world: "55-1"

  NamePopups GetNamePopup() const override { return NamePopups::MyFriends; }
  void OnEnabled() override;

 private:
  void ShowTab(size_t tab);
  void LeadTo(void (SocialFriends::*page)());
  FriendsItem& AddRow(Object& list, const std::string& id, const std::string& name);
  FriendsItem& AddCook(const std::string& id, const std::string& name, int level, int stars);
  Sequence OpenFirstTab();
};
