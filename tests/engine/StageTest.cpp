/*
 * Checks the order in which objects and components are created, enabled, run and destroyed, and
 * what happens to sequences, timers, tweens and references on the way. Witness components add each
 * call to one shared text, and the tests compare it with the expected story. Told empties the
 * text, so a check sees only what came since the last one. Frames take 0.05 seconds, and
 * everything is cleared after each test.
 */
#include "engine/objects/Stage.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/objects/Event.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"

namespace {
std::string story;  // what happened, in order

class Witness : public Component {
 public:
  std::string step;  // what to do in OnFrame
  Ref<Object> other;
  Ref<Witness> friendOf;
  Event onFrame;
  int calls = 0;
  // Gives these members to the engine by name: the copy test expects the references to be copied,
  // and an Event finds Note by its text.
  FIELDS(Witness, step, other, friendOf, onFrame, Note)

  void Tell(std::string_view what) const { story += Cat(object().Name(), ".", what, " "); }
  void OnCreated() override { Tell("created"); }
  void OnEnabled() override { Tell("enabled"); }
  void OnStarted() override { Tell("started"); }
  void OnDisabled() override { Tell("disabled"); }
  void OnDestroyed() override { Tell("destroyed"); }
  void OnFrame() override {
    ++calls;
    if (step == "throw") throw std::runtime_error("broken on purpose");
    if (step == "destroy") object().Destroy();
    if (step == "hide") object().SetActive(false);
    // The object lives until the end of the frame, so it can still tell its name after Destroy.
    if (step == "destroy" || step == "hide") Tell("went on");
    onFrame.Invoke();
  }
  int Note(int number) {
    Tell(Cat("note", number));
    return number;
  }

  // Has no end of its own; it stops only with whatever runs it.
  Sequence Count(float every) {
    for (int i = 1;; ++i) {
      co_await Seconds(every);
      Tell(Cat(i));
    }
  }
  // The condition is already true, so this wait would not hold it up. Only the loss of the host
  // can keep "went on" out of the story.
  Sequence Vanish() {
    object().Destroy();
    co_await Until([] { return true; });
    Tell("went on");
  }
  Sequence Whole() {
    co_await Part();
    Tell("whole");
  }
  Sequence Part() {
    co_await NextFrame();
    Tell("part");
  }
};
COMPONENT(Witness, Component);

// Leaves something behind where it stood.
class Mourner : public Witness {
 public:
  void OnDestroyed() override {
    Witness::OnDestroyed();
    // Adds children to the parent while that parent's own children are being taken down.
    for (int i = 0; i < 20; ++i) Object::Create("Left", object().Parent()).Add<Witness>();
  }
};
COMPONENT(Mourner, Witness);

class StageTest : public testing::Test {
 protected:
  void SetUp() override { story.clear(); }
  void TearDown() override { Stage::Clear(); }

  static Witness& Make(std::string_view name, Object* parent = nullptr) {
    return Object::Create(name, parent).Add<Witness>();
  }
  static std::string Told() { return std::exchange(story, {}); }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) Stage::Frame(0.05);
  }
};
}  // namespace

TEST_F(StageTest, ATreeIsCreatedBeforeAnyOfItIsEnabled) {
  Object& parent = Object::Create("Parent");
  parent.SetActive(false);
  parent.Add<Witness>();
  Make("Child", &parent);
  // Under an inactive parent nothing is told yet, not even the creation.
  EXPECT_EQ(Told(), "");
  parent.SetActive(true);
  EXPECT_EQ(Told(), "Parent.created Child.created Parent.enabled Child.enabled ");
  // It is active already, so this adds nothing to the story.
  parent.SetActive(true);
  Frames(1);
  EXPECT_EQ(Told(), "Parent.started Child.started ");
  parent.SetActive(false);
  parent.SetActive(true);
  Frames(1);
  // "started" comes once in a component's life, so hiding and showing does not repeat it.
  EXPECT_EQ(Told(), "Parent.disabled Child.disabled Parent.enabled Child.enabled ");
}

