#pragma once
// The counters of coins, gems and lives over popups. A popup that opens says which ones it needs, and gives
// them back when it closes; rewards fly to their icons.
//
//   MiniTopbar::Open(true, true, false, false);
//   MiniTopbar::Close();
#include <vector>

#include "engine/draw/Image.h"
#include "engine/time/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/Counters.h"

class MiniTopbar : public PopupBase, Counters {
 public:
  static inline Ref<MiniTopbar> Instance;

  Ref<Object> objCoin, objGem, objBoost, objHeart;
  Ref<Object> imgCoin, imgGem, imgBoost, imgHeart;
  Ref<Text> txtCoin, txtGem, txtBoost, txtHeart;
  Ref<Text> txtTimeHeart;  // until the next life
  Ref<Object> infinityHeart;
  bool show = false;  // on the screen
  FIELDS(MiniTopbar, objCoin, objGem, objBoost, objHeart, imgCoin, imgGem, imgBoost, imgHeart, txtCoin,
         txtGem, txtBoost, txtHeart, txtTimeHeart, infinityHeart, show, onShow, onHide, UpdateTopbar,
         SetCurrentCoinGemBoost)

  NamePopups GetNamePopup() const override { return NamePopups::MiniTopbar; }

  // For popups: in the scene's bar, which is made when it is first needed.
  static void Open(bool showCoin, bool showGem, bool showBoost, bool showHeart);
  static void Close(bool ShowTopbarMap = true);

  // Calls come in pairs: one `onHide` too many takes the counters of the popup beneath. Boosters are never
  // shown. `ShowTopbarMap` asks the map for its buttons once no popup needs counters.
  void onShow(bool showCoin, bool showGem, bool showBoost, bool showHeart);
  void onHide(bool ShowTopbarMap);
  void Hide() override { onHide(true); }

  // Counts from the numbers that are shown to what the player has, whatever the flags say.
  void UpdateTopbar(bool playAnimCoin, bool playAnimGem, bool playAnimBoost, bool playAnimHeart);
  // Shows these numbers, so that UpdateTopbar counts from them.
  void SetCurrentCoinGemBoost(int numCoin, int numGem, int numBoots, int numHeart);
  void SetInfoHeart();  // as game/social/ManagerHeart.cpp says
  void RunAnimHeart(EventName, const Payload&);

  void OnCreated() override;

 private:
  struct Shown {
    bool coin, gem, heart;
  };
  std::vector<Shown> needed_;  // by the popups that are open, the innermost last
  Running popIn_;
  Tween tweenHide_;

  Object* CounterOf(REWARD_TYPE type) override;
  void OnCountUp() override;
  static bool MayShowMapButtons();  // see game/map/hub/UIMapPopups.cpp
  void ShowCounters();
  void SetScales(Vec2 scale);
  Sequence AnimWhenShowShop(Shown shown);
  void RunAnimCoin();
  void RunAnimGem();
  void PulseCoin();
  void PulseGem();
};
