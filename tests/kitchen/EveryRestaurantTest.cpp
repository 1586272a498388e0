// What a restaurant lacks is seen here, not by a player: a missing row would only mean that nothing happens.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <sstream>

#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "game/core/GameConstan.h"
#include "game/core/RestaurantFacts.h"
#include "game/data/ConnectDB.h"
#include "game/kitchen/Kitchen.h"
#include "game/levelflow/LostLevel.h"
#include "game/upgrades/UpgradeItem.h"

// Each restaurant gets a list of named conditions, and EXPECT lets the loop go on after a failure,
// so one run names every gap by restaurant and column.
TEST(EveryRestaurant, HasAllThatTheGameAsksFor) {
  const auto openings = ConnectDB::Load<std::map<int, TableRewardRest>>("RewardRest");
  const auto exchange = ConnectDB::Load<std::map<int, TableConvertGem>>("GemRestConvert");
  for (const RestaurantFacts& facts : RestaurantFacts::All()) {
    if (!facts.levels.world) continue;  // still to come
    const Kitchen& kitchen = Kitchen::Of(facts.id);
    const auto items = UpgradeItem::Of(facts.id);
    // Restaurant 1 is exempt from the site, mapIndex and RewardRest conditions: they begin with
    // !opensForKeys and so hold for it at once.
    const bool opensForKeys = facts.id > 1;
    // Everything becomes a bool: a bare number or count passes when it is not 0, whereas site,
    // building, sign and bin are compared with 0 because 0 is a valid index there. A text is
    // tested by its first character, so an empty one fails.
    const std::pair<const char*, bool> columns[] = {
        {"levels", facts.levels.first > 0 && facts.levels.last > facts.levels.first},
        {"keys", facts.keys},
        {"lastBonus", facts.lastBonus},
        {"wins", facts.wins != Award()},
        {"site", !opensForKeys || (facts.site >= 0 && facts.building >= 0 && facts.sign >= 0)},
        {"mapIndex", !opensForKeys || facts.mapIndex},
        {"lstIdRestaurant", std::ranges::count(GameConstan::lstIdRestaurant, facts.id)},
        {"a row of the table RewardRest", !opensForKeys || openings.contains(facts.id)},
        {"a row of the table GemRestConvert", exchange.contains(facts.id)},
        {"upgrade items", !items.empty()},
        {"stations", !kitchen.stations.empty()},
        {"clocks", !kitchen.clocks.empty()},
        {"layers", !kitchen.layers.empty()},
        {"bin", kitchen.bin >= 0},
        {"music", *kitchen.music && kitchen.volume},
        {"unlocks", *kitchen.unlockKey && !kitchen.unlocks.empty()},
        {"flights", !kitchen.flights.empty()},
        {"recipes", !kitchen.recipes.empty()},
        {"drink", *kitchen.drink.fills.text && *kitchen.drink.full.text && *kitchen.drink.empty.text},
        {"counted", !kitchen.counted.empty()},
        {"helped", !kitchen.helped.empty()},
        {"lessonWaits", kitchen.lessonWaits[0].number || kitchen.lessonWaits[0].donut}};
    for (const auto& [column, filled] : columns) EXPECT_TRUE(filled) << facts.name << ": " << column;

    // Dishes are numbered from 1 and stored from 0, so dish 3 has its price in dishes[2]. The size
    // is checked first, which keeps a number that is too high from being used as an index.
    for (const Recipe& recipe : kitchen.recipes)
      EXPECT_TRUE(recipe.dish <= int(kitchen.dishes.size()) &&
                  !kitchen.dishes[size_t(recipe.dish - 1)].items.empty())
          << facts.name << ": dishes has no price for " << recipe.dish;
    // An item without a flag passes; one with a flag needs an entry in upgraded that carries the
    // same flag.
    for (const UpgradeItem& item : items)
      EXPECT_TRUE(!item.flag || std::ranges::count(kitchen.upgraded, item.flag, &UpgradeShow::flag))
          << facts.name << ": upgraded lacks item " << item.id;
  }
}

// A row that was left at 0 would open, and animate, another restaurant's house.
TEST(EveryRestaurant, HasPlacesOfItsOwnOnTheMap) {
  // The key joins the world with a text such as "site 3", so equal numbers clash only within the
  // same world and list. The value names the restaurant that took the place first.
  std::map<std::pair<int, std::string>, const char*> taken;
  for (const RestaurantFacts& facts : RestaurantFacts::All()) {
    if (!facts.levels.world) continue;
    // Building and sign share one list name, so they may not be equal even within a single
    // restaurant.
    const std::pair<const char*, int> places[] = {{"upgrade", facts.upgrade},
                                                  {"site", facts.site},
                                                  {"animResUnlock", facts.building},
                                                  {"animResUnlock", facts.sign},
                                                  {"mapIndex", facts.mapIndex}};
    for (const auto& [list, place] : places) {
      // A negative number claims no place and cannot clash.
      if (place < 0) continue;
      // try_emplace leaves an existing entry alone, so on a clash other still leads to the earlier
      // owner for the message.
      const auto& [other, isFree] =
          taken.try_emplace({facts.levels.world, Cat(list, " ", place)}, facts.name);
      EXPECT_TRUE(isFree) << facts.name << ": " << list << " " << place << " is that of " << other->second;
    }
  }
}

// The level tables are made from descriptions that tell the same.
TEST(EveryRestaurant, SellsItsDishesForWhatTheLevelsCountOn) {
  for (const RestaurantFacts& facts : RestaurantFacts::All()) {
    if (!facts.levels.world) continue;
    // A file that is missing fails once, and then reads as having no lines, so the loop below is
    // simply skipped.
    const auto description = Files::Read(Files::Asset(Cat("database/levels/res", facts.id, ".txt")));
    EXPECT_TRUE(description) << facts.name << ": no description of its levels";
    std::istringstream lines(description.value_or(""));
    // Filled by the part lines and read by the dish lines, so a part has to be declared above the
    // first dish that uses it; at() throws otherwise.
    std::map<std::string, int> items;
    for (std::string line, word, part; std::getline(lines, line);) {
      // Cuts off what follows a #. Without one, find returns npos and substr keeps the whole line.
      std::istringstream words(line.substr(0, line.find('#')));
      int number, tip;
      if (!(words >> word)) continue;
      if (word == "part" && words >> part >> number) items[part] = number;
      // The word after the tip is read but not looked up: in "dish 3 2 burger bun meat" only bun
      // and meat count as parts.
      if (word != "dish" || !(words >> number >> tip >> part)) continue;
      std::vector<int> parts;
      while (words >> part) parts.push_back(items.at(part));
      // The order in the text does not matter, but repeated parts do, as they stay in the vector.
      // The items in the kitchen's table must therefore be in ascending order.
      std::ranges::sort(parts);
      const DishPrice& dish = Kitchen::Of(facts.id).dishes.at(size_t(number - 1));
      EXPECT_EQ(dish.items, parts) << facts.name << ": " << number;
      EXPECT_EQ(dish.tip, tip) << facts.name << ": " << number;
    }
  }
}

TEST(EveryRestaurant, CountsItsUpgrades) {
  // The entry for a restaurant is at its number less one, so restaurant 6 is expected to have 34
  // steps.
  const int steps[] = {16, 28, 32, 32, 28, 34, 32, 34};
  for (int restaurant = 1; restaurant <= 8; ++restaurant)
    EXPECT_EQ(LostLevel::GetMaxUpgrade(restaurant), steps[restaurant - 1]) << restaurant;
}
