#pragma once
// What a map asks the server when it starts: updates, the time, mail, the festival and the tournament. It
// asks for the last ones anew when a week ends while it is open, and fetches the prize of a tournament whose
// results the player has missed.

#include "game/events/EventPrizes.h"
#include "game/net/APIResults.h"

class UserDataLogin : public Component {
 public:
  // For the map to show in their turn.
  static inline bool isUpdateOffered = false;
  static inline std::vector<Reward> missedPrizes;  // given already
  static void OfferUpdate();
  static void ShowMissedPrizes();

  bool getTimeSeverDone = false;  // tournaments go by the server's clock
  FIELDS(UserDataLogin, getTimeSeverDone, CheckUpdateAvailable)

  void OnStarted() override;

 private:
  int mostRunning_ = 0;  // of festival and tournament, on this visit
  int weekRetries_ = 0;  // since fewer run

  static void CheckLogin();
  void AskServer();
  void AwaitWeek();
  void CheckUpdateAvailable();
  void GetTimeServer();
  Sequence LoadDataMailEvent();
  Sequence GetdataEventTournament();
  void TakeTournament(const APIGetEventTournament& result, bool isFinal);
  static void ClaimMissedPrizes(int first, int last);  // of the tournaments with these ids
  static void GetReward();
};
