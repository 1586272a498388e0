/*
 * Offers the smallest gem pack that covers a wanted amount, and the next larger one. The
 * background stays hidden until CheckShowPack gets the amount, picks the packs and brings up the
 * counters. Close goes back, ClickMoreOffer leads on to the shop, and both leave through Hide,
 * which closes the counters opened here.
 */
#include "game/shop/ShopAI.h"

#include "game/core/GameSetting.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/shop/RewardIAP2020.h"
#include "game/shop/ShopController.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/popups/EFPopupBtn.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"

class DailyTaskController;

COMPONENT(ShopAI, PopupBase);

void ShopAI::OnCreated() {
  objBG->SetActive(false);
  if (GameSetting::STATUSGAME == STATUSGAME::SceneDecorate) MapBars::Hide();
}

void ShopAI::OnEnabled() {
  Instance = this;
  if (GameSetting::STATUSGAME == STATUSGAME::SceneDownload) return;
  objMoreOffer->SetActive(GameSetting::STATUSGAME == STATUSGAME::SceneMap && !ShopController::Instance &&
                          !UIController::IsOpen<DailyTaskController>());
}

void ShopAI::CheckShowPack(int gems) {
  constexpr int largest = 8;
  ValueGemConvert = gems;
  // With packs of 100, 250 and 600 gems, a need of 300 stops at pack 3, and pack 4 stands beside
  // it. If none is enough, both places show pack 8.
  int pack = 1;
  while (pack < largest && GameSetting::Member<int>(Cat("GemsPack", pack, "Sales")) < gems) ++pack;
  iapItem1->iapType = IAPItem::TypeOf("IAP_GEMPACK", itemShopGem1->idPack = pack);
  iapItem2->iapType = IAPItem::TypeOf("IAP_GEMPACK", itemShopGem2->idPack = std::min(pack + 1, largest));
  objBG->SetActive(true);
  ShowMiniTopbar();
}

void ShopAI::ShowMiniTopbar() {
  const MiniTopbar* bar = MiniTopbar::Instance.Get();
  const bool shown = bar && bar->show;
  // Counters are opened only when no bar is shown or the one shown lacks gems. The flag lets
  // HideMiniTopbar close just those, and just once.
  hasCounters_ = !shown || !bar->objGem->IsActive();
  if (hasCounters_) MiniTopbar::Open(shown, true, false, false);
}

void ShopAI::HideMiniTopbar() {
  if (std::exchange(hasCounters_, false)) MiniTopbar::Close();
}

void ShopAI::ClickMoreOffer() {
  Click();
  HideMiniTopbar();
  if (ShopController* shop = ShopController::Instance.Get()) {
    if (auto* entrance = shop->tabGem->Get<EFPopupBtn>()) entrance->SetEnabled(false);
    shop->OnClickBtnGem();
  } else {
    isDelayHide = true;
    if (UIMapHandle::Instance) UIMapHandle::Instance->OnShowShop(int(TAB_IAP::GEM), false, true);
  }
  Hide();
}

Sequence ShopAI::CloseAfterThanks() {
  co_await Until([] { return !RewardIAP2020::Instance; });
  Close();
}

void ShopAI::Close() {
  Click();
  Hide();
  GoBack();
}

void ShopAI::Hide() {
  HideMiniTopbar();
  if (isDelayHide) Run(HideFake());
  else PopupBase::Hide();
}

Sequence ShopAI::HideFake() {
  objBG->SetActive(false);
  // The popup lives on without its background until the shop it asked for exists.
  co_await Until([] { return bool(ShopController::Instance); });
  PopupBase::Hide();
}
