/*
 * Collects coins and animates what flies to the display. A tapped CoinsEffect sends off a copy of
 * its star and books the money at once, without waiting for the flight. CoinsEmitter and
 * CoinsEffect5 instead pop coins in waves; each of these follows its path in Fly, makes the target
 * swell and destroys itself.
 */
#include "game/level/CoinsEffect.h"

#include <algorithm>

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/level/TopBar.h"
#include "game/ui/AudioManage.h"
#include "game/ui/motion/Motion.h"

COMPONENT(CoinsEffect, Component);
COMPONENT(StarEffect, Component);
COMPONENT(CollectingAnimation, Component);
COMPONENT(CoinsEmitter, Component);
COMPONENT(CoinsEffect5, CoinsEmitter);
COMPONENT(AnimFoodBarWait, Component);

namespace {
void scaleTopbar(const Ref<Object>& target) {
  if (target) Swell(*target, Ease::OutExpo);
}
}  // namespace

void CoinsEffect::DestroyCoins() {
  // The copy goes beside the coin and not below it, since the coin is hidden a few lines on and
  // would hide a child too.
  Object& flight = StarEffect->Copy(object().Parent());
  flight.SetWorldPos(object().WorldPos());
  flight.scale = {1, 1};
  // Set before the star is shown, because OnStarted reads the target's place.
  flight.Child(0).Need<::StarEffect>()._target = Topbar;
  flight.SetActive(true);
  object().SetActive(false);
  StopTimers();
  AddCoinTopbar();
  if (purse) GameConstan::AddCoin("FoundCoins", "Gameplay", "Gameplay", purse);
  onCollected.Invoke();
}

void CoinsEffect::AddCoinTopbar() const {
  constexpr int withCoins[] = {1, 3, 4, 10, 12, 13, 14, 15};  // types of levels
  // In other types of levels the star still flies, but the bonus adds nothing.
  if (std::ranges::count(withCoins, GameSetting::Type_Level)) GameSetting::Current_Coins += bonus;
}

void StarEffect::OnStarted() {
  Object& star = object();
  // It swings away from the target first. With 0.8 seconds in all, the way out takes 0.2 and the
  // way back 0.6, while the parent moves evenly.
  const float side = _target->WorldPos().x > star.WorldPos().x ? -172.5f : 150;
  Tween::MoveX(star, side, time / 4).SetEase(Ease::InOutQuart);
  Tween::MoveX(star, 0, time * 3 / 4).SetEase(Ease::InCubic).Delay(time / 4);
  Tween::MoveWorld(*star.Parent(), _target->WorldPos(), time).SetEase(Ease::Linear).OnEnd(*this, [this] {
    scaleTopbar(_target);
    object().SetActive(false);
  });
}

Sequence CollectingAnimation::Fly() {
  for (const Ref<Object>& sparks : {parti1, parti2})
    if (sparks) sparks->SetActive(true);
  if (EffectAnimation) {
    EffectAnimation->Trigger("intro");
    co_await Seconds(EffectAnimation->Length());
  }
  if (!imgChange.empty()) imgCOins->SetSprite(imgChange);
  co_await Tween::FollowPath(object(), path, 0.66f).SetEase(Ease::Linear);
  scaleTopbar(_target);
  if (TopBar::instance && TopBar::instance->posEffect) TopBar::instance->posEffect->SetActive(true);
  AudioManage::Play(&AudioManage::PlayRunCoin);
  object().Destroy();
}

void CoinsEmitter::Pop(const Ref<Object>& prefab, const Ref<Object>& target, const std::string& path) {
  Object& item = prefab->Copy(&object());
  item.SetLocalPos({});
  item.scale = {1, 1};
  item.SetActive(true);
  auto& coin = item.Need<CollectingAnimation>();
  coin.img->object().SetActive(true);
  coin.path = path;
  coin._target = target;
  coin.PlayAnim();
}

// A wave has three coins and takes 0.1 + 0.366 + 0.066 seconds plus the emission rate; at a rate
// of 0.1, three waves make nine coins in about 1.9 seconds. The path is taken by value because it
// must outlive the caller's string.
Sequence CoinsEmitter::PopItems(int quantity, Ref<Object> obj, std::string path) {
  for (int wave = 0; wave < quantity; ++wave) {
    co_await Seconds(0.1);
    AudioManage::Play(&AudioManage::PlayClickCoin);
    Pop(_itemPrefab, obj, path);
    co_await Seconds(0.366);
    Pop(_itemPrefab1, obj, path);
    co_await Seconds(0.066);
    Pop(_itemPrefab1, obj, path);
    co_await Seconds(_emissionRate);
  }
}

Sequence CoinsEffect5::PopItems(int quantity, Ref<Object> obj, std::string path) {
  for (int wave = 0; wave < quantity; ++wave) {
    Pop(_itemPrefab, obj, path);
    co_await Seconds(_emissionRate);
  }
}

void CoinsEffect5::OnClickEffect(Vec2 pos) {
  Object& coin = _itemPrefab->Copy(Object::FindAny("Canvas"));
  coin.SetWorldPos(pos);
  coin.scale = {0.4f, 0.4f};
  coin.SetActive(true);
}

void AnimFoodBarWait::RunDotween() {
  Tween::Kill(object());
  object().scale = {};
  // A hidden one stays at size zero until OnEnabled runs this again.
  if (!object().IsShown()) return;
  std::vector<ScaleStep> steps = {{0, 0.1f}};
  for (float size : {0.15f, 0.3f, 0.45f, 0.6f, 0.45f, 0.5f, 0.6f}) steps.emplace_back(size, 0.075f);
  ScaleThrough(object(), steps);
}
