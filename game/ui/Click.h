#pragma once
#include "game/ui/AudioManage.h"

// The sound of an ordinary button.
inline void Click() { AudioManage::Play(&AudioManage::PlayButtonNormalClick); }
