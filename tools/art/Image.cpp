/*
 * Reads colours and does the pixel work for the drawing tool. An image holds rows from above of
 * red, green, blue and alpha, a byte for each, with the colours multiplied by alpha. The
 * constructor brings SDL surfaces into that form, the other methods rely on it, and Save undoes it
 * for the PNG. Sampling and blending happen in Draw, which first halves pictures that are far too
 * large for their place.
 */
#include "tools/art/Image.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/base/Text.h"

Colour ReadColour(const std::string& text) {
  auto digit = [&](size_t at) -> int {
    char c = text[at];
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    throw std::runtime_error(Cat("\"", text, "\" is no colour"));
  };
  if (text.empty() || text[0] != '#' || (text.size() != 4 && text.size() != 7 && text.size() != 9))
    throw std::runtime_error(Cat("\"", text, "\" is no colour"));
  // A short digit stands for a doubled one, and times 17 does that: "#f80" gives 255, 136 and 0.
  if (text.size() == 4) return {uint8_t(digit(1) * 17), uint8_t(digit(2) * 17), uint8_t(digit(3) * 17)};
  auto pair = [&](size_t at) { return uint8_t(digit(at) * 16 + digit(at + 1)); };
  return {pair(1), pair(3), pair(5), text.size() == 9 ? pair(7) : uint8_t(255)};
}

Image::Image(SDL_Surface* surface, bool multiplied) {
  // Lets callers pass the result of an SDL call straight in: when that failed, SDL's own message
  // is thrown.
  if (!surface) throw std::runtime_error(SDL_GetError());
  SDL_Surface* plain = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(surface);
  *this = Image(plain->w, plain->h);
  for (int y = 0; y < height; ++y) {
    // Rows of a surface may be padded, so they are found by its pitch and not by the width.
    const uint8_t* from = static_cast<uint8_t*>(plain->pixels) + size_t(y) * plain->pitch;
    uint8_t* to = At(0, y);
    for (int x = 0; x < width; ++x, from += 4, to += 4) {
      // Adding 127 rounds the division: 200 at alpha 128 becomes 100.
      for (int c = 0; c < 3; ++c) to[c] = multiplied ? from[c] : uint8_t((from[c] * from[3] + 127) / 255);
      to[3] = from[3];
    }
  }
  SDL_FreeSurface(plain);
}

// Alpha up to 2 counts as empty. Right and bottom lie one past the last visible pixel, so right is
// still 0 when nothing was found, and the area comes out empty.
Area Image::Visible() const {
  int left = width, top = height, right = 0, bottom = 0;
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      if (At(x, y)[3] > 2) {
        left = std::min(left, x), right = std::max(right, x + 1);
        top = std::min(top, y), bottom = std::max(bottom, y + 1);
      }
  return right ? Area{left, top, right - left, bottom - top} : Area{};
}

// The area must lie within the image; nothing is clipped here.
Image Image::Cut(const Area& area) const {
  Image part(area.width, area.height);
  for (int y = 0; y < area.height; ++y)
    std::copy_n(At(area.x, area.y + y), size_t(area.width) * 4, part.At(0, y));
  return part;
}

Image Image::Half() const {
  // Rounded up so that the last column of an odd width is kept: 5 becomes 3. Pixels beyond the
  // edge count as clear.
  Image half((width + 1) / 2, (height + 1) / 2);
  for (int y = 0; y < half.height; ++y)
    for (int x = 0; x < half.width; ++x)
      for (int c = 0; c < 4; ++c) {
        // Starting at 2 rounds the division by 4: two pixels of 255 beside two clear ones give
        // 128.
        int sum = 2;
        for (int part = 0; part < 4; ++part) {
          int fromX = x * 2 + part % 2, fromY = y * 2 + part / 2;
          if (fromX < width && fromY < height) sum += At(fromX, fromY)[c];
        }
        half.At(x, y)[c] = uint8_t(sum / 4);
      }
  return half;
}

// Stamps a soft disc on every pixel that is not clear and keeps the strongest cover at each place.
// The result is larger by the rim on all sides, so it fits beneath the original when both share a
// centre.
Image Image::Grown(float radius, const Colour& colour) const {
  int rim = int(std::ceil(radius)) + 1;
  struct Step {
    int x, y;
    float weight;
  };
  std::vector<Step> steps;
  for (int y = -rim; y <= rim; ++y)
    for (int x = -rim; x <= rim; ++x)
      if (float weight = std::clamp(radius + 0.5f - std::hypot(float(x), float(y)), 0.f, 1.f); weight > 0)
        steps.push_back({x, y, weight});
  Image grown(width + rim * 2, height + rim * 2);
  std::vector<float> cover(size_t(grown.width) * grown.height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      int alpha = At(x, y)[3];
      if (!alpha) continue;
      // Inside the picture only the pixel itself matters.
      bool inside = x && y && x + 1 < width && y + 1 < height && At(x - 1, y)[3] == 255 &&
                    At(x + 1, y)[3] == 255 && At(x, y - 1)[3] == 255 && At(x, y + 1)[3] == 255;
      for (const Step& step : steps) {
        if (inside && (step.x || step.y)) continue;
        float& to = cover[size_t(y + rim + step.y) * grown.width + x + rim + step.x];
        // The maximum and not the sum, or overlapping discs would go past 255.
        to = std::max(to, alpha * step.weight);
      }
    }
  const uint8_t channels[] = {colour.red, colour.green, colour.blue};
  for (size_t i = 0; i < cover.size(); ++i) {
    float alpha = cover[i] * colour.alpha / 255;
    // The colour is multiplied by the cover, as in any other image.
    for (int c = 0; c < 3; ++c) grown.pixels[i * 4 + c] = uint8_t(alpha * channels[c] / 255 + 0.5f);
    grown.pixels[i * 4 + 3] = uint8_t(alpha + 0.5f);
  }
  return grown;
}

