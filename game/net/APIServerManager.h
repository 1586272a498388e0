#pragma once
// Sends requests to the game server.
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "game/core/Singleton.h"

struct APIResultBase {
  std::string status;  // "0" when all went well
};

struct APIBase {
  std::string protocol;
  std::map<std::string, std::string> fields;
  void AddField(const std::string& name, const std::string& value) { fields[name] = value; }
};
struct APIChangeProfile : APIBase {
  APIChangeProfile() : APIBase{"user_change_profile", {}} {}
};

class APIServerManager : public SingletonPersistent<APIServerManager> {
 public:
  void DoLogin() { NotBuilt(); }
  void SendPostAPI(const APIBase& request, std::function<void(const APIResultBase&)> onSuccess,
                   std::function<void(long code, std::string_view message)> onFailed) {
    NotBuilt();
  }
};
