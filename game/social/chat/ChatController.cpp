/*
 * Keeps the team's messages in step with the server and shows them in a list that reuses its rows.
 * OnCreated ties the server's events to handlers, and those that change `messageDatas` end in
 * InitOrReloadScrollView, which sets the new count and goes to the end. OnEnabled only asks for
 * the messages and the request times; the answers come later through the same handlers. Rows know
 * their message by its index alone, so the list must be reloaded after each change. The player's
 * own text, once it is back from the server, starts the pause before the next one.
 */
#include "game/social/chat/ChatController.h"

#include "game/core/GameSetting.h"
#include "game/core/TimeUtils.h"
#include "game/data/DataLoginUtils.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/social/EventManager.h"
#include "game/social/GameSocketManager.h"
#include "game/social/SocialDataManager.h"
#include "game/social/SocialScreen.h"
#include "game/social/chat/MessageItems.h"
#include "game/social/chat/WordFilterManager.h"
#include "game/social/team/UISocialHandle.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/Click.h"
#include "game/ui/UIUtils.h"

COMPONENT(ChatController, Component);

namespace {
constexpr double pauseAfterText = 4;  // seconds

bool IsOwn(const MessageData& message) { return message.user_id == DataLoginUtils::SyncUserId; }

// Requests to join concern only the owner of the team. While the team is not loaded, nobody counts
// as its owner, and the request is held back.
bool IsForOwnerAlone(const MessageData& message) {
  const TeamData* team = SocialDataManager::GetMyTeamData();
  return message.request_type == MESSAGE_TYPE::REQUEST_JOIN &&
         !(team && team->owner_id == DataLoginUtils::SyncUserId);
}
}  // namespace

void ChatController::OnCreated() {
  EventManager::onGetChatCurrentMsgEvent.Add(*this,
                                             std::bind_front(&ChatController::OnGetCurrentMsgEvent, this));
  EventManager::onNewMsgRecieveEvent.Add(*this, std::bind_front(&ChatController::OnNewMsgRecieveEvent, this));
  EventManager::onMsgRefusedEvent.Add(*this, [this] { GiveWordsBack(); });
  EventManager::onAcceptItemResultEvent.Add(*this,
                                            std::bind_front(&ChatController::OnAcceptItemResult, this));
  EventManager::onTeamHasRemoveEvent.Add(*this, std::bind_front(&ChatController::OnTeamHasRemoveEvent, this));
  EventManager::onGetRequestTimeEvent.Add(*this,
                                          std::bind_front(&ChatController::OnGetRequestTimeEvent, this));
  inputChat->onDoneAction = [this] { OnClickBtnChat(); };
}

void ChatController::OnEnabled() {
  Init();
  WordFilterManager::Init();
  instance = this;
  if (!GameSetting::HasTutorial("TUTORIAL_ASKHEART")) Run(Teach());
  ChangeTabChat();
}

// The screen has to come first, and may be left before that.
Sequence ChatController::Teach() {
  // As a local of the sequence it is let go when the sequence ends, and also when it is destroyed
  // halfway.
  const TutorialManage::Blocking meanwhile;
  co_await Seconds(0.5);
  MoreTutorialBase::Start(TypeMoreTutorial::TutorialAskHeartSocial);
}

void ChatController::Init() {
  // The exchange gives the team of the last visit. Going from team 12 to 15 clears the list, so
  // that the old team's messages do not show until the answer comes; returning to 12 keeps them on
  // view meanwhile.
  if (std::exchange(team_, DataLoginUtils::SyncTeamId) != team_) ResetData();
  GameSocketManager::Instance->EmitTeamGetCurrentMsg();
  GameSocketManager::Instance->EmitGetUserRequestTime();
  UpdateUi();
  NeedBlockChatCheck();
  CheckBtnAskHeart();
}

