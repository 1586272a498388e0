/*
 * Makes each frame in two stages: a Walk through the objects lets components record commands, and
 * the sorted commands are then composed into `pixels` in the parts that Changes finds. Walk hands
 * a Setting from parent to child, with transform, camera, alpha, tint, sorting and mask.
 * Screen::At uses the same Walk for another moment, so that taps follow the order and masks of
 * what is drawn. Size, pixels and untaken changes are shared by all calls without a lock, so these
 * must come from one thread at a time.
 */
#include "engine/draw/Screen.h"

#include <SDL_image.h>

#include <deque>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Appearance.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Changes.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Recorder.h"
#include "engine/objects/Stage.h"
#include "engine/time/Clock.h"

namespace {
int width = 1334, height = 750;
std::vector<uint32_t> pixels;
std::vector<PixelRect> changed;  // and not taken yet
int drawnAt = -1;                // the clock's frame

// An earlier frame that fades over this one.
struct Fading {
  // Shared with the command list while it fades, because the command has only a view of its
  // pixels.
  std::shared_ptr<const Bitmap> frame;
  double end = 0;
  float seconds = 0;
} fading;

// What an object takes over from those around it.
struct Setting {
  Affine toWorld;
  const Camera* camera = nullptr;
  int cameraPlace = -1;  // among all cameras; -1: shows nothing
  Affine toScreen;       // of the camera
  float alpha = 1;
  Color tint;
  bool takesTaps = true;
  SortingLayer layer = SortingLayer::Default;
  int order = 0;
  const Stencil* stencil = nullptr;

  // Packs the sorting into one number: camera from bit 48, layer from bit 40, order from bit 8.
  // Camera 0 counts as 1, so that its objects come at or after the background that Draw fills at 1
  // << 48. The order is moved up by 1 << 30 to keep negative ones sorted: -1 becomes 1073741823,
  // just below 0 at 1073741824.
  uint64_t Order() const {
    return uint64_t(cameraPlace + 1) << 48 | uint64_t(layer) << 40 |
           uint64_t(std::clamp(order, -(1 << 30), 1 << 30) + (1 << 30)) << 8;
  }
};

Affine ToPixels(const Affine& toScreen) {  // whose rows count from above
  return Affine{1, 0, 0, -1, 0, float(height)} * toScreen;
}

// Visits all that is shown, parents before children, with what holds there.
class Walk {
 public:
  using Visit = std::function<void(Component& component, const Setting& setting)>;

  Walk(unsigned moment, Visit visit) : moment_(moment), visit_(std::move(visit)), cameras_(Camera::All()) {
    Setting start;
    // What lies under no Canvas with a camera shows through the first one, so there must be at
    // least one camera.
    Look(start, *cameras_.front());
    for (const Object* root : {&Stage::Root(), &Stage::Survivors()})
      for (const Object* object : root->Children()) Enter(*object, start);
  }

 private:
  unsigned moment_;
  Visit visit_;
  std::vector<Camera*> cameras_;
  // A deque, because its elements stay where they are as more are added; settings and recorded
  // commands point at them. They live as long as the Walk.
  std::deque<Stencil> stencils_;

  // A camera that is not among all cameras gives the place -1: nothing is visited there, but
  // children are still entered and may find another camera.
  void Look(Setting& setting, const Camera& camera) {
    if (setting.camera == &camera) return;
    setting.camera = &camera;
    setting.toScreen = camera.ToScreen();
    auto found = std::find(cameras_.begin(), cameras_.end(), &camera);
    setting.cameraPlace = found == cameras_.end() ? -1 : int(found - cameras_.begin());
  }

  // The setting comes by value, so what an object changes holds for itself and what is below it,
  // not for its siblings. A first pass over the components gathers these changes and a second one
  // visits, so it does not matter whether a GroupAlpha stands before or after the component that
  // draws.
  void Enter(const Object& object, Setting setting) {
    if (!object.IsShown()) return;
    setting.toWorld = setting.toWorld * object.ToParent();
    const Mask* mask = nullptr;
    bool visits = false;
    object.EachComponent([&](Component& component) {
      const TypeInfo& type = component.Info();
      if (type.moments & moment_) visits = true;
      if (!component.IsOn()) return;
      if (type.Is(typeInfo<GroupAlpha>)) {
        const auto& group = static_cast<GroupAlpha&>(component);
        setting.alpha *= group.alpha;
        setting.takesTaps = setting.takesTaps && group.takesTaps;
      } else if (type.Is(typeInfo<Sorting>)) {
        const auto& sorting = static_cast<Sorting&>(component);
        setting.layer = sorting.layer, setting.order = sorting.order;
      } else if (type.Is(typeInfo<Canvas>)) {
        if (const auto& canvas = static_cast<Canvas&>(component); canvas.camera)
          Look(setting, *canvas.camera);
      } else if (type.Is(typeInfo<Mask>)) {
        mask = static_cast<Mask*>(&component);
      } else if (moment_ == DrawMoment && type.Is(typeInfo<Appearance>)) {
        const auto& look = static_cast<Appearance&>(component);
        const float zoom = look.Zoom();
        // Keeps the centre in place while zooming: with the centre at 50 and a zoom of 1.2 the
        // shift is -10, and 50 * 1.2 - 10 is 50 again. Taps leave the zoom out.
        const Vec2 still = object.Bounds().Center() * (1 - zoom);
        setting.toWorld = setting.toWorld * Affine{zoom, 0, 0, zoom, still.x, still.y};
        setting.tint = setting.tint * look.Tint();
      }
    });
    if (visits && setting.cameraPlace >= 0)
      object.EachComponent([&](Component& component) {
        if (component.Info().moments & moment_ && component.IsOn()) visit_(component, setting);
      });
    if (object.ChildCount() == 0) return;
    // Set after the object's own components were visited, so a mask cuts its children and not the
    // object that bears it.
    if (mask) setting.stencil = &Cut(object, *mask, setting);
    for (const Object* child : object.Children()) Enter(*child, setting);
  }

