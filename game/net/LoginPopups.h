#pragma once
// Logging in to the social network, and out again.
#include "engine/controls/Skeleton.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

// Offers the login, and gives the gift for the first one.
class UIPopupLoginFB : public UIPopup {
 public:
  static inline Ref<UIPopupLoginFB> Instance;

  Ref<TextStyle> txtGem, txtHeart;
  Ref<Image> iconGem, iconHeath;
  Ref<Object> gift;  // hidden once it was given
  FIELDS(UIPopupLoginFB, txtGem, txtHeart, iconGem, iconHeath, gift, LoginFB)

  void LoginFB();
  // The login has succeeded. The gift is for an account that had none before.
  static void RewardFB(bool isNewAccount);
  void Clam();

  NamePopups GetNamePopup() const override { return NamePopups::UIPopupLoginFB; }
  void ShowPopup(std::function<void()> callBack = {}) override;
  void HidePopup() override;
  void OnCreated() override {}  // its board comes in like any other
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Sequence ResetIC(float time);
  void ShowRewards(bool shown);
};

// The button on the map that opens the offer. It goes once there is nothing left to offer.
class LoginButton : public Component {
 public:
  void OnFrame() override;
};

// A box with five gems. Pays whenever it is opened.
class RewardFB : public PopupBase {
 public:
  Ref<TextStyle> numberGem;
  Ref<Object> groupReward, groupGem, imgBlack;
  Ref<Skeleton> box;
  FIELDS(RewardFB, numberGem, groupReward, groupGem, imgBlack, box, Claim)

  void ChooseReward();
  void ShowReward();
  void Claim();

  NamePopups GetNamePopup() const override { return NamePopups::RewardFB; }
  void OnEnabled() override;
};

// Asks before the logout, and tells whether the server has all of the save.
class WarningLogout : public Component {
 public:
  Ref<Object> saved, notSaved;
  FIELDS(WarningLogout, saved, notSaved, btnYes, btnNo)

  void btnYes();
  void btnNo();
  void OnFrame() override;
};
