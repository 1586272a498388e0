#pragma once
// An achievement as the table and the save have it at this moment.
#include <string>

#include "game/data/RewardTables.h"

class Achievement {
 public:
  explicit Achievement(int type);

  const int type;
  const int score;
  const int levelDone;  // tiers that were claimed

  // Tiers count from 1.
  int Tiers() const;
  int Target(int tier) const;
  int Gems(int tier) const;
  std::string Name(int tier) const;  // with the tier's numeral
  std::string Content(int tier) const;

  bool IsComplete() const { return levelDone >= Tiers(); }
  bool IsClaimable() const { return !IsComplete() && score >= Target(levelDone + 1); }

  int Announced() const;  // the highest tier that the map has told of
  void SetAnnounced(int tier) const;

 private:
  const TableAchievement& row_;

  std::string Term(const char* stem) const;
};
