#pragma once
// Popups of hard levels look different: the board, and the header with its title.
#include "engine/draw/Image.h"

struct ResoureMapHandle {
  static void ChangeUIHardLevelPopup(Image& imgBG, Image* imgHeader = nullptr);
};
