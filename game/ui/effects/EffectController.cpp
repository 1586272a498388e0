/*
 * Shows a scene's effects from a pool of inactive copies that hang under its ParentEffect object.
 * The pool is built from the "Effects" template once that object is found, and is dropped and
 * rebuilt when the scene switches. Bursts and flights look entries up by name, show the entry or a
 * fresh copy, move it if needed and report through a callback. A name may match several entries,
 * so the methods loop over all matches. One controller survives scene changes, and pool entries
 * must outlast their showing while copies may be destroyed.
 */
#include "game/ui/effects/EffectController.h"

#include "engine/controls/Particles.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Preferences.h"
#include "game/core/GameSetting.h"
#include "game/ui/AudioManage.h"
#include "game/ui/motion/Motion.h"

COMPONENT(EffectDatas, Component);
COMPONENT(ParentEffect, PopupBase);
COMPONENT(EffectController, Component);

namespace {
// Callers may leave the action empty, and calling an empty std::function would throw.
void Tell(const EffectController::Action& action) {
  if (action) action();
}

// An emission of 2 seconds with a lifetime.y of 1.5 gives 3.5, so that the last particles can
// finish. Without particles it is 0.
float Length(const Object& effect) {
  auto* particles = effect.Get<Particles>();
  return particles ? particles->duration + particles->lifetime.y : 0;
}

void Play(Object& effect) {
  if (auto* particles = effect.Get<Particles>()) particles->Play();
}
void PlayLooped(Object& effect) {
  if (auto* particles = effect.Get<Particles>()) particles->loop = true;
  Play(effect);
}
// An effect without particles never counts as busy, so Burst uses its pool entry again even while
// it is visible.
bool IsBusy(const Object& effect) {
  auto* particles = effect.Get<Particles>();
  return effect.IsActive() && particles && particles->IsPlaying();
}
void Halt(Object& effect) {
  if (auto* particles = effect.Get<Particles>()) particles->Stop();
}

// Some leave a trail that fades, others are gone at once while theirs does.
void DesTroyEffect(Object& effect, float seconds) {
  const std::string& name = effect.Name();
  bool vanishes = name == "intHeartFly(Clone)(Clone)" || name == "CoinFly(Clone)(Clone)" ||
                  name == "GemFly(Clone)(Clone)";
  bool trails = name == "EffectPointV3(Clone)(Clone)" || name == "EffectFollowLineV2(Clone)(Clone)";
  if (vanishes) effect.scale = {};
  // With seconds at 0.5, the effects named above stay for 1.5 seconds and others for 0.5. Those
  // that vanish have a scale of 0 during that time.
  effect.DestroyAfter(vanishes || trails ? seconds + 1 : seconds);
}
}  // namespace

// The scene's effects.

void EffectController::OnCreated() {
  // A later controller only makes the first one reload and then goes, so the listeners below are
  // added once.
  if (Instance) {
    Instance->LoadCanvas();
    return object().Destroy();
  }
  Instance = this;
  object().Survive();
  EventDispatcher::instance.AddListener(EventName::SwitchScene, {this, &EffectController::LoadCanvas});
  EventDispatcher::instance.AddListener(EventName::RunEffectGemPiggyBank,
                                        {this, &EffectController::RunEffectPiggyBank});
}

void EffectController::DropPool() {
  // Entries are children of ParentEffect and may already be gone with their scene, hence the
  // check.
  for (const Ref<Object>& effect : EffectPool)
    if (effect) effect->Destroy();
  EffectPool.clear();
}

void EffectController::FindCanvas() {
  if (Scenes::Current() == "DownloadData") return;
  canvas = Object::FindAny("Canvas");
  ParentEffect = Object::FindAny("ParentEffect");
  // A filled pool is left alone, so whoever wants a fresh one has to call DropPool first.
  if (!ParentEffect || !EffectPool.empty()) return;
  InitEffect();
  InitObjectFly();
}

void EffectController::LoadCanvas() {
  DropPool();
  FindCanvas();
}

void EffectController::ReloadCanvas() { Run(IEReLoadCanvas()); }
Sequence EffectController::IEReLoadCanvas() {
  DropPool();
  // Waits until the canvas known at the call is gone; otherwise the search by name could find the
  // old one again. With no canvas at the call, the wait is over at once.
  co_await Until([old = canvas] { return !old; });
  FindCanvas();
}

