/*
 * Runs the popups that pay coins, gems or a life for a watched video, and the top bar button that
 * leads to the coins. Coins and lives share a rationed base: a video that pays raises a stored
 * count and stamps the time, and the checks that show the buttons read both. The gem offer keeps a
 * count too, but nothing here limits it or makes the player wait. In all three the counts and the
 * reward are saved in one transaction, and the reward box is opened only after that transaction
 * has closed.
 */
#include "game/services/ads/FreeOffers.h"

#include "engine/draw/Camera.h"
#include "engine/time/Tween.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/PlayerPrefKey.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ManageLevel.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/social/ManagerHeart.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/popups/ShrinkAway.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"

class DownloadBundleMap;

COMPONENT(RationedOffer, VideoOffer);
COMPONENT(FreeCoins, RationedOffer);
COMPONENT(IAPAds, VideoOffer);
COMPONENT(PopupHeart, RationedOffer);

namespace {
using Key = PlayerPrefKey;
// The coins are stamped by the UTC clock, while the life's stamp takes the default one, so the two
// must not be compared with each other.
constexpr Stamp lastCoins{Key::ADS_FREECOINS_TIME, DateTime::UtcNow}, lastLife{Key::ADS_HEART_TIME};

void CountUp(const char* key) { Preferences::SetInt(key, Preferences::Int(key) + 1); }

template <class Popup>
void Bind(Button& button, Popup* popup, void (Popup::*step)()) {
  // Clearing first leaves the button with this one handler, however often it is bound.
  button.onClick.Clear();
  button.onClick.Add(*popup, [=] { (popup->*step)(); });
}
}  // namespace

// WatchAds and OnclickBtnClose are virtual, so these pointers to the base methods still run the
// version of the popup that is open.
void RationedOffer::SetEventButton() {
  Bind(*btnWatchAds, this, &RationedOffer::WatchAds);
  Bind(*btnClose, this, &RationedOffer::OnclickBtnClose);
}

void RationedOffer::OnclickBtnClose() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Hide();
}

// Callers hold a SaveTransaction around this and the grant, so that a video can't be counted
// without its reward, or paid without being counted.
void RationedOffer::CountVideo(const char* countKey, const Stamp& last) {
  CountVideoTasks();
  CountUp(countKey);
  last.SetNow();
}

// ---- Coins ----

void FreeCoins::OnCreated() {
  instance = this;
  SetEventButton();
}

void FreeCoins::OnEnabled() {
  ConnectDB::LoadFreeBoostAdsData(5);
  const int coins = GameSetting::FreeBoostAdsReward;  // which the next offer of any kind overwrites
  // The popup keeps its own copy of the amount, so the sum in the text is also the sum that
  // RewardAds pays later.
  RewardsAds = {{REWARD_TYPE::Coins, coins}};
  txtFree->SetTerm("Sure");
  txtReward->SetText(Cat(coins));
  txtContent->SetText(Message("WatchAds1", coins, "Want_more_coin"));
  GameSetting::ChangeUICoin(*imgCoin);
  GameSetting::setAlphaBlack(*imgBlack);
}

void FreeCoins::WatchAds() {
  Watch("Free_Coins", 0, [this] {
    GameSetting::AppsFlyerLogEvent("reward_ads_coins");
    GameSetting::SetLevelStartEndGroup(GameSetting::Num_LevelsTmp);
    MyFirebaseTracking::TrackAdsTopbarCoin(GameSetting::IDResTracking, GameSetting::LevelStartGroup,
                                           GameSetting::LevelEndGroup, GameSetting::isUserTest);
    RewardAds();
  });
}

// The inner block ends the transaction before the event goes out and the box opens, so both follow
// a finished grant.
void FreeCoins::RewardAds() {
  {
    SaveTransaction together;
    CountVideo(Key::ADS_FREECOINS, lastCoins);
    GrantRewards(RewardsAds, {"Free_Coins_Ads", Cat("Map_", GameSetting::IDWorldMap), ""});
  }
  EventDispatcher::instance.Dispatch(EventName::ActiveWatchAdsTopbarmapCoin, false);
  CreateDataBoxReward(RewardsAds);
}

void FreeCoins::OnclickBtnClose() {
  MiniTopbar::Close();
  RationedOffer::OnclickBtnClose();
}

void TopBarMap::ShowFreeCoins() {
  if (GameSetting::STATUSGAME != STATUSGAME::SceneMap || UIController::IsOpen<DownloadBundleMap>()) return;
  AudioManage::Play(&AudioManage::PlayButtonClick);
  UIController::Instance->InitFreeCoins();
}

// True shows the button and ends the periodic check; false hides it and has the stamp and the
// count looked at again every 900 seconds.
void TopBarMap::ActiveObjWatchAds(const Payload& due) {
  if (objWatchAds) objWatchAds->SetActive(due.As<bool>());
  if (due.As<bool>()) StopTimer("CheckActiveObjWatchAds");
  else WatchFreeCoins(900);
}

void TopBarMap::WatchFreeCoins(float interval) {
  // A check that is already running keeps its own interval, and the new one is ignored.
  if (HasTimer("CheckActiveObjWatchAds")) return;
  Every("CheckActiveObjWatchAds", 0, interval, [this] { CheckActiveObjWatchAds(); });
}

// The wait after a video also ends with its day.
void TopBarMap::CheckActiveObjWatchAds() {
  // The setting is in minutes and LeftOf takes seconds: a setting of 15 asks for what is left of
  // 900. Even when the wait is over, the button stays hidden once the count has reached its daily
  // quantity.
  const bool waits = lastCoins.IsToday() && lastCoins.LeftOf(GameSetting::AdsFreeCoinsTime * 60) > 0;
  if (!waits) lastCoins.Clear();
  if (objWatchAds)
    objWatchAds->SetActive(!waits &&
                           Preferences::Int(Key::ADS_FREECOINS) < GameSetting::AdsFreeCoinsQuantity);
}

