// Which level opens by itself when the player is back on the map.
#include "engine/base/Log.h"
#include "engine/objects/Scenes.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/tutorial/MoreTutorialBase.h"

namespace {
constexpr int group = 10;

// Nothing opens by itself in a world whose last level has given its key.
int LevelToOpen() {
  const int world = GameSetting::IDWorldMap, last = LevelCount(world);
  const bool complete = GameData::OnGetLevel() == last && GameSetting::CheckKeyDone(world, last);
  return complete && !KeyGates::LacksKeys() ? 0 : KeyGates::LevelForKey();
}
}  // namespace

void ManageLevel::WantNextLevel() {
  isGateRefused = false;
  isAutoShowLevel = isBreakLevelDifferentGroup = true;
}

// After the start of the game an open gate is left to the player to find.
void ManageLevel::SetAutoShow() {
  if (GameSetting::isFirstTimeLoginGame && KeyGates::HasKeys()) isAutoShowLevel = false;
}

bool ManageLevel::IsWorldDone() const {
  const int world = GameSetting::IDWorldMap, last = LevelCount(world);
  return GameData::OnGetLevel() == last && DataManager::GetLevelStage(world, last) > 0;
}

// 0 when all levels up to the world's last one have all stars.
int ManageLevel::FirstWithoutStars(int from) const {
  const int world = GameSetting::IDWorldMap;
  for (int level = from; level <= LevelCount(world); ++level)
    if (DataManager::GetLevelStage(world, level) < 3) return level;
  return 0;
}

int ManageLevel::LevelToPlay() const {
  const int level = KeyGates::LevelToWin(1);
  return level ? level : LevelCount(GameSetting::IDWorldMap);
}

int ManageLevel::CaculatorAndAutoShow() {
  const int played = GameSetting::Num_LevelsTmp, current = GameData::OnGetLevel();
  if (!isAutoShowLevel) return 0;
  if (played < GameSetting::GetKeyUnlock() - group && !isBreakLevelDifferentGroup) return 0;

  // When a popup came first, levels of another group may have been played since.
  if (std::exchange(isAutoFullStar, false) &&
      GameSetting::CheckFullStarGroup(GameSetting::IDWorldMap, played - 1))
    return FirstWithoutStars((std::max(played, 1) - 1) / group * group + group + 1);
  const bool atGroup = (current - 1) % group == 0;
  if (!atGroup && !IsWorldDone() && GameSetting::Num_Levels != LevelCount(GameSetting::IDWorldMap))
    return current;
  // Who has closed the gate's popup wants to be left alone.
  if (std::exchange(isGateRefused, false)) {
    isAutoShowLevel = false;
    return 0;
  }
  return LevelToOpen();
}

void ManageLevel::CheckSomeStepOrAutoSelectLevel() {
  isNextLevelDue = false;
  AutoShowLevelGroup(CaculatorAndAutoShow());
}

void ManageLevel::AutoShowLevelKey() {
  if (const int level = LevelToOpen()) AutoShowLevelGroup(level);
  else UIMapHandle::Instance->OnShowUnlockWorld();
}

void ManageLevel::AutoShowLevelGroup(int Levvel) {
  if (!Levvel || GameSetting::STATUSGAME != STATUSGAME::SceneMap) return;
  if (!KeyGates::LacksKeys() || GameSetting::HasTutorial("TUTORIAL_COLLECT_KEY")) {
    Run(OpenLevelScreen(Levvel));
    return;
  }
  Run(Scroll(Levvel, 0.5f));
  MoreTutorialBase::Start(TypeMoreTutorial::TutorialReplay);
}

void ManageLevel::ReShowLevel(int Level) {
  After("ReShowLevel", 0.1f, [this, Level] { Run(OpenLevelScreen(Level)); });
}

Sequence ManageLevel::OpenLevelScreen(int idLevel) {
  co_await Until([] { return bool(UIMapHandle::Instance); });
  co_await NextFrame();
  DragSelectLevel* node = Node(idLevel - 1);
  if (!node) co_return;
  Run(Scroll(idLevel, 0.5f));
  node->ClickButton();
}
