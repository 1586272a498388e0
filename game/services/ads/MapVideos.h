#pragma once
// The day's videos of the map, which the bubbles, the panel behind the video button and the lucky draw share.
// Once they are used up, the next come at 23:59.
#include <string>

#include "engine/controls/Button.h"
#include "engine/draw/Image.h"
#include "engine/time/Clock.h"
#include "game/data/Rewards.h"
#include "game/ui/motion/Motion.h"

struct MapVideos {
  static int Left();
  static Reward Next();     // of the kind of the bubble that was tapped last
  static void Count();      // one is used; after the last the wait begins
  static void Reset();      // all are back
  static bool AreUsedUp();  // and the next are waited for; on a later day all are back

  static DateTime EndOfWait() { return DateTime::Now().Date().AddSeconds(86400 - 60); }
};

// Brings them back when a day begins, or on its first visit, also when some were left.
class LoadData : public Component {
 public:
  void CheckDayVideoAds();
  void OnCreated() override;
  void OnStarted() override { CheckDayVideoAds(); }
};

// The video button and the guest of the day, among the map's buttons. Events tell them how things stand.
class VideoButtons : public Component {
 public:
  Ref<Button> button;
  Ref<Text> caption, badge;
  Ref<Object> guest;
  int guestFromLevel = 5;  // of world 1
  FIELDS(VideoButtons, button, caption, badge, guest, guestFromLevel, SetUsable, ShowTime, ShowLeft,
         ShowBadge, ShowGuest, ShowVideos, OpenGuest)

  void SetUsable(bool usable) { button->interactable = usable; }
  void ShowLeft(const std::string& videos) { badge->SetText(videos); }
  void ShowTime(const std::string& time);  // in place of the caption, unless it is empty
  void ShowBadge(bool shown) { badge->object().SetActive(shown); }
  void ShowGuest();

  void ShowVideos();
  void OpenGuest();

  void OnStarted() override;
};

// A speech bubble that comes out from behind a button now and then.
class WatchVideoBubble : public LoopAnimation {
 public:
  void OnEnabled() override;

 private:
  std::vector<Motion> Cycle() const override;
};
