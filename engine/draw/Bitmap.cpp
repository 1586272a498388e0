#include "engine/draw/Bitmap.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <cstring>

// Compiled with optimisation in every build, see CMakeLists.txt.

namespace {
// Four pixels at a time; the compiler turns these into the machine's own vectors.
using Bytes = uint8_t __attribute__((vector_size(16)));
using Words16 = uint16_t __attribute__((vector_size(32)));
using Bytes4 = uint8_t __attribute__((vector_size(4)));
using Bytes8 = uint8_t __attribute__((vector_size(8)));
using Words4 = uint16_t __attribute__((vector_size(8)));
using Words8 = uint16_t __attribute__((vector_size(16)));

template <class T>
T Load(const void* from) {
  T value;
  std::memcpy(&value, from, sizeof value);
  return value;
}
template <class T>
void Store(void* to, T value) {
  std::memcpy(to, &value, sizeof value);
}

Words16 Wide(Bytes bytes) { return __builtin_convertvector(bytes, Words16); }
Bytes Narrow(Words16 words) { return __builtin_convertvector(words, Bytes); }
Words16 By255(Words16 product) {  // exact for products of two bytes
  product += 128;
  return (product + (product >> 8)) >> 8;
}
Words16 Alphas(Words16 pixels) {
  return __builtin_shufflevector(pixels, pixels, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15);
}
Words16 Spread(uint32_t pixel) {
  uint32_t four[4] = {pixel, pixel, pixel, pixel};
  return Wide(Load<Bytes>(four));
}

// Runs a step for four pixels over a whole row; the rest goes through a small buffer.
template <class Step>
void Each4(uint32_t* to, const uint32_t* from, int count, const Step& step) {
  int i = 0;
  for (; i + 4 <= count; i += 4) Store(to + i, step(Load<Bytes>(to + i), Load<Bytes>(from + i), i));
  if (i == count) return;
  uint32_t a[4] = {}, b[4] = {};
  size_t rest = size_t(count - i) * 4;
  std::memcpy(a, to + i, rest);
  std::memcpy(b, from + i, rest);
  Store(a, step(Load<Bytes>(a), Load<Bytes>(b), i));
  std::memcpy(to + i, a, rest);
}

Words16 Coverage4(const uint8_t* coverage, int i, int count) {
  uint8_t c[4] = {};
  if (i + 4 <= count) std::memcpy(c, coverage + i, 4);
  else std::memcpy(c, coverage + i, size_t(count - i));
  return Spread(0x01010101u) * Words16{c[0], c[0], c[0], c[0], c[1], c[1], c[1], c[1],
                                       c[2], c[2], c[2], c[2], c[3], c[3], c[3], c[3]};
}
}  // namespace

void BlendRow(uint32_t* to, const uint32_t* from, int count) {
  Each4(to, from, count, [](Bytes under, Bytes over, int) {
    // Most pictures are clear around their shape and solid within.
    constexpr uint64_t solid = 0xff000000ff000000;
    const auto [left, right] = Load<std::array<uint64_t, 2>>(&over);
    if (!(left | right)) return under;
    if ((left & right & solid) == solid) return over;
    Words16 wide = Wide(over);
    return over + Narrow(By255(Wide(under) * (255 - Alphas(wide))));
  });
}

void FillRow(uint32_t* to, uint32_t color, int count) {
  uint32_t alpha = color >> 24;
  if (alpha == 255) {
    std::fill_n(to, count, color);
    return;
  }
  Words16 over = Spread(color);
  Words16 rest = 255 - Alphas(over);
  Each4(to, to, count, [&](Bytes under, Bytes, int) { return Narrow(over + By255(Wide(under) * rest)); });
}

void TintRow(uint32_t* to, const uint32_t* from, uint32_t tint, int count) {
  Words16 by = Spread(tint);
  Each4(to, from, count, [&](Bytes, Bytes pixels, int) { return Narrow(By255(Wide(pixels) * by)); });
}

void CoverRow(uint32_t* pixels, const uint8_t* coverage, int count) {
  Each4(pixels, pixels, count,
        [&](Bytes all, Bytes, int i) { return Narrow(By255(Wide(all) * Coverage4(coverage, i, count))); });
}

