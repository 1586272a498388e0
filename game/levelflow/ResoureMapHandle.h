#pragma once
// Popups of hard levels look different.
#include "engine/draw/Image.h"

struct ResoureMapHandle {
  static void ChangeUIHardLevelPopup(Image& imgBG, Image* btnClose = nullptr, Image* imgHeader = nullptr);
};
