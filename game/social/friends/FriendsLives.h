#pragma once
// The three sheets on which friends exchange lives: asking for some, sending them, and collecting them.
#include "engine/controls/Button.h"
#include "game/social/friends/SocialFriends.h"
#include "game/ui/popups/Notices.h"

// ---- Asking. A friend can be asked once a day. ----

class SocialItemAskLives : public SocialItemFriends {
 public:
  Ref<Toggle> checkItem;
  FIELDS(SocialItemAskLives, checkItem, OnTicked)

  void OnSelectItem() { checkItem->Set(true); }
  void OnDisSelect() { checkItem->Set(false); }
  void OnTicked();  // keeps GameSetting::LstIDFriends
};

// A list of rows to tick, with one tick for all of them and a button that acts on them.
class TickList : public Component {
 public:
  Ref<Toggle> btnSelectAll;
  Ref<Object> objFriends;  // a row,
  Ref<Object> target;      // and where the rows stand
  FIELDS(TickList, btnSelectAll, objFriends, target, OnAllTicked)

  void SelectAll() { TickAll(true); }
  void UnSelectAll() { TickAll(false); }
  void OnAllTicked();

 protected:
  void ShowButtons(Button& button, Object& emptyNotice);

 private:
  void TickAll(bool ticked);
};

class AskHeartController : public TickList {
 public:
  static inline Ref<AskHeartController> Instance;

  Ref<Button> btnAsk;
  Ref<Object> objListNull;
  std::vector<Ref<SocialItemAskLives>> _lstItemAsk;
  FIELDS(AskHeartController, btnAsk, objListNull, _lstItemAsk, OnClickBtnAsk)

  void RefreshData();
  void OnClickBtnAsk();
  static void AskLivesRequestCallBack(const AppRequests::Ids& reached);

  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }
};

// ---- Sending ----

class SocialItemSendLives : public Component {
 public:
  std::string fbID, idRequest;
  Ref<Image> imgAvatar;
  Ref<Text> txtUsername, txtMessage;
  Ref<Toggle> checkItem;
  FIELDS(SocialItemSendLives, fbID, imgAvatar, txtUsername, txtMessage, checkItem)

  void SetData(const RequetsInfo& request);
  void OnSelectItem() { checkItem->Set(true); }
  void OnDisSelect() { checkItem->Set(false); }
};

class SendHeartController : public TickList {
 public:
  static inline Ref<SendHeartController> Instance;

  Ref<Button> btnSend;
  Ref<Object> objRequestNull;
  std::vector<Ref<SocialItemSendLives>> lstItemSend;
  FIELDS(SendHeartController, btnSend, objRequestNull, lstItemSend, OnTicked, OnClickBtnSend)

  void RefreshData();  // from GameSetting::LstInfoAsk
  void ClearList();
  void OnTicked();  // keeps GameSetting::LstIDSendHeart, LstIDRequestSendHeart and lstObjAsk, side by side
  void OnClickBtnSend();

  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  void DropAnswered();
};

// ---- Collecting ----

class AcceptHeartController;

class ItemsRequet : public Component {
 public:
  Ref<AcceptHeartController> acceptHeart;
  Ref<Image> Avata;
  Ref<Text> txtButton, txtName, txtMessage;
  Ref<Object> objHeart;
  std::string ID, IDRequet;  // the sender, and the request
  TypeRequest typeRequest = TypeRequest::SEND;
  FIELDS(ItemsRequet, Avata, txtButton, txtName, txtMessage, objHeart, ID, GetRequets)

  void Init(AcceptHeartController& panel);
  void ShowInfo(const RequetsInfo& request, TypeRequest type);
  void GetRequets();
};

class AcceptHeartController : public Component {
 public:
  Ref<Object> ObjInboxItems;  // a row,
  Ref<Object> LstInboxItems;  // and where the rows stand
  Ref<Object> objAcceptNull, btnAcceptAll;
  Ref<UIWarningFullHeart> _fullHeart;  // the pattern of that notice
  std::vector<Ref<ItemsRequet>> listItemsRequet;
  FIELDS(AcceptHeartController, ObjInboxItems, LstInboxItems, objAcceptNull, btnAcceptAll, _fullHeart,
         listItemsRequet, AcceptAll)

  void ShowInbox();  // from GameSetting::LstInfoSend
  void CreateListInboxItems(const RequetsInfo& request);
  void Accept(const std::string& request);
  void AcceptAll();  // as many as there is room for
  void ShowFullHeart();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void DropTaken();
};
