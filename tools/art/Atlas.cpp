#include "tools/art/Atlas.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <map>

#include "engine/base/Text.h"

namespace {

constexpr int kPageSize = 2048;
constexpr int kRim = 1;  // edge pixels repeated around a picture, so that stretching it draws nothing else in

// What a page holds of a drawing.
struct Part {
  const Drawing* drawing;
  Area visible;  // in the drawing
  Image image;   // cut to that
  int page = 0, x = 0, y = 0;
  std::vector<const Drawing*> twins;  // that look just the same
};

// Rows of falling height. The pages are as wide as makes them about square.
int Place(std::vector<Part>& parts) {
  std::sort(parts.begin(), parts.end(),
            [](const Part& a, const Part& b) { return a.image.height > b.image.height; });
  double area = 0;
  int widest = 0;
  for (const Part& part : parts) {
    area += double(part.image.width + 2 * kRim) * (part.image.height + 2 * kRim);
    widest = std::max(widest, part.image.width + 2 * kRim);
    if (std::max(part.image.width, part.image.height) + 2 * kRim > kPageSize)
      throw std::runtime_error(Cat(part.drawing->name, " is larger than a page"));
  }
  int width = std::min(kPageSize, std::max(widest, int(std::sqrt(area * 1.1)) + 1));
  int page = 0, x = 0, y = 0, row = 0;
  for (Part& part : parts) {
    int partWidth = part.image.width + 2 * kRim, partHeight = part.image.height + 2 * kRim;
    if (x + partWidth > width) x = 0, y += row, row = 0;
    if (y + partHeight > kPageSize) ++page, x = y = row = 0;
    part.page = page, part.x = x + kRim, part.y = y + kRim;
    x += partWidth;
    row = std::max(row, partHeight);
  }
  return page + 1;
}

void CopyWithRim(Image& page, const Part& part) {
  const Image& from = part.image;
  for (int y = -kRim; y < from.height + kRim; ++y)
    for (int x = -kRim; x < from.width + kRim; ++x)
      std::copy_n(from.At(std::clamp(x, 0, from.width - 1), std::clamp(y, 0, from.height - 1)), 4,
                  page.At(part.x + x, part.y + y));
}

std::string Line(const Part& part, const Drawing& drawing) {
  float unit = drawing.width / drawing.image.width;  // of one pixel
  std::string line = Cat(part.x, " ", part.y, " ", part.image.width, " ", part.image.height);
  for (float number :
       {drawing.width, drawing.height, part.visible.x * unit, part.visible.y * unit, part.image.width * unit,
        part.image.height * unit, drawing.left, drawing.top, drawing.right, drawing.bottom}) {
    char text[32];
    std::snprintf(text, sizeof text, " %g", number);
    line += text;
  }
  return Cat(line, " ", drawing.name, "\n");
}

}  // namespace

void WriteAtlas(const std::vector<Drawing>& drawings, const std::string& folder, const std::string& group) {
  std::vector<Part> parts;
  std::multimap<size_t, size_t> alike;  // hash of the pixels -> index in parts
  for (const Drawing& drawing : drawings) {
    bool hasBorder = drawing.left + drawing.top + drawing.right + drawing.bottom > 0;
    Area visible =
        hasBorder ? Area{0, 0, drawing.image.width, drawing.image.height} : drawing.image.Visible();
    Image cut = drawing.image.Cut(visible);
    size_t hash = std::hash<std::string_view>()({(const char*)cut.pixels.data(), cut.pixels.size()});
    auto [first, last] = alike.equal_range(hash);
    auto twin = std::find_if(first, last, [&](const auto& entry) {
      const Part& part = parts[entry.second];
      return part.image.pixels == cut.pixels && part.image.width == cut.width &&
             part.visible.x == visible.x && part.visible.y == visible.y &&
             part.drawing->image.width == drawing.image.width;
    });
    if (twin != last) {
      parts[twin->second].twins.push_back(&drawing);
    } else {
      alike.emplace(hash, parts.size());
      parts.push_back({&drawing, visible, std::move(cut)});
    }
  }

  int pages = Place(parts);
  std::string index;
  for (int page = 0; page < pages; ++page) {
    int width = 0, height = 0;
    std::string lines;
    for (const Part& part : parts) {
      if (part.page != page) continue;
      width = std::max(width, part.x + part.image.width + kRim);
      height = std::max(height, part.y + part.image.height + kRim);
      lines += Line(part, *part.drawing);
      for (const Drawing* twin : part.twins) lines += Line(part, *twin);
    }
    Image sheet(width, height);
    for (const Part& part : parts)
      if (part.page == page) CopyWithRim(sheet, part);
    std::string file = Cat(group, "_", page + 1, ".png");
    sheet.Save(Cat(folder, "/", file));
    index += Cat("page ", width, " ", height, " ", file, "\n", lines);
  }
  for (int old = pages + 1; std::filesystem::remove(Cat(folder, "/", group, "_", old, ".png")); ++old) {
  }
  std::ofstream(Cat(folder, "/", group, ".sprites"), std::ios::binary) << index;
}
