/*
 * Fills drinks with the timer of ClockBase, but by the kitchen's drink rule and ending at the full
 * drink. For a dispenser (Type1) control goes in a circle: PlayAnimRot picks the first empty cup
 * and moves the arm, EnableAnimRot activates this object and so starts the count, and Cooking
 * marks the cup full and moves on through DisableAnimRot. The circle rests when no cup is empty,
 * and EmptyCup sets it going again. While idCup names a cup, no second round can begin.
 */
#include "game/kitchen/ClockJuice.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/kitchen/Kitchen.h"
#include "game/tutorial/TutorialManage.h"

COMPONENT(ClockJuice, ClockBase);

namespace {
const DrinkRule& Current() { return Kitchen::Current().drink; }

constexpr float kArmSeconds = 0.1f;

void Pose(Skeleton* picture, const LevelName& name) {
  if (picture) picture->Play(name.Get());
}
}  // namespace

void ClockJuice::SetData() {
  TimeCook = GameSetting::isUsingFaskcook ? GameSetting::valueBoost_6 : Current().cook.Get();
  if (ManageSound* sound = ManageSound::Of(CookSound::Juice)) sound->CheckPlaySound();
  if (_clockEffect) _clockEffect->OnPlayEffect1();
  if (ImgProduct) ImgProduct->object().SetActive(true);
  ShowPicture(Current().emptyPicture);
  // A dispenser needs its idCup chosen before it is activated, or no cup shows the filling.
  Fill(TypeJuice == TypeJuice::Type1 ? Cup(idCup) : ObjProduct.Get());
}

// The donut shop keeps no tutorial waiting, also with a cup that was begun before it.
void ClockJuice::OnFrame() {
  constexpr float hurried = 0.1f;
  // Lowering TimeCook makes this condition false, so the animation is restarted only once for a
  // drink.
  if (GameSetting::IDRestaurant == 1 && TutorialManage::IsRunning() && TimeCook > hurried) {
    TimeCook = hurried;
    Fill(ObjProduct.Get());
  }
  ClockBase::OnFrame();
}

void ClockJuice::Fill(Skeleton* picture) {
  if (!picture) return;
  const std::string name = Current().fills.Get();
  const float length = picture->Length(name);
  // An animation of 2 seconds for a drink of 5 plays at 2 / 5 = 0.4.
  picture->Play(name, false, TimeCook > 0 && length > 0 ? length / TimeCook : 1);
}

void ClockJuice::Cooking() {
  isComplete = true;
  if (_clockEffect) _clockEffect->OnPlayEffect2();
  if (TypeJuice == TypeJuice::Type1) {
    LstCoffee.at(idCup) = 1;
    Pose(Cup(idCup), Current().full);
  } else {
    Pose(ObjProduct.Get(), Current().full);
    ShowPicture(Current().fullPicture);
  }
  if (ManageSound* sound = ManageSound::Of(CookSound::Juice)) sound->CheckStopSound();
  // Once this is off, ClockBase::OnFrame returns before the burning.
  object().SetActive(false);
  // The search for the next cup needs this one marked full, or it would pick it again.
  if (TypeJuice == TypeJuice::Type1) DisableAnimRot();
}

void ClockJuice::GetFood() {
  ClockBase::GetFood();
  Pose(ObjProduct.Get(), Current().empty);
  ShowPicture(Current().emptyPicture);
}

void ClockJuice::ShowPicture(const LevelName& sprite) {
  if (ImgProduct && *sprite.text) ImgProduct->SetSprite(sprite.Get());
}

Skeleton* ClockJuice::Cup(int cup) const {
  return cup >= 0 && cup < int(FriedFood.size()) ? FriedFood[cup]->GetBelow<Skeleton>() : nullptr;
}

void ClockJuice::EmptyCup(int cup) {
  LstCoffee.at(cup) = 0;
  isComplete = false;
  Pose(Cup(cup), Current().empty);
  // Does nothing while another cup is being filled; this one is then found when that is done.
  PlayAnimRot();
}

void ClockJuice::PlayAnimRot() {
  if (idCup >= 0) return;
  const int cups = std::min<int>({Current().machine, 3, int(FriedFood.size())});
  LstCoffee.resize(FriedFood.size());
  // With no cups the search ends at once and counts as full, so the table below isn't asked for
  // row -1. With two, cup 1 gets places[1][1], which is PosCup2_lv2.
  const auto end = LstCoffee.begin() + cups, next = std::find(LstCoffee.begin(), end, 0);
  fullCup = next == end;
  if (fullCup) {
    if (ObjProduct) ObjProduct->Play(Cat("lv", cups, "-idle"));
    return MoveArm(rest, 0, {});
  }
  idCup = int(next - LstCoffee.begin());
  const Vec2 places[3][3] = {
      {PosCup1_lv1}, {PosCup1_lv2, PosCup2_lv2}, {PosCup1_lv3, PosCup2_lv3, PosCup3_lv3}};
  MoveArm(places[cups - 1][idCup], 45, [this, cups] { EnableAnimRot(cups); });
}

void ClockJuice::EnableAnimRot(int cups) {
  object().SetActive(true);
  if (ObjProduct) ObjProduct->Play(Cat("lv", cups, "-active"), true);
}

void ClockJuice::DisableAnimRot() {
  idCup = -1;
  PlayAnimRot();
}

// The arm is an object of its own: this one is switched off while nothing is filled.
void ClockJuice::MoveArm(Vec2 to, float turn, std::function<void()> then) {
  Object& arm = ImgProduct ? ImgProduct->object() : ObjProduct->object();
  Tween::Kill(arm);
  Tween::Turn(arm, ImgProduct ? turn : -turn, kArmSeconds).RealTime();
  Tween::MoveLocal(arm, to, kArmSeconds).RealTime().OnEnd(std::move(then));
}
