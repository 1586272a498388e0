#pragma once
// A picture in memory. Colours are multiplied by their alpha, so that blending and shrinking leave no dark
// rims.
#include <cstdint>
#include <string>
#include <vector>

struct SDL_Surface;

struct Colour {
  uint8_t red = 255, green = 255, blue = 255, alpha = 255;
};
// "#rgb", "#rrggbb" or "#rrggbbaa"; throws when it is something else.
Colour ReadColour(const std::string& text);

struct Area {
  int x = 0, y = 0, width = 0, height = 0;
};

// How one image is laid upon another; everything in pixels of the lower one.
struct Placement {
  float x = 0, y = 0;  // centre
  float width = 0, height = 0;
  float turn = 0;  // degrees, to the left
  bool flipX = false, flipY = false;
  Colour tint;  // multiplies
  bool grey = false;
};

class Image {
 public:
  Image() = default;
  Image(int width, int height) : width(width), height(height), pixels(size_t(width) * height * 4) {}
  // Takes the surface and frees it. Colour glyphs come with their colours multiplied already.
  explicit Image(SDL_Surface* surface, bool multiplied = false);

  uint8_t* At(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
  const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }

  Area Visible() const;  // the smallest area with all that can be seen
  Image Cut(const Area& area) const;
  Image Half() const;
  // The image in a single colour, grown by `radius` pixels on every side: an edge to lay beneath it.
  Image Grown(float radius, const Colour& colour) const;
  void Draw(const Image& from, const Placement& place);
  void Copy(const Image& from, int x, int y);
  void Save(const std::string& file) const;

  int width = 0, height = 0;
  std::vector<uint8_t> pixels;
};
