#pragma once
// All that opens by itself on the map stands in one table, in MapTurns.cpp. While the map is calm, the first
// row that is due opens; when that has closed, the next one is due. Nothing else opens there without a tap.
#include <set>

#include "engine/objects/Object.h"
#include "engine/time/Clock.h"

class MapTurns : public Component {
 public:
  // Asks the scene, not the features: a finger on the middle of the screen would touch the map, and no popup,
  // lesson, flight, celebration or opening shows.
  static bool IsCalm();

  // The player goes to a level before the first turn of this visit, or before the first one behind a gate
  // that was opened: takes it now. False when nothing is due.
  static bool ComesFirst();

  void OnEnabled() override {
    Every("Look", 0.1f, 0.1f, [this] { Look(); });
  }

 private:
  double calmSince_ = -1;               // -1: it is not
  std::string_view last_;               // row that was opened, while nothing shows of it
  std::set<std::string_view> resting_;  // rows, for today on this visit
  DateTime day_;
  bool hasBegun_ = false;  // that first turn was taken

  void Look();
  bool TakeTurn();  // false when nothing is due
};
