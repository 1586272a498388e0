/*
 * Checks in which order listeners hear an event and what happens when the list changes or fails
 * during a round. Three listeners sit on objects named a, b and c and append their names to one
 * shared text, so the text that Dispatch returns is the order of the calls. Listen registers them
 * for the same event, and the hook in each listener lets a test interfere in the middle of a
 * round.
 */
#include "game/core/EventDispatcher.h"

#include <gtest/gtest.h>

#include "engine/objects/Stage.h"

namespace {
class Listener : public Component {
 public:
  static inline std::string heard;  // by all, in order
  // Runs after the name is noted, while the dispatcher is still in its round.
  std::function<void()> also;

  void Hear() {
    heard += object().Name();
    if (also) also();
  }
  void HearNumber(EventName name, const Payload& payload) { heard += NameOf(name) + payload.Text(); }
};
COMPONENT(Listener, Component);

class EventDispatcherTest : public testing::Test {
 protected:
  EventDispatcher& bus = EventDispatcher::instance;
  Listener& a = Object::Create("a").Add<Listener>();
  Listener& b = Object::Create("b").Add<Listener>();
  Listener& c = Object::Create("c").Add<Listener>();

  void Listen(Listener& who, int priority = 0) {
    bus.AddListener(EventName::PlusHeart, {&who, &Listener::Hear}, priority);
  }
  std::string Dispatch(const Payload& payload = {}) {
    // Cleared first, so the result covers one round. If a listener throws, the return is not
    // reached and heard has to be read directly.
    Listener::heard.clear();
    bus.Dispatch(EventName::PlusHeart, payload);
    return Listener::heard;
  }
};
}  // namespace

TEST_F(EventDispatcherTest, TheNewestListenerHearsFirst) {
  Listen(a), Listen(b), Listen(c);
  EXPECT_EQ(Dispatch(), "cba");
}

TEST_F(EventDispatcherTest, LowerPrioritiesHearFirst) {
  Listen(a, 5), Listen(b, 1), Listen(c, 3);
  Listener& d = Object::Create("d").Add<Listener>();
  Listener& e = Object::Create("e").Add<Listener>();
  Listen(d, 3), Listen(e, 5);
  // Ties go both ways here: at 3 the later d comes before c, at 5 the later e comes after a.
  EXPECT_EQ(Dispatch(), "bdcae");
}

TEST_F(EventDispatcherTest, OneOperationOfOneObjectIsRegisteredOnce) {
  Listen(a), Listen(a), Listen(b);
  // The same object with another method is an entry of its own, so removing Hear leaves HearNumber
  // in place.
  bus.AddListener(EventName::PlusHeart, {&a, &Listener::HearNumber});
  EXPECT_EQ(Dispatch(7), "PlusHeart7ba");
  bus.RemoveListener(EventName::PlusHeart, {&a, &Listener::Hear});
  EXPECT_EQ(Dispatch(7), "PlusHeart7b");
}

TEST_F(EventDispatcherTest, ChangesDuringARoundCountFromTheNextOne) {
  Listen(a), Listen(b);
  b.also = [&] {
    bus.RemoveListener(EventName::PlusHeart, {&a, &Listener::Hear});
    Listen(c);
  };
  // The round keeps the list it began with: a still hears though b has removed it, and c doesn't
  // yet. In the second round b adds c again, which changes nothing.
  EXPECT_EQ(Dispatch(), "ba");
  EXPECT_EQ(Dispatch(), "cb");
}

TEST_F(EventDispatcherTest, AListenerThatIsGoneIsDropped) {
  Listen(a), Listen(b), Listen(c);
  // Holds a Ref, which turns false once the object is gone, so the second round doesn't destroy it
  // again.
  c.also = [gone = Ref(a)] {
    if (gone) gone->object().Destroy();
  };
  // Unlike a listener that is removed, one that is destroyed is skipped in the same round.
  EXPECT_EQ(Dispatch(), "cb");
  Stage::Frame(0.02);
  EXPECT_EQ(Dispatch(), "cb");
}

TEST_F(EventDispatcherTest, AnErrorReachesTheSenderAndEndsTheRoundOnly) {
  Listen(a), Listen(b);
  b.also = [] { throw std::runtime_error("no"); };
  EXPECT_THROW(Dispatch(), std::runtime_error);
  EXPECT_EQ(Listener::heard, "b");
  // Both are still registered after the error, and the next round is complete.
  b.also = {};
  EXPECT_EQ(Dispatch(), "ba");
}
