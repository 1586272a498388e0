// Packs bundles into an archive for the content host:  bundles ARCHIVE.zip PICTURES BUNDLES NAME...
// or writes down their versions:                       bundles FILE.json PICTURES BUNDLES KEY=NAME...
// A bundle's folder holds its pictures, drawn to PICTURES, and what stands in BUNDLES under its name.
#include <zip.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>
#include <string>
#include <vector>

#include "engine/base/Md5.h"

namespace {
namespace fs = std::filesystem;
using Files = std::map<std::string, fs::path>;  // sorted, so that the same files give the same result

struct Sources {
  fs::path pictures, bundles;

  Files Of(const std::string& name) const {
    Files files;
    for (const std::string& file : {name + ".sprites", name + ".pixels"})
      if (fs::exists(pictures / file)) files[name + "/" + file] = pictures / file;
    if (const fs::path folder = bundles / name; fs::exists(folder))
      for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
          files[name + "/" + entry.path().lexically_relative(folder).generic_string()] = entry.path();
    return files;
  }
};

bool Pack(const fs::path& archive, const Sources& sources, const std::vector<std::string>& names) {
  zip_t* zip = zip_open(archive.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
  if (!zip) return false;
  for (const std::string& bundle : names)
    for (const auto& [name, path] : sources.Of(bundle)) {
      const zip_int64_t file =
          zip_file_add(zip, name.c_str(), zip_source_file(zip, path.c_str(), 0, -1), ZIP_FL_ENC_UTF_8);
      if (file < 0 || zip_file_set_mtime(zip, zip_uint64_t(file), 0, 0) != 0) return false;
      if (path.extension() != ".xml" && path.extension() != ".sprites")  // packed already
        zip_set_file_compression(zip, zip_uint64_t(file), ZIP_CM_STORE, 0);
    }
  return zip_close(zip) == 0;
}

bool WriteVersions(const fs::path& file, const Sources& sources, const std::vector<std::string>& bundles) {
  std::ofstream json(file);
  const char* before = "{";
  for (const std::string& bundle : bundles) {
    const size_t sign = bundle.find('=');
    std::ostringstream all;
    for (const auto& [name, path] : sources.Of(bundle.substr(sign + 1)))
      all << name << '\n' << std::ifstream(path, std::ios::binary).rdbuf();
    json << before << "\n  \"" << bundle.substr(0, sign) << "\": \"" << Md5(all.str()).substr(0, 10) << '"';
    before = ",";
  }
  return bool(json << "\n}\n" << std::flush);
}
}  // namespace

int main(int count, char** words) {
  if (count < 5) return std::puts("bundles ARCHIVE.zip|FILE.json PICTURES BUNDLES [KEY=]NAME..."), 2;
  const fs::path made = words[1];
  fs::create_directories(made.parent_path());
  const auto make = made.extension() == ".zip" ? Pack : WriteVersions;
  if (make(made, {words[2], words[3]}, {words + 4, words + count})) return 0;
  std::fprintf(stderr, "error: %s cannot be written\n", words[1]);
  return 1;
}
