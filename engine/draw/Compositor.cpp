/*
 * Paints a sorted list of draw commands into a pixel buffer, band by band, so that several threads
 * can work at once. Compose passes rectangles to DrawBands, which calls in the crew when there are
 * enough pixels. Each Band looks for the last command that hides everything before it and draws
 * from there, row by row, preparing pixels and coverage in buffers of its own before the row
 * functions blend them. Commands are drawn in list order, so Sort comes first, and the list must
 * not change until Compose returns.
 */
#include "engine/draw/Compositor.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>

// Compiled with optimisation in every build, see CMakeLists.txt.

namespace {
constexpr int mostThreads = 4;
constexpr int worthHelp = 400'000;  // pixels: for fewer, waking other threads costs more than it brings

// Helpers that wait for the next frame.
class Crew {
 public:
  static Crew& Get() {
    static Crew crew;
    return crew;
  }

  // Calls `step` once for each number below `count`, on the helpers and the calling thread, and
  // returns when all are done. Only the address of `step` is kept, which holds because no helper
  // is still at work when this returns. The round's state is shared, so only one Run may be under
  // way at a time.
  void Run(int count, const std::function<void(int)>& step) {
    {
      std::lock_guard guard(lock_);
      step_ = &step;
      count_ = count;
      next_ = 0;
      // Counts helpers, not steps: each one reports back every round, even if it found nothing
      // left to do. Otherwise a late helper could still be in Work when the next round resets
      // `next_`.
      busy_ = int(helpers_.size());
      ++round_;
    }
    wake_.notify_all();
    Work();
    std::unique_lock guard(lock_);
    done_.wait(guard, [&] { return busy_ == 0; });
  }

 private:
  std::mutex lock_;
  std::condition_variable wake_, done_;
  std::vector<std::thread> helpers_;
  const std::function<void(int)>* step_ = nullptr;
  std::atomic<int> next_ = 0;
  int count_ = 0, busy_ = 0, round_ = 0;
  bool ended_ = false;

  Crew() {
    // With 8 cores this gives 4, so 3 helpers and the caller. If the number of cores is unknown it
    // is 0, no helper starts and Run does all the work itself.
    int threads = std::min(int(std::thread::hardware_concurrency()), mostThreads);
    for (int i = 1; i < threads; ++i) helpers_.emplace_back([this] { Wait(); });
  }
  ~Crew() {
    {
      std::lock_guard guard(lock_);
      ended_ = true;
    }
    wake_.notify_all();
    for (std::thread& helper : helpers_) helper.join();
  }

  void Work() {
    // The atomic counter gives each number to one thread, and whoever finishes early takes more,
    // which evens out bands of different cost.
    for (int i = next_++; i < count_; i = next_++) (*step_)(i);
  }
  void Wait() {
    int seen = 0;
    for (std::unique_lock guard(lock_);;) {
      // Comparing round numbers means a helper that comes to wait after the notification still
      // sees the new round.
      wake_.wait(guard, [&] { return ended_ || round_ != seen; });
      if (ended_) return;
      seen = round_;
      guard.unlock();
      Work();
      guard.lock();
      if (--busy_ == 0) done_.notify_one();
    }
  }
};

// How far inside a round box a point is; negative outside. Both in the box's units, its middle at 0 0.
float Inside(Vec2 p, Vec2 size, float round) {
  float x = std::abs(p.x) - size.x / 2 + round, y = std::abs(p.y) - size.y / 2 + round;
  float outside = std::sqrt(std::max(x, 0.f) * std::max(x, 0.f) + std::max(y, 0.f) * std::max(y, 0.f));
  return round - outside - std::min(std::max(x, y), 0.f);
}
// An edge through the middle of a pixel gives 128. From half a pixel inside it is 255, from half a
// pixel outside 0.
uint8_t Share(float inside) { return uint8_t(std::clamp(inside + 0.5f, 0.f, 1.f) * 255 + 0.5f); }

// Narrows [from, to) to where start + i * step >= least.
void Narrow(float start, float step, float least, float& from, float& to) {
  if (std::abs(step) < 1e-9f) {
    if (start < least) to = from;
  } else if (step > 0) {
    from = std::max(from, (least - start) / step);
  } else {
    to = std::min(to, (least - start) / step);
  }
}

// One band of the frame.
class Band {
 public:
  Band(const DrawList& list, uint32_t* pixels, int width, PixelRect area)
      : list_(list),
        pixels_(pixels),
        width_(width),
        area_(area),
        row_(size_t(area.right - area.left)),
        coverage_(row_.size()) {}

