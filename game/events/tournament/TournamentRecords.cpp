/*
 * Defines the shared storage for the current tournament, its leaderboard rows and its rewards.
 */
#include "game/events/tournament/TournamentRecords.h"

#include "game/core/SharedCaches.h"
#include "game/net/EventRecords.h"

std::vector<DataItemLeaderBoard> SharedCaches::ItemsLeaderB;

EventTournamentInfo SharedCaches::EventInfo;
EventRewardInfo SharedCaches::rewardInfos;
