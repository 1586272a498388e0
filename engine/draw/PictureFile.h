#pragma once
// Picture files that come from outside: PNG and JPEG.
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct PictureFile {
  static constexpr uint32_t longestSide = 2048;  // pixels; a larger picture counts as none

  int width = 0, height = 0;    // 0 when the bytes are no picture
  std::vector<uint8_t> pixels;  // rows of red, green, blue, alpha

  explicit PictureFile(std::string_view bytes);
  std::string Png() const;
};