  // Makes the stencil of a mask: an area in pixels and, where that can't tell the shape, a byte of
  // coverage for each pixel in it. An upright mask without a sprite is a plain rectangle and
  // leaves the coverage empty, which At takes as covered throughout, unless a mask around it has
  // coverage. Otherwise the mask is drawn like any picture and its alpha kept, with the outer mask
  // as the recorder's stencil.
  const Stencil& Cut(const Object& object, const Mask& mask, const Setting& setting) {
    const Affine place = ToPixels(setting.toScreen * setting.toWorld);
    const Rect bounds = object.Bounds();
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (Vec2 corner :
         {bounds.min, bounds.max, Vec2{bounds.min.x, bounds.max.y}, Vec2{bounds.max.x, bounds.min.y}}) {
      Vec2 at = place * corner;
      low = {std::clamp(at.x, 0.f, low.x), std::clamp(at.y, 0.f, low.y)};
      high = {std::max(at.x, high.x), std::max(at.y, high.y)};
    }
    Stencil& stencil = stencils_.emplace_back();
    stencil.area = PixelRect{int(std::lround(low.x)), int(std::lround(low.y)),
                             int(std::lround(std::min(high.x, float(width)))),
                             int(std::lround(std::min(high.y, float(height))))};
    if (setting.stencil) stencil.area = stencil.area.And(setting.stencil->area);
    const bool upright = place.b == 0 && place.c == 0;
    const bool inherits = setting.stencil && !setting.stencil->coverage.empty();
    if (stencil.area.IsEmpty() || (mask.sprite.empty() && upright && !inherits)) return stencil;

    Recorder recorder;
    recorder.frame = stencil.area;
    recorder.toPixels = place;
    recorder.stencil = inherits ? setting.stencil : nullptr;
    recorder.canvasUnit = Camera::PixelsPerUnit();
    if (mask.sprite.empty()) recorder.DrawBox(bounds, {});
    else recorder.Draw(Sprites::Find(mask.sprite), bounds);
    Bitmap drawn(stencil.area.right - stencil.area.left, stencil.area.bottom - stencil.area.top);
    Compose(recorder.list, drawn.pixels.data(), drawn.width, drawn.height, stencil.area.left,
            stencil.area.top);
    stencil.coverage.resize(drawn.pixels.size());
    for (size_t i = 0; i < drawn.pixels.size(); ++i) stencil.coverage[i] = uint8_t(drawn.pixels[i] >> 24);
    return stencil;
  }
};
}  // namespace

void Screen::SetSize(int newWidth, int newHeight) {
  width = std::clamp(newWidth, 16, 8192);
  height = std::clamp(newHeight, 16, 8192);
}
Vec2 Screen::Size() { return {float(width), float(height)}; }
const std::vector<uint32_t>& Screen::Pixels() { return pixels; }
std::vector<PixelRect> Screen::TakeChanges() { return std::exchange(changed, {}); }

void Screen::FadeLast(float seconds) {
  // Refused when the last frame is not the one just shown, or when SetSize has changed the number
  // of pixels since: `pixels` is resized only in Draw.
  if (Clock::Frame() - drawnAt > 1 || pixels.size() != size_t(width) * size_t(height)) return;
  auto frame = std::make_shared<Bitmap>();
  frame->width = width, frame->height = height, frame->opaque = true;
  frame->pixels = pixels;
  fading = {std::move(frame), Clock::Real() + seconds, seconds};
}

