/*
 * Draws an item's tile from its saved level and its table rows, and opens the panel on a tap.
 * OnLoadItemData copies the rows into fields that the looks, the panel and PopupUpgrade's
 * recommendation read, so it has to run before them; OnSetItemData then picks the look. A purchase
 * comes back through OnUpgradeSuccess, which loads and draws anew. The opening of the box is a
 * sequence that moves objUnlockItem, and EndUnbox cuts it short and restores the resting pose.
 */
#include "game/upgrades/ItemUpgradeBase.h"

#include "engine/base/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/map/path/KeyGates.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/motion/Motion.h"
#include "game/upgrades/InfoUpgrade.h"
#include "game/upgrades/PopupUpgrade.h"
#include "game/upgrades/UpgradeItem.h"

COMPONENT(ItemUpgradeBase, Component);

namespace {
// The rows of the panel, by the item's kind.
constexpr struct {
  // ShowItemInfo takes item.kind as the index, so the rows below must keep the order of
  // UpgradeItem::Kind.
  const char *tittle1, *tittle2;
  InfoUpgrade::Option typeOp1, typeOp2;
} details[] = {{"Up10", "Up11", InfoUpgrade::Time, InfoUpgrade::Quantity},
               {"Up10", "Up11", InfoUpgrade::Time, InfoUpgrade::Quantity},
               {"Up10", "", InfoUpgrade::Time, InfoUpgrade::None},
               {"Up11", "", InfoUpgrade::Quantity, InfoUpgrade::None},
               {"Up3", "", InfoUpgrade::Coins, InfoUpgrade::None}};

int Restaurant() { return PopupUpgrade::Instance->restaurant; }

InfoUpgrade& OpenPanel() {
  Click();
  // This has to come before the return: the panel's OnEnabled sets the Instance that is used
  // there.
  PopupUpgrade::Instance->Info->SetActive(true);
  return *InfoUpgrade::Instance;
}
}  // namespace

const UpgradeItem& ItemUpgradeBase::Item() const {
  const UpgradeItem* item = UpgradeItem::Find(Restaurant(), id);
  // Callers use the result unchecked, so a wrong id stops here. The default id 0 is no item
  // either, and must be replaced before the data is loaded.
  if (!item) throw std::runtime_error(Cat("restaurant ", Restaurant(), " has no item ", id));
  return *item;
}

void ItemUpgradeBase::OnCreated() {
  // The resting pose, read before an opening can change it; playUnlock moves towards it and
  // EndUnbox restores it.
  _itemScale = objUnlockItem->scale;
  posDefauft = objUnlockItem->LocalPos();
  pictureSize_ = imgItem->object().size;
  BtnUpgrade->onClick.Add(*this, [this] { OnClickUpgradeButton(); });
}

void ItemUpgradeBase::OnDisabled() {
  EndUnbox();
  if (ObjRecomemend) ObjRecomemend->SetActive(false);
  if (EffectInit) EffectInit->Destroy();
}

void ItemUpgradeBase::OnLoadItemData() {
  isUpFull = Item().IsFull();
  const UpgradeItem::Rows rows = Item().RowsAt(Item().Level());
  // Without rows the fields keep their earlier values, apart from isUpFull.
  if (!rows) return;
  auto values = [](const TableUpgrade& row) { return std::array{row.Index, int(row.TimeBurn), row.Slot}; };
  itemName = rows.current->NameItem;
  levelUnlock = rows.current->levelUnlock;
  itemData = values(*rows.current);
  itemDataUpgrade = values(*rows.next);
  // The price stands in the row of the level being bought, not in that of the level already owned.
  coinPrice = rows.next->Price;
  gemPrice = rows.next->Price2;
  indexRecomed = rows.next->Recomment;
  txtPrice->SetText(Cat(coinPrice));
}

