/*
 * Plays a social network on this device: a fixed list of friends, a login kept as a preference,
 * and a file of requests that wait for the player. Reading and deleting go through Reply, which
 * checks connection and login after the frame and then hands over the result. Logging in and
 * asking friends go through a card, and act when its button is pressed. Friends answer at once, by
 * adding their requests to the file.
 */
#include "engine/device/SocialNetwork.h"

#include "engine/base/Text.h"
#include "engine/device/DeviceCard.h"
#include "engine/device/Settings.h"
#include "engine/draw/Words.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

namespace {
constexpr const char* loginKey = "SocialNetwork";  // preference
constexpr std::pair<const char*, const char*> friends[] = {
    {"1001", "Ada"}, {"1002", "Bruno"}, {"1003", "Chiara"}, {"1004", "Deniz"}, {"1005", "Emeka"}};
constexpr size_t mostRequests = 20;  // as many as are read at once

Json Person(std::string_view id, std::string_view name) { return Json::Object({{"id", id}, {"name", name}}); }

Json People() {
  Json people = Json::List();
  for (const auto& [id, name] : friends) people.Add(Person(id, name));
  return people;
}

Json Player() { return Person(Settings::Get().socialId, Settings::Get().socialName); }

// The requests that wait for the player. They are the network's, so no part of the save.
struct Requests {
  // The order of these three members matters, as each is made from the one before. A missing file
  // leaves an empty list.
  const std::string path = Files::Data() + "/social-requests.json";
  Json kept = Files::Exists(path) ? Json::Parse(Files::Read(path).value_or("")) : Json();
  std::vector<Json> list = kept["data"].Items();

  void Add(const Json& from, const std::string& type) {
    // The content is kept as printed JSON text, which also serves to compare requests: same type
    // and same friend give the same text.
    const std::string data = Json::Object({{"type", type}, {"userId", from["id"]}}).Print();
    // A friend who asks again for the same thing replaces the earlier request, while gifts of type
    // "send_" pile up.
    if (type.starts_with("ask_"))
      std::erase_if(list, [&](const Json& each) { return each["data"].Text() == data; });
    // At twenty the oldest makes room for the new one.
    if (list.size() >= mostRequests) list.erase(list.begin());
    // The counter is stored beside the list, so an id such as "r7" is not given out again after
    // its request was deleted.
    const int id = kept.Set("last", kept["last"].Int() + 1).Int();
    list.push_back(Json::Object({{"id", Cat("r", id)}, {"from", from}, {"data", data}}));
  }
  // Additions and removals stay in memory until this writes them. False when the file could not be
  // written.
  bool Keep() {
    kept.Set("data", Json::List(list));
    return Files::Write(path, kept.Print());
  }
};

// `work` is done only when the request gets through.
void Reply(SocialNetwork::Answer answer, std::function<Json()> work) {
  Stage::AfterFrame([answer = std::move(answer), work = std::move(work)] {
    // Checked when the answer is due, not when the call was made. A missing connection is reported
    // before a missing login.
    const char* error = !Network::IsReachable()        ? "no connection"
                        : !SocialNetwork::IsLoggedIn() ? "not logged in"
                                                       : nullptr;
    const Json result = error ? Json() : work();
    // A null result from the work stands for a path that leads nowhere.
    if (answer) answer(error ? error : result.IsNull() ? "no such path" : "", result);
  });
}
}  // namespace

bool SocialNetwork::IsLoggedIn() { return Preferences::Int(loginKey) == 1; }
std::string SocialNetwork::Token() {
  return IsLoggedIn() ? "local-" + Settings::Get().socialId : std::string();
}

void SocialNetwork::LogIn(std::vector<std::string> permissions, Answer answer) {
  DeviceCard::Show({.title = Words::Get("Device/Friends"),
                    .text = Words::Get("Device/Account", {{"", Settings::Get().socialName}}),
                    .buttons = {Words::Get("Device/LogIn"), Words::Get("Device/Cancel")},
                    .answer = [answer = std::move(answer)](int button) {
                      // The cancel button, time running out (-1) and a missing connection all end
                      // as "cancelled".
                      bool good = button == 0 && Network::IsReachable();
                      if (good) Preferences::SetInt(loginKey, 1);
                      SentLog::Add("social", good ? "login" : "no login");
                      if (answer) answer(good ? "" : "cancelled", good ? Player() : Json());
                    }});
}
void SocialNetwork::LogOut() { Preferences::Delete(loginKey); }

