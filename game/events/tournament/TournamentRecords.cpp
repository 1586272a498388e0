#include "game/events/tournament/TournamentRecords.h"

#include "game/core/Dates.h"
#include "game/core/SharedCaches.h"
#include "game/core/TimeUtils.h"
#include "game/net/EventRecords.h"

std::vector<DataItemLeaderBoard> SharedCaches::ItemsLeaderB;

EventTournamentInfo SharedCaches::EventInfo;
EventRewardInfo SharedCaches::rewardInfos;

namespace {
// By the server's clock; 0 for a text that is no time.
double SecondsUntil(std::string_view text) {
  DateTime time;
  return Dates::TryParseExactFormat(text, time) ? time - TimeUtils::GetStableServerTime() : 0;
}
}  // namespace

bool Dates::CheckTimeEventFrom() { return SecondsUntil(SharedCaches::EventInfo.time_from) < 0; }
bool Dates::CheckTimeEvent() { return SecondsUntil(SharedCaches::EventInfo.time_to) > 0; }
bool Dates::CheckTimeClaimEvent() { return SecondsUntil(SharedCaches::EventInfo.time_show_to) > 0; }
