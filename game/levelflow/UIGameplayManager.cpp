/*
 * Places the restaurant when the gameplay scene opens, shows the level's popups and brings the
 * player back to the map. Popups go through Show, which makes one under the canvas the first time
 * and reuses it later. Leaving runs from CheckShowWelcomePack, which may put up a pack instead, to
 * CheckBackMap with its advert, and on to Loading, which starts the map. The wasInterrupted flag
 * in GameSetting links these: once something else has been shown, the advert is skipped.
 */
#include "game/levelflow/UIGameplayManager.h"

#include <algorithm>

#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/RestaurantFacts.h"
#include "game/level/CustomerObject.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/levelflow/PopupPause.h"
#include "game/map/hub/UIWarningHandle.h"
#include "game/services/ads/RewardedInterstitialAds.h"
#include "game/shop/IAPControler.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"

COMPONENT(UIGameplayManager, Component);

void UIGameplayManager::OnEnabled() {
  Instance = this;
  InitRestaurant();
}

void UIGameplayManager::OnDisabled() {
  if (Instance == this) Instance = nullptr;
}

// Also a level that starts, or goes on after a tutorial, behind another window.
void UIGameplayManager::OnFrame() {
  if (!Stage::hasFocus) PauseWhileAway();
}

void UIGameplayManager::InitRestaurant() {
  const int id = GameSetting::IDRestaurant;
  if (!RestaurantFacts::Find(id)) return;
  // Comes before the template is created, which may need what the bundle holds.
  GameSetting::CheckLoadBundleRes(id);
  // Restaurant 1 has its own folder, "Prefab/Restaurant/Restaurant1"; others are found by name
  // alone, such as "Restaurant4".
  Object& restaurant =
      Templates::Create(Cat(id == 1 ? "Prefab/Restaurant/Restaurant" : "Restaurant", id), _parent.Get());
  restaurant.SetActive(true);
}

// ---- Popups ----

Object& UIGameplayManager::Show(Ref<Object>& popup, const char* path) {
  // The path counts only when the reference is empty; a popup that is still there is simply shown
  // again.
  if (!popup) popup = Templates::Create(path, _canvasScaler.Get());
  popup->SetActive(true);
  return *popup;
}

void UIGameplayManager::PauseWhileAway() {
  // OnFrame calls this in each frame without focus, so isOnPause is what keeps the pause from
  // being opened over and over.
  if (GameSetting::isStartGame && !TutorialManage::IsRunning() && !GameSetting::isOnPause &&
      !GameSetting::isGamewin && !LoadingNew::isStartLoading)
    onShowGamePause();
}
void UIGameplayManager::onShowWarningPause() {
  Show(_warningPause, "UI/Gameplay/WarningPause").Need<PopupPause>().ShowWarning();
}
void UIGameplayManager::onShowWarningLose() {
  Show(_warningLost, "UI/Gameplay/WarningReply").Need<PopupPause>().ShowWarning();
}
void UIGameplayManager::onShowNMC() {
  AudioManage::Play(&AudioManage::PalySoundOpen2nd);
  Show(_uiNeedMoreCus, "UI/Gameplay/NeedBuyCus").Need<NeedBuyCus>().Refresh();
}
void UIGameplayManager::onShowNMT() {
  AudioManage::Play(&AudioManage::PalySoundOpen2nd);
  Show(_uiNeedMoreTimes, "UI/Gameplay/NeedBuyTime").Need<NeedBuyTimes>().Refresh();
}

void UIGameplayManager::onShowChance(int type) {
  if (AudioManage::instance) AudioManage::instance->PalySoundOpen2nd();
  auto& offer = Show(_uiChance, "UI/Gameplay/UIChance").Need<UIChanceHandle>();
  if (type == 0) offer.Refresh();
  else offer.OnSetContent(LEVEL_TYPE(type));
}

void UIGameplayManager::onShowRate() {
  // Makes CheckBackMap leave out its advert, so the player does not get both.
  GameSetting::wasInterrupted = true;
  Show(_uiRate, "UI/Gameplay/Rate");
}

void UIGameplayManager::onShowLevelFail() {
  // An empty local reference makes Show create a new object on each call, and nothing here keeps
  // hold of it.
  Ref<Object> always;
  Show(always, "Prefab/LevelFailed");
}

void UIGameplayManager::OnInitNoInternet() {
  Ref<Object> always;
  Show(always, "Prefabs/UINoInternetEvent");
}

