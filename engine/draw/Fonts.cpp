/*
 * Finds the system's font files, picks a face for a letter, measures words and renders them into
 * stamps. A face is an index into one table of files. Measuring and drawing both go through Open,
 * which keeps a limited number of font objects and has Load make new ones from file bytes mapped
 * into memory. Widths and heights are taken at one fixed size and returned as fractions of it;
 * only Draw opens the size asked for. The static tables have no lock, so calls must not run at the
 * same time.
 */
#include "engine/draw/Fonts.h"

#include <SDL_ttf.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <map>
#include <tuple>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Words.h"

namespace {
struct FaceFile {
  const char* file;
  const char* script;  // as shaping names it
  bool leftwards = false;
  int index = 0;  // in a collection
};
// In the order in which they are asked for a letter.
constexpr FaceFile files[] = {
    {"Quicksand-Bold.ttf", "Latn"},
    {"NotoColorEmoji.ttf", "Zsye"},
    {"NotoSans-Bold.ttf", "Latn"},
    {"NotoSansCJK-Bold.ttc", "Hani"},
    {"NotoSansThai-Bold.ttf", "Thai"},
    {"NotoSansDevanagari-Bold.ttf", "Deva"},
    {"NotoSansArabic-Bold.ttf", "Arab", true},
    {"NotoSansArabic-Bold.ttf", "Arab"},  // its digits
    {"NotoSansHebrew-Bold.ttf", "Hebr", true},
    {"NotoSansBengali-Bold.ttf", "Beng"},
    {"NotoSansTamil-Bold.ttf", "Taml"},
    {"NotoSansGeorgian-Bold.ttf", "Geor"},
    {"NotoSansArmenian-Bold.ttf", "Armn"},
    {"NotoSansKhmer-Bold.ttf", "Khmr"},
    {"NotoSansLao-Bold.ttf", "Laoo"},
    {"NotoSansSymbols-Bold.ttf", "Zsym"},
    {"NotoSansSymbols2-Regular.ttf", "Zsym"},
    {"NotoSansMath-Regular.ttf", "Zsym"},
    {"NotoSansCJK-Bold.ttc", "Hani", false, 2},  // Chinese forms
    {"Quicksand-Regular.ttf", "Latn"},
    {"Quicksand-Medium.ttf", "Latn"},
};
constexpr int faceCount = int(std::size(files));
// Positions in the table above: a row put in before them moves them. The row after arabic has to
// stay its copy that runs rightwards, since FaceFor returns arabic + 1 for digits.
constexpr int eastern = 3, arabic = 6, chinese = 18;
static_assert(files[chinese].index == 2 && files[arabic].leftwards);
constexpr int emojiSize = 109;   // the only one that its pictures have
constexpr float measured = 100;  // the size at which widths are taken
constexpr size_t mostOpen = 48;  // font objects: enough for the map, a kitchen and the popups between them

const std::string& PathOf(int face) {
  static const std::vector<std::string> paths = [] {
    std::vector<std::string> found(faceCount);
    const char* home = std::getenv("HOME");
    for (const std::string& folder : {std::string("/usr/share/fonts"), std::string("/usr/local/share/fonts"),
                                      Cat(home ? home : "", "/.local/share/fonts")}) {
      std::error_code none;
      auto options = std::filesystem::directory_options::skip_permission_denied;
      // The loop over the faces does not stop at a match, because one file can serve several
      // faces, as the Arabic and CJK ones do. A path already found stays, so earlier folders win.
      for (std::filesystem::recursive_directory_iterator at(folder, options, none), end; !none && at != end;
           at.increment(none))
        for (int i = 0; i < faceCount; ++i)
          if (found[size_t(i)].empty() && at->path().filename() == files[i].file)
            found[size_t(i)] = at->path().string();
    }
    if (found[0].empty()) LogError(Cat("font ", files[0].file, " is not installed"));
    return found;
  }();
  return paths[size_t(face)];
}

// Mapped once for all sizes: through a file each letter would take hundreds of small reads.
SDL_RWops* BytesOf(int face) {
  static std::string_view mapped[faceCount];
  std::string_view& bytes = mapped[face];
  // The mapping outlives the closed descriptor and is never undone, as open fonts go on reading
  // from it. If opening or mapping fails, the bytes stay empty and the next call tries again.
  if (const int file = bytes.empty() ? open(PathOf(face).c_str(), O_RDONLY | O_CLOEXEC) : -1; file >= 0) {
    const size_t size = size_t(lseek(file, 0, SEEK_END));
    void* start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
    if (start != MAP_FAILED) bytes = {static_cast<const char*>(start), size};
    close(file);
  }
  return SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
}

TTF_Font* Load(int face, int quarters, int outline, bool slanted) {
  static const bool ready = TTF_Init() == 0;
  if (!ready || PathOf(face).empty()) return nullptr;
  const FaceFile& file = files[face];
  // Sizes between whole points come from the resolution: 72 dots make one point one pixel.
  unsigned dots = unsigned(quarters * 18);
  // A size of 20.5 pixels comes as 82 quarters, and 82 * 18 = 1476 dots make one point 20.5 pixels
  // high. The emoji face is opened at its one size and shrunk in Draw.
  TTF_Font* font = face == Fonts::emoji
                       ? TTF_OpenFontRW(BytesOf(face), true, emojiSize)
                       : TTF_OpenFontIndexDPIRW(BytesOf(face), true, 1, file.index, dots, dots);
  if (!font) {
    LogError(Cat("font ", file.file, ": ", TTF_GetError()));
    return nullptr;
  }
  if (face != Fonts::emoji) TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
  if (outline) TTF_SetFontOutline(font, outline);
  if (slanted) TTF_SetFontStyle(font, TTF_STYLE_ITALIC);
  TTF_SetFontScriptName(font, file.script);
  TTF_SetFontDirection(font, file.leftwards ? TTF_DIRECTION_RTL : TTF_DIRECTION_LTR);
  return font;
}

// An outline switched on and off on one font is slow, so each has a font object of its own. With its letters
// that takes some 100 kB, and every size of the window wants others: the one that was unused longest is
// closed.
TTF_Font* Open(int face, float size, int outline, bool slanted) {
  struct Kept {
    TTF_Font* font;
    uint64_t used;
  };
  static auto& fonts = *new std::map<std::tuple<int, int, int, bool>, Kept>;
  static uint64_t uses = 0;
  // Rounding to quarters of a pixel lets 20.4 and 20.6 share one object at 82, and nothing goes
  // below one pixel. The emoji face gets 0, so all its sizes share an object.
  const int quarters = face == Fonts::emoji ? 0 : std::max(int(std::lround(size * 4)), 4);
  auto [found, isNew] = fonts.try_emplace({face, quarters, outline, slanted});
  found->second.used = ++uses;
  // A font that fails to load is kept as null, so the error is not logged again at every call.
  if (isNew) found->second.font = Load(face, quarters, outline, slanted);
  // The entry just used has the highest count and is never the oldest, so erasing another leaves
  // `found` valid. A font must not be held across further calls of Open, which may close it.
  if (fonts.size() > mostOpen) {
    const auto oldest = std::ranges::min_element(fonts, {}, [](const auto& one) { return one.second.used; });
    TTF_CloseFont(oldest->second.font);
    fonts.erase(oldest);
  }
  return found->second.font;
}

TTF_Font* Measuring(int face) { return Open(face, measured, 0, false); }
float SizeOf(int face) { return face == Fonts::emoji ? float(emojiSize) : measured; }
}  // namespace

