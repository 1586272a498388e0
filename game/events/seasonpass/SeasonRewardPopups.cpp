/*
 * Two popups present season pass rewards, one as loose items and one as a chest. Each puts itself
 * into its static InstanceSSP when created, and the row that opens it adds the items through that.
 * The chest plays its idle and then calls its own ClickBox, which runs the hiding and a delayed
 * event side by side.
 */
#include "game/events/seasonpass/SeasonRewardPopups.h"

#include "engine/draw/Camera.h"
#include "game/ui/Click.h"

COMPONENT(RewardPopupSSP, RewardIAP2020);
COMPONENT(BoxRewardSSP, BoxReward2020);

void RewardPopupSSP::OnCreated() {
  InstanceSSP = this;
  BindContinue();
  CheckShowImgReward();
}

void RewardPopupSSP::CheckShowImgReward() { Tween::Value(*imgReward, imgReward->alpha, 1, 0.5f).From(0.f); }

Sequence RewardPopupSSP::IEDelayShowBtn() {
  co_await Until([this] { return compShowitem; });
  ShowContinue();
}

void RewardPopupSSP::Hide() {
  // The fade-in may still be running, and two tweens would then drive the same alpha.
  Tween::Kill(*imgReward);
  Tween::Value(*imgReward, imgReward->alpha, 0, 0.2f);
  Run(FlyItemReward());
}

Sequence RewardPopupSSP::IEHide(float time) {
  co_await Seconds(time);
  object().Destroy();
}

void BoxRewardSSP::OnCreated() {
  InstanceSSP = this;
  Bind();
}

Sequence BoxRewardSSP::PlayAnimBox() {
  btnTaptocontinue->object().SetActive(false);
  btnTaptocontinue->object().Need<GroupAlpha>().alpha = 0;
  co_await Seconds(0.2);
  co_await EndOfFrame();
  animBoxReward->object().SetActive(true);
  // 1 plays "bundle1-idle", but 2 plays plain "bundle2".
  animBoxReward->Play(Cat("bundle", idAnim, idAnim == 1 ? "-idle" : ""));
  for (const Ref<Particles>& dust : EffectSpawBox) dust->Play();
  RunEffectBox();
  co_await Seconds(0.2);
  ClickBox();
}

void BoxRewardSSP::ClickBox() {
  Click();
  PlaySoundOpenBox();
  animBoxReward->Play(Cat("bundle", idAnim, "-unbox"));
  Run(HideBox(animBoxReward->Length()));
  Run(SpawItemSSP(1.8f));
}

Sequence BoxRewardSSP::SpawItemSSP(float time) {
  co_await Seconds(time);
  EventDispatcher::instance.Dispatch(EventName::EventSpineBoxReward);
}

Sequence BoxRewardSSP::IEHide(float time) {
  co_await Seconds(time);
  object().Destroy();
}
