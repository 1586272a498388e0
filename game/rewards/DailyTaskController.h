#pragma once
// The tasks of the day: eight rows, a bar that grows with each claimed one, three gift boxes along it, and
// the time until the next draw.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/Particles.h"
#include "engine/controls/ScrollView.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/Counters.h"

class DailyTaskItem;

class DailyTaskController : public PopupBase, Counters {
 public:
  static inline Ref<DailyTaskController> intance;
  static inline const RewardSource source{"", "Reward_DailyTask", "Reward_DailyTask"};

  Ref<ScrollView> scrollDaily;
  Ref<Object> gridView;  // its children are the rows, from the top
  std::vector<Ref<DailyTaskItem>> LstIem;
  Ref<Button> btnClose;
  Ref<Object> imgBlack;
  Ref<Text> TxtContent, txtContentTime, TxtTime, txtNumberDone;
  Ref<Image> process;
  std::vector<Ref<Button>> ButtonClaimGift;  // each with an EffectGift
  std::vector<Ref<Image>> imgCheck;          // each with a CircleEffect
  Ref<Object> Bubble;                        // shows what is in a box
  std::vector<Ref<Image>> LstRewardGift;
  std::vector<Ref<Text>> LstTxtRewardGIft;
  Ref<Object> Medal;
  std::vector<Ref<Particles>> lstEffectSpaw;          // when a medal arrives
  int CoinReward = 0, GemReward = 0, BootReward = 0;  // just earned: the reward box counts up by them
  int totalComplete = 0;                              // claimed tasks
  FIELDS(DailyTaskController, scrollDaily, gridView, LstIem, btnClose, imgBlack, TxtContent, txtContentTime,
         TxtTime, txtNumberDone, process, ButtonClaimGift, imgCheck, Bubble, LstRewardGift, LstTxtRewardGIft,
         Medal, lstEffectSpaw, totalComplete, ClaimGift, ShowRewardGift, ClosedPopup)

  void CheckRandomDaily();
  void CountTime();
  void ResetData();  // the day is over
  void AnimProcess(bool runAnim);

  void ShowRewardGift(int i);
  void ClaimGift(int i);

  // For the rows.
  void Give(const std::vector<Reward>& rewards, const std::function<void()>& mark);
  void ShowGems();
  void UpdateUibtnRefreshItem();
  void UpdateScores();  // gems that were earned or spent here count for tasks, too
  void PlaceRows(float seconds, const DailyTaskItem* but = nullptr);

  void ClosedPopup();
  void ClosedPopupWhenGoUpgade() { ClosedPopup(); }  // before the upgrades open, with counters of their own

  NamePopups GetNamePopup() const override { return NamePopups::DailyTask; }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  bool anim = false;  // the bar has been drawn: check marks that come later are drawn with a stroke
  bool showsGems_ = false;
  int indexGiftClick = 0;  // the box of the bubble

  Object* CounterOf(REWARD_TYPE type) override { return type == REWARD_TYPE::Medal ? Medal.Get() : nullptr; }
  void Deal();
  void FixScrollView();
  void CheckGift();
  void SetDefauftGift(int i);
  void SetClaimActiveGift(int i);
  void ResetUIGift();
  void ShowCheck(int i, bool stroke);
  void HideBubble();
};
