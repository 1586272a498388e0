#pragma once
// What the traveller notes on the way. It lies in the data folder, and so outlasts a restart.
#include <map>
#include <string>
#include <vector>

#include "engine/base/Values.h"

struct Diary {
  struct Stay {                                 // in a restaurant
    int day = 0, coins = 0, gems = 0;           // on arrival
    int upgrades = 0;                           // steps that were bought at the last level
    int attempts = 0, lost = 0, continued = 0;  // while awake
    int mostTries = 0;                          // for one star
    int popups = 0, offers = 0, boards = 0;
    std::vector<std::string> worstBreak, worstStart;  // most popups between two levels; before a day's first
    FIELDS(Stay, day, coins, gems, upgrades, attempts, lost, continued, mostTries, popups, offers, boards,
           worstBreak, worstStart)
  };

  std::vector<Stay> stays;              // by restaurant, from the first
  std::map<std::string, int> met;       // popups that came unasked, and how often
  std::map<std::string, int> did;       // what else happened, and how often
  std::vector<std::string> sinceLevel;  // popups
  std::string star;                     // that was tried last,
  int tries = 0;                        // so many times
  int day = 1, attemptsToday = 0;
  int firstMemory = 0, firstRest = 0;  // kilobytes: all, and without pictures
  FIELDS(Diary, stays, met, did, sinceLevel, star, tries, day, attemptsToday, firstMemory, firstRest)

  static Diary& Get();
  void Save();

  void NotePopup(const std::string& name, bool offer);
  void NoteAttempt(bool awake);  // of the level that begins
  void NoteNights(int count);
  Stay& Here();

 private:
  void EndBreak();
};
