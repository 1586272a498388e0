#pragma once
// Fills the piggy bank with gems from won levels, for as long as its time runs.

struct AddScorePiggy {
  static constexpr auto GEMPIGGYBANK_COLLECT = "GEMPIGGYBANK_COLLECT";
  // Its time is over from there on, and goes on when a clock that stood ahead is set right.
  static constexpr auto endKey = "COUNT_DOWN_TIMER_PIGGYBANK";  // UTC
  static constexpr auto boughtKey = "Buy_piggy_bank";

  static void AddPiggyBankPoint(int levelStage);  // the star that the win brought
  static void CollectPiggy();
  static void ResetKeyPiggy();  // makes room for a new one when the last is over
};
