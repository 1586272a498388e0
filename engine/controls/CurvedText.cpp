/*
 * Draws each letter on its own, turned and placed along an arc. The letters are measured once and
 * kept until the words or the look change, while the arc is worked out anew at each drawing.
 */
#include "engine/controls/CurvedText.h"

#include "engine/base/Text.h"

COMPONENT(CurvedText, Text);

void CurvedText::OnDraw(Painter& painter) {
  const std::string& words = Shown();
  TextLook style = Style();
  // Alpha is not part of this, as it is given at drawing: a fading text keeps its letters.
  std::string wanted =
      Cat(words, "|", this->style, "|", style.size, "|", style.color.r, style.color.g, style.color.b);
  if (set_ != wanted) {
    set_ = wanted;
    letters_.clear();
    width_ = 0;
    style.align = TextAlign::MiddleCenter;
    style.rich = style.wrap = false;
    style.smallest = 0;
    for (size_t at = 0; at < words.size();) {
      size_t start = at;
      char32_t letter = NextLetter(words, at);
      if (letter >= 0x590 && letter < 0x1100) {  // Hebrew to Georgian
        // No letters means the straight drawing below.
        letters_.clear();
        break;
      }
      // Up to here, so that the gaps between letters count.
      float end = Writing(words.substr(0, at), style).Size().x;
      letters_.push_back({Writing(words.substr(start, at - start), style), (width_ + end) / 2});
      width_ = end;
    }
  }
  // A bend near 0 would need an endless radius.
  if (letters_.empty() || std::abs(bend) < 1 || width_ <= 0) return Text::OnDraw(painter);

  Vec2 middle = object().Bounds().Center();
  float angle = bend * 0.0174532925f, radius = width_ / angle;
  // The arc's ends lie as far below the object's middle as its top lies above.
  float rise = radius * (1 - std::cos(angle / 2)) / 2;
  for (const Letter& letter : letters_) {
    float turn = -(letter.middle / width_ - 0.5f) * angle, sine = std::sin(turn), cosine = std::cos(turn);
    Vec2 place = middle + Vec2{-sine * radius, (cosine - 1) * radius + rise};
    painter.Turn({cosine, sine, -sine, cosine, place.x, place.y});
    painter.Draw(letter.writing, {}, {1, 1, 1, color.a});
  }
  painter.Turn();
}
