/*
 * Presents what a purchase contained and sends it to the counters. A box plays first; OnSetValue
 * then replaces it with the contents, which Fill reads from GameSetting by the kind of pack, and
 * brings in the claim button. Claim_IAP starts the flights, and HideWait gives them time before
 * Hide closes the popup along with the offer it was bought from. The kind is kept in _packType, so
 * OnSetValue has to get that far before a claim.
 */
#include "game/gallery/GroupRewardIAP.h"

#include "game/core/GameSetting.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/shop/HelperPack.h"
#include "game/shop/IAPControler.h"
#include "game/shop/IAPLimitedOffer.h"
#include "game/shop/IAPStarterKit.h"
#include "game/shop/PiggyBankManage.h"
#include "game/shop/ShopController.h"
#include "game/shop/WelcomeOffers.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(GroupRewardIAP, PopupBase);

using enum PACK_IAP;
using G = GameSetting;

Sequence IAPControler::IEWaitBoxEffect(int pack) {
  // The popup may not exist yet when the purchase is reported, so this waits for its Instance.
  co_await Until([] { return bool(GroupRewardIAP::Instance); });
  GroupRewardIAP::Instance->setValue(pack);
}

void GroupRewardIAP::setValue(int) {
  NewBox->object().SetActive(true);
  NewBox->Play("animation", true);
}

Sequence GroupRewardIAP::OnSetValue(PACK_IAP type) {
  co_await RealSeconds(2.5);
  box->object().SetActive(false);
  Effstyle->SetActive(true);
  // Fill reads this now, and Claim_IAP again when the button is pressed.
  _packType = type;
  Fill();
  Run(showbtnClaim());
}

void GroupRewardIAP::Fill() {
  // Takes the last character of the name, so COMBO_PACK5 gives 5. It works for a single digit
  // only; kinds without a number in their name don't use it.
  const int n = NameOf(_packType).back() - '0';  // among its kind
  // Builds the name of a GameSetting member: COMBO_PACK5 reads CoinsCombo5Sales and
  // GemsCombo5Sales, STARTERKIT2 reads P2_Coin and P2_Gem. Renaming those members breaks the
  // lookup.
  auto value = [n](const char* stem, const char* end) { return G::Member<int>(Cat(stem, n, end)); };
  // Relies on the order of PACK_IAP, as the ranges below do: whatever stands up to GEMS_PACK6
  // counts as a pack of gems.
  if (_packType <= GEMS_PACK6) {
    groupSmall->SetActive(true);
    txtGemSmall->SetText(Cat("+", value("GemsPack", "Sales")));
  } else if (IsBetween(COMBO_PACK1, COMBO_PACK4) || IsBetween(COMBO_PACK5, COMBO_PACK6)) {
    SetCoinGemCombo(value("CoinsCombo", "Sales"), value("GemsCombo", "Sales"), PackBoosters::OfCombo(n));
  } else if (IsBetween(STARTERKIT1, STARTERKIT2)) {
    SetCoinGemCombo(value("P", "_Coin"), value("P", "_Gem"), PackBoosters::OfKit(n));
  } else if (_packType == STARTERPACK) {
    SetCoinGemCombo(G::CoinsStarterPack, G::GemStarterPack,
                    {G::lstBoostStarterPack, G::QuatityBoostStarterPack});
  } else if (_packType == SPECIAL_OFFER) {
    SetCoinGemCombo(G::CoinSpecialOffer, G::GemSpecialOffer, {G::lstBoostSpecial, G::QuatityBoostSpecial});
  } else if (_packType == BUNDLE1) {
    SetCoinGemCombo(0, G::B1_Gem, {G::lstBoostBundle, G::QuatityBoostBundle});
  } else if (_packType == HELPERPACK) {
    SetCoinGemCombo(0, G::GemHelperPack, PackBoosters::OfHelper(G::HP_TypeBoost));
  }
  // These lie over an offer with a dark of its own.
  if (_packType == HELPERPACK || (IsBetween(STARTERPACK, SPECIAL_OFFER) && UIGameplayManager::Instance))
    Blen->SetEnabled(false);
}

// An amount of zero hides its icon, as the bundle does with coins. Claim_IAP later sends only
// icons that are shown, so this also decides what will fly.
void GroupRewardIAP::SetCoinGemCombo(int coins, int gems, PackBoosters boosters) {
  groupFull->SetActive(true);
  iCon_Coins->SetActive(coins != 0);
  iCon_Gems->SetActive(gems != 0);
  txtCoins->SetText(Cat("+", coins));
  txtGems->SetText(Cat("+", gems));
  PackLabels::ShowBoosters({NAMES_12(iCon_Boost)}, lstTxtBoost, boosters.WithFourth(26));
}

Sequence GroupRewardIAP::showbtnClaim() {
  co_await RealSeconds(0.3);
  // Set to nothing before it is switched on, so the button doesn't flash at its old size. It then
  // grows slightly past full size and settles back.
  ClaimBtn->scale = {};
  ClaimBtn->SetActive(true);
  co_await Tween::Scale(*ClaimBtn, 1.02f, 0.2f).Delay(0.1f).RealTime();
  Tween::Scale(*ClaimBtn, 1, 0.15f).RealTime();
}