void ColorRow(uint32_t* to, uint32_t color, const uint8_t* coverage, int count) {
  Words16 over = Spread(color);
  Each4(to, to, count, [&](Bytes under, Bytes, int i) {
    Words16 part = By255(over * Coverage4(coverage, i, count));
    return Narrow(part + By255(Wide(under) * (255 - Alphas(part))));
  });
}

namespace {
void SampleEach(uint32_t* to, const PixelView& from, int x, int y, int stepX, int stepY, int count) {
  if (from.width < 2 || from.height < 2) {  // has no neighbours to mix with
    for (int i = 0; i < count; ++i, x += stepX, y += stepY)
      to[i] = from.pixels[std::clamp((y + 32768) >> 16, 0, from.height - 1) * from.stride +
                          std::clamp((x + 32768) >> 16, 0, from.width - 1)];
    return;
  }
  const int lastX = ((from.width - 1) << 16) - 1, lastY = ((from.height - 1) << 16) - 1;
  for (int i = 0; i < count; ++i, x += stepX, y += stepY) {
    const int u = std::clamp(x, 0, lastX), v = std::clamp(y, 0, lastY);
    const uint32_t* at = from.pixels + (v >> 16) * from.stride + (u >> 16);
    const uint16_t partX = uint16_t(u >> 8 & 255), partY = uint16_t(v >> 8 & 255);
    Words8 upper = __builtin_convertvector(Load<Bytes8>(at), Words8);
    Words8 lower = __builtin_convertvector(Load<Bytes8>(at + from.stride), Words8);
    Words8 mixed = (upper * uint16_t(256 - partY) + lower * partY) >> 8;
    Words4 first = __builtin_shufflevector(mixed, mixed, 0, 1, 2, 3);
    Words4 second = __builtin_shufflevector(mixed, mixed, 4, 5, 6, 7);
    Words4 result = (first * uint16_t(256 - partX) + second * partX) >> 8;
    Store(to + i, __builtin_convertvector(result, Bytes4));
  }
}

// A picture that only slides has the same weights all along a row. `count` is a multiple of 4, and none of
// the samples lies beside the picture.
void SampleShifted(uint32_t* to, const PixelView& from, int x, int y, int count) {
  y = std::clamp(y, 0, ((from.height - 1) << 16) - 1);
  const uint32_t* at = from.pixels + (y >> 16) * from.stride + (x >> 16);
  const uint16_t partX = uint16_t(x >> 8 & 255), partY = uint16_t(y >> 8 & 255);
  auto mix = [](Words16 a, Words16 b, uint16_t part) { return (a * uint16_t(256 - part) + b * part) >> 8; };
  auto column = [&](int i) {
    const Words16 upper = Wide(Load<Bytes>(at + i));
    return partY ? mix(upper, Wide(Load<Bytes>(at + from.stride + i)), partY) : upper;
  };
  for (int i = 0; i < count; i += 4) Store(to + i, Narrow(mix(column(i), column(i + 1), partX)));
}
}  // namespace

void SampleRow(uint32_t* to, const PixelView& from, int x, int y, int stepX, int stepY, int count) {
  if (stepX != 1 << 16 || stepY != 0 || from.height < 2)
    return SampleEach(to, from, x, y, stepX, stepY, count);
  const int first = std::clamp(-(x >> 16), 0, count);
  const int inside = (std::clamp(from.width - 1 - (x >> 16), first, count) - first) / 4 * 4;
  const int rest = first + inside;
  SampleEach(to, from, x, y, stepX, 0, first);
  SampleShifted(to + first, from, x + first * stepX, y, inside);
  SampleEach(to + rest, from, x + rest * stepX, y, stepX, 0, count - rest);
}

Bitmap FromRgba(const uint8_t* rgba, int width, int height, int bytesPerRow) {
  Bitmap bitmap(width, height);
  for (int y = 0; y < height; ++y) {
    const uint8_t* from = rgba + size_t(y) * size_t(bytesPerRow);
    uint32_t* to = bitmap.Row(y);
    for (int x = 0; x < width; ++x, from += 4) {
      uint32_t a = from[3];
      auto times = [a](uint32_t c) { return (c * a * 257 + 32768) >> 16; };  // c a / 255, rounded
      to[x] = a << 24 | times(from[0]) << 16 | times(from[1]) << 8 | times(from[2]);
    }
  }
  return bitmap;
}

