#pragma once
// A counter with its four seats and nine customers, but without a kitchen: the test serves by itself.
#include <gtest/gtest.h>

#include "engine/draw/Sprites.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/core/GameSetting.h"
#include "game/data/LevelTables.h"
#include "game/level/BarClick.h"
#include "game/level/GameManage.h"
#include "game/level/StatusObject.h"
#include "game/levelflow/UIGameplayManager.h"

class Shop : public testing::Test {
 protected:
  Shop() {
    Random::Seed(1);
    Sprites::Open(Files::Asset("art"));
    GameSetting::TIME_CUS = 20;
    GameSetting::TimeCreateCustomer = 1;
    GameSetting::CUS_NUM = 12;
    GameSetting::Type_Level = 1;
  }
  ~Shop() override { Stage::Clear(); }

  // Customers come with these orders, one after the other.
  void Open(std::vector<InfoCustomer> orders) {
    GameSetting::_infoCusLevel.clear();
    GameSetting::Max_Cus = int(orders.size());
    for (int i = 0; i < int(orders.size()); ++i) GameSetting::_infoCusLevel[i] = orders[size_t(i)];
    Scenes::ShowNow("Customers");
    GameSetting::IDRestaurant = 1;
    GameSetting::isStartGame = true;
    GameManage::Instance->CountTime();
  }
  static void Wait(float seconds) {
    for (; seconds > 0; seconds -= 1.f / 60) Stage::Frame(1.0 / 60);
  }
  static CustomerObject* At(int seat) {
    return GameManage::Instance->lstBar[size_t(seat)]->ObjCustomerCurrent.Get();
  }
};
