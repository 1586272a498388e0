// How a customer comes to life and shows its mood. Its way is in CustomerWalk.cpp, its order in
// CustomerOrder.cpp.
#include "game/level/CustomerObject.h"

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/level/StatusObject.h"
#include "game/ui/AudioManage.h"

COMPONENT(CustomerObject, Component);

void CustomerObject::OnCreated() {
  ObjSkeleton->skin = Cat("Cus", cusNumber);
  ObjSkeleton->Initialize();
  ObjSkeleton->onEvent = [this](std::string_view event) {
    if (event == "step") PlaySoundWalk();
  };
}

// The same object comes back for later visits, so the last one's state has to go. LoadInfoOrder
// appends to ProductID: without the clearing, old dishes would be ordered again.
void CustomerObject::OnEnabled() {
  isActive = true;
  ObjSkeleton->timeScale = 1;
  IsMoving = isOrder = isServe = isPayment = isLeave = isSad = isAngry = false;
  isAddCoinTips = isFlyLike = isCusMove = false;
  PriceFood = coinTipDW = 0;
  ProductID.clear();
  LstIDFoodTemp.clear();
  lstOrder.clear();
  _currentModeMove = GameSetting::_modeMoveCus;
}

// Hiding a customer also ends its walk and gives up its seat, so DestroyAllCus needs to do no more
// than hide it.
void CustomerObject::OnDisabled() {
  isActive = false;
  step_.Kill();
  FreeSeat();
}

void CustomerObject::OnPauseAnimation() {
  ObjSkeleton->timeScale = 0;
  if (_audio) _audio->Pause();
  // The step is dropped, not held; UnPauseAnimation has StartActionMoveCustomer begin a new one.
  step_.Kill();
}

void CustomerObject::UnPauseAnimation() {
  ObjSkeleton->timeScale = 1;
  if (_audio) _audio->Resume();
  StartActionMoveCustomer();
}

void CustomerObject::AnimationPlay(std::string_view AnimName, bool loop, float speed) {
  ObjSkeleton->Play(AnimName, loop, speed);
}

void CustomerObject::SetAnimationCus() {
  if (isSad || isAngry) AnimationPlay("idle", true);
  else RandomAnimIdle();
}

// Waves for its order, then waits.
void CustomerObject::RandomAnimIdle() {
  // An earlier wait would otherwise switch to "idle" in the middle of the new wave.
  StopIdleCorotine();
  if (isSad || isAngry) return;
  AnimationPlay("order", false);
  idle_ = Run(RunNextAnim(ObjSkeleton->Length()));
}

Sequence CustomerObject::RunNextAnim(float seconds) {
  co_await Seconds(seconds);
  AnimationPlay("idle", true);
}

Sequence CustomerObject::CheckStateAnim(float delay) {
  if (delay > 0) co_await Seconds(delay);
  // Looked at after the delay, as the customer may have been served or sent off meanwhile; then
  // its present animation stays. For a sad or angry one RandomAnimIdle plays nothing, and the mood
  // follows; sad wins if both are set.
  if (MoveTarget != Target::GOTOBAR || isServe) co_return;
  RandomAnimIdle();
  if (isSad || isAngry) AnimationPlay(isSad ? "sad" : "angry", true);
}

void CustomerObject::Enjoy(std::string_view animation) {
  if (MoveTarget != Target::GOTOBAR) return;
  StopIdleCorotine();
  // A second dish within the second starts the count anew, so that the first one's timer doesn't
  // cut its animation short.
  Stop(mood_);
  AnimationPlay(animation, false);
  mood_ = Run(CheckStateAnim(1));
}

void CustomerObject::CusHappyCusDouble() {
  AudioManage::Play(&AudioManage::PlayOrderFinishSound);
  CusHappy();
}

void CustomerObject::PlaySoundWalk() {
  // Each "step" event of the skeleton comes here, but the clip loops, so it is started only when
  // it is silent.
  if (!_audio || _audioClip.empty() || _audio->IsPlaying()) return;
  _audio->clip = _audioClip[0];
  _audio->loop = true;
  _audio->Play();
}

void CustomerObject::PlayClip(size_t number) {
  if (_audio && number < _audioClip.size()) _audio->PlayOneShot(_audioClip[number]);
}

void CustomerObject::SetChangeBubble(bool activeStatus, bool) {
  StatusObj->object().SetActive(true);
  StatusPopup->SetActive(activeStatus);
}

void CustomerObject::Sitting(float x, float y) {
  After("Sitting", 0.1f, [this, x, y] { object().pos = {x, y}; });
}

void CustomerObject::AnimationStatePopup() {
  After("AnimationStatePopup", 0.05f, [this] { StatusObj->object().SetActive(true); });
}

void LevelActions::OnPauseGame() {
  // Pausing twice does nothing more, and UnPauseGame acts only after a pause.
  if (std::exchange(LevelState::isOnPause, true)) return;
  for (const Ref<CustomerObject>& customer : LevelState::LstCustomerCreate)
    if (customer) customer->OnPauseAnimation();
}

void LevelActions::UnPauseGame() {
  if (!std::exchange(LevelState::isOnPause, false)) return;
  for (const Ref<CustomerObject>& customer : LevelState::LstCustomerCreate)
    if (customer) customer->UnPauseAnimation();
}

void LevelActions::DestroyAllCus() {
  // The level's list is already empty while the loop hides the customers from its own copy.
  for (const Ref<CustomerObject>& customer : std::exchange(LevelState::LstCustomerCreate, {}))
    if (customer) customer->object().SetActive(false);
}
