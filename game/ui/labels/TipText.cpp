#include "game/ui/labels/TipText.h"

#include "engine/draw/Camera.h"
#include "engine/objects/Templates.h"
#include "engine/time/Tween.h"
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

void TipText::Init(Object* worldPoint, TipDirection direction, const std::string& keyMulti, Action onEnd,
                   const I18nManager::Params& textParams, Vec2 textSize, Vec2 marginPos) {
  if (!worldPoint) worldPoint = Object::FindAny("Canvas");
  object().SetParent(worldPoint, false);
  UIUtils::Reset(&object());
  object().SetLocalPos(object().WorldPos() + marginPos);
  canvasRenderer->order = 5;

  I18nExtension::SetTextI18n(*txtMsg, keyMulti, textParams);
  Object& message = txtMsg->object();
  Vec2 size = message.Size();
  if (textSize.x != -1) size.x = textSize.x;
  if (textSize.y != -1) size.y = textSize.y;
  message.SetSize(size);
  message.pos.x += ShiftOntoScreen(object(), message.LocalPos(), size.x);

  Vec2 way{-deltaPos, 0};
  if (direction == TipDirection::Up) way = {0, deltaPos};
  else if (direction == TipDirection::Down) way = {0, -deltaPos};
  else if (direction == TipDirection::Right) way = {deltaPos, 0};
  Tween::Move(message, message.pos + way, timeTween).OnEnd([this, onEnd = std::move(onEnd)] {
    if (onEnd) onEnd();
    object().Destroy();
  });
}
