#pragma once
// Which plays of a level earn points of the season pass: the first one at each of its stages, or the second
// when the first was lost. Part of GameManage.
#include <string>
#include <utility>

enum class SSP_Level_Type { FIRST, SECOND, NONE = 3 };

struct SeasonPlay {
  // How the last play ended: "ResultWinFirst", "ResultWinSecond", "ResultLoseFirst", "ResultLoseSecond",
  // "ResultLoseDefault", or nothing yet.
  static inline std::string UserinteractWinlose;
  static inline std::string InteractFirstPlay;  // "SetKeyPlayFirstLevel" while a first play runs

  static void CheckFirlPlayLevel();  // at the start of a level
  static void MarkWin();             // notes the result and adds the points
  static void MarkLoss();
  static void SetKeySeasonPass();  // the level was left

  static SSP_Level_Type GetTyleLevelSSP();        // of the play that runs
  static std::pair<bool, int> CheckLevelPoint();  // whether it can earn points, and how many
  static bool CheckResultX3();
  static int GetPointX3SSP();
  static int GetPointNonX3SSP();
};
