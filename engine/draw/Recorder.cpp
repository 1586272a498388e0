/*
 * Turns drawing calls made in an object's own units into commands in pixels, which gather in
 * `list` to be sorted and composed elsewhere. The caller sets transform, tint, alpha, order and
 * stencil before a component draws; Begin puts colour, order and stencil into the command, and Add
 * or Place clips it and drops it when nothing is left. Upright pictures are copied pixel for pixel
 * where a bitmap of that size is at hand; others are sampled through a transform from pixels to
 * picture. Clear must run once between frames, since the offsets of the last frame tell what is at
 * rest.
 */
#include "engine/draw/Recorder.h"

#include <bit>
#include <map>
#include <tuple>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/WritingData.h"

namespace {
constexpr float fullTurn = 6.2831853f;

// The box of whole pixels around `to`, taken from all four corners because a turned or mirrored
// rectangle may have its extremes at any of them. Values are limited before the cast, as a float
// beyond the range of int has no defined result there.
PixelRect Around(const Affine& place, const Rect& to) {
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (Vec2 corner : {to.min, to.max, Vec2{to.min.x, to.max.y}, Vec2{to.max.x, to.min.y}}) {
    Vec2 at = place * corner;
    low = {std::min(low.x, at.x), std::min(low.y, at.y)};
    high = {std::max(high.x, at.x), std::max(high.y, at.y)};
  }
  auto pixel = [](float value) { return int(std::clamp(value, -30000.f, 30000.f)); };
  return {pixel(std::floor(low.x)), pixel(std::floor(low.y)), pixel(std::ceil(high.x)),
          pixel(std::ceil(high.y))};
}

// Of a whole picture that shows in `to`, the part that `fill` leaves.
Rect Filled(Rect to, const Fill& fill) {
  // At an amount of 0.25 the rest is 0.75: FromLeft takes 60 off the right of a width of 80 and
  // leaves the 20 at the left.
  float rest = 1 - std::clamp(fill.amount, 0.f, 1.f);
  Vec2 cut = to.Size() * rest;
  if (fill.kind == Fill::FromLeft) to.max.x -= cut.x;
  if (fill.kind == Fill::FromRight) to.min.x += cut.x;
  if (fill.kind == Fill::FromBottom) to.max.y -= cut.y;
  if (fill.kind == Fill::FromTop) to.min.y += cut.y;
  return to;
}

// The border of a slice through `center`; what lies clockwise of `direction` is inside when `sign` is 1.
DrawCommand::Border BorderOf(const Affine& fromPixels, Vec2 center, Vec2 direction, float sign) {
  // Clockwise of a direction d lie the points p with p.x d.y - p.y d.x > 0.
  Vec2 normal{direction.y * sign, -direction.x * sign};
  // The signed distance from the border as a function of the pixel: the normal's dot product with
  // the pixel's place in units, less the centre. Dividing by the length below makes it count in
  // pixels, whatever the scale.
  DrawCommand::Border border{normal.x * fromPixels.a + normal.y * fromPixels.b,
                             normal.x * fromPixels.c + normal.y * fromPixels.d,
                             normal.x * (fromPixels.tx - center.x) + normal.y * (fromPixels.ty - center.y)};
  float length = std::max(std::hypot(border.x, border.y), 1e-9f);
  return {border.x / length, border.y / length, border.far / length};
}
}  // namespace

DrawCommand Recorder::Begin(DrawCommand::Kind kind, Color color) const {
  DrawCommand command;
  command.kind = kind;
  command.order = order;
  color = color * tint;
  color.a *= alpha;
  command.color = PixelColor(color);
  command.stencil = stencil;
  return command;
}

void Recorder::Add(DrawCommand& command, const Affine& place, const Rect& to) {
  command.area = Around(place, to).And(frame);
  if (command.stencil) command.area = command.area.And(command.stencil->area);
  if (!command.area.IsEmpty()) list.commands.push_back(command);
}

