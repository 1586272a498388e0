/*
 * Presents a newly won key or card on the map: switching the object on while isEffectKeyCard is
 * set pops the icon up with particles, then flies it to its counter in the top bar. MoveKey and
 * MoveCard start at the flight. Landing clears isShowKey or isShowCard, which ends the holding
 * back of a new key on the gate's sign, and then has ManageLevel update the path.
 */
#include "game/map/path/KeyEffect.h"

#include "engine/draw/Camera.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Tween.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"

COMPONENT(KeyEffect, Component);

void KeyEffect::OnEnabled() {
  if (GameSetting::isEffectKeyCard) Run(EffectStep1());
}

void KeyEffect::OnDisabled() {
  // Particles and lines are left switched off, so the next showing does not begin with them.
  for (const Ref<Particles>& effect : lstEffectSpaw) effect->object().SetActive(false);
  ShowLines(false);
}

void KeyEffect::ShowLines(bool shown) {
  for (const Ref<Object>& line : {line1, line2})
    if (line) line->SetActive(shown);
}

Sequence KeyEffect::EffectStep1() {
  co_await Until([] {
    const int scene = Scenes::CurrentNumber();
    return scene == GameConstan::id_map1 || scene == GameConstan::id_map2;
  });
  Object& icon = imgIcon->object();
  GroupAlpha& fade = icon.Need<GroupAlpha>();
  icon.scale = {0.5f, 0.5f};
  fade.alpha = 0;
  co_await Seconds(0.5);
  // Neither tween is awaited, so fading in, growing to 1.3 and the particles overlap; all of the
  // growth fits into the half second before the icon settles at 1.
  Tween::Value(fade, fade.alpha, 1, 0.2f);
  Tween::Scale(icon, 1.3f, 0.3f);
  for (const Ref<Particles>& effect : lstEffectSpaw) {
    effect->object().SetActive(true);
    effect->Play();
  }
  co_await Seconds(0.5);
  co_await Tween::Scale(icon, 1, 0.2f);
  co_await Move();
}

Sequence KeyEffect::Move() {
  TopBarMap* bar = TopBarMap::Instance.Get();
  // Without a top bar only the flight is skipped. The flag must still fall, or the key would stay
  // held back.
  if (bar) {
    const Vec2 end = (isKey ? bar->imgKey : bar->imgCard)->WorldPos();
    ShowLines(true);
    if (EffectController::Instance)
      EffectController::Instance->MoveEffectDotween(::EffectName::EffectLineKeyCard,
                                                    imgIcon->object().WorldPos(), end, duration, 0, {});
    co_await Tween::MoveWorld(object(), end, duration);
  }
  (isKey ? GameSetting::isShowKey : GameSetting::isShowCard) = false;
  AudioManage::Play(&AudioManage::PlayCollectKey);
  if (bar && isKey) bar->PlayAnimationKey();
  else if (bar) bar->PlayAnimationCard();
  // The path may show the next one, which looks at the flag, before this one ends here.
  Ref<ManageLevel> path = ManageLevel::Instance;
  object().SetActive(false);
  if (path) path->ReUpdateUI();
  GameSetting::isEffectKeyCard = false;
}
