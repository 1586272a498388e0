// Daily rewards, achievements, season pass and food festival.
#include <algorithm>

#include "game/core/DailyTasks.h"
#include "game/core/GameConstan.h"
#include "game/core/SharedCaches.h"
#include "game/core/Tuning.h"
#include "game/data/Common.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

namespace {
// Tables with prices that differ by country have two rows.
int CountryRow() { return Tuning::CountryAds ? 2 : 1; }
}  // namespace

void ConnectDB::LoadDailyBonus() {
  for (const auto& [day, row] : Load<std::map<int, TableDailyBonus>>("DailyBonus", "1-7")) {
    // Days 1 to 7 fill entries 0 to 6; another day would fall outside them.
    if (day < 1 || day > 7) continue;
    size_t i = size_t(day - 1);
    Tuning::CoinDaily[i] = row.Coins;
    Tuning::GemDaily[i] = row.Gems;
    Tuning::intHeartDaily[i] = row.intHeart;
    Tuning::BoostDaily[i] = row.Boost;
  }
}

void ConnectDB::LoadDataDailyTask() {
  // A second pass would push the same tasks into lstTaskAllGroup again, so a filled table ends the
  // call.
  if (!_tableDailyTask.empty()) return;
  _tableDailyTask = Load<std::map<int, std::vector<TableDailyTask>>>("DailyTask", "1-8");
  for (const auto& [group, rows] : _tableDailyTask)
    for (const TableDailyTask& row : rows)
      SharedCaches::lstTaskAllGroup[group].push_back({.idTask = row.IdTask,
                                                      .Goal = row.Goal,
                                                      .Metal = row.RewardMedal,
                                                      .rewardType = row.RewardType,
                                                      .numReward = row.RewardNum});
}

void ConnectDB::LoadGiftDailyTask() { LoadOnce(_tableGiftDailyTask, "DailyTaskGif"); }

// The row follows Tuning::CountryAds, which CheckIAPCountry sets, so that check has to run first.
// Without a matching row the former values stay.
void ConnectDB::LoadDataFreshDailyTask() {
  auto rows = Load<std::map<int, ::DailyTaskRefresh>>("DailyTaskRefresh");
  if (auto row = rows.find(CountryRow()); row != rows.end()) DailyTaskRefresh = row->second;
}

void ConnectDB::LoadDataAchievement() { LoadOnce(_tableAchievement, "Achievement"); }

// Joins the table from LoadDataAchievement with the saved scores. The list is a snapshot, so new
// scores show only after another call.
void ConnectDB::OnSetdataAchie() {
  ListAchivementObj.clear();
  for (const auto& [type, row] : _tableAchievement) {
    const ModelAchievement reached = DataManager::GetDataAchievement().Get(type);
    const int targets[] = {row.Level1, row.Level2, row.Level3, row.Level4, row.Level5};
    AchievementObj& shown = ListAchivementObj.emplace_back();
    shown.archivnetType = type;
    std::tie(shown.level1, shown.level2, shown.level3, shown.level4, shown.level5) =
        std::tie(row.Level1, row.Level2, row.Level3, row.Level4, row.Level5);
    std::tie(shown.reward1, shown.reward2, shown.reward3, shown.reward4, shown.reward5) =
        std::tie(row.Reward1, row.Reward2, row.Reward3, row.Reward4, row.Reward5);
    shown.scoreCurrent = reached.score;
    shown.levelDone = reached.levelDone;
    shown.numberAchie = row.NumAchivement;
    bool all = reached.levelDone >= std::min(row.NumAchivement, 5);
    // The score is measured against the next step: with levelDone 1, a Level2 of 200 and a score
    // of 50, that is 0.25. A finished achievement gets -1 instead, which also keeps the index
    // below 5. The inner max guards against a negative levelDone, the outer one against a target
    // of 0.
    shown.percentDone =
        all ? -1 : float(reached.score) / float(std::max(targets[std::max(reached.levelDone, 0)], 1));
  }
  // The highest share comes first, so the -1 puts finished ones last; equal ones stay in order of
  // type.
  std::ranges::stable_sort(ListAchivementObj, std::greater(), &AchievementObj::percentDone);
}