// Takes the first file that starts with the name: "NotoSansArabic" gives the leftward row, not the
// one for digits. An empty or unknown name gives 0.
int Fonts::Face(std::string_view name) {
  for (int i = 0; i < faceCount; ++i)
    if (std::string_view(files[i].file).starts_with(name)) return i;
  return 0;
}

bool Fonts::IsLeftwards(int face) { return files[face].leftwards; }

bool Fonts::Has(int face, char32_t letter) {
  // Asking for the path first keeps faces that are not installed from taking up places in Open.
  TTF_Font* font = PathOf(face).empty() ? nullptr : Measuring(face);
  return font && TTF_GlyphIsProvided32(font, letter);
}

int Fonts::FaceFor(char32_t letter, int wanted) {
  static std::unordered_map<uint64_t, int> known;
  // The wanted face fills the lowest 8 bits, so it must stay below 256. The entry starts out as
  // `wanted`, which is what remains when no face has the letter.
  auto [found, isNew] = known.try_emplace(uint64_t(letter) << 8 | unsigned(wanted), wanted);
  // The table holds `eastern` and the Chinese forms are put in at lookup, so a change of language
  // needs no clearing.
  if (!isNew) return found->second == eastern && Words::Language() == "Chinese" ? chinese : found->second;
  if (Has(wanted, letter)) return wanted;
  if ((letter >= 0x660 && letter <= 0x669) || (letter >= 0x6f0 && letter <= 0x6f9))
    return found->second = arabic + 1;  // numbers run rightwards in all scripts
  for (int face = 0; face < faceCount; ++face)
    // Digits and plain signs have colourless pictures among the emoji.
    if ((face != emoji || letter > 0x2000) && Has(face, letter)) {
      found->second = face;
      // The entry exists by now, so this second call goes no deeper and only adds the choice for
      // Chinese.
      return FaceFor(letter, wanted);
    }
  return wanted;
}

