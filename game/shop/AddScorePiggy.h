#pragma once
// Fills the piggy bank with gems from won levels, for as long as its time runs.

struct AddScorePiggy {
  static constexpr auto GEMPIGGYBANK_COLLECT = "GEMPIGGYBANK_COLLECT";
  static constexpr auto endKey = "COUNT_DOWN_TIMER_PIGGYBANK";  // UTC
  static constexpr auto overKey = "Buy_piggy_bank";             // bought, or run out

  static void AddPiggyBankPoint(int levelStage);  // the star that the win brought
  static void CollectPiggy();
  static void ResetKeyPiggy();  // makes room for a new one when the last is over
};
