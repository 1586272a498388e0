/*
 * Shows one item's offer and carries out its purchase. A tile activates the panel and then calls
 * ShowLockItem or ShowUnlockItem; the latter stores the offer in fields, from which the texts, the
 * pictures and a later purchase are taken. The button leads to UpgradeRes: a purchase that
 * succeeds hides the panel and hands the item's id to PopupUpgrade, and one that fails for want of
 * coins or gems leads to an ad, the shop or the exchange. The restaurant is read from
 * PopupUpgrade::Instance, so that popup has to be enabled.
 */
#include "game/upgrades/InfoUpgrade.h"

#include "engine/base/Text.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/TopBarMap.h"
#include "game/services/ads/RewardedInterstitialAds.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/upgrades/ConvertCoinToGem.h"
#include "game/upgrades/PopupUpgrade.h"
#include "game/upgrades/UpgradeItem.h"
#include "game/upgrades/UpgradePurchase.h"

COMPONENT(InfoUpgrade, Component);

namespace {
int Restaurant() { return PopupUpgrade::Instance->restaurant; }
const UpgradeItem* ItemOf(int id) { return UpgradeItem::Find(Restaurant(), id); }

std::string WithUnit(int value, int option) {
  return option == InfoUpgrade::Time ? Countdown::Length(value) : Cat(value);
}

// With None the icon keeps the sprite it had; the tile passes None only for a second row that is
// hidden.
void SetType(Image& icon, int option, bool full) {
  if (option == InfoUpgrade::Time)
    icon.SetSprite(full ? "Ui_upgrade_icon_clockmax" : "Ui_upgrade_icon_clock");
  if (option == InfoUpgrade::Quantity) icon.SetSprite(full ? "Ui_upgrade_quantitmax" : "Ui_upgrade_quantity");
  if (option != InfoUpgrade::Coins) return;
  if (full) GameSetting::ChangeUICoin(icon);
  else icon.SetSprite("Ui_upgrade_coin");
}
}  // namespace

void InfoUpgrade::OnCreated() {
  btnUpgrade->onClick.Add(*this, [this] { OnClickUpgradeButton(); });
  btnClose->onClick.Add(*this, [] { PopupUpgrade::Instance->OnClickCloseInfo(); });
}

// Both halves start hidden, so nothing of the item before is seen until ShowLockItem or
// ShowUnlockItem picks one. Instance is set here because the tile uses it right after activating
// the panel.
void InfoUpgrade::OnEnabled() {
  Instance = this;
  SetUIBlur(true);
  ObjUnlock->SetActive(false);
  ObjLock->SetActive(false);
  txtName->object().SetActive(false);
}

void InfoUpgrade::SetUIBlur(bool open) { imgBlack->color = open ? dark : Color{0, 0, 0, 0}; }

// ---- What it shows ----

void InfoUpgrade::OnSetItemName(int id) {
  const UpgradeItem* item = ItemOf(id);
  txtName->object().SetActive(item);
  if (item) txtName->SetTerm(item->Term());
}

void InfoUpgrade::ShowLockItem(int id, int levelUnlock) {
  // No item has the id 0, so UpgradeRes finds nothing to sell while a locked item is shown.
  IDItem = 0;
  ObjUnlock->SetActive(false);
  ObjLock->SetActive(true);
  OnSetItemName(id);
  txtLock->SetTerm("Upgrade/Up51", {{"", Cat(levelUnlock)}});
}

void InfoUpgrade::ShowUnlockItem(int index, int id, int _cur1, int _up1, int _cur2, int _up2, int _coins,
                                 int _gems, const std::string& _title1, const std::string& _title2,
                                 int _typeOp1, int _typeOp2, int _timeBurn, const std::string& itemName) {
  // Set first, since OnSetSpriteItem and SetItemData look the item up by this field.
  IDItem = id;
  coinsPrice = _coins, gemsPrice = _gems;
  typeOption1 = _typeOp1, Cur1 = _cur1, Up1 = _up1;
  typeOption2 = _typeOp2, Cur2 = _cur2, Up2 = _up2;
  timeBurn = _timeBurn;

  ObjUnlock->SetActive(true);
  ObjLock->SetActive(false);
  OnSetItemName(id);
  txtTitle1->SetText(_title1);
  txtCur1->SetText(WithUnit(Cur1, typeOption1));
  txtUp1->SetText(WithUnit(Up1, typeOption1));
  ObjOption2->SetActive(Cur2 != 0);
  txtTitle2->SetText(_title2);
  txtCur2->SetText(WithUnit(Cur2, typeOption2));
  txtUp2->SetText(WithUnit(Up2, typeOption2));
  ObjCoins->SetActive(coinsPrice >= 1);
  GameSetting::ChangeUICoin(ObjCoins->Child(0).Need<Image>());
  txtCoins->SetText(Cat(coinsPrice));
  OnSetSpriteItem(index, itemName);
  const UpgradeItem* item = ItemOf(id);
  // Stays last: it copies txtUp1 and txtUp2 into the texts of a full item, and picks the icons by
  // the option types stored above.
  ShowUpgradeFull(item && item->IsFullAt(index));
}

