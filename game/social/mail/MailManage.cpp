/*
 * Fetches the mails and shows them as a number on the map and as rows in the mailbox. Both
 * CheckEmail and GetListMail end in FetchMails, whose answer replaces GameSetting::datas, updates
 * the number and, if a list is waiting, refreshes the open lists. The mailbox makes a row of each
 * mail that HasRow accepts, and choosing a row hands its mail to EmailDetail. Closing the mailbox
 * over a map asks for the number again.
 */
#include "game/social/mail/MailManage.h"

#include "game/core/TimeUtils.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIServerManager.h"
#include "game/social/chat/SocialMail.h"
#include "game/social/mail/MailWords.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/Offline.h"
#include "game/ui/UIUtils.h"
#include "game/ui/labels/Countdown.h"

COMPONENT(EmailItem, Component);
COMPONENT(MailManage, PopupBase);

namespace {
int CountMails() { return int(std::ranges::count(GameSetting::datas, false, &EmailData::IsFromTeamMate)); }

// Gifts need content and must not come from a team mate. The other kinds pass by their place in
// EMAIL_TYPE, from NORMAL to FORCESET_NO_CONFIRM.
bool HasRow(const EmailData& mail) {
  if (mail.email_type == EMAIL_TYPE::GIFT) return !mail.gift.empty() && !mail.IsFromTeamMate();
  return mail.email_type >= EMAIL_TYPE::NORMAL && mail.email_type <= EMAIL_TYPE::FORCESET_NO_CONFIRM;
}

void ShowLists() {
  GameSetting::RemoveLoadAds();
  if (MailManage::instance) MailManage::instance->RefreshData();
  if (UISocialHandle::instance) UISocialHandle::instance->EndLoading();
  if (SocialMail::Instance) SocialMail::Instance->RefreshData();
}

bool isListDue = false;  // a list waits for its mails, not only the badge for their number

void TellNoAnswer() {
  constexpr auto words = "Social/UNEXPECTED_ERROR_MSG";
  // The flag is left set, so the next good answer still fills the list, even if only the number
  // was asked for.
  if (!isListDue) return;
  // Rows that are already shown are worth more than an error, so they stay.
  if (MailManage::instance && MailManage::instance->lstEmailItem.empty()) {
    GameSetting::RemoveLoadAds();
    MailManage::instance->mailDetail->txtNoMail->SetTerm(words);
  } else if (SocialMail::Instance) {
    UISocialHandle::instance->EndLoading();
    SocialMail::Instance->ShowEmpty(words);
  }
}

// What was claimed since may stand in an older answer, so only the newest question counts. It answers those
// before it, too.
void FetchMails(bool isForList) {
  static int newest = 0;
  if (!APIServerManager::Instance) return;
  // A later question for the number must not cancel a waiting list. If GetListMail asks question 1
  // and CheckEmail question 2, answer 1 is dropped and answer 2 fills the list, because the flag
  // is still set.
  isListDue |= isForList;
  const int question = ++newest;
  APIServerManager::Instance->SendPostAPI(
      APIGetListEmail(),
      [question](const APIGetListEmailResult& result) {
        if (question != newest) return;
        if (!result.IsSucessRequest()) return TellNoAnswer();
        GameSetting::datas = result.datas;
        UIMapHandle::ShowNumMail(CountMails());
        // The flag is cleared before the lists are drawn, so later answers for the number alone do
        // not rebuild them.
        if (std::exchange(isListDue, false)) ShowLists();
      },
      [question](long, std::string_view) {
        Log("fail");
        if (question == newest) TellNoAnswer();
      });
}
}  // namespace

// ---- The map ----

void UIMapHandle::CheckEmail() { FetchMails(false); }

void UIMapHandle::ShowNumMail(int num) {
  EventDispatcher::instance.Dispatch(EventName::ChangeActiveObjectnumMail, num > 0);
  // At 0 the text keeps its old number, since the badge has just been switched off.
  if (num > 0) EventDispatcher::instance.Dispatch(EventName::ChangeTextNumMail, Cat(num));
}

void UIMapHandle::GetListMail() {
  // Emptied before asking, so nothing drawn meanwhile shows the old mails.
  GameSetting::datas.clear();
  FetchMails(true);
}

