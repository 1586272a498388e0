/*
 * Records a restaurant's opening, shows it with its icon, name and particles, and leaves by one of
 * two ways. SetDataUnlockRes reads ShowMystery and the cells that LoadReward fills, so the reward
 * has to be loaded first. Coins, gems and hearts are granted there; the flights started by Hide
 * only show them. ShowMystery also decides in Hide and OnDestroyed what follows.
 */
#include "game/map/path/NewRestaurant.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/MysteryGift.h"
#include "game/map/path/ObjectMap.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(NewRestaurant, PopupBase);

void NewRestaurant::OnCreated() {
  if (!Instance) Instance = this;
  btnTaptoContinue->onClick.Add(*this, [this] { Hide(); });
}

void NewRestaurant::OnEnabled() {
  if (TutorialManage::Instance) TutorialManage::Instance->SetBlockInput(false);
  GameSetting::setAlphaBlack(imgBlack->object());
  UpdateUI();
  PlayCanon();
}

void NewRestaurant::PlayCanon() {
  for (const Ref<Particles>& canon : lstCanon) canon->Play();
}

void NewRestaurant::SetDataUnlockRes() {
  SaveTransaction together;
  KeyGates::Pass(idLevel);
  auto& opened = DataManager::GetDataRes(IDRes).UnlockRes;
  // A filled UnlockRes means the opening was already counted, so a second call adds no score and
  // grants nothing again.
  if (!opened.empty()) return;
  opened = "ok";
  GameSetting::AddScoreDailyTask(DailyTask::Gates, 1);
  GameSetting::AddScoreDailyTask(DailyTask::Restaurants, 1);
  if (ShowMystery) {
    MysteryGift::Owed = true;
    return;
  }
  std::vector<Reward> rewards;
  for (const auto& [type, amount, cell] : cells_)
    if (amount > 0) rewards.push_back({type, amount});
  GrantRewards(rewards, {"Reward_MisteryGift", "Reward_MisteryGift", "Reward_MisteryGift"});
}

void NewRestaurant::UpdateUI() {
  for (const Ref<Image>& icon : imgIconRes)
    icon->SetSprite(Cat("Map", LevelsOf(IDRes).world, "/restaurant_", IDRes));
  txtNameRes->ChangeContent(GameData::RestaurantName[IDRes]);
}

void NewRestaurant::Hide() {
  // leaving_ stays set, so a second tap during the flight cannot start another one.
  if (std::exchange(leaving_, true)) return;
  AudioManage::Play(&AudioManage::PlayButtonClose);
  if (!ShowMystery) return FlyReward();
  UIController::Instance->InitMysteryGift();
  PopupBase::Hide();
}

void NewRestaurant::FlyReward() {
  bool flies = false;
  for (const auto& [type, amount, cell] : cells_)
    if (amount > 0 && RewardFlight::Send(*cell, object())) flies = true;
  ObjectMap::PauseSounds(false);
  if (!flies) return PopupBase::Hide();
  // A tween still running on the backdrop could overwrite the alpha of 0 set next.
  Tween::Kill(*imgBlack);
  imgBlack->SetAlpha(0);
  BackGround->SetActive(false);
  btnTaptoContinue->object().SetActive(false);
  After("Close", 1.4f, [this] { PopupBase::Hide(); });
}

void NewRestaurant::OnDestroyed() {
  // With a mystery gift the level is only noted for later; otherwise the hub plays the unlock
  // effect at once.
  if (ShowMystery) GameSetting::idLevelEffectGroup = idLevel;
  else if (UIMapHandle::Instance) UIMapHandle::Instance->EffectUnlock(idLevel);
}
