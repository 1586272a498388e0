#include "game/ui/popups/Veil.h"

#include <ranges>

#include "engine/draw/Image.h"

COMPONENT(Veil, GroupAlpha);

namespace {
std::vector<Veil*> present;  // in the order in which they came
}

void Veil::OnEnabled() { present.push_back(this); }

// Each adds only what those that came later still lack.
void Veil::OnLayout() {
  if (present.front() != this) return;  // one that has just come is drawn before it is asked
  float light = 1;                      // that comes through the later ones
  for (Veil* veil : present | std::views::reverse) {
    const float dark = veil->object().Need<Image>().color.a, rest = std::min(light, 1 - dark);
    veil->alpha = dark > 0 ? (1 - rest / light) / dark : 1;
    light = std::max(rest, 0.001f);
  }
}

void Veil::OnDisabled() { std::erase(present, this); }
