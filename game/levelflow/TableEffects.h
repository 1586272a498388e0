#pragma once
// Small things that happen around the counter while a level runs.
#include "engine/controls/Skeleton.h"
#include "engine/draw/Camera.h"

// A tip: coins fall where the customer sat, then a bubble with the amount floats up.
class ItemCoinTipDW : public Component {
 public:
  Ref<Text> txtNumCoinTips, txtTips;
  Ref<Image> imgCoin;
  Ref<Skeleton> animcoinTips;
  Ref<GroupAlpha> bupbble;
  FIELDS(ItemCoinTipDW, txtNumCoinTips, txtTips, imgCoin, animcoinTips, bupbble)

  // `isMin`: less than two coins. `isPosMachine`: it lies before a machine, not on the counter.
  void RunAnimCoinTips(bool isMin, bool isPosMachine) { Run(AnimCoinTips(isMin, isPosMachine)); }
  void OnCreated() override;

 private:
  Sequence AnimCoinTips(bool isMin, bool isPosMachine);
  Sequence ShowBubble();
};

// A dish that flies to the goal.
class ItemPlusDishDW : public Component {
 public:
  Ref<Text> txtNumDish;
  Ref<Image> imgDish;
  FIELDS(ItemPlusDishDW, txtNumDish, imgDish)
};

class HandEffect : public Component {
 public:
  FIELDS(HandEffect, OnPlayEffect, OnPlayEffectFood)

  void OnPlayEffect();      // hops
  void OnPlayEffectFood();  // a dish in an order that was served
  void OnEnabled() override { localY = object().LocalPos().y; }

 private:
  float localY = 0;
};

// Lets somebody pass by in the street every ten to fourteen seconds.
class ManageAI : public Component {
 public:
  std::vector<Ref<Object>> LstCus;  // each walks when it is shown, and hides itself at the end
  float timeInit = 20;              // seconds until the next one
  FIELDS(ManageAI, LstCus, timeInit)

  void OnEnabled() override { Next(); }
  void OnFrame() override;

 private:
  float time = 0;
  void Next();
};
