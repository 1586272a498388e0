/*
 * Writes messages to stderr and counts errors. LogError first looks for an expected text, which
 * silences one error and is then used up; otherwise it prints the error and asks the watcher
 * whether to count it.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>
#include <vector>

namespace {
std::recursive_mutex lock;  // platform services log from their own threads
ErrorWatch watcher;
int errors = 0;
std::vector<std::string> expected;

void Write(const char* kind, std::string_view text) {
  std::fprintf(stderr, "%s%.*s\n", kind, int(text.size()), text.data());
}
}  // namespace

void Log(std::string_view text) {
  std::lock_guard guard(lock);
  Write("", text);
}

void LogError(std::string_view text) {
  std::lock_guard guard(lock);
  for (auto it = expected.begin(); it != expected.end(); ++it)
    if (text.find(*it) != text.npos) {
      expected.erase(it);
      return;
    }
  Write("error: ", text);
  // The watcher runs under the lock, which is recursive so that it can log by itself.
  if (!watcher || watcher(text)) ++errors;
}

void WatchErrors(ErrorWatch watch) {
  std::lock_guard guard(lock);
  watcher = std::move(watch);
}
int ErrorCount() { return errors; }

void ExpectError(std::string_view part) {
  std::lock_guard guard(lock);
  expected.emplace_back(part);
}
int OpenExpectedErrors() { return int(expected.size()); }
