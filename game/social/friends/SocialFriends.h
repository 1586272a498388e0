#pragma once
// The tab of the player's friends on the social network, from which lives are asked for, sent and collected.
#include "game/social/TeamRecords.h"
#include "game/social/friends/AppRequests.h"
#include "game/social/team/RankedRow.h"

class ItemBadgeController;
class Portrait;

// A friend with picture, team and stars; with a place, where the row has one.
class SocialItemFriends : public RankedRow {
 public:
  std::string fbID;
  Ref<Portrait> imgAvatar;
  Ref<ItemBadgeController> imgAvatarTeam;
  Ref<Text> txtUsername, txtTeamName, txtStars;
  FIELDS(SocialItemFriends, fbID, imgAvatar, imgAvatarTeam, txtUsername, txtTeamName, txtStars)

  void SetData(int rank, const InfoFriends& person);

 private:
  void ShowTeam(int id);
};

class SocialFriends : public Component {
 public:
  static inline Ref<SocialFriends> Instance;

  Ref<Object> objFriends;  // a row,
  Ref<Object> target;      // and where the rows stand
  Ref<Object> objLogin, groupButton;
  FIELDS(SocialFriends, objFriends, target, objLogin, groupButton, ConnectFB, RequestAskHeart,
         RequestSendHeart, OpenAskLives, OpenRanking)

  void RefreshData();
  void SetData();
  void ClearItems();

  void ConnectFB();
  void RequestAskHeart() { Request(TypeRequest::ASK); }    // who asks for a life
  void RequestSendHeart() { Request(TypeRequest::SEND); }  // who has sent one
  void OpenAskLives();
  void OpenRanking();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Request(TypeRequest type);
};
