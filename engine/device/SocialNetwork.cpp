#include "engine/device/SocialNetwork.h"

#include "engine/base/Text.h"
#include "engine/device/DeviceCard.h"
#include "engine/device/Settings.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Preferences.h"

namespace {
constexpr const char* loginKey = "SocialNetwork";  // preference
constexpr std::pair<const char*, const char*> friends[] = {
    {"1001", "Ada"}, {"1002", "Bruno"}, {"1003", "Chiara"}, {"1004", "Deniz"}, {"1005", "Emeka"}};

std::vector<Json> requests;  // that wait for the player
int lastRequest = 0;

Json Person(std::string_view id, std::string_view name) { return Json::Object({{"id", id}, {"name", name}}); }

Json People() {
  Json people = Json::List();
  for (const auto& [id, name] : friends) people.Add(Person(id, name));
  return people;
}

Json Player() { return Person(Settings::Get().socialId, Settings::Get().socialName); }

void Reply(SocialNetwork::Answer answer, Json result) {
  Stage::AfterFrame([answer = std::move(answer), result = std::move(result)] {
    if (!answer) return;
    if (!Network::IsReachable()) return answer("no connection", {});
    if (!SocialNetwork::IsLoggedIn()) return answer("not logged in", {});
    answer(result.IsNull() ? "no such path" : "", result);
  });
}
}  // namespace

bool SocialNetwork::IsLoggedIn() { return Preferences::Int(loginKey) == 1; }
std::string SocialNetwork::Token() {
  return IsLoggedIn() ? "local-" + Settings::Get().socialId : std::string();
}

void SocialNetwork::LogIn(std::vector<std::string> permissions, Answer answer) {
  DeviceCard::Show({.title = "Friends",
                    .text = Cat("Log in as ", Settings::Get().socialName, "?"),
                    .buttons = {"Log in", "Cancel"},
                    .answer = [answer = std::move(answer)](int button) {
                      bool good = button == 0 && Network::IsReachable();
                      if (good) Preferences::SetInt(loginKey, 1);
                      SentLog::Add("social", good ? "login" : "no login");
                      if (answer) answer(good ? "" : "cancelled", good ? Player() : Json());
                    }});
}
void SocialNetwork::LogOut() { Preferences::Delete(loginKey); }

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
    bool first = after == path.npos || after + 6 == path.size() || path[after + 6] == '&';
    result = Json::Object({{"data", first ? People() : Json::List()}});
    result.Set("paging", Json::Object({{"cursors", Json::Object({{"after", "end"}})}}));
  } else if (name == "me/apprequests") {
    result = Json::Object({{"data", Json::List(requests)}});
  }
  Reply(std::move(answer), std::move(result));
}

void SocialNetwork::Delete(std::string_view path, Answer answer) {
  if (path.starts_with('/')) path.remove_prefix(1);
  size_t gone = std::erase_if(requests, [&](const Json& request) { return request["id"].Text() == path; });
  Reply(std::move(answer), gone ? Json::Object({{"success", true}}) : Json());
}

void SocialNetwork::Ask(std::string_view title, std::string_view message, std::vector<std::string> to,
                        std::string_view data, Answer answer) {
  auto send = [to = std::move(to), data = std::string(data), answer = std::move(answer)](int button) {
    if (button != 0 || !Network::IsReachable() || !IsLoggedIn()) {
      if (answer) answer("cancelled", {});
      return;
    }
    std::string reached;
    for (const auto& [id, name] : friends) {
      if (std::find(to.begin(), to.end(), id) == to.end()) continue;
      reached += Cat(reached.empty() ? "" : ",", id);
      requests.push_back(
          Json::Object({{"id", Cat("r", ++lastRequest)}, {"from", Person(id, name)}, {"data", data}}));
    }
    SentLog::Add("social", "request", Json::Object({{"to", reached}, {"data", data}}));
    if (answer) answer("", Json::Object({{"to", reached}}));
  };
  DeviceCard::Show({.title = std::string(title),
                    .text = std::string(message),
                    .buttons = {"Send", "Cancel"},
                    .answer = std::move(send)});
}

void SocialNetwork::Event(std::string_view name, Json parameters) {
  SentLog::Add("social", name, std::move(parameters));
}
void SocialNetwork::Purchase(double price, std::string_view currency) {
  Event("purchase", Json::Object({{"price", price}, {"currency", currency}}));
}
