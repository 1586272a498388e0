/*
 * Carries a claim from the button to the granted gift. Send files an errand holding the mail as
 * JSON, and both handlers rebuild the mail from it, so neither needs a screen that is still open.
 * Take grants the gift and notes a receipt if the server agreed; Show then tells whichever screen
 * is open, the mailbox before the team's inbox. A refusal brings a message and a fresh look at the
 * mails.
 */
#include "game/social/mail/MailClaim.h"

#include "game/core/GameSetting.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIServerManager.h"
#include "game/net/Errands.h"
#include "game/social/chat/SocialMail.h"
#include "game/social/mail/EmailDetail.h"
#include "game/ui/labels/TipText.h"
#include "game/ui/rewards/RewardFlight.h"

namespace {
// LivesOnTheirWay compares this text character by character with the gift of an open claim, so
// SendLife must send exactly the same.
constexpr auto life = R"([{"type":13,"quantity":1}])";
constexpr float flightSeconds = 0.8f;

EmailData MailOf(const Errand& errand) {
  EmailData mail;
  FromJson(errand.about, mail);
  return mail;
}

void Take(const Errand& errand, const APIResultBase& answer) {
  if (!answer.IsSucessRequest()) return;
  MailGift gift(MailOf(errand));
  gift.Grant();
  // Grant has set these keys to a total, which is no gain, so the receipt leaves them out. They go
  // only after Grant, which still needs them.
  if (gift.hasWorlds) std::erase_if(gift.rewards, [](auto& each) { return each.type == REWARD_TYPE::keys; });
  Receipts::Note("mail-" + errand.subject,
                 {.goods = gift.rewards, .progress = gift.progress, .isGift = true});
}

// It has expired, or another device has claimed it. Elsewhere than on a map nobody waits for it.
void ShowRefused() {
  constexpr auto gone = "Mail/Gone";
  if (!UIMapHandle::Instance) return;
  if (EmailDetail::Instance) {
    EmailDetail::Instance->Refuse(gone);
  } else if (SocialMail::Instance) {
    SocialMail::Instance->Refuse(gone);
  } else {
    // With neither list open, only the number on the map needs asking for again.
    TipText::Create(nullptr, TipDirection::Up, gone);
    return UIMapHandle::Instance->CheckEmail();
  }
  UIMapHandle::Instance->GetListMail();
}

void Show(const Errand& errand, const APIResultBase& answer) {
  if (!answer.IsSucessRequest()) return ShowRefused();
  const EmailData mail = MailOf(errand);
  const MailGift gift(mail);
  // A list drawn before the next answer would otherwise offer the mail again.
  std::erase_if(GameSetting::datas, [&](const EmailData& each) { return each.id == mail.id; });
  if (TopBarMap::Instance) TopBarMap::Instance->UpdateKey(), TopBarMap::Instance->UpdateCard();
  if (EmailDetail::Instance) {
    EmailDetail::Instance->ShowClaimed(mail.id);
  } else if (SocialMail::Instance) {
    SocialMail::Instance->ShowClaimed(mail.id);
  } else {
    for (const Reward& reward : gift.rewards) RewardFlight::Count(reward.type);
  }
  if (UIMapHandle::Instance) UIMapHandle::Instance->CheckEmail();
  if (!gift.hasWorlds) return;
  // The last world with progress is shown: progress in worlds 1 and 2 leads to 2. Without progress
  // the current map is loaded anew.
  const int world = gift.progress.empty() ? GameSetting::IDWorldMap : gift.progress.back().world;
  APIServerManager& manager = *APIServerManager::Instance;
  // A second claim within the 0.8 seconds replaces the waiting reload, so the map loads once,
  // after the later one.
  manager.StopTimer("ReloadMap");
  manager.After("ReloadMap", flightSeconds, [&manager, world] { manager.ReloadMap(world); });
}

const bool added = Errands::Add<APIUserClaimGift>("email_id", Take, Show);
}  // namespace

void MailClaim::Send(const EmailData& mail) {
  // The gift is read from these fields alone, so the rest of the mail stays out of the errand.
  const EmailData needed{.id = mail.id, .email_type = mail.email_type, .gift = mail.gift};
  Errands::Send<APIUserClaimGift>(Cat(mail.id), ToJson(needed));
}

void MailClaim::SendLife(int mail) { Send({.id = mail, .email_type = EMAIL_TYPE::GIFT, .gift = life}); }

int MailClaim::LivesOnTheirWay(int but) {
  // With open claims for single lives from mails 7 and 8, asking without 7 gives 1.
  return int(std::ranges::count_if(Errands::Open<APIUserClaimGift>(), [but](const Errand& errand) {
    const EmailData mail = MailOf(errand);
    return mail.gift == life && mail.id != but;
  }));
}