void Screen::Draw() {
  Pictures::NextFrame();
  drawnAt = Clock::Frame();
  pixels.resize(size_t(width) * size_t(height));
  // Static, because it compares the places of pictures with those of the frame before.
  static Recorder recorder;
  recorder.Clear();
  recorder.frame = {0, 0, width, height};
  recorder.canvasUnit = Camera::PixelsPerUnit();

  auto fill = [&](uint64_t order, Color color) {
    recorder.toPixels = {}, recorder.alpha = 1, recorder.tint = {}, recorder.stencil = nullptr;
    recorder.order = order;
    recorder.Turn();
    recorder.DrawBox({{0, 0}, Size()}, color);
  };
  auto draw = [&](Component& component, const Setting& setting) {
    if (setting.alpha <= 0) return;
    recorder.toPixels = ToPixels(setting.toScreen * setting.toWorld);
    recorder.alpha = setting.alpha;
    recorder.tint = setting.tint;
    recorder.order = setting.Order();
    recorder.stencil = setting.stencil;
    // A turn that the component before has left must not reach this one.
    recorder.Turn();
    try {
      component.OnDraw(recorder);
    } catch (...) {
      // One component that throws does not end the frame: the walk goes on, and what it had
      // recorded until then is still drawn.
      ReportError(component, "OnDraw", std::current_exception());
    }
  };

  fill(0, {0, 0, 0, 1});
  uint64_t place = 0;
  for (const Camera* camera : Camera::All()) fill(++place << 48, camera->background);
  const Walk walk(DrawMoment, draw);  // holds the stencils
  if (const float left = float(fading.end - Clock::Real());
      fading.frame && left > 0 && fading.frame->width == width && fading.frame->height == height) {
    recorder.list.kept.push_back(fading.frame);
    // The highest order puts the old frame above everything. Its alpha falls evenly: with 0.04 of
    // 0.16 seconds left it is 0.25.
    recorder.list.commands.push_back({.order = ~uint64_t(0),
                                      .color = PixelColor({1, 1, 1, left / fading.seconds}),
                                      .area = recorder.frame,
                                      .picture = fading.frame->View()});
  } else {
    fading = {};
  }
  recorder.list.Sort();
  static Changes changes;
  const std::vector<PixelRect> parts = changes.Find(recorder.list, width, height);
  Compose(recorder.list, pixels.data(), width, parts);
  // If earlier changes have not been taken yet, the whole frame counts as changed, so that a
  // caller who skips frames misses nothing.
  changed = changed.empty() ? parts : std::vector{recorder.frame};
}

bool Screen::Save(const std::string& file) {
  if (pixels.empty()) Draw();
  // Blocks of four bytes as the machine has them.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4,
                                                            SDL_PIXELFORMAT_ARGB8888);
  const bool saved = surface && IMG_SavePNG(surface, file.c_str()) == 0;
  if (!saved) LogError(Cat("picture ", file, ": ", SDL_GetError()));
  SDL_FreeSurface(surface);
  return saved;
}

std::vector<Ref<Component>> Screen::At(Vec2 point) {
  struct Hit {
    uint64_t order;
    Component* component;
  };
  std::vector<Hit> hits;
  // The point counts from below and stencil rows from above: in a height of 750, a y of 0.5 lies
  // in row 749.
  const int x = int(std::floor(point.x)), y = height - 1 - int(std::floor(point.y));
  Walk walk(CoverMoment, [&](Component& component, const Setting& setting) {
    if (!setting.takesTaps) return;
    if (const Stencil* stencil = setting.stencil) {
      const PixelRect& area = stencil->area;
      if (x < area.left || x >= area.right || y < area.top || y >= area.bottom) return;
      size_t at = size_t(y - area.top) * size_t(area.right - area.left) + size_t(x - area.left);
      // A pixel that the mask covers by less than half lets no tap through.
      if (!stencil->coverage.empty() && stencil->coverage[at] < 128) return;
    }
    const Affine place = setting.toScreen * setting.toWorld;
    if (std::abs(place.Determinant()) < 1e-9f) return;
    if (component.Covers(place.Inverse() * point)) hits.push_back({setting.Order(), &component});
  });
  // Among equal orders the sequence of the walk must remain, hence the stable sort: read backwards
  // below, it puts children before their parents and later siblings before earlier ones.
  std::stable_sort(hits.begin(), hits.end(), [](const Hit& a, const Hit& b) { return a.order < b.order; });
  std::vector<Ref<Component>> found;
  for (auto hit = hits.rbegin(); hit != hits.rend(); ++hit) found.emplace_back(hit->component);
  return found;
}

Affine Screen::ToScreen(const Object& object) {
  return Canvas::CameraOf(object).ToScreen() * object.ToWorld();
}

// The upright box around the object's four corners, which is larger than the object itself when it
// is turned.
Rect Screen::Bounds(const Object& object) {
  const Affine place = ToScreen(object);
  const Rect own = object.Bounds();
  Rect box{place * own.min, place * own.min};
  for (Vec2 corner : {own.max, Vec2{own.min.x, own.max.y}, Vec2{own.max.x, own.min.y}}) {
    Vec2 at = place * corner;
    box.min = {std::min(box.min.x, at.x), std::min(box.min.y, at.y)};
    box.max = {std::max(box.max.x, at.x), std::max(box.max.y, at.y)};
  }
  return box;
}