  void Draw() {
    size_t first = 0;
    // Searched from the back, so that as much as possible is skipped. If nothing hides the band,
    // drawing starts at 0.
    for (size_t i = list_.commands.size(); i-- > 0 && !first;)
      if (Hides(list_.commands[i])) first = i;
    for (size_t i = first; i < list_.commands.size(); ++i) {
      const DrawCommand& command = list_.commands[i];
      PixelRect part = command.area.And(area_);
      if (command.stencil) part = part.And(command.stencil->area);
      if (part.IsEmpty()) continue;
      for (int y = part.top; y < part.bottom; ++y) DrawRow(command, part.left, y, part.right - part.left);
    }
  }

 private:
  const DrawList& list_;
  uint32_t* pixels_;
  int width_;
  PixelRect area_;
  std::vector<uint32_t> row_;
  std::vector<uint8_t> coverage_;

  // Nothing drawn before can be seen in this band.
  bool Hides(const DrawCommand& c) const {
    const PixelRect& a = c.area;
    if (c.stencil || c.wedged || a.left > area_.left || a.top > area_.top || a.right < area_.right ||
        a.bottom < area_.bottom)
      return false;
    if (c.kind == DrawCommand::Copy) return c.picture.opaque && c.color == ~0u;
    if (c.kind != DrawCommand::Box || c.color >> 24 < 255) return false;
    auto full = [&](int x, int y) {
      return Inside(c.place * Vec2{float(x) + 0.5f, float(y) + 0.5f}, c.size, c.round) >= 0.5f;
    };
    // A round box has no dents, so when the four corner pixels are full, everything between them
    // is.
    return full(area_.left, area_.top) && full(area_.right - 1, area_.top) &&
           full(area_.left, area_.bottom - 1) && full(area_.right - 1, area_.bottom - 1);
  }

  void DrawRow(const DrawCommand& c, int x, int y, int count) {
    // `pixels_` is the band's own corner, while `width_` is the row length of the whole buffer.
    uint32_t* to = pixels_ + size_t(y - area_.top) * size_t(width_) + (x - area_.left);
    switch (c.kind) {
      case DrawCommand::Copy:
        return Put(c, to, c.picture.pixels + (y - c.y) * c.picture.stride + (x - c.x), x, y, count);
      case DrawCommand::Sample:
        return DrawSample(c, to, x, y, count);
      case DrawCommand::Box:
        return DrawBox(c, to, x, y, count);
      case DrawCommand::Cover:
        return DrawCover(c, to, x, y, count);
    }
  }

  // The last step for rows of pictures.
  void Put(const DrawCommand& c, uint32_t* to, const uint32_t* from, int x, int y, int count) {
    if (c.color != ~0u) {
      TintRow(row_.data(), from, c.color, count);
      from = row_.data();
    }
    if ((c.stencil && !c.stencil->coverage.empty()) || c.wedged) {
      // `from` may still be the picture itself, which must not be changed, so coverage is applied
      // to a copy.
      if (from != row_.data()) std::copy_n(from, count, row_.data());
      from = row_.data();
      if (c.wedged) {
        Wedge(c, x, y, count);
        CoverRow(row_.data(), coverage_.data(), count);
      }
      // Only for an untinted Copy can blending be left out below: a sampled row may have softened
      // ends even if its picture is opaque.
      if (const uint8_t* stencil = StencilRow(c, x, y)) CoverRow(row_.data(), stencil, count);
    } else if (c.picture.opaque && c.color == ~0u && c.kind == DrawCommand::Copy) {
      std::copy_n(from, count, to);
      return;
    }
    BlendRow(to, from, count);
  }

  static const uint8_t* StencilRow(const DrawCommand& c, int x, int y) {
    // A stencil without coverage is a plain rectangle, and Draw has already cut the command to its
    // area. That cut also keeps x and y within the coverage here.
    if (!c.stencil || c.stencil->coverage.empty()) return nullptr;
    const PixelRect& area = c.stencil->area;
    return &c.stencil
                ->coverage[size_t(y - area.top) * size_t(area.right - area.left) + size_t(x - area.left)];
  }

