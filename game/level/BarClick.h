#pragma once
// A seat at the counter.
#include "engine/objects/Object.h"
#include "game/level/CustomerObject.h"

ENUM(TypeBar, NONE, BAR1, BAR2, BAR3, BAR4)

class BarClick : public Component {
 public:
  Ref<CustomerObject> ObjCustomerCurrent;  // who sits there
  bool IsLock = false;                     // taken, also while its customer is still on the way
  TypeBar typeBar = TypeBar::NONE;         // which one it is for tutorials
  FIELDS(BarClick, ObjCustomerCurrent, IsLock, typeBar)
};
