// One player with two devices and a server that answers badly at times. Both games are played in turns,
// action by action, and killed in the midst of what they write. The same seed makes the same week:
//   SEED=7 DAYS=100 build/check/tests --gtest_filter='Week.*'
#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "engine/app/App.h"
#include "engine/app/Scenario.h"
#include "engine/device/DeviceCard.h"
#include "engine/device/Settings.h"
#include "engine/device/Store.h"
#include "engine/network/Http.h"
#include "engine/storage/Files.h"
#include "engine/time/Uptime.h"
#include "game/app/Zestoria.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/data/Receipts.h"
#include "game/level/GameManage.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIServerManager.h"
#include "game/net/Errands.h"
#include "game/net/SavePopups.h"
#include "game/shop/IAPControler.h"
#include "game/social/mail/MailClaim.h"
#include "game/ui/popups/UIController.h"
#include "server/Accounts.h"
#include "server/GameServer.h"
#include "server/Mail.h"
#include "tests/play/Finger.h"
#include "tests/play/Level.h"

namespace {
constexpr int firstLevel = 12, firstBoosters = 3, mails = 60;
constexpr auto gift = "A helping hand";

// What a device is told to do, and what it then looks like.
constexpr const char* words[] = {"looks", "wins", "buys", "claims", "leaves"};
struct Deed {
  enum What { Look, Win, Buy, Claim, Leave } what = Look;
  bool isOnline = true;
  bool isStoreSlow = false;
  int writesToLive = 0;  // the game is killed before the next one; 0: it lives on
  uint64_t chance = 0;
  long long now = 0;
};
struct State {
  int level = 0, purchases = 0, gifts = 0;
  bool isInStep = false;  // with the server, and nothing is on its way
  long long now = 0;
};

// ---- The device's side ----

int writesToLive = 0;

// Before each statement of each database that this process opens.
int Count(unsigned, void*, void*, void*) {
  if (writesToLive > 0 && --writesToLive == 0) raise(SIGKILL);
  return 0;
}
int Watch(sqlite3* database, char**, const void*) {
  return sqlite3_trace_v2(database, SQLITE_TRACE_STMT, Count, nullptr);
}

// As a player closes what has opened by itself. Of two saves the better one is taken.
void Tidy() {
  Scenario::Do("wait 60 for ManageLevel and no LoadingController");
  if (ConfirmLogin::Instance) {
    ConfirmLogin::Instance->onClickConfirm();
    Scenario::Wait(1);
    Scenario::Do("wait 60 for ManageLevel and no LoadingController");
  }
  for (int taps = 0; taps < 4 && Finger::Tap(*UIController::Instance->_parent, {"TapBox", "Close"}); ++taps)
    Scenario::Wait(1);
}

void Win() {
  const int level = GameData::OnGetLevel(1);
  EnterLevel(level, std::min(DataManager::GetLevelStage(1, level) + 1, 3));
  Scenario::Do("wait 60 for GameSetting.isStartGame == true");
  GameManage::Instance->InitGameWin();
  Scenario::Do("wait 20 for Continue");
  Scenario::Do("tap Continue");
  Scenario::Do("wait 60 for UIMapHandle");
}

// One of those that this device has seen; another one may have claimed it since.
void Claim() {
  std::vector<EmailData> gifts = GameSetting::datas;
  std::erase_if(gifts, [](const EmailData& mail) { return mail.title != gift; });
  if (!gifts.empty()) MailClaim::Send(gifts[size_t(Random::Range(0, int(gifts.size())))]);
}

void Do(const Deed& deed) {
  if (const double slept = DateTime{deed.now} - DateTime::UtcNow(); slept > 0) Uptime::Skip(slept);
  Random::Seed(deed.chance);
  Network::SwitchOn(deed.isOnline);
  Store::SetSlow(deed.isStoreSlow);
  Tidy();
  if (deed.what == Deed::Win) Win();
  if (deed.what == Deed::Buy) IAPControler::Buy(GameConstan::IAP_COMBO2, *UIMapHandle::Instance);
  if (deed.what == Deed::Claim) Claim();
  Scenario::Wait(Random::Range(0.f, 5.f));
}

void Expect(int is, int shouldBe, const char* what) {
  if (is != shouldBe) throw std::runtime_error(Cat(what, ": ", is, ", but it should be ", shouldBe));
}

// All that was won and paid for is there, once, at any time.
State CheckBooks() {
  DataCurrency& purse = DataManager::m_DataCurrency;
  const int level = GameData::OnGetLevel(1);
  int keys = 0;
  for (int won = 1; won < level; ++won) {
    const int stars = DataManager::GetLevelStage(1, won);
    if (stars == 0) throw std::runtime_error(Cat("level ", won, " has lost its star"));
    keys += stars >= ConnectDB::GetKeyLevel(won, 1);
  }
  Expect(DataManager::GetWorldMapKeys(1), keys, "keys");
  int paid = firstBoosters;
  const Receipts::Book receipts = Receipts::Here();
  for (const auto& [order, receipt] : receipts)
    for (const Reward& reward : receipt.goods)
      paid += reward.type == REWARD_TYPE::SupperCook ? reward.amount : 0;
  Expect(purse.GetBooster(BOOST_TYPE::BOOST1), paid, "boosters");
  Expect(purse.CountPurchase, int(receipts.size()), "purchases");
  return {
      .level = level,
      .purchases = purse.CountPurchase,
      .gifts = purse.Boost26,
      .isInStep = APIServerManager::Instance->IsSaveOnServer() && Errands::Open<APIUserClaimGift>().empty(),
      .now = DateTime::UtcNow().ms};
}

int line = 0;  // to the test

const bool obeys = Scenario::Add("obey", [](const std::string&) {
  for (Deed deed; read(line, &deed, sizeof deed) == sizeof deed && deed.what != Deed::Leave;) {
    if (writesToLive == 0) writesToLive = deed.writesToLive;  // else it counts since the start
    Do(deed);
    writesToLive = 0;
    const State state = CheckBooks();
    (void)!write(line, &state, sizeof state);
  }
});

// ---- The test's side ----

struct Shared {
  std::atomic<int> port;
  std::atomic<long long> now;
  std::atomic<bool> isLossy;
};
Shared& shared = *static_cast<Shared*>(
    mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));

