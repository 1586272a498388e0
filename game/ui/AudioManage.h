/*
 * Nearly all the methods here just name a clip and hand it to PlayOnce, so effects share one
 * source, and a new one needs only a line here and its name in FIELDS. Music has a second source,
 * which holds one track at a time. The switches and the pause work on mixer groups instead, so
 * they need not know which clips are playing.
 */
#pragma once
// Plays the game's sounds and music, keeps the player's two switches for them, and holds the game still while
// the app is in the background. Stands in every scene; the first one stays.
#include <string>

#include "engine/sound/AudioSource.h"
#include "engine/time/Sequence.h"

class AudioManage : public Component {
 public:
  // Set by the first copy that is created and null before that, which is why callers go through
  // Play or check it themselves.
  static inline Ref<AudioManage> instance;

  // `_sound` also carries the looping fireworks, which change its clip and loop; StopSound stops
  // this source and leaves Music alone.
  Ref<AudioSource> _sound, Music;
  // InitSound copies them from LevelActions; OnAppResumed reads them from the preferences, where a
  // missing entry counts as on.
  bool isPlayMusic = true, isPlaySound = true;          // the player's switches
  // Notes of what was heard at the moment of the pause. They are separate from the switches,
  // because a group can be silent while its switch is on.
  bool checkOpenMusic = false, checkOpenSound = false;  // silenced while the app is in the background

  // Does nothing where there is no sound: AudioManage::Play(&AudioManage::PlayButtonClose).
  static void Play(void (AudioManage::*sound)()) {
    // Fits only methods without arguments. PlayComboSound and PlayOnce take one, so their callers
    // have to check `instance` themselves.
    if (instance) (instance.Get()->*sound)();
  }

  void InitSound();
  // Stores the switch and sets the group at once, without stopping the source: a track that is
  // playing is only muted.
  void SettingMusic(bool isPlay);
  void SettingSound(bool isPlay);
  // Takes over clip and loop even when `isPlay` is false; then the source is stopped.
  void PlayMusic(const std::string& clip, bool loop, bool isPlay);
  void StopSound();
  // Loops the clip that PlayFireSound plays once, so each call with true needs a later one with
  // false.
  void PlayFireworkSound(bool play);  // goes on until it is stopped
  void PlayOnce(const std::string& clip);

  // Buttons and popups.
  void PlayButtonNormalClick() { PlayOnce("snd_BtnNormal"); }
  void PlayButtonClick() { PlayOnce("Pop-open"); }
  void PlayButtonClose() { PlayOnce("snd_BtnClose"); }
  void PlayLvBtnClick() { PlayOnce("snd_LevelBtnClick"); }
  void PlayLvClose() { PlayOnce("snd_LevelClose"); }
  void PlayIapSound() { PlayOnce("show-iap"); }
  void PlayCongrat() { PlayOnce("POP_Win_congratulations"); }
  void PlayLoadingSound() { PlayOnce("snd_LoadingIn"); }
  void PlayShowBubble() { PlayOnce("snd_OrderShow"); }
  void PlayCameraSound() { PlayOnce("snd_Camera"); }
  void PlayDecorate() { PlayOnce("TaskReward"); }

  // Rewards.
  void PlayGetCoins() { PlayOnce("Play_coin_sfx"); }
  void PlayClickCoin() { PlayOnce("snd_CoinClick"); }
  void PlayRunCoin() { PlayOnce("snd_CoinRun"); }
  void PlayClickGem() { PlayOnce("snd_DiamondAdd"); }
  void PlayRunGem() { PlayOnce("snd_DiamondGain"); }
  void PlayClickDish() { PlayOnce("snd_get_dish"); }
  void PlayClickLike() { PlayOnce("snd_get_like"); }
  void PlayCollectKey() { PlayOnce("key_collect"); }
  void PlayCollectCream() { PlayOnce("Magic"); }
  // Shares its clip with PlayCollectCream; replacing that sound file changes both.
  void PlayUpgrade() { PlayOnce("Magic"); }
  void PlayButtonUpgrade() { PlayOnce("snd_UpgradeConfirm"); }
  void PlaySoundSpendCoin() { PlayOnce("spendcoin"); }

  // The course of a level.
  void PlayLevelStartSound() { PlayOnce("level_start"); }
  void PlayGoalSound() { PlayOnce("QK_Target"); }
  void PlayGoalSoundOpen() { PlayOnce("snd_PanelIn"); }
  void PlayGoalSoundFinish() { PlayOnce("snd_PanelOut"); }
  void PlayUseBoostSound() { PlayOnce("snd_AimGood"); }
  // Outside this range it plays nothing, so a longer combo has to be capped by the caller if it is
  // to be heard.
  void PlayComboSound(int id);  // 0 to 7
  void PlayTimeClockSound() { PlayOnce("snd_TimeClock"); }
  void PlayTimeUpSound() { PlayOnce("time-up"); }
  void PlayShowError() { PlayOnce("error_violet"); }
  void PalySoundOpen2nd() { PlayOnce("Second-chance"); }
  void PlayGameWin() { PlayOnce("Win-Game"); }
  void PlayLoseSound() { PlayOnce("POP_LOSE_sfx"); }
  void PlayOrderFinishSound() { PlayOnce("snd_OrderFinish"); }

