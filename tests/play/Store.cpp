// The store in scenarios.
#include "engine/device/Store.h"

#include "engine/app/Scenario.h"

// store slow: it takes the money and tells nothing, until: store quick.
static const bool store =
    Scenario::Add("store", [](const std::string& rest) { Store::SetSlow(rest == "slow"); });
