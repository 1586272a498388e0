// The festival goes from week to week. The points and claims of another week than the one that runs lie aside
// under its id, so a clock that stands ahead for a moment wipes nothing and brings no gift twice.
#include "game/events/festival/FoodFest.h"
#include "game/net/APIResults.h"

namespace {
constexpr const char* ofOneWeek[] = {"SCORE_FOODFEST", "SHOW_FOODFEST", "CLAIM_BOX_FOODFEST1",
                                     "CLAIM_BOX_FOODFEST2", "CLAIM_BOX_FOODFEST3"};

std::string Aside(std::string_view key, int week) { return Cat(key, "_", week); }

void Move(std::string_view from, std::string_view to) {
  Preferences::Set(to, Preferences::Get(from));
  Preferences::Delete(from);
}

void Note(int id, const std::string& end) {
  GameSetting::OpenFoodFest = id;
  Preferences::SetInt("OPEN_EVENT", id);
  Preferences::SetText("TIME_END_FOODFEST", end);
}
}  // namespace

void APIGetEventInfoResult::TakeWeek(const EventFoodFest& week) {
  if (Preferences::Has("OPEN_EVENT") && Preferences::Int("OPEN_EVENT", GameSetting::OpenFoodFest) == week.id)
    return;
  SaveTransaction together;
  if (FoodFest::SecondsLeft() <= 0) {
    SetKeyFoodFest(week.id, week.time_to);
  } else {
    // Only a clock that stood ahead has begun one that ends later. What was won in it goes on in this one,
    // unless that has its own.
    DateTime end, told;
    Dates::TryParseExactFormat(Preferences::Text("TIME_END_FOODFEST"), end);
    if (!Dates::TryParseExactFormat(week.time_to, told) || told >= end) return;
    if (Preferences::Has(Aside(ofOneWeek[0], week.id))) SetKeyFoodFest(week.id, week.time_to);
    else Note(week.id, week.time_to);
  }
  Preferences::SetText(FoodFest::startKey, week.time_from);
}

void APIGetEventInfoResult::SetKeyFoodFest(int openff, const std::string& TimeFoodFest) {
  SaveTransaction together;
  for (const FoodFest::Box& box : FoodFest::boxes) {
    if (!box.IsDue()) continue;
    box.Claim();
    EventPrizes::NoteMissed("FoodFest/Title", box.Prizes().Rewards);
  }
  const int last = Preferences::Int("OPEN_EVENT");
  for (const char* key : ofOneWeek) {
    Move(key, Aside(key, last));
    Move(Aside(key, openff), key);
  }
  Note(openff, TimeFoodFest);
}
