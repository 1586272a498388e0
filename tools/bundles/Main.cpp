// Packs bundles into an archive for the content host:  bundles ARCHIVE PICTURES BUNDLES NAME...
// A bundle's folder in it holds its pictures, drawn to PICTURES, and what stands in BUNDLES under its name.
#include <zip.h>

#include <cstdio>
#include <filesystem>
#include <map>
#include <string>

namespace fs = std::filesystem;

int main(int count, char** words) {
  if (count < 5) return std::puts("bundles ARCHIVE PICTURES BUNDLES NAME..."), 2;
  std::map<std::string, fs::path> files;  // sorted, so that the same files give the same archive
  for (int i = 4; i < count; ++i) {
    const std::string name = words[i];
    for (const std::string& file : {name + ".sprites", name + ".pixels"})
      if (const fs::path path = fs::path(words[2]) / file; fs::exists(path)) files[name + "/" + file] = path;
    const fs::path folder = fs::path(words[3]) / name;
    if (!fs::exists(folder)) continue;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
      if (entry.is_regular_file())
        files[name + "/" + fs::relative(entry.path(), folder).generic_string()] = entry.path();
  }

  fs::create_directories(fs::path(words[1]).parent_path());
  zip_t* zip = zip_open(words[1], ZIP_CREATE | ZIP_TRUNCATE, nullptr);
  bool good = zip != nullptr;
  for (const auto& [name, path] : files) {
    if (!good) break;
    const zip_int64_t file =
        zip_file_add(zip, name.c_str(), zip_source_file(zip, path.c_str(), 0, -1), ZIP_FL_ENC_UTF_8);
    good = file >= 0 && zip_file_set_mtime(zip, zip_uint64_t(file), 0, 0) == 0;
  }
  if (good && zip_close(zip) == 0) return 0;
  std::fprintf(stderr, "error: %s cannot be written\n", words[1]);
  return 1;
}
