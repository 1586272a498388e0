/*
 * Shows one short message at a time. Both Create functions make a tip from their own template and
 * leave the rest to Init, which closes the tip before, places and fills the new one and starts its
 * drift. The end of that drift is the end of the tip, so Close only has to complete the tween.
 */
#include "game/ui/labels/TipText.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Templates.h"
#include "game/ui/UIUtils.h"
#include "game/ui/motion/Placing.h"

COMPONENT(TipText, Component);

void TipText::Create(Object* worldPoint, TipDirection direction, const std::string& keyMulti, Action onInit,
                     Action onEnd, const I18nManager::Params& textParams, float textWidth, float textHeight,
                     float marginPosX, float marginPosY) {
  TipText& tip = Templates::Create("Prefab/Social/UITips").Need<TipText>();
  tip.Init(worldPoint, direction, keyMulti, std::move(onEnd), textParams, {textWidth, textHeight},
           {marginPosX, marginPosY});
}

void TipText::CreateSocialError(Object* worldPoint, TipDirection direction, const std::string& keyMulti,
                                Action onInit, Action onEnd, const I18nManager::Params& textParams,
                                float textWidth, float textHeight, float marginPosX, float marginPosY) {
  TipText& tip = Templates::Create("Prefab/Social/UITipsSocial").Need<TipText>();
  tip.Init(worldPoint, direction, keyMulti, std::move(onEnd), textParams, {textWidth, textHeight},
           {marginPosX, marginPosY});
}

// A twentieth of a second for each letter, but at least one second: 40 letters get 2 seconds, 10
// letters get 1.
float TipText::SecondsToRead(std::string_view words) {
  return std::max(1.f, 0.05f * float(CountLetters(words)));
}

void TipText::Init(Object* worldPoint, TipDirection direction, const std::string& keyMulti, Action onEnd,
                   const I18nManager::Params& textParams, Vec2 textSize, Vec2 marginPos) {
  // Closing comes first, while `shown_` still means the old tip; its `onEnd` runs before the new
  // one is set up.
  if (shown_) shown_->Close();
  shown_ = this;
  if (!worldPoint) worldPoint = Object::FindAny("Canvas");
  object().SetParent(worldPoint, false);
  UIUtils::Reset(&object());
  object().SetLocalPos(object().WorldPos() + marginPos);
  canvasRenderer->order = 5;

  I18nExtension::SetTextI18n(*txtMsg, keyMulti, textParams);
  Object& message = txtMsg->object();
  Vec2 size = message.Size();
  // Width and height are checked apart, so a caller can set one and leave the other at -1.
  if (textSize.x != -1) size.x = textSize.x;
  if (textSize.y != -1) size.y = textSize.y;
  message.SetSize(size);
  // Needs the final width, and has to come before the tween, whose goal is counted from
  // message.pos.
  message.pos.x += ShiftOntoScreen(object(), message.LocalPos(), size.x);

  // Left is the case that remains when none of the others fits.
  Vec2 way{-deltaPos, 0};
  if (direction == TipDirection::Up) way = {0, deltaPos};
  else if (direction == TipDirection::Down) way = {0, -deltaPos};
  else if (direction == TipDirection::Right) way = {deltaPos, 0};
  // Measured on the words shown, not on the key, so a longer translation stays longer. `timeTween`
  // is the lower bound.
  const float seconds = std::max(timeTween, SecondsToRead(txtMsg->Shown()));
  // `onEnd` is called before Destroy, so the tip still exists while it runs. The message drifts,
  // but the whole tip is removed.
  drift_ = Tween::Move(message, message.pos + way, seconds).OnEnd([this, onEnd = std::move(onEnd)] {
    if (onEnd) onEnd();
    object().Destroy();
  });
}
