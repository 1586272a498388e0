/*
 * Packs finished drawings into one run of compressed frames and a text index that tells where each
 * frame starts. Every drawing is cut to the part worth storing, turned into the game's pixel order
 * and compressed. Frames with the same bytes are stored once, and their index lines point to the
 * same start.
 */
#include "tools/art/Atlas.h"

#include <zstd.h>

#include <algorithm>
#include <fstream>
#include <unordered_map>

#include "engine/base/Text.h"

namespace {

constexpr int kEffort = 7;  // of 19: more takes much longer and saves little

std::string Packed(Image image) {
  // Works on its own copy of the image. Red and blue change places because the file wants blue
  // first.
  for (size_t i = 0; i < image.pixels.size(); i += 4) {
    uint8_t* pixel = &image.pixels[i];
    std::swap(pixel[0], pixel[2]);
    for (int c = 0; c < 3; ++c) pixel[c] = std::min(pixel[c], pixel[3]);  // or blending would overflow
  }
  std::string bytes(ZSTD_compressBound(image.pixels.size()), '\0');
  const size_t length =
      ZSTD_compress(bytes.data(), bytes.size(), image.pixels.data(), image.pixels.size(), kEffort);
  if (ZSTD_isError(length)) throw std::runtime_error(ZSTD_getErrorName(length));
  return bytes.substr(0, length);
}

std::string Measures(const Drawing& drawing, const Area& visible) {
  // A picture 64 units wide and drawn 128 pixels wide has a unit of 0.5, so a visible part that
  // starts at pixel 10 is written as 5.
  const float unit = drawing.width / drawing.image.width;  // of one pixel
  std::string line = Cat(visible.width, " ", visible.height);
  for (float number :
       {drawing.width, drawing.height, visible.x * unit, visible.y * unit, visible.width * unit,
        visible.height * unit, drawing.left, drawing.top, drawing.right, drawing.bottom}) {
    char text[32];
    std::snprintf(text, sizeof text, " %g", number);
    line += text;
  }
  return line;
}

void Write(const std::string& file, const std::string& bytes) {
  // The flush brings a failed write to light here, while the stream can still be asked.
  if (!(std::ofstream(file, std::ios::binary) << bytes << std::flush))
    throw std::runtime_error(Cat("cannot write ", file));
}

}  // namespace

void WriteAtlas(const std::vector<Drawing>& drawings, const std::string& folder, const std::string& group) {
  std::string index, pixels;
  std::unordered_map<std::string, size_t> starts;  // pictures that look alike share their frame
  for (const Drawing& drawing : drawings) {
    // A border is measured from the edges of the whole picture, so such a picture is not trimmed.
    const bool hasBorder = drawing.left + drawing.top + drawing.right + drawing.bottom > 0;
    const Area visible =
        hasBorder ? Area{0, 0, drawing.image.width, drawing.image.height} : drawing.image.Visible();
    // The start is the length of what is stored so far, so it must be taken before the frame is
    // appended. For a known frame the old start stays.
    const auto [frame, isNew] = starts.try_emplace(Packed(drawing.image.Cut(visible)), pixels.size());
    if (isNew) pixels += frame->first;
    index += Cat(frame->second, " ", frame->first.size(), " ", Measures(drawing, visible), " ", drawing.name,
                 "\n");
  }
  Write(Cat(folder, "/", group, ".pixels"), pixels);
  Write(Cat(folder, "/", group, ".sprites"), index);
}
