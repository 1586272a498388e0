#pragma once
// The small shop for whoever lacks gems: the two smallest packs that are enough.
#include "game/shop/ShopRows.h"
#include "game/ui/popups/PopupBase.h"

class ShopAI : public PopupBase {
 public:
  static inline Ref<ShopAI> Instance;

  Ref<ItemShopGem> itemShopGem1, itemShopGem2;
  Ref<IAPItem> iapItem1, iapItem2;
  Ref<Object> objMoreOffer;
  Ref<Object> objBG;        // holds the rows, and is hidden until their packs are chosen
  int ValueGemConvert = 0;  // the gems that are missing
  FIELDS(ShopAI, itemShopGem1, itemShopGem2, iapItem1, iapItem2, objMoreOffer, objBG, ValueGemConvert,
         CheckShowPack, ClickMoreOffer, Close)

  void CheckShowPack(int gems);
  void ClickMoreOffer();
  void OnBought() { Run(CloseAfterThanks()); }
  void Close();

  NamePopups GetNamePopup() const override { return NamePopups::ShopAI; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;

 private:
  bool isDelayHide = false;   // until the large shop is there
  bool hasCounters_ = false;  // it has opened them, so it gives them back

  void ShowMiniTopbar();
  void HideMiniTopbar();
  Sequence HideFake();
  Sequence CloseAfterThanks();
};
