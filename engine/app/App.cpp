#include "engine/app/App.h"

#include <fcntl.h>
#include <malloc.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "engine/app/Scenario.h"
#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/device/DeviceCard.h"
#include "engine/device/Settings.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sprites.h"
#include "engine/draw/Words.h"
#include "engine/draw/Writing.h"
#include "engine/network/Http.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"

namespace {
constexpr const char* help = R"(Usage: zestoria [options]

  --fullscreen       start in full screen; F11 changes it
  --size WxH         the window's size
  --scene NAME       start with this scene
  --data FOLDER      keep saves and settings here; else they are in ~/.local/share and ~/.config
  --scenario FILE    play a scenario without a window, as fast as it can
  --watch            show the scenario in a window, at the game's speed
  --shots FOLDER     where the scenario's pictures go (.)
  --help             tell this
)";

struct Options {
  std::string scenario, shots = ".", data, scene, from;
  int width = 0, height = 0;  // 0: as the settings say
  bool fullScreen = false, watch = false;
};

// Of scenarios that were given none: a fresh folder, which goes at the end.
std::string passingFolder;

std::vector<std::string> commandLine;
std::vector<std::function<void()>> services;
bool running = true;
std::chrono::duration<double> shortest(1.0 / 60);  // frame

// False when the program should not go on; `result` is then its exit code.
bool ReadOptions(Options& options, int& result) {
  std::string size;
  const std::pair<std::string_view, std::string*> withValue[] = {
      {"--size", &size},
      {"--scene", &options.scene},
      {"--data", &options.data},
      {"--scenario", &options.scenario},
      {"--shots", &options.shots},
      // From a scenario that started the program again: where it goes on, and in which folder.
      {"--from", &options.from},
      {"--passing", &passingFolder}};
  auto complain = [&](const std::string& name, const char* what) {
    std::fprintf(stderr, "zestoria: %s %s; --help tells all\n", name.c_str(), what);
    result = 2;
    return false;
  };
  for (size_t i = 1; i < commandLine.size(); ++i) {
    const std::string& name = commandLine[i];
    auto found = std::find_if(std::begin(withValue), std::end(withValue),
                              [&](const auto& option) { return option.first == name; });
    if (found != std::end(withValue)) {
      if (++i == commandLine.size() || commandLine[i].empty() || commandLine[i].starts_with("--"))
        return complain(name, "lacks its value");
      *found->second = commandLine[i];
    } else if (name == "--fullscreen") {
      options.fullScreen = true;
    } else if (name == "--watch") {
      options.watch = true;
    } else if (name == "--help" || name == "-h") {
      std::fputs(help, stdout);
      result = 0;
      return false;
    } else {
      return complain(name, "is no option");
    }
  }
  if (size.empty()) return true;
  const size_t by = std::min(size.find('x'), size.size());
  if (!ReadNumber(size.substr(0, by), options.width) || !ReadNumber(size.substr(by + 1), options.height) ||
      !Settings::IsWindowSize(options.width, options.height))
    return complain(Cat("--size ", size), "is no size such as 1334x750");
  return true;
}

// Two games that share a save would each undo what the other one writes.
bool RunsAlready() {
  const int lock = open(Cat(Files::Data(), "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  return lock >= 0 && flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

// A player does not see the log.
void TellWhenNothingIsKept() {
  static bool told = false;
  static double nextTry = 0;
  if (!Preferences::AreKept() && Clock::Real() >= nextTry) {
    nextTry = Clock::Real() + 2;
    Preferences::TryAgain();
  }
  if (std::exchange(told, !Preferences::AreKept()) || Preferences::AreKept()) return;
  DeviceCard::Show({.title = Words::Get("Device/NotSaved"),
                    .text = Words::Get("Device/NotSavedWords", {{"", Files::Data()}}),
                    .buttons = {Words::Get("Device/PlayOn")},
                    .answer = [](int) {}});
}

// The first touch of a page of memory costs more than unpacking a picture into it, most of all in a virtual
// machine. So pictures come from the heap, where one takes the place of another, and that has huge pages.
void PrepareHeap() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TOP_PAD, 256 << 20);  // addresses only: memory is what gets touched
  const uintptr_t start = uintptr_t(sbrk(0));
  void* volatile growth = std::malloc(4 << 20);
  madvise(reinterpret_cast<void*>(start), uintptr_t(sbrk(0)) - start, MADV_HUGEPAGE);
  std::free(growth);
}

// The heap keeps what the last scene needed and the next one doesn't, scattered between what lives on. It
// goes back to the machine once the next scene shows and its cover is about to lift.
void GiveBackMemory() {
  static std::string scene;
  static double due = 0;
  if (scene != Scenes::Current()) {
    scene = Scenes::Current();
    due = Clock::Real() + 0.5;
  }
  if (Clock::Real() < due) return;
  due = Clock::Real() + 60;  // a long stay in one scene leaves as much; this takes less than a frame
  Pictures::ForgetUnseen();
  malloc_trim(0);
}

// Sleeps until the next frame is due, and tells the seconds since the last.
double AwaitFrame() {
  using Time = std::chrono::steady_clock;
  static auto last = Time::now(), next = last;
  // What one frame sleeps too long the next one makes up for.
  next = std::max(next + std::chrono::duration_cast<Time::duration>(shortest), last);
  std::this_thread::sleep_until(next);
  const auto before = std::exchange(last, Time::now());
  return std::chrono::duration<double>(last - before).count();
}

void Loop() {
  while (running) {
    App::Frame(AwaitFrame());
    TellWhenNothingIsKept();
  }
}
}  // namespace

