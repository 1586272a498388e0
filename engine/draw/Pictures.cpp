#include "engine/draw/Pictures.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <future>
#include <unordered_map>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace {
constexpr size_t mostBytes = 96 << 20;  // for copies made to measure

struct PagePixels {
  std::future<Bitmap> coming;
  Bitmap whole;
  struct Part {
    PixelView own;
    std::vector<Bitmap> halves;
  };
  std::unordered_map<uint32_t, Part> parts;  // by the picture's id
};

bool gathering = false;
std::vector<std::shared_ptr<void>> gathered;

Bitmap ReadPage(const std::string& path) {
  SDL_Surface* file = IMG_Load(path.c_str());
  SDL_Surface* rgba = file ? SDL_ConvertSurfaceFormat(file, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
  Bitmap bitmap;
  if (rgba) bitmap = FromRgba(static_cast<const uint8_t*>(rgba->pixels), rgba->w, rgba->h, rgba->pitch);
  else LogError(Cat("picture page ", path, ": ", IMG_GetError()));
  SDL_FreeSurface(rgba);
  SDL_FreeSurface(file);
  return bitmap;
}

// Without pixels while it is being read and `waits` is false.
PagePixels& PixelsOf(const SpritePage& page, bool waits = true) {
  if (!page.texture) {
    static const int ready = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // before threads need it
    (void)ready;
    auto made = std::make_shared<PagePixels>();
    page.texture = made;
    if (!page.pixels.empty())
      made->whole = FromRgba(page.pixels.data(), page.width, page.height, page.width * 4);
    else made->coming = std::async(waits ? std::launch::deferred : std::launch::async, ReadPage, page.file);
    if (!waits && made->coming.valid()) gathered.push_back(made);
  }
  auto& pixels = *static_cast<PagePixels*>(page.texture.get());
  if (waits && pixels.coming.valid()) pixels.whole = pixels.coming.get();
  return pixels;
}

PagePixels::Part* PartOf(Sprite sprite, bool waits = true) {
  PagePixels& page = PixelsOf(*sprite->page, waits);
  if (page.coming.valid()) return nullptr;
  auto [found, isNew] = page.parts.try_emplace(sprite->id);
  PagePixels::Part& part = found->second;
  if (isNew && sprite->x >= 0 && sprite->y >= 0 && sprite->width > 0 && sprite->height > 0 &&
      sprite->x + sprite->width <= page.whole.width && sprite->y + sprite->height <= page.whole.height) {
    part.own = page.whole.View().Part(sprite->x, sprite->y, sprite->width, sprite->height);
    part.own.opaque = IsOpaque(part.own);
  }
  return part.own.pixels ? &part : nullptr;
}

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
struct Measured {
  Bitmap bitmap;
  int lastFrame = 0;
};
std::unordered_map<Key, Measured, KeyHash> measured;
size_t bytes = 0;
int frame = 0;

// The sizes of the three parts of one direction, in pixels.
struct Thirds {
  int at[4];
  Thirds(float first, float last, int whole) {
    float shrink = std::min(1.f, float(whole) / std::max(first + last, 0.01f));
    int head = int(std::lround(first * shrink));
    int tail = std::min(int(std::lround(last * shrink)), whole - head);
    at[0] = 0, at[1] = head, at[2] = whole - tail, at[3] = whole;
  }
};

Bitmap FromNineParts(Sprite sprite, const PixelView& own, int width, int height, float unit) {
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
  PagePixels::Part* part = PartOf(sprite, !gathering);
  if (!part) return {};
  PixelView view = part->own;
  for (size_t level = 0; scale <= 0.5f && view.width > 3 && view.height > 3; ++level, scale *= 2) {
    if (level == part->halves.size()) part->halves.push_back(Halved(view));
    view = part->halves[level].View();
  }
  return view;
}

const Bitmap* Pictures::Exact(Sprite sprite, int width, int height, float unit, bool atOnce) {
  const bool stretched = sprite->HasBorder();
  Key key{sprite->id, width, height, stretched ? int(unit * 64) : 0};
  auto [found, isNew] = measured.try_emplace(key);
  Measured& entry = found->second;
  entry.lastFrame = frame;
  if (entry.bitmap.pixels.empty()) {
    if (isNew && !atOnce) return nullptr;
    PagePixels::Part* part = PartOf(sprite);
    if (!part) return nullptr;
    if (!stretched) entry.bitmap = Resized(part->own, width, height);
    else entry.bitmap = FromNineParts(sprite, part->own, std::abs(width), std::abs(height), unit);
    if (stretched && (width < 0 || height < 0)) entry.bitmap = Resized(entry.bitmap.View(), width, height);
    bytes += entry.bitmap.pixels.size() * 4;
  }
  return &entry.bitmap;
}

void Pictures::GatherPages() { gathering = true; }
bool Pictures::AwaitPages() {
  gathering = false;
  for (const auto& pixels : gathered)
    if (auto& coming = static_cast<PagePixels*>(pixels.get())->coming; coming.valid()) coming.wait();
  return !std::exchange(gathered, {}).empty();
}
bool Pictures::IsComing(Sprite sprite) { return gathering && PixelsOf(*sprite->page, false).coming.valid(); }

void Pictures::NextFrame() {
  ++frame;
  if (bytes < mostBytes && frame % 256) return;
  const int oldest = bytes < mostBytes ? frame - 1024 : frame - 2;
  std::erase_if(measured, [&](const auto& entry) {
    const Measured& old = entry.second;
    if (old.lastFrame >= oldest && (!old.bitmap.pixels.empty() || old.lastFrame >= frame - 2)) return false;
    bytes -= old.bitmap.pixels.size() * 4;
    return true;
  });
}
