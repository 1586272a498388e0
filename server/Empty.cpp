// Families of requests that have no content yet: they answer that nothing is there.
#include "engine/base/Log.h"
#include "server/Service.h"

namespace {
Json NoList(ServerCall&) { return NotBuilt(), Json::List(); }
Json NoRecord(ServerCall&) { return NotBuilt(), Json::Object(); }

const bool events = Service::Add({.protocols = {{"event_ft_get_current", NoList},
                                                {"event_ft_claiming_reward", NoRecord},
                                                {"event_fsc_get_event_info_this_week", NoRecord}}});
}  // namespace
