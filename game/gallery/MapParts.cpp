/*
 * Small looping and one-off motions for map objects, a sprite setter and a column of buttons. The
 * motions start when their object is enabled or started, and the endless ones keep going through
 * timers, looping tweens or a sequence. Several put scale or place back when disabled, so that the
 * next start begins from the same state. The buttons raise events and leave the rest to listeners.
 */
#include "game/gallery/MapParts.h"

#include "game/app/EasyDownloaderExample.h"
#include "game/core/EventDispatcher.h"
#include "game/data/ConnectDB.h"
#include "game/ui/Click.h"

COMPONENT(AnimbtnResortMap, Component);
COMPONENT(PlayPoin, Component);
COMPONENT(PlayPoin2, Component);
COMPONENT(UIAvatarAnimation, Component);
COMPONENT(FadeDown, Component);
COMPONENT(FadeImage, Component);
COMPONENT(UIBubbleAnimation, Component);
COMPONENT(ScalePopupInit, Component);
COMPONENT(LoadSpriteAtlas, Component);
COMPONENT(LstBtnLeftMap4, Component);
COMPONENT(AnimationDailyBonus, Component);
COMPONENT(TodayAnimation, Component);
COMPONENT(snow, Component);
COMPONENT(Background, OnScreen);

namespace {
void Pop(Object& object) {
  object.SetActive(true);
  Motion{Motion::Scale, 1.2f, 0, 0.2f}.Play(object);
  Motion{Motion::Scale, 1, 0.2f, 0.2f}.Play(object);
}

Tween Fade(Object& object, float to, float seconds) {
  Graphic& picture = object.Need<Graphic>();
  return Tween::Value(picture, picture.color.a, to, seconds);
}

void ClickAndRaise(EventName event) {
  Click();
  EventDispatcher::instance.Dispatch(event);
}
}  // namespace

std::vector<Motion> AnimbtnResortMap::Cycle() const {
  // Out by 1 second, a stay until 2, back by 3; the last entry asks for 0 again and so adds half a
  // second of rest.
  return {{Motion::X, 100, 0, 1}, {Motion::X, 0, 2, 1}, {Motion::X, 0, 3, 0.5f}};
}

void PlayPoin::playNow() {
  Pop(object());
  After("playNow", 0.4f + timeDie, [this] { playNow(); });
}

void PlayPoin2::OnEnabled() {
  for (const Ref<Object>& dot : {poin1, poin2, poin3})
    if (dot) dot->SetActive(false);
}

void PlayPoin2::OnStarted() {
  // Without poin1 the chain isn't started here; a missing poin2 or poin3 still takes its 0.3
  // seconds.
  if (poin1) playPoin1();
}

void PlayPoin2::DeActiveAll() {
  OnEnabled();
  // An empty dot gives a pause with the dots hidden, so a round takes four steps of 0.3, or 1.2
  // seconds.
  Step({}, &PlayPoin2::playPoin1);
}

void PlayPoin2::Step(Ref<Object> dot, void (PlayPoin2::*next)()) {
  if (dot) Pop(*dot);
  After("Step", 0.3f, [this, next] { (this->*next)(); });
}

void UIAvatarAnimation::OnEnabled() {
  rest_ = object().scale;
  tween = Tween::Scale(object(), 0.85f, 1).Loop(-1, true).RealTime();
}

void UIAvatarAnimation::OnDisabled() {
  tween.Kill();
  object().scale = rest_;
}

void FadeDown::OnEnabled() { Fade(object(), 0, 1.2f); }

void FadeImage::OnStarted() { Fade(object(), 1, 0.7f).From(0.5f); }

void UIBubbleAnimation::OnEnabled() {
  // The scale heads for 1.1, 0.9 and 1 from 0, 0.2 and 0.4 seconds on; the fade begins with the
  // third and ends at 1.4.
  for (auto [to, at] : {std::pair{1.1f, 0.f}, {0.9f, 0.2f}, {1.f, 0.4f}})
    Motion{Motion::Scale, to, at, 0.2f, Ease::OutBack}.Play(object());
  Fade(object(), 0, 1).Delay(0.4f);
}

void ScalePopupInit::OnStarted() {
  if (DeviceTypeChecker::GetDeviceType() == ENUM_Device_Type::Tablet) object().scale = {0.8f, 0.8f};
}

void LoadSpriteAtlas::OnEnabled() {
  if (aslatName >= PACKASLATNAME::ButtonMap && aslatName <= PACKASLATNAME::Upgrade)
    img->SetSprite(SpriteName);
}

void LstBtnLeftMap4::OnCreated() {
  if (!Instance) Instance = this;
  btnBackMap->onClick.Add(*this, [this] { ClickBtnBackMap(); });
  btnMission->onClick.Add(*this, [this] { ClickBtnMission(); });
  btnSpinWheel->onClick.Add(*this, [this] { ClickBtnSpinWheel(); });
}

void LstBtnLeftMap4::ClickBtnBackMap() { ClickAndRaise(EventName::ClickBtnResort); }

void LstBtnLeftMap4::ClickBtnMission() { ClickAndRaise(EventName::ClickBtnMission); }

void LstBtnLeftMap4::ClickBtnSpinWheel() {
  // Comes before the event, so that listeners run after the rewards were asked for.
  ConnectDB::LoadSpinWheelReward();
  ClickAndRaise(EventName::ClickBtnSpin);
}

Sequence AnimationDailyBonus::RunDotween() {
  constexpr float slide = 0.3f, stay = 1.2f, away = 3;
  for (;;) {
    object().scale = {1, 1};
    Tween::MoveLocal(object(), {0, 0}, slide).RealTime();
    co_await RealSeconds(slide + stay);
    Tween::MoveLocal(object(), {100, 0}, slide).RealTime();
    co_await RealSeconds(slide);
    // The slides and the stay run on real time, this pause on game time, so pausing the game holds
    // the bubble away. At normal speed a round takes 0.3 + 1.2 + 0.3 + 3 = 4.8 seconds.
    co_await Seconds(away);
  }
}

void AnimationDailyBonus::OnDisabled() {
  Tween::Kill(object());
  object().SetLocalPos({100, 0});
}

void TodayAnimation::OnEnabled() { Tween::Scale(object(), 1.05f, 1).RealTime().Loop(-1, true); }

void TodayAnimation::callAnimations() { Tween::Scale(object(), Vec2{1, 1.4f}, 1).RealTime(); }

void TodayAnimation::OnDisabled() {
  Tween::Kill(object());
  object().scale = {1, 1};
}
