#pragma once
// What the server sends over the team's socket: an object as the first argument of an event.
#include <map>
#include <optional>

#include "game/social/TeamRecords.h"

struct GameSocketResultBase {
  std::string status, data, msg;  // each as its JSON: a text has its quotes
  std::map<std::string, std::string> msg_params_dict;

  virtual ~GameSocketResultBase() = default;
  virtual void Parse(const std::vector<Json>& args);
  bool IsSuccess() const { return status == "0"; }  // the number; the text "0" is not
  bool HasData() const { return !data.empty() && data != "{}" && data != "null"; }
};

struct SocketNewMsgResult : GameSocketResultBase {
  std::optional<MessageData> msgData;
  void Parse(const std::vector<Json>& args) override;
};

struct SocketCurrentMsgResult : GameSocketResultBase {
  std::optional<std::vector<MessageData>> messageDatas;
  void Parse(const std::vector<Json>& args) override;
};