void Recorder::Draw(Sprite sprite, const Rect& to, Color tint, const Fill& fill) {
  if (!sprite || tint.a * alpha <= 0.002f || (fill.kind != Fill::Whole && fill.amount <= 0)) return;
  const Affine place = ToPixels();
  // Asked before any pixels are fetched, so that a picture out of view is neither read nor, if
  // missing, reported.
  PixelRect area = Around(place, to).And(stencil ? stencil->area.And(frame) : frame);
  if (area.IsEmpty() || std::abs(place.Determinant() * to.Size().x * to.Size().y) < 1e-6f) return;
  if (sprite->IsMissing()) return DrawChip(sprite, to, tint);

  // Where the trimmed part lies.
  Vec2 size = to.Size(), unit{size.x / sprite->sizeX, size.y / sprite->sizeY};
  Rect part;
  part.min.x = to.min.x + sprite->partX * unit.x;
  part.max.x = part.min.x + sprite->partWidth * unit.x;
  // partY counts from the top while y grows upwards. With `to` from 0 to 100, sizeY 50, partY 10
  // and partHeight 30, a unit is 2 and the part spans 20 to 80.
  part.max.y = to.max.y - sprite->partY * unit.y;
  part.min.y = part.max.y - sprite->partHeight * unit.y;
  Rect seen = part;
  if (fill.kind != Fill::Whole && fill.kind != Fill::Round && fill.amount < 1) {
    Rect filled = Filled(to, fill);
    seen.min = {std::max(seen.min.x, filled.min.x), std::max(seen.min.y, filled.min.y)};
    seen.max = {std::min(seen.max.x, filled.max.x), std::min(seen.max.y, filled.max.y)};
    if (seen.min.x >= seen.max.x || seen.min.y >= seen.max.y) return;
  }

  DrawCommand command = Begin(DrawCommand::Copy, tint);
  if (fill.kind == Fill::Round && fill.amount < 1) {
    // The wedge runs from straight up to `angle`, between two half planes. Up to half a turn a
    // point must lie in both; beyond that one is enough: at 0.75 clockwise, the right half or the
    // lower half, which together leave out the upper left quarter.
    float angle = fill.amount * fullTurn, way = fill.clockwise ? 1 : -1;
    Affine back = place.Inverse();
    command.wedged = true;
    command.either = fill.amount > 0.5f;
    command.borders[0] = BorderOf(back, to.Center(), {0, 1}, way);
    command.borders[1] = BorderOf(back, to.Center(), {std::sin(angle) * way, std::cos(angle)}, -way);
  }

  // Upright pictures are copied from one made to measure.
  Vec2 pixels = part.Size() * Vec2{std::hypot(place.a, place.b), std::hypot(place.c, place.d)};
  if (place.b == 0 && place.c == 0) {
    int width = std::max(int(std::lround(pixels.x)), 1), height = std::max(int(std::lround(pixels.y)), 1);
    // Pixel rows count from above, so an upright picture has a negative d; a positive one means
    // that it is mirrored from top to bottom.
    int signedWidth = place.a < 0 ? -width : width, signedHeight = place.d > 0 ? -height : height;
    PixelView view;
    if (!sprite->HasBorder() && signedWidth == sprite->width && signedHeight == sprite->height) {
      view = Pictures::Near(sprite, 1);
    } else if (width <= 4096 && height <= 4096) {
      // Null in the first frame that asks for this size; `view` then stays empty and the picture
      // is sampled below, as it is beyond 4096 pixels.
      if (const Bitmap* exact = Pictures::Exact(sprite, signedWidth, signedHeight, std::abs(place.a), false))
        view = exact->View();
    }
    if (view.pixels) {
      Vec2 corner =
          place * Vec2{place.a < 0 ? part.max.x : part.min.x, place.d > 0 ? part.min.y : part.max.y};
      // An uncut picture is limited by the frame alone, since rounding may carry it past Around: a
      // left edge at 10.5 and a width of 5.5 give pixels 11 to 17, while Around ends at 16.
      return Place(command, view, corner, seen == part ? frame : Around(place, seen).And(frame));
    }
  }

  command.kind = DrawCommand::Sample;
  PixelView view;
  if (sprite->HasBorder()) {
    // The size follows from the canvas's scale, not from `place`, so an object that turns or grows
    // keeps using the same bitmap. It is wanted at once because there is nothing else to show but
    // the chip.
    int width = std::clamp(int(std::lround(part.Size().x * canvasUnit)), 1, 4096);
    int height = std::clamp(int(std::lround(part.Size().y * canvasUnit)), 1, 4096);
    if (const Bitmap* made = Pictures::Exact(sprite, width, height, canvasUnit, true)) view = made->View();
  } else {
    view =
        Pictures::Near(sprite, std::max(pixels.x / float(sprite->width), pixels.y / float(sprite->height)));
  }
  if (view.pixels) AddPicture(command, view, place, part, seen);
  else DrawChip(sprite, to, tint);
}

