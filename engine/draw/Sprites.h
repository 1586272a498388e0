#pragma once
// The table of pictures: which pixels each name shows, and how large it counts on the canvas.
// Look names up when something is loaded and keep the Sprite: it stays valid for the whole run, also while
// its group is unloaded, and shows the new picture once the name has one again.
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct PixelSource;

struct Picture {
  std::string name;
  // Changes whenever the name shows something else, and is never used twice: the key for caches of drawn
  // pictures.
  uint32_t id = 0;
  const PixelSource* source = nullptr;  // null while missing: draw a chip with the name on it
  int width = 0, height = 0;            // pixels
  // The rest counts in canvas units, from the picture's upper left corner, y down.
  float sizeX = 64, sizeY = 64;                                 // the picture's own size, with its clear rim
  float partX = 0, partY = 0, partWidth = 64, partHeight = 64;  // where the pixels lie in it
  float left = 0, top = 0, right = 0, bottom = 0;  // parts that keep their size when the picture is stretched

  bool IsMissing() const { return !source; }
  // Such a picture was never trimmed: it has pixels all over.
  bool HasBorder() const { return left + top + right + bottom > 0; }
};

using Sprite = const Picture*;  // null shows nothing

class Sprites {
 public:
  // Loads every group that belongs to the game itself. Bundles wait in `folder`/bundles for LoadGroup.
  static void Open(std::string folder);
  static void Close();  // forgets all groups

  static Sprite Find(std::string_view name);  // never null; an unknown name is logged once
  static bool Has(std::string_view name);

  // A bundle's pictures; a file of another folder for those that were downloaded. False when there is no such
  // group. When two loaded groups share a name, the one loaded last shows.
  static bool LoadGroup(std::string_view group, std::string_view folder = {});
  static void UnloadGroup(std::string_view group);
  static std::vector<Sprite> InGroup(std::string_view group);  // empty while it is not loaded

  // Pictures made or downloaded while the game runs: rows of red, green, blue, alpha. Replaces one of that
  // name.
  static Sprite Add(std::string_view name, int width, int height, std::vector<uint8_t> pixels);
  static void Remove(std::string_view name);
};
