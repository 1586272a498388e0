/*
 * Keeps gems, hearts and booster counts, and passes gem changes on to the daily tasks. Booster
 * counts are reached through Booster, which maps a type to its saved amount and gives null for an
 * unknown one, so such a type changes no count.
 */
#include "game/data/DataCurrency.h"

#include "game/core/DailyTasks.h"
#include "game/core/GameConstan.h"
#include "game/data/DataManager.h"

Amount* DataCurrency::Booster(BOOST_TYPE type) {
  // The position is the value of the BOOST_TYPE, so the order must match the enum; Boost26 stands
  // at 12. A negative type becomes a huge size_t and gives null.
  Amount* all[] = {&Boost1, &Boost2, &Boost3,  &Boost4,  &Boost5,  &Boost6, &Boost7,
                   &Boost8, &Boost9, &Boost10, &Boost11, &Boost12, &Boost26};
  return size_t(type) < std::size(all) ? all[size_t(type)] : nullptr;
}

// How often a booster was earned or spent is only counted for callers that tell analytics.
int DataCurrency::CountBooster(std::string_view what, BOOST_TYPE type) {
  std::string key = Cat(what, Lower(NameOf(type)));
  DataManagerBase& common = DataManager::GetDataModel().common;
  int before = common.GetInt(key);
  common.SetInt(key, before + 1);
  // The count from before is returned, so total_earn leaves out the present earning: the first one
  // reports 0.
  return before;
}

int DataCurrency::GetBooster(BOOST_TYPE type) {
  Amount* count = Booster(type);
  return count ? count->Get() : 0;
}

void DataCurrency::AddBooster(BOOST_TYPE type, int delta, AnalyticDatas* analyticDatas, bool,
                              CURRENCY_CHANGE_TYPE currencyChangeType) {
  if (Amount* count = Booster(type)) *count += delta;
  if (analyticDatas && !analyticDatas->empty() && currencyChangeType == CURRENCY_CHANGE_TYPE::EARNED)
    (*analyticDatas)["total_earn"] = CountBooster("boost_earn_", type);
}

void DataCurrency::MinusBooster(BOOST_TYPE type, int delta, AnalyticDatas* analyticDatas, bool) {
  if (Amount* count = Booster(type)) *count -= delta;
  if (analyticDatas && !analyticDatas->empty()) CountBooster("boost_spent_", type);
}

void DataCurrency::SetBooster(BOOST_TYPE type, int delta, AnalyticDatas*, bool updateImmediately) {
  if (Amount* count = Booster(type)) *count = delta;
  if (updateImmediately) DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::GEMS, 1);
}

int DataCurrency::TotalBoost() {
  int total = 0;
  // Walks up from 0 until Booster returns null, so a new entry in its array is summed without a
  // change here.
  for (int type = 0; Booster(BOOST_TYPE(type)); ++type) total += GetBooster(BOOST_TYPE(type));
  return total;
}

void DataCurrency::AddGem(int gem, bool) {
  Gems += gem;
  DataManager::GetDataAchievement().AddScoreAchiment(Award::Gems, gem);
  DailyTasks::AddScoreDailyTask(DailyTask::GemsEarned, gem);
}
void DataCurrency::CostGem(int gem, AnalyticDatas*, bool) {
  DataSyncUtils::NotePlay();
  Gems -= gem;
  DailyTasks::AddScoreDailyTask(DailyTask::GemsSpent, gem);
}

// A save without the key counts as having maxHeart hearts.
int DataCurrency::HeartSource::Get() const { return owner.GetInt(key, GameConstan::maxHeart); }
void DataCurrency::SetHeart(int numheart, AnalyticDatas*) { Heart = numheart; }
void DataCurrency::AddHeart(int numheart, AnalyticDatas*) { Heart += numheart; }
