#include "game/app/title/TitleCard.h"

COMPONENT(UILoadingHandle, Component);
COMPONENT(UILoadingData, UILoadingHandle);

void UILoadingData::OnStarted() {
  OnPlayAnimation(animationLogo, false);
  OnLockButtons();
  OnShowEffect();
  OnSettingButtons();
  onIntro.Invoke();
}

void UILoadingHandle::OnLockButtons() {
  if (btnPlay) btnPlay->interactable = false;
}

void UILoadingHandle::OnSettingButtons() {
  if (btnPlay) btnPlay->onClick.Add(*this, [this] { OnClickPlayButton(); });
}

void UILoadingHandle::EnablePlayButton() {
  if (btnPlay) After("EnablePlayButton", 0.7f, [this] { btnPlay->interactable = true; });
}

void UILoadingHandle::ShowLogo() {
  animationLogo->object().SetActive(true);
  Tween::Delayed(*this, 1.367f, [this] { animationLogo->Play("idle", true); }).RealTime();
}

std::vector<Object*> UILoadingHandle::SocialButtons() const {
  std::vector<Object*> shown;
  for (const Ref<Object>& button : {rectLike, rectFB})
    if (button && button->IsShown()) shown.push_back(button.Get());
  return shown;
}

Sequence UILoadingHandle::Intro() {
  co_await Tween::Move(*rectPlay, endPlayPos, 0.5f).SetEase(Ease::OutBack);
  Tween::Delayed(*this, 0.5f, [this] { OnPlayAnimation(animationLogo, true); }).RealTime();
  Tween social;
  for (Object* button : SocialButtons())
    social =
        Tween::Move(*button, endLikePos, 0.4f).SetEase(rectLike == button ? Ease::OutBack : Ease::OutQuad);
  co_await social;
  OnPlayCharacterAnimation();
}

Tween UILoadingHandle::OnPlayCharacterAnimation() {
  return Tween::Move(*rectCharacter, endCharPos, 0.9f).SetEase(Ease::OutBack);
}

void UILoadingHandle::OnClickPlayButton() {
  OnLockButtons();
  auto leave = [](Object& part, Vec2 to, float delay, Ease ease) {
    Tween::Kill(part);  // it may still be on its way in
    Tween::Move(part, to, 0.8f).SetEase(ease).Delay(delay);
  };
  StopSequences();
  leave(*rectPlay, startPlayPos, 0, Ease::InBack);
  Tween::Scale(*rectPlay, 1.1f, 0.2f);
  leave(*rectLogo, startLogoPos, 0.3f, Ease::InBack);
  leave(*rectCharacter, startCharPos, 0.4f, Ease::InBack);
  for (Object* button : SocialButtons()) leave(*button, startLikePos, 0.8f, Ease::OutBack);
}
