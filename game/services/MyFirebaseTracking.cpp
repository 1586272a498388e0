/*
 * Turns what happens in the game into named analytics events with parameters, and facts about the
 * player into user properties. The events go through Send, which joins the caller's own parameters
 * with a shared block and hands them to MyFirebase. The blocks and level keys read GameSetting at
 * the moment of the call, so a report has to be made while those values still describe the level
 * in question. A few methods also write to Preferences, to keep a count or to remember what was
 * sent.
 */
#include "game/services/MyFirebaseTracking.h"

#include "engine/device/Device.h"
#include "engine/objects/Scenes.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/services/analytics/MyFirebase.h"

// Names stand as the reports were set up to read them, slips of the pen included.
#define NAMED(argument) {#argument, argument}

namespace {
using Parameters = MyFirebase::Parameters;
using Name = MyFirebaseTracking::Name;
using Game = GameSetting;

// `first` comes by value because `more` is appended to it. Nothing looks for duplicates: a name
// that stands in both lists is passed on twice.
void Send(Name event, Parameters first = {}, const Parameters& more = {}) {
  first.insert(first.end(), more.begin(), more.end());
  MyFirebase::getInstance().TrackEvent(event, first);
}

int UserId() { return DataLoginUtils::SyncUserId; }

// For text that becomes part of an event name, where Firebase takes only letters, digits and
// underscores. "Free gem box" becomes "Free_gem_box"; signs other than blanks stay as they are.
std::string WithoutBlanks(Name name) {
  std::string text(name);
  ReplaceAll(text, " ", "_");
  return text;
}

// Where the player is, for events that aren't about a result. Values wrapped in Cat go out as text
// and the level as a number; Firebase keeps the two kinds apart, so a changed type would split a
// parameter in the reports.
Parameters LevelBlock() {
  return {{"level", Game::Num_Levels},
          {"res_id", Game::IDRestaurant},
          {"res_level_id", Cat(Game::NumLevel_Res)},
          {"sceneName", Scenes::Current()}};
}

// The counters of the round as they stand now, so the win or loss has to be reported before they
// are reset for another round.
Parameters ResultBlock() {
  return {{"level", Game::Num_Levels},
          {"res_id", Game::IDRestaurant},
          {"Dishes", Cat(Game::Current_Dishes)},
          {"Likes", Cat(Game::Current_Likes)},
          {"Coins", Cat(Game::Current_Coins)},
          {"Type_Level", Cat(Game::Type_Level)},
          {"GOAL", Cat(Game::GOAL)}};
}

// Like LevelBlock but without "res_level_id"; the download events use it.
Parameters Whereabouts() {
  return {{"level", Game::Num_Levels}, {"res_id", Game::IDRestaurant}, {"sceneName", Scenes::Current()}};
}

// Restaurant 3 and level 12 give "3_12". Unlike LevelKey it holds no stage.
std::string ExtraKey() { return Cat(Game::IDRestaurant, "_", Game::Num_Levels); }

// Only the change and the new balance are known here, and the old balance is worked out from them.
// So the call has to come after the balance was changed, and a spend has to be negative: 500 left
// after a change of -120 gives 620 before.
void SendChange(Name event, Name type, Name desc, Name detail, int change, int after) {
  Parameters parameters{{"change_type", type},
                        {"desc", desc},
                        {"detail", Game::isPlayLevelExtra ? "LevelExtra" : detail},
                        {"value_change_new", change},
                        {"value_after", after},
                        {"value_before", after - change}};
  // The map wins if both screens exist, and with neither of them the event has no "location" at
  // all.
  if (UIMapHandle::Instance) parameters.emplace_back("location", "MAP");
  else if (UIGameplayManager::Instance) parameters.emplace_back("location", "GAMEPLAY");
  Send(event, parameters);
}

// The group is part of the event name as well as of the parameters: "Buy_IAP" for restaurant 4 and
// levels 1 to 10 is sent as "Buy_IAP_Rest4_Lv1_to_Lv10". Each group therefore counts as an event
// of its own.
void SendForGroup(Name stem, int restaurant, int first, int end, const Parameters& more) {
  Send(Cat(stem, "_Rest", restaurant, "_Lv", first, "_to_Lv", end),
       {{"res_id", restaurant}, {"LevelFirst", first}, {"LevelEnd", end}}, more);
}

void SendVideo(Name stem, int restaurant, int first, int end, bool tester) {
  SendForGroup(stem, restaurant, first, end, {{"is_tester", tester}});
  // Restaurant 4 has an extra event that adds up its videos whatever button they came from, so one
  // video there sends two events.
  if (restaurant == 4) MyFirebaseTracking::TrackwatchAdsRes4(tester);
}

// The stem serves as the parameter's name too: "IRw_Success" with 2 sends the event "IRw_Success2"
// with "IRw_Success" = 2.
void SendNumbered(Name stem, int number) { Send(Cat(stem, number), {{stem, number}}); }
}  // namespace

