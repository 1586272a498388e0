/*
 * Shows two separate hands: a hint for an idle player, and one that other code requests through
 * events after a tap that did nothing. OnFrame drives the hint. It counts down while a customer is
 * seated, looks for the least patient one, takes the first dish of that order, asks HintFor for
 * the next move and puts the hand on its target. A new touch starts the wait again. showAT and
 * showError each hold the countdown, and whatever covers or pauses the level takes both hands
 * away.
 */
#include "game/tutorial/AutoTutorial.h"

#include "engine/controls/Taps.h"
#include "engine/time/Clock.h"
#include "game/kitchen/KitchenView.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/BarClick.h"
#include "game/level/GameManage.h"
#include "game/level/StatusObject.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/levelflow/GameLost.h"
#include "game/levelflow/UIBoostInfo.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/tutorial/Hint.h"
#include "game/tutorial/TutorialManage.h"

COMPONENT(AutoTutorial, Component);

namespace {
constexpr float kIdle = 5;  // seconds

bool IsHere(const std::vector<int>& restaurants) {
  return std::ranges::count(restaurants, GameSetting::IDRestaurant) > 0;
}

bool IsLevelCovered() {
  return GameSetting::isGamewin || GameSetting::isGameLose || NeedBuyCus::intance || NeedBuyTimes::intance ||
         UIChanceHandle::Instance || UIBoostInfo::Instance || GameLost::Instance;
}

float PatienceOf(const CustomerObject& customer) { return customer.StatusObj->TimeLest->timeTemp; }

// The station itself where it has no such cup.
Object& CupOf(const ItemClickBase& station, int cup) {
  // -1 becomes the largest size_t here, fails both size checks and so ends at the station itself.
  const size_t at = size_t(cup);
  if (at < station.Lstclock.size() && station.Lstclock[at]->ObjProduct)
    return station.Lstclock[at]->ObjProduct->object();
  if (station._clock && at < station._clock->FriedFood.size()) return *station._clock->FriedFood[at];
  return KitchenView::AreaOf(station);
}
}  // namespace

void AutoTutorial::OnCreated() {
  Instance = this;
  // OnDestroyed removes the same two listeners; otherwise the dispatcher would still call a
  // component that is gone.
  EventDispatcher::instance.AddListener(EventName::SetHandError, {this, &AutoTutorial::SetHandError});
  EventDispatcher::instance.AddListener(EventName::DestroyHandError, {this, &AutoTutorial::Destroy});
}

void AutoTutorial::OnDestroyed() {
  EventDispatcher::instance.RemoveListener(EventName::SetHandError, {this, &AutoTutorial::SetHandError});
  EventDispatcher::instance.RemoveListener(EventName::DestroyHandError, {this, &AutoTutorial::Destroy});
}

void AutoTutorial::OnFrame() {
  // Updated before any return. Otherwise a finger held down through a pause would look like a new
  // touch afterwards.
  const bool wasDown = std::exchange(down_, Taps::FingerCount() > 0);
  if (IsLevelCovered()) return DropHands();
  // Where only the second hand is wanted the component stays for its events but does nothing in a
  // frame.
  if (!IsHere(hinted)) return IsHere(helped) ? void() : Remove();
  if (TutorialManage::IsRunning() || !GameSetting::isStartGame || GameSetting::isOnPause) return DropHands();
  // Only the moment of touching counts, so a finger that rests on the screen does not restart the
  // wait in each frame.
  if (down_ && !wasDown) {
    minCus = nullptr;
    return Restart(kIdle);
  }
  // The move is worked out anew in each frame while the hand is up; setHand leaves it alone if the
  // target is still the same.
  if (hand) return showAutoTutorial();  // food gets ready, and burns
  const auto isTaken = [](const Ref<BarClick>& seat) { return bool(seat->ObjCustomerCurrent); };
  if (showError || showAT || !GameManage::Instance ||
      std::ranges::none_of(GameManage::Instance->lstBar, isTaken))
    return;
  timeShowAT -= Clock::Delta();
  findMinCus();
}

Object& AutoTutorial::PutHand(Object& on) const {
  Object& copy = autoTutorial->Copy(&on);
  copy.SetLocalPos(on.Bounds().Center());
  // A determinant measures area, so its root gives the length. On an object drawn at half size the
  // ratio is 0.25, the root 0.5 and the copy's scale 2, which cancels the shrinking. A ratio of 0
  // would divide by zero and keeps the template's scale.
  const float shrunk = on.ToWorld().Determinant() / GameManage::Instance->object().ToWorld().Determinant();
  if (shrunk != 0) copy.scale = Vec2{1, 1} / std::sqrt(std::abs(shrunk));  // as large on a glass as on a pan
  copy.SetActive(true);
  return copy;
}

