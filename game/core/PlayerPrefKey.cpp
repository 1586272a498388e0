#include "game/core/PlayerPrefKey.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "game/data/DataManagerBase.h"

namespace {
using enum PlayerPrefKey::Life;

// Keys with blanks between them. "#" stands for a number, "*" for anything. The first row that fits counts.
constexpr struct {
  PlayerPrefKey::Life life;
  std::string_view keys;
} table[] = {
    {Account, "*_unreadable*"},  // texts of the save that were put aside

    // Settings, consent, and what is installed.
    {Device, "SoundVol MusicVol SetCurrentLanguage Language OpenNotifi FirstInteraction KeyTerm Intro Rate"},
    {Device, "VersionDB* dataName* PATH_DATABASE* QK_BundleRes* BundleMap* BundleDecorate* key_downloaded_*"},
    {Device, "CurrentBundleRes CurrentVersion isUpdateAvailable CheckUpdatAvailable"},
    {Device, "LastNews"},       // that the map has told by itself
    {Device, "RewardLoginFB"},  // another account's first login brings its gift, but nobody promises it
    // Who is logged in. These are written before a save is taken, and DoLogOut clears them by itself.
    {Device, "SyncUserId SyncUserName SyncFullName SyncLoginType SyncDeviceId SyncLastTime SyncAllDatas"},
    {Device, "SyncForceLastDeviceId SocialNetwork social_* player_referal_code invited_by_refcode deviceID"},
    {Device, "fb_friends_count need_retry_push_profile_data onesignal_token onesignal_user_id"},
    // What the server has not answered yet, each with the account that asks, and what accounts left behind.
    {Device, "ERRANDS PushNumber LeftSave#"},
    // Where the device is, what its files switch on, and how the store calls the products.
    {Device, "country countryCode PLAYER_COUNTRY player_city player_time_zone player_time_offset"},
    {Device, "TIME_START_FOODFEST FOODFEST_START_AHEAD"},
    {Device, "OPEN_EVENT TIME_END_FOODFEST OpenFoodTournament OpenPiggy OpenNoel ModeExtra Polycy_remote"},
    {Device, "Lv_UnlockAdsInter Lv_UnlockAdsGamewin MailSupport remote_api_config AB_Test mediation_type"},
    {Device, "idadmob id_interstitial id_reward* iron_source_key IAP_*"},
    // For reports.
    {Device, "SESSION_COUNT START_VERSION TypeUser USER_PREDICTION_TYPE OnABTest Count_Ads Count_ads"},

    {Account, "SaveUserId SyncTeamId fullName NamePlayer url_avatar fb_friend_data fetch_fb_friend_data"},
    {Account, "PlayerHeart TIME_INFINITY_HEART timesend_* timeask_* app_request_data"},
    {Account, "WorldMap newUser_2 isSubscriber NoAds VipUser ThanksVersion ForceVersion"},
    {Account, "SpinLivesOwed MysteryGiftOwed"},
    // What was claimed or counted on a day, and on which.
    {Day, "CurentDay LAST_TIME_LOGIN_1 TIME_PLAY_1 TIMEWELCOMEBACK_1 DailyBonus TimeLogin TimeLogin_1"},
    {Day, "Day# WATCH_DAILY_GIFT WATCH_WEEKLY_GIFT daily_task_*"},
    {Day, "RANDOM_DAILY_1 COUNT_TIME_DAILYTASK_1 DAILY_TASK_GIFT DAILYTASK_NUM_WATCHED_F5 ScoreTask#"},
    {Day, "SHOW_DAILY_TASK# DONE_DAILY_TASK# CLAIM_GIFT_DAILYTASK#"},
    {Day, "SpinWheelOwed FREE_SPIN FREE_SPIN_DAILY FREE_SPIN_ADS ADS_SPIN ADS_SPIN_QUANTITY TIME_SPIN_ADS_1"},
    {Day, "TIME_SPIN_WATCH_ADS FREE_NMC_ADS_QUANTITY FREE_NMT_ADS_QUANTITY FREE_2ND_CHANCE_ADS_QUANTITY"},
    {Day, "ADS_FREECOINS ADS_FREECOINS_TIME_1 ADS_HEART ADS_HEART_TIME_1 ADS_CARD TIME_CARD_WATCH_ADS"},
    {Day, "ADS_GAMEWIN ADS_GAMEWIN_TIME_1 ADS_SELECTOPTION_DECO showcustomerads Num_IAPAds"},
    {Day, "ADSINTER_UPGRADE ADSINTER_GAMEWIN ADSINTER_GAMELOSE_RETRY ADSINTER_GAMELOSE_CLOSE"},
    {Day, "DayWatchAdsMap DayWatchAds_1 CountWatchAdsMap WatchAds1 WatchAds_BtnMap RewardVideoRandom"},
    {Day, "CONVERT_ADS_QUANTITY"},
    {Account, "AdPlace_* MaxAdsEndgameTemp _NumberWinAds"},
    // What was bought, and until when it is offered.
    {Account, "BUY_STARTER_PACK* BUY_SPECIAL_OFFER* BUY_MEGA_PACK* BuyStarterKitPack# BuyBundle1_Sale Buy_*"},
    {Account, "FeaturePackBuy# IDPack COUNT_DOWN_TIME* CountDownSPKit# ControllSaleof_Pack# Restored"},
    {Account, "OpenOffer NoAdsOffered FIRST_SHOW_WELCOME_PACK_# TeamPriceOwed Helper"},
    {Account, "GEMPIGGYBANK_COLLECT unlock_piggy Open_Piggy_*"},
    // Tournaments, festival, season pass.
    {Account, "Score_Event# ShowEvent# ShowResultsEvent# HaveScoreEvent# CLAIM_REWARD_FT# BonusLevelWorld#"},
    {Account, "SCORE_FOODFEST SHOW_FOODFEST CLAIM_BOX_FOODFEST# ShowFoodFest"},
    {Account, "SCORE_FOODFEST_# SHOW_FOODFEST_# CLAIM_BOX_FOODFEST#_#"},  // of other weeks
    {Account, "SSP_START_AHEAD SSP_LEVEL_WHEN_STARTGAME CurentItemSpecial LstLevelExtraRes#"},
    // What the player has seen or been told.
    {Account, "Res1_Food# UnlockRes#_Food# Unlocked:* key# Unlock# INSTRUCTION_DISH_TUTORIAL"},
    {Account, "ShowAchievementNum# TrackCompleteRes# UPGRADE_PROGRESS_RES# CountPlayLevel BurnCondition"},
    // Of older versions.
    {Account, "BossterNofire BossterPrice BossterTimer IsFinish# TYPE_USE_BURGER DELTA_*_BURGER Decorate"},
    {Account, "IS_NEED_CHOICE_SYNC SYNC_* CurentKey# UnlockWorld# USER_FACEBOOK_EMAIL CustomerNew"},
    {Account, "dl_quest* evtpopup_data_*"},

    // The save.
    {Derived, "common_* achi achi_* daily_bonus_* cr_* decorate_* happiness_* store_* starter_pack_*"},
    {Derived, "tutorial_* unl_state_* season_pass_1_* res#_* upgr_* world#_* lvlstg_* keycard_*"},
    // Receipts of earlier versions: a grant whose goods went with the save comes again when the store still
    // tells its purchase.
    {Derived, "Granted_*"},
    {Derived, "UNSENT_CHANGES PREFERENCES_LOST"},
    {Derived, "KeyDone#_# CardDone#_# MAX_LEVEL Frame_puppy Avartar_puppy_# AvarFacebook"},
    // What a kitchen takes from its upgrades.
    {Derived, "Res#_*Time* Res#_*Price* Res_TimeCookPan# Res_TimeBurntPan# Res_Price_Item# BeanPrice"},
    {Derived, "TimeCookDonut TimeCookDonut_Juice TimeBurntDonut DonutJuice_Price Donut_Price Socola_Price"},
    {Derived, "Hat#_Price Kemdau_Price Res1_JuiceMachineSlot TimeWalkCus* SpeedCusOut"},
};

bool Fits(std::string_view key, std::string_view pattern) {
  if (pattern.empty()) return key.empty();
  const char first = pattern.front();
  pattern.remove_prefix(1);
  if (first == '#') {
    const size_t digits = std::min(key.find_first_not_of("0123456789"), key.size());
    return digits > 0 && Fits(key.substr(digits), pattern);
  }
  if (first == '*') {
    for (size_t skipped = 0; skipped <= key.size(); ++skipped)
      if (Fits(key.substr(skipped), pattern)) return true;
    return false;
  }
  return key.starts_with(first) && Fits(key.substr(1), pattern);
}

std::optional<PlayerPrefKey::Life> Find(std::string_view key) {
  for (const auto& [life, keys] : table)
    for (std::string_view left = keys; !left.empty();) {
      const size_t end = std::min(left.find(' '), left.size());
      if (Fits(key, left.substr(0, end))) return life;
      left.remove_prefix(std::min(end + 1, left.size()));
    }
  return {};
}

Json JsonOf(const Preferences::Value& value) {
  if (auto* text = std::get_if<std::string>(&value)) return *text;
  if (auto* whole = std::get_if<int>(&value)) return *whole;
  return std::get<double>(value);
}

bool IsAmong(std::string_view key, std::initializer_list<PlayerPrefKey::Life> lives) {
  return std::ranges::count(lives, PlayerPrefKey::LifeOf(key)) > 0;
}
}  // namespace