void ConnectDB::LoadSpinWheelReward() {
  auto rows = Load<std::map<int, SpinWheelData>>("SpinWheel");
  auto found = rows.find(CountryRow());
  if (found == rows.end()) return;
  const SpinWheelData& row = found->second;
  int number = 0;
  // The order of this list is the numbering: Gem1 becomes slice 1 and Hearts slice 8. Moving an
  // entry changes which SpinPack members it fills.
  for (const ItemSpinWheel* slice :
       {&row.Gem1, &row.Gem2, &row.Coins, &row.Boost1, &row.Boost2, &row.Boost3, &row.Boost4, &row.Hearts})
    CopyColumns("Common", *slice, "SpinRewardPack#=reward SpinPack#=percent", ++number);
  CopyColumns("Common", row,
              "SpinWheelCoins=CoinsToSpine SpinWheelGems=GemToSpin SpinWheelTime=Time maxFreeSpin=FreeSpin "
              "adsSpin=AdsSpin QuantitySpinAfterWatchAds=QuantitySpinAfterWatchAds");
}

void ConnectDB::LoadSeasonPass() {
  SeasonPassData = Load<std::map<int, SeasonPassItemData>>("SeasonPass", "0");
  // try_emplace keeps the pairs that a tier already has, so a repeated load replaces
  // SeasonPassData but not the rewards made from it.
  for (const auto& [tier, row] : SeasonPassData)
    SeasonPassRewardData.try_emplace(tier, PairRewards(row.TypeRewardBuy, row.CountRewardBuy),
                                     PairRewards(row.TypeRewardFree, row.CountRewardFree));
  LasGiftSSPData = Load<std::vector<LastGiftSSPData>>("SeasonPass_LastGift");
  // Leaves one reward per type, that of the first gift that has it; later counts are not added up.
  for (const LastGiftSSPData& gift : LasGiftSSPData)
    for (const ::Reward& reward : PairRewards(gift.TypeReward, gift.CountReward))
      if (std::ranges::find(LastGiftSSPReward, reward.type, &::Reward::type) == LastGiftSSPReward.end())
        LastGiftSSPReward.push_back(reward);
  SetLevelSSPFirstPlay();
}

// Returns false when nothing is granted. The range is checked on the plain number before the cast
// to the enum, and the types listed below are refused.
bool ConnectDB::Reward(int type, int number) {
  if (type < 0 || type > int(REWARD_TYPE::NoAds)) return false;
  const auto kind = REWARD_TYPE(type);
  for (REWARD_TYPE never : {REWARD_TYPE::CookDouble, REWARD_TYPE::MusicPlayer, REWARD_TYPE::keys,
                            REWARD_TYPE::Medal, REWARD_TYPE::NoAds})
    if (kind == never) return false;
  // The limit is set to 8 before the hearts are granted, so the grant already meets it.
  if (kind == REWARD_TYPE::Heart) GameConstan::SetMaxHeart(8);
  GrantRewards({{kind, number}}, {"Reward_missionBig", "Reward_missionBig", "Reward_missionBig"});
  return true;
}

void ConnectDB::LoadFoodFestData() {
  // The leading :: picks the type, as a member has the same name. The ID and count members below
  // are copies, so they have to be refreshed along with the row.
  FoodFestData = Load<::FoodFestData>("FoodFest");
  IDReward1 = FoodFestData.TypeReward1, CountReward1 = FoodFestData.CountReward1;
  IDReward2 = FoodFestData.TypeReward2, CountReward2 = FoodFestData.CountReward2;
  IDReward3 = FoodFestData.TypeReward3, CountReward3 = FoodFestData.CountReward3;
}
