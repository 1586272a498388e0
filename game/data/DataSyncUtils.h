#pragma once
// Between the player's save and the game server: notes every change for the next push, writes the whole save
// for a full one, and takes over the server's.
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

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
  // `isFirstRead`: the value was missing and is now stored as what it always counted for.
  static void AddChangedKey(std::string_view cateId, std::string_view k, Json v, bool isFirstRead = false);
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
  // Whether the player has done anything here since then. Values that are only read for the first time,
  // clocks that begin anew, and all that is written while an Unasked lives, the game writes by itself.
  static bool HasPlayed();
  struct Unasked {
    Unasked() { ++living; }
    ~Unasked() { --living; }
    Unasked(const Unasked&) = delete;
    static inline int living = 0;
  };

  static std::string ToJson();  // the whole save
  static std::vector<std::string> GetAllDatasCategory();
  // Whether a save from the server can be trusted: it has a purse, it has a level if it has stars, and each
  // of its values is of its kind and of a size that play can reach.
  static bool IsSound(std::string_view jsonData);
  // Replaces the save by that of who is logged in, together or not at all. Only categories of the save are
  // taken. What an account keeps on this device stays when it is the account that has played here, and what
  // was paid for in the old save is granted again in the new one.
  static void SaveData(std::string_view jsonData);
  // Deletes what PlayerPrefKey's table says: all but what belongs to the device, or only what goes with the
  // save.
  static void DeleteAllKeyWithIgnore(bool keepsAccount = false);
  static void ReloadGameDatas();

  static StorageData GetServerStorageData(std::string_view allDatas, const Json& dataResponse);
  static StorageData GetLocalStorageData();
};
