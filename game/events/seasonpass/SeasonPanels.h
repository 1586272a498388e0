#pragma once
// What lies over the page of the season pass: the offer, and two explanations.

#include "engine/draw/Image.h"
#include "engine/time/Tween.h"

// Shows its groups one after the other. Each has a GroupAlpha.
class SeasonPanel : public Component {
 public:
  Ref<Object> imgBlack;
  FIELDS(SeasonPanel, imgBlack, Hide)

  virtual void Hide();

 protected:
  void ResetShow(const std::vector<Ref<Object>>& groups);
  void FadeIn(Object& group);
  Sequence ShowItem(Ref<Object> group);  // and bounces
};

class IAPSeasonPass : public SeasonPanel {
 public:
  Ref<Object> btnBuy;
  Ref<Text> txtPriceSale, txtPrice;
  Ref<Object> RWPet, RWGem, RWBox, RWBoost, RWCoin, SpecialBonus;
  Ref<Text> txtBonus;  // the gems that come with the pass
  Ref<Object> GroupScale;
  FIELDS(IAPSeasonPass, btnBuy, txtPriceSale, txtPrice, RWPet, RWGem, RWBox, RWBoost, RWCoin, SpecialBonus,
         txtBonus, GroupScale, ClickbtnBuy)

  void ClickbtnBuy();
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void UpdateUI();
  Sequence ShowAnim();
  Sequence ShowSpecial();
};

class HowDoesItWork : public SeasonPanel {
 public:
  std::vector<Ref<Object>> group;  // the last two are small print
  FIELDS(HowDoesItWork, group)

  void OnEnabled() override;

 private:
  Sequence ShowGroups();
};

class TutSeasonpoint : public SeasonPanel {
 public:
  Ref<Object> GroupScale;
  std::vector<Ref<Text>> points;  // of a normal, a hard and a very hard level
  Ref<Text> txtTriple;
  FIELDS(TutSeasonpoint, GroupScale, points, txtTriple)

  void OnCreated() override;
};
