/*
 * Looks up the player's level at every read, so the constant descriptors follow upgrades and
 * changes of restaurant, and lets reflection print that level but not set it.
 */
#include "game/core/UpgradeLevels.h"

#include "game/core/RunState.h"
#include "game/data/DataManager.h"

int UpgradeLevel::Get() const {
  return DataManager::GetItemUpgradeData(restaurant ? restaurant : RunState::IDRestaurant, item);
}

// Readable by name, not writable: upgrades are saved by DataUpgrade.
const ValueType& ValueTypeOf<UpgradeLevel>::Get() {
  struct Type : ValueType {
    void Copy(void*, const void*) const override {}
    std::string Write(const void* value) const override {
      return ToText((long long)static_cast<const UpgradeLevel*>(value)->Get());
    }
  };
  static const Type type;
  return type;
}
