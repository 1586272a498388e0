/*
 * Fills the image from 0 to 1 in 0.3 seconds; hiding kills the tween first, then empties the
 * image.
 */
#include "game/ui/motion/ShowAndHide.h"

COMPONENT(CircleEffect, Component);

void CircleEffect::OnEnabled() {
  auto* image = object().Get<Image>();
  if (!image) return;
  image->fillAmount = 0;
  fill_ = Tween::Value(*image, image->fillAmount, 1, 0.3f);
}

void CircleEffect::OnDisabled() {
  fill_.Kill();
  if (auto* image = object().Get<Image>()) image->fillAmount = 0;
}
