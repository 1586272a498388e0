/*
 * Makes bitmaps of sprites in the sizes they are drawn at and keeps them in one table. Near gives
 * the sprite's own pixels, halved as often as the scale allows; Exact gives a bitmap made for one
 * size. Both go through Keep, which marks the entry as used in the current frame. NextFrame counts
 * the frames and lets go of what was not used lately, so views and pointers must not be held
 * across it or ForgetUnseen.
 */
#include "engine/draw/Pictures.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/PixelSource.h"

namespace {
constexpr size_t mostBytes = 96 << 20;  // beyond which only what shows is kept
constexpr int idleFrames = 600;         // after which a picture is let go

// Without a size it means the picture's own pixels, halved `unit` times.
struct Key {
  uint32_t id = 0;
  int width = 0, height = 0, unit = 0;
  bool operator==(const Key&) const = default;
};
struct KeyHash {
  size_t operator()(const Key& key) const {
    uint64_t hash = key.id * 0x9e3779b97f4a7c15u;
    hash = (hash ^ uint64_t(key.width)) * 0xff51afd7ed558ccdu;
    hash = (hash ^ uint64_t(key.height)) * 0xc4ceb9fe1a85ec53u;
    return size_t((hash ^ uint64_t(key.unit)) * 0x9e3779b97f4a7c15u >> 7);
  }
};
struct Kept {
  Bitmap bitmap;
  // Also set when the bitmap came out empty, so a picture that can't be read is not tried again at
  // every call.
  bool isMade = false;
  int lastFrame = 0;
};
std::unordered_map<Key, Kept, KeyHash> kept;
size_t bytes = 0;
int frame = 0;

template <class Make>
const Bitmap& Keep(const Key& key, const Make& make) {
  // `make` may call Keep again and add entries. The reference survives that because an
  // unordered_map does not move its elements when it grows.
  Kept& entry = kept[key];
  entry.lastFrame = frame;
  if (!entry.isMade) {
    entry.bitmap = make();
    entry.isMade = true;
    bytes += entry.bitmap.pixels.size() * 4;
  }
  return entry.bitmap;
}

const Bitmap& Own(Sprite sprite, int halvings = 0) {
  return Keep({.id = sprite->id, .unit = halvings}, [&] {
    if (sprite->IsMissing()) return Bitmap();
    if (halvings > 0) {
      // Each step is kept too, but the larger ones are touched only while a smaller one is made,
      // so they can be let go before it.
      const Bitmap& larger = Own(sprite, halvings - 1);
      return larger.pixels.empty() ? Bitmap() : Halved(larger.View());
    }
    Bitmap bitmap = sprite->source->Read(sprite->width, sprite->height);
    if (bitmap.pixels.empty()) LogError(Cat("the pixels of picture \"", sprite->name, "\" can't be read"));
    bitmap.opaque = IsOpaque(bitmap.View());
    return bitmap;
  });
}

// What was not wanted for so many frames.
void Forget(int frames) {
  std::erase_if(kept, [&](const auto& entry) {
    const Kept& old = entry.second;
    // An entry that is not made yet only notes that Exact was asked for a size, so it goes after 2
    // frames.
    if (frame - old.lastFrame <= (old.isMade ? frames : 2)) return false;
    bytes -= old.bitmap.pixels.size() * 4;
    return true;
  });
}

// The sizes of the three parts of one direction, in pixels.
struct Thirds {
  int at[4];
  Thirds(float first, float last, int whole) {
    // Borders that don't fit shrink together: 30 and 30 in 40 pixels become 20 and 20, with
    // nothing between them. The tail is capped by what the head leaves, so rounding can't make the
    // parts overlap.
    float shrink = std::min(1.f, float(whole) / std::max(first + last, 0.01f));
    int head = int(std::lround(first * shrink));
    int tail = std::min(int(std::lround(last * shrink)), whole - head);
    at[0] = 0, at[1] = head, at[2] = whole - tail, at[3] = whole;
  }
};

Bitmap FromNineParts(Sprite sprite, const PixelView& own, int width, int height, float unit) {
  // The source borders are cut in the picture's real pixels, the target ones follow `unit`: a left
  // border of 12 at unit 2 takes 24 pixels, however wide the whole is.
  const float perX = float(own.width) / sprite->partWidth, perY = float(own.height) / sprite->partHeight;
  const Thirds fromX(sprite->left * perX, sprite->right * perX, own.width);
  const Thirds fromY(sprite->top * perY, sprite->bottom * perY, own.height);
  const Thirds toX(sprite->left * unit, sprite->right * unit, width);
  const Thirds toY(sprite->top * unit, sprite->bottom * unit, height);
  Bitmap made(width, height);
  made.opaque = own.opaque;
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      int w = toX.at[column + 1] - toX.at[column], h = toY.at[row + 1] - toY.at[row];
      int fromW = fromX.at[column + 1] - fromX.at[column], fromH = fromY.at[row + 1] - fromY.at[row];
      if (w <= 0 || h <= 0 || fromW <= 0 || fromH <= 0) continue;
      Bitmap part = Resized(own.Part(fromX.at[column], fromY.at[row], fromW, fromH), w, h);
      for (int y = 0; y < h; ++y) std::copy_n(part.Row(y), w, made.Row(toY.at[row] + y) + toX.at[column]);
    }
  return made;
}
}  // namespace

PixelView Pictures::Near(Sprite sprite, float scale) {
  int halvings = 0;
  // A scale of 0.2 goes to 0.4 and 0.8, so the picture is halved twice. The limit on the shorter
  // side also ends the loop at scale 0, which doubling never raises.
  for (; scale <= 0.5f && std::min(sprite->width, sprite->height) >> halvings > 3; scale *= 2) ++halvings;
  return Own(sprite, halvings).View();
}

const Bitmap* Pictures::Exact(Sprite sprite, int width, int height, float unit, bool atOnce) {
  const bool stretched = sprite->HasBorder();
  // Units that differ by less than 1/64 can share an entry.
  const Key key{sprite->id, width, height, stretched ? int(unit * 64) : 0};
  if (!atOnce) {
    // A size first asked for in frame 10 gives null throughout that frame and is made when asked
    // for in frame 11. A size that changes with every frame is thus never made, unless `atOnce` is
    // set.
    const Kept& entry = kept.try_emplace(key, Kept{.lastFrame = frame}).first->second;
    if (!entry.isMade && entry.lastFrame == frame) return nullptr;
  }
  const Bitmap& exact = Keep(key, [&] {
    const PixelView own = Own(sprite).View();
    if (!own.pixels) return Bitmap();
    if (!stretched) return Resized(own, width, height);
    Bitmap made = FromNineParts(sprite, own, std::abs(width), std::abs(height), unit);
    // The nine parts need positive sizes, so the signs are handed to Resized afterwards.
    return width < 0 || height < 0 ? Resized(made.View(), width, height) : std::move(made);
  });
  return exact.pixels.empty() ? nullptr : &exact;
}

void Pictures::NextFrame() {
  ++frame;
  // Below the limit a sweep every 60 frames is enough; at or above it each frame drops what has
  // been unused for more than 2.
  if (bytes >= mostBytes || frame % 60 == 0) Forget(bytes < mostBytes ? idleFrames : 2);
}

void Pictures::ForgetUnseen() { Forget(2); }

size_t Pictures::Bytes() { return bytes; }
