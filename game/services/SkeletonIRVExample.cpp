#include "game/services/SkeletonIRVExample.h"

COMPONENT(SkeletonIRVExample, Component);
