/*
 * Reads one art file and sorts the children of its root into pieces, found by name, and pictures,
 * kept in the order of the file. The nodes handed out point into the document, so they are good
 * only as long as the ArtFile lives. Its text is kept as well, because errors count the line
 * breaks in it to name a line.
 */
#include "tools/art/ArtFile.h"

#include <algorithm>
#include <fstream>
#include <set>
#include <sstream>

#include "engine/base/Text.h"
#include "tools/art/Braces.h"

ArtFile::ArtFile(std::string file) : path(std::move(file)) {
  std::ifstream stream(path, std::ios::binary);
  if (!stream) throw std::runtime_error(Cat("cannot read ", path));
  std::stringstream all;
  all << stream.rdbuf();
  text_ = all.str();
  auto result = document_.load_buffer(text_.data(), text_.size());
  if (!result) {
    auto line = 1 + std::count(text_.begin(), text_.begin() + result.offset, '\n');
    throw std::runtime_error(Cat(path, ":", line, ": ", result.description()));
  }
  // Checked after the braces are expanded, so "food_2" clashes with "food_{1..3}". Pieces have
  // names of their own and may share one with a picture.
  std::set<std::string> names;
  for (pugi::xml_node node : document_.document_element().children()) {
    std::string name = node.attribute("name").value();
    if (name.empty()) throw At(node, "has no name");
    if (std::string_view(node.name()) == "Piece") {
      if (!pieces.emplace(name, node).second) throw At(node, Cat("a second piece \"", name, "\""));
      continue;
    }
    int variant = 0;
    // "food_{1..3}" becomes three recipes with the variants 1, 2 and 3, which share one node.
    for (std::string& each : AllVariants(name)) {
      if (!names.insert(each).second) throw At(node, Cat("a second picture \"", each, "\""));
      pictures.push_back({std::move(each), ++variant, node});
    }
  }
}

std::runtime_error ArtFile::At(pugi::xml_node node, std::string_view what) const {
  auto line = 1 + std::count(text_.begin(), text_.begin() + node.offset_debug(), '\n');
  return std::runtime_error(Cat(path, ":", line, ": ", what));
}

const PictureRecipe* ArtFile::FindPicture(std::string_view name) const {
  auto found = std::find_if(pictures.begin(), pictures.end(),
                            [&](const PictureRecipe& picture) { return picture.name == name; });
  return found == pictures.end() ? nullptr : &*found;
}
