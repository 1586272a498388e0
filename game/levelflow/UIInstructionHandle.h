#pragma once
// The recipe bar: a drawer at the left edge that tells how a dish is made. It comes out while somebody holds
// a dish of an order, or by its handle.
#include <string>
#include <vector>

#include "engine/controls/Button.h"
#include "engine/draw/Image.h"

class UIInstructionHandle : public Component {
 public:
  static inline Ref<UIInstructionHandle> Instance;

  std::vector<Ref<Image>> imgIngredient;
  std::vector<Ref<Object>> imgPlus;  // between them
  Ref<Image> imgItem;                // the dish
  Ref<Object> imgBar;
  Ref<Button> btnBar;
  std::string spriteQuestion;                      // before there is a recipe
  Vec2 startBarPosX{-285, 0}, endBarPosX{-24, 0};  // in and out
  FIELDS(UIInstructionHandle, imgIngredient, imgPlus, imgItem, imgBar, btnBar, spriteQuestion, startBarPosX,
         endBarPosX, OnMoveOut, OnMoveIn, OnClickInstructionButton, OnSetData)

  void OnSetData(int idFood);  // a dish of the current restaurant; the bar comes out
  void OnSetInstruction(const std::string& dish, const std::vector<std::string>& ingredients);
  void OnMoveOut();
  void OnMoveIn();
  void OnClickInstructionButton();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  float more_ = 0;      // of width, for a long recipe
  bool isLock = false;  // it moves because of its handle
  void ShowRecipe(int idFood);
  void Move(Vec2 to, bool out, std::function<void()> then = {});
};

// A dish of an order. Held for half a second it shows its recipe.
class UIHoldHandle : public Component {
 public:
  int dish = 0;
  FIELDS(UIHoldHandle, dish)

  bool Covers(Vec2 point) const override { return object().Bounds().Has(point); }
  void OnHeld(const Tap& tap) override;
  void OnReleased(const Tap& tap) override;

 private:
  bool held_ = false;
};
