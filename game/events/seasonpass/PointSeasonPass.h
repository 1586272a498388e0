#pragma once
// The points of the season pass, and the levels of the pass that they reach.

class PointSeasonPass {
 public:
  static inline int PointGoc = 2;  // what a won level brings

  static int Point();
  static void PlusPoint(int a);        // and notes a level-up, for the popup to show
  static int GetCurrentLevel();        // from 0 to the table's last one
  static int GetPoinLevel(int level);  // what it costs; beyond the table as much as the last gift
  static int GetCurrentPoint(int n);   // what is left when the levels below this one are paid
  static bool IsAtLastGift();          // all levels of the table are reached,
  static bool IsLastGiftReached();     // and the bar behind them has filled twice
  FIELDS(PointSeasonPass, Point, PlusPoint, GetCurrentLevel, GetCurrentPoint, GetPoinLevel)
};
