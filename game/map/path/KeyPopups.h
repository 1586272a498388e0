#pragma once
// Popups of the map that tell how many keys the player has, and lead on to where there are more.
#include "engine/controls/ProgressBar.h"
#include "engine/controls/Skeleton.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class KeyPopup : public PopupBase {
 public:
  Ref<Image> imgBlack;
  Ref<Text> txtKey;
  Ref<ProgressBar> progressBar;
  FIELDS(KeyPopup, imgBlack, txtKey, progressBar, ClickFindKey, OnHide)

  virtual void ClickFindKey();  // plays a level that still gives a key
  virtual void OnHide();        // closes it with a sound
  void OnEnabled() override;

 protected:
  void ShowKeys(int needed);
  // The news of an achievement come first: then it closes at once and leaves its number there.
  bool GivesWay(int number);
};

// A gate was tapped that has not all its keys.
class FindKey : public KeyPopup {
 public:
  NamePopups GetNamePopup() const override { return NamePopups::FindKey; }
  int GetPriority() const override { return 4; }
  void OnCreated() override;
  void OnEnabled() override;
};

// A landmark was tapped that still sleeps.
class NewLandmark : public KeyPopup {
 public:
  static inline Ref<NewLandmark> Instance;

  Ref<Skeleton> picture;
  int Maxkey = 0;  // that it needs
  FIELDS(NewLandmark, picture, Maxkey, SetMaxKey)

  void SetMaxKey(int value);
  void OnCreated() override { Instance = this; }
};

// A level was tapped in which nothing is left to win.
class PopupNojob : public KeyPopup {
 public:
  int level = 0;
  Ref<Text> Level;
  FIELDS(PopupNojob, level, Level, clickButtonClose)

  NamePopups GetNamePopup() const override { return NamePopups::Nojob; }
  int GetPriority() const override { return 10; }
  void clickButtonClose();
  void ClickFindKey() override;
  void OnEnabled() override;
};

// All keys of a gate are there: the player opens it. Its key flies into the gate.
class UnlockLevel : public KeyPopup {
 public:
  Ref<Object> BG, Hand;
  Ref<Object> key;
  FIELDS(UnlockLevel, BG, Hand, key, ClickUnlock)

  NamePopups GetNamePopup() const override { return NamePopups::UnlockLevel; }
  int GetPriority() const override { return 10; }
  void ClickUnlock();
  void OnHide() override;
  void OnEnabled() override;

 private:
  bool clicked_ = false;
  Sequence Open();
};
