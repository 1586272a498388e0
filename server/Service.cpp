/*
 * Holds the list of services and the readers with which handlers take values from a posted form.
 * The readers throw a Refusal for what they can't accept, so a handler can use the results without
 * checking their form again. User ties a call to an account and is the check that handlers rely on
 * before they touch a player's rows.
 */
#include "server/Service.h"

#include <cstdio>

#include "engine/base/Text.h"

namespace {
constexpr size_t mostJsonBytes = 1 << 20, mostItems = 1000;
}

std::vector<Service>& Service::All() {
  // Created at the first call, because services add themselves while static objects are set up,
  // and the order of that between source files is not fixed.
  static std::vector<Service> all;
  return all;
}

const std::string& ServerCall::Text(std::string_view name, size_t mostBytes) const {
  static const std::string none;
  const auto found = form.find(name);
  if (found == form.end()) return none;
  // Too long is refused, not cut. The reference returned points into the form and lasts as long as
  // the call does.
  if (found->second.size() > mostBytes) throw Refusal{Cat(name, " is too long")};
  return found->second;
}

int ServerCall::Int(std::string_view name) const {
  int value = 0;
  if (!ReadNumber(Text(name), value)) throw Refusal{Cat(name, " is no number")};
  return value;
}

Json ServerCall::Object(std::string_view name) const {
  Json value = Json::Parse(Text(name, mostJsonBytes));
  if (!value.IsObject()) throw Refusal{Cat(name, " is no object")};
  return value;
}

std::vector<Json> ServerCall::List(std::string_view name) const {
  const Json value = Json::Parse(Text(name, mostJsonBytes));
  if (!value.IsList() || value.Size() > mostItems) throw Refusal{Cat(name, " is no short list")};
  return value.Items();
}

int ServerCall::User() const {
  const int user = Int("user_id");
  // The id alone proves nothing: the device has to be recorded with this very account. Otherwise
  // the client is told to log in again.
  if (sql.Row("SELECT 1 FROM devices WHERE id = ? AND account = ?", Text("device_id"), user).IsNull())
    throw Refusal{"unknown user", Json::Object({{"need_relogin", 1}})};
  return user;
}

std::string OneLine(std::string_view text) {
  std::string line;
  for (size_t at = 0; at < text.size();) {
    // Moves `at` on by a whole letter. Going by bytes would damage text, since 0x80 to 0x9f also
    // occur inside ordinary UTF-8 letters.
    const char32_t letter = NextLetter(text, at);
    const bool isControl = letter < ' ' || (letter >= 0x7f && letter < 0xa0);
    AddLetter(line, isControl || letter == 0x2028 || letter == 0x2029 ? U' ' : letter);
  }
  return line;
}

std::string ServerTime(DateTime time) {
  char text[64];
  // Fixed widths with leading zeros make the order of the texts the order of the times, on which
  // queries rely.
  std::snprintf(text, sizeof text, "%04d/%02d/%02d %02d:%02d:%02d", time.Year(), time.Month(), time.Day(),
                time.Hour(), time.Minute(), time.Second());
  return text;
}
