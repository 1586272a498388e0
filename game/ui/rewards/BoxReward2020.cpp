/*
 * Takes a reward box through three stages: it arrives, opens on a tap and sends its contents off.
 * Present has UIController create the box and then adds one inactive cell per reward to Clones.
 * The event EventSpineBoxReward leads to ShowItemReward, which reveals them. Hide sends off each
 * cell, and IEHide closes the popup after a delay. Button states keep the taps in step with the
 * animations, and leaving_ marks a box that has begun to go.
 */
#include "game/ui/rewards/BoxReward2020.h"

#include "engine/draw/Camera.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(BoxReward2020, PopupBase);

namespace {
constexpr float boxSpeed = 1.5f;

void Play(const std::vector<Ref<Particles>>& effects) {
  for (const Ref<Particles>& effect : effects)
    if (effect) effect->Play();
}
// Returned by reference, so callers can set the value as well as read it.
float& Alpha(Object& object) { return object.Need<GroupAlpha>().alpha; }
void FadeIn(Object& object, float seconds, float delay = 0) {
  Tween::Value(object.Need<GroupAlpha>(), Alpha(object), 1, seconds).SetEase(Ease::Linear).Delay(delay);
}
}  // namespace

// The box comes.

void BoxReward2020::Present(const std::vector<Reward>& rewards) {
  UIController::Instance->InitBoxReward();
  for (const Reward& reward : rewards) Instance->CreateOneItems(reward.type, reward.amount);
}

void BoxReward2020::OnCreated() {
  // A box on its way out gives up its place; otherwise rewards presented now would join one whose
  // cells have already been sent off.
  if (!Instance || Instance->leaving_) Instance = this;
  AudioManage::instance->PlayIapSound();
  Bind();
}

void BoxReward2020::Bind() {
  animBoxReward->Initialize();
  btnTaptocontinue->onClick.Add(*this, [this] { Hide(); });
  btnBox->onClick.Add(*this, [this] { ClickBox(); });
  // Locked until PlayAnimBox has finished the arrival, so an early tap cannot cut it short.
  btnBox->interactable = false;
  EventDispatcher::instance.AddListener(EventName::EventSpineBoxReward,
                                        {this, &BoxReward2020::AllStepSpawItem});
  CheckShowImgReward();
}

void BoxReward2020::CheckShowImgReward() {
  imgReward->SetActive(true);
  Alpha(*imgReward) = 0;
}

void BoxReward2020::OnEnabled() {
  Run(GetPosItemGrip());
  FadeIn(*imgReward, 0.5f, 0.2f);
  Show();
}

void BoxReward2020::Show() {
  GameSetting::setAlphaBlack(*imgBlack);
  animBoxReward->object().SetActive(false);
  PopupBase::Show();
  Run(PlayAnimBox());
}

Sequence BoxReward2020::PlayAnimBox() {
  animBoxReward->timeScale = boxSpeed;
  btnTaptocontinue->object().SetActive(false);
  Alpha(btnTaptocontinue->object()) = 0;
  co_await Seconds(0.2);
  animBoxReward->object().SetActive(true);
  animBoxReward->Play("Appear");
  // The time scale shortens the animation, so the wait is divided by it: at 1.5, a length of 3
  // seconds is over after 2.
  co_await Seconds(animBoxReward->Length("Appear") / boxSpeed);
  Play(EffectSpawBox);
  RunEffectBox();
  animBoxReward->Play("wait", true);
  btnBox->interactable = true;
  tapHint->SetActive(true);
  FadeIn(*tapHint, 0.3f);
}

void BoxReward2020::RunEffectBox() {
  for (const Ref<Particles>& effect : lstEffect) effect->object().SetActive(true);
  Play(lstEffect);
}

void BoxReward2020::CreateOneItems(REWARD_TYPE type, int value) {
  // Without a cell to copy or a place to put it, the reward is just not shown.
  if (!Prefab || !Parent) return;
  auto& cell = Prefab->object().Copy(Parent.Get()).Need<ItemRewardIAP2020>();
  cell.SetReward(type, value);
  if (type == REWARD_TYPE::HeartIntiny) cell.Icon->object().SetSize({80, 80});
  // Stays unseen until ShowItemReward, although it is made before the box opens.
  cell.object().SetActive(false);
  Clones.push_back(cell);
}

// It opens.

void BoxReward2020::ClickBox() {
  Click();
  PlaySoundOpenBox();
  animBoxReward->Play("open");
  Run(HideBox(animBoxReward->Length("open")));
  // One tap is enough: another would restart the animation and run a second HideBox.
  btnBox->interactable = false;
  tapHint->SetActive(false);
}

void BoxReward2020::PlaySoundOpenBox() {
  After("PlaySoundOpenBox", 0.7f, [] { AudioManage::instance->PlayCollectCream(); });
}

