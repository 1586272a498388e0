// What needs no account: the time, the newest version, the country, and the social network's portraits.
#include <cmath>

#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/draw/PictureFile.h"
#include "server/Service.h"

namespace {
// A smiling face whose colours come from the id.
std::string Portrait(std::string_view id) {
  // The face depends on the sum alone. Walls, shirts and skins turn with seed % 5 and hairs with
  // seed % 4, so after 20 steps the same faces come again.
  constexpr int size = 128;
  constexpr uint32_t walls[] = {0x8fd3ff, 0xffc2d9, 0xbdeb8f, 0xffe08a, 0xd2bcff},
                     shirts[] = {0xff7a59, 0x3d8bfd, 0x8e5bd6, 0x2fb5a0, 0xf2a93b},
                     skins[] = {0xffd9b8, 0xe8b088, 0xf7c9a0, 0xc68a5b, 0x8d5a3b},
                     hairs[] = {0xc2571f, 0x3b2a20, 0xe9b949, 0x5a3825};
  size_t seed = 0;
  // Without the cast, letters beyond ASCII would count as negative where char is signed. "ab"
  // gives 97 + 98 = 195: the first wall, shirt and skin, the last hair, and the wider head of hair
  // because 195 is odd.
  for (char letter : id) seed += static_cast<unsigned char>(letter);
  const uint32_t skin = skins[seed % 5], hair = hairs[seed % 4], dark = 0x4a2a18;
  // Painted in this order, later discs over earlier ones. The first reaches past the corners,
  // which are about 90 from the middle. The mouth is what the skin disc below it leaves of the red
  // one: a crescent between y = 83 and y = 88.
  const struct {
    float x, y, radius;
    uint32_t colour;
  } discs[] = {{64, 64, 128, walls[seed % 5]},
               {64, 146, 52, shirts[seed % 5]},
               {64, 54, seed % 2 ? 42.f : 38.f, hair},
               {64, 66, 33, skin},
               {50, 36, 17, hair},
               {74, 34, 19, hair},
               {64, 76, 12, 0xb5442e},
               {64, 68, 15, skin},
               {51, 64, 4, dark},
               {77, 64, 4, dark}};
  PictureFile picture("");
  picture.width = picture.height = size;
  // The fill also sets the fourth byte of each pixel, the alpha, which the loop below leaves
  // alone.
  picture.pixels.assign(size * size * 4, 255);
  for (const auto& disc : discs)
    for (int at = 0; at < size * size; ++at) {
      // How far the pixel lies inside the edge. Below 1 it mixes the colours, for a smooth rim:
      // 3.4 from the middle of an eye of radius 4 gives a cover of 0.6.
      const float cover = disc.radius - std::hypot(float(at % size) - disc.x, float(at / size) - disc.y);
      for (int channel = 0; channel < 3 && cover > 0; ++channel) {
        uint8_t& value = picture.pixels[size_t(at * 4 + channel)];
        value = uint8_t(
            std::lerp(float(value), float(disc.colour >> (16 - channel * 8) & 255), std::min(cover, 1.f)));
      }
    }
  return picture.Png();
}

std::pair<std::string, std::string> Page(ServerState&, std::string_view path) {
  if (path == "/apix/country")
    return {"application/json", R"({"country":"United States","countryCode":"US"})"};
  // The whole path is summed, not just the id in it; its fixed parts shift each sum by the same
  // amount.
  if (path.ends_with("/picture")) return {"image/png", Portrait(path)};
  return {};
}

Json Nothing(ServerCall&) { return Json::Object(); }

const bool added = Service::Add({
    .protocols = {{"config_get_time_server",
                   [](ServerCall& call) { return Json::Object({{"time_server", ServerTime(call.now)}}); }},
                  {"user_get_update_version",
                   [](ServerCall&) {
                     return Json::Object({{"status", "no"}, {"version", Device::version}});
                   }},
                  {"user_update_version", Nothing}},
    .page = Page,
});
}  // namespace
