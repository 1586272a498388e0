#pragma once
// On the map: what the first login with the social network brings.
#include "engine/draw/Image.h"

class PanelFB : public Component {
 public:
  Ref<Object> content;
  Ref<Text> txtGem, txtHeart;
  FIELDS(PanelFB, content, txtGem, txtHeart)
  void OnEnabled() override;
};
