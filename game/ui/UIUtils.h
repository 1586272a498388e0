#pragma once
// Small helpers for screens.
#include <functional>
#include <string_view>

#include "engine/controls/EventTrigger.h"
#include "engine/draw/Image.h"

struct UIUtils {
  static Color HexToColor(std::string_view hex);  // "FFEDD3"; throws without such six digits at its start
  static void SetAlphaImg(Graphic& image, float alpha) { image.SetAlpha(alpha); }
  static void Reset(Object* transform);  // stands in its parent's middle, upright and as large as it is
  static void SetAndStretchToParentSize(Object& rect, Object& parent);
  static void Destroy(Object* content);                                             // all that is in it
  static void OnInitButton(EventTrigger& trigger, std::function<void()> callback);  // unless it has one
  // Counts in a label, also while the game is paused.
  static void OnPlayCountAnimation(int countFrom, int countTo, float timeCount, Text& label,
                                   std::string_view prefix = {}, std::function<void()> callback = {});
};