// The result is put together at once and handed out after the frame. For an unknown path it stays
// null, which Reply turns into an error.
void SocialNetwork::Get(std::string_view path, Answer answer) {
  if (path.starts_with('/')) path.remove_prefix(1);
  std::string_view name = path.substr(0, path.find('?'));
  Json result;
  if (name == "me") {
    result = Player();
    result.Set("friends", Json::Object({{"data", People()}}));
  } else if (name == "me/friends" || name == "me/invitable_friends") {
    // All fit on the first page: whoever asks for what comes after it gets none.
    size_t after = path.find("after=");
    // The value starts six characters after "after=". When it is empty, as in
    // "me/friends?after=&limit=5", the first page is still meant.
    bool first = after == path.npos || after + 6 == path.size() || path[after + 6] == '&';
    result = Json::Object({{"data", first ? People() : Json::List()}});
    result.Set("paging", Json::Object({{"cursors", Json::Object({{"after", "end"}})}}));
  } else if (name == "me/apprequests") {
    result = Json::Object({{"data", Json::List(Requests().list)}});
  }
  Reply(std::move(answer), [result] { return result; });
}

void SocialNetwork::Delete(std::string_view path, Answer answer) {
  if (path.starts_with('/')) path.remove_prefix(1);
  // The file is read only inside the work, so without connection or login it stays untouched.
  Reply(std::move(answer), [id = std::string(path)] {
    Requests requests;
    const bool isGone =
        std::erase_if(requests.list, [&](const Json& each) { return each["id"].Text() == id; });
    // Writes only when something was removed. An unknown id and a failed write both give null, and
    // so an error.
    return isGone && requests.Keep() ? Json::Object({{"success", true}}) : Json();
  });
}

void SocialNetwork::Ask(std::string_view title, std::string_view message, std::vector<std::string> to,
                        std::string_view data, Answer answer) {
  auto send = [to = std::move(to), data = std::string(data), answer = std::move(answer)](int button) {
    // Connection and login are looked at on the press, since either may have changed while the
    // card was up.
    if (button != 0 || !Network::IsReachable() || !IsLoggedIn()) {
      if (answer) answer("cancelled", {});
      return;
    }
    std::string reached;
    Requests requests;
    const std::string type = Json::Parse(data)["type"].Text();
    // Goes through the known friends, so other ids in the list are dropped and the result follows
    // the order here, not the caller's.
    for (const auto& [id, name] : friends) {
      if (std::find(to.begin(), to.end(), id) == to.end()) continue;
      reached += Cat(reached.empty() ? "" : ",", id);
      if (!type.starts_with("ask_")) continue;
      // "ask_life" becomes "send_life": the first four characters are cut off.
      requests.Add(Person(id, name), "send_" + type.substr(4));
      // Friends with an even id, 1002 and 1004, also ask for the same in return.
      if (IntOf(id) % 2 == 0) requests.Add(Person(id, name), type);
    }
    // One write for all friends together.
    requests.Keep();
    SentLog::Add("social", "request", Json::Object({{"to", reached}, {"data", data}}));
    if (answer) answer("", Json::Object({{"to", reached}}));
  };
  DeviceCard::Show({.title = std::string(title),
                    .text = std::string(message),
                    .buttons = {Words::Get("Device/Send"), Words::Get("Device/Cancel")},
                    .answer = std::move(send)});
}

void SocialNetwork::Event(std::string_view name, Json parameters) {
  SentLog::Add("social", name, std::move(parameters));
}
void SocialNetwork::Purchase(double price, std::string_view currency) {
  Event("purchase", Json::Object({{"price", price}, {"currency", currency}}));
}
