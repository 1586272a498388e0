/*
 * Writes the player's number into the Text beside it each time the label is enabled.
 */
#include "game/ui/labels/SmallLabels.h"

#include "engine/base/Text.h"
#include "game/data/DataLoginUtils.h"

COMPONENT(UserIDLabel, Component);

void UserIDLabel::OnEnabled() { object().Need<Text>().SetText(Cat("ID ", int(DataLoginUtils::SyncUserId))); }
