#pragma once
// What the wheel's slots hold, which one is won, and the prize that the player has won but not yet got.
#include <optional>
#include <string>

#include "game/data/Rewards.h"

struct SpinPrize {
  static constexpr int slots = 8;

  static Reward Of(int slot);
  static std::string Key(int slot);  // for analytics
  static int SlotAt(int randRatio);  // 1 to 100, from the last slot down; the first one takes the rest
  static int Roll();                 // never a booster that the current level does not have yet

  // A prize is owed from the roll on, so that neither the popup's end nor the game's can lose it.
  static void Owe(const Reward& prize);
  static std::optional<Reward> Owed();
  static void PayAndShow();
  static void Pay();  // what is owed, if anything
};
