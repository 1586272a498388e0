#pragma once
// What the achievements count. The values are their ids in the table "Achievement" and in saves.
enum class Award {
  DaysPlayed = 1,
  Likes,
  Customers,
  Combos3,  // dishes served in one go
  Combos4,
  Combos5,
  MoreCustomers,  // taken to go on with a level
  MoreTime,
  Donuts,
  Wins1,  // in restaurant 1
  Lobster,
  Crab,
  Wins3,
  Pancakes,
  Eggs,
  Wins2,
  Gems,
  Combos6,
  Combos7,
  Combos8,
  StationUpgrades,
  IngredientUpgrades,
  LevelsPassed,  // of world 1
  Dishes,
  Burgers,
  HotDogs,
  Wins4,
  Duck,
  Fish,
  Wins5,
  Bread,
  SpanishEggs,
  Wins6,
  Meat,
  Toast,
  Wins7,
  Pizza,
  Pies,
  Wins8
};
