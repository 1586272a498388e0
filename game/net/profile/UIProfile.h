#pragma once
// Choosing how one appears to others for the first time, and its small companions.
#include "engine/controls/TextInput.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

// Asks for a name and an avatar before the teams open. Closes when the server has agreed.
class UIProfile : public PopupBase {
 public:
  static inline Ref<UIProfile> Instance;

  Ref<Object> imgBlack, btnConnectFb;
  Ref<TextInput> txtName;
  Ref<Text> txtDefault;
  std::vector<Ref<Object>> lstCheck;  // by avatar
  Ref<TextStyle> txtConfirm;
  Ref<Image> imgbtnContinue;
  std::vector<std::string> lstBGbtn;  // for a name of a good length, and for any other
  int idAvatar = 0;
  FIELDS(UIProfile, imgBlack, btnConnectFb, txtName, txtDefault, lstCheck, txtConfirm, imgbtnContinue,
         lstBGbtn, idAvatar, OnSelectAvatar, ChangeProfile, ConnectFB, UpdateUIBtn, Close)

  void OnSelectAvatar(int id);
  void ChangeProfile();
  void ConnectFB();
  void UpdateUIBtn();
  void Close();

  NamePopups GetNamePopup() const override { return NamePopups::UIProfile; }
  void OnEnabled() override;
};

void TickOnly(const std::vector<Ref<Object>>& marks, int id);  // from 1

// A tournament is over and its results are not there yet.
class PopupWaitUpgradeLeaderBoard : public Component {
 public:
  Ref<Object> content;
  FIELDS(PopupWaitUpgradeLeaderBoard, content)
};
