// The ways into the shops.
#include "game/shop/ShopAI.h"
#include "game/shop/ShopController.h"
#include "game/ui/popups/EFPopupBtn.h"
#include "game/ui/popups/UIController.h"

// Unless offEF is set, the EFPopupBtn on the gem tab is switched off. With isUpgrade, the shop is
// given a step for afterwards that opens the upgrade.
void UIController::InitPopupShop(int tabIAP, bool isUpgrade, bool offEF) {
  auto& shop = Open("Prefabs/Shop").Need<ShopController>();
  shop.OnShowShop(TAB_IAP(tabIAP));
  if (auto* entrance = shop.tabGem->Get<EFPopupBtn>(); entrance && !offEF) entrance->SetEnabled(false);
  if (isUpgrade) shop.afterwards = [] { UIController::Instance->OnShowUpgrade(); };
}

// ItemShopBoost passes the gems that are lacking.
void UIController::InitShopAI(int gems) { Open("Prefabs/ShopAI").Need<ShopAI>().CheckShowPack(gems); }
