#pragma once
// Pictures and texts as components.
#include <string>

#include "engine/draw/Painter.h"
#include "engine/draw/Words.h"
#include "engine/draw/Writing.h"
#include "engine/objects/Object.h"

ENUM(FillKind, Whole, FromLeft, FromRight, FromBottom, FromTop, Round)

// What has a colour and takes taps where its object is.
class Graphic : public Component {
 public:
  Color color;
  bool takesTaps = false;  // also at alpha 0
  FIELDS(Graphic, color, takesTaps)

  void SetAlpha(float alpha) { color.a = alpha; }
  bool Covers(Vec2 point) const override { return takesTaps && object().Bounds().Has(point); }
};

class Image : public Graphic {
 public:
  std::string sprite;
  FillKind fill = FillKind::Whole;
  float fillAmount = 1;
  bool clockwise = true;
  bool keepShape = false;  // as large as fits into the bounds without stretching
  bool repeats = false;    // in its own size, whole, from the middle outwards, until the bounds are covered
  FIELDS(Image, sprite, fill, fillAmount, clockwise, keepShape, repeats, SetSprite, SetNativeSize)

  void SetSprite(std::string_view name);  // an empty name shows nothing
  Sprite GetSprite() const;
  void SetNativeSize();
  // An object without a size of its own takes the picture's.
  void OnCreated() override;
  void OnDraw(Painter& painter) override;

 private:
  mutable Sprite picture_ = nullptr;
  mutable std::string shown_;  // the name that picture_ belongs to

  void DrawRepeated(Painter& painter, Vec2 size) const;
};

class Text : public Graphic {
 public:
  // `color` takes the place of the look's own; until it is set its red is below 0.
  std::string text;
  std::string term;   // its words in the current language take the place of `text`
  std::string style;  // a named look
  // Changes to that look; 0 or empty leaves it.
  std::string colors;  // another look, of which colour, outline and shadow are taken
  float size = 0;
  TextAlign align = TextAlign(-1);
  float smallest = 0;
  FIELDS(Text, text, term, style, colors, size, align, smallest, SetText, SetTerm)

  Text();
  void SetText(std::string_view words);
  void SetTerm(std::string_view name, Terms values = {});  // values for {0} or {[name]}
  const std::string& Shown() const;                        // with its term looked up
  TextLook Style() const;                                  // the named look with the changes
  const Writing& Written() const;                          // set anew after a change
  void ShowLetters(int count, int fading = 0);             // -1: all; see Writing
  void OnDraw(Painter& painter) override;

 private:
  Terms values_;
  int letters_ = -1, fading_ = 0;
  mutable std::string shown_, term_;
  mutable int language_ = -1;  // Words::Changes() and the term of shown_
  mutable Writing writing_;
  mutable size_t set_ = 0;  // what writing_ was made from
  mutable Vec2 shift_;      // the look's
};