  // The kitchen. What sounds while it cooks has a source of its own.
  void PlaySoundTrash() { PlayOnce("Play_trash_sfx"); }
  void PlayOpenFood() { PlayOnce("snd_ItemEffect"); }
  void PlayFoodClick() { PlayOnce("snd_qk_FoodClick"); }
  void PlayGetDrink() { PlayOnce("snd_qk_GetDrink"); }
  void PlayGetPlate() { PlayOnce("snd_qk_GetPlate"); }
  void PlayGetGlass() { PlayOnce("snd_GetGlass"); }
  void PlayAddCream() { PlayOnce("snd_qk_AddCream"); }
  void PlayAddFruit() { PlayOnce("snd_qk_AddFruit"); }
  void PlayOvenBeginSound() { PlayOnce("snd_qk_OvenBegin"); }
  void PlayOvenEndSound() { PlayOnce("snd_qk_OvenEnd"); }
  void PlayOvenBurntSound() { PlayOnce("snd_qk_OvenBurnt"); }
  // The caller chooses the clip, as with PlayDrinkBeginSound; the matching end sounds are fixed.
  void PlayFryingPanBeginSound(const std::string& clip) { PlayOnce(clip); }
  void PlayFryingPanEndSound() { PlayOnce("snd_qk_FryingPanEnd"); }
  void PlayFryingPanEndSoundRes2() { PlayOnce("qk_waffle_complete"); }
  void PlayFryingPanBurntSound() { PlayOnce("snd_qk_FryingPanBurnt"); }
  void PlayPotEndSound() { PlayOnce("qk_SeapotEnd"); }
  void PlayPotBurntSound() { PlayOnce("qk_SeapotBurnt"); }
  void PlayDrinkBeginSound(const std::string& clip) { PlayOnce(clip); }
  void PlayDrinkEndSound() { PlayOnce("snd_qk_DrinkEnd"); }
  void PlayDrinkEndSoundMachine() { PlayOnce("qk_LemonadeGlass"); }
  void PlayMachineFinishSound() { PlayOnce("qk_MachineEnd"); }
  void PlayBeatEggSound() { PlayOnce("snd_qk_BeatEgg"); }

  // The map.
  void PlayFireSound() { PlayOnce("FireworksSound"); }
  void PlayCalpCut() { PlayOnce("calpCut"); }
  void PlayFireNew() { PlayOnce("FireNew"); }

  // Music. Who starts it sets the volume of `Music` first.
  void PlayMusicMap();  // goes on when it plays already
  // Unlike PlayMusicMap, these do not ask whether their track is already playing: each call sets
  // the clip and calls Play again.
  void PlayMusicRes1() { PlayMusic("QK_Res1_50Volume", true, true); }
  void PlayMusicRes2() { PlayMusic("QK_Res2_50Volume", true, true); }
  void PlayMusicRes3() { PlayMusic("QK_Res3_50Volume", true, true); }
  void PlayMusicRes4() { PlayMusic("baking-in-the-sun", true, true); }
  void PlayMusicRes5() { PlayMusic("spendcoin", true, true); }

  // Leaves out the notes taken at a pause, which matter only until the next resume.
  FIELDS(AudioManage, _sound, Music, isPlayMusic, isPlaySound, InitSound, SettingMusic, SettingSound,
         PlayMusic, StopSound, PlayFireworkSound, PlayOnce, PlayButtonNormalClick, PlayButtonClick,
         PlayButtonClose, PlayLvBtnClick, PlayLvClose, PlayIapSound, PlayCongrat, PlayLoadingSound,
         PlayShowBubble, PlayCameraSound, PlayDecorate, PlayGetCoins, PlayClickCoin, PlayRunCoin,
         PlayClickGem, PlayRunGem, PlayClickDish, PlayClickLike, PlayCollectKey, PlayCollectCream,
         PlayUpgrade, PlayButtonUpgrade, PlaySoundSpendCoin, PlayLevelStartSound, PlayGoalSound,
         PlayGoalSoundOpen, PlayGoalSoundFinish, PlayUseBoostSound, PlayComboSound, PlayTimeClockSound,
         PlayTimeUpSound, PlayShowError, PalySoundOpen2nd, PlayGameWin, PlayLoseSound, PlayOrderFinishSound,
         PlaySoundTrash, PlayOpenFood, PlayFoodClick, PlayGetDrink, PlayGetPlate, PlayGetGlass, PlayAddCream,
         PlayAddFruit, PlayOvenBeginSound, PlayOvenEndSound, PlayOvenBurntSound, PlayFryingPanBeginSound,
         PlayFryingPanEndSound, PlayFryingPanEndSoundRes2, PlayFryingPanBurntSound, PlayPotEndSound,
         PlayPotBurntSound, PlayDrinkBeginSound, PlayDrinkEndSound, PlayDrinkEndSoundMachine,
         PlayMachineFinishSound, PlayBeatEggSound, PlayFireSound, PlayCalpCut, PlayFireNew, PlayMusicMap,
         PlayMusicRes1, PlayMusicRes2, PlayMusicRes3, PlayMusicRes4, PlayMusicRes5)

  void OnCreated() override;
  // Also sets the scale of the clock to 0, so game time stands still along with the sound.
  void OnAppPaused() override;
  // Sets the scale back to 1, whatever it was before the pause, and calls ResumeScene last, when
  // clock and mixer are restored.
  void OnAppResumed() override;

 private:
  static void ResumeScene();  // see game/app/Resume.cpp
  // Makes pause and resume take turns: a repeated call of either one does nothing.
  bool inBackground_ = false;
  // Taken from the clock group at the pause. Without it the resume could not tell a quiet kitchen
  // from one that was cooking.
  bool wasCooking_ = false;  // pans and machines were heard until then
};
