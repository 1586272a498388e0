// The overlay, and tutorials that meet each other or a broken table, in real levels.
#include <gtest/gtest.h>

#include <set>

#include "engine/app/Inspection.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/gallery/FocusHelpers.h"
#include "game/kitchen/KitchenView.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/GameManage.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/tutorial/AutoTutorial.h"
#include "game/tutorial/BaseTutorial.h"
#include "game/tutorial/Hint.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "tests/play/Level.h"

namespace {
using Type = TypeMoreTutorial;

// Levels run here in simulated time: the helpers move it on by calling Stage::Frame, 0.05 seconds
// at a time. The stage is cleared after each test, but GameSetting and DataManager are static, so
// a test sets the flags it depends on itself.
class Tutorials : public testing::Test {
 protected:
  Tutorials() { Sprites::Open(Files::Asset("art")); }
  ~Tutorials() override { Stage::Clear(); }

  static void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.05f) Stage::Frame(0.05);
  }
  // Gives up after 600 frames, which are 30 seconds of play. The condition is asked once more for
  // the result, so one that also acts must bear being repeated after it was true.
  static bool WaitFor(const std::function<bool()>& done) {
    for (int frame = 0; frame < 600 && !done(); ++frame) Stage::Frame(0.05);
    return done();
  }
  static void Open(int level, int tier = 1, const std::function<void()>& change = {}) {
    EnterLevel(level, tier, change);
    ASSERT_TRUE(WaitFor([] { return GameSetting::isStartGame; }));
  }
  // Level 1 with this script.
  static void Script(std::vector<StepTutorialLevel> steps) {
    // Setting Tutorial11 to 0 takes back the mark of having been done, which a script earns again
    // when it comes to its end.
    Open(1, 1, [&] {
      GameSetting::Tutorial = {{1, steps}};
      DataManager::SetTutorial("Tutorial11", 0);
    });
  }
  // A step without scales counts as broken, as the case 'no scales' further down shows, so the
  // steps that should work pass through here.
  static StepTutorialLevel Step(StepTutorialLevel step) {
    step.ScaleTarget = step.ScaleTarget2 = {1, 1};
    return step;
  }
  // Press and release go in by separate Taps::Step calls with a frame between them, so the game
  // sees the pointer down before it is let go.
  static void Tap(Vec2 point = {667, 700}) {
    Taps::Press(0, point);
    Taps::Step();
    Stage::Frame(0.05);
    Taps::Release(0);
    Taps::Step();
    Wait(0.1f);
  }
  static Vec2 PointOf(PosTarget target) { return TutorialTargets::Find(target)->point; }
  static TutorialManage& Overlay() { return *TutorialManage::Instance; }
  static bool IsFree() {
    const TutorialManage& overlay = Overlay();
    return !overlay.isTutorial && !overlay.TutorialBurn && !overlay.DontMoveCus &&
           !overlay.panelBlock->IsActive() && !overlay.object().Get<Lesson>();
  }
  // A station counts when it has a _clock whose isNull is true, whatever that name suggests; a tap
  // on POINT1 takes the number from 0 to 1.
  static int Cooking() {
    return int(std::ranges::count_if(GameManage::Instance->LstItemClick, [](const auto& station) {
      return station->_clock && station->_clock->isNull;
    }));
  }
};

// The same place is tapped twice. With an action the hole keeps the tap, so taps becomes 1 and
// nothing cooks; without one the tap goes through to the station, so taps stays 1 and one station
// cooks.
TEST_F(Tutorials, AHoleTakesTheTapOnlyWithAnAction) {
  Open(1);
  Wait(1);
  int taps = 0;
  Overlay().SetFocus(UIFocusTypeCT::Circle, {1, 1}, PosTarget::POINT1, [&] { ++taps; });
  Tap(PointOf(PosTarget::POINT1));
  EXPECT_EQ(std::pair(taps, Cooking()), std::pair(1, 0));
  Wait(0.3f);  // or it would be a double click
  Overlay().SetTarget(UIFocusTypeCT::Circle);
  Tap(PointOf(PosTarget::POINT1));
  EXPECT_EQ(std::pair(taps, Cooking()), std::pair(1, 1));

  Overlay().SetCircle2({1, 1}, PosTarget::PAN1).SetTarget(UIFocusTypeCT::TwoCircle);
  Wait(0.1f);
  const Cover& cover = *Overlay().targetTutorial->_coverImage;
  EXPECT_EQ(cover.holes.size(), 2u);
  Overlay().OnClear();
  EXPECT_FALSE(cover.object().IsShown());
  EXPECT_TRUE(Overlay().isTutorial);
}

