#pragma once
// Small popups that tell or ask one thing.
#include "engine/controls/ScrollView.h"
#include "engine/controls/TextInput.h"
#include "game/ui/popups/PopupBase.h"

// There is a newer version of the game. Asked once each time the game is started.
class UpdateAvailable : public PopupBase {
 public:
  static inline Ref<UpdateAvailable> Instance;

  Ref<ScrollView> scroll;  // what is new
  FIELDS(UpdateAvailable, scroll, onClickUpdate, onClose)

  void onClickUpdate();
  void onClose();
  void OnEnabled() override { Instance = this; }
  void OnStarted() override;
  void OnDisabled() override { Instance = nullptr; }
};

// The player has all lives already.
class UIWarningFullHeart : public UIPopup {
 public:
  FIELDS(UIWarningFullHeart, Show, Close)

  void Show() override { ShowPopup(); }
  void Close() { HidePopup(); }
};

// From which level places can be decorated.
class OpenDecoInfo : public PopupBase {
 public:
  Ref<Text> txtTitle;
  Ref<Object> imgBlack;
  FIELDS(OpenDecoInfo, txtTitle, imgBlack, OnHide)

  NamePopups GetNamePopup() const override { return NamePopups::OpenDecoInfo; }
  void OnHide();
  void OnEnabled() override;
  void OnDisabled() override { object().Destroy(); }  // unannounced
};

// Asks for the player's name and suggests one.
class NamePopup : public PopupBase {
 public:
  Ref<Text> NameRandom;
  Ref<TextInput> NameIput;
  Ref<Object> imgBlack;
  FIELDS(NamePopup, NameRandom, NameIput, imgBlack, clickConfirm)

  NamePopups GetNamePopup() const override { return NamePopups::NameUser; }
  void clickConfirm();
  void OnEnabled() override;
};
