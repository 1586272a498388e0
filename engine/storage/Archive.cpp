/*
 * Unpacks zip archives on a background thread and packs folders into them, by way of libzip. The
 * constructor of Unpacking fills a Job and then starts its thread, which unpacks into a folder
 * aside, moves the wanted folders to their places and then sets `done`. Before that, the other
 * methods don't look at what the thread writes. Errors travel as exceptions up to Work or
 * PackFolder, where they are logged.
 */
#include "engine/storage/Archive.h"

#include <fcntl.h>
#include <stdio.h>
#include <sys/stat.h>
#include <zip.h>

#include <atomic>
#include <cerrno>
#include <cstring>
#include <mutex>
#include <set>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

namespace {
// Discarding drops what was not written yet, so a packing that fails midway leaves no half
// archive.
struct CloseZip {
  void operator()(zip_t* archive) const { zip_discard(archive); }
  void operator()(zip_file_t* file) const { zip_fclose(file); }
  void operator()(std::FILE* file) const { std::fclose(file); }
};
using Zip = std::unique_ptr<zip_t, CloseZip>;

std::atomic<int> jobs = 0;  // that run

// What is wrong ends the work as an exception; the job turns it into its error.
[[noreturn]] void Fail(const std::string& why) { throw std::runtime_error(why); }

Zip Open(const std::string& path, int flags) {
  int code = 0;
  Zip archive(zip_open(path.c_str(), flags, &code));
  if (archive) return archive;
  zip_error_t error;
  zip_error_init_with_code(&error, code);
  std::string why = zip_error_strerror(&error);
  zip_error_fini(&error);
  Fail(why);
}

bool IsLink(zip_t* archive, zip_uint64_t index) {
  zip_uint8_t system = 0;
  zip_uint32_t attributes = 0;
  zip_file_get_external_attributes(archive, index, 0, &system, &attributes);
  // The upper half holds the Unix mode: 0xA1FF0000 gives 0xA1FF, octal 120777, which is a link.
  return system == ZIP_OPSYS_UNIX && S_ISLNK(attributes >> 16);
}

// Puts `from` in the place of `to`, so that at any moment one of them is there whole.
void Swap(const std::string& from, const std::string& to) {
  if (rename(from.c_str(), to.c_str()) == 0) return;
  // A folder that is not empty can only trade places.
  if (renameat2(AT_FDCWD, from.c_str(), AT_FDCWD, to.c_str(), RENAME_EXCHANGE) == 0) return;
  Fail(Cat("cannot replace ", to, ": ", std::strerror(errno)));
}
}  // namespace

struct Unpacking::Job {
  std::string archive, folder;
  std::vector<std::string> wanted;  // in the end: those that were there
  long long limit;
  std::string error;
  // Set after `error` and `wanted` have their last values, so whoever sees it true may read both
  // without a lock.
  std::atomic<bool> done = false;
  std::jthread thread;  // last, so that it ends before the rest goes

  void Work(std::stop_token stop);
  void UnpackTo(const std::string& aside, std::stop_token stop);
  void UnpackFile(zip_t* zip, const zip_stat_t& entry, const std::string& to, std::stop_token stop);
  long long total = 0;
};

Unpacking::Unpacking(std::string archive, std::string folder, std::vector<std::string> wanted,
                     long long limit)
    : job_(std::make_shared<Job>()) {
  job_->archive = std::move(archive);
  job_->folder = std::move(folder);
  job_->wanted = std::move(wanted);
  job_->limit = limit;
  ++jobs;
  // The thread gets a bare pointer: if it shared the job, dropping the Unpacking would not end it.
  // As it is, the jthread asks it to stop and waits when the last owner goes.
  job_->thread = std::jthread([job = job_.get()](std::stop_token stop) { job->Work(stop); });
}

bool Unpacking::Done() const { return job_->done; }
Wait Unpacking::WaitFor() const {
  return Until([job = job_] { return job->done.load(); });
}
bool Unpacking::Brought(const std::string& wanted) const {
  return Done() && job_->error.empty() && std::ranges::count(job_->wanted, wanted);
}
bool Unpacking::IsAnyRunning() { return jobs > 0; }
const std::string& Unpacking::Error() const {
  static const std::string none;
  return Done() ? job_->error : none;
}

void Unpacking::Job::Work(std::stop_token stop) {
  // One at a time: they share the folder aside, which a killed process may have left full.
  static std::mutex one;
  std::lock_guard guard(one);
  std::string aside = folder + "/.unpacking";
  try {
    // Leftovers must go, since UnpackFile refuses a file that is already there.
    if (!Files::Remove(aside) || !Files::MakeFolder(aside)) Fail("no place to unpack to");
    UnpackTo(aside, stop);
    // After a stop, perhaps only a part lies aside, so none of it is moved.
    if (!stop.stop_requested()) {
      // The "/." at the end makes a plain file of that name count as missing.
      auto isMissing = [&](const std::string& name) { return !Files::Exists(Cat(aside, "/", name, "/.")); };
      if (isMissing(wanted.at(0))) Fail(Cat("it holds no folder ", wanted[0]));
      std::erase_if(wanted, isMissing);
      // The set drops duplicates: a name swapped twice would trade the old folder back in.
      for (const std::string& name : std::set(wanted.begin(), wanted.end()))
        Swap(aside + "/" + name, folder + "/" + name);
    }
  } catch (const std::exception& problem) {
    error = Cat("cannot unpack ", archive, ": ", problem.what());
    LogError(error);
  }
  // Takes along the old folders that traded places with the new ones.
  Files::Remove(aside);
  done = true;
  --jobs;
}

