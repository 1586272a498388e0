// Our socket.io against that of others: see peer.py.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

#include "engine/app/App.h"
#include "engine/network/SocketIo.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "server/GameServer.h"

namespace {
using State = SocketIo::State;

// Runs peer.py as a child process, with one pipe to its input and one from its output. The
// destructor kills and reaps it, so none outlives its test.
class Peer {
 public:
  explicit Peer(std::vector<std::string> arguments) {
    arguments.insert(arguments.begin(),
                     {"/usr/bin/python3", Files::Program() + "/assets/source/../tests/engine/peer.py"});
    // posix_spawn wants an array that ends in null. The pointers lead into the strings of
    // arguments, which must stay unchanged until the call is done.
    std::vector<char*> pointers;
    for (std::string& argument : arguments) pointers.push_back(argument.data());
    pointers.push_back(nullptr);
    int in[2], out[2];
    // With O_CLOEXEC the child keeps only the copies made on 0 and 1. If it also held the writing
    // end of its own input, it would never see that input end.
    EXPECT_EQ(pipe2(in, O_CLOEXEC) | pipe2(out, O_CLOEXEC), 0);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, in[0], 0);
    posix_spawn_file_actions_adddup2(&files, out[1], 1);
    if (posix_spawn(&id_, pointers[0], &files, nullptr, pointers.data(), environ))
      throw std::runtime_error("no Python");
    posix_spawn_file_actions_destroy(&files);
    // The parent lets go of the child's ends, so reading in Line ends when the child is gone.
    close(in[0]), close(out[1]);
    input_ = in[1], output_ = out[0];
  }
  ~Peer() {
    // SIGKILL also ends a process that a test has stopped with SIGSTOP, so the wait below returns.
    Signal(SIGKILL);
    waitpid(id_, nullptr, 0);
    EndInput(), close(output_);
  }
  void Signal(int signal) const { kill(id_, signal); }
  // Leaves -1 behind, so a second call from the destructor can't close a descriptor that has since
  // got the same number.
  void EndInput() { close(std::exchange(input_, -1)); }
  std::string Line() const {
    std::string line;
    // Reads byte by byte, so nothing of the next line is taken and lost. It blocks until a line is
    // complete; the end of the output gives what has come so far.
    for (char letter; read(output_, &letter, 1) == 1 && letter != '\n';) line += letter;
    return line;
  }

 private:
  pid_t id_ = 0;
  int input_ = -1, output_ = -1;
};

class SocketHost : public Component {};
COMPONENT(SocketHost, Component);

// The game's clock stands still unless a test moves it, so a slow machine runs into no time-out.
bool Comes(const std::function<bool()>& ready, double step = 0) {
  // Gives up after 30000 frames, which take at least 30 real seconds. The step is the game time of
  // one frame.
  for (int frame = 0; frame < 30000 && !ready(); ++frame) {
    App::Frame(step);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return ready();
}

struct SocketIoTest : testing::Test {
  std::shared_ptr<SocketIo> socket;
  std::map<std::string, std::vector<Json>> heard;

  // The callbacks write into `heard`, which still exists while the host goes here.
  ~SocketIoTest() override { Stage::Clear(); }
  void Connect(const std::string& origin, int attempts = -1) {
    heard.clear();
    socket = SocketIo::Connect(Object::Create("Host").Add<SocketHost>(),
                               {.address = origin + "/socket.io/", .reconnectionAttempts = attempts});
    // Each call is noted as one list of its arguments, so heard["error"].back()[0] is the first
    // argument of the latest error.
    for (const char* event :
         {"connect", "disconnect", "reconnect", "reconnect_attempt", "error", "echo", "pong"})
      socket->On(event, [=, this](const auto& arguments) { heard[event].push_back(Json::List(arguments)); });
  }
  // Counts from the last Connect, which empties the notes, and not from this call.
  bool Hears(const char* event, size_t times = 1, double step = 0) {
    return Comes([&] { return heard[event].size() >= times; }, step);
  }
};
}  // namespace

