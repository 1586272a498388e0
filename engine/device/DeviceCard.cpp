/*
 * Puts a question to the player through the function the app has set, or answers it by itself when
 * there is none. Beside that it appends what services would have sent to a log file.
 */
#include "engine/device/DeviceCard.h"

#include <cstdio>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

void DeviceCard::Show(DeviceCard card) {
  if (show) return show(std::move(card));
  int button = card.seconds > 0 ? timeIsUp : 0;
  if (!answers.empty()) {
    button = answers.front();
    answers.pop_front();
  }
  Stage::AfterFrame([answer = std::move(card.answer), button] { answer(button); });
}

std::string SentLog::Path() { return Files::Data() + "/sent.log"; }

void SentLog::Add(std::string_view service, std::string_view what, Json details) {
  constexpr long most = 1 << 20;  // bytes
  // Opened at the first call and kept open, so each line is flushed by hand.
  static std::FILE* file = std::fopen(Path().c_str(), "a");
  if (!file) return;
  Json line = Json::Object({{"time", (long long)DateTime::UtcNow().ms}, {"to", service}, {"what", what}});
  if (!details.IsNull()) line.Set("with", std::move(details));
  std::fputs((line.Print() + "\n").c_str(), file);
  std::fflush(file);
  // The full log replaces the older one, so two files at most remain.
  if (std::ftell(file) < most) return;
  std::fclose(file);
  Files::Move(Path(), Path() + ".old");
  file = std::fopen(Path().c_str(), "a");
}
