#pragma once
// Labels and panels that fill themselves in.
#include "engine/objects/Object.h"

// The player's number on the server.
class UserIDLabel : public Component {
 public:
  void OnEnabled() override;
};