void App::OnFrame(std::function<void()> step) { services.push_back(std::move(step)); }
void App::SetFrameRate(int perSecond) { shortest = std::chrono::duration<double>(1.0 / perSecond); }

void App::Frame(double seconds) {
  if (Window::IsOpen() && !Window::Listen()) running = false;
  if (Window::IsHidden()) return;
  Network::Step();
  for (auto& step : services) step();
  Scenes::Step();
  Stage::Frame(seconds);
  if (Window::IsOpen()) Window::Show(), GiveBackMemory();
}

void App::StartAgain(std::vector<std::string> options) {
  Stage::Quit();
  Preferences::Close();
  std::vector<std::string> all = commandLine;
  for (size_t i = 1; i + 1 < all.size();)
    if (all[i] == "--from" || all[i] == "--passing")
      all.erase(all.begin() + long(i), all.begin() + long(i) + 2);
    else ++i;
  all.insert(all.end(), options.begin(), options.end());
  if (!passingFolder.empty()) all.insert(all.end(), {"--passing", passingFolder});
  std::vector<char*> arguments;
  for (std::string& one : all) arguments.push_back(one.data());
  arguments.push_back(nullptr);
  std::fflush(nullptr);
  execv("/proc/self/exe", arguments.data());
  std::perror("zestoria: can't start again");
  std::exit(1);
}

int App::Run(int count, char** arguments, const Program& program) {
  PrepareHeap();
  commandLine.assign(arguments, arguments + count);
  Options options;
  int result = 0;
  if (!ReadOptions(options, result)) return result;

  bool plays = !options.scenario.empty();
  if (plays && options.data.empty()) {
    if (passingFolder.empty()) {
      passingFolder = std::filesystem::temp_directory_path().string() + "/zestoria-XXXXXX";
      if (!mkdtemp(passingFolder.data())) {
        std::perror("zestoria: can't make a folder for the scenario");
        return 1;
      }
    }
    options.data = passingFolder;
  }
  if (!options.data.empty()) Files::UseFolder(options.data);
  if (!plays && RunsAlready()) {
    std::fputs("zestoria: the game runs already\n", stderr);
    return 1;
  }
  const Settings& settings = Settings::Get();
  const bool isSizeSet = options.width || settings.isSizeSet;
  if (!options.width) options.width = settings.width, options.height = settings.height;
  options.fullScreen |= settings.fullScreen;
  if (!plays || options.watch) {
    if (!Window::Open(program.name, options.width, options.height, options.fullScreen, !isSizeSet)) {
      std::fputs(
          "zestoria: there is no display to open a window on. A scenario plays without one:\n"
          "  zestoria --scenario tests/scenarios/demo.txt --shots /tmp\n",
          stderr);
      return 1;
    }
  } else {
    Screen::SetSize(options.width, options.height);
  }
  Preferences::Open(Files::Data() + "/save.db");
  Sprites::Open(Files::Asset("art"));
  Window::SetIcon("app_icon");
  TextStyles::Load();
  if (Window::IsOpen()) Sound::Open();
  Stage::input = Taps::Step;
  if (Window::IsOpen()) Stage::draw = Screen::Draw;
  if (plays && options.watch) OnFrame(AwaitFrame);

  Network::lockstep = plays;
  if (program.prepare) program.prepare();

  bool fine = true;
  if (plays) {
    fine = Scenario::Play(options.scenario, options.shots, options.from, program.start);
  } else {
    if (options.scene.empty()) program.start();
    else Scenes::ShowNow(options.scene);
    fine = !Scenes::Current().empty();
    if (fine) Loop();
    Stage::Pause();  // as on a phone, where a game is in the background before it is closed
  }
  Stage::Quit();
  Preferences::Close();  // what objects write as they go is no play
  Stage::Clear();
  Sound::Close();
  Sprites::Close();
  Window::Close();
  if (!passingFolder.empty()) Files::Remove(passingFolder);
  return fine ? 0 : 1;
}
