#pragma once
// The screen of a won level. As it opens the player gets all that the level brings, once. Then it counts up
// what that was, row by row, until the button to go on comes (GameWinRows.cpp), and leads to the map
// (GameWinExit.cpp).
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/Particles.h"
#include "engine/controls/Skeleton.h"
#include "engine/draw/Camera.h"
#include "engine/time/Tween.h"
#include "game/ui/labels/TextStyle.h"

class ControlStar;

class GameWin : public Component {
 public:
  static inline Ref<GameWin> Instance;  // while it is shown
  static inline int PointSSPWin = 0;    // points of the season pass that the level has brought

  Ref<Image> imgBlack;
  Ref<TextStyle> txtLevel;
  Ref<Skeleton> AnimMC;
  Ref<ControlStar> stars;  // as many light up as the level has now
  // The rows, each with a text "Amount" and effects of its own: coins, gems, card, key, points of the season
  // pass, points of the tournament.
  std::vector<Ref<Object>> Items;
  Ref<Object> cards;                       // around all but the first one
  std::vector<Ref<Object>> txtCombo_Tips;  // what of the coins came from combos and from tips
  Ref<Image> imgCoins;
  Ref<Object> boostx2;                     // two signs: the coins of dishes are doubled
  std::vector<Ref<Particles>> EffectStar;  // at the opening
  Ref<Button> btnTaptpContinue, btnAdsX2Coin;
  // On the way out: what fades, and what flies from its row to the counters.
  std::vector<Ref<GroupAlpha>> GroupobjHide;
  Ref<Object> imgCoinfly, imgGemfly;
  Ref<Object> info;  // a bubble
  FIELDS(GameWin, imgBlack, txtLevel, AnimMC, stars, Items, cards, txtCombo_Tips, imgCoins, boostx2,
         EffectStar, btnTaptpContinue, btnAdsX2Coin, GroupobjHide, imgCoinfly, imgGemfly, info, btnGameWin,
         WatchAdsGamewin, PlayTextDoubleCoins, HideGamewin, ShowGamewin, HideInfos, OnHideStarWin,
         OnInitUpgrade, ConnectFB, GetLevelStage)

  void btnGameWin();       // goes on
  void WatchAdsGamewin();  // the coins of dishes once more, for a video
  void PlayTextDoubleCoins();

  // For scenes.
  void HideGamewin() { Leave(); }
  void ShowGamewin();
  void HideInfos();
  void showInfo(const std::string& words);
  void OnHideStarWin();
  void OnInitUpgrade();
  void ConnectFB();
  static int GetLevelStage();  // the number of the level's group of ten

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  enum Row { Coins, Gems, Card, Key, Season, Tournament };

  int _levelStage = 1;  // the star that was won, 1 to 3
  bool paid_ = false;
  bool isShowCard = false, isShowKey = false;  // are new
  bool isclick = false;
  bool CanWhatchAdsInter = true;  // an advert may follow: no video was watched
  int CurrentCountCoin = 0;       // shown, or counted to

  // All that the player gets and all that is noted, together or not at all.
  void Pay();
  void AddScoreDailyTaskAndAchievement() const;
  void ClearListLevelExtra() const;

  int Amount(size_t row) const;
  static Text& CountOf(const Object& row);
  void SetShowInfos();
  Sequence ShowItem();
  Sequence ShowCoins();
  Sequence ShowDoubled();
  Sequence ShowPart(int part);
  Sequence Grow(Ref<Object> row);
  Tween CountNumcoin(int coins);
  void CompleteRows();

  void CheckTimeWatchAds();
  bool ActivebtnAdsX2Coin() const;
  void RewardAds();
  void Leave();
  Sequence FlyCoinGem();
  Sequence Fly(Ref<Object> icon, Ref<Object> counter, bool gem);
  void checkShowPopUp();
};
