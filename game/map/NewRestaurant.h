#pragma once
// Tells of a new restaurant, and what it brings.
#include <vector>

#include "engine/base/Log.h"
#include "engine/controls/Button.h"
#include "engine/controls/Particles.h"
#include "game/ui/ItemRewardPopup.h"
#include "game/ui/PopupBase.h"
#include "game/ui/TextStyle.h"

class NewRestaurant : public PopupBase {
 public:
  static inline Ref<NewRestaurant> Instance;

  int IDRes = 0;
  int idLevel = 0;  // where its levels begin
  FIELDS(NewRestaurant, IDRes, idLevel)

  void SetIDResIdLevel(int idRes, int level) { IDRes = idRes, idLevel = level; }
  void SetDataUnlockRes() { NotBuilt(); }
  void LoadReward() { NotBuilt(); }
  void UpdateUI() { NotBuilt(); }
};
