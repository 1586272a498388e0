#pragma once
// What flies and shows around dishes and orders.
#include <string>
#include <vector>

#include "engine/controls/Skeleton.h"
#include "engine/time/Tween.h"
#include "game/kitchen/KitchenEffects.h"

// A dish that leaves its plate for the coin counter.
class DishesEffect : public Component {
 public:
  std::string path;  // that it follows, by name
  Ref<Image> dia;
  std::string spitedia;  // the picture that it takes
  FIELDS(DishesEffect, path, dia, spitedia)
  void OnStarted() override;

 private:
  void PayIn();
};

// Flies along a path of the scene and is gone.
class FoodEffect : public Component {
 public:
  std::string pathName;
  float time = 0;  // seconds
  FIELDS(FoodEffect, pathName, time)
  void OnStarted() override;
};

// A dish that hops to an order.
class FoodEffectDonut : public Component {
 public:
  FIELDS(FoodEffectDonut, MoveToBubble)

  void MoveToBubble(Vec2 _pos);  // in the world
};

// Food that goes on sizzling when it is done.
class FoodCook : public Component {
 public:
  Ref<Skeleton> Objkelton;
  Foodstye Type = Foodstye::MEAT;
  FIELDS(FoodCook, Objkelton, Type)
  void OnEnabled() override;
  void OnDisabled() override;
};

// The amount over a table where coins were picked up.
class ShowCoins : public Component {
 public:
  void OnEnabled() override { object().DestroyAfter(0.45f); }
};

// A happy face that floats up from a customer.
class ExpressionsController : public Component {
 public:
  Ref<Image> ExpressImage;
  std::vector<std::string> LstSprHappy;  // one of them
  FIELDS(ExpressionsController, ExpressImage, LstSprHappy, disableExpressions)
  void disableExpressions() { ExpressImage->object().SetActive(false); }
  void OnCreated() override;
  void OnStarted() override;
};

// A check mark that pops up and vanishes.
class CheckAnim : public Component {
 public:
  void OnEnabled() override { Run(AnimDiskFood()); }
  void OnDisabled() override { Tween::Kill(object()); }

 private:
  Sequence AnimDiskFood();
};

// Another one.
class AnimFoodBarWait1 : public Component {
 public:
  void OnEnabled() override { Run(RunDotween()); }
  void OnDisabled() override;

 private:
  Sequence RunDotween();
};

// Hops to its target and is gone.
class MoveOrder : public Component {
 public:
  Ref<Object> _target;
  int idFood = 0;
  FIELDS(MoveOrder, _target, idFood)
  void OnStarted() override;
};
