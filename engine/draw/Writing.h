#pragma once
// Text that has been set: broken into lines, measured, and ready to be drawn again and again.
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"
#include "engine/base/Math.h"

ENUM(TextAlign, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
     LowerCenter, LowerRight)

// How a text looks. The named looks of the game stand in assets/styles.xml.
struct TextLook {
  std::string font;  // empty: the game's own; letters that a font lacks come from the first that has them
  float size = 36;
  Color color = Color::Hex(0x7a3a14);
  float outline = 0;  // units
  Color outlineColor = Color::Hex(0x6b2f14);
  Vec2 shadow;  // its offset
  Color shadowColor{0, 0, 0, 0.35f};
  TextAlign align = TextAlign::MiddleCenter;
  bool wrap = true;
  float smallest = 0;  // best fit: shrinks down to this size until the text fits; 0: never
  float lineSpacing = 1;
  bool rich = true;  // <b> <i> <size=30> <color=#ff0000> <sprite=name>
  Vec2 margin;       // kept free on each side of the object, such as the rim of a button,
  Vec2 shift;        // and how far the room between them lies from the object's middle
  FIELDS(TextLook, font, size, color, outline, outlineColor, shadow, shadowColor, align, wrap, smallest,
         lineSpacing, rich, margin, shift)
};

// The named looks and colours of assets/styles.xml.
class TextStyles {
 public:
  static void Load();  // before scenes are read, for their colours; again after a change of the file
  static const TextLook& Get(std::string_view name);  // the plain one for an empty name
  static bool Has(std::string_view name);
};

class Writing {
 public:
  Writing() = default;
  // In a box of this size; a width of 0 never breaks lines.
  Writing(std::string_view text, const TextLook& style, Vec2 box = {});

  Vec2 Size() const;
  size_t LetterCount() const;  // that are drawn: no marks
  // Only the first ones, for text that is being typed. The last `fading` of them are faint, the later the
  // more; `count` goes on behind the last letter until that one is there, too.
  void ShowLetters(size_t count, size_t fading = 0);
  // What people have typed, such as a name, to stand within a rich text: marks in it mean nothing.
  static std::string WithoutMarks(std::string_view typed);
  Rect LetterBox(size_t index) const;  // from the box's middle; behind the last one for its count

  struct Data;
  const std::shared_ptr<Data>& GetData() const { return data_; }

 private:
  std::shared_ptr<Data> data_;
};
