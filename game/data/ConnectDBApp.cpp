// Adverts, rewards for progress, and switches of the app.
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "game/core/RunState.h"
#include "game/core/SharedCaches.h"
#include "game/core/Tuning.h"
#include "game/data/ConnectDB.h"
#include "game/services/MyFirebaseTracking.h"

std::vector<AdsDecoMission> SharedCaches::_AdsDecoMission;
std::vector<GiftboxLandmarkData> SharedCaches::_GiftboxLandmarkData;

void ConnectDB::LoadRateAds() {
  // Each pair reads target=source: the column Ads_Gamewin is stored in GameSetting as
  // State_AdsWin. The names are text, so renaming a member on either side means changing the pair
  // too; the compiler does not notice.
  CopyColumns("GameSetting", Load<TableRateAds>("RateAds"),
              "Rate_Num=Rate_Num Ads_Num=Ads_Num State_AdsWin=Ads_Gamewin Ads_On=Ads_On SP_Num=SP_Num "
              "SP_On=SP_On TimeCallAds=TimeLoadAds");
}

void ConnectDB::LoadMaxAds() {
  CopyColumns("GameSetting", Load<TableAds>("Ads"),
              "MaxWatchAds=VideoAds BtnAdsMap=BtnAdsmap RewardAdsMapMin=Reward_BtnAdsmap_min "
              "RewardAdsMapMax=Reward_BtnAdsmap_max");
}

void ConnectDB::LoadRewardWatchAdsRate() {
  // Kept once it has rows; later calls only pick the row again for the present WatchAds.
  LoadOnce(_tableRewardVideo, "RewardWatchVideo", "1");
  if (_tableRewardVideo.empty()) return;
  // WatchAds 0 takes row 1. With rows 1 to 5 and WatchAds 7, row 8 is not found and row 5 serves.
  // Stepping back from the end needs at least one row, hence the check for an empty table.
  auto row = _tableRewardVideo.find(RunState::WatchAds + 1);
  if (row == _tableRewardVideo.end()) row = std::prev(row);  // the last one serves from then on
  CopyColumns("GameSetting", row->second, "CoinADS=Coins GemADS=Gems PercentGemAds=percent1");
}

void ConnectDB::LoadWatchVideoOffer() {
  const auto offer = Load<std::map<std::string, double>>("WatchVideoOffer");
  // The # stands for the number passed last: for 2, raterewardAds2 is copied from raterewardAds2.
  // There are three rates but four pairs of rewards.
  for (int i = 1; i <= 3; ++i) CopyColumns("GameSetting", offer, "raterewardAds#=raterewardAds#", i);
  for (int i = 1; i <= 4; ++i)
    CopyColumns("GameSetting", offer, "rewardAdsCoin#=rewardAdsCoin# rewardAdsGem#=rewardAdsGem#", i);

  // The guest of the day brings coins, gems, the boosters of these slots, or else unlimited lives.
  const auto guest = Load<std::map<std::string, double>>("CustomerAds");
  CopyColumns("GameSetting", guest,
              "Per_customerAds_coins=CoinsWeight Customerads_coins=Coins Per_customerAds_gem=GemsWeight "
              "Customerads_gems=Gems");
  // Slot 7 copies BoostWeight7 to Per_customerAds_boost7 and Boost7 to Customerads_Boost7; the
  // slots are not consecutive, so they are listed.
  for (int slot : {1, 3, 7, 8})
    CopyColumns("GameSetting", guest, "Per_customerAds_boost#=BoostWeight# Customerads_Boost#=Boost#", slot);
}

