#pragma once
// The driver of a level: lets customers in, serves them, keeps the time and decides how the level ends.
// It stands on the root of a restaurant's template and finds the kitchen below itself. What a level is and
// how it goes are members of GameSetting.
#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "game/core/LevelState.h"
#include "game/level/SeasonPlay.h"

class BarClick;
class CustomerObject;
class ItemClickBase;
class SelfDestroy;
class Skeleton;
class StorageBase;

class GameManage : public Component, public SeasonPlay {
 public:
  static inline Ref<GameManage> Instance;  // the enabled one

  // The restaurant. Rules address stations, plates and seats by their place in these lists; what the template
  // leaves empty is filled with all there are, in the order of the tree.
  Ref<Object> LstCustomer;  // customers walk in here
  std::vector<Ref<ItemClickBase>> LstItemClick;
  std::vector<Ref<StorageBase>> lstStorage;
  std::vector<Ref<BarClick>> lstBar;  // the four seats
  std::vector<Ref<SelfDestroy>> LstUpgradeEffect;
  std::vector<Ref<Skeleton>> cookingAnim;  // stand still while the level is paused

  // How the level goes.
  int CusNum_Level = 0;       // customers still to come; not in a timed level
  int totalCusLevel = 0;      // with those who still wait
  int CountCusInit = 0;       // inside, and not on their way out
  int CountCusTus = 0;        // the order, from 1, of the customer who came last
  int IndexCustomerWait = 0;  // customers so far
  int CountCoinsTip = 0;      // the level does not end while it is not 0
  float time = 0;             // seconds towards the next customer
  bool _endGame = false;      // the level has its result
  bool isServer = false;      // the last call of ServeCustomer served a dish
  FIELDS(GameManage, LstCustomer, LstItemClick, lstStorage, lstBar, LstUpgradeEffect, cookingAnim,
         CusNum_Level, totalCusLevel, CountCusInit, CountCusTus, IndexCustomerWait, CountCoinsTip, time,
         _endGame, isServer, StartGameplay, LoadGame, TestButton)

  // The start, in this order.
  void StartGameplay();  // the scene comes into view: shows the goal
  void LoadGame();       // the goal was seen: opens the kitchen
  void CountTime();      // the kitchen is open: customers come
  void LoadItem();       // shows what was upgraded since the last level

  // Serves the seated customer with the least patience who wants the dish; nothing happens when nobody does.
  // The dish flies from its plate if it has one, else from `_posItem`. `callback` empties a machine. Without
  // `isAutoServe` only the named customer can get it.
  void ServeCustomer(int IDFood, Vec2 _posItem, std::function<void()> callback, StorageBase* _itemStorage,
                     bool isCreateFoodEffect, bool isCombo, bool isAutoServe,
                     CustomerObject* CusWhenNoAuto = nullptr);

  // Customers tell when they have reached where they walk to, and when they begin to leave.
  void ShowClose();
  void SetCusnumTopbar();
  void CreateCustomerTus2(int _index, int _indexTouch);  // a tutorial's customer: from where, to which seat
  void PauseAnimCupWater() { cupsStand_ = true; }
  void UnPauseAnimCupWater() { cupsStand_ = false; }

  // The end.
  void UsingBoost(bool isCreateCus);  // an offer was taken: the level goes on
  void OnCheckInitBoostNM();          // offers more customers or more time
  void InitNeedBuyTimer();
  void InitGameWin();
  void InitGameLose(int typelost);  // 1 goal missed, 2 burnt, 3 thrown away, 4 a customer left, 0 other
  bool IsOver() const { return over_; }
  void StopCountTimes() { StopTimer("CountDownTimer"); }
  void ConditionBurn();     // points at a station where something burnt
  void TestButton(int ID);  // for tests: 1 wins, 2 loses

  // Effects of boosters.
  void InitEffectBoost1();
  void InitEffectBoost3(float time);
  void InitEffectBoost26(float time);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override;

 private:
  float _timeCreateCus = 0;  // seconds until the next customer
  float countSeconds = 0;    // of the second that runs
  int Cus_Index = 0;         // where the search for a free customer begins
  float seatedFor_ = 0;      // seconds for which the helping hand has had somebody to serve
  bool cupsStand_ = false;
  bool over_ = false;  // won or lost for good
  Running chance_;     // the way to the offer of a second chance

  Sequence IEStartGamePlay();
  Sequence OpenKitchen();

  // Every 0.1 s.
  void CheckInitCus();
  void CountDownTimer();
  void CheckEndGame();
  void pauseCookingAnim();

  int CheckTypeLevel() const;  // what is left: seconds, or customers to come
  void CreateCusUsingBoost();  // at once, and the wait for the next one begins
  bool CreateCustomer();       // false: all of them are on the stage
  CustomerObject& NextCustomer();

  CustomerObject* FindCustomer(int IDFood) const;
  Sequence DelayFoodEffect(Ref<CustomerObject> customer, int IDFood, int price, bool last, bool wait);

  void BreakCondition();
  void EndgameLevelTime();
  void EndGame();
  Sequence OnShowChancePopup(LEVEL_TYPE levelType);
  Sequence OnShowGameLost(int typelost);
  Sequence startAnimGameWin();
  void CloseLevel();

  void CheckServeFoodUsingBoost();
  void EffectBoost12();
  Sequence runEffectBoost12();
};
