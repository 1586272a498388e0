// Prints how long things take, as `name value` in milliseconds. figures.txt plays the game to where each is
// measured.
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <map>

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "game/app/LoadingNew.h"
#include "game/app/Zestoria.h"
#include "game/core/GameConstan.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/social/chat/ChatController.h"
#include "game/ui/popups/PopupBase.h"

namespace {
using Time = std::chrono::steady_clock;
constexpr const char* began = "BENCH_BEGAN";  // when this process was started

double Now() { return std::chrono::duration<double, std::milli>(Time::now().time_since_epoch()).count(); }

// The best of five rounds: what disturbs a round only ever makes it slower.
double Best(int times, const std::function<void()>& work) {
  double best = 1e9;
  for (int round = 0; round < 5; ++round) {
    const double start = Now();
    for (int i = 0; i < times; ++i) work();
    best = std::min(best, (Now() - start) / times);
  }
  return best;
}
void StageFrame() { Stage::Frame(1.0 / 60); }

class BenchClock : public Component {
 public:
  float time = 0, fill = 0;
  int done = 0;
  FIELDS(BenchClock, time, fill, done)
  void OnFrame() override {
    time += float(Clock::Delta());
    fill = time / 4;
    if (time >= 4) time = 0, ++done;
  }
};
COMPONENT(BenchClock, Component);

// The frame of a scene that holds 2,000 objects made by `fill`.
double Crowd(const std::function<void(Object&)>& fill) {
  Object& crowd = Object::Create("Crowd");
  for (int i = 0; i < 2000; ++i) fill(Object::Create("One", &crowd));
  StageFrame();
  const double frame = Best(60, StageFrame);
  crowd.Destroy();
  StageFrame();
  return frame;
}

double Popup() {
  Object& popup = Object::Create("Popup", &Stage::Shelf());
  for (int i = 1; i < 60; ++i) {
    Object& item = Object::Create(Cat("item", i), &popup);
    item.pos = {float(i) * 3, float(i) * 2};
    item.Add<Image>();
  }
  constexpr int together = 50;  // they are buried at the end of the frame
  return Best(6,
              [&] {
                for (int i = 0; i < together; ++i) popup.Copy(&Stage::Root()).Destroy();
                StageFrame();
              }) /
         together;
}

// From the call to the end of the first frame, of the popup that is made of most.
double OpenPopup() {
  Object* fullest = nullptr;
  size_t most = 0;
  for (const std::string& path : Templates::Paths()) {
    Object* popup = Templates::Find(path);
    const size_t parts = popup && popup->Get<PopupBase>() ? popup->AllBelow<Component>().size() : 0;
    if (parts > most) fullest = popup, most = parts;
  }
  return Best(1, [&] {
    Object& popup = fullest->Copy(&Stage::Root());
    popup.SetActive(true);
    StageFrame();
    popup.Destroy();
  });
}

// From the map to the running level and back, whichever takes more work. Covers fade meanwhile: their frames
// are counted, their time is not waited for.
double Switch() {
  double most = 0;
  for (int scene : {GameConstan::id_MainScene, GameConstan::id_map1}) {
    const double start = Now();
    LoadingNew::Instance->LoadingData(scene);
    while (LoadingNew::isStartLoading) Scenario::Frame();
    Scenario::Frame();
    Screen::Draw();
    most = std::max(most, Now() - start);
    Scenario::Wait(3);
  }
  return most;
}

// The share of drawing in a frame, over a second of them.
double Drawing(const std::function<void()>& frame) {
  double drawing = 0;
  Stage::draw = [&] {
    const double start = Now();
    Screen::Draw();
    drawing += Now() - start;
  };
  constexpr int frames = 60;
  for (int i = 0; i < frames; ++i) frame();
  Stage::draw = nullptr;
  return drawing / frames;
}

// While the map is dragged by a whole screen, and by parts of pixels: all of it changes in every frame.
double Scroll() {
  Vec2 finger = Screen::Size() * Vec2{0.85f, 0.62f};  // clear of the buttons
  Screen::Draw();
  Taps::Press(0, finger);
  const double drawing = Drawing([&] {
    finger.x -= 21.3f;
    Taps::Move(0, finger);
    StageFrame();
  });
  Taps::Release(0);
  return drawing;
}

// While a decorated place is dragged, and zoomed in and out.
double Pan() {
  Vec2 finger = Screen::Size() * Vec2{0.85f, 0.5f};
  int frame = 0;
  Screen::Draw();
  Taps::Press(0, finger);
  const double drawing = Drawing([&] {
    finger.x -= 15.3f;
    Taps::Move(0, finger);
    Taps::Wheel(finger, ++frame <= 30 ? -0.125f : 0.125f);
    StageFrame();
  });
  Taps::Release(0);
  return drawing;
}

// A whole frame while the open chat, with so many messages of all kinds, scrolls a screen in a third of a
// second.
double Chat(int count) {
  std::vector<MessageData> messages;
  for (int i = 0; i < count; ++i) {
    MessageData message{.user_id = 1 + i % 7, .fullname = Cat("Chef ", i % 7), .avatar_id = 1 + i % 2};
    message.request_type = i % 10 == 4 ? MESSAGE_TYPE::HEART : MESSAGE_TYPE::CHAT;
    if (i % 10 == 7) message.sticker_id = message.sticker_cate = 1;
    for (int sentence = 0; sentence <= i % 5 / 2; ++sentence)
      message.msg += Cat("I have won level ", i, " with three stars. ");
    messages.push_back(message);
  }
  ChatController& chat = *ChatController::instance;
  chat.OnGetCurrentMsgEvent(messages);
  auto& view = chat.scrollMsg->object().Need<ScrollView>();
  Stage::draw = [] { Screen::Draw(); };
  int frame = 0;
  const double time = Best(200, [&] {
    view.MoveBy({0, frame++ % 200 < 100 ? -21.3f : 21.3f});
    StageFrame();
  });
  Stage::draw = nullptr;
  return time;
}

const std::map<std::string, double (*)()> figures = {
    {"start_ms", [] { return Screen::Draw(), Now() - std::atof(std::getenv(began)); }},
    {"popup_ms", Popup},
    {"open_ms", OpenPopup},
    {"switch_ms", Switch},
    {"clocks_ms", [] { return Crowd([](Object& one) { one.Add<BenchClock>(); }); }},
    {"tweens_ms",
     [] { return Crowd([](Object& one) { Tween::Move(one, {100, 50}, 1000).SetEase(Ease::OutBack); }); }},
    // One value of the save of a player who has many.
    {"save_ms",
     [] {
       DataCurrency& currency = DataManager::m_DataCurrency;
       for (int i = 0; i < 50; ++i) currency.SetInt(Cat("ExChanged__", i), i);
       return Best(1000, [&] { currency.Gems += 1; });
     }},
    // The first time: later, most of them are still there.
    {"tables_ms",
     [] {
       const double start = Now();
       ConnectDB::LoadDataGame();
       return Now() - start;
     }},
    // Of whatever the scenario shows at that moment.
    {"level_ms", [] { return Best(60, StageFrame); }},
    {"draw_ms", [] { return Drawing(StageFrame); }},
    {"scroll_ms", Scroll},
    {"pan_ms", Pan},
    {"chat_ms", [] { return Chat(1000); }},
    {"short_chat_ms", [] { return Chat(50); }},
};

const bool added = Scenario::Add("measure", [](const std::string& name) {
  const auto figure = figures.find(name);
  if (figure == figures.end()) throw std::runtime_error(Cat("there is no figure '", name, "'"));
  std::printf("%s %.4f\n", name.c_str(), figure->second());
  std::fflush(stdout);
});
}  // namespace

int main(int count, char** arguments) {
  if (!std::getenv(began)) {
    setenv(began, Cat(Now()).c_str(), 1);
    execv("/proc/self/exe", arguments);
  }
  std::vector<char*> all(arguments, arguments + count);
  std::string option = "--scenario", file = BENCH_SCENARIO;
  if (count == 1) all.insert(all.end(), {option.data(), file.data()});
  all.push_back(nullptr);
  return App::Run(int(all.size()) - 1, all.data(), Zestoria());
}
