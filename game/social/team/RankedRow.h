#pragma once
// A row of a list that begins with its place; the first three get medals. See the template Social/Place.
#include "game/ui/labels/TextStyle.h"

class RankedRow : public Component {
 public:
  std::vector<std::string> lstSpriteRank{"place_1", "place_2", "place_3", "place_other"};
  Ref<Image> imgRank;
  Ref<TextStyle> txtRank;
  FIELDS(RankedRow, lstSpriteRank, imgRank, txtRank)

  void ShowPlace(int rank);  // from 1
};
