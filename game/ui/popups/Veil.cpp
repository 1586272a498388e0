#include "game/ui/popups/Veil.h"

COMPONENT(Veil, GroupAlpha);

namespace {
std::vector<Veil*> present;  // in the order in which they came

void ShowLast() {
  for (Veil* veil : present) veil->alpha = veil == present.back() ? 1 : 0;
}
}  // namespace

void Veil::OnEnabled() {
  present.push_back(this);
  ShowLast();
}

void Veil::OnDisabled() {
  std::erase(present, this);
  ShowLast();
}
