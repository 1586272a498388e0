#pragma once
// Boosters as pictures and panels, and the panels that sell packs.
#include <string>
#include <vector>

#include "engine/draw/Image.h"
#include "game/data/Rewards.h"
#include "game/levelflow/ModelBooster.h"
#include "game/shop/ShopController.h"

ENUM(TYPE_BOOST, NO_BURNT, X2_COINS, TIME_COOK, SPEED, DHC, COOK_FAST, NMT, NMC, ND2)

// A booster as a picture.
class itemBoost : public Component {
 public:
  TYPE_BOOST typeBoost = TYPE_BOOST::NO_BURNT;
  std::vector<std::string> boostImage;  // six
  Ref<Text> numberBoost;
  Ref<Image> boost;
  FIELDS(itemBoost, typeBoost, boostImage, numberBoost, boost)

  void OnStarted() override;
};

// Tells how many boosters the player has of all kinds.
class ButtonBoot : public Component {
 public:
  static inline Ref<ButtonBoot> Instance;

  Ref<Text> txtBoot;
  FIELDS(ButtonBoot, txtBoot, UpdateBoot, ShowButtonBoot)

  void UpdateBoot(bool playEffect);          // counts there from the number that it shows, or jumps
  void ShowButtonBoot(float y, float time);  // moves to that height
  void OnEnabled() override;
};

// A panel of three slots, whose counts stand in preferences of their own.
class UIBoostHandle : public Component {
 public:
  ModelBooster modelItemNoFire, modelItemTimer, modelItemPrice;
  FIELDS(UIBoostHandle, modelItemNoFire, modelItemTimer, modelItemPrice)

  static void OnShowLockItem(ModelBooster& slot);
  static void OnShowUseItem(ModelBooster& slot);
  static void OnShowBuyItem(ModelBooster& slot);
  static void OnShowUnUseItem(ModelBooster& slot, BOOST_TYPE type);  // BOOST1 to BOOST3 have a count
};

// Opens when it is enabled, also while the game is paused.
class BoostShopController : public Component {
 public:
  static inline Ref<BoostShopController> Instance;

  Ref<Image> imgBlack;
  Ref<Text> txtCoins, txtGems;
  FIELDS(BoostShopController, imgBlack, txtCoins, txtGems, ShowShop, HideShop, closeButton)

  void ShowShop(TAB_IAP);
  void HideShop();
  void closeButton();
  void UpdateCoinGemShop(bool playEffectCount);
  void OnEnabled() override;

 private:
  void HideComplete() { object().SetActive(false); }
};

// A pack's panel that shrinks away.
class StarterPackControler : public Component {
 public:
  FIELDS(StarterPackControler, closeStarterPack)
  void closeStarterPack();
};
