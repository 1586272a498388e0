#pragma once
// Popups of hard levels look different: the board, and the header with its title.
#include "engine/draw/Image.h"
#include "game/core/LevelState.h"

struct ResoureMapHandle {
  static void ChangeUIHardLevelPopup(Image& imgBG, Image* imgHeader, bool isHard = LevelState::isHardLevel,
                                     bool isSuperHard = LevelState::isSuperHard);
};
