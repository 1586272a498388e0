/*
 * Searches a screen for the first reward that is due, in a fixed order: daily tasks, their boxes,
 * season pass, festival, achievements. It claims nothing itself.
 */
#include "tests/play/Claims.h"

#include "game/events/festival/FoodFestController.h"
#include "game/events/seasonpass/SeasonRows.h"
#include "game/rewards/Achievement.h"
#include "game/rewards/AchievementControl.h"
#include "game/rewards/DailyTaskController.h"
#include "game/rewards/DailyTaskItem.h"
#include "game/rewards/TaskDay.h"

Button* NextClaim(const Object& screen) {
  // A reached goal isn't enough: a task that is already claimed would be offered again.
  for (const DailyTaskItem* task : screen.AllBelow<DailyTaskItem>(false))
    if (task->scoreCurrent >= task->Goal && !TaskDay::IsClaimed(task->idTask)) return task->btnClaim.Get();
  // The same index, from 0, picks the box and its button, so both must keep one order.
  if (const auto* tasks = screen.Get<DailyTaskController>())
    for (int box = 0; box < TaskDay::boxes; ++box)
      if (TaskDay::IsBoxReady(box)) return tasks->ButtonClaimGift[size_t(box)].Get();
  for (const SeasonPassItem* row : screen.AllBelow<SeasonPassItem>(false))
    if (row->isCanClaimFree) return row->btnClaimFree.Get();
  // Here buttons are found by name: box number 3 has its button on "Box3".
  if (screen.Get<FoodFestController>())
    for (const FoodFest::Box& box : FoodFest::boxes)
      if (box.IsDue()) return screen.FindDeep(Cat("Box", box.number))->Get<Button>();
  for (const AchievementItem* row : screen.AllBelow<AchievementItem>(false))
    if (Achievement(row->archivnetType).IsClaimable()) return row->btnClaim.Get();
  return nullptr;
}
