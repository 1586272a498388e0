/*
 * Plays the scripted lesson of a level, step by step, from the rows in GameSetting::Tutorial.
 * Begin checks the whole script before it shows anything, since later code reads positions and
 * actions without checking them again. Each step then blocks input, sets its target, and shows the
 * blur, the words and the hand. A tap or a timer leads on to the next step, and `step`, which both
 * advance, says which record is read. acted_ and StopSequences keep a step from being left twice.
 * The lesson ends when a record marked as finishing is done, or gives up when its target is
 * missing.
 */
#include "game/tutorial/BaseTutorial.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/Restaurant8.h"
#include "game/level/BarClick.h"
#include "game/level/GameManage.h"
#include "game/level/StatusObject.h"
#include "game/levelflow/BoostGameplay.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/Click.h"

COMPONENT(BaseTutorial, Lesson);

namespace {
using Focus = UIFocusTypeCT;

// Needs at least two numbers; IsSound has made sure of that for the steps that are drawn.
Vec2 Pair(const std::vector<float>& numbers) { return {numbers[0], numbers[1]}; }
bool HasFocus(const StepTutorialLevel& step) { return step.EnumTarget >= 1 && step.EnumTarget <= 4; }

// Whether it can be shown, and something leads on from it.
bool IsSound(const StepTutorialLevel& step, bool first, bool last) {
  // Such a first step is not drawn, it only pauses, so all it needs is a step after it.
  if (first && step.pauseTimeWaitCus == 1) return !last;
  // A tap leads on if it counts on the whole screen (idClick 0) or on a focus other than timeWait,
  // and if its action is in range. Hide is excluded because it leaves the step where it is.
  const bool tapped = (step.idClick == 0 || (HasFocus(step) && Focus(step.EnumTarget) != Focus::timeWait)) &&
                      step.numAction >= 0 && step.numAction <= BaseTutorial::Bake &&
                      step.numAction != BaseTutorial::Hide;
  // Time can lead on only in the middle of a script: Begin starts no timer for the first step, and
  // NextStep none for the last.
  return step.ScaleTarget.size() >= 2 && step.ScaleTarget2.size() >= 2 &&
         (!step.ShowConverstion || step.converPos.size() >= 2) &&
         (tapped || (step.WaitNextStep != 0 && !first && !last));
}

float SecondsOf(float wait) {
  // Exactly 1, 2 and 3 are not seconds but choose one of the kitchen's own waits: 2 reads
  // lessonWaits[1], while 2.5 means 2.5 seconds.
  if (wait != 1 && wait != 2 && wait != 3) return wait;
  return Kitchen::Current().lessonWaits[size_t(wait) - 1].Get();
}
}  // namespace

int BaseTutorial::FindRow() {
  const int world = GameSetting::IDWorldMap, level = GameSetting::Num_Levels;
  // Both worlds share one numbering, the second going on after the first. If LevelCount(1) were
  // 40, level 3 of world 2 would look for row 43. A number of 0 means no lesson and gives -1.
  const int number = world == 1 && level < LevelCount(1) ? level : world == 2 ? level + LevelCount(1) : 0;
  const auto row = std::ranges::find(GameSetting::Tutorial, number, &StepTut::Level);
  return number && row != GameSetting::Tutorial.end() ? int(row - GameSetting::Tutorial.begin()) : -1;
}

std::string BaseTutorial::Flag() { return Cat("Tutorial", GameSetting::IDWorldMap, GameSetting::Num_Levels); }

const std::vector<StepTutorialLevel>& BaseTutorial::Steps() const {
  return GameSetting::Tutorial.at(size_t(idTut)).StepTutorialLevel;
}

// ---- Beginning and end ----

void BaseTutorial::Begin() {
  LoadIDTut();
  bool sound = idTut >= 0 && !Steps().empty();
  // The member `step` itself is the counter, because Step() and IsLast() read it. It is set back
  // to 0 below.
  for (step = 0; sound && step < int(Steps().size()); ++step) sound = IsSound(Step(), step == 0, IsLast());
  if (!sound) {
    LogError(Cat("the script of ", Flag(), " is broken"));
    return End();
  }
  step = 0;
  SetCus();
  if (Step().pauseTimeWaitCus == 1) return void(Run(StepFocusBarWait()));
  SetFood();
  // False means that SetTarget has given the lesson up, so nothing more may be shown.
  if (SetTarget()) showStepTutorial();
}

Sequence BaseTutorial::StepFocusBarWait() {
  for (const Ref<BarClick>& seat : GameManage::Instance->lstBar)
    if (seat->ObjCustomerCurrent) seat->ObjCustomerCurrent->StatusObj->TimeLest->SetTimeCupcake();
  co_await Seconds(0.2);
  ++step;
  NextStep();
}

void BaseTutorial::CompleteTutorial() {
  GameSetting::SetTutorial(Flag(), 1);
  End();
}

bool BaseTutorial::CheckFish(const StepTutorialLevel& record) {
  // True tells the caller that the lesson is over, finished or given up, and that it must not go
  // on to another step.
  if (record.isFinish == 1) CompleteTutorial();
  else if (IsLast()) GiveUp("its last step does not finish it");
  else return false;
  return true;
}

// ---- Showing a step ----

