// How a customer finds its seat, and the way out.
#include <array>

#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/kitchen/KitchenEffects.h"
#include "game/kitchen/Map.h"
#include "game/level/BarClick.h"
#include "game/level/CustomerObject.h"
#include "game/level/GameManage.h"
#include "game/level/StatusObject.h"
#include "game/tutorial/AutoTutorial.h"

COMPONENT(BarClick, Component);

namespace {
constexpr float kCounter = -130;  // its height
constexpr float kWalkSpeed = 1.8f;
constexpr int kShop = 200;  // nodes below this one lie inside the restaurant

// Seats stand 270 apart from the left: seat 0 at x = -530, seat 1 at -260, seat 2 at 10 and seat 3
// at 280.
Vec2 SeatPos(int index) { return {-530 + 270.f * float(index), kCounter}; }
bool IsRight(int seat) { return seat >= 2; }  // comes from there and leaves there

// A place out of view, also on a wide screen.
Vec2 Outside(Vec2 place) {
  // The larger of the two distances wins, so a place is pushed outwards but not pulled in. With a
  // canvas 2400 wide the edge is at least 1320: x = -1000 becomes -1320, while x = -1500 stays.
  // `copysign` keeps the side.
  const float edge = std::max(std::abs(place.x), Camera::CanvasSize().x / 2 + 120);
  return {std::copysign(edge, place.x), place.y};
}

Vec2 NodePos(int node) { return Map::Instance()->LstNodePostion.at(size_t(node)); }

// The donut shop's way in runs a row higher than the others, where its awning would hide the faces. So who is
// still small there is drawn lower, by up to that row.
void Resize(CustomerObject& customer, float size) {
  customer.object().scale = {size, size};
  const float drop = GameSetting::IDRestaurant == 1 ? 2 * (1 - size) * Common::sizeHeight : 0;
  // The drop is divided by the size because the customer's own scale shrinks this offset again. At
  // size 0.5 the drop is one `sizeHeight`, stored as two; at size 1 it is 0. A size of 0 must not
  // come here.
  customer.ObjSkeleton->object().pos.y = -drop / size;
}

// Each restaurant's list is indexed by side: 0 for the left way in, 1 for the right one.
const Common::Paths& WaysIn() {
  switch (GameSetting::IDRestaurant) {
    case 1:
      return Common::Donut_LstPositionStart_Res1;
    case 6:
      return Common::Donut_LstPositionStart_Res6;
    default:
      return Common::Donut_LstPositionStart;
  }
}

// Indexed by seat, unlike the ways in, so each list needs a path for every seat that can be taken.
const Common::Paths& WaysToSeats() {
  switch (GameSetting::IDRestaurant) {
    case 1:
      return Common::Donut_LstTypeCus0TakeABar_Res1;
    case 6:
      return Common::Donut_LstTypeCus0TakeABar_Res6;
    default:
      return Common::Donut_LstTypeCus0TakeABar;
  }
}
}  // namespace

void CustomerObject::Begin(int indexCus, int idCus) {
  StatusPopup->SetActive(false);
  IndexCustomer = indexCus;
  ID_Cus = idCus;
  indexPos = -1;
  LoadInfoOrder();
  StatusObj->ResetBubble();
}

// The seat has to be taken first: `InitPostion` picks the side from it and `MoveCustomer` the path
// to it.
void CustomerObject::InitDataCustomerObject(int indexCus, int idCus, bool isFollow) {
  Begin(indexCus, idCus);
  isfollow = isFollow;
  StartPostionRes();
  InitPostion();
  if (_barClick) MoveCustomer();  // else it waits outside
}

// The seats in the middle fill first.
void CustomerObject::StartPostionRes() {
  // The first unlocked seat in this order wins: with 1 and 2 taken, the customer gets 0. When all
  // are locked nothing is assigned, and `_barClick` stays as it was.
  for (int seat : {1, 2, 0, 3})
    if (!GameManage::Instance->lstBar[size_t(seat)]->IsLock) return TakeSeat(seat);
}

// Chooses the place, size, layer and first target for the way of walking. Outdoors there are two
// parts, START up to the door and then GOTOBAR; otherwise the customer begins at once with
// GOTOBAR. Without a seat it is put on the left.
void CustomerObject::InitPostion() {
  const bool right = _barClick && IsRight(IndexLine);
  if (_currentModeMove == ModeMove::MOVE_OUTDOOR) {
    Resize(*this, GameSetting::IDRestaurant == 4 ? 0.45f : 0.5f);
    const int first = GameSetting::IDRestaurant == 1 ? 227 : 199;
    // The right start node lies 21 after the left one: 248 against 227 in restaurant 1, 220
    // against 199 elsewhere.
    object().pos = NodePos(right ? first + 21 : first) - Vec2{Common::sizeWidth, 0};
    MoveTarget = Target::START;
    SetLayerMeshRender(SortingLayer::Default, -1);
  } else {
    object().pos = Outside({(right ? 880 : -880) - Common::sizeWidth, kCounter});
    MoveTarget = Target::GOTOBAR;
    SetLayerMeshRender(SortingLayer::Player4, 0);
  }
}

