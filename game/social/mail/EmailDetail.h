#pragma once
// The right side of the mailbox: one mail with its gift, which is granted once the server has agreed.
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "game/social/mail/MailGift.h"
#include "game/ui/rewards/ItemRewardPopup.h"

class EmailDetail : public Component {
 public:
  static inline Ref<EmailDetail> Instance;

  Ref<Text> txtExpireTime, txtContent, txtNoMail;
  Ref<Object> objGroupgift;
  Ref<ItemRewardIAP2020> Prefab;  // a cell of the gift,
  Ref<Object> Parent;             // and where the cells stand
  Ref<Button> btnClaim;
  Ref<Object> objClaimed;  // in place of the button
  Ref<Object> objTip;      // a refusal rises to the right of it
  Ref<ScrollView> scroll, scrollReward;
  std::vector<int> lstIDMailClaim;  // claimed since the mailbox was opened
  FIELDS(EmailDetail, txtExpireTime, txtContent, txtNoMail, objGroupgift, Prefab, Parent, btnClaim,
         objClaimed, objTip, scroll, scrollReward, ClaimGift)

  void ShowNoMail(bool empty, int count);
  void ShowMailDetail(const EmailData& mail, const std::string& timeLeft);
  void ShowTimeLeft(const std::string& timeLeft);
  void ClaimGift();
  void Refuse(const char* term);  // says why
  void ShowClaimed(int id);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  EmailData mail_;                              // that is shown; its id is 0 for none
  std::vector<Ref<ItemRewardIAP2020>> ObjGift;  // its cells
  bool hasCounters_ = false;

  bool CheckFullHeart() const;
  bool CheckExpireMail() const;
  void ShowCounters(bool shown);
  void ShowCells(const MailGift& gift);
};
