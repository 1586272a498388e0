#pragma once
// The tables of the places that can be decorated, and what is saved of them.
#include <string>
#include <utility>
#include <vector>

#include "game/data/Rewards.h"

// One thing to build. Its id is that of its item: 1, 2, 3 …
struct MisionData {
  int ID = 0, Phase = 0;
  std::string Content;
  int Card = 0;
  int Gem = 0;  // for building it without cards, and for each further look
  int Bundle = 0;
  FIELDS(MisionData, ID, Phase, Content, Card, Gem, Bundle)
};

// Rewards for so many missions. The table counts its rows from 0.
struct MissionBigData {
  int Level = 0, CountNeed = 0;
  int TypeReward1 = 0, NumberReward1 = 0, TypeReward2 = 0, NumberReward2 = 0, TypeReward3 = 0,
      NumberReward3 = 0;
  FIELDS(MissionBigData, Level, CountNeed, TypeReward1, NumberReward1, TypeReward2, NumberReward2,
         TypeReward3, NumberReward3)
};

struct ProcessMission {
  int ID = 0;
  bool Builted = false;
  int Phase = 0;
  bool BuyOtion1 = false, BuyOtion2 = false, BuyOtion3 = false;
  FIELDS(ProcessMission, ID, Builted, Phase, BuyOtion1, BuyOtion2, BuyOtion3)

  bool& Owned(int option) { return option == 1 ? BuyOtion1 : option == 2 ? BuyOtion2 : BuyOtion3; }
};

struct ProcessMissionBig {
  int Level = 0, process = 0;
  bool Rewarded = false;
  FIELDS(ProcessMissionBig, Level, process, Rewarded)
};

struct DataDecorate {
  int decorate_id = 0;
  int option = 0;  // 0 is the empty plot
  bool active = false;
  FIELDS(DataDecorate, decorate_id, option, active)
};

// What the chooser tells the items.
struct OptionChoice {
  int id = 0, option = 2;
  bool confirmed = false;
};

// The steps that the player took, by name.
class InteractionTrail {
 public:
  bool IsEmpty() const { return names_.empty(); }
  void Add(std::string_view name) { names_.append(name) += ' '; }
  void Clear() { names_.clear(); }
  std::string Take() { return std::exchange(names_, {}); }  // with a blank after each

 private:
  std::string names_;
};
