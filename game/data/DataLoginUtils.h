#pragma once
// Who the player is to the game server, and how the sync of the save stands. All of it stays on this device.
#include <map>
#include <string>
#include <vector>

#include "game/data/DataKey.h"
#include "game/data/Property.h"

class DataLoginUtils {
  struct UserIdSource : PreferenceSource<int> {
    using PreferenceSource::PreferenceSource;
    void Set(int id);  // and tells analytics
  };
  struct LastTimeSource : PreferenceSource<std::string> {
    using PreferenceSource::PreferenceSource;
    std::string Get() const;  // now, when there is none
  };
  struct CountrySource : PreferenceSource<std::string> {
    using PreferenceSource::PreferenceSource;
    std::string Get() const;  // "United States", when it is empty
  };
  using Key = DataKey::DataLoginKey;

 public:
  static inline Property<UserIdSource> SyncUserId{Key::SyncUserId};  // 0 when logged out
  // Whose save lies on this device: of the last accepted push or import. 0: nobody's.
  static inline Preference<int> SaveUserId{"SaveUserId"};
  static inline Preference<std::string> SyncDeviceId{Key::SyncDeviceId};
  static inline Preference<int> SyncLoginType{Key::SyncLoginType, -1};  // 0 by device, 1 by social network
  static inline Preference<std::string> SyncUserName{Key::SyncUserName}, SyncFullName{Key::SyncFullName};
  static inline Preference<int> SyncTeamId{Key::SyncTeamId};
  static inline Property<LastTimeSource> SyncLastTime{Key::SyncLastTime};  // of the newest save that was seen
  static inline Preference<int> SyncAllDatas{Key::SyncAllDatas};           // 1: push everything next
  static inline Preference<int> SyncForceLastDeviceId{Key::SyncForceLastDeviceId};  // 1: and let it win
  // Of the last push. One may be overtaken on its way, and the server leaves it then.
  static inline Preference<int> PushNumber{"PushNumber"};

  static inline Property<CountrySource> PlayerCountry{"country"};
  static inline Preference<std::string> PlayerCountryCode{"countryCode"}, PlayerCity{"player_city"},
      PlayerTimeZone{"player_time_zone"}, PlayerTimeOffset{"player_time_offset"},
      ReferralCode{"player_referal_code"}, FBFriendData{"fb_friend_data"};
  static inline Preference<int> FetchFBFriendData{"fetch_fb_friend_data"};

  static std::string GetDeviceID();  // made on first use
  static void CreateNewDeviceID();
  static std::string GetUserName();
  static std::string ClientDataToJson();
  static std::string BasicDataToJson();
  static std::string GetOneSignalToken();
  static std::string GetOneSignalUserId();
};
