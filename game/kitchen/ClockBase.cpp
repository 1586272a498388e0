/*
 * Takes one cooking place through cooking, cooked and burnt, with a single count of time for both
 * stretches. Activating the object resets its state and calls SetData; OnFrame then adds up the
 * time, calls Cooking at TimeCook and CookingBurn at TimeCook plus TimeBurnt, and switches the
 * object off at the end. What to play, show and fill comes from the rule that the kitchen has for
 * this type of clock, and without one the steps do only part of their work. ClockEffect animates
 * the face, each effect stopping the one before.
 */
#include "game/kitchen/ClockBase.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/StorageBase.h"
#include "game/tutorial/AutoTutorial.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/motion/Motion.h"

COMPONENT(ClockBase, Component);
COMPONENT(ClockEffect, Component);

namespace {
constexpr float kWarning = 0.75f;  // part of the burning after which the clock warns
}

void ClockBase::OnEnabled() {
  // Must be taken before SetFace scales the clock. OnDisabled puts it back, so the next use
  // doesn't begin with a shrunken face.
  if (ImgClock) faceSize_ = ImgClock->object().size;
  isComplete = OpenEffectBurn = false;
  isNull = isOpenClock = true;
  time = 0;
  SetData();
  if (GameSetting::isUsingFaskcook) {
    // Set here as well, since SetData returns early when there is no rule.
    TimeCook = GameSetting::valueBoost_6;
    SetFace(3, true, 0.7f);
  } else {
    SetFace(1, false);
  }
  ShowTime(0);
}

void ClockBase::OnDisabled() {
  if (ImgClock) ImgClock->object().size = faceSize_;
}

void ClockBase::OnFrame() {
  // The time stands still here, so nothing cooks or burns meanwhile.
  if (!GameSetting::isStartGame || GameSetting::isOnPause || GameSetting::isNeedTimer) return;
  if (TutorialManage::Instance && TutorialManage::Instance->TutorialBurn) return;
  if (time < TimeCook) {
    if (GameSetting::isUsingFaskcook && TimeCook != GameSetting::valueBoost_6) GameSetting::UsingBoostCook();
    // The raw animation waits for the opening one to end. The flag is set only with an ObjProduct
    // and a rule, so both can be used here.
    if (starting_ && !ObjProduct->IsPlaying() && !GameSetting::isUsingFaskcook) {
      starting_ = false;
      Play(Rule()->raw);
    }
    time += Clock::Delta();
    return ShowTime(time / TimeCook);
  }
  if (!isComplete) {
    // Cooking may switch the object off, as it does for a batch, and then the burning below must
    // not begin.
    Cooking();
    if (!IsOn()) return;  // a machine that is done
    SetBurnFace();
    ShowTime(0);
  }
  // Stays cooked until it is taken, also when it was cooked before the booster was chosen.
  if (GameSetting::isNofire) return object().SetActive(false);
  if (time >= TimeCook + TimeBurnt) {
    CookingBurn();
    isComplete = false;
    isDone = GameSetting::isItemFire = true;
    return object().SetActive(false);
  }
  SetComplete();
}

// Nothing burns during a tutorial.
void ClockBase::SetComplete() {
  if (TutorialManage::IsRunning()) return;
  time += Clock::Delta();
  ShowTime((time - TimeCook) / TimeBurnt);
  // With TimeCook 10 and TimeBurnt 8 the warning comes at 10 + 8 * 0.75 = 16, and the food burns
  // at 18. The flag keeps the effect from starting over on each frame.
  if (!OpenEffectBurn && time - TimeCook >= TimeBurnt * kWarning) {
    OpenEffectBurn = true;
    if (_clockEffect) _clockEffect->OnPlayEffect3();
  }
}

const ClockRule* ClockBase::Rule() const { return Kitchen::Current().Find(_typeClock); }

float ClockBase::CookSeconds(const ClockRule& rule) const { return rule.cook.Get(); }

void ClockBase::SetData() {
  const ClockRule* rule = Rule();
  if (!rule) return;
  TimeCook = GameSetting::isUsingFaskcook ? GameSetting::valueBoost_6 : CookSeconds(*rule);
  // A batch needs no burning time, as Cooking switches its clock off.
  if (!rule->batch) TimeBurnt = rule->burn.Get();
  if (ManageSound* sound = ManageSound::Of(rule->sound)) sound->CheckPlaySound();
  if (_clockEffect) _clockEffect->OnPlayEffect1();
  Show(item, true);
  if (ObjProduct) ObjProduct->object().SetActive(true);
  if (rule->startSound) AudioManage::Play(rule->startSound);
  starting_ = ObjProduct && *rule->start.name.text;
  Play(starting_ ? rule->start : rule->raw);
  StateSmoke(true);
  StateBurn(false);
}

void ClockBase::Cooking() {
  const ClockRule* rule = Rule();
  // Set before the rule is checked, so that OnFrame doesn't repeat this step when there is none.
  isComplete = true;
  if (_clockEffect) _clockEffect->OnPlayEffect2();
  StateSmoke(false);
  if (!rule) return;
  Play(rule->cooked);
  if (rule->batch) FillBatch(*rule->batch);
  if (ManageSound* sound = ManageSound::Of(rule->sound)) sound->CheckStopSound();
  if (rule->batch) object().SetActive(false);
}

