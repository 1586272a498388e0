#pragma once
// Lives between friends travel as requests of the social network; the game's server knows nothing of them.
#include <algorithm>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Values.h"

ENUM(TypeRequest, SEND, ASK)  // a life that was sent, and the wish for one

// One that waits for the player.
struct RequetsInfo {
  std::string id, title;  // the sender on the social network, and their name
  std::string message, btnName;
  std::string requetID;
  int rank = 0;  // its place in the network's answer
};

// On which days, as the device has them, a friend was last asked for a life and sent one.
struct ModelAppRequestData {
  std::string id;
  std::string timeAsk() const { return DayOf(TypeRequest::ASK); }
  std::string timeSend() const { return DayOf(TypeRequest::SEND); }
  std::string DayOf(TypeRequest type) const;
  bool WasAskedToday() const;
  void NoteToday(TypeRequest type) const;
};

struct AppRequests {
  using Table = std::map<std::string, RequetsInfo>;  // by their ids
  using Ids = std::vector<std::string>;

  static Table& Pending(TypeRequest type);  // GameSetting::LstInfoSend or LstInfoAsk
  static Table Read(const Json& answer, TypeRequest type);
  static void Fetch(TypeRequest type, std::function<void()> then);  // `then` only when they have come
  static void Send(TypeRequest type, const Ids& friends, std::function<void(const Ids& reached)> then);
  // Deletes a life that was sent. Only when the network confirms that is it the player's, and `then` comes.
  static void TakeLife(const std::string& request, std::function<void()> then);
};

// The values of a table of friends or requests in the order in which they came.
template <class Record>
std::vector<Record> InOrder(const std::map<std::string, Record>& table) {
  std::vector<Record> list;
  for (const auto& [key, record] : table) list.push_back(record);
  std::ranges::stable_sort(list, {}, &Record::rank);
  return list;
}
