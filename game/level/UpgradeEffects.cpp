// What shows over the kitchen when something in it was upgraded since the last level.
#include "game/kitchen/Kitchen.h"
#include "game/level/GameManage.h"
#include "game/level/SelfDestroy.h"

void GameManage::LoadItem() {
  auto show = [this](int effect) {
    if (effect >= 0 && effect < int(LstUpgradeEffect.size()) && LstUpgradeEffect[effect])
      LstUpgradeEffect[effect]->object().SetActive(true);
  };
  for (const UpgradeShow& upgrade : Kitchen::Current().upgraded) {
    if (!std::exchange(*upgrade.flag, false)) continue;
    for (int effect : upgrade.always) show(effect);
    if (upgrade.second < 0) continue;
    const int level = upgrade.item;
    if (level == 2 || (level > 2 && upgrade.matches == UpgradeShow::AtLeast)) show(upgrade.second);
    if (level == 3) show(upgrade.third);
  }
}
