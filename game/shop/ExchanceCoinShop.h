#pragma once
// In the first hour of a new world, the coins of the one before buy boosters and more, each up to a limit.
#include "engine/controls/Button.h"
#include "game/core/EventDispatcher.h"
#include "game/data/Rewards.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

// One thing on offer. Set it up before it is shown.
class ItemExchanceCoin : public Component {
 public:
  static constexpr int minutesOfLives = 30;  // in one unit

  REWARD_TYPE Type = REWARD_TYPE::HeartIntiny;
  bool isWatchAds = false;  // a video comes before its first purchase
  int ValueLimit = 0, ValueAmount = 1, ValuePrice = 0;
  Ref<Text> txtHeader, txtHave, txtLimit, txtAmount;
  Ref<TextStyle> txtPrice;
  Ref<Image> imgIcon;
  Ref<Button> btnTru, btnCong, btnBuy;  // minus, plus
  Ref<Object> imgWatchVideo;
  std::vector<std::string> spritesBtnCongtru;  // plus, plus at its end, minus, minus at its end
  std::vector<std::string> sprButton;          // on offer, sold out
  float timeHold = 0.5f;                       // seconds until a held button repeats
  FIELDS(ItemExchanceCoin, Type, isWatchAds, ValueLimit, ValueAmount, ValuePrice, txtHeader, txtHave,
         txtLimit, txtAmount, txtPrice, imgIcon, btnTru, btnCong, btnBuy, imgWatchVideo, spritesBtnCongtru,
         sprButton, timeHold, EventPoiterDownCong, EventPoiterUpCong, EventPoiterDownTru, EventPoiterUpTru,
         GetValueChanged)

  void SetID(int ID) { Type = REWARD_TYPE(ID); }
  void SetLimit(int units) { ValueLimit = units; }
  void SetPrice(int coins);  // at first of one unit
  void SetWatchAds(int Ads) { isWatchAds = Ads != 0; }
  void SetTimeAnim(float delay, float seconds) { durationShow = delay, durationBack = seconds; }
  int GetValueChanged() const;  // units bought in this world

  void EventPoiterDownCong() { HoldCong = true; }
  void EventPoiterDownTru() { HoldTru = true; }
  void EventPoiterUpCong() { Reset(); }
  void EventPoiterUpTru() { Reset(); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

 private:
  int ValuePrice1Item = 0;
  float durationShow = 0, durationBack = 0;
  bool HoldCong = false, HoldTru = false;
  float held_ = 0;  // seconds

  void Reset() { HoldCong = HoldTru = false, held_ = 0; }
  bool NeedsVideo() const;
  void SetValueChaned(int more);
  void SetHave_Icon_Name();
  void Choose(int amount);
  void UpdateUI();
  void ClickCong();
  void ClickTru();
  void ClickBuy();
  void WatchAds();
  Sequence DelayRewardAds();
  Sequence AnimShow();
  void EffectBuyBoost(const Image& image);
};

class ExchanceCoinShop : public PopupBase {
 public:
  Ref<Text> txtTime, txtCurrentCoin;
  Ref<Button> btnClose;
  Ref<Image> imgCurrentCoin;
  std::vector<std::string> lstSpriteCoin;  // by world, from 1
  Ref<ItemExchanceCoin> Prefab;            // one row,
  Ref<Object> Content;                     // and where they stand
  Ref<Object> ParentTablet, obcurrentcoin, obHeader;
  FIELDS(ExchanceCoinShop, txtTime, txtCurrentCoin, btnClose, imgCurrentCoin, lstSpriteCoin, Prefab, Content,
         ParentTablet, obcurrentcoin, obHeader)

  ExchanceCoinShop() { Priority = 5; }
  NamePopups GetNamePopup() const override { return NamePopups::ExchanceCoinShop; }
  void Hide() override;
  void OnCreated() override;

 private:
  void InitItem();
  void UpdateUI();
  void CountCurrentCoin(const Payload& price);  // before it is paid
  void CountTimeExChange();
};