  void Wedge(const DrawCommand& c, int x, int y, int count) {
    const auto& [one, two] = c.borders;
    for (int i = 0; i < count; ++i) {
      float px = float(x + i) + 0.5f, py = float(y) + 0.5f;
      float a = one.x * px + one.y * py + one.far, b = two.x * px + two.y * py + two.far;
      // The larger distance joins the two sides, the smaller keeps what they share: 2 and -3 give
      // full coverage with `either`, none without.
      coverage_[size_t(i)] = Share(c.either ? std::max(a, b) : std::min(a, b));
    }
  }

  void DrawSample(const DrawCommand& c, uint32_t* to, int x, int y, int count) {
    // Distances from the picture's four sides, in pixels of the frame, change evenly along the row.
    const Affine& m = c.place;
    Vec2 start = m * Vec2{float(x) + 0.5f, float(y) + 0.5f};
    // Turns picture pixels into frame pixels. Drawn at twice its size, a picture has m.a = 0.5 and
    // perX = 2, so 3 of its pixels from a side are 6 in the frame.
    float perX = 1 / std::max(std::hypot(m.a, m.c), 1e-6f), perY = 1 / std::max(std::hypot(m.b, m.d), 1e-6f);
    float w = float(c.picture.width), h = float(c.picture.height);
    const float sides[4][2] = {{start.x * perX, m.a * perX},
                               {(w - start.x) * perX, -m.a * perX},
                               {start.y * perY, m.b * perY},
                               {(h - start.y) * perY, -m.b * perY}};
    // The first pair bounds the pixels that get any share, the second those that get a whole one.
    float from = 0, end = float(count), fullFrom = 0, fullEnd = float(count);
    for (auto [at, step] : sides) {
      Narrow(at, step, -0.5f, from, end);
      Narrow(at, step, 0.5f, fullFrom, fullEnd);
    }
    int first = std::max(int(std::ceil(from)), 0), last = std::min(int(std::ceil(end)), count);
    if (first >= last) return;
    // SampleRow counts from the middle of the first pixel, which lies at 0.5 here.
    Vec2 at{start.x + m.a * float(first) - 0.5f, start.y + m.b * float(first) - 0.5f};
    SampleRow(row_.data(), c.picture, int(at.x * 65536), int(at.y * 65536), int(m.a * 65536),
              int(m.b * 65536), last - first);
    auto soften = [&](int i, int until) {
      for (; i < until; ++i) {
        float inside = 1;
        for (auto [side, step] : sides) inside = std::min(inside, side + step * float(i));
        uint8_t share = Share(inside);
        CoverRow(&row_[size_t(i - first)], &share, 1);
      }
    };
    // The clamps keep first <= full <= fullLast <= last. If no pixel is full, the two calls to
    // soften still cover the row once.
    int full = std::clamp(int(std::ceil(fullFrom)), first, last);
    int fullLast = std::clamp(int(std::ceil(fullEnd)), full, last);
    soften(first, full);
    soften(fullLast, last);
    Put(c, to + first, row_.data(), x + first, y, last - first);
  }

  void DrawBox(const DrawCommand& c, uint32_t* to, int x, int y, int count) {
    const uint8_t* stencil = StencilRow(c, x, y);
    Vec2 p = c.place * Vec2{float(x) + 0.5f, float(y) + 0.5f};
    const bool straight = c.place.a == 1 && c.place.b == 0;
    // Between its corners a box that stands straight is full but for its ends.
    int full = 0, fullLast = 0;
    if (straight && !stencil) {
      float side = c.size.x / 2 - 0.5f, high = c.size.y / 2 - std::abs(p.y);
      // Rows that cross the corners lose the round at both ends. For width 100 and round 10,
      // `side` goes from 49.5 to 39.5.
      if (high < c.round) side -= c.round;
      // Closer than this to the upper or lower edge no pixel is full, so the whole row is
      // softened.
      if (high >= 0.5f) {
        // With `side` 49.5 and p.x = -60, the full pixels run from 11 up to but not including 110,
        // if the row is that long.
        full = std::clamp(int(std::ceil(-side - p.x)), 0, count);
        fullLast = std::clamp(int(std::floor(side - p.x)) + 1, full, count);
      }
    }
    auto soften = [&](int from, int until) {
      if (from >= until) return;
      for (int i = from; i < until; ++i) {
        Vec2 q{p.x + c.place.a * float(i), p.y + c.place.b * float(i)};
        uint32_t share = Share(Inside(q, c.size, c.round));
        coverage_[size_t(i)] = uint8_t(stencil ? (share * stencil[i] + 127) / 255 : share);
      }
      ColorRow(to + from, c.color, &coverage_[size_t(from)], until - from);
    };
    if (full < fullLast) {
      soften(0, full);
      FillRow(to + full, c.color, fullLast - full);
      soften(fullLast, count);
    } else {
      soften(0, count);
    }
  }

