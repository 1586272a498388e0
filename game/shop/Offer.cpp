/*
 * Gives offer popups their late price refresh and their counters, and holds small components for
 * offer buttons, labels and boxes. An offer registers for prices in OnCreated and redraws through
 * RefreshData only while it is on. OfferButton and DisableNoAdsIcon listen to the same event and
 * hide themselves when their condition is met.
 */
#include "game/shop/Offer.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(Offer, PopupBase);
COMPONENT(OfferButton, Component);
COMPONENT(LifePrice, Component);
COMPONENT(DisableNoAdsIcon, Component);
COMPONENT(ScaleBoxGroupIAP, Component);

void Offer::OnCreated() {
  PackLabels::WhenPricesCome(*this, [this] {
    if (IsOn()) RefreshData();
  });
}

void Offer::OpenCounters(bool coins, bool lives) {
  // The flag lets only the first call through; a second one, even with other counters, changes
  // nothing until CloseCounters has run.
  if (!std::exchange(hasCounters_, true)) MiniTopbar::Open(coins, true, false, lives);
}

void Offer::CloseCounters(bool ShowTopbarMap) {
  if (std::exchange(hasCounters_, false)) MiniTopbar::Close(ShowTopbarMap);
}

void Offer::FadeInBlack() { GameSetting::setAlphaBlack(*imgBlack); }

void OfferButton::OnCreated() {  // the event follows each purchase
  EventDispatcher::instance.AddListener(EventName::DisableNoAdsIcon, {this, &OfferButton::HideWhenOver});
}

// This only hides: when the level is reached later, nothing here turns the button on again.
void OfferButton::HideWhenOver() {
  if (GameSetting::STATUSGAME != STATUSGAME::SceneMap || GameData::OnGetLevel(1) < level ||
      Preferences::Has(bought))
    object().SetActive(false);
}

void LifePrice::OnEnabled() {
  object().Need<Text>().SetText(Cat("+<sprite=heart>  <sprite=gem>", GameSetting::priceBuyHeart));
}

void DisableNoAdsIcon::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::DisableNoAdsIcon,
                                        {this, &DisableNoAdsIcon::EventDisableNoAdsIcon});
}

void DisableNoAdsIcon::EventDisableNoAdsIcon() {
  if (!DataManager::m_DataCurrency.NoAds.empty()) object().SetActive(false);
}

void ScaleBoxGroupIAP::Show() {
  // Ends a pop that is still running, which would otherwise pull at the scale together with the
  // new one.
  Tween::Kill(object());
  object().scale = {0.6f, 0.6f};
  // Each delay is the end of the step before: up to 1 at 0.1 seconds, 1.03 at 0.3, back to 1 at
  // 0.45.
  for (const Motion& motion : {Motion{Motion::Scale, 1, 0, 0.1f}, Motion{Motion::Scale, 1.03f, 0.1f, 0.2f},
                               Motion{Motion::Scale, 1, 0.3f, 0.15f}})
    motion.Play(object());
}
