#pragma once
// A box of coins for upgrading a restaurant. It pays each time that it is shown and claimed.
#include "engine/controls/Button.h"
#include "engine/controls/Skeleton.h"

class UIRewardHandle : public Component {
 public:
  int reward = 0;  // coins
  int idtype = 0;
  Ref<Text> txtNumCoinIAP;
  Ref<Object> PopupRewardIAP;                    // the box, which grows in
  Ref<Object> groupReward, groupCoin, groupGem;  // what rises from it
  Ref<Skeleton> box;
  Ref<Button> btnOK;
  FIELDS(UIRewardHandle, reward, idtype, txtNumCoinIAP, PopupRewardIAP, groupReward, groupCoin, groupGem, box,
         btnOK, OnRewardUpgrade, OnRewardUpgradeBBQ, OnRewardUpgradeSeafood, OnRewardUpgradeSteakHouse,
         OnRewardProgress, onShowReward, OnClickClaimButton)

  void OnRewardUpgrade(int type);
  void OnRewardUpgradeBBQ(int type) { OnRewardUpgrade(type); }
  void OnRewardUpgradeSeafood(int type) { OnRewardUpgrade(type); }
  void OnRewardUpgradeSteakHouse(int type) { OnRewardUpgrade(type); }
  void OnRewardProgress(int rewardType);
  void onShowReward();
  void OnClickClaimButton();

  void OnStarted() override { OnSettingButtons(); }

 private:
  void OnSettingButtons();
  Sequence OnShowRewardEffect();
  Sequence ShowStep2();
  static void AddCoinsGem(int coins, int gems);
};