TEST_F(StageTest, DestroyingEmptiesReferencesAtOnceAndFreesAtTheEndOfTheFrame) {
  Witness& parent = Make("Parent");
  Ref<Witness> child = Make("Child", &parent.object());
  Frames(1);
  Told();
  parent.step = "destroy";
  Stage::AfterFrame([&] { story += "after "; });
  Frames(1);
  // Disabling comes at once, within Destroy and before OnFrame goes on. OnDestroyed waits for the
  // end of the frame, and AfterFrame comes later still.
  EXPECT_EQ(Told(), "Parent.disabled Child.disabled Parent.went on Parent.destroyed Child.destroyed after ");
  EXPECT_FALSE(child);
  // Using an empty reference throws and does not touch freed memory.
  EXPECT_THROW(child->calls = 1, EmptyReference);
  EXPECT_EQ(Object::FindAny("Parent"), nullptr);
}

TEST_F(StageTest, AnErrorEndsOneMomentAndTheOthersStillCome) {
  Make("Bad").step = "throw";
  Witness& good = Make("Good");
  ExpectError("Bad Witness.OnFrame: broken on purpose");
  Frames(1);
  EXPECT_EQ(good.calls, 1);
  EXPECT_EQ(OpenExpectedErrors(), 0);
  EXPECT_EQ(ErrorCount(), 0);
}

TEST_F(StageTest, DeactivationEndsSequencesButNeitherTimersNorTweens) {
  Witness& witness = Make("A");
  Frames(1);
  Told();
  witness.Run(witness.Count(0.1f));
  witness.After("late", 0.3f, [&] { witness.Tell("timer"); });
  Tween::Move(witness.object(), {100, 0}, 0.3f);
  // 0.15 seconds: enough for one count at 0.1, but not for the timer and the tween at 0.3.
  Frames(3);
  EXPECT_EQ(Told(), "A.1 ");
  witness.object().SetActive(false);
  // A sequence can't be started on a hidden object, which the empty Running tells.
  EXPECT_FALSE(witness.Run(witness.Count(0.1f)));
  Frames(5);
  EXPECT_EQ(Told(), "A.disabled A.timer ");
  EXPECT_EQ(witness.object().pos, Vec2(100, 0));
}

TEST_F(StageTest, ADestructionThatWasSetIsNotStoppedWithTheTimersOfTheObject) {
  Witness& witness = Make("A");
  Ref<Object> object = witness.object();
  object->DestroyAfter(0.3f);
  // Neither stopping the timers nor removing the component may call the destruction off. The
  // object is still there after 0.25 seconds and gone after 0.35.
  witness.StopTimers();
  witness.Remove();
  Frames(5);
  EXPECT_TRUE(object);
  Frames(2);
  EXPECT_FALSE(object);
}

TEST_F(StageTest, AMoveThroughTheWorldIsEven) {
  Object& walker = Make("A").object();
  Tween::MoveWorld(walker, {100, 0}, 1).SetEase(Ease::Linear);
  for (int tenth = 1; tenth <= 10; ++tenth) {
    // A tenth of a second, so a tenth of the way of 100.
    Frames(2);
    EXPECT_NEAR(walker.WorldPos().x, 10 * tenth, 0.1f);
  }
}

TEST_F(StageTest, ASequenceWaitsForItsParts) {
  Witness& witness = Make("A");
  Frames(1);
  Told();
  Running running = witness.Run(witness.Whole());
  EXPECT_TRUE(running);
  Frames(2);
  // Whole goes on only after Part has returned, so "part" has to come first.
  EXPECT_EQ(Told(), "A.part A.whole ");
  EXPECT_FALSE(running);
}

TEST_F(StageTest, ASequenceKeepsTheMemoryOfItsOwnerOnAnotherHost) {
  Witness& host = Make("Host");
  Witness& owner = Make("Owner");
  Frames(1);
  // The sequence is a method of the owner but runs on the host, so destroying the owner does not
  // end it. Its memory must therefore outlast the object.
  host.Run(owner.Count(0.1f));
  owner.object().Destroy();
  Frames(1);
  Told();
  Frames(2);
  EXPECT_EQ(Told(), "Owner.1 ");  // still runs, on memory that is still there
}

TEST_F(StageTest, WhatIsMadeUnderADyingParentDiesWithIt) {
  Object& parent = Object::Create("Parent");
  Object::Create("Child", &parent).Add<Mourner>();
  Frames(1);
  // The mourner makes its objects under Parent while that is being destroyed, and they must go in
  // the same frame.
  parent.Destroy();
  Frames(1);
  EXPECT_FALSE(Object::FindAny("Left"));
}

