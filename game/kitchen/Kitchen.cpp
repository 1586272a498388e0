#include "game/kitchen/Kitchen.h"

#include <algorithm>

#include "game/kitchen/ItemSpine.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/GameManage.h"

std::string LevelName::Get() const {
  std::string name = text;
  for (const UpgradeLevel& item : items)
    if (const size_t place = name.find("{}"); place != std::string::npos)
      name.replace(place, 2, std::to_string(std::max<int>(item, least)));
  return name;
}

int Units::Count() const {
  const int level = item;
  return level >= 1 && level <= int(counts.size()) ? counts[level - 1] : 0;
}

namespace {
std::map<int, Kitchen>& Kitchens() {
  static std::map<int, Kitchen> kitchens;
  return kitchens;
}

template <class T>
T* At(const std::vector<Ref<T>>& list, int index) {
  return index >= 0 && index < int(list.size()) ? list[index].Get() : nullptr;
}
}  // namespace

bool Kitchen::Add(int restaurant, const Kitchen& kitchen) {
  return Kitchens().emplace(restaurant, kitchen).second;
}

const Kitchen& Kitchen::Current() {
  static const Kitchen none;
  const auto found = Kitchens().find(GameSetting::IDRestaurant);
  return found == Kitchens().end() ? none : found->second;
}

const StationRule* Kitchen::Find(TypeMovePos place) const {
  for (const StationRule& rule : stations)
    if (std::ranges::count(rule.places, place)) return &rule;
  return nullptr;
}

const ClockRule* Kitchen::Find(TypeClock clock) const {
  for (const ClockRule& rule : clocks)
    if (std::ranges::count(rule.clocks, clock)) return &rule;
  return nullptr;
}

ItemClickBase* Kitchen::Station(int index) {
  return GameManage::Instance ? At(GameManage::Instance->LstItemClick, index) : nullptr;
}

StorageBase* Kitchen::Plate(int index) {
  return GameManage::Instance ? At(GameManage::Instance->lstStorage, index) : nullptr;
}

void Kitchen::ThrowAway() {
  if (ItemClickBase* bin = Station(Current().bin); bin && !bin->itemSpines.empty())
    bin->itemSpines[0]->ClickRecycle();
  else AudioManage::Play(&AudioManage::PlaySoundTrash);
}