// ---- Gems ----

void IAPAds::OnEnabled() {
  Instance = this;
  imgBG->SetActive(true);
  ButtonAds->SetActive(true);
  GameSetting::setAlphaBlack(*imgBlack);
  gemNum->SetText(Cat(GameSetting::IAPAds_Gem));
  txtContent->SetText(Message("Shop17", GameSetting::IAPAds_Gem, "Want_more_diamond"));
}

void IAPAds::showVideo() {
  Watch("IAPAds", 0.2f, [this] {
    // The amount is read again when the video pays, and ShowReward passes this same list to the
    // box.
    RewardAds = {{REWARD_TYPE::Gems, GameSetting::IAPAds_Gem}};
    {
      SaveTransaction together;
      CountVideoTasks();
      GrantRewards(RewardAds, {"IAPAds", "Reward_IAPAds", "Reward_IAPAds"});
      CountUp(Key::Num_IAPAds);
    }
    MyFirebaseTracking::CoundAds();
    GameSetting::AppsFlyerLogEvent("reward_ads_diamonds");
    ShowReward();
  });
}

// Only the offer's own parts are hidden, because the popup itself must stay for the reward box.
// OnEnabled turns them on again for the next time.
void IAPAds::ShowReward() {
  imgBG->SetActive(false);
  ButtonAds->SetActive(false);
  CreateDataBoxReward(RewardAds);
}

void IAPAds::ClickBtnCose() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  HidenComplete();
}

void IAPAds::HidenComplete() {
  if (ManageLevel::Instance) {
    GameSetting::isPlayGame = false;
    // The chosen level goes back to the newest one before the path is redrawn. It counts from
    // zero, so at level 12 this is 11.
    GameSetting::Num_LevelsTmp = GameData::OnGetLevel() - 1;
    ManageLevel::Instance->ReUpdateUI();
  }
  Hide();
}

Sequence IAPAds::AnimHidePopup() {
  GameSetting::HideBlack(*imgBlack);
  // Taps are refused first, so that no button can be pressed while the popup shrinks.
  MainPopup->Need<GroupAlpha>().takesTaps = false;
  co_await ShrinkAway(MainPopup, 1.08f, Ease::OutQuad);
  // The base is named outright, since a plain Hide() would call the override and start this
  // sequence again.
  PopupBase::Hide();
}

// ---- A life ----

void PopupHeart::OnCreated() {
  Instance = this;
  SetEventButton();
  Bind(*btnBuy, this, &PopupHeart::BuyHeart);
  // The type has to be given here: OnclickBtnClose is inherited, so its pointer belongs to
  // RationedOffer and doesn't match the type of `this`.
  Bind<RationedOffer>(*btnOk, this, &PopupHeart::OnclickBtnClose);
}

void PopupHeart::OnEnabled() {
  ConnectDB::LoadFreeBoostAdsData(7);
  if (UIMapHandle::Instance) {
    MapBars::Hide();
    MiniTopbar::Open(false, true, false, true);
  }
  GameSetting::setAlphaBlack(*imgBlack);
  txtPriceHeart->SetText(Cat(GameSetting::priceBuyHeart));
  UpdateUI();
}

// With full hearts only the OK button shows. Otherwise buying is offered, and the video joins it
// when the wait is over and the count is below its quantity.
void PopupHeart::UpdateUI() {
  const bool full = GameConstan::GetHeart() >= GameConstan::maxHeart;
  const bool waits = lastLife.LeftOf(GameSetting::AdsHeartTime * 60) > 0;
  if (!waits && !full) lastLife.Clear();
  txtCommentHeart->SetTerm(full ? "F14" : "PopupHeart2");
  btnOk->object().SetActive(full);
  btnBuy->object().SetActive(!full);
  btnWatchAds->object().SetActive(!full && !waits &&
                                  Preferences::Int(Key::ADS_HEART) < GameSetting::AdsHeartQuantity);
}

void PopupHeart::BuyHeart() {
  Click();
  if (GameConstan::GetHeart() >= GameConstan::maxHeart) return UpdateUI();  // the last one came meanwhile
  const int price = GameSetting::priceBuyHeart, gems = GameConstan::GetGem();
  // With 30 gems and a price of 100 the shop is asked for the missing 70, and nothing is spent.
  if (gems < price) return UIController::Instance->InitShopAI(price - gems);
  GameSetting::Current_Gems_Temp = gems;
  {
    // The gems leave and the heart arrives in one transaction, so neither can be saved alone.
    SaveTransaction together;
    GameConstan::AddGem("BuyHeart", "Popup_Heart", "Popup_Heart", -price);
    GameConstan::AddHeart(1);
  }
  Hide();
  if (!TopBarMap::Instance) return;
  TopBarMap::Instance->UpdateCoinsGemEffect();
  if (ManagerHeart::Instance) ManagerHeart::Instance->PlusHeart();
}

void PopupHeart::WatchAds() {
  Watch("Popup Heart", 0, [this] { RewardAds(); });
}

void PopupHeart::RewardAds() {
  RewardsAds = {{REWARD_TYPE::Heart, 1}};
  {
    SaveTransaction together;
    CountVideo(Key::ADS_HEART, lastLife);
    MyFirebaseTracking::CoundAds();
    GrantRewards(RewardsAds, {});
  }
  CreateDataBoxReward(RewardsAds);
}

// Brings back the bars that OnEnabled hid on the map before the popup goes.
void PopupHeart::Hide() {
  MapBars::Show();
  MiniTopbar::Close();
  PopupBase::Hide();
}
