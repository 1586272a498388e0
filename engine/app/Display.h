#pragma once
// Brings what has changed on the screen into a window, by the cheapest way that the machine has.
#include <SDL_rect.h>

#include <memory>
#include <vector>

#include "engine/draw/Compositor.h"

struct SDL_Window;

class Display {
 public:
  static std::unique_ptr<Display> For(SDL_Window* window);  // null when there is no way
  virtual ~Display() = default;

  virtual bool Enlarges() const = 0;  // else the picture has to be as large as its view
  // Begins anew with a picture of this size, which lies at `view` in the window's pixels, between black bars.
  virtual void Reset(const SDL_Rect& view, int width, int height) = 0;
  virtual void Show(const PixelView& picture, const std::vector<PixelRect>& changed) = 0;
};
