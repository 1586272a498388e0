/*
 * Keeps one table from names to pictures, filled from groups that are loaded and unloaded as a
 * whole. Where several groups have the same name, the one loaded last shows; unloading it brings
 * back the one beneath, or an entry without a source. Entries are overwritten in place and never
 * removed, so a Sprite from Find stays valid through all of this, while its id changes with its
 * content. Pictures added from memory are groups of one.
 */
#include "engine/draw/Sprites.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/PixelSource.h"

namespace {

struct Group {
  std::string name;
  // Held by pointer, since pictures refer to their source by address, which must not change when
  // this vector grows or the group is moved.
  std::vector<std::unique_ptr<PixelSource>> sources;
  std::vector<Picture> pictures;  // as the index tells them

  void Add(Picture picture, PixelSource source) {
    picture.source = sources.emplace_back(std::make_unique<PixelSource>(std::move(source))).get();
    pictures.push_back(std::move(picture));
  }
};

// Being transparent, it lets the table be searched with a string_view, without making a string
// first.
struct Hash {
  using is_transparent = void;
  size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

std::string folder;
std::vector<Group> groups;  // in the order of loading
// Never shrinks: what Find has given stays valid.
std::unordered_map<std::string, std::unique_ptr<Picture>, Hash, std::equal_to<>> table;
uint32_t lastId = 0;

Picture& Entry(std::string_view name) {
  auto found = table.find(name);
  if (found == table.end()) {
    found = table.emplace(name, std::make_unique<Picture>()).first;
    found->second->name = name;
    found->second->id = ++lastId;
  }
  return *found->second;
}

// Writes over the entry instead of replacing it, so pointers to it remain good. The new id tells
// those who keep things by id, such as the labels in Recorder, that the content is another.
void Show(const Picture& picture) {
  Picture& entry = Entry(picture.name);
  entry = picture;
  entry.id = ++lastId;
}

// The name shows what the group loaded last has for it, or nothing.
void ShowWhatIsLeft(const std::string& name) {
  for (auto group = groups.rbegin(); group != groups.rend(); ++group)
    for (const Picture& picture : group->pictures)
      if (picture.name == name) return Show(picture);
  Picture missing;
  missing.name = name;
  Show(missing);
}

// The format is told in tools/art/Atlas.h.
bool ReadIndex(const std::string& stem, Group& group) {
  const std::string path = stem + ".sprites";
  std::ifstream stream(path, std::ios::binary);
  if (!stream) return false;
  const std::string text{std::istreambuf_iterator<char>(stream), {}};
  std::shared_ptr<std::FILE> pixels;
  // Without this file the index still loads: the pictures have their sizes, and reading their
  // pixels gives none.
  if (std::FILE* file = std::fopen(Cat(stem, ".pixels").c_str(), "rbe")) pixels.reset(file, std::fclose);
  std::string_view rest = text;
  while (!rest.empty()) {
    std::string_view line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(rest.size(), line.size() + 1));
    bool isWhole = true;
    // Takes one number and the character after it. A number that ends the line makes it broken,
    // because a name must follow; the name is all that remains, and may have spaces.
    auto read = [&](auto& number) {
      auto result = std::from_chars(line.data(), line.data() + line.size(), number);
      isWhole = isWhole && result.ec == std::errc() && result.ptr != line.data() + line.size();
      line.remove_prefix(std::min(line.size(), size_t(result.ptr - line.data()) + 1));
    };
    PixelSource source{pixels};
    Picture picture;
    read(source.start), read(source.length), read(picture.width), read(picture.height);
    for (float* number : {&picture.sizeX, &picture.sizeY, &picture.partX, &picture.partY, &picture.partWidth,
                          &picture.partHeight, &picture.left, &picture.top, &picture.right, &picture.bottom})
      read(*number);
    picture.name = line;
    if (!isWhole || line.empty()) {
      LogError(Cat("broken picture index ", path));
      return false;
    }
    group.Add(std::move(picture), std::move(source));
  }
  return true;
}

}  // namespace

