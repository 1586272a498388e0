/*
 * Joins an achievement's row in the table with the player's score and claimed tiers from the save.
 * Score and claimed tiers are read once, in the constructor, so after a claim a new object is
 * needed to see the change.
 */
#include "game/rewards/Achievement.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/draw/Words.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

namespace {
constexpr std::array numerals{"I", "II", "III", "IV", "V"};

// Turns a tier into an array index and holds it in range: 0 gives 0, 3 gives 2 and 9 gives 4.
size_t Index(int tier) { return size_t(std::clamp(tier, 1, int(numerals.size())) - 1); }
}  // namespace

Achievement::Achievement(int type)
    : type(type),
      score(DataManager::GetDataAchievement().GetScoreAchiment(type)),
      levelDone(DataManager::GetDataAchievement().GetLevelDoneAchiment(type)),
      row_(ConnectDB::_tableAchievement.at(type)) {}

// Capped at five, the number of numerals, whatever the table says.
int Achievement::Tiers() const { return std::min(row_.NumAchivement, int(numerals.size())); }
int Achievement::Target(int tier) const { return std::array{NAMES_5(row_.Level)}[Index(tier)]; }
int Achievement::Gems(int tier) const { return std::array{NAMES_5(row_.Reward)}[Index(tier)]; }

// Type 3 with the stem "AchieName" gives "Achievement/AchieName3"; type 11 alone gets a "b" at the
// end.
std::string Achievement::Term(const char* stem) const {
  return Cat("Achievement/", stem, type, type == 11 ? "b" : "");
}

// Words without a place for the numeral or the target stand as they are.
std::string Achievement::Name(int tier) const {
  return Words::Get(Term("AchieName"), {{"", numerals[Index(tier)]}});
}
std::string Achievement::Content(int tier) const {
  return Words::Get(Term("AchieContent"), {{"", Cat(Target(tier))}});
}

int Achievement::Announced() const { return Preferences::Int(Cat("ShowAchievementNum", type)); }
void Achievement::SetAnnounced(int tier) const { Preferences::SetInt(Cat("ShowAchievementNum", type), tier); }
