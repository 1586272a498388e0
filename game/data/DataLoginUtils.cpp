/*
 * Supplies the identity and the client details of the player, with fallbacks where a stored value
 * is missing. GetUserName goes by the login type and may end in GetDeviceID, which makes and
 * stores an id if there is none, so even these getters can write. The two ToJson methods gather
 * preferences, device details and balances into one text each.
 */
#include "game/data/DataLoginUtils.h"

#include <random>

#include "engine/device/Device.h"
#include "game/core/Dates.h"
#include "game/core/GameConstan.h"
#include "game/core/GameUtils.h"
#include "game/data/DataManager.h"
#include "game/services/MyFirebaseTracking.h"

// SetUserID is not handed the id, so the new one is stored before the call.
void DataLoginUtils::UserIdSource::Set(int id) {
  PreferenceSource::Set(id);
  MyFirebaseTracking::SetUserID();
}
// The fallback is worked out at each read and not stored, so two reads can differ until a time is
// set.
std::string DataLoginUtils::LastTimeSource::Get() const {
  return Preferences::Text(key, Dates::ConvertTimeToString(DateTime::Now()));
}
std::string DataLoginUtils::CountrySource::Get() const {
  std::string country = PreferenceSource::Get();
  return country.empty() ? "United States" : country;
}

std::string DataLoginUtils::GetDeviceID() {
  if (SyncDeviceId.empty()) {
    const std::string& id = Device::Id();
    // These are placeholders that cannot tell one device from another, so a random id takes their
    // place.
    if (id.empty() || id == "Default" || id == "=" || id == "AndroidDefault") CreateNewDeviceID();
    else SyncDeviceId = id;
  }
  return SyncDeviceId;
}

void DataLoginUtils::CreateNewDeviceID() {
  // A random UUID: version 4, variant 1.
  std::random_device random;
  std::string id = "Linux";
  for (char c : std::string_view("xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx")) {
    unsigned digit = random() % 16;
    // This place must hold 8, 9, a or b: a draw of 13 becomes 8 + 13 % 4 = 9.
    if (c == 'y') digit = 8 + digit % 4;
    id += c == 'x' || c == 'y' ? "0123456789abcdef"[digit] : c;
  }
  SyncDeviceId = id;
}

std::string DataLoginUtils::GetUserName() {
  return SyncLoginType == 1 ? DataManager::m_DataSocial.fbId.Get() : GetDeviceID();
}

std::string DataLoginUtils::GetOneSignalToken() { return Preferences::Text("onesignal_token"); }
std::string DataLoginUtils::GetOneSignalUserId() { return Preferences::Text("onesignal_user_id"); }

std::string DataLoginUtils::ClientDataToJson() {
  return Json::Object({{"language", Device::Language()},
                       {"os", Device::System()},
                       {"onesignal_token", GetOneSignalToken()},
                       {"onesignal_user_id", GetOneSignalUserId()},
                       {"device_name", GameUtils::RemoveEmoji(Device::Name())},
                       {"app_version", Device::version},
                       {"country", PlayerCountry.Get()},
                       {"city", PlayerCity.Get()},
                       {"time_zone", PlayerTimeZone.Get()},
                       {"offset", PlayerTimeOffset.Get()}})
      .Print();
}

std::string DataLoginUtils::BasicDataToJson() {
  Json info =
      Json::Object({{"pg", DataManager::m_DataCurrency.Gems.Get()}, {"last_time_sync", SyncLastTime.Get()}});
  // The number in the key is the position in the list, not the world's id: the first world goes
  // out as coin_map0.
  for (size_t i = 0; i < GameConstan::lstIdWorldMap.size(); ++i)
    info.Set(Cat("coin_map", i), DataManager::GetWorldmapCoins(GameConstan::lstIdWorldMap[i]));
  return info.Print();
}
