#pragma once

// The notice that there is no internet, on a map or in a level. Other scenes have none.
void TellOffline();
bool RequireInternet();  // whether there is any; when not, the player is told
