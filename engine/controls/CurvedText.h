#pragma once
// A text on an arc, for ribbons and titles. Letters of scripts that join stay on a straight line.
#include "engine/draw/Image.h"

class CurvedText : public Text {
 public:
  float bend = 40;  // degrees between the first and the last letter; below 0 the middle hangs down
  FIELDS(CurvedText, bend)

  void OnDraw(Painter& painter) override;

 private:
  struct Letter {
    Writing writing;
    float middle;  // from the middle of the line
  };
  std::vector<Letter> letters_;
  std::string set_;  // what they were made from
  float width_ = 0;
};
