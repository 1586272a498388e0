/*
 * Defines the one shared list of leaderboard rows, empty at start.
 */
#include "game/events/TournamentRecords.h"

#include "game/core/SharedCaches.h"

std::vector<DataItemLeaderBoard> SharedCaches::ItemsLeaderB;
