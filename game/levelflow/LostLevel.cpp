#include "game/levelflow/LostLevel.h"

#include "engine/storage/Preferences.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"

void LostLevel::TakeLife() {
  if (!GameSetting::CheckImmortalHeart()) GameConstan::AddHeart(-1);
}

void LostLevel::LowerFestival() {
  const FoodFestData& boxes = ConnectDB::FoodFestData;
  const int score = Preferences::Int("SCORE_FOODFEST");
  int reached = 0;
  for (int points : {boxes.Point1, boxes.Point2, boxes.Point3})
    if (points <= score) reached = points;
  if (score < boxes.Point3) Preferences::SetInt("SCORE_FOODFEST", reached);
}
