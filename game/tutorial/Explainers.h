#pragma once
// Popups that explain a rule of the game in pictures.
#include "engine/controls/Button.h"
#include "engine/controls/Skeleton.h"
#include "game/ui/popups/PopupBase.h"

// A round of three pictures: levels bring something, that opens something, and so it goes on.
class RoundExplainer : public PopupBase {
 public:
  Ref<Image> ImgBlack;
  Ref<Object> BG;
  Ref<Text> txtlevel, txtkey, txtComplete, txtKeepPlaying, txtGo;
  std::vector<Ref<Skeleton>> anim;  // each picture, and the arrow after it
  FIELDS(RoundExplainer, ImgBlack, BG, txtlevel, txtkey, txtComplete, txtKeepPlaying, txtGo, anim, Hiden)

  void Hiden();
  void OnEnabled() override;

 protected:
  struct Theme {
    const char *earn, *complete;       // terms
    const char *earning, *completing;  // animations
    float completeX;
  };
  virtual Theme GetTheme() const = 0;

 private:
  void Settext();
  Sequence AnimLevel();
  Sequence animationText(Ref<Text> ob, Vec2 position, float timedelay);
  Sequence animationTextGo();
  void ScaleAndFadeTatTy();
};

class Tutkey : public RoundExplainer {
  NamePopups GetNamePopup() const override { return NamePopups::Tutkey; }
  Theme GetTheme() const override {
    return {"EarnKey", "CompleteRes", "Earn-keys", "Unlock-New-Exciting-Levels", 0};
  }
};

class Tutcard : public RoundExplainer {
  NamePopups GetNamePopup() const override { return NamePopups::Tutcard; }
  Theme GetTheme() const override { return {"EarnCard", "CompleteDecorate", "Build", "Update", -30}; }
};

// Tells, once, that a level can be won three times. The level that was tapped opens after it.
class TutorialReplayPopup : public PopupBase {
 public:
  static inline int levelReShow = 0;

  Ref<Skeleton> Level;
  std::vector<std::string> lstReward;  // sprites
  Ref<Button> btnClose;
  Ref<Image> BoxReward;  // shows them in turn
  Ref<Text> txtTut;
  FIELDS(TutorialReplayPopup, Level, lstReward, btnClose, BoxReward, txtTut, ReShowSeLectLevel,
         GetScaleRotionDefaul)

  NamePopups GetNamePopup() const override { return NamePopups::TutorialReplayPopup; }
  void Show() override;
  void Hide() override;
  void ReShowSeLectLevel();
  void GetScaleRotionDefaul() {}

  void OnCreated() override;
  void OnStarted() override { Show(); }

 private:
  void RunAnimation();
  Sequence AnimStar(float timeDelay);
};

class TutBonusLevel : public PopupBase {
 public:
  static inline Ref<TutBonusLevel> Instance;
  FIELDS(TutBonusLevel, ClickBtnClose)

  NamePopups GetNamePopup() const override { return NamePopups::PopupTutBonusLevel; }
  void ClickBtnClose();
  void OnEnabled() override { Instance = this; }
};
