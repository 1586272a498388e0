#include "tests/play/Follow.h"

#include "engine/app/Lookup.h"
#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/time/Clock.h"
#include "game/decoration/SelectOptionController.h"
#include "game/tutorial/AutoTutorial.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/popups/Notices.h"

namespace {
constexpr double kRead = 0.6, kLongest = 90;  // seconds

std::string album;  // the name of the pictures that are taken of the steps; empty: none
int pictures = 0;
bool waited = false;  // in the last frame

const Object* WhatToTap() {
  if (const NamePopup* question = Object::FindAny<NamePopup>()) return question->object().FindDeep("OK");
  const TutorialManage* overlay = TutorialManage::Instance.Get();
  if (!overlay || !overlay->parent->IsShown()) return nullptr;
  if (const Object& hand = overlay->handEffect->object(); hand.IsShown()) return &hand;
  if (const Object& mark = *overlay->conversationTutorial->tapToContinue; mark.IsShown()) return &mark;
  // In the decoration's lesson the choice of a look is free.
  const SelectOptionController* looks = SelectOptionController::Instance.Get();
  if (!looks || !overlay->isTutorial || overlay->panelBlock->IsShown()) return nullptr;
  return &(looks->Option == 1 ? looks->btnOption3 : looks->btnOption1)->object();
}

// A step that goes on by itself.
bool IsWaiting() {
  const TutorialManage* overlay = TutorialManage::Instance.Get();
  return overlay && overlay->conversationTutorial->panel->IsShown() && !WhatToTap();
}

void TapOn(const Object& object) {
  const Vec2 point = Screen::Bounds(object).Center();
  const Skeleton* hand = object.Get<Skeleton>();
  for (int taps = hand && hand->Current() == "2click" ? 2 : 1; taps > 0; --taps)
    Scenario::TapAt(point.x, point.y);
}

void Until(const std::function<bool()>& done, const std::function<void()>& step, const char* failure) {
  for (const double end = Clock::Real() + kLongest; !done(); step())
    if (Clock::Real() > end) throw std::runtime_error(failure);
}
}  // namespace

void FollowHand() {
  const bool waits = IsWaiting(), began = !std::exchange(waited, waits) && waits;
  if (!WhatToTap() && !began) return Scenario::Frame();
  Scenario::Wait(kRead);
  const Object* target = WhatToTap();
  if (!album.empty() && (target || IsWaiting()))
    Scenario::Picture(Cat(album, pictures < 9 ? "_0" : "_", pictures + 1, ".png")), ++pictures;
  if (target) TapOn(*target);
}

// follow: waits for a tutorial, and does what it and those after it say. Also: follow until Popup.
static const bool follow = Scenario::Add("follow", [](const std::string& rest) {
  std::string seen;
  if (rest.starts_with("until "))
    return Until([&] { return Lookup::Holds(rest.substr(6), seen); }, FollowHand, "the hand never led there");
  Until(TutorialManage::IsRunning, Scenario::Frame, "no tutorial came");
  Until([] { return !TutorialManage::IsRunning(); }, FollowHand, "the tutorial does not end");
});

// album first: from now on each step that is followed gets a picture, first_01.png and so on.
static const bool named = Scenario::Add("album", [](const std::string& rest) { album = rest, pictures = 0; });

// lesson TutorialBoot4: starts it here and now.
static const bool lesson = Scenario::Add("lesson", [](const std::string& rest) {
  if (TypeMoreTutorial type; FromName(rest, type)) MoreTutorialBase::Start(type);
  else throw std::runtime_error("there is no tutorial " + rest);
});

// hint: waits for the idle hand, and taps where it points.
static const bool hint = Scenario::Add("hint", [](const std::string&) {
  Until([] { return bool(AutoTutorial::Instance->hand); }, Scenario::Frame, "no hint came");
  TapOn(*AutoTutorial::Instance->hand);
});
