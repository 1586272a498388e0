/*
 * Turns laid-out stretches of text and the sprites between them into one bitmap that is kept from
 * call to call. Draw decides whether the kept picture still serves, and Render replaces it: it
 * first gathers prints while widening the pixel area they cover, then makes a bitmap of that area
 * and paints shadows, outlines and bodies in this order. Render counts in whole pixels with y
 * down, while the layout has y up, hence the negated baselines.
 */
#include "engine/draw/WritingData.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "engine/draw/Compositor.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Pictures.h"

// Steps with NextLetter, so the cut falls between letters and not inside a UTF-8 sequence. The
// view points into `text` and must not outlive the piece.
std::string_view Writing::Data::Piece::FirstLetters(size_t count) const {
  size_t at = 0;
  while (count-- > 0 && at < text.size()) NextLetter(text, at);
  return std::string_view(text).substr(0, at);
}

const Writing::Data::Picture& Writing::Data::Draw(float unit, float canvasUnit) {
  // A size of 50 holds the unit to 8, which makes 400 pixels. The 0.01 keeps a size of zero from
  // dividing by zero.
  unit = std::min(unit, 400 / std::max(style.size, 0.01f));  // larger letters are enlarged pictures
  // Only a unit that came twice in a row is worth a new picture; while the scale still moves, the
  // old one is returned with its own unit.
  const bool settled = unit == lastUnit_;
  lastUnit_ = unit;
  // The last letter reaches full strength `fading` steps after it appears, so counting runs on
  // that far. The cap also turns the default SIZE_MAX into a number that drawn_ can equal.
  const size_t wanted = std::min(shown, letterCount + fading);
  // What first shows much smaller or larger is on its way to its full size.
  const bool isGrowing =
      unit < canvasUnit * 0.7f || (unit > canvasUnit * 1.5f && style.size * canvasUnit > 4);
  if (picture_.unit == 0) Render(isGrowing ? canvasUnit : unit);
  else if ((settled && picture_.unit != unit) || drawn_ != wanted) Render(settled ? unit : picture_.unit);
  return picture_;
}

