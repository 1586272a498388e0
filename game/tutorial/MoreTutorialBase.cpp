/*
 * Runs one tutorial from the request for it to its end. Start hangs the component on the scene's
 * anchor, InitStep notes type and flag and queues it, and Begin ends it at once if the flag is set
 * or else runs Teach. Teach reads the table and awaits the sequence that Steps picks. Helpers that
 * can't go on throw, and Teach turns that into GiveUp. The steps share the fields that
 * LoadDataStep fills and the single flag tapped_, so each step must be loaded, shown and awaited
 * before the next.
 */
#include "game/tutorial/MoreTutorialBase.h"

#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/time/Clock.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/tutorial/TutorialManage.h"

COMPONENT(MoreTutorialBase, Lesson);

namespace {
using Type = TypeMoreTutorial;
// Turns the table's positions into the overlay's units. If the smallest canvas were 720 high, a
// unit would be 72, and a converPosy of 2.5 would put the bubble at 180.
constexpr float kWorldUnit =
    Camera::smallestCanvas.y / 10;  // of the usual camera: a zoom does not move the bubble
constexpr double kPatience = 4;     // seconds for which it waits for something to show
// Seconds for which a text can't be passed: the rest of a double click must not do it, nor in a level the
// next taps of somebody who cooks fast.
constexpr double kGlance = 0.4, kGlanceInLevel = 1;

// Tells a game that is not in the needed state from a real error. It derives from std::exception
// as well, so Teach must catch it first, or it would be logged as an error.
struct Lost : std::runtime_error {
  using runtime_error::runtime_error;
};
}  // namespace

// The flags are indexed by the enum's value, so a new type needs its entry at the same place:
// TutorialReplay is 14 and gets "TUTORIAL_COLLECT_KEY". The assertion notices a wrong count, but
// not two entries that are swapped.
std::string MoreTutorialBase::FlagOf(TypeMoreTutorial Type) {
  // clang-format off
  constexpr const char* flags[] = {
      "", "Tutorial_burn", "TUTORIAL_TIPS", "TUTORIAL_MAX_COMBO", "", "Tutorial_need_time", "Tutorial_need_cus",
      "TUTORIAL_NEXT_LEVEL", "TUTORIAL_HEART", "FREEBOOST_X2_COINS", "TUTORIAL_UPGRADE", "TUTORIAL_BOOST_10",
      "TUTORIAL_BOOST_3", "TUTORIAL_BOOST_5", "TUTORIAL_COLLECT_KEY", "TUTORIAL_BOOST_1", "TUTORIAL_BOOST_6",
      "Tutorial_need_sc", "TUTORIAL_SOCIAL", "TUTORIAL_ASKHEART", "TUTORIAL_DECORATE", "TUTORIAL_DAILYTASK",
      "TUTORIAL_NEW_COIN", "TUTORIAL_BOOST_11", "TUTORIAL_BOOST_4", "TUTORIAL_DAILY_GIFT", "TUTORIAL_LEVEL11",
      "TUTORIAL_SSP", "TUTORIAL_BOOST_26"};
  // clang-format on
  static_assert(std::size(flags) == size_t(Type::TutorialBoot26) + 1);
  constexpr const char* conditions[] = {"", "tut_notrash", "tut_noburn", "tut_nocusleave"};
  if (Type != Type::TutorialCondition) return flags[size_t(Type)];
  // A negative level condition becomes a huge number here and gets the empty flag, like 0 or
  // anything above 3. Begin takes an empty flag for nothing to teach.
  const size_t condition = size_t(GameSetting::Condition_Level);
  return condition < std::size(conditions) ? conditions[condition] : "";
}

// ---- Beginning ----

void MoreTutorialBase::Start(TypeMoreTutorial Type) {
  // The map's anchor goes first, then the level's. In a scene with neither the request is dropped
  // without a message.
  const Ref<Object> anchor = UIMapHandle::Instance         ? UIMapHandle::Instance->ObjectTut
                             : UIGameplayManager::Instance ? UIGameplayManager::Instance->ObjectTut
                                                           : nullptr;
  if (anchor) anchor->Add<MoreTutorialBase>().InitStep(Type);
}

void MoreTutorialBase::InitStep(TypeMoreTutorial Type) {
  // A second tutorial of the same type removes itself before it is queued. Those of other types
  // may wait side by side on the anchor.
  for (const MoreTutorialBase* other : object().AllBelow<MoreTutorialBase>())
    if (other != this && other->type == Type) return Remove();
  // Begin reads both type and KeyTut, so they are set before the lesson is queued.
  type = Type;
  KeyTut = FlagOf(type);
  OweToLevel();
  Queue();
}

