// The store, and the popups that nothing opens, in scenarios.
#include "engine/device/Store.h"

#include "engine/app/Scenario.h"
#include "engine/objects/Templates.h"
#include "game/ui/popups/UIController.h"

// store slow: it takes the money and tells nothing, until: store quick.
static const bool store =
    Scenario::Add("store", [](const std::string& rest) { Store::SetSlow(rest == "slow"); });

// open Prefabs/BoostShop
static const bool opens = Scenario::Add("open", [](const std::string& path) {
  Templates::Create(path, UIController::Instance->_parent.Get()).SetActive(true);
});