// ---- Levels ----

int MyFirebaseTracking::GetCurrentLevelStage() {
  // Stored stages count from 0 and reported ones from 1, with 3 as the highest: 0 gives 1, 2 gives
  // 3, and 3 still gives 3.
  return std::min(DataManager::GetLevelStage(Game::IDWorldMap, Game::Num_Levels) + 1, 3);
}
// Joins restaurant, stage and formatted level. The stage is that of Num_Levels, not of `level`, so
// for a key that fits together Num_Levels has to be the same level; LevelStart sets it for that
// reason.
std::string MyFirebaseTracking::LevelKey(int level) {
  return Cat(Game::IDRestaurant, "_", GetCurrentLevelStage(), "_", Game::GetLevelTrackingFormat(level));
}
// Progress in the unit of the level's goal: level types 1 and 2 count goals, the others count
// likes.
int MyFirebaseTracking::PointLevel() {
  return Game::Type_Level == 1 || Game::Type_Level == 2 ? Game::GoalCount() : Game::Current_Likes;
}
bool MyFirebaseTracking::GetUsingNofire() { return Game::isNofire; }
bool MyFirebaseTracking::GetUsingNoTimer() { return Game::isNoTimer; }
// The price boost is the flag that doubles coins; it is reported as "bstPrice".
bool MyFirebaseTracking::GetUsingNoPrice() { return Game::isDoubleCoin; }
bool MyFirebaseTracking::GetUsingFastcook() { return Game::isUsingFaskcook; }
// Three numbers in a fixed order: mode 1, type 2 and condition 0 give "1_2_0".
std::string MyFirebaseTracking::TargetType() {
  return Cat(Game::Mode_Level, "_", Game::Type_Level, "_", Game::Condition_Level);
}

// No level is played yet when the game starts, so this tells of the one that the player has reached.
void MyFirebaseTracking::LevelStart() {
  // LevelKey and LevelBlock both read Num_Levels, so it is swapped for the time of the report. The
  // old value has to be put back at the end; a return in between would leave the game on the wrong
  // level.
  const int played = std::exchange(Game::Num_Levels, GameData::OnGetLevel());
  const std::string key = LevelKey(Game::Num_Levels);
  Send("LevelStart_" + key, LevelBlock());
  SetUserProperties("LAST_LEVEL_PLAY", key);
  Game::Num_Levels = played;
}

void MyFirebaseTracking::TrackingGamewin() { Send("Gamewin_" + LevelKey(Game::Num_Levels), ResultBlock()); }
// Extra levels are reported under names of their own, so they don't mix with the wins of normal
// levels.
void MyFirebaseTracking::TrackingGamewinExtra() { Send("Gamewin_Extra_" + ExtraKey(), ResultBlock()); }
// The reason for the loss is only a parameter, so all losses of a level share one event name.
void MyFirebaseTracking::TrackingGamelose(int typelose) {
  Send("Gamelose_" + LevelKey(Game::Num_Levels), ResultBlock(), {{"Gamelost", typelose}});
}
void MyFirebaseTracking::TrackingGameloseExtra(int typelose) {
  Send("Gamelose_Extra_" + ExtraKey(), ResultBlock(), {{"Gamelost", typelose}});
}

// Here the level is a parameter and the event name is fixed, so wins can be compared across
// levels, which the "Gamewin_" events with a name for each level don't allow directly. The boosts
// are sent as 0 or 1.
void MyFirebaseTracking::TrackLevelGamewin(int coinFood, int cointCombo, int coinTip) {
  Send("LevelWin", {{"current_lvl", LevelKey(Game::Num_Levels)},
                    {"point", PointLevel()},
                    {"target_type", TargetType()},
                    {"target_value", Cat(Game::GOAL)},
                    {"coin_by_food", coinFood},
                    {"coin_by_combo", cointCombo},
                    {"coin_by_tip", coinTip},
                    {"bstNofire", int(GetUsingNofire())},
                    {"bstTimer", int(GetUsingNoTimer())},
                    {"bstPrice", int(GetUsingNoPrice())},
                    {"bstFastcook", int(GetUsingFastcook())},
                    {"res_id", Game::IDRestaurant},
                    {"sceneName", Scenes::Current()}});
}