void ChatController::UpdateUi() {
  // The team is dereferenced below, so membership has to be asked first.
  if (SocialDataManager::Instance->IsJoinTeam()) {
    const TeamData& team = *SocialDataManager::GetMyTeamData();
    UISocialHandle::instance->SetAvata(team.name, team.avatar_id);
  }
}

void ChatController::OnFrame() {
  FilterWhileTyping();
  // The connection may close between sending and the words' return. GiveWordsBack empties
  // `onTheirWay_`, so this happens once for each text.
  if (!onTheirWay_.empty() && !GameSocketManager::Instance->IsOpen()) GiveWordsBack();
  // The button shows while the last message has no row, which means that the player has scrolled
  // away from it. An empty list has no last index, hence the count comes first.
  btnNewMsg->SetActive(scrollMsg->Count() > 0 && !scrollMsg->RowOf(scrollMsg->Count() - 1));
}

// ---- Tabs ----

void ChatController::ShowTab(bool chat) {
  Click();
  tabChat->SetActive(chat);
  tabMail->SetActive(!chat);
  UISocialHandle::instance->SetSwitch(*btnTabChat, *txtChatMenu, chat);
  UISocialHandle::instance->SetSwitch(*btnTabMail, *TxtInboxMenu, !chat);
  // The button of the open tab is off, so only the other one can be pressed.
  btnTabChat->SetEnabled(!chat);
  btnTabMail->SetEnabled(chat);
}

void ChatController::ChangeTabChat() { ShowTab(true); }

void ChatController::ChangeTabMail() {
  UIUtils::Destroy(_contentInbox.Get());
  ShowTab(false);
  UISocialHandle::instance->InitLoading(5, *UISocialHandle::instance->ParentMail);
  if (UIMapHandle::Instance) UIMapHandle::Instance->GetListMail();
}

// ---- What the server sends ----

void ChatController::OnGetCurrentMsgEvent(const std::vector<MessageData>& list) {
  messageDatas = list;
  std::erase_if(messageDatas, IsForOwnerAlone);
  InitOrReloadScrollView();
}

void ChatController::OnNewMsgRecieveEvent(const MessageData& data) {
  const int kind = data.request_type;
  // The team's data are loaded anew because the number and list of its members have changed.
  if (kind == MESSAGE_TYPE::MEMBER_JOIN || kind == MESSAGE_TYPE::MEMBER_LEFT)
    SocialDataManager::Instance->LoadTeamDatas({}, false);
  if (IsForOwnerAlone(data)) return;

  const bool changes =
      kind == MESSAGE_TYPE::HEART || kind == MESSAGE_TYPE::BOOST || kind == MESSAGE_TYPE::NEW_RESTAURANT;
  if (changes && UIMapHandle::Instance) UIMapHandle::Instance->CheckEmail();
  // A request that is already listed is replaced where it stands: when request 41 gets another
  // heart, its row changes and no second one appears. A request not yet known, like any other kind
  // of message, goes to the end.
  if (const int index = changes ? IndexOfRequest(data.request_id) : -1; index >= 0)
    messageDatas[size_t(index)] = data;
  else messageDatas.push_back(data);
  InitOrReloadScrollView();

  // Only the player's own written text goes on from here; stickers and mates' messages bring no
  // pause.
  if (!IsOwn(data) || kind != MESSAGE_TYPE::CHAT || data.sticker_id != 0) return;
  onTheirWay_.clear();
  // The 4 seconds count from the moment the text comes back, not from when it was sent.
  timeBlockSpamer = TimeUtils::GetStableServerTime().AddSeconds(pauseAfterText);
  NeedBlockChatCheck();
}

void ChatController::OnAcceptItemResult(const MessageData& datas) {
  Object* row = scrollMsg->RowOf(IndexOfRequest(datas.request_id));
  // A request that has scrolled out of sight gets neither tip nor animation; its numbers are
  // changed by OnNewMsgRecieveEvent, not here.
  if (!row || !row->IsShown()) return;
  if (datas.msg_error == 1) SocialScreen::Tip(object(), Writing::WithoutMarks(datas.msg));
  else row->Need<MessageItemBase>().PlayAnimation();
}

