/*
 * Lets the player spend the day's videos from a panel or in a lucky draw, both of which read what
 * is left from MapVideos. The panel either offers its reward or counts down to the next videos.
 * The draw doubles in a roundabout way: Continue stores the amount, and after the video the popup
 * closes and opens again, where OnEnabled finds it and doubles it. ClaimReward then removes it,
 * pays and counts one video.
 */
#include "game/services/ads/WatchAd.h"

#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/data/DataManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/services/ads/KeyAds.h"
#include "game/services/ads/ManageAdsButtonMap.h"
#include "game/services/ads/MapVideos.h"
#include "game/services/ads/VideoOffer.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(WatchAd, SwingingPanel);
COMPONENT(PopupWatchVideo, PopupBase);

namespace {
constexpr auto kToDouble = "RewardVideoRandom";  // the amount for which a video was started

bool PaysGems() { return GameSetting::typeRewardAds != 0; }
}  // namespace

// ---- The panel ----

void WatchAd::ResetWatch() {
  // A countdown still running from an earlier opening would write into the same label.
  Stop(_countTimeWatch);
  ShowOffer();
  if (MapVideos::AreUsedUp()) _countTimeWatch = Run(CountDown());
}

Sequence WatchAd::CountDown() {
  // Fixed once, as after midnight EndOfWait would name the next day. Opened at 23:59:30 the end is
  // already past, so the loop is skipped and the videos are back at once.
  const DateTime dtNew = MapVideos::EndOfWait();
  for (double tpNew; (tpNew = dtNew - DateTime::Now()) >= 1;) {
    TimeWatchAds->SetText(Countdown::Short(tpNew));
    co_await RealSeconds(1);
  }
  MapVideos::Reset();
  ShowOffer();
}

void WatchAd::ShowOffer() {
  const int left = MapVideos::AreUsedUp() ? 0 : std::max(MapVideos::Left(), 0);
  btnWatch->interactable = btnLucky->interactable = left > 0;
  TimeWatchAds->SetTerm("Watch");
  txtLeft->SetTerm(left > 0 ? "Ads/Left" : "Ads/NoneLeft", {{"", Cat(left)}});
  txtReward->SetText(Cat(MapVideos::Next().amount));
  imgReward->SetSprite(PaysGems() ? "ic-ads-gems" : "ic-ads-coin");
}

void WatchAd::WatchVideo() {
  Click();
  // False means that no video could be asked for; the panel then closes and the missing connection
  // is told.
  const bool asked = AllAdsController::PayWithVideo(*this, "WatchAd_WatchVideo", [] {
    MiniTopbar::Open(true, true, false, false);  // the map's own lie in the dark
    TopBarMap::Instance->Run(TopBarMap::Instance->DelayRewardAds());
  });
  if (asked) return GameSetting::OnLogEvent("Show Ads Reward Map", 1);
  HideVideoAd();
  GameSetting::showNoInternetPopup();
}

void WatchAd::DrawLucky() {
  _panel->SetActive(false);
  TopBarMap::Instance->ShowPopupVideo();
}

void WatchAd::ShowKeys() { KeyAds::Open(); }

void WatchAd::ShowVideoAd() {
  ResetWatch();
  ShowPanel();
  btnKeys->SetActive(GameSetting::isUserTest);
  Swing();
}

void WatchAd::HideVideoAd() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Close([this] { _panel->SetActive(false); });
}

void WatchAd::SwitchButton(Button& button, bool on) {
  button.object().SetActive(on);
  button.interactable = on;
}

double WatchAd::StringToDouble(std::string_view text) { return NumberOf(text); }
std::string WatchAd::DoubleToString(double value) { return ToText(value); }
double WatchAd::GetDouble(std::string_view key, double defaultValue) {
  return StringToDouble(Preferences::Text(key, DoubleToString(defaultValue)));
}
void WatchAd::SetDouble(std::string_view key, double value) {
  Preferences::SetText(key, DoubleToString(value));
}
void WatchAd::DeleTeFileSave(std::string_view key) { Preferences::Delete(key); }

// ---- The lucky draw ----

void TopBarMap::ShowPopupVideo() { UIController::Instance->InitWatchVideo(); }

void PopupWatchVideo::OnEnabled() {
  // The popup may be enabled again after a claim, so the guard is opened anew.
  Click_claim_auto = false;
  const bool doubled = Preferences::Has(kToDouble), anyLeft = MapVideos::Left() > 0;
  btnClaim->SetActive(true);
  btnDoubleReward->SetActive(anyLeft && !doubled);
  if (anyLeft) EventDispatcher::instance.Dispatch(EventName::ClickAdsButton);
  else if (ManageAdsButtonMap::Instance) ManageAdsButtonMap::Instance->ClearlstCloneAdsBtn();
  SetReward();
  if (doubled) Value_reward_video = 2 * Preferences::Int(kToDouble);
  // Comes after the doubling, so that with no videos left even a stored amount shows as 0.
  if (!anyLeft) Value_reward_video = 0;
  ShowReward();
  if (doubled) Run(closeAuto());
}

