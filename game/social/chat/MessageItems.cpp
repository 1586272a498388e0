/*
 * Turns one chat message at a time into a visible row, with a component for each kind of message.
 * Init copies the message into the row and then calls the virtual UpdateUi, which fills the texts,
 * pictures and buttons from that copy. As a row is used again for other messages, UpdateUi has to
 * set whatever an earlier one may have changed. The buttons that answer a message take their ids
 * from the row's copy and send them on through GameSocketManager or SocialScreen::Post.
 */
#include "game/social/chat/MessageItems.h"

#include "game/core/GameUtils.h"
#include "game/core/TimeUtils.h"
#include "game/data/DataLoginUtils.h"
#include "game/social/GameSocketManager.h"
#include "game/social/SocialScreen.h"
#include "game/social/chat/ChatController.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"

COMPONENT(MessageItemBase, Component);
COMPONENT(ItemChat, MessageItemBase);
COMPONENT(ItemMsgSticker, MessageItemBase);
COMPONENT(ItemMsgHelp, MessageItemBase);
COMPONENT(ItemMsgHeart, ItemMsgHelp);
COMPONENT(ItemMsgBoost, ItemMsgHelp);
COMPONENT(ItemMsgJoinTeam, MessageItemBase);
COMPONENT(ItemMsgLeaveTeam, ItemMsgJoinTeam);
COMPONENT(ItemMsgAcceptTeam, MessageItemBase);

void MessageItemBase::Init(const MessageData& msgData) {
  // The copy comes first, since UpdateUi and the button handlers read only `data`.
  data = msgData;
  if (portrait) portrait->Show(data.user_id, data.avatar_id, data.avatar_url, data.avatar_frame);
  UpdateUi();
}

bool MessageItemBase::IsExpiredMsg() const {
  // A message counts as expired from the very second of its expiry time, measured on the server's
  // clock and not the device's.
  return data.GetExpiredTime() <= TimeUtils::GetStableServerTime();
}

// ---- Talk ----

void ItemChat::UpdateUi() {
  constexpr int mostLetters = 1200;  // that the largest bubble has room for
  txtMsg->SetText(SocialScreen::FirstLetters(data.msg, mostLetters));
  txtName->SetText(data.fullname);
  ShowAge();
}

void ItemChat::OnEnabled() {
  // UpdateUi writes the age only once, so this timer keeps it current while the row is enabled.
  Every("ShowAge", 1, 1, [this] { ShowAge(); });
}

void ItemChat::OnDisabled() { StopTimers(); }

void ItemChat::ShowAge() {
  txtTime->SetText(data.time_request.empty() ? "" : GameUtils::TimeAgo2(data.GetExpiredTimeRequest()));
}

// The words are measured in the largest box; the bubble and the row close around them.
void ItemChat::ResizeContent() {
  constexpr Vec2 largest{650, 400}, aroundWords{62, 60};
  constexpr float narrowest = 330;  // for the name and the time
  Object& words = txtMsg->object();
  words.size = largest;
  const Vec2 used = txtMsg->Written().Size();
  Object& bubble = *words.Parent();
  // Text measuring 200 by 40 gives a bubble of 392 by 100: the width rises to 330 before 62 is
  // added, the height becomes 40 + 60. Text 500 high stops at 400 and gives 460.
  bubble.size = Vec2{std::clamp(used.x, narrowest, largest.x), std::min(used.y, largest.y)} + aroundWords;
  object().size.y = bubble.size.y;
}

void ItemMsgSticker::UpdateUi() {
  txtName->SetText(data.fullname);
  imgSticker->SetSprite(SocialResouces::GetStickerSprite(data.sticker_cate, data.sticker_id));
}

// ---- Help ----

void ItemMsgHelp::ShowRequest(Text& count, int wanted) {
  txtUsername->SetText(data.fullname);
  count.SetText(Cat(data.accepted_number, "/", wanted));
  // Both numbers become floats first, as 1 of 3 would be 0 in whole numbers. More help than was
  // wanted still fills the bar to 1 and no further.
  helpProgress->fillAmount = std::clamp(float(data.accepted_number) / float(wanted), 0.f, 1.f);
  const int player = DataLoginUtils::SyncUserId;
  const bool hasHelped = std::ranges::count(data.ParseAcceptedUsers(), Cat(player)) > 0;
  const bool isDone = hasHelped || data.accepted_number >= wanted;
  objDone->SetActive(isDone);
  // A request that expired unfulfilled shows neither the button nor the done mark.
  if (btnHelp) btnHelp->SetActive(!isDone && data.user_id != player && !IsExpiredMsg());
}

void ItemMsgHeart::UpdateUi() {
  ShowRequest(*txtnumHeart, 3);
  if (btnGo) btnGo->SetActive(data.accepted_number != numberAccept);
}

void ItemMsgHeart::Help() {
  Click();
  GameSocketManager::Instance->AcceptRequestHeart(data.request_id);
}

void ItemMsgHeart::Go() { ChatController::instance->ChangeTabMail(); }

void ItemMsgBoost::UpdateUi() {
  ShowRequest(*txtnumboost, 1);
  const std::string sprite = Cat("UI2020/ShopBoost/boost_", data.object_type);
  // A type without a picture gets an empty name, so the picture of the row's previous message is
  // not simply left alone.
  imgBoost->SetSprite(Sprites::Has(sprite) ? sprite : "");
}

void ItemMsgBoost::Help() {
  Click();
  GameSocketManager::Instance->AcceptRequestBoost(data.request_id);
}

// ---- Who comes and goes ----

void ItemMsgJoinTeam::UpdateUi() {
  // Joining and leaving are put into words here from the name; for other types the row shows the
  // message's own text.
  if (data.request_type == MESSAGE_TYPE::MEMBER_JOIN) txtMsg->SetTerm("Social/Joined", {{"", data.fullname}});
  else if (data.request_type == MESSAGE_TYPE::MEMBER_LEFT)
    txtMsg->SetTerm("Social/Left", {{"", data.fullname}});
  else txtMsg->SetText(data.msg);
}

void ItemMsgAcceptTeam::UpdateUi() {
  _request_id = data.user_id;
  txtMsg->SetTerm(str, {{"", data.fullname}});
}

// By the time of the reply this row may show another message.
template <class Request>
void ItemMsgAcceptTeam::Answer() {
  Click();
  if (!RequireInternet()) return;
  Request request;
  request.AddField("user_id_request", _request_id);
  request.AddField("team_id", DataLoginUtils::SyncTeamId);
  ChatController& chat = *ChatController::instance;
  // The request is taken from the list only in the reply, so the row stays until then.
  SocialScreen::Post(chat, request,
                     [&chat, user = _request_id](const APIResultBase&) { chat.RemoveJoinRequest(user); });
}

void ItemMsgAcceptTeam::Yes() { Answer<APITeamRequestAccept>(); }
void ItemMsgAcceptTeam::No() { Answer<APITeamRequestReject>(); }
