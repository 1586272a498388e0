/*
 * Downloads an archive into the data folder, unpacks it and only then records the versions of the
 * folders it brought. One coroutine does the whole job and loops until an attempt succeeds or it
 * has to give up; a second, awaited inside it, watches a single request and cancels it when it
 * stalls. A set running_ makes Start do nothing, so each way out of the loop clears it before
 * calling back, and a callback may start anew.
 */
#include "game/app/ArchiveDownload.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/draw/Words.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/app/ListUrl.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/services/MyFirebaseTracking.h"

COMPONENT(ArchiveDownload, Component);

namespace {
constexpr double patience = 10;                     // seconds in which something has to come
constexpr float firstPause = 0.3f, lastPause = 30;  // before it is tried again
constexpr int hopeful = 3;                          // failures, after which the player is told

void Note(const std::function<void()>& step) {
  if (step) step();
}
}  // namespace

void ArchiveDownload::Start(Request request) {
  if (running_) return;
  request_ = std::move(request);
  failures_ = 0;
  running_ = Run(IEDownloadFile());
}

// Stopping the coroutine as well keeps the cancelled request from being counted as a failure and
// tried again.
void ArchiveDownload::Cancel() {
  Stop(running_);
  http_.Cancel();
}

Sequence ArchiveDownload::IEDownloadFile() {
  const std::string archive = Cat(Files::Data(), "/", request_.file);
  // The pause doubles after each failure: 0.3, 0.6, 1.2 and so on to 19.2 seconds, then stays at
  // 30.
  for (float pause = firstPause;; pause = std::min(pause * 2, lastPause)) {
    // Without an onOffline handler the attempt goes ahead even with no connection, and fails and
    // repeats like any other.
    if (!GameConstan::HasInternet() && onOffline) {
      running_ = nullptr;
      onOffline();
      co_return;
    }
    MyFirebaseTracking::TrackClickDownload(request_.location);
    http_ = Http({.address = request_.address, .file = archive, .timeout = request_.timeout});
    co_await Follow();
    if (http_.Ok()) {
      std::vector<std::string> folders;
      for (const Content& content : request_.contents) folders.push_back(content.folder);
      const Unpacking unpacking(archive, Files::Data(), folders);
      co_await unpacking;
      Files::Remove(archive);
      // An unpacking error falls through to the failure path below, so the archive, already
      // removed, is fetched again from the start.
      if (unpacking.Error().empty()) {
        Preferences::Transaction together;
        for (const Content& content : request_.contents)
          if (unpacking.Brought(content.folder)) Preferences::SetText(content.key, content.version);
        break;
      }
    }
    MyFirebaseTracking::TrackDownloadFail(request_.location, "Connect Error");
    http_ = {};  // what has come does not count
    ++failures_;
    if (!request_.again) {
      running_ = nullptr;
      Note(onFailed);
      co_return;
    }
    Note(onChanged);
    co_await Seconds(pause);
  }
  MyFirebaseTracking::TrackDownloadDone(request_.location);
  running_ = nullptr;
  Note(onInstalled);
}

// Until the request ends, or nothing more comes.
Sequence ArchiveDownload::Follow() {
  long long before = 0;
  // Restarts whenever the byte count grows, so a slow download goes on, but ten seconds of silence
  // end it, even before the first byte.
  double since = Clock::Now();
  while (!http_.Done()) {
    co_await NextFrame();
    if (http_.Received() > before) {
      if (before == 0) MyFirebaseTracking::TrackDownloading(request_.location);
      before = http_.Received();
      since = Clock::Now();
      Note(onChanged);
    } else if (Clock::Now() - since > patience) {
      MyFirebaseTracking::TrackFreezeDownload(request_.location, Cat(int(http_.Progress() * 100), "%"));
      http_.Cancel();
    }
  }
}

std::string DownloadText(const ArchiveDownload* download) {
  // Bytes arriving in a later attempt bring the normal text back.
  if (download && download->Failures() >= hopeful && download->Received() == 0)
    return Words::Get("Download/NotNow");
  // Rounds to two decimals: 1600000 bytes are 1.5259 MB, which becomes 152.59, then 153, then
  // 1.53.
  auto megabytes = [](long long bytes) { return ToText(std::round(double(bytes) / 1048576 * 100) / 100); };
  std::string text = Cat(Words::Get("Downloading"), "...");
  if (download && download->IsRunning() && download->Total() > 0)
    text += Cat(" ", megabytes(download->Received()), "/", megabytes(download->Total()), "MB");
  return text;
}

ArchiveDownload::Request MapOfWorld2(const std::string& location) {
  return {.address = ListUrl::UrlBundleMap2,
          .file = "map2.zip",
          .location = location,
          .contents = {{"map2", PrefsKeyDownload::BundleMap2, GameSetting::versionBundleMap2},
                       {"res5", PrefsKeyDownload::QK_BundleRes5, GameSetting::versionBundleRes5}}};
}
