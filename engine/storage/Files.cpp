/*
 * Finds the program's folders and does whole-file work on top of std::filesystem and C streams.
 * The folders stand in one shared `folders`: an empty entry is worked out when first asked for,
 * while UseFolder and UseAssetFolders fill it beforehand. Operations that can fail collect an
 * error code and pass it to Report, which logs it and turns it into the bool they return. Join
 * stands apart as the check for names from outside, and touches the disk only to look for links.
 */
#include "engine/storage/Files.h"

#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace fs = std::filesystem;

namespace {
constexpr const char* folderName = "zestoria";

struct Folders {
  std::string data, config;
  std::vector<std::string> assets;
};
Folders folders;

// `variable` as the desktop sets it, else its usual place in the home folder.
std::string DesktopFolder(const char* variable, const char* inHome) {
  const char* set = std::getenv(variable);
  // A relative path is passed over, as the XDG standard asks. With "/x" the result is
  // "/x/zestoria"; unset, and with HOME at "/home/a", it is "/home/a/.local/share/zestoria" for
  // data.
  if (set && *set == '/') return Cat(set, "/", folderName);
  const char* home = std::getenv("HOME");
  return Cat(home && *home == '/' ? home : "/tmp", "/", inHome, "/", folderName);
}

bool Report(const char* what, const std::string& path, const std::error_code& error) {
  if (error) LogError(Cat(what, " ", path, ": ", error.message()));
  return !error;
}

// To be called right after the failure, before another call can change errno.
std::error_code LastError() { return {errno, std::generic_category()}; }

bool MakeFolderOf(const std::string& file) {
  std::string folder = fs::path(file).parent_path();
  // A bare name such as "a.txt" has no parent, and nothing needs to be made.
  return folder.empty() || Files::MakeFolder(folder);
}

// What a player keeps, and what proves who that is, is nobody else's business.
void MakePrivateFolder(const std::string& path) {
  // The mode is given to mkdir itself, so that there is no moment at which others could look in. A
  // folder that already exists is the usual case from the second run on.
  if (!MakeFolderOf(path) || mkdir(path.c_str(), 0700) == 0 || errno == EEXIST) return;
  Report("cannot make the folder", path, LastError());
}

const std::string& Made(std::string& folder, const char* variable, const char* inHome) {
  // A folder that UseFolder has set is not empty and so wins over the desktop's.
  if (folder.empty()) {
    folder = DesktopFolder(variable, inHome);
    MakePrivateFolder(folder);
  }
  return folder;
}
}  // namespace

const std::string& Files::Data() { return Made(folders.data, "XDG_DATA_HOME", ".local/share"); }
const std::string& Files::Config() { return Made(folders.config, "XDG_CONFIG_HOME", ".config"); }

const std::string& Files::Program() {
  static const std::string folder = [] {
    std::error_code error;
    fs::path program = fs::read_symlink("/proc/self/exe", error);
    return error ? std::string(".") : program.parent_path().string();
  }();
  return folder;
}

void Files::UseFolder(const std::string& folder) {
  std::error_code error;
  // Absolute, so that a later change of the working folder does not matter. Normalizing keeps a
  // slash at the end, which the loop takes off; "/" alone stays.
  std::string base = fs::absolute(folder, error).lexically_normal();
  while (base.size() > 1 && base.ends_with('/')) base.pop_back();
  folders.data = base;
  folders.config = base + "/config";
  // Data comes first: config lies in it, and a parent made along the way would not get the private
  // mode.
  for (const std::string& made : {folders.data, folders.config}) MakePrivateFolder(made);
}

const std::vector<std::string>& Files::AssetFolders() {
  // An empty list given to UseAssetFolders brings these back, too.
  if (folders.assets.empty()) folders.assets = {Program() + "/assets", Program() + "/assets/source"};
  return folders.assets;
}
void Files::UseAssetFolders(std::vector<std::string> list) { folders.assets = std::move(list); }

std::string Files::Asset(std::string_view name) {
  for (const std::string& folder : AssetFolders())
    if (std::string path = Cat(folder, "/", name); Exists(path)) return path;
  return {};
}

std::string Files::Join(const std::string& folder, std::string_view name) {
  // A zero byte would end the path early in the system calls.
  if (name.empty() || name.starts_with('/') || name.find('\0') != name.npos) return {};
  std::string path = folder;
  for (const std::string& part : Split(name, '/')) {
    // Refused even where it would stay inside, as in "a/../b". Of "a//./b" below "/d", by
    // contrast, "/d/a/b" is made.
    if (part == "..") return {};
    if (part.empty() || part == ".") continue;
    path += '/';
    path += part;
    std::error_code error;
    // Looked at after each part, without following it. A part that does not exist yet is no link
    // and passes.
    if (fs::is_symlink(fs::symlink_status(path, error))) return {};
  }
  return path == folder ? std::string() : path;
}

