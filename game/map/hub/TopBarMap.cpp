/*
 * Fills the counters of the bar, slides it in and out, and leads taps on it to popups and the
 * shop. OnCreated ties the bar to the map's events, while OnEnabled publishes Instance and reads
 * the numbers from GameConstan, DataManager and ManagerHeart. The coin and gem texts are state as
 * well as display: Count in TopBarMapAnimations.cpp starts from what they show, so whatever writes
 * them sets where the next count begins.
 */
#include "game/map/hub/TopBarMap.h"

#include "engine/draw/Camera.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/shop/ShopController.h"
#include "game/social/ManagerHeart.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/motion/Placing.h"
#include "game/ui/popups/UIController.h"

class DownloadBundleMap;

COMPONENT(TopBarMap, Component);

namespace {
constexpr float hiddenY = 285;  // above the screen's edge
// A number below zero shows as 0, so no keys less one still in flight reads 0 and not -1.
std::string Number(int number) { return ToText((long long)std::max(number, 0)); }
}  // namespace

// ---- Entry ----

void TopBarMap::OnCreated() {
  Offer(*this, Rank::OnMap);
  EventDispatcher& events = EventDispatcher::instance;
  events.AddListener(EventName::ClickBtnSetting, {this, &TopBarMap::ShowSetting});
  events.AddListener(EventName::ClickBtnShop, {this, &TopBarMap::ShowShop});
  events.AddListener(EventName::FinishFlyHeart, {this, &TopBarMap::RunAnimHeart});
  events.AddListener(EventName::ShowNavi, {this, &TopBarMap::ShowTopBar});
  events.AddListener(EventName::HideNavi, {this, &TopBarMap::HideTopBar});
  events.AddListener(EventName::ActiveDecorate, {this, &TopBarMap::ChangeShowTab});
  events.AddListener(EventName::AnimCoinTopbar, {this, &TopBarMap::RunAnimCoin});
  events.AddListener(EventName::AnimGemTopbar, {this, &TopBarMap::RunAnimGem});
  events.AddListener(EventName::ClickBtnVideo, {this, &TopBarMap::ShowVideoAds});
  events.AddListener(EventName::ActiveWatchAdsTopbarmapCoin, {this, &TopBarMap::ActiveObjWatchAds});
  GameSetting::ChangeUICoin(imgCoins->Need<Image>());
}

void TopBarMap::OnEnabled() {
  Instance = this;
  Showing = true;
  // This holds only until UpdateCoinGem below: when ManagerHeart exists, SetInfoHeart sets the
  // button again from the manager's own flag.
  if (btnAddHeart && (GameConstan::GetHeart() == GameConstan::maxHeart || GameSetting::CheckImmortalHeart()))
    btnAddHeart->SetActive(false);
  ConnectDB::LoadFreeBoostAdsData(5);
  UpdateCoinGem();
  WatchFreeCoins(10);
}

void TopBarMap::OnStarted() {
  if (!GameSetting::isPlayGame &&
      !(EffectController::Instance && EffectController::Instance->RunEffectCoingemWin))
    Run(CountEffect());
}

// ---- Numbers ----

void TopBarMap::UpdateCoinGem() {
  // Stands in until SetInfoHeart, which replaces it with the manager's text if there is a manager.
  txtsHeart->SetText(Number(GameConstan::GetHeart()));
  updateCoinGem();
  // Goes before UpdateKey, which prints maxLevelWorld after the slash.
  SetMaxKeyWorldMap();
  UpdateKey();
  UpdateCard();
  SetInfoHeart();
}

void TopBarMap::updateCoinGem() {
  txtsCoin->SetText(Number(GameConstan::GetCoin()));
  txtsGem->SetText(Number(GameConstan::GetGem()));
}

void TopBarMap::SetMaxKeyWorldMap() {
  constexpr int levels[] = {LevelCount(1), LevelCount(2), 120};
  const int world = GameSetting::IDWorldMap;
  // Worlds 1 to 3 use entries 0 to 2. Another number leaves maxLevelWorld as it was instead of
  // reading outside the array.
  if (world >= 1 && world <= 3) GameSetting::maxLevelWorld = levels[world - 1];
}

