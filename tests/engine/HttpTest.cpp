/*
 * Runs requests against a local test server and against a content folder on disk, then checks
 * status, body, error, progress and the files left behind. The fixture sets the storage and
 * content folders before a test sends anything. Requests advance while a test calls Frame, which
 * steps the network and then the stage; Wait repeats that until the answer is done. Asker serves
 * as the host that callbacks and sequences belong to, so that tests can switch it off or destroy
 * it halfway.
 */
#include "engine/network/Http.h"

#include <gtest/gtest.h>

#include <chrono>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Settings.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "tests/Server.h"

namespace {
class Asker : public Component {
 public:
  std::string told;
  FIELDS(Asker, told)

  Sequence Download(std::string file) {
    // The request is a local of the sequence, so it is destroyed along with the sequence if that
    // ends early.
    Http answer({.address = "maps/map2.zip", .file = file});
    co_await answer;
    told = answer.Ok() ? "done" : answer.Error();
  }
};
COMPONENT(Asker, Component);

std::string Reply(const std::string& path) {
  if (path == "/missing") return "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone";
  if (path == "/file")
    return "HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n";
  // Announces 1000 bytes and delivers nine, so the body falls short.
  if (path == "/broken") return "HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\nonly this";
  // An empty reply stands for a server that says nothing; the case that asks for it sets a timeout
  // of 0.1 s.
  if (path == "/silent") return {};
  return Server::Found(std::string(300000, 'x'));
}

class HttpTest : public testing::Test {
 protected:
  std::string folder = Cat(testing::TempDir(), "http", int(getpid()));
  std::string file = folder + "/downloads/answer";
  // Members are set up in the order they stand in: the object has to come before asker, as the
  // folder does before the file.
  Object& object = Object::Create("Asker");
  Asker& asker = object.Add<Asker>();

  HttpTest() {
    Files::UseFolder(folder);
    Settings::Get().content = folder + "/content";
  }
  ~HttpTest() override { Files::Remove(folder); }