// The first argument isn't sent. `level` may differ from the level being played, but the stage in
// its key is still that of Num_Levels.
void MyFirebaseTracking::TrackServerCus(int, int level, int orderIndex, Name cus_order) {
  Send("ServerCus", {{"level", LevelKey(level)}, {"orderIndex", orderIndex}, {"cus_order", cus_order}});
}
void MyFirebaseTracking::UseBoost(int boost_id) {
  Send(Cat("UseBoost_", boost_id), LevelBlock(), {{"boost_id", boost_id}});
}
// The cleaned name is used for both the event and the parameter, so the two match.
void MyFirebaseTracking::CompleteTutorial(Name tutorialName) {
  const std::string name = WithoutBlanks(tutorialName);
  Send("CompleteTutorial_" + name, LevelBlock(), {{"tutorialName", name}});
}
void MyFirebaseTracking::TrackStartRes(int IDRes) { SendNumbered("Start_Rest", IDRes); }
// NAMED sends the argument's own name as the parameter's name. Renaming such an argument, even in
// its capitals, renames the parameter in the reports.
void MyFirebaseTracking::TrackCompleteRes(int IDRes, bool is_tester) {
  Send(Cat("Complete_Res", IDRes), {NAMED(is_tester)});
}
void MyFirebaseTracking::TrackGetFullKeyGroup(int IDRes, int LevelStartGroup, int LevelEndGroup,
                                              bool is_tester) {
  // Restaurant 4 with levels 1 to 10 gives "Complete_Rest4_Lv1_lv10". This differs from the
  // pattern of SendForGroup, so that helper can't take its place.
  Send(Cat("Complete_Rest", IDRes, "_Lv", LevelStartGroup, "_lv", LevelEndGroup), {NAMED(is_tester)});
}

// ---- Coins and gems ----

void MyFirebaseTracking::TrackCoinChange(Name changeType, Name desc, Name detail, int value_change) {
  // The balance is read here and counts as the one after the change, so add or take the coins
  // first and report then.
  SendChange("CoinChange", changeType, desc, detail, value_change, GameConstan::GetCoin());
}
void MyFirebaseTracking::TrackGemChange(Name changeType, Name desc, Name detail, int value_change) {
  SendChange("GemChange", changeType, desc, detail, value_change, GameConstan::GetGem());
}

// Unlike SendChange, this works nothing out: the caller gives the values before, the change and
// the values after, and they are sent as they come. The same holds for the upgrade event below.
void MyFirebaseTracking::SpendCurrencyBoost(Name Location, Name LaslevelPlayed, Name Detail,
                                            int Quantity_before, int Quantity_change, int Quantity_after,
                                            int Gem_before, int Gem_change, int Gem_after,
                                            Name Server_user_id, bool is_tester, bool is_use) {
  Send("Buy_Boost", {NAMED(Location),
                     {"Last_Level_Played", LaslevelPlayed},
                     NAMED(Detail),
                     NAMED(Quantity_before),
                     NAMED(Quantity_change),
                     NAMED(Quantity_after),
                     NAMED(Gem_before),
                     NAMED(Gem_change),
                     NAMED(Gem_after),
                     NAMED(Server_user_id),
                     NAMED(is_tester),
                     {"is_Use", is_use}});
}

void MyFirebaseTracking::SpenCurrencyUpgrade(Name LaslevelPlayed, Name Detail, int coin_before,
                                             int coin_change, int coin_after, int Gem_before, int Gem_change,
                                             int Gem_after, Name Server_user_id, bool is_tester) {
  Send("Buy_Upgrade", {{"Last_Level_Played", LaslevelPlayed},
                       NAMED(Detail),
                       NAMED(coin_before),
                       NAMED(coin_change),
                       NAMED(coin_after),
                       NAMED(Gem_before),
                       NAMED(Gem_change),
                       NAMED(Gem_after),
                       NAMED(Server_user_id),
                       NAMED(is_tester)});
}

void MyFirebaseTracking::ClickBuyItem(Name ItemID, Name ItemName, bool isPremium) {
  Send("ClickBuyItem", LevelBlock(),
       {{"StoreName", ""}, NAMED(isPremium), {"item_id", ItemID}, {"item_name", ItemName}});
}

