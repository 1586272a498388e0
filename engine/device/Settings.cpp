#include "engine/device/Settings.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

namespace {
Json stored = Json::Object();  // the file's members, also those that this version does not know
bool readable = true;

std::string Path() { return Files::Config() + "/settings.json"; }

Settings Read() {
  Settings settings;
  if (!Files::Exists(Path())) return settings;
  std::optional<std::string> text = Files::Read(Path());
  std::string error;
  if (text) stored = Json::Parse(*text, &error);
  readable = stored.IsObject() && text;
  if (readable) FromJson(stored, settings);
  else if (text)
    LogError(Cat("the settings are left as they are and not used: ", Path(), ": ",
                 error.empty() ? "no JSON object" : error));
  if (const Settings usual; !Settings::IsWindowSize(settings.width, settings.height))
    settings.width = usual.width, settings.height = usual.height;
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

bool Settings::Save() const {
  if (!readable) return false;
  const Json usual = ToJson(Settings()), now = ToJson(*this);
  for (const auto& [name, value] : now.Members())
    if (stored.Has(name) || value != usual[name]) stored.Set(name, value);
  return Files::Write(Path(), stored.Print(true));
}

std::string Settings::ContentFolder() const {
  return content.starts_with('/') ? content : Cat(Files::Program(), "/", content);
}

const std::string& Settings::ServerAddress() const {
  static const std::string none;
  return server.empty() ? standIn : server == "none" ? none : server;
}

std::string Settings::Beside(const std::string& setting, std::string_view path) const {
  if (!setting.empty()) return setting == "none" ? "" : setting;
  const std::string base = ServerAddress();
  return base.empty() ? "" : Cat(base.substr(0, base.find('/', base.find("//") + 2)), path);
}
