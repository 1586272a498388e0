#pragma once
// A plate. It holds one dish; a tap serves it to a customer, a double tap throws it away.
#include <functional>

#include "engine/controls/Particles.h"
#include "game/kitchen/ItemClickBase.h"

class ConfigFoodBase;

// Which plate it is for tutorials.
ENUM(TypeStorage, NONE, STORAGE1, STORAGE2, STORAGE3, STORAGE4, STORAGE5, STORAGE6)

class StorageBase : public Component {
 public:
  TypeStorage _typeStorage = TypeStorage::NONE;
  Ref<ConfigFoodBase> _configFood;  // the picture of its dish
  Ref<ItemClickEffect> _clickEffect;
  Ref<Particles> _sparkle;   // when something lands on it
  bool isDontServe = false;  // the helping hand leaves it alone

  bool isFull = false;
  // The dish's number; 0 when it is empty. On a full one 0 and less are beginnings, such as a bun.
  int IDFood = 0;
  FIELDS(StorageBase, _typeStorage, _configFood, _clickEffect, _sparkle, isDontServe, isFull, IDFood,
         OnClickServe, InitFoodStorage, ServerDone, Put)

  virtual void CheckRemoveFood(std::function<void()> callBack);
  virtual void OnClickServe();
  virtual void InitFoodStorage(int ID);  // shows the dish; who fills an empty plate sets `isFull`
  virtual void ServerDone();             // empties it
  void Put(int ID) { InitFoodStorage(ID), isFull = true; }

  void OnCreated() override;
  void OnDestroyed() override;

 protected:
  DoubleTap taps_;
  virtual void Land();  // how a new dish moves: it bounces
  void Serve();

 private:
  Running serving_;
  void AutoServe();
  Sequence DelayServe();
};

// Hands the taps on its area to a plate.
class TriggerStorage : public Component {
 public:
  Ref<StorageBase> stg;
  FIELDS(TriggerStorage, stg)

  bool Covers(Vec2 point) const override { return object().Bounds().Has(point); }
  void OnPressed(const Tap& tap) override { stg->OnClickServe(); }
};
