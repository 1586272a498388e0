/*
 * Shows one daily task and lets the player claim it, go where it is done, or swap it. A row copies
 * its task in Show, and CheckData then derives buttons, bar and texts from the stored score.
 * Claiming pays through the popup, marks the task in TaskDay and runs a sequence that moves the
 * row to the bottom. Swapping takes the next id from a queue kept by the row and remembered for
 * its group, after a video or a payment in gems.
 */
#include "game/rewards/DailyTaskItem.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/controls/Skeleton.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/ObjectMap.h"
#include "game/rewards/DailyTaskController.h"
#include "game/rewards/Presents.h"
#include "game/rewards/TaskDay.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/services/ads/VideoOffer.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/upgrades/PopupUpgrade.h"
#include "game/upgrades/UpgradeItem.h"

COMPONENT(DailyTaskItem, Component);
COMPONENT(DataDailyTask, Component);

namespace {
Preference<int> videosWatched{"DAILYTASK_NUM_WATCHED_F5"};

DailyTaskController& Popup() { return *DailyTaskController::intance; }
template <class T>
bool IsAmong(T one, const std::vector<T>& all) {
  return std::ranges::find(all, one) != all.end();
}
// The newest one of this world that is open and has something left to buy, or at least the newest open one.
int RestaurantToImprove() {
  int best = RestaurantAt(GameSetting::IDWorldMap, 1);
  // With steps left of 0, 3 and 0 in three open restaurants, the second one wins: the third has
  // nothing to buy, and the best so far still has. With 0 in each of them, the third wins.
  for (int restaurant = best; restaurant <= GameSetting::NewestRes(); ++restaurant)
    if (KeyGates::IsOpen(restaurant) &&
        (UpgradeItem::LeftIn(restaurant).steps > 0 || UpgradeItem::LeftIn(best).steps == 0))
      best = restaurant;
  return best;
}
// The count is shared by the rows. If NumAds is 2, the first two swaps cost a video and later ones
// the price.
bool CostsVideo() { return videosWatched < ConnectDB::DailyTaskRefresh.NumAds; }
bool CostsGems() { return ConnectDB::DailyTaskRefresh.Typeprice == int(REWARD_TYPE::Gems); }
}  // namespace

void DailyTaskItem::OnCreated() {
  // One button serves both purposes, and the score at the moment of the click decides which.
  btnClaim->onClick.Add(*this, [this] { IsReached() ? ClickBtnClaim() : checkGO(); });
  btnRefesh->onClick.Add(*this, [this] { ClickbtnRefesh(); });
}

void DailyTaskItem::InitData(int index) {
  id = index;
  Show(GameSetting::LstDailyObj.at(size_t(index)));
}

void DailyTaskItem::ReInitData(int newID) {
  // The row may be halfway through GoToBottom, so its sequence and tween are stopped before scale
  // and flag are put back.
  StopSequences();
  Tween::Kill(object());
  object().scale = {1, 1};
  isClaim = false;
  lstIDCanSelect.clear();  // they are of the group that it showed
  InitData(newID);
}

void DailyTaskItem::Show(const DailyTaskObj& task) {
  idTask = task.idTask;
  Goal = task.Goal;
  Metal = task.Metal;
  rewardType = task.rewardType;
  numReward = task.numReward;
  txtName->SetTerm(Cat("DailyTask/DailyName", idTask), {{"", Cat(Goal)}});
  IconReward->SetSprite(GetSpriteBoost::GetSprite(rewardType));
  txtReward->SetText(Presents::Amount({REWARD_TYPE(rewardType), numReward}));
  txtMetal->SetText(Cat(Metal));
  // This comes last because it reads the idTask and Goal set above.
  CheckData();
}

bool DailyTaskItem::IsReached() const { return GameSetting::GetScoreDailyTask(idTask) >= Goal; }

