// Packs, boosters, offers and products.
#include <algorithm>

#include "engine/storage/Preferences.h"
#include "game/core/Products.h"
#include "game/core/SharedCaches.h"
#include "game/core/Tuning.h"
#include "game/data/ConnectDB.h"

// Loads what the shop sells into settings and product keys. Rows reach their members through
// CopyColumns, where a # in the names stands for the number passed along, so one column list
// serves several packs. The packs table says which Shop rows fill which members, and LoadDataShop
// walks it. CheckIAPCountry sets Tuning::CountryAds, by which some reward loaders choose their
// row, so it belongs before them.
std::vector<ItemExchanceCoinData> SharedCaches::itemExchanceCoinDatas;

namespace {
// Rows first to last share one list of columns, and the member number rises with the row.
struct PackColumns {
  int first, last;  // rows
  int number;       // that the first row's members have in their names
  const char* columns;
};
constexpr auto gemPack =
    "GemsPack#=Gems GemsPack#Sales=Gems2 CoinsPack#=Coins CoinsPack#Sales=Coins2 SavePack#=Bonus "
    "infinityHeartGemPack#=IH";
// Rows 1 to 21 each occur once. Gem packs 7 and 8 stand in rows 17 and 18, while combos take rows
// 7 to 12. A number of 0 goes with lists that have no # to fill.
constexpr PackColumns packs[] = {
    {1, 6, 1, gemPack},
    {17, 18, 7, gemPack},
    {19, 19, 0,
     "GemsPackNew=Gems GemsPackSalesNew=Gems2 CoinsPackNew=Coins CoinsPackSalesNew=Coins2 SavePackNew=Bonus "
     "infinityHeartGemPackNew=IH"},
    {7, 12, 1,
     "GemsCombo#=Gems GemsCombo#Sales=Gems2 CoinsCombo#=Coins CoinsCombo#Sales=Coins2 "
     "QuatityBoostCombo#=AllBoost "
     "lstBoostCombo#=IDBoost infinityHeartComboPack#=IH"},
    {13, 13, 0,
     "GemStarterPack=Gems2 CoinsStarterPack=Coins2 QuatityBoostStarterPack=AllBoost "
     "lstBoostStarterPack=IDBoost "
     "MoreStarterPack=Bonus"},
    {14, 14, 0,
     "GemSpecialOffer=Gems2 CoinSpecialOffer=Coins2 QuatityBoostSpecial=AllBoost lstBoostSpecial=IDBoost "
     "MoreSpecialPack=Bonus"},
    {15, 15, 0, "GemHelperPack=Gems2 QuatityBoostHelperPack=AllBoost lstBoostHelperPack=IDBoost"},
    {16, 16, 0,
     "GemMegaPack=Gems2 CoinMegaPack=Coins2 QuatityBoostMegaPack=AllBoost lstBoostMegaPack=IDBoost "
     "MoreMegaPack=Bonus"},
    {20, 20, 0, "GemsSeasonPass=Gems"},
    {21, 21, 0,
     "MerryGems=Gems MerryCoin=Coins MerryQuatityBoost=AllBoost lstBoostMerry=IDBoost MerryInfinity=IH "
     "MerryBonus=Bonus"},
};
}  // namespace

void ConnectDB::LoadDataShop() {
  LoadOnce(_tableShop, "Shop");
  // The member number is the pack's number plus the distance from its first row: row 18 gives 7 +
  // 18 - 17 = 8, so its Gems go to GemsPack8. A row that the table lacks leaves its members as
  // they were.
  for (const PackColumns& pack : packs)
    for (int row = pack.first; row <= pack.last; ++row)
      if (auto found = _tableShop.find(row); found != _tableShop.end())
        CopyColumns("GameSetting", found->second, pack.columns, pack.number + row - pack.first);
}

void ConnectDB::LoadInfoBosster() {
  for (const auto& [id, row] : Load<std::map<int, TableBoostShop>>("BoostShop")) {
    // Read before the booster check, so the heart price is set even if id 13 is no booster.
    if (id == 13) Tuning::priceBuyHeart = row.PriceBoost;
    if (BOOST_TYPE type; !FindBooster(id, type)) continue;
    CopyColumns("GameSetting", row,
                "PriceBoost_#=PriceBoost lvUnlockBoost_#=LevelUnlock QuantityBoost_#=Quantity "
                "BonusX3Boost_#=BonusX3",
                id);
    bool fraction = id == 6 || id == 11 || id == 12 || id == 26;
    CopyColumns("GameSetting", row, fraction ? "valueBoost_#=Infor" : "valueBoost_#=BonusX3", id);
    // Indexed by the id itself, not by BOOST_TYPE, so the array has to reach the highest booster
    // id.
    Tuning::LevelUnlockBoost[size_t(id)] = row.LevelUnlock;
  }
}

