#pragma once
// Mails to players. One stays until its gift is claimed or its time is over.
#include "server/Service.h"

struct Mail {
  enum Reward { Life = 13, Coins = 14, Gems = 15 };                              // some of the game's kinds
  static Json Gift(std::initializer_list<std::pair<int, int>> kindsAndAmounts);  // coins are those of world 1

  std::string sender = "Zestoria", title, content;
  int type = 1;  // 0 a notice, 1 a gift, 2 important, 3 and 4 set the player's progress
  Json gift;     // a list of rewards; for 3 and 4 {"reward": […], "map": […]}
  int days = 30;

  static void Send(ServerState& state, int account, const Mail& mail);
};
