#pragma once
// What happens to a clip once its notes are mixed: the room around it, an even loudness, the file.
#include <string>

#include "tools/sounds/Synth.h"

void AddRoom(Samples& sound, float amount, bool loops);
// Sets how loud the loudest half second is heard, in decibels below full scale. Peaks are rounded off.
void Level(Samples& sound, float decibels);
// Writes Ogg Vorbis; mono when `stereo` is false. False when the file can't be written.
bool Write(const Samples& sound, bool stereo, const std::string& file);
