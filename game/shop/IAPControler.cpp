/*
 * Carries a purchase from the tap to the thanks. Buy notes the sale and orders it, and the store's
 * answer is merely parked in waiting_ until OnFrame takes it up after the start-up.
 * ProcessPurchase then grants it, completes it with the store and reports it. An entry in buyers_
 * means an open order, and owesThanks_ means that a reward popup is still due.
 */
#include "game/shop/IAPControler.h"

#include <cmath>

#include "engine/device/SocialNetwork.h"
#include "game/app/LoadAds.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/Receipts.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/shop/RewardIAP2020.h"
#include "game/social/EventManager.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/Counters.h"

class GameLost;
class PauseGameControll;

COMPONENT(IAPControler, Component);

namespace {
void RemoveOverlay() {
  if (GameSetting::popupLoadAds) GameSetting::popupLoadAds->object().Destroy();
}
bool CanGiveThanks() {
  return UIController::Instance && !RewardIAP2020::Instance && !LoadingNew::isStartLoading;
}
}  // namespace

IAPControler& IAPControler::instance() {
  // Adding the component runs OnCreated, which sets _instance, so the next line has something to
  // return.
  if (!_instance) Object::Create("IAPControler").Add<IAPControler>();
  return *_instance;
}

void IAPControler::OnCreated() {
  // A second copy removes itself, so that open orders and parked purchases stay in one place.
  if (_instance) return Remove();
  _instance = this;
  if (!object().Parent()) object().Survive();
  EventDispatcher::instance.AddListener(EventName::SwitchScene, {this, &IAPControler::OnSwitchScene});
}

// ---- Prices ----

void IAPControler::InitializePurchasing() {
  std::vector<Store::Product> products;
  // Prices go to the store in whole cents: 4.989 becomes 4.99.
  for (const ShopProduct& product : ShopProduct::All())
    products.push_back({product.id, std::round(product.price * 100) / 100.0});
  constexpr auto id = &Store::Product::id;
  // Only the ids are compared, in their order. A renamed, added or moved product opens the store
  // again, a changed price alone does not.
  if (IsInitialized() && std::ranges::equal(products, Store::Products(), {}, id, id)) return;
  // The callbacks capture nothing and look the instance up when they run. A purchase is kept by
  // its receipt, so one that is reported twice before the next frame is still handled once.
  Store::Open(
      std::move(products),
      {.opened = [](bool good) { good ? instance().OnInitialized() : instance().OnInitializeFailed(); },
       .bought = [](const Store::Purchase& purchase) { instance().waiting_[purchase.receipt] = purchase; },
       .failed = [](const Store::Product& product,
                    std::string_view reason) { instance().OnPurchaseFailed(product, reason); },
       .restored = [](bool good, int purchases) { instance().OnRestored(good, purchases); }});
}

void IAPControler::OnInitialized() {
  // The array is appended to and must start empty, or opening the store again would double it. The
  // dictionaries are overwritten by id.
  GameSetting::localPriceArray.clear();
  for (const Store::Product& product : Store::Products()) {
    GameSetting::_priceDictionary[product.id] = float(product.price);
    GameSetting::IAP_Currency = GetCurrencySymbol(product.currency);
    GameSetting::localPriceArray.push_back(GameSetting::localPriceDictionary[product.id] =
                                               PriceText(product));
  }
  // The flag goes up before the refresh event, so that whoever redraws on it already finds the
  // prices loaded.
  GameSetting::isLoadIAPDone = true;
  RemoveOverlay();
  ResetDataIAP();
}

void IAPControler::OnInitializeFailed() {
  Log("OnInitializeFailed InitializationFailureReason:PurchasingUnavailable");
}

void IAPControler::ResetDataIAP() { EventManager::RaiseRefreshPriceIAPEvent(); }

// ---- Buying ----

bool IAPControler::CanBuy() { return GameConstan::HasInternet() && GameSetting::isLoadIAPDone; }

void IAPControler::Buy(const std::string& productId, Component& seller, Step granted, bool fromRow) {
  Click();
  if (RewardIAP2020::Instance) return;
  IAPControler& core = instance();
  const Order order = Order::Now(fromRow);
  core.Retry = false;
  if (const ShopProduct* product = ShopProduct::Find(productId))
    if (const Sale sale = product->describe(*product, order); !sale.NamePack.empty()) {
      core.NamePack = sale.NamePack;
      core.Price = sale.Price;
    }
  // Everything is captured by value and the seller as a Ref, because action may run again long
  // after this call. The order was fixed at the tap, so a repeat asks for the same thing.
  core.action = [=, seller = Ref(seller)] { instance().BuyProductID(productId, seller, granted, order); };
  core.action();
}

void IAPControler::BuyProductID(const std::string& productId, Ref<Component> seller, Step onSuccess,
                                Order order) {
  if (isClickBuy(productId)) return;  // else a slow store would be paid twice
  SocialNetwork::Event("Click_BuyIAP");
  // CanBuy also asks for loaded prices, so this popup appears too when there is a connection but
  // the store has not answered yet.
  if (!CanBuy()) return GameSetting::showNoInternetPopup();
  if (!IsInitialized()) return Log("BuyProductID FAIL. Not initialized.");
  // The order travels with the purchase as a JSON note. It may come back in a later run, when
  // nothing in memory remembers it.
  if (const ShopProduct* product = ShopProduct::Find(productId)) order.product = product->Name();
  if (!Store::Buy(productId, ToJson(order).Print()))
    return Log(
        "BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase");
  // Noted only after the store has taken the order. An entry for a refused one would make
  // isClickBuy block the product.
  buyers_[productId] = {seller, std::move(onSuccess)};
  ResetDataIAP();
}

