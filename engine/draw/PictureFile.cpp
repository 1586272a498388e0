#include "engine/draw/PictureFile.h"

#include <SDL_image.h>

#include <cstring>
#include <memory>

namespace {
struct Free {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;

// A whole number of so many bytes, the highest first; 0 beyond the end.
uint32_t Number(std::string_view bytes, size_t at, size_t count) {
  uint32_t number = 0;
  for (size_t i = at; i < at + count; ++i) number = number << 8 | (i < bytes.size() ? uint8_t(bytes[i]) : 0);
  return number;
}

// Each scan of a JPEG goes over the whole picture once more, and may itself be a few bytes long.
bool HasFewScans(std::string_view bytes) {
  constexpr int most = 100;
  int scans = 0;
  for (size_t at = 0; (at = bytes.find("\xff\xda", at)) != bytes.npos; at += 2) ++scans;
  return scans <= most;
}

// As the file's head tells it. False when that is no head, or promises more than anybody needs: 32 kB can
// unpack to gigabytes.
bool IsSizeSound(std::string_view bytes) {
  const auto fits = [&](size_t at, size_t count) {
    const uint32_t first = Number(bytes, at, count), second = Number(bytes, at + count, count);
    return first - 1 < PictureFile::longestSide && second - 1 < PictureFile::longestSide;
  };
  if (bytes.starts_with("\x89PNG")) return bytes.substr(0, 16).ends_with("IHDR") && fits(16, 4);
  for (size_t at = 2; at + 4 < bytes.size() && Number(bytes, at, 1) == 0xff;) {  // a JPEG's segments
    const uint32_t kind = Number(bytes, at + 1, 1);
    const bool isTable = kind == 0xc4 || kind == 0xc8 || kind == 0xcc;
    if (kind >= 0xc0 && kind <= 0xcf && !isTable) return fits(at + 5, 2) && HasFewScans(bytes);
    if (kind == 0xff) ++at;  // filling
    else if (isTable || kind > 0xda) at += 2 + Number(bytes, at + 2, 2);
    else return false;
  }
  return false;
}
}  // namespace

PictureFile::PictureFile(std::string_view bytes) {
  if (bytes.empty()) return;
  SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
  if (!file) return;
  const bool known = (IMG_isPNG(file) || IMG_isJPG(file)) && IsSizeSound(bytes);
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
