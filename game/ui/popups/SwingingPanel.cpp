/*
 * Scales a board up from nothing in two steps and out again; the handle that Swing keeps lets
 * Close interrupt the opening.
 */
#include "game/ui/popups/SwingingPanel.h"

#include "engine/time/Tween.h"
#include "game/core/GameSupportUI.h"

COMPONENT(SwingingPanel, Component);

Sequence SwingingPanel::Open() {
  using UI = GameSupportUI;
  Tween::Kill(*BG);
  BG->scale = {};
  imgBlack->object().SetActive(true);
  imgBlack->SetAlpha(0);
  co_await Tween::Scale(*BG, UI::startScale, UI::timeStart).SetEase(Ease::OutBack).RealTime();
  Tween::Scale(*BG, UI::realScale, UI::timeStart2).RealTime();
  Tween::Value(*imgBlack, imgBlack->color.a, UI::fadeAmount, UI::timeFade).RealTime();
}

void SwingingPanel::Close(std::function<void()> then, bool keepsDark) {
  // Without this, a board closed during its first step would go on to the second and grow back.
  Stop(opening_);
  Tween::Kill(*BG);
  imgBlack->object().SetActive(keepsDark);
  Tween::Scale(*BG, GameSupportUI::endScale, GameSupportUI::timeClose).RealTime().OnEnd(std::move(then));
}