void ConnectDB::LoadFreeBoostAdsData(int idAds) {
  // CountryAds must be settled before the first call, as the table then chosen is kept. The needed
  // rows are those that the fixed list below takes; 3 and 4 may be absent.
  LoadOnce(_tableFreeBoostAds, Tuning::CountryAds ? "FreeBoostAdsCountry" : "FreeBoostAds", "1 2 5-9");
  // An id without a row leaves the offer set by an earlier call in place.
  if (auto row = _tableFreeBoostAds.find(idAds); row != _tableFreeBoostAds.end()) {
    const TableFreeBoostAds& offer = row->second;
    Tuning::FreeBoostAdsQuantity = offer.Quantity;
    Tuning::FreeBoostAdsReward = offer.Reward;
    Tuning::FreeBoostAdsOnOff = {offer.Res1, offer.Res2, offer.Res3, offer.Res4, offer.Res5,
                                 offer.Res6, offer.Res7, offer.Res8, offer.Res9};
  }
  constexpr std::pair<int, const char*> fixed[] = {
      {1, "CusRewardNMC=Reward"},
      {2, "TimeRewardNMT=Reward"},
      {5, "AdsFreeCoinsTime=Time AdsFreeCoinsQuantity=Quantity"},
      {6, "AdsGamewinTime=Time AdsGameWins=Quantity"},
      {7, "AdsHeartTime=Time AdsHeartQuantity=Quantity"},
      {8, "AdsCardQuantity=Quantity AdsCardTime=Time RewardAdsCard=Reward"},
      {9, "IAPAds_Gem=Reward IAPAds_State=Quantity"},
  };
  // Copied whatever idAds is. at() throws for a missing row, which LoadDataGame catches at the
  // start; any other caller meets the exception itself.
  for (const auto& [id, columns] : fixed) CopyColumns("GameSetting", _tableFreeBoostAds.at(id), columns);
}

void ConnectDB::LoadDataAdsIntertitialAds() {
  // The leading :: names the type, which the member of the same name hides inside ConnectDB.
  TableRewardIntertitialAds = Load<::TableRewardIntertitialAds>("AdsIntertitialReward");
}
void ConnectDB::LoadAdsDecoMission() {
  SharedCaches::_AdsDecoMission = Load<std::vector<AdsDecoMission>>("AdsDecoMission");
}

void ConnectDB::LoadRewardFullStarRes() {
  // The whole row is kept as well; GameSetting gets four of its columns, DoubleCoin as
  // BoostFullStar.
  _tableRewardFullStarRes = Load<TableRewardFullStarRes>("RewardAllStar");
  CopyColumns("GameSetting", _tableRewardFullStarRes,
              "HeartFullStar=Heart_intiny GemFullStar=Gem CupCakeFullStar=Cupcake BoostFullStar=DoubleCoin");
}

void ConnectDB::LoadRewardWorld(int id) {
  auto worlds = Load<std::map<int, TableCompleteWorld>>("CompleteWorld");
  // Without a row for this id the world of an earlier call stays, and its rewards are copied
  // again.
  if (auto row = worlds.find(id); row != worlds.end()) _currentWorld = row->second;
  CopyColumns("GameSetting", _currentWorld,
              "World_RewardCoin=Coin World_RewardGem=Gem World_RewardHeart=Heart World_RewardBoost1=Boost1 "
              "World_RewardBoost2=Boost2 World_RewardBoost3=Boost3");
}

void ConnectDB::LoadDataCreateTeam() {
  CopyColumns("GameSetting", Load<TableCreateTeam>("CreateTeam"),
              "_gemCreateTeam=GemCreate _maxMember=Member");
}
void ConnectDB::LoadRewardLoginFB() {
  CopyColumns("GameSetting", Load<TableFBLogin>("FBLogin"),
              "FB_RewardGem=RewardGem FB_RewardHeart=RewardHeart");
}

void ConnectDB::LoadDataGiftLanmark() {
  LoadOnce(_tableGiftboxLandmark, "GiftboxLandmark");
  SharedCaches::_GiftboxLandmarkData = _tableGiftboxLandmark;
}

void ConnectDB::LoadShowSPRest() {
  // Row 4 sets SP_Res4. Rows outside 1 to 9 are passed over.
  for (const auto& [restaurant, row] : Load<std::map<int, TableSPRest>>("SPRest", "1-9"))
    if (restaurant >= 1 && restaurant <= 9) CopyColumns("GameSetting", row, "SP_Res#=Status", restaurant);
}

