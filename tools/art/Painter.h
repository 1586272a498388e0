#pragma once
// Draws the pictures of an art file, layer by layer.
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "tools/art/ArtFile.h"
#include "tools/art/Braces.h"
#include "tools/art/Image.h"

struct Drawing {
  std::string name;
  float width = 0, height = 0;                     // canvas units
  float left = 0, top = 0, right = 0, bottom = 0;  // nine-part border, canvas units
  Image image;
};

class Painter {
 public:
  explicit Painter(std::string artFolder);  // pieces.xml and the files named by `from` lie there
  ~Painter();

  Drawing Draw(const ArtFile& file, const PictureRecipe& picture);
  const std::set<std::string>& FilesUsed() const { return filesUsed_; }

 private:
  struct Canvas {
    Image image;
    float width, height;  // in the units of what is drawn on it
    float scale;          // pixels for each of them
    Canvas(float width, float height, float scale);
  };
  struct Fonts;

  void Paint(Canvas& canvas, const ArtFile& file, pugi::xml_node parent, const Values& values);
  void PaintLayer(Canvas& canvas, const ArtFile& file, pugi::xml_node node, const Values& values,
                  bool isWholePicture = false);
  void PaintShapes(Canvas& canvas, const ArtFile& file, const std::vector<pugi::xml_node>& shapes,
                   const Values& values);
  Image DrawPicture(const ArtFile& file, const PictureRecipe& picture, float scale);
  const ArtFile& OtherFile(const std::string& name);

  std::string folder_;
  std::unique_ptr<Fonts> fonts_;
  std::map<std::string, ArtFile> files_;
  std::set<std::string> filesUsed_;
};