void MoreTutorialBase::continueTut() {
  // From here on each such event raises picks_, on which LetPick waits. Teach takes the listener
  // away again.
  EventDispatcher::instance.AddListener(EventName::EventTutDecorate,
                                        {this, &MoreTutorialBase::SellectOption});
  InitStep(Type::TutorialDecorate);
}

void MoreTutorialBase::LoadTutorials(TypeMoreTutorial Type) {
  myDeserializedCla.MyArray = ConnectDB::Load<std::vector<MyArray>>("MoreTutorialGP");
  // The record is found by the enum's name. A type without one gets an empty record, and then the
  // first LoadDataStep throws.
  const auto found = std::ranges::find(myDeserializedCla.MyArray, NameOf(Type), &MyArray::Type);
  Tutorial = found == myDeserializedCla.MyArray.end() ? MyArray{} : *found;
}

void MoreTutorialBase::Begin() {
  // Checked here and not in InitStep, so a flag that was set between the two still counts.
  if (KeyTut.empty() || GameSetting::HasTutorial(KeyTut)) End();
  else Run(Teach());
}

Sequence MoreTutorialBase::Teach() {
  std::string fault;
  try {
    LoadTutorials(type);
    // What a step throws at any depth of the awaited sequences comes out here, so they need no
    // error handling of their own.
    co_await Steps();
  } catch (const Lost& lost) {
    fault = lost.what();
  } catch (const std::exception& error) {
    LogError(Cat(NameOf(type), ": ", fault = error.what()));
  }
  // Runs after success and failure alike, because the exceptions are caught by now. Only
  // continueTut has added the listener.
  EventDispatcher::instance.RemoveListener(EventName::EventTutDecorate,
                                           {this, &MoreTutorialBase::SellectOption});
  // An empty text means success, so whoever calls Leave must give a reason.
  fault.empty() ? End() : GiveUp(Cat(NameOf(type), ", ", fault));
}

// Not a coroutine itself: it hands on the chosen sequence. The Leave at its end therefore throws
// during the call, which still lies within Teach's try.
Sequence MoreTutorialBase::Steps() {
  using enum PosTarget;
  // clang-format off
  switch (type) {
    case Type::TutorialBurn:            return TutorialBurn();
    case Type::TutorialTips:            return TutorialTips();
    case Type::TutorialMaxCombo:        return TutorialMaxCombo();
    case Type::TutorialCondition:       return TutorialCondition();
    case Type::TutorialNeedMoreTime:    return TutorialNeedMoreTime();
    case Type::TutorialNeedMoreCus:     return TutorialNeedMoreCus();
    case Type::TutorialNSC:             return ShowTutNSC();
    case Type::TutorialLevel2:          return TutorialLevel2();
    case Type::TutorialInfinityHeart:   return TutorialInfinityHeart();
    // The number passed on in this and the following booster lines is the one in the flag:
    // TutorialFastCooking passes 6 and has "TUTORIAL_BOOST_6".
    case Type::TutorialCupcake:         return TutoralClaimBootGPinMap(LevelCupcake, 10);
    case Type::TutorialBootPatience:    return TutoralClaimBootGPinMap(LevelPatience, 5);
    case Type::TutorialBoot4:           return TutoralClaimBootGPinMap(LevelBoost4, 4);
    case Type::TutorialBoot1:           return TutorialBoot(1, LevelNofire, BoostNofire);
    case Type::TutorialBoot3:           return TutorialBoot(3, LevelX2, BoostX2);
    case Type::TutorialFastCooking:     return TutorialBoot(6, LevelFastCooking, BoostDouble);
    case Type::TutorialBoot11:          return TutorialBoot(11, LevelBoost11, Boost11);
    case Type::TutorialBoot26:          return TutorialBoot(26, LevelBoost26, Boost26);
    case Type::TutorialReplay:          return TutorialReplay();
    case Type::TutorialSocial:          return TutorialSocial();
    case Type::TutorialAskHeartSocial:  return TutorialAskHeartSocial();
    case Type::TutorialNewCoin:         return TutorialNewCoin();
    case Type::TutorialShop:            return TutorialShop();
    case Type::TutorialUpgrade:         return TutorialUpgrade();
    case Type::TutorialDailyTask:       return TutorialDailyTask();
    case Type::TutorialDailyWeeklyGift: return TutorialDailyWeeklyGift();
    case Type::TutorialLevel11:         return TutorialLevel11();
    case Type::TutorialSSP:             return TutorialSSP();
    // No step is loaded yet, so this is the value that the component came with: 0 begins on the
    // map, any other goes on in the place.
    case Type::TutorialDecorate:        return step == 0 ? TutorialDecorate() : DecoratePlace();
    case Type::NONE:                    break;
  }
  // clang-format on
  Leave("there is no such tutorial");
}