// Takes the rates off the draw one by one until it falls below 0. With rates 50, 30 and 15 a draw
// of 85 goes to 35, 5 and -10, which is tier 3. What outlasts three rates is tier 4, whose own
// rate is not read.
int PopupWatchVideo::TierOf(int draw) {
  int tier = 1;
  while (tier < 4 && (draw -= GameSetting::Member<int>(Cat("raterewardAds", tier))) >= 0) ++tier;
  return tier;
}

void PopupWatchVideo::SetReward() {
  const int tier = TierOf(Random::Range(0, 100));
  SetUiReward(GameSetting::Member<int>(Cat("rewardAdsCoin", tier)), sprCoin,
              GameSetting::Member<int>(Cat("rewardAdsGem", tier)),
              tier == 1   ? sprGem2
              : tier == 2 ? sprGem3
                          : sprGem5);
}

void PopupWatchVideo::SetUiReward(int rewardCoin, const std::string& coins, int rewardGem,
                                  const std::string& gems) {
  Value_reward_video = PaysGems() ? rewardGem : rewardCoin;
  imgReward->SetSprite(PaysGems() ? gems : coins);
  imgReward->SetNativeSize();
}

void PopupWatchVideo::ShowReward() {
  txtRewardNum->SetText(Cat(Value_reward_video));
  AudioManage::Play(&AudioManage::PlayCongrat);
}

void PopupWatchVideo::Continue() {
  Click();
  if (MapVideos::Left() <= 0) return UIMapHandle::Instance->CheckTimeWatchAds();
  if (!WatchOnMap(*this, "PopupWatchVideo", [this] { Run(DelayRewardAds()); })) return;
  // Stored only once a video was asked for; its presence is what makes the next OnEnabled double.
  Preferences::SetInt(kToDouble, Value_reward_video);
  GameSetting::isWatchAdsMap = true;
}

Sequence PopupWatchVideo::DelayRewardAds() {
  // The wait lets Continue store the amount first, even if the video is earned at once.
  co_await EndOfFrame();
  MyFirebaseTracking::CoundAds();
  Hide();
  TopBarMap::Instance->ShowPopupVideo();
}

Sequence PopupWatchVideo::closeAuto() {
  co_await Seconds(10);
  ClaimReward();
}

void PopupWatchVideo::Close() {
  Click();
  GameSetting::isWatchAdsMap = false;
  ClaimReward();
}

void PopupWatchVideo::ClaimReward() {
  // The button and the ten seconds of closeAuto can both lead here; only the first pays.
  if (std::exchange(Click_claim_auto, true)) return;
  if (MapVideos::Left() > 0) {
    // The stored amount must go together with the payment: left behind, it would be doubled again
    // at the next opening.
    SaveTransaction together;
    Preferences::Delete(kToDouble);
    GrantRewards({{PaysGems() ? REWARD_TYPE::Gems : REWARD_TYPE::Coins, Value_reward_video}},
                 {"Reward_Ads", "Reward_Ads", "Reward_Ads"});
    MapVideos::Count();
    // Before Hide, because the flight starts from the picture of this popup.
    Fly();
  }
  Hide();
  UIMapHandle::Instance->deactive_btn_video();
}

void PopupWatchVideo::Fly() const {
  EffectController& effects = *EffectController::Instance;
  const bool gems = PaysGems();
  const Ref<Object> counter = gems ? TopBarMap::Instance->imgGems : TopBarMap::Instance->imgCoins;
  const Vec2 from = imgReward->object().WorldPos(), to = counter->WorldPos();
  // Keeps no hold on the popup, which closes right after the flight begins. The balance has
  // already changed; only the bar's number waits for the landing.
  auto arrive = [gems, counter] {
    if (!counter) return;
    AudioManage::Play(gems ? &AudioManage::PlayClickGem : &AudioManage::PlayClickCoin);
    EffectController::Instance->RunEffect(*counter, EffectName::EffectCollectCoin);
    TopBarMap::Instance->updateCoinGem();
  };
  effects.MoveObjectParabol(gems ? EffectName::GemFly : EffectName::CoinFly, from, to, speedEffect, radius,
                            arrive, true, 0);
  for (const char* trail : {EffectName::EffectPoint, EffectName::EffectPointV3})
    effects.MoveEffectParabol(trail, from, to, speedEffect, radius, 1, {});
}