PlayerPrefKey::Life PlayerPrefKey::LifeOf(std::string_view key) { return Find(key).value_or(Account); }
void PlayerPrefKey::Check(std::string_view key) {
  if (!Find(key))
    LogError(Cat("unknown preference ", key, ": it needs a row in the table of game/core/PlayerPrefKey.cpp"));
}

std::string PlayerPrefKey::Pack(std::initializer_list<Life> lives) {
  Json values = Json::Object();
  for (const std::string& key : Preferences::Keys())
    if (IsAmong(key, lives)) values.Members().emplace_back(key, JsonOf(Preferences::Get(key)));
  return values.Print();
}

void PlayerPrefKey::Unpack(std::string_view packed, std::initializer_list<Life> lives) {
  Preferences::Transaction together;
  for (const std::string& key : Preferences::Keys())
    if (IsAmong(key, lives)) Preferences::Delete(key);
  for (const Json values = Json::Parse(packed); const auto& [key, value] : values.Members()) {
    if (!IsAmong(key, lives)) continue;
    if (value.IsText()) Preferences::SetText(key, value.Text());
    else if (value.GetKind() == Json::Kind::Int) Preferences::SetInt(key, InReach(key, value.Int()));
    else if (value.IsNumber()) Preferences::SetFloat(key, value.Number());
  }
}
