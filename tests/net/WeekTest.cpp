// One player with two devices and a server that answers badly at times. Both games are played in turns,
// action by action, and lie open between, also overnight. They are killed in the midst of what they write,
// and their files get damaged. The same seed makes the same week:
//   SEED=7 DAYS=100 build/check/tests --gtest_filter='Week.*'
#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <random>

#include "engine/app/App.h"
#include "engine/app/Scenario.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceCard.h"
#include "engine/device/Settings.h"
#include "engine/device/Store.h"
#include "engine/network/Http.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "engine/time/Uptime.h"
#include "game/app/LoadingController.h"
#include "game/app/LoadingNew.h"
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
#include "game/shop/IAPControler.h"
#include "game/social/mail/MailClaim.h"
#include "server/Accounts.h"
#include "server/GameServer.h"
#include "server/Mail.h"
#include "tests/play/Finger.h"
#include "tests/play/Level.h"
#include "tests/play/Taught.h"

namespace {
constexpr int firstLevel = 12, firstBoosters = 3, mails = 60;
constexpr auto gift = "A helping hand";

// What a device is told to do, and what it then looks like.
constexpr const char* words[] = {"looks", "claims", "lies open",       "wins",
                                 "buys",  "spends", "logs out and in", "leaves"};
struct Deed {
  enum What { Look, Claim, Rest, Win, Buy, Spend, LogOut, Leave } what = Look;  // only from Win on it is play
  bool isOnline = true;
  bool isStoreSlow = false;
  int delay = 0;         // of the server's answers, in seconds
  int writesToLive = 0;  // the game is killed before the next one; 0: it lives on
  uint64_t chance = 0;
  long long now = 0;
};
struct State {
  std::pair<int, int> progress;  // level and stars
  int purchases = 0, gifts = 0;
  bool isRival = true;    // to other devices' saves: it was played on, and the server has not heard of that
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

// A player's next step towards a calm map: takes what is offered, and closes the rest.
void GoOn() {
  if (!LoadingController::Instance)
    Finger::Tap(Stage::Root(), {"Accept", "Continue", "Confirm", "Claim", "TapBox", "Close"});
  Scenario::Wait(0.5);
}

void Await(bool (*isThere)(), const char* what) {
  for (const double end = Clock::Real() + 600; !isThere(); GoOn())
    if (Clock::Real() > end) throw std::runtime_error(Cat("waited for ", what));
}

bool IsOnMap() {
  return UIMapHandle::Instance && !LoadingController::Instance && !LoadingNew::isStartLoading;
}

// The player's save lies here, that of the server's first account.
bool IsAtHome() {
  return DataLoginUtils::SyncUserId == Accounts::firstRealId &&
         DataLoginUtils::SaveUserId == Accounts::firstRealId && !DataSyncUtils::IsDamaged() && IsOnMap();
}

void Win() {
  // At times one that has been won, for another star.
  const int newest = GameData::OnGetLevel(1), level = Random::Range(0, 3) ? newest : Random::Range(1, newest);
  EnterLevel(level, std::min(DataManager::GetLevelStage(1, level) + 1, 3));
  Scenario::Do("wait 60 for GameSetting.isStartGame == true");
  GameManage::Instance->InitGameWin();
  Await(IsOnMap, "the map after a level");
}

bool SkipsFirstLevel() {
  if (GameManage::Instance) Teach(), Scenes::ShowNow("Map1");
  return IsOnMap();
}

// Into the account, also as somebody new: after a logout, or when all was lost.
void Arrive() {
  Await(SkipsFirstLevel, "the map");
  if (DataLoginUtils::SyncLoginType != 1) APIServerManager::Instance->LoginByFacebook();
  Await(IsAtHome, "the account's save");
}

void LogOut() {
  const double unlimited = LevelActions::ImmortalHeartLeft(), start = Clock::Real();
  Network::SwitchOn(true);
  APIServerManager::Instance->DoLogOut();
  LoadingNew::Instance->LoadingData(0);
  Scenario::Wait(1);
  if (Random::Range(0, 2) == 0) {  // somebody else cooks here meanwhile, and may get further
    Await(SkipsFirstLevel, "the map");
    GameData::OnSetLevelUnlock(1, Random::Range(5, 60));
    Win();
    Scenario::Wait(Random::Range(0, 10));
  }
  Arrive();
  if (LevelActions::ImmortalHeartLeft() < unlimited - (Clock::Real() - start) - 1)
    throw std::runtime_error("the logout took unlimited lives away");
}

// A gem for a booster that nothing else brings.
void Spend() {
  SaveTransaction together;
  if (GameConstan::GetGem() == 0) return;
  GameConstan::AddGem("", "", "", -1);
  DataManager::m_DataCurrency.Boost2 += 1;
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
  Network::delay = [delay = deed.delay](const HttpRequest&) { return delay; };
  Store::SetSlow(deed.isStoreSlow);
  if (deed.what != Deed::Rest) {
    Await(IsOnMap, "the map");
    for (int steps = 0; steps < 4; ++steps) GoOn();
  }
  if (deed.what == Deed::Win) Win();
  if (deed.what == Deed::Buy) IAPControler::Buy(GameConstan::IAP_COMBO2, *UIMapHandle::Instance);
  if (deed.what == Deed::Spend) Spend();
  if (deed.what == Deed::Claim) Claim();
  if (deed.what == Deed::LogOut) LogOut();
  Scenario::Wait(Random::Range(0.f, deed.what == Deed::Rest ? 40.f : 5.f));
}

void Expect(int is, int shouldBe, const char* what) {
  if (is != shouldBe) throw std::runtime_error(Cat(what, ": ", is, ", but it should be ", shouldBe));
}

// All that was won, paid for and given is there, once, at any time.
State CheckBooks() {
  DataCurrency& purse = DataManager::m_DataCurrency;
  const int level = GameData::OnGetLevel(1);
  int keys = 0, stars = 0;
  for (int won = 1; won < level; ++won) {
    const int here = DataManager::GetLevelStage(1, won);
    if (here == 0) throw std::runtime_error(Cat("level ", won, " has lost its star"));
    keys += here >= ConnectDB::GetKeyLevel(won, 1);
    stars += here;
  }
  Expect(DataManager::GetWorldMapKeys(1), keys, "keys");
  int purchases = 0;
  std::map<REWARD_TYPE, int> owed = {{REWARD_TYPE::SupperCook, firstBoosters},
                                     {REWARD_TYPE::HelpingHand, firstBoosters}};
  for (const auto& [order, receipt] : Receipts::Here()) {
    purchases += !receipt.isGift;
    for (const Reward& reward : receipt.goods) owed[reward.type] += reward.amount;
  }
  Expect(purse.CountPurchase, purchases, "purchases");
  Expect(purse.Boost1, owed[REWARD_TYPE::SupperCook], "boosters");
  Expect(purse.Boost26, owed[REWARD_TYPE::HelpingHand], "helping hands");
  if (purse.Gems + purse.Boost2 < owed[REWARD_TYPE::Gems]) throw std::runtime_error("gems are lost");
  return {
      .progress = {level, stars},
      .purchases = purchases,
      .gifts = purse.Boost26 - firstBoosters,
      .isRival = DataSyncUtils::HasPlayed(),
      .isInStep = APIServerManager::Instance->IsSaveOnServer() && Errands::Open<APIUserClaimGift>().empty(),
      .now = DateTime::UtcNow().ms};
}

int line = 0;  // to the test

const bool obeys = Scenario::Add("obey", [](const std::string&) {
  Arrive();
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

// What the server knows of the player.
struct Account {
  std::pair<int, int> progress;
  int spent = 0, claimed = 0;  // gems, and gifts

  explicit Account(const std::string& file) {
    constexpr int id = Accounts::firstRealId;
    Sql server(file);
    const Json account = Accounts::Find(server, id);
    progress = {account["level"].Int(), account["stars"].Int()};
    spent =
        server.Row("SELECT text ->> 'boost2' n FROM saves WHERE account = ? AND key = 'cr_i'", id)["n"].Int();
    claimed = mails -
              server.Row("SELECT count(*) n FROM mails WHERE account = ? AND title = ?", id, gift)["n"].Int();
  }
};

struct Device {
  std::string folder;
  pid_t game = 0;
  int line = -1;
  bool isNew = true;
  bool wasSpoiled = false;
  State last;  // that it has told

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
    Files::Write(script, Cat(isNew ? Cat("map 1 ", firstLevel, "\n") : "", "obey\n"));
    if (wasSpoiled)
      WatchErrors([](std::string_view error) {
        return !error.starts_with("saved text") && error.find(" preferences") == error.npos &&
               !error.starts_with("preferences are broken");
      });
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

  // False when the game has ended.
  bool Tell(const Deed& deed) {
    if (!game) Start(deed);
    (void)!write(line, &deed, sizeof deed);
    if (State state; read(line, &state, sizeof state) == sizeof state) {
      last = state;
      isNew = false;
      return true;
    }
    int end = 0;
    waitpid(std::exchange(game, 0), &end, 0);
    close(line);
    EXPECT_TRUE((deed.what == Deed::Leave && end == 0) || (deed.writesToLive && WTERMSIG(end) == SIGKILL))
        << folder << " has ended by itself: " << end;
    if (deed.what != Deed::Leave) last.isRival = true, last.isInStep = false;
    return false;
  }

  // A wrong byte in a text of the save, or a spoiled block of its file. What the server has not seen is
  // nowhere else, so then the notes of what was paid for and claimed are spared.
  void Spoil(auto draw) {
    const std::string file = folder + "/save.db";
    wasSpoiled = true;
    Sql database(file);
    database.RunAll("PRAGMA wal_checkpoint(TRUNCATE)");
    if (database.Row("PRAGMA quick_check(1)")["quick_check"].Text() != "ok")
      return;  // nobody has mended it yet
    if (last.isInStep && draw(2)) {
      constexpr int block = 4096;
      const int blocks = int(Files::Size(file)) / block, at = draw(blocks);
      std::printf("%s: block %d of %d is spoiled\n", folder.c_str(), at, blocks);
      std::fstream(file, std::ios::in | std::ios::out | std::ios::binary)
          .seekp(at * block)
          .write(std::string(block, '\xA5').data(), block);
      return;
    }
    std::vector<Json> texts =
        database.Rows("SELECT key, length(value) length FROM preferences WHERE value GLOB '[[{]?*'");
    if (!last.isInStep)
      std::erase_if(texts, [](const Json& text) {
        const std::string& key = text["key"].Text();
        return key == "store_s" || key == "ERRANDS" || key.starts_with("LeftSave");
      });
    if (texts.empty()) return;  // the game was killed while it made its file anew
    const Json& text = texts[size_t(draw(int(texts.size())))];
    const int at = draw(text["length"].Int());
    std::printf("%s: a wrong byte in %s\n", folder.c_str(), text["key"].Text().c_str());
    database.Run(
        "UPDATE preferences SET value = substr(value, 1, ?1) || char(1) || substr(value, ?1 + 2) "
        "WHERE key = ?2",
        at, text["key"]);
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
  std::pair<int, int> furthest;  // level and stars
  auto tell = [&](Device& device, Deed deed) {
    deed.now = shared.now;
    deed.chance = chance();
    const State before = device.last;
    const int spent = Account(file).spent;
    const bool lives = device.Tell(deed);
    const State& state = device.last;
    std::printf("%s %s%s", Split(device.folder, '/').back().c_str(), words[deed.what],
                deed.isOnline ? "" : " offline");
    if (!lives) return void(std::printf(deed.what == Deed::Leave ? "\n" : " and is killed\n"));
    shared.now = std::max(shared.now.load(), state.now);
    furthest = std::max(furthest, state.progress);
    std::printf(": level %d, %d stars, %d purchases, %d gifts%s\n", state.progress.first,
                state.progress.second, state.purchases, state.gifts, state.isInStep ? "" : " ...");
    if (!before.isRival && deed.what <= Deed::Rest && state.purchases == before.purchases)
      EXPECT_GE(Account(file).spent, spent)
          << "a device on which nobody has played takes back what gems bought";
  };
  for (Device& device : devices) tell(device, {});
  shared.isLossy = true;
  auto rest = [&](Device& device) {
    if (device.game)
      tell(device, {.what = Deed::Rest, .isOnline = draw(4) > 0, .delay = draw(3) ? 0 : draw(15)});
  };
  for (int day = 0; day < days && !HasFailure(); ++day) {
    std::printf("-- day %d\n", day);
    for (int i = 0; i < 5; ++i) {
      shared.now += draw(7'200'000);
      const int which = draw(2);
      Device& device = devices[which];
      if (draw(8) == 0) {
        if (device.game) tell(device, {.what = Deed::Leave});
        if (!device.last.isInStep)  // then levels are lost that only this one knew
          furthest = std::max(Account(file).progress, devices[1 - which].last.progress);
        device.Spoil(draw);
      }
      tell(device, {.what = Deed::What(draw(Deed::Leave + 1)),
                    .isOnline = draw(4) > 0,
                    .isStoreSlow = draw(3) == 0,
                    .delay = draw(3) ? 0 : draw(15),
                    .writesToLive = draw(4) ? 0 : 1 + draw(200)});
      if (draw(2)) rest(devices[1 - which]);
    }
    shared.now = DateTime{shared.now}.Date().AddDays(1).AddSeconds(60).ms;
    for (Device& device : devices) rest(device);
    shared.now += 8 * 3'600'000;
  }

  // Each is opened once more, until both have seen all.
  shared.isLossy = false;
  for (int i = 0; i < 4 && !HasFailure(); ++i) {
    Device& device = devices[i % 2];
    if (device.game) tell(device, {.what = Deed::Leave});
    device.last.isInStep = false;
    for (int tries = 0; tries < 20 && !device.last.isInStep; ++tries) tell(device, {});
    EXPECT_TRUE(device.last.isInStep);
    tell(device, {.what = Deed::Leave});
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
  for (const Device& device : devices) {
    EXPECT_EQ(device.last.progress, furthest);
    EXPECT_EQ(device.last.purchases, sold);
    EXPECT_EQ(device.last.gifts, Account(file).claimed);
  }
  if (!HasFailure()) Files::Remove(folder);  // its pictures show what went wrong
}
