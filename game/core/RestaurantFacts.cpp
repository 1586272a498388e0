/*
 * Holds the fixed table of restaurants and gives it out whole or one row at a time. The position
 * is the key: restaurant n stands at index n - 1, so rows must stay in the order of their ids.
 */
#include "game/core/RestaurantFacts.h"

#include <iterator>

namespace {
constexpr RestaurantFacts restaurants[] = {
    {1, "Love Cake", {1, 1, 10}, 10, 10, Award::Wins1, 0, -1, -1, -1, {}, {}, 0},
    {2, "The Breakfast Place", {1, 11, 30}, 30, 40, Award::Wins2, 1, 0, 0, 2, {-125, 40}, {-113, 59}, 10},
    {3, "Seafood Buffet", {1, 31, 60}, 60, 70, Award::Wins3, 2, 1, 1, 3, {420, 52}, {452, 90}, 30},
    {4, "Burger Corner", {1, 61, 90}, 90, 30, Award::Wins4, 3, 2, 5, 4, {-514, 20}, {-493, 50}, 60},
    {5, "Roman de Paris ", {2, 1, 30}, 30, 60, Award::Wins5, 0, 0, 0, 1, {-140, 10}, {-125, 80}, 1},
    {6, "Ole' Spain", {2, 31, 60}, 60, 90, Award::Wins6, 1, 1, 2, 3, {486, 60}, {490, 90}, 34},
    {7, "Brotzeit German", {2, 61, 90}, 90, 30, Award::Wins7, 2, 2, 4, 5, {-520, 57}, {-500, 100}, 62},
    {8, "Pizza Bella", {2, 91, 130}, 120, 60, Award::Wins8, 3, 3, 6, 7, {-1180, 57}, {-1150, 110}, 92},
    {9, "New Restaurant"},
};
}  // namespace

// Includes the row that is still to come, which Find refuses, so whoever walks the span has to
// look at levels.world.
std::span<const RestaurantFacts> RestaurantFacts::All() { return restaurants; }

const RestaurantFacts* RestaurantFacts::Find(int restaurant) {
  // The range is tested first, so that the index is valid when the world is read. 0 and 10 fail
  // the range; 9 passes it but has world 0.
  const bool exists = restaurant >= 1 && restaurant <= int(std::size(restaurants)) &&
                      restaurants[restaurant - 1].levels.world;
  return exists ? &restaurants[restaurant - 1] : nullptr;
}
