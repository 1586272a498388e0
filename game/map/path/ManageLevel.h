#pragma once
// The path of levels on a map, which scrolls. On the way back from a level it shows what was won there, and
// then opens the next level by itself (ManageLevelAuto.cpp).
#include <string>
#include <vector>

#include "engine/controls/Particles.h"
#include "engine/controls/ScrollView.h"
#include "game/map/path/DragSelectLevel.h"

class ManageLevel : public Component {
 public:
  static inline Ref<ManageLevel> Instance;

  std::vector<Ref<DragSelectLevel>> Drag_Level;  // the first level at 0; when empty, all that the grid has
  Ref<Object> grid;                              // what scrolls
  Ref<ScrollView> view;                          // in which it does
  Ref<Object> ObjKey, ObjCard;                   // picked up above the level that was played
  Ref<Image> imgOvelay;                          // takes all taps while something plays
  Ref<Image> imgGemPiggy;                        // a gem for the piggy bank
  std::vector<Ref<Particles>> lstLineGemfly;     // that it trails
  std::vector<Ref<Image>> lstImg;                // the ground of world 2
  Ref<Object> objLvBg;                           // where adverts float
  int levelUnlock = 0;                           // the highest unlocked level
  bool isAutoShowLevel = true;                   // the next level may open by itself on this visit,
  bool isNextLevelDue = true;                    // and does so when its turn comes
  Ref<DragSelectLevel> tapped;                   // before the first turn: opens once that is over
  FIELDS(ManageLevel, Drag_Level, grid, view, ObjKey, ObjCard, imgOvelay, imgGemPiggy, lstLineGemfly, lstImg,
         objLvBg, levelUnlock, isAutoShowLevel, ScrollMap, Scrollmap1, OnScrollToTarget, ReUpdateUI,
         CheckToShowAuto, CheckSomeStepOrAutoSelectLevel, AutoShowLevelKey, AutoShowLevelGroup,
         AutoShowLevelRePlay, ReShowLevel)

  // Which level it opens by itself.
  static inline bool isGateRefused = false;               // its popup was closed, so none for now
  static inline bool isBreakLevelDifferentGroup = false;  // also one outside of the newest group
  static inline bool isAutoFullStar = false;              // the group of the level that was won has all stars

  DragSelectLevel* Node(int index) const;  // null when there is none

  // Scrolling counts from 0: the node of level 1.
  void ScrollMap(int idLevel, float duration);  // always in a tenth of a second
  void Scrollmap1(int idLevel) { Centre(idLevel, 0); }
  void ChooseRes(int restaurant);  // turns to it: now, or when the map of its world is entered
  static void ForgetChosenRes();   // the way there was given up
  void GoTo(int level);            // turns to this level and taps it
  int LevelToPlay() const;         // for another key, else for another star, else the last one
  void OnScrollToTarget() { Run(OnScrollLevel()); }
  void SetPosGrip();  // where it was on the last visit
  void ResetKey() {}

  void ReUpdateUI();       // shows what is still to be picked up, one after the other
  void LoadUnlockLevel();  // celebrates the level that has just got all its stars
  void SetColorParLine(std::vector<Ref<Particles>> lstLine, bool isCoin);

  // Opening the next level.
  void WantNextLevel();                              // whatever was said before
  int CaculatorAndAutoShow();                        // the one that opens by itself now, or 0
  void CheckToShowAuto() { isNextLevelDue = true; }  // in its turn, see MapTurns
  void CheckSomeStepOrAutoSelectLevel();             // at once
  void AutoShowLevelKey();              // the player asks for it: a finished world leads on to the next
  void AutoShowLevelGroup(int Levvel);  // or shows how to win a key that is missing
  void AutoShowLevelRePlay(int Levvel) { Run(OpenLevelScreen(Levvel)); }
  void ReShowLevel(int Level);
  Sequence OpenLevelScreen(int idLevel);

  bool IsCelebrating() const { return bool(celebration_); }  // a level that has all its stars

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override;

 private:
  Running celebration_;

  void SetLevelUnlockMap();
  void LoadSpriteMap();
  void ScrollChooseRes();
  void ResetGameplay();
  void SetAutoShow();
  void Centre(int index, float seconds);
  Sequence Scroll(int idLevel, float durationMove);
  Sequence OnScrollLevel();
  Sequence AnimCompleteLevel(int i);
  bool PickUp(const Ref<Object>& icon, Vec2 above);
  bool PickUpGems();
  Sequence FlyGemPiggy();
  Sequence FlyClones(std::vector<Ref<Image>> clones, Vec2 end);
  bool IsWorldDone() const;
  int FirstWithoutStars(int from) const;
};
