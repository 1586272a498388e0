#pragma once
// Says that what the player asked for needs a connection: an event, a purchase, a video.
#include "engine/controls/Button.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class UINoInternetEvent : public PopupBase {
 public:
  static inline Ref<UINoInternetEvent> instance;

  Ref<Object> imgBlack;
  Ref<Button> btnClose, btnOk;
  Ref<TextStyle> txtContent;
  FIELDS(UINoInternetEvent, imgBlack, btnClose, btnOk, txtContent)

  NamePopups GetNamePopup() const override { return NamePopups::UINoInternetEvent; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;
};
