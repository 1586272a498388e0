#pragma once
// The moving picture of a station. Which skeleton it is and how it stands at first depends on the restaurant,
// the kind of station and the player's upgrades.
#include "engine/controls/Skeleton.h"
#include "engine/sound/AudioSource.h"

ENUM(FoodType, DONT_KNOW, JUICE, JUICEMACHINE, FOOD1, FOOD2, FOOD3, FOOD4, FOOD5, FOOD6, FOOD7, FOOD8, FOOD9,
     FOOD10, FOOD11, FOOD12, PAN1, PAN2, PAN3, PAN4, PAN5, PAN6, RECYCLE, SOUPPOT, MACHINE1)

class ItemSpine : public Component {
 public:
  Ref<Skeleton> itemEffect;
  FoodType itemType = FoodType::DONT_KNOW;
  FIELDS(ItemSpine, itemEffect, itemType, PlayItemClickEffect, ClickRecycle)

  void PlayItemClickEffect();  // only the bin moves
  void ClickRecycle();         // something is thrown into it

  void OnEnabled() override;
};
