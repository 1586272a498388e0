/*
 * Lists the mails whose rewards consist of a single entry, a life, and lets the player claim them.
 * RefreshData builds the rows from GameSetting::datas, and ClaimMail hands a mail's id to
 * MailClaim if there is room for the life. ShowClaimed starts the reward's flight from the
 * matching row and then builds the list anew. Rows reach the sheet through Instance, which is set
 * only while it is enabled.
 */
#include "game/social/chat/SocialMail.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/social/SocialScreen.h"
#include "game/social/mail/MailClaim.h"
#include "game/social/mail/MailWords.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/Click.h"
#include "game/ui/UIUtils.h"
#include "game/ui/labels/TipText.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(SocialItemMail, Component);
COMPONENT(SocialMail, Component);

void SocialMail::OnEnabled() {
  Instance = this;
  objEmpty->SetActive(false);
}

void SocialMail::RefreshData() {
  UIUtils::Destroy(_parent.Get());
  for (const EmailData& mail : GameSetting::datas)
    if (const auto rewards = mail.ParseRewards();
        rewards.size() == 1 && rewards[0].type == int(REWARD_TYPE::Heart))
      InitItemMail(mail);
  if (_parent->ChildCount() > 0) objEmpty->SetActive(false);
  else ShowEmpty("Social/InboxEmpty");
}

void SocialMail::ShowEmpty(const char* term) {
  objEmpty->Need<Text>().SetTerm(term);
  objEmpty->SetActive(true);
}

void SocialMail::InitItemMail(const EmailData& mailDta) {
  constexpr std::string_view beforeName = "from ";
  const std::string& content = mailDta.content;
  const size_t from = content.find(beforeName);

  auto& row = SocialScreen::AddRow<SocialItemMail>(*itemMail, *_parent);
  row.idMail = mailDta.id;
  // The sender is what follows the first "from ": "A life from Ann" gives "Ann". Without those
  // words the name stays blank.
  row.txtName->SetText(from == content.npos ? "" : content.substr(from + beforeName.size()));
  row.txtContent->SetText(MailWords::Say(SocialScreen::FirstLetters(content, 26)));
}

void SocialMail::ShowClaimed(int mail) {
  // The flight starts from the row's icon, so it has to begin before RefreshData destroys the
  // rows.
  for (SocialItemMail* row : _parent->AllBelow<SocialItemMail>())
    if (row->idMail == mail) row->EffectReward();
  RefreshData();
}

void SocialMail::Refuse(const char* term) {
  TipText::Create(&object(), TipDirection::Up, term, {}, {}, {}, -1, -1, 60);
}

void SocialItemMail::ClaimMail() {
  // Lives still on their way count as held. With a maximum of 5, a player with 4 and one more
  // under way is refused.
  const int lives = GameConstan::GetHeart() + MailClaim::LivesOnTheirWay(idMail);
  if (lives >= GameConstan::maxHeart || GameSetting::CheckImmortalHeart())
    return SocialMail::Instance->Refuse("your_heart_is_full");
  Click();
  MailClaim::SendLife(idMail);
}

void SocialItemMail::EffectReward() {
  auto& cell = SocialScreen::AddRow<ItemRewardIAP2020>(Prefab->object(), *IconMail);
  cell.SetReward(REWARD_TYPE::Heart, 1);
  // If no flight can be sent, the life is counted here at once.
  if (!RewardFlight::Send(cell, UISocialHandle::instance->object())) RewardFlight::Count(REWARD_TYPE::Heart);
}
