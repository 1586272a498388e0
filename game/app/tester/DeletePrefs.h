#pragma once
// For testers: takes stars from a level, deletes a preference, or jumps to any level of any world.
#include "engine/controls/TextInput.h"
#include "game/ui/popups/PopupBase.h"

class DeletePrefs : public UIPopup {
 public:
  Ref<TextInput> txtLevel, txtKey;
  Ref<TextInput> txtRank;  // the star to win next; for Unlock the world
  FIELDS(DeletePrefs, txtLevel, txtRank, txtKey, OnShow, OnHide, DeleteKey, Unlock)

  NamePopups GetNamePopup() const override { return NamePopups::DeletePrefs; }
  void OnShow() { ShowPopup(); }
  void OnHide() { HidePopup(); }
  void DeleteKey();
  void Unlock();
  static void EffectUnlock();
  void OnEnabled() override { OnShow(); }

  static bool HasMap(int world);
  static void ChooseWorld(int world);
  static void LoadWorld(int world);
};
