#pragma once
// A row of the daily tasks. It leads to where its task is done, swaps it for another one of its group, and
// claims it. It keeps its task while LstDailyObj is sorted anew.
#include <vector>

#include "engine/controls/Button.h"
#include "game/core/DailyTasks.h"
#include "game/ui/labels/TextStyle.h"

class DailyTaskItem : public Component {
 public:
  int id = 0;  // where its task stood in LstDailyObj
  int idTask = 0, Goal = 0, Metal = 0, rewardType = 0, numReward = 0, scoreCurrent = 0;
  bool isClaim = false;  // from the claim until the row has gone to the bottom
  Ref<Text> txtName, txtReward, txtMetal, txtNumRefresh;
  Ref<TextStyle> txtProcess, txtClaim;
  Ref<Image> process, IconReward;
  Ref<Object> processbar, objChoose;  // the second one shows once it is claimed
  Ref<Button> btnClaim, btnRefesh;
  Ref<Object> horizontal;                   // holds the two
  Ref<Image> imgVideo;                      // what a refresh costs,
  std::vector<std::string> lsticonRefresh;  // in gems, in something else, or a video
  FIELDS(DailyTaskItem, id, idTask, Goal, Metal, rewardType, numReward, scoreCurrent, isClaim, txtName,
         txtReward, txtMetal, txtNumRefresh, txtProcess, txtClaim, process, IconReward, processbar, objChoose,
         btnClaim, btnRefesh, horizontal, imgVideo, lsticonRefresh, ClickBtnClaim, checkGO, ClickbtnRefesh,
         StartSelectNewTask)

  void InitData(int index);
  void ReInitData(int newID);  // for a new day
  void CheckData();            // shows the progress that is stored
  void Refesh();
  int GetIDTask() const { return idTask; }
  int GetIDGroupCurrentTask() const;

  void ClickBtnClaim();
  void checkGO();

  void UpdateUIbtnRefreshClaim();
  void ClickbtnRefesh();
  void StartSelectNewTask();

  void OnCreated() override;

 private:
  std::vector<int> lstIDCanSelect;  // the tasks that its next refreshes bring

  void Show(const DailyTaskObj& task);
  bool IsReached() const;
  Sequence GoToBottom();
  void WatchAds();
  void OnCheckBuyGem(int gems);
  std::vector<int> SelectIDnewTask() const;  // the queue, with what is due to join it
  void NewInitData(int idtask);
  int GetindexTask(int IDTask) const;  // in its group
};

// Marks the list in its template.
class DataDailyTask : public Component {};
