/*
 * Fills, sells and closes the welcome offers. The shared base runs the popup and asks GetTerms()
 * for the numbers, products, labels and timer key of the offer at hand; offers with boosters fill
 * their slots before they enter the base's OnEnabled(). Enabling shows the pack, then works out
 * the end time, from which OnFrame() keeps rewriting the countdown. Hide() closes the counters
 * that ShowPack() opened, except after a purchase while UIGameplayManager exists.
 */
#include "game/shop/WelcomeOffers.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/shop/IAPControler.h"
#include "game/shop/RewardIAP2020.h"
#include "game/ui/AudioManage.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/rewards/Counters.h"

COMPONENT(WelcomeOffer, Offer);
COMPONENT(IAPManagerStarterPack, WelcomeOffer);
COMPONENT(BoostedOffer, WelcomeOffer);
COMPONENT(UISpecialOfferHandle, BoostedOffer);
COMPONENT(IAPManagerMegaPack, BoostedOffer);

void WelcomeOffer::OnCreated() {
  Offer::OnCreated();
  Bind(btnBuy, &WelcomeOffer::buyIAPSales);
}

void WelcomeOffer::OnEnabled() {
  AudioManage::Play(&AudioManage::PlayIapSound);
  if (GameSetting::STATUSGAME == STATUSGAME::SceneGamePlay) GameSetting::StopAllAudio();
  ShowPack();
  RefreshData();
  FadeInBlack();
  UpdateUI();
}

void WelcomeOffer::ShowPack() {
  object().SetLocalPos({});
  imgBG->SetActive(true);
  OpenCounters(true);
}

void WelcomeOffer::RefreshData() {
  const Terms terms = GetTerms();
  txtRewardCoin->SetText(Cat(terms.coins));
  txtRewardGem->SetText(Cat(terms.gems));
  GameSetting::ChangeUICoin(*imgCoins);
  // The restaurant's number completes the key, so each restaurant has a timer of its own: in
  // restaurant 3 the starter pack uses "COUNT_DOWN_TIMER_STARTERPACK_1_3". This comes before
  // OnCountDownOffer(), which reads timeCount.
  timeCount = PackLabels::EndOf(Cat(terms.endKey, GameSetting::IDRestaurant), DateTime::Now(), terms.hours);
  OnShowSales();
  OnCountDownOffer();
}

void WelcomeOffer::UpdateUI() { txtMore->SetText(Cat("- ", GetTerms().discount, "%")); }

void WelcomeOffer::OnShowSales() {
  const Terms terms = GetTerms();
  PackLabels::ShowPrices(terms.price, terms.oldPrice, terms.product, terms.normal);
  // The discount and the countdown stay hidden until the store's data has loaded.
  objMore->SetActive(GameSetting::isLoadIAPDone);
  objCountDown->SetActive(GameSetting::isLoadIAPDone);
}

void WelcomeOffer::OnCountDownOffer() { txtTime->SetText(Countdown::Text(timeCount - DateTime::Now())); }

void WelcomeOffer::buyIAPSales() {
  IAPControler::Buy(GetTerms().product, *this, [this] {
    if (!UIGameplayManager::Instance) {
      // Counts up before Hide(), which closes the counters.
      Counters::CountUp();
      return Hide();
    }
    if (RewardIAP2020::Instance)
      RewardIAP2020::Instance->afterwards = [] { UIGameplayManager::Instance->CheckBackMap(); };
    PopupBase::Hide();  // the rewards need the counters; their popup gives them back
  });
}

void WelcomeOffer::Close() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Preferences::SetInt("OpenOffer", 1);
  if (UIGameplayManager::Instance) UIGameplayManager::Instance->Loading();
  // Goes through the override below, so the counters are closed as well.
  Hide();
}

void WelcomeOffer::Hide() {
  CloseCounters();
  PopupBase::Hide();
}

// Fills the three slots in order and hides the parent of a slot that has no booster. With two ids,
// slots 0 and 1 get pictures and slot 2 disappears; ids after the third are not shown. One count
// serves all slots.
void BoostedOffer::SetRewardBoost(const PackBoosters& boosters) {
  const std::array pictures{NAMES_3(imgBoost)};
  const std::array amounts{NAMES_3(txtRewardBoost)};
  for (size_t i = 0; i < pictures.size(); ++i) {
    pictures[i]->object().Parent()->SetActive(i < boosters.ids.size());
    if (i < boosters.ids.size()) pictures[i]->SetSprite(GetSpriteBoost::GetSprite(boosters.ids[i]));
    amounts[i]->SetText(Cat("x", boosters.count));
  }
}

// ---- The three ----

using G = GameSetting;

void IAPManagerStarterPack::OnEnabled() {
  if (!instance) instance = this;
  WelcomeOffer::OnEnabled();
}

WelcomeOffer::Terms IAPManagerStarterPack::GetTerms() const {
  // Filled by position, so the order must match Terms. The two labels are easily swapped: txtPrice
  // takes the price to pay and txtPriceSale the old one.
  return {G::CoinsStarterPack,
          G::GemStarterPack,
          G::MoreStarterPack,
          GameConstan::IAP_WELCOMEPACK_SALE,
          GameConstan::IAP_WELCOMEPACK,
          *txtPrice,
          *txtPriceSale,
          "COUNT_DOWN_TIMER_STARTERPACK_1_",
          24};
}

void UISpecialOfferHandle::OnEnabled() {
  if (!Instance) Instance = this;
  SetRewardBoost({G::lstBoostSpecial, G::QuatityBoostSpecial});
  WelcomeOffer::OnEnabled();
}

WelcomeOffer::Terms UISpecialOfferHandle::GetTerms() const {
  return {G::CoinSpecialOffer,
          G::GemSpecialOffer,
          G::MoreSpecialPack,
          GameConstan::IAP_SUPER_WELCOMEPACK_SALE,
          GameConstan::IAP_SUPER_WELCOMEPACK,
          *txtPriceThap,
          *txtPriceCao,
          "COUNT_DOWN_TIMER_SPECIAL_OFFER_1_",
          48};
}

void IAPManagerMegaPack::OnEnabled() {
  if (!Instance) Instance = this;
  SetRewardBoost({G::lstBoostMegaPack, G::QuatityBoostMegaPack});
  WelcomeOffer::OnEnabled();
}

WelcomeOffer::Terms IAPManagerMegaPack::GetTerms() const {
  return {G::CoinMegaPack,
          G::GemMegaPack,
          G::MoreMegaPack,
          GameConstan::IAP_MEGA_WELCOMEPACK_SALE,
          GameConstan::IAP_MEGA_WELCOMEPACK,
          *txtPriceThap,
          *txtPriceCao,
          "COUNT_DOWN_TIMER_MEGA_PACK_1_",
          48};
}
