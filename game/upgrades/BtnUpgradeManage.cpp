/*
 * Switches the button to its "max" look once every item of the restaurant is full.
 */
#include "game/upgrades/BtnUpgradeManage.h"

#include <algorithm>

#include "game/upgrades/UpgradeItem.h"

COMPONENT(BtnUpgradeManage, Component);

void BtnUpgradeManage::CheckUpgrade() {
  const auto items = UpgradeItem::Of(IdRes);
  // all_of is true for an empty list, so a restaurant without items needs its own check.
  if (items.empty() || !std::ranges::all_of(items, &UpgradeItem::IsFull)) return;
  TextUpgradeMax->object().SetActive(true);
  imgUpGradeMax->object().SetActive(true);
  TextUpgrade->object().SetActive(false);
}