void TopBarMap::UpdateKey() {
  const int keys = DataManager::GetWorldMapKeys(GameSetting::IDWorldMap);
  // With 12 keys owned and isShowKey at 1 the text reads 11 before the slash. Once isShowKey is 0,
  // the next call, such as the one in PlayAnimationKey, shows 12.
  if (txtsKey) txtsKey->SetText(Cat(Number(keys - GameSetting::isShowKey), "/", GameSetting::maxLevelWorld));
}

void TopBarMap::UpdateCard() {
  if (txtsCard) txtsCard->SetText(Number(DataManager::GetDataCurrency().TotalCard - GameSetting::isShowCard));
}

void TopBarMap::SetInfoHeart() {
  if (!ManagerHeart::Instance) return;
  const ManagerHeart& lives = *ManagerHeart::Instance;
  infinityHeart->SetActive(lives.isActiveinfinityHeart);
  txtsHeart->object().SetActive(lives.isActivetxtHeart);
  txtsHeart->SetText(lives.strNumHeart);
  txtsTimeHeart->SetText(lives.strTimeHeart);
  btnAddHeart->SetActive(lives.isActiveBtnAddHeart);
  btnHeart->takesTaps = lives.isActiveBtnAddHeart;
}

// Writes the given numbers as they are, without the floor at 0 that Number sets. The coins and
// gems written here are where the next UpdateCoinsGemEffect starts.
void TopBarMap::SetCurrentCoinGemBoost(int numCoin, int numGem, int numHeart, int numCard) {
  txtsCoin->SetText(Cat(numCoin));
  txtsGem->SetText(Cat(numGem));
  txtsHeart->SetText(Cat(numHeart));
  txtsCard->SetText(Cat(numCard));
}

// ---- Coming and going ----

void TopBarMap::HideTopBar() {
  // From here on CounterOf answers null, even while the bar is still sliding away.
  Showing = false;
  tween1_.Kill();
  tween1_ = Tween::MoveY(object(), hiddenY, 0.5f);
}

void TopBarMap::ShowTopBar() {
  if (GameSetting::STATUSGAME != STATUSGAME::SceneMap && GameSetting::STATUSGAME != STATUSGAME::SceneDecorate)
    return;
  UpdateCard();
  SetInfoHeart();
  Showing = true;
  // A hide that is still sliding would go on towards hiddenY after the position is reset, so it is
  // stopped first.
  tween1_.Kill();
  object().pos = {};
  AnimShow();
  GameSetting::ChangeUICoin(imgCoins->Need<Image>());
}

// Drops the slots in one after the other: lives, coins, gems, keys, cards. With the header's
// defaults a slot starts at -55 + 105 = 50, falls to -55 * 1.15 = -63.25 in 0.18 s, waits and
// settles at -55. For the lives the wait is 0.07 / 1.3, about 0.05 s, so settling begins after
// some 0.23 s. Each following slot starts 0.04 s later.
void TopBarMap::AnimShow() {
  const struct {
    size_t slot;
    float over, settle, wait;
  } steps[] = {{1, scalerange, timeBackStep1, timedelayback / 1.3f},
               {2, scalerange2, timeBackStep1, timedelayback / 1.3f},
               {0, scalerange, timeBackStep1 + 0.1f, 0},
               {3, scalerange, timeBackStep1, timedelayback * 0.5f},
               {4, 1.05f, timeBackStep1, timedelayback * 0.5f}};
  float delay = 0;
  for (const auto& step : steps) {
    // A bar with fewer slots leaves out the step and its share of the delay, so no gap appears in
    // the row.
    if (step.slot >= lstImg.size()) continue;
    Object& slot = *lstImg[step.slot];
    // Moves left from an earlier show would pull the slot against the new ones.
    Tween::Kill(slot);
    slot.pos.y = defaulY + 105;
    Tween::MoveY(slot, defaulY * step.over, timeStep1).Delay(delay);
    Tween::MoveY(slot, defaulY, step.settle).Delay(delay + timeStep1 + step.wait);
    delay += timeStep;
  }
}

