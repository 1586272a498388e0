/*
 * Copies the changed parts of a picture into a window, either through a texture of the graphics
 * card or by converting pixels straight into the window's surface. For picks the way once, and its
 * caller owns the result. Each display needs a Reset before its first Show, because Reset sets
 * where the picture lies and starts it over from nothing. After that, Show needs just the areas
 * that changed since the call before.
 */
#include "engine/app/Display.h"

#include <SDL.h>

#include <filesystem>
#include <string_view>
#include <utility>

namespace {
constexpr Uint32 format = SDL_PIXELFORMAT_XRGB8888;

// The right and bottom edges are exclusive, so left 10, top 20, right 30, bottom 50 become a width
// of 20 and a height of 30.
SDL_Rect ToSdl(const PixelRect& r) { return {r.left, r.top, r.right - r.left, r.bottom - r.top}; }
// The stride counts pixels here, while SDL wants bytes; hence the `stride * 4` wherever this
// pointer is handed over.
const uint32_t* Corner(const PixelView& picture, const SDL_Rect& part) {
  return picture.pixels + part.y * picture.stride + part.x;
}

// Through a texture of the graphics card, which enlarges for nothing and keeps step with the monitor.
class CardDisplay : public Display {
 public:
  explicit CardDisplay(SDL_Renderer* renderer) : renderer_(renderer) {}
  ~CardDisplay() override { SDL_DestroyRenderer(renderer_); }

  bool Enlarges() const override { return true; }

  void Reset(const SDL_Rect& view, int width, int height) override {
    if (texture_) SDL_DestroyTexture(texture_);
    // SDL leaves a new texture's content undefined, so the first Show after this has to bring the
    // whole picture as changed.
    texture_ = SDL_CreateTexture(renderer_, format, SDL_TEXTUREACCESS_STREAMING, width, height);
    view_ = view;
  }

  void Show(const PixelView& picture, const std::vector<PixelRect>& changed) override {
    for (const PixelRect& area : changed) {
      const SDL_Rect part = ToSdl(area);
      SDL_UpdateTexture(texture_, &part, Corner(picture, part), picture.stride * 4);
    }
    // After a present the back buffer can't be relied on, so even a small change clears it to
    // black, which makes the bars, and draws the whole texture again.
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    SDL_RenderCopy(renderer_, texture_, nullptr, &view_);
    SDL_RenderPresent(renderer_);
  }

 private:
  SDL_Renderer* renderer_;
  SDL_Texture* texture_ = nullptr;  // goes with the renderer
  SDL_Rect view_{};
};

// Straight into the memory that the window shares with the display server.
class PlainDisplay : public Display {
 public:
  explicit PlainDisplay(SDL_Window* window) : window_(window) {}

  bool Enlarges() const override { return false; }

  void Reset(const SDL_Rect& view, int, int) override { view_ = view, hasBars_ = false; }

  void Show(const PixelView& picture, const std::vector<PixelRect>& changed) override {
    // SDL invalidates the surface when the window's size changes, so it is fetched for each Show.
    // A picture reaching past its edge would be written outside its memory: a view at 100 with a
    // width of 1334 ends at 1434, and on a surface 1400 wide nothing is drawn.
    SDL_Surface* surface = SDL_GetWindowSurface(window_);
    if (!surface || view_.x + picture.width > surface->w || view_.y + picture.height > surface->h) return;
    std::vector<SDL_Rect> parts;
    if (!std::exchange(hasBars_, true)) {
      SDL_FillRect(surface, nullptr, SDL_MapRGB(surface->format, 0, 0, 0));
      parts.push_back({0, 0, surface->w, surface->h});
    }
    for (const PixelRect& area : changed) {
      const SDL_Rect from = ToSdl(area), to{view_.x + from.x, view_.y + from.y, from.w, from.h};
      char* corner =
          static_cast<char*>(surface->pixels) + to.y * surface->pitch + to.x * surface->format->BytesPerPixel;
      SDL_ConvertPixels(to.w, to.h, format, Corner(picture, from), picture.stride * 4,
                        surface->format->format, corner, surface->pitch);
      parts.push_back(to);
    }
    SDL_UpdateWindowSurfaceRects(window_, parts.data(), int(parts.size()));
  }

 private:
  SDL_Window* window_;
  SDL_Rect view_{};
  bool hasBars_ = false;
};

// Asked before OpenGL is: merely loading its emulation takes 100 MB.
bool HasCard() {
  std::error_code none;
  // With an error code `exists` doesn't throw; a path that can't be looked at counts as absent.
  return std::filesystem::exists("/dev/dri/renderD128", none) ||
         std::filesystem::exists("/dev/nvidiactl", none);
}

// A card may be there and yet not serve this display.
bool IsEmulated() {
  constexpr unsigned rendererName = 0x1f01;
  const auto getString = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
  // Needs the context of a living renderer. Without OpenGL the name stays empty, and the renderer
  // counts as a real one.
  const char* found = getString && SDL_GL_GetCurrentContext() ? getString(rendererName) : nullptr;
  const std::string_view name = found ? found : "";
  return name.starts_with("llvmpipe") || name.starts_with("softpipe");
}

std::unique_ptr<Display> ThroughCard(SDL_Window* window) {
  SDL_Renderer* renderer =
      SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
  return renderer ? std::make_unique<CardDisplay>(renderer) : nullptr;
}
}  // namespace

std::unique_ptr<Display> Display::For(SDL_Window* window) {
  // Hints work only on what is made after them: the first smooths enlarged textures, the second
  // keeps SDL from putting the window's surface on top of a renderer.
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  // An emulated display dies at the end of this statement, and its renderer with it. That has to
  // come before the next step, since SDL doesn't allow a window's surface beside a renderer.
  if (HasCard())
    if (auto display = ThroughCard(window); display && !IsEmulated()) return display;
  if (SDL_GetWindowSurface(window)) return std::make_unique<PlainDisplay>(window);
  return ThroughCard(window);  // some display servers take nothing else
}
