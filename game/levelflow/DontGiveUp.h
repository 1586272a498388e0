#pragma once
// The last warning before a level is lost, when more than the level would be lost with it.
#include "game/ui/popups/PopupBase.h"

// What the level can still bring, or has brought and would take away.
struct Stakes {
  int season = 0;      // points of the season pass
  int tournament = 0;  // points of the tournament
  bool festival = false;

  static Stakes Now();
};

class DontGiveUp : public PopupBase {
 public:
  static inline Ref<DontGiveUp> Instance;

  // With their points; the warning of the food festival has none.
  Ref<Object> objSSP, objEvent;
  Ref<Text> txtSore, txtScoreEvent;
  FIELDS(DontGiveUp, objSSP, objEvent, txtSore, txtScoreEvent, KeepPlay)

  NamePopups GetNamePopup() const override { return NamePopups::DontGiveUp; }
  void KeepPlay();       // back to the offer
  void Hide() override;  // gives up

  void OnCreated() override;
};
