#include "game/shop/IAPControler.h"

#include <cmath>

#include "engine/device/SocialNetwork.h"
#include "game/app/LoadAds.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/Receipts.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/shop/RewardIAP2020.h"
#include "game/social/EventManager.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/popups/UIController.h"

COMPONENT(IAPControler, Component);

namespace {
void RemoveOverlay() {
  if (GameSetting::popupLoadAds) GameSetting::popupLoadAds->object().Destroy();
}
bool IsShownHere(const Sale& sale) {
  if (sale.shown == Sale::InLevel) return bool(UIGameplayManager::Instance);
  return sale.shown == Sale::Anywhere || UIMapHandle::Instance;
}
}  // namespace

IAPControler& IAPControler::instance() {
  if (!_instance) Object::Create("IAPControler").Add<IAPControler>();
  return *_instance;
}

void IAPControler::OnCreated() {
  if (_instance) return Remove();
  _instance = this;
  if (!object().Parent()) object().Survive();
  EventDispatcher::instance.AddListener(EventName::SwitchScene, {this, &IAPControler::OnSwitchScene});
}

// ---- Prices ----

void IAPControler::InitializePurchasing() {
  if (IsInitialized()) return;
  std::vector<Store::Product> products;
  for (const ShopProduct& product : ShopProduct::All())
    products.push_back({product.id, std::round(product.price * 100) / 100.0});
  Store::Open(
      std::move(products),
      {.opened = [](bool good) { good ? instance().OnInitialized() : instance().OnInitializeFailed(); },
       .bought = [](const Store::Purchase& purchase) { instance().waiting_[purchase.receipt] = purchase; },
       .failed = [](const Store::Product& product,
                    std::string_view reason) { instance().OnPurchaseFailed(product, reason); },
       .restored = [](bool good, int purchases) { instance().OnRestored(good, purchases); }});
}

void IAPControler::OnInitialized() {
  GameSetting::localPriceArray.clear();
  for (const Store::Product& product : Store::Products()) {
    GameSetting::_priceDictionary[product.id] = float(product.price);
    GameSetting::IAP_Currency = GetCurrencySymbol(product.currency);
    GameSetting::localPriceArray.push_back(GameSetting::localPriceDictionary[product.id] =
                                               PriceText(product));
  }
  GameSetting::isLoadIAPDone = true;
  RemoveOverlay();
  ResetDataIAP();
}

void IAPControler::OnInitializeFailed() {
  Log("OnInitializeFailed InitializationFailureReason:PurchasingUnavailable");
}

void IAPControler::ResetDataIAP() { EventManager::RaiseRefreshPriceIAPEvent(); }

// ---- Buying ----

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
  const Step onSuccess = [seller = Ref(seller), granted = std::move(granted)] {
    if (seller && granted) granted();
  };
  core.action = [=] { instance().BuyProductID(productId, onSuccess, order); };
  core.action();
}

void IAPControler::BuyProductID(const std::string& productId, Step onSuccess, const Order& order) {
  SocialNetwork::Event("Click_BuyIAP");
  purchaseSucessCb = std::move(onSuccess);
  wanted_ = productId;
  if (!GameConstan::HasInternet() || !GameSetting::isLoadIAPDone) return GameSetting::showNoInternetPopup();
  isClickBuy = true;
  if (!IsInitialized()) return Log("BuyProductID FAIL. Not initialized.");
  if (!Store::Buy(productId, ToJson(order).Print()))
    Log("BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase");
}

bool IAPControler::IsAwaited(const Store::Purchase& purchase) const {
  return isClickBuy && purchase.product.id == wanted_;
}

// One at a time, so that each has its popup.
void IAPControler::OnFrame() {
  if (waiting_.empty() || RewardIAP2020::Instance || LoadingNew::isStartLoading) return;
  const bool mayBeLate = GameSetting::STATUSGAME == STATUSGAME::SceneMap && !owesThanks_;
  const auto next =
      std::ranges::find_if(waiting_, [&](const auto& entry) { return mayBeLate || IsAwaited(entry.second); });
  if (next != waiting_.end()) ProcessPurchase(waiting_.extract(next).mapped());
}

bool IAPControler::AreThanksDue() { return _instance && _instance->owesThanks_; }

void IAPControler::GiveThanks() {
  _instance->owesThanks_ = false;
  UIController::Instance->InitRewardIAP2020Popup();
  _instance->SetRewardView();
}

void IAPControler::ProcessPurchase(const Store::Purchase& purchase) {
  const ShopProduct* product = ShopProduct::Find(purchase.product.id);
  if (!product) return LogError(Cat("nothing is known of the product ", purchase.product.id));
  const bool awaited = IsAwaited(purchase);
  Order order;
  FromJson(Json::Parse(purchase.note), order);
  const Sale sale = product->describe(*product, order);
  _currency = purchase.product.currency;
  RemoveOverlay();
  MyFirebaseTracking::Retry = awaited && Retry;
  if (!Grant(sale, purchase.receipt)) return;
  TrackSuccess(sale.item, sale.itemName.empty() ? sale.item : sale.itemName, sale.itemPrice, sale.itemGems);
  TrackPurchase(purchase.product);
  if (!awaited) owesThanks_ = true;
  else if (UIController::Instance && IsShownHere(sale)) GiveThanks();
  if (awaited) OnPurchaseSucessed();
}

// The receipt is noted with the grant. A game that is killed before it has told the store finds it there.
bool IAPControler::Grant(const Sale& sale, const std::string& receipt) {
  const bool isNew = !Receipts::Has(receipt);
  if (isNew) {
    SaveTransaction together;
    const size_t shownBefore = LstItemReward.size();
    const auto& pass = DataManager::dataModel.dataSeasonPass.SSP_PURCHASE;
    const bool hadPass = pass == "OK";
    sale.give(*this);
    DataManager::m_DataCurrency.NoAds = "ok";
    if (sale.total > 0) SyncPriceIAP(sale.total);
    Receipts::Note(receipt, {.goods = {LstItemReward.begin() + long(shownBefore), LstItemReward.end()},
                             .total = sale.total,
                             .seasonPass = !hadPass && pass == "OK"});
  }
  if (Preferences::AreKept()) Store::Complete(receipt);  // else it comes again in the next run
  return isNew;
}

void IAPControler::OnPurchaseSucessed() {
  isClickBuy = false;
  if (const Step granted = std::exchange(purchaseSucessCb, {})) granted();
}

void IAPControler::OnPurchaseFailed(const Store::Product& product, std::string_view reason) {
  RemoveOverlay();
  MyFirebaseTracking::TrackPurchaseFail(product.id, std::string(reason), Cat(product.price));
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
  if (!good || purchases == 0) return;
  SaveTransaction together;
  DataManager::m_DataCurrency.NoAds = "ok";
  Preferences::SetInt("Restored", 1);
}
