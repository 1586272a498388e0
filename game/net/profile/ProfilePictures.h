#pragma once
// Players' own pictures, by their web addresses. Each is downloaded once and then kept in a file, and for
// this run among the sprites, cut round like all avatars. They come only from the picture
// host of the settings, and have at most 4 MB.
#include <functional>
#include <string>

#include "engine/base/Md5.h"

class Component;

struct ProfilePictures {
  using Show = std::function<void(const std::string& sprite)>;
  // `show` comes at once when the picture is on this device, else after its download, and then `onDownloaded`
  // too. Neither comes when there is no such picture, or once the host is gone.
  static void Load(Component& host, const std::string& address, Show show, Show onDownloaded = {});
  static std::string CacheFile(const std::string& address);
};

// The pictures' files. Each is made into the sprite of a name; false when it is no picture.
struct IOUtils {
  static std::string USER_PROFILE_AVATAR();  // their folder
  static bool CreateSpriteFromBytes(const std::string& name, std::string_view bytes);
  static bool LoadSpriteFromCache(const std::string& name, const std::string& path);
  static void SaveCache(const std::string& path, std::string_view bytes);
};

struct Md5Utils {
  static std::string CreateMD5Hash(std::string_view input) { return Md5(input); }
};
