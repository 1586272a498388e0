#pragma once
// The ways into a tournament.

#include "engine/draw/Image.h"
#include "game/ui/popups/PopupBase.h"

// Invites to it. Who has seen this takes part.
class FoodTournament : public Component {
 public:
  static inline Ref<FoodTournament> instance;

  Ref<Object> btnPlay, imageBlack;
  Ref<Text> txtTime;
  FIELDS(FoodTournament, btnPlay, imageBlack, txtTime, ShowLevelPlay, ClosePopup, ShowTut)

  void ShowLevelPlay();
  void ClosePopup();
  void ShowTut();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void CountTime();
};

// Stands beside the leaderboard and leads to the next level, or to a bonus level once all are complete.
class EventLevelPlay : public PopupBase {
 public:
  static inline Ref<EventLevelPlay> Instance;

  Ref<Text> txtPlay;
  Ref<Object> howToScore, howToClaim;  // words for before the end, and after it
  FIELDS(EventLevelPlay, txtPlay, howToScore, howToClaim, Play, PlayNotMax, playgamelv)

  static void Play();
  static void PlayNotMax();
  static void playgamelv();  // the chosen level, without its popup
  static int SelectLevel();
  static int SelectRes();

  NamePopups GetNamePopup() const override { return NamePopups::EventLevelPlay; }
  void OnCreated() override;
  void OnFrame() override;
};

// How a tournament is played.
class EventTutContent : public PopupBase {
 public:
  std::vector<Ref<Object>> group;  // picture, arrow, picture, arrow, picture, what closes it, a note
  FIELDS(EventTutContent, group)

  NamePopups GetNamePopup() const override { return NamePopups::EventTutContent; }
  void Hide() override;
  void OnEnabled() override { Run(ShowGroups()); }

 private:
  Sequence ShowGroups();
  Sequence Reveal(size_t index);
};
