#pragma once
// What tournaments and the festival give: unlimited lives, most boosters, coins, gems and cards. Other kinds
// are neither given nor shown.

#include <map>

#include "engine/time/Sequence.h"
#include "game/data/Rewards.h"

struct EventPrizes {
  std::vector<Reward> Rewards;

  explicit EventPrizes(std::vector<Reward> rewards);
  static EventPrizes Read(std::string_view json);  // a list of ItemReward, from the server

  void Grant(const std::string& source) const { GrantRewards(Rewards, {source, source, source}); }
  void ShowReviewReward() const;  // in the preview that was just opened
  // In a reward box, as soon as no other one is open.
  static Sequence CreateDataBoxReward(EventPrizes prizes, void (*open)());

  // For a box that shows each kind once, however many weeks have brought it.
  static void Join(std::vector<Reward>& box, const Reward& reward);

  // What an event has paid at its end, since the player had reached it and not claimed. The map shows it in
  // its turn, in one box for each title.
  static inline std::map<std::string, std::vector<Reward>> missed;
  static void NoteMissed(const std::string& title, const std::vector<Reward>& rewards);  // `title` is a term
  static void ShowMissed();
};
