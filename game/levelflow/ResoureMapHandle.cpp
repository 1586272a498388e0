#include "game/levelflow/ResoureMapHandle.h"

#include "game/core/GameSetting.h"

void ResoureMapHandle::ChangeUIHardLevelPopup(Image& imgBG, Image* imgHeader) {
  struct Look {
    const char *board, *header, *title;
  };
  constexpr Look normal{"panel_popup", "ribbon_red", "title"},
      hard{"panel_pink", "ribbon_purple", "title_purple"},
      superHard{"panel_gold", "ribbon_orange", "title_orange"};
  const Look& look = GameSetting::isSuperHard ? superHard : GameSetting::isHardLevel ? hard : normal;
  imgBG.SetSprite(look.board);
  if (!imgHeader) return;
  imgHeader->SetSprite(look.header);
  if (Text* title = imgHeader->object().Get<Text>()) title->colors = look.title;
}
