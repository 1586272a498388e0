/*
 * Shows one mail and starts its claim. ShowMailDetail copies the mail into mail_, and the later
 * steps read it from there: the time left, the checks before a claim, and the test in ShowClaimed
 * whether the claimed mail is still on view. ClaimGift grants nothing itself; it hands the mail to
 * MailClaim, which comes back with ShowClaimed or Refuse once the server has answered. ShowNoMail
 * empties mail_ and hides the parts of a mail.
 */
#include "game/social/mail/EmailDetail.h"

#include "game/core/GameConstan.h"
#include "game/core/TimeUtils.h"
#include "game/social/mail/MailClaim.h"
#include "game/social/mail/MailManage.h"
#include "game/social/mail/MailWords.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/UIUtils.h"
#include "game/ui/labels/TipText.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(EmailDetail, Component);

namespace {
constexpr float bodyHeight = 186, fullBodyHeight = 346;  // above a gift, and without one
}  // namespace

void EmailDetail::OnEnabled() {
  Instance = this;
  lstIDMailClaim.clear();
}

void EmailDetail::OnDisabled() {
  Instance = nullptr;
  ShowCounters(false);
}

void EmailDetail::ShowCounters(bool shown) {
  // Acts only on a change, so each Open is matched by one Close. Going from one claimable mail to
  // another leaves the bar as it is.
  if (std::exchange(hasCounters_, shown) == shown) return;
  if (shown) MiniTopbar::Open(true, true, true, true);
  else MiniTopbar::Close(false);
}

void EmailDetail::ShowNoMail(bool empty, int count) {
  Log(Cat("numMail ", count));
  mail_ = {};
  txtNoMail->SetTerm(empty ? "Social/no_massage" : "you_have_mail", {{"", Cat(count)}});
  txtNoMail->object().SetActive(true);
  txtExpireTime->SetText("");
  for (Object* part : {&btnClaim->object(), objClaimed.Get(), objGroupgift.Get(), &scroll->object()})
    part->SetActive(false);
  ShowCounters(false);
}

void EmailDetail::ShowMailDetail(const EmailData& mail, const std::string& timeLeft) {
  mail_ = mail;
  const MailGift gift(mail);
  // The row keeps its copy of a mail after the claim, so the list of ids tells that it is done. A
  // mail that brings only progress is open too, though it has no cells.
  const bool isClaimed = std::ranges::count(lstIDMailClaim, mail.id), isOpen = !gift.IsEmpty() && !isClaimed;
  txtNoMail->object().SetActive(false);
  // It reads mail_, which must be set by then.
  ShowTimeLeft(timeLeft);
  txtContent->SetText(Writing::WithoutMarks(MailWords::Say(mail.content)));
  scroll->object().SetActive(true);
  scroll->ScrollTo(1, 0.2f);
  // The height depends on the cells, not on IsEmpty: a mail with progress alone gets the full
  // height.
  scroll->object().SetSize({scroll->object().Size().x, gift.rewards.empty() ? fullBodyHeight : bodyHeight});
  ShowCells(gift);
  btnClaim->object().SetActive(isOpen);
  objClaimed->SetActive(isClaimed);
  ShowCounters(isOpen);
}

void EmailDetail::ShowTimeLeft(const std::string& timeLeft) {
  txtExpireTime->SetText(mail_.expire_time.empty() ? "" : Words::Get("email_expire_after") + timeLeft);
}

void EmailDetail::ShowCells(const MailGift& gift) {
  objGroupgift->SetActive(!gift.rewards.empty());
  UIUtils::Destroy(Parent.Get());
  ObjGift.clear();
  for (const auto& reward : gift.rewards) {
    auto& cell = Prefab->object().Copy(Parent.Get()).Need<ItemRewardIAP2020>();
    cell.object().SetActive(true);
    cell.SetReward(reward.type, reward.amount);
    if (reward.type == REWARD_TYPE::Coins) {
      cell.Icon->SetSprite(reward.world == 1 ? "Ui_topbarmap_coin" : "Ui_topbarmap_coin2");
      cell.SetRangeLight();
    }
    ObjGift.push_back(cell);
  }
  scrollReward->ScrollTo(1, 0.2f);
}

// ---- Claiming ----

bool EmailDetail::CheckFullHeart() const {
  const MailGift gift(mail_);
  return gift.progress.empty() && gift.rewards.size() == 1 && gift.rewards[0].type == REWARD_TYPE::Heart &&
         GameConstan::GetHeart() >= GameConstan::maxHeart;
}

bool EmailDetail::CheckExpireMail() const {
  // A mail without an expiry never expires, so the empty text is ruled out before it is parsed.
  // The very moment of expiry already counts as too late.
  return !mail_.expire_time.empty() && mail_.TryParseExpireTime() <= TimeUtils::GetStableServerTime();
}

void EmailDetail::ClaimGift() {
  Click();
  if (!RequireInternet()) return;
  if (const char* term = CheckFullHeart()    ? "your_heart_is_full"
                         : CheckExpireMail() ? "expire_claim_mail"
                                             : nullptr)
    return Refuse(term);

  MailClaim::Send(mail_);
}

void EmailDetail::Refuse(const char* term) {
  TipText::Create(objTip.Get(), TipDirection::Up, term, {}, {}, {}, -1, -1, 120);
}

void EmailDetail::ShowClaimed(int id) {
  // The id is noted whichever mail is on view, so coming back to this one shows it as claimed.
  lstIDMailClaim.push_back(id);
  MailManage::instance->MarkClaimed(id);
  // Another mail was chosen while the claim was under way; its cells must not fly, so the counters
  // just count up.
  if (id != mail_.id) return Counters::CountUp();
  btnClaim->object().SetActive(false);
  objClaimed->SetActive(true);
  for (const Ref<ItemRewardIAP2020>& cell : ObjGift) {
    cell->RunEffectBG(false);
    // If no flight starts from the cell, its counter is brought up to date directly.
    if (!RewardFlight::Send(*cell, object())) RewardFlight::Count(cell->Type);
  }
}
