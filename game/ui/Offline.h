#pragma once

// The notice that there is no internet, on a map or in a level. Other scenes have none. See
// game/map/hub/UIMapPopups.cpp.
void TellOffline();
bool RequireInternet();  // whether there is any; when not, the player is told
