#pragma once
// The list of achievements, those nearest to their next tier first. Each tier is claimed for gems.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/RecycledList.h"
#include "game/ui/popups/PopupBase.h"

class AchievementControl : public PopupBase {
 public:
  static inline Ref<AchievementControl> intance;

  Ref<ScrollView> scrollAchievement;
  Ref<Button> btnClose;
  std::vector<Ref<Object>> lstUIAchi;  // decorations, each with a UIAchievement
  int numAchieisActive = 0;            // that can be claimed
  FIELDS(AchievementControl, scrollAchievement, btnClose, lstUIAchi, numAchieisActive, ClosedPopup)

  void CheckNumAchieCanClaim();
  void ClosedPopup();

  NamePopups GetNamePopup() const override { return NamePopups::UIAchievement; }
  void OnCreated() override;
  void OnEnabled() override;
};

// Fills the rows. It keeps the order in which it was given them: the gems of a claim count for an
// achievement, which sorts ListAchivementObj anew.
class ScrollAchi : public Component {
 public:
  static inline Ref<ScrollAchi> intance;

  Ref<RecycledList> scrollAchievement;
  int NumAchievement = 1;
  FIELDS(ScrollAchi, scrollAchievement, NumAchievement)

  void Sort();
  int TypeAt(int index) const;  // 0 beyond the list

  void OnEnabled() override;
  void OnDisabled() override { intance = nullptr; }

 private:
  std::vector<int> types_;

  void OnGetItemByIndex(Object& row, int idx);
};

class AchievementItem : public Component {
 public:
  static inline int GemAchiitem = 0;  // just earned: the reward box counts up by it

  int archivnetType = 0, scoreCurrent = 0, levelDone = 0;  // as they are shown
  bool isClaim = false;                                    // a claim is under way
  bool isClaimActive = false, isComplete = false;
  Ref<Image> Bg;  // holds all the rest, and moves while the list keeps the row in its place
  Ref<Text> txtName, txtContent, textCompleted, txtProcessNomal, txtClaimNomal, txtReward;
  Ref<Image> process, iconCup;
  Ref<Object> processbar, imgGem;
  Ref<Button> btnClaim;
  std::string btnClaimEnable, btnClaimDisable, imgCup, imgCup_Disable, popupComple, popupNomal;
  FIELDS(AchievementItem, archivnetType, scoreCurrent, levelDone, isClaim, isClaimActive, isComplete, Bg,
         txtName, txtContent, textCompleted, txtProcessNomal, txtClaimNomal, txtReward, process, iconCup,
         processbar, imgGem, btnClaim, btnClaimEnable, btnClaimDisable, imgCup, imgCup_Disable, popupComple,
         popupNomal, ClickBtnClaim)

  void InitData(int index);
  void CheckData();
  void ClickBtnClaim();
  void Refesh();  // sorts the list anew

 private:
  int index_ = 0;

  Sequence AfterClaim();
  Sequence AnimItemNormal();
  Sequence PlayAnimComplete();
  bool CheckNextItemComplete() const;  // the row below can be claimed
};

// A decoration that grows in three steps.
class UIAchievement : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};
