/*
 * Shows offers whose rewards are laid out as figures, and sells them through IAPControler.
 * TablePack does the common work: Figures ties reward types to objects and texts, DisableReward
 * clears them, ShowRewards turns on what the offer holds and ShowSale writes the prices.
 * NoAdsController sells two products side by side, while FeaturePackController goes through three
 * packs, with the current number and the end of its time kept in Preferences. For both, IsDue
 * tells whether to offer and Offer records that it was done.
 */
#include "game/shop/TablePacks.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/shop/IAPControler.h"
#include "game/shop/ShopController.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"

COMPONENT(TablePack, Offer);
COMPONENT(IAPBase, TablePack);
COMPONENT(NoAdsController, IAPBase);
COMPONENT(FeaturePackController, TablePack);

namespace {
constexpr Stamp noAdsOffered{"NoAdsOffered"};
}

// The number is compared with the value of REWARD_TYPE, so it has to follow that enum. A reward
// whose type is not listed gets no figure and does not appear.
std::vector<TablePack::Figure> TablePack::Figures() const {
  return {{0, objIH, txtIH},           {14, objCoin, txtCoin},       {15, objGem, txtGem},
          {1, objBoost1, txtBoost1},   {3, objBoost3, txtBoost3},    {5, objBoost5, txtBoost5},
          {6, objBoost6, txtBoost6},   {7, objBoost7, txtBoost7},    {8, objBoost8, txtBoost8},
          {9, objBoost9, txtBoost9},   {10, objBoost10, txtBoost10}, {11, objBoost11, txtBoost11},
          {26, objBoost26, txtBoost26}};
}

// Call it before ShowRewards, which turns figures on but never off; rewards of the previous pack
// would otherwise stay visible.
void TablePack::DisableReward() {
  for (const Figure& figure : Figures()) figure.object->SetActive(false);
}

void TablePack::ShowRewards(const std::vector<Reward>& rewards, std::string_view beforeMoney) {
  GameSetting::ChangeUICoin(*imgCoin);
  for (const Figure& figure : Figures())
    for (const auto& [type, amount, world] : rewards) {
      // An amount of 0 leaves the figure hidden, so callers may pass rewards that a pack does not
      // have. If a type comes twice, the later amount replaces the earlier one.
      if (int(type) != figure.kind || amount <= 0) continue;
      const bool money = type == REWARD_TYPE::Coins || type == REWARD_TYPE::Gems;
      figure.object->SetActive(true);
      // Unlimited lives are given in minutes and shown as a length of time. Three boosters read
      // "x3", while 500 gems read "500" or "x500", depending on beforeMoney.
      figure.amount->SetText(type == REWARD_TYPE::HeartIntiny ? Countdown::Length(amount * 60)
                                                              : Cat(money ? beforeMoney : "x", amount));
    }
}

void TablePack::ShowSale(const std::string& product, const std::string& old, int discount) {
  PackLabels::ShowPrices(*txtPrice, *txtSale, product, old);
  txtMore->SetText(Cat("-", discount, "%"));
  // The discount badge follows the old price: it is shown only if ShowPrices has left that text
  // active.
  objMore->SetActive(txtSale->object().IsActive());
}

// ---- Without adverts ----

std::vector<TablePack::Figure> IAPBase::Figures() const {
  // DisableReward and ShowRewards call the virtual Figures, so the added entry is cleared and
  // filled without code of its own.
  std::vector<Figure> figures = TablePack::Figures();
  figures.push_back({int(REWARD_TYPE::Heart), objBoost13, txtBoost13});
  return figures;
}

void IAPBase::ShowUIReward() {
  DisableReward();
  // Four boosters still fit in one column; the fifth brings the second.
  gridLayout->columns = objIAP.LstIDBoost.size() > 4 ? 2 : 1;
  ShowRewards(PairRewards(objIAP.LstIDBoost, objIAP.LstQuantityReward), "x");
}

void NoAdsController::OnCreated() {
  Offer::OnCreated();
  Bind(btnClose, &NoAdsController::ClosePopup);
  Bind(btnBuyIAP, &NoAdsController::buyIAPs);
  Bind(btnBuyPackAds, &NoAdsController::buyNoAds);
}

