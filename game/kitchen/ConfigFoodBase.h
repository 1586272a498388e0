#pragma once
// The picture of a dish: layers that lie on each other, chosen by the kitchen's table.
#include <array>

#include "engine/draw/Image.h"

// Dish 3 is ID3. Between ID12 and ID13 stands NONE, so the values are one less than the dish only up to 12.
ENUM(IDFOOD, ID1, ID2, ID3, ID4, ID5, ID6, ID7, ID8, ID9, ID10, ID11, ID12, NONE, ID13, ID14, ID15, ID16,
     ID17, ID18, ID19, ID20, ID21, ID22, ID23, ID24)
constexpr IDFOOD PictureOf(int dish) { return IDFOOD(dish <= 12 ? dish - 1 : dish); }
constexpr int DishOf(IDFOOD picture) { return int(picture) < 12 ? int(picture) + 1 : int(picture); }

class ConfigFoodBase : public Component {
 public:
  IDFOOD _idFood = IDFOOD::NONE;
  bool isFoodBubble = false;                      // it belongs to an order and shows `_idFood` by itself
  Ref<Image> img1, img2, img3, img4, img5, img6;  // the lowest first
  FIELDS(ConfigFoodBase, _idFood, isFoodBubble, img1, img2, img3, img4, img5, img6, Config, ResetFood)

  void SetFood(IDFOOD _id) { _idFood = _id, Config(); }
  virtual void Config();
  void ShowLayers(int dish);  // also of what has no IDFOOD: a bun
  virtual void ResetFood();
  std::array<Ref<Image>, 6> Images() const { return {img1, img2, img3, img4, img5, img6}; }

  void OnCreated() override {
    if (isFoodBubble) Config();
  }
};
