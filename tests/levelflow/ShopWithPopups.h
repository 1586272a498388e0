#pragma once
// The counter of a running level, with a place for its popups and the cover that changes the scene.
#include "engine/draw/Writing.h"
#include "engine/objects/Templates.h"
#include "game/data/DataManager.h"
#include "game/ui/popups/UIController.h"
#include "tests/level/Shop.h"

class ShopWithPopups : public Shop {
 protected:
  ShopWithPopups(int level, int reached) {
    TextStyles::Load();
    Scenes::SetNames({"", "Demo", "", "", "", "", "Customers"});
    GameSetting::IDWorldMap = 1;
    GameSetting::Num_Levels = level;
    DataManager::GetDataWorld(1).UnlockState = reached;
  }

  // Everybody orders a donut. Returns the canvas.
  Object& OpenCounter() {
    Open({{0, 2}});
    Object& canvas = *Object::FindAny("Canvas");
    Object& popups = Object::Create("Popups", &canvas);
    popups.Add<UIController>();
    UIGameplayManager::Instance->_canvasScaler = popups;
    UIGameplayManager::Instance->_lockClick = Object::Create("Lock", &canvas);
    Templates::Create("Prefab/LoadingNew", &canvas);
    return canvas;
  }
  // As Wait, while scenes may change.
  static void Pass(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) {
      Scenes::Step();
      Stage::Frame(0.02);
    }
  }
  static DataCurrency& Purse() { return DataManager::m_DataCurrency; }
};
