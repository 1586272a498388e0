#pragma once
// The counters at the top of a map: coins, gems, lives, keys and cards. Rewards fly to their icons. How they
// count and bounce is in TopBarMapAnimations.cpp.
#include <vector>

#include "engine/controls/Skeleton.h"
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/ui/rewards/Counters.h"

class TopBarMap : public Component, Counters {
 public:
  static inline Ref<TopBarMap> Instance;

  Ref<Object> imgCoins, imgGems, imgKey, imgHeart, imgCard;  // the icons
  Ref<Image> btnHeart;                                       // takes taps while lives can be added
  Ref<Object> btnAddHeart, infinityHeart, objWatchAds;
  Ref<Animator> AnimationKey, AnimationCard;  // when one has arrived
  std::vector<Ref<Object>> lstImg;            // the slots: gems, lives, coins, keys, cards
  Ref<Text> txtsCoin, txtsGem, txtsHeart, txtsKey, txtsCard, txtsTimeHeart;
  bool Showing = false;  // on the screen
  // How the slots drop in; seconds and units.
  float timeStep = 0.04f, timeStep1 = 0.18f, timeBackStep1 = 0.15f, scalerange = 1.15f, scalerange2 = 1.15f,
        timedelayback = 0.07f, defaulY = -55;
  FIELDS(TopBarMap, imgCoins, imgGems, imgKey, imgHeart, imgCard, btnHeart, btnAddHeart, infinityHeart,
         objWatchAds, AnimationKey, AnimationCard, lstImg, txtsCoin, txtsGem, txtsHeart, txtsKey, txtsCard,
         txtsTimeHeart, Showing, timeStep, timeStep1, timeBackStep1, scalerange, scalerange2, timedelayback,
         defaulY, UpdateCoinGem, updateCoinGem, UpdateKey, UpdateCard, UpdateCoinsGemEffect, ShowTutKey,
         ShowTutCard, BuyGems, BuyHeart, BuyHeartForGems, BuyBosster, BuyGemsOnSelect, ShowFreeCoins)

  void UpdateCoinGem();  // everything
  void updateCoinGem();  // coins and gems
  void UpdateKey();      // without the one that still flies there
  void UpdateCard();
  static void SetMaxKeyWorldMap();
  void SetInfoHeart();  // as the lives manager says
  void SetCurrentCoinGemBoost(int numCoin, int numGem, int numHeart, int numCard);

  void UpdateCoinsGemEffect();  // counts from what is shown to what the player has
  void PlayAnimationKey();
  void PlayAnimationCard();
  void RunAnimCoin();
  void RunAnimGem();
  void RunAnimHeart();

  void ShowTutKey();
  void ShowTutCard();
  void DisableButton(Object& button) { button.SetActive(false); }
  void EnableButton(Object& button) { button.SetActive(true); }

  // The ways to the shop.
  void BuyGems();
  void BuyGemsOnSelect() { OpenShop(1, true); }
  void BuyGemsUpgrade() { OpenShop(1, false); }
  void BuyBosster() { OpenShop(2, true); }
  void BuyBossterOnLevel();
  void BuyHeart();
  void BuyHeartForGems();

  // Videos that pay, see game/services/ads.
  void ShowVideoAds();  // of a bubble
  Sequence DelayRewardAds();
  void ProcessRewardADSMap();
  void ShowPopupVideo();
  void ShowFreeCoins();
  void ActiveObjWatchAds(const Payload& due);
  void CheckActiveObjWatchAds();        // `objWatchAds` shows while free coins are due
  void WatchFreeCoins(float interval);  // repeats that check, unless it does already

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  Tween tween1_;  // leaves

  Object* CounterOf(REWARD_TYPE type) override;
  void OnCountUp() override { UpdateCoinsGemEffect(); }
  void OnRefresh() override { updateCoinGem(); }
  void ShowSetting();
  void ShowShop();
  void HideTopBar();
  void ShowTopBar();
  void ChangeShowTab(const Payload& decoration);
  void AnimShow();
  Sequence CountEffect();
  void Count();
  void OpenShop(int tab, bool tell);
};
