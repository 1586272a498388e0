#pragma once
// Finds mistakes in the database before a player does.
#include <map>
#include <string>
#include <vector>

#include "engine/base/Json.h"

class Restaurant;
using Tables = std::map<std::string, Json>;  // by name

// One line for each mistake: a table that is missing or has another shape, a name that no one reads, a row
// that the game needs, lists of rewards and amounts that do not pair up.
std::vector<std::string> CheckTables(const Tables& tables);

// Levels that nobody can win, or whose customers order what is not there yet.
std::vector<std::string> CheckLevels(const Restaurant& restaurant, const Tables& tables);