void DailyTaskItem::CheckData() {
  scoreCurrent = GameSetting::GetScoreDailyTask(idTask);
  // A goal of 0 counts as reached at a score of 0, so the division for the bar below is not run
  // with it.
  const bool reached = IsReached(), claimed = reached && TaskDay::IsClaimed(idTask);
  objChoose->SetActive(claimed);
  processbar->SetActive(!claimed);
  btnClaim->object().SetActive(!claimed);
  btnRefesh->object().SetActive(!reached && !SelectIDnewTask().empty());
  horizontal->pos.y = reached ? 0 : -5;
  process->fillAmount = reached ? 1 : float(scoreCurrent) / float(Goal);
  txtProcess->ChangeContent(Cat(scoreCurrent, "/", Goal));
  // The style reads the fill that was just set: 5 of 10 is blue, 3 of 10 grey, and a reached goal
  // green.
  txtProcess->ChangeStyleText(reached                       ? TYPE_TEXT::ButtonGreen
                              : process->fillAmount >= 0.4f ? TYPE_TEXT::ButtonBlue
                                                            : TYPE_TEXT::ButtonGrey);
  txtClaim->ChangeContent(Words::Get(reached ? "Clam" : "Goto"));
  txtClaim->ChangeStyleText(TYPE_TEXT::ButtonGreen);
}

void DailyTaskItem::Refesh() {
  CheckData();
  isClaim = false;
}

// ---- Claiming ----

void DailyTaskItem::ClickBtnClaim() {
  if (BoxReward2020::Instance) return;
  Click();
  if (isClaim || !IsReached() || TaskDay::IsClaimed(idTask)) return;
  // The flag is set before Give, because Give calls UpdateScores, which would otherwise switch
  // this row to its claimed look at once.
  isClaim = true;
  if (auto* swing = Popup().Medal->Get<Animator>()) swing->SetEnabled(false);  // until the medals arrive
  Popup().Give({{REWARD_TYPE::Medal, Metal}, {REWARD_TYPE(rewardType), numReward}},
               [this] { TaskDay::SetClaimed(idTask); });
  AudioManage::Play(&AudioManage::PlayIapSound);
  Run(GoToBottom());
}

Sequence DailyTaskItem::GoToBottom() {
  // If the reward opened a box, the bar and the rows wait until it is gone.
  co_await Until([] { return !BoxReward2020::Instance; });
  Popup().AnimProcess(true);
  co_await Seconds(0.5);
  // The children of the grid are placed in order, so moving this row to the end gives it the
  // lowest place. The others slide up while it shrinks where it is, and PlaceRows(0) then sets it
  // down at the bottom.
  object().ToFront();
  Popup().PlaceRows(0.5f, this);
  co_await Tween::Scale(object(), 0, 0.5f);
  Popup().PlaceRows(0);
  object().scale = {1, 1};
  Refesh();
}

// ---- Going there ----

void DailyTaskItem::checkGO() {
  Click();
  const int world = GameSetting::IDWorldMap;
  // Tasks that ask for more of the same share a destination: id 28 is counted as Wins and leads to
  // the next level.
  const DailyTask task = DailyTasks::CountedBy(idTask);
  using enum DailyTask;
  // An id without a twin is cast as it is, so values outside the known tasks are turned away here.
  if (task < BoostersInLevel || task > Gates) return;
  if (IsAmong(task, {UpgradeCoins, Upgrades})) {
    Popup().ClosedPopupWhenGoUpgade();
    ObjectMap::Instance->OnClickUpgrade(RestaurantToImprove());
    if (PopupUpgrade::Instance)
      PopupUpgrade::Instance->afterwards = [] { UIMapHandle::Instance->ReshowLevelSceen(); };
    return;
  }
  Popup().ClosedPopup();
  if (IsAmong(task, {Spins, WheelBoosters, Decorations})) {  // the wheel stands in the decorated places, too
    if (DataManager::GetDataWorld(world).FIRSTPLAYMAP2.empty()) ButtonMap::Instance->ClickBtnResort();
    else ButtonMap::Instance->ShowChooseDecorate();
  } else if (!IsAmong(task, {GemsSpent, Videos, GemsEarned, Restaurants, Gates})) {
    // Tasks in the list above have no single place to go to, so for them closing the popup is
    // enough.
    ManageLevel::Instance->WantNextLevel();
    ManageLevel::Instance->CheckSomeStepOrAutoSelectLevel();
  }
}

