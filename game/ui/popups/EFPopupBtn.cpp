/*
 * Plays the entrance of a popup on top of a resting state noted in OnCreated. Enabling starts the
 * growth of the board, the timer of the lights and one MoveBtn sequence for each element that is
 * shown; disabling stops all of that and puts the noted state back. Tweens pass through Keep, so
 * that SetPosDefaul can kill them before it restores anything. Two flags connect the parts:
 * ShowPageFull selects the other set of waits, and CompleteCorotine tells element sequences that
 * the board has finished its slow growth.
 */
#include "game/ui/popups/EFPopupBtn.h"

#include <algorithm>
#include <span>

#include "engine/draw/Camera.h"
#include "game/core/EventDispatcher.h"

COMPONENT(EFPopupBtn, Component);

// At rest.

namespace {
float* AlphaOf(Object& object) {
  if (auto* group = object.Get<GroupAlpha>()) return &group->alpha;
  return nullptr;
}
}  // namespace

std::vector<EFPopupBtn::Element> EFPopupBtn::Elements() const {
  std::vector<Element> all;
  for (const ButtonEF& one : Btn) all.push_back({one.Btn, one.MoveType, one.duration, one.durationShowFull});
  for (const ButtonTrigerEF& one : EventTriggers)
    all.push_back({one.BtnEvenTriger, one.MoveType, one.duration, one.durationShowFull});
  for (const GameObjectEF& one : Page)
    all.push_back({one.page, one.MoveType, one.duration, one.durationShowFull});
  // Entries without an object are dropped here, which is why callers use `one.object` unchecked.
  std::erase_if(all, [](const Element& one) { return !one.object; });
  return all;
}

void EFPopupBtn::GetPosDefaul(Object& object) {
  float* alpha = AlphaOf(object);
  // The second `object` is stored as a Place, its pose at this moment. Objects without a
  // GroupAlpha get 1, which is never written back.
  rests_.push_back({object, object, alpha ? *alpha : 1});
}

void EFPopupBtn::OnCreated() {
  GetPosDefaul(object());
  for (const Element& one : Elements()) GetPosDefaul(*one.object);
  for (const Light& light : LightBtn)
    if (light.LightEfBtn) GetPosDefaul(light.LightEfBtn->object());
}

const Place& EFPopupBtn::RestOf(const Object& object) const {
  // Only for objects that OnCreated has noted: the search has no answer for others.
  return std::ranges::find(rests_, &object, [](const Rest& rest) { return rest.object.Get(); })->place;
}

void EFPopupBtn::SetPosDefaul() {
  // Tweens go first, as one still running would write over the restored values.
  for (const Tween& tween : tweens_) tween.Kill();
  tweens_.clear();
  for (const Rest& rest : rests_) {
    if (!rest.object) continue;
    rest.object->pos = rest.place.pos;
    rest.object->scale = rest.place.scale;
    rest.object->turn = rest.place.turn;
    if (float* alpha = AlphaOf(*rest.object)) *alpha = rest.alpha;
  }
}

Tween EFPopupBtn::Keep(Tween tween) {
  std::erase_if(tweens_, [](const Tween& old) { return !old.IsOn(); });  // lights sweep again and again
  tweens_.push_back(tween);
  return tween;
}

Tween EFPopupBtn::ScaleTo(Object& object, Vec2 scale, float seconds, float delay) {
  return Keep(Tween::Scale(object, scale, seconds).Delay(delay));
}

// The popup.

void EFPopupBtn::OnEnabled() {
  EventDispatcher::instance.AddListener(EventName::HideCombo, {this, &EFPopupBtn::RunEffectClose});
  if (object().Name() == "DailyBonus" || object().Name() == "Mask") Run(ShowAfterFrame());
  else Eable();
}

void EFPopupBtn::OnDisabled() {
  EventDispatcher::instance.RemoveListener(EventName::HideCombo, {this, &EFPopupBtn::RunEffectClose});
  // A sequence still waiting, or the timer of the lights, would otherwise start new tweens after
  // the resting state is back.
  StopSequences();
  StopTimers();
  SetPosDefaul();
}

