#pragma once
// Notices that several features share.
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

// Something went wrong. Closes by deactivation, then destroys itself without an announcement.
class popupError : public PopupBase {
 public:
  Ref<Object> imgBlack;
  FIELDS(popupError, imgBlack)

  NamePopups GetNamePopup() const override { return NamePopups::PopupError; }
  void OnEnabled() override;
  void OnDisabled() override;
};

// There are not enough coins to exchange.
class ErrorChance : public PopupBase {
 public:
  static inline bool Showing = false;

  Ref<Object> imgBlack;
  FIELDS(ErrorChance, imgBlack)

  NamePopups GetNamePopup() const override { return NamePopups::ErrorChance; }
  void Hide() override;
  void OnCreated() override;
  void OnDestroyed() override { Showing = false; }
};

// The level at which teams and friends open.
class popupUnlockSocial : public popupError {
 public:
  Ref<TextStyle> txtContent;
  FIELDS(popupUnlockSocial, txtContent)

  NamePopups GetNamePopup() const override { return NamePopups::PopupUnlockSocial; }
  void OnEnabled() override;
};
