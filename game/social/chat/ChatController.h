#pragma once
// The chat of the player's team, and beside it the inbox of the lives that mates have given. It shows only
// what the server sends: the player's own words, too, when they have come back.
#include "engine/controls/Button.h"
#include "engine/controls/RecycledList.h"
#include "engine/time/Clock.h"
#include "game/social/TeamRecords.h"
#include "game/social/chat/ChatInput.h"
#include "game/ui/labels/TextStyle.h"

class ChatController : public Component {
 public:
  static inline Ref<ChatController> instance;               // while it is shown
  static constexpr float FILTER_WORD_TIME_INTERVAL = 1.5f;  // seconds between looks at what is being typed

  Ref<RecycledList> scrollMsg;  // its patterns have the names that TemplateOf gives
  Ref<Button> btnChat, btnSticker, btnAskHeart, btnTabChat, btnTabMail;
  Ref<Object> btnNewMsg;  // leads back to the end
  Ref<Text> txtChat, txtAskHeart;
  Ref<TextStyle> txtChatMenu, TxtInboxMenu;
  Ref<TMPInputFieldExtension> inputChat;
  std::string spriteBtnBlue, spriteBtnGreen, spriteBtnGrey;
  Ref<Object> objSticker, tabChat, tabMail, _contentInbox;
  std::vector<MessageData> messageDatas;  // the oldest first
  FIELDS(ChatController, scrollMsg, btnChat, btnSticker, btnAskHeart, btnTabChat, btnTabMail, btnNewMsg,
         txtChat, txtAskHeart, txtChatMenu, TxtInboxMenu, inputChat, spriteBtnBlue, spriteBtnGreen,
         spriteBtnGrey, objSticker, tabChat, tabMail, _contentInbox, messageDatas, ChangeTabChat,
         ChangeTabMail, OnClickBtnSticker, OnClickBtnChat, OnClickBtnAskHeart, OnClickBtnAskBoost,
         OnClickBtnNewMsg)

  void Init();
  void UpdateUi();
  void ChangeTabChat();
  void ChangeTabMail();

  // The messages.
  void OnGetCurrentMsgEvent(const std::vector<MessageData>& list);
  void OnNewMsgRecieveEvent(const MessageData& data);
  void OnAcceptItemResult(const MessageData& datas);
  void OnTeamHasRemoveEvent(const std::vector<int>& datas);
  void RemoveJoinRequest(int user_id);  // the player has answered it
  void ResetData();
  void InitOrReloadScrollView();  // and goes to its end
  void ScrollToItem(int itemIdx) { scrollMsg->MoveTo(itemIdx); }
  void OnClickBtnNewMsg() { ScrollToItem(int(messageDatas.size()) - 1); }
  static std::string TemplateOf(const MessageData& message);

  // Writing, see ChatButtons.cpp.
  void OnClickBtnSticker();
  void OnClickBtnChat();
  void OnKeyBoardSubmit(const std::string& msg);
  void GiveWordsBack();  // they could not be sent
  bool InTimeBlockChat() const;
  void NeedBlockChatCheck();

  // Asking for help.
  void OnClickBtnAskHeart();
  void OnClickBtnAskBoost();
  void OnGetRequestTimeEvent(DateTime boostRequest, DateTime heartRequest, DateTime now);
  void CheckBtnAskHeart();

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { instance = nullptr; }

 private:
  Sequence Teach();

  int team_ = 0;  // whose messages these are
  // By the server's clock: from when the player may write again, and ask again; when the server said so.
  DateTime timeBlockSpamer, heartRequestTime, serverTime;
  Running blocking_, cooling_;
  std::string onTheirWay_;  // words that the team has not heard yet
  float elapsedFilterTime = 0;
  bool initScrollView = false;

  int IndexOfRequest(int request_id) const;  // -1: it is not in the list
  void InitScrollView();
  void ReloadScrollView();
  void OnGetItemByIndex(Object& row, int idx) const;
  void ShowTab(bool chat);

  void FilterWhileTyping();
  void ResetCheckFilterWord() { elapsedFilterTime = 0; }
  Sequence OnBlockChat();
  void OnEnableChat();
  Sequence DisBtnAskHeart();
  void EnableBtnAskHeart();
  void TrackEventChat() const;
  void TrackEventAskHeart() const;
};
