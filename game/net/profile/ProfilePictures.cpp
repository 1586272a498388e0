/*
 * Finds a picture by its web address in three places, the cheapest first: the sprites in memory,
 * the file on the device, then the network. The MD5 hash of the address serves as both sprite name
 * and file name, which ties the three together. Bytes from file and network alike pass through
 * CreateSpriteFromBytes, which cuts them round.
 */
#include "game/net/profile/ProfilePictures.h"

#include "engine/device/Settings.h"
#include "engine/draw/PictureFile.h"
#include "engine/network/Http.h"
#include "engine/storage/Files.h"

namespace {
constexpr long long largest = 4 << 20;  // bytes
}

std::string IOUtils::USER_PROFILE_AVATAR() { return Files::Data() + "/user_datas"; }

bool IOUtils::CreateSpriteFromBytes(const std::string& name, std::string_view bytes) {
  PictureFile picture(bytes);
  if (!picture.width) return false;
  // Pixel centres count from 0, so a 5 by 5 picture has its middle at (2, 2). Pixel (0, 2) gives
  // inside = 0 and vanishes, (1, 2) gives 1 and stays, and (1, 1) gives about 0.59, so alpha 255
  // becomes 149: a soft edge.
  const Vec2 middle = Vec2{float(picture.width - 1), float(picture.height - 1)} / 2;
  for (size_t at = 0; at < picture.pixels.size() / 4; ++at) {
    const float x = float(at % size_t(picture.width)), y = float(at / size_t(picture.width));
    const float inside = std::min(middle.x, middle.y) - std::hypot(x - middle.x, y - middle.y);
    uint8_t& alpha = picture.pixels[at * 4 + 3];
    alpha = uint8_t(float(alpha) * std::clamp(inside, 0.f, 1.f));
  }
  Sprites::Add(name, picture.width, picture.height, std::move(picture.pixels));
  return true;
}

bool IOUtils::LoadSpriteFromCache(const std::string& name, const std::string& path) {
  return Files::Exists(path) && CreateSpriteFromBytes(name, Files::Read(path).value_or(""));
}

void IOUtils::SaveCache(const std::string& path, std::string_view bytes) { Files::Write(path, bytes); }

std::string ProfilePictures::CacheFile(const std::string& address) {
  return Cat(IOUtils::USER_PROFILE_AVATAR(), "/", Md5Utils::CreateMD5Hash(address), ".jpg");
}

void ProfilePictures::Load(Component& host, const std::string& address, Show show, Show onDownloaded) {
  const std::string sprite = Md5Utils::CreateMD5Hash(address), file = CacheFile(address);
  if (Sprites::Has(sprite) || IOUtils::LoadSpriteFromCache(sprite, file)) return show(sprite);
  // Any player can write any address into a profile.
  const std::string pictures = Settings::Get().PictureHost();
  // The added slash ends the host name; without it a longer name that begins alike would match. An
  // empty setting turns downloads off.
  if (pictures.empty() || !address.starts_with(pictures + "/")) return;
  Http::Send(host, {.address = address, .limit = largest, .host = pictures + "/"}, [=](const Http& answer) {
    // Decoding comes before saving, so bytes that are no picture do not reach the cache.
    if (!answer.Ok() || !IOUtils::CreateSpriteFromBytes(sprite, answer.Body())) return;
    IOUtils::SaveCache(file, answer.Body());
    show(sprite);
    if (onDownloaded) onDownloaded(sprite);
  });
}