// Outdoors this runs twice: once for the way in, and again from `CheckTargetAction` when the
// target has become GOTOBAR. The other mode needs one straight walk, which `OnFrame` carries out.
void CustomerObject::MoveCustomer() {
  IsMoving = true;
  if (_currentModeMove != ModeMove::MOVE_OUTDOOR) return WalkTo(SeatPos(IndexLine));
  GenerateListPosition();
  ActionMove();
}

// Puts the customer on its seat without any walk. It needs full size set here, because the growing
// in `ScaleCus` belongs to the way in. The seat must be a valid index, and its lock is not looked
// at first.
void CustomerObject::InitDataCusTus2(int, int indexCus, int idCus, int currentIndexTouch) {
  Begin(indexCus, idCus);
  MoveTarget = Target::GOTOBAR;
  Resize(*this, 1);
  TakeSeat(currentIndexTouch);
  SetCusBar();
}

void CustomerObject::TakeSeat(int index) {
  IndexLine = index;
  _barClick = GameManage::Instance->lstBar.at(size_t(index));
  // Locked from the moment the customer sets out, so that nobody else picks this seat while it is
  // walking. `ObjCustomerCurrent` follows on arrival, in `SetCusBar`.
  _barClick->IsLock = true;
}

// Does nothing without a seat, so a second call does no harm. `IndexLine` keeps its value:
// `DoneLest` still needs it afterwards to choose the side for leaving.
void CustomerObject::FreeSeat() {
  if (!_barClick) return;
  _barClick->IsLock = false;
  _barClick->ObjCustomerCurrent = nullptr;
  _barClick = nullptr;
}

void CustomerObject::Face(bool left) { ObjBG->turn.y = left ? 180 : 0; }

void CustomerObject::SetLayerMeshRender(SortingLayer layer, int order) {
  if (!ObjMeshRenderer) return;
  ObjMeshRenderer->layer = layer;
  ObjMeshRenderer->order = order;
}

// ---- Straight on ----

void CustomerObject::WalkTo(Vec2 place) {
  walkPos = place;
  isCusMove = true;
  Face(place.x < object().pos.x);
  AnimationPlay("walk", true, kWalkSpeed);
}

void CustomerObject::OnFrame() {
  if (!isCusMove || GameSetting::isOnPause) return;
  const Vec2 way = walkPos - object().pos;
  const float step = Common::SpeedCusOut * Clock::Delta();
  // Further away than one step: go that share of the way, for instance a twentieth when 100 are
  // left and the step is 5. Otherwise the customer lands exactly on the goal, which prevents
  // overshooting and a division by a zero length.
  if (way.Length() > step) {
    object().pos += way * (step / way.Length());
    return;
  }
  object().pos = walkPos;
  // Cleared before the arrival is handled, since that may start the next movement.
  isCusMove = false;
  CheckTargetAction();
}

// ---- From node to node ----

void CustomerObject::GenerateListPosition() {
  LstPositionMove =
      MoveTarget == Target::START ? WaysIn()[IsRight(IndexLine)] : WaysToSeats()[size_t(IndexLine)];
  // One before the first node, because `ActionMove` counts up before it reads.
  indexPos = -1;
}

// Takes one node per call, and the end of each leg calls it again. With three nodes `indexPos`
// goes 0, 1, 2, and the fourth call reports the arrival. An empty path has `last` = -1 and so
// arrives at once.
void CustomerObject::ActionMove() {
  const int last = int(LstPositionMove.size()) - 1;
  if (indexPos == last) {
    indexPos = -1;
    return CheckTargetAction();
  }
  const int node = LstPositionMove[size_t(++indexPos)];
  if (MoveTarget == Target::START) {
    const bool donuts = GameSetting::IDRestaurant == 1;
    if (donuts && DoorEffect::Intance) DoorEffect::Intance->InitDoor(node);
    // It grows as it comes through the door.
    if (indexPos == last)
      Run(ScaleCus(Common::TimeWalkCus * (donuts ? 6 : 3), donuts ? Ease::OutQuad : Ease::Linear));
  }
  const float way = NodePos(node).x - object().pos.x;
  // Steps that go almost straight up or down keep the direction, so the customer does not flip
  // over a tiny sideways shift.
  if (std::abs(way) > 1) Face(way < 0);
  // Not restarted at each node, or the walk would jump back to its first frame every quarter of a
  // second.
  if (ObjSkeleton->Current() != "walk") AnimationPlay("walk", true, kWalkSpeed);
  if (node < kShop) SetLayerMeshRender(SortingLayer::Player1, 0);
  StartActionMoveCustomer();
}

