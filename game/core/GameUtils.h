#pragma once
// Times as texts, a draw by weight, and what the finish codes of levels mean.
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/Clock.h"
#include "game/data/Rewards.h"

struct GameUtils {
  // Fills %d, %h, %m and %s; doubled letters have two digits. A unit counts on where no larger one stands:
  // "%m:%s" of 3725 seconds is "62:5".
  static std::string GetTimeString(std::string_view format, int seconds);
  static std::string GetTimeString(int seconds);               // "1h5m"
  static std::string GetTimeStringByTimeSpan(double seconds);  // the two largest units: "01d01h"
  static std::string TimeAgo(DateTime when);                   // local time
  static std::string TimeAgo2(DateTime when);                  // the server's time

  static GameRewards RandomByWeight(const GameRewards& rewards);  // one of them, or none
  static const GameRewardItem* FindGameRewardItem(const std::vector<GameRewardItem>& items, REWARD_TYPE type);

  static bool IsLevelCoin(int code);
  static bool IsLevelDish(int code);
  static bool IsLevelLike(int code);
  static bool IsHardLevel(int code);
  static bool IsLevelTimer(int code);
  static bool IsLevelNoBurnt(int code);
  static bool IsLevelNoTrash(int code);
  static bool IsLevelNoCustomerLeave(int code);

  static std::string GetCurrentScene();
  static bool IsScreenIpad();
  static bool IsIphoneX() { return !IsScreenIpad(); }

  static std::string RemoveEmoji(std::string_view text);
  static bool HasSpecialChars(std::string_view text);  // other than letters, digits and blanks
};
