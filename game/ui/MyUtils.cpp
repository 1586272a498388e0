/*
 * Keeps pictures and texts as files under the device's data folder, with two helpers for child
 * objects and the language. A cached picture is named by the MD5 sum of its address, so storing
 * and loading find the same file without an index. Text files go to a folder of their own under
 * the name the caller gives. Both readers return nothing when the file does not exist.
 */
#include "game/ui/MyUtils.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"

namespace {
std::string CachePath(const std::string& fileName) { return Cat(Files::Data(), "/CachedImages/", fileName); }
}  // namespace

void MyUtils::CacheImage(const PictureFile& picture, const std::string& address) {
  // The picture is written while the text for the log is put together, so this line is the caching
  // itself and not just a message.
  Log(Cat("Cache image from: ", address, " To file: ", SaveTextureToFile(picture, Md5Sum(address))));
}

std::optional<PictureFile> MyUtils::LoadImageCache(const std::string& address) {
  const std::string name = Md5Sum(address);
  Log(Cat("Load image cache: ", address, " from file: ", CachePath(name)));
  return GetTextureFromFile(name);
}

std::string MyUtils::SaveTextureToFile(const PictureFile& picture, const std::string& fileName) {
  const std::string path = CachePath(fileName);
  // The path is returned whether or not the write succeeds; only the log tells the difference.
  if (Files::Write(path, picture.Png())) Log(Cat("Save image to file: ", path));
  return path;
}

std::optional<PictureFile> MyUtils::GetTextureFromFile(const std::string& fileName) {
  const std::string path = CachePath(fileName);
  const auto bytes = Files::Exists(path) ? Files::Read(path) : std::nullopt;
  if (!bytes) return Log(Cat("Get image from file: ", path)), std::nullopt;
  PictureFile picture(*bytes);
  // A width of 0 means that the bytes gave no picture, and the caller then gets the same answer as
  // for a missing file.
  return picture.width ? std::optional(std::move(picture)) : std::nullopt;
}

std::string MyUtils::GetWriteableDirectory() { return Files::Data() + "/Data/"; }
std::string MyUtils::GetFilePath(const std::string& fileName) { return GetWriteableDirectory() + fileName; }

void MyUtils::SaveStringToFile(std::string_view data, const std::string& fileName) {
  Log(Cat("Save string to file: ", GetFilePath(fileName)));
  Log(Cat("Data: ", data));
  Files::Write(GetFilePath(fileName), data);
}

std::optional<std::string> MyUtils::ReadStringFromFile(const std::string& fileName) {
  Log(Cat("Read string from file: ", GetFilePath(fileName)));
  auto data = IsFileExist(fileName) ? Files::Read(GetFilePath(fileName)) : std::nullopt;
  // A missing file is logged like an empty text, but the caller still gets nullopt for it.
  Log(Cat("Data: ", data.value_or("")));
  return data;
}

bool MyUtils::IsFileExist(const std::string& fileName) { return Files::Exists(GetFilePath(fileName)); }

void MyUtils::RemoveAllChildrenObject(Object& parent) {
  // The loop runs over a list of its own, so destroying children cannot disturb it.
  const std::vector<Object*> children = parent.Children();
  for (Object* child : children)
    if (child->IsShown()) child->Destroy();
}

std::string MyUtils::GetLanguageCode() {
  // Hebrew and Indonesian have the older codes "iw" and "in" instead of "he" and "id"; whatever is
  // looked up by these codes must use the same ones. A language that is not listed becomes "en".
  constexpr std::pair<std::string_view, std::string_view> codes[] = {
      {"Afrikaans", "af"},  {"Arabic", "ar"},     {"Basque", "eu"},        {"Belarusian", "be"},
      {"Bulgarian", "bg"},  {"Catalan", "ca"},    {"Chinese", "zh"},       {"Czech", "cs"},
      {"Danish", "da"},     {"Dutch", "nl"},      {"Estonian", "et"},      {"Faroese", "fo"},
      {"Finnish", "fi"},    {"French", "fr"},     {"German", "de"},        {"Greek", "el"},
      {"Hebrew", "iw"},     {"Hungarian", "hu"},  {"Icelandic", "is"},     {"Indonesian", "in"},
      {"Italian", "it"},    {"Japanese", "ja"},   {"Korean", "ko"},        {"Latvian", "lv"},
      {"Lithuanian", "lt"}, {"Norwegian", "no"},  {"Polish", "pl"},        {"Portuguese", "pt"},
      {"Romanian", "ro"},   {"Russian", "ru"},    {"Slovak", "sk"},        {"Slovenian", "sl"},
      {"Spanish", "es"},    {"Swedish", "sv"},    {"Thai", "th"},          {"Turkish", "tr"},
      {"Ukrainian", "uk"},  {"Vietnamese", "vi"}, {"Serbo-Croatian", "sh"}};
  for (const auto& [language, code] : codes)
    if (language == Device::Language()) return std::string(code);
  return "en";
}
