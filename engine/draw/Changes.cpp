/*
 * Folds the fingerprints of the commands that reach a tile into one value, in list order, and
 * returns the tiles whose value differs from the last call. Order counts, so two overlapping
 * commands that swap places are a change too. Values, frame size and kept pictures stay in the
 * object, so each call compares with the one before it and its result has to be drawn before the
 * next.
 */
#include "engine/draw/Changes.h"

#include <cstring>
#include <string_view>
#include <unordered_map>

namespace {
constexpr int tile = bandHeight;  // pixels, both ways

struct Fingerprint {
  uint64_t value = 1;

  template <class... T>
  void Add(const T&... parts) {  // that have no padding
    (AddBytes(&parts, sizeof parts), ...);
  }
  // A last piece of under 8 bytes is filled up with zeros. The shift brings high bits down,
  // because multiplying only carries them upwards.
  void AddBytes(const void* bytes, size_t count) {
    for (size_t i = 0; i < count; i += 8) {
      uint64_t word = 0;
      std::memcpy(&word, static_cast<const char*>(bytes) + i, std::min<size_t>(count - i, 8));
      value = (value ^ word) * 0x9e3779b97f4a7c15u;
      value ^= value >> 32;
    }
  }
};

uint64_t Of(const Stencil& stencil) {
  Fingerprint print;
  print.Add(stencil.area);
  print.AddBytes(stencil.coverage.data(), stencil.coverage.size());
  return print.value;
}

uint64_t Of(const DrawCommand& c, const DrawList& list, uint64_t stencil) {
  Fingerprint print;
  print.Add(c.kind, c.color, c.area, c.x, c.y, c.place, c.size, c.round, stencil);
  print.Add(c.picture.pixels, c.picture.width, c.picture.height);
  if (c.wedged) print.Add(c.borders, c.either);
  // Holes count by content as well as number, since their index says nothing about their shape.
  for (int i = 0; i < c.holeCount; ++i) print.Add(list.holes[size_t(c.firstHole + i)]);
  return print.value;
}
}  // namespace

std::vector<PixelRect> Changes::Find(const DrawList& list, int width, int height) {
  const PixelRect frame{0, 0, width, height};
  const int columns = (width + tile - 1) / tile, rows = (height + tile - 1) / tile;
  std::vector<uint64_t> tiles(size_t(columns * rows), 1);
  std::unordered_map<const Stencil*, uint64_t> stencils{{nullptr, 0}};
  for (const DrawCommand& command : list.commands) {
    const PixelRect area = command.area.And(command.stencil ? command.stencil->area.And(frame) : frame);
    if (area.IsEmpty()) continue;
    // Hashing coverage is costly, so each stencil is done once per call. The null entry is there
    // from the start and is never followed.
    const auto [stencil, isNew] = stencils.try_emplace(command.stencil);
    if (isNew) stencil->second = Of(*command.stencil);
    const uint64_t print = Of(command, list, stencil->second);
    for (int row = area.top / tile; row * tile < area.bottom; ++row)
      for (int column = area.left / tile; column * tile < area.right; ++column) {
        Fingerprint all{tiles[size_t(row * columns + column)]};
        all.Add(print);
        tiles[size_t(row * columns + column)] = all.value;
      }
  }

  // A tile that no command touches holds 1, so comparing with 0 reports even the empty ones.
  if (width != width_ || height != height_) tiles_.assign(tiles.size(), 0);
  std::vector<PixelRect> changed;
  for (size_t i = 0; i < tiles.size(); ++i) {
    if (tiles[i] == tiles_[i]) continue;
    const int x = int(i) % columns * tile, y = int(i) / columns * tile;
    const PixelRect area = PixelRect{x, y, x + tile, y + tile}.And(frame);
    // Only a tile directly to the right in the same row extends the last run.
    if (!changed.empty() && changed.back().top == y && changed.back().right == x)
      changed.back().right = area.right;
    else changed.push_back(area);
  }
  width_ = width, height_ = height;
  tiles_ = std::move(tiles);
  kept_ = list.kept;
  return changed;
}
