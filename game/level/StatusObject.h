#pragma once
// What a customer has ordered: a bubble with one to three dishes, which are ticked off as they are served,
// and the patience bar.
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "game/level/HeartTimeLest.h"

class StatusObject : public Component {
 public:
  Ref<CustomerObject> ObjCustomer;
  Ref<HeartTimeLest> TimeLest;
  Ref<Sorting> ObjCanvas;
  Ref<Object> BubbleOrder;  // the board, as high as the order needs it
  // Each has one for every slot.
  std::vector<Ref<Object>> lstAnim;       // half a unit of the world above it is the middle of the slot
  std::vector<Ref<Object>> lstCheck;      // ticks
  std::vector<Ref<Object>> _dish;         // the dish with all that belongs to it; goes when it was served
  std::vector<Ref<Object>> _parentDish;   // holds a copy of the dish's template,
  std::vector<Ref<Image>> _lstImgFood;    // or this shows its sprite
  std::vector<Ref<Image>> LstImgProduct;  // shown while the dish is wanted
  FIELDS(StatusObject, ObjCustomer, TimeLest, ObjCanvas, BubbleOrder, lstAnim, lstCheck, _dish, _parentDish,
         _lstImgFood, LstImgProduct)

  void ResetBubble();  // for the next customer, who is still on its way
  void ShowOrder(const std::vector<int>& dishes);
  // Ticks off a slot. On levels that count coins or dishes they come out of it.
  void ActiveDoneOrder(int id, int NumPriceFood, bool isPriceFood);

  void OnEnabled() override;

 private:
  void InitFood(size_t slot, int IDFood);
};