[[noreturn]] void Serve(const std::string& file, int seed) {
  Accounts::onCreated.push_back([](ServerState& state, int account) {
    for (int i = 0; i < mails; ++i)
      Mail::Send(state, account, {.title = gift, .gift = Mail::Gift({{26, 1}}), .days = 9999});
  });
  GameServer server({.file = file, .clock = [] { return DateTime{shared.now}; }});
  server.Tamper(
      [chance = std::minstd_rand(unsigned(seed))](std::string_view protocol, std::string& text) mutable {
        if (shared.isLossy && !protocol.empty() && chance() % 12 == 0) text.clear();
      });
  shared.port = IntOf(Split(server.Origin(), ':').back());
  for (;;) pause();
}

struct Device {
  std::string folder;
  pid_t game = 0;
  int line = -1;
  bool isNew = true;

  void Start(const Deed& first) {
    int ends[2];
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends), 0);
    line = ends[0];
    game = fork();
    if (game) return void(close(ends[1]));
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    close(ends[0]);
    ::line = ends[1];
    writesToLive = first.writesToLive;
    const std::string script = folder + ".txt", now = Cat("0,", shared.now.load());
    Files::Write(script, isNew
                             ? Cat("map 1 ", firstLevel, "\ncall APIServerManager.LoginByFacebook()\nobey\n")
                             : "wait 60 for UIMapHandle\nundisturbed\nobey\n");
    sqlite3_auto_extension(reinterpret_cast<void (*)()>(Watch));
    Program program = Zestoria();
    program.prepare = [] {
      DeviceCard::show = nullptr;  // says yes
      Settings::Get().standIn = Cat("http://127.0.0.1:", shared.port.load(), "/apix/");
    };
    std::string arguments[] = {"zestoria", "--scenario", script,    "--data", folder,
                               "--from",   now,          "--shots", folder};
    std::vector<char*> all;
    for (std::string& each : arguments) all.push_back(each.data());
    _exit(App::Run(int(all.size()), all.data(), program));
  }

  // Nothing when the game was killed.
  std::optional<State> Tell(const Deed& deed) {
    if (!game) Start(deed);
    State state;
    (void)!write(line, &deed, sizeof deed);
    if (read(line, &state, sizeof state) == sizeof state) {
      isNew = false;
      return state;
    }
    int end = 0;
    waitpid(std::exchange(game, 0), &end, 0);
    close(line);
    EXPECT_TRUE((deed.what == Deed::Leave && end == 0) || (deed.writesToLive && WTERMSIG(end) == SIGKILL))
        << folder << " has ended by itself: " << end;
    return {};
  }
};
}  // namespace

