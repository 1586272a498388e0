#pragma once
// The timer of a pan, an oven or a machine. Its object is active while it counts: whoever activates it starts
// to cook. Food is cooked after TimeCook, burns TimeBurnt later, and waits for a tap in any case.
#include <vector>

#include "engine/controls/Skeleton.h"
#include "engine/time/Tween.h"

// Drinks, then pans, ovens and other machines, numbered by each restaurant.
ENUM(TypeClock, NUOC1, NUOC2, NUOC3, PAN1, PAN2, PAN3, PAN4, PAN5, PAN6, PAN7, PAN8, PAN9, PAN10)

// How the face of a clock pops.
class ClockEffect : public Component {
 public:
  FIELDS(ClockEffect, OnPlayEffect1, OnPlayEffect2, OnPlayEffect3, StopEffect)

  void OnPlayEffect1();  // it appears
  void OnPlayEffect2();  // the food is cooked
  void OnPlayEffect3();  // it burns soon; goes on until it is stopped
  void StopEffect();
  void OnDisabled() override { StopEffect(); }
};

struct CookAct;
struct CookBatch;
struct ClockRule;

class ClockBase : public Component {
 public:
  // The scene's.
  TypeClock _typeClock = TypeClock::NUOC1;
  Ref<Skeleton> ObjProduct;  // what cooks
  Ref<Image> ImgProduct;     // or a picture of it
  Ref<ClockEffect> _clockEffect;
  Ref<Object> item;                    // shown with the food; drinks fly from here
  std::vector<Ref<Object>> FriedFood;  // the cups of a machine that has several
  std::vector<int> LstCoffee;          // 1 for those that are full
  Ref<Image> ImgClockFull, ImgClockEmpty, ImgClock;
  Ref<Object> cookSmoke, burnSmoke;

  float TimeCook = 10, TimeBurnt = 8, time = 0;  // seconds
  bool isNull = false;                           // in use
  bool isOpenClock = false;                      // counts
  bool isComplete = false;                       // cooked
  bool Burn = false;                             // burnt, until it is thrown away
  bool isDone = false;                           // burnt, until it is taken out
  bool OpenEffectBurn = false;                   // the warning has begun
  bool fullCup = false;
  int idCup = -1;  // the cup that is being filled
  FIELDS(ClockBase, _typeClock, ObjProduct, ImgProduct, _clockEffect, item, FriedFood, LstCoffee,
         ImgClockFull, ImgClockEmpty, ImgClock, cookSmoke, burnSmoke, TimeCook, TimeBurnt, time, isNull,
         isOpenClock, isComplete, Burn, isDone, OpenEffectBurn, fullCup, idCup, GetFood)

  // The steps of the kitchen's table. A restaurant adds to them what the table can't say.
  virtual void SetData();      // it begins
  virtual void Cooking();      // it is cooked
  virtual void CookingBurn();  // it is burnt
  virtual void GetFood();      // it is taken, or thrown away
  virtual void PlayAnimRot() {}
  virtual void EmptyCup(int cup);  // what was in it is served

  void ThrowAway();  // burnt food
  bool IsCooking() const { return isOpenClock && !isComplete; }
  void StateBurn(bool isActive) { Show(burnSmoke, isActive); }
  void StateSmoke(bool isActive) { Show(cookSmoke, isActive); }

  // Boosters.
  void ResetUsingBoost();  // the second chance: burning begins anew
  void OnRevertClockImg();
  void OnUsingBoostCookfast();

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

 protected:
  virtual float CookSeconds(const ClockRule& rule) const;  // without boosters
  void DropHint();  // the hand that points at this clock's station goes
  static void Show(const Ref<Object>& part, bool shown) {
    if (part) part->SetActive(shown);
  }

 private:
  Vec2 faceSize_;          // of the clock, as the template has it
  bool starting_ = false;  // the picture has not come to the raw food yet

  const ClockRule* Rule() const;  // null when the restaurant has none for this clock
  void SetComplete();             // a frame of cooked food on its way to burning
  void Play(const CookAct& act);
  void FillBatch(const CookBatch& batch);
  void ShowTime(float part);
  void SetFace(int set, bool face, float scale = 1);
  void SetBurnFace();
};
