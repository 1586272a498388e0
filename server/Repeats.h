#pragma once
// Who got no answer asks again, with the same "request_id". What was done then is not done twice; the answer
// is the first one.
#include "server/Service.h"

struct Repeats {
  static Json Answer(ServerCall& call, Json (*handler)(ServerCall&));
};
