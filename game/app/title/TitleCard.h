#pragma once
// The title: logo, cook and buttons slide in, and out again when Play is pressed. Nothing waits for it.
#include "engine/controls/Button.h"
#include "engine/controls/Skeleton.h"
#include "engine/time/Tween.h"

// Its scene tells it when to begin.
class UILoadingHandle : public Component {
 public:
  Ref<Skeleton> animationLogo, animationCharacter;
  Ref<Object> rectCharacter, rectLogo, rectPlay;
  Ref<Object> rectFB, rectLike;  // may be hidden or missing
  Ref<Button> btnPlay;
  Vec2 startCharPos{-1142, -415}, startLogoPos{-3, 500}, startPlayPos{0, -658},
      startLikePos{0, -857};  // outside
  Vec2 endCharPos{-397, -415}, endLogoPos{-3, 17}, endPlayPos{0, -85}, endLikePos{0, -209};
  FIELDS(UILoadingHandle, animationLogo, animationCharacter, rectCharacter, rectLogo, rectPlay, rectFB,
         rectLike, btnPlay, startCharPos, startLogoPos, startPlayPos, startLikePos, endCharPos, endLogoPos,
         endPlayPos, endLikePos, OnShowEffect, OnClickPlayButton, OnLockButtons, OnSettingButtons,
         EnablePlayButton, OnPlayAnimation, ShowLogo)

  void OnShowEffect() { Run(Intro()); }
  void OnClickPlayButton();
  void OnLockButtons();
  void OnSettingButtons();
  void EnablePlayButton();  // after a moment
  Tween OnPlayCharacterAnimation();
  void OnPlayAnimation(Ref<Skeleton> animation, bool isPlay) { animation->timeScale = isPlay; }
  void ShowLogo();

 private:
  Sequence Intro();
  std::vector<Object*> SocialButtons() const;  // that are shown
};

// Begins by itself.
class UILoadingData : public UILoadingHandle {
 public:
  Event onIntro;  // it has begun
  FIELDS(UILoadingData, onIntro)
  void OnStarted() override;
};
