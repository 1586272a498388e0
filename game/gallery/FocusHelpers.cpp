/*
 * Draws attention to a picture or a button in two ways. UIFocusHelper measures its target once,
 * then narrows the cover's hole towards it in each frame; its subclass only does so more slowly.
 * The TransformTus classes move a group onto a button when they are enabled, the second after
 * choosing one itself if none is set.
 */
#include "game/gallery/FocusHelpers.h"

#include "engine/time/Clock.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/gallery/DailyBonus.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ObjectMap.h"
#include "game/upgrades/InfoUpgrade.h"

COMPONENT(UIFocusHelper, Component);
COMPONENT(UIFocusHelper1, UIFocusHelper);
COMPONENT(TransformTus1, Component);
COMPONENT(TransformTus, TransformTus1);

namespace {
// A spring that arrives in about `seconds`, without swinging over.
void Approach(float& value, float& velocity, float goal, float seconds) {
  // Solves the spring exactly for the time passed, so long frames don't make it overshoot. From
  // rest, 100 away from the goal, it is still about 41 away after `seconds`: (100 + 200) * e^-2.
  // The value of seconds must be above zero.
  const float stiffness = 2 / seconds, passed = Clock::Delta(), away = value - goal;
  const float push = (velocity + stiffness * away) * passed, left = std::exp(-stiffness * passed);
  value = goal + (away + push) * left;
  velocity = (velocity - stiffness * push) * left;
}

Object* Use(const ContinueOffer* offer) { return offer ? &offer->btnOK->object() : nullptr; }
}  // namespace

void UIFocusHelper::FocusOn(const Object& targetRectTransform) {
  _coverImage->holes.clear();
  // Added so that the cover works out the target's center and size; OnFrame replaces it with the
  // moving hole.
  const Hole& hole = _coverImage->AddHole(targetRectTransform, false, 0);
  const Rect all = _coverImage->object().Bounds();
  center = hole.center;
  offsetX = hole.size.x / 2, offsetY = hole.size.y / 2;
  // Starts from the distance to the farther corner of each diagonal, so the first hole reaches
  // past every edge. A cover of 8 by 6 with the target in its middle gives 5 both ways, against
  // the 4 and 3 needed.
  currentX = std::max(Distance(center, all.min), Distance(center, all.max));
  currentY = std::max(Distance(center, {all.min.x, all.max.y}), Distance(center, {all.max.x, all.min.y}));
}

void UIFocusHelper::OnFrame() {
  Approach(currentX, xVelocity, offsetX, SmoothTime());
  Approach(currentY, yVelocity, offsetY, SmoothTime());
  // The current values are half sizes, and a hole takes full ones, hence the doubling.
  _coverImage->holes = {{center, Vec2{currentX, currentY} * 2, false}};
}

void TransformTus1::setFocusButton() {
  if (btnFocus) GroupFocus->SetWorldPos(btnFocus->WorldPos());
}

void TransformTus::setFocusButton() {
  // The choice is kept in btnFocus, so later showings use it again. If nothing was found, the
  // group stays where it is and the next showing tries again.
  if (!btnFocus) btnFocus = Choose();
  TransformTus1::setFocusButton();
}

// The first flag that fits decides, and a level goes before the map. An offer's flag with neither
// of them open falls through to the tests below. The last case holds only at level 11, and points
// to level 10 once CheckKeyDone(1, 7) is true, else to level 7.
Object* TransformTus::Choose() const {
  const bool inLevel = bool(UIGameplayManager::Instance), onMap = bool(UIMapHandle::Instance);
  if (isNMC && inLevel) return Use(NeedBuyCus::intance.Get());
  if (isNMC && onMap) return InfoUpgrade::Instance ? &InfoUpgrade::Instance->btnUpgrade->object() : nullptr;
  if (isNMT && (inLevel || onMap)) return Use(NeedBuyTimes::intance.Get());
  if (isClaimDailyBonus) return DailyBonus::Instance ? DailyBonus::Instance->LstToday.at(0).Get() : nullptr;
  if (isUpgrade || GameSetting::HasTutorial("TUTORIAL_COLLECT_KEY") || GameData::OnGetLevel() != 11 ||
      !ObjectMap::Instance)
    return nullptr;
  return ObjectMap::Instance->GetLevelOnMap(GameSetting::CheckKeyDone(1, 7) ? 10 : 7);
}
