#pragma once
// Boosters as square buttons. A slot is locked, open with the number that the player owns, or chosen; who
// owns the row of slots decides which, and what the icon is.
#include <string>

#include "engine/draw/Image.h"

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
