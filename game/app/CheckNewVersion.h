#pragma once
// In the first scene: asks for an update of the game, and thanks for one.
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class CheckNewVersion : public Component {
 public:
  Ref<Text> Title;
  Ref<Button> btnOK, btnLater;
  Ref<Object> imgBlack;
  Ref<ScrollView> scrollContent;
  FIELDS(CheckNewVersion, Title, btnOK, btnLater, imgBlack, scrollContent, OnClick, ClickLater)

  void ShowInfo(const std::string& title, const std::string& content, const std::string& button);
  void OnClick();     // to the store
  void ClickLater();  // into the game
  void OnEnabled() override;
};

class WhatNew : public PopupBase {
 public:
  Ref<TextStyle> txtHeader, txtContent;
  Ref<Button> btnYes;
  bool isclick = false;
  FIELDS(WhatNew, txtHeader, txtContent, btnYes, isclick, ClickbtnYes)

  NamePopups GetNamePopup() const override { return NamePopups::WhatNew; }
  void ClickbtnYes();  // takes half an hour of unlimited lives
  void Hide() override;
  void OnCreated() override;
};

// Coins, and gems for each level that was reached.
class ThanksUpdate : public Component {
 public:
  static inline Ref<ThanksUpdate> instance;

  Ref<Text> numberReward, txtGemReward;
  int gemReward = 0;
  FIELDS(ThanksUpdate, numberReward, txtGemReward, gemReward, RewardThanks, CheckGemReward)

  void RewardThanks();
  int CheckGemReward();
  void OnEnabled() override { instance = this; }
  void OnStarted() override;
  void OnDisabled() override { instance = nullptr; }

 protected:
  virtual int Coins() const { return coins_; }

 private:
  int coins_ = 0;
  bool claimed_ = false;
};

// The same without coins, beside what the player has.
class RewardNewGame : public ThanksUpdate {
 public:
  Ref<Text> txtCoinCuren, txtGemCuren;
  FIELDS(RewardNewGame, txtCoinCuren, txtGemCuren)
  void OnStarted() override;

 private:
  int Coins() const override { return 0; }
};
