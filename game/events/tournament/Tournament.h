#pragma once
// How the current tournament, GameSetting::EventInfo, stands by the server's clock, and the player in it.

#include <optional>

#include "engine/time/Clock.h"
#include "game/events/tournament/TournamentRecords.h"

struct Tournament {
  static std::optional<DateTime> End();  // of play
  static double SecondsLeft();           // 0 without an end
  static bool IsBeingCounted();          // for five minutes after the end;
  static bool IsFinal();                 // then the results stand

  static std::string Key(std::string_view stem);  // of its preferences
  static bool HasJoined();
  static void Join();
  static bool HasScore();
  static void NoteScore();
  static bool IsOwn(int user_id);

  // Into GameSetting::ItemsLeaderB, which is empty meanwhile. `then` also comes when it fails.
  static void LoadRankingEvent(std::function<void()> then = {});
  static void LoadRankingFinalEvent(std::function<void()> then = {});
  static bool IsBoardOutdated();  // it was asked for before the results stood

  // What the map shows of it by itself.
  enum class News { None, Board, Intro, Results };
  static News NextNews();
  static void ShowNews();

  static void OpenNextLevel();  // after one of its popups
};
