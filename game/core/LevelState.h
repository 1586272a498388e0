#pragma once
// The level that is played: what its tables say, how it goes, which boosters help. Part of GameSetting.
#include <map>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/objects/Ref.h"
#include "game/core/Names.h"

class CustomerObject;
struct InfoCustomer;

ENUM(ModeMove, MOVE_HORIZONTAL, MOVE_OUTDOOR)
// What a goal is shown as. The column "Type" of the level tables differs: there 2 is dishes and 3 likes.
ENUM(LEVEL_TYPE, NONE, COIN, LIKE, DISH, NO_BURN, NO_RECYLE, NO_CUSTOMER_LEAVE, COMBO)

struct LevelState {
  // From the tables, at every entry into a level. A level that they lack leaves what was there.
  static inline int Mode_Level = 0;       // 0 counts customers, 1 seconds
  static inline int Type_Level = 0;       // 1 coins, 2 dishes, 3 likes
  static inline int Condition_Level = 0;  // 1 no recycling, 2 no burning, 3 no customer leaves
  static inline int CUS_NUM = 0;          // customers or seconds left
  static inline int CacheTarget = 0;      // CUS_NUM at the start
  static inline int GOAL = 0;
  static inline float TIME_CUS = 0;              // how long a customer waits, seconds
  static inline int TimeCreateCustomer = 0;      // seconds from customer to customer
  static inline float _timeDelayInitCus = 1.5f;  // seconds until the first one
  static inline float Time_Combo = 0, extraTime = 0, calExtraTime = 0;
  static inline int Bonus3Star = 0;  // gems for a win with all stars
  static inline int Recommend_Boost = 0;
  static inline bool isHardLevel = false, isSuperHard = false;
  static inline int RewardHardLevel = 0;  // gems
  static inline int Max_Cus = 0;
  static std::map<int, InfoCustomer> _infoCusLevel;  // orders, by customer from 0
  static inline ModeMove _modeMoveCus = ModeMove::MOVE_HORIZONTAL;
  static inline int NAMES_18(UnlockFood);  // from which level on a dish is served
  static inline std::vector<int> LstStar;  // stars of all levels of the world, the first level at 0

  // How it goes.
  static inline int Current_Coins = 0, Current_Likes = 0, Current_Dishes = 0;
  static inline int Coins_Combo = 0, Coins_Tip = 0, Coins_Recycle = 0, Coins_DecoBonus = 0;
  static inline int Coin_New_DW = 0;                  // coins for dishes alone
  static inline int ScorePlus = 0, PointPlusTag = 0;  // for the tournament and the season pass
  static inline bool isHungry = false;                // a customer left unserved
  static inline bool isItemFire = false;              // a dish burnt
  static inline bool isItemRecebin = false;           // a dish was thrown away
  static inline bool BurnDaily = false;               // a dish burnt; a second chance does not clear it
  static inline bool isStartGame = false, isGamewin = false, isGameLose = false;
  static inline bool isNeedTimer = false, isNeedCus = false, isNeedBoostChance = false;  // offers to go on
  static inline bool isShowChane = false, isUsedChanceBoost = false;
  static inline bool isPauseGame = false;  // the pause popup is open
  static inline bool isOnPause = false;    // customers and clocks stand still
  static inline bool isTruHeart = false;   // a life is held back while the app is in the background
  static inline std::vector<Ref<CustomerObject>> LstCustomerCreate;
  static inline std::vector<int> LstCusID, LstUsingBoost;
  static inline std::string KeyLevelLastFirstWin;

  // Boosters chosen for the level: 1, 3, 6, 11, 12 and 26.
  static inline bool isNofire = false, isDoubleCoin = false, isUsingFaskcook = false;
  static inline bool useBoost11 = false, useBoost12 = false, useBoost26 = false;
  static inline bool isNoTimer = false;

  // Boosters that took effect in the level, each counted once. UseBoost does all that this needs.
  static inline bool NAMES_BOOSTERS(isUseBoost);
  static inline int numUseBoost = 0;
  static inline int Count_FastService = 0, Count_Pacitence = 0, Count_NMC = 0, Count_NMT = 0, Count_2nd = 0;

