/*
 * Describes the products sold for money and grants them. A table ties each product to a function
 * for its kind, which takes the product and an Order and returns a Sale: names and prices for the
 * reports, and a give function that hands the goods to an IAPControler later. Order::Now copies
 * what can change between the tap and the grant, and Find and Of lead from a store id or a kept
 * order back to the table. What give needs from the order it holds as a copy. PackBoosters reads
 * the boosters of a pack from the settings.
 */
#include "game/shop/Sales.h"

#include "game/core/GameSetting.h"
#include "game/core/Products.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/shop/IAPControler.h"

namespace {
using G = GameSetting;
using P = Products;
using L = ListPrices;

// Settings are found by a name put together here: Number("CoinsCombo", 2, "Sales") reads
// CoinsCombo2Sales. Whoever renames a setting must look for such pieces too.
int Number(std::string_view stem, int number, std::string_view end = {}) {
  return G::Member<int>(Cat(stem, number, end));
}
void Mark(const std::string& key, std::string_view value = "OK") { Preferences::SetText(key, value); }

// The report takes its gems from GemsPack3, for example, while the grant reads GemsPack3Sales when
// give runs. The little bag has settings without a number, hence the choice on n each time.
Sale GemPack(const ShopProduct& product, const Order&) {
  const int n = product.number;  // 0 is the little bag
  const std::string name = n ? Cat("IAP_GEMPACK", n) : "IAP_GEM_NEW";
  return {name,
          n == 1 ? 0.99f : product.price,
          product.price,
          name,
          product.price,
          n ? Number("GemsPack", n) : G::GemsPackNew,
          {},
          [=](IAPControler& core) {
            const int gems = n ? Number("GemsPack", n, "Sales") : G::GemsPackSalesNew;
            core.AddCurrencies(name, 0, gems);
            core.AddInfinityHeartReward(n ? Number("infinityHeartGemPack", n) : G::infinityHeartGemPackNew);
            core.Tracking(0, gems, n == 1 || n == 2 ? Cat("IAP_GEM_PACK", n) : name);
          }};
}

Sale Combo(const ShopProduct& product, const Order&) {
  // One setter for each combo, in order: combo 6 uses setters[5]. The index is not tested, so a
  // new combo needs its setter here before it enters the table.
  static constexpr std::array setters{&IAPControler::SetBoostCB1, &IAPControler::SetBoostCb2,
                                      &IAPControler::SetBoostCb3, &IAPControler::SetBoostCb4,
                                      &IAPControler::SetBoostCb5, &IAPControler::SetBoostCb6};
  const int n = product.number, coins = Number("CoinsCombo", n, "Sales"),
            gems = Number("GemsCombo", n, "Sales");
  const std::string name = Cat("IAP_COMBO", n);
  return {
      name, product.price, product.price, Cat("Combo", n), product.price, gems, {}, [=](IAPControler& core) {
        core.AddCurrencies(name, coins, gems);
        core.AddInfinityHeartReward(Number("infinityHeartComboPack", n));
        (core.*setters[size_t(n - 1)])(coins, gems, name);
      }};
}

Sale Kit(const ShopProduct& product, const Order&) {
  const int n = product.number;
  // The kit is loaded first, because its amounts, P1_Coin and P1_Gem for kit 1, are read right
  // after.
  ConnectDB::LoadStaterKit(n);
  const int coins = Number("P", n, "_Coin"), gems = Number("P", n, "_Gem");
  // Reports and currencies use the name with _Sale, the boosters the plain one. The mark below has
  // no _Sale either, so kit 1 counts as bought whichever price was paid.
  const std::string kit = Cat("IAP_StarterKit", n), name = product.sale ? kit + "_Sale" : kit;
  return {name, product.price, product.price, name, product.price, gems, {}, [=](IAPControler& core) {
            core.AddCurrencies(name, coins, gems);
            core.SetBoostStarterKit(n, coins, gems, kit);
            Mark(Cat("BuyStarterKitPack", n));
          }};
}

// One of the three that follow each other in a restaurant.
Sale InChain(Sale sale, const char* bought, const Order& order) {
  // The old give is copied into the new one before it is replaced, so the pack is granted first
  // and marked after. The key takes the order's restaurant: a mega pack ordered in 3 marks
  // BUY_MEGA_PACK_3, even when the player has moved on to 4.
  sale.give = [give = sale.give, key = Cat(bought, order.restaurant)](IAPControler& core) {
    give(core);
    Preferences::SetInt("Restored", 1);
    Mark(key);
  };
  return sale;
}

Sale Welcome(const ShopProduct& product, const Order& order) {
  const int coins = G::CoinsStarterPack, gems = G::GemStarterPack;
  const std::string name = "IAP_STARTERPARK", record = product.sale ? name + "_SALESOFF" : name;
  // Only the reduced pack outside the shop's row belongs to the chain and is marked for its
  // restaurant. It gives coins and gems; the other way calls SetBoostCbSP as well and marks
  // BUY_STARTER_PACK without a restaurant.
  if (product.sale && !order.fromRow)
    return InChain({"IAP_WELCOMEPACK_SALE",
                    3.99f,
                    product.price,
                    "IAP_WELCOMEPACK_SALE",
                    3.99f,
                    gems,
                    {},
                    [=](IAPControler& core) {
                      core.AddCurrencies(name, coins, gems);
                      core.Tracking(coins, gems, record);
                    }},
                   "BUY_STARTER_PACK_", order);
  return {"",
          0,
          product.price,
          product.sale ? "WelcomepackSale" : "Welcomepack",
          product.sale ? 3.99f : 6.99f,
          gems,
          {},
          [=](IAPControler& core) {
            core.AddCurrencies(name, coins, gems);
            core.SetBoostCbSP(coins, gems, record);
            Mark("BUY_STARTER_PACK");
          }};
}

Sale Special(const ShopProduct& product, const Order& order) {
  // Both products, at full price and on sale, are reported under this one name; only total tells
  // them apart, with 24.99 or 4.99.
  const std::string name = "IAP_SUPER_WELCOMEPACK_SALE";
  return InChain({name,
                  3.99f,
                  product.price,
                  name,
                  9.99f,
                  G::GemSpecialOffer,
                  {},
                  [=](IAPControler& core) {
                    core.AddCurrencies(name, G::CoinSpecialOffer, G::GemSpecialOffer);
                    core.SetBoostCbSO(G::CoinSpecialOffer, G::GemSpecialOffer, "IAP_SPECIAL_OFFER_SALEOFF");
                  }},
                 "BUY_SPECIAL_OFFER_", order);
}

Sale Mega(const ShopProduct& product, const Order& order) {
  const std::string name = "IAP_MEGA_PACK";
  constexpr float told = L::priceIAP_MEGA_WELCOMEPACK_SALE;
  return InChain({name,
                  told,
                  product.price,
                  name,
                  told,
                  G::GemMegaPack,
                  {},
                  [=](IAPControler& core) {
                    core.AddCurrencies(name, G::CoinMegaPack, G::GemMegaPack);
                    core.SetBoostCbMegaPack(G::CoinMegaPack, G::GemMegaPack, name);
                  }},
                 "BUY_MEGA_PACK_", order);
}

// The gems are those of the order, fixed at the tap, so a change of the bank before the grant does
// not matter. The capture copies the whole order into give.
Sale Piggy(const ShopProduct& product, const Order& order) {
  return {"IAP_GEM_PIGGY",
          3.99f,
          product.price,
          "PiggyBank",
          3.99f,
          order.piggy,
          "PIGGYBANK",
          [=](IAPControler& core) {
            core.AddCurrencies("IAP_GEM_PIGY", 0, order.piggy);
            Mark("Buy_piggy_bank", "Ok");
          }};
}

Sale Helper(const ShopProduct& product, const Order& order) {
  const std::string name = "IAP_HELPER_PACK";
  return {name,
          product.price,
          product.price,
          name,
          product.price,
          G::GemHelperPack,
          {},
          [=, id = product.id.Get()](IAPControler& core) {
            core.AddCurrencies(name, 0, G::GemHelperPack);
            core.TrackSuccess("BuyHelperPack", id, L::priceIAP_HELPER_PACK, G::GemHelperPack);
            // SetBoostHelperPack is not told the kind, so the one chosen at the tap is put back
            // first; the setting may hold another by now.
            G::HP_TypeBoost = order.helper;
            core.SetBoostHelperPack();
          }};
}

Sale Bundle(const ShopProduct& product, const Order& order) {
  // Picked by the product's number. Outside the shop's row the limited sale, number 2, is reported
  // as IAP_Bundle1_Sale, in the row under its own name; its currencies use its own name either
  // way.
  constexpr const char* names[] = {"IAP_Bundle1", "IAP_Bundle1_Sale", "IAP_LimatedSale"};
  ConnectDB::LoadBundle();
  const std::string name = names[product.number];
  return {"",
          0,
          product.price,
          product.sale && !order.fromRow ? "IAP_Bundle1_Sale" : name,
          product.price,
          G::B1_Gem,
          {},
          [=](IAPControler& core) {
            core.AddCurrencies(name, 0, G::B1_Gem);
            core.SetBoostBundle(0, G::B1_Gem, name);
            Mark("BuyBundle1_Sale", "Ok");
          }};
}

Sale SeasonPass(const ShopProduct&, const Order&) {
  const std::string name = "IAP_SeasonPass";
  constexpr float price = L::priceIAP_SEASONPASS;
  const auto give = [=](IAPControler& core) { core.AddCurrencies(name, 0, G::GemsSeasonPass, name); };
  return {name, price, price, name, price, G::GemsSeasonPass, {}, give, true};
}

Sale Feature(const ShopProduct& product, const Order&) {
  const int n = product.number;
  // A number without a row of its own falls back to row 3. The row is copied, so a table loaded
  // again before the grant does not change what this sale gives.
  const FeatureData row = ConnectDB::_dicFeatureData[ConnectDB::_dicFeatureData.contains(n) ? n : 3];
  const std::string name = Cat("IAP_FeaturePack", n), detail = Cat("Buy_IAP_Feature", n);
  const float told = product.sale ? float(row.Price) : 10;
  return {"IAP_FeaturePack", told, float(row.Price), name, told, row.Gem, {}, [=](IAPControler& core) {
            core.AddCurrencies(name, 0, row.Gem, detail);
            core.AddCurrencies(name, row.Coin, 0, detail);
            core.SetListReward(row.LstIDBoost, row.LstQuantityReward, row.Coin, row.Gem, "FeaturePack");
            core.AddInfinityHeartReward(row.IH);
            // The purchase is marked in any case, but IDPack moves on only from this very pack:
            // buying 1 sets 2, buying 3 leaves 3. Without the test below, a late grant of pack 1
            // would send a player who is at 3 back to 2.
            Mark(Cat(FeatureKey::FeaturePackBuy, n), "Ok");
            if (Preferences::Int(FeatureKey::IDPack, 1) != n) return;  // its time ran out meanwhile
            Preferences::SetInt(FeatureKey::IDPack, std::min(n + 1, 3));
            Preferences::Delete(FeatureKey::COUNT_DOWN_TIME);
          }};
}

// Number 1 comes with the rewards of its table, number 0 alone.
Sale NoAds(const ShopProduct& product, const Order&) {
  const IAPObject row = ConnectDB::_objIAP;
  const bool bundle = product.number == 1;
  const float price = float(row.Price);
  int gems = 0;
  // Looks up the gems for the report only; give hands over the whole list. Were there several gem
  // rewards, the last would count.
  for (const Reward& reward : PairRewards(row.LstIDBoost, row.LstQuantityReward))
    if (bundle && reward.type == REWARD_TYPE::Gems) gems = reward.amount;
  return {Cat(bundle ? "IAP_" : "IAP", row.Lable),
          price,
          bundle ? price : 0,
          Cat("IAP", row.Lable),
          price,
          gems,
          {},
          [=](IAPControler& core) {
            core.LstItemReward.push_back({REWARD_TYPE::NoAds, 1});
            if (bundle) core.SetListReward(row.LstIDBoost, row.LstQuantityReward, 0, 0, row.Lable);
            Mark(Cat(KeyIAP::BuyPack, "_", row.Lable), "Ok");
            Preferences::Delete(Cat(KeyIAP::COUNT_DOWN_TIME, row.Lable));
          }};
}

// A pair of prices gives the discount that its table calls Bonus.
const ShopProduct products[] = {
    {P::IAP_GEM_NEW, 0.99f, GemPack, 0},
    {P::IAP_GEM_PACK1, L::priceIAP_GEM_PACK1, GemPack, 1},
    {P::IAP_GEM_PACK2, L::priceIAP_GEM_PACK2, GemPack, 2},
    {P::IAP_GEM_PACK3, L::priceIAP_GEM_PACK3, GemPack, 3},
    {P::IAP_GEM_PACK4, L::priceIAP_GEM_PACK4, GemPack, 4},
    {P::IAP_GEM_PACK5, L::priceIAP_GEM_PACK5, GemPack, 5},
    {P::IAP_GEM_PACK6, L::priceIAP_GEM_PACK6, GemPack, 6},
    {P::IAP_GEM_PACK7, L::priceIAP_GEM_PACK7, GemPack, 7},
    {P::IAP_GEM_PACK8, L::priceIAP_GEM_PACK8, GemPack, 8},
    {P::IAP_COMBO1, L::priceIAP_COMBO1, Combo, 1},
    {P::IAP_COMBO2, L::priceIAP_COMBO2, Combo, 2},
    {P::IAP_COMBO3, L::priceIAP_COMBO3, Combo, 3},
    {P::IAP_COMBO4, L::priceIAP_COMBO4, Combo, 4},
    {P::IAP_COMBO5, L::priceIAP_COMBO5, Combo, 5},
    {P::IAP_COMBO6, L::priceIAP_COMBO6, Combo, 6},
    {P::IAP_StarterKit1, L::priceIAP_StarterKit1, Kit, 1},
    {P::IAP_StarterKit1_Sale, L::priceIAP_StarterKit1_Sale, Kit, 1, true},
    {P::IAP_StarterKit2, L::priceIAP_StarterKit2, Kit, 2},
    {P::IAP_StarterKit2_Sale, L::priceIAP_StarterKit2_Sale, Kit, 2, true},
    {P::IAP_WELCOMEPACK, L::priceIAP_STARTERPARK, Welcome},
    {P::IAP_WELCOMEPACK_SALE, L::priceIAP_STARTERPARK_SALESOFF, Welcome, 0, true},
    {P::IAP_SUPER_WELCOMEPACK, L::priceIAP_SUPER_WELCOMEPACK, Special},
    {P::IAP_SUPER_WELCOMEPACK_SALE, L::priceIAP_SUPER_WELCOMEPACK_SALE, Special, 0, true},
    {P::IAP_MEGA_WELCOMEPACK, L::priceIAP_MEGA_WELCOMEPACK, Mega},
    {P::IAP_MEGA_WELCOMEPACK_SALE, L::priceIAP_MEGA_PACK, Mega, 0, true},
    {P::IAP_PiggyBank, L::priceIAP_PiggyBank, Piggy},
    {P::IAP_HELPER_PACK, L::priceIAP_HELPER_PACK, Helper},
    {P::IAP_Bundle1, L::priceIAP_Bundle1, Bundle, 0},
    {P::IAP_Bundle1_Sale, L::priceIAP_Bundle1_Sale, Bundle, 1, true},
    {P::IAP_LimatedSale, L::priceIAP_LimatedSale, Bundle, 2, true},
    {P::IAP_SeasonPass, 9.99f, SeasonPass},
    {P::IAP_SeasonPassSale, L::priceIAP_SEASONPASS, SeasonPass, 0, true},
    {P::IAP_FEATURE_PACK1, 5.99f, Feature, 1},
    {P::IAP_FEATURE_PACK2, 12.99f, Feature, 2},
    {P::IAP_FEATURE_PACK3, 31.99f, Feature, 3},
    {P::IAP_FEATURE_PACK1_SALE, 2.99f, Feature, 1, true},
    {P::IAP_FEATURE_PACK2_SALE, 5.99f, Feature, 2, true},
    {P::IAP_FEATURE_PACK3_SALE, 12.99f, Feature, 3, true},
    {P::IAP_REMOVE_ADS, 9.99f, NoAds, 1},
    {P::IAP_REMOVE_ADS_NORMAL, 2.99f, NoAds, 0},
    {P::IAP_REMOVE_ADS_SALE, 4.99f, NoAds, 1, true},
};

// Compares addresses, not texts: a product refers to the same Preference its Names entry points
// to, so equal ids cannot be confused. The result is used without a test, so a product added to
// the table needs an entry in Products::names.
const Products::Names& NamesOf(const ShopProduct& product) {
  return *std::ranges::find(P::names, &product.id, &P::Names::product);
}

const ShopProduct* FindBy(const auto& condition) {
  const auto found = std::ranges::find_if(products, condition);
  return found == std::end(products) ? nullptr : found;
}
}  // namespace

