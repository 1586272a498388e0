/*
 * Keeps the day's tasks and gift boxes in the preferences: which row each group shows, the scores,
 * and what has been claimed. When IsOver is true, Wipe has to run before Draw, because Draw keeps
 * whatever is still valid and fills in the rest. That also lets Draw run again during the day
 * without changing the tasks. A group's row is stored counted from 1, so that 0 can mean none,
 * while the rows in the tables count from 0.
 */
#include "game/rewards/TaskDay.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/core/RestaurantFacts.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/decoration/DecorateController.h"
#include "game/map/path/KeyGates.h"
#include "game/net/APIResults.h"
#include "game/upgrades/UpgradeItem.h"

namespace {
constexpr auto drawnKey = "RANDOM_DAILY_1", giftKey = "DAILY_TASK_GIFT";
constexpr Stamp end{"COUNT_TIME_DAILYTASK_1", DateTimeUtils::GetTomorrowTimeStamp};  // the day's last second

std::string ShownKey(int group) { return Cat("SHOW_DAILY_TASK", group); }
std::string ScoreKey(int idTask) { return Cat("ScoreTask", idTask); }
std::string DoneKey(int idTask) { return Cat("DONE_DAILY_TASK", idTask); }
std::string BoxKey(int box) { return Cat("CLAIM_GIFT_DAILYTASK", box); }
// The upper bound of Range is left out, so a count of 3 gives 1, 2 or 3.
int OneOf(size_t count) { return Random::Range(1, int(count) + 1); }

int LevelsWithout(bool (*has)(int world, int level)) {
  int count = 0;
  for (int world : {1, 2})
    for (int level = 1; level <= LevelCount(world); ++level) count += !has(world, level);
  return count;
}

// The caller names the member to add up, so one walk over the open restaurants serves both steps
// and coins.
int Upgrades(int UpgradeItem::Left::* what) {
  int sum = 0;
  for (const RestaurantFacts& restaurant : RestaurantFacts::All())
    if (restaurant.levels.world && KeyGates::IsOpen(restaurant.id))
      sum += UpgradeItem::LeftIn(restaurant.id).*what;
  return sum;
}

// How much of it the game still has for the player. Most things never end.
int LeftOf(DailyTask task) {
  switch (task) {
    case DailyTask::Cards:
      return LevelsWithout(GameSetting::CheckCardDone);
    case DailyTask::Keys:
      return LevelsWithout(GameSetting::CheckKeyDone);
    case DailyTask::Gates:
      return KeyGates::CountClosed(false);
    case DailyTask::Restaurants:
      return KeyGates::CountClosed(true);
    case DailyTask::Upgrades:
      return Upgrades(&UpgradeItem::Left::steps);
    case DailyTask::UpgradeCoins:
      return Upgrades(&UpgradeItem::Left::coins);
    case DailyTask::Decorations:
      return DecorateController::CountToBuild();
    default:
      // The largest int passes the test against any goal.
      return std::numeric_limits<int>::max();
  }
}
}  // namespace

// Gives the rows, counted from 0, whose level is reached and whose goal can still be met. A task
// for 5 cards is left out when just 3 are missing in the game.
std::vector<int> TaskDay::OpenRows(int group) {
  const std::vector<TableDailyTask>& rows = ConnectDB::_tableDailyTask.at(group);
  std::vector<int> open;
  for (int row = 0; row < int(rows.size()); ++row) {
    const TableDailyTask& task = rows[size_t(row)];
    if (GameData::OnGetLevel(1) >= task.Level && LeftOf(DailyTasks::CountedBy(task.IdTask)) >= task.Goal)
      open.push_back(row);
  }
  return open;
}

