#pragma once
// Other forms of the prizes of a tournament. None of them gives anything.
#include "game/ui/rewards/BoxReward2020.h"

// A gift flies in and bursts; a tap sends what it held to the counters and closes the tournament's screens.
class EventRewardPopup : public PopupBase {
 public:
  static inline Ref<EventRewardPopup> Instance;

  Ref<ItemRewardPopup> cellTemplate;
  Ref<Object> btnClaim, Parent;
  Ref<Image> imgBoxGift;
  std::vector<std::string> CacheBoxGifts;
  std::vector<Ref<ItemRewardPopup>> Clones;
  bool isComplete = false, isClick = false;
  FIELDS(EventRewardPopup, cellTemplate, btnClaim, Parent, imgBoxGift, CacheBoxGifts, Clones, isComplete,
         CreateOneItems, RunEffectBox, RunEffectItem)

  void CreateOneItems(REWARD_TYPE type, int value);
  void DeleteItemsReward();
  void RunEffectBox(Vec2 position);  // in the world, where the gift comes from
  void RunEffectItem();

  NamePopups GetNamePopup() const override { return NamePopups::EventRewardPopup; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;

 private:
  int flying_ = 0;

  static Vec2 SetPosEnd(REWARD_TYPE type);
  void OnShowReward(const Payload& position) { RunEffectBox(position.As<Vec2>()); }
  void Burst();
  Sequence Land(Ref<ItemRewardPopup> cell);
  void Finish();
};

// A bubble over the leaderboard, which a tap beside it closes.
class EventReviewReward : public EventRewardPopup {
 public:
  static inline Ref<EventReviewReward> Instance;

  Vec2 PosPopup;
  FIELDS(EventReviewReward, PosPopup, SetPosPopup)

  void SetPosPopup(Vec2 position);

  NamePopups GetNamePopup() const override { return NamePopups::EventReviewReward; }
  void Hide() override { PopupBase::Hide(); }
  void OnCreated() override;
  void OnEnabled() override {}
  void OnStarted() override;
  void OnFrame() override;

 private:
  bool wasDown_ = true;

  void OnShowReview(const Payload& position) { SetPosPopup(position.As<Vec2>()); }
};
