// Draws the pictures of one art file and packs them for the game:  art ART_FOLDER GROUP OUT_FOLDER
// or shows them all on one sheet with their names:                 art ART_FOLDER GROUP --sheet FILE.png
#include <SDL_image.h>
#include <SDL_ttf.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/base/Text.h"
#include "tools/art/Atlas.h"

namespace {

constexpr int kSheetWidth = 1600, kSheetGap = 14, kNameHeight = 16;

// Places all cells first, because the height of the sheet is known only after the last row. The
// second pass draws each picture with its name in the strip below it.
void DrawSheet(const std::vector<Drawing>& drawings, const std::string& file) {
  TTF_Font* font = TTF_OpenFont(FONT_TEXT, 12);
  struct Cell {
    const Drawing* drawing;
    Image name;
    int x, y;
    float width, height;
  };
  std::vector<Cell> cells;
  int x = kSheetGap, y = kSheetGap, row = 0;
  for (const Drawing& drawing : drawings) {
    // Too wide a picture is shrunk to the 1572 pixels between the gaps; smaller ones keep their
    // size in canvas units.
    float shrink = std::min(1.f, (kSheetWidth - 2 * kSheetGap) / drawing.width);
    Cell cell{&drawing,
              Image(TTF_RenderUTF8_Blended(font, drawing.name.c_str(), {40, 20, 60, 255})),
              0,
              0,
              drawing.width * shrink,
              drawing.height * shrink};
    int width = std::max(int(cell.width), cell.name.width);
    // Starts a new row below the tallest cell of the last one. A cell of the full 1572 pixels ends
    // exactly at 1600 and still fits.
    if (x + width + kSheetGap > kSheetWidth) x = kSheetGap, y += row + kSheetGap, row = 0;
    cell.x = x, cell.y = y;
    x += width + kSheetGap;
    row = std::max(row, int(cell.height) + kNameHeight);
    cells.push_back(std::move(cell));
  }
  TTF_CloseFont(font);
  Image sheet(kSheetWidth, y + row + kSheetGap);
  for (int v = 0; v < sheet.height; ++v)
    for (int u = 0; u < sheet.width; ++u) {
      // A chequered ground of 16-pixel squares shows which parts of a picture are clear.
      uint8_t light = (u / 16 + v / 16) % 2 ? 190 : 205;
      const uint8_t colour[] = {light, uint8_t(light + 8), light, 255};
      std::copy_n(colour, 4, sheet.At(u, v));
    }
  for (const Cell& cell : cells) {
    // Draw wants the centre, while cells are kept by their upper left corner.
    sheet.Draw(cell.drawing->image,
               {cell.x + cell.width / 2, cell.y + cell.height / 2, cell.width, cell.height});
    sheet.Draw(cell.name, {cell.x + cell.name.width / 2.f, cell.y + cell.height + kNameHeight / 2.f,
                           float(cell.name.width), float(cell.name.height)});
  }
  sheet.Save(file);
}

}  // namespace

int main(int count, char** words) {
  if (count < 4) return std::puts("art ART_FOLDER GROUP OUT_FOLDER | --sheet FILE.png"), 2;
  const std::string folder = words[1], group = words[2], out = words[3];
  // Must come before the painter, whose constructor opens a font.
  TTF_Init();
  try {
    ArtFile file(Cat(folder, "/", group, ".xml"));
    Painter painter(folder);
    std::vector<Drawing> drawings;
    int errors = 0;
    for (const PictureRecipe& picture : file.pictures) {
      // Caught for each picture, so one run reports the errors of the whole group.
      try {
        drawings.push_back(painter.Draw(file, picture));
      } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: error\n", error.what());
        ++errors;
      }
    }
    // The sheet is made even after errors, from the pictures that worked; the exit code still
    // tells of them.
    if (out == "--sheet") {
      DrawSheet(drawings, count > 4 ? words[4] : "sheet.png");
      return errors != 0;
    }
    // The packed files are left untouched unless every picture could be drawn.
    if (errors) return 1;
    // A group may lie in a folder, such as "a/b". The folder is then made below the output folder,
    // and "b" names the files.
    auto index = std::filesystem::path(out) / group;
    std::filesystem::create_directories(index.parent_path());
    WriteAtlas(drawings, index.parent_path().string(), index.filename().string());
    // Tells the build which other files this group was drawn from.
    std::ofstream needs(Cat(index.string(), ".d"));
    // The list is a rule in the manner of make, where a space within a path needs a backslash.
    const auto escaped = [](std::string path) { return ReplaceAll(path, " ", "\\ "), path; };
    needs << escaped(index.string()) << ".sprites:";
    for (const std::string& used : painter.FilesUsed()) needs << " " << escaped(used);
    needs << "\n";
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s: error\n", error.what());
    return 1;
  }
}
