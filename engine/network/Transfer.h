#pragma once
// What a request receives, in memory or in a file. Servers are spoken to on a thread of their own, since
// looking up a name can take long. Until it has ended, all but the atomic members belongs to whoever works on
// it.
#include <atomic>
#include <cstdio>
#include <memory>
#include <string>

#include "engine/network/Http.h"

struct CloseFile {
  void operator()(std::FILE* file) const { std::fclose(file); }
};
using OpenFile = std::unique_ptr<std::FILE, CloseFile>;

struct Transfer {
  HttpRequest request;
  std::atomic<bool> cancelled = false, ended = false;
  std::atomic<long long> received = 0, length = 0;  // bytes; the length is 0 while it is unknown
  int status = 0;
  std::string error, body;

  static void Send(std::shared_ptr<Transfer> transfer);  // to a server
  ~Transfer() { Discard(); }

  // The steps of receiving. False when something is wrong, which stands in `error`; End comes in any case.
  bool Begin();
  bool ReceiveHeader(std::string_view line);
  bool Receive(const char* data, size_t size);
  void End(std::string_view why = {});
  void Keep();  // puts the file in its place, if all went well

 private:
  std::string part_;  // the file until it is kept
  OpenFile file_;
  void Discard();
};
