#pragma once
// The network where the player's friends are. Here it has a few invented ones, who answer a request whose
// data is {"type": "ask_THING"} with one of the type "send_THING". Some of them then ask for the same.
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

class SocialNetwork {
 public:
  // An error, empty when all went well, and the result. Comes after the frame, or once the player has chosen.
  using Answer = std::function<void(std::string_view error, const Json& result)>;

  static bool IsLoggedIn();
  static std::string Token();  // proves the login to the game server
  static void LogIn(std::vector<std::string> permissions, Answer answer);
  static void LogOut();

  // Paths: me, me/friends, me/invitable_friends, me/apprequests. Deleting /ID takes back that request.
  static void Get(std::string_view path, Answer answer);
  static void Delete(std::string_view path, Answer answer);

  // Asks the player, then sends. The result has "to", the ids of who got it, separated by commas.
  static void Ask(std::string_view title, std::string_view message, std::vector<std::string> friends,
                  std::string_view data, Answer answer);
  static void Event(std::string_view name, Json parameters = {});
  static void Purchase(double price, std::string_view currency);
};