void BaseTutorial::NextStep() {
  // Allows one action for the new step. Input is blocked before the target is set, so that no tap
  // falls in between.
  acted_ = false;
  Block();
  if (!SetTarget()) return;
  showStepTutorial();
  if (Step().WaitNextStep != 0 && !IsLast()) Run(WaitTimeWaitCusRun());
}

void BaseTutorial::SetCus() {
  for (int seat : Step().CusID) Overlay().CreateCusTut(seat);
}

void BaseTutorial::SetFood() {
  // Dishes go on the plates in order, beginning with plate 0.
  for (int plate = 0; int dish : Step().FoodInit) Overlay().FillPlate(plate++, dish);
}

bool BaseTutorial::SetTarget() {
  const StepTutorialLevel& now = Step();
  if (!HasFocus(now)) return true;
  const Focus kind = Focus(now.EnumTarget);
  const PosTarget first = ReturnEnum(now.PosTarget1);
  if (kind == Focus::TwoCircle) Overlay().SetCircle2(Pair(now.ScaleTarget2), ReturnEnum(now.PosTarget2));
  // What is new in the kitchen appears only a moment after the level has begun.
  for (PosTarget target : {first, posTarget})
    if (!TutorialTargets::Station(target) && !TutorialTargets::Plate(target) &&
        !TutorialTargets::IsInView(target))
      return GiveUp(Cat("there is no target ", int(target))), false;
  // The focus takes the tap only when idClick is not 0. SetBlur uses the opposite condition, so
  // either the focus or the rest of the screen leads on, not both.
  Overlay().SetFocus(kind, Pair(now.ScaleTarget), first, Tap(now.idClick != 0 && kind != Focus::timeWait));
  return true;
}

void BaseTutorial::showStepTutorial() {
  SetBlur();
  SetConversation();
  SetHand();
  if (Step().DontMoveCus == 1) Overlay().DontMoveCus = true;
}

void BaseTutorial::SetBlur() { Overlay().SetBlockInput(true, Tap(Step().idClick == 0)); }

void BaseTutorial::SetConversation() {
  const StepTutorialLevel& now = Step();
  if (!now.ShowConverstion) return;
  Overlay().SetConversation(Pair(now.converPos), Words::Get(now.keyI2), float(now.ShowConverstion),
                            now.idClick == 0, Tap(now.idClick == 0));
}

void BaseTutorial::SetHand() {
  if (Step().ShowHand == 1) Overlay().SetHand(ReturnEnum(Step().PosTarget1));
}

// ---- Going on, by a tap or by time, whichever comes first ----

std::function<void()> BaseTutorial::Tap(bool counts) {
  if (!counts) return {};
  // The callbacks of a step share acted_: after the first tap a second one, on the words for
  // instance, does nothing until NextStep clears it.
  return [this] {
    if (!std::exchange(acted_, true)) SetActionCallback(Step().numAction);
  };
}

void BaseTutorial::SetActionCallback(int i) {
  if (i < TapStation || i > Bake) return;
  if (i == GoOn || i == TapAndWait || i == Hide) Click();
  if (i == TapAndWait || i == Hide) Block();
  // Hide returns before StopSequences, so the timer of the step goes on running and leads to the
  // next one.
  if (i == Hide) return;
  // Ends the step's timer; otherwise it would advance `step` once more after the tap already had.
  // It has to come before the Run calls below, which start new sequences.
  StopSequences();
  StorageBase* plate = TutorialTargets::Plate(posTarget);
  switch (i) {
    case TapStation:
      if (!TapTarget()) return;
      break;
    case TapAndWait:
      // Returns here because FocusNextPan taps the target and calls CheckFish itself.
      return void(Run(FocusNextPan()));
    case TapFirst:
      if (ItemClickBase* station = Kitchen::Station(0)) station->RestaurantAction();
      break;
    case Serve:
      if (plate) plate->OnClickServe();
      break;
    case Bake:
      if (auto* board = dynamic_cast<StorageRes8*>(plate)) board->CookPizza();
      break;
    case Boost10:
    case Boost5:
    case Boost4:
      BoostGameplay::Instance->Use(i == Boost10 ? 10 : i == Boost5 ? 5 : 4);
      break;
  }
  if (!CheckFish(Step())) Run(CheckNextStep());
}

// False when it has given up.
bool BaseTutorial::TapTarget() {
  ItemClickBase* station = TutorialTargets::Station(ReturnEnum(Step().PosTarget1));
  if (station) station->RestaurantAction();
  else GiveUp(Cat("there is no station ", Step().PosTarget1));
  return station;
}

Sequence BaseTutorial::FocusNextPan() {
  // Stops if the station is missing or this was the finishing step; otherwise the next step waits
  // half a second.
  if (!TapTarget() || CheckFish(Step())) co_return;
  co_await Seconds(0.5);
  co_await CheckNextStep();
}

Sequence BaseTutorial::CheckNextStep() {
  // The action of the tap runs in this frame, and the next step is set up only once the frame is
  // over.
  co_await EndOfFrame();
  ++step;
  SetCus();
  NextStep();
}

Sequence BaseTutorial::WaitTimeWaitCusRun() {
  // A tap that comes first stops this wait through StopSequences.
  co_await Seconds(SecondsOf(Step().WaitNextStep));
  ++step;
  NextStep();
}
