/*
 * Blends, tints, fills, resamples and resizes pixels of 32 bits, with alpha in the top byte and
 * the colours already multiplied by it. FromRgba brings pictures into that form, on which the
 * blending sums rely. Most row functions give Each4 a step for four pixels; Fastest picks the
 * instruction set for the whole row. Resized and Halved make new bitmaps, Resized with the weights
 * that Shares works out for each direction.
 */
#include "engine/draw/Bitmap.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <utility>

// Compiled with optimisation in every build, see CMakeLists.txt.

namespace {
// Four pixels at a time; the compiler turns these into the machine's own vectors.
using Bytes = uint8_t __attribute__((vector_size(16)));
using Words16 = uint16_t __attribute__((vector_size(32)));
using Bytes4 = uint8_t __attribute__((vector_size(4)));
using Words4 = uint16_t __attribute__((vector_size(8)));
using Ints = int32_t __attribute__((vector_size(16)));
using Ints8 = int32_t __attribute__((vector_size(32)));
using Longs = uint64_t __attribute__((vector_size(32)));

// Copying the bytes allows any address, where a cast pointer would need an aligned one and break
// the aliasing rules.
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
// Divides by 255 with rounding and without a division: 255 * 255 = 65025, plus 128 is 65153, plus
// its own 256th (254) is 65407, and shifted gives 255. The sums stay below 65536, so 16 bits are
// enough.
Words16 By255(Words16 product) {  // exact for products of two bytes
  product += 128;
  return (product + (product >> 8)) >> 8;
}
// Alpha is the fourth byte of each pixel in memory. It is repeated over all four channels, so one
// multiplication serves the whole pixel.
Words16 Alphas(Words16 pixels) {
  return __builtin_shufflevector(pixels, pixels, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15);
}
Words16 Spread(uint32_t pixel) {
  uint32_t four[4] = {pixel, pixel, pixel, pixel};
  return Wide(Load<Bytes>(four));
}

// Compiles a loop twice, and runs the one with wider vectors where the processor has them.
#ifdef __x86_64__
[[gnu::target("avx2"), gnu::flatten]] void WithAvx(auto loop) { loop(); }
// The processor is asked once for each call, so a loop should cover a whole row. The flatten above
// pulls the helpers into the AVX2 copy, so that they are compiled for it too.
void Fastest(auto loop) { __builtin_cpu_supports("avx2") ? WithAvx(loop) : loop(); }
#else
void Fastest(auto loop) { loop(); }
#endif

// Runs a step for four pixels over a whole row; the rest goes through it one by one.
void Each4(uint32_t* to, const uint32_t* from, int count, auto step) {
  Fastest([=] {
    int i = 0;
    for (; i + 4 <= count; i += 4) Store(to + i, step(Load<Bytes>(to + i), Load<Bytes>(from + i), i));
    // A single pixel sits in the first of four lanes, the others being zero, and only that lane is
    // stored. So nothing past `count` is read or written.
    for (; i < count; ++i)
      to[i] = uint32_t(Ints(step(Bytes(Ints{int(to[i])}), Bytes(Ints{int(from[i])}), i))[0]);
  });
}

Words16 Coverage4(const uint8_t* coverage, int i, int count) {
  // Near the end of a row only one byte is read, to stay within the coverage. Each4 goes one by
  // one there, and uses the first lane alone.
  const Bytes c = Bytes(Ints{i + 4 <= count ? Load<int>(coverage + i) : coverage[i]});
  return Wide(__builtin_shufflevector(c, c, 0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3));
}

// `part` runs from 0 to 255 and the weights add up to 256, so the sum is at most 255 * 256 and
// fits 16 bits. With 100, 200 and a part of 64: (19200 + 12800) >> 8 = 125.
Words16 Mixed(Words16 a, Words16 b, Words16 part) { return (a * (256 - part) + b * part) >> 8; }

// The 256ths of a pixel in four places, for all channels.
Words16 Parts(Ints places) {
  // Places have 16 bits of fraction, of which the second byte is the upper half: 1.5 is 0x18000
  // and gives 128.
  const Bytes b = Bytes(places);
  return Wide(__builtin_shufflevector(b, b, 1, 1, 1, 1, 5, 5, 5, 5, 9, 9, 9, 9, 13, 13, 13, 13));
}

// Each new pixel is mixed from four old ones: the one at its place and its neighbours to the
// right, below and across. The picture must therefore be at least 2 by 2, which SampleRow sees to.
// Places and steps are in 65536ths of a pixel.
[[gnu::always_inline]] inline void Sample4(uint32_t* to, PixelView from, int x, int y, int stepX, int stepY,
                                           int count) {
  // Keeps the whole part at most two below the size, so that the neighbour still exists. With a
  // width of 4 the last place is 196607: pixel 2, and 255 of 256 parts towards pixel 3.
  const Ints none{}, lastX = none + (((from.width - 1) << 16) - 1),
                     lastY = none + (((from.height - 1) << 16) - 1);
  const bool slides = stepX == 1 << 16 && stepY == 0;
  Ints xs = x + Ints{0, 1, 2, 3} * stepX, ys = y + Ints{0, 1, 2, 3} * stepY;
  for (int i = 0; i < count; i += 4, xs += Ints{4, 4, 4, 4} * stepX, ys += Ints{4, 4, 4, 4} * stepY) {
    const Ints u = __builtin_elementwise_min(__builtin_elementwise_max(xs, none), lastX);
    const Ints v = __builtin_elementwise_min(__builtin_elementwise_max(ys, none), lastY);
    const Ints at = (v >> 16) * from.stride + (u >> 16);
    Bytes left[2], right[2];  // of the places: above and below
    for (int row = 0; row < 2; ++row) {
      const uint32_t* line = from.pixels + row * from.stride;
      // Holds only when the four places lie side by side; near the edges the limits push them
      // together, and the general way below is needed.
      if (slides && at[3] == at[0] + 3) {
        left[row] = Load<Bytes>(line + at[0]), right[row] = Load<Bytes>(line + at[0] + 1);
        continue;
      }
      // Each load of 64 bits fetches a pixel together with its right neighbour; the even numbers
      // are then the left ones and the odd the right.
      const auto pairs = Ints8(Longs{Load<uint64_t>(line + at[0]), Load<uint64_t>(line + at[1]),
                                     Load<uint64_t>(line + at[2]), Load<uint64_t>(line + at[3])});
      left[row] = Bytes(__builtin_shufflevector(pairs, pairs, 0, 2, 4, 6));
      right[row] = Bytes(__builtin_shufflevector(pairs, pairs, 1, 3, 5, 7));
    }
    // Most of a picture is clear, or of one colour: nothing to mix.
    Ints four = Ints(left[0]);
    // Equal colours mix to themselves, as their weights add up to 256, so leaving the mixing out
    // changes no result.
    if (__builtin_reduce_or(Ints((left[0] ^ left[1]) | (left[0] ^ right[0]) | (left[0] ^ right[1])))) {
      const Words16 down = Parts(v);
      four = Ints(Narrow(Mixed(Mixed(Wide(left[0]), Wide(left[1]), down),
                               Mixed(Wide(right[0]), Wide(right[1]), down), Parts(u))));
    }
    // Four are always worked out, but at the end of the row only the up to three that are left get
    // stored.
    if (i + 4 <= count) Store(to + i, four);
    else
      for (int k = 0; k < 3; ++k)
        if (i + k < count) to[i + k] = uint32_t(four[k]);
  }
}
}  // namespace

