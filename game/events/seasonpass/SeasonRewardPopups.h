#pragma once
// Show what a claim of the season pass has given. The page beneath keeps the counters.

#include "game/shop/RewardIAP2020.h"
#include "game/ui/rewards/BoxReward2020.h"

class RewardPopupSSP : public RewardIAP2020 {
 public:
  static inline Ref<RewardPopupSSP> InstanceSSP;  // the newest

  Ref<GroupAlpha> imgReward;  // its title
  FIELDS(RewardPopupSSP, imgReward)

  NamePopups GetNamePopup() const override { return NamePopups::RewardPopupSSP; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override { Run(GetPosItemGrip()); }
  void OnDestroyed() override {}

 private:
  void CheckShowImgReward();
  Sequence IEDelayShowBtn() override;
  Sequence IEHide(float time) override;
};

// A chest that opens by itself.
class BoxRewardSSP : public BoxReward2020 {
 public:
  static inline Ref<BoxRewardSSP> InstanceSSP;  // the newest

  int idAnim = 0;  // which of the three
  FIELDS(BoxRewardSSP, idAnim)

  NamePopups GetNamePopup() const override { return NamePopups::BoxRewardSSP; }
  void ClickBox() override;
  void OnCreated() override;
  void OnDestroyed() override {}

 private:
  Sequence GetPosItemGrip() override { co_return; }  // the counters have not caught up yet
  Sequence PlayAnimBox() override;
  Sequence SpawItemSSP(float time);
  Sequence IEHide(float time) override;
};
