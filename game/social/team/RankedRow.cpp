/*
 * Draws the place of a row, with a medal for 1 to 3 and a plain sprite and style for the rest.
 */
#include "game/social/team/RankedRow.h"

#include "engine/base/Text.h"

COMPONENT(RankedRow, Component);

void RankedRow::ShowPlace(int rank) {
  const Color onMedal[] = {TextStyle::colorRank1, TextStyle::colorRank2, TextStyle::colorRank3};
  const bool hasMedal = rank >= 1 && rank <= 3;
  // Place 1 takes sprite 0; place 4, like 0, takes sprite 3.
  imgRank->SetSprite(lstSpriteRank.at(hasMedal ? size_t(rank) - 1 : 3));
  imgRank->SetNativeSize();
  txtRank->object().pos = {0, hasMedal ? -6.f : 0.f};
  if (hasMedal) txtRank->ChangeStyleTextCustomize(onMedal[rank - 1], TYPE_OUTLINE_SHADOW::None);
  else txtRank->ChangeStyleText(TYPE_TEXT::ContentNumber);
  txtRank->ChangeContent(Cat(rank));
}
