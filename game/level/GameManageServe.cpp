// How a dish finds its customer.
#include <algorithm>

#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/BarClick.h"
#include "game/level/CustomerObject.h"
#include "game/level/GameManage.h"
#include "game/level/HeartTimeLest.h"
#include "game/level/ManageRestarant.h"
#include "game/level/StatusObject.h"
#include "game/level/TopBar.h"

namespace {
// ProductID holds what is still to be served; a dish ordered twice stands in it twice.
bool Wants(const CustomerObject& customer, int dish) {
  return std::ranges::count(customer.ProductID, dish) > 0;
}

// Who gets a part of the order waits longer for the rest.
void CalcProduct(CustomerObject& customer, int dish) {
  // Checked before the dish is removed: of two dishes the first one served brings the extra time,
  // the last one none.
  if (customer.ProductID.size() > 1) customer.StatusObj->TimeLest->AddTimes(GameSetting::calExtraTime);
  // Only one entry goes, so a second dish of the same kind stays open. The dish must be in the
  // list, which ServeCustomer has checked with Wants.
  customer.ProductID.erase(std::ranges::find(customer.ProductID, dish));
}
}  // namespace

// Picks the customer with the least time left: with 12 and 7 seconds it is the one with 7. On a
// tie the earlier seat in lstBar wins; null means that nobody wants the dish.
CustomerObject* GameManage::FindCustomer(int IDFood) const {
  CustomerObject* first = nullptr;
  for (const Ref<BarClick>& seat : lstBar) {
    CustomerObject* customer = seat->ObjCustomerCurrent.Get();
    if (customer && Wants(*customer, IDFood) &&
        (!first || customer->StatusObj->TimeLest->timeTemp < first->StatusObj->TimeLest->timeTemp))
      first = customer;
  }
  return first;
}

void GameManage::ServeCustomer(int IDFood, Vec2 _posItem, std::function<void()> callback,
                               StorageBase* _itemStorage, bool isCreateFoodEffect, bool isCombo,
                               bool isAutoServe, CustomerObject* CusWhenNoAuto) {
  // Stays false if nobody takes the dish, and turns true only at the very end. In that case the
  // storage is not told and the callback is not called either.
  isServer = false;
  CustomerObject* customer = isAutoServe ? FindCustomer(IDFood) : CusWhenNoAuto;
  if (!customer || !Wants(*customer, IDFood)) return;
  ++GameSetting::Current_Dishes;

  // The first picture of the dish in the bubble that no other one is on its way to.
  const std::vector<int>& slots = customer->LstIDFoodTemp;
  // LstIDFoodTemp is not shortened here, so lstOrder has to tell which pictures are taken. With
  // pictures 3, 5, 3 and slot 0 taken, a further dish 3 goes to slot 2.
  int slot = 0;
  while (slot < int(slots.size()) && (slots[slot] != IDFood || std::ranges::count(customer->lstOrder, slot)))
    ++slot;
  Vec2 place;
  // If no picture is free, the dish still counts and is paid; only its flight is left out.
  if (slot < int(slots.size())) {
    place = customer->StatusObj->LstImgProduct[slot]->object().WorldPos();
    customer->lstOrder.push_back(slot);
    if (isCreateFoodEffect && ManageRestarant::Instance)
      ManageRestarant::Instance->OnCreateFoodEffect(
          GameSetting::IDRestaurant == 1 ? IDFood - 1 : IDFood,
          _itemStorage ? _itemStorage->object().WorldPos() : _posItem, place);
  }

  const int price = Common::GetPrice(GameSetting::IDRestaurant, IDFood);
  customer->PriceFood = price;
  customer->coinTipDW += Common::GetCoinTips(IDFood);
  CalcProduct(*customer, IDFood);
  const bool last = customer->ProductID.empty();
  if (last) customer->DoneSever = true;  // patience stops
  // The mood is read after CalcProduct, whose extra time may just have improved it.
  customer->SaveCoinServe(customer->isSad, customer->isAngry);
  Common::CheckAddScoreAchivement(IDFood);
  // Whether this was the last dish is passed along as it is now, since the sequence may go on a
  // frame later.
  Run(DelayFoodEffect(customer, IDFood, price, last, isAutoServe));

  if (isAutoServe && isCombo && TopBar::instance)
    TopBar::instance->UpdateClockCombo(customer->object(), place);
  if (_itemStorage) _itemStorage->ServerDone();
  if (isAutoServe && callback) callback();
  isServer = true;
}

Sequence GameManage::DelayFoodEffect(Ref<CustomerObject> customer, int IDFood, int price, bool last,
                                     bool wait) {
  if (wait) co_await NextFrame();
  // The customer may have gone during the frame of waiting.
  if (!customer) co_return;
  const bool likes = TopBar::instance && TopBar::instance->levelType == LEVEL_TYPE::LIKE;
  // In a level of type LIKE the dish brings no money; after the last dish the customer's like is
  // counted, 1 or 0 from MaxLike.
  customer->ServeProductDone(IDFood, likes ? 0 : price, !likes);
  if (!last) co_return;
  HeartTimeLest& patience = *customer->StatusObj->TimeLest;
  if (likes) customer->ShowNumLikeTopbar(patience.MaxLike);
  if (patience.imgLike) patience.imgLike->object().SetActive(false);
  customer->CusHappyDone();
}