// A picture that needs no scaling. At rest it stands on whole pixels, which keeps it sharp; it moves
// smoothly.
void Recorder::Place(DrawCommand& command, const PixelView& picture, Vec2 corner, const PixelRect& within) {
  const Affine place = ToPixels();
  // The exact bits of the offset serve as a key: what is placed at an offset that was also used in
  // the last frame counts as at rest. Without a last frame everything does, so a Recorder used
  // once puts its pictures on whole pixels.
  const uint64_t spot = uint64_t(std::bit_cast<uint32_t>(place.tx)) << 32 | std::bit_cast<uint32_t>(place.ty);
  spots_.insert(spot);
  command.picture = picture;
  command.x = int(std::lround(corner.x)), command.y = int(std::lround(corner.y));
  command.area = {command.x, command.y, command.x + picture.width, command.y + picture.height};
  if (!lastSpots_.empty() && !lastSpots_.contains(spot)) {
    command.kind = DrawCommand::Sample;
    command.place = {1, 0, 0, 1, -corner.x, -corner.y};
    // Between whole pixels the picture spills over its rounded edges, by less than one pixel on
    // each side.
    command.area = {command.area.left - 1, command.area.top - 1, command.area.right + 1,
                    command.area.bottom + 1};
  }
  command.area = command.area.And(within);
  if (!command.area.IsEmpty()) list.commands.push_back(command);
}

// `whole` is where the picture lies, `seen` the part of it that shows.
void Recorder::AddPicture(DrawCommand& command, const PixelView& picture, const Affine& place,
                          const Rect& whole, const Rect& seen) {
  Vec2 size = whole.Size(), cut = seen.Size();
  float perX = float(picture.width) / size.x, perY = float(picture.height) / size.y;
  // A cut picture is a smaller one: whole pixels of it, the rest moves its place.
  int left = std::clamp(int((seen.min.x - whole.min.x) * perX), 0, picture.width - 1);
  int top = std::clamp(int((whole.max.y - seen.max.y) * perY), 0, picture.height - 1);
  int width = std::clamp(int(std::lround(cut.x * perX)), 1, picture.width - left);
  int height = std::clamp(int(std::lround(cut.y * perY)), 1, picture.height - top);
  command.picture = picture.Part(left, top, width, height);
  // From units to pixels of the cut picture, rows from above. With 2 pixels per unit and a cut at
  // 10.2 units, `left` is 20 and the cut begins at 0.4 in the part. The fraction stays in the
  // transform, so nothing jumps as the cut moves.
  Affine toPicture{perX, 0, 0, -perY, -whole.min.x * perX - float(left), whole.max.y * perY - float(top)};
  command.place = toPicture * place.Inverse();
  Add(command, place, seen);
}

void Recorder::Draw(const Writing& writing, Vec2 middle, Color tint) {
  const auto& data = writing.GetData();
  if (!data || tint.a * alpha <= 0.002f) return;
  const Affine place = ToPixels();
  const float unit = std::hypot(place.c, place.d);
  if (std::abs(place.Determinant()) < 1e-9f) return;
  const Writing::Data::Picture& drawn = data->Draw(unit, canvasUnit);
  if (!drawn.bitmap) return;
  const PixelView view = drawn.bitmap->View();
  DrawCommand command = Begin(DrawCommand::Copy, tint);
  // The command holds a mere view of the pixels, so the list shares the bitmap in case the Writing
  // lets go of it before composing.
  list.kept.push_back(drawn.bitmap);
  Vec2 corner = middle + drawn.corner;
  if (place.b == 0 && place.c == 0 && place.a > 0 && place.d < 0 &&
      std::abs(drawn.unit - unit) < 0.001f * unit && std::abs(place.a - unit) < 0.001f * unit) {
    return Place(command, view, place * corner, frame);
  }
  command.kind = DrawCommand::Sample;
  Vec2 size{float(view.width) / drawn.unit, float(view.height) / drawn.unit};
  Rect to{{corner.x, corner.y - size.y}, {corner.x + size.x, corner.y}};
  AddPicture(command, view, place, to, to);
}

