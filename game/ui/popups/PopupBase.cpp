#include "game/ui/popups/PopupBase.h"

#include "engine/draw/Screen.h"
#include "engine/time/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameSupportUI.h"
#include "game/ui/popups/EFPopupBtn.h"

COMPONENT(PopupBase, Component);
COMPONENT(UIPopup, PopupBase);

namespace {
// The last frame fades over what comes next, so that no popup vanishes from one frame to the next.
void FadeLastFrame(Object& parent) {
  constexpr float seconds = 0.16f;
  const std::vector<uint32_t>& frame = Screen::Pixels();
  const int width = int(Screen::Size().x), height = int(Screen::Size().y);
  if (frame.size() != size_t(width) * height || parent.Find("LastFrame")) return;
  std::vector<uint8_t> pixels;
  pixels.reserve(frame.size() * 4);
  for (uint32_t pixel : frame)
    pixels.insert(pixels.end(), {uint8_t(pixel >> 16), uint8_t(pixel >> 8), uint8_t(pixel), 255});
  Sprites::Add("last_frame", width, height, std::move(pixels));
  Object& cover = Object::Create("LastFrame", &parent);
  cover.anchorMin = {0, 0}, cover.anchorMax = {1, 1}, cover.size = {};
  auto& image = cover.Add<Image>();
  image.SetSprite("last_frame");
  Tween::Value(image, image.color.a, 0, seconds).RealTime().OnEnd([&cover] { cover.Destroy(); });
}
}  // namespace

// The object stays in memory to the end of the frame in which it is destroyed.
void PopupBase::Show() {
  if (!object().IsDestroyed() && !object().IsShown()) object().SetActive(true);
}

void PopupBase::Hide() {
  if (object().IsDestroyed() || !object().IsShown()) return;
  if (Object* parent = object().Parent()) FadeLastFrame(*parent);
  object().SetActive(false);
  DestroyPopup();
}

void PopupBase::DestroyPopup() {
  if (object().IsDestroyed() || object().IsShown()) return;
  object().Destroy();
  EventDispatcher::instance.Dispatch(EventName::DestroyPopup);
}

// It brings its board in by itself.
void UIPopup::OnCreated() {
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
        if (callBack) callBack();
      });
}

void UIPopup::HidePopup() {
  Tween::Kill(*BG);  // it may still be on its way in
  Tween::Value(*imgBlack, imgBlack->color.a, GameSupportUI::fadeAmount0, GameSupportUI::timeFade).RealTime();
  Tween::Scale(*BG, GameSupportUI::endScale, GameSupportUI::timeClose).RealTime().OnEnd([this] { Hide(); });
}