void EffectController::AddToPool(const Ref<Object>& effect) {
  if (!effect) return;
  effect->SetActive(false);  // so that its copies wait
  EffectPool.push_back(effect->Copy(ParentEffect.Get()));
}

void EffectController::InitEffect() {
  // Empties the list, whereas InitObjectFly only adds to it, so this method has to run first.
  EffectPool.clear();
  for (const EffectInfo& info : Templates::Find("Effects")->Need<EffectDatas>().Datas)
    for (const Ref<Object>& effect : info.Effects) AddToPool(effect);
}

void EffectController::InitObjectFly() {
  for (const ::ObjectFly& fly : Templates::Find("Effects")->Need<EffectDatas>().ObjectFly)
    AddToPool(fly.prefab);
}

// The name must equal that of the pooled copy, not that of its template. Entries that were
// destroyed are left out, and no match gives an empty list.
std::vector<Object*> EffectController::GetObjectInited(const std::string& name) const {
  std::vector<Object*> found;
  for (const Ref<Object>& effect : EffectPool)
    if (effect && effect->Name() == name) found.push_back(effect.Get());
  return found;
}

Object& EffectController::CopyOf(const Object& effect, Vec2 place) const {
  Object& copy = effect.Copy(ParentEffect.Get());
  // Placed before it is activated, so that it does not appear at the entry's old position.
  copy.SetWorldPos(place);
  copy.SetActive(true);
  return copy;
}

// Bursts.

void EffectController::Burst(const std::string& name, const Action& action, bool isDestroy,
                             const std::function<void(Object&)>& place) {
  const std::vector<Object*> found = GetObjectInited(name);
  for (Object* effect : found) {
    // Must be read before the entry is shown and played, which would make it look busy. A free
    // entry is used itself and stays in the pool; a busy one is left to finish while a copy is
    // shown, and only that copy may be destroyed.
    const bool busy = IsBusy(*effect);
    Object& shown = busy ? CopyOf(*effect, {}) : *effect;
    place(shown);
    shown.SetActive(true);
    Play(shown);
    if (busy && isDestroy) DesTroyEffect(shown, Length(shown));
  }
  // Runs once and right after the start, not when the effect is over, and not at all when no entry
  // has the name.
  if (!found.empty()) Tell(action);
}

void EffectController::RunEffect(Object& posShow, const std::string& name, Action action, bool Destroy) {
  Burst(name, action, Destroy, [&](Object& effect) { effect.SetWorldPos(posShow.WorldPos()); });
}

void EffectController::RunEffectRectTransForm(Vec2 posShow, const std::string& name, Action action,
                                              bool isDestroy) {
  // The position is local to the effect's parent here, while RunEffect takes the world position of
  // an object.
  Burst(name, action, isDestroy, [&](Object& effect) { effect.SetLocalPos(posShow); });
}

void EffectController::RunEffectTransForm(Vec2 posShow, const std::string& name, Action action,
                                          bool isDestroy) {
  const std::vector<Object*> found = GetObjectInited(name);
  for (Object* effect : found) {
    // Unlike Burst, this makes a copy even when the entry is free.
    Object& copy = CopyOf(*effect, posShow);
    Play(copy);
    if (isDestroy) DesTroyEffect(copy, Length(copy));
  }
  if (!found.empty()) Tell(action);
}

// Flights.

namespace {
void ScaleDownObject(Object& object, float from, float seconds) {
  Tween::Scale(object, 0.3f, seconds).From(Vec2{from, from});
}
void FadeOutObject(Object& object, float alpha) {
  if (auto* group = object.Get<GroupAlpha>()) group->alpha = alpha;
}
}  // namespace

void EffectController::Arc(Object& mover, Vec2 start, Vec2 end, float duration, Action arrive) {
  // Holds the latest expected landing with a fifth to spare: a flight of 1 second begun at 10
  // gives 11.2. The maximum keeps a short flight from cutting off a longer one.
  landed_ = std::max(landed_, Clock::Now() + 1.2 * duration);
  MoveParabolDuration(mover, start, end, duration, std::move(arrive));
}

