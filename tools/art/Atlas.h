#pragma once
// Packs the pictures of a group into pages and writes them beside an index that the game reads.
#include <string>
#include <vector>

#include "tools/art/Painter.h"

// Writes `folder`/GROUP.sprites and GROUP_1.png, GROUP_2.png ... The index has a line "page WIDTH HEIGHT
// FILE" for each page, followed by a line for each of its pictures: "X Y WIDTH HEIGHT" in the page, "WIDTH
// HEIGHT" of the whole picture, "X Y WIDTH HEIGHT" of the part of it that the page holds, "LEFT TOP RIGHT
// BOTTOM" of its border, and its name. All but the first four count in canvas units.
void WriteAtlas(const std::vector<Drawing>& drawings, const std::string& folder, const std::string& group);