void TaskDay::Draw() {
  const bool drawn = Preferences::Has(drawnKey);
  Preferences::Transaction together;
  // A day whose end cannot be read would last for ever.
  if (!drawn || !end.Get()) end.SetNow();
  // The gift set is drawn once a day, so the contents of the boxes stay the same until Wipe.
  if (!drawn) {
    ConnectDB::LoadGiftDailyTask();
    Preferences::SetInt(giftKey, OneOf(ConnectDB::_tableGiftDailyTask.size()));
    Preferences::SetText(drawnKey, "Ok");
  }
  // Also for a row that the table has lost since, or the day's last box could not be reached.
  ConnectDB::LoadDataDailyTask();
  for (const auto& [group, rows] : ConnectDB::_tableDailyTask) {
    const int shown = Preferences::Int(ShownKey(group));
    // A stored row that the table still has is kept.
    if (shown > 0 && shown <= int(rows.size())) continue;
    const std::vector<int> open = OpenRows(group);
    // Counts from 1 in both cases. With rows 0 and 4 open, a draw of 2 picks row 4, which is
    // stored as 5. If no row is open, the whole group takes part, so that it still shows a task.
    const int any = OneOf(open.empty() ? rows.size() : open.size());
    Preferences::SetInt(ShownKey(group), open.empty() ? any : open[size_t(any - 1)] + 1);
  }
  GameSetting::OnSetdataDailyTask();
}

// The end of the day is not deleted here; with the drawn key gone, the next Draw sets a new one.
void TaskDay::Wipe() {
  Preferences::Transaction together;
  for (const char* key : {drawnKey, giftKey, "DAILYTASK_NUM_WATCHED_F5"}) Preferences::Delete(key);
  for (const auto& [group, rows] : ConnectDB::_tableDailyTask) {
    Preferences::Delete(ShownKey(group));
    // Goes over the whole table and not just the shown rows, as Replace may have changed those
    // during the day.
    for (const TableDailyTask& row : rows) {
      Preferences::Delete(ScoreKey(row.IdTask));
      Preferences::Delete(DoneKey(row.IdTask));
    }
  }
  for (int box = 0; box < boxes; ++box) Preferences::Delete(BoxKey(box));
}

bool TaskDay::IsOver() { return end.Days() > 0; }

// ---- Tasks ----

bool TaskDay::IsClaimed(int idTask) { return Preferences::Has(DoneKey(idTask)); }
void TaskDay::SetClaimed(int idTask) { Preferences::SetText(DoneKey(idTask), "ok"); }

int TaskDay::ClaimedCount() {
  return int(std::ranges::count_if(GameSetting::LstDailyObj, IsClaimed, &DailyTaskObj::idTask));
}

// The row counts from 0 here. Both scores are deleted, so the new task starts from nothing, and so
// does the old one if it comes back.
void TaskDay::Replace(int group, int oldTask, int row) {
  Preferences::Transaction together;
  Preferences::SetInt(ShownKey(group), row + 1);
  Preferences::Delete(ScoreKey(oldTask));
  Preferences::Delete(ScoreKey(ConnectDB::_tableDailyTask.at(group).at(size_t(row)).IdTask));
  GameSetting::OnSetdataDailyTask();
}

// ---- Boxes ----

bool TaskDay::IsBoxClaimed(int box) { return Preferences::Has(BoxKey(box)); }
void TaskDay::SetBoxClaimed(int box) { Preferences::SetText(BoxKey(box), "Ok"); }

bool TaskDay::IsBoxReady(int box) {
  // The range is tested first, because the box is then used as an index.
  return box >= 0 && box < boxes && ClaimedCount() >= needed[box] && !IsBoxClaimed(box);
}

std::vector<Reward> TaskDay::BoxRewards(int box) {
  const auto& sets = ConnectDB::_tableGiftDailyTask;
  auto set = sets.find(Preferences::Int(giftKey, 1));
  if (set == sets.end()) set = sets.begin();  // the table has changed since the draw
  // No table, or a set with too few boxes, gives an empty list.
  if (set == sets.end() || size_t(box) >= set->second.size()) return {};
  const GiftBoxDaily& row = set->second[size_t(box)];
  std::vector<Reward> rewards;
  // A negative kind marks a place without a reward, while 0 is a kind like the others.
  for (auto [kind, amount] :
       {std::pair{row.Type1, row.Num1}, {row.TypeBoost1, row.Numboost1}, {row.TypeBoost2, row.Numboost2}})
    if (kind >= 0) rewards.push_back({REWARD_TYPE(kind), amount});
  return rewards;
}

// True when a task has reached its goal but is not claimed, or when a box is ready.
bool TaskDay::HasSomethingToClaim() {
  auto reached = [](const DailyTaskObj& task) {
    return GameSetting::GetScoreDailyTask(task.idTask) >= task.Goal && !IsClaimed(task.idTask);
  };
  return std::ranges::any_of(GameSetting::LstDailyObj, reached) ||
         std::ranges::any_of(std::array{0, 1, 2}, IsBoxReady);
}
