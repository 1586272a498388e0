/*
 * Gives popups their life cycle. Hide switches the object off, destroys it and announces that, so
 * a popup serves for one showing. UIPopup puts an animation around this: ShowPopup grows the board
 * and then fades the black behind it, and HidePopup runs both back together and calls Hide when
 * the board is done.
 */
#include "game/ui/popups/PopupBase.h"

#include "engine/draw/Screen.h"
#include "engine/time/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameSupportUI.h"
#include "game/ui/popups/EFPopupBtn.h"

COMPONENT(PopupBase, Component);
COMPONENT(UIPopup, PopupBase);

// The object stays in memory to the end of the frame in which it is destroyed.
void PopupBase::Show() {
  if (!object().IsDestroyed() && !object().IsShown()) object().SetActive(true);
}

void PopupBase::Hide() {
  if (object().IsDestroyed() || !object().IsShown()) return;
  Screen::FadeLast();
  // Has to come before DestroyPopup, which returns at once while the object is shown.
  object().SetActive(false);
  DestroyPopup();
}

void PopupBase::DestroyPopup() {
  if (object().IsDestroyed() || object().IsShown()) return;
  object().Destroy();
  EventDispatcher::instance.Dispatch(EventName::DestroyPopup);
}

bool PopupBase::GoBack() {
  // Emptied before the call, so a step runs once and may itself set the next one.
  const auto step = std::exchange(afterwards, {});
  if (step) step();
  return bool(step);
}

// It brings its board in by itself.
void UIPopup::OnCreated() {
  // Both would tween the scale of BG.
  if (auto* entrance = BG ? BG->Get<EFPopupBtn>() : nullptr) entrance->SetEnabled(false);
}

void UIPopup::ShowPopup(std::function<void()> callBack) {
  imgBlack->SetAlpha(0);
  imgBlack->object().SetActive(true);
  BG->scale = {};
  Tween::Scale(*BG, GameSupportUI::realScale, GameSupportUI::timeStart)
      .SetEase(Ease::OutBack)
      .RealTime()
      .OnEnd([this, callBack = std::move(callBack)] {
        Tween::Value(*imgBlack, imgBlack->color.a, GameSupportUI::fadeAmount, GameSupportUI::timeFade)
            .RealTime();
        // Runs when the board is in place, while the fade is only beginning.
        if (callBack) callBack();
      });
}

void UIPopup::HidePopup() {
  Tween::Kill(*BG);  // it may still be on its way in
  Tween::Value(*imgBlack, imgBlack->color.a, GameSupportUI::fadeAmount0, GameSupportUI::timeFade).RealTime();
  Tween::Scale(*BG, GameSupportUI::endScale, GameSupportUI::timeClose).RealTime().OnEnd([this] { Hide(); });
}
