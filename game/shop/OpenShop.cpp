// The way into the shop.
#include "engine/base/Text.h"
#include "game/shop/ShopController.h"
#include "game/ui/popups/EFPopupBtn.h"
#include "game/ui/popups/UIController.h"

void UIController::InitPopupShop(int tabIAP, bool isUpgrade, bool offEF) {
  Object* shop = Open("Prefabs/Shop");
  if (!shop) return;
  shop->Need<ShopController>().Call("OnShowShop", Cat(tabIAP));
  const Ref<Object> tab = shop->Need<ShopController>().tabGem;
  auto* entrance = tab ? tab->Get<EFPopupBtn>() : nullptr;
  if (entrance && !offEF) entrance->SetEnabled(false);
}
