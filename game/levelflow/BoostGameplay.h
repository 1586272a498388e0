#pragma once
// The bar of boosters that are used in the middle of a level: 4 serves everybody at once, 5 fills up the
// patience of all who wait, 10 that of the one who is about to leave.
#include <vector>

#include "engine/controls/Button.h"
#include "game/levelflow/ModelBooster.h"

class CustomerObject;
class HeartTimeLest;
class UIBoostInfo;

class BoostGameplay : public Component {
 public:
  static inline Ref<BoostGameplay> Instance;

  std::vector<Ref<Button>> LstItemBoost;  // the slots of 4, 5 and 10
  ModelBooster modelBooster4, modelBooster5, modelBooster10;
  BoosterSprite boosterSprite;
  Ref<Object> objUnlockBoost4, objUnlockBoost5, objUnlockBoost10;  // "new"
  Ref<Image> imgBG;
  // To be copied: what flies to those who are helped.
  Ref<Object> EffectLineBoost, ImgPrefab, imgBoost10;
  FIELDS(BoostGameplay, LstItemBoost, modelBooster4, modelBooster5, modelBooster10, boosterSprite,
         objUnlockBoost4, objUnlockBoost5, objUnlockBoost10, imgBG, EffectLineBoost, ImgPrefab, imgBoost10,
         ResetNumBoost, ShowUnlockBoost, CheckUnlockBoost, UsingBoost4, UsingBoost5, UsingBoost10,
         InitPopupInfoBoost)

  // A tap on a slot. Explains a locked booster and sells one that is missing.
  void UsingBoost4();
  void UsingBoost5();
  void UsingBoost10();
  void Use(int booster);  // one of these

  void ResetNumBoost();             // the numbers, after a purchase
  void ShowUnlockBoost(int id);     // a slot
  void CheckUnlockBoost();          // marks what is new in this level
  void InitPopupInfoBoost(int id);  // sells any booster

  void OnCreated() override;
  void OnEnabled() override;

 private:
  Ref<UIBoostInfo> uiBoostInfo;
  std::vector<Ref<CustomerObject>> flashes_;  // for whom one is on its way

  ModelBooster& View(int slot);
  Object& Marker(int slot);
  void CheckShowBoost();
  void ChangeUIHardLevel();
  bool CanUse(int slot);
  void Spend(int slot);
  void ShowInfoBoost(int slot);
  void LetTap(bool on);  // on boosters 5 and 10

  static std::vector<Ref<CustomerObject>> Waiting();
  Sequence ServeAll(std::vector<Ref<CustomerObject>> customers);
  void Serve(CustomerObject& customer);
  // A copy hops from the slot to a patience bar; calls `arrived` there.
  void Send(const Ref<Object>& gift, int slot, HeartTimeLest& bar, float fade, std::function<void()> arrived);
};

// Carries the picture of a booster that was chosen for the level to its mark on the display.
class BoostpriceEffect : public Component {
 public:
  int ID = 0;  // 1 double coins, 2 no burning, 3 the helping hand
  FIELDS(BoostpriceEffect, ID)

  void OnStarted() override;
};
