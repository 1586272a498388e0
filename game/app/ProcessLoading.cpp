/*
 * Shows a loading bar while the next scene is built, then switches to it. OnEnabled puts the bar
 * at a random start, and StartLoading lets LoadNewScene run once. That waits until the scene is
 * ready and only then counts the bar up, so the bar doesn't measure the building itself.
 */
#include "game/app/ProcessLoading.h"

#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/AudioManage.h"

COMPONENT(ProcessLoading, PopupBase);

void ProcessLoading::OnEnabled() {
  Instance = this;
  // A popup that is enabled again can load again.
  loading_ = false;
  rand = Random::Range(15, 30);
  if (txtProgress) txtProgress->SetText(Cat(Words::Get("Loading"), rand, "%"));
  if (progressBar) progressBar->SetNow(float(rand) / 100);
  if (blur) GameSetting::setAlphaBlack(*blur);
  if (animCake && object().Name() != "LoadingDownloadData")
    Tween::Delayed(*this, 0.5f, [this] {
      animCake->Play("animation");
      AudioManage::Play(&AudioManage::PlayLoadingSound);
    }).RealTime();
  if (imgLoading) imgLoading->SetActive(false);
}

void ProcessLoading::StartLoading(int nextScene) {
  if (std::exchange(loading_, true)) return;
  MyFirebaseTracking::TrackLoadSceneStart(GameConstan::getSceneName(Scenes::CurrentNumber()),
                                          GameConstan::getSceneName(nextScene));
  Run(LoadNewScene(nextScene));
}

Sequence ProcessLoading::LoadNewScene(int idScene) {
  // Read before the switch, while the current scene is still the one being left.
  const bool isStart = Scenes::Current() == "DownloadData";
  co_await RealSeconds(0.1);
  LoadingNew::LoadStatusRewardSSP();
  const Scenes::Loading next = Scenes::Load(idScene);
  co_await Until([next] { return next.IsReady(); });
  if (isStart) MyFirebaseTracking::TrackDownloadScene_Done();
  Log("switch scene");
  co_await EndOfFrame();
  co_await Tween::Count(*this, 0, 1, 1, [this](float part) { ShowPart(part); }).RealTime();
  next.Show();
}

// The bar waits until the way has come as far as it stands.
void ProcessLoading::ShowPart(float part) {
  // With rand at 20, a part of 0.1 is ignored and the bar stays at 20 %; a part of 0.5 sets it to
  // 0.5 and the text to 50%. Without this test the bar would jump back to 0.
  if (part < float(rand) / 100) return;
  if (progressBar) progressBar->value = part;
  if (txtProgress) txtProgress->SetText(Cat(Words::Get("Loading"), " ", int(part * 100), "%"));
  if (part >= 1 && imgLoading) imgLoading->SetActive(true);
}
