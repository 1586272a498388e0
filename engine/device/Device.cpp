/*
 * Answers what the game asks about this machine, from the environment, system files and the C
 * library, and hands addresses to the desktop's own programs. The id is settled at its first use
 * and kept for the run, while the other answers are worked out at each call. Language and country
 * are both cut from the same locale string.
 */
#include "engine/device/Device.h"

#include <SDL.h>
#include <langinfo.h>
#include <locale.h>
#include <unistd.h>

#include <cstdlib>
#include <random>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/DeviceCard.h"
#include "engine/draw/Words.h"
#include "engine/storage/Files.h"

namespace {
constexpr std::pair<std::string_view, const char*> languages[] = {
    {"en", "English"},    {"zh", "Chinese"}, {"fr", "French"},   {"de", "German"},
    {"id", "Indonesian"}, {"it", "Italian"}, {"ja", "Japanese"}, {"ko", "Korean"},
    {"ru", "Russian"},    {"es", "Spanish"}, {"th", "Thai"},     {"vi", "Vietnamese"}};

// Language and country, such as de_AT.UTF-8.
std::string Locale() {
  // LC_ALL overrides LC_MESSAGES, which overrides LANG, as POSIX has it. A variable that is set
  // but empty counts as unset.
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
    if (const char* value = std::getenv(name); value && *value) return value;
  return {};
}
}  // namespace

// The file is looked at once in a run. One that is blank or cannot be read counts as missing, so a
// new id is made and written over it.
const std::string& Device::Id() {
  static const std::string id = [] {
    std::string file = Files::Config() + "/device-id";
    if (Files::Exists(file))
      if (auto stored = Files::Read(file); stored && !Trim(*stored).empty())
        return std::string(Trim(*stored));
    std::random_device random;
    std::string made;
    for (int i = 0; i < 32; ++i) made += "0123456789abcdef"[random() % 16];
    Files::Write(file, made);
    return made;
  }();
  return id;
}

std::string Device::Name() {
  char name[256] = "";
  // One byte less than the buffer, so that its last zero stays and ends a name that was cut off.
  gethostname(name, sizeof name - 1);
  return name;
}

std::string Device::System() {
  if (Files::Exists("/etc/os-release"))
    for (const std::string& line : Split(Files::Read("/etc/os-release").value_or(""), '\n'))
      if (line.starts_with("PRETTY_NAME=")) {
        std::string name = line.substr(line.find('=') + 1);
        ReplaceAll(name, "\"", "");
        return name;
      }
  return "Linux";
}

std::string Device::Language() {
  std::string locale = Locale();
  // Cut at the first of the three marks: "de_AT.UTF-8" and "de.UTF-8" both give "de". "C" matches
  // no code.
  for (const auto& [code, name] : languages)
    if (locale.substr(0, locale.find_first_of("_.@")) == code) return name;
  return "Unknown";
}

std::string Device::Country() {
  std::string locale = Locale();
  // "de_AT.UTF-8" gives "AT". In "C.UTF-8" the third character is no underscore, so the country
  // stays empty.
  return locale.size() >= 5 && locale[2] == '_' ? locale.substr(3, 2) : std::string();
}

std::string Device::DecimalMark() {
  // A locale object of its own leaves that of the whole process alone, on which printing and
  // reading numbers depend. The mark is copied before the object is freed.
  const locale_t numbers = newlocale(LC_NUMERIC_MASK, "", nullptr);
  if (!numbers) return ".";
  std::string mark = nl_langinfo_l(RADIXCHAR, numbers);
  freelocale(numbers);
  return mark;
}

// Divides between the factors to keep the product small: 4194304 pages of 4096 bytes give 4096 *
// 4096 / 1024 = 16384.
int Device::MemoryMb() { return int(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024); }

bool Device::OpenUrl(const std::string& address) {
  // An address without a colon is taken whole as its scheme, and so refused.
  std::string scheme = Lower(address.substr(0, address.find(':')));
  if (scheme != "http" && scheme != "https" && scheme != "mailto") {
    LogError(Cat("will not open ", address));
    return false;
  }
  SentLog::Add("browser", address);
  const char* screen = SDL_GetCurrentVideoDriver();
  if (!screen || screen == std::string_view("dummy") || screen == std::string_view("offscreen")) return true;
  // SDL reports success also where that program is missing.
  if (std::system("command -v xdg-open >/dev/null") == 0 && SDL_OpenURL(address.c_str()) == 0) return true;
  DeviceCard::Show({.title = Words::Get("Device/NoBrowser"),
                    .text = Words::Get("Device/NoBrowserWords", {{"", address.substr(0, address.find('?'))}}),
                    .buttons = {Words::Get("Device/PlayOn")},
                    .answer = [](int) {}});
  return false;
}