std::optional<std::string> Files::Read(const std::string& path) {
  // A pipe would keep the reader waiting, and a device may never end.
  std::error_code error;
  // A missing file gets past this and fails at fopen, whose errno then tells why.
  if (const fs::file_status status = fs::status(path, error);
      fs::exists(status) && !fs::is_regular_file(status)) {
    Report("cannot read", path,
           std::make_error_code(fs::is_directory(status) ? std::errc::is_a_directory
                                                         : std::errc::operation_not_supported));
    return {};
  }
  std::FILE* file = std::fopen(path.c_str(), "rb");
  if (!file) {
    Report("cannot read", path, LastError());
    return {};
  }
  std::string content;
  // For a file of 1000000 bytes the first read asks for 1000001, gets 1000000 and meets the end.
  // The size is a hint only: a file that grows, or claims 0, is read on in steps of 64 KB.
  size_t expected = std::max(Size(path), 0LL) + 1;  // one more, so that the first read meets the end
  for (size_t got = 1; got > 0;) {
    size_t before = content.size();
    content.resize(before + std::max(expected, size_t(1) << 16));
    got = std::fread(content.data() + before, 1, content.size() - before, file);
    content.resize(before + got);
    expected = 0;
    if (std::feof(file)) break;
  }
  // Before fclose, which may change errno.
  error = std::ferror(file) ? LastError() : std::error_code();
  std::fclose(file);
  if (!Report("cannot read", path, error)) return {};
  return content;
}

bool Files::Write(const std::string& path, std::string_view content) {
  if (!MakeFolderOf(path)) return false;
  // In the same folder, because a rename replaces in one step only within a file system. The
  // process number keeps two running programs from sharing it.
  std::string aside = Cat(path, ".new", int(getpid()));
  std::FILE* file = std::fopen(aside.c_str(), "wb");
  bool good = file && std::fwrite(content.data(), 1, content.size(), file) == content.size();
  std::error_code error = good ? std::error_code() : LastError();
  // Closing writes the buffered rest, so it can fail as well. An earlier error is kept, since it
  // is the cause.
  if (file && std::fclose(file) != 0 && good) error = LastError();
  if (!error) fs::rename(aside, path, error);
  std::error_code ignored;
  if (error) fs::remove(aside, ignored);
  return Report("cannot write", path, error);
}

bool Files::Exists(const std::string& path) {
  std::error_code error;
  return fs::exists(path, error);
}

long long Files::Size(const std::string& path) {
  std::error_code error;
  auto size = fs::file_size(path, error);
  return error ? -1 : (long long)size;
}

std::vector<std::string> Files::List(const std::string& folder, bool deep) {
  std::vector<std::string> names;
  std::error_code error;
  if (deep) {
    for (fs::recursive_directory_iterator at(folder, error), end; !error && at != end; at.increment(error))
      if (at->is_regular_file(error)) names.push_back(at->path().lexically_relative(folder));
  } else {
    for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error))
      names.push_back(at->path().filename());
  }
  // A folder that does not exist counts as an empty one, without a word in the log.
  if (error != std::errc::no_such_file_or_directory) Report("cannot list", folder, error);
  std::sort(names.begin(), names.end());
  return names;
}

bool Files::MakeFolder(const std::string& path) {
  std::error_code error;
  // Its return value is false for a folder that was already there, so only the error counts.
  fs::create_directories(path, error);
  return Report("cannot make the folder", path, error);
}

bool Files::Remove(const std::string& path) {
  std::error_code error;
  // A path that does not exist is no error, so removing twice succeeds.
  fs::remove_all(path, error);
  return Report("cannot remove", path, error);
}

bool Files::Copy(const std::string& from, const std::string& to) {
  if (!MakeFolderOf(to)) return false;
  std::error_code error;
  // What the target holds beyond the source stays there.
  fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::overwrite_existing, error);
  return Report("cannot copy", Cat(from, " to ", to), error);
}

bool Files::Move(const std::string& from, const std::string& to) {
  if (!MakeFolderOf(to)) return false;
  std::error_code error;
  fs::rename(from, to, error);
  return Report("cannot move", Cat(from, " to ", to), error);
}
