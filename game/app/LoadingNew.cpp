/*
 * Takes the player from one scene to another under a cover. LoadingData closes the cover and
 * LoadNewScene builds the next scene behind it; showing that scene destroys this one, and
 * OnDestroyed then queues LoadingSceneCompleted, which drops caches and allows the next change. In
 * the new scene, LoadingOut opens a cover of its own and announces the switch. The static
 * isStartLoading and indexLastScene carry over between scenes, while leaving_ tells a change begun
 * here from another end of the component.
 */
#include "game/app/LoadingNew.h"

#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/time/Tween.h"
#include "game/app/EasyDownloaderExample.h"
#include "game/app/GameController.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/decoration/DecorateCamera.h"
#include "game/decoration/DecorateController.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/level/GameManage.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/popups/UIController.h"

COMPONENT(LoadingNew, Component);
COMPONENT(LoadingOut, Component);

namespace {
// Also while the game stands still.
Tween Fade(GroupAlpha& cover, float alpha, float seconds) {
  return Tween::Value(cover, cover.alpha, alpha, seconds).RealTime();
}
}  // namespace

void LoadingNew::OnEnabled() {
  if (!Instance) Instance = this;
}
void LoadingNew::OnDisabled() {
  if (Instance == this) Instance = nullptr;
}

void LoadingNew::LoadingData(int idScene) {
  // Tests and sets the flag in one step, so a second call returns before it can overwrite
  // indexLastScene or start another load.
  if (std::exchange(isStartLoading, true)) return;
  leaving_ = true;
  indexLastScene = Scenes::CurrentNumber();
  imgLoading->object().SetActive(true);
  Fade(*imgLoading, 1, 0.5f);
  Run(LoadNewScene(idScene));
}

Sequence LoadingNew::LoadNewScene(int idScene) {
  // As long as the fade in LoadingData, so the building starts behind a closed cover.
  co_await RealSeconds(0.5);
  const Scenes::Loading next = Scenes::Load(idScene);
  LoadStatusRewardSSP();
  // A failed load never becomes ready, so waiting for IsReady alone would leave the player under
  // the cover.
  co_await Until([next] { return next.IsReady() || next.HasFailed(); });
  if (next.HasFailed()) co_return Stay();
  EasyDownloaderExample::OnCheckIPADDevice();  // a window may have changed its shape
  next.Show();
  if (EffectController::Instance) EffectController::Instance->ReloadCanvas();
  if (GameController::Instance) GameController::Instance->ReLoadCameraCanvas();
}

// There is no way to the other scene, so the player goes on in this one.
void LoadingNew::Stay() {
  // Left true, isStartLoading would refuse each later change, and leaving_ would run the
  // completion when this scene ends for another reason.
  isStartLoading = leaving_ = false;
  Fade(*imgLoading, 0, 0.5f).OnEnd([this] { imgLoading->object().SetActive(false); });
  if (UIController::Instance) UIController::Instance->InitPopupError();
}

// This cover goes with its scene, just before the new one appears.
void LoadingNew::OnDestroyed() {
  // The callback is static because this object is gone when it runs. By then the current number is
  // that of the new scene.
  if (leaving_) Stage::AfterFrame(LoadingSceneCompleted);
}

void LoadingNew::LoadingSceneCompleted() {
  isStartLoading = false;
  const int scene = Scenes::CurrentNumber(), map1 = GameConstan::id_map1, map2 = GameConstan::id_map2;
  if (indexLastScene == map2 && scene != map2) GameSetting::ClearCacheMap2();

  if (!IsDecoration(indexLastScene)) return;
  // Going from 3 to 5 keeps the resort cache, since both are decorations; going from 3 to a map
  // clears it.
  if (!IsDecoration(scene)) GameSetting::ClearCacheResort();
  const bool onlyBegunWorld2 = GameData::OnGetLevel(2) == 1 &&
                               !GameSetting::HasTutorial("TUTORIAL_NEW_COIN") && GameSetting::IDWorldMap == 2;
  // Coming from a decoration to map 1, level 11 of world 1 resets FeaturePack and level 10 leaves
  // it. A barely begun world 2 blocks the reset for both maps.
  if (((scene == map1 && GameData::OnGetLevel(1) > 10) || scene == map2) && !onlyBegunWorld2)
    GameSetting::FeaturePack = 0;
}

void LoadingNew::LoadStatusRewardSSP() {
  DataSeasonPass& pass = DataManager::dataModel.dataSeasonPass;
  auto check = [&](const char* claimed) {
    // Runs from level 0 up to and including the current one. An empty text counts as not yet
    // claimed, and one such level is enough; the notice is never switched off here.
    for (int level = 0; level <= PointSeasonPass::GetCurrentLevel(); ++level)
      if (pass.GetString(Cat(claimed, level)).empty()) SeasonPassControl::isShownotice = true;
  };
  check("SSP_CLAIM_FREE_");
  if (pass.SSP_PURCHASE == "OK") check("SSP_CLAIM_BUY_");
}

void LoadingNew::LoadingMap() {
  imgLoading->object().SetActive(true);
  Fade(*imgLoading, 1, 0.5f);
  Fade(*imgLoading, 0, 0.5f).Delay(1.5f).OnEnd([this] {
    imgLoading->object().SetActive(false);
    if (UIMapHandle::Instance) UIMapHandle::Instance->ReLoadCanvas();
  });
}

void LoadingOut::OnStarted() {
  if (!IsDecoration(Scenes::CurrentNumber())) return OffLoading();
  GameSetting::STATUSGAME = STATUSGAME::SceneDecorate;
  EventDispatcher::instance.Dispatch(EventName::ActiveDecorate, true);
  Run(WaitBGDecorate2());
}

Sequence LoadingOut::WaitBGDecorate2() {
  // The controller may not exist yet when this scene starts, so its Instance is polled along with
  // its flag.
  co_await Until(
      [] { return DecorateController::Instance && DecorateController::Instance->loadBGDecorate2; });
  OffLoading();
}

void LoadingOut::OffLoading() {
  Fade(*imgLoading, 0, 1.5f).OnEnd([this] {
    if (PichZoom::instance) PichZoom::instance->blockMove = false;
    EventDispatcher::instance.Dispatch(EventName::SwitchScene);
    object().SetActive(false);
  });
  // Gameplay starts as the fade begins and doesn't wait the 1.5 seconds for its end.
  if (Scenes::CurrentNumber() == GameConstan::id_MainScene) GameManage::Instance->StartGameplay();
}
