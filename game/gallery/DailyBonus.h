#pragma once
// The daily bonus as a page with the seven days and an offer. It pays its day once: at the
// map's signal, from its panel, or twice the amount after a video. Nothing in the game opens it, since it
// would pay a day again that DailyBonusController has paid.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/draw/Image.h"
#include "game/core/Names.h"

struct BundlePackPrice {
  Ref<Text> txtPrice, txtPriceSale, txtSale;
  Ref<Button> btnBuy;  // with an IAPItem
  FIELDS(BundlePackPrice, txtPrice, txtPriceSale, txtSale, btnBuy)
};

class DailyBonus : public Component {
 public:
  static inline Ref<DailyBonus> Instance;  // while it is shown

  int CurDay = 1;
  // By day.
  std::vector<Ref<Image>> LstIcon, lstReward, ListBg;  // the reward, the light behind it, the card
  std::vector<Ref<Object>> LstToday, LstBtn, LstImg;   // the mark once it is taken, its button, its trim
  std::vector<Ref<Text>> LstTxtReward;
  std::string SprCoins, SprGems, imgLightYellow, imgLightViolet;
  std::string iconX2;  // the card of a day that was taken
  Ref<Image> imgBlack;
  Ref<ScrollView> _scroll;
  Ref<Object> listView, DailyGroup;
  // The panel that pays.
  Ref<Object> groupReward, groupCoin, groupGem, btnOK, _btnClaimX2;
  Ref<Text> coinNum, gemNum;
  BundlePackPrice NAMES_6(Pack);  // only the first is on offer
  Ref<Object> imgSale, imgNoSale;
  bool Claimed = false, Close_ = false;  // the double reward was taken; the single one
  bool collect = false;                  // the reward is flying
  FIELDS(DailyBonus, CurDay, LstIcon, lstReward, ListBg, LstToday, LstBtn, LstImg, LstTxtReward, SprCoins,
         SprGems, imgLightYellow, imgLightViolet, iconX2, imgBlack, _scroll, listView, DailyGroup,
         groupReward, groupCoin, groupGem, btnOK, _btnClaimX2, coinNum, gemNum, NAMES_6(Pack), imgSale,
         imgNoSale, Claimed, Close_, collect, RefreshData, ShowDaily, Claim, ShowReward, Close, showVideoX2,
         CloseX2, HideDailyBonus, hideCoinGem, RewardsDay)

  static int ValuePercent(float worth, float price);  // up to a multiple of 5; 0 when it is no bargain
  void RefreshData();
  void ShowDaily();

  void Claim();
  void ShowReward();
  void Close();
  void showVideoX2();
  void CloseX2();

  void HideDailyBonus();
  void hideCoinGem();
  void RewardsDay() { LstToday.at(Today())->SetActive(true); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  bool taken_ = false;    // in any of the three ways
  bool doubled_ = false;  // the video was watched

  size_t Today() const { return size_t(CurDay - 1); }
  void ClaimEvent() { Claim(); }
  void SetDataSale();
  void Grant(int per);
  Sequence Collect();
  void ShowPanel(int per);
  void ShowRewardX2();
  void ClosePanel(int per, bool& closed);
  void addRewad(int per);
  void ShowTaken();
};
