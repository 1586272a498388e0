#pragma once
// Rewards for the first purchase, in three stages that the save tells: buy anything, mail us a code, claim.
#include "game/shop/Offer.h"
#include "game/ui/rewards/ItemRewardPopup.h"

// One of the rewards.
class ItemFirstPurchase : public Component {
 public:
  REWARD_TYPE Type_Reward = REWARD_TYPE::HeartIntiny;
  int Quantity = 0;
  std::string sprImgHear1h;  // an hour of unlimited lives
  Ref<ItemRewardIAP2020> ItemReward;
  float radius = -1, duration = 0.35f;  // of its flight
  FIELDS(ItemFirstPurchase, Type_Reward, Quantity, sprImgHear1h, ItemReward, radius, duration)

  void SetdataReward(REWARD_TYPE type, int value);
  void UpdateUI();
  void FlyItem();  // then its popup closes

 private:
  Vec2 GetPosEnd(REWARD_TYPE type) const;
  Sequence DelayDestroyCloneFly();
};

class FirstPurchaseController : public Offer {
 public:
  static inline Ref<FirstPurchaseController> Instance;

  Ref<Button> btnGo, btnClose;
  Ref<ItemFirstPurchase> ItemFPEPrefab;
  Ref<Text> txtTitle, txtContent1, txtGo;
  Ref<Object> ParentGem;                  // the place of the first reward, which the words tell
  std::vector<Ref<Object>> ParentReward;  // and of the others
  Ref<Object> Main, MainPopup;            // all that is seen, and its board with a GroupAlpha
  Ref<Object> imgArrow;
  std::vector<Ref<Object>> GroupHide;  // goes at once when it closes
  int PriorityP = 4;
  FIELDS(FirstPurchaseController, btnGo, btnClose, ItemFPEPrefab, txtTitle, txtContent1, txtGo, ParentGem,
         ParentReward, Main, MainPopup, imgArrow, GroupHide, PriorityP, stage)

  static bool IsDue();  // for the map to tell of it
  static void Offer();
  static void ShowAgain();  // after the shop
  void Hide() override;

  NamePopups GetNamePopup() const override { return NamePopups::FirstPurchaseController; }
  int GetPriority() const override { return PriorityP; }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  std::vector<Ref<ItemFirstPurchase>> itemFirstPurchases;
  int stage = 0;       // that is shown, 1 to 3
  bool click = false;  // on Claim
  bool closing_ = false;

  void InitItem();
  void RenCode();
  void UpdateAction_UI();
  void ClickBtnGo();
  Sequence HideFake();
  void ClickbtnConfirm();
  Sequence DelayUpdateUI();
  void ClickbtnClaim();
  void Rewarded(REWARD_TYPE type, int quantity);
  void FlyItem();
  Sequence AnimHidePopup();
};
