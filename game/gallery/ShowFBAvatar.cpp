/*
 * Listens for the login notice while the component is enabled, and logs it.
 */
#include "game/gallery/ShowFBAvatar.h"

#include "engine/base/Log.h"
#include "game/social/NotificationCenter.h"

COMPONENT(ShowFBAvatar, Component);

void ShowFBAvatar::OnEnabled() { NotificationCenter::Instance()->AddObserver(*this, "FacebookLoginSuccess"); }

void ShowFBAvatar::OnDisabled() {
  // Instance() is tested because without a centre there is nothing to sign off from.
  if (NotificationCenter* center = NotificationCenter::Instance())
    center->RemoveObserver(*this, "FacebookLoginSuccess");
}

void ShowFBAvatar::FacebookLoginSuccess() { Log("ShowFBAvatar Go FacebookLoginSuccess "); }
