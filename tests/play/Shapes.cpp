// Screens of other shapes, also in the middle of play, as when somebody pulls at the window's corner.
#include <stdexcept>

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/draw/Compositor.h"
#include "engine/draw/Screen.h"

namespace {
constexpr const char* shapes[] = {"1280x1024", "1024x768", "1280x800", "1750x750", "1334x750"};

void Resize(const std::string& size) {
  const size_t by = std::min(size.find('x'), size.size() - 1);
  Screen::SetSize(IntOf(size.substr(0, by)), IntOf(size.substr(by + 1)));
  Scenario::Wait(0.05);
}

bool IsPlain(const PixelRect& area) {
  const std::vector<uint32_t>& pixels = Screen::Pixels();
  const auto at = [&](int x, int y) { return pixels[size_t(y) * size_t(Screen::Size().x) + size_t(x)]; };
  for (int y = area.top; y < area.bottom; ++y)
    for (int x = area.left; x < area.right; ++x)
      if (at(x, y) != at(area.left, area.top)) return false;
  return true;
}

// A bar, or scenery that ends before the screen does.
void LookForStripes(const std::string& size) {
  constexpr int stripe = 30;  // pixels; a strip of bare sand may be as wide as half of that
  const int width = int(Screen::Size().x), height = int(Screen::Size().y);
  const std::pair<const char*, PixelRect> edges[] = {{"upper", {0, 0, width, stripe}},
                                                     {"lower", {0, height - stripe, width, height}},
                                                     {"left", {0, 0, stripe, height}},
                                                     {"right", {width - stripe, 0, width, height}}};
  for (const auto& [name, area] : edges)
    if (IsPlain(area)) throw std::runtime_error(Cat("at ", size, " the ", name, " edge is a plain stripe"));
}
}  // namespace

// screen 1024x768: makes it so large.
static const bool resizes = Scenario::Add("screen", Resize);

// filled kitchen: in every shape of screen the scenery reaches all edges; kitchen_1024x768.png and so on show
// it.
static const bool fills = Scenario::Add("filled", [](const std::string& name) {
  for (const std::string size : shapes) {
    Resize(size);
    Scenario::Picture(Cat(name, "_", size, ".png"));
    LookForStripes(size);
  }
});
