#pragma once
// The wheel of fortune. A day has free spins, then some series of spins for a video each, with a pause
// between them; otherwise a spin costs gems.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Tween.h"
#include "game/rewards/SpinPrize.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/Counters.h"
#include "game/ui/rewards/ItemRewardPopup.h"

ENUM(SpinOffer, Free, Series, Video, Gem)

class SpinWheel : public PopupBase, Counters {
 public:
  static inline Ref<SpinWheel> Instance;
  // Degrees at which each slot stands under the pointer, many turns clockwise.
  static constexpr float spinAray[SpinPrize::slots] = {-2812, -2992, -2902, -3127,
                                                       -3037, -2947, -2857, -3082};

  Ref<Object> imgBlack, Wheel;
  std::vector<Ref<Text>> txtSpin;  // on the slots
  Ref<Image> imgCoin1;             // of the slot with coins
  Ref<AudioSource> _audioSource;
  Ref<Button> btnSpin, btnClose;
  Ref<Object> objGroupButton;
  Ref<Text> txtFree;                               // the spins that are left,
  Ref<Object> objSpinCoins;                        // or the price:
  Ref<Image> imgIconbtnSpin;                       // its picture
  Ref<Text> txtCoins;                              // and amount
  std::vector<std::string> sprIconBtn;             // video, gem
  std::vector<std::string> sprButton;              // without gems, for gems
  Ref<Object> PopupRewardIAP, groupReward, btnOK;  // the result; the last one holds `btnClam`
  Ref<ItemRewardIAP2020> rewardClone;              // shows the prize
  Ref<Button> btnClam;
  Ref<Object> btnBackPackFake;  // where boosters fly
  SpinOffer offer = SpinOffer::Free;
  int index = 0;      // the slot that was won
  bool Spin = false;  // until its prize is claimed
  FIELDS(SpinWheel, imgBlack, Wheel, txtSpin, imgCoin1, _audioSource, btnSpin, btnClose, objGroupButton,
         txtFree, objSpinCoins, imgIconbtnSpin, txtCoins, sprIconBtn, sprButton, PopupRewardIAP, groupReward,
         btnOK, rewardClone, btnClam, btnBackPackFake, offer, index, Spin, DoSpin, DoSpinConvert, Clam, Hiden,
         Close)

  static SpinOffer CurrentOffer();
  void DoSpin();
  void DoSpinConvert(int gemSpin);  // for so many gems and all coins of the world
  void Clam();
  // A prize has landed.
  void HidenBoot();  // and the counters catch up
  void HidenHead();
  void Hiden();
  void UpdateUISpinWheel();
  void CheckTimeAds();
  void Close();

  NamePopups GetNamePopup() const override { return NamePopups::SpinWheel; }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  Tween tween;

  Object* CounterOf(REWARD_TYPE type) override;
  void ShowOffer(SpinOffer what);
  void ClickSpin();
  void OnclickBtnWatchAds();
  void RewardAds();
  void RandomReward();
  void Tracking(const std::string& key);
  void AllowSpin(bool allowed);
  void ShowStep2();
  Sequence OnPlayEffect();
  void UIEffectRewardSpin();
};