void CustomerObject::StartActionMoveCustomer() {
  // A leg that falls due during a pause is not started. `indexPos` already names its node, so
  // another call of this method takes up the path there.
  if (!IsMoving || indexPos < 0 || GameSetting::isOnPause) return;
  // One leg at a time: a second tween would pull the same object elsewhere and call `ActionMove`
  // twice.
  step_.Kill();
  step_ = Tween::Move(object(), NodePos(LstPositionMove[size_t(indexPos)]), 0.25f)
              .SetEase(Ease::Linear)
              .OnEnd([this] { ActionMove(); });
}

// Grows from the present size to 1. It runs beside the walk and may last into the path to the
// seat. Paused frames add no time, and the share is capped at 1, so a last frame that runs over
// still ends at full size.
Sequence CustomerObject::ScaleCus(float seconds, Ease ease) {
  co_await Seconds(0.3);
  const float from = object().scale.x;
  for (float time = 0; time < seconds;) {
    co_await NextFrame();
    if (GameSetting::isOnPause) continue;
    time += Clock::Delta();
    Resize(*this, Mix(from, 1, Eased(ease, std::min(time / seconds, 1.f))));
  }
}

// ---- Arrival ----

void CustomerObject::CheckTargetAction() {
  switch (MoveTarget) {
    case Target::START:
      // Changed before `MoveCustomer`, as `GenerateListPosition` reads it to choose the path.
      MoveTarget = Target::GOTOBAR;
      return MoveCustomer();
    case Target::GOTOBAR:
      return SetCusBar();
    case Target::DONTSERVE:
      return MoveDoneServe();
    default:
      return;
  }
}

// The arrival. It needs a taken seat, and from here on the seat knows its customer, which is what
// the helping hand in `GameManage` looks for.
void CustomerObject::SetCusBar() {
  IsMoving = false;
  object().pos = SeatPos(IndexLine);
  Face(false);
  SetLayerMeshRender(SortingLayer::Player4, 2);
  _barClick->ObjCustomerCurrent = this;
  isOrder = true;
  if (_audio) _audio->Stop();
  SetAnimationCus();
  SetLayerBubble();
  LoaddingProduct();
  GameManage::Instance->ShowClose();
}

void CustomerObject::SetLayerBubble() {
  const int restaurant = GameSetting::IDRestaurant;
  StatusObj->ObjCanvas->layer = SortingLayer::TableTop;
  StatusObj->ObjCanvas->order = restaurant == 3                     ? 3
                                : restaurant == 4                   ? 4
                                : restaurant == 1 && IndexLine == 3 ? 5
                                                                    : 1;
}

void CustomerObject::LoaddingProduct() {
  StatusObj->object().pos = {110, GameSetting::IDRestaurant == 3 ? 290.f : 285.f};
  StatusPopup->SetActive(true);
  StatusObj->ShowOrder(LstIDFoodTemp);
  // The order is filled in as usual, but the bubble begins at scale 0.
  if (isfollow) StatusObj->object().scale = {};
}

void CustomerObject::ExitTimeLest(bool) {
  DoneLest();
  isOrder = false;
  if (AutoTutorial::Instance) AutoTutorial::Instance->destroyHandWhenCusMove();
}

void CustomerObject::DoneLest() {
  // Leaving happens once: the first call sets `isLeave`, later ones return here. After a win the
  // flag is not even set, as the left side already decides.
  if (GameSetting::isGamewin || std::exchange(isLeave, true)) return;
  GameManage::Instance->SetCusnumTopbar();
  // Makes room in the count of four that `CheckInitCus` keeps, although this customer is still
  // walking out.
  --GameManage::Instance->CountCusInit;
  FreeSeat();
  IsMoving = false;
  // Otherwise a leg still running would drag the customer back to its path and go on to the next
  // node.
  step_.Kill();
  StopIdleCorotine();
  MoveTarget = Target::DONTSERVE;
  StatusPopup->SetActive(false);
  SetLayerMeshRender(SortingLayer::Player1, 2);
  WalkTo(Outside(IsRight(IndexLine) ? Common::posEndRight : Common::posEndLeft));
  // After `WalkTo`, whose plain walk this replaces. A served customer leaves happy even if it was
  // angry too.
  if (isServe || isAngry) AnimationPlay(isServe ? "walk_happy" : "walk_angry", true, kWalkSpeed);
}

// Out of sight now. Being inactive makes it free again for the search in `CreateCustomer`.
void CustomerObject::MoveDoneServe() {
  std::erase(GameSetting::LstCustomerCreate, Ref(*this));
  object().SetActive(false);
}
