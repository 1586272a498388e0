#pragma once
// What the player has reached, and how long customers wait.
#include <string>
#include <vector>

#include "game/core/LevelProgress.h"
#include "game/data/Property.h"

struct GameData {
  static const std::vector<std::string> RestaurantName;  // by restaurant; the last one is still to come

  static constexpr int TOTAL_LEVEL_WORLD1 = LevelCount(1), TOTAL_LEVEL_WORLD2 = LevelCount(2),
                       TOTAL_LEVEL_WORLD3 = 90;
  static constexpr int TOTAL_LEVEL_RES_1 = 40, TOTAL_LEVEL_RES_2 = 40;
  static constexpr int DEFAULT_BOOST_QUANTITY = 3;
  static constexpr float TIME_HOLD_DELAY = 0.5f;  // seconds
  static constexpr auto URL_MORE_GAME_1 = "https://zestoria.example/games",
                        URL_SUBCRIBE = "https://zestoria.example/news";

  static inline Preference<std::string> userFacebookEmail{"USER_FACEBOOK_EMAIL"};
  static inline Preference<bool> isSubscriber{"isSubscriber"};

  static int OnGetLevel(int idMap = 0);  // the highest unlocked level; of the current world when 0
  static void OnSetLevelUnlock(int idMap, int level);
  static bool CheckUnlockLevel(int level);  // counted through all worlds: 91 is the first level of world 2
  static float OnGetTimeWait();             // seconds that a customer of this level waits
  static void SetTutorialBoostUsingTestbtn(int level);  // for tests: boosters as if it had been reached

  FIELDS(GameData, userFacebookEmail, isSubscriber, OnGetLevel, OnSetLevelUnlock, CheckUnlockLevel,
         OnGetTimeWait, SetTutorialBoostUsingTestbtn)
};