float Fonts::Width(int face, std::string_view text) {
  if (text.empty()) return 0;
  static std::unordered_map<std::string, float> known[faceCount];
  auto& widths = known[face];
  // Clearing has to come before the insertion, or `found` would point to an erased entry.
  if (widths.size() > 20000) widths.clear();
  auto [found, isNew] = widths.try_emplace(std::string(text));
  if (isNew)
    if (TTF_Font* font = Measuring(face)) {
      int width = 0;
      TTF_SizeUTF8(font, found->first.c_str(), &width, nullptr);
      // For example, 250 pixels at size 100 are kept as 2.5, which makes 75 at size 30. Without a
      // font the width stays 0.
      found->second = float(width) / SizeOf(face);
    }
  return found->second;
}

float Fonts::Ascent(int face) {
  TTF_Font* font = Measuring(face);
  return font ? float(TTF_FontAscent(font)) / SizeOf(face) : 1;
}
float Fonts::Descent(int face) {
  TTF_Font* font = Measuring(face);
  return font ? -float(TTF_FontDescent(font)) / SizeOf(face) : 0.25f;
}

// Fills `pixels` for emoji and `coverage` for other faces. A missing font, an empty text or a
// failed rendering gives a stamp of width 0.
Fonts::Stamp Fonts::Draw(int face, std::string_view text, float size, int outline, bool slanted) {
  Stamp stamp;
  const bool colored = face == emoji;
  TTF_Font* font = Open(face, size, colored ? 0 : outline, slanted && !colored);
  if (!font || text.empty()) return stamp;
  SDL_Surface* drawn = TTF_RenderUTF8_Blended(font, std::string(text).c_str(), {255, 255, 255, 255});
  if (!drawn) return stamp;
  SDL_Surface* surface = SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_ARGB8888, 0);
  SDL_FreeSurface(drawn);
  if (!surface) return stamp;
  stamp.width = surface->w, stamp.height = surface->h;
  if (colored) {
    // Its colours come multiplied by their alpha already.
    Bitmap whole(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y)
      std::memcpy(whole.Row(y), static_cast<uint8_t*>(surface->pixels) + y * surface->pitch,
                  size_t(surface->w) * 4);
    // At size 54.5 the scale is 0.5, so 136 by 128 pixels become 68 by 64. Very small sizes still
    // leave one pixel each way.
    const float scale = size / float(emojiSize);
    Bitmap small = Resized(whole.View(), std::max(int(float(surface->w) * scale), 1),
                           std::max(int(float(surface->h) * scale), 1));
    stamp.width = small.width, stamp.height = small.height;
    stamp.pixels = std::move(small.pixels);
    stamp.baseline = int(float(TTF_FontAscent(font)) * scale);
  } else {
    stamp.coverage.resize(size_t(surface->w) * size_t(surface->h));
    for (int y = 0; y < surface->h; ++y) {
      const auto* row =
          reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(surface->pixels) + y * surface->pitch);
      for (int x = 0; x < surface->w; ++x) stamp.coverage[size_t(y * surface->w + x)] = uint8_t(row[x] >> 24);
    }
    // An outline counts twice in the font's ascent. Letters that rise above it push the text down.
    stamp.baseline = TTF_FontAscent(font) - outline;
    // With 60 rows, a font height of 50 and an outline of 3, 4 rows are left over. They count as
    // lying above the text only if the topmost row has ink; then the baseline moves down by 4.
    const int taller = surface->h - TTF_FontHeight(font) - 2 * outline;
    const bool isPushed = std::any_of(stamp.coverage.begin(), stamp.coverage.begin() + surface->w,
                                      [](uint8_t coverage) { return coverage > 0; });
    if (taller > 0 && isPushed) stamp.baseline += taller;
  }
  SDL_FreeSurface(surface);
  return stamp;
}
