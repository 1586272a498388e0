/*
 * Lets a speech bubble grow out of a tapped object and takes it away again. InitPopupWarning opens
 * the prefab and passes everything to ShowWarning, which notes what lies on top of the object,
 * lays out the bubble and starts its motion. OnFrame compares that note with the present state,
 * and a timer started on arrival leads to Hide as well. The shared Instance lets a new bubble hide
 * the one before it.
 */
#include "game/map/hub/UIWarningHandle.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/time/Tween.h"
#include "game/ui/labels/TipText.h"
#include "game/ui/motion/Placing.h"
#include "game/ui/popups/UIController.h"

COMPONENT(UIWarningHandle, PopupBase);

void UIWarningHandle::OnCreated() {
  if (Instance) Instance->Hide();
  Instance = this;
}

void UIWarningHandle::OnFrame() {
  if (explained_ && Touched() != touched_) Hide();
}

Ref<Component> UIWarningHandle::Touched() const {
  // The bubble's own parts are skipped; otherwise it would count as a cover and hide itself.
  for (const Ref<Component>& hit : Screen::At(Screen::Bounds(*explained_).Center()))
    if (!hit->object().IsBelow(object())) return hit;
  return {};
}

void UIWarningHandle::ShowWarning(int idType, Object& objPos, std::string_view strContent, Vec2 endPos,
                                  float timeHide) {
  if (completeShow) return;
  explained_ = objPos;
  touched_ = Touched();
  const bool below = idType == 2;
  if (idType >= 1 && idType <= 3) {
    const float scale = idType == 3 ? 0.8f : 0.6f;
    objMain->scale = {scale, scale};
    imgBg->object().scale = {1, below ? -1.f : 1.f};
    objText->SetLocalPos({0, below ? -11.5f : 11.5f});
  }
  txtContent->ChangeContent(strContent);

  Object& bubble = object();
  if (bubble.Parent())
    objMain->pos.x = ShiftOntoScreen(*bubble.Parent(), endPos, objMain->Size().x * objMain->scale.x);
  // Undoes the shift of the body, so the tail still points at the object. A shift of -30 at scale
  // 0.6 gives 50, which is 30 on the bubble's scale.
  tail->pos.x = -objMain->pos.x / objMain->scale.x;
  Tween::Kill(bubble);
  bubble.scale = {};
  bubble.SetWorldPos(objPos.WorldPos());
  // The motion starts 50 nearer to the object: 120 starts at 70, and -120 at -70.
  bubble.SetLocalPos({bubble.LocalPos().x, endPos.y > 0 ? endPos.y - 50 : endPos.y + 50});
  Tween::Scale(bubble, 1, 0.3f).SetEase(Ease::OutBack);
  Tween::MoveLocal(bubble, endPos, 0.3f).SetEase(Ease::OutBack).OnEnd([this, timeHide] {
    completeShow = true;
    After("Hide", std::max(timeHide, TipText::SecondsToRead(txtContent->GetCurrentContent())),
          [this] { Hide(); });
  });
}

void UIWarningHandle::Hide() {
  object().SetActive(false);
  object().DestroyAfter(0.5f);
}

void UIController::InitPopupWarning(int idType, Object& objPopup, std::string_view content, Vec2 endPos,
                                    float timeHide) {
  Object& bubble = Open("Prefabs/UIWarning", &objPopup);
  bubble.Need<UIWarningHandle>().ShowWarning(idType, objPopup, content, endPos, timeHide);
}
