#pragma once
// A place in the kitchen that can be tapped: a pan, a bowl, a machine, the bin. What a tap does stands in the
// kitchen's table.
#include <functional>
#include <vector>

#include "engine/objects/Object.h"

class ClockBase;
class ItemClickEffect;
class ItemSpine;
class StorageBase;
struct StationRule;

// Which place it is. Tutorials know them by the same names.
ENUM(TypeMovePos, PAN1, PAN2, PAN3, PAN4, PAN5, PAN6, POINT1, POINT2, POINT3, POINT4, POINT5, POINT6, POINT7,
     POINT8, POINT9, POINT10, POINT11, POINT12, POINT13, POINT14, POINT15, POINT16, POINT17, POINT18, POINT19,
     POINT20)

// Two taps on the same thing, one soon after the other.
struct DoubleTap {
  bool onClick = false;  // the first tap was there
  float delay = 0.5f;    // seconds that may lie between them
  double timeClick = 0;

  bool Tap();  // true for the second one; a late one counts as the first
};

class ItemClickBase : public Component {
 public:
  TypeMovePos TypePos = TypeMovePos::PAN1;
  Ref<ClockBase> _clock;
  std::vector<Ref<ClockBase>> Lstclock;    // of several machines
  std::vector<Ref<ItemSpine>> itemSpines;  // its moving pieces
  Ref<ItemClickEffect> _clickEffect;
  FIELDS(ItemClickBase, TypePos, _clock, Lstclock, itemSpines, _clickEffect, RestaurantAction,
         OnClickSpineBBQ, OnPlayEffect)

  virtual void CheckRemoveFood(std::function<void()> callBack);  // called back at the second tap
  virtual void RestaurantAction();                               // a tap
  virtual void ServeReady();                                     // serves what a machine or its cups hold

  void OnClickSpineBBQ();  // all moving pieces play their click
  void OnPlayEffect();     // a squash

 protected:
  // A plate was looked for; null when none fitted.
  virtual void OnPlateSought(const StationRule& rule, StorageBase* plate) {}

 private:
  DoubleTap taps_;
  ClockBase* Machine(const StationRule& rule) const;
  StorageBase* FindPlate(const StationRule& rule);
  void ChangePlate(const StationRule& rule, StorageBase& plate);
  void ServeDrink(const StationRule& rule);
  void TakeCup(const StationRule& rule);
  void ServePlate(const StationRule& rule);
};

// Hands the taps on its area to a station.
class TriggerItemClick : public Component {
 public:
  Ref<ItemClickBase> itemClick;
  FIELDS(TriggerItemClick, itemClick)

  bool Covers(Vec2 point) const override { return object().Bounds().Has(point); }
  void OnPressed(const Tap& tap) override;
};
