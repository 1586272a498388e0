#pragma once
// The picture of each frame: walks the scene, sorts what it finds and lets every component draw.
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Object.h"

struct PixelRect;

class Screen {
 public:
  static void SetSize(int width, int height);  // pixels
  static Vec2 Size();

  static void Draw();
  static const std::vector<uint32_t>& Pixels();  // the last frame, rows from above, 0xAARRGGBB
  static std::vector<PixelRect> TakeChanges();   // where it has changed since the last call
  static bool Save(const std::string& file);     // as PNG
  // The last frame fades over those to come, in real seconds: what is taken away now does not vanish at once.
  static void FadeLast(float seconds = 0.16f);

  // What lies under a screen point, topmost first: components that cover it, as far as masks and groups let
  // taps through.
  static std::vector<Ref<Component>> At(Vec2 point);
  static Affine ToScreen(const Object& object);  // with the camera that shows it
  static Rect Bounds(const Object& object);      // on the screen
};
