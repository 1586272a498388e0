/*
 * Fetches one picture's pixels, as a copy of those in memory or unpacked from its group's file;
 * anything that does not fit gives an empty Bitmap.
 */
#include "engine/draw/PixelSource.h"

#include <zstd.h>

namespace {
constexpr int longestSide = 8192;  // pixels
}

Bitmap PixelSource::Read(int width, int height) const {
  if (!added.pixels.empty()) return added;
  if (!file || width < 1 || height < 1 || width > longestSide || height > longestSide) return {};
  const size_t bytes = size_t(width) * size_t(height) * 4;
  // Packing this many bytes in one go never yields more than the bound, so a larger length is
  // refused before memory is taken.
  if (length > ZSTD_compressBound(bytes) || std::fseek(file.get(), start, SEEK_SET) != 0) return {};
  const auto packed = std::make_unique_for_overwrite<char[]>(length);
  if (std::fread(packed.get(), 1, length, file.get()) != length) return {};
  Bitmap bitmap(width, height);
  if (ZSTD_decompress(bitmap.pixels.data(), bytes, packed.get(), length) != bytes) return {};
  return bitmap;
}
