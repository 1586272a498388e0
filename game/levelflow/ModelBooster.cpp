/*
 * Draws a booster slot in one of its states and words the hint for a locked one. The public
 * methods only pick the pictures; the private Show applies them, so the states cannot differ in
 * which parts they set.
 */
#include "game/levelflow/ModelBooster.h"

#include "engine/base/Text.h"
#include "game/core/GameSupportUI.h"
#include "game/core/LevelProgress.h"

void ModelBooster::Take(Object& slot) {
  imgBG = slot.Need<Image>();
  imgIcon = slot.FindDeep("Icon")->Need<Image>();
  imgLock = slot.FindDeep("Lock")->Need<Image>();
  Object& count = *slot.FindDeep("Count");
  // Badge and number sit on the same object, so Show hides both by turning off one.
  imgQuanity = count.Need<Image>();
  txtQuantity = count.Need<Text>();
}

void ModelBooster::Show(const std::string& ground, bool locked, const std::string& badge, int quantity) {
  imgBG->SetSprite(ground);
  imgIcon->object().SetActive(true);
  imgLock->object().SetActive(locked);
  imgQuanity->object().SetActive(!locked);
  // The badge is hidden by now, which is why a locked slot may pass an empty name for it.
  if (locked) return;
  imgQuanity->SetSprite(badge);
  // At 0 the text is emptied, leaving the badge's own picture to say "add" or "chosen".
  txtQuantity->SetText(quantity > 0 ? Cat(quantity) : "");
}

void ModelBooster::ShowLockBoost(const BoosterSprite& sprites) { Show(sprites.sprBgLock, true, {}, 0); }
void ModelBooster::ShowUnlockBoost(const BoosterSprite& sprites, int quantity) {
  Show(sprites.sprBgNotUse, false, quantity > 0 ? sprites.sprCircleNomal : sprites.sprCircleAdd, quantity);
}
void ModelBooster::ShowUseBoost(const BoosterSprite& sprites) {
  Show(sprites.sprBgUse, false, sprites.sprCircleCheck, 0);
}

std::string WordsForUnlock(int lvUnlock) {
  // Levels are counted through both worlds. If world 1 had 40 levels, 45 would become "5-1" with
  // the name Map6, and 40 would still be "40-1" with Map5.
  const bool first = lvUnlock <= LevelCount(1);
  // "Level 5" of the next world would sound near.
  const bool here = first || GameSetting::IDWorldMap > 1;
  return Words::Get(here ? "New_Text_UnlockAt_Boost" : "Boost/NextWorld",
                    {{"", Cat(first ? lvUnlock : lvUnlock - LevelCount(1), "-1")},
                     {"", Words::Get(first ? "Map5" : "Map6")}});
}