// What a pack holds and whose save it is stands in the tables and the save, which the start-up reads first.
void IAPControler::OnFrame() {
  if (GameSetting::STATUSGAME == STATUSGAME::SceneDownload) return;
  while (!waiting_.empty()) ProcessPurchase(waiting_.extract(waiting_.begin()).mapped());
  // Guests lose patience behind a popup. A win leads to the map, where the thanks have their turn.
  if (owesThanks_ && CanGiveThanks() && UIController::IsOpen<PauseGameControll, GameLost>()) GiveThanks();
}

void IAPControler::GiveThanks() {
  // One popup serves for all purchases so far: SetRewardView empties the whole of LstItemReward
  // into it.
  _instance->owesThanks_ = false;
  UIController::Instance->InitRewardIAP2020Popup();
  _instance->SetRewardView();
}

void IAPControler::ProcessPurchase(const Store::Purchase& purchase) {
  Order order;
  FromJson(Json::Parse(purchase.note), order);
  // The product named in the note comes first, and the store's id serves when that leads to none.
  const ShopProduct* product = ShopProduct::Of(order);
  if (!product) product = ShopProduct::Find(purchase.product.id);
  if (!product) return LogError(Cat("nothing is known of the product ", purchase.product.id));
  // This is empty for a purchase that nobody in this run waits for, such as one left over from an
  // earlier run. Taking the buyer out comes before the refresh, so that the buttons see the order
  // closed.
  const auto waited = buyers_.extract(purchase.product.id);
  if (waited) ResetDataIAP();
  const Sale sale = product->describe(*product, order);
  // Both must be set before Grant: SyncPriceIAP reports the currency, and coins are given to the
  // world.
  _currency = purchase.product.currency;
  _world = order.world;
  RemoveOverlay();
  MyFirebaseTracking::Retry = waited && Retry;
  if (waited) DataSyncUtils::NotePlay();  // else it comes with any save, and is no reason to keep this one
  // A receipt that was granted before ends here, so it is neither tracked nor thanked for twice.
  if (!Grant(sale, purchase.receipt)) return;
  TrackSuccess(sale.item, sale.itemName.empty() ? sale.item : sale.itemName, sale.itemPrice, sale.itemGems);
  const Store::Product* priced =
      Store::Find(product->id.Get());  // of a renamed one, the new name has the price
  TrackPurchase(priced ? *priced : purchase.product);
  // Raised before the buyer is told, because OnPurchaseSucessed may give the thanks at once and
  // lower it. If it is still up afterwards, the popup comes later and the counters can move now.
  owesThanks_ = true;
  if (waited) OnPurchaseSucessed(waited.mapped());
  if (owesThanks_) Counters::CountUp();  // nothing flies there before the thanks
}

// The receipt is noted with the grant. A game that is killed before it has told the store finds it there.
bool IAPControler::Grant(const Sale& sale, const std::string& receipt) {
  const bool isNew = !Receipts::Has(receipt);
  if (isNew) {
    // Goods and receipt are saved together, so a crash cannot leave one without the other. The
    // transaction ends with this block, before the store is told.
    SaveTransaction together;
    // The list may still hold goods of earlier purchases that were not shown. With 2 waiting and 3
    // given now, the receipt notes just the last 3.
    const auto before = long(LstItemReward.size());
    sale.give(*this);
    const std::vector<Reward> goods(LstItemReward.begin() + before, LstItemReward.end());
    if (sale.isSeasonPass)  // another save takes the pass from the receipt, and gets what it brings there
      for (const Reward& late : DataManager::dataModel.dataSeasonPass.Buy()) LstItemReward.push_back(late);
    DataManager::m_DataCurrency.NoAds = "ok";
    if (sale.total > 0) SyncPriceIAP(sale.total);
    Receipts::Note(receipt, {.goods = goods, .total = sale.total, .seasonPass = sale.isSeasonPass});
  }
  if (Preferences::AreKept()) Store::Complete(receipt);  // else it comes again in the next run
  return isNew;
}

void IAPControler::OnPurchaseSucessed(const Buyer& buyer) {
  // A seller that is gone or switched off gets no callback. The thanks stay owed, and OnFrame
  // looks for a moment to give them.
  if (!buyer.seller || !buyer.seller->IsOn()) return;
  if (CanGiveThanks()) GiveThanks();
  if (buyer.purchaseSucessCb) buyer.purchaseSucessCb();
}

void IAPControler::OnPurchaseFailed(const Store::Product& product, std::string_view reason) {
  RemoveOverlay();
  // Closes the order, so that the product can be bought again, and must come before the refresh
  // that redraws its button.
  buyers_.erase(product.id);
  ResetDataIAP();
  MyFirebaseTracking::TrackPurchaseFail(product.id, std::string(reason),
                                        MyFirebaseTracking::PriceText(float(product.price)));
  if (UIController::Instance) UIController::Instance->InitUiPurchaseFail();
  if (!GameConstan::HasInternet()) TellOffline();
}

void IAPControler::RestorePurchases() {
  if (!IsInitialized()) return Log("RestorePurchases FAIL. Not initialized.");
  if (Store::canRestore) Store::Restore();
}

void IAPControler::OnRestored(bool good, int purchases) {
  Log(Cat("RestorePurchases continuing: ", good,
          ". If no further messages, no purchases available to restore."));
  // A restore that found nothing leaves the save as it is.
  if (!good || purchases == 0) return;
  SaveTransaction together;
  DataManager::m_DataCurrency.NoAds = "ok";
  Preferences::SetInt("Restored", 1);
}
