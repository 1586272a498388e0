/*
 * Splits a price into the coins the player has and gems for the rest, then hands both parts to the
 * upgrade, or the gems to the wheel. The rate belongs to a restaurant and must be above zero
 * before anything is divided by it. Paying first checks the gems, and a lack of them leads to an
 * advert offer or the shop while this popup stays open. The video button is a separate path: it
 * counts the view, grants the promised coins, shows them in a box and closes the popup.
 */
#include "game/upgrades/ConvertCoinToGem.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/GameController.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/rewards/SpinWheel.h"
#include "game/services/ads/RewardedInterstitialAds.h"
#include "game/services/ads/VideoOffer.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/upgrades/InfoUpgrade.h"
#include "game/upgrades/PopupUpgrade.h"

COMPONENT(ConvertCoinToGem, PopupBase);

namespace {
constexpr auto videosToday = "CONVERT_ADS_QUANTITY";

// Whose rate holds: that of the upgrades on sale, else that of the newest restaurant.
int Restaurant() {
  if (PopupUpgrade::Instance) return PopupUpgrade::Instance->restaurant;
  return GameSetting::NewestRes();
}
int CoinsPerGem() { return ConnectDB::GetGemRestConvert(Restaurant()); }
}  // namespace

void UIController::InitPopupConvertCoinToGem(int totalCoin, int id) {
  if (CoinsPerGem() <= 0) return Log(Cat("gems have no rate in restaurant ", Restaurant()));
  Open("Prefabs/BGConvertGem").Need<ConvertCoinToGem>().OnConvert(totalCoin, id);
}

void ConvertCoinToGem::OnEnabled() {
  Instance = this;
  object().scale = {1, 1};
  if (InfoUpgrade::Instance) {
    imgBlack->color = InfoUpgrade::dark;
    // Hide makes the opposite call, so the two must stay paired.
    InfoUpgrade::Instance->SetUIBlur(false);
  } else {
    GameSetting::setAlphaBlack(imgBlack->object());
  }
  if (GameController::Instance) GameController::Instance->CheckLastTimeLogin();
  CheckShowConvertAds();
}

void ConvertCoinToGem::CheckShowConvertAds() {
  ConnectDB::LoadFreeBoostAdsData(4);
  // Restaurant 1 has place 0. A number of 0 or less wraps to a huge unsigned value, which fails
  // the bounds check below and leaves the button off.
  const size_t place = size_t(Restaurant() - 1);
  const bool on =
      place < std::size(GameSetting::FreeBoostAdsOnOff) && GameSetting::FreeBoostAdsOnOff[place] == 1;
  btnWatchAds->object().SetActive(on && Preferences::Int(videosToday) < GameSetting::FreeBoostAdsQuantity);
  // RewardAds later grants this same list, so the amount on the button and the amount given agree.
  RewardsAds = {{REWARD_TYPE::Coins, GameSetting::FreeBoostAdsReward}};
  txtCoinReward->SetText(Cat("+", GameSetting::FreeBoostAdsReward));
}

void ConvertCoinToGem::OnConvert(int totalCoin, int id) {
  const int rate = CoinsPerGem();
  if (rate <= 0) return Hide();
  CoinShowConvert = totalCoin;
  currentCoin = std::min(GameConstan::GetCoin(), totalCoin);
  // Rounds up, so that a started gem is a whole one: a price of 1000 with 730 coins at a rate of
  // 100 lacks 270, and (270 + 99) / 100 gives 3. With enough coins the result is 0.
  Gem = (totalCoin - currentCoin + rate - 1) / rate;
  Log(Cat("converts with ", currentCoin, " coins and ", Gem, " gems for purpose ", id));
  txtCoin->SetText(Cat(currentCoin));
  txtGem->SetText(Cat(Gem));
  GameSetting::ChangeUICoin(*imgCoins);
  if (id != ForUpgrade && id != ForSpin) return;
  // Clearing first keeps a second OnConvert from adding another handler, which would pay twice on
  // one click. For other purposes the button is left as it is.
  btnUpgrade->onClick.Clear();
  btnUpgrade->onClick.Add(*this, [this, id] { id == ForUpgrade ? OnUpgrade() : OnDoSpin(); });
}

bool ConvertCoinToGem::HasGems() const {
  // The balance is read anew at each click, so gems gained since the popup opened count. With 3 of
  // 5 gems, the shop is opened for 2.
  const int missing = Gem - GameConstan::GetGem();
  if (missing > 0) UIController::Instance->InitShopAI(missing);
  return missing <= 0;
}

void ConvertCoinToGem::OnUpgrade() {
  Click();
  const int missing = Gem - GameConstan::GetGem();
  // The advert offer comes before the shop. If it is taken up, nothing is paid here and the popup
  // stays.
  if (missing > 0 && RewardedInterstitialAds::OfferForUpgrade(0, missing)) return;
  if (!HasGems()) return;
  if (InfoUpgrade::Instance) InfoUpgrade::Instance->UpgradeRes(currentCoin, Gem);
  OnHide();
}

void ConvertCoinToGem::OnDoSpin() {
  if (!HasGems()) return;
  if (SpinWheel::Instance) SpinWheel::Instance->DoSpinConvert(Gem);
  OnHide();
}

void ConvertCoinToGem::OnHide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Hide();
}

void ConvertCoinToGem::Hide() {
  // OnHide and the direct calls both pass through here, so the blur is switched back however the
  // popup closes.
  if (InfoUpgrade::Instance) InfoUpgrade::Instance->SetUIBlur(true);
  PopupBase::Hide();
}

// ---- Videos ----

void ConvertCoinToGem::WatchAds() {
  Click();
  WatchOnMap(*this, "Convert", [this] { Run(RewardAds()); });
}

Sequence ConvertCoinToGem::RewardAds() {
  co_await EndOfFrame();
  {
    // The view and the reward belong to one transaction, which ends with this block, before the
    // bar and the box are opened.
    SaveTransaction together;
    if (GameSetting::STATUSGAME == STATUSGAME::SceneMap) CountVideoTasks();
    Preferences::SetInt(videosToday, Preferences::Int(videosToday) + 1);
    GrantRewards(RewardsAds, {"Convert_Ads", Cat("Upgrade_Res", Restaurant()), ""});
  }
  MiniTopbar::Open(true, true, false, false);
  // The exchange leaves the list empty, so these rewards are handed on only once; enabling the
  // popup fills it again.
  BoxReward2020::Present(std::exchange(RewardsAds, {}));
  Hide();
}

Sequence ConvertCoinToGem::WaitSetIDAdsInter(int ID) {
  co_await Until([] { return bool(RewardedInterstitialAds::Instance); });
  if (ID == 1 || ID == 2) {
    RewardedInterstitialAds::Instance->SetID(ID);
    // ID 1 is worth exactly the missing coins, so 270 for a price of 1000 with 730 at hand; ID 2
    // takes its value from the table. Any other ID only closes the popup.
    RewardedInterstitialAds::Instance->SetValueReward(
        ID == 1 ? CoinShowConvert - currentCoin : ConnectDB::TableRewardIntertitialAds.UpgradeCoin);
  }
  Hide();
}
