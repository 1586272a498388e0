#include "engine/app/App.h"

#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "engine/app/Scenario.h"
#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/device/Settings.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sprites.h"
#include "engine/draw/Writing.h"
#include "engine/network/Http.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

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
  for (size_t i = 1; i < commandLine.size(); ++i) {
    const std::string& name = commandLine[i];
    auto value = [&]() -> std::string { return i + 1 < commandLine.size() ? commandLine[++i] : ""; };
    if (name == "--help" || name == "-h") {
      std::fputs(help, stdout);
      result = 0;
      return false;
    }
    if (name == "--passing") passingFolder = value();  // from a scenario that started the program again
    else if (name == "--fullscreen") options.fullScreen = true;
    else if (name == "--watch") options.watch = true;
    else if (name == "--scene") options.scene = value();
    else if (name == "--data") options.data = value();
    else if (name == "--scenario") options.scenario = value();
    else if (name == "--shots") options.shots = value();
    else if (name == "--from") options.from = value();  // where it goes on
    else if (std::string size = name == "--size" ? value() : ""; size.find('x') != size.npos) {
      options.width = std::max(IntOf(size.substr(0, size.find('x'))), 320);
      options.height = std::max(IntOf(size.substr(size.find('x') + 1)), 180);
    } else {
      std::fprintf(stderr, "zestoria: '%s' is no option, or lacks its value; --help tells all\n",
                   name.c_str());
      result = 2;
      return false;
    }
  }
  return true;
}

void Loop() {
  using Time = std::chrono::steady_clock;
  auto last = Time::now();
  while (running) {
    std::this_thread::sleep_until(last + std::chrono::duration_cast<Time::duration>(shortest));
    auto now = Time::now();
    App::Frame(std::chrono::duration<double>(now - last).count());
    last = now;
  }
}
}  // namespace

void App::OnFrame(std::function<void()> step) { services.push_back(std::move(step)); }
void App::Quit() { running = false; }
void App::SetFrameRate(int perSecond) { shortest = std::chrono::duration<double>(1.0 / perSecond); }
bool App::HasWindow() { return Window::IsOpen(); }
void App::SetFullScreen(bool full) { Window::SetFullScreen(full); }

void App::Frame(double seconds) {
  if (Window::IsOpen() && !Window::Listen()) running = false;
  Network::Step();
  for (auto& step : services) step();
  Scenes::Step();
  Stage::Frame(seconds);
  if (Window::IsOpen()) Window::Show();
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
  commandLine.assign(arguments, arguments + count);
  Options options;
  int result = 0;
  if (!ReadOptions(options, result)) return result;

  bool plays = !options.scenario.empty();
  if (plays && options.data.empty()) {
    if (passingFolder.empty())
      passingFolder = Cat(std::filesystem::temp_directory_path().string(), "/zestoria-", getpid());
    options.data = passingFolder;
  }
  if (!options.data.empty()) Files::UseFolder(options.data);
  const Settings& settings = Settings::Get();
  if (!options.width) options.width = settings.width, options.height = settings.height;
  options.fullScreen |= settings.fullScreen;
  if (!plays || options.watch) {
    if (!Window::Open(program.name, options.width, options.height, options.fullScreen)) {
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
  TextStyles::Load();
  if (Window::IsOpen()) Sound::Open();
  Stage::input = Taps::Step;
  if (Window::IsOpen()) Stage::draw = Screen::Draw;

  bool fine = true;
  if (plays) {
    fine = Scenario::Play(options.scenario, options.shots, options.from, program.start);
  } else {
    if (options.scene.empty()) program.start();
    else Scenes::ShowNow(options.scene);
    Loop();
  }
  Stage::Quit();
  Stage::Clear();
  Preferences::Close();
  Sound::Close();
  Sprites::Close();
  Window::Close();
  if (!passingFolder.empty()) Files::Remove(passingFolder);
  return fine ? 0 : 1;
}
