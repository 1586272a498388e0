#pragma once
// What happens to a clip once its notes are mixed: the room around it, an even loudness, the file.
#include <string>

#include "tools/sounds/Script.h"

void AddRoom(Samples& sound, float amount, bool loops);
// Sets how loud the loudest half second is heard, in decibels below full scale. Peaks are rounded off.
void Level(Samples& sound, float decibels);
// Writes a piece as Ogg Vorbis. False when the file can't be written.
bool Write(const Samples& sound, const Piece& piece, const std::string& file);