TEST(Week, TwoDevicesLoseNothing) {
  auto setting = [](const char* name, int usual) {
    const char* text = std::getenv(name);
    return text ? IntOf(text, usual) : usual;
  };
  const int seed = setting("SEED", 1), days = setting("DAYS", 7);
  std::mt19937 chance{unsigned(seed)};
  auto draw = [&](int end) { return int(chance() % unsigned(end)); };

  const std::string folder = Cat(testing::TempDir(), "week", getpid()), file = folder + "/server.db";
  Files::MakeFolder(folder);
  shared.now = DateTime::Of(2026, 6, 1, 8).ms;
  const pid_t server = fork();
  if (!server) prctl(PR_SET_PDEATHSIG, SIGKILL), Serve(file, seed);
  while (!shared.port) usleep(1000);

  Device devices[] = {{folder + "/kitchen"}, {folder + "/garden"}};
  int highest = firstLevel;
  auto tell = [&](Device& device, Deed deed) {
    deed.now = shared.now;
    deed.chance = chance();
    const std::optional<State> state = device.Tell(deed);
    std::printf("%s %s%s", Split(device.folder, '/').back().c_str(), words[deed.what],
                deed.isOnline ? "" : " offline");
    if (state) {
      shared.now = std::max(shared.now.load(), state->now);
      highest = std::max(highest, state->level);
      std::printf(": level %d, %d purchases, %d gifts\n", state->level, state->purchases, state->gifts);
    } else {
      std::printf(deed.what == Deed::Leave ? "\n" : " and is killed\n");
    }
    return state;
  };
  for (Device& device : devices) tell(device, {});
  shared.isLossy = true;
  for (int day = 0; day < days && !HasFailure(); ++day) {
    for (int i = 0; i < 5; ++i) {
      shared.now += draw(7'200'000);
      Device& device = devices[draw(2)];
      tell(device, {.what = Deed::What(draw(Deed::Leave + 1)),
                    .isOnline = draw(4) > 0,
                    .isStoreSlow = draw(3) == 0,
                    .writesToLive = draw(4) ? 0 : 1 + draw(200)});
    }
    shared.now = DateTime{shared.now}.Date().AddDays(1).AddSeconds(8 * 3600).ms;
  }

  // Each is opened once more, until both have seen all.
  shared.isLossy = false;
  State last[2];
  for (int i = 0; i < 4 && !HasFailure(); ++i) {
    Device& device = devices[i % 2];
    if (device.game) tell(device, {.what = Deed::Leave});
    for (int tries = 0; tries < 20 && !last[i % 2].isInStep; ++tries)
      if (const auto state = tell(device, {})) last[i % 2] = *state;
    tell(device, {.what = Deed::Leave});
    EXPECT_TRUE(last[i % 2].isInStep);
    if (i < 2) last[i % 2].isInStep = false;
  }
  kill(server, SIGKILL);
  waitpid(server, nullptr, 0);
  int sold = 0;
  for (const Device& device : devices) {
    const std::string books = device.folder + "/store.json";
    if (!Files::Exists(books)) continue;
    const Json store = Json::Parse(Files::Read(books).value_or(""));
    sold += store["sold"].Int();
    EXPECT_EQ(store["unfinished"].Size(), 0u);
  }
  Sql database(file);
  const int claimed =
      2 * mails - database.Row("SELECT count(*) n FROM mails WHERE title = ?", gift)["n"].Int();
  for (const State& state : last) {
    EXPECT_EQ(state.level, highest);
    EXPECT_EQ(state.purchases, sold);
    EXPECT_LE(state.gifts - firstBoosters, claimed);
  }
  Files::Remove(folder);
}
