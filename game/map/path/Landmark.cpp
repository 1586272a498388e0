#include "game/map/path/Landmark.h"

#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/KeyPopups.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/MysteryGift.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(Landmark, OnScreen);

void Landmark::OnCreated() {
  btnLandMark->onClick.Add(*this, [this] { PlayAnimReward(); });
  btnWhenLock->onClick.Add(*this, [this] { ShowNewLandmark(); });
  animHand->SetActive(false);
  btnLandMark->SetEnabled(false);
  if (GameSetting::GetKeyUnlock() > idlevelUnlockEffect) object().Destroy();
}

void Landmark::OnEnabled() {
  if (click) return Leave();  // the map was hidden meanwhile
  const KeyGate* next = KeyGates::Next();
  if (next && next->level == idlevelUnlockEffect && KeyGates::HasKeys()) Wake();
}

void Landmark::OnDestroyed() {
  if (click) GameSetting::isTapingLandmark = false;
}

void Landmark::ActiveButton() {
  btnLandMark->SetEnabled(true);
  btnWhenLock->object().SetActive(false);
}

void Landmark::Wake() {
  animLandmark->color = {};
  PlayAnimIdle();
  ActiveButton();
  OnAnimHand();
}

void Landmark::PlayAnimReward() {
  if (std::exchange(click, true)) return;
  GameSetting::isTapingLandmark = true;
  {
    SaveTransaction together;
    if (GameSetting::GetKeyUnlock() == idlevelUnlockEffect)
      GameSetting::AddScoreDailyTask(DailyTask::Gates, 1);
    DataUtils::SetString(Cat("Unlock", GameSetting::IDWorldMap, idlevelUnlockEffect), "Ok");
    KeyGates::Pass(idlevelUnlockEffect);
    MysteryGift::Owed = true;
  }
  Click();
  animLandmark->Play("active");
  animHand->SetActive(false);
  Run(ShowmysterRy());
}

Sequence Landmark::ShowmysterRy() {
  co_await Seconds(animLandmark->Length("active"));
  Leave();
}

void Landmark::Leave() {
  GameSetting::idLevelEffectGroup = idlevelUnlockEffect;
  object().Destroy();  // and the map brings the gift
}

void Landmark::ShowNewLandmark() {
  UIController::Instance->InitNewLandMark();
  Click();
  if (!NewLandmark::Instance) return;
  NewLandmark::Instance->SetMaxKey(idlevelUnlockEffect - 1);
  NewLandmark::Instance->picture->skin = animLandmark->skin;
}
