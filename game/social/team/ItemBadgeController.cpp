/*
 * Keeps the five numbers of a badge and draws them on three images. Numbers out of range are
 * skipped, so a caller can change one field and pass 0 for the others.
 */
#include "game/social/team/ItemBadgeController.h"

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"

COMPONENT(ItemBadgeController, Component);

namespace {
bool IsUpTo(int value, auto last) { return value >= 1 && value <= int(last); }
bool IsColor(int value) { return IsUpTo(value, TYPE_BADGE_COLOR::Badge_color_20); }
}  // namespace

void ItemBadgeController::SetUiBadge(int bg, int icon, int borderColor, int coreColor, int iconColor) {
  if (IsUpTo(bg, TYPE_BADGE_BG::Badge_bg_12)) {
    typeBg = bg;
    imgBadgeBorder->SetSprite(Cat("UI2020/Social/Badge/Ui_badge_border_", bg));
    imgBadgeCore->SetSprite(Cat("UI2020/Social/Badge/Ui_badge_core_", bg));
  }
  if (IsUpTo(icon, TYPE_BADGE_ICON::Badge_icon_10)) ShowIcon(*imgBadgeIcon, typeIcon = icon);
  if (IsColor(borderColor)) Tint(*imgBadgeBorder, typeBorderColor = borderColor);
  if (IsColor(coreColor)) Tint(*imgBadgeCore, typeCoreColor = coreColor);
  // The icon has been updated above, so the new one decides. With icon 3 and colour 9 the colour
  // is dropped, and the earlier one is kept for a later icon that takes it.
  if (IsColor(iconColor) && TakesColor(typeIcon)) typeIconColor = iconColor;
  RefreshColor();
}

void ItemBadgeController::RefreshColor() {
  if (TakesColor(typeIcon)) Tint(*imgBadgeIcon, typeIconColor);
  else imgBadgeIcon->color = Color();
}

void ItemBadgeController::ShowIcon(Image& image, int icon) {
  image.SetSprite(Cat("UI2020/Social/Badge/Ui_badge_icon_", icon));
  // Set for all icons, or the shift of icon 2 would stay with the next one.
  image.object().pos = {icon == 2 ? -5.f : 0.f, 0};
}

void ItemBadgeController::Tint(Image& image, int color) {
  // Colour 1 is at index 0.
  if (IsColor(color)) image.color = GameSetting::badgeColor[size_t(color) - 1];
}
