#pragma once
// Turns what components draw into commands for the compositor.
#include <unordered_set>

#include "engine/draw/Compositor.h"
#include "engine/draw/Painter.h"

class Recorder : public Painter {
 public:
  DrawList list;

  // For the component that draws next.
  Affine toPixels;  // from its object's units
  float alpha = 1;
  Color tint;  // with all that is around it
  uint64_t order = 0;
  const Stencil* stencil = nullptr;
  PixelRect frame;       // nothing outside is kept
  float canvasUnit = 1;  // pixels of one canvas unit

  void Clear();  // for the next frame

  void Draw(Sprite sprite, const Rect& to, Color tint = {}, const Fill& fill = {}) override;
  void Draw(const Writing& writing, Vec2 middle, Color tint = {}) override;
  void DrawBox(const Rect& to, Color color, float round = 0) override;
  void DrawCover(const Rect& to, Color color, const std::vector<Hole>& holes) override;
  void Turn(const Affine& by = {}) override { turn_ = by; }

 private:
  Affine turn_;
  std::unordered_set<uint64_t> spots_, lastSpots_;  // where things were drawn in this frame and the last

  Affine ToPixels() const { return toPixels * turn_; }
  DrawCommand Begin(DrawCommand::Kind kind, Color color) const;
  void Add(DrawCommand& command, const Affine& place, const Rect& to);
  void Place(DrawCommand& command, const PixelView& picture, Vec2 corner, const PixelRect& within);
  void AddPicture(DrawCommand& command, const PixelView& picture, const Affine& place, const Rect& whole,
                  const Rect& seen);
  void DrawChip(Sprite sprite, const Rect& to, Color tint);
};