void BlendRow(uint32_t* to, const uint32_t* from, int count) {
  Each4(to, from, count, [](Bytes under, Bytes over, int) {
    // Most pictures are clear around their shape and solid within.
    constexpr uint64_t solid = 0xff000000ff000000;
    // Looks at all four pixels as two halves. A lone solid pixel from the end of a row, with zeros
    // beside it, takes the long way and comes out the same.
    const auto [left, right] = Load<std::array<uint64_t, 2>>(&over);
    if (!(left | right)) return under;
    if ((left & right & solid) == solid) return over;
    Words16 wide = Wide(over);
    // With alpha 128 and channel 64 over 200: 200 * 127 / 255 is 100, plus 64 makes 164. It cannot
    // pass 255 as long as no channel of `over` exceeds its alpha.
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
  // Worked out once for the row, as the colour is the same for every pixel.
  Words16 rest = 255 - Alphas(over);
  Each4(to, to, count, [=](Bytes under, Bytes, int) { return Narrow(over + By255(Wide(under) * rest)); });
}

// Alpha is multiplied as well: a tint of 0xffffffff changes nothing, and 0x80808080 turns 200 into
// 100 in each channel.
void TintRow(uint32_t* to, const uint32_t* from, uint32_t tint, int count) {
  Words16 by = Spread(tint);
  Each4(to, from, count, [=](Bytes, Bytes pixels, int) { return Narrow(By255(Wide(pixels) * by)); });
}

// Scales colours and alpha alike, which keeps them in proportion: coverage 0 clears a pixel and
// 255 leaves it.
void CoverRow(uint32_t* pixels, const uint8_t* coverage, int count) {
  Each4(pixels, pixels, count,
        [=](Bytes all, Bytes, int i) { return Narrow(By255(Wide(all) * Coverage4(coverage, i, count))); });
}

void ColorRow(uint32_t* to, uint32_t color, const uint8_t* coverage, int count) {
  Words16 over = Spread(color);
  Each4(to, to, count, [=](Bytes under, Bytes, int i) {
    // Coverage thins the colour first, and the alpha that remains then tells how much of the
    // ground to keep. So coverage 0 leaves the ground as it was.
    Words16 part = By255(over * Coverage4(coverage, i, count));
    return Narrow(part + By255(Wide(under) * (255 - Alphas(part))));
  });
}

void SampleRow(uint32_t* to, const PixelView& from, int x, int y, int stepX, int stepY, int count) {
  if (from.width < 2 || from.height < 2) {  // has no neighbours to mix with
    // Takes the nearest pixel instead: adding 32768, half a pixel, before the shift rounds 1.5 up
    // to 2. Places outside take the edge.
    for (int i = 0; i < count; ++i, x += stepX, y += stepY)
      to[i] = from.pixels[std::clamp((y + 32768) >> 16, 0, from.height - 1) * from.stride +
                          std::clamp((x + 32768) >> 16, 0, from.width - 1)];
    return;
  }
  Fastest([=] { Sample4(to, from, x, y, stepX, stepY, count); });
}

Bitmap FromRgba(const uint8_t* rgba, int width, int height, int bytesPerRow) {
  Bitmap bitmap(width, height);
  for (int y = 0; y < height; ++y) {
    // Rows may be longer than four bytes for each pixel of the width, so each start is worked out
    // anew.
    const uint8_t* from = rgba + size_t(y) * size_t(bytesPerRow);
    uint32_t* to = bitmap.Row(y);
    for (int x = 0; x < width; ++x, from += 4) {
      uint32_t a = from[3];
      // For c = 200 and a = 128: 25600 * 257 + 32768 = 6611968, shifted 100.
      auto times = [a](uint32_t c) { return (c * a * 257 + 32768) >> 16; };  // c a / 255, rounded
      to[x] = a << 24 | times(from[0]) << 16 | times(from[1]) << 8 | times(from[2]);
    }
  }
  return bitmap;
}

bool IsOpaque(const PixelView& view) {
  for (int y = 0; y < view.height; ++y) {
    uint32_t all = 0xff000000;
    // The top byte stays 255 only if it is 255 in all pixels of the row. The check after each row
    // ends the search early.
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

  // A negative new size mirrors the direction.
  Shares(int from, int to) {
    const bool mirrored = to < 0;
    to = std::abs(to);
    const float step = float(from) / float(to);
    const float reach = std::max(step, 1.f);  // enlarging mixes two neighbours
    // A window of that reach can touch one pixel more than its rounded-up width, and the other is
    // to spare: halving has a reach of 2 and 4 places.
    most = int(std::ceil(reach)) + 2;
    first.resize(size_t(to));
    parts.assign(size_t(to) * size_t(most), 0);
    for (int i = 0; i < to; ++i) {
      // The window of old pixels around the new one's middle. From 2 to 4 pixels, number 1 has its
      // middle at 0.75 and a window from 0.25 to 1.25: three quarters of pixel 0 and one of pixel
      // 1.
      float middle = (float(i) + 0.5f) * step;
      float low = middle - reach / 2, high = middle + reach / 2;
      // Moved back so that all places fit within the old size. Where that is smaller than `most`,
      // the places beyond it keep a share of zero, and Resized must skip those.
      int start = std::clamp(int(std::floor(low)), 0, std::max(from - most, 0));
      int place = mirrored ? to - 1 - i : i;
      first[size_t(place)] = start;
      float* share = &parts[size_t(place) * size_t(most)];
      for (int k = int(std::floor(low)); float(k) < high; ++k) {
        float part = std::min(high, float(k + 1)) - std::max(low, float(k));
        // What lies outside the picture is credited to the edge pixel, so the shares of each new
        // pixel add up to 1 and edges do not darken.
        share[std::clamp(std::clamp(k, 0, from - 1) - start, 0, most - 1)] += part / reach;
      }
    }
  }
};
}  // namespace

Bitmap Resized(const PixelView& from, int width, int height) {
  using Floats = float __attribute__((vector_size(16)));
  // Must come before the signs are dropped, as they tell Shares to mirror.
  const Shares across(from.width, width), down(from.height, height);
  width = std::abs(width), height = std::abs(height);
  // Old rows in the new width, only as many as a new row is mixed from.
  std::vector<Floats> rows(size_t(width) * size_t(down.most)), sums(size_t(width), Floats{});
  std::vector<int> held(size_t(down.most), -1);
  auto row = [&](int y) {
    // A new row needs at most `most` successive old ones, which therefore never share a slot: with
    // 3, rows 4, 5 and 6 lie in slots 1, 2 and 0. `held` tells which row a slot has, so
    // neighbouring new rows reuse it.
    Floats* made = &rows[size_t(y % down.most * width)];
    if (std::exchange(held[size_t(y % down.most)], y) == y) return made;
    for (int x = 0; x < width; ++x) {
      Floats sum{};
      const uint32_t* at = from.pixels + y * from.stride + across.first[size_t(x)];
      const float* parts = &across.parts[size_t(x) * size_t(across.most)];
      // Only places with a share are read, since the others may lie beyond the row.
      for (int k = 0; k < across.most; ++k)
        if (parts[k] > 0) sum += __builtin_convertvector(Load<Bytes4>(at + k), Floats) * parts[k];
      made[x] = sum;
    }
    return made;
  };
  Bitmap to(width, height);
  to.opaque = from.opaque;
  for (int y = 0; y < height; ++y) {
    // Starts at a half because the conversion to whole numbers below cuts off: 99.6 becomes 100.
    std::ranges::fill(sums, Floats{0.5f, 0.5f, 0.5f, 0.5f});
    for (int k = 0; k < down.most; ++k) {
      const float part = down.parts[size_t(y * down.most + k)];
      // Also keeps from asking for old rows that do not exist in a very low picture.
      if (part <= 0) continue;
      const Floats* old = row(down.first[size_t(y)] + k);
      for (int x = 0; x < width; ++x) sums[size_t(x)] += old[x] * part;
    }
    for (int x = 0; x < width; ++x)
      Store(to.Row(y) + x, __builtin_convertvector(__builtin_convertvector(sums[size_t(x)], Ints), Bytes4));
  }
  return to;
}

Bitmap Halved(const PixelView& from) {
  Bitmap to(std::max(from.width / 2, 1), std::max(from.height / 2, 1));
  to.opaque = from.opaque;
  // With a size of one there is no neighbour, and the same pixel is counted again. Of an odd
  // larger size the last column or row is left out: 5 becomes 2.
  const int right = from.width > 1, below = from.height > 1 ? from.stride : 0;
  for (int y = 0; y < to.height; ++y)
    for (int x = 0; x < to.width; ++x) {
      const uint32_t* at = from.pixels + 2 * y * from.stride + 2 * x;
      auto wide = [](uint32_t pixel) { return __builtin_convertvector(Load<Bytes4>(&pixel), Words4); };
      // The 2 rounds the division by four: 10 + 11 + 11 + 11 = 43 gives 45 >> 2 = 11. Four bytes
      // add up to more than 255, hence the wider numbers.
      Words4 sum = wide(at[0]) + wide(at[right]) + wide(at[below]) + wide(at[below + right]) + 2;
      Store(to.Row(y) + x, __builtin_convertvector(sum >> 2, Bytes4));
    }
  return to;
}
