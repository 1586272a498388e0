#pragma once
// Shows effects anywhere in the scene and carries things from one place to another.
//
//   EffectController::Instance->RunEffect(button, EffectName::EffectCollectCoin, {}, true);
//   EffectController::Instance->MoveFood(icon, icon.WorldPos(), counter.WorldPos(), -3, 0.35f, count, false);
//
// Places are those of the world. `action` is called on arrival, for bursts at once; never when the scene has
// no effect of that name or what flies is destroyed on its way. Stands in every scene; the first one stays.
#include <functional>
#include <string>
#include <vector>

#include "engine/time/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/ui/effects/EffectDatas.h"

class EffectController : public Component {
 public:
  using Action = std::function<void()>;
  static inline Ref<EffectController> Instance;

  Ref<Object> canvas, ParentEffect;  // of the current scene
  std::vector<Ref<Object>> EffectPool;
  bool RunEffectPiggy = false;       // a gem flies to the piggy bank
  bool RunEffectCoingemWin = false;  // the map's counters leave out their own effect
  FIELDS(EffectController, EffectPool, RunEffectPiggy, RunEffectCoingemWin, ReloadCanvas)

  void ReloadCanvas();  // waits for the next scene
  void InitEffect();
  void InitObjectFly();

  // Bursts. One that still plays is left alone and a copy shown instead, which `isDestroy` removes at its
  // end.
  void RunEffect(Object& posShow, const std::string& name, Action action = {}, bool Destroy = true);
  void RunEffectTransForm(Vec2 posShow, const std::string& name, Action action = {}, bool isDestroy = true);
  void RunEffectRectTransForm(Vec2 posShow, const std::string& name, Action action = {},
                              bool isDestroy = true);  // counted from the middle of ParentEffect

  bool IsCarrying() const { return Clock::Now() < landed_; }  // something flies in an arc

  // In an arc that bulges to the left of its way and takes 1.2 times `duration`. `radius` changes nothing.
  void MoveFood(Object& FoodTrans, Vec2 start, Vec2 end, float radius, float duration, Action action,
                bool isDestroy);
  void MoveReward(Object* FoodTrans, Vec2 start, Vec2 end, float radius, float duration, Action action,
                  bool isDestroy, float timeDelayDestroy);
  void MoveEffectDuration(const std::string& name, Vec2 posBegin, Vec2 posEnd, float radius, float duration,
                          Action action, bool isCoin, bool isGem, bool isHeart);

  // In a parabola that rises `direction` or `doCong` above the straight way, `Speed` units a second sideways.
  void MoveEffectParabol(const std::string& name, Vec2 posBegin, Vec2 posEnd, float Speed, float direction,
                         float duration, Action action);  // leaves a trail for `duration`
  void MoveObjectParabol(const std::string& name, Vec2 posBegin, Vec2 posEnd, float Speed, float doCong,
                         Action action, bool DisableObject, int indexnumber);  // 1 to 3: more and more faint
  void MoveObjectParabolBasic(Object& transformMover, Vec2 PosStart, Vec2 end, float speed, float direction,
                              Action action, bool DisableObject);
  // Three one after the other, whatever `count` says. `action` is called for each.
  void MoveObjectBurst(const std::string& name, Vec2 posBegin, Vec2 posEnd, float Speed, float doCong,
                       Action action, bool DisableObject, int count);

  // Straight, or in jumps, which begin at once whatever `timeWait` says. The first returns what flies.
  Object* MoveEffectDotween(const std::string& name, Vec2 posBegin, Vec2 posEnd, float time, float delayShow,
                            Action action);
  void MoveEffect(const std::string& name, Vec2 posBegin, Vec2 posEnd, float duration, float timeWait,
                  Action action);
  void MoveEffectDoJump(const std::string& name, Vec2 posBegin, Vec2 posEnd, float jumpower, int numjump,
                        float duration, float timeWait, Action action);

  void OnCreated() override;
  void OnStarted() override { LoadCanvas(); }

 private:
  double landed_ = 0;  // when the last one will have

  void Arc(Object& mover, Vec2 start, Vec2 end, float duration, Action arrive);
  void LoadCanvas();  // makes the effects of the scene that is shown
  void FindCanvas();
  void DropPool();
  void AddToPool(const Ref<Object>& effect);
  Sequence IEReLoadCanvas();
  void RunEffectPiggyBank(const Payload& level);  // see game/map/hub/PiggyFlight.cpp

  std::vector<Object*> GetObjectInited(const std::string& name) const;  // in the pool
  Object& CopyOf(const Object& effect, Vec2 place) const;
  void Burst(const std::string& name, const Action& action, bool isDestroy,
             const std::function<void(Object&)>& place);
  // `move` moves the pooled effect. While that one is busy, a copy shows at the beginning of the way.
  void Carry(const std::string& name, Vec2 from, float duration, const Action& action,
             const std::function<Tween(Object&)>& move);
};
