// What the player sends to the team, and the pauses in between.
#include "game/core/GameUtils.h"
#include "game/core/TimeUtils.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/social/GameSocketManager.h"
#include "game/social/SocialDataManager.h"
#include "game/social/SocialScreen.h"
#include "game/social/chat/ChatController.h"
#include "game/social/chat/WordFilterManager.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/labels/Countdown.h"

namespace {
constexpr size_t tooLong = 300;  // see SocialScreen::Length
// Shorter than a second, so that a step that comes a little late does not skip a number on the
// label.
constexpr double tick = 0.9;     // real seconds between the steps of a countdown

// Negative once the time has passed. It goes by the server's clock, as the times it is given do.
double SecondsUntil(DateTime time) { return time - TimeUtils::GetStableServerTime(); }

// The button is switched off, not dimmed, since its label counts down.
void SetUsable(Button& button, bool usable, const std::string& sprite, TYPE_TEXT style) {
  button.SetEnabled(usable);
  SocialScreen::Paint(button.object(), sprite, style);
}
}  // namespace

// ---- Writing ----

void ChatController::OnClickBtnSticker() {
  Click();
  objSticker->SetActive(true);
}

void ChatController::OnClickBtnChat() {
  // Return in the field leads here too, through `onDoneAction`, so switching the button off would
  // not be enough to keep the pause.
  if (InTimeBlockChat()) return;
  Click();
  if (RequireInternet()) OnKeyBoardSubmit(inputChat->text);
}

// What is not sent stays in the field, or comes back to it.
void ChatController::OnKeyBoardSubmit(const std::string& msg) {
  ResetCheckFilterWord();
  // The whole text is filtered here once more, since the look while typing leaves out a last word
  // that has no space after it.
  const std::string text = WordFilterManager::Replace(Trim(msg));
  Object& field = inputChat->object();
  if (text.empty()) return SocialScreen::Tip(field, "Social/TipText_Chat_Msg_Input");
  // The longest text that goes out has 299 units; 150 emoji of two units each are already too
  // many.
  if (SocialScreen::Length(text) >= tooLong) return SocialScreen::Tip(field, "Social/TipText_Chat_Msg_Long");
  // This has to be known before sending, because the field is emptied right after it.
  if (!GameSocketManager::Instance->IsOpen() || !SocialDataManager::Instance->IsJoinTeam())
    return SocialScreen::Tip(field, "Social/UNEXPECTED_ERROR_MSG");
  GameSocketManager::Instance->SendChatMsg(text);
  TrackEventChat();
  inputChat->SetText("");
  // Kept until the server sends the words back, when OnNewMsgRecieveEvent clears them, or until
  // GiveWordsBack takes them.
  onTheirWay_ = text;
}

void ChatController::GiveWordsBack() {
  const std::string words = std::exchange(onTheirWay_, {});
  // Whatever the player has typed since then is not overwritten.
  if (inputChat->text.empty()) inputChat->SetText(words);
  if (IsOn()) SocialScreen::Tip(inputChat->object(), "Social/UNEXPECTED_ERROR_MSG");
  SocialScreen::LoadTeam();  // the player may have left it elsewhere
}

void ChatController::TrackEventChat() const { MyFirebaseTracking::TeamChat(team_); }

// Only whole words, so that none is taken for what it begins with.
void ChatController::FilterWhileTyping() {
  if (!inputChat->HasFocus()) return ResetCheckFilterWord();
  elapsedFilterTime += Clock::Delta();
  // The time goes on adding up until a space comes: after 2 seconds "hel" is still left alone, and
  // "hello " is looked at in that very frame.
  if (elapsedFilterTime < FILTER_WORD_TIME_INTERVAL || !inputChat->text.ends_with(' ')) return;
  ResetCheckFilterWord();
  if (const std::string text = WordFilterManager::Replace(inputChat->text); text != inputChat->text)
    inputChat->SetText(text);
}

bool ChatController::InTimeBlockChat() const { return SecondsUntil(timeBlockSpamer) > 0; }

void ChatController::NeedBlockChatCheck() {
  // A countdown that still runs would write to the same label, so it ends first. With no pause
  // left, the new one only enables the button.
  Stop(blocking_);
  blocking_ = Run(OnBlockChat());
}

Sequence ChatController::OnBlockChat() {
  while (InTimeBlockChat()) {
    SetUsable(*btnChat, false, spriteBtnGrey, TYPE_TEXT::ButtonGrey);
    // A pause of 4 seconds shows 3 at first, then with 3.1, 2.2, 1.3 and 0.4 seconds left it shows
    // 3, 2, 1 and 0.
    const int seconds = int(std::ceil(SecondsUntil(timeBlockSpamer))) - 1;
    txtChat->SetTerm("Social/CHAT_TIME", {{"TIME", Cat(seconds)}});
    // The last wait is cut to what is left, here 0.4 seconds, so that the button comes back on
    // time.
    co_await RealSeconds(std::min(tick, SecondsUntil(timeBlockSpamer)));
  }
  OnEnableChat();
}

void ChatController::OnEnableChat() {
  SetUsable(*btnChat, true, spriteBtnBlue, TYPE_TEXT::ButtonBlue);
  txtChat->SetTerm("Social/CHAT_BTN");
}

// ---- Asking for help ----

void ChatController::OnClickBtnAskHeart() {
  Click();
  if (!RequireInternet()) return;
  // The button stays as it is here; only CheckBtnAskHeart switches it, by the times the server has
  // named.
  GameSocketManager::Instance->SendRequestHearts();
  TrackEventAskHeart();
}

void ChatController::TrackEventAskHeart() const { MyFirebaseTracking::TeamAskHeart(team_); }

void ChatController::OnClickBtnAskBoost() {
  Click();
  UISocialHandle::instance->OpenUIAskBoosts();
}

void ChatController::OnGetRequestTimeEvent(DateTime, DateTime heartRequest, DateTime now) {
  heartRequestTime = heartRequest;
  serverTime = now;
  CheckBtnAskHeart();
}

void ChatController::CheckBtnAskHeart() {
  Stop(cooling_);
  // Before the first answer both times are equal, which leaves the button on. When Init calls
  // this, `serverTime` may be old; DisBtnAskHeart measures by the running clock, so a wait that is
  // over ends at once.
  if (heartRequestTime > serverTime) cooling_ = Run(DisBtnAskHeart());
  else EnableBtnAskHeart();
}

Sequence ChatController::DisBtnAskHeart() {
  // It stops with less than a second to go: at 1.5 seconds the label is written once more, and at
  // 0.6 the button is back.
  while (SecondsUntil(heartRequestTime) >= 1) {
    SetUsable(*btnAskHeart, false, spriteBtnGrey, TYPE_TEXT::ButtonGrey);
    txtAskHeart->SetTerm("Social/ASK_HEART_TIME",
                         {{"TIME", Countdown::Short(SecondsUntil(heartRequestTime))}});
    co_await RealSeconds(tick);
  }
  EnableBtnAskHeart();
}

void ChatController::EnableBtnAskHeart() {
  SetUsable(*btnAskHeart, true, spriteBtnGreen, TYPE_TEXT::ButtonGreen);
  txtAskHeart->SetTerm("Social/ASK_HEART");
}
