/*
 * Resets the picture and its hidden name on enabling, then slides the name out or back with each
 * ShowName.
 */
#include "game/social/LoadAvata.h"

#include "engine/time/Tween.h"
#include "game/social/SocialResouces.h"

COMPONENT(LoadAvata, Component);

void LoadAvata::OnEnabled() {
  _mask->SetEnabled(true);
  _rectname->size = {0, 25};
  _rectname->pos = {20, 0};
  isHideName = false;
  txtNameFriend->SetText(strName);
  SocialResouces::ShowFriend(*avata, fb_ID);
}

void LoadAvata::ShowName() {
  const bool opens = isHideName = !isHideName;
  const float seconds = opens ? 0.3f : 0.2f;
  // A tap during a slide replaces it. The mask is off only once the name is fully out.
  Tween::Kill(*_rectname);
  _mask->SetEnabled(true);
  Tween::Size(*_rectname, {opens ? 150.f : 0.f, 50}, seconds).OnEnd([this, opens] {
    _mask->SetEnabled(!opens);
  });
  Tween::MoveX(*_rectname, opens ? 92 : 10, seconds);
}
