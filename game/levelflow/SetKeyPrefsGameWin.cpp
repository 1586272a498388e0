/*
 * Records a won level in the saved progress. SetKeyPrefs takes its steps in order: bonus level,
 * key, card, star, stage, report, and last the unlocking of the next level. World and level are
 * read from GameSetting throughout, so these must still name the won level when it is called. The
 * done marks in Preferences keep a replay from earning a key or card again.
 */
#include "game/levelflow/SetKeyPrefsGameWin.h"

#include "engine/device/Reports.h"
#include "game/core/GameSetting.h"
#include "game/core/RestaurantFacts.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/services/MyFirebaseTracking.h"

namespace {
constexpr int kToNextBonus = 21;  // from the last bonus level of a restaurant

// Builds the Preferences key of one level: "KeyDone" in world 2, level 14 gives "KeyDone2_14".
std::string Mark(const char* kind) {
  return Cat(kind, GameSetting::IDWorldMap, "_", GameSetting::Num_Levels);
}

// Counted through all worlds.
int GlobalLevel(int world, int level) {
  // Each entry is the number of levels in the worlds before: level 5 of world 2 becomes
  // LevelCount(1) + 5. A world outside 1 to 3 gives 0.
  constexpr int before[] = {0, LevelCount(1), LevelCount(1) + LevelCount(2)};
  return world >= 1 && world <= 3 ? level + before[world - 1] : 0;
}

void TakeKey() {
  const int world = GameSetting::IDWorldMap, level = GameSetting::Num_Levels;
  GameSetting::isShowKey = true;
  Preferences::SetInt(Mark("KeyDone"), 1);
  DataManager::SyncKey(level, 1);
  // Must come before CheckCompleteRes, which compares the world's key total and would otherwise
  // miss the key just found.
  DataManager::AddWorldmapKeys(world, 1);
  GameSetting::AddScoreDailyTask(DailyTask::Keys, 1);
  SetKeyPrefsGameWin::CheckCompleteRes();
  if (level >= 31 && level <= 60 && GameSetting::CheckFullKeyGroup(level))
    MyFirebaseTracking::TrackGetFullKeyGroup(GameSetting::IDRestaurant, GameSetting::LevelStartGroupKey,
                                             GameSetting::LevelEndGroupKey, GameSetting::isUserTest);
}

void TakeCard() {
  GameSetting::isShowCard = true;
  Preferences::SetInt(Mark("CardDone"), 1);
  DataManager::SyncCard(GameSetting::Num_Levels, 1);
  GameSetting::AddScoreDailyTask(DailyTask::Cards, 1);
  DataManager::m_DataCurrency.TotalCard += 1;
}

// Moves the world's bonus level on by one, or over the gap after the restaurant's last one. If
// that last one is 40, then 39 becomes 40 and 40 becomes 61. A result beyond the world's level
// count starts again at SelectLevel.
void AdvanceBonus() {
  const std::string key = Cat("BonusLevelWorld", GameSetting::IDWorldMap);
  const int now = Preferences::Int(key);
  const int next = now == SetKeyPrefsGameWin::MaxLevelRes() ? now + kToNextBonus : now + 1;
  Preferences::SetInt(key,
                      next > LevelCount(GameSetting::IDWorldMap) ? SetKeyPrefsGameWin::SelectLevel() : next);
}

void ReportWin() {
  if (!GameSetting::isCheck2Day) return;
  auto values = SetKeyPrefsGameWin::Result();
  GameSetting::AppsFlyerLogEvent("GameWin", &values);
}
}  // namespace

std::map<std::string, std::string> SetKeyPrefsGameWin::Result() {
  return {{"Level", Cat(GameSetting::Num_Levels)},      {"Coin", Cat(GameSetting::Current_Coins)},
          {"Dishes", Cat(GameSetting::Current_Dishes)}, {"Likes", Cat(GameSetting::Current_Likes)},
          {"TypeLeve", Cat(GameSetting::Type_Level)},   {"Goal", Cat(GameSetting::GOAL)}};
}

