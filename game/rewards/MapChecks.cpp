// What the map looks after when the player enters it, a long absence, the day of the tasks and achievements,
// and what changes when a day begins while it is open.
#include "engine/base/Text.h"
#include "game/app/GameController.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIRequests.h"
#include "game/net/APIServerManager.h"
#include "game/rewards/Achievement.h"
#include "game/rewards/DailyBonusController.h"
#include "game/rewards/DailyTaskController.h"
#include "game/rewards/SpinPrize.h"
#include "game/rewards/TaskDay.h"
#include "game/rewards/ThankUpdateVersion.h"
#include "game/shop/WelcomeBack.h"
#include "game/ui/popups/UIController.h"

namespace {
constexpr double hour = 3600;
constexpr int daysPlayed = 1, levelsPassed = 23;  // achievements

// The bonus does not cover what the player looks at when the day begins.
Sequence OfferBonus() {
  co_await Until([] { return ButtonMap::Instance && ButtonMap::Instance->Showing; });
  if (DailyBonusController::IsDue()) UIMapHandle::Instance->RefreshShowPopup();
}

Wait RoomForBox() {
  return Until([] { return !ThankUpdateVersion::Instance && !BoxReward2020::Instance; });
}

bool IsLessonDue(int level) {
  for (size_t booster = 0; booster < GameSetting::LevelUnlockBoost.size(); ++booster)
    if (GameSetting::LevelUnlockBoost[booster] == level &&
        !GameSetting::HasTutorial(Cat("TUTORIAL_BOOST_", booster)))
      return true;
  constexpr std::pair<int, const char*> lessons[] = {{2, "TUTORIAL_NEXT_LEVEL"},
                                                     {4, "TUTORIAL_HEART"},
                                                     {11, "TUTORIAL_COLLECT_KEY"},
                                                     {13, "FREEBOOST_X2_COINS"}};
  return GameSetting::IDWorldMap == 1 && std::ranges::any_of(lessons, [level](const auto& lesson) {
           return lesson.first == level && !GameSetting::HasTutorial(lesson.second);
         });
}
}  // namespace

// ---- Presents ----

void UIMapHandle::SetTimeWelcomeback() {
  constexpr Stamp seen{"TIMEWELCOMEBACK_1", DateTime::UtcNow};
  constexpr auto source = "Reward_missionBig";
  if (seen.Age().value_or(0) < 96 * hour) return seen.SetNow();
  const auto rows = ConnectDB::Load<std::vector<RewardWelcomback>>("WelcomeBack");
  const RewardWelcomback& row = rows.at(size_t(Random::Range(0, int(rows.size()) - 1)));  // never the last
  const std::vector<Reward> rewards{{REWARD_TYPE(row.Type), row.Quantity}};
  {
    SaveTransaction together;
    GrantRewards(rewards, {source, source, source});
    seen.SetNow();
  }
  Run(CreateBoxWCB(rewards));
}

Sequence UIMapHandle::CreateBoxWCB(std::vector<Reward> rewards) {
  co_await RoomForBox();
  UIController::Instance->InitWelcomeBack();
  for (const Reward& reward : rewards) WelcomeBack::instance->CreateOneItems(reward.type, reward.amount);
}

Sequence UIMapHandle::PayOwedPrize() {
  co_await RoomForBox();
  const std::optional<Reward> prize = SpinPrize::Owed();
  if (!prize) co_return;
  SpinPrize::Pay();
  BoxReward2020::Present({*prize});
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
  if (GameSetting::STATUSGAME == STATUSGAME::SceneMap) Run(OfferBonus());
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
  DataManager::GetDataAchievement().AddScoreAchiment(daysPlayed, 1);
}

void UIMapHandle::CheckEvent() {
  if (!APIServerManager::Instance) return;
  APIServerManager::Instance->SendPostAPI(
      APIEventFoodFestInfo{},
      [](const APIGetEventInfoResult& result) {
        Log(result.data);
        if (ButtonMap::Instance) ButtonMap::Instance->SetActivebtnFoodFest();  // a week may have begun
      },
      [](auto&&...) { Log("fail"); });
}

// ---- Achievements ----

void UIMapHandle::CheckDataAchie() {
  DataAchievement& saved = DataManager::GetDataAchievement();
  if (GameSetting::IDWorldMap == 1) {
    const int level = GameData::OnGetLevel(),
              passed = level == GameSetting::maxLevelWorld ? level : level - 1;
    if (saved.GetScoreAchiment(levelsPassed) != passed) saved.SetScoreAchiment(levelsPassed, passed);
  }
  ConnectDB::OnSetdataAchie();
  bool claimable = false, news = false;
  for (const auto& [type, row] : ConnectDB::_tableAchievement) {
    const Achievement one(type);
    const int next = one.Announced() + 1;
    if (one.IsClaimable()) {
      claimable = true;
      news = news || next <= one.levelDone + 1;
    } else if (next <= one.levelDone && one.score >= one.Target(next)) {
      one.SetAnnounced(next);  // it was claimed without a banner
    }
  }
  if (ButtonMap::Instance) ButtonMap::Instance->SetNumAchievement(claimable);
  saved.ShowAchieNotice = news;
}

void UIMapHandle::CheckShowAchievement() {
  if (DataManager::GetDataAchievement().ShowAchieNotice) CheckOpenAchiNotice();
}

void UIMapHandle::CheckOpenAchiNotice() {
  const bool passIsDue =
      SeasonPassControl::isUnlockNextLevel && GameData::OnGetLevel(1) >= GameSetting::LEVEL_UNLOCK_SSP;
  if (!InitPopupAchie && !passIsDue && !IsLessonDue(GameData::OnGetLevel())) Run(WaitCheckShowAchie());
}

Sequence UIMapHandle::WaitCheckShowAchie() {
  if (GameSetting::STATUSGAME != STATUSGAME::SceneMap) co_return;
  InitPopupAchie = true;  // also for those who ask later in this frame
  co_await EndOfFrame();
  isShowAchie = true;
  UIController::Instance->InitNotiAchievement();
}