  void DrawCover(const DrawCommand& c, uint32_t* to, int x, int y, int count) {
    // Starts out full, and holes take away from it. Where holes overlap the smallest rest counts,
    // so soft edges are not cut twice.
    std::fill_n(coverage_.data(), count, 255);
    bool touched = false;
    for (int k = 0; k < c.holeCount; ++k) {
      const HoleShape& hole = list_.holes[size_t(c.firstHole + k)];
      for (int i = 0; i < count; ++i) {
        Vec2 p = hole.place * Vec2{float(x + i) + 0.5f, float(y) + 0.5f};
        // Beyond this margin the hole's share is 0 anyway, so skipping changes nothing and saves
        // the root.
        if (std::abs(p.x) > hole.size.x / 2 + 1 || std::abs(p.y) > hole.size.y / 2 + 1) continue;
        touched = true;
        uint8_t left = uint8_t(255 - Share(Inside(p, hole.size, hole.round)));
        coverage_[size_t(i)] = std::min(coverage_[size_t(i)], left);
      }
    }
    const uint8_t* stencil = StencilRow(c, x, y);
    if (stencil)
      for (int i = 0; i < count; ++i)
        coverage_[size_t(i)] = uint8_t((coverage_[size_t(i)] * stencil[i] + 127) / 255);
    // With no hole near and no stencil the coverage is 255 throughout, and a plain fill gives the
    // same.
    if (touched || stencil) ColorRow(to, c.color, coverage_.data(), count);
    else FillRow(to, c.color, count);
  }
};

// `to` is the pixel at `corner`.
void DrawBands(const DrawList& list, uint32_t* to, int width, int cornerX, int cornerY,
               const std::vector<PixelRect>& bands) {
  auto draw = [&](int i) {
    const PixelRect& band = bands[size_t(i)];
    // Each call makes its own Band, so threads do not share row buffers.
    Band(list, to + (band.top - cornerY) * width + (band.left - cornerX), width, band).Draw();
  };
  int pixels = 0;
  for (const PixelRect& band : bands) pixels += (band.right - band.left) * (band.bottom - band.top);
  // A full 1334 by 750 frame has 1,000,500 pixels and gets help; a change of 500 by 500 stays on
  // this thread.
  if (pixels >= worthHelp) return Crew::Get().Run(int(bands.size()), draw);
  for (int i = 0; i < int(bands.size()); ++i) draw(i);
}
}  // namespace

// Emptied together, because commands refer to holes by index.
void DrawList::Clear() {
  commands.clear();
  holes.clear();
  kept.clear();
}

void DrawList::Sort() {
  // Stable, so commands of equal order are drawn as they were added.
  std::stable_sort(commands.begin(), commands.end(),
                   [](const DrawCommand& a, const DrawCommand& b) { return a.order < b.order; });
}

uint32_t PixelColor(Color color) {
  float a = std::clamp(color.a, 0.f, 1.f);
  // Red 1, green 0.5, blue 0 at alpha 0.5 become 0x80804000. Clamping first keeps a channel from
  // exceeding alpha.
  auto part = [a](float c) { return uint32_t(std::clamp(c, 0.f, 1.f) * a * 255 + 0.5f); };
  return uint32_t(a * 255 + 0.5f) << 24 | part(color.r) << 16 | part(color.g) << 8 | part(color.b);
}

void Compose(const DrawList& list, uint32_t* to, int width, int height, int cornerX, int cornerY) {
  std::vector<PixelRect> bands;
  for (int top = 0; top < height && width > 0; top += bandHeight)
    bands.push_back({cornerX, cornerY + top, cornerX + width, cornerY + std::min(top + bandHeight, height)});
  DrawBands(list, to, width, cornerX, cornerY, bands);
}

// Parts are in frame pixels and must not overlap, as they may be drawn at the same time. Pixels
// outside them stay as they were.
void Compose(const DrawList& list, uint32_t* frame, int width, const std::vector<PixelRect>& parts) {
  DrawBands(list, frame, width, 0, 0, parts);
}