Sequence EFPopupBtn::ShowAfterFrame() {
  // The board is transparent until the end of the frame, and its entrance begins only then.
  if (float* alpha = AlphaOf(object())) *alpha = 0;
  co_await EndOfFrame();
  if (float* alpha = AlphaOf(object())) *alpha = 1;
  Eable();
}

void EFPopupBtn::Eable() {
  // The order matters. MoveBtn and LightbtnEF read ShowPageFull, and ScalePopup has to set
  // CompleteCorotine before the element sequences look at it.
  ShowPageFull = false;
  ScalePopup();
  if (RunLightBtn) Every("LightbtnEF", 0, 4, [this] { LightbtnEF(); });
  MoveBtnAndAddEvent();
}

void EFPopupBtn::ScalePopup() {
  Object& board = object();
  const Vec2 rest = RestOf(board).scale;
  const float time = TimeBack;
  // Stays true except in the slow way below, the one that elements have to wait for.
  CompleteCorotine = true;
  if (popuptaty) {
    // The size peaks at 1.01 after 0.15 seconds, dips to 0.995 at 0.25 and is back at rest at
    // 0.35, whatever TimeBack is.
    ScaleTo(board, rest * 1.01f, 0.15f).SetEase(Ease::Linear);
    ScaleTo(board, rest * 0.995f, 0.1f, 0.15f).SetEase(Ease::Linear);
    ScaleTo(board, rest, 0.1f, 0.25f).SetEase(Ease::Linear);
    return;
  }
  if (ScaleWhenShowPopup || ScalePopupSlow || ScalePopupGradenScape) board.scale = {};
  // ScaleWhenShowPopup is on by default, so the two special ways are tested before it. With none
  // of the three set, the board keeps its size.
  if (ScalePopupGradenScape) {
    // With a TimeBack of 0.4 the board is at its resting size at 0.1, at scaleSmall of it at 0.3
    // and at rest again at 0.4.
    ScaleTo(board, rest, time / 4).SetEase(Ease::Linear);
    ScaleTo(board, rest * scaleSmall, time / 2, time / 4).SetEase(Ease::Linear);
    ScaleTo(board, rest, time / 4, time * 0.75f).SetEase(Ease::Linear);
  } else if (ScalePopupSlow) {
    CompleteCorotine = false;
    ScaleTo(board, rest, time * 0.75f).RealTime().OnEnd([this] { CompleteCorotine = true; });
  } else if (ScaleWhenShowPopup) {
    ScaleTo(board, rest, time / 4).RealTime();
  }
}

void EFPopupBtn::ReCallShowPopup() {
  ShowPageFull = true;
  // Puts elements back before they start again, and kills what is left of their last entrance. The
  // board doesn't grow anew, since ScalePopup isn't called.
  SetPosDefaul();
  StopSequences();
  MoveBtnAndAddEvent();
  LightbtnEF();
}

void EFPopupBtn::MoveBtnAndAddEvent() {
  // An element that is hidden now gets no sequence and keeps its resting pose.
  for (const Element& one : Elements())
    if (one.object->IsShown()) Run(MoveBtn(one.kind, one.object, one.duration, one.durationShowFull));
}

void EFPopupBtn::LightbtnEF() {
  for (const Light& light : LightBtn) {
    if (!light.LightEfBtn) continue;
    Object& strip = light.LightEfBtn->object();
    light.LightEfBtn->color.a = 0.3f;
    const Vec2 rest = RestOf(strip).pos;
    strip.pos = rest;
    Keep(Tween::MoveX(strip, rest.x + RangeRunLight, timerunLight))
        .Delay(ShowPageFull ? light.durationShowFull : light.duration)
        .RealTime()
        .OnEnd([&strip, rest] { strip.pos = rest; });
  }
}

