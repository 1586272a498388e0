#pragma once
// Shows a pack that was bought as a box that opens; Claim sends what it held to the counters. It gives
// nothing itself. Whoever opens it calls setValue and Present.
#include "engine/controls/Skeleton.h"
#include "game/shop/PackLabels.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/CoinGemEffect.h"

ENUM(PACK_IAP, GEMS_PACK1, GEMS_PACK2, GEMS_PACK3, GEMS_PACK4, GEMS_PACK5, GEMS_PACK6, STARTERPACK,
     SPECIAL_OFFER, COMBO_PACK1, COMBO_PACK2, COMBO_PACK3, COMBO_PACK4, STARTERKIT1, STARTERKIT2, STARTERKIT3,
     STARTERKIT4, STARTERKIT5, STARTERKIT6, BUNDLE1, BUNDLE2, BUNDLE3, BUNDLE4, BUNDLE5, BUNDLE6, HELPERPACK,
     COMBO_PACK5, COMBO_PACK6, PIGGYBANK)

class GroupRewardIAP : public PopupBase {
 public:
  static inline Ref<GroupRewardIAP> Instance;

  Ref<Skeleton> box, NewBox;          // closed, and opening
  Ref<Object> groupFull, groupSmall;  // for all that a pack holds, and for gems alone
  Ref<Object> gemsSmall, iCon_Coins, iCon_Gems;
  Ref<Text> txtGemSmall, txtCoins, txtGems;
  Ref<Object> NAMES_12(iCon_Boost);  // the fourth is booster 26
  std::vector<Ref<Text>> lstTxtBoost;
  Ref<Object> ClaimBtn, Effstyle, Congrat;
  Ref<Object> Point1;  // boosters jump by way of it
  Ref<Image> Blen;     // the dark
  float speedEffect = 4, radius = -5.3f;
  PACK_IAP _packType = PACK_IAP::GEMS_PACK1;
  FIELDS(GroupRewardIAP, box, NewBox, groupFull, groupSmall, gemsSmall, iCon_Coins, iCon_Gems, txtGemSmall,
         txtCoins, txtGems, NAMES_12(iCon_Boost), lstTxtBoost, ClaimBtn, Effstyle, Congrat, Point1, Blen,
         speedEffect, radius, _packType, setValue, Present, Claim_IAP)

  void setValue(int Type_Pack);
  void Present(PACK_IAP type) { Run(OnSetValue(type)); }
  void Claim_IAP();

  NamePopups GetNamePopup() const override { return NamePopups::GroupRewardIAP; }
  void Hide() override;
  void OnCreated() override { Instance = this; }

 private:
  bool IsBetween(PACK_IAP first, PACK_IAP last) const { return _packType >= first && _packType <= last; }
  Sequence OnSetValue(PACK_IAP type);
  void Fill();
  void SetCoinGemCombo(int coins, int gems, PackBoosters boosters);
  Sequence showbtnClaim();
  void Send(Object& figure, Object* counter, bool coins);
  Sequence HideWait();
  void HidenIapGamePlay();
  Sequence ClosePopUp(Ref<PopupBase> seller);
};
