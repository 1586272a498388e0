/*
 * Runs the game with a server started inside it, clearing its pointer afterwards.
 */
#include "game/app/Zestoria.h"
#include "server/GameServer.h"

int main(int count, char** arguments) {
  Program program = Zestoria();
  program.prepare = GameServer::StartInsideTheGame;
  const int result = App::Run(count, arguments, program);
  GameServer::inside = nullptr;
  return result;
}
