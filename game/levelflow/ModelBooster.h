#pragma once
// Boosters as square buttons. A slot is locked, open with the number that the player owns, or chosen; who
// owns the row of slots decides which, and what the icon is.
#include <string>
#include <vector>

#include "engine/draw/Image.h"
#include "game/data/Rewards.h"

// The pictures of a row.
struct BoosterSprite {
  std::string sprBgLock = "slot_locked", sprBgNotUse = "slot_normal", sprBgUse = "slot_chosen";
  std::string sprCircleNomal = "badge_orange";  // owned,
  std::string sprCircleAdd = "badge_add";       // to be bought,
  std::string sprCircleCheck = "badge_check";   // chosen
  FIELDS(BoosterSprite, sprBgLock, sprBgNotUse, sprBgUse, sprCircleNomal, sprCircleAdd, sprCircleCheck)
};

struct ModelBooster {
  Ref<Text> txtQuantity;
  Ref<Image> imgBG, imgLock, imgIcon, imgQuanity;
  FIELDS(ModelBooster, txtQuantity, imgBG, imgLock, imgIcon, imgQuanity)

  void Take(Object& slot);  // a copy of the template Look/Slot
  void ShowLockBoost(const BoosterSprite& sprites);
  void ShowUnlockBoost(const BoosterSprite& sprites, int quantity);
  void ShowUseBoost(const BoosterSprite& sprites);

 private:
  void Show(const std::string& ground, bool locked, const std::string& badge, int quantity);
};

// Tells in a bubble over a locked booster at which level it opens, counted through all worlds.
std::string WordsForUnlock(int lvUnlock);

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