TEST_F(Tutorials, TheRuleWaitsForTheScriptAndNothingComesTwice) {
  Open(1, 1, [] {
    GameSetting::Tutorial = {{1, {Step({.numAction = 2, .isFinish = 1})}}};
    GameSetting::Condition_Level = 2;
    for (const char* flag : {"Tutorial11", "tut_noburn"}) DataManager::SetTutorial(flag, 0);
  });
  MoreTutorialBase::Start(Type::TutorialCondition);
  // One is the script and one the rule; a rule taken in twice would make three.
  EXPECT_EQ(Overlay().lessons.size(), 2u);
  Overlay().Release();  // as the notice of a broken rule does at its end
  Tap();
  EXPECT_TRUE(GameSetting::HasTutorial("Tutorial11"));
  // The script has just ended, so this tap comes too early for the rule that follows it. After
  // another second a tap is accepted.
  Tap();
  EXPECT_FALSE(GameSetting::HasTutorial("tut_noburn"));  // nobody has read it yet
  Wait(1);
  Tap();
  EXPECT_TRUE(GameSetting::HasTutorial("tut_noburn"));
  EXPECT_TRUE(IsFree());
}

// Steps are numbered from 0. Two taps and a second lead to step 2, and three more seconds without
// a tap to step 3. Both of these name a customer, yet CountCusInit is 1, since moving on by time
// alone seats nobody.
TEST_F(Tutorials, AStepGoesOnOnceAndOnlyATapSeatsCustomers) {
  Script({Step({.numAction = 2}), Step({.WaitNextStep = 0.5f, .numAction = 2}),
          Step({.CusID = {0}, .WaitNextStep = 1.5f, .numAction = 2}),
          Step({.CusID = {1}, .WaitNextStep = 0.5f, .numAction = 2, .isFinish = 1})});
  const BaseTutorial& script = Overlay().object().Need<BaseTutorial>();
  Tap();
  Tap();
  Wait(1);
  EXPECT_EQ(script.step, 2);
  Wait(3);
  EXPECT_EQ(script.step, 3);
  EXPECT_EQ(GameManage::Instance->CountCusInit, 1);
}

// No script of the table needs these yet.
TEST_F(Tutorials, AScriptCanCookHideServeJuiceAndUseABooster) {
  using B = BaseTutorial;
  Open(2, 1, [] {
    GameSetting::Tutorial = {
        {2,
         {Step({.CusID = {1}, .PosTarget1 = int(PosTarget::POINT1), .numAction = B::TapAndWait}),
          Step({.EnumTarget = 1, .PosTarget1 = int(PosTarget::PAN1), .numAction = B::Hide}),
          Step({.numAction = B::TapFirst}), Step({.CusID = {2}, .numAction = B::GoOn}),
          Step({.numAction = B::Boost4, .isFinish = 1})}}};
    GameSetting::Tutorial[0].StepTutorialLevel[1].WaitNextStep = 2.5f;
    DataManager::SetTutorial("Tutorial12", 0);
  });
  const BaseTutorial& script = Overlay().object().Need<BaseTutorial>();
  Tap();
  Tap();
  // The second tap neither moves the script on nor starts anything more: it is still step 0, with
  // one station at work.
  EXPECT_EQ(std::pair(script.step, Cooking()), std::pair(0, 1));
  Wait(0.5f);
  Tap();
  EXPECT_FALSE(Overlay().targetTutorial->panel->IsShown());
  EXPECT_EQ(script.step, 1);
  Wait(2.5f);
  Tap();
  EXPECT_TRUE(WaitFor([] { return GameSetting::Current_Dishes == 1; }));
  Tap();
  Wait(1);
  // A booster used by the script must not cost the player one of his own, so the number is kept
  // from before the tap.
  const int owned = DataManager::m_DataCurrency.Boost4;
  Tap();
  EXPECT_TRUE(WaitFor([] { return GameSetting::Current_Dishes > 1; }));
  EXPECT_EQ(DataManager::m_DataCurrency.Boost4, owned);
  EXPECT_TRUE(IsFree());
}

// Each case lacks one thing that a script needs. A single tap must then leave the level free, and
// the flag must stay unset, as the tutorial was not seen to its end.
TEST_F(Tutorials, ABrokenScriptLetsTheLevelGo) {
  const struct {
    const char* what;
    bool logged;
    std::vector<StepTutorialLevel> steps;
  } cases[] = {{"no steps", true, {}},
               {"no scales", true, {{.isFinish = 1}}},
               {"no place for the bubble", true, {Step({.ShowConverstion = 1, .isFinish = 1})}},
               {"no way on", true, {Step({.idClick = 1, .isFinish = 1})}},
               {"no end", false, {Step({.DontMoveCus = 1, .numAction = 2})}},
               {"no such station", false, {Step({.PosTarget1 = int(PosTarget::POINT15), .isFinish = 1})}},
               {"nobody on the seat",
                false,
                {Step({.EnumTarget = 1, .PosTarget1 = int(PosTarget::BAR4), .isFinish = 1})}}};
  for (const auto& [what, logged, steps] : cases) {
    // Has to be announced before Script, which opens the level and may already log the error. The
    // count after the loop finds a case that should have logged one and did not.
    if (logged) ExpectError("is broken");
    Script(steps);
    Tap();
    EXPECT_TRUE(IsFree()) << what;
    EXPECT_FALSE(GameSetting::HasTutorial("Tutorial11")) << what;
  }
  EXPECT_EQ(OpenExpectedErrors(), 0);
}

