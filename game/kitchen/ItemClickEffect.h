/*
 * Offers three punches that differ in strength, length and callback, and all run through Punch.
 */
#pragma once
// The punch of a picture that was tapped.
#include <functional>

#include "engine/time/Tween.h"

class ItemClickEffect : public Component {
 public:
  FIELDS(ItemClickEffect, OnClick)

  void OnClick() { Punch(0.1f, 0.6f, {}); }
  void OnClickScale(std::function<void()> callback) { Punch(0.2f, 0.6f, std::move(callback)); }
  void OnClickScaleStorage(std::function<void()> callback) { Punch(0.2f, 0.5f, std::move(callback)); }

  // The size to which each punch returns; a scale set from outside while enabled is lost at the
  // next punch.
  void OnEnabled() override { _localScale = object().scale; }
  void OnDisabled() override;

 private:
  Vec2 _localScale;
  Tween tween_;
  void Punch(float part, float seconds, std::function<void()> callback);
};
