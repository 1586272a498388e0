/*
 * Writes events, user properties and notifications as lines of the sent log, each under the name
 * of its service. Remote values come from the settings instead, and count only once a fetch has
 * found a connection. The answers of a fetch and of a registration come after the frame, so a
 * caller can finish its own setup first.
 */
#include "engine/device/Reports.h"

#include "engine/device/Device.h"
#include "engine/device/DeviceCard.h"
#include "engine/device/Settings.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"

namespace {
bool fetched = false;
}

void Analytics::Event(std::string_view name, Json parameters) {
  SentLog::Add("analytics", name, std::move(parameters));
}
void Analytics::SetUser(std::string_view property, std::string_view value) {
  SentLog::Add("analytics", "user", Json::Object({{std::string(property), value}}));
}

void Analytics::FetchRemote(std::function<void(bool)> done) {
  Stage::AfterFrame([done = std::move(done)] {
    // Once a fetch has succeeded this stays true, so a later one without a connection reports
    // failure but does not take the values away.
    fetched |= Network::IsReachable();
    if (done) done(Network::IsReachable());
  });
}
// Before the first good fetch the defaults answer, even where the settings have the key.
std::string Analytics::Remote(std::string_view key) {
  const auto& values = Settings::Get().remote;
  auto found = values.find(std::string(key));
  if (fetched && found != values.end()) return found->second;
  found = remoteDefaults.find(std::string(key));
  return found != remoteDefaults.end() ? found->second : std::string();
}

void Attribution::Event(std::string_view name, Json values) {
  SentLog::Add("attribution", name, std::move(values));
}
void Attribution::AdRevenue(std::string_view network, double revenue, std::string_view currency) {
  Event("ad_revenue", Json::Object({{"network", network}, {"revenue", revenue}, {"currency", currency}}));
}

void Notifications::Start(std::string_view key, std::function<void(std::string)> registered) {
  SentLog::Add("notifications", "start", key);
  Stage::AfterFrame([registered = std::move(registered)] {
    // Without a connection the callback is not called at all, so the caller must not wait for it.
    if (registered && Network::IsReachable()) registered(Device::Id());
  });
}
void Notifications::SetTag(std::string_view tag, std::string_view value) {
  SentLog::Add("notifications", "tag", Json::Object({{std::string(tag), value}}));
}
void Notifications::Schedule(int id, std::string_view title, std::string_view text, double seconds) {
  SentLog::Add("notifications", "schedule",
               Json::Object({{"id", id}, {"title", title}, {"text", text}, {"seconds", seconds}}));
}
void Notifications::Cancel(int id) { SentLog::Add("notifications", "cancel", id); }