void ConnectDB::LoadCoutryLanguage() {
  CopyColumns("GameSetting", Load<TableLanguage>("Language"),
              "Language_English=English Language_Vietnamese=Vietnamese Language_French=French "
              "Language_Japanese=Japanese Language_German=German Language_Spanish=Spanish "
              "Language_Italian=Italian Language_Korean=Korean Language_Russian=Russian Language_Thai=Thai "
              "Language_Chinese=Chinese Language_Indonesian=Indonesian");
}

void ConnectDB::LoadVolumeMusic() {
  LoadOnce(_tableVolumeMusic, "VolumeMusic");
  // The order is that of the table's rows; VolumeUpgrade is the fifth, between restaurants 3 and
  // 4.
  float* const volumes[] = {&Tuning::VolumeMap,  &Tuning::VolumeRes1,    &Tuning::VolumeRes2,
                            &Tuning::VolumeRes3, &Tuning::VolumeUpgrade, &Tuning::VolumeRes4,
                            &Tuning::VolumeRes5, &Tuning::VolumeRes6,    &Tuning::VolumeRes7,
                            &Tuning::VolumeRes8};
  if (_tableVolumeMusic.size() < std::size(volumes)) LogError("table VolumeMusic has too few rows");
  // Stops at the shorter of the two, so surplus rows are ignored and places without a row keep
  // their volume. A Volume of 7 becomes 0.7.
  for (size_t i = 0; i < std::min(_tableVolumeMusic.size(), std::size(volumes)); ++i)
    *volumes[i] = _tableVolumeMusic[i].Volume / 10;
}

void ConnectDB::LoadHandController() {
  // On a missing key the brackets add a 0 to the temporary map, which counts as off; only 1 is on.
  Tuning::ShowHandButton = Load<std::map<std::string, int>>("HandController", "OpenHand")["OpenHand"] == 1;
}
void ConnectDB::LoadUnlockButton() { UnlockButton = Load<::UnlockButton>("UnlockButton"); }
void ConnectDB::LoadThanksUpdate() {
  Tuning::coinThanks = Load<TableThanksUpdate>("ThanksUpdate").CoinReward;
}

void ConnectDB::LoadInfoVersion() {
  CopyColumns("GameSetting", Load<TableVersion>("Version"),
              "strVersion=Version strTitle=Title strContent=Content strForce=ForceUpdate strState=State "
              "ratioGemUpdate=GemX");
}

void ConnectDB::LoadVersionBundle() {
  // Json is no map type, so Read does not take the needed keys from the built-in copy, and any
  // shape would pass; this list is the check.
  const Json versions = Load<Json>("VersionBundle",
                                   "bundleres2 bundleres3 bundleres4 bundleres5 bundleres6 bundleres7 "
                                   "bundleres8 bundlemap2 bundleresort2");
  for (int restaurant = 2; restaurant <= 8; ++restaurant)
    CopyColumns("GameSetting", versions, "versionBundleRes#=bundleres#", restaurant);
  CopyColumns("GameSetting", versions, "versionBundleMap2=bundlemap2 versionBundleDeco2=bundleresort2");
}

void ConnectDB::LoadInfoTestButton() {
  auto devices = Load<std::map<std::string, TableTestButton>>("TestButton");
  auto row = devices.find(Device::Id());
  // RowsOf demands no rows of TestButton, so a download can take a device off the list.
  RunState::isUserTest = row != devices.end();
  if (RunState::isUserTest)
    CopyColumns("GameSetting", row->second, "StateTestButton=State levelUlockTestbutton=LevelUnlock");
  // Sent for both kinds at each call, so a device taken off the list is reported as user again.
  MyFirebaseTracking::SetUserType(RunState::isUserTest ? "tester" : "user");
  MyFirebaseTracking::SetUserProperties("IS_DEBUB_USER", "0");
}
