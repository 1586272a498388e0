#pragma once
// What this device tells about itself, and other programs on it.
#include <string>
#include <string_view>

class Device {
 public:
  static inline std::string version = "3.1.3";  // of the game

  static const std::string& Id();  // made at the first start, kept in the config folder
  static std::string Name();
  static std::string System();  // such as "Debian GNU/Linux 12 (bookworm)"
  // Its English name, such as "German"; "Unknown" when the game has no texts in it.
  static std::string Language();
  static std::string Country();      // two letters, empty when unknown
  static std::string DecimalMark();  // "." or ","
  static int MemoryMb();

  // In the browser or mail program: http, https and mailto only. Only noted in the log where there is no
  // screen.
  static bool OpenUrl(const std::string& address);
};