void Image::Draw(const Image& full, const Placement& place) {
  // Also keeps the scales below from dividing by zero.
  if (place.width < 0.5f || place.height < 0.5f || !full.width || !full.height) return;
  const Image* from = &full;
  Image smaller;
  // The sampling below reads four pixels, so a stronger reduction would skip some. A picture 100
  // high for a place 20 high is halved to 50 and then to 25, which is below 32, if its width
  // allows it too. Half returns a new image, so its source may be replaced by it.
  while (from->height > place.height * 1.6f && from->width > place.width * 1.6f) {
    smaller = from->Half();
    from = &smaller;
  }
  float angle = place.turn * float(M_PI) / 180, cosine = std::cos(angle), sine = std::sin(angle);
  // Half the width and height of the turned box, with a pixel to spare for the soft edge. The
  // loops then cover just that part of the canvas.
  float reachX = (std::abs(cosine) * place.width + std::abs(sine) * place.height) / 2 + 1;
  float reachY = (std::abs(sine) * place.width + std::abs(cosine) * place.height) / 2 + 1;
  int left = std::max(0, int(std::floor(place.x - reachX))),
      top = std::max(0, int(std::floor(place.y - reachY)));
  int right = std::min(width, int(std::ceil(place.x + reachX)));
  int bottom = std::min(height, int(std::ceil(place.y + reachY)));
  float scaleX = from->width / place.width * (place.flipX ? -1 : 1);
  float scaleY = from->height / place.height * (place.flipY ? -1 : 1);
  const int tint[] = {place.tint.red, place.tint.green, place.tint.blue, 255};

  for (int y = top; y < bottom; ++y)
    for (int x = left; x < right; ++x) {
      // Works backwards from a pixel of the canvas to the point of the source that lands there.
      // The halves account for pixel centres: a picture 10 wide, unscaled around x = 5, maps pixel
      // 3 to u = 3.
      float dx = x + 0.5f - place.x, dy = y + 0.5f - place.y;
      float u = (dx * cosine - dy * sine) * scaleX + from->width / 2.f - 0.5f;
      float v = (dx * sine + dy * cosine) * scaleY + from->height / 2.f - 0.5f;
      int column = int(std::floor(u)), row = int(std::floor(v));
      // Column or row -1 is let through because its neighbour at 0 still adds to the pixel.
      if (column < -1 || row < -1 || column >= from->width || row >= from->height) continue;
      float partX = u - column, partY = v - row, colour[4] = {};
      for (int part = 0; part < 4; ++part) {
        int atX = column + part % 2, atY = row + part / 2;
        // Neighbours outside add nothing, which makes the edge fade instead of ending in steps.
        if (atX < 0 || atY < 0 || atX >= from->width || atY >= from->height) continue;
        float weight = (part % 2 ? partX : 1 - partX) * (part / 2 ? partY : 1 - partY);
        const uint8_t* pixel = from->At(atX, atY);
        for (int c = 0; c < 4; ++c) colour[c] += pixel[c] * weight;
      }
      if (colour[3] < 0.5f) continue;
      // Grey comes before the tint, so a layer with both is a picture in shades of the tint.
      if (place.grey) {
        float light = colour[0] * 0.3f + colour[1] * 0.59f + colour[2] * 0.11f;
        colour[0] = colour[1] = colour[2] = light;
      }
      // The share of the lower image that still shows. Source colours are multiplied by alpha
      // already, so they are added as they are.
      float alpha = place.tint.alpha / 255.f, under = 1 - colour[3] * alpha / 255;
      uint8_t* to = At(x, y);
      for (int c = 0; c < 4; ++c)
        to[c] = uint8_t(std::min(255.f, colour[c] * tint[c] / 255 * alpha + to[c] * under + 0.5f));
    }
}

// Replaces pixels without blending. The copied image must fit at that place.
void Image::Copy(const Image& from, int x, int y) {
  for (int row = 0; row < from.height; ++row)
    std::copy_n(from.At(0, row), size_t(from.width) * 4, At(x, y + row));
}

void Image::Save(const std::string& file) const {
  std::vector<uint8_t> plain = pixels;
  for (size_t i = 0; i < plain.size(); i += 4)
    if (int alpha = plain[i + 3])
      for (int c = 0; c < 3; ++c)
        plain[i + c] = uint8_t(std::min(255, (plain[i + c] * 255 + alpha / 2) / alpha));
  // The surface borrows the memory of the copy, which must live until it is freed.
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(plain.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
  int failed = IMG_SavePNG(surface, file.c_str());
  SDL_FreeSurface(surface);
  if (failed) throw std::runtime_error(Cat("cannot write ", file, ": ", SDL_GetError()));
}
