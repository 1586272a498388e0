// What shows over the kitchen when something in it was upgraded since the last level.
#include "game/core/GameSetting.h"
#include "game/level/GameManage.h"
#include "game/level/SelfDestroy.h"

namespace {
enum Matches { AtLeast, Exactly };

// The flag that the upgrade sets, the effects it shows, and those that need the item's second and third
// level.
struct Upgraded {
  bool* flag;
  std::vector<int> always;
  UpgradeLevel item{};
  int second = -1, third = -1;
  Matches matches = AtLeast;
};

using Set = GameSetting;
const std::vector<Upgraded> kUpgrades[] = {
    // by restaurant, from 1
    {
        {&Set::isRes1Food1, {0}},
        {&Set::isRes1Food7, {1, 8}},
        {&Set::isRes1Food2, {4}},
        {&Set::isRes1Food4, {3}},
        {&Set::isRes1Food3, {2}},
        {&Set::isRes1Food5, {5}},
        {&Set::isRes1Food6, {7}},
    },
    {
        {&Set::isUpgradeRes2MachineJuice, {0}},
        {&Set::isUpgradeRes2PanEgg, {1}, Set::Pan_Egg_Up, 12, 13},
        {&Set::isUpgradeRes2PanFlour, {2}, Set::Pan_Flour_Up, 14, 15},
        {&Set::isUpgradeRes2MachineBread, {3}},
        {&Set::isUpgradeRes2Egg, {4}},
        {&Set::isUpgradeRes2Bread, {5}},
        {&Set::isUpgradeRes2Meat, {6}},
        {&Set::isUpgradeRes2Flour, {7}},
        {&Set::isUpgradeRes2Sauce, {8}},
        {&Set::isUpgradeRes2Fruit, {9}},
        {&Set::isUpgradeRes2Juice, {10}},
        {&Set::isDish1Res2, {}, Set::Res2_Storage1_Up, 17, 18, Exactly},
        {&Set::isDish2Res2, {}, Set::Res2_Storage2_Up, 20, 21, Exactly},
    },
    {
        {&Set::isUpgradeRes3MachineJuice, {0}},
        {&Set::isUpgradeRes3PanLobster, {1}, Set::Pan_Crab_Up, 12, 13},
        {&Set::isUpgradeRes3PanSquids, {2}, Set::Pan_Lobster_Up, 14, 15},
        {&Set::isUpgradeRes3PanSoup, {3}},
        {&Set::isUpgradeRes3Squid, {4}},
        {&Set::isUpgradeRes3SoupMilk, {16}},
        {&Set::isUpgradeRes3SoupVege, {17}},
        {&Set::isUpgradeRes3SquidTomato, {5}},
        {&Set::isUpgradeRes3SquidAsparaus, {6}},
        {&Set::isUpgradeRes3Lobster, {7}},
        {&Set::isUpgradeRes3LobsterWasabi, {8}},
        {&Set::isUpgradeRes3LobsterLemon, {9}},
        {&Set::isUpgradeRes3Juice, {10}},
        {&Set::isDish1Res3, {}, Set::Res3_Storage1_Up, 20, 21, Exactly},
        {&Set::isDish2Res3, {}, Set::Res3_Storage2_Up, 18, 19, Exactly},
    },
    {
        {&Set::isUpRes4MachineJuice, {0}},
        {&Set::isUpRes4PanMeat, {1}, Set::Res4_BurgerPan_Up, 12, 13},
        {&Set::isUpRes4PanSausage, {2}, Set::Res4_HotdogPan_Up, 14, 15},
        {&Set::isUpRes4PotatoPan, {3}},
        {&Set::isUpRes4Meat, {4}},
        {&Set::isUpRes4VegeB, {5}},
        {&Set::isUpRes4Tomato, {6}},
        {&Set::isUpRes4Sausage, {7}},
        {&Set::isUpRes4TuongOt, {8}},
        {&Set::isUpRes4VegeH, {9}},
        {&Set::isUpRes4BunBurger, {10}},
        {&Set::isUpRes4BunSausage, {16}},
        {&Set::isDish1Res4, {}, Set::Res4_PlateBurger_Up, 19, 20, Exactly},
        {&Set::isDish2Res4, {}, Set::Res4_PlateHotdog_Up, 17, 18, Exactly},
    },
    {
        {&Set::isRes5PanDuck, {8}, Set::Res5_DuckPan_Up, 9, 10},
        {&Set::isRes5PanFish, {11}, Set::Res5_FishPan_Up, 12, 13},
        {&Set::isUpFood1, {0}},
        {&Set::isUpFood3, {3}},
        {&Set::isUpFood4, {2}},
        {&Set::isUpFood5, {4}},
        {&Set::isUpFood6, {1}},
        {&Set::isUpFood7, {5}},
        {&Set::isUpFood8, {6}},
        {&Set::isDish1Res5, {}, Set::Res5_PlateDuck_Up, 16, 17, Exactly},
        {&Set::isDish2Res5, {}, Set::Res5_PlateFish_Up, 14, 15, Exactly},
    },
    {
        {&Set::isRes6Pan2, {8}, Set::Res6_BreadPan_Up, 9, 10},
        {&Set::isRes6Pan3, {11}, Set::Res6_EggPan_Up, 12, 13},
        {&Set::isUpRes6Food9, {20}, Set::Res6_PlateBread_Up, 21, 22},
        {&Set::isUpRes6Food10, {17}, Set::Res6_PlateEgg_Up, 18, 19},
        {&Set::isUpRes6Food1, {4}},
        {&Set::isUpRes6Food2, {5}},
        {&Set::isUpRes6Food3, {6}},
        {&Set::isUpRes6Food4, {0}},
        {&Set::isUpRes6Food5, {1}},
        {&Set::isUpRes6Food6, {2}},
        {&Set::isUpRes6Food7, {14}},
        {&Set::isUpRes6Food8, {16}},
        {&Set::isRes6Pan4, {15}},
        {&Set::isRes6Pan5, {3}},
        {&Set::isRes6Pan1, {7}},
    },
    {
        {&Set::isUpRes7Pan2, {9}, Set::Res7_MeatPan_Up, 10, 11},
        {&Set::isUpRes7Pan3, {12}, Set::Res7_RedCabbagePan_Up, 13, 14},
        {&Set::isUpRes7Pan4, {7}},
        {&Set::isUpRes7Pan5, {1}},
        {&Set::isUpRes7Food1, {16}, Set::Res7_PlateMeat_Up, 17, 18},
        {&Set::isUpRes7Food2, {19}, Set::Res7_PlateToas_Up, 20, 21},
        {&Set::isUpRes7Food3, {0}},
        {&Set::isUpRes7Food4, {2}},
        {&Set::isUpRes7Food5, {4}},
        {&Set::isUpRes7Food6, {6}},
        {&Set::isUpRes7Food9, {3}},
        {&Set::isUpRes7Food10, {5}},
        {&Set::isUpRes7Pan1, {15}},
    },
    {
        {&Set::UpgradeFood1, {0}},
        {&Set::UpgradeFood2, {}, Set::Res_Item2_Up, 1, 2},
        {&Set::UpgradeFood3, {3}},
        {&Set::UpgradeFood4, {4}},
        {&Set::UpgradeFood8, {5}},
        {&Set::UpgradeFood9, {6}},
        {&Set::UpgradeFood10, {7}},
        {&Set::UpgradeFood11, {8}},
        {&Set::UpgradeFood12, {9}},
        {&Set::UpgradeFood13, {10}},
        {&Set::UpgradeFood15, {11}},
        {&Set::UpgradeFood16, {12}},
        {&Set::UpgradeFood17, {13}},
        {&Set::UpgradeFood7, {18}},
        {&Set::UpgradeFood5, {}, Set::Res_Item5_Up, 14, 15},
        {&Set::UpgradeFood6, {}, Set::Res_Item6_Up, 16, 17},
    },
};
}  // namespace

void GameManage::LoadItem() {
  const size_t restaurant = size_t(GameSetting::IDRestaurant - 1);
  if (restaurant >= std::size(kUpgrades)) return;
  auto show = [this](int effect) {
    if (effect >= 0 && effect < int(LstUpgradeEffect.size()) && LstUpgradeEffect[effect])
      LstUpgradeEffect[effect]->object().SetActive(true);
  };
  for (const Upgraded& upgrade : kUpgrades[restaurant]) {
    if (!std::exchange(*upgrade.flag, false)) continue;
    for (int effect : upgrade.always) show(effect);
    if (upgrade.second < 0) continue;
    const int level = upgrade.item;
    if (level == 2 || (level > 2 && upgrade.matches == AtLeast)) show(upgrade.second);
    if (level == 3) show(upgrade.third);
  }
}
