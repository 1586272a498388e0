#pragma once
// The page of the season pass: its levels in a row that scrolls, and above them the way to the next one.
// Closing only hides it.

#include "engine/controls/ScrollView.h"
#include "game/events/seasonpass/SeasonRows.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/Counters.h"

class SeasonPassControl : public PopupBase, Counters {
 public:
  static inline Ref<SeasonPassControl> Instance;
  static inline bool isShownotice = false;       // a reward waits
  static inline bool isUnlockNextLevel = false;  // a level of the pass was reached and not shown yet

  static bool HasNews() {
    return isUnlockNextLevel && GameData::OnGetLevel(1) >= GameSetting::LEVEL_UNLOCK_SSP &&
           !DataManager::dataModel.dataSeasonPass.HasEnded();
  }

  Ref<Object> rowTemplate, lastGiftTemplate;
  std::vector<Ref<SeasonPassItem>> lstClone;  // by level
  Ref<LastGiftSSP> CloneLastGift;
  Ref<Object> Content, ViewPort;
  Ref<Object> Main, Cot;  // the list, and the names of its two tracks

  Ref<Image> imgFillProgress;
  Ref<Text> txtProgress, txtLevel, txtCountdown;
  Ref<Object> FlagX3;           // first wins count three times
  Ref<Object> btn2, imgActive;  // offer the premium pass
  Ref<Object> btnQuestsionB1;
  Ref<Object> TutSeasonpoint, IAPSeasonPass, HowDoesItWork;

  // A level-up: a spark flies from the level to the barrier, and a cheer comes.
  Ref<Particles> effecticonlevel;
  Ref<Object> EffectFlyLevel, Unlockpp, groupLightUnlock;
  Ref<Skeleton> AnimUnlock;

  // The next special reward.
  Ref<Text> txtLevelSpcialReward;
  Ref<Object> ParentSpecialReward, CloneSpecialReward;
  Ref<SeasonPassItem> CurrentItemSpecial;

  Ref<Object> flights, backpack;    // where claimed rewards fly, and those without a counter land
  bool PlayingPurchaseSSP = false;  // the locks open; it cannot be closed meanwhile
  FIELDS(SeasonPassControl, isShownotice, isUnlockNextLevel, rowTemplate, lastGiftTemplate, lstClone,
         CloneLastGift, Content, ViewPort, Main, Cot, imgFillProgress, txtProgress, txtLevel, txtCountdown,
         FlagX3, btn2, btnQuestsionB1, imgActive, TutSeasonpoint, IAPSeasonPass, HowDoesItWork,
         effecticonlevel, EffectFlyLevel, Unlockpp, groupLightUnlock, AnimUnlock, txtLevelSpcialReward,
         ParentSpecialReward, CurrentItemSpecial, flights, backpack, PlayingPurchaseSSP, Clickbtn1, Clickbtn2,
         Clickbtn3, Clickbtn10, Clickbtn11, ScrollItemSpecial, UpdateProgress)

  void Clickbtn1();   // how it works
  void Clickbtn2();   // the purchase, unless it was made
  void Clickbtn3();   // what brings points
  void Clickbtn10();  // the premium track's name
  void Clickbtn11() { Clickbtn3(); }
  void ShowIAPSeasonPass() { IAPSeasonPass->SetActive(true); }
  void ShowTutSeasonPoint() { TutSeasonpoint->SetActive(true); }
  void ScrollItemSpecial();

  static Ref<SeasonPassItem> CurrentRow();  // of the player's level, while there is a page
  void UpdateProgress();
  void Explain(const Object& cell, std::string_view term, float height);
  void Fly(const ItemRewardIAP2020& reward);  // to its counter
  void ActiveEfIconLevelAndBtnActive(bool ef, bool btn);
  void StartAnimPurchaseSSP();

  NamePopups GetNamePopup() const override { return NamePopups::SeasonPassControl; }
  int GetPriority() const override { return 4; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  Vec2 PosStartEffectFly;
  Ref<Object> bubble_;

  Object* CounterOf(REWARD_TYPE type) override;
  void CountTime();
  void ShowProgress(int points, int cost, int level);
  void ShowReached();
  Tween Scroll(float x, float seconds);
  void ScrollItem();
  void CaculaterItemSpecialReward();
  Sequence AnimEffectUnlockLevel();
  Sequence AnimPurchase();
};
