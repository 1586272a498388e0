/*
 * Picks one of three looks for a popup and puts its sprites on the board and, if there is one, the
 * header.
 */
#include "game/levelflow/ResoureMapHandle.h"

void ResoureMapHandle::ChangeUIHardLevelPopup(Image& imgBG, Image* imgHeader, bool isHard, bool isSuperHard) {
  struct Look {
    const char *board, *header, *title;
  };
  constexpr Look normal{"panel_popup", "ribbon_red", "title"},
      hard{"panel_pink", "ribbon_purple", "title_purple"},
      superHard{"panel_gold", "ribbon_orange", "title_orange"};
  // Super hard is tested first, so it wins when both flags are set.
  const Look& look = isSuperHard ? superHard : isHard ? hard : normal;
  imgBG.SetSprite(look.board);
  if (!imgHeader) return;
  imgHeader->SetSprite(look.header);
  if (Text* title = imgHeader->object().Get<Text>()) title->colors = look.title;
}
