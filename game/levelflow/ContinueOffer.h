#pragma once
// The offers that go on with a lost level: more customers, more time, or a broken condition forgiven. Each is
// had for a booster that the player owns or buys, or for a video; who refuses loses the level. An offer is
// made once in each level and shown again.
#include <string>

#include "engine/controls/Button.h"
#include "engine/draw/Image.h"
#include "game/core/Award.h"
#include "game/core/LevelState.h"
#include "game/data/Rewards.h"
#include "game/ui/labels/TextStyle.h"

class ContinueOffer : public Component {
 public:
  Ref<Image> imgBlack;
  Ref<GroupAlpha> board;
  Ref<TextStyle> txtContent;
  Ref<Object> objQuantity;  // with the number of boosters
  Ref<Text> txtQuanity, txtPrice1;
  Ref<Button> btnOK, btnBuy1, btnWatch;  // uses a booster, buys one, shows a video
  FIELDS(ContinueOffer, imgBlack, board, txtContent, objQuantity, txtQuanity, txtPrice1, btnOK, btnBuy1,
         btnWatch, OnClickUseBoostItem, onClickBuy1Button, WatchAds, Quit, Refresh, BuyGem)

  void OnClickUseBoostItem();
  void onClickBuy1Button();
  void WatchAds();
  void Quit();     // warns first when more than the level would be lost
  void Refresh();  // after purchases, while it is shown
  void Lose();     // ends the level

  void BuyGem();  // for scenes

  void OnEnabled() override;

 protected:
  // What sets the offers apart.
  struct Kind {
    int booster;
    bool& isNeeded;                  // it is open, or the gem shop leads back to it
    int& taken;                      // in this level
    Award achievement;               // {}: none
    const char *words, *wordsToBuy;  // explain it, with a booster and without one
    int videos;                      // the row of their table
    const char *videosToday, *place;
    bool videoCounts;  // as a booster that was used
    bool asksForAll;   // the gem shop is asked for the whole price, not for what the player lacks
    RewardSource purchase;
  };
  virtual const Kind& GetKind() const = 0;
  virtual void GoOn(bool forVideo) = 0;  // gives the level what it needs
  virtual void Fill() {}                 // shows what is beside the common parts
  virtual int LoseType() const { return 1; }

 private:
  int Price() const;
  BOOST_TYPE Type() const;
  bool HasVideo() const;
  Sequence TakeTapsOnceSeen();
  void Resume(bool forVideo);
  void OnUseBoost();
  void Hide();
};

// An offer for a level that has run out of something.
template <class Self>
class NeedBuy : public ContinueOffer {
 public:
  static inline Ref<Self> intance;  // while it is shown

  void OnEnabled() override {
    intance = static_cast<Self*>(this);
    ContinueOffer::OnEnabled();
  }
  void OnDisabled() override { intance = nullptr; }
};

class NeedBuyCus : public NeedBuy<NeedBuyCus> {
 public:
  Ref<Text> txtCus1, txtCus2;  // what a video and a booster bring
  FIELDS(NeedBuyCus, txtCus1, txtCus2)

 protected:
  const Kind& GetKind() const override;
  void GoOn(bool forVideo) override;
  void Fill() override;
};

class NeedBuyTimes : public NeedBuy<NeedBuyTimes> {
 public:
  Ref<Text> txtTime1, txtTime2;
  FIELDS(NeedBuyTimes, txtTime1, txtTime2)

 protected:
  const Kind& GetKind() const override;
  void GoOn(bool forVideo) override;
  void Fill() override;
};

class UIChanceHandle : public ContinueOffer {
 public:
  static inline Ref<UIChanceHandle> Instance;

  Ref<TextStyle> txtTitle;
  Ref<Image> imgIcon;
  LEVEL_TYPE levelType = LEVEL_TYPE::NONE;  // the condition that was broken
  FIELDS(UIChanceHandle, txtTitle, imgIcon, levelType, OnSetContent)

  void OnSetContent(LEVEL_TYPE type);
  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }

 protected:
  const Kind& GetKind() const override;
  void GoOn(bool forVideo) override;
  void Fill() override { OnSetContent(levelType); }
  int LoseType() const override { return LevelState::LoseType(); }

 private:
  void OnRefreshState(LEVEL_TYPE type);
};