// Nothing has burnt, no combo shows, and this is no map.
TEST_F(Tutorials, OneThatFindsNothingToShowEnds) {
  Open(1);
  for (Type type :
       {Type::TutorialBurn, Type::TutorialMaxCombo, Type::TutorialSocial, Type::TutorialDecorate}) {
    const std::string flag = MoreTutorialBase::FlagOf(type);
    DataManager::SetTutorial(flag, 0);
    MoreTutorialBase::Start(type);
    EXPECT_TRUE(WaitFor(IsFree)) << flag;
    EXPECT_FALSE(GameSetting::HasTutorial(flag));
  }
}

TEST_F(Tutorials, TheOfferComesAlsoWhenItsTutorialFails) {
  Open(1);
  DataManager::SetTutorial("Tutorial_need_cus", 0);
  MoreTutorialBase::Start(Type::TutorialNeedMoreCus);
  Wait(1);
  // OnClear ends the tutorial from outside; the offer that was to follow it must open all the
  // same.
  Overlay().OnClear();
  Wait(0.2f);
  EXPECT_TRUE(IsFree());
  EXPECT_TRUE(NeedBuyCus::intance);
}

TEST_F(Tutorials, AllWordsFitTheBubbleInEveryLanguage) {
  Open(1);
  std::set<std::string> terms = {"Tus13", "Tus15", "Tus16"};
  for (const StepTut& script : ConnectDB::Load<std::vector<StepTut>>("Tutorials"))
    for (const StepTutorialLevel& step : script.StepTutorialLevel) terms.insert(step.keyI2);
  for (const MyArray& lesson : ConnectDB::Load<std::vector<MyArray>>("MoreTutorialGP"))
    for (const StepTutorial& step : lesson.StepTutorial) terms.insert(step.Text);
  terms.erase("");
  Overlay().SetConversation({}, "", 1, true);
  Wait(3);
  for (const std::string& language : Words::Languages()) {
    Words::SetLanguage(language);
    for (const std::string& term : terms) {
      Overlay().SetConversation({}, Words::Get(term), 1, true);
      EXPECT_EQ(Inspection::CutLabels(), "") << language << ": " << term;
    }
  }
  // The language is set for the whole program, so later tests would inherit the last one of the
  // list.
  Words::SetLanguage("English");
}

TEST_F(Tutorials, TheHintTakesTheShortestWayToADish) {
  // Targets from 100 on mean plates: plate + 1 is 101, which becomes Kitchen::Plate(1). Below that
  // the number is a station's, and none has to lead to no component at all.
  constexpr int none = -1, plate = 100, _ = Worktop::Nothing;
  constexpr auto busy = Worktop::State::Cooking, done = Worktop::State::Ready, burnt = Worktop::State::Burnt;
  // In the first case the plates hold 2 and 5 and the guest wants 5, so the hand must point to
  // plate 1, though a pan is ready as well. With 3 in place of 5 the dish has yet to be made, and
  // station 9 comes next.
  const struct {
    int level, dish;
    std::vector<int> plates;           // of the first row
    std::vector<Worktop::State> pans;  // of its pans
    int target;                        // a station, or a plate
  } cases[] = {{10, 5, {2, 5}, {done}, plate + 1},
               {10, 5, {2, 3}, {done}, 9},
               {10, 5, {_, 2}, {done}, 8},
               {10, 6, {2, 3}, {}, 6},
               {10, 6, {2, 4}, {}, 7},
               {10, 4, {3}, {busy, done}, 2},
               {10, 2, {}, {busy}, 5},
               {10, 2, {3, 3, 3, 3}, {}, 5},
               {10, 2, {}, {busy, busy, burnt, busy}, none},
               {30, 5, {4, 3}, {}, 9},
               {30, 5, {2, 4}, {}, 8},
               {30, 4, {2}, {}, 9},
               {30, 2, {3, 3, 3}, {}, none},
               {30, 2, {3, 3, 3}, {busy, done}, 2},
               {30, 9, {2}, {done}, 10},
               {30, 10, {}, {}, 13},
               {30, 99, {}, {}, none}};
  for (int opened = 0; const auto& [level, dish, plates, pans, target] : cases) {
    // The cases are sorted by level, so a kitchen is opened only where the level changes: twice in
    // all, for 10 and for 30.
    if (std::exchange(opened, level) != level)
      Open(level, 1, [] { SetUpgrades(GameSetting::IDRestaurant, 3); }), Wait(2);
    KitchenView view;
    // The plates and pans are changed in this copy and not in the kitchen, which lets the cases
    // share one level. Places that a case does not name keep what the view saw.
    Worktop top = view.Look();
    const auto fry = std::ranges::find(top.cookers, Worktop::Kind::Pans, &Worktop::Cooker::kind);
    std::ranges::copy(plates, top.rows[0].plates.begin());
    for (size_t at = 0; at < pans.size(); ++at) fry->places.at(at).state = pans[at];
    const Component* wanted = Kitchen::Station(target);
    if (target >= plate) wanted = Kitchen::Plate(target - plate);
    const std::optional<Move> move = HintFor(top, dish, level > 10);
    EXPECT_EQ(move ? &view.TargetOf(*move) : nullptr, wanted) << "dish " << dish << ", target " << target;
  }
}

