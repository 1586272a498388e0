#pragma once
// Fetches an archive from the content host and installs it in the data folder. It counts as installed only
// when all of it was found sound and is in place: then its versions are noted.
//
//   ArchiveDownload& download = object().Add<ArchiveDownload>();
//   download.onInstalled = [this] { ... };
//   download.Start({.address = ListUrl::UrlBundleMap2, .file = "map2.zip", .location = "Map", ...});
#include <functional>
#include <string>
#include <vector>

#include "engine/network/Http.h"
#include "engine/objects/Component.h"

class ArchiveDownload : public Component {
 public:
  // What an archive brings: a folder, and the preference that notes its version.
  struct Content {
    std::string folder, key, version;
  };
  struct Request {
    std::string address;
    std::string file;               // its name in the data folder while it is on its way
    std::string location;           // for analytics: from where the player asked
    std::vector<Content> contents;  // the first one must be in it
    bool again = true;              // what fails is tried again, each time later
    double timeout = 0;             // seconds for all of it; 0: as long as something comes
  };
  std::function<void()> onChanged;  // there is more of it, or it begins anew
  std::function<void()> onInstalled;
  std::function<void()> onOffline;  // it waits: Start it again when there is a connection
  std::function<void()> onFailed;   // for good

  void Start(Request request);
  void Cancel();
  bool IsRunning() const { return bool(running_); }
  float Progress() const { return http_.Progress(); }
  int Failures() const { return failures_; }               // since it was started
  long long Received() const { return http_.Received(); }  // bytes
  long long Total() const { return http_.Length(); }       // 0 while it is unknown

 private:
  Request request_;
  Http http_;
  Running running_;
  int failures_ = 0;

  Sequence IEDownloadFile();
  Sequence Follow();
};

// The words for its progress, also while there is no connection.
std::string DownloadText(const ArchiveDownload* download);
ArchiveDownload::Request MapOfWorld2(const std::string& location);  // with its first restaurant