void Recorder::DrawBox(const Rect& to, Color color, float round) {
  if (color.a * alpha <= 0.002f) return;
  const Affine place = ToPixels();
  const Vec2 unit{std::hypot(place.a, place.b), std::hypot(place.c, place.d)};
  if (unit.x < 1e-6f || unit.y < 1e-6f) return;
  DrawCommand command = Begin(DrawCommand::Box, color);
  command.size = to.Size() * unit;
  // No corner may be rounder than half a side: 20 units at a scale of 2 are 40 pixels, but a box
  // 60 pixels wide gets 30.
  command.round = std::min({round * std::min(unit.x, unit.y), command.size.x / 2, command.size.y / 2});
  Vec2 middle = place * to.Center();
  // Without the scale, which `size` already has, this only turns and moves; its inverse takes a
  // pixel to the box's own pixels around its middle.
  Affine upright{place.a / unit.x, place.b / unit.x, place.c / unit.y, place.d / unit.y, middle.x, middle.y};
  if (place.b == 0 && place.c == 0) upright = {1, 0, 0, 1, middle.x, middle.y};
  command.place = upright.Inverse();
  Add(command, place, to);
}

void Recorder::DrawCover(const Rect& to, Color color, const std::vector<Hole>& holes) {
  if (color.a * alpha <= 0.002f) return;
  const Affine place = ToPixels();
  const Vec2 unit{std::hypot(place.a, place.b), std::hypot(place.c, place.d)};
  if (unit.x < 1e-6f || unit.y < 1e-6f) return;
  DrawCommand command = Begin(DrawCommand::Cover, color);
  command.firstHole = int(list.holes.size());
  command.holeCount = int(holes.size());
  for (const Hole& hole : holes) {
    HoleShape shape;
    shape.size = hole.size * unit;
    shape.round = std::min(16 * unit.x, shape.size.y / 2);
    Vec2 middle = place * hole.center, scale = unit;
    if (hole.round) {  // an ellipse is a circle that is seen from the side
      // A hole of 200 by 100 pixels becomes a circle 200 across, and doubling scale.y halves that
      // axis of the transform, so that the circle shows 100 high again.
      scale.y *= shape.size.x / std::max(shape.size.y, 1.f);
      shape.size.y = shape.size.x;
      shape.round = shape.size.x / 2;
    }
    shape.place =
        Affine{place.a / scale.x, place.b / scale.x, place.c / scale.y, place.d / scale.y, middle.x, middle.y}
            .Inverse();
    list.holes.push_back(shape);
  }
  Add(command, place, to);
}

// In place of a picture that is missing: its name, so that it can be found.
void Recorder::DrawChip(Sprite sprite, const Rect& to, Color tint) {
  Vec2 size = to.Size();
  float least = std::min(size.x, size.y);
  DrawBox(to, Color::Hex(0xd23b8a).WithAlpha(0.75f * tint.a), least / 5);
  // Kept from frame to frame, so a missing picture is reported once for each size and not with
  // every drawing.
  static std::map<std::tuple<uint32_t, float, float>, Writing> labels;
  auto [label, isNew] = labels.try_emplace({sprite->id, size.x, size.y});
  if (isNew) {
    LogError(Cat("no picture \"", sprite->name, "\""));
    TextLook style;
    style.size = std::clamp(least / 3, 8.f, 26.f);
    style.smallest = 6;
    style.color = {};
    style.rich = false;
    label->second = Writing(sprite->name, style, size * 0.9f);
  }
  Draw(label->second, to.Center(), Color{1, 1, 1, tint.a});
}

// The spots of the frame just drawn become those of the last one. A second call without drawing
// between would empty them, and moving pictures would snap to whole pixels.
void Recorder::Clear() {
  list.Clear();
  std::swap(spots_, lastSpots_);
  spots_.clear();
}
