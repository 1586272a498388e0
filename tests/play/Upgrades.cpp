// How the test player spends coins: on the step that is recommended first, for as long as they last.
#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/upgrades/InfoUpgrade.h"
#include "game/upgrades/PopupUpgrade.h"
#include "game/upgrades/UpgradeItem.h"
#include "game/upgrades/UpgradePurchase.h"
#include "tests/play/Level.h"

namespace {
const TableUpgrade& NextOf(const UpgradeItem& item) { return *item.RowsAt(item.Level()).next; }

// Null when it is too dear, or when there is none at this level.
const UpgradeItem* Wanted(int restaurant, int level) {
  const UpgradeItem* best = nullptr;
  for (const UpgradeItem& item : UpgradeItem::Of(restaurant))
    if (!item.IsFull() && NextOf(item).levelUnlock <= level &&
        (!best || NextOf(item).Recomment < NextOf(*best).Recomment))
      best = &item;
  return best && NextOf(*best).Price <= GameConstan::GetCoin() ? best : nullptr;
}

void Press(const Object& object) {
  const Vec2 point = Screen::Bounds(object).Center();
  Scenario::TapAt(point.x, point.y);
  Scenario::Wait(0.4);
}
}  // namespace

int BuyUpgrades(int restaurant, int coins, int level) {
  GameConstan::AddCoin("", "", "", coins - GameConstan::GetCoin());
  while (const UpgradeItem* item = Wanted(restaurant, level)) {
    const TableUpgrade next = NextOf(*item);
    if (!UpgradePurchase{*item, next.Index, next.Slot, int(next.TimeBurn)}.Buy(next.Price, next.Price2))
      break;
  }
  return GameConstan::GetCoin();
}

bool CanBuyUpgrade(int restaurant) { return Wanted(restaurant, GameData::OnGetLevel()); }

// shop: buys by taps, in the upgrade popup that is open.
static const bool added = Scenario::Add("shop", [](const std::string&) {
  Scenario::Wait(0.4);
  PopupUpgrade& popup = *PopupUpgrade::Instance;
  while (const UpgradeItem* item = Wanted(popup.restaurant, GameData::OnGetLevel())) {
    const int before = item->Level();
    if (item->IsOnCookTab() != popup.isTabCook)
      Press((popup.isTabCook ? popup.tabCarrot : popup.tabCook)->object());
    Press(popup.upgRes->Find(item->id)->object());
    Press(InfoUpgrade::Instance->btnUpgrade->object());
    if (item->Level() == before) throw std::runtime_error(Cat("item ", item->id, " was not sold"));
  }
});
