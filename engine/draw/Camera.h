#pragma once
// Cameras look at the world, in which a canvas lies, as large as the view: at least 1334 by 750 units. A
// wider screen shows more at the sides, a higher one more above and below; nothing on it changes its size.
#include "engine/objects/Object.h"

// The order in which things are drawn: by layer, then order, then place in the tree.
ENUM(SortingLayer, Default, Player1, Player4, TableBottom, TableTop, Popup, Tutorial, Warning)

class Camera : public Component {
 public:
  float size = 5;  // half of what the smallest canvas is high, in world units
  int depth = 0;   // later cameras draw over earlier ones
  Color background{0, 0, 0, 0};
  FIELDS(Camera, size, depth, background)

  static constexpr Vec2 smallestCanvas{1334, 750};
  static std::vector<Camera*> All();  // that are on, in the order in which they draw; never none
  static Camera& Main();  // the first of the lowest depth; one at the world's middle when the scene has none

  // Screen points are pixels of the picture, from its lower left corner.
  static Vec2 ScreenSize();
  static Vec2 CanvasSize();
  static float PixelsPerUnit();  // of a canvas
  Vec2 ViewSize() const;         // in world units
  Affine ToScreen() const;       // from the world
  Vec2 ScreenPoint(Vec2 world) const { return ToScreen() * world; }
  Vec2 WorldPoint(Vec2 screen) const { return ToScreen().Inverse() * screen; }

  void OnEnabled() override;
  void OnDisabled() override;
};

// Gives its object the place and size of a camera's view. What is inside counts in canvas units.
class Canvas : public Component {
 public:
  Ref<Camera> camera;  // empty: the main one
  FIELDS(Canvas, camera)

  void OnCreated() override { Fit(); }
  void OnLayout() override { Fit(); }
  void Fit();
  // Where a screen point lies in the units of an object below this canvas or in the world.
  static Vec2 PointIn(const Object& object, Vec2 screen);
  static Camera& CameraOf(const Object& object);  // that shows it
};

// Lifts its object, with all below, into another layer and order.
class Sorting : public Component {
 public:
  SortingLayer layer = SortingLayer::Default;
  int order = 0;
  FIELDS(Sorting, layer, order)
};

// Fades its object with all below.
class GroupAlpha : public Component {
 public:
  float alpha = 1;
  bool takesTaps = true;  // false: nothing in it can be tapped
  FIELDS(GroupAlpha, alpha, takesTaps)
};

// Shows what is below only inside its object's bounds, or where a picture is opaque.
class Mask : public Component {
 public:
  std::string sprite;  // empty: the whole bounds
  FIELDS(Mask, sprite)
};