void AutoTutorial::DropHands() {
  destroyHand();
  if (showError) EventDispatcher::instance.Dispatch(EventName::DestroyHandError, id);
}

// ---- The hint ----

void AutoTutorial::destroyHand() {
  showAT = false;
  if (hand) hand->Destroy();
}

void AutoTutorial::destroyHandWhenCusMove() {
  minCus = nullptr;
  destroyHand();
}

void AutoTutorial::Restart(float seconds) {
  destroyHand();
  idFood = 0;
  timeShowAT = seconds;
}

// The hint comes when the same customer is the least patient in two frames.
void AutoTutorial::findMinCus() {
  Ref<CustomerObject> least;
  for (const Ref<CustomerObject>& one : UIGameplayManager::Instance->lstCustomer)
    if (one->object().IsShown() && one->_barClick && one->_barClick->IsLock && one->isOrder &&
        PatienceOf(*one) > 0 && (!least || PatienceOf(*one) < PatienceOf(*least)))
      least = one;
  // The exchange stands before the test of the time, so minCus is kept up to date during the
  // countdown as well. Of two equally patient customers the earlier in the list wins. Seats,
  // orders and remaining patience are checked above, so somebody still walking in is not chosen.
  if (least && std::exchange(minCus, least) == least && timeShowAT <= 0) showAutoTutorial();
}

void AutoTutorial::showAutoTutorial() {
  // The customer may have gone or been served since the hint appeared.
  if (!minCus || minCus->ProductID.empty()) return destroyHand();
  idFood = minCus->ProductID.front();
  showFirstStep();
}

void AutoTutorial::showFirstStep() {
  // Looked at afresh for each call, because the state of the kitchen decides the move. A cup
  // number is passed on only for ServePlace; other moves point at the whole target.
  KitchenView view;
  const Worktop& top = view.Look();
  // The donut shop bakes ahead, also while its plates are full.
  if (const std::optional<Move> move = HintFor(top, idFood, GameSetting::IDRestaurant != 1))
    return setHand(view.TargetOf(*move), move->what == Move::ServePlace ? move->at : -1);
  // This has to come first, as it sets showAT to false, which the next statement may turn to true.
  destroyHand();
  // For a drink that is still being made there is no hint before the next tap; for a dish it asks again.
  showAT = std::ranges::any_of(top.cookers, [this](const Worktop::Cooker& cooker) {
    return cooker.kind == Worktop::Kind::Drinks &&
           std::ranges::count(cooker.places, idFood, &Worktop::Place::dish);
  });
}

void AutoTutorial::setHand(Component& target, int idJuice) {
  auto* station = dynamic_cast<ItemClickBase*>(&target);
  Object& on = station ? CupOf(*station, idJuice) : KitchenView::AreaOf(target);
  // Without this the hand would be destroyed and copied again in every frame.
  if (hand && hand->Parent() == &on) return;
  destroyHand();
  showAT = true;
  hand = PutHand(on);
  // A plate is no station, so itemclick then keeps the one before.
  if (station) itemclick = station;
}

// ---- The hand after a tap that did nothing ----

void AutoTutorial::SetHandError(const Payload& error) {
  const auto [index, isStorage, idJuice] = error.As<HandError>();
  // Sent while `id` is still that of the old hand, which Destroy removes before the new one
  // replaces its reference.
  EventDispatcher::instance.Dispatch(EventName::DestroyHandError, id);
  SetHandEvent(index, isStorage, idJuice);
  id = index;
}

// An index beyond the plates is that of a station with cups.
void AutoTutorial::SetHandEvent(int index, bool isStorage, int idJuice) {
  const StorageBase* plate = isStorage ? Kitchen::Plate(index) : nullptr;
  const ItemClickBase* station = Kitchen::Station(index);
  if (!plate && !station) return;
  showError = true;
  // The cup counts for a storage index or for station 0. With index 3, no storage and idJuice 2,
  // the hand goes on the whole station.
  handError =
      PutHand(plate ? KitchenView::AreaOf(*plate) : CupOf(*station, isStorage || index == 0 ? idJuice : -1));
}

void AutoTutorial::Destroy() {
  // Clearing showError also lets the countdown of the hint go on.
  if (handError) handError->Destroy();
  showError = false;
}