void NoAdsController::OnEnabled() {
  if (!instance) instance = this;
  // Taken anew whenever the popup is shown, and before UpdateUI, which reads the rewards and the
  // discount from it.
  objIAP = ConnectDB::_objIAP;
  UpdateUI();
}

void NoAdsController::UpdateUI() {
  ShowUIReward();
  UpdateIAP();
}

// Also run by RefreshData, so new prices are shown without building the rewards again.
void NoAdsController::UpdateIAP() {
  ShowSale(GameConstan::IAP_REMOVE_ADS_SALE, GameConstan::IAP_REMOVE_ADS, objIAP.Bonus);
  PackLabels::ShowPrice(*txtPriceNoAds, GameConstan::IAP_REMOVE_ADS_NORMAL);
}

void NoAdsController::buyIAPs() { IAPControler::Buy(GameConstan::IAP_REMOVE_ADS_SALE, *this); }
void NoAdsController::buyNoAds() { IAPControler::Buy(GameConstan::IAP_REMOVE_ADS_NORMAL, *this); }

bool NoAdsController::IsDue() {
  return GameSetting::showNoAds && GameSetting::NoAdsCount == 0 && IAPControler::CanBuy() &&
         DataManager::m_DataCurrency.NoAds.empty() && !noAdsOffered.IsToday();
}

void NoAdsController::Offer() {
  // The count and the day's stamp each make IsDue false, and both are set before the popup is
  // asked for, so the map can't offer it twice.
  GameSetting::NoAdsCount = 1;
  noAdsOffered.SetNow();
  UIController::Instance->InitNoAdsIAP();
}

void NoAdsController::ClosePopup() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  object().Destroy();
}

// ---- Feature packs ----

void FeaturePackController::OnCreated() {
  Offer::OnCreated();
  Bind(btnBuyIAP, &FeaturePackController::buyIAPs);
  if (btnClose) Bind(btnClose, &FeaturePackController::Close);
}

void FeaturePackController::OnEnabled() {
  if (!instance) instance = this;
  Click();
  // LoadDataAndUI reads the number without a fallback, so the first pack must be stored before it
  // runs.
  if (!Preferences::Has(FeatureKey::IDPack)) Preferences::SetInt(FeatureKey::IDPack, 1);
  // As a card in the shop it leaves the counters and the map's bars to ShopController. As a popup
  // it handles them itself, and Close gives them back.
  if (!ShopController::Instance) {
    OpenCounters(true, true);
    FadeInBlack();
    MapBars::Hide();
  }
  LoadDataAndUI();
}

// Nobody is called to a pack that was bought on sale and costs more now: it waits in the shop.
bool FeaturePackController::IsDue() {
  const int pack = Preferences::Int(FeatureKey::IDPack, 1);
  return GameSetting::FeaturePack == 0 && IAPControler::CanBuy() && IsOnSale(pack) &&
         GameData::OnGetLevel(1) >= ConnectDB::_dicFeatureData[pack].LevelUnlock;
}

void FeaturePackController::Offer() {
  constexpr auto pack = FeatureKey::IDPack, until = FeatureKey::COUNT_DOWN_TIME;
  const DateTime now = DateTime::UtcNow();
  // The third pack is followed by itself: 1 leads to 2, 2 to 3, and 3 to 3.
  const int current = Preferences::Int(pack, 1), next = std::min(current + 1, 3);
  if (PackLabels::EndOf(until, now, ConnectDB::_dicFeatureData[current].TimeCountDown) <= now) {
    // The pack and the end of its time belong together. If only the number were stored, the new
    // pack would meet an end that has already passed.
    Preferences::Transaction together;
    Preferences::SetInt(pack, next);
    PackLabels::Begin(until, now, ConnectDB::_dicFeatureData[next].TimeCountDown);
  }
  GameSetting::FeaturePack = 1;
  UIController::Instance->InitFeaturePack();
}

