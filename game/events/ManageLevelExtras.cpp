/*
 * Picks a level to replay in a restaurant and marks its node on the map. Mark calls GetLevelExtra
 * for a restaurant that has no current pick; the pick stays in the static `idlevelExtraRes`, so a
 * map opened again marks the same level. The levels already drawn are kept in Preferences, by
 * restaurant.
 */
#include "game/events/ManageLevelExtras.h"

#include "game/map/path/DragSelectLevel.h"
#include "game/map/path/ManageLevel.h"

COMPONENT(ManageLevelExtras, Component);

namespace {
int AnyOf(const std::vector<int>& numbers) {
  return numbers.at(size_t(Random::Range(0, int(numbers.size()))));
}
}  // namespace

int ResExtraLevel::GetLevelExtra() {
  const std::string key = Cat("LstLevelExtraRes", IDRes);
  // Two groups start over at 20 used levels. As each has ten or more, a shorter list still leaves
  // one to draw, and AnyOf gets no empty list.
  if (!FromJson(Json::Parse(Preferences::Text(key)), _levelUse) ||
      int(_levelUse.size()) >= _numGroupLevels * 10)
    _levelUse.clear();
  const int level = RandomLevelExtra();
  Preferences::SetText(key, ToJson(_levelUse).Print());
  return level;
}

std::vector<int> ResExtraLevel::Unused(int group) const {
  const int first[] = {NAMES_4(_minGroup)}, last[] = {NAMES_4(_maxGroup)};
  std::vector<int> levels;
  for (int level = first[group - 1]; level <= last[group - 1]; ++level)
    if (!std::ranges::count(_levelUse, level)) levels.push_back(level);
  return levels;
}

int ResExtraLevel::RandomGroupLevel() const {
  if (_numGroupLevels < 2) return 1;
  std::vector<int> groups;
  for (int group = 1; group <= std::min(_numGroupLevels, 4); ++group)
    if (!CheckFullGroup(group)) groups.push_back(group);
  // The group drawn last is dropped only while another has levels left; otherwise it has to serve
  // again.
  if (groups.size() > 1) std::erase(groups, _currentGroup);
  return _currentGroup = AnyOf(groups);
}

int ResExtraLevel::RandomLevelExtra() { return _levelUse.emplace_back(AnyOf(Unused(RandomGroupLevel()))); }

void ManageLevelExtras::OnStarted() {
  if (idModeExtra == 2) ShowExtraLevel();
  if (idModeExtra != 1) return;
  isShowLevelExtraFull = GameSetting::CheckFullStarGame();
  if (isShowLevelExtraFull) Mark(true);
}

void ManageLevelExtras::Mark(bool everywhere) {
  for (ResExtraLevel& restaurant : _managerResExtra) {
    const int id = restaurant.IDRes;
    if (!idlevelExtraRes.contains(id)) {
      if (!everywhere && !GameSetting::CheckFullStarRes(id)) continue;
      idlevelExtraRes[id] = restaurant.GetLevelExtra();
    }
    // Levels count from 1, nodes from 0. A level without a node here is passed over.
    if (DragSelectLevel* node = ManageLevel::Instance->Node(idlevelExtraRes[id] - 1))
      node->ChangeUILevelExtra();
  }
}
