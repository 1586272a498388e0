/*
 * Fetches answers with libcurl on one background thread, and holds the steps that any Transfer
 * goes through, including those served from a folder. Send queues a transfer; the thread calls
 * Begin, passes on headers and data as they come, and closes with End. End sets `ended` after
 * everything else, so whoever has seen that flag can read the results. An answer meant for a file
 * is first written beside it as a part file, which End discards after an error and Keep moves into
 * place.
 */
#include "engine/network/Transfer.h"

#include <curl/curl.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Text.h"
#include "engine/storage/Files.h"

namespace {
constexpr long connectSeconds = 20, silentSeconds = 30;
}

bool Transfer::Begin() {
  if (request.file.empty()) return true;
  // Two downloads to the same file get part files of their own. The number is atomic because Begin
  // runs on the network thread and, for local files, on the main thread.
  static std::atomic<int> number = 0;
  part_ = Cat(request.file, ".part", ++number);
  if (Files::MakeFolder(part_.substr(0, part_.rfind('/')))) file_.reset(std::fopen(part_.c_str(), "wb"));
  if (!file_) error = Cat("cannot write ", part_, ": ", std::strerror(errno));
  return error.empty();
}

// Gets the header lines one by one; false makes curl break off before it follows the redirect.
bool Transfer::ReceiveHeader(std::string_view line) {
  constexpr std::string_view redirect = "location:";
  if (request.host.empty() || !EqualNoCase(line.substr(0, redirect.size()), redirect)) return true;
  const std::string_view to = Trim(line.substr(redirect.size()));
  // "/b" stays on the same host, while "//other.example/b" names a new one and must pass the
  // comparison with request.host.
  const bool stays = to.starts_with('/') && !to.starts_with("//");
  if (!stays && !to.starts_with(request.host)) error = Cat("redirected away from ", request.host);
  return error.empty();
}

bool Transfer::Receive(const char* data, size_t size) {
  received += (long long)size;
  // Checked before storing, so the data that crosses the limit is not kept.
  if (received > request.limit) {
    error = Cat("the answer is longer than ", request.limit, " bytes");
  } else if (!file_) {
    body.append(data, size);
  } else if (std::fwrite(data, 1, size, file_.get()) != size) {
    error = Cat("cannot write ", part_, ": ", std::strerror(errno));
  }
  return error.empty();
}

void Transfer::End(std::string_view why) {
  // The first error stays. After a refused piece, curl only knows that writing failed, while
  // `error` already has the cause.
  if (error.empty()) error = why;
  if (error.empty() && status >= 400) error = Cat("HTTP status ", status);
  // Closing writes out what is still buffered, so a full disk may show only here.
  if (file_ && std::fclose(file_.release()) != 0 && error.empty())
    error = Cat("cannot write ", part_, ": ", std::strerror(errno));
  if (!error.empty()) Discard();
  // Must stay last: from here on another thread may read the fields, and Await wakes up.
  ended = true;
  ended.notify_all();
}

// Does nothing for an answer in memory, or after Discard, as part_ is then empty.
void Transfer::Keep() {
  if (part_.empty()) return;
  if (Files::Move(part_, request.file)) part_.clear();
  else error = Cat("cannot write ", request.file);
}

void Transfer::Discard() {
  file_.reset();
  if (!part_.empty()) Files::Remove(part_);
  part_.clear();
}

namespace {
class NetworkThread {
 public:
  // The wakeup cuts the poll short. The handle may go only after the join, since the thread uses
  // it to the end.
  ~NetworkThread() {
    if (!thread_.joinable()) return;
    thread_.request_stop();
    curl_multi_wakeup(multi_);
    thread_.join();
    curl_multi_cleanup(multi_);
  }

  void Add(std::shared_ptr<Transfer> transfer) {
    // The thread starts with the first request. This happens outside the lock, so Add must be
    // called from one thread only.
    if (!thread_.joinable()) {
      curl_global_init(CURL_GLOBAL_DEFAULT);
      multi_ = curl_multi_init();
      thread_ = std::jthread([this](std::stop_token stop) { Work(stop); });
    }
    {
      std::lock_guard guard(lock_);
      added_.push_back(std::move(transfer));
    }
    // With nothing running, the thread may be in a poll of up to a minute.
    curl_multi_wakeup(multi_);
  }

 private:
  CURLM* multi_ = nullptr;
  // Guards added_ only; running_ is touched by the thread alone.
  std::mutex lock_;
  std::vector<std::shared_ptr<Transfer>> added_;
  std::map<CURL*, std::pair<std::shared_ptr<Transfer>, curl_slist*>> running_;  // of the thread
  std::jthread thread_;

