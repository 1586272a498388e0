#pragma once
// The pause of a level: go on with more boosters, start again, or leave, and the switches for sound and
// music. It is made anew each time it opens.
#include "game/levelflow/BoosterRow.h"

class PauseGameControll : public BoosterRow {
 public:
  static inline Ref<PauseGameControll> Instance;

  Ref<Image> imgSound, imgMusic;  // the switches
  Ref<Image> imgBG, imgHeader;
  Ref<Object> shield;  // takes the first taps: the second one of a double click was for what closed
  // Chosen here; they work, and are spent, once the level goes on.
  bool usingBoost1 = false, usingBoost6 = false, usingBoost3 = false, usingBoost11 = false,
       usingBoost26 = false;
  bool isSound = true, isMusic = true;
  FIELDS(PauseGameControll, imgSound, imgMusic, imgBG, imgHeader, shield, usingBoost1, usingBoost6,
         usingBoost3, usingBoost11, usingBoost26, isSound, isMusic, ContinusGame, ResetGame, ClickBackMap,
         OnclickBoost1, OnclickBoost6, OnclickBoost3, OnclickBoost11, OnclickBoost26, SettingSound,
         SettingMusic)

  void ContinusGame();
  void ResetGame();
  void ClickBackMap();  // asks first
  // Leaves the level, which costs a life. The popup may be gone by then.
  static void BackWorldMap();

  void OnclickBoost1() { TapSlot(0); }
  void OnclickBoost6() { TapSlot(1); }
  void OnclickBoost3() { TapSlot(2); }
  void OnclickBoost11() { TapSlot(3); }
  void OnclickBoost26() { TapSlot(4); }
  void SettingSound();
  void SettingMusic();

  void OnEnabled() override;

 protected:
  bool& Chosen(int slot) override;
  bool CanChoose(int slot) const override { return IsUnlocked(slot); }
  void Buy(int slot) override { ShowUiBoost(boosters[slot]); }

 private:
  void ShowUiBoost(int ID);
  void UseChosen();
  void ShowSwitches();
};