// ---- The store ----

std::string MyFirebaseTracking::PriceText(float price) { return MyFirebase::Written(price); }

void MyFirebaseTracking::BuyItemSucessfully(Name ItemID, Name, Name ItemName, bool isPremium, float price,
                                            int isOffer, int gem) {
  // A purchase that comes from a retry gets an event name of its own, chosen by the Retry flag at
  // the time of the call. The parameters are the same in both cases, and the second argument isn't
  // sent.
  Send(Retry ? "Retry_Buy_Item_Sucessfully" : "BuyItemSucessfully", LevelBlock(),
       {{"StoreName", ""},
        NAMED(isPremium),
        {"item_id", ItemID},
        {"item_name", ItemName},
        NAMED(isOffer),
        NAMED(gem),
        NAMED(price),
        {"user_id", UserId()},
        {"is_Tester", Game::StateTestButton}});
}

// Reports the press on retry, not its outcome; a purchase that succeeds is told by
// BuyItemSucessfully.
void MyFirebaseTracking::RetryClick(Name ItemName, float price) {
  Send("Retry_IAP_Click", LevelBlock(),
       {{"StoreName", ""},
        {"item_name", ItemName},
        NAMED(price),
        {"user_id", UserId()},
        {"Is_Tester", Game::StateTestButton}});
}

// The caller chooses the whole event name, and the price is a whole number here, while the
// purchase events above take a fraction.
void MyFirebaseTracking::TrackBuyIAP(Name eventName, int price) { Send(eventName, {NAMED(price)}); }
// The connection is looked up when the failure is reported, so it may differ from what it was when
// the purchase began. The price comes as text.
void MyFirebaseTracking::TrackPurchaseFail(Name product_id, Name reason, Name Price) {
  Send("Purchase_Fail",
       {NAMED(product_id), {"has_internet", GameConstan::HasInternet()}, NAMED(reason), NAMED(Price)});
}

void MyFirebaseTracking::TrackBuyIAPRes(int IDRes, int levelFirstGroup, int levelEndGroup,
                                        Name Server_user_id, int Coin_before, int Coin_Change, int Coin_after,
                                        int Gem_before, int Gem_change, int Gem_after,
                                        int QuantityBoost_Before, int QuantityBoost_change,
                                        int QuantityBoost_After, Name IAP_PackageName, bool Is_tester) {
  // "Coin_change" is written out because its argument is spelled Coin_Change, and NAMED would send
  // that spelling.
  SendForGroup("Buy_IAP", IDRes, levelFirstGroup, levelEndGroup,
               {NAMED(Server_user_id),
                NAMED(Coin_before),
                {"Coin_change", Coin_Change},
                NAMED(Coin_after),
                NAMED(Gem_before),
                NAMED(Gem_change),
                NAMED(Gem_after),
                NAMED(QuantityBoost_Before),
                NAMED(QuantityBoost_change),
                NAMED(QuantityBoost_After),
                NAMED(IAP_PackageName),
                NAMED(Is_tester)});
  // As with the videos, restaurant 4 gets a second event that adds up purchases over its level
  // groups.
  if (IDRes == 4) TrackPurchaseRes4(Is_tester);
}
void MyFirebaseTracking::TrackPurchaseRes4(bool is_tester) { Send("Purchase_Rest4", {NAMED(is_tester)}); }

// Sorts the player by the sum of all purchases: above 10 is unlimited, 5 to 10 is VIP, and
// anything less is the plain kind. Exactly 10 is still VIP, and 4.99 is plain. The total has to
// include the latest purchase before this is called.
void MyFirebaseTracking::SendEventTypeUser() {
  const float total = DataManager::m_DataCurrency.TotalPurchases;
  const char* kind = total > 10 ? "User_PurUnlimited" : total >= 5 ? "User_PurchaseVIP" : "User_Purchase";
  Send(kind, {{"user_id", UserId()}, {"total_price", total}});
}

void MyFirebaseTracking::TrackClaimFPE(int Gem_before, int Gem_change, int Gem_after, int Boost_before,
                                       int Boost_change, int Boost_after, Name Server_user_id,
                                       bool is_tester) {
  Send("First_Purchase_Event_FPE_Claim",
       {NAMED(Boost_before), NAMED(Boost_change), NAMED(Boost_after), NAMED(Gem_before), NAMED(Gem_change),
        NAMED(Gem_after), NAMED(Server_user_id), NAMED(is_tester)});
}

