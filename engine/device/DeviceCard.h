#pragma once
// What the services of a phone would put in front of the game: a purchase to confirm, an advert, a login. The
// services here ask the player through these cards, whose words are the terms "Device/…", and note in a log
// what they would have sent.
#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

struct DeviceCard {
  static constexpr int timeIsUp = -1;

  std::string title, text;
  std::vector<std::string> buttons;
  float seconds = 0;                // real time that counts down, after which it goes by itself; 0: it stays
  std::function<void(int)> answer;  // the pressed button's place in the list, or timeIsUp

  // Through `show`, which the app sets. Without it the next of `answers` comes after the frame; when there is
  // none, time runs out or the first button is pressed.
  static void Show(DeviceCard card);
  static inline std::function<void(DeviceCard)> show;
  static inline std::deque<int> answers;
};

// One line of JSON for each thing sent, in sent.log of the data folder. The last megabyte or two are kept.
class SentLog {
 public:
  static void Add(std::string_view service, std::string_view what, Json details = {});
  static std::string Path();
};
