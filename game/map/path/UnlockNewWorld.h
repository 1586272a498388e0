#pragma once
// How many keys of a world are found, and what waits for all of them. Once they are there, the player takes
// it and goes on to the next world.
#include "game/map/path/KeyPopups.h"
#include "game/ui/rewards/ItemRewardPopup.h"

class UnlockNewWorld : public KeyPopup {
 public:
  Ref<Object> ObjFind, ObjUnlock;  // what there is to do while keys are missing, and then
  Ref<Object> tabHand;
  Ref<Object> BG;  // all but the dark and the rewards that fly; with a GroupAlpha
  Ref<Image> imgWorldMap;
  Ref<Text> txtTitleNewWorld, txtThank;
  std::vector<Ref<ItemRewardIAP2020>> lstReward;  // coins, gems, lives, and three boosters
  FIELDS(UnlockNewWorld, ObjFind, ObjUnlock, tabHand, BG, imgWorldMap, txtTitleNewWorld, txtThank, lstReward,
         ClickUnlock)

  NamePopups GetNamePopup() const override { return NamePopups::UnlockNewWorld; }
  int GetPriority() const override { return 8; }
  void ClickUnlock();
  void ClickFindKey() override;
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  std::vector<Reward> rewards_;

  void LoadData();
  void Claim();
  Sequence PlayeEffect();
};