// Answers HideCombo. The popup closes only if a page of kind FaceIn_Out is shown; without one
// nothing happens.
void EFPopupBtn::RunEffectClose() {
  for (const GameObjectEF& one : Page) {
    if (!one.page || !one.page->IsShown() || one.MoveType != ::MoveType::FaceIn_Out) continue;
    Fade(*one.page, 1, 0, one.duration);
    After("EffectClose", one.duration, [this] { object().SetActive(false); });
  }
}

// The elements. All steps are parts of TimeBack, except for waits and fades.

void EFPopupBtn::Fade(Object& object, float from, float to, float seconds) {
  auto* group = object.Get<GroupAlpha>();
  // `from` replaces the present alpha as the starting value. Without a GroupAlpha there is no
  // fade, and the element shows by its scale alone.
  if (group) Keep(Tween::Value(*group, group->alpha, to, seconds).From(from));
}

Sequence EFPopupBtn::MoveBtn(::MoveType kind, Ref<Object> element, float duration, float durationShowFull) {
  struct Step {
    float beyond;  // its place, in Rangesmall
    float time;
    Vec2 EFPopupBtn::* scale = nullptr;
  };
  // With a Rangesmall of 10 the element swings to 10, -10, 6.7, -5 and 0 along its way. The times
  // add up to 2.25 times TimeBack, 0.9 seconds for the default 0.4.
  static constexpr Step bouncing[] = {{1, 1 / 2.f, &EFPopupBtn::scaleDefaul},
                                      {-1, 1 / 4.f, &EFPopupBtn::scaleSmall},
                                      {1 / 1.5f, 1 / 3.f, &EFPopupBtn::scaleDefaul},
                                      {-1 / 2.f, 1 / 2.f, &EFPopupBtn::scaleSmall1},
                                      {0, 1 / 1.5f, &EFPopupBtn::scaleDefaul}};
  static constexpr Step sliding[] = {{-1, 1 / 4.f}, {1 / 1.5f, 1 / 3.f}, {-1 / 2.f, 1 / 2.f}, {0, 1 / 1.5f}};
  // Right, left, down, up. The order is that of the enum in each of its three directional groups,
  // which are turned into an index by subtracting their first member; `bounces` also needs the
  // first group to stay at the front.
  static constexpr Vec2 ways[] = {{1, 0}, {-1, 0}, {0, -1}, {0, 1}};

  const Place rest = RestOf(*element);
  const float time = TimeBack;
  if (!popuptaty) {
    // Size 0 keeps the element out of sight during the wait, so each kind below has to give it a
    // scale again.
    element->scale = {};
    co_await Seconds(TimeWaitBeforeShowBtn);
  }
  switch (kind) {
    case ::MoveType::MoveLeftToRight:
    case ::MoveType::MoveRightToLeft:
    case ::MoveType::MoveUpToDown:
    case ::MoveType::MoveDownToUp:
    case ::MoveType::MoveLeftToRNoScale:
    case ::MoveType::MoveRightToLNoScale:
    case ::MoveType::MoveUptoDNocale:
    case ::MoveType::MoveDownToUNoscale: {
      const bool bounces = kind <= ::MoveType::MoveDownToUp;
      const Vec2 way = ways[bounces ? int(kind) : int(kind) - int(::MoveType::MoveLeftToRNoScale)];
      // It starts `Range` units behind its place, seen in the direction of the movement.
      element->pos = rest.pos - way * Range;
      if (!bounces) element->scale = scaleDefaul;
      float at = time / 4;
      for (const Step& step : bounces ? std::span<const Step>(bouncing) : std::span<const Step>(sliding)) {
        // All steps are started now, one behind the other through `at`. The first waits a quarter
        // of TimeBack.
        Keep(Tween::Move(*element, rest.pos + way * (step.beyond * Rangesmall), time * step.time).Delay(at));
        if (step.scale) ScaleTo(*element, this->*step.scale, time * step.time, at);
        at += time * step.time;
      }
      // As long as the first step's delay, so the board reacts when the element sets off.
      co_await Seconds(time / 4);
      if (bounces) ScalePopupWhenRunbtnMove();
      else Run(ScalePopupWhenBtnRunSlow());
      break;
    }
    case ::MoveType::None:
      element->scale = scaleDefaul;
      break;
    case ::MoveType::Scale:
      BounceIn(*element);
      break;
    case ::MoveType::Show: {
      const float wait = ShowPageFull ? durationShowFull : duration;
      co_await Seconds(wait);
      // The same number serves as the wait and then as the length of the fade: 0.2 waits for 0.2
      // seconds and fades in for another 0.2.
      Fade(*element, 0, 1, wait);
      ScaleTo(*element, ScaleBig1, time / 2);
      ScaleTo(*element, scaleDefaul, time / 2, time / 2);
      break;
    }
    case ::MoveType::Rotion:
      co_await Seconds(duration);
      Fade(*element, 0, 1, duration);
      // Half a turn away from rest, which the tween below undoes in one TimeBack.
      element->turn.z = rest.turn.z + 180;
      Keep(Tween::Turn(*element, rest.turn, time));
      ScaleTo(*element, ScaleBig1, time / 2);
      ScaleTo(*element, scaleDefaul, time / 2, time / 2);
      break;
    case ::MoveType::FaceIn_Out:
      co_await Seconds(duration);
      Fade(*element, 0, 1, duration);
      BounceIn(*element);
      break;
    case ::MoveType::PageScrollLeftR:
    case ::MoveType::PageScrollRighttL:
    case ::MoveType::PageScrollUptD:
    case ::MoveType::PageScrollDowtU:
      // Pages come from five times as far as buttons, 250 units by default.
      element->pos = rest.pos - ways[int(kind) - int(::MoveType::PageScrollLeftR)] * (5 * Range);
      element->scale =
          kind == ::MoveType::PageScrollLeftR && element->Name() != "PanelFB" ? rest.scale : scaleDefaul;
      Keep(Tween::Move(*element, rest.pos, time)).Delay(duration);
      break;
    case ::MoveType::ShowAndScale:
      element->scale = {1, 1};
      // By default the size goes from 1 to 1.07, 0.88 and back to 1, at 0.1, 0.2 and 0.3 seconds
      // after `duration`.
      ScaleTo(*element, ScaleBig1 + Vec2{0.02f, 0.02f}, time / 4, duration).SetEase(Ease::Linear);
      ScaleTo(*element, scaleSmall - Vec2{0.02f, 0.02f}, time / 4, duration + time / 4).SetEase(Ease::Linear);
      ScaleTo(*element, scaleDefaul, time / 4, duration + time / 2).SetEase(Ease::Linear);
      break;
  }
}

