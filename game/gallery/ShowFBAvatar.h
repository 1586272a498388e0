#pragma once
// Hears of logins to the social network.
#include "engine/objects/Object.h"

class ShowFBAvatar : public Component {
 public:
  FIELDS(ShowFBAvatar, FacebookLoginSuccess)
  void FacebookLoginSuccess();
  void OnEnabled() override;
  void OnDisabled() override;
};
