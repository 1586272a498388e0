#pragma once
// The one way to buy for money. A seller names its product; this asks the store, grants what Sales.cpp says
// (IAPControlerGrants.cpp) and shows it:
//
//   IAPControler::Buy(GameConstan::IAP_PiggyBank, *this, [this] { BuyCompletePiggyBank(); });
//
// What the store reports is granted at once, in one transaction, and only then completed. The thanks follow
// at once where the player still looks at the seller, and else on the map or while a level is paused or lost.
#include <map>

#include "engine/device/Store.h"
#include "engine/objects/Object.h"
#include "game/data/Rewards.h"
#include "game/shop/Sales.h"

struct KeyIAP {
  static constexpr auto BuyPack = "Buy", ID = "ID", COUNT_DOWN_TIME = "COUNT_DOWN_TIME";
};
struct FeatureKey {
  static constexpr auto FeaturePackBuy = "FeaturePackBuy", IDPack = "IDPack",
                        COUNT_DOWN_TIME = "COUNT_DOWN_TIME";
};

class IAPControler : public Component, public ListPrices {
 public:
  using Step = std::function<void()>;
  using Name = const std::string&;

  static IAPControler& instance();  // made when it is first needed

  bool Retry = false;                 // the purchase was begun again after it had failed
  std::vector<Reward> LstItemReward;  // granted and not shown yet
  Step action;                        // asks the store again
  std::string NamePack;
  float Price = 0;
  FIELDS(IAPControler, Retry, LstItemReward, NamePack, Price, isClickBuy, IsInitialized, RestorePurchases)

  // The tap on a buy button, with its sound. Does nothing while the reward popup is open. `granted` is called
  // after the grant, if the seller still shows.
  static void Buy(const std::string& productId, Component& seller, Step granted = {}, bool fromRow = false);
  void BuyProductID(const std::string& productId, Ref<Component> seller, Step onSuccess, Order order);
  // There is a connection, and the store has told its prices. Without that nothing is offered unasked.
  static bool CanBuy();
  // The player has ordered it, and the store has not told yet what became of that. Its buttons show it.
  bool isClickBuy(const std::string& productId) const { return buyers_.contains(productId); }

  static bool AreThanksDue() { return _instance && _instance->owesThanks_; }  // they wait for their turn
  static void GiveThanks();                                                   // for all that was granted

  void InitializePurchasing();
  static void DoReInit() { instance().InitializePurchasing(); }  // also after a table has renamed products
  bool IsInitialized() const { return Store::IsOpen(); }
  void RestorePurchases();
  void ResetDataIAP();  // all that shows a price shows it anew

  static std::string GetCurrencySymbol(std::string_view code);  // the code itself when it has none
  static std::string PriceText(const Store::Product& product);

  // What grants are made of. All of them note what they gave in LstItemReward.
  void AddCurrencies(Name desc, int coins, int gems, Name detail = {});  // "Buy_" + desc without a detail
  void AddInfinityHeartReward(int value);                                // minutes
  // The coins, gems and name of the pack are for analytics. Boosters 2 and 12 are skipped.
  void SetReward(const PackBoosters& boosters, int CoinPack, int GemPack, Name PackName);
  void SetListReward(const std::vector<int>& lst, const std::vector<int>& quantity, int CoinPack, int GemPack,
                     Name PackName);
  void SetBoostCB1(int coins, int gems, Name pack) { SetReward(PackBoosters::OfCombo(1), coins, gems, pack); }
  void SetBoostCb2(int coins, int gems, Name pack) { SetReward(PackBoosters::OfCombo(2), coins, gems, pack); }
  void SetBoostCb3(int coins, int gems, Name pack) { SetReward(PackBoosters::OfCombo(3), coins, gems, pack); }
  void SetBoostCb4(int coins, int gems, Name pack) { SetReward(PackBoosters::OfCombo(4), coins, gems, pack); }
  void SetBoostCb5(int coins, int gems, Name pack) { SetReward(PackBoosters::OfCombo(5), coins, gems, pack); }
  void SetBoostCb6(int coins, int gems, Name pack) { SetReward(PackBoosters::OfCombo(6), coins, gems, pack); }
  void SetBoostCbSP(int coins, int gems, Name pack);
  void SetBoostCbSO(int coins, int gems, Name pack);
  void SetBoostCbMegaPack(int coins, int gems, Name pack);
  void SetBoostMerry(int coins, int gems, Name pack);
  void SetBoostBundle(int coins, int gems, Name pack);
  void SetBoostStarterKit(int idPack, int coins, int gems, Name pack);
  void SetBoostHelperPack();
  void SyncPriceIAP(float price);  // adds to what the player has spent

  void Tracking(int CoinPack, int GemPack, Name PackName, int boosters = 0);  // once they are given
  void TrackSuccess(Name item, Name itemName, float price, int gems) const;

  void SetRewardView() { Run(SetDataRewardPopup()); }  // fills the next reward popup
  void ClearListRewardView() { LstItemReward.clear(); }
  Sequence IEWaitBoxEffect(int pack);

  void OnCreated() override;
  void OnStarted() override { InitializePurchasing(); }
  void OnFrame() override;

 private:
  static inline Ref<IAPControler> _instance;

  struct Buyer {
    Ref<Component> seller;
    Step purchaseSucessCb;
  };
  std::map<std::string, Buyer> buyers_;  // by the product that they wait for
  bool owesThanks_ = false;
  std::string _currency;                            // of the last purchase
  int _world = 0;                                   // whose coins that brings; 0 is the current one
  std::map<std::string, Store::Purchase> waiting_;  // by receipt

  void OnInitialized();
  void OnInitializeFailed();
  void OnPurchaseFailed(const Store::Product& product, std::string_view reason);
  void OnRestored(bool good, int purchases);
  void ProcessPurchase(const Store::Purchase& purchase);
  bool Grant(const Sale& sale, const std::string& receipt);  // false when it was granted before
  void OnPurchaseSucessed(const Buyer& buyer);
  void TrackPurchase(const Store::Product& product);
  void LogEvent(const std::string& price, const std::string& iso);
  void LogEventBuyIAPFistDayActive();
  void SetMoney();
  void GetTypeCustomer();
  Sequence SetDataRewardPopup();
  void OnSwitchScene() { StopSequences(); }
};