TEST_F(StageTest, ASequenceEndsAtItsNextWaitOnceItsHostIsGoneAlsoWhereItWouldNotWait) {
  Witness& witness = Make("A");
  Frames(1);
  Told();
  witness.Run(witness.Vanish());
  // No frame has passed, so this sees what Run does by itself.
  EXPECT_EQ(Told().find("went on"), std::string::npos);
}

TEST_F(StageTest, ATweensLastStepIsLeftOutOnceItsOwnerIsGone) {
  Witness& owner = Make("Owner");
  Witness& moved = Make("Moved");
  int ends = 0;
  Tween::MoveX(moved.object(), 5, 0.05f).OnEnd(owner, [&] { ++ends; });
  Frames(3);
  EXPECT_EQ(ends, 1);
  Tween::MoveX(moved.object(), 9, 0.05f).OnEnd(owner, [&] { ++ends; });
  // The moved object stays, but the callback belongs to the owner and must not be called without
  // it.
  owner.object().Destroy();
  Frames(3);
  EXPECT_EQ(ends, 1);
}

TEST_F(StageTest, CopiesPointIntoThemselves) {
  Witness& parent = Make("Parent");
  Witness& child = Make("Child", &parent.object());
  Witness& outside = Make("Outside");
  parent.other = child.object();
  parent.friendOf = child;
  child.friendOf = outside;
  // The event gets its target from text, and the name in it is looked up from the child.
  TypeOf<Event>().Read(&child.onFrame, "Witness.Note(7)", &child.object());
  Object& copy = parent.object().Copy();
  Witness& copied = copy.Need<Witness>();
  EXPECT_EQ(copy.Name(), "Parent(Clone)");
  // References within the copied tree lead to the copy's own parts, while the one to Outside still
  // leads to the original.
  EXPECT_EQ(copied.other.Get(), copy.Find("Child"));
  EXPECT_EQ(copied.friendOf.Get(), copy.Find("Child")->Get<Witness>());
  EXPECT_EQ(copied.friendOf->friendOf.Get(), &outside);
  // With the original gone, the note below can come only from the copied child; both are named
  // "Child", so the story alone would not tell them apart.
  parent.object().Destroy();
  Told();
  copied.friendOf->onFrame.Invoke();
  EXPECT_EQ(Told(), "Child.note7 ");
}

TEST_F(StageTest, AFrameCountsAtMostATenthOfASecond) {
  Witness& witness = Make("A");
  Frames(1);
  Told();
  witness.Run(witness.Count(0.1f));
  Stage::Frame(5);
  // The frame of 5 seconds counts as 0.1, which is just enough for the first count.
  EXPECT_EQ(Told(), "A.1 ");
}

TEST_F(StageTest, PlacesFollowAnchorsTurnsAndParents) {
  Object& canvas = Object::Create("Canvas");
  canvas.size = {1000, 750};
  canvas.scale = {0.01f, 0.01f};
  Object& corner = Object::Create("Corner", &canvas);
  corner.anchorMin = corner.anchorMax = {1, 1};
  corner.pos = {-100, -75};
  // The canvas corner is at (500, 375) from its middle. Less (100, 75) that is (400, 300), and the
  // scale of 0.01 makes it (4, 3).
  EXPECT_FLOAT_EQ(corner.WorldPos().x, 4);
  EXPECT_FLOAT_EQ(corner.WorldPos().y, 3);
  Object& filled = Object::Create("Filled", &canvas);
  filled.anchorMin = {0, 0}, filled.anchorMax = {1, 1};
  filled.size = {-20, 0};
  // Between separate anchors the size is added to the stretch: 1000 - 20 and 750 + 0.
  EXPECT_EQ(filled.Size(), Vec2(980, 750));
  corner.turn.z = 90;
  Object& inner = Object::Create("Inner", &corner);
  inner.pos = {100, 0};
  Vec2 before = inner.WorldPos();
  // The turn of 90 degrees points the 100 to the side upwards, which adds 1 to the corner's 3.
  EXPECT_NEAR(before.y, 4, 1e-4);
  // Leaving the parent keeps the place and turn in the world, so the 90 degrees of the corner
  // become its own.
  inner.SetParent(nullptr);
  EXPECT_NEAR(Distance(before, inner.WorldPos()), 0, 1e-4);
  EXPECT_NEAR(inner.turn.z, 90, 1e-3);
}
