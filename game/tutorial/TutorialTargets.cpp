/*
 * Turns the name of a target into a place on the screen. Find has a case for each target with a
 * fixed owner, such as a button of a popup; the rest fall through to InKitchen, which matches them
 * by name with stations, plates and seats. The small helpers On and At pass a missing owner, list
 * entry or part on as an empty result, so a case can chain them without checks of its own. Nothing
 * is stored here: each call reads the scene as it is at that moment, so a spot is out of date once
 * things move.
 */
#include "game/tutorial/TutorialTargets.h"

#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "game/app/GameController.h"
#include "game/decoration/DecorateController.h"
#include "game/decoration/MissionController.h"
#include "game/decoration/SelectOptionController.h"
#include "game/decoration/itemDecorate.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/kitchen/KitchenView.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/BarClick.h"
#include "game/level/GameManage.h"
#include "game/level/StatusObject.h"
#include "game/level/TopBar.h"
#include "game/levelflow/BoostGameplay.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/levelflow/GameWin.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ObjectMap.h"
#include "game/rewards/DailyTaskController.h"
#include "game/shop/ItemShopBoost.h"
#include "game/social/chat/ChatController.h"
#include "game/social/team/TeamLists.h"
#include "game/social/team/UISocialHandle.h"
#include "game/upgrades/InfoUpgrade.h"
#include "game/upgrades/PopupUpgrade.h"

namespace {
using Spot = std::optional<TutorialTargets::Spot>;
constexpr Vec2 kWithClaim{0, -16};  // of a gift to its middle with the button below it

// ---- Each of these gives nothing where something on the way is missing ----

Spot On(const Object* object) {
  // Hidden counts the same as missing, so no highlight is put on something that the player cannot
  // see.
  if (!object || !object->IsShown()) return {};
  const Rect area = Screen::Bounds(*object);
  return {{.point = area.Center(), .size = area.Size()}};
}
// A null component has to become a null object here, before its object is asked for.
Spot On(const Component* component) { return On(component ? &component->object() : nullptr); }
template <class T>
Spot On(const Ref<T>& part) {
  return On(part.Get());
}
template <class T>
Ref<T> At(const std::vector<Ref<T>>& list, int index) {
  // The negative check comes first, as the cast to size_t would turn -1 into a huge index. With
  // three entries, 0 to 2 are valid and 3 gives null.
  return index >= 0 && index < int(list.size()) ? list[size_t(index)] : nullptr;
}
// Base is a type of its own because a member pointer names the class that declares the part:
// LevelScreen, for one, is passed with BoosterRow::LstBoost.
template <class Owner, class Base, class T>
Spot On(const Ref<Owner>& owner, Ref<T> Base::* part) {
  return owner ? On(owner.Get()->*part) : std::nullopt;
}
template <class Owner, class Base, class T>
Ref<T> At(const Ref<Owner>& owner, std::vector<Ref<T>> Base::* list, int index) {
  return owner ? At(owner.Get()->*list, index) : nullptr;
}
Spot Shifted(Spot spot, Vec2 by) {
  // Kept apart from `point`, which stays the true middle of the object. It replaces an earlier
  // shift and does not add to it.
  if (spot) spot->shift = by;
  return spot;
}
Spot Thing(Spot spot) {
  if (spot) spot->isThing = true;
  return spot;
}
// Needs no object, so it is found at all times and has no size.
Spot FromMiddle(Vec2 by) { return Spot({Screen::Size() / 2, by}); }

// ---- In a level ----

template <class T, class Kind>
T* Named(std::vector<Ref<T>> GameManage::* list, Kind T::* kind, PosTarget target) {
  // Bridges two enums by the spelling of their names: the name of the target is read as a Kind,
  // and the list is searched for that kind. A target whose name Kind lacks gives null. The whole
  // list is walked, so of several matches the last one wins. Renaming a value in either enum
  // breaks the match without an error from the compiler.
  T* last = nullptr;
  if (Kind wanted; GameManage::Instance && target != PosTarget::NONE && FromName(NameOf(target), wanted))
    for (const Ref<T>& each : GameManage::Instance.Get()->*list)
      if (each.Get()->*kind == wanted) last = each.Get();
  return last;
}

Ref<StatusObject> OrderAt(const BarClick* seat) {
  // A seat without a customer has no order, and so no patience to point at.
  return seat && seat->ObjCustomerCurrent ? seat->ObjCustomerCurrent->StatusObj : nullptr;
}

Spot Patience(int seat) {
  return On(OrderAt(At(GameManage::Instance, &GameManage::lstBar, seat).Get()), &StatusObject::TimeLest);
}

// The outer seats lie on either side of the middle, so the sum of their places lies between them.
Spot OuterPatience() {
  // Both have to show. On a screen 1000 wide, with the left at 200 and the right at 820, x becomes
  // 820 + 200 - 500 = 520. Height and size stay those of the right one.
  Spot left = Patience(0), right = Patience(3);
  if (!left || !right) return {};
  right->point.x += left->point.x - Screen::Size().x / 2;
  return right;
}

Spot InKitchen(PosTarget target) {
  // Stations are asked before plates, and plates before seats, so a name that two of them share
  // goes to the earlier one. For a seat it is the customer's order that is pointed at, and that is
  // not marked as a thing.
  if (ItemClickBase* station = TutorialTargets::Station(target))
    return Thing(On(&KitchenView::AreaOf(*station)));
  if (StorageBase* plate = TutorialTargets::Plate(target)) return Thing(On(&KitchenView::AreaOf(*plate)));
  return On(OrderAt(Named(&GameManage::lstBar, &BarClick::typeBar, target)).Get());
}

Spot LevelBooster(int slot) { return On(At(BoostGameplay::Instance, &BoostGameplay::LstItemBoost, slot)); }

// ---- On the map ----

Spot Node(int level) { return On(ObjectMap::Instance ? ObjectMap::Instance->GetLevelOnMap(level) : nullptr); }
Spot Gift(int booster) {
  // A marker that is missing or hidden falls back to the node of `LevelFindKey`; if that does not
  // show either, there is no spot.
  const Spot marker = On(ObjectMap::Instance ? ObjectMap::Instance->GetMarker(booster) : nullptr);
  return marker ? marker : Node(GameSetting::LevelFindKey);
}
Spot StartBooster(int slot) { return On(At(LevelScreen::instance, &BoosterRow::LstBoost, slot)); }

Spot RecommendedUpgrade() {
  const PopupUpgrade* popup = PopupUpgrade::Instance.Get();
  if (!popup) return {};
  // The popup's index counts within the open tab, so the list has to be chosen by the same tab. An
  // index past its end gives nothing.
  const auto page =
      popup->isTabCook ? &ManageItemUpgrade::LstItemTabCook : &ManageItemUpgrade::LstItemTabCarrot;
  return On(At(ManageItemUpgrade::Instance, page, popup->index).Get());
}
}  // namespace

