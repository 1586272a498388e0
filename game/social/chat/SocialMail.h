#pragma once
// The inbox beside the chat: those of the player's mails that bring nothing but a life.
#include "game/social/EmailData.h"
#include "game/ui/rewards/ItemRewardPopup.h"

class SocialItemMail : public Component {
 public:
  int idMail = 0;
  Ref<Text> txtName, txtContent;
  Ref<Object> IconMail;
  Ref<ItemRewardIAP2020> Prefab;  // of what flies from there
  FIELDS(SocialItemMail, idMail, txtName, txtContent, IconMail, Prefab, ClaimMail)

  void ClaimMail();
  void EffectReward();
};

class SocialMail : public Component {
 public:
  static inline Ref<SocialMail> Instance;  // while it is shown

  Ref<Object> itemMail, _parent;
  Ref<Object> objEmpty;
  FIELDS(SocialMail, itemMail, _parent, objEmpty)

  void RefreshData();  // from GameSetting::datas
  void InitItemMail(const EmailData& mailDta);
  void ShowEmpty(const char* term);  // with the reason
  void ShowClaimed(int mail);
  void Refuse(const char* term);  // says why

  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }
};