std::string_view ShopProduct::Name() const { return NamesOf(*this).constant; }
std::span<const ShopProduct> ShopProduct::All() { return products; }

// The whole table is searched by current ids before the built-in ones are tried. If an id built in
// for one product now belongs to another, its current owner wins; a single pass could stop at the
// former one.
const ShopProduct* ShopProduct::Find(std::string_view id) {
  if (const auto* sold = FindBy([=](const ShopProduct& product) { return product.id == id; })) return sold;
  return FindBy([=](const ShopProduct& product) { return NamesOf(product).builtIn == id; });
}

const ShopProduct* ShopProduct::Of(const Order& order) {
  return FindBy([&](const ShopProduct& product) { return product.Name() == order.product; });
}

// Copies the settings as they are at the tap. product stays empty, so the caller has to fill it
// before Of can find anything.
Order Order::Now(bool fromRow) {
  return {.fromRow = fromRow,
          .restaurant = G::IDRestaurant,
          .piggy = G::GemPiggy,
          .helper = G::HP_TypeBoost,
          .world = G::IDWorldMap};
}

PackBoosters PackBoosters::WithFourth(int booster) const {
  PackBoosters shown = *this;
  // The old 4 goes first, or the replaced id would be erased with it. For booster 7, {2, 4, 7}
  // becomes {2, 7} and then {2, 4}, so Has(4) now answers for 7.
  std::erase(shown.ids, 4);
  std::ranges::replace(shown.ids, booster, 4);
  return shown;
}

PackBoosters PackBoosters::OfCombo(int combo) {
  // Tested first, so that no setting outside 1 to 6 is asked for. Combo 3 takes its ids from
  // lstBoostCombo3 and one count for all of them from QuatityBoostCombo3.
  if (combo < 1 || combo > 6) return {};
  return {G::Member<std::vector<int>>(Cat("lstBoostCombo", combo)), Number("QuatityBoostCombo", combo)};
}

PackBoosters PackBoosters::OfKit(int kit) {
  if (kit != 1 && kit != 2) return {};
  return {G::Member<std::vector<int>>(Cat("lstBoostStarterKit", kit)), Number("QuantityBoostKit", kit)};
}

PackBoosters PackBoosters::OfHelper(int kind) {
  if (kind < 1 || kind > 4) return {};
  // Kinds 1 to 3 are booster ids themselves; kind 4 stands for booster 5.
  return {{kind == 4 ? 5 : kind}, G::QuatityBoostHelperPack};
}
