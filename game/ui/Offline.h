#pragma once

// The map's notice that there is no internet. Where there is no map, nothing shows.
void TellOffline();
bool RequireInternet();  // whether there is any; when not, the player is told
