#pragma once
// Between the player's save and the game server: notes every change for the next push, writes the whole save
// for a full one, and takes over the server's.
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/base/Json.h"
#include "engine/storage/Preferences.h"

// What the player sees of a save when two of them differ.
struct StorageData {
  std::string deviceName;
  std::string lastTimeSync;
  int playerGem = 0;
  std::string mapName;
  int levelId = 0;  // highest unlocked level of the newest world
  int mapId = 0;
  int coins = 0;  // of that world
  int newUser = 0;
  int stars = 0;  // of all levels

  // Who spends is not behind, so gems come last.
  auto Progress() const { return std::tuple(mapId, levelId, stars, playerGem); }
};

class DataSyncUtils {
 public:
  // The journal: what changed since the last push, by the key under which a category is stored: "cr_i".
  struct Changes {
    std::map<std::string, Json, std::less<>> ch;  // new values
    std::set<std::string, std::less<>> del;
  };
  using Journal = std::map<std::string, Changes, std::less<>>;
  static inline Journal dictDataSync;
  static void AddChangedKey(std::string_view cateId, std::string_view k, Json v);
  static void AddDeletedKey(std::string_view cateId, std::string_view k);
  static bool IsIgnoredKey(std::string_view cateId, std::string_view key);
  static bool IsNeedSync();
  static void ClearSyncDatas() { dictDataSync.clear(); }
  static std::string ToJsonLite();  // {"cr_i": "{\"ch\":{\"pg\":130}}"}

  // A mark in the store tells the next start that changes may never have reached the server; it then asks for
  // a full push (SyncAllDatas). Remember ChangeCount when you send a push; once it is accepted, hand it back.
  static void FindLostChanges();  // once in a run, before anything is written
  static int ChangeCount();
  static void Accepted(int changeCount);

  // Whether this save has become the rival of any other one since the last push. Only NotePlay makes it one,
  // and it is called where a level ends, and where something is bought, upgraded or built. All else the game
  // writes by itself, or hands out again.
  static bool HasPlayed();
  static bool HasPlayed(const Json& preferences);  // these, by key
  static void NotePlay();

  // Some of the save could not be read. The server's is whole, so it is taken, and this one is not pushed.
  static bool IsDamaged() { return Preferences::Has(Preferences::lossMark); }
  // Before the first login: finds damage that would else show only where a text is needed, and brings numbers
  // into range that somebody has edited.
  static void Examine();

  // Puts a copy of what the day has brought into the save, for a push: it stays with what it has brought.
  static void PackDay();
  static std::string ToJson();  // the whole save
  static std::vector<std::string> GetAllDatasCategory();
  // Whether a save from the server can be trusted: it has a purse, it has a level if it has stars, and each
  // of its values is of its kind and of a size that play can reach.
  static bool IsSound(std::string_view jsonData);
  // Replaces the save by that of who is logged in, together or not at all. Only categories of the save are
  // taken. What an account keeps on this device stays when it is the account that has played here, but the
  // day comes with its save; and what was paid for in the old save is granted again in the new one.
  static void SaveData(std::string_view jsonData);
  // Deletes what PlayerPrefKey's table says: all but what belongs to the device, or only what goes with the
  // save.
  static void DeleteAllKeyWithIgnore(bool keepsAccount = false);
  static void ReloadGameDatas();

  static StorageData GetServerStorageData(std::string_view allDatas, const Json& dataResponse);
  static StorageData GetLocalStorageData();
};
