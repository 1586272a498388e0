#pragma once
// Packs the pictures of a group, each by itself, so that the game unpacks only those that it shows.
#include <string>
#include <vector>

#include "tools/art/Painter.h"

// Writes `folder`/GROUP.pixels, a Zstandard frame for each picture (rows from above of blue, green, red,
// alpha, the colours multiplied by it), and the index GROUP.sprites. That has a line for each picture: "START
// LENGTH" of its frame in bytes, "WIDTH HEIGHT" of its pixels, then in canvas units "WIDTH HEIGHT" of the
// whole picture, "X Y WIDTH HEIGHT" of the part of it that has pixels, "LEFT TOP RIGHT BOTTOM" of its border,
// and its name.
void WriteAtlas(const std::vector<Drawing>& drawings, const std::string& folder, const std::string& group);