bool SetKeyPrefsGameWin::EarnsKey(int stage) {
  const int world = GameSetting::IDWorldMap, level = GameSetting::Num_Levels;
  // The stage must match exactly; a higher one does not earn the key. Extra levels earn none.
  return !GameSetting::isPlayLevelExtra && !GameSetting::CheckKeyDone(world, level) &&
         stage == ConnectDB::GetKeyLevel(level, world);
}
bool SetKeyPrefsGameWin::EarnsCard(int stage) {
  const int world = GameSetting::IDWorldMap, level = GameSetting::Num_Levels;
  return !GameSetting::isPlayLevelExtra && !GameSetting::CheckCardDone(world, level) &&
         stage == ConnectDB::GetCardLevel(level, world);
}

void SetKeyPrefsGameWin::SetKeyPrefs(int _levelStage) {
  const int world = GameSetting::IDWorldMap, level = GameSetting::Num_Levels;
  if (GameSetting::IsBonusLevel) AdvanceBonus();
  if (EarnsKey(_levelStage)) TakeKey();
  if (EarnsCard(_levelStage)) TakeCard();
  if (!GameSetting::isPlayLevelExtra) DataManager::m_DataCurrency.TotalStars += 1;
  DataManager::SetLevelStage(world, level, _levelStage);
  ReportWin();

  // Capped at the world's last level, so winning that one gives next == last and unlocks nothing
  // beyond it.
  const int last = LevelCount(world), next = std::min(level + 1, last);
  auto& unlocked = DataManager::GetDataWorld(world).UnlockState;
  // Only a win at the edge of progress gets in here. Replaying level 5 with 20 unlocked gives next
  // 6 and leaves UnlockState alone.
  if (unlocked < next) {
    unlocked = next;
    if (GameSetting::isCheck2Day) GameSetting::AppsFlyerLogEvent("Level_Unlock");
    SetMaxLevel(_levelStage, world, next);
  } else if (next == last && unlocked == next) {
    // At the end of a world UnlockState no longer grows, so the note is brought up to date here if
    // it lags behind. Its text is level, dash, rank: "45-2" is read as 45, and is rewritten only
    // when that is below the global number of the last level.
    const std::string noted = Preferences::Text("MAX_LEVEL");
    int reached = 0;
    if (ReadNumber(noted.substr(0, noted.find('-')), reached) && reached < GlobalLevel(world, next))
      SetMaxLevel(_levelStage, world, next);
  }
}

void SetKeyPrefsGameWin::SetMaxLevel(int _rank, int _worldmap, int level) {
  Preferences::SetText("MAX_LEVEL", Cat(GlobalLevel(_worldmap, level), "-", _rank));
}

void SetKeyPrefsGameWin::CheckCompleteRes() {
  const int world = GameSetting::IDWorldMap, keys = DataManager::GetWorldMapKeys(world);
  for (const RestaurantFacts& restaurant : RestaurantFacts::All()) {
    // The total must equal the restaurant's figure exactly, so this has to run after each single
    // key; a jump past the figure would not be noticed.
    if (restaurant.levels.world != world || restaurant.keys != keys) continue;
    const std::string mark = Cat("TrackCompleteRes", restaurant.id);
    // The mark outlives the session, which is what makes the report happen once.
    if (Preferences::Has(mark)) return;
    Attribution::Event(Cat("CompleteRes", restaurant.id));
    Preferences::SetText(mark, "ok");
    MyFirebaseTracking::TrackCompleteRes(restaurant.id, GameSetting::isUserTest);
  }
}

int SetKeyPrefsGameWin::SelectLevel() { return GameSetting::IDWorldMap == 1 ? 31 : 21; }

int SetKeyPrefsGameWin::MaxLevelRes() {
  const RestaurantFacts* restaurant = RestaurantFacts::Find(GameSetting::IDRestaurant);
  return restaurant ? restaurant->lastBonus : 0;
}
