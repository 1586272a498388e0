#pragma once
// What a Writing holds: its lines, and its picture at the scale in which it was last drawn.
#include "engine/draw/Bitmap.h"
#include "engine/draw/Sprites.h"
#include "engine/draw/Writing.h"

struct Writing::Data {
  static constexpr float spriteHeight = 1.2f;  // of pictures between letters, in parts of the text's size

  struct Look {  // of a stretch of text
    float size = 0;
    Color color;
    bool slanted = false;
    bool operator==(const Look&) const = default;
  };
  // Letters side by side that are drawn in one go.
  struct Piece {
    std::string text;
    Look look;
    int face = 0;
    Sprite sprite = nullptr;  // stands in place of letters
    size_t firstLetter = 0, letterCount = 0;
    bool leftwards = false;
    float x = 0, width = 0;  // its left end
    float baseline = 0;

    std::string_view FirstLetters(size_t count) const;
  };
  struct Picture {
    std::shared_ptr<const Bitmap> bitmap;  // null: nothing to see
    Vec2 corner;                           // its upper left one, from the box's middle
    float unit = 0;                        // pixels of one unit
  };

  TextLook style;
  std::vector<Piece> pieces;
  Vec2 size;
  float shrink = 1;        // best fit has made it smaller by this
  bool overflows = false;  // it is larger than its box, or a word had to be broken
  size_t letterCount = 0;
  size_t shown = SIZE_MAX, fading = 0;  // see Writing::ShowLetters

  // Made anew when the scale has settled on another one.
  const Picture& Draw(float unit, float canvasUnit);

 private:
  Picture picture_;
  size_t drawn_ = 0;  // `shown` in picture_
  float lastUnit_ = 0;
  void Render(float unit);
};
