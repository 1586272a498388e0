#pragma once
// All keys of the stored preferences, each with how long its value lives: the table is in PlayerPrefKey.cpp.
// Named here are those that several features read and write. Those that end in "_1" hold dates.
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

struct PlayerPrefKey {
  enum class Life {
    Device,   // stays, whoever plays on it
    Account,  // what the server does not carry; goes when the player logs out or takes another account's save
    Day,      // the account's, too: what a day has brought already. A copy travels in the save
    Derived,  // the save, and what follows from it; goes whenever a save comes from the server
  };
  static Life LifeOf(std::string_view key);  // Account for one that stands in no row
  static void Check(std::string_view key);   // logs an error for such a one

  // All values that live so long, as one text, and back in place of those that are there.
  static std::string Pack(std::initializer_list<Life> lives);
  static void Unpack(std::string_view packed, std::initializer_list<Life> lives);

  static constexpr auto ADS_FREECOINS = "ADS_FREECOINS", ADS_FREECOINS_TIME = "ADS_FREECOINS_TIME_1",
                        ADS_HEART = "ADS_HEART", ADS_HEART_TIME = "ADS_HEART_TIME_1", ADS_CARD = "ADS_CARD",
                        TIME_CARD_WATCH_ADS = "TIME_CARD_WATCH_ADS", SHOW_CUSTOMER_ADS = "showcustomerads",
                        Num_IAPAds = "Num_IAPAds", ADSINTER_UPGRADE = "ADSINTER_UPGRADE",
                        ADSINTER_GAMEWIN = "ADSINTER_GAMEWIN",
                        ADSINTER_GAMELOSE_RETRY = "ADSINTER_GAMELOSE_RETRY",
                        ADSINTER_GAMELOSE_CLOSE = "ADSINTER_GAMELOSE_CLOSE";
};