void UIMapHandle::SetNotiInbox(bool isActive) {
  EventDispatcher::instance.Dispatch(EventName::ChangeActiveImgNoticeLoggined, isActive);
}

// ---- The mailbox ----

void MailManage::OnEnabled() {
  if (!instance) instance = this;
  GameSetting::setAlphaBlack(*imgBlack, 1);
  MapBars::Hide();
  ClearListMail();
  // The sign for loading goes once a list arrives or TellNoAnswer finds the mailbox empty.
  GameSetting::InitLoadAds(5);
}

void MailManage::ClearListMail() {
  UIUtils::Destroy(target.Get());
  // Select and MarkClaimed walk this list, so it must be emptied together with the rows.
  lstEmailItem.clear();
}

void MailManage::RefreshData() {
  ClearListMail();
  for (const EmailData& mail : GameSetting::datas) {
    if (!HasRow(mail)) continue;
    auto& row = ItemMail->object().Copy(target.Get()).Need<EmailItem>();
    row.emailData = mail;
    row.UpdateUI();
    row.object().SetActive(true);
    lstEmailItem.push_back(row);
  }
  // New rows start with none chosen, so the right side falls back to the number of mails.
  mailDetail->ShowNoMail(CountMails() == 0, CountMails());
}

void MailManage::MarkClaimed(int id) {
  for (const Ref<EmailItem>& row : lstEmailItem)
    if (row->emailData.id == id) row->objClaimed->SetActive(true);
}

void MailManage::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Hide();
}

void MailManage::Hide() {
  PopupBase::Hide();
  // Without a map there are no bars to bring back and no number to update.
  if (!UIMapHandle::Instance) return;
  MapBars::Show();
  UIMapHandle::Instance->CheckEmail();
}

// ---- A row ----

void EmailItem::UpdateUI() {
  txtSender->SetText(Writing::WithoutMarks(MailWords::Say(emailData.sent_by)));
  txtMsg->SetText(Writing::WithoutMarks(MailWords::Say(emailData.title)));
  txtTime->SetText(Writing::WithoutMarks(emailData.time_send));
  imgEmail->SetSprite(GetEmailSprite(emailData.email_type));
}

// Kinds without a picture of their own, such as FORCESET_NO_CONFIRM, get the normal one. The
// reference points into this row and is good only as long as the row is.
const std::string& EmailItem::GetEmailSprite(EMAIL_TYPE type) const {
  using enum EMAIL_TYPE;
  return type == GIFT        ? emailGift
         : type == IMPORTANT ? emailImportant
         : type == FORCESET  ? emailForset
                             : emailNormal;
}

void EmailItem::ShowSelected(bool selected) {
  imgBG->SetSprite(selected ? spriteBGSelect : spriteBGDis);
  objArrow->SetActive(selected);
  btnChoose->SetEnabled(!selected);
  // Choosing and leaving a row both pass here, so the countdown of a row ends when another is
  // chosen. Select must therefore start its timer after ShowSelected.
  StopTimer("TimeLeft");
}

void EmailItem::Select() {
  Click();
  // All rows are deselected, this one included, so nobody has to remember which was chosen before.
  for (const Ref<EmailItem>& row : MailManage::instance->lstEmailItem) row->DeSelect();
  ShowSelected(true);
  if (EmailDetail::Instance) EmailDetail::Instance->ShowMailDetail(emailData, timeExpire());
  Every("TimeLeft", 1, 1, [this] { EmailDetail::Instance->ShowTimeLeft(timeExpire()); });
  ReadMail();
}

void EmailItem::ReadMail() {
  if (!RequireInternet()) return;
  APIEmailRead request;
  request.AddField("email_id", emailData.id);
  APIServerManager::Instance->SendPostAPI(
      request,
      [id = emailData.id](const APIResultBase& result) {
        if (result.IsSucessRequest()) Log(Cat("mail ", id, " is read"));
      },
      [](long, std::string_view) { Log("fail"); });
}

std::string EmailItem::timeExpire() const {
  // The same clock decides in EmailDetail::CheckExpireMail, so the time shown and the refusal
  // agree even if the device's clock is off.
  return Countdown::Text(emailData.TryParseExpireTime() - TimeUtils::GetStableServerTime());
}
