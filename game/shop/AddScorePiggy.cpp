/*
 * Turns a won level into gems for the piggy bank. A win first clears a finished bank at certain
 * levels, then records the unlock, and last adds gems to the stored count. Clearing comes before
 * collecting because a bought or expired bank takes no gems.
 */
#include "game/shop/AddScorePiggy.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/shop/PackLabels.h"

using G = GameSetting;

void AddScorePiggy::AddPiggyBankPoint(int levelStage) {
  constexpr int opens = G::LEVEL_UNLOCK_PIGGY_BANK;
  if (GameData::OnGetLevel(1) < opens) return;
  const std::vector<int> newPiggies =
      G::IDWorldMap == 1 ? std::vector{11, 31, 61} : std::vector{1, 31, 61, 91};
  if (levelStage == 1 && std::ranges::count(newPiggies, G::Num_Levels)) ResetKeyPiggy();
  if (DataManager::GetLevelStage(1, opens) > 1 || GameData::OnGetLevel() >= opens)
    Preferences::SetText("unlock_piggy", "oK");
  if (Preferences::Has("unlock_piggy")) CollectPiggy();
}

void AddScorePiggy::ResetKeyPiggy() {
  DateTime end;
  // A missing or unreadable end does not count as ended, so only a purchase clears such a bank.
  const bool ended = G::TryParseExactFormat(Preferences::Text(endKey), end) && end < DateTime::UtcNow();
  if (!ended && !Preferences::Has(boughtKey)) return;
  Preferences::Transaction together;
  for (const char* key : {boughtKey, GEMPIGGYBANK_COLLECT, endKey, "Open_Piggy_min", "Open_Piggy_max"})
    Preferences::Delete(key);
}

void AddScorePiggy::CollectPiggy() {
  const DateTime now = DateTime::UtcNow();
  DateTime end;
  if (Preferences::Has(boughtKey) || !G::TryParseExactFormat(Preferences::Text(endKey), end)) return;
  // An end that lies too far away is set anew: a level was won by this clock, so it holds.
  if (PackLabels::EndOf(endKey, now, G::TimePiggy) <= now) return;
  const int gems = Preferences::Int(GEMPIGGYBANK_COLLECT);
  if (gems >= G::GemPiggyMax) return;
  const bool few = gems < G::GemPiggyMin;
  G::CollectPiggy = true;
  G::GemCollectPiggy = few ? G::GemColPiggy1 : G::GemColPiggy2;
  const int more = gems + G::GemCollectPiggy;
  // From GemPiggyMin on, the sum is cut to GemPiggyMax, and the check above then turns later wins
  // away.
  Preferences::SetInt(GEMPIGGYBANK_COLLECT, few ? more : std::min(more, G::GemPiggyMax));
}
