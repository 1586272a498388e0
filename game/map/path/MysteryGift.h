#pragma once
// Four boxes after a gate has been opened: one is free, the others open for a video. Then the levels behind
// the gate drop onto the path.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/Particles.h"
#include "engine/controls/Skeleton.h"
#include "game/data/Property.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/ItemRewardPopup.h"

class ItemMysteryGift : public Component {
 public:
  REWARD_TYPE Type_Reward = REWARD_TYPE::Coins;
  int Quantity = 0;
  bool Claimed = false;
  Ref<Skeleton> AnimBoxReward;  // knows wait and open
  Ref<ItemRewardIAP2020> ItemReward;
  Ref<Button> btnClaim;
  Ref<TextStyle> txtClaim;
  Ref<Image> imgVideo;                    // it costs one
  std::vector<std::string> lstSpriteBtn;  // to be opened, and received
  std::vector<Ref<Particles>> lstCanonPaper;
  FIELDS(ItemMysteryGift, Type_Reward, Quantity, Claimed, AnimBoxReward, ItemReward, btnClaim, txtClaim,
         imgVideo, lstSpriteBtn, lstCanonPaper, Claim)

  void SetdataReward(REWARD_TYPE type, int value);
  void UpdateUI();
  void Claim();
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void WatchAds();
  Sequence StepFirstClaim();
};

class MysteryGift : public PopupBase {
 public:
  static inline Ref<MysteryGift> Instance;
  // From the moment it is earned until a box is opened: a game that ends meanwhile shows it again.
  static inline Preference<bool> Owed{"MysteryGiftOwed"};

  Ref<Image> imgBlack;
  Ref<Button> btnClose;
  Ref<Object> ParentItem;
  Ref<ItemMysteryGift> PrefabItem;
  bool FreeClaim = true;   // a box can still be opened for nothing
  bool Rewarding = false;  // a box is being opened
  FIELDS(MysteryGift, imgBlack, btnClose, ParentItem, PrefabItem, FreeClaim, Rewarding)

  NamePopups GetNamePopup() const override { return NamePopups::MysteryGift; }
  void UpdateStatusClaim();  // of all boxes
  void Hide() override;      // opens a box first when none was opened

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  std::vector<Ref<ItemMysteryGift>> lstClones;

  void InitItemMystery();
  Sequence DelayHide();
};
