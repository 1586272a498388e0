/*
 * Keeps the festival's score and decides what its boxes give, whether it runs and when it has
 * news. AddScore adds a point while Counts holds and the last box is still ahead. HasNews compares
 * the boxes reached with the highest one already told, which ShowNews records. Score, claims and
 * end time are read from Preferences at each call, so a change of week takes effect at once.
 */
#include "game/events/festival/FoodFest.h"

#include "game/core/Stamp.h"
#include "game/data/DataUtils.h"
#include "game/data/Receipts.h"
#include "game/events/festival/AddScoreFoodFest.h"
#include "game/ui/popups/UIController.h"

namespace {
constexpr int firstLevel = 25;
constexpr auto scoreKey = "SCORE_FOODFEST";

std::string ClaimKey(int box) { return Cat("CLAIM_BOX_FOODFEST", box); }
}  // namespace

int FoodFest::Box::Point() const {
  const FoodFestData& row = ConnectDB::FoodFestData;
  return number == 1 ? row.Point1 : number == 2 ? row.Point2 : row.Point3;
}

EventPrizes FoodFest::Box::Prizes() const {
  using DB = ConnectDB;
  return EventPrizes(number == 1   ? PairRewards(DB::IDReward1, DB::CountReward1)
                     : number == 2 ? PairRewards(DB::IDReward2, DB::CountReward2)
                                   : PairRewards(DB::IDReward3, DB::CountReward3));
}

bool FoodFest::Box::IsClaimed() const { return Preferences::Has(ClaimKey(number)); }

void FoodFest::Box::Claim() const {
  // Goods, receipt and mark belong together. The receipt takes its week from OPEN_EVENT, as in
  // "festival-5-2" for box 2 of week 5, so a claim has to come before that id changes.
  SaveTransaction together;
  Prizes().Grant("Reward_missionBig");
  Receipts::Note(Cat("festival-", Preferences::Int("OPEN_EVENT"), "-", number),
                 {.goods = Prizes().Rewards, .isGift = true});
  Preferences::SetText(ClaimKey(number), "ok");
}

int FoodFest::Score() { return Preferences::Int(scoreKey); }

int FoodFest::Kept() {
  // From the last box on the score counts in full, before it only the highest box reached: with
  // boxes at 10, 20 and 30, a player who has reached two keeps 20.
  if (boxes[2].IsReached()) return Score();
  int kept = 0;
  for (const Box& box : boxes)
    if (box.IsReached()) kept = std::max(kept, box.Point());
  return kept;
}

double FoodFest::SecondsLeft() {
  constexpr auto endKey = "TIME_END_FOODFEST";
  constexpr Stamp seenAhead{"FOODFEST_START_AHEAD", DateTime::UtcNow};
  DateTime end, told;
  if (!Dates::TryParseExactFormat(Preferences::Text(endKey), end)) return 0;
  if (const std::string start = Preferences::Text(startKey); Dates::TryParseExactFormat(start, told)) {
    // Of one that began under a clock ahead, the end moves with the start.
    Preferences::Transaction together;
    // A start moved two hours back adds -7200 seconds to the end. Both texts change in one
    // transaction, so the next call starts from the new start and doesn't shift the end twice.
    end = end.AddSeconds(*Stamp(startKey, DateTime::UtcNow).Get(seenAhead) - told);
    if (Preferences::Text(startKey) != start) Preferences::SetText(endKey, Dates::ConvertTimeToString(end));
  }
  return end - DateTime::UtcNow();
}

bool FoodFest::IsRunning() { return GameSetting::OpenFoodFest != 0 && SecondsLeft() > 0; }

bool FoodFest::Counts() { return GameData::OnGetLevel(1) >= firstLevel && IsRunning(); }

// The first time ever, the first time in a run, and for each box that is reached.
bool FoodFest::HasNews() {
  const int told = Preferences::Int("SHOW_FOODFEST");
  return Counts() && (!Preferences::Has("ShowFoodFest") || (GameSetting::OpenGame && !boxes[2].IsClaimed()) ||
                      std::ranges::any_of(
                          boxes, [told](const Box& box) { return box.number > told && box.IsReached(); }));
}

void FoodFest::ShowNews() {
  DataUtils::SetString("ShowFoodFest", "ok");
  GameSetting::OpenGame = false;
  // Ends at the highest box reached: from 1, with 2 and 3 reached, it stores 2 and then 3.
  for (const Box& box : boxes)
    if (box.IsReached() && Preferences::Int("SHOW_FOODFEST") < box.number)
      DataUtils::SetInt("SHOW_FOODFEST", box.number);
  UIController::Instance->InitFoodFest();
}

void AddScoreFoodFest::AddScore() {
  const FoodFest::Box& last = FoodFest::boxes[2];
  // The score stands still once the last box is reached, or claimed.
  if (!FoodFest::Counts() || last.IsReached() || last.IsClaimed()) return;
  Preferences::SetInt(scoreKey, FoodFest::Score() + 1);
  UIController::Instance->InitFoodFestNotice();
}
