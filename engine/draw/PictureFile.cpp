#include "engine/draw/PictureFile.h"

#include <SDL_image.h>

#include <cstring>
#include <memory>

namespace {
struct Free {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;
}  // namespace

PictureFile::PictureFile(std::string_view bytes) {
  if (bytes.empty()) return;
  SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
  if (!file) return;
  const bool known = IMG_isPNG(file) || IMG_isJPG(file);
  const Surface read(known ? IMG_Load_RW(file, 0) : nullptr);
  SDL_RWclose(file);
  const Surface surface(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
  if (!surface) return;
  width = surface->w, height = surface->h;
  pixels.resize(size_t(width) * size_t(height) * 4);
  for (int y = 0; y < height; ++y)
    std::memcpy(pixels.data() + size_t(y) * size_t(width) * 4,
                static_cast<uint8_t*>(surface->pixels) + size_t(y) * size_t(surface->pitch),
                size_t(width) * 4);
}

std::string PictureFile::Png() const {
  std::string bytes(pixels.size() + pixels.size() / 8 + 4096, '\0');
  const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(pixels.data()), width, height,
                                                           32, width * 4, SDL_PIXELFORMAT_RGBA32));
  SDL_RWops* file = surface ? SDL_RWFromMem(bytes.data(), int(bytes.size())) : nullptr;
  if (!file) return {};
  const bool saved = IMG_SavePNG_RW(surface.get(), file, 0) == 0;
  bytes.resize(saved ? size_t(SDL_RWtell(file)) : 0);
  SDL_RWclose(file);
  return bytes;
}
