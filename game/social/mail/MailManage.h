#pragma once
// The mailbox: the player's mails on the left, the chosen one on the right. Lives from team mates are not
// among them; the team's inbox has those.
#include "game/social/mail/EmailDetail.h"
#include "game/ui/popups/PopupBase.h"

class EmailItem : public Component {
 public:
  EmailData emailData;
  Ref<Button> btnChoose;
  Ref<Text> txtSender, txtMsg, txtTime;
  Ref<Image> imgEmail, imgBG;
  std::string emailNormal, emailImportant, emailGift, emailForset, spriteBGSelect, spriteBGDis;
  Ref<Object> objArrow, objClaimed;
  FIELDS(EmailItem, btnChoose, txtSender, txtMsg, txtTime, imgEmail, imgBG, emailNormal, emailImportant,
         emailGift, emailForset, spriteBGSelect, spriteBGDis, objArrow, objClaimed, Select)

  void UpdateUI();
  void Select();
  void DeSelect() { ShowSelected(false); }
  void ReadMail();                 // tells the server
  std::string timeExpire() const;  // what is left, by the server's clock
  const std::string& GetEmailSprite(EMAIL_TYPE type) const;

 private:
  void ShowSelected(bool selected);
};

class MailManage : public PopupBase {
 public:
  static inline Ref<MailManage> instance;

  Ref<EmailDetail> mailDetail;
  Ref<EmailItem> ItemMail;  // a row,
  Ref<Object> target;       // and where the rows stand
  Ref<Object> imgBlack, ParentTablet;
  std::vector<Ref<EmailItem>> lstEmailItem;
  FIELDS(MailManage, mailDetail, ItemMail, target, imgBlack, ParentTablet, lstEmailItem, OnClickCloseButton)

  void RefreshData();  // from GameSetting::datas
  void ClearListMail();
  void MarkClaimed(int id);
  void OnClickCloseButton();

  NamePopups GetNamePopup() const override { return NamePopups::UIMailbox; }
  void Hide() override;
  void OnEnabled() override;
};