void Unpacking::Job::UnpackTo(const std::string& aside, std::stop_token stop) {
  Zip zip = Open(archive, ZIP_RDONLY | ZIP_CHECKCONS);
  std::vector<zip_stat_t> entries(size_t(zip_get_num_entries(zip.get(), 0)));
  for (size_t i = 0; i < entries.size(); ++i) {
    if (zip_stat_index(zip.get(), i, 0, &entries[i]) != 0) Fail(zip_strerror(zip.get()));
    // Subtracting keeps the sum from overflowing: with a limit of 100 and a total of 70, an entry
    // of 40 fails, since 40 > 30. This pass ends before anything is written.
    if (entries[i].size > zip_uint64_t(limit - total)) Fail(Cat("it unpacks to more than ", limit, " bytes"));
    total += (long long)entries[i].size;
  }
  for (const zip_stat_t& entry : entries) {
    if (stop.stop_requested()) return;
    std::string to = Files::Join(aside, entry.name);
    // Join gives an empty path for "../x", but also for "./", which names the folder itself.
    if (to.empty() || IsLink(zip.get(), entry.index)) Fail(Cat("it must not hold ", entry.name));
    bool isFolder = std::string_view(entry.name).ends_with('/');
    // Of "a/b.txt" only "a" is made here, of "a/b/" both. An archive need not list the folders of
    // its files.
    std::string parent = isFolder ? to : to.substr(0, to.rfind('/'));
    if (!Files::MakeFolder(parent)) Fail(Cat("cannot make ", parent));
    if (!isFolder) UnpackFile(zip.get(), entry, to, stop);
  }
}

void Unpacking::Job::UnpackFile(zip_t* zip, const zip_stat_t& entry, const std::string& to,
                                std::stop_token stop) {
  std::unique_ptr<zip_file_t, CloseZip> from(zip_fopen_index(zip, entry.index, 0));
  if (!from) Fail(Cat(entry.name, ": ", zip_strerror(zip)));
  // The x makes a second entry with the same path fail instead of overwriting the first.
  std::unique_ptr<std::FILE, CloseZip> file(std::fopen(to.c_str(), "wbx"));
  if (!file) Fail(Cat(entry.name, ": ", std::strerror(errno)));
  std::vector<char> buffer(1 << 16);
  zip_uint64_t size = 0;
  while (!stop.stop_requested()) {
    zip_int64_t got = zip_fread(from.get(), buffer.data(), buffer.size());
    if (got < 0) Fail(Cat(entry.name, ": ", zip_file_strerror(from.get())));
    if (got == 0) break;
    size += zip_uint64_t(got);
    // The limit was checked against the sizes that entries claim, so none may write more than its
    // own.
    if (size > entry.size) break;
    if (std::fwrite(buffer.data(), 1, size_t(got), file.get()) != size_t(got))
      Fail(Cat(entry.name, ": ", std::strerror(errno)));
  }
  if (size != entry.size && !stop.stop_requested()) Fail(Cat(entry.name, " has another size than it says"));
  // Buffered bytes may fail to be written only now. It is released first, so that the deleter does
  // not close it again.
  if (std::fclose(file.release()) != 0) Fail(Cat(entry.name, ": ", std::strerror(errno)));
}

bool PackFolder(const std::string& folder, const std::string& archive) try {
  Zip zip = Open(archive, ZIP_CREATE | ZIP_TRUNCATE);
  // The sorted list keeps the entries in the same order. It names files only, so empty folders are
  // left out.
  for (const std::string& name : Files::List(folder, true)) {
    zip_source_t* source = zip_source_file(zip.get(), Cat(folder, "/", name).c_str(), 0, -1);
    zip_int64_t index = source ? zip_file_add(zip.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
    if (index < 0) {
      // The archive owns a source once it was added; until then it is ours to free.
      zip_source_free(source);
      Fail(Cat(name, ": ", zip_strerror(zip.get())));
    }
    // No times of day, so that the archive depends on its content alone.
    zip_file_set_dostime(zip.get(), zip_uint64_t(index), 0, 1 << 5 | 1, 0);
  }
  // The entries are compressed and written only here. On failure the archive is still ours, and
  // the deleter discards it.
  if (zip_close(zip.get()) != 0) Fail(zip_strerror(zip.get()));
  (void)zip.release();  // closed
  return true;
} catch (const std::exception& problem) {
  LogError(Cat("cannot pack ", folder, " into ", archive, ": ", problem.what()));
  return false;
}
