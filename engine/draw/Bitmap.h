#pragma once
// Pictures in memory: 0xAARRGGBB, colours already multiplied by alpha, rows from above.
#include <cstdint>
#include <memory>
#include <vector>

// A look at pixels that something else owns.
struct PixelView {
  const uint32_t* pixels = nullptr;
  int stride = 0;  // pixels from row to row
  int width = 0, height = 0;
  bool opaque = false;

  PixelView Part(int x, int y, int w, int h) const { return {pixels + y * stride + x, stride, w, h, opaque}; }
};

struct Bitmap {
  int width = 0, height = 0;
  bool opaque = false;
  std::vector<uint32_t> pixels;

  Bitmap() = default;
  Bitmap(int w, int h) : width(w), height(h), pixels(size_t(w) * size_t(h)) {}
  PixelView View() const { return {pixels.data(), width, width, height, opaque}; }
  uint32_t* Row(int y) { return pixels.data() + size_t(y) * size_t(width); }
};

// From rows of red, green, blue, alpha as picture files have them.
Bitmap FromRgba(const uint8_t* rgba, int width, int height, int bytesPerRow);
bool IsOpaque(const PixelView& view);
// To an exact size, each new pixel the mean of what it covers. Negative sizes mirror.
Bitmap Resized(const PixelView& from, int width, int height);
Bitmap Halved(const PixelView& from);

// Rows of pixels: the compositor's inner loops.
void BlendRow(uint32_t* to, const uint32_t* from, int count);
void FillRow(uint32_t* to, uint32_t color, int count);                       // blended
void TintRow(uint32_t* to, const uint32_t* from, uint32_t tint, int count);  // each channel times the tint's
void CoverRow(uint32_t* pixels, const uint8_t* coverage, int count);         // times 0 to 255
void ColorRow(uint32_t* to, uint32_t color, const uint8_t* coverage, int count);
// Samples a line through a picture between its pixels. Places count in 1/65536 pixels from the middle of the
// first one.
void SampleRow(uint32_t* to, const PixelView& from, int x, int y, int stepX, int stepY, int count);