void EffectController::MoveFood(Object& FoodTrans, Vec2 start, Vec2 end, float, float duration, Action action,
                                bool isDestroy) {
  // The delay of 0 means that the food is destroyed as soon as it lands, if isDestroy is set.
  MoveReward(&FoodTrans, start, end, 0, duration, std::move(action), isDestroy, 0);
}

void EffectController::MoveReward(Object* FoodTrans, Vec2 start, Vec2 end, float, float duration,
                                  Action action, bool isDestroy, float timeDelayDestroy) {
  if (!FoodTrans) return;
  // The action runs first and may destroy the mover itself, so the Ref is checked again before
  // anything is done to it.
  Arc(*FoodTrans, start, end, duration, [=, mover = Ref<Object>(FoodTrans)] {
    Tell(action);
    if (!isDestroy || !mover) return;
    if (timeDelayDestroy > 0) mover->DestroyAfter(timeDelayDestroy);
    else mover->Destroy();
  });
}

void EffectController::MoveEffectDuration(const std::string& name, Vec2 posBegin, Vec2 posEnd, float,
                                          float duration, Action action, bool isCoin, bool isGem,
                                          bool isHeart) {
  static constexpr Color glow[3] = {
      {1, 0.927f, 0.1179f, 0.4705f}, {1, 0.1176f, 0.8815f, 0.4705f}, {1, 0.3882f, 0.3176f, 0.4705f}};
  static constexpr Color sparks[3] = {{1, 0.9728f, 0, 1}, {1, 0, 0.8548f, 1}, {1, 0.1321f, 0, 1}};
  // Coin wins over gem and gem over heart when several flags are set. With none, -1 leaves the
  // colours as they are.
  const int kind = isCoin ? 0 : isGem ? 1 : isHeart ? 2 : -1;
  for (Object* effect : GetObjectInited(name)) {
    Object& copy = CopyOf(*effect, posBegin);
    Play(copy);
    // Only effects with at least two children are coloured: the first child takes the glow and the
    // second the sparks. A gem, kind 1, gets glow[1] and sparks[1].
    for (size_t i = 0; i < 2 && copy.ChildCount() >= 2; ++i) {
      auto* particles = copy.Child(i).Get<Particles>();
      if (particles && kind >= 0) particles->color = (i ? sparks : glow)[kind];
      copy.Child(i).SetActive(true);
      Play(copy.Child(i));
    }
    if (auto* group = copy.Get<GroupAlpha>())
      Tween::Value(*group, group->alpha, 0.5f, duration).SetEase(Ease::Linear);
    Tween::Scale(copy, 0.5f, duration).SetEase(Ease::Linear);
    // The capture refers to the copied object itself, so it stays valid after this pass of the
    // loop. The action runs once for each matching entry, unlike in Burst.
    Arc(copy, posBegin, posEnd, duration, [&copy, action] {
      DesTroyEffect(copy, 0);
      Tell(action);
    });
  }
}

void EffectController::MoveEffectParabol(const std::string& name, Vec2 posBegin, Vec2 posEnd, float Speed,
                                         float direction, float duration, Action action) {
  for (Object* effect : GetObjectInited(name)) {
    Object& copy = CopyOf(*effect, posBegin);
    PlayLooped(copy);
    // Speed sets the pace of the flight; duration is how long the halted effect stays after
    // landing, so that its last particles can fade.
    MoveObjectParabolNew(copy, posBegin, posEnd, Speed, direction, false, [&copy, action, duration] {
      Halt(copy);
      DesTroyEffect(copy, duration);
      Tell(action);
    });
  }
}

void EffectController::MoveObjectParabol(const std::string& name, Vec2 posBegin, Vec2 posEnd, float Speed,
                                         float doCong, Action action, bool DisableObject, int indexnumber) {
  for (Object* effect : GetObjectInited(name)) {
    // An active entry is taken to be in flight already, so a copy goes instead. An inactive one
    // flies itself.
    Object& mover = effect->IsActive() ? CopyOf(*effect, posBegin) : *effect;
    mover.SetWorldPos(posBegin);
    mover.SetActive(true);
    ScaleDownObject(mover, 0.7f, 1.5f);
    // Numbers 1, 2 and 3 give an alpha of 1, 0.75 and 0.5, so followers are fainter. Other numbers
    // leave it unchanged.
    if (indexnumber >= 1 && indexnumber <= 3) FadeOutObject(mover, 1.25f - 0.25f * float(indexnumber));
    MoveObjectParabolNew(mover, posBegin, posEnd, Speed, doCong, DisableObject, action);
  }
}

