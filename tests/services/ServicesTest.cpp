/*
 * Drives the game's adverts, event reports, push start and map offers frame by frame, with the
 * screen, clock and network under the test's control. An advert is caught as a card in the fixture
 * and stays open until EndAdvert answers it; the outcome then travels back through the game to the
 * callback under test. Reports are read back from a log on disk, starting where it ended when the
 * fixture was built. Order matters: network state, settings and stamps come before Start or
 * ShowMap, and time has to pass between a request, its card and its effects.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/device/DeviceCard.h"
#include "engine/device/Reports.h"
#include "engine/device/Settings.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/sound/Sound.h"
#include "game/app/LoadAds.h"
#include "game/app/Zestoria.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ManageLevel.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/services/OneSignalManager.h"
#include "game/services/SkeletonIRVExample.h"
#include "game/services/ads/CustomerAds.h"
#include "game/services/ads/ManageAdsButtonMap.h"
#include "game/services/ads/MapVideos.h"
#include "game/services/ads/RewardedInterstitialAds.h"
#include "game/services/ads/WatchAd.h"
#include "game/services/analytics/MyFirebase.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"

namespace {
// Runs whole frames of 0.05 s, so a span in between is rounded up: Pass(0.09) runs two frames and
// moves the stage on by 0.1 s.
void Pass(double seconds) {
  for (double t = 0; t < seconds; t += 0.05) Stage::Frame(0.05);
}

struct Services : testing::Test {
  std::vector<DeviceCard> cards;  // that are on the screen
  std::vector<bool> ends;         // what videos told
  // Appends instead of overwriting, so a video that reported its end twice would show up as a
  // second element.
  std::function<void(bool)> note = [this](bool earned) { ends.push_back(earned); };
  // The log outlives a test, so its length at this moment marks where this test's entries begin.
  // tellg gives -1 when there is no file yet, which the maximum turns into 0.
  std::streamoff logStart =
      std::max<std::streamoff>(std::ifstream(SentLog::Path(), std::ios::ate).tellg(), 0);

  Services() {
    Zestoria();
    // Nothing answers a card by itself here: it waits in the list until EndAdvert takes it out, so
    // a test decides when and how an advert ends.
    DeviceCard::show = [this](DeviceCard card) { cards.push_back(std::move(card)); };
    // Noon on 5 March 2027. The date stamps in the tests of the map's offers are chosen around
    // this moment.
    Clock::SetUtc(DateTime::Of(2027, 3, 5, 12));
    ConnectDB::LoadDataGame();
    GameSetting::IDWorldMap = GameSetting::IDRestaurant = 1;
  }
  ~Services() override { Stage::Clear(); }

  // The two seconds give the managers time to start and to load their first adverts. Whatever
  // should hold during that start, such as a network that is off, must be set before the call.
  static AllAdsController& Start() {
    Templates::Create("Prefabs/Managers");
    Pass(2);
    return *AllAdsController::Instance;
  }
  // World and unlocked level are set before the scene appears, and the short pass lets its objects
  // start. Stamps and counts that the map should find belong before this call.
  static void ShowMap(int world = 1, int level = 7) {
    GameSetting::IDWorldMap = world;
    GameData::OnSetLevelUnlock(world, level);
    Scenes::ShowNow(Cat("Map", world));
    Pass(0.3);
  }
  // Expects exactly one open card; with none or several it fails and returns without answering.
  void EndAdvert(bool whole) {
    ASSERT_EQ(cards.size(), 1u);
    // The list is emptied before the answer runs, so a card that the answer itself brings up is
    // kept for the next check.
    std::exchange(cards, {})[0].answer(whole ? DeviceCard::timeIsUp : 0);
  }
  // The details of each thing of this name that was sent.
  std::vector<std::string> Sent(std::string_view what) const {
    // The details come back as printed JSON, so comparisons also cover the order of the keys and
    // whether a value is text or a number. Without a log the list is empty.
    std::vector<std::string> found;
    std::ifstream log(SentLog::Path());
    log.seekg(logStart);
    for (std::string line; std::getline(log, line);)
      if (const Json entry = Json::Parse(line); entry["what"].Text() == what)
        found.push_back(entry["with"].Print());
    return found;
  }
};
using Texts = std::vector<std::string>;
}  // namespace

// ---- The two networks ----

TEST_F(Services, EitherNetworkTellsOnceHowAVideoEndedAndGivesTheSoundBack) {
  AllAdsController& ads = Start();
  // Half volume tells a restored volume apart from one that is merely set back to full.
  Sound::listenerVolume = 0.5f;
  for (int network : {0, 1})
    for (bool whole : {true, false}) {
      // The network is chosen before DoStart, which then loads for it; the half second is for that
      // loading.
      ads.MediationType = network;
      ads.DoStart();
      Pass(0.5);
      EXPECT_TRUE(ads.ShowRewardedVideo(note, "Popup Heart"));
      Pass(0.2);
      EXPECT_EQ(Sound::listenerVolume, 0);
      EndAdvert(whole);
      Pass(0.3);
      // Exactly one outcome per video, and an empty list for the next round.
      EXPECT_EQ(std::exchange(ends, {}), std::vector{whole});
      EXPECT_EQ(Sound::listenerVolume, 0.5f);
      EXPECT_FALSE(GameSetting::popupLoadAds);
    }
  // Four videos were shown, but these numbers fit the two of a single network: two closings and
  // two revenues, with one reward for the video that was watched to its end.
  EXPECT_EQ(Sent("ShowRewardedVideo_Close_V2"), Texts{R"({"place":"Popup Heart"})"});
  EXPECT_EQ(Sent("ad_revenue").size(), 2u);
  EXPECT_EQ(Sent("RewardAds_Close_Popup_Heart").size(), 2u);
  EXPECT_EQ(Sent("RewardAds_Reward_Popup_Heart").size(), 1u);

  // A value that belongs to neither network: the request is refused, and no card turns up later
  // either.
  ads.MediationType = 2;
  EXPECT_FALSE(ads.ShowRewardedVideo(note, "Nowhere"));
  Pass(2);
  EXPECT_TRUE(cards.empty());
}

TEST_F(Services, AVideoThatIsNotLoadedIsWaitedForBehindACoverButNotForEver) {
  // Off before the start, so that no video gets loaded at all.
  Network::SwitchOn(false);
  AllAdsController& ads = Start();
  EXPECT_FALSE(AllAdsController::PayWithVideo(ads, "Here", [] {}));
  EXPECT_FALSE(ads.ShowRewardedVideo(note, "Here"));
  // The cover is still there after 6.9 s and gone after 8.2 s, so the wait ends in between. The
  // failure is reported then and not at the request.
  Pass(6.9);
  EXPECT_TRUE(GameSetting::popupLoadAds && Sent("ShowRewardedVideo_Failure").empty());
  Pass(1.3);
  EXPECT_FALSE(GameSetting::popupLoadAds);
  EXPECT_EQ(Sent("ShowRewardedVideo_Failure").size(), 1u);

  Network::SwitchOn(true);
  // False means that no video could be shown at once, not that none will come: with the network
  // back, this one opens by itself within 1.3 s. The single element in ends also shows that the
  // request given up before told its callback nothing.
  EXPECT_FALSE(ads.ShowRewardedVideo(note, "There"));
  Pass(1.3);
  EndAdvert(true);
  EXPECT_EQ(ends, std::vector{true});
  EXPECT_EQ(Sent("ShowRewardedVideo_Success"), Texts{R"({"place":"There","ads_type":2})"});
}

TEST_F(Services, ThreeLoadedVideosOutlastTheConnectionAndTwoTapsGetOne) {
  AllAdsController& ads = Start();
  // Switched off after Start, so the three rounds can live only on what was loaded in its two
  // seconds.
  Network::SwitchOn(false);
  int earned = 0, left = 0;
  for (bool whole : {true, false, true}) {
    // Both taps are told true, yet EndAdvert finds one card and one callback runs per round.
    // Watched, left, watched makes 2 earned and 1 left.
    for (int tap = 0; tap < 2; ++tap)
      EXPECT_TRUE(AllAdsController::PayWithVideo(ads, "Here", [&] { ++earned; }, [&] { ++left; }));
    Pass(0.2);
    EndAdvert(whole);
    Pass(1);
  }
  EXPECT_EQ(std::pair(earned, left), std::pair(2, 1));
  EXPECT_FALSE(AdmobController::CheckLoadAdsDone());
}

TEST_F(Services, AnInterstitialThatIsGoneAtTheLastMomentLeavesTheSoundOn) {
  AllAdsController& ads = Start();
  ads.DoStart();  // replaces the loaded one in 0.2 s, in vain
  Network::SwitchOn(false);
  // Two frames, 0.1 s in all, so the request falls before the replacement's 0.2 s are over.
  Pass(0.09);
  ads.ShowInterstitial("GameWin");
  Pass(0.5);
  EXPECT_EQ(Sent("ShowInterstitial_Failure").size(), 1u);
  EXPECT_EQ(Sound::listenerVolume, 1);
}

TEST_F(Services, TheThirdLevelEndBringsAnInterstitialUntilSomethingWasBought) {
  AllAdsController& ads = Start();
  for (int network : {0, 1})
    for (const char* bought : {"", "ok"}) {
      ads.MediationType = network;
      ads.DoStart();
      DataManager::m_DataCurrency.NoAds = bought;
      // The test does not reset the count of level ends between rounds. It has to come round after
      // three, also in a round where the purchase kept the advert away.
      for (int end = 1; end <= 3; ++end) {
        GameSetting::CountLevelEnd();
        GameSetting::showAdsGameWin("GameWin", 20);
        Pass(3.5);
        EXPECT_EQ(cards.size(), end == 3 && !*bought) << network << bought << end;
      }
      if (*bought) continue;
      EXPECT_TRUE(ads.isShowInterAds);
      // The advert is still open here. Starting again must neither lose its end nor leave the
      // sound off.
      ads.DoStart();  // as when the connection comes back
      Pass(0.5);
      EndAdvert(true);
      EXPECT_FALSE(ads.isShowInterAds);
      EXPECT_EQ(Sound::listenerVolume, 1);
    }
}

// ---- Reports ----

TEST_F(Services, WhatIsSentBeforeAnalyticsIsReadyIsLostAndMakesItTryAgain) {
  Analytics::available = false;
  // A value that no fallback uses: finding 3 afterwards proves that the start wrote its own even
  // without analytics.
  GameSetting::Ads_Num = 9;
  Start();
  EXPECT_EQ(GameSetting::Ads_Num, 3);
  Analytics::available = true;
  // Analytics could work again by now, but the game has not noticed. This event is lost and sets
  // off the new attempt, which is through before the next one 1.2 s later.
  MyFirebaseTracking::TrackRate13();
  Pass(1.2);
  MyFirebaseTracking::TrackRate45();
  EXPECT_TRUE(Sent("Click_Rate_13").empty());
  EXPECT_EQ(Sent("Click_Rate_45").size(), 1u);
  // The number sent is that of the running session, while the stored one has already moved on to
  // 2.
  EXPECT_EQ(Sent("user"), Texts{R"({"SESSION_COUNT":"1"})"});
  EXPECT_EQ(Preferences::Int("SESSION_COUNT"), 2);
}

TEST_F(Services, EventsCarryTheTypesThatTheReportsRead) {
  Start();
  GameSetting::Num_Levels = 7;
  GameSetting::GOAL = 40;
  DataManager::SetLevelStage(1, 7, 3);
  // The name is put together from world 1, stage 3 and level 7, as set above. In the details,
  // level and Gamelost are numbers while GOAL and the counters are text.
  MyFirebaseTracking::TrackingGamelose(2);
  EXPECT_EQ(
      Sent("Gamelose_1_3_7"),
      Texts{
          R"({"level":7,"res_id":1,"Dishes":"0","Likes":"0","Coins":"0","Type_Level":"0","GOAL":"40","Gamelost":2})"});

  DataManager::m_DataCurrency.Gems = 130;
  GameSetting::isPlayLevelExtra = true;
  // 130 gems less 30 leave 100, and both totals are reported. During an extra level the detail "c"
  // gives way to LevelExtra.
  GameConstan::AddGem("a", "b", "c", -30);
  EXPECT_EQ(
      Sent("GemChange"),
      Texts{
          R"({"change_type":"a","desc":"b","detail":"LevelExtra","value_change_new":-30,"value_after":100,"value_before":130})"});

  MyFirebaseTracking::TrackAdsDoubleCoin(4, 61, 71, false);
  EXPECT_EQ(Sent("Watch_ads_x2coin_Rest4_Lv61_to_Lv71").size(), 1u);
  EXPECT_EQ(Sent("Watch_ADS_Rest4"), Texts{R"({"is_tester":"False"})"});

  setenv("LC_ALL", "C", 1);
  // The limits between the kinds of buyer: a total of exactly 10 still counts as VIP, and 10.01 is
  // beyond it. The price must also print as written, although it is held as a float.
  for (auto [total, event] :
       {std::pair{"4.99", "User_Purchase"}, {"10", "User_PurchaseVIP"}, {"10.01", "User_PurUnlimited"}}) {
    DataManager::m_DataCurrency.TotalPurchases = float(NumberOf(total));
    MyFirebaseTracking::SendEventTypeUser();
    EXPECT_EQ(Sent(event), Texts{Cat(R"({"user_id":0,"total_price":")", total, "\"}")});
  }

  // Announced before the call that causes it. One parameter without a value drops the whole event,
  // including the good parameter a.
  ExpectError("no value for b");
  MyFirebase::getInstance().TrackEvent("Broken", {{"a", 1}, {"b", Json()}});
  EXPECT_TRUE(Sent("Broken").empty());
}

TEST_F(Services, APredictionThatCannotBeReadLeavesTheFallbacksAndWhatWasWrittenBefore) {
  // A type given as text is read like a number. Type 3 is not accepted and becomes 0, but the
  // numbers beside it still count. With 4.5 as Rate_Num the reading breaks off: the type 1 was
  // already written, while the prediction stays 0 and the numbers are the fallbacks 5 and 3.
  const struct {
    const char *type, *rate;
    int TypeUser, prediction, Rate_Num, Ads_Num;
  } cases[] = {{R"("2")", "7", 2, 2, 7, 9}, {"3", "7", 0, 0, 7, 9}, {"1", "4.5", 1, 0, 5, 3}};
  for (const auto& one : cases) {
    Settings::Get().remote = {
        {"AB_Test", "ON"},
        {"Predic_IAP", "true"},
        {"User_Prediction", Cat(R"({"type_user":)", one.type, R"(,"Rate_Num":)", one.rate,
                                R"(,"Ads_Num":9,"Ads_On":0,"SP_Num":1,"SP_On":0})")}};
    // The managers of the case before have to go, so that Start reads the new remote settings
    // afresh.
    Stage::Clear();
    Start();
    EXPECT_EQ(std::tuple(Preferences::Int("TypeUser"), Preferences::Int("USER_PREDICTION_TYPE"),
                         GameSetting::Rate_Num, GameSetting::Ads_Num),
              std::tuple(one.TypeUser, one.prediction, one.Rate_Num, one.Ads_Num));
    EXPECT_TRUE(GameSetting::Predic_User_IAP && Preferences::Text("AB_Test") == "ON");
  }
}

TEST_F(Services, PushMessagesStartOnceAndKeepTheDevicesId) {
  Start();
  OneSignalManager::DoInit();
  OneSignalManager::DoInit();
  Pass(0.1);
  EXPECT_EQ(Sent("start").size(), 1u);
  EXPECT_NE(GameSetting::GetOneSignalUserID(), "");
}

// ---- The map's offers ----

TEST_F(Services, BubblesFindAFreePlaceAtEveryLevelOfBothWorlds) {
  for (int world : {1, 2}) {
    ShowMap(world, 1);
    // Taken anew for each world, because ShowMap brings up another scene with its own instance.
    ManageAdsButtonMap& bubbles = *ManageAdsButtonMap::Instance;
    for (int level = 1; level <= LevelCount(world); ++level) {
      GameData::OnSetLevelUnlock(world, level);
      // The old pair goes first, so that the new one is placed for this level alone.
      bubbles.ClearlstCloneAdsBtn();
      bubbles.InitAdsButton();
      for (const Ref<Object>& bubble : {bubbles.cloneAdsButton1, bubbles.cloneAdsButton2})
        EXPECT_TRUE(bubbles.CheckPositionAdsButton(bubble->pos.x, bubble->pos.y)) << world << " " << level;
      EXPECT_GE(std::abs(bubbles.cloneAdsButton1->pos.x - bubbles.cloneAdsButton2->pos.x), 230) << level;
    }
  }
}

TEST_F(Services, CountsEndWithALaterDateOrAStampThatCannotBeRead) {
  // Seen from 5 March 2027, the last two have the same or a higher day number but lie in an
  // earlier month or year, so the whole date must be compared. A stamp from tomorrow does not end
  // the count.
  const std::pair<const char*, bool> stamps[] = {{"2027/03/05 00:00:01", false},
                                                 {"2027/03/06 10:00:00", false},
                                                 {"2027/02/05 10:00:00", true},
                                                 {"2026/12/31 10:00:00", true}};
  for (auto [stamp, over] : stamps)
    for (const char* key : {"WatchAds1", "DayWatchAds_1"}) {
      // Both keys are removed so that the one under test decides alone; DayWatchAdsMap is stamped
      // in each round for the map's own button.
      for (const char* other : {"WatchAds1", "DayWatchAds_1"}) Preferences::Delete(other);
      for (const char* stamped : {key, "DayWatchAdsMap"}) Preferences::SetText(stamped, stamp);
      GameSetting::WatchAds = GameSetting::WatchAds_BtnMap = 5;
      ShowMap();
      EXPECT_EQ(MapVideos::Left(), over ? 5 : 0) << key << stamp;
      EXPECT_EQ(bool(Object::FindAny<AdsButton>()), over) << key << stamp;
      EXPECT_EQ(ButtonMap::Instance->objWatchAds->IsActive(), over) << stamp;
    }

  // With unreadable stamps the offers are open, and today's date replaces the bad text.
  for (const char* key : {"WatchAds1", "DayWatchAds_1", "DayWatchAdsMap", "ADS_FREECOINS_TIME_1"})
    Preferences::SetText(key, "soon");
  GameSetting::WatchAds_BtnMap = 5;
  ShowMap();
  EXPECT_TRUE(ButtonMap::Instance->objWatchAds->IsActive() && TopBarMap::Instance->objWatchAds->IsActive());
  EXPECT_TRUE(Object::FindAny<VideoButtons>()->button->interactable);
  EXPECT_TRUE(Preferences::Text("DayWatchAds_1").starts_with("2027/03/05"));
}

TEST_F(Services, TheWaitEndsAMinuteBeforeMidnightWhichSwitchesTheButtonOn) {
  // After ShowMap's 0.3 s it is about 23:58:29.8, which leaves some 30 s until 23:59:00. The 32 s
  // below end at about 23:59:02, still before midnight, so the change of date cannot be what opens
  // the button.
  Clock::SetUtc(DateTime::Of(2027, 3, 5, 23, 58, 29).AddSeconds(0.5));
  Preferences::SetText("WatchAds1", "2027/03/05 10:00:00");
  GameSetting::WatchAds = 5;
  ShowMap();
  const VideoButtons& buttons = *Object::FindAny<VideoButtons>();
  EXPECT_EQ(buttons.caption->Shown(), "00:30");
  EXPECT_FALSE(buttons.button->interactable);
  EXPECT_EQ(WatchAd::intance->TimeWatchAds->Shown(), "00:30");
  Pass(32);
  EXPECT_EQ(MapVideos::Left(), 5);
  EXPECT_EQ(WatchAd::intance->TimeWatchAds->Shown(), "Watch");
  EXPECT_TRUE(buttons.button->interactable);
}

TEST_F(Services, DrawsFollowTheirWeightsAndEndWhenAllIsLocked) {
  GameSetting::raterewardAds3 = 10;
  for (auto [draw, tier] : {std::pair{49, 1}, {50, 2}, {89, 3}, {90, 4}})
    EXPECT_EQ(PopupWatchVideo::TierOf(draw), tier);

  // Of the four weights set here only that of booster 2 is above zero. While it is locked the draw
  // ends at slot 9; an unlock level equal to the level reached is enough to open it.
  GameSetting::Per_customerAds_coins = GameSetting::Per_customerAds_gem =
      GameSetting::Per_customerAds_boost1 = 0;
  GameSetting::Per_customerAds_boost2 = 99;
  EXPECT_EQ(CustomerAds::DrawSlot(), 9);
  GameSetting::lvUnlockBoost_2 = GameData::OnGetLevel(1);
  EXPECT_EQ(CustomerAds::DrawSlot(), 2);
  // Slots 7 and 8 are crossed on purpose of this check: slot 7 gives number 8 and slot 8 gives
  // number 7.
  for (auto [slot, booster] : {std::pair{2, 2}, {7, 8}, {8, 7}})
    EXPECT_EQ(int(CustomerAds::RewardOf(slot).type), booster);
}

TEST_F(Services, AnOfferThatStartsByItselfPaysByItsNumberAndItsBoxRefusesVideos) {
  ShowMap();
  Pass(2);
  // Neither a whole video with the number -1 nor a broken off one with the number 4 pays. Both
  // conditions together give the 3 gems set below.
  const struct {
    int id;
    bool whole;
    int gems;
  } cases[] = {{4, false, 0}, {-1, true, 0}, {4, true, 3}};
  for (const auto& one : cases) {
    const int before = GameConstan::GetGem();
    UIController::Instance->InitRewardedInterstitialAds();
    RewardedInterstitialAds::Instance->SetID(one.id);
    RewardedInterstitialAds::Instance->SetValueReward(3);
    // Nobody taps: the offer starts its video by itself in this time.
    Pass(6.5);
    Network::SwitchOn(false);  // too late to matter
    Pass(0.2);
    EndAdvert(one.whole);
    Network::SwitchOn(true);
    Pass(1.2);
    EXPECT_FALSE(RewardedInterstitialAds::Instance);
    EXPECT_EQ(GameConstan::GetGem() - before, one.gems);
    EXPECT_EQ(Sound::listenerVolume, 1);
  }
  EXPECT_EQ(Preferences::Int("ADSINTER_UPGRADE"), 1);
  // The box from the paid round is still open, and while it is, a request for a video is refused
  // although the network is on.
  ASSERT_TRUE(BoxReward2020::Instance);
  EXPECT_FALSE(AllAdsController::Instance->ShowRewardedVideo(note, "Here"));
  Pass(2);
  EXPECT_TRUE(cards.empty());
}
