#pragma once
// A team's badge: a shape with a border and a core, and an icon on it. It travels as one number, two digits
// for each of the five fields below; UISocialHandle::ConvertAvatarTeam reads it.
#include "engine/draw/Image.h"

ENUM(TYPE_BADGE_BG, None, Badge_bg_1, Badge_bg_2, Badge_bg_3, Badge_bg_4, Badge_bg_5, Badge_bg_6, Badge_bg_7,
     Badge_bg_8, Badge_bg_9, Badge_bg_10, Badge_bg_11, Badge_bg_12)
ENUM(TYPE_BADGE_ICON, None, Badge_icon_1, Badge_icon_2, Badge_icon_3, Badge_icon_4, Badge_icon_5,
     Badge_icon_6, Badge_icon_7, Badge_icon_8, Badge_icon_9, Badge_icon_10)
ENUM(TYPE_BADGE_COLOR, None, Badge_color_1, Badge_color_2, Badge_color_3, Badge_color_4, Badge_color_5,
     Badge_color_6, Badge_color_7, Badge_color_8, Badge_color_9, Badge_color_10, Badge_color_11,
     Badge_color_12, Badge_color_13, Badge_color_14, Badge_color_15, Badge_color_16, Badge_color_17,
     Badge_color_18, Badge_color_19, Badge_color_20)

class ItemBadgeController : public Component {
 public:
  int typeBg = 0, typeIcon = 0, typeBorderColor = 0, typeCoreColor = 0, typeIconColor = 0;
  Ref<Image> imgBadgeBorder, imgBadgeCore, imgBadgeIcon;
  FIELDS(ItemBadgeController, typeBg, typeIcon, typeBorderColor, typeCoreColor, typeIconColor, imgBadgeBorder,
         imgBadgeCore, imgBadgeIcon)

  // 0 leaves a field as it is, and so does a number that means nothing.
  void SetUiBadge(int bg, int icon, int borderColor, int coreColor, int iconColor);
  void RefreshColor();

  static bool TakesColor(int icon) {
    return icon >= int(TYPE_BADGE_ICON::Badge_icon_6);
  }  // the others have theirs
  static void ShowIcon(Image& image, int icon);
  static void Tint(Image& image, int color);
};
