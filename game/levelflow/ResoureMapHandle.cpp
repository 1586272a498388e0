#include "game/levelflow/ResoureMapHandle.h"

#include "game/core/GameSetting.h"

void ResoureMapHandle::ChangeUIHardLevelPopup(Image& imgBG, Image* btnClose, Image* imgHeader) {
  struct Look {
    const char *board, *close, *header;
  };
  constexpr Look normal{"panel_popup", "round_close", "ribbon_red"},
      hard{"panel_pink", "round_close", "ribbon_purple"},
      superHard{"panel_gold", "round_close", "ribbon_orange"};
  const Look& look = GameSetting::isSuperHard ? superHard : GameSetting::isHardLevel ? hard : normal;
  imgBG.SetSprite(look.board);
  if (btnClose) btnClose->SetSprite(look.close);
  if (imgHeader) imgHeader->SetSprite(look.header);
}
