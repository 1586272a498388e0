#pragma once
// What the popups of offers share: prices that may come late, and the counters above them.
#include "engine/controls/Button.h"
#include "game/shop/PackLabels.h"
#include "game/ui/popups/PopupBase.h"

class Offer : public PopupBase {
 public:
  Ref<Object> imgBlack;
  FIELDS(Offer, imgBlack)

  virtual void RefreshData() {}  // also when the store has told its prices
  void OnCreated() override;     // whoever overrides it calls it

 protected:
  // A pair, however often either is called. Gems are always among them.
  void OpenCounters(bool coins, bool lives = false);
  void CloseCounters(bool ShowTopbarMap = true);
  void FadeInBlack();

  template <class Seller>
  void Bind(const Ref<Button>& button, void (Seller::*tap)()) {
    button->onClick.Add(*this, [this, tap] { (static_cast<Seller*>(this)->*tap)(); });
  }

 private:
  bool hasCounters_ = false;
};

// A button on the map that opens an offer, from a level on.
class OfferButton : public Component {
 public:
  int level = 0;       // of world 1
  std::string bought;  // the preference that a purchase leaves, where the offer is for once
  FIELDS(OfferButton, level, bought)

  void OnCreated() override;
  void OnStarted() override { HideWhenOver(); }

 private:
  void HideWhenOver();
};

// Beside a Text: what a life costs.
class LifePrice : public Component {
 public:
  void OnEnabled() override;
};

// Hides its object once the player is rid of adverts.
class DisableNoAdsIcon : public Component {
 public:
  void OnCreated() override;
  void OnEnabled() override { EventDisableNoAdsIcon(); }

 private:
  void EventDisableNoAdsIcon();
};

// A pack's box that pops in whenever it is shown.
class ScaleBoxGroupIAP : public Component {
 public:
  void Show();
  void OnEnabled() override { Show(); }
};
