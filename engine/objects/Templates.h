#pragma once
// Objects described in XML files: templates, which are read once and copied, and the pieces of scenes.
// How the files look is told in docs/architecture.md.
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Object.h"

class Templates {
 public:
  // The finished template, to be copied; null when there is none of this path.
  static Object* Find(std::string_view path);
  static bool Has(std::string_view path);
  // A copy of it. Throws when there is none.
  static Object& Create(std::string_view path, Object* parent = nullptr);

  // More folders with templates, such as those of a bundle. The one added last is searched first.
  static void AddFolder(const std::string& folder);
  static void RemoveFolder(const std::string& folder);
  static std::vector<std::string> Paths();  // of all files there are

  // Told of each value that a file gives, to find names that mean nothing. Returns what is wrong, or nothing.
  static inline std::function<std::string(const Field& field, std::string_view value)> check;
};

// A file of objects that is read piece by piece, so that a long one stops no frame. Unknown names and wrong
// values are logged with file and line; the rest is built.
class ObjectFile {
 public:
  explicit ObjectFile(const std::string& path);
  ~ObjectFile();
  bool IsRead() const;  // false when the file is missing or broken, which was logged
  // Builds the next object of the file below `parent`, which should not be shown. False at the end, when the
  // values of all objects are read.
  bool BuildNext(Object& parent);
  float Progress() const;

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};
