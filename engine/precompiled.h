#pragma once
// Headers that nearly every file reads, compiled once. Files still include what they use:
// -DCMAKE_DISABLE_PRECOMPILE_HEADERS=ON finds those that don't.
#include <algorithm>
#include <any>
#include <array>
#include <cmath>
#include <map>
#include <memory>
#include <optional>
#include <ranges>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Button.h"
#include "engine/controls/Particles.h"
#include "engine/controls/Skeleton.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Tween.h"