  // Each round takes over new transfers, lets curl work and ends what is finished. After a stop,
  // the remaining ones are ended as aborted, so that nobody waits for them forever.
  void Work(std::stop_token stop) {
    while (!stop.stop_requested()) {
      std::vector<std::shared_ptr<Transfer>> added;
      {
        std::lock_guard guard(lock_);
        added.swap(added_);
      }
      for (auto& transfer : added) Start(std::move(transfer));
      int count = 0;
      curl_multi_perform(multi_, &count);
      while (CURLMsg* message = curl_multi_info_read(multi_, &count))
        if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
      // While something runs, look now and then whether it was cancelled.
      curl_multi_poll(multi_, nullptr, 0, running_.empty() ? 60000 : 100, nullptr);
    }
    while (!running_.empty()) End(running_.begin()->first, CURLE_ABORTED_BY_CALLBACK);
  }

  void Start(std::shared_ptr<Transfer> transfer);
  void End(CURL* curl, CURLcode result);
};

void NetworkThread::Start(std::shared_ptr<Transfer> transfer) {
  if (!transfer->Begin()) return transfer->End();
  const HttpRequest& request = transfer->request;
  CURL* curl = curl_easy_init();
  curl_easy_setopt(curl, CURLOPT_URL, request.address.c_str());
  curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(curl, CURLOPT_USERAGENT, "Zestoria");
  curl_easy_setopt(curl, CURLOPT_NOPROXY, "127.0.0.1,localhost");
  curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);  // else the end waits for names that are looked up
  // 2.5 seconds become 2500. 0 means no limit to curl, which leaves the rule about silence below:
  // under 1 byte a second for 30 seconds.
  curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
  curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, connectSeconds);
  curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, silentSeconds);

  // The page that comes with an error is no part of a file.
  curl_easy_setopt(curl, CURLOPT_FAILONERROR, long(!request.file.empty()));

  if (request.method == HttpRequest::Method::Head) curl_easy_setopt(curl, CURLOPT_NOBODY, 1L);
  if (request.method == HttpRequest::Method::Post) {
    std::string form;
    for (const auto& [name, value] : request.form)
      form += Cat(form.empty() ? "" : "&", EscapeUrl(name), "=", EscapeUrl(value));
    // The size has to be set first, because the next call copies that many bytes at once. A copy
    // is needed, as `form` is gone before the transfer runs.
    curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(form.size()));
    curl_easy_setopt(curl, CURLOPT_COPYPOSTFIELDS, form.c_str());
  }
  curl_slist* headers = curl_slist_append(nullptr, "Expect:");  // long forms do not ask first
  for (const std::string& header : request.headers) headers = curl_slist_append(headers, header.c_str());
  curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);

  // Returning another count than was handed over makes curl stop the transfer.
  auto receive =
      +[](char* data, size_t, size_t size, Transfer* to) { return to->Receive(data, size) ? size : 0; };
  curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, receive);
  // A bare pointer is enough, as running_ holds a share for as long as the handle is in use.
  curl_easy_setopt(curl, CURLOPT_WRITEDATA, transfer.get());
  auto receiveHeader = +[](char* data, size_t, size_t size, Transfer* to) {
    return to->ReceiveHeader({data, size}) ? size : 0;
  };
  curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, receiveHeader);
  curl_easy_setopt(curl, CURLOPT_HEADERDATA, transfer.get());
  // Curl calls this regularly, even when no data comes. A result other than 0 aborts, which is how
  // `cancelled` takes effect.
  auto progress = +[](Transfer* of, curl_off_t length, curl_off_t, curl_off_t, curl_off_t) {
    of->length = length;
    return int(of->cancelled);
  };
  curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, progress);
  curl_easy_setopt(curl, CURLOPT_XFERINFODATA, transfer.get());
  curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
  curl_multi_add_handle(multi_, curl);
  // The header list must live as long as the transfer, so it is kept here and freed in End.
  running_[curl] = {std::move(transfer), headers};
}

void NetworkThread::End(CURL* curl, CURLcode result) {
  auto [transfer, headers] = std::move(running_[curl]);
  running_.erase(curl);
  long status = 0;
  curl_off_t length = 0;
  // Both values belong to the handle and must be read before it is cleaned up.
  curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
  curl_easy_getinfo(curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
  curl_multi_remove_handle(multi_, curl);
  curl_easy_cleanup(curl);
  curl_slist_free_all(headers);
  // Curl gives -1 for an unknown length.
  transfer->length = std::max<long long>(length, 0);
  // An answer that broke off is none.
  const bool answered = result == CURLE_OK || result == CURLE_HTTP_RETURNED_ERROR;
  transfer->status = answered ? int(status) : 0;
  transfer->End(answered ? "" : curl_easy_strerror(result));
}

NetworkThread thread;
}  // namespace

void Transfer::Send(std::shared_ptr<Transfer> transfer) { thread.Add(std::move(transfer)); }