void Writing::Data::Render(float unit) {
  drawn_ = std::min(shown, letterCount + fading);
  // The unit is set even if nothing gets drawn below, since Draw takes a unit of 0 for never
  // rendered.
  picture_ = {nullptr, {}, unit};

  struct Print {
    Fonts::Stamp body, edge;
    int x, y;  // of the body's left end on the baseline; y down
    Color color;
    float strength;
  };
  std::vector<Print> prints;
  const int edge = style.outline > 0 ? std::max(int(std::lround(style.outline * unit)), 1) : 0;
  const int shadowX = int(std::lround(style.shadow.x * unit)),
            shadowY = -int(std::lround(style.shadow.y * unit));
  // Starts inside out, so that the first stamp sets all four sides.
  PixelRect area{INT32_MAX, INT32_MAX, INT32_MIN, INT32_MIN};
  auto take = [&](const Fonts::Stamp& stamp, int x, int y) {
    area.left = std::min({area.left, x, x + shadowX});
    area.top = std::min({area.top, y - stamp.baseline, y - stamp.baseline + shadowY});
    area.right = std::max({area.right, x + stamp.width, x + stamp.width + shadowX});
    area.bottom = std::max(
        {area.bottom, y - stamp.baseline + stamp.height, y - stamp.baseline + stamp.height + shadowY});
  };
  // With 10 drawn and `fading` 3, letter 9 has 1/4, letter 8 has 2/4 and letter 6 is full. A
  // letter at or beyond drawn_ would wrap around.
  auto strengthOf = [&](size_t letter) { return std::min(float(drawn_ - letter) / float(fading + 1), 1.f); };
  for (const Piece& piece : pieces) {
    if (piece.firstLetter >= drawn_ || (piece.text.empty() && !piece.sprite)) continue;
    const float size = piece.look.size * unit;
    const int baseline = -int(std::lround(piece.baseline * unit));
    auto add = [&](Print print) {
      if (print.body.width > 0) take(print.body, print.x, print.y);
      if (print.edge.width > 0) take(print.edge, print.x - edge, print.y);
      prints.push_back(std::move(print));
    };
    if (piece.sprite) {
      int width = std::max(int(std::lround(piece.width * unit)), 1);
      int height = std::max(int(std::lround(size * spriteHeight)), 1);
      if (piece.sprite->IsMissing()) continue;
      // The part is scaled like the whole: a sprite 100 wide shown at 50 turns a part of 60 into
      // 30.
      const float perX = float(width) / piece.sprite->sizeX, perY = float(height) / piece.sprite->sizeY;
      int partWidth = std::max(int(piece.sprite->partWidth * perX), 1);
      int partHeight = std::max(int(piece.sprite->partHeight * perY), 1);
      if (const Bitmap* made = Pictures::Exact(piece.sprite, partWidth, partHeight, unit, true)) {
        // Of the sprite's 1.2 sizes in height, 0.95 stand above the baseline; partY lowers the top
        // of the part within them.
        Fonts::Stamp body{
            partWidth, partHeight, int(size * 0.95f - piece.sprite->partY * perY), {}, made->pixels};
        add({std::move(body),
             {},
             int(std::lround(piece.x * unit)) + int(piece.sprite->partX * perX),
             baseline,
             piece.look.color,
             1});
      }
      continue;
    }
    auto write = [&](std::string_view text, float x, float strength) {
      Print print{Fonts::Draw(piece.face, text, size, 0, piece.look.slanted),
                  {},
                  int(std::lround(x * unit)),
                  baseline,
                  piece.look.color,
                  strength};
      if (edge && piece.face != Fonts::emoji)
        print.edge = Fonts::Draw(piece.face, text, size, edge, piece.look.slanted);
      // A leftwards piece grows from its right end: 30 of 100 pixels in a piece at 20 begin at 20
      // + 100 - 30 = 90.
      if (piece.leftwards && text.size() < piece.text.size())
        print.x += int(std::lround(piece.width * unit)) - print.body.width;
      add(std::move(print));
    };
    const size_t seen = std::min(drawn_ - piece.firstLetter, piece.letterCount);
    // Letters at full strength go in one print, and those still fading get one each. In the
    // example of strengthOf, a long piece prints 7 together and then 3 alone. Leftwards pieces do
    // not fade.
    size_t whole = seen;
    if (!piece.leftwards)
      while (whole > 0 && strengthOf(piece.firstLetter + whole - 1) < 1) --whole;
    if (whole > 0) write(piece.FirstLetters(whole), piece.x, 1);
    for (size_t i = whole; i < seen; ++i) {
      const std::string_view before = piece.FirstLetters(i);
      write(piece.FirstLetters(i + 1).substr(before.size()),
            piece.x + Fonts::Width(piece.face, before) * piece.look.size, strengthOf(piece.firstLetter + i));
    }
  }
  if (area.IsEmpty()) return;

  auto bitmap = std::make_shared<Bitmap>(area.right - area.left, area.bottom - area.top);
  auto put = [&](const Fonts::Stamp& stamp, int x, int y, Color color, bool flat) {
    const uint32_t pixel = PixelColor(color);
    std::vector<uint8_t> alphas;
    for (int row = 0; row < stamp.height; ++row) {
      // Nothing is clipped here, so whatever is put must have gone through `take` before, with its
      // shadow.
      uint32_t* to = bitmap->Row(y - stamp.baseline + row - area.top) + (x - area.left);
      const size_t start = size_t(row) * size_t(stamp.width);
      if (!stamp.coverage.empty()) {
        ColorRow(to, pixel, &stamp.coverage[start], stamp.width);
      } else if (!flat) {
        BlendRow(to, &stamp.pixels[start], stamp.width);
      } else {
        // A flat print of a coloured stamp uses only its alpha, which gives a sprite or emoji a
        // shadow in one colour.
        alphas.resize(size_t(stamp.width));
        for (size_t i = 0; i < alphas.size(); ++i) alphas[i] = uint8_t(stamp.pixels[start + i] >> 24);
        ColorRow(to, pixel, alphas.data(), stamp.width);
      }
    }
  };
  auto faint = [](Color color, const Print& print) { return color.WithAlpha(color.a * print.strength); };
  if (shadowX || shadowY)
    for (const Print& print : prints) {
      const bool edged = print.edge.width > 0;
      put(edged ? print.edge : print.body, print.x - (edged ? edge : 0) + shadowX, print.y + shadowY,
          faint(style.shadowColor, print), true);
    }
  // All outlines come before the first body, or the outline of one print would cover its
  // neighbour's letters.
  for (const Print& print : prints)
    put(print.edge, print.x - edge, print.y, faint(style.outlineColor, print), true);
  for (const Print& print : prints) put(print.body, print.x, print.y, faint(print.color, print), false);
  picture_.bitmap = bitmap;
  picture_.corner = {float(area.left) / unit, -float(area.top) / unit};
}
