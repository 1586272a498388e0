#pragma once
// The list of the player's friends.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class SocialFriends : public Component {
 public:
  static inline Ref<SocialFriends> Instance;

  void RefreshData() { NotBuilt(); }
};
