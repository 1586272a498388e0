#pragma once
// What the player sees when the server's save replaces this device's.
#include "engine/controls/Button.h"
#include "game/data/DataSyncUtils.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class ProcessLoading;

// Tells of the save that is further ahead. Both of its buttons are a yes.
class ConfirmLogin : public Component {
 public:
  static inline Ref<ConfirmLogin> Instance;

  Ref<TextStyle> txtMap, txtLevel, txtGem, txtCoin;
  Ref<Image> coin;
  FIELDS(ConfirmLogin, txtMap, txtLevel, txtGem, txtCoin, coin, onClickConfirm)

  void ShowInfo(std::function<void()> chooseData, const StorageData& data, const std::string& map, int level,
                int coins, int gem);
  void onClickConfirm();

  void OnEnabled() override { Instance = this; }
  void OnDisabled() override { Instance = nullptr; }

 private:
  std::function<void()> _actionChooseData;
};

// The new save is in world 2, whose map cannot be fetched without a connection.
class NoticeErrorChooseData : public PopupBase {
 public:
  FIELDS(NoticeErrorChooseData, ClickbtnReload, Leave)

  NamePopups GetNamePopup() const override { return NamePopups::NoticeErrorChooseData; }
  void ClickbtnReload();
  void Leave();
};
