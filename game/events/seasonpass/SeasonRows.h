#pragma once
// The rows of the season pass: one for each level, with a premium and a free reward, and the last gift.

#include "engine/controls/Button.h"
#include "engine/controls/Particles.h"
#include "engine/controls/Skeleton.h"
#include "game/ui/rewards/ItemRewardPopup.h"

// What both kinds share: a premium reward behind a lock, and how rewards are claimed.
class SeasonRow : public Component {
 public:
  int ID = 0;          // the level of the pass
  int TypeBundle = 0;  // 1 to 3: the chest in which several rewards come
  Ref<Skeleton> animLockBuy;
  Ref<Object> imgtickBuyClaimed;
  Ref<Object> activate;  // in place of the button that claims, while the pass is not bought
  FIELDS(SeasonRow, ID, TypeBundle, animLockBuy, imgtickBuyClaimed, activate)

  static bool IsBought();

 protected:
  enum class Bubble { NeedsPass = 1, Claimed, NotReached };
  std::vector<::Reward> Rewards;  // what the last claim has given

  bool IsClaimed(bool isPurchase) const;
  void Claim(const std::vector<::Reward>& rewards, bool isPurchase);
  void CreateRewardUI() const;     // shows Rewards in the popup,
  void CreateRewardUIBox() const;  // or in the chest
  void InitTextBox(Bubble id, Object& parent, float height) const;
  void OfferPremium(Button& claim, bool isDue);
  Sequence OpenLock();

 private:
  void Reward(REWARD_TYPE type, int number);
};

class SeasonPassItem : public SeasonRow {
 public:
  bool specialReward = false;  // its premium reward is announced in the popup's head
  bool isCanClaimFree = false, isCanClaimBuy = false;
  Ref<Text> txtLevel;
  Ref<Image> imgIconLevel;
  std::vector<std::string> sprIconLevel;  // not reached, reached

  // The barrier behind the player's level: a lock between two lines, which it draws in.
  Ref<Object> LockLevel, obLineTop, oblineBot, EffectLineTop, EffectLineBot;
  Ref<Image> obIconLock;
  Ref<Particles> EffectIconLock;
  std::vector<std::string> sprIconLock;  // closed, open

  Ref<ItemRewardIAP2020> imgRewardBuy, imgRewardFree;
  Ref<Button> btnItemBuy, btnItemFree, btnClaimBuy, btnClaimFree;
  Ref<Image> imgFrameBuy, imgFrameFree;
  Ref<Object> imgtickFreeClaimed;
  std::vector<std::string> sprFrameItem, sprBundle;  // from 26, and from 1
  FIELDS(SeasonPassItem, specialReward, isCanClaimFree, isCanClaimBuy, txtLevel, imgIconLevel, sprIconLevel,
         LockLevel, obLineTop, oblineBot, EffectLineTop, EffectLineBot, obIconLock, EffectIconLock,
         sprIconLock, imgRewardBuy, imgRewardFree, btnItemBuy, btnItemFree, btnClaimBuy, btnClaimFree,
         imgFrameBuy, imgFrameFree, imgtickFreeClaimed, sprFrameItem, sprBundle, ClickbtnClaimFree,
         ClickbtnClaimBuy, ClickbtnItemFree, ClickbtnItemBuy)

  void ClickbtnClaimFree() { ClickbtnItemFree(); }
  void ClickbtnClaimBuy() { ClickbtnItemBuy(); }
  void ClickbtnItemFree();
  void ClickbtnItemBuy();

  void UpdateUI();  // its level and the barrier
  void UpdateUIRewardBuy();
  void UpdateUIRewardFree();
  void PlayAnimUnLockBuy() { Run(UnlockBuy()); }
  Sequence AnimunLock();  // the barrier opens and goes,
  Sequence AnimLock();    // or comes

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::vector<::Reward> DicRewardBuy, DicRewardFree;

  bool IsReached() const;
  void ShowRewards(ItemRewardIAP2020& cell, const std::vector<::Reward>& rewards) const;
  void ReadReward(const std::vector<::Reward>& rewards, bool isPurchase);
  void SetIconUnlock() { obIconLock->SetSprite(sprIconLock.at(1)); }
  void ResetIconLock() { obIconLock->SetSprite(sprIconLock.at(0)); }
  void MoveLines(float by);
  Sequence UnlockBuy();
};

class LastGiftSSP : public SeasonRow {
 public:
  int Point = 0;
  Ref<Button> btnBuy;  // claims
  Ref<Image> imgIconReward;
  std::vector<std::string> sprBundle;
  FIELDS(LastGiftSSP, Point, btnBuy, imgIconReward, sprBundle, ClickbtnClaim, ClickbtnItemBuy)

  void ClickbtnClaim();
  void ClickbtnItemBuy();
  void UpdateUI();
  void AnimPurchase() { Run(AnimUnlockWhenbuy()); }

  void OnCreated() override;
  void OnEnabled() override { UpdateUI(); }

 private:
  void ReadReward();
  Sequence AnimUnlockWhenbuy();
};
