#pragma once
// Downloaded content for tests and scenarios, without the popups that fetch it.
#include <string>

// Leaves "map2", "decorate2" or "res5" to "res8" as a finished download does. Other bundles are built in, and
// nothing happens. Throws when the build has made no such archive.
void InstallBundle(const std::string& name);