bool IsOpaque(const PixelView& view) {
  for (int y = 0; y < view.height; ++y) {
    uint32_t all = 0xff000000;
    for (int x = 0; x < view.width; ++x) all &= view.pixels[y * view.stride + x];
    if (all != 0xff000000) return false;
  }
  return true;
}

namespace {
// What each new pixel of one direction takes from the old ones.
struct Shares {
  std::vector<int> first;
  std::vector<float> parts;  // `most` for each new pixel
  int most = 0;

  Shares(int from, int to) {
    const bool mirrored = to < 0;
    to = std::abs(to);
    const float step = float(from) / float(to);
    const float reach = std::max(step, 1.f);  // enlarging mixes two neighbours
    most = int(std::ceil(reach)) + 2;
    first.resize(size_t(to));
    parts.assign(size_t(to) * size_t(most), 0);
    for (int i = 0; i < to; ++i) {
      float middle = (float(i) + 0.5f) * step;
      float low = middle - reach / 2, high = middle + reach / 2;
      int start = std::clamp(int(std::floor(low)), 0, std::max(from - most, 0));
      int place = mirrored ? to - 1 - i : i;
      first[size_t(place)] = start;
      float* share = &parts[size_t(place) * size_t(most)];
      for (int k = int(std::floor(low)); float(k) < high; ++k) {
        float part = std::min(high, float(k + 1)) - std::max(low, float(k));
        share[std::clamp(std::clamp(k, 0, from - 1) - start, 0, most - 1)] += part / reach;
      }
    }
  }
};
}  // namespace

Bitmap Resized(const PixelView& from, int width, int height) {
  using Floats = float __attribute__((vector_size(16)));
  const Shares across(from.width, width), down(from.height, height);
  width = std::abs(width), height = std::abs(height);
  std::vector<Floats> rows(size_t(width) * size_t(from.height));
  for (int y = 0; y < from.height; ++y)
    for (int x = 0; x < width; ++x) {
      Floats sum{};
      const uint32_t* at = from.pixels + y * from.stride + across.first[size_t(x)];
      const float* parts = &across.parts[size_t(x) * size_t(across.most)];
      for (int k = 0; k < across.most; ++k)
        if (parts[k] > 0) sum += __builtin_convertvector(Load<Bytes4>(at + k), Floats) * parts[k];
      rows[size_t(y) * size_t(width) + size_t(x)] = sum;
    }
  Bitmap to(width, height);
  to.opaque = from.opaque;
  for (int y = 0; y < height; ++y) {
    const float* parts = &down.parts[size_t(y) * size_t(down.most)];
    for (int x = 0; x < width; ++x) {
      Floats sum{0.5f, 0.5f, 0.5f, 0.5f};
      for (int k = 0; k < down.most; ++k)
        if (parts[k] > 0)
          sum += rows[size_t(down.first[size_t(y)] + k) * size_t(width) + size_t(x)] * parts[k];
      Store(to.Row(y) + x, __builtin_convertvector(
                               __builtin_convertvector(sum, int __attribute__((vector_size(16)))), Bytes4));
    }
  }
  return to;
}

Bitmap Halved(const PixelView& from) {
  Bitmap to(std::max(from.width / 2, 1), std::max(from.height / 2, 1));
  to.opaque = from.opaque;
  const int right = from.width > 1, below = from.height > 1 ? from.stride : 0;
  for (int y = 0; y < to.height; ++y)
    for (int x = 0; x < to.width; ++x) {
      const uint32_t* at = from.pixels + 2 * y * from.stride + 2 * x;
      auto wide = [](uint32_t pixel) { return __builtin_convertvector(Load<Bytes4>(&pixel), Words4); };
      Words4 sum = wide(at[0]) + wide(at[right]) + wide(at[below]) + wide(at[below + right]) + 2;
      Store(to.Row(y) + x, __builtin_convertvector(sum >> 2, Bytes4));
    }
  return to;
}
