// Corners that a chef who plays well seldom gets into, and must get out of.
#include "game/kitchen/Chef.h"

#include <gtest/gtest.h>

namespace {
using enum Worktop::State;
using Kind = Worktop::Kind;
constexpr int Nothing = Worktop::Nothing;

// Meat is dish 1; cabbage from a pan of its own adds 1, gravy 2.
constexpr int kMeatPan = 0, kCabbagePan = 1, kGravy = 2;
// Each pair tells which dish becomes which. Cabbage turns 1 into 2 and 3 into 4, gravy 1 into 3
// and 2 into 4, so meat with both is 4 in either order.
Worktop Inn(std::vector<int> plates, Worktop::State meat = Cooking) {
  return {{{Kind::Pans, {{meat}}, true}, {Kind::Pans, {{Empty}}, true}},
          {{plates}},
          {{0, {{Nothing, 1}}, kMeatPan}, {0, {{1, 2}, {3, 4}}, kCabbagePan}, {0, {{1, 3}, {2, 4}}}}};
}

// Dough, then sauce (dish 1), then cheese (dish 2); one board, one oven.
Worktop Pizzeria(int board, Worktop::Place oven) {
  // Bare dough is dish 0, which is not the same as Nothing, an empty board.
  return {{{Kind::Ovens, {oven}}}, {{{board}, 0}}, {{0, {{Nothing, 0}}}, {0, {{0, 1}}}, {0, {{1, 2}}}}};
}

TEST(Chef, KnowsTheNextTap) {
  const struct {
    const char* what;
    Worktop top;
    std::vector<int> wanted;
    // Empty when the chef should wait.
    std::optional<Move> move;
  } cases[] = {
      {"a side dish waits for its meat", Inn({Nothing}), {2}, {}},
      {"and is started when that is there", Inn({1}), {4}, {{Move::Start, kCabbagePan}}},
      {"a spare plate in the way gets the topping", Inn({1, 2}), {4}, {{Move::Add, kGravy}}},
      {"food that burns soon goes before a guest", Inn({1, Nothing}, Late), {1}, {{Move::Add, 0}}},
      {"a wrong dish makes room", Inn({3}), {1}, {{Move::ThrowPlate, 0}}},
      {"but stays while there is some", Inn({3, Nothing}), {1}, {}},
      {"a burnt pan is emptied", Inn({Nothing}, Burnt), {1}, {{Move::ThrowPlace, kMeatPan}}},
      {"a pizza is never served raw", Pizzeria(2, {}), {2}, {{Move::Bake, 0}}},
      {"nor made twice", Pizzeria(1, {Cooking, 2}), {2}, {}},
      {"one that nobody wants frees its oven", Pizzeria(2, {Ready, 1}), {2}, {{Move::ThrowPlace, 0}}},
  };
  // For example, with plates 1 and 2 and dish 4 wanted, gravy finishes plate 2 at once, while
  // plate 1 would need cabbage too.
  for (const auto& one : cases) EXPECT_EQ(Chef(one.top).Next(one.wanted), one.move) << one.what;
}

TEST(Chef, CooksAheadAndCanBeToldToThrowNothingAway) {
  // blocked is the "wrong dish" case from above, where plate 0 is thrown away. With throwsAway off
  // there is no move left. idle has no guests, and its empty meat pan is started all the same.
  const Worktop idle = Inn({Nothing}, Empty), blocked = Inn({3});
  Chef eager(idle), thrifty(blocked);
  thrifty.throwsAway = false;
  EXPECT_EQ(eager.Next({}), (Move{Move::Start, kMeatPan}));
  EXPECT_FALSE(thrifty.Next({1}));
}
}  // namespace
