/*
 * Shows a reward box, lets its contents rise and pays when the button is pressed. Control runs
 * from onShowReward through two sequences, and the claim button appears only at their end.
 * Claiming puts parts back for the next showing and then pays.
 */
#include "game/gallery/UIRewardHandle.h"

#include "engine/base/Text.h"
#include "engine/time/Tween.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/ui/Click.h"
#include "game/ui/rewards/RiseFromBox.h"

COMPONENT(UIRewardHandle, Component);

void UIRewardHandle::OnSettingButtons() {
  btnOK->onClick.Add(*this, [this] { OnClickClaimButton(); });
}

void UIRewardHandle::OnRewardUpgrade(int type) {
  OnRewardProgress(type);
  onShowReward();
}

void UIRewardHandle::OnRewardProgress(int rewardType) {
  idtype = rewardType;
  // Other types are only noted here; ShowStep2 writes the amount for any type.
  if (idtype >= 1 && idtype <= 3) txtNumCoinIAP->SetText(Cat("+", reward));
}

void UIRewardHandle::onShowReward() {
  object().SetActive(true);
  // Ends a showing that is still running, so that two do not work on the same parts.
  StopSequences();
  Run(OnShowRewardEffect());
}

Sequence UIRewardHandle::OnShowRewardEffect() {
  PopupRewardIAP->SetActive(true);
  box->Play("wait", true);
  co_await Tween::Scale(*PopupRewardIAP, 1, 2.5f).RealTime();
  co_await ShowStep2();
}

Sequence UIRewardHandle::ShowStep2() {
  groupCoin->SetActive(true);
  txtNumCoinIAP->SetText(Cat("+", reward));
  co_await RiseFromBox(groupReward);
  btnOK->object().SetActive(true);
}

void UIRewardHandle::OnClickClaimButton() {
  Click();
  for (Object* part : {&btnOK->object(), groupCoin.Get(), groupGem.Get()}) part->SetActive(false);
  box->Clear();
  // Undoes the rise, so that the next one starts low again.
  groupReward->pos.y = -65;
  AddCoinsGem(reward, 0);
  object().SetActive(false);
}

void UIRewardHandle::AddCoinsGem(int coins, int gems) {
  const bool onMap = bool(UIMapHandle::Instance);
  // On the map the gems are passed as 0. The claim passes none anyway, so it pays coins only.
  GameSetting::UpdateCoinGemEffect("Reward_Upgrade", "Reward_Upgrade", coins, onMap ? 0 : gems, onMap);
}