void GroupRewardIAP::Claim_IAP() {
  Click();
  const MiniTopbar* bar = MiniTopbar::Instance.Get();
  // Boosters jump only if there is a bar to jump to. Starter kits also need their own popup open,
  // and the kinds from BUNDLE1 to HELPERPACK need the bar to be showing.
  const bool jump =
      bar && (IsBetween(STARTERKIT1, STARTERKIT6) ? bool(IAPStarterKit::Instance)
                                                  : !IsBetween(BUNDLE1, HELPERPACK) || bar->show);
  for (const Ref<Text>& amount : lstTxtBoost) amount->object().SetActive(false);
  // The jump flag implies a bar, so the pointer isn't null where imgBoost is read.
  for (const Ref<Object>& booster : {NAMES_12(iCon_Boost)})
    if (jump && booster->IsShown()) booster->Add<CoinGemEffect>().JumpEffect(*Point1, bar->imgBoost.Get());

  // Prefers the small bar and falls back on the map's. With neither, Send hides the figure and
  // lets nothing fly.
  Object* gems = bar ? bar->imgGem.Get() : TopBarMap::Instance ? TopBarMap::Instance->imgGems.Get() : nullptr;
  // Fill has no case for PIGGYBANK, so its gems are sent on the map even though they weren't shown
  // here.
  if (gemsSmall->IsShown() || (_packType == PIGGYBANK && TopBarMap::Instance)) Send(*gemsSmall, gems, false);
  if (iCon_Gems->IsShown()) Send(*iCon_Gems, gems, false);
  if (iCon_Coins->IsShown()) Send(*iCon_Coins, bar ? bar->imgCoin.Get() : nullptr, true);
  Run(HideWait());
  // Half a second later than the wait in HideWait, so the popup has begun to close before the game
  // may go back to the map.
  if (UIGameplayManager::Instance && !ShopController::Instance)
    After("HidenIapGamePlay", 3, [this] { HidenIapGamePlay(); });
}

void GroupRewardIAP::Send(Object& figure, Object* counter, bool coins) {
  Congrat->SetActive(false);
  figure.SetActive(false);
  AudioManage::Play(coins ? &AudioManage::PlayClickCoin : &AudioManage::PlayClickGem);
  if (!counter) return;
  EffectController& effects = *EffectController::Instance;
  const Vec2 from = figure.WorldPos(), to = counter->WorldPos();
  // Holds its values by copy, as it runs on arrival, after Send has returned.
  auto arrive = [coins, to] {
    AudioManage::Play(coins ? &AudioManage::PlayRunCoin : &AudioManage::PlayRunGem);
    EffectController::Instance->RunEffectTransForm(to, "EffectCoin(Clone)");
  };
  effects.MoveObjectBurst(coins ? "CoinFly(Clone)" : "GemFly(Clone)", from, to, speedEffect, radius, arrive,
                          true, 1);
  for (const char* trail : {"EffectPoint(Clone)", "EffectPointV3(Clone)"})
    effects.MoveEffectParabol(trail, from, to, speedEffect, radius, 0, {});
}

Sequence GroupRewardIAP::HideWait() {
  Effstyle->SetActive(false);
  ClaimBtn->SetActive(false);
  co_await Seconds(2.5);
  if (MiniTopbar::Instance) MiniTopbar::Instance->UpdateTopbar(true, true, true, true);
  Hide();
}

void GroupRewardIAP::HidenIapGamePlay() {
  // The level may have ended during the three seconds, so the manager is looked up again.
  if (G::isGamewin && UIGameplayManager::Instance) UIGameplayManager::Instance->CheckBackMap();
}

void GroupRewardIAP::Hide() {
  for (const Ref<Object>& part : {groupFull, groupSmall, ClaimBtn}) part->SetActive(false);
  const Ref<PopupBase> sellers[] = {HelperPack::instance, IAPManagerStarterPack::instance,
                                    UISpecialOfferHandle::Instance, IAPLimitedOffer::instance,
                                    PiggyBankManage::Instance};
  // The first seller in the list that exists is closed together with this popup. ClosePopUp then
  // does the final hiding a second later, which is why the direct call below is skipped.
  for (const Ref<PopupBase>& seller : sellers)
    if (seller) return void(Run(ClosePopUp(seller)));
  PopupBase::Hide();
}

// Takes the seller by value, because the array in Hide is gone by the time the pause ends.
// HelperPack is looked up afresh and closes through its own Close; for the others the qualified
// call runs the base's Hide and passes over an override of theirs. If the seller has vanished
// meanwhile, only this popup closes.
Sequence GroupRewardIAP::ClosePopUp(Ref<PopupBase> seller) {
  co_await Seconds(1);
  if (HelperPack::instance) {
    HelperPack::instance->Close();
  } else if (seller) {
    MiniTopbar::Close();
    seller->PopupBase::Hide();
  }
  PopupBase::Hide();
}
