/*
 * Shows two starter kits and sells each at its normal or its sale price. StaterKitItem fills in
 * what a kit holds when it is enabled, while IAPStarterKit handles prices, sale clocks and
 * purchases. SaleLeft decides whether a sale runs, both for what ShowKit draws and for the product
 * that a tap buys. Since OnFrame redraws the prices, a sale that begins or ends while the popup is
 * open shows up without RefreshData.
 */
#include "game/shop/IAPStarterKit.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/shop/IAPControler.h"
#include "game/ui/AudioManage.h"
#include "game/ui/MapBars.h"
#include "game/ui/labels/Countdown.h"

COMPONENT(StaterKitItem, Component);
COMPONENT(IAPStarterKit, Offer);

namespace {
int KitValue(int kit, std::string_view what) { return GameSetting::Member<int>(Cat("P", kit, what)); }

std::string Product(int kit, bool sale) {
  // Any kit other than 1 gets the products of kit 2, so OnBuy and OnBuySale check the number
  // first.
  if (kit == 1) return sale ? GameConstan::IAP_StarterKit1_Sale : GameConstan::IAP_StarterKit1;
  return sale ? GameConstan::IAP_StarterKit2_Sale : GameConstan::IAP_StarterKit2;
}
}  // namespace

// Empties the card first, because LoadData leaves at once for kits above 2 and would keep old
// figures on show.
void StaterKitItem::OnEnabled() {
  Pack.ObjCoin->SetActive(false);
  Pack.ObjGem->SetActive(false);
  PackLabels::ShowBoosters(Pack, {});
  ConnectDB::LoadStaterKit(int(_packStaterKit) + 1);
  LoadData();
}

void StaterKitItem::LoadData() {
  const int kit = int(_packStaterKit) + 1;
  if (kit > 2) return;
  // Kit 1 looks for Shop10 and kit 2 for Shop11; without that term the name comes from P1_Name or
  // P2_Name.
  const std::string term = Cat("Shop", 9 + kit);
  Pack.txtName->SetText(Words::Has(term) ? Words::Get(term)
                                         : GameSetting::Member<std::string>(Cat("P", kit, "_Name")));
  PackLabels::ShowAmount(*Pack.ObjCoin, *Pack.txtCoin, KitValue(kit, "_Coin"));
  PackLabels::ShowAmount(*Pack.ObjGem, *Pack.txtGem, KitValue(kit, "_Gem"));
  PackLabels::ShowBoosters(Pack, PackBoosters::OfKit(kit).WithFourth(26));
  if (Object* icon = Pack.ObjCoin->Find("Icon")) GameSetting::ChangeUICoin(icon->Need<Image>());
}

void IAPStarterKit::OnCreated() {
  Offer::OnCreated();
  for (int kit : {1, 2}) {
    ConnectDB::LoadStaterKit(kit);
    (kit == 1 ? Pack1 : Pack2).btnBuy->onClick.Add(*this, [this, kit] {
      SaleLeft(kit) > 0 ? OnBuySale(kit) : OnBuy(kit);
    });
  }
}

void IAPStarterKit::OnEnabled() {
  Instance = this;
  OnShow();
  RefreshPrice();
  FadeInBlack();
}

void IAPStarterKit::OnShow() {
  MapBars::Hide();
  OpenCounters(false);
}

double IAPStarterKit::SaleLeft(int kit) const {
  // Leaves before EndOf can write the key, so a new sale does not start running down while the
  // prices are still missing.
  if (!GameSetting::isLoadIAPDone) return 0;
  const std::string key = Cat("CountDownSPKit", kit, "1");
  const DateTime now = DateTime::Now();
  const int hours = KitValue(kit, "_TimeSale");
  const double left = PackLabels::EndOf(key, now, hours) - now;
  if (Preferences::Has(Cat("BuyStarterKitPack", kit))) return 0;
  // A sale that is over begins again while _SaleOffer differs from the stored ControllSaleof_Pack.
  // Without the test of hours, a sale of no length would be written anew each frame.
  const bool repeats = KitValue(kit, "_SaleOffer") != Preferences::Int(Cat("ControllSaleof_Pack", kit));
  return left <= 0 && repeats && hours > 0 ? PackLabels::Begin(key, now, hours) - now : left;
}

void IAPStarterKit::RefreshPrice() {
  ShowKit(1, Pack1, *txtTimerPack1, *objSalePack1, *sale1);
  ShowKit(2, Pack2, *txtTimerPack2, *objSalePack2, *sale2);
}

void IAPStarterKit::ShowKit(int kit, const StaterKitPrice& block, Text& timer, Object& clock, Object& badge) {
  const double left = SaleLeft(kit);
  const bool sale = left > 0;
  PackLabels::ShowPrices(*block.txtPrice, *block.txtPriceSale, Product(kit, sale),
                         sale ? Product(kit, false) : "", 18);
  PackLabels::ShowDiscount(*block.txtSale, Product(kit, false), Product(kit, true));
  timer.SetText(Countdown::Text(left));
  clock.SetActive(sale);
  badge.SetActive(sale);
}

void IAPStarterKit::OnBuy(int kit) {
  if (kit == 1 || kit == 2) IAPControler::Buy(Product(kit, false), *this);
}

void IAPStarterKit::OnBuySale(int kit) {
  if (kit == 1 || kit == 2) IAPControler::Buy(Product(kit, true), *this);
}

void IAPStarterKit::Close() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  OnHide();
}

void IAPStarterKit::OnHide() {
  CloseCounters();
  MapBars::Show();
  Hide();
}
