#pragma once
// Tells of a new restaurant and gives what it brings: rewards that fly to their counters, or a mystery gift.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/Particles.h"
#include "game/map/path/OpeningReward.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class NewRestaurant : public PopupBase, public OpeningReward {
 public:
  static inline Ref<NewRestaurant> Instance;

  int IDRes = 0;
  int idLevel = 0;  // where its levels begin
  Ref<Image> imgBlack;
  Ref<Object> BackGround;  // all that goes when the rewards fly; with a GroupAlpha
  Ref<ItemRewardIAP2020> ItemRewardCoin, ItemRewardGem, ItemRewardHeart;
  std::vector<Ref<Image>> imgIconRes;
  Ref<TextStyle> txtNameRes;
  Ref<Button> btnTaptoContinue;
  std::vector<Ref<Particles>> lstCanon;
  FIELDS(NewRestaurant, IDRes, idLevel, imgBlack, BackGround, ItemRewardCoin, ItemRewardGem, ItemRewardHeart,
         imgIconRes, txtNameRes, btnTaptoContinue, lstCanon)

  NamePopups GetNamePopup() const override { return NamePopups::NewRestaurant; }
  int GetPriority() const override { return 6; }

  void SetIDResIdLevel(int idRes, int level) { IDRes = idRes, idLevel = level; }
  void LoadReward() { OpeningReward::LoadReward(IDRes, ItemRewardGem, ItemRewardCoin, ItemRewardHeart); }
  void SetDataUnlockRes();  // opens the restaurant and its first levels, and pays the loaded reward with it
  void UpdateUI();
  void Hide() override;  // closes when the rewards have flown to their counters

  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  bool leaving_ = false;

  void PlayCanon();
  void FlyReward();
};
