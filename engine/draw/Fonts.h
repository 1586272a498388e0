#pragma once
// The fonts of the system: which one has a letter, how wide words are, and their pictures.
#include <string>
#include <string_view>
#include <vector>

class Fonts {
 public:
  static constexpr int emoji = 1;  // a face with colours of its own

  static int Face(std::string_view name);  // by the name of its file; 0 is the game's own
  static bool Has(int face, char32_t letter);
  static int FaceFor(char32_t letter, int wanted);  // the first that has it, `wanted` before all others
  static bool IsLeftwards(int face);                // written from right to left

  // In parts of the font's size, whatever the size.
  static float Width(int face, std::string_view text);
  static float Ascent(int face);
  static float Descent(int face);

  struct Stamp {
    int width = 0, height = 0;
    int baseline = 0;               // rows from above
    std::vector<uint8_t> coverage;  // of letters,
    std::vector<uint32_t> pixels;   // or of colour pictures
  };
  // At a size in pixels, made fatter by `outline` pixels on all sides.
  static Stamp Draw(int face, std::string_view text, float size, int outline, bool slanted);
};
