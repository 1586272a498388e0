#pragma once
// Beyond the last world: says that more is coming, and thanks once for an address, which it sends nowhere.
#include "engine/controls/Button.h"
#include "engine/controls/Skeleton.h"
#include "engine/controls/TextInput.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/popups/SwingingPanel.h"

class ComingSoon : public PopupBase {
 public:
  Ref<Button> btnOk;
  Ref<Object> imgBlack;
  FIELDS(ComingSoon, btnOk, imgBlack)

  NamePopups GetNamePopup() const override { return NamePopups::ComingSoon; }
  void Hide() override;
  void OnCreated() override;
};

class UIComingSoonHandle : public SwingingPanel {
 public:
  Ref<TextInput> inputField;
  Ref<Toggle> toggleAccept;
  Ref<Object> imgCheck;  // the address or the consent is missing
  Ref<Button> btnSubcribe;
  Ref<Object> gift, thanks;  // tell of the gems while they are to be had; thank without them
  Ref<Object> boxGroup, groupReward, groupGem, btnOK;
  Ref<Skeleton> box;
  FIELDS(UIComingSoonHandle, inputField, toggleAccept, imgCheck, btnSubcribe, gift, thanks, boxGroup,
         groupReward, groupGem, btnOK, box, onEndEdited, OnClickSubscribe, CloseReward, OnClickCloseButton,
         OnClickSubscribeButton)

  static bool IsAddress(const std::string& text);
  void onEndEdited();
  void OnClickSubscribe();
  void CloseReward();
  void OnClickCloseButton();
  void OnClickSubscribeButton();  // leaves for the page of our news

  void OnEnabled() override;
  void OnStarted() override;

 private:
  Sequence ShowReward();
  Sequence ShowStep2();
  static void AddCoinsGem(int coins, int gems);
};