void ClockBase::FillBatch(const CookBatch& batch) {
  // Growing the list keeps the marks of the full cups and adds the new ones as 0.
  LstCoffee.resize(FriedFood.size());
  for (int cup = 0; cup < batch.cups.Count(); ++cup) {
    if (batch.plates >= 0) {
      // Plates are numbered on from the batch's first: from 3, cup 0 goes to plate 3 and cup 1 to
      // plate 4. A full plate is left as it is unless the batch refills.
      StorageBase* plate = Kitchen::Plate(batch.plates + cup);
      if (plate && (batch.refills || !plate->isFull)) plate->Put(batch.dish);
      continue;
    }
    Object* picture = cup < int(FriedFood.size()) ? FriedFood[cup].Get() : nullptr;
    // The list has an entry for each picture, so it is read only once there is a picture for this
    // cup.
    if (!picture || (LstCoffee[cup] && !batch.refills)) continue;
    LstCoffee[cup] = 1;
    picture->SetActive(true);
    if (Image* image = picture->Get<Image>(); image && *batch.picture.text) {
      image->SetSprite(batch.picture.Get());
      image->SetNativeSize();
    }
  }
}

void ClockBase::EmptyCup(int cup) {
  LstCoffee.at(cup) = 0;
  isComplete = false;
  Show(FriedFood.at(cup), false);
}

void ClockBase::CookingBurn() {
  isOpenClock = false;
  Burn = GameSetting::BurnDaily = true;
  if (!GameSetting::HasTutorial("Tutorial_burn")) MoreTutorialBase::Start(TypeMoreTutorial::TutorialBurn);
  DropHint();
  StateSmoke(false);
  StateBurn(true);
  const ClockRule* rule = Rule();
  if (!rule) return;
  Play(rule->burnt);
  if (ManageSound* sound = ManageSound::Of(rule->sound)) sound->PlayBurnedSound();
}

void ClockBase::DropHint() {
  if (AutoTutorial* hand = AutoTutorial::Instance.Get();
      hand && hand->itemclick && hand->itemclick->_clock == this)
    hand->destroyHand();
}

void ClockBase::GetFood() {
  AudioManage::Play(&AudioManage::PlayGetPlate);
  // Burn is not cleared here; ThrowAway does that after this call.
  isComplete = isDone = isNull = isOpenClock = false;
  StateSmoke(false);
  StateBurn(false);
  object().SetActive(false);
  const ClockRule* rule = Rule();
  if (!rule) return;
  // With no animation for the empty state the picture is hidden, and SetData shows it again.
  if (*rule->empty.name.text) Play(rule->empty);
  else if (ObjProduct) ObjProduct->object().SetActive(false);
}

void ClockBase::ThrowAway() {
  Kitchen::ThrowAway();
  GetFood();
  Burn = false;
}

void ClockBase::Play(const CookAct& act) {
  if (!ObjProduct || !*act.name.text) return;
  const std::string name = act.name.Get();
  // An act that lasts as long as the cooking is fitted to the time left: 3 seconds of animation,
  // begun at 4 of 10 seconds, play at 3 / 6 = 0.5. With no length or no time left, the act's own
  // speed is used.
  const float length = act.how == CookAct::WhileItCooks ? ObjProduct->Length(name) : 0;
  const float left = TimeCook - time;
  ObjProduct->Play(name, act.how == CookAct::Looped, length > 0 && left > 0 ? length / left : act.speed);
}

void ClockBase::ResetUsingBoost() {
  // The burning is counted from TimeCook, so its share is 0 again, and the warning can come a
  // second time.
  time = TimeCook;
  OpenEffectBurn = false;
  ShowTime(0);
}

void ClockBase::OnRevertClockImg() { SetBurnFace(); }

void ClockBase::OnUsingBoostCookfast() {
  if (isComplete) return;
  TimeCook = GameSetting::valueBoost_6;
  // Without this cap the surplus would count as burning: at 5 seconds, with a new TimeCook of 2,
  // the food would be cooked with 3 seconds of burning behind it.
  time = std::min(time, TimeCook);
}

void ClockBase::ShowTime(float part) {
  if (ImgClockFull) ImgClockFull->fillAmount = part;
}

void ClockBase::SetFace(int set, bool face, float scale) {
  if (ImgClock) {
    ImgClock->object().SetActive(face);
    // Scaled from the saved size, so repeated calls don't add up, and the burn face is back at
    // full size after the booster's 0.7.
    ImgClock->object().size = faceSize_ * scale;
    if (face) ImgClock->SetSprite(Cat("Clock/Clock", set));
  }
  if (ImgClockEmpty) ImgClockEmpty->SetSprite(Cat("Clock/bgClock", set));
  if (ImgClockFull) ImgClockFull->SetSprite(Cat("Clock/clock", set, "_full"));
}

void ClockBase::SetBurnFace() {
  const ClockRule* rule = Rule();
  // Of the burn faces only set 2 shows ImgClock, and it is also the one used without a rule.
  const int set = rule ? rule->burnFace : 2;
  SetFace(set, set == 2);
}

void ClockEffect::OnPlayEffect1() {
  StopEffect();
  object().scale = {};
  ScaleThrough(object(), {{0.85f, 0.1f}, {0.8f, 0.1f}});
}
void ClockEffect::OnPlayEffect2() {
  StopEffect();
  ScaleThrough(object(), {{0.1f, 0.08f}, {0.85f, 0.15f}, {0.8f, 0.15f}});
}
void ClockEffect::OnPlayEffect3() {
  StopEffect();
  // Starts itself again after the pops, until another effect or OnDisabled kills the tweens of
  // this object.
  Tween::Delayed(object(), ScaleThrough(object(), {{0.85f, 0.1f}, {0.75f, 0.1f}}),
                 [this] { OnPlayEffect3(); });
}
void ClockEffect::StopEffect() { Tween::Kill(object()); }
