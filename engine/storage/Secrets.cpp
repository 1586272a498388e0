/*
 * Keeps each value in a file of its own in the config folder. A new value is written beside the
 * old file and then moved over it, so a failed write leaves the earlier value standing.
 */
#include "engine/storage/Secrets.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

namespace {
std::string PathOf(const std::string& name) { return Files::Join(Files::Config(), name + ".secret"); }
}  // namespace

std::string Secrets::Get(const std::string& name) {
  std::string path = PathOf(name);
  return Files::Exists(path) ? Files::Read(path).value_or("") : std::string();
}

void Secrets::Set(const std::string& name, std::string_view value) {
  std::string path = PathOf(name), next = path + ".new";
  if (value.empty()) {
    Files::Remove(path);
    return;
  }
  // Closed to others before anything is in it.
  unlink(next.c_str());
  // O_EXCL refuses a file that already exists, so the owner-only mode belongs to the file that
  // gets the value.
  int file = open(next.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
  bool written = file >= 0 && write(file, value.data(), value.size()) == ssize_t(value.size());
  if (file >= 0) close(file);
  if (!written || !Files::Move(next, path)) LogError(Cat("cannot keep the secret ", name));
}
