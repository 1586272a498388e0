#pragma once
// Offers another try after a lost level, with boosters to choose as before it.
#include "game/levelflow/LevelScreen.h"

class GameLost : public LevelScreen {
 public:
  static inline Ref<GameLost> Instance;

  Ref<Skeleton> AnimMC;
  FIELDS(GameLost, AnimMC, Replay, BackMap, OnShowUpgrade, ShowAdsIntertitialReward)

  void Replay();
  void BackMap();
  void OnShowUpgrade();
  void ShowAdsIntertitialReward();  // the life for the next try, for a video
  void ShowContent() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override { BoosterRow::OnDisabled(); }

 protected:
  void OnSettingButtons() override {}
  void ShowInfoHardLevel() override;
  void Buy(int slot) override;

 private:
  bool left_ = false;

  void SetTrigerUpgrade(const Payload& enabled);
  void RefreshSlots() { ShowSlots(); }
};
