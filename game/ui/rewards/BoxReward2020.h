#pragma once
// A gift box that shows what the player has just been given: a tap opens it, another one sends each reward to
// its counter. It gives nothing itself.
//
//   MiniTopbar::Open(true, true, false, true);  // where they fly to; the box gives the counters back
//   GrantRewards(rewards, source);
//   BoxReward2020::Present(rewards);
#include <vector>

#include "engine/controls/Button.h"
#include "game/core/EventDispatcher.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/ItemRewardPopup.h"

class BoxReward2020 : public PopupBase {
 public:
  static inline Ref<BoxReward2020> Instance;  // the first that is not on its way out

  Ref<Skeleton> animBoxReward;  // knows Appear, wait and open
  Ref<Button> btnTaptocontinue, btnBox;
  Ref<Object> tapHint;  // while the box waits for its tap
  Ref<Object> imgBlack;
  Ref<Object> imgReward, imgTxtReward;        // the title and what lies behind it
  std::vector<Ref<Particles>> lstEffect;      // around the box while it waits
  std::vector<Ref<Particles>> EffectSpawBox;  // when it has come
  std::vector<Ref<Particles>> LstPaper;       // confetti
  Ref<Particles> EffectSpawItem;              // behind the rewards
  Ref<ItemRewardIAP2020> Prefab;              // one reward,
  Ref<Object> Parent;                         // and where they stand
  Ref<Object> btnBackpackfake;                // where boosters fly when the map's menu is not there
  FIELDS(BoxReward2020, animBoxReward, btnTaptocontinue, btnBox, tapHint, imgBlack, imgReward, imgTxtReward,
         lstEffect, EffectSpawBox, LstPaper, EffectSpawItem, Prefab, Parent, btnBackpackfake, CreateOneItems,
         FireCannonPaper)

  NamePopups GetNamePopup() const override { return NamePopups::BoxReward2020; }
  int GetPriority() const override { return Priority; }
  void Show() override;
  void Hide() override;  // sends the rewards off; the box closes when they have arrived
  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;  // see game/decoration/MissionController.cpp

  static void Present(const std::vector<Reward>& rewards);
  virtual void CreateOneItems(REWARD_TYPE type, int value);  // before the box is opened
  virtual void ClickBox();                                   // opens it
  void FireCannonPaper();

 protected:
  std::vector<Ref<ItemRewardIAP2020>> Clones;

  virtual void CheckShowImgReward();
  // Lets the counters show what they did before the rewards, see game/rewards/RewardBox.cpp.
  virtual Sequence GetPosItemGrip();
  virtual Sequence PlayAnimBox();
  virtual Sequence IEHide(float time);
  virtual bool KeepsTitle() const { return false; }  // while the rewards fly
  void Bind();  // all of its creation but its place as Instance and its sound
  Sequence HideBox(float time);
  void RunEffectBox();
  void PlaySoundOpenBox();
  void ClearLstClone();

 private:
  bool leaving_ = false;

  static void CheerMedal();       // see game/rewards/RewardBox.cpp
  static bool AreCountersKept();  // by the popup beneath, see game/events/festival/FoodFestController.cpp

  void AllStepSpawItem();
  void ShowItemReward();
  void Fly(ItemRewardIAP2020& cell);
  void Arrive(REWARD_TYPE type);
  void IEHideFake(ItemRewardIAP2020& cell, float time);
};