ItemClickBase* TutorialTargets::Station(PosTarget target) {
  return Named(&GameManage::LstItemClick, &ItemClickBase::TypePos, target);
}

StorageBase* TutorialTargets::Plate(PosTarget target) {
  return Named(&GameManage::lstStorage, &StorageBase::_typeStorage, target);
}

PosTarget TutorialTargets::Of(const ItemClickBase& station) {
  // The way back from Station, again by name. NONE is set first, so that it is the answer when
  // FromName writes nothing.
  PosTarget target = PosTarget::NONE;
  FromName(NameOf(station.TypePos), target);
  return target;
}

bool TutorialTargets::IsInView(PosTarget target) {
  const auto spot = Find(target);
  // Only the middle counts, without the shift: an object that is half off the screen is in view as
  // long as its middle is.
  return spot && Rect{{}, Screen::Size()}.Has(spot->point);
}

std::optional<TutorialTargets::Spot> TutorialTargets::Find(PosTarget target) {
  using enum PosTarget;
  using S = GameSetting;
  const Ref<TopBar>& bar = TopBar::instance;
  const Ref<ButtonMap>& buttons = ButtonMap::Instance;
  const Ref<ShopController>& shop = ShopController::Instance;
  // clang-format off
  switch (target) {
    // Index 5 is the sixth item; with fewer items there is no spot.
    case COCNUOC:            return Shifted(On(At(ManageRestarant::Instance, &ManageRestarant::LstItem, 5)), {10, 110});
    case PanRes1:            return FromMiddle({-50, -13});
    case timeWait:           return Patience(1);
    case cusPatience:        return OuterPatience();
    case modeTopBar:         return On(bar, &TopBar::objLevelType);
    case typeTopBar:         return On(bar, &TopBar::iconCoins);
    case coditionTopbar:     return On(bar, &TopBar::iconFinish);
    case ComboTopbar:        return On(bar, &TopBar::objCombo);
    case TxtCoinTopBar:      return Shifted(On(bar, &TopBar::txtCoins), {-24, 0});  // with its icon
    case comboMax:           return On(bar, &TopBar::posCombo);
    // A place in the world and not an object, so it goes through the camera. It has no size and is
    // not checked for being shown.
    case coinTips:           return Spot{Camera::Main().ScreenPoint(GameController::positionTips)};
    case Boost4:             return LevelBooster(0);
    case btnPatience:        return LevelBooster(1);
    // Two names for the same slot.
    case cupCakeGamePlay:
    case BoostFastCooking:   return LevelBooster(2);
    // The mode of the level tells which offer can be open: 1 asks NeedBuyTimes, 0 asks NeedBuyCus,
    // and other modes have no spot.
    case ButtonNeedMore:     return S::Mode_Level == 1   ? On(NeedBuyTimes::intance, &ContinueOffer::btnOK)
                                    : S::Mode_Level == 0 ? On(NeedBuyCus::intance, &ContinueOffer::btnOK)
                                                         : std::nullopt;
    case ButtonNSC:          return On(UIChanceHandle::Instance, &ContinueOffer::btnOK);
    case combogameWin:       return On(At(Ref<GameWin>(Object::FindAny<GameWin>()), &GameWin::txtCombo_Tips, 0));

    case Level2:             return Node(2);
    // Gift takes the number of a booster, not of a level: Level4 asks for the marker of booster 0.
    case Level4:             return Gift(0);
    case LevelCupcake:       return Gift(10);
    case LevelX2:            return Gift(3);
    case LevelPatience:      return Gift(5);
    case LevelFastCooking:   return Gift(6);
    case LevelNofire:        return Gift(1);
    case LevelBootDouble:    return Gift(2);
    case LevelBoost26:       return Gift(26);
    case LevelBoost4:        return Gift(4);
    case LevelBoost11:       return Gift(11);
    case LevelBoost12:       return Gift(12);
    // Gives a spot only while keys are lacking.
    case LevelReplay:        return KeyGates::LacksKeys() ? Node(KeyGates::LevelForKey()) : std::nullopt;
    case TextHeart:          return On(TopBarMap::Instance, &TopBarMap::txtsHeart);
    case TextTimeHeart:      return Shifted(On(TopBarMap::Instance, &TopBarMap::txtsTimeHeart), {-30, 0});
    case imgCoinTopbar:      return Shifted(On(TopBarMap::Instance, &TopBarMap::imgCoins), {50, 0});
    case ButtonShop:         return On(buttons, &ButtonMap::btnShop);
    case ButtonDecorate:     return On(buttons, &ButtonMap::btnResort);
    case ButtonSocial:       return On(buttons, &ButtonMap::btnSocial);
    case btnMissionDecorate: return On(buttons, &ButtonMap::btnMission);
    case btnBackMapDecorate: return On(buttons, &ButtonMap::btnBackMap);
    case btnExchangeCoin:    return On(buttons, &ButtonMap::btnExChange);

    case ButtonPlay:         return On(LevelScreen::instance, &LevelScreen::btnPlay);
    case ButtonUpgradeLS:    return On(LevelScreen::instance, &LevelScreen::btnUpgrade);
    // These numbers are slots of the row, unlike those passed to Gift: Boost26 sits in slot 4,
    // while its gift on the map is number 26. A change in the order of the row has to be made here
    // too.
    case BoostNofire:        return StartBooster(0);
    case BoostDouble:        return StartBooster(1);
    case BoostX2:            return StartBooster(2);
    case Boost11:            return StartBooster(3);
    case Boost26:            return StartBooster(4);
    case ButtonBoot:         return On(shop, &ShopController::btnBoost);
    case ButtonTapGem:       return On(shop, &ShopController::btnBundles);
    // Two steps, each of which may fail: the tenth entry of the shop, then its button.
    case ButtonBuyBoot:      return On(At(shop, &ShopController::itemShopBoost, 9), &ItemShopBoost::btnBuy);
    case btnDaily:           return On(shop, &ShopController::btnDailyGift);
    case weeklyGift:         return On(shop, &ShopController::WeeklyGift);
    case dailyGift:          return On(shop, &ShopController::DailyGift);
    case ItemUpgrade:        return RecommendedUpgrade();
    case ClickUpgrade:       return On(InfoUpgrade::Instance, &InfoUpgrade::btnUpgrade);
    case tabCarrot:          return On(PopupUpgrade::Instance, &PopupUpgrade::tabCarrot);
    case ButtonCloseUpgrade: return On(PopupUpgrade::Instance, &PopupUpgrade::btnClose);
    case btnDoItMission:     return On(At(MissionController::Instance, &MissionController::lstItemmissionClone, 0), &itemmission::btnDoit);
    case btnChoose:          return On(SelectOptionController::Instance, &SelectOptionController::btnChoose);
    case FirstMission:       return Thing(On(At(DecorateController::Instance, &DecorateController::lstClone, 0)));
    case GiftDaily1:         return On(At(DailyTaskController::intance, &DailyTaskController::ButtonClaimGift, 0));
    case freeSSP:            return Shifted(On(SeasonPassControl::CurrentRow(), &SeasonPassItem::btnItemFree), kWithClaim);
    case lockSSP:            return Shifted(On(SeasonPassControl::CurrentRow(), &SeasonPassItem::btnItemBuy), kWithClaim);
    case QuestionSSP:        return On(SeasonPassControl::Instance, &SeasonPassControl::btnQuestsionB1);
    case BtnJoinTeam:        return On(At(UISocialHandle::instance, &UISocialHandle::btnMenu, 2));
    case BtnRankSocial:      return On(At(UISocialHandle::instance, &UISocialHandle::btnMenu, 4));
    case btnTopPlayers:      return On(RatingController::instance, &RatingController::btnTopPlayers);
    case btnAskHeartSocial:  return On(ChatController::instance, &ChatController::btnAskHeart);
    // A new target in the kitchen needs no case as long as its name equals that of its station,
    // plate or seat.
    default:                 return InKitchen(target);
  }
  // clang-format on
}