Sequence BoxReward2020::HideBox(float time) {
  co_await Seconds(time);
  co_await Tween::Value(*animBoxReward, animBoxReward->color.a, 0, 0.2f).RealTime();
  // Offered only after the opening and the fade, so that a tap on it finds the box already gone.
  btnTaptocontinue->object().SetActive(true);
  FadeIn(btnTaptocontinue->object(), 0.3f);
}

void BoxReward2020::FireCannonPaper() { Play(LstPaper); }

void BoxReward2020::AllStepSpawItem() {
  FireCannonPaper();
  if (EffectSpawItem) EffectSpawItem->Play();
  for (const Ref<Particles>& effect : lstEffect) effect->object().SetActive(false);
  After("ShowItemReward", 0.1f, [this] { ShowItemReward(); });
}

void BoxReward2020::ShowItemReward() {
  for (const Ref<ItemRewardIAP2020>& cell : Clones) {
    Object& object = cell->object();
    // Starts from nothing; the two motions below swell it to 1.1 and settle it at its full size of
    // 1.
    object.scale = {};
    object.SetActive(true);
    Motion{Motion::Scale, 1.1f, 0, 0.4f, Ease::Linear}.Play(object);
    Motion{Motion::Scale, 1, 0.5f, 0.2f}.Play(object);
    cell->RunEffectStar();
    cell->SetColorLine();
  }
}

// The rewards leave.

void BoxReward2020::Hide() {
  // Sets the flag and reads its old value in one step, so a second call returns here and no reward
  // is sent off twice.
  if (std::exchange(leaving_, true)) return;
  for (const Ref<ItemRewardIAP2020>& cell : Clones) Fly(*cell);
  // With no cells, Fly is never called, and nothing else would start the closing.
  if (Clones.empty()) Run(IEHide(0.6f));
}

void BoxReward2020::Fly(ItemRewardIAP2020& cell) {
  const REWARD_TYPE type = cell.Type;
  if (type == REWARD_TYPE::Coins) AudioManage::instance->PlayClickCoin();
  else AudioManage::instance->PlayClickGem();
  cell.txtNumber->object().SetActive(false);
  cell.OnActiveEffectLine();
  cell.OffEffectStar();
  Object& icon = cell.Picture().object();
  Tween::Scale(icon, icon.scale * 0.7f, 0.35f).SetEase(Ease::Linear);
  IEHideFake(cell, 0.35f);

  if (Object* target = RewardFlight::CounterOf(type, btnBackpackfake.Get())) {
    // The box's own backpack has to be visible when it is the target; other targets are left as
    // they are.
    if (btnBackpackfake == target) target->SetActive(true);
    EffectController::Instance->MoveFood(
        icon, icon.WorldPos(), target->WorldPos(), -3, 0.35f, [box = Ref(*this), type] { box->Arrive(type); },
        false);
    return;
  }
  // With no counter to fly to, there is no landing to call Arrive, so the update and the closing
  // start from here.
  Counters::CountUp();
  EventDispatcher::instance.Dispatch(EventName::UpdateQuatinyBoost);
  Run(IEHide(0.6f));
}

void BoxReward2020::Arrive(REWARD_TYPE type) {
  RewardFlight::Land(type);
  EventDispatcher::instance.Dispatch(EventName::UpdateQuatinyBoost);
  Run(IEHide(0.6f));
}

void BoxReward2020::IEHideFake(ItemRewardIAP2020& cell, float time) {
  Graphic& picture = cell.Picture();
  // With the 0.35 seconds that Fly passes, the fade begins after 0.0875 seconds and ends at
  // 0.3875.
  Tween::Value(picture, picture.color.a, 0, 0.3f).SetEase(Ease::Linear).Delay(time / 4);
  // Requested for each cell; switching off what is already off changes nothing.
  After("IEHideFake", time / 4, [this] {
    if (imgTxtReward) imgTxtReward->SetActive(false);
    if (!KeepsTitle()) imgReward->SetActive(false);
    imgBlack->SetActive(false);
    btnTaptocontinue->object().SetActive(false);
  });
  // The same delay plus the 0.3 seconds of the fade, so it comes as the picture has vanished.
  if (cell.Type == REWARD_TYPE::Medal) After("Medal", time / 4 + 0.3f, CheerMedal);
}

Sequence BoxReward2020::IEHide(float time) {
  co_await Seconds(time);
  if (!AreCountersKept()) MiniTopbar::Close();
  // Names the base class on purpose: this class's own Hide only starts the departure, and returns
  // at once when leaving_ is set.
  PopupBase::Hide();
}

void BoxReward2020::ClearLstClone() {
  // A cell may be gone before the list is cleared, so each reference is tested first.
  for (const Ref<ItemRewardIAP2020>& cell : Clones)
    if (cell) cell->object().Destroy();
  Clones.clear();
}