// Decoration needs only gems and cards.
void TopBarMap::ChangeShowTab(const Payload& decoration) {
  // A payload of false changes nothing, so the layout stays as it was last set.
  if (!decoration.As<bool>()) return;
  // Gems take the place of the lives, and cards stand 20 units beside where the coins were.
  const Vec2 second = lstImg[2]->LocalPos(), first = lstImg[1]->LocalPos();
  for (size_t slot : {3, 2, 1}) lstImg[slot]->SetActive(false);
  lstImg[4]->anchorMin = lstImg[4]->anchorMax = {0, 0.5f};
  lstImg[4]->SetLocalPos(second + Vec2{20, 0});
  lstImg[0]->SetLocalPos(first);
  Lift(object(), SortingLayer::Popup, 10);
}

// ---- Taps ----

void TopBarMap::ShowSetting() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  UIController::Instance->InitSetting();
}

void TopBarMap::ShowTutKey() {
  if (GameSetting::STATUSGAME != STATUSGAME::SceneMap || UIController::IsOpen<DownloadBundleMap>()) return;
  AudioManage::Play(&AudioManage::PlayLvBtnClick);
  UIController::Instance->InitPopupTutKey();
}

void TopBarMap::ShowTutCard() {
  if (GameSetting::STATUSGAME != STATUSGAME::SceneMap || UIController::IsOpen<DownloadBundleMap>()) return;
  AudioManage::Play(&AudioManage::PlayLvBtnClick);
  UIController::Instance->InitPopupTutCard();
}

void TopBarMap::ShowShop() { UIMapHandle::Instance->OnShowShop(0, false, true); }

void TopBarMap::BuyGems() {
  if ((ButtonMap::Instance && ButtonMap::Instance->isClick) || UIController::IsOpen<DownloadBundleMap>())
    return;
  ShowShop();
  GameSetting::OnLogEvent("Click_ShowShop", 1);
}

void TopBarMap::OpenShop(int tab, bool tell) {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  // With the shop already open the tap still sounds, but opens nothing and logs nothing.
  if (ShopController::Instance) return;
  UIMapHandle::Instance->OnShowShop(tab, false, true);
  if (tell) GameSetting::OnLogEvent("Click_ShowShop", 1);
}

void TopBarMap::BuyBossterOnLevel() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  UIMapHandle::Instance->OnShowShop(2, false, true);
  GameSetting::OnLogEvent("Click_ShowShop", 1);
}

void TopBarMap::BuyHeart() {
  if (GameConstan::GetHeart() == GameConstan::maxHeart || GameSetting::CheckImmortalHeart() ||
      UIController::IsOpen<DownloadBundleMap>())
    return;
  AudioManage::Play(&AudioManage::PlayButtonClick);
  UIController::Instance->InitPopupHeart();
}

void TopBarMap::BuyHeartForGems() {
  Click();
  if (GameConstan::GetHeart() >= GameConstan::maxHeart) return;
  const int price = GameSetting::priceBuyHeart, gems = GameConstan::GetGem();
  // The shop is told only what is lacking: at a price of 100 with 30 gems that is 70.
  if (gems < price) return UIController::Instance->InitShopAI(price - gems);
  // Keeps the balance from before the purchase, so it has to be set ahead of the grant.
  GameSetting::Current_Gems_Temp = gems;
  // The price goes in as a negative reward beside the heart, so paying and receiving are one
  // grant.
  GrantRewards({{REWARD_TYPE::Gems, -price}, {REWARD_TYPE::Heart, 1}},
               {"BuyHeart", "Topbarmap", "Topbarmap"});
  // Comes after the grant, because Count reads the new balance as its goal.
  UpdateCoinsGemEffect();
  if (ManagerHeart::Instance) ManagerHeart::Instance->PlusHeart();
}