TEST_F(Tutorials, TheIdleHandLeadsToADishInEveryKitchen) {
  for (int restaurant = 1; restaurant <= 8; ++restaurant) {
    const RestaurantLevels levels = LevelsOf(restaurant);
    EnterLevel(levels.first + 6, 1, {}, levels.world);
    AutoTutorial& hints = *AutoTutorial::Instance;
    hints.hinted = {restaurant};
    for (int taps = 0; taps < 12 && GameSetting::Current_Dishes == 0; ++taps) {
      // The old hand is thrown away at each try, so the one that gets tapped fits the kitchen as
      // it is now.
      ASSERT_TRUE(WaitFor([&] {
        return hints.timeShowAT = 0, hints.destroyHand(), Wait(0.1f), bool(hints.hand);
      })) << restaurant;
      Tap(Screen::Bounds(*hints.hand).Center());
      EXPECT_FALSE(hints.hand);
    }
    EXPECT_EQ(GameSetting::Current_Dishes, 1) << restaurant;
    // The taps above go on only while this is 0, so the next restaurant must not start with the
    // dish of this one.
    GameSetting::Current_Dishes = 0;
  }
}

// Each of them in an empty kitchen, up to the tap that would serve it.
TEST_F(Tutorials, HintsLeadToEveryDishOfEveryKitchen) {
  for (int restaurant = 1; restaurant <= 8; ++restaurant) {
    EnterKitchen(restaurant);
    // Copied, since EnterKitchen is called again for each dish while the list is being walked.
    const std::vector<Recipe> menu = Kitchen::Current().recipes;
    EXPECT_GE(menu.size(), 6u);
    for (const Recipe& recipe : menu) {
      const int dish = recipe.dish;
      EnterKitchen(restaurant);
      Wait(2);
      KitchenView view;
      // Follows one hint after another until the next move would serve the dish, and leaves that
      // last tap out. WaitFor may therefore ask again after a true answer, which taps nothing.
      EXPECT_TRUE(WaitFor([&] {
        const std::optional<Move> move = HintFor(view.Look(), dish, true);
        if (move && view.Look().Offered(*move) == dish) return true;
        if (move) Tap(Screen::Bounds(KitchenView::AreaOf(view.TargetOf(*move))).Center()), Wait(0.5f);
        return false;
      })) << "restaurant "
          << restaurant << ", dish " << dish;
    }
  }
}

TEST_F(Tutorials, AFocusOfItsOwnShrinksOntoTheButtonOfAnOffer) {
  Open(1);
  GameManage::Instance->InitNeedBuyTimer();
  Wait(1);
  Object& picture = Object::Create("Picture", &Overlay().object());
  // Stays off until the parts below are joined, so that they start with their fields already set.
  picture.SetActive(false);
  picture.size = {1334, 750};
  Object& group = Object::Create("Group", &picture);
  group.size = {200, 80};
  TransformTus& placer = picture.Add<TransformTus>();
  placer.GroupFocus = group, placer.isNMT = true;
  UIFocusHelper& focus = picture.Add<UIFocusHelper1>();
  focus.target = group.Add<Image>(), focus._coverImage = picture.Add<Cover>();
  picture.SetActive(true);

  const Object& button = NeedBuyTimes::intance->btnOK->object();
  Wait(0.1f);
  // The hole starts far larger than the button and closes in to 100 and 40, half of the group's
  // 200 by 80. The button must take the tap through it, although the picture measures 1334 by 750.
  EXPECT_GT(focus.currentX, 400);
  Wait(3);
  EXPECT_NEAR(focus.currentX, 100, 1);
  EXPECT_NEAR(focus.currentY, 40, 1);
  EXPECT_TRUE(Inspection::TakesTap(button));
}
}  // namespace