// ---- Another task ----

void DailyTaskItem::UpdateUIbtnRefreshClaim() {
  // While a swap costs a video the price is hidden, though its text is already set for later.
  imgVideo->SetSprite(lsticonRefresh.at(CostsVideo() ? 2 : CostsGems() ? 0 : 1));
  txtNumRefresh->SetText(Cat(ConnectDB::DailyTaskRefresh.Numprice));
  txtNumRefresh->object().SetActive(!CostsVideo());
}

void DailyTaskItem::ClickbtnRefesh() {
  Click();
  if (SelectIDnewTask().empty()) return;
  if (CostsVideo()) return WatchAds();
  Popup().ShowGems();
  if (!CostsGems()) return;
  const int price = ConnectDB::DailyTaskRefresh.Numprice;
  // With a price of 10 and 4 gems, the shop is opened for the missing 6.
  if (GameConstan::GetGem() < price) return OnCheckBuyGem(price - GameConstan::GetGem());
  constexpr auto item = "RefreshDailyTask";
  // Payment and new task are saved together, so that neither is stored without the other.
  SaveTransaction together;
  GameConstan::AddGem(item, item, item, -price, true);
  MyFirebaseTracking::ClickBuyItem(item, item, false);
  StartSelectNewTask();
}

void DailyTaskItem::OnCheckBuyGem(int gems) { UIController::Instance->InitShopAI(gems); }

void DailyTaskItem::WatchAds() {
  WatchOnMap(*this, "ReFresh_DaityTask", [this] {
    Preferences::Transaction together;
    videosWatched += 1;
    // The video count is common to the rows, so each of them may now show another cost.
    Popup().UpdateUibtnRefreshItem();
    StartSelectNewTask();
  });
}

int DailyTaskItem::GetIDGroupCurrentTask() const {
  for (const auto& [group, tasks] : GameSetting::lstTaskAllGroup)
    if (std::ranges::find(tasks, idTask, &DailyTaskObj::idTask) != tasks.end()) return group;
  // A task found in no group gives 0, so callers that look the group up with at() need a task that
  // is in the lists.
  return 0;
}

int DailyTaskItem::GetindexTask(int IDTask) const {
  const std::vector<DailyTaskObj>& tasks = GameSetting::lstTaskAllGroup.at(GetIDGroupCurrentTask());
  return int(std::ranges::find(tasks, IDTask, &DailyTaskObj::idTask) - tasks.begin());
}

// The group remembers the queue, so that a popup which opens later begins with a task that was not in it.
std::vector<int> DailyTaskItem::SelectIDnewTask() const {
  const int IDGroup = GetIDGroupCurrentTask();
  // Showing A with B and C open and nothing remembered, the queue is B, C. After the swap to B the
  // row keeps C, and A can join behind it if its row is still open.
  std::vector<int> queue = lstIDCanSelect;
  for (int row : TaskDay::OpenRows(IDGroup)) {
    const int id = ConnectDB::_tableDailyTask.at(IDGroup)[size_t(row)].IdTask;
    if (id != idTask && !IsAmong(id, GameSetting::lstIDSelectedDailytask[IDGroup])) queue.push_back(id);
  }
  return queue;
}

void DailyTaskItem::StartSelectNewTask() {
  const std::vector<int> queue = SelectIDnewTask();
  if (queue.empty()) return;
  // The rest of the queue is stored before the new task is shown, because CheckData asks
  // SelectIDnewTask whether to offer another swap.
  lstIDCanSelect.assign(queue.begin() + 1, queue.end());
  GameSetting::lstIDSelectedDailytask[GetIDGroupCurrentTask()] = lstIDCanSelect;
  NewInitData(queue.front());
}

void DailyTaskItem::NewInitData(int idtask) {
  // Group and row are looked up while idTask is still the old task; Replace needs that id as well,
  // so Show has to come after it.
  const int IDGroup = GetIDGroupCurrentTask(), row = GetindexTask(idtask);
  TaskDay::Replace(IDGroup, idTask, row);
  Show(GameSetting::lstTaskAllGroup.at(IDGroup).at(size_t(row)));
  Popup().UpdateScores();
}