// ---- Adverts ----

void MyFirebaseTracking::CoundAds() {
  // The stored number is the one that counts on; the copy in GameSetting is overwritten with it.
  // The user property carries the new total as text.
  const int count = Preferences::Int("Count_Ads") + 1;
  Game::Count_Ads = count;  // "Count_ads"
  Preferences::SetInt("Count_Ads", count);
  SetUserProperties("COUND_ADS", Cat(count));
}

// In restaurant 4 with levels 1 to 10 this sends "Watch_ads_x2coin_Rest4_Lv1_to_Lv10" and then
// "Watch_ADS_Rest4".
void MyFirebaseTracking::TrackAdsDoubleCoin(int IDRes, int first, int end, bool is_tester) {
  SendVideo("Watch_ads_x2coin", IDRes, first, end, is_tester);
}
void MyFirebaseTracking::TrackAdsMap(int IDRes, int first, int end, bool is_tester) {
  SendVideo("Watch_ads_btnAds", IDRes, first, end, is_tester);
}
void MyFirebaseTracking::TrackAdsTopbarCoin(int IDRes, int first, int end, bool is_tester) {
  SendVideo("Watch_ads_CoinTopbar", IDRes, first, end, is_tester);
}
void MyFirebaseTracking::TrackwatchAdsRes4(bool is_tester) { Send("Watch_ADS_Rest4", {NAMED(is_tester)}); }
// These are numbered by map and first level only, without the end of the group: map 2 and level 11
// give "Watch_ads_Mysteryboxes_Map2_Lv11".
void MyFirebaseTracking::TrackAdsLandMark(int IDMap, int first) {
  Send(Cat("Watch_ads_Mysteryboxes_Map", IDMap, "_Lv", first), {{"Map_id", IDMap}, {"LevelFirs", first}});
}
void MyFirebaseTracking::TrackAdsDecorate() { Send("Watch_ads_inbox_decorate"); }
void MyFirebaseTracking::TrackAdsSpinWheel() { Send("Watch_ads_spinwheel"); }
void MyFirebaseTracking::ClickViewRewardAds(Name ad_name) {
  const std::string name = WithoutBlanks(ad_name);
  Send("RewardAds_" + name, LevelBlock(), {{"ad_name", name}});
}
// These four follow one offer by its number: shown, declined, closed and succeeded. The same ID in
// each lets the reports set them side by side.
void MyFirebaseTracking::TrackShowPopupInterRew(int ID) { SendNumbered("IRw_CallAds", ID); }
void MyFirebaseTracking::TrackClickSkipInterRew(int ID) { SendNumbered("IRw_NoThank", ID); }
void MyFirebaseTracking::TrackCountAdsInterRewDismiss(int ID) { SendNumbered("IRw_CloseAds", ID); }
void MyFirebaseTracking::TrackAdsInterSuccess(int ID) { SendNumbered("IRw_Success", ID); }

// ---- Downloads and scenes ----

void MyFirebaseTracking::TrackClickDownload(Name location) {
  // The download events share their parameters, so the steps of one download can be compared by
  // location, level and scene.
  Send("ClickDownload_Bundle", {NAMED(location)}, Whereabouts());
}
void MyFirebaseTracking::TrackDownloading(Name location) {
  Send("Downloading_Bundle", {NAMED(location)}, Whereabouts());
}
void MyFirebaseTracking::TrackDownloadDone(Name location) {
  Send("DownloadDone_Bundle", {NAMED(location)}, Whereabouts());
}
void MyFirebaseTracking::TrackDownloadFail(Name location, Name detail) {
  Send("DownloadFail_Bundle", {NAMED(location), NAMED(detail)}, Whereabouts());
}
void MyFirebaseTracking::TrackCloseDownload(Name location, Name detail) {
  Send("Close_Download", {NAMED(location), NAMED(detail)}, Whereabouts());
}
// Unlike the other download events, this one leaves out the scene.
void MyFirebaseTracking::TrackFreezeDownload(Name location, Name detail) {
  Send("TreoDownload",
       {NAMED(location), NAMED(detail), {"level", Game::Num_Levels}, {"res_id", Game::IDRestaurant}});
}
void MyFirebaseTracking::TrackDownloadScene_First() { Send("TrackDownloadScene_First"); }
void MyFirebaseTracking::TrackDownloadScene() { Send("TrackDownloadScene"); }
void MyFirebaseTracking::TrackDownloadScene_Done() { Send("TrackDownloadScene_Done"); }
void MyFirebaseTracking::TrackLoadSceneStart(Name sceneBefore, Name sceneAfter) {
  // Scene changes are written to the log as well as sent, so they can be followed on the device.
  Log(Cat("TrackLoadSceneStart _ ", sceneBefore, "_", sceneAfter));
  Send("TrackLoadSceneStart", {NAMED(sceneBefore), NAMED(sceneAfter)});
}

