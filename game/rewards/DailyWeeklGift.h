#pragma once
// A cell of the shop that opens a gift drawn from a table: once a day, or a week, for a video, and meanwhile
// for gems.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/draw/Image.h"
#include "game/data/Rewards.h"

ENUM(TypeGift, Daily, Weekly)

class DailyWeeklGift : public Component {
 public:
  TypeGift type = TypeGift::Daily;
  Ref<Button> btnBuy, infoBtn;
  Ref<Text> Content, txtPrice;
  Ref<Object> objTextFree, objPrice;  // the two faces of `btnBuy`
  FIELDS(DailyWeeklGift, type, btnBuy, infoBtn, Content, txtPrice, objTextFree, objPrice, WatchAds, BuyGift,
         ShowInfo)

  void WatchAds();
  void BuyGift();
  void ShowInfo();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void CountTime();
  void OnSetUIWatchAdsToFree();
  void OnSetUIPrice(int secondsLeft);
  void ShowFace(bool priced);
  void OnCheckBuyGem(int gems);
  void RewardAds(const std::function<void()>& pay);
};

// Stands in for such a cell before it is offered, and tells when that will be.
class GiftLater : public Component {
 public:
  FIELDS(GiftLater, Explain)
  void Explain();
};