// What comes with the level behind a gate waits until that gate is passed.
bool ItemUpgradeBase::IsLocked() const {
  const int reached = GameData::OnGetLevel(), restaurant = Restaurant();
  // The gate matters only at the very level. An item of level 20 is locked at 19 and open at 21;
  // at 20 it stays locked while the next closed gate is at level 20 and belongs to another
  // restaurant. Full items and restaurant 1 go by the level alone.
  if (reached != levelUnlock || isUpFull || restaurant == 1) return reached < levelUnlock;
  const KeyGate* closed = KeyGates::Next();
  return closed && closed->level == levelUnlock && closed->restaurant != restaurant;
}

// ---- The three looks ----

void ItemUpgradeBase::OnSetItemData() {
  OnLoadItemData();
  // A hidden tile gets new values but no new look; OnEnabled draws it when its page is shown.
  if (!object().IsShown()) return;
  EndUnbox();
  GameSetting::ChangeUICoin(ObjPrice->Need<Image>());
  txtName->SetTerm(Item().Term());
  txtLevel->object().SetActive(IsLocked());
  if (IsLocked()) OnShowLockItem();
  else if (isUpFull) OnShowFullItem();
  else OnShowUnlockItem(Item().Level());
}

void ItemUpgradeBase::OnShowLockItem() {
  objUnlockItem->SetActive(false);
  ObjLockItem->SetActive(true);
  BtnUpgrade->object().Need<Image>().SetSprite("Ui_upgrade_button_lock");
  txtLevel->SetTerm("Level1", {{"", Cat(levelUnlock)}});
}

void ItemUpgradeBase::OnShowUnlockItem(int indexUpgrade) {
  ShowLevel(indexUpgrade, "Ui_upgrade_button_buy");
  const std::string seen = Cat("Unlocked: ", itemName, Restaurant());
  if (Preferences::Has(seen)) return;
  // Noted before the box opens, so an opening that is cut short is not played again.
  Preferences::SetText(seen, "OK");
  unbox_ = Run(playUnbox());
}

void ItemUpgradeBase::OnShowFullItem() { ShowLevel(3, "Ui_upgrade_button_max"); }

void ItemUpgradeBase::ShowLevel(int level, std::string_view ground) {
  objUnlockItem->SetActive(true);
  ObjLockItem->SetActive(false);
  BtnUpgrade->object().Need<Image>().SetSprite(ground);
  ObjPrice->SetActive(!isUpFull);
  ObjMax->SetActive(isUpFull);
  ObjStar->SetActive(true);
  imgStar1->SetSprite(level >= 2 ? "Ui_upgrade_star" : "Ui_upgrade_star_empty");
  imgStar2->SetSprite(level >= 3 ? "Ui_upgrade_star" : "Ui_upgrade_star_empty");

  imgItem->SetSprite(GetSpriteItemUpgrade::GetSpriteItem(Restaurant(), id, level, itemName));
  imgItem->SetNativeSize();
  Object& picture = imgItem->object();
  // Read after SetNativeSize and before the size is replaced, as the shape is worked out from it
  // below. The fixed sizes of levels 1 to 3 are at 0 to 2, and other levels take the nearest.
  const Vec2 own = picture.size, fixed = Item().size.fixed[std::clamp(level, 1, 3) - 1];
  // A factor goes before a fixed size, and the template's size serves where there is neither.
  picture.size = Item().size.times > 0 ? own * Item().size.times : fixed != Vec2() ? fixed : pictureSize_;
  // The picture keeps its shape within that size, and shrinks with its frame where it would leave the tile.
  Object& frame = *picture.Parent();
  // A picture of 200 by 100 in a size of 130 by 130 is drawn at 0.65, so 130 by 65. In a frame of
  // 100 by 100 the fit is then 100 / 130, about 0.77; the 1 keeps small pictures from growing.
  const float drawn = std::min(picture.size.x / own.x, picture.size.y / own.y);
  const float fit = std::min({1.f, frame.size.x / (own.x * drawn), frame.size.y / (own.y * drawn)});
  frame.scale = {fit, fit};
}

// ---- Taps ----

void ItemUpgradeBase::OnClickUpgradeButton() {
  // Loaded again, so the panel gets the price and the lock of this moment, not those of the last
  // drawing.
  OnLoadItemData();
  if (IsLocked()) OpenPanel().ShowLockItem(id, levelUnlock);
  else ShowItemInfo();
}

