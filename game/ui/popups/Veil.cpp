#include "game/ui/popups/Veil.h"

#include <ranges>

#include "engine/draw/Screen.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"

COMPONENT(Veil, Image);

namespace {
constexpr int kFollows = 2;  // frames: what closes one popup may open the next a little later

std::vector<Veil*> present;  // in the order in which they came

int goneAt = -1;     // the frame in which one went last,
float goneDark = 0;  // and the darkest that went in it
}  // namespace

void Veil::OnEnabled() {
  present.push_back(this);
  if (Clock::Frame() - goneAt <= kFollows) TakeOver(goneDark);
}

void Veil::OnDisabled() {
  Screen::FadeLast();
  if (std::exchange(goneAt, Clock::Frame()) != Clock::Frame()) goneDark = 0;
  goneDark = std::max(goneDark, Dark());
  const auto next = present.erase(std::ranges::find(present, this));
  if (next != present.end()) (*next)->TakeOver(goneDark);
}

void Veil::TakeOver(float dark) {
  taken_ = std::max(dark, Dark());
  takenAt_ = Clock::Real();
}

float Veil::Dark() const {
  constexpr float seconds = 1;  // the slowest popups are there by then
  const float part = std::min(float(Clock::Real() - takenAt_) / seconds, 1.f);
  return std::max(color.a, taken_ * (1 - Eased(Ease::InExpo, part)));
}

// Adds only what those that came later lack.
void Veil::OnDraw(Painter& painter) {
  float light = 1;  // that comes through them
  for (const Veil* later : present | std::views::reverse) {
    if (later == this) break;
    light = std::min(light, 1 - later->Dark());
  }
  if (light <= 1 - Dark()) return;
  painter.DrawBox(object().Bounds(), color.WithAlpha(1 - (1 - Dark()) / light));
}
