#pragma once
// The two ways to use one of the day's videos without a bubble.
#include "engine/controls/Button.h"
#include "engine/time/Clock.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/popups/SwingingPanel.h"

// The panel behind the map's video button: watch one, or go on to the lucky draw.
class WatchAd : public SwingingPanel {
 public:
  static inline Ref<WatchAd> intance;

  Ref<Object> _panel;
  Ref<Image> imgReward;
  Ref<Button> btnWatch, btnLucky;
  Ref<Text> TimeWatchAds;  // "Watch", or how long until there are videos again
  Ref<Text> txtReward, txtLeft;
  Ref<Object> btnKeys;  // for testers
  FIELDS(WatchAd, _panel, imgReward, btnWatch, btnLucky, TimeWatchAds, txtReward, txtLeft, btnKeys,
         WatchVideo, DrawLucky, ShowKeys, Closed)

  void ResetWatch();
  void WatchVideo();
  void DrawLucky();
  void ShowKeys();

  void ShowPanel() { _panel->SetActive(true); }
  void ShowVideoAd();
  void HideVideoAd();
  void Closed() { HideVideoAd(); }
  static void DisableButton(Button& button) { SwitchButton(button, false); }
  static void EnableButton(Button& button) { SwitchButton(button, true); }

  // Numbers that are kept as texts.
  static double StringToDouble(std::string_view text);
  static std::string DoubleToString(double value);
  static double GetDouble(std::string_view key, double defaultValue = 0);
  static void SetDouble(std::string_view key, double value);
  static void DeleTeFileSave(std::string_view key);

  void OnCreated() override { intance = this; }
  void OnEnabled() override { ResetWatch(); }

 private:
  Running _countTimeWatch;

  Sequence CountDown();
  void ShowOffer();
  static void SwitchButton(Button& button, bool on);
};

// The lucky draw: take what was drawn, or twice as much after a video. Either way it uses one of the day's
// videos, when it pays.
class PopupWatchVideo : public PopupBase {
 public:
  Ref<Text> txtRewardNum;
  std::string sprGem2, sprGem3, sprGem5, sprCoin;
  Ref<Object> btnDoubleReward, btnClaim;
  Ref<Image> imgReward;
  int Value_reward_video = 0;
  bool Click_claim_auto = false;          // it has been claimed
  float speedEffect = 5.5f, radius = -1;  // of its flight
  FIELDS(PopupWatchVideo, txtRewardNum, sprGem2, sprGem3, sprGem5, sprCoin, btnDoubleReward, btnClaim,
         imgReward, Value_reward_video, Click_claim_auto, speedEffect, radius, Continue, Close)

  static int TierOf(int draw);  // 1 to 4, for 0 to 99

  void Continue();  // doubles
  void Close();     // claims

  NamePopups GetNamePopup() const override { return NamePopups::WatchVideo; }
  void OnEnabled() override;

 private:
  void SetReward();
  void SetUiReward(int rewardCoin, const std::string& coins, int rewardGem, const std::string& gems);
  void ShowReward();
  void ClaimReward();
  void Fly() const;
  Sequence closeAuto();
  Sequence DelayRewardAds();
};
