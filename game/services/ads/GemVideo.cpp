// The map's button that pays some gems for a video. It has a daily count of its own.
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/services/ads/VideoOffer.h"
#include "game/ui/Click.h"
#include "game/ui/rewards/BoxReward2020.h"

namespace {
// Marks the first video that counted since the last reset. While it is unset, no video has been
// counted in this round.
constexpr Stamp firstToday{"DayWatchAdsMap"};

bool AnyLeft() { return GameSetting::WatchAds_BtnMap < GameSetting::BtnAdsMap; }
}  // namespace

// Tells whether no video has been counted today, and starts a new round on the way: a stamp from
// an earlier day is cleared together with the count, so a fresh day can't begin with the old
// number.
bool ButtonMap::CheckActiveBtnAds() {
  if (!firstToday.IsSet()) return true;
  if (firstToday.IsToday()) return false;
  Preferences::Transaction together;
  firstToday.Clear();
  GameSetting::WatchAds_BtnMap = 0;
  return true;
}

void ButtonMap::SetActiveButtonAds() {
  // Must come first, because OfferGemVideo reads the count that this may set to 0.
  CheckActiveBtnAds();
  OfferGemVideo();
}

// Only ever shows the button; DelayRewardAds hides it after the last video.
void ButtonMap::OfferGemVideo() {
  const bool hasRoom =
      GameSetting::STATUSGAME != STATUSGAME::SceneDecorate && !(GroupEX && GroupEX->IsActive());
  if (objWatchAds && hasRoom && ConnectDB::UnlockButton.Open_Button_AdsMap && AnyLeft())
    objWatchAds->SetActive(true);
}

void ButtonMap::ShowVideoAds() {
  if (isClick || isClickShowAds || BoxReward2020::Instance || !AnyLeft()) return;
  Click();
  WatchOnMap(*this, "WatchAds_BtnMap", [this] { Run(DelayRewardAds()); });
}

Sequence ButtonMap::DelayRewardAds() {
  isClickShowAds = true;
  co_await Seconds(0.1);
  // Opened after the pause, so that no transaction stays open while the sequence sleeps. It lasts
  // through ProcessRewardADSMap, which puts the count, the stamp and the gems in one save.
  SaveTransaction together;
  GameSetting::WatchAds_BtnMap += 1;
  if (!firstToday.IsSet()) firstToday.SetNow();
  if (!AnyLeft()) objWatchAds->SetActive(false);
  ProcessRewardADSMap();
}

void ButtonMap::ProcessRewardADSMap() {
  const std::vector<Reward> RewardsADS{
      {REWARD_TYPE::Gems, Random::Range(GameSetting::RewardAdsMapMin, GameSetting::RewardAdsMapMax + 1)}};
  GrantRewards(RewardsADS, {"Reward_Ads_btnMap", "Reward_Ads_btnMap", "Reward_Ads_btnMap"});
  CountVideoTasks();
  isClickShowAds = false;
  BoxReward2020::Present(RewardsADS);
}
