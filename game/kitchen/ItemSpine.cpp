/*
 * Gives a station's skeleton its look when it is enabled, and plays the bin's movements. OnEnabled
 * looks up the current restaurant and the kind of station in one table, writes the skeleton,
 * animation, skin and direction that apply, and then initializes it. Stations that the table
 * doesn't list keep what their template set.
 */
#include "game/kitchen/ItemSpine.h"

#include "game/kitchen/Kitchen.h"

COMPONENT(ItemSpine, Component);

namespace {
struct Look {
  int restaurant;
  FoodType kind;
  const char* data;  // the skeleton; empty: that of the template
  LevelName start;
};
// The table is built at the first call and searched from the top, so the first row with both the
// restaurant and the kind wins. To give a station a look of its own, add a row here.
const Look* FindLook(FoodType kind) {
  using S = GameSetting;
  using enum FoodType;
  // The 2 is the lowest level shown: levels 1 and 2 both give "lv2_empty", level 3 gives
  // "lv3_empty".
  const LevelName donutPan{"lv{}_empty", {S::Pan_Donut_Up}, 2};
  static const std::vector<Look> looks = {
      {1, JUICE, "", {"Lv{}_empty", {S::DonutJuice_Up}}},
      {1, FOOD1, "", {"Lv{}_idle", {S::Donut_Up}}},
      {1, PAN1, "", donutPan},
      {1, PAN2, "", donutPan},
      {1, PAN3, "", donutPan},
      {1, PAN4, "", donutPan},
      {2, JUICE, "", {"empty"}},
      {2, FOOD4, "", {"lv{}-idle", {S::Res2_Flour_Up}}},
      {2, PAN1, "", {"empty"}},
      {2, PAN2, "", {"empty"}},
      {2, MACHINE1, "", {"idle"}},
      {3, JUICEMACHINE, "", {"lv{}-idle", {S::Res3_MachineJuice_Up}}},
      {3, PAN1, "Lo_nuong_SkeletonData", {"empty"}},
      {3, PAN2, "noilv_2_SkeletonData", {"lv2_empty"}},
      {3, SOUPPOT, "may_kem_SkeletonData", {"lv{}_idle", {S::Pan_Cream_Up}}},
      {4, JUICE, "maynuoc_S", {"Lv{}_empty", {S::Res4_Juice_Up}}},
      {4, PAN1, "chao_1_S", {"empty"}},
      {4, PAN2, "chao_2_S", {}},
      {4, MACHINE1, "potato-fried-machine_S", {"lv{}-idle", {S::Res4_PotoFryer_Up}}},
      {5, JUICEMACHINE, "mocktail-shaker_S", {}},
      {5, PAN1, "Chao_garan_S", {}},
      {5, PAN2, "Tuna_Machine_S", {}},
      {5, RECYCLE, "thung-rac_S", {"idle"}},
      {5, MACHINE1, "", {"lv{}idle", {S::Res5_MacaronMachine_Up}}},
      {6, JUICE, "Maynuoc_S", {"cup-lv{}-active", {S::Res6_Juice_Up}}},
      {6, FOOD11, "Cut-dui_S", {"Idle"}},
      {6, PAN1, "NuongBanh_S", {"chao-idle"}},
      {6, PAN2, "Naubanh_S", {"chao-idle"}},
      {6, MACHINE1, "Lo_S", {"Lo{}-idle", {S::Res6_CakeMachine_Up}}},
      {7, JUICE, "drink_S", {"Lv{}_empty", {S::Res7_Juice_Up}}},
      {7, JUICEMACHINE, "", {"machine1-lv{}", {S::Res7_JuiceMachine_Up}}},
      {7, FOOD11, "Machine1_S", {"Lv{}_chin", {S::Res7_FruitMachine_Up}}},
      {7, FOOD12, "", {"machine2-lv{}", {S::Res7_JuiceMachine_Up}}},
      {7, PAN1, "Mf_machine1_S", {"empty"}},
      {7, PAN2, "MF_machine2_S", {"empty"}},
      {7, MACHINE1, "Sd2_machine_S", {"Lv{}_chin", {S::Res7_Owen_Up}}},
      {8, JUICE, "Drink_S", {"Lv{}_empty", {S::Res_Item7_Up}}},
      {8, FOOD11, "Sd1_machine_S", {"Lv{}_chin", {S::Res_Item4_Up}}},
      {8, PAN1, "Mf_Machine_nap_S", {"Idle"}},
      {8, PAN2, "Mf_Machine_Fire_S", {"Idle"}},
      {8, MACHINE1, "Sd2_base_S", {"Lv{}_idle", {S::Res_Item3_Up}}},
  };
  for (const Look& look : looks)
    if (look.restaurant == S::IDRestaurant && look.kind == kind) return &look;
  return nullptr;
}
}  // namespace

void ItemSpine::OnEnabled() {
  const Look* look = itemEffect ? FindLook(itemType) : nullptr;
  if (!look) return;
  // Data and animation are set apart from each other, and an empty one leaves the template's
  // value. Restaurant 4's PAN2, for one, changes its skeleton but keeps its animation.
  if (*look->data) itemEffect->data = look->data;
  if (*look->start.text) itemEffect->animation = look->start.Get();
  // The skin's name ends in the upgrade level, so level 2 gives "ChanGio2".
  if (look->restaurant == 6 && itemType == FoodType::FOOD11)
    itemEffect->skin = Cat("ChanGio", GameSetting::Res6_FoodCook_Up);
  // This machine is drawn for the other side of the counter.
  if (look->restaurant == 3 && itemType == FoodType::JUICEMACHINE)
    itemEffect->object().scale.x = GameSetting::Res3_MachineJuice_Up == 3 ? 1 : -1;
  // Comes last, so that the data, animation and skin are all in place when the skeleton is set up.
  itemEffect->Initialize();
}

void ItemSpine::PlayItemClickEffect() {
  if (itemType == FoodType::RECYCLE && itemEffect) itemEffect->Play("active");
}

// The sound plays even when there is no skeleton to move.
void ItemSpine::ClickRecycle() {
  AudioManage::Play(&AudioManage::PlaySoundTrash);
  if (itemEffect) itemEffect->Play("active", false, 2);
}