void ChatController::OnTeamHasRemoveEvent(const std::vector<int>& datas) {
  // Each id is looked up afresh, since every erasure moves the later ones: of requests 5, 6 and 7,
  // the last goes from index 2 to 1 once 5 is gone.
  for (int request_id : datas)
    if (const int index = IndexOfRequest(request_id); index >= 0)
      messageDatas.erase(messageDatas.begin() + index);
  InitOrReloadScrollView();
}

// It goes by the player, not by the request's id, so several requests of the same player all
// disappear.
void ChatController::RemoveJoinRequest(int user_id) {
  std::erase_if(messageDatas, [&](const MessageData& message) {
    return message.request_type == MESSAGE_TYPE::REQUEST_JOIN && message.user_id == user_id;
  });
  InitOrReloadScrollView();
}

// All messages that are no requests have the number 0.
int ChatController::IndexOfRequest(int request_id) const {
  // With the ids 0, 41, 0, 42, looking for 42 gives 3, while 0 gives -1 although the first message
  // has it.
  const auto found = std::ranges::find(messageDatas, request_id, &MessageData::request_id);
  return request_id == 0 || found == messageDatas.end() ? -1 : int(found - messageDatas.begin());
}

// ---- The list ----

std::string ChatController::TemplateOf(const MessageData& message) {
  const std::string whose = IsOwn(message) ? "" : "_guest";
  switch (message.request_type) {
    case MESSAGE_TYPE::HEART:
      return "msg_request_live" + whose;
    case MESSAGE_TYPE::BOOST:
      return "msg_request_boost" + whose;
    case MESSAGE_TYPE::GREEN_MSG:
    case MESSAGE_TYPE::MEMBER_JOIN:
      return "msg_green_item";
    case MESSAGE_TYPE::RED_MSG:
    case MESSAGE_TYPE::MEMBER_LEFT:
      return "msg_red_item";
    case MESSAGE_TYPE::REQUEST_JOIN:
      return "msg_request_join";
    // Kinds without a case of their own, such as YELLOW_MSG, also get the chat's row. A sticker
    // needs both its number and its category; lacking one, it is shown as text.
    default:
      const bool isSticker =
          message.request_type == MESSAGE_TYPE::CHAT && message.sticker_id && message.sticker_cate;
      return (isSticker ? "msg_sticker_item" : "msg_chat_item") + whose;
  }
}

void ChatController::OnGetItemByIndex(Object& row, int idx) const {
  auto& item = row.Need<MessageItemBase>();
  item.Init(messageDatas[size_t(idx)]);
  item.ResizeContent();
}

void ChatController::InitOrReloadScrollView() {
  // The callbacks are set once, and before the first SetCount, as the list needs them to choose
  // and fill its rows.
  if (!std::exchange(initScrollView, true)) InitScrollView();
  ReloadScrollView();
}

void ChatController::InitScrollView() {
  scrollMsg->fill = std::bind_front(&ChatController::OnGetItemByIndex, this);
  scrollMsg->patternOf = [this](int idx) {
    const auto& patterns = scrollMsg->rows;
    const std::string name = TemplateOf(messageDatas[size_t(idx)]);
    // The distance from the first pattern is its index. Each name that TemplateOf gives must
    // therefore be among `rows`; for a missing one this would be the number of patterns, which is
    // no index.
    return int(std::ranges::find_if(patterns, [&](const Ref<Object>& row) { return row->Name() == name; }) -
               patterns.begin());
  };
}

void ChatController::ReloadScrollView() {
  // The count goes first, because the scrolling that follows aims at the new last index.
  scrollMsg->SetCount(int(messageDatas.size()));
  OnClickBtnNewMsg();
}

void ChatController::ResetData() {
  messageDatas.clear();
  InitOrReloadScrollView();
}