void EffectController::MoveObjectParabolBasic(Object& transformMover, Vec2 PosStart, Vec2 end, float speed,
                                              float direction, Action action, bool DisableObject) {
  MoveObjectParabolNew(transformMover, PosStart, end, speed, direction, DisableObject, action);
}

void EffectController::MoveObjectBurst(const std::string& name, Vec2 posBegin, Vec2 posEnd, float Speed,
                                       float doCong, Action action, bool, int) {
  AudioManage::instance->PlayClickGem();
  // Three waves start at 0, 0.1 and 0.2 seconds with an alpha of 1, 0.75 and 0.5. Each flight is
  // handed the action, so a single matching entry passes it on three times.
  for (int i = 0; i < 3; ++i)
    After("MoveObjectBurst", 0.1f * float(i), [=, this] {
      for (Object* effect : GetObjectInited(name)) {
        Object& copy = CopyOf(*effect, posBegin);
        FadeOutObject(copy, 1 - 0.25f * float(i));
        ScaleDownObject(copy, name == ::EffectName::CoinFly ? 1 : 0.7f, 3.5f);
        MoveObjectParabolNew(copy, posBegin, posEnd, Speed, doCong, true, action);
      }
    });
  // This sound has a fixed time and does not follow the speed of the flights.
  After("MoveObjectBurst", 2.3f, [] { AudioManage::instance->PlayRunGem(); });
}

Object* EffectController::MoveEffectDotween(const std::string& name, Vec2 posBegin, Vec2 posEnd, float time,
                                            float delayShow, Action action) {
  Object* shown = nullptr;
  for (Object* effect : GetObjectInited(name)) {
    shown = &CopyOf(*effect, posBegin);
    PlayLooped(*shown);
    // The delay holds back only the movement; the copy is visible and playing from the start. The
    // pointer is captured by value because the variable changes with each match.
    Tween::MoveWorld(*shown, posEnd, time).Delay(delayShow).OnEnd([shown, action] {
      DesTroyEffect(*shown, 0.5f);
      Tell(action);
    });
  }
  // The last copy made, or null when nothing matched. It is destroyed soon after it arrives, so
  // callers must not keep the pointer beyond that.
  return shown;
}

void EffectController::Carry(const std::string& name, Vec2 from, float duration, const Action& action,
                             const std::function<Tween(Object&)>& move) {
  for (Object* effect : GetObjectInited(name)) {
    const bool busy = IsBusy(*effect);
    Object& shown = busy ? CopyOf(*effect, from) : *effect;
    effect->SetWorldPos(from);
    effect->SetActive(true);
    PlayLooped(shown);
    if (busy) DesTroyEffect(shown, duration);
    // A copy is timed to go after duration seconds, about when the movement ends, so it may no
    // longer exist here. The Ref lets the action run in either case.
    move(*effect).OnEnd([shown = Ref(shown), action] {
      if (shown) Halt(*shown);
      Tell(action);
    });
  }
}

void EffectController::MoveEffect(const std::string& name, Vec2 posBegin, Vec2 posEnd, float duration,
                                  float timeWait, Action action) {
  // The entries are looked up only after the wait, so a pool rebuilt in the meantime is the one
  // that is used.
  After("MoveEffect", timeWait, [=, this] {
    Carry(name, posBegin, duration, action,
          [=](Object& mover) { return Tween::MoveWorld(mover, posEnd, duration); });
  });
}

void EffectController::MoveEffectDoJump(const std::string& name, Vec2 posBegin, Vec2 posEnd, float jumpower,
                                        int numjump, float duration, float, Action action) {
  // The tween and Carry get the same duration, because Carry times the removal of a copy by it.
  Carry(name, posBegin, duration, action, [=](Object& mover) {
    return Tween::Jump(mover, posEnd, jumpower, numjump, duration).SetEase(Ease::OutQuad);
  });
}
