// What `random` needs of the game: a push now and then, and a record of the popups that it has met.
#include <set>

#include "engine/app/Lookup.h"
#include "engine/app/Scenario.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "game/core/GameSetting.h"
#include "game/level/GameManage.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/path/ManageLevel.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/popups/UIController.h"
#include "tests/play/Finger.h"
#include "tests/play/Follow.h"
#include "tests/play/Player.h"

namespace {
// Until the level has its result, or has stood still for a while.
void Cook() {
  constexpr double longest = 150, patience = 3;  // seconds
  double moved = Clock::Real();
  Player().Play(longest, [&, end = moved + longest] {
    if (Clock::Delta() > 0 && !GameSetting::isOnPause) moved = Clock::Real();
    return Clock::Real() > std::min(end, moved + patience);
  });
}

void Onward() {
  std::string seen;
  if (TutorialManage::IsRunning()) return FollowHand();
  if (GameManage::Instance && GameSetting::isStartGame && Lookup::Holds("free Pause", seen)) return Cook();
  if (ManageLevel::Instance && Lookup::Holds("free Lower/World", seen)) {
    // The newest level, or an earlier one that may still owe its key.
    const int back = Random::Part() < 0.7f ? 0 : Random::Range(1, 4);
    const int index = std::max(ManageLevel::Instance->levelUnlock - 1 - back, 0);
    ManageLevel::Instance->Scrollmap1(index);
    Scenario::Wait(0.2);
    const DragSelectLevel* node = ManageLevel::Instance ? ManageLevel::Instance->Node(index) : nullptr;
    if (node && Finger::Tap(&node->object())) Scenario::Wait(1);
  }
  if (LevelScreen::instance) Finger::Tap(&LevelScreen::instance->btnPlay->object());
}

// A popup keeps taps from the whole screen behind it.
bool HasDark(const Object& popup) {
  const auto isDark = [](const Object* object) {
    const Image* image = object->Get<Image>();
    return image && image->takesTaps && object->anchorMin == Vec2{0, 0} && object->anchorMax == Vec2{1, 1};
  };
  return isDark(&popup) || std::ranges::any_of(popup.Children(), isDark);
}

void ListPopups() {
#define PATH(Operation, path, several) path,
  const std::set<std::string> opened = {POPUPS(PATH)};
  for (const std::string& path : Templates::Paths())
    if (const Object* popup = Templates::Find(path); popup && (opened.contains(path) || HasDark(*popup)))
      Log(Cat("popup ", popup->Name(), " ", path));
}

void NotePopups(const Object& parent) {
  static std::set<std::string> met;
  for (const Object* object : parent.Children()) {
    if (!object->IsShown()) continue;
    const std::string& name = object->Name();
    if (const size_t clone = name.find("(Clone)"); clone != name.npos || HasDark(*object))
      if (const auto [entry, fresh] = met.insert(name.substr(0, clone)); fresh) Log("met " + *entry);
    NotePopups(*object);
  }
}

// onward: does what a tutorial says, plays the level that runs, or begins one, where that is possible now.
const bool onward = Scenario::Add("onward", [](const std::string&) { Onward(); });

// popups all: logs each that there is, as `popup NAME PATH`. popups shown: logs `met NAME`, once for each.
const bool popups = Scenario::Add("popups", [](const std::string& which) {
  if (which == "all") return ListPopups();
  NotePopups(Stage::Root());
  NotePopups(Stage::Survivors());
});
}  // namespace
