#pragma once
// Things that happen in a level and that several of its parts start. Part of GameSetting.
#include <string>
#include <string_view>

#include "engine/base/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/LevelState.h"

class Image;

struct LevelActions {
  static inline Tween tween1, tween2, tween3, tween4, tween5, tween6;  // the bounce of AnimFood
  static inline float timeRoi = 0;                                     // its length, seconds
  static inline bool isEnableMusic = false, isEnableSound = false;

  // Customers stand still, or go. See game/level/CustomerObject.cpp.
  static void OnPauseGame();
  static void UnPauseGame();
  static void DestroyAllCus();

  // A dish bounces on its plate. One at a time: the next one ends it.
  static void AnimFood(Object& imgFood, float ValueAnim);
  static void ScaleFood(Object* Go);
  static void CompleteTween();

  static void StopAllAudio();  // music and cooking
  static void PlayAllAudio();  // as the player's switches say
  static void StopSoundClock();
  static void PlaySoundClock();

  // The dark behind a popup.
  static void setAlphaBlack(Object& ob, float value = 0);  // 0: as dark as usual
  static void HideBlack(Object& ob, float value = 0);

  static void ChangeUICoin(Image& imgCoin);  // each world has its coin
  // The pictures of what a level asks for, by default the one that is played. False when it asks for no such
  // thing.
  static bool ShowGoal(Image& icon, int type = LevelState::Type_Level);
  static bool ShowCondition(Image& icon, int condition = LevelState::Condition_Level);
  static void UpdateCoinGemEffect(const std::string& type, const std::string& desc, int coin, int gem,
                                  bool isAutoUpdateTopbar);
  static std::string OnGetGoalDescription(int type);  // a LEVEL_TYPE
  static double ImmortalHeartLeft();                  // seconds for which lives are still unlimited
  static bool CheckImmortalHeart() { return ImmortalHeartLeft() > 0; }

  FIELDS(LevelActions, timeRoi, isEnableMusic, isEnableSound, OnPauseGame, UnPauseGame, DestroyAllCus,
         StopAllAudio, PlayAllAudio, StopSoundClock, PlaySoundClock, UpdateCoinGemEffect,
         OnGetGoalDescription, CheckImmortalHeart)
};
