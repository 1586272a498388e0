#pragma once
// Notices that the internet cannot be reached. They lead on once it can.
#include "engine/controls/Button.h"
#include "game/ui/labels/TextStyle.h"

class UINoInternetHandle : public Component {
 public:
  static inline Ref<UINoInternetHandle> Instance;

  Ref<Image> imgBlack;
  Ref<Button> btnOK;
  Ref<TextStyle> txtTitle, txtContent;
  bool isFPE = false;  // for the offer of the first purchase, which has words of its own
  FIELDS(UINoInternetHandle, imgBlack, btnOK, txtTitle, txtContent, isFPE, OnClickCloseButton, Close)

  static void OpenForDownload();  // unless one is open

  virtual void OnClickCloseButton();
  void Close();
  void UpdateUI();
  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;

 protected:
  virtual bool HidesDownloads() const { return true; }
  void ShowDownloads(bool shown);
};

// Stands before the way to world 2.
class UINoInternetMap : public UINoInternetHandle {
 public:
  void OnClickCloseButton() override;

 private:
  bool HidesDownloads() const override { return false; }
};
