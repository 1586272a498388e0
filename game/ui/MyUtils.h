#pragma once
// Pictures from the internet that are kept on the device, and texts in files.
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Md5.h"
#include "engine/draw/PictureFile.h"
#include "engine/objects/Object.h"

struct MyUtils {
  static std::string Md5Sum(std::string_view text) { return Md5(text); }

  // Each address has a file of its own.
  static void CacheImage(const PictureFile& picture, const std::string& address);
  static std::optional<PictureFile> LoadImageCache(const std::string& address);
  static std::string SaveTextureToFile(const PictureFile& picture, const std::string& fileName);  // its path
  static std::optional<PictureFile> GetTextureFromFile(const std::string& fileName);

  static std::string GetWriteableDirectory();
  static std::string GetFilePath(const std::string& fileName);
  static void SaveStringToFile(std::string_view data, const std::string& fileName);
  static std::optional<std::string> ReadStringFromFile(const std::string& fileName);
  static bool IsFileExist(const std::string& fileName);

  static void RemoveAllChildrenObject(Object& parent);  // the active ones
  static std::string GetLanguageCode();                 // of the device: "en"
};
