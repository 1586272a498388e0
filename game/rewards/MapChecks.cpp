// What the map looks after when the player enters it, a long absence, the day of the tasks and achievements,
// and what changes when a day begins while it is open.
#include "engine/base/Text.h"
#include "game/app/GameController.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/festival/FoodFestController.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIRequests.h"
#include "game/net/APIServerManager.h"
#include "game/rewards/Achievement.h"
#include "game/rewards/DailyTaskController.h"
#include "game/rewards/TaskDay.h"
#include "game/shop/WelcomeBack.h"
#include "game/ui/popups/UIController.h"

namespace {
constexpr double hour = 3600;
constexpr int levelsPassed = int(Award::LevelsPassed);
constexpr Stamp seen{"TIMEWELCOMEBACK_1", DateTime::UtcNow};  // the player
bool wasAway = false;                                         // when the map was entered

bool IsLongAgo() { return seen.Age().value_or(0) >= 96 * hour; }
}  // namespace

// ---- Presents ----

void UIMapHandle::SetTimeWelcomeback() {
  wasAway = IsLongAgo();
  if (!wasAway) seen.SetNow();
}

// Another device's save may have come since, and know better.
bool UIMapHandle::IsWelcomeBackDue() { return wasAway && IsLongAgo(); }

void UIMapHandle::CreateBoxWCB() {
  constexpr auto source = "Reward_missionBig";
  const auto rows = ConnectDB::Load<std::vector<RewardWelcomback>>("WelcomeBack");
  const RewardWelcomback& row = rows.at(size_t(Random::Range(0, int(rows.size()) - 1)));  // never the last
  const Reward present{REWARD_TYPE(row.Type), row.Quantity};
  {
    SaveTransaction together;
    GrantRewards({present}, {source, source, source});
    seen.SetNow();
  }
  UIController::Instance->InitWelcomeBack();
  WelcomeBack::instance->CreateOneItems(present.type, present.amount);
}

// ---- Days ----

// What is due on entry is the map's own business, so it listens only from here on.
void UIMapHandle::AwaitDays() {
  GameController::CheckLastTimeLogin();
  EventDispatcher::instance.AddListener(EventName::NewDay, {this, &UIMapHandle::BeginDay});
  Every("CheckLastTimeLogin", 1, 1, [] { GameController::CheckLastTimeLogin(); });
}

void UIMapHandle::BeginDay() {
  if (DailyTaskController::intance) DailyTaskController::intance->CountTime();  // deals the new ones itself
  CheckTimeDailyTask();
  OnCheckTimePlay();
  if (ButtonMap::Instance) {
    ButtonMap::Instance->CheckShowNoticeDailyTask();
    ButtonMap::Instance->SetActiveButtonAds();
  }
}

void UIMapHandle::CheckTimeDailyTask() {
  if (TaskDay::IsOver()) ResetDataDaily();
  CheckRandomDaily();
}

void UIMapHandle::ResetDataDaily() { TaskDay::Wipe(); }
void UIMapHandle::CheckRandomDaily() { TaskDay::Draw(); }

void UIMapHandle::OnCheckTimePlay() {
  constexpr Stamp counted{"TIME_PLAY_1"};
  if (counted.LeftOf(24 * hour) > 0) return;
  SaveTransaction together;
  counted.SetNow();
  DataManager::GetDataAchievement().AddScoreAchiment(Award::DaysPlayed, 1);
}

void UIMapHandle::CheckEvent() {
  if (!APIServerManager::Instance) return;
  APIServerManager::Instance->SendPostAPI(
      APIEventFoodFestInfo{},
      [](const APIGetEventInfoResult& result) {
        Log(result.data);
        // A week may have begun.
        if (ButtonMap::Instance) ButtonMap::Instance->SetActivebtnFoodFest();
        if (FoodFestController::Instance) FoodFestController::Instance->SetData();
      },
      [](auto&&...) { Log("fail"); });
}

// ---- Achievements ----

void UIMapHandle::CheckDataAchie() {
  DataAchievement& saved = DataManager::GetDataAchievement();
  if (GameSetting::IDWorldMap == 1) {
    const int level = GameData::OnGetLevel(),
              passed = level == GameSetting::maxLevelWorld ? level : CappedSum(level, -1);
    if (saved.GetScoreAchiment(levelsPassed) != passed) saved.SetScoreAchiment(levelsPassed, passed);
  }
  ConnectDB::OnSetdataAchie();
  bool claimable = false, news = false;
  for (const auto& [type, row] : ConnectDB::_tableAchievement) {
    const Achievement one(type);
    const int told = one.Announced();
    if (one.IsClaimable()) {
      claimable = true;
      news = news || told <= one.levelDone;
    } else if (told < one.levelDone && one.score >= one.Target(told + 1)) {
      one.SetAnnounced(told + 1);  // it was claimed without a banner
    }
  }
  if (ButtonMap::Instance) ButtonMap::Instance->SetNumAchievement(claimable);
  saved.ShowAchieNotice = news;
}