void ConnectDB::LoadStaterKit(int idPack) {
  // Other ids must stop here, as only kits 1 and 2 are asked for and at throws for a missing one.
  if (idPack != 1 && idPack != 2) return;
  LoadOnce(_tblStarterKit, "StarterKit", "1-2");
  CopyColumns("GameSetting", _tblStarterKit.at(idPack),
              "P#_Name=Lable P#_Gem=Gem P#_Coin=Coin QuantityBoostKit#=AllBoost lstBoostStarterKit#=IDBoost "
              "P#_SaleOffer=Offer P#_TimeSale=Times",
              idPack);
}

void ConnectDB::LoadPiggy() {
  CopyColumns("GameSetting", Load<PiggyData>("PiggyData"),
              "TimePiggy=Time GemPiggyMin=GemPiggyMin GemPiggyMax=GemPiggyMax GemColPiggy1=GemColPiggy1 "
              "GemColPiggy2=GemColPiggy2");
}

void ConnectDB::LoadBundle() {
  LoadOnce(_tableBundle, "Bundle", "1");
  CopyColumns("GameSetting", _tableBundle.at(1),
              "B1_Gem=Gem QuatityBoostBundle=AllBoost lstBoostBundle=IDBoost Title1=Lable");
}

void ConnectDB::LoadKeyIAP() {
  // Kept as a copy: the loaded map is a temporary, and a reference into it would dangle in the
  // loops below.
  const TableKeyIAP row = Load<std::map<int, TableKeyIAP>>("KeysIAPGem", "1").at(1);
  // The number goes into both names, so 3 copies Gem03 to IAP_GEM_PACK3.
  for (int i = 1; i <= 8; ++i) CopyColumns("GameConstan", row, "IAP_GEM_PACK#=Gem0#", i);
  for (int i = 1; i <= 6; ++i) CopyColumns("GameConstan", row, "IAP_COMBO#=Combo0#", i);
  CopyColumns("GameConstan", row,
              "IAP_WELCOMEPACK=WelcomePack IAP_WELCOMEPACK_SALE=WelcomepackSale "
              "IAP_SUPER_WELCOMEPACK=Superwelcomepack IAP_SUPER_WELCOMEPACK_SALE=SuperwelcomepackSale "
              "IAP_MEGA_WELCOMEPACK=Megawelcompack IAP_MEGA_WELCOMEPACK_SALE=MegawelcompackSale "
              "IAP_PiggyBank=Pigy");
}

void ConnectDB::LoadKeysBundle() {
  CopyColumns("GameConstan", Load<std::map<int, TableKeyBundleIAP>>("KeysIAPBundle", "1").at(1),
              "IAP_Bundle1=Bundle01 IAP_Bundle1_Sale=Bundle01Sale IAP_LimatedSale=Bundle01Predict "
              "IAP_StarterKit1=Kit01 IAP_StarterKit1_Sale=Kit01Sale IAP_StarterKit2=Kit02 "
              "IAP_StarterKit2_Sale=Kit02Sale IAP_HELPER_PACK=HelperPack "
              "IAP_SeasonPassSale=SeasonPassSale IAP_SeasonPass=SeasonPass");
}

void ConnectDB::LoadFeaturePack() { LoadOnce(_dicFeatureData, "FeaturePack"); }
void ConnectDB::LoadNoAds() { _objIAP = Load<IAPObject>("NoAdsIAP"); }

void ConnectDB::CheckIAPCountry() {
  // Starts true when a country is saved and turns false if a row lists that country. With rows for
  // FR and DE, a saved FR gives false and US gives true.
  Tuning::CountryAds = Preferences::Has("PLAYER_COUNTRY");
  for (const auto& [id, row] : Load<std::map<int, AdsCountryItem>>("IAPCountry"))
    if (row.CountryCode == Preferences::Text("PLAYER_COUNTRY")) Tuning::CountryAds = false;
}

void ConnectDB::LoadExchanceCoin() {
  LoadOnce(_tableExchancoinData, "ExchanceCoinShop");
  // The shared list is a copy sorted by rising index; the cached table keeps its own order.
  SharedCaches::itemExchanceCoinDatas = _tableExchancoinData;
  std::ranges::stable_sort(SharedCaches::itemExchanceCoinDatas, {}, &ItemExchanceCoinData::index);
}

void ConnectDB::LoadDataFPE() { LoadOnce(firstPurchaseDatas, "FirstPurchaseEvent"); }
void ConnectDB::GetWeekGiftShop() { tableWeeklyGift = Load<std::map<int, TableWeeklyGift>>("GiftWeekly"); }
void ConnectDB::GetDailyGiftShop() { tableDailyGift = Load<std::map<int, TableDailyGift>>("GiftDaily"); }
