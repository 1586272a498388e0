/*
 * Reads settings.json once and keeps the result for the whole run, falling back to the built-in
 * values where the file is missing or no JSON object. The address methods then turn "none", empty
 * and given settings into the address to use.
 */
#include "engine/device/Settings.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

namespace {
Settings Read() {
  Settings settings;
  const std::string path = Files::Config() + "/settings.json";
  if (!Files::Exists(path)) return settings;
  const std::optional<std::string> text = Files::Read(path);
  if (!text) return settings;
  std::string error;
  const Json stored = Json::Parse(*text, &error);
  if (stored.IsObject()) FromJson(stored, settings);
  else LogError(Cat("the settings are not used: ", path, ": ", error.empty() ? "no JSON object" : error));
  // A file with only a width of 1000 counts as set, with the usual height of 750. A size out of
  // range puts both back to the usual.
  settings.isSizeSet = Settings::IsWindowSize(settings.width, settings.height) &&
                       (stored.Has("width") || stored.Has("height"));
  if (const Settings usual; !settings.isSizeSet) settings.width = usual.width, settings.height = usual.height;
  return settings;
}
}  // namespace

bool Settings::IsWindowSize(int width, int height) {
  return width >= 320 && height >= 180 && std::max(width, height) <= 16384;
}

Settings& Settings::Get() {
  static Settings settings = Read();
  return settings;
}

std::string Settings::ContentFolder() const {
  return content.starts_with('/') ? content : Cat(Files::Program(), "/", content);
}

// Returns a reference, so the empty answer needs a string that outlives the call.
const std::string& Settings::ServerAddress() const {
  static const std::string none;
  return server.empty() ? standIn : server == "none" ? none : server;
}

std::string Settings::Beside(const std::string& setting, std::string_view path) const {
  if (!setting.empty()) return setting == "none" ? "" : setting;
  const std::string base = ServerAddress();
  return base.empty() ? "" : Cat(base.substr(0, base.find('/', base.find("//") + 2)), path);
}
