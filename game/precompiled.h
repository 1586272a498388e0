#pragma once
// What nearly every file of the game reads, compiled once; see engine/precompiled.h.
#include "engine/precompiled.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"
