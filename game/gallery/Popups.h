#pragma once
// Small popups and panels.
#include "engine/controls/Button.h"
#include "engine/controls/TextInput.h"
#include "engine/draw/Image.h"
#include "game/core/PlayerProfile.h"
#include "game/net/APIRequests.h"
#include "game/net/SavePopups.h"
#include "game/ui/popups/PopupBase.h"

// A mission is complete.
class MissionComplete : public PopupBase {
 public:
  static inline Ref<MissionComplete> instance;

  Ref<Object> imgBlack, objContent;
  Ref<Button> btnOK;
  Ref<Text> txtCongratulation, txtContent, txtOK;
  FIELDS(MissionComplete, imgBlack, objContent, btnOK, txtCongratulation, txtContent, txtOK,
         OnClickCloseButton)

  NamePopups GetNamePopup() const override { return NamePopups::MissionComplete; }
  void OnClickCloseButton();
  void OnEnabled() override;
};

// What a login to the social network brings.
class PopupFaceBook : public UIPopup {
 public:
  Ref<Text> txtGem, txtHeath;
  Ref<Image> iconGem, iconHeath;
  FIELDS(PopupFaceBook, txtGem, txtHeath, iconGem, iconHeath, Clam, Close)

  void Clam();  // hides the rewards for a while
  void Close() { HidePopup(); }
  void OnEnabled() override { ShowPopup(); }

 private:
  Sequence ResetIC(float time);
  void ShowRewards(bool show);
};

// A warning whose button leads to the map of world 2.
class WarningSynData : public Component {
 public:
  Ref<ProcessLoading> loading;
  FIELDS(WarningSynData, loading, btnOK)
  void btnOK();
};

// Notes the model of the device, and leads on to another scene.
class SetData : public Component {
 public:
  Ref<ProcessLoading> _loading;
  FIELDS(SetData, _loading, Loading)
  void Loading(int nextScene);
  void OnStarted() override;
};

// Asks for another name. No button of the game opens it.
class EnterYourName : public PopupBase {
 public:
  Ref<TextInput> InputField;
  Ref<Button> btnClose, btnOk, btnConnectFB;
  ChangeProfileParam dataProfile;
  FIELDS(EnterYourName, InputField, btnClose, btnOk, btnConnectFB, dataProfile, Confirm, ConnectFB)

  void Confirm();
  void ConnectFB();
  void OnEnabled() override;
};

// Brings a panel in and out.
class UpgradeManage : public Component {
 public:
  Ref<Image> imgBlack;
  FIELDS(UpgradeManage, imgBlack, ShowUpgrade, HideUpgrade)

  void ShowUpgrade();
  void HideUpgrade();  // after a won level the map comes instead
  void HideComplete() { object().SetActive(false); }
};
