/*
 * Reads the game's named looks from styles.xml into a map, and its Color elements into the
 * engine's named colours. Load starts afresh and goes through the elements in order, so a look can
 * build on those above it. Get loads by itself while the map is empty and returns references into
 * it, which end with the next Load.
 */
#include <map>
#include <pugixml.hpp>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Values.h"
#include "engine/draw/Writing.h"
#include "engine/storage/Files.h"

namespace {
std::map<std::string, TextLook, std::less<>> styles;
}

void TextStyles::Load() {
  styles.clear();
  // The plain look is there even when the file can't be read; without it Get would find the map
  // empty and load again.
  styles[""];
  const std::string path = Files::Asset("styles.xml");
  pugi::xml_document file;
  pugi::xml_parse_result result = file.load_file(path.c_str());
  if (!result) return LogError(Cat("styles.xml: ", result.description(), " at byte ", int(result.offset)));

  TypeOf<TextLook>();
  for (pugi::xml_node node : file.first_child().children()) {
    const std::string_view name = node.attribute("name").value();
    if (std::string_view(node.name()) == "Color") {
      if (!TypeOf<Color>().Read(&NamedColors()[std::string(name)], node.attribute("value").value(), nullptr))
        LogError(Cat("styles.xml: unreadable colour of ", name));
      continue;
    }
    TextLook style = styles[""];
    for (pugi::xml_attribute attribute : node.attributes()) {
      const std::string_view key = attribute.name();
      if (key == "name") continue;
      // Takes over the whole look, so it has to stand before what differs: a size given ahead of
      // it is lost.
      if (key == "like") {
        auto found = styles.find(std::string_view(attribute.value()));
        if (found == styles.end())
          LogError(Cat("styles.xml: ", name, " is like the unknown ", attribute.value()));
        else style = found->second;
        continue;
      }
      const Field* field = typeInfo<TextLook>.FindField(key);
      if (!field || !field->type->Read(field->In(&style), attribute.value(), nullptr))
        LogError(Cat("styles.xml: ", name, " has an unreadable ", key));
    }
    styles[std::string(name)] = style;
  }
}

const TextLook& TextStyles::Get(std::string_view name) {
  if (styles.empty()) Load();
  auto found = styles.find(name);
  if (found != styles.end()) return found->second;
  LogError(Cat("no text style '", name, "'"));
  // Kept under the unknown name, so the error comes once until the next Load.
  return styles.emplace(name, styles[""]).first->second;
}

bool TextStyles::Has(std::string_view name) { return styles.contains(name); }