TEST_F(SocketIoTest, SpeaksWithAForeignServerAndFindsItAgain) {
  std::optional<Peer> peer(std::vector<std::string>{"serve", "0"});
  // Port 0 lets the system pick a free one, which the peer tells in its first line.
  const std::string port = peer->Line();
  Connect("http://127.0.0.1:" + port);
  const Json sent = Json::List({"Grüße 🍩 \"\\\n", 7, Json::Object({{"long", std::string(200000, 'x')}})});
  socket->Emit("echo", sent.Items());  // before it is open
  ASSERT_TRUE(Hears("echo"));
  EXPECT_EQ(heard["echo"][0], sent);
  EXPECT_TRUE(Hears("pong", 3));

  // None of these may reach the echo callback or end the connection. The padded packet after them
  // is the second echo and "last" the third, so a stray one would shift the order.
  for (const char* broken : {"2", "2[", "2{}", "2[]", "2[1]", "2/other,[\"echo\"]", "9", "51-[\"echo\"]", ""})
    socket->Emit("raw", {broken, 1});
  socket->Emit("raw", {"2[\"echo\"]" + std::string(1000, ' '), 1});  // is good
  socket->Emit("raw", {"x", 20 << 20});
  socket->Emit("raw", {"217[\"echo\",\"last\"]", 1});
  ASSERT_TRUE(Hears("echo", 3));
  EXPECT_EQ(heard["echo"][2], Json::List({"last"}));
  EXPECT_TRUE(heard["disconnect"].empty());

  peer.reset();
  ASSERT_TRUE(Hears("disconnect"));
  // Game time has to move here, or the pauses between attempts would never pass.
  ASSERT_TRUE(Hears("reconnect_attempt", 3, 0.1));
  peer.emplace(std::vector<std::string>{"serve", port});
  ASSERT_EQ(peer->Line(), port);
  // A smaller step than before, so that the time-outs of the game's clock don't outrun the real
  // answer.
  ASSERT_TRUE(Hears("connect", 2, 0.002));
  EXPECT_EQ(heard["reconnect"].size(), 1);
  socket->Emit("echo", {"again"});
  EXPECT_TRUE(Hears("echo", 4));

  // A server that hangs is given up, and holds up no frame meanwhile.
  peer->Signal(SIGSTOP);
  // Some ten million bytes for a peer that reads nothing, so sending can't simply finish into
  // buffers.
  for (int i = 0; i < 50; ++i) socket->Emit("echo", sent.Items());
  ASSERT_TRUE(Hears("disconnect", 2, 0.1));
  ASSERT_TRUE(Hears("error", heard["error"].size() + 1, 0.1));
  EXPECT_EQ(heard["error"].back()[0]["message"], "no answer in time");
}

TEST_F(SocketIoTest, TrustsOnlyAKnownCertificateOfTheRightName) {
  const std::string file = Cat(testing::TempDir(), "certificate", getpid());
  ASSERT_EQ(std::system(Cat("openssl req -x509 -newkey ed25519 -nodes -subj /CN=localhost -keyout '", file,
                            "' -out '", file, "' 2>/dev/null")
                            .c_str()),
            0);
  const Peer peer({"serve", "0", file});
  const std::string port = peer.Line();
  auto opens = [&](const char* host) {
    // With no further attempts allowed, a refusal is final and the state leaves Opening either
    // way.
    Connect(Cat("https://", host, ":", port), 0);
    EXPECT_TRUE(Comes([&] { return socket->GetState() != State::Opening; }));
    return socket->GetState() == State::Open;
  };
  // First the certificate is unknown, then it is known but made out to another name, and only the
  // third try has both right.
  EXPECT_FALSE(opens("localhost"));
  setenv("SSL_CERT_FILE", file.c_str(), true);
  EXPECT_FALSE(opens("127.0.0.1"));
  EXPECT_TRUE(opens("localhost"));
  socket->Emit("echo", {"🔒"});
  EXPECT_TRUE(Hears("echo"));
  Files::Remove(file);
}

TEST_F(SocketIoTest, AForeignClientChatsOnOurServerAndAnswersItsPings) {
  GameServer server({.file = ":memory:"});
  Peer peer({"visit", server.Origin()});
  ASSERT_EQ(peer.Line(), "said");
  auto quietTicks = [&] {
    int ticks = -1;
    server.Do([&](ServerState& state) { ticks = state.memory.sockets.at(0).lock()->quietTicks; });
    return ticks;
  };
  // The ticks raise the count of quiet ones, and the answer of the client has to bring it back to
  // 0.
  for (int second = 0; second < 25; ++second) server.Tick();
  EXPECT_TRUE(Comes([&] { return quietTicks() == 0; }));
  peer.EndInput();
  EXPECT_EQ(peer.Line(), "done");
}