void ItemUpgradeBase::ShowItemInfo() {
  const UpgradeItem& item = Item();
  const auto& detail = details[item.kind];
  // Kinds without a second row pass 0 for its values, and by that the panel hides it.
  const bool slots = detail.typeOp2 != InfoUpgrade::None;
  OpenPanel().ShowUnlockItem(item.Level(), id, itemData[0], itemDataUpgrade[0], slots ? itemData[2] : 0,
                             slots ? itemDataUpgrade[2] : 0, coinPrice, gemPrice, Words::Get(detail.tittle1),
                             Words::Get(detail.tittle2), detail.typeOp1, detail.typeOp2,
                             item.kind == UpgradeItem::Pan ? itemDataUpgrade[1] : 0, item.stem);
}

void ItemUpgradeBase::OnUpgradeSuccess() {
  AudioManage::Play(&AudioManage::PlayUpgrade);
  // The mark goes at once, and PopupUpgrade::PlayRecommend places it anew half a second later.
  ObjRecomemend->SetActive(false);
  OnPlayEffect();
  OnSetItemData();
  if (object().IsShown()) ShowEffect();
}

// ---- Movements ----

Sequence ItemUpgradeBase::playUnbox() {
  Skeleton& box = ObjLockItem->Need<Skeleton>();
  ObjLockItem->SetActive(true);
  objUnlockItem->scale = {};
  objUnlockItem->SetLocalPos({30, -10});
  co_await NextFrame();
  box.Play("animation", false, 1.2f);
  co_await Seconds(1);
  co_await playUnlock();
}

Sequence ItemUpgradeBase::playUnlock() {
  EventDispatcher::instance.Dispatch(EventName::PlaySoundOpenFood);
  ShowEffect();
  Tween::MoveLocal(*objUnlockItem, posDefauft, 0.3f).SetEase(Ease::Linear);
  // Only the scaling is awaited; the move takes the same 0.3 seconds, so both are over when the
  // box goes.
  co_await Tween::Scale(*objUnlockItem, _itemScale, 0.3f).SetEase(Ease::Linear);
  ObjLockItem->SetActive(false);
}

void ItemUpgradeBase::EndUnbox() {
  Stop(unbox_);
  if (!objUnlockItem) return;  // it goes with the popup
  // The move is not awaited by the sequence, so it is ended here too, before the pose is set;
  // otherwise it would pull the object away again.
  Tween::Kill(*objUnlockItem);
  objUnlockItem->scale = _itemScale;
  objUnlockItem->SetLocalPos(posDefauft);
}

void ItemUpgradeBase::ShowEffect() {
  if (!itemEffect) return;
  if (EffectInit) EffectInit->Destroy();
  EffectInit = itemEffect->Copy(parentEffect.Get());
  EffectInit->SetActive(true);
  EffectInit->Need<Skeleton>().Play("animation");
}

void ItemUpgradeBase::OnPlayEffect() {
  Object& picture = imgItem->object();
  // The sign is read before the scale is cleared, so a mirrored picture, with a negative x, stays
  // mirrored while it bounces.
  const float side = picture.scale.x < 0 ? -1 : 1;
  Tween::Kill(picture);
  picture.scale = {};
  ScaleThrough(picture, {{{1.2f * side, 1.2f}, 0.5f}, {{0.9f * side, 0.9f}, 0.2f}, {{side, 1}, 0.2f}});
}

void ItemUpgradeBase::OnPlayEffectUpgrade() {
  Object& picture = imgItem->object();
  // Width and height are stretched in turn, in four steps of 0.1 seconds; the jump below starts
  // with the second.
  ScaleThrough(picture, {{{1.2f, 1}, 0.1f}, {{1, 1.2f}, 0.1f}, {{1.2f, 1}, 0.1f}, {{1, 1}, 0.1f}});
  Tween::MoveY(picture, picture.pos.y + 6, 0.1f).Delay(0.1f).Loop(2, true);
}