  // Upgrades whose effect shows in the next level of their restaurant.
  static inline bool NAMES_7(isRes1Food);
  static inline bool isUpgradeRes2MachineJuice, isUpgradeRes2PanEgg, isUpgradeRes2PanFlour,
      isUpgradeRes2MachineBread, isUpgradeRes2Egg, isUpgradeRes2Bread, isUpgradeRes2Meat, isUpgradeRes2Flour,
      isUpgradeRes2Sauce, isUpgradeRes2Fruit, isUpgradeRes2Juice, NAMES_2(isDish, Res2);
  static inline bool isUpgradeRes3MachineJuice, isUpgradeRes3PanLobster, isUpgradeRes3PanSquids,
      isUpgradeRes3PanSoup, isUpgradeRes3Lobster, isUpgradeRes3LobsterWasabi, isUpgradeRes3LobsterLemon,
      isUpgradeRes3Squid, isUpgradeRes3SquidTomato, isUpgradeRes3SquidAsparaus, isUpgradeRes3SoupVege,
      isUpgradeRes3SoupMilk, isUpgradeRes3Juice, NAMES_2(isDish, Res3);
  static inline bool isUpRes4MachineJuice, isUpRes4PotatoPan, isUpRes4Meat, isUpRes4Tomato, isUpRes4VegeB,
      isUpRes4Sausage, isUpRes4TuongOt, isUpRes4VegeH, isUpRes4PanMeat, isUpRes4PanSausage, isUpRes4BunBurger,
      isUpRes4BunSausage, NAMES_2(isDish, Res4);
  static inline bool NAMES_8(isUpFood), isRes5PanDuck, isRes5PanFish, NAMES_2(isDish, Res5);
  static inline bool NAMES_9(isUpRes6Food), isUpRes6Food10, NAMES_5(isRes6Pan);
  static inline bool NAMES_9(isUpRes7Food), isUpRes7Food10, NAMES_5(isUpRes7Pan);
  static inline bool NAMES_18(UpgradeFood);

  static int* GoalCounter();  // what counts towards GOAL; null for an unknown type
  static int GoalCount();     // what has been reached of GOAL
  static bool IsConditionBroken();
  // Why a level is lost: 2 a dish burnt, 3 one was thrown away, 4 a customer left, 0 other.
  static int LoseType();

  static void ResetDataGameplay();     // what was earned and what went wrong
  static void ResetGP();               // how the level ended, and ResetAddScoreBoost
  static void ResetAddScoreBoost();    // which boosters took effect
  static void ResetCountUsingBoost();  // how often boosters were used
  // Call it when a booster takes effect: the first time in a level counts for the daily tasks.
  static void UseBoost(int booster);

  MANY_FIELDS(LevelState, Mode_Level, Type_Level, Condition_Level, CUS_NUM, CacheTarget, GOAL, TIME_CUS,
              TimeCreateCustomer, _timeDelayInitCus, Time_Combo, extraTime, calExtraTime, Bonus3Star,
              Recommend_Boost, isHardLevel, isSuperHard, RewardHardLevel, Max_Cus, _modeMoveCus,
              NAMES_18(UnlockFood), LstStar, Current_Coins, Current_Likes, Current_Dishes, Coins_Combo,
              Coins_Tip, Coins_Recycle, Coins_DecoBonus, Coin_New_DW, ScorePlus, PointPlusTag, isHungry,
              isItemFire, isItemRecebin, BurnDaily, isStartGame, isGamewin, isGameLose, isNeedTimer,
              isNeedCus, isNeedBoostChance, isShowChane, isUsedChanceBoost, isPauseGame, isOnPause,
              isTruHeart, LstCusID, LstUsingBoost, KeyLevelLastFirstWin, isNofire, isDoubleCoin,
              isUsingFaskcook, useBoost11, useBoost12, useBoost26, isNoTimer, NAMES_BOOSTERS(isUseBoost),
              numUseBoost, Count_FastService, Count_Pacitence, Count_NMC, Count_NMT, Count_2nd,
              NAMES_7(isRes1Food), isUpgradeRes2MachineJuice, isUpgradeRes2PanEgg, isUpgradeRes2PanFlour,
              isUpgradeRes2MachineBread, isUpgradeRes2Egg, isUpgradeRes2Bread, isUpgradeRes2Meat,
              isUpgradeRes2Flour, isUpgradeRes2Sauce, isUpgradeRes2Fruit, isUpgradeRes2Juice,
              NAMES_2(isDish, Res2), isUpgradeRes3MachineJuice, isUpgradeRes3PanLobster,
              isUpgradeRes3PanSquids, isUpgradeRes3PanSoup, isUpgradeRes3Lobster, isUpgradeRes3LobsterWasabi,
              isUpgradeRes3LobsterLemon, isUpgradeRes3Squid, isUpgradeRes3SquidTomato,
              isUpgradeRes3SquidAsparaus, isUpgradeRes3SoupVege, isUpgradeRes3SoupMilk, isUpgradeRes3Juice,
              NAMES_2(isDish, Res3), isUpRes4MachineJuice, isUpRes4PotatoPan, isUpRes4Meat, isUpRes4Tomato,
              isUpRes4VegeB, isUpRes4Sausage, isUpRes4TuongOt, isUpRes4VegeH, isUpRes4PanMeat,
              isUpRes4PanSausage, isUpRes4BunBurger, isUpRes4BunSausage, NAMES_2(isDish, Res4),
              NAMES_8(isUpFood), isRes5PanDuck, isRes5PanFish, NAMES_2(isDish, Res5), NAMES_9(isUpRes6Food),
              isUpRes6Food10, NAMES_5(isRes6Pan), NAMES_9(isUpRes7Food), isUpRes7Food10, NAMES_5(isUpRes7Pan),
              NAMES_18(UpgradeFood), ResetDataGameplay, ResetGP, ResetAddScoreBoost, ResetCountUsingBoost,
              UseBoost)
};
