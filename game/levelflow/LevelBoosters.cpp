/*
 * Puts the chosen boosters to work and books their use. OnUseBoostLevelscreen only takes them from
 * the stock; the effects on cooking and serving come from the two methods after it, which don't
 * touch the stock. UsingTestButton fills in progress and boosters for testing.
 */
#include "game/core/LevelBoosters.h"

#include "engine/objects/Stage.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/data/DataManager.h"
#include "game/kitchen/ClockBase.h"
#include "game/level/GameManage.h"
#include "game/services/MyFirebaseTracking.h"

void LevelBoosters::OnUseBoostLevelscreen() {
  for (auto [chosen, booster] : {std::pair{LevelState::isNofire, 1},
                                 {LevelState::isUsingFaskcook, 6},
                                 {LevelState::isDoubleCoin, 3},
                                 {LevelState::useBoost11, 11},
                                 {LevelState::useBoost26, 26}}) {
    BOOST_TYPE type;
    // FindBooster fills type, so it is read only after success. A booster that isn't found is
    // neither tracked nor taken.
    if (!chosen || !FindBooster(booster, type)) continue;
    MyFirebaseTracking::UseBoost(booster);
    DataManager::m_DataCurrency.AddBooster(type, -1);
  }
}

void LevelBoosters::UsingBoostCook() {
  LevelState::isUsingFaskcook = true;
  constexpr int lastWritten = 5;  // later ones leave it to their clocks
  // In restaurant 5 the cooking numbers are overwritten here; in restaurant 6 none is, and only
  // the call to the clocks below takes effect.
  for (const KitchenNumber& number : KitchenNumber::All())
    if (number.restaurant == RunState::IDRestaurant && number.restaurant <= lastWritten &&
        number.column == KitchenColumn::cook && number.set)
      number.set(Tuning::valueBoost_6);
  Stage::Root().Each(typeInfo<ClockBase>, false,
                     [](Component& clock) { static_cast<ClockBase&>(clock).OnUsingBoostCookfast(); });
}

void LevelBoosters::UsingBoostFastService() {
  constexpr int rounds = 9, lastDish = 25;  // several customers may want the same dish
  // Goes through dishes 0 to 25 nine times, 234 calls in all, so one dish can be served again in a
  // later round.
  for (int round = 0; round < rounds; ++round)
    for (int dish = 0; dish <= lastDish; ++dish)
      GameManage::Instance->ServeCustomer(dish, {}, nullptr, nullptr, false, false, true);
}

void LevelBoosters::UsingTestButton(int level) {
  if (!RunState::isUnlockAll) return;
  // Leaves a stored value alone, so boosters already used up are not refilled by another call.
  auto setOnce = [](const char* key, int value) {
    if (!Preferences::Has(key)) Preferences::SetInt(key, value);
  };
  if (level > 39)
    for (const char* key : {"IsFinish1", "IsFinish2", "IsFinish3"}) Preferences::SetText(key, "Ok");
  if (level >= Tuning::lvUnlockBoost_1) setOnce("BossterNofire", 3);
  if (RunState::Num_Levels >= Tuning::lvUnlockBoost_2) setOnce("BossterTimer", 3);
  if (level < 4) return;
  if (!TutorialProgress::HasTutorial("TUTORIAL_UPGRADE"))
    TutorialProgress::SetTutorial("TUTORIAL_UPGRADE", 1);
  if (level > 41) setOnce("Congratulation", 1);
}
