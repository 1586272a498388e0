#pragma once
// The rows of the chat. Each shows one message after the other as the list scrolls.
#include "game/social/SocialResouces.h"

class MessageItemBase : public Component {
 public:
  MessageData data;
  Ref<Portrait> portrait;  // of the sender, where the row has one
  FIELDS(MessageItemBase, data, portrait)

  virtual void Init(const MessageData& msgData);
  virtual void UpdateUi() {}
  virtual void PlayAnimation() {}  // the player's help was taken
  virtual void ResizeContent() {}
  virtual bool IsExpiredMsg() const;
};

class ItemChat : public MessageItemBase {
 public:
  Ref<Text> txtMsg, txtName, txtTime;
  FIELDS(ItemChat, txtMsg, txtName, txtTime)

  void UpdateUi() override;
  void ResizeContent() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void ShowAge();
};

class ItemMsgSticker : public MessageItemBase {
 public:
  Ref<Text> txtName;
  Ref<Image> imgSticker;
  FIELDS(ItemMsgSticker, txtName, imgSticker)

  void UpdateUi() override;
};

// A request that so many mates can answer.
class ItemMsgHelp : public MessageItemBase {
 public:
  Ref<Text> txtUsername;
  Ref<Image> helpProgress;
  Ref<Object> btnHelp;  // never shown in the player's own
  Ref<Object> objDone;  // in its place, once the player has helped or all have
  FIELDS(ItemMsgHelp, txtUsername, helpProgress, btnHelp, objDone)

 protected:
  void ShowRequest(Text& count, int wanted);
};

class ItemMsgHeart : public ItemMsgHelp {
 public:
  Ref<Text> txtnumHeart;
  Ref<Object> btnGo;     // to the inbox, in the player's own
  int numberAccept = 0;  // with so many lives there is nothing to go to
  FIELDS(ItemMsgHeart, txtnumHeart, btnGo, numberAccept, Help, Go)

  void UpdateUi() override;
  void Help();
  void Go();
};

class ItemMsgBoost : public ItemMsgHelp {
 public:
  Ref<Text> txtnumboost;
  Ref<Image> imgBoost;
  FIELDS(ItemMsgBoost, txtnumboost, imgBoost, Help)

  void UpdateUi() override;
  void Help();
};

// What the server tells of the team.
class ItemMsgJoinTeam : public MessageItemBase {
 public:
  Ref<Text> txtMsg;
  FIELDS(ItemMsgJoinTeam, txtMsg)

  void UpdateUi() override;
};
class ItemMsgLeaveTeam : public ItemMsgJoinTeam {};

// Somebody wants to join, and the owner decides.
class ItemMsgAcceptTeam : public MessageItemBase {
 public:
  int _request_id = 0;  // the user who asks
  Ref<Text> txtMsg;
  std::string str = "{0} wants to join the team. Accepts?";  // a term
  FIELDS(ItemMsgAcceptTeam, _request_id, txtMsg, str, Yes, No)

  void UpdateUi() override;
  void Yes();
  void No();

 private:
  template <class Request>
  void Answer();
};