void InfoUpgrade::OnSetSpriteItem(int index, const std::string& itemName) {
  const UpgradeItem* item = ItemOf(IDItem);
  const int next = item ? item->LevelAfter(index) : index + 1;
  SetItemData(*imgItem, GetSpriteItemUpgrade::GetSpriteItem(Restaurant(), IDItem, next, itemName));
  SetItemData(*ImgItem1, GetSpriteItemUpgrade::GetSpriteItem(Restaurant(), IDItem, index, itemName));
}

void InfoUpgrade::SetItemData(Image& image, const std::string& sprite) const {
  constexpr Vec2 room{130, 110};
  image.SetSprite(sprite);
  image.SetNativeSize();
  Vec2& size = image.object().size;
  // One side too long is enough to give the picture the whole room: 150 by 60 becomes 130 by 110,
  // while 120 by 60 stays as it is.
  if (size.x > room.x || size.y > room.y) size = room;
  if (Restaurant() == 6 && IDItem == 9) size = {155, 145};
}

// A full item has no next step, so the present values, the present picture and the button go, and
// the other picture moves from x = 120 to 0.
void InfoUpgrade::ShowUpgradeFull(bool full) {
  const bool cook = PopupUpgrade::Instance->isTabCook;
  ContentKittchen->object().SetActive(!full && cook);
  ContentFood->object().SetActive(!full && !cook);
  SetType(*imgType1, typeOption1, full);
  SetType(*imgType2, typeOption2, full);
  txtMax1->SetText(txtUp1->text);
  txtMax2->SetText(txtUp2->text);
  for (Object* part : {ObjInfo1.Get(), ObjInfo2.Get(), ObjFoodUpgrade1.Get(), &btnUpgrade->object()})
    if (part) part->SetActive(!full);
  for (Object* part : {&txtMax1->object(), &txtMax2->object(), objmax.Get()}) part->SetActive(full);
  ObjFoodUpgrade2->SetLocalPos({full ? 0.f : 120.f, 0});
}

// ---- Buying ----

void InfoUpgrade::OnClickUpgradeButton() {
  Click();
  UpgradeRes(coinsPrice, gemsPrice);
}

void InfoUpgrade::UpgradeRes(int _coinUp, int _gemup) {
  const UpgradeItem* item = ItemOf(IDItem);
  if (!item || item->IsFull()) return;
  // The sound, the tile and the top bars below change only after a purchase that went through.
  if (!UpgradePurchase{*item, Up1, Up2, timeBurn}.Buy(_coinUp, _gemup)) return OnCheckConvertGem();
  AudioManage::Play(&AudioManage::PlayButtonUpgrade);
  OnUpdateProgress();
  if (TopBarMap::Instance) TopBarMap::Instance->UpdateCoinsGemEffect();
  if (MiniTopbar::Instance) MiniTopbar::Instance->UpdateTopbar(true, true, true, true);
}

// The offer ends with the panel: its price was that of the step before.
void InfoUpgrade::OnUpdateProgress() {
  // The id is cleared as it is handed over, so another call of UpgradeRes finds no item and cannot
  // sell the following step at the old price.
  PopupUpgrade::Instance->UpdateItem(std::exchange(IDItem, 0));
  object().SetActive(false);
}

void InfoUpgrade::OnCheckConvertGem() {
  UIController& popups = *UIController::Instance;
  // What is missing: a price of 500 with 320 coins gives 180, and zero or less means there is
  // enough. With enough of both, the purchase failed for another reason and nothing is offered.
  const int coins = coinsPrice - GameConstan::GetCoin(), gems = gemsPrice - GameConstan::GetGem();
  if (coins <= 0 && gems <= 0) return;
  if (RewardedInterstitialAds::OfferForUpgrade(coins, gems)) return;
  if (coins <= 0) {
    popups.InitShopAI(gems);
  } else if (ConvertCoinToGem::Instance) {
    // The exchange gets the whole price, unlike the ad and the shop, which get the missing part.
    ConvertCoinToGem::Instance->OnConvert(coinsPrice, ConvertCoinToGem::ForUpgrade);
  } else {
    popups.InitPopupConvertCoinToGem(coinsPrice, ConvertCoinToGem::ForUpgrade);
  }
}
