#pragma once
// The popup before a level: which level and star it is about, what has to be reached, and the boosters to
// take along. Each map has one, which is shown again for every level. The retry screen builds on it.
#include <string>
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/Skeleton.h"
#include "game/core/LevelChoice.h"
#include "game/levelflow/BoosterRow.h"
#include "game/ui/labels/TextStyle.h"

class LevelScreen : public BoosterRow {
 public:
  static inline Ref<LevelScreen> instance;  // while it is shown

  Ref<Image> imgBlack, imgBGLevel, imgHeader;
  Ref<Object> PanelRight;  // the boosters and Play
  Ref<Text> txtLevel;
  Ref<Button> btnPlay, btnClose, btnUpgrade, btnGoal1, btnGoal2, btnGoal3;

  // What has to be reached, in which time, and what must not happen.
  Ref<Object> objInfo, goal1Parent, objCondition, goal2Parent;
  Ref<Image> imgGoal1, imgTarget, imgGoal2;
  Ref<TextStyle> txtGoal1, txtTarget;

  // By rank: its star, what it brings, and how many have been won.
  Ref<Object> objRank, objProgress;
  std::vector<Ref<Image>> LstImgrank;
  std::vector<Ref<Object>> LstObjKey, lstObjCard, lstGemRank;
  Ref<Image> ProcessRank;

  Ref<Object> objExtraJob;   // in place of the ranks
  Ref<Object> objInfoBonus;  // for the bonus level, with
  Ref<Image> imgWorld;       // a picture of its world
  Ref<Object> HardLevelGroup, SSPGroup;
  Ref<Text> txtRewardHard, txtSSpoint;
  Ref<Object> itTime;   // an upgrade would help
  Ref<Object> findKey;  // leads to another level

  LevelChoice about;  // see ResetData
  FIELDS(LevelScreen, imgBlack, imgBGLevel, imgHeader, PanelRight, txtLevel, btnPlay, btnClose, btnUpgrade,
         btnGoal1, btnGoal2, btnGoal3, objInfo, goal1Parent, objCondition, goal2Parent, imgGoal1, imgTarget,
         imgGoal2, txtGoal1, txtTarget, objRank, objProgress, LstImgrank, LstObjKey, lstObjCard, lstGemRank,
         ProcessRank, objExtraJob, objInfoBonus, imgWorld, HardLevelGroup, SSPGroup, txtRewardHard,
         txtSSpoint, itTime, findKey, ShowInfo, ShowContent, Hide, clickButtonClose, ClickButton,
         ClickUpgrade, ClickFindKey, OnclickBtnTutBonusLevel, ShowInfoGoal1, ShowInfoGoal2, ShowInfoGoal3,
         UsingBosster1, UsingBosster6, UsingBosster3, UsingBosster11, UsingBosster26)

  NamePopups GetNamePopup() const override { return NamePopups::LevelScreen; }
  int GetPriority() const override { return 10; }

  void ResetData(const LevelChoice& level);  // what it is about; call it before the popup is shown
  void Show() override;
  void ShowInfo(bool active);
  virtual void ShowContent();
  void Hide() override { HideObject(); }  // it stays for the next level
  void HideObject();
  void HideWhenUpgrade();

  // Taps.
  virtual void ClickButton();  // Play
  void clickButtonClose();
  void ClickUpgrade();  // the level's kitchen; then it is back
  void ClickFindKey();  // goes to a level that still owes something
  void OnclickBtnTutBonusLevel();
  void ShowInfoGoal1() { Explain(*btnGoal1, goal1); }
  void ShowInfoGoal2();
  void ShowInfoGoal3() { Explain(*btnGoal3, goal3); }
  virtual void UsingBosster1() { TapSlot(0); }
  virtual void UsingBosster6() { TapSlot(1); }
  virtual void UsingBosster3() { TapSlot(2); }
  virtual void UsingBosster11() { TapSlot(3); }
  virtual void UsingBosster26() { TapSlot(4); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override;

 protected:
  TableGameplay terms_;  // of its level
  bool onClickPlay = false;

  // The pieces of its content.
  void ClearChoice();  // of boosters
  void ShowLabel();
  void LoadTarget();
  void OnSetGoalLevel();
  void LoadStateRank();
  void ShowMarks();  // the key and the card that can still be won
  void ShowInfoBonusLevel();
  void ShowInfoSSP();
  void UpdateUIHardLevel();
  void RestPlay();
  void ShowItTime();
  void StartWobbles();
  void HideForNotice();  // of an achievement, and comes back after it
  virtual void OnSettingButtons();
  virtual void ShowObject();
  virtual void ShowInfoHardLevel();
  virtual void OnFadeBlurShow();
  int Level() const override { return about.level; }
  void Buy(int slot) override;

 private:
  std::string goal1, goal3;  // what is explained
  int points_ = 0;           // of the season pass, for a win

  int Stars() const;                       // won so far
  std::function<void()> BackHere() const;  // for what it leads to
  void Explain(const Button& button, const std::string& words);
  Sequence animkeyCard(Ref<Object> mark, bool isKey);
  void AnimiconBoost();
  void CheckShowTusUpgrade();
  void Closed();
  bool HasRestaurant();
  bool playgamelv();
  Sequence CloseBehindCover();
};

// "It's time to upgrade", which comes in and then beckons now and again.
class ItTimeUpgrade : public Component {
 public:
  Ref<Skeleton> ItTimeSkeleton;
  bool isInit = false;
  FIELDS(ItTimeUpgrade, ItTimeSkeleton, isInit)

  void OnEnabled() override;
  void OnDisabled() override { StopTimers(); }
};
