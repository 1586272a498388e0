/*
 * Plays short motions for dishes, food, faces and orders, built from tweens, timers and
 * coroutines. Objects that fly somewhere destroy themselves, or the carrier they hang on, when the
 * tween ends. Those that are switched on and off start again in OnEnabled, so their OnDisabled has
 * to stop what is still running.
 */
#include "game/gallery/DishFlights.h"

#include "engine/time/Clock.h"
#include "game/level/TopBar.h"
#include "game/ui/AudioManage.h"
#include "game/ui/motion/Motion.h"

COMPONENT(DishesEffect, Component);
COMPONENT(FoodEffect, Component);
COMPONENT(FoodEffectDonut, Component);
COMPONENT(FoodCook, Component);
COMPONENT(ShowCoins, Component);
COMPONENT(ExpressionsController, Component);
COMPONENT(CheckAnim, Component);
COMPONENT(AnimFoodBarWait1, Component);
COMPONENT(MoveOrder, Component);

void DishesEffect::OnStarted() {
  AudioManage::Play(&AudioManage::PlayClickDish);
  object().SetActive(false);
  // The dish is hidden for these 1.2 seconds, so the timer has to go on counting while its object
  // is inactive.
  After("PayIn", 1.2f, [this] { PayIn(); });
}

void DishesEffect::PayIn() {
  object().SetActive(true);
  Tween::Scale(object(), 1, 0.1f);
  dia->SetSprite(spitedia);
  Tween::FollowPath(object(), path, 0.45f).SetEase(Ease::Linear).OnEnd([this] {
    AudioManage::Play(&AudioManage::PlayRunCoin);
    // Without a top bar or its coin icon only the swelling is left out; the dish is destroyed all
    // the same.
    if (TopBar::instance && TopBar::instance->iconCoins) Swell(TopBar::instance->iconCoins->object());
    object().Destroy();
  });
}

void FoodEffect::OnStarted() {
  // An empty path name starts no flight, and then nothing here destroys the object either.
  if (!pathName.empty()) Tween::FollowPath(object(), pathName, time).OnEnd([this] { object().Destroy(); });
}

void FoodEffectDonut::MoveToBubble(Vec2 _pos) {
  Tween::Scale(object(), 0.5f, 0.3f);
  Tween::Jump(object(), _pos, 0.5f, 2, 0.3f).OnEnd([this] { object().Destroy(); });
}

void FoodCook::OnEnabled() {
  Objkelton->Clear();
  Every("chin", 1, 1, [this] {
    // Indexed by the number of Type, so the order must follow Foodstye and the values must stay
    // within 0 to 5.
    static constexpr const char* done[] = {"b-done", "s-done",       "f-done",
                                           "l-done", "bit-tet-done", "duiga-done"};
    Objkelton->Play(done[int(Type)]);
  });
}

void FoodCook::OnDisabled() {
  // Otherwise the repeating timer could start a clip again after the skeleton has been reset.
  StopTimers();
  Objkelton->Initialize();
}

void ExpressionsController::OnCreated() {
  if (!LstSprHappy.empty()) ExpressImage->SetSprite(LstSprHappy[Random::Range(0, int(LstSprHappy.size()))]);
}

void ExpressionsController::OnStarted() {
  Tween::Scale(object(), 0.9f, 1).SetEase(Ease::OutElastic);
  Tween::MoveY(object(), 250, 1.5f);
  // As long as the rise above; change the two together.
  object().DestroyAfter(1.5f);
}

// The tweens aren't awaited, so each pause must last at least as long as the tween before it. The
// pause of 0.15 holds the last swell for 0.05 seconds, and the whole takes 0.75.
Sequence CheckAnim::AnimDiskFood() {
  co_await Seconds(0.2);
  Tween::Scale(object(), 1.06f, 0.1f);
  co_await Seconds(0.1);
  Tween::Scale(object(), 0.99f, 0.1f);
  co_await Seconds(0.1);
  Tween::Scale(object(), 1.025f, 0.1f);
  co_await Seconds(0.15);
  Tween::Scale(object(), 0, 0.2f);
}

Sequence AnimFoodBarWait1::RunDotween() {
  co_await Tween::Scale(object(), 0.6f, 0.1f);
  co_await Tween::Scale(object(), 0.4f, 0.2f);
  co_await Tween::Scale(object(), 0.6f, 0.1f);
  object().scale = {};
}

// Leaves the scale at zero, as a full run does, so the next showing starts from the same state
// even if this one was cut short.
void AnimFoodBarWait1::OnDisabled() {
  Tween::Kill(object());
  object().scale = {};
}

// Splits the hop in two: a new carrier moves in a straight line to the target, while the object
// goes up and down inside it. The two vertical halves of 0.25 seconds add up to the carrier's 0.5.
void MoveOrder::OnStarted() {
  Object& carrier = Object::Create("Parent", object().Parent());
  carrier.SetWorldPos(object().WorldPos());
  object().SetParent(&carrier);
  Tween::MoveWorld(carrier, _target->WorldPos(), 0.5f).SetEase(Ease::Linear).OnEnd([&carrier] {
    carrier.Destroy();
  });
  // Read after the change of parent, since the vertical tweens work within the carrier.
  const float ground = object().pos.y;
  Tween::MoveY(object(), ground + 22, 0.25f).SetEase(Ease::OutQuart);
  Tween::MoveY(object(), ground, 0.25f).SetEase(Ease::InCubic).Delay(0.25f);
}
