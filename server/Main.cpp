// The stand-in by itself, for two games on one machine that are to meet.
#include <chrono>
#include <cstdio>
#include <thread>

#include "engine/base/Text.h"
#include "server/GameServer.h"

int main(int count, char** arguments) {
  // 0 lets the system choose a free port; the line printed below tells which.
  int port = 0;
  // A first argument with a dash, such as "--help", shows the usage instead of becoming a file
  // name.
  if (count < 2 || count > 3 || arguments[1][0] == '-' ||
      (count == 3 && !(ReadNumber(arguments[2], port) && port >= 0 && port < 65536))) {
    std::fputs(
        "Usage: zestoria-server FILE [PORT]\n\n"
        "Keeps all accounts in FILE and prints its address. A game finds it there when its settings.json\n"
        "says {\"server\": \"ADDRESS\"}.\n",
        stderr);
    return 2;
  }
  try {
    GameServer server({.file = arguments[1], .port = port});
    std::printf("%s/apix/\n", server.Origin().c_str());
    // Output to a pipe is held back in a buffer, and a program waiting for the address would not
    // get it.
    std::fflush(stdout);
    // Runs until something throws or the process is ended from outside.
    for (;; server.Tick()) std::this_thread::sleep_for(std::chrono::seconds(1));
  } catch (const std::exception& problem) {
    std::fprintf(stderr, "zestoria-server: %s\n", problem.what());
    return 1;
  }
}
