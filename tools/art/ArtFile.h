#pragma once
// One file of assets/art, read but not drawn yet. The format is told in assets/art/README.md.
#include <map>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <vector>

struct PictureRecipe {
  std::string name;
  int variant = 1;      // which of the names that the element stands for
  pugi::xml_node node;  // a layer with a name, or a Picture with layers inside
};

class ArtFile {
 public:
  explicit ArtFile(std::string path);
  // An error that says where in the file it is.
  std::runtime_error At(pugi::xml_node node, std::string_view what) const;
  const PictureRecipe* FindPicture(std::string_view name) const;

  std::string path;
  std::map<std::string, pugi::xml_node, std::less<>> pieces;
  std::vector<PictureRecipe> pictures;

 private:
  std::string text_;
  pugi::xml_document document_;
};