void UIGameplayManager::initPopUpWarning(int idType, Object& obj, const std::string& content, Vec2 endPos) {
  // While a bubble exists, further calls are ignored, even for another object.
  if (ObjectInit) return;
  ObjectInit = Templates::Create("Prefabs/UIWarning", &obj);
  UIWarningHandle& bubble = ObjectInit->Need<UIWarningHandle>();
  bubble.Show();
  bubble.ShowWarning(idType, obj, content, endPos, 1);
}

// ---- Back to the map ----

void UIGameplayManager::Loading() {
  // Without the loading screen nothing happens, and the return is not counted either.
  if (!LoadingNew::Instance) return;
  if (GameSetting::IDWorldMap == 1) LoadingNew::Instance->LoadingData(GameConstan::id_map1);
  if (GameSetting::IDWorldMap == 2) LoadingNew::Instance->LoadingData(GameConstan::id_map2);
  GameSetting::CountReturn();
}

void UIGameplayManager::CheckBackMap() {
  if (GameConstan::HasInternet() && !GameSetting::wasInterrupted) {
    // The two endings have different permissions: a win asks this object's isCanWhatchAdsInter, a
    // loss asks GameSetting's isCanShowAdsInter.
    if (isgamewin && isCanWhatchAdsInter) GameSetting::showAdsGameWin("GameWin", GameSetting::Num_Levels);
    if (isGameLose && GameSetting::isCanShowAdsInter)
      GameSetting::showAdsGameWin("Gamelose", GameSetting::Num_Levels);
  }
  // Cleared so that a second call for the same level shows no further advert.
  isgamewin = isGameLose = false;
  if (RewardedInterstitialAds::Instance) Run(LeaveAfterOffer());
  else Loading();
}

Sequence UIGameplayManager::LeaveAfterOffer() {
  // Waits for the reward box as well as the offer, so the map does not load while either is still
  // open.
  co_await Until([] { return !RewardedInterstitialAds::Instance && !BoxReward2020::Instance; });
  Loading();
}

bool UIGameplayManager::CheckExpireWelcomePack(int idPack) {
  // Any number other than 1 or 2 is taken as the mega pack.
  const char* stem = idPack == 1   ? "COUNT_DOWN_TIMER_STARTERPACK_1_"
                     : idPack == 2 ? "COUNT_DOWN_TIMER_SPECIAL_OFFER_1_"
                                   : "COUNT_DOWN_TIMER_MEGA_PACK_1_";
  DateTime end;
  // A missing or unreadable time counts as not expired, so a pack whose countdown has never
  // started can still be offered. An end equal to the present moment counts as expired.
  return GameSetting::TryParseExactFormat(Preferences::Text(Cat(stem, GameSetting::IDRestaurant)), end) &&
         end <= DateTime::Now();
}

void UIGameplayManager::CheckShowWelcomePack() {
  const int restaurant = GameSetting::IDRestaurant;
  const std::string shown = Cat("FIRST_SHOW_WELCOME_PACK_", restaurant);
  // Goes straight on to the map unless an offer is due. The first one for a restaurant needs no
  // waiting; after that _showSP must have reached SP_Num. With SP_Num 3, a count of 2 leads to the
  // map and 3 lets the offer through.
  if (!IAPControler::CanBuy() || GameSetting::SP_On != 1 || restaurant == 1 ||
      GameData::OnGetLevel(1) < GameSetting::LEVEL_UNLOCK_SP ||
      (GameSetting::_showSP < GameSetting::SP_Num && Preferences::Has(shown)))
    return CheckBackMap();
  if (!Preferences::Has(shown)) Preferences::SetText(shown, "Ok");
  // Starts the count again even if the search below finds no pack left to offer.
  GameSetting::_showSP = 0;

  constexpr const char* bought[] = {"BUY_STARTER_PACK_", "BUY_SPECIAL_OFFER_", "BUY_MEGA_PACK_"};
  int pack = 1;
  // Stops at the first pack that is neither bought nor expired: with 1 bought and 2 expired it
  // ends at 3. A result of 4 means none is left.
  while (pack <= 3 && (Preferences::Has(Cat(bought[pack - 1], restaurant)) || CheckExpireWelcomePack(pack)))
    ++pack;
  if (pack > 3) return CheckBackMap();

  // The pack takes the advert's place. CheckBackMap is not called on this path, so leaving waits
  // for a later call, which then finds wasInterrupted set.
  GameSetting::isCanShowAdsInter = false;
  GameSetting::wasInterrupted = true;
  if (pack == 1) UIController::Instance->InitWelcomePack();
  else if (pack == 2) UIController::Instance->InitSuperWelcomePack();
  else onShowMegaPack();
}