// ---- Single features ----

void MyFirebaseTracking::TrackRewardSpinWhell(Name Key, int LevelStart, int LevelEnd, int IDMap,
                                              bool is_tester) {
  // The key stands in the event name and again as the value of "SpinWheel_", so each kind of prize
  // is an event of its own.
  Send(Cat("SpinWheel_", Key),
       {{"SpinWheel_", Key}, NAMED(LevelStart), NAMED(LevelEnd), {"Map", IDMap}, NAMED(is_tester)});
}
void MyFirebaseTracking::TrackChangeMission(Name details, bool is_tester) {
  Log(Cat("TrackChange_Mission_", details));
  // `details` goes into the event name unchanged, without WithoutBlanks, so it has to come without
  // blanks.
  Send(Cat("Change_Mission_", details), {NAMED(is_tester)});
}
void MyFirebaseTracking::TrackRate45() { Send("Click_Rate_45"); }
void MyFirebaseTracking::TrackRate13() { Send("Click_Rate_13"); }
// Leaves a mark in Preferences but doesn't look at it, so each call sends the event again. A
// caller that wants it once has to test the mark first.
void MyFirebaseTracking::OnABTest() {
  Send("OnABTest", {{"is_tester", Game::isUserTest}, {"Server_user_id", Cat(UserId())}});
  Preferences::SetInt("OnABTest", 1);
}
void MyFirebaseTracking::TeamChat(int team_id) { Send("TeamChat", {{"user_id", UserId()}, NAMED(team_id)}); }
// Requests name the player "user_id_req", while chat messages use "user_id"; a report over both
// has to read the two names.
void MyFirebaseTracking::TeamAskHeart(int team_id) {
  Send("TeamAskHeart", {{"user_id_req", UserId()}, NAMED(team_id)});
}
void MyFirebaseTracking::TeamChatSticker(int team_id, int sticker_id, int sticker_cate) {
  Send("TeamChatSticker", {{"user_id", UserId()}, NAMED(team_id), NAMED(sticker_id), NAMED(sticker_cate)});
}
void MyFirebaseTracking::TeamAskBoost(int team_id, int boost_type) {
  Send("TeamAskBoost", {{"user_id_req", UserId()}, NAMED(team_id), NAMED(boost_type)});
}

// ---- Who the player is ----

void MyFirebaseTracking::SetUserProperties(Name key, Name value) {
  // The setters below come through here, and numbers have to be turned into text first.
  MyFirebase::getInstance().SetUserProperty(key, value);
}
void MyFirebaseTracking::SetCurrentMap(int idMap) { SetUserProperties("CURRENT_MAP", Cat(idMap)); }
void MyFirebaseTracking::SetCurrentRes(int idRes) { SetUserProperties("CURRENT_RES", Cat(idRes)); }
void MyFirebaseTracking::SetUserID() { SetUserProperties("SERVER_USER_ID", Cat(UserId())); }
void MyFirebaseTracking::SetUserType(Name type) { SetUserProperties("IS_TESTER ", type); }

void MyFirebaseTracking::UserBoost() {
  Json owned;
  // Reported boosts count from 1 and BOOST_TYPE from 0, so "boost_1" holds type 0 and "boost_12"
  // type 11. A new boost type needs a higher limit here to be reported.
  for (int id = 1; id <= 12; ++id)
    owned.Set(Cat("boost_", id), DataManager::m_DataCurrency.GetBooster(BOOST_TYPE(id - 1)));
  SetUserProperties("BOOST", owned.Print());
}

void MyFirebaseTracking::SetStartVersion() {
  // Sends nothing while the stored version is the running one. After an update they differ and the
  // property is sent again, so it holds the latest version that was reported, not the one first
  // installed.
  if (Preferences::Text("START_VERSION") == Device::version) return;
  SetUserProperties("START_VERSION", Device::version);
  Preferences::SetText("START_VERSION", Device::version);
}