void FeaturePackController::LoadDataAndUI() {
  pack_ = Preferences::Int(FeatureKey::IDPack);
  // A number out of range or without data falls back to pack 3. Product uses pack_ - 1 as an
  // index, so pack_ must stay from 1 to 3.
  if (pack_ < 1 || pack_ > 3 || !ConnectDB::_dicFeatureData.contains(pack_)) pack_ = 3;
  featureData = ConnectDB::_dicFeatureData[pack_];
  ShowUIReward();
  ShowUIIAP();
  // CountTime can call this method again, so the old timer goes first, or two would run. The
  // direct call to CountTime fills the clock without waiting a second; it comes after Every
  // because it may stop the timer.
  StopTimers();
  Every("CountTime", 1, 1, [this] { CountTime(); });
  CountTime();
}

void FeaturePackController::ShowUIReward() {
  DisableReward();
  txtName->SetTerm(Cat("Shop/Feature", pack_));
  imgPack->SetSprite(Cat("pack_feature_", pack_));
  const size_t boosters = featureData.LstIDBoost.size();
  // Two boosters get 0.8 * 1.5 = 1.2 in the shop and 1.8 in the popup; four get 0.8 and 1.2.
  const float scale =
      (ShopController::Instance ? 0.8f : 1.2f) * (boosters > 3 ? 1 : 1.5f);  // fills its shelf
  gridLayout->object().scale = {scale, scale};
  std::vector<Reward> rewards = PairRewards(featureData.LstIDBoost, featureData.LstQuantityReward);
  rewards.insert(rewards.end(), {{REWARD_TYPE::Gems, featureData.Gem},
                                 {REWARD_TYPE::Coins, featureData.Coin},
                                 {REWARD_TYPE::HeartIntiny, featureData.IH}});
  ShowRewards(rewards, "");
}

bool FeaturePackController::IsOnSale(int pack) {
  // Packs 1 and 2 are on sale whenever they are shown; pack 3 is until its purchase key exists.
  return pack < 3 || !Preferences::Has(Cat(FeatureKey::FeaturePackBuy, 3));
}

std::string FeaturePackController::Product(bool sale) const {
  using P = Products;
  static constexpr const Preference<std::string>* products[][2] = {
      {&P::IAP_FEATURE_PACK1, &P::IAP_FEATURE_PACK1_SALE},
      {&P::IAP_FEATURE_PACK2, &P::IAP_FEATURE_PACK2_SALE},
      {&P::IAP_FEATURE_PACK3, &P::IAP_FEATURE_PACK3_SALE}};
  // The bool picks the column: pack 2 on sale is products[1][1], its regular price products[1][0].
  return *products[pack_ - 1][sale];
}

void FeaturePackController::ShowUIIAP() {
  // On sale the regular product supplies the old price. Off sale there is none to compare with,
  // and the clock disappears too.
  ShowSale(Product(IsOnSale(pack_)), IsOnSale(pack_) ? Product(false) : "", featureData.Bonus);
  objClock->SetActive(IsOnSale(pack_));
}

void FeaturePackController::CountTime() {
  const DateTime now = DateTime::UtcNow();
  // The length is at least 1 because this method and LoadDataAndUI call each other: a new time of
  // length 0 would be over at once, and the two would go on without end.
  const double left =
      PackLabels::EndOf(FeatureKey::COUNT_DOWN_TIME, now, std::max(featureData.TimeCountDown, 1)) - now;
  if (left > 0) return txtTime->SetText(Countdown::Text(left));
  StopTimers();
  // A popup on the map keeps showing its pack when the time is over; the change to the next is
  // then left to Offer.
  if (!ShopController::Instance) return;
  {
    Preferences::Transaction together;
    // Packs 1 and 2 get their purchase key here as well, though only their time ran out. Pack 3
    // just loses its old end, so its time can begin again.
    if (pack_ < 3) {
      Preferences::SetText(Cat(FeatureKey::FeaturePackBuy, pack_), "Ok");
      Preferences::SetInt(FeatureKey::IDPack, pack_ + 1);
    }
    Preferences::Delete(FeatureKey::COUNT_DOWN_TIME);
  }
  LoadDataAndUI();
}

// Until it is loaded anew, the next pack's time must not begin with this one's length.
void FeaturePackController::buyIAPs() {
  // Chooses the product by the same test as ShowUIIAP, so what is charged matches the price on the
  // card.
  IAPControler::Buy(Product(IsOnSale(pack_)), *this, [this] { StopTimers(); });
}

void FeaturePackController::Close() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  CloseCounters();
  MapBars::Show();
  Hide();
}
