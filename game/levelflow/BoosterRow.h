#pragma once
// A popup with the row of boosters that can be taken into a level: before it, after a loss, and in the pause.
#include <vector>

#include "engine/time/Tween.h"
#include "game/levelflow/ModelBooster.h"
#include "game/ui/popups/PopupBase.h"

class BoosterRow : public PopupBase {
 public:
  static constexpr int boosters[] = {1, 6, 3, 11, 26};  // by slot

  std::vector<Ref<Object>> LstBoost;                                                         // the slots
  ModelBooster modelBooster1, modelBooster6, modelBooster3, modelBooster11, modelBooster26;  // their views
  BoosterSprite boosterSprite;
  Ref<Object> viewPortBoost;    // shows a part of the row, which is its first child; empty: all is seen
  Ref<Object> RecommentBubble;  // to be copied: stands on the booster that helps most in this level
  Ref<Object> cloneRecommend;
  FIELDS(BoosterRow, LstBoost, modelBooster1, modelBooster6, modelBooster3, modelBooster11, modelBooster26,
         boosterSprite, viewPortBoost, RecommentBubble, cloneRecommend, AnimRecommend)

  void ShowInfoBoost(Object& slot, int lvUnlock);
  void AnimRecommend();  // the bubble wobbles

  void OnCreated() override;
  void OnDisabled() override;

 protected:
  // Whether GameSetting has the booster for the level, and whether it is chosen here: the same unless the
  // choice takes effect later.
  static bool& InLevel(int slot);
  virtual bool& Chosen(int slot) { return InLevel(slot); }
  virtual void Buy(int slot) = 0;  // none is owned

  // The level from its beginning, with the boosters that are chosen and still owned. False while the scene
  // changes already.
  static bool StartAgain();

  virtual int Level() const;  // for which boosters are chosen
  bool IsUnlocked(int slot) const;
  virtual bool CanChoose(int slot) const;  // the first three only after their tutorials
  static int Owned(int slot);
  ModelBooster& View(int slot);
  void ShowSlot(int slot);
  void ShowSlots();
  void TapSlot(int slot);
  Sequence ShowRecommend(int booster, int slots, float height);  // only on the first ones
};
