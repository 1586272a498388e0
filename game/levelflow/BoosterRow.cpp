/*
 * Shows and changes which boosters go into a level. The slot number ties everything together: it
 * picks the booster number, its view, its icon and its flag in GameSetting. A tap explains a
 * locked booster, passes a missing one to the popup's own Buy, or flips the choice and draws the
 * slot again. StartAgain then reloads the level with the flags that are still covered by an owned
 * booster.
 */
#include "game/levelflow/BoosterRow.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/levelflow/LostLevel.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(BoosterRow, PopupBase);

namespace {
int UnlockLevel(int slot) { return GameSetting::LevelUnlockBoost[size_t(BoosterRow::boosters[slot])]; }
}  // namespace

void BoosterRow::OnCreated() {
  for (int slot = 0; slot < int(LstBoost.size()); ++slot) View(slot).Take(*LstBoost[size_t(slot)]);
}

void BoosterRow::OnDisabled() {
  StopTimers();
  if (cloneRecommend) cloneRecommend->Destroy();
}

// Hands out a reference, so a write through it changes GameSetting itself. The order here, in View
// and in the icons must match `boosters`: slot 1 is booster 6 and therefore isUsingFaskcook.
bool& BoosterRow::InLevel(int slot) {
  bool* flags[] = {&GameSetting::isNofire, &GameSetting::isUsingFaskcook, &GameSetting::isDoubleCoin,
                   &GameSetting::useBoost11, &GameSetting::useBoost26};
  return *flags[slot];
}

ModelBooster& BoosterRow::View(int slot) {
  ModelBooster* views[] = {&modelBooster1, &modelBooster6, &modelBooster3, &modelBooster11, &modelBooster26};
  return *views[slot];
}

int BoosterRow::Level() const { return GameSetting::Num_Levels; }

// The first three open at a level of each world, the others once in the game.
bool BoosterRow::IsUnlocked(int slot) const {
  if (slot > 2) return GameData::CheckUnlockLevel(UnlockLevel(slot));
  // The tutorial flag keeps a slot open even where Level() is below the unlock level.
  return Level() >= UnlockLevel(slot) || GameSetting::HasTutorial(Cat("TUTORIAL_BOOST_", boosters[slot]));
}

// Stricter than IsUnlocked for the first three: at the unlock level but without the tutorial, a
// slot is drawn as open, yet a tap only explains it.
bool BoosterRow::CanChoose(int slot) const {
  return slot > 2 ? IsUnlocked(slot) : GameSetting::HasTutorial(Cat("TUTORIAL_BOOST_", boosters[slot]));
}

int BoosterRow::Owned(int slot) {
  BOOST_TYPE type;
  FindBooster(boosters[slot], type);
  return DataManager::m_DataCurrency.GetBooster(type);
}

void BoosterRow::ShowSlot(int slot) {
  ModelBooster& view = View(slot);
  // InLevel is asked too because a popup may override Chosen; a booster that the level already has
  // is then still drawn as used.
  const bool chosen = Chosen(slot) || InLevel(slot), locked = !chosen && !IsUnlocked(slot);
  if (chosen) view.ShowUseBoost(boosterSprite);
  else if (locked) view.ShowLockBoost(boosterSprite);
  else view.ShowUnlockBoost(boosterSprite, Owned(slot));
  // Icon names do not follow booster numbers: slot 4 holds booster 26 but shows boost_4, or
  // BoostLock_4 while locked.
  constexpr const char* icons[] = {"1", "6", "3b", "11", "4"};
  view.imgIcon->SetSprite(Cat(locked ? "BoostLock_" : "boost_", icons[slot]));
}

void BoosterRow::ShowSlots() {
  for (int slot = 0; slot < int(LstBoost.size()); ++slot) ShowSlot(slot);
}

void BoosterRow::TapSlot(int slot) {
  Click();
  MyFirebaseTracking::UserBoost();
  bool& chosen = Chosen(slot);
  // Both checks are skipped for a chosen booster, so it can be taken back even when none is left.
  if (!chosen && !CanChoose(slot)) return ShowInfoBoost(*LstBoost[size_t(slot)], UnlockLevel(slot));
  if (!chosen && Owned(slot) < 1) return Buy(slot);
  chosen = !chosen;
  ShowSlot(slot);
}

void BoosterRow::ShowInfoBoost(Object& slot, int lvUnlock) {
  if (UIController::Instance)
    UIController::Instance->InitPopupWarning(1, slot, WordsForUnlock(lvUnlock), {0, 75}, 1);
}

Sequence BoosterRow::ShowRecommend(int booster, int slots, float height) {
  co_await EndOfFrame();
  // The search covers the first `slots` entries only: with 3, booster 3 is found at slot 2, while
  // booster 11 is not found and gets no bubble.
  const auto found = std::find(boosters, boosters + slots, booster);
  if (!RecommentBubble || found == boosters + slots ||
      GameData::OnGetLevel(1) < GameSetting::LevelUnlockBoost[size_t(booster)])
    co_return;
  if (cloneRecommend) cloneRecommend->Destroy();
  cloneRecommend = RecommentBubble->Copy(LstBoost[size_t(found - boosters)].Get());
  cloneRecommend->SetLocalPos({0, height});
  cloneRecommend->scale = {0.5f, 0.5f};
  cloneRecommend->SetActive(true);
  Tween::Scale(*cloneRecommend, 1, 0.3f);

  // The row stays put if the bubble's origin lies within the viewport. Otherwise its x is
  // mirrored: a row at (120, 5) slides to (-120, 5).
  if (!viewPortBoost || viewPortBoost->Bounds().Has(cloneRecommend->Convert({}, *viewPortBoost))) co_return;
  Object& row = viewPortBoost->Child(0);
  Tween::MoveLocal(row, row.LocalPos() * Vec2{-1, 1}, 0.2f);
}

void BoosterRow::AnimRecommend() {
  if (!cloneRecommend) return;
  Tween::Kill(*cloneRecommend);
  float start = 0;
  // Each turn starts as the one before ends, so the nine angles take 0.9 seconds, and the last one
  // leaves the bubble upright.
  for (float angle : {-4.f, 3.5f, -3.f, 2.5f, -2.f, 1.5f, -1.f, 0.5f, 0.f}) {
    Tween::Turn(*cloneRecommend, angle, 0.1f).Delay(start);
    start += 0.1f;
  }
}

bool BoosterRow::StartAgain() {
  // Leaves before anything is touched, so a second tap during loading does not end the attempt
  // twice.
  if (!LoadingNew::Instance || LoadingNew::isStartLoading) return false;
  LostLevel::EndAttempt();
  GameSetting::isStartGame = false;
  GameSetting::UnPauseGame();
  GameSetting::PlayAllAudio();

  GameSetting::ResetGP();
  GameSetting::isNeedBoostChance = false;
  Preferences::Delete("BurnCondition");
  // The level spends one more of each booster when it starts.
  for (int slot = 0; slot < int(std::size(boosters)); ++slot)
    if (Owned(slot) < 1) InLevel(slot) = false;
  Common::LoadFoodPrice(GameSetting::IDRestaurant);
  ConnectDB::LoadInfoGameplay(GameSetting::Num_Levels, GameSetting::GetTier());
  LoadingNew::Instance->LoadingData(GameConstan::id_MainScene);
  return true;
}
