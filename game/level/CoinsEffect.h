#pragma once
// Coins that lie about in the restaurant or burst out of something, and fly to the display. Scenes place them
// and start them.
#include "engine/controls/Skeleton.h"
#include "engine/time/Tween.h"

// A coin that a tap collects.
class CoinsEffect : public Component {
 public:
  int bonus = 0;           // counts in a level for coins
  int purse = 0;           // coins that the player has at once, whatever the level's goal is
  Ref<Object> StarEffect;  // a template, whose first child is the star that carries the bonus
  Ref<Object> Topbar;      // where it flies to
  Event onCollected;
  FIELDS(CoinsEffect, bonus, purse, StarEffect, Topbar, onCollected, DestroyCoins)

  void DestroyCoins();  // collects it
  bool Covers(Vec2 point) const override { return object().Bounds().Has(point); }
  void OnPressed(const Tap& tap) override { DestroyCoins(); }

 private:
  void AddCoinTopbar() const;
};

// Swings out to one side and back while its parent carries it to the target.
class StarEffect : public Component {
 public:
  Ref<Object> _target;
  float time = 0.8f;  // seconds
  FIELDS(StarEffect, _target, time)
  void OnStarted() override;
};

// One coin of a burst.
class CollectingAnimation : public Component {
 public:
  std::string path;  // of the scene
  Ref<Object> _target;
  Ref<Object> parti1, parti2;
  Ref<Image> img, imgCOins;
  Ref<Animator> EffectAnimation;  // with an "intro"
  std::string imgChange;          // the sprite in which it flies
  FIELDS(CollectingAnimation, path, _target, parti1, parti2, img, imgCOins, EffectAnimation, imgChange)

  void PlayAnim() { Run(Fly()); }

 private:
  Sequence Fly();
};

// Lets coins burst out of its place, wave after wave.
class CoinsEmitter : public Component {
 public:
  float _emissionRate = 0.1f;             // seconds between two waves
  Ref<Object> _itemPrefab, _itemPrefab1;  // templates of the first and of the other coins of a wave
  FIELDS(CoinsEmitter, _emissionRate, _itemPrefab, _itemPrefab1, CollectItem)

  void CollectItem(int quantity, Ref<Object> obj, const std::string& _path) {
    Run(PopItems(quantity, obj, _path));
  }

 protected:
  virtual Sequence PopItems(int quantity, Ref<Object> obj, std::string path);
  void Pop(const Ref<Object>& prefab, const Ref<Object>& target, const std::string& path);
};

// One coin a wave.
class CoinsEffect5 : public CoinsEmitter {
 public:
  FIELDS(CoinsEffect5, OnClickEffect)
  void OnClickEffect(Vec2 pos);  // drops a coin there, in the world

 protected:
  Sequence PopItems(int quantity, Ref<Object> obj, std::string path) override;
};

// Springs up whenever it is shown.
class AnimFoodBarWait : public Component {
 public:
  FIELDS(AnimFoodBarWait, RunDotween)
  void RunDotween();
  void OnEnabled() override { RunDotween(); }
};
