#pragma once
// Looks into the server's copy of this device's save, and changes it as another device would.
#include "server/GameServer.h"

std::string SaveDifference(GameServer& server);  // the first one; empty when the two are equal
void PushElsewhere(GameServer& server, const std::string& storageKey, const std::string& key, int value);