void EFPopupBtn::BounceIn(Object& element) {
  const float time = TimeBack;
  // With the defaults the size is 1.1 at 0.1 seconds, 1 at 0.2, 1.05 at 0.4 and 1 at 0.6. The
  // whole takes 1.5 times TimeBack.
  ScaleTo(element, scaleBig, time / 4);
  ScaleTo(element, scaleDefaul, time / 4, time / 4);
  ScaleTo(element, ScaleBig1, time / 2, time / 2);
  ScaleTo(element, scaleDefaul, time / 2, time);
}

// The board gives way when elements arrive.

void EFPopupBtn::ScalePopupWhenRunbtnMove() {
  if (!AcceptScalePopup) return;
  const Vec2 rest = RestOf(object()).scale;
  // The dip and the return follow each other without a gap: the second delay is the first delay
  // plus its time.
  ScaleTo(object(), rest * scalePopup, TimeBack / 4, TimeBack / 4);
  ScaleTo(object(), rest, TimeBack / 4, TimeBack / 2);
}

Sequence EFPopupBtn::ScalePopupWhenBtnRunSlow() {
  if (!ScalePopupSlow) co_return;
  // The slow growth also tweens the board's scale, and two tweens at once would work against each
  // other.
  co_await Until([this] { return CompleteCorotine; });
  co_await Seconds(TimeBack / 4);
  const Vec2 rest = RestOf(object()).scale;
  ScaleTo(object(), rest * scaleSmall1, TimeBack / 4).RealTime();
  ScaleTo(object(), rest, TimeBack * 1.3f, TimeBack / 2).RealTime();
}
