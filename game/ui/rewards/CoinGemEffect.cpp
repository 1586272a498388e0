/*
 * Flies a reward icon to a target in half a second of real time, then returns it to its noted
 * place and hides it. OnEnabled notes that place, which PutBack needs later.
 */
#include "game/ui/rewards/CoinGemEffect.h"

#include "game/ui/popups/PopupBase.h"

COMPONENT(CoinGemEffect, Component);

void CoinGemEffect::OnEnabled() {
  // An icon enabled in mid-flight is away from its place, so it goes back to the noted one instead
  // of noting a new one.
  if (flight_.IsOn()) PutBack();
  else rest_ = object();
}

void CoinGemEffect::PutBack() {
  flight_.Kill();
  shrink_.Kill();
  object().pos = rest_.pos;
  object().scale = rest_.scale;
  if (Icon) Icon->SetAlpha(1);
}

void CoinGemEffect::Land() {
  PutBack();
  object().SetActive(false);
}

void CoinGemEffect::SetZoome() {
  shrink_ = Tween::Scale(object(), 0.6f, 0.85f).RealTime().OnEnd([this] { object().SetActive(false); });
}

void CoinGemEffect::OnClickEffect(Ref<Object> target) {
  flight_ = Tween::MoveWorld(object(), target->WorldPos(), 0.5f).RealTime().OnEnd([this] {
    Land();
    auto* popup = object().GetAbove<PopupBase>();
    const NamePopups name = popup ? popup->GetNamePopup() : NamePopups::Setting;
    // Without a popup the name is Setting, which matches neither case, so the null pointer is not
    // used.
    if (name == NamePopups::GroupRewardIAP || name == NamePopups::UnlockNewWorld) popup->Hide();
  });
}
