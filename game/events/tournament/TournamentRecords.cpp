#include "game/events/tournament/TournamentRecords.h"

#include "game/core/Dates.h"
#include "game/core/SharedCaches.h"
#include "game/core/TimeUtils.h"
#include "game/net/EventRecords.h"

std::vector<DataItemLeaderBoard> SharedCaches::ItemsLeaderB;

EventTournamentInfo SharedCaches::EventInfo;
EventRewardInfo SharedCaches::rewardInfos;

bool Dates::CheckTimeEventFrom() {
  DateTime time;
  return TryParseExactFormat(SharedCaches::EventInfo.time_from, time) &&
         time < TimeUtils::GetStableServerTime();
}

bool Dates::CheckTimeEvent() {
  DateTime time;
  return TryParseExactFormat(SharedCaches::EventInfo.time_to, time) &&
         time > TimeUtils::GetStableServerTime();
}

bool Dates::CheckTimeClaimEvent() {
  DateTime time;
  return TryParseExactFormat(SharedCaches::EventInfo.time_show_to, time) &&
         time > TimeUtils::GetStableServerTime();
}