// The sequences choose when to call this, some before their last step. From then on Begin will not
// teach it again, even if the rest is broken off.
void MoreTutorialBase::Store() const { GameSetting::SetTutorial(KeyTut, 1); }

// ---- Steps ----

void MoreTutorialBase::Leave(const std::string& reason) { throw Lost(reason); }

void MoreTutorialBase::LoadDataStep() {
  // Also catches an empty record, as 0 >= 0. It is no Lost, so Teach logs it.
  if (step >= int(Tutorial.StepTutorial.size()))
    throw std::runtime_error(Cat("the table has no step ", step));
  const StepTutorial& record = Tutorial.StepTutorial[size_t(step)];
  showconversion = record.ShowConverstion;
  converPos = Vec2{float(record.converPosx), record.converPosy} * kWorldUnit;
  Text = record.Text.empty() ? "" : Words::Get(record.Text);
  dir = record.dir;
  scaleCircel = {float(record.ScaleTarget1x), float(record.ScaleTarget1y)};
  Overlay().isTutorial = true;
  // This bubble can't be tapped away, since Say(false) passes no action. Steps that any tap may
  // pass call Say(true) afterwards, which sets it anew.
  if (showconversion == 1) Say(false);
}

void MoreTutorialBase::Load(int number) {
  step = number;
  LoadDataStep();
}

void MoreTutorialBase::Say(bool anyTap) {
  Overlay().SetConversation(converPos, Text, dir, anyTap, anyTap ? Read() : nullptr);
}

// The callback only notes the tap and blocks. The work that belongs to the tap is done by the
// sequence, after Tapped.
std::function<void()> MoreTutorialBase::Tap() {
  return [this] {
    tapped_ = true;
    Block();
  };
}

std::function<void()> MoreTutorialBase::Read() {
  // The moment is counted from this call, so make the callback when the text is shown and don't
  // keep it for a later one. Earlier taps are dropped, not remembered.
  return [tap = Tap(), end = Clock::Real() + (UIGameplayManager::Instance ? kGlanceInLevel : kGlance)] {
    if (Clock::Real() >= end) tap();
  };
}

Sequence MoreTutorialBase::Tapped() {
  // The wait also ends when something else has hidden the overlay. Without a tap the tutorial is
  // then given up; with one, the flag is reset for the next step.
  co_await Until([this] { return tapped_ || !Overlay().panelBlock->IsActive(); });
  if (!std::exchange(tapped_, false)) Leave("the overlay was cleared");
}

Sequence MoreTutorialBase::Expect(std::function<bool()> there, std::string what) {
  // Tested before the first wait, so what is there already costs no frame. Each call has its own
  // four seconds.
  for (const double end = Clock::Real() + kPatience; !there(); co_await NextFrame())
    if (Clock::Real() > end) Leave(Cat("it waited in vain for ", what));
}

// The cover of a new scene takes all taps until it has faded.
Sequence MoreTutorialBase::Await(PosTarget target) {
  return Expect([target] { return TutorialTargets::IsInView(target) && !Object::FindAny<LoadingOut>(); },
                NameOf(target));
}

// Waits for the target before it loads, so that no bubble shows without it. The tap is taken by
// the highlight and does not reach the button below, so callers must do the button's work
// themselves afterwards.
Sequence MoreTutorialBase::Press(int number, UIFocusTypeCT kind, PosTarget target, float scale) {
  co_await Await(target);
  Load(number);
  Overlay().SetFocus(kind, scaleCircel * scale, target, Tap()).SetHand(target);
  co_await Tapped();
}

Sequence MoreTutorialBase::Explain(int number, UIFocusTypeCT kind, PosTarget target) {
  if (kind != UIFocusTypeCT::None) co_await Await(target);
  Load(number);
  if (showconversion == 1) Say(true);
  // The highlight gets no action here; the tap that goes on comes through Read, and so only after
  // its moment.
  Overlay().SetFocus(kind, scaleCircel, target).SetBlockInput(true, Read());
  co_await Tapped();
}

Sequence MoreTutorialBase::Explain(int number) {
  return Explain(number, UIFocusTypeCT::None, PosTarget::NONE);
}