void Sprites::Open(std::string artFolder) {
  Close();
  folder = std::move(artFolder);
  std::vector<std::string> names;
  std::error_code none;
  for (const auto& entry : std::filesystem::directory_iterator(folder, none))
    if (entry.path().extension() == ".sprites") names.push_back(entry.path().stem().string());
  if (names.empty()) LogError(Cat("no pictures in ", folder));
  // A folder is listed in no certain order, but the last group loaded wins a shared name, so
  // sorting makes the result the same everywhere.
  std::sort(names.begin(), names.end());
  for (const std::string& name : names) LoadGroup(name, folder);
}

void Sprites::Close() {
  while (!groups.empty()) UnloadGroup(std::string(groups.back().name));
}

// Never null: an unknown name gets an entry without a source, so it is logged here once, and a
// group loaded later fills that same entry.
Sprite Sprites::Find(std::string_view name) {
  auto found = table.find(name);
  if (found != table.end()) return found->second.get();
  Log(Cat("no picture \"", name, "\""));
  return &Entry(name);
}

bool Sprites::Has(std::string_view name) {
  auto found = table.find(name);
  return found != table.end() && found->second->source;
}

bool Sprites::LoadGroup(std::string_view name, std::string_view from) {
  Group group{std::string(name)};
  const std::string home = from.empty() ? Cat(folder, "/bundles") : std::string(from);
  // Read before the old group of this name is unloaded, so a broken or absent index leaves that
  // one in use.
  if (!ReadIndex(Cat(home, "/", name), group)) return false;
  UnloadGroup(name);
  table.reserve(table.size() + group.pictures.size());
  for (const Picture& picture : group.pictures) Show(picture);
  groups.push_back(std::move(group));
  return true;
}

void Sprites::UnloadGroup(std::string_view name) {
  auto found =
      std::find_if(groups.begin(), groups.end(), [&](const Group& group) { return group.name == name; });
  if (found == groups.end()) return;
  // Taken out of `groups` first, so that the search for what is left doesn't find it, but kept
  // alive until the end, as entries still point at its sources. Names that a later group has
  // covered show another source and are left alone.
  Group gone = std::move(*found);
  groups.erase(found);
  for (const Picture& picture : gone.pictures)
    if (table.find(picture.name)->second->source == picture.source) ShowWhatIsLeft(picture.name);
}

// Gives what the names show now, which may come from a group loaded later.
std::vector<Sprite> Sprites::InGroup(std::string_view name) {
  std::vector<Sprite> sprites;
  for (const Group& group : groups)
    if (group.name == name)
      for (const Picture& picture : group.pictures) sprites.push_back(table.find(picture.name)->second.get());
  return sprites;
}

Sprite Sprites::Add(std::string_view name, int width, int height, std::vector<uint8_t> pixels) {
  const std::string key = Cat("+", name);  // a group of its own, so that Remove brings back what it covered
  // Done before the size is checked, so a failed call also drops what was added under this name
  // before.
  UnloadGroup(key);
  if (width <= 0 || height <= 0 || pixels.size() != size_t(width) * height * 4) {
    LogError(Cat("picture \"", name, "\" has ", pixels.size(), " bytes for ", width, " x ", height));
    return &Entry(name);
  }
  Picture picture;
  picture.name = name;
  picture.width = width, picture.height = height;
  picture.sizeX = picture.partWidth = float(width), picture.sizeY = picture.partHeight = float(height);
  Group group{key};
  group.Add(std::move(picture), {.added = FromRgba(pixels.data(), width, height, width * 4)});
  Show(group.pictures.back());
  groups.push_back(std::move(group));
  return &Entry(name);
}

void Sprites::Remove(std::string_view name) { UnloadGroup(Cat("+", name)); }
