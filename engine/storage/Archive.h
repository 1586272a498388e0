#pragma once
// Zip archives. Unpacking runs in the background:
//   Unpacking unpacking(archive, Files::Data(), {"Database"});
//   co_await unpacking;
#include <memory>
#include <string>
#include <vector>

#include "engine/time/Sequence.h"

// Each wanted folder at the top of the archive replaces its namesake in the folder in one step, after the
// whole archive was unpacked aside and found sound; all else in it is dropped. An archive that is broken, too
// large, lacks the first wanted folder, or has names that lead elsewhere or links changes nothing. Dropped
// before its end, it stops and leaves nothing behind.
class Unpacking {
 public:
  static constexpr long long usualLimit = 1LL << 30;  // bytes, unpacked

  Unpacking(std::string archive, std::string folder, std::vector<std::string> wanted,
            long long limit = usualLimit);

  bool Done() const;
  Wait WaitFor() const;
  // Once done: empty when all went well, else what was wrong with which file. It was logged, too.
  const std::string& Error() const;
  bool Brought(const std::string& wanted) const;  // once done
  // Who plays on a fixed clock holds the next frame back while this is true, so that it takes one each time.
  static bool IsAnyRunning();

 private:
  struct Job;
  std::shared_ptr<Job> job_;
};

// Packs what is in the folder, the same bytes for the same files. Errors are logged.
bool PackFolder(const std::string& folder, const std::string& archive);
