#pragma once
// Coins, gems and lives: everything that changes them calls this, and analytics and the counters on the
// screen hear of it. Also versions, settings of adverts, and fixed names and numbers.
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Products.h"

class GameConstan : public Products {
 public:
  using Base = Products;

  // Negative numbers spend; look first whether there is enough. `_changeType`, `_desc` and `_detail` tell
  // analytics where the change comes from. With `refresh` the counters jump to the new value; without it let
  // them count up by the events AnimCoinTopbar and AnimGemTopbar.
  // Coins are those of the current world, or with `customCoin` of another one.
  static void AddCoin(const std::string& _changeType, const std::string& _desc, const std::string& _detail,
                      int number, bool refresh = false, bool customCoin = false, int CustomIDMap = 0);
  static void AddGem(const std::string& _changeType, const std::string& _desc, const std::string& _detail,
                     int number, bool refresh = false);
  static int GetCoin(bool customCoin = false, int IDMap = 0);
  static int GetGem();

  // Lives, see game/social/ManagerHeart.cpp. `refresh` is for the lives manager alone: it is not called back
  // then.
  static void AddHeart(int number, bool refresh = false);
  static void SetHeart(int heart);  // at most as many as there can be
  static int GetHeart();
  static void SetMaxHeart(int Max);
  static void AddInfinityHeart(int value);  // minutes, from now or on top of what still runs

  static bool HasInternet();               // see game/services/PlatformCalls.cpp
  static std::string getMaxLevelPassed();  // "12-1": the highest level and its stars
  static void SetFullLevel();              // for tests: wins everything
  static int GetNumberNotFire();
  static int GetNumberDoubleCoin();
  static int GetNumberFastCook();

  // Takes over the adverts' settings of the version file, when it has new ones, and starts the adverts.
  static void CheckIDAdmob(const std::map<std::string, std::string>* lstInfo = nullptr);
  // Whether the new version is higher. Without one it is that of the update notice.
  static bool compareString(std::string_view oldVersion, std::string_view newVersion);
  static std::string getSceneName(int idScene);
  static int GetLanguage();

  static std::string MailSupport();  // the address for questions, as the version file or the settings say
  static void SetMailSupport(const std::string& address);
  static const std::string& URL_UPDATE();  // the game's page in the store

  static inline int maxHeart = 5;  // as GetHeart read it last
  static inline bool _gameLostShow = false;
  static constexpr auto dataName = "Database.zip", PATH_DATABASE = "PATH_DATABASE", isLikeFB = "isLikeFB",
                        APP_BUNDLE_ID = "com.velmora.zestoria", NameGame = "Zestoria";
  static inline const std::vector<int> lstIdRestaurant{1, 2, 3, 4, 5, 6, 7, 8}, lstIdWorldMap{1, 2};
  static constexpr int id_map1 = 1, id_map2 = 2, id_map3 = 3, id_map4 = 10, id_MainScene = 6,
                       id_scene_SyncData = 2;
  static constexpr int MaxUpgrade = 3;
  static constexpr int timeCoutHeart = 1800;  // seconds until a life is refilled
  static constexpr float time_loading = 1;
  static constexpr int level_Rest1 = 10, level_Rest2 = 30, level_Rest3 = 60, level_Rest4 = 90,
                       level_Rest5 = 60, level_Rest6 = 90;
  static constexpr int IDRes1 = 1, IDRes2 = 2, IDRes3 = 3, IDRes4 = 4, IDRes5 = 5, IDRes6 = 6, IDRes7 = 7,
                       IDRes8 = 8, IDRes9 = 9;

  FIELDS(GameConstan, AddCoin, AddGem, GetCoin, GetGem, AddHeart, SetHeart, GetHeart, SetMaxHeart,
         AddInfinityHeart, HasInternet, getMaxLevelPassed, SetFullLevel, GetNumberNotFire,
         GetNumberDoubleCoin, GetNumberFastCook, getSceneName, GetLanguage, MailSupport, SetMailSupport,
         maxHeart, _gameLostShow)
};
