/*
 * Makes message bubbles from a template and runs them from showing to hiding. Both ways of
 * creating one end in Init, which stores the words and two callbacks. Creating a bubble starts no
 * timer: OnShow does that, and its timer ends in OnHide.
 */
#include "game/gallery/MsgIndicatorController.h"

#include "engine/objects/Templates.h"
#include "game/ui/UIUtils.h"

COMPONENT(MsgIndicatorController, Component);

// The loading callback comes last, so it receives a bubble that already has its words, callbacks
// and reset placement. It is the caller's chance to keep the bubble or call OnShow, since nothing
// is returned.
void MsgIndicatorController::Create(const std::string& msg, Action onClickCb, Action onHideCb,
                                    const OnLoad& onLoadCb, Object* parent) {
  auto& bubble =
      Templates::Create("Prefabs/UI/Common/msg_bubble_indicator", parent).Need<MsgIndicatorController>();
  bubble.Init(msg, std::move(onClickCb), std::move(onHideCb));
  UIUtils::Reset(&bubble.object());
  if (onLoadCb) onLoadCb(bubble);
}

void MsgIndicatorController::CreateWithMulti(const std::string& msg, const I18nManager::Params& dic_multi,
                                             Action onClickCb, Action onHideCb, const OnLoad& onLoadCb,
                                             Object* parent) {
  Create(I18nManager::GetTextI18n(msg, dic_multi), std::move(onClickCb), std::move(onHideCb), onLoadCb,
         parent);
}

void MsgIndicatorController::Init(const std::string& msg, Action click, Action hide) {
  txtMsg->SetText(msg);
  onClick = std::move(click);
  onHide = std::move(hide);
}

void MsgIndicatorController::InitMulti(const std::string& msg, const I18nManager::Params& dic_multi,
                                       Action click, Action hide) {
  Init(I18nManager::GetTextI18n(msg, dic_multi), std::move(click), std::move(hide));
}

void MsgIndicatorController::OnShow(float time) {
  object().SetActive(true);
  After("OnHide", time, [this] { OnHide(); });
}

// The callback runs while the bubble is still active. It stays stored, so a further call runs it
// again.
void MsgIndicatorController::OnHide() {
  if (onHide) onHide();
  object().SetActive(false);
}

void MsgIndicatorController::Click() {
  if (onClick) onClick();
}
