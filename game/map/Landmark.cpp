/*
 * Turns a locked sight into a gate that a tap opens, and runs the popup that counts the keys. A
 * landmark starts with only its locked button live; Wake swaps the two, PlayAnimReward passes the
 * gate, and ShowmysterRy waits for the animation before it brings the gift and removes the object.
 * The popup gets its goal through SetMaxKey.
 */
#include "game/map/Landmark.h"

#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/map/KeyGates.h"
#include "game/map/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/UIController.h"

COMPONENT(Landmark, OnScreen);
COMPONENT(NewLandmark, PopupBase);

void Landmark::OnCreated() {
  btnLandMark->onClick.Add(*this, [this] { PlayAnimReward(); });
  btnWhenLock->onClick.Add(*this, [this] { ShowNewLandmark(); });
  animHand->SetActive(false);
  btnLandMark->SetEnabled(false);
  // A gate below the unlock level is already open and needs no landmark.
  if (GameSetting::GetKeyUnlock() > idlevelUnlockEffect) object().Destroy();
}

void Landmark::OnEnabled() {
  const KeyGate* next = KeyGates::Next();
  if (next && next->level == idlevelUnlockEffect && KeyGates::HasKeys()) Wake();
}

void Landmark::OnDestroyed() {
  // Only the landmark that was tapped set the shared flag, so another one that goes must leave it
  // alone.
  if (click) GameSetting::isTapingLandmark = false;
}

void Landmark::ActiveButton() {
  btnLandMark->SetEnabled(true);
  btnWhenLock->SetEnabled(false);
}

void Landmark::Wake() {
  PlayAnimIdle();
  ActiveButton();
  OnAnimHand();
}

void Landmark::PlayAnimReward() {
  // A second tap during the animation would pass the gate and start the gift again.
  if (std::exchange(click, true)) return;
  GameSetting::isTapingLandmark = true;
  const std::string marker = Cat("Unlock", GameSetting::IDWorldMap, idlevelUnlockEffect);
  if (GameSetting::GetKeyUnlock() == idlevelUnlockEffect) GameSetting::AddScoreDailyTask(32, 1);
  DataUtils::SetString(marker, "Ok");
  KeyGates::Pass(idlevelUnlockEffect);
  if (AudioManage::instance) AudioManage::instance->PlayButtonNormalClick();
  animLandmark->Play("active");
  animHand->SetActive(false);
  Run(ShowmysterRy());
}

Sequence Landmark::ShowmysterRy() {
  co_await Seconds(animLandmark->Length("active"));
  GameSetting::idLevelEffectGroup = idlevelUnlockEffect;
  UIController::Instance->InitMysteryGift();
  // click is still true here, so OnDestroyed clears isTapingLandmark.
  object().Destroy();
}

void Landmark::ShowNewLandmark() {
  UIController::Instance->InitNewLandMark();
  if (AudioManage::instance) AudioManage::instance->PlayButtonNormalClick();
  // A gate at level 6 asks for 5 keys.
  if (NewLandmark::Instance) NewLandmark::Instance->SetMaxKey(idlevelUnlockEffect - 1);
}

// ---- The popup ----

void NewLandmark::OnCreated() {
  if (!Instance) Instance = this;
  btnclose->onClick.Add(*this, [this] { Hide(); });
  btnFindkey->onClick.Add(*this, [this] { FindKey(); });
}

void NewLandmark::OnEnabled() { GameSetting::setAlphaBlack(imgBlack->object()); }

void NewLandmark::SetMaxKey(int value) {
  Maxkey = value;
  UpdateUI();
}

void NewLandmark::UpdateUI() {
  const int keys = DataManager::GetWorldMapKeys(GameSetting::IDWorldMap);
  // Three keys of five give 0.6, seven of five stop at 1, and a goal of 0 counts as full instead
  // of being divided by.
  progressBar->value = Maxkey > 0 ? std::min(float(keys) / float(Maxkey), 1.f) : 1;
  TextKey->SetText(Cat(keys, "/", Maxkey));
}

void NewLandmark::FindKey() {
  if (AudioManage::instance) AudioManage::instance->PlayButtonNormalClick();
  ManageLevel& path = *ManageLevel::Instance;
  // Without a node for that level the popup just closes.
  if (DragSelectLevel* node = path.Node(KeyGates::LevelForKey() - 1)) {
    path.ScrollMap(node->idLevel - 1, 0.5f);
    node->ClickButton();
  }
  Hide();
}

void NewLandmark::Hide() {
  if (AudioManage::instance) AudioManage::instance->PlayButtonClose();
  PopupBase::Hide();
}