  void Frame() {
    Network::Step();
    Stage::Frame(1 / 60.0);
  }
  // The limit is real time rather than a number of frames, because the server answers at its own
  // pace. Returns false if ten seconds pass without an end.
  bool Wait(const Http& answer) {
    auto until = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (!answer.Done() && std::chrono::steady_clock::now() < until) {
      Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return answer.Done();
  }
};
}  // namespace

TEST_F(HttpTest, AFormArrivesLetterByLetterAndTheAnswerComesBackToItsHost) {
  Server server(Reply);
  int answers = 0;
  Http sent = Http::Send(asker,
                         {.address = server.address + "/login",
                          .method = HttpRequest::Method::Post,
                          .form = {{"name", "Zoë & Co=+1"}, {"last", "end"}},
                          .headers = {"Accept: application/json"}},
                         [&](const Http& answer) {
                           ++answers;
                           EXPECT_EQ(answer.Status(), 200);
                           EXPECT_EQ(answer.Body().size(), 300000u);
                         });
  // The answer must not arrive inside Send: the callback runs during a later Frame, when the
  // caller already holds the request.
  EXPECT_FALSE(sent.Done());
  ASSERT_TRUE(Wait(sent));
  EXPECT_EQ(answers, 1);
  // "ë" is two bytes in UTF-8, hence %C3%AB. A space turns into "+", so a real plus has to travel
  // as %2B, and "&" and "=" are escaped to keep the fields apart.
  EXPECT_TRUE(server.request.ends_with("\r\n\r\nname=Zo%C3%AB+%26+Co%3D%2B1&last=end")) << server.request;
  EXPECT_NE(server.request.find("\r\nAccept: application/json\r\n"), std::string::npos);
}

TEST_F(HttpTest, WhatGoesWrongIsToldAndLeavesNoFile) {
  Server server(Reply);
  struct {
    std::string address, error;
    int status;
    double timeout = 0;
    // One megabyte by default, well above the 300,000 bytes of a normal reply, so the length is
    // what fails only in the case that sets 1000.
    long long limit = 1 << 20;
  } cases[] = {
      {server.address + "/missing", "HTTP status 404", 404},
      {server.address + "/file", "protocol", 0},
      {server.address + "/broken", "", 0},
      {server.address + "/silent", "imeout", 0, 0.1},
      {server.address + "/long", "longer than 1000 bytes", 0, 0, 1000},
      {"http://127.0.0.1:1/", "connect", 0},
      {"file:///etc/passwd", "HTTP status 404", 404},
      {"../preferences.db", "HTTP status 404", 404},
  };
  // This file really exists one level above the content folder, so the 404 for "../preferences.db"
  // comes from refusing the way there and not from a missing file.
  Files::Write(folder + "/preferences.db", "mine");
  Files::Write(folder + "/content/some", "thing");
  for (const auto& each : cases) {
    Http answer({.address = each.address, .file = file, .timeout = each.timeout, .limit = each.limit});
    ASSERT_TRUE(Wait(answer)) << each.address;
    EXPECT_FALSE(answer.Ok()) << each.address;
    EXPECT_EQ(answer.Status(), each.status) << each.address;
    // An empty expectation is found in any text; for "/broken" it is the next check that demands
    // some message.
    EXPECT_NE(answer.Error().find(each.error), std::string::npos) << each.address << ": " << answer.Error();
    EXPECT_FALSE(answer.Error().empty()) << each.address;
    // The answer is still alive here, so the partial file has to go when the request fails, not
    // when the request is destroyed.
    EXPECT_TRUE(Files::List(folder + "/downloads").empty()) << each.address;
  }
}

TEST_F(HttpTest, ARequestThatIsBoundToAHostIsNotLedAway) {
  std::string port;
  // The port is captured by reference because it is known only once the server runs; it is filled
  // in before the first request.
  Server server([&](const std::string& path) {  // the path says where to
    if (path == "/end") return Server::Found("here");
    const std::string to = path == "/path" ? "/end" : Cat(path.substr(1), ":", port, "/end");
    return Cat("HTTP/1.1 302 Found\r\nlocation:  ", to, "\r\nContent-Length: 0\r\n\r\n");
  });
  port = Split(server.address, ':').back();
  for (const auto& [path, isBound, arrives] : {std::tuple{"path", true, true},
                                               {"http://127.0.0.1", true, true},
                                               {"http://localhost", false, true},
                                               {"http://localhost", true, false},
                                               {"//localhost", true, false},
                                               {"HTTP://localhost", true, false}}) {
    Http answer({.address = Cat(server.address, "/", path), .host = isBound ? server.address + "/" : ""});
    ASSERT_TRUE(Wait(answer));
    EXPECT_EQ(answer.Ok(), arrives) << path << ": " << answer.Error();
    EXPECT_EQ(answer.Body(), arrives ? "here" : "") << path;
  }
}

TEST_F(HttpTest, TheLengthCanBeAskedAheadOfADownload) {
  Server server(Reply);
  Http length({.address = server.address + "/res5.zip", .method = HttpRequest::Method::Head});
  ASSERT_TRUE(Wait(length));
  EXPECT_EQ(length.Length(), 300000);
  Http answer({.address = server.address + "/res5.zip", .file = file});
  ASSERT_TRUE(Wait(answer));
  EXPECT_TRUE(answer.Ok()) << answer.Error();
  EXPECT_EQ(answer.Progress(), 1);
  EXPECT_EQ(Files::Read(file), std::string(300000, 'x'));
  EXPECT_EQ(Files::List(folder + "/downloads").size(), 1u);
}

TEST_F(HttpTest, TheContentFolderIsServedLikeADownload) {
  std::string content(3'000'000, 'm');
  Files::Write(folder + "/content/maps/map2.zip", content);
  // The query is not part of the file name: this finds maps/map2.zip.
  Http length({.address = "/maps/map2.zip?time=5", .method = HttpRequest::Method::Head});
  Http answer({.address = "/maps/map2.zip?time=5", .file = file});
  std::vector<float> steps = {0};
  while (!answer.Done() && steps.size() < 100) {
    // Until the download is complete, nothing may stand under the final name.
    EXPECT_FALSE(Files::Exists(file));
    Frame();
    EXPECT_GT(answer.Progress(), steps.back());
    steps.push_back(answer.Progress());
  }
  EXPECT_EQ(length.Length(), 3'000'000);
  // The list starts with a zero, so more than 10 entries mean at least 10 frames: a large file is
  // handed out in pieces and does not hold up a single frame.
  EXPECT_GT(steps.size(), 10u);
  EXPECT_EQ(steps.back(), 1);
  EXPECT_EQ(Files::Read(file), content);
}

TEST_F(HttpTest, ADownloadEndsWithItsHostOrSequence) {
  Files::Write(folder + "/content/maps/map2.zip", std::string(3'000'000, 'm'));
  asker.Run(asker.Download(file));
  Frame();
  // The one file is the unfinished download. Switching the host off ends the sequence, and the
  // file must go with it.
  EXPECT_EQ(Files::List(folder + "/downloads").size(), 1u);
  object.SetActive(false);
  Frame();
  EXPECT_TRUE(Files::List(folder + "/downloads").empty());
  object.SetActive(true);
  asker.Run(asker.Download(file));
  // The second download starts afresh and has 30 frames to finish.
  for (int i = 0; i < 30; ++i) Frame();
  EXPECT_EQ(asker.told, "done");

  bool answered = false;
  Http sent = Http::Send(asker, {.address = "maps/map2.zip"}, [&](const Http&) { answered = true; });
  // The request outlives its host here because the test still holds it; it ends as failed, and the
  // callback is not called.
  object.Destroy();
  ASSERT_TRUE(Wait(sent));
  EXPECT_FALSE(sent.Ok());
  EXPECT_FALSE(answered);
}

TEST_F(HttpTest, NothingGetsThroughWhileTheNetworkIsOff) {
  Files::Write(folder + "/content/version.json", "{}");
  Network::SwitchOn(false);
  EXPECT_FALSE(Network::IsReachable());
  std::string error;
  Http::Send(asker, {.address = "version.json"}, [&](const Http& answer) { error = answer.Error(); });
  // Even a failure known at once is told in the next frame, not during Send. The returned request
  // is dropped, yet the callback still comes.
  EXPECT_EQ(error, "");
  Frame();
  EXPECT_EQ(error, "no connection");
  // The switch is shared by the whole process, so it has to be back on for what follows.
  Network::SwitchOn(true);
  Http answer({.address = "version.json"});
  Frame();
  EXPECT_EQ(answer.Body(), "{}");

  // What players say never goes to where downloads come from.
  Http post({.address = "user_sync_data", .method = HttpRequest::Method::Post, .form = {{"id", "7"}}});
  Frame();
  EXPECT_EQ(post.Error(), "no server is set");
}
