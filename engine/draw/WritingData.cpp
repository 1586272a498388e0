#include "engine/draw/WritingData.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "engine/draw/Compositor.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Pictures.h"

std::string_view Writing::Data::Piece::FirstLetters(size_t count) const {
  size_t at = 0;
  while (count-- > 0 && at < text.size()) NextLetter(text, at);
  return std::string_view(text).substr(0, at);
}

const Writing::Data::Picture& Writing::Data::Draw(float unit, float canvasUnit) {
  unit = std::min(unit, 400 / std::max(style.size, 0.01f));  // larger letters are enlarged pictures
  const bool settled = unit == lastUnit_;
  lastUnit_ = unit;
  const size_t wanted = std::min(shown, letterCount);
  // What first shows much smaller or larger is on its way to its full size.
  const bool isGrowing =
      unit < canvasUnit * 0.7f || (unit > canvasUnit * 1.5f && style.size * canvasUnit > 4);
  if (picture_.unit == 0) Render(isGrowing ? canvasUnit : unit);
  else if ((settled && picture_.unit != unit) || drawn_ != wanted) Render(settled ? unit : picture_.unit);
  return picture_;
}

void Writing::Data::Render(float unit) {
  drawn_ = std::min(shown, letterCount);
  picture_ = {nullptr, {}, unit};

  struct Print {
    Fonts::Stamp body, edge;
    int x, y;  // of the body's left end on the baseline; y down
    Color color;
  };
  std::vector<Print> prints;
  const int edge = style.outline > 0 ? std::max(int(std::lround(style.outline * unit)), 1) : 0;
  const int shadowX = int(std::lround(style.shadow.x * unit)),
            shadowY = -int(std::lround(style.shadow.y * unit));
  PixelRect area{INT32_MAX, INT32_MAX, INT32_MIN, INT32_MIN};
  auto take = [&](const Fonts::Stamp& stamp, int x, int y) {
    area.left = std::min({area.left, x, x + shadowX});
    area.top = std::min({area.top, y - stamp.baseline, y - stamp.baseline + shadowY});
    area.right = std::max({area.right, x + stamp.width, x + stamp.width + shadowX});
    area.bottom = std::max(
        {area.bottom, y - stamp.baseline + stamp.height, y - stamp.baseline + stamp.height + shadowY});
  };
  for (const Piece& piece : pieces) {
    if (piece.firstLetter >= drawn_ || (piece.text.empty() && !piece.sprite)) continue;
    Print print{
        {}, {}, int(std::lround(piece.x * unit)), -int(std::lround(piece.baseline * unit)), piece.look.color};
    const float size = piece.look.size * unit;
    if (piece.sprite) {
      int width = std::max(int(std::lround(piece.width * unit)), 1);
      int height = std::max(int(std::lround(size * spriteHeight)), 1);
      if (piece.sprite->IsMissing()) continue;
      const float perX = float(width) / piece.sprite->sizeX, perY = float(height) / piece.sprite->sizeY;
      int partWidth = std::max(int(piece.sprite->partWidth * perX), 1);
      int partHeight = std::max(int(piece.sprite->partHeight * perY), 1);
      if (const Bitmap* made = Pictures::Exact(piece.sprite, partWidth, partHeight, unit, true)) {
        print.body.width = partWidth, print.body.height = partHeight;
        print.body.pixels = made->pixels;
        print.body.baseline = int(size * 0.95f - piece.sprite->partY * perY);
        print.x += int(piece.sprite->partX * perX);
      }
    } else {
      std::string_view text = piece.FirstLetters(drawn_ - piece.firstLetter);
      print.body = Fonts::Draw(piece.face, text, size, 0, piece.look.slanted);
      if (edge && piece.face != Fonts::emoji)
        print.edge = Fonts::Draw(piece.face, text, size, edge, piece.look.slanted);
      if (piece.leftwards && text.size() < piece.text.size())
        print.x += int(std::lround(piece.width * unit)) - print.body.width;
    }
    if (print.body.width > 0) take(print.body, print.x, print.y);
    if (print.edge.width > 0) take(print.edge, print.x - edge, print.y);
    prints.push_back(std::move(print));
  }
  if (area.IsEmpty()) return;

  auto bitmap = std::make_shared<Bitmap>(area.right - area.left, area.bottom - area.top);
  auto put = [&](const Fonts::Stamp& stamp, int x, int y, Color color, bool flat) {
    const uint32_t pixel = PixelColor(color);
    std::vector<uint8_t> alphas;
    for (int row = 0; row < stamp.height; ++row) {
      uint32_t* to = bitmap->Row(y - stamp.baseline + row - area.top) + (x - area.left);
      const size_t start = size_t(row) * size_t(stamp.width);
      if (!stamp.coverage.empty()) {
        ColorRow(to, pixel, &stamp.coverage[start], stamp.width);
      } else if (!flat) {
        BlendRow(to, &stamp.pixels[start], stamp.width);
      } else {
        alphas.resize(size_t(stamp.width));
        for (size_t i = 0; i < alphas.size(); ++i) alphas[i] = uint8_t(stamp.pixels[start + i] >> 24);
        ColorRow(to, pixel, alphas.data(), stamp.width);
      }
    }
  };
  if (shadowX || shadowY)
    for (const Print& print : prints) {
      const bool edged = print.edge.width > 0;
      put(edged ? print.edge : print.body, print.x - (edged ? edge : 0) + shadowX, print.y + shadowY,
          style.shadowColor, true);
    }
  for (const Print& print : prints) put(print.edge, print.x - edge, print.y, style.outlineColor, true);
  for (const Print& print : prints) put(print.body, print.x, print.y, print.color, false);
  picture_.bitmap = bitmap;
  picture_.corner = {float(area.left) / unit, -float(area.top) / unit};
}
