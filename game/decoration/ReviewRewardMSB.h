#pragma once
// A bubble that shows what a reward will be, and gives nothing. There is one at a time, for five seconds.
//
//   UIController::Instance->InitReviewReward(place);
//   ReviewRewardMSB::Instance->CreateOneItem(REWARD_TYPE::Gems, 5);
#include "engine/controls/Button.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/ItemRewardPopup.h"

class ItemReviewMSB : public ItemRewardPopup {
 public:
  std::string SetValueReward(int value) override { return ShowAmount(value); }  // unlimited lives in minutes
};

class ReviewRewardMSB : public PopupBase {
 public:
  static inline Ref<ReviewRewardMSB> Instance;

  Ref<ItemReviewMSB> cellTemplate;
  std::vector<Ref<ItemReviewMSB>> Clones;
  Ref<Object> Parent;
  Ref<Button> btnClose;  // may be missing
  FIELDS(ReviewRewardMSB, cellTemplate, Clones, Parent, btnClose, CreateOneItem, ClearClone)

  NamePopups GetNamePopup() const override { return NamePopups::ReviewRewardMSB; }
  void CreateOneItem(REWARD_TYPE type, int number);
  void ClearClone();
  void Hide() override;
  void Close();  // without a sound

  void OnCreated() override;
  void OnEnabled() override;

 private:
  Sequence WaitClose();
};

// A drag over its object closes the preview.
class CheckDragHideReview : public Component {
 public:
  void OnDragged(const Tap& tap) override;
};
