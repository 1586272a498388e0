/*
 * Collects stateless helpers that screens use to read colours, lay out and empty objects, set up
 * buttons and count in labels.
 */
#include "game/ui/UIUtils.h"

#include <charconv>
#include <stdexcept>

#include "engine/base/Log.h"
#include "game/core/GameSupportUI.h"

Color UIUtils::HexToColor(std::string_view hex) {
  uint32_t rgb = 0;
  const char* end = hex.data() + std::min<size_t>(hex.size(), 6);
  // Parsing must reach the end of the six digits: "FFEDD3" passes, "12G456" stops at the G and
  // throws. Anything after the sixth digit is ignored.
  if (hex.size() < 6 || std::from_chars(hex.data(), end, rgb, 16).ptr != end)
    throw std::invalid_argument("a colour has six hexadecimal digits");
  return Color::Hex(rgb);
}

void UIUtils::Reset(Object* transform) {
  if (!transform) return LogError("UIUtils Reset obj null");
  transform->scale = {1, 1};
  transform->turn = {};
  transform->SetLocalPos({});
}

void UIUtils::SetAndStretchToParentSize(Object& rect, Object& parent) {
  rect.SetParent(&parent);
  rect.anchorMin = {0, 0};
  rect.anchorMax = {1, 1};
  rect.pivot = {0.5f, 0.5f};
  // With the anchors on the parent's corners, a zero offset and size make the rect fill it.
  rect.pos = rect.size = {};
}

// Takes the first child until none is left, so it relies on Destroy removing the child from its
// parent at once.
void UIUtils::Destroy(Object* content) {
  while (content && content->ChildCount()) content->Child(0).Destroy();
}

void UIUtils::OnInitButton(EventTrigger& trigger, std::function<void()> callback) {
  // A trigger that already has a handler keeps it, and the new callback is dropped.
  if (trigger.onClick.IsEmpty()) trigger.onClick.Add(std::move(callback));
}

void UIUtils::OnPlayCountAnimation(int countFrom, int countTo, float timeCount, Text& label,
                                   std::string_view prefix, std::function<void()> callback) {
  GameSupportUI::OnPlayCountEffect(countFrom, countTo, timeCount, label, prefix, {}, std::move(callback));
}
