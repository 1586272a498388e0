#pragma once
// The catalogue of what analytics is told. Each operation gathers what else its event needs: the level, the
// scene, the player. `is_tester` is GameSetting::isUserTest, `Server_user_id` DataLoginUtils::SyncUserId as
// text; a restaurant and two levels are IDResTracking, LevelStartGroup and LevelEndGroup, after
// GameSetting::SetLevelStartEndGroup.
#include <string>
#include <string_view>

class MyFirebaseTracking {
 public:
  using Name = std::string_view;

  // Levels.
  static void LevelStart();
  static void TrackingGamewin();
  static void TrackingGamewinExtra();
  static void TrackingGamelose(int typelose);  // 1 the goal was missed, else as GameSetting::LoseType
  static void TrackingGameloseExtra(int typelose);
  static void TrackLevelGamewin(int coinFood, int cointCombo, int coinTip);
  static void TrackServerCus(int map, int level, int orderIndex, Name cus_order);
  static void UseBoost(int boost_id);
  static void CompleteTutorial(Name tutorialName);
  static void TrackStartRes(int IDRes);
  static void TrackCompleteRes(int IDRes, bool is_tester);
  static void TrackGetFullKeyGroup(int IDRes, int LevelStartGroup, int LevelEndGroup, bool is_tester);

  // Coins and gems, once they have changed.
  static void TrackCoinChange(Name changeType, Name desc, Name detail, int value_change);
  static void TrackGemChange(Name changeType, Name desc, Name detail, int value_change);
  static void SpendCurrencyBoost(Name Location, Name LaslevelPlayed, Name Detail, int Quantity_before,
                                 int Quantity_change, int Quantity_after, int Gem_before, int Gem_change,
                                 int Gem_after, Name Server_user_id, bool is_tester, bool is_use);
  static void SpenCurrencyUpgrade(Name LaslevelPlayed, Name Detail, int coin_before, int coin_change,
                                  int coin_after, int Gem_before, int Gem_change, int Gem_after,
                                  Name Server_user_id, bool is_tester);
  static void ClickBuyItem(Name ItemID, Name ItemName, bool isPremium);

  // The store. A float is a price in US dollars, an int the store's own price without its fraction.
  static inline bool Retry = false;  // the purchase on its way is the second try of one that failed
  static void BuyItemSucessfully(Name ItemID, Name transactionContext, Name ItemName, bool isPremium,
                                 float price, int isOffer, int gem);
  static void RetryClick(Name ItemName, float price);
  static std::string PriceText(float price);  // for "buy_success_4.99do" and "PUR_4.99"
  static void TrackBuyIAP(Name eventName, int price);
  static void TrackInAppPurchase(Name eventName, int price) { TrackBuyIAP(eventName, price); }
  static void TrackPurchaseFail(Name product_id, Name reason, Name Price);
  static void TrackBuyIAPRes(int IDRes, int levelFirstGroup, int levelEndGroup, Name Server_user_id,
                             int Coin_before, int Coin_Change, int Coin_after, int Gem_before, int Gem_change,
                             int Gem_after, int QuantityBoost_Before, int QuantityBoost_change,
                             int QuantityBoost_After, Name IAP_PackageName, bool Is_tester);
  static void TrackPurchaseRes4(bool is_tester);  // follows by itself
  static void SendEventTypeUser();                // once the price was added to the player's total
  static void TrackClaimFPE(int Gem_before, int Gem_change, int Gem_after, int Boost_before, int Boost_change,
                            int Boost_after, Name Server_user_id, bool is_tester);

  // Videos that have paid.
  static void CoundAds();
  static void TrackAdsDoubleCoin(int IDRes, int levelFirstGroup, int levelEndGroup, bool is_tester);
  static void TrackAdsMap(int IDRes, int levelFirstGroup, int levelEndGroup, bool is_tester);
  static void TrackAdsTopbarCoin(int IDRes, int levelFirstGroup, int levelEndGroup, bool is_tester);
  static void TrackwatchAdsRes4(bool is_tester);  // follows those three by itself
  static void TrackAdsLandMark(int IDMap, int levelFirstGroup);
  static void TrackAdsDecorate();
  static void TrackAdsSpinWheel();
  static void ClickViewRewardAds(Name ad_name);
  // The offer whose advert starts by itself.
  static void TrackShowPopupInterRew(int ID);
  static void TrackClickSkipInterRew(int ID);
  static void TrackCountAdsInterRewDismiss(int ID);
  static void TrackAdsInterSuccess(int ID);

  // Downloads, by where the player asked for them, and scenes.
  static void TrackClickDownload(Name location);
  static void TrackDownloading(Name location);
  static void TrackDownloadDone(Name location);
  static void TrackDownloadFail(Name location, Name detail);
  static void TrackCloseDownload(Name location, Name detail);
  static void TrackFreezeDownload(Name location, Name detail);
  static void TrackDownloadScene_First();
  static void TrackDownloadScene();
  static void TrackDownloadScene_Done();
  static void TrackLoadSceneStart(Name sceneBefore, Name sceneAfter);

  // Single features.
  static void TrackRewardSpinWhell(Name Key, int LevelStart, int LevelEnd, int IDMap, bool is_tester);
  static void TrackChangeMission(Name details, bool is_tester);  // "Gem" or "Ads"
  static void TrackRate45();                                     // likes the game
  static void TrackRate13();                                     // writes to us instead
  static void OnABTest();
  static void TeamChat(int team_id);
  static void TeamAskHeart(int team_id);
  static void TeamChatSticker(int team_id, int sticker_id, int sticker_cate);
  static void TeamAskBoost(int team_id, int boost_type);

  // Who the player is.
  static void SetUserProperties(Name key, Name value);  // such as "TEAM_ID" and "VipUser"
  static void SetCurrentMap(int idMap);
  static void SetCurrentRes(int idRes);
  static void UserBoost();  // how many boosters of each kind
  static void SetUserID();
  static void SetUserType(Name type);  // "tester" or "user"
  static void SetStartVersion();

 private:
  static int GetCurrentLevelStage();  // the star that is played for
  static std::string LevelKey(int level);
  static int PointLevel();
  static std::string TargetType();
  static bool GetUsingNofire(), GetUsingNoTimer(), GetUsingNoPrice(), GetUsingFastcook();
};
