#pragma once
// The choice of language. A new one holds at once, and the map is built again in it.
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

// One button of the popup.
class SetLanguage : public Component {
 public:
  std::string _Language;  // as its file in assets/texts is called
  FIELDS(SetLanguage, _Language, ApplyLanguage)
  void ApplyLanguage(int ID);  // its place among the buttons
};

class SettingLanguage : public PopupBase {
 public:
  static inline Ref<SettingLanguage> Instance;

  std::vector<Ref<SetLanguage>> lstButtonLanguage;  // each with its picture, and its label below it
  std::string sprchoose, sprUnchoose;
  Ref<Object> imgBlack, main;
  Ref<Object> comingSoon;  // shown while a language is switched off
  FIELDS(SettingLanguage, lstButtonLanguage, sprchoose, sprUnchoose, imgBlack, main, comingSoon,
         CheckOpenButton, ResetButton, Close)

  NamePopups GetNamePopup() const override { return NamePopups::Language; }
  void CheckOpenButton();
  void ResetButton(int ID);
  void Close();  // back to the settings
  void OnEnabled() override;

 private:
  void Mark(int chosen);
  Sequence IEWaitSeftDestroy();
};

// A badge that pops up, says that more languages are coming, and goes.
class ComingSoonLanguage : public Component {
 public:
  void OnEnabled() override { Run(Runtween()); }

 private:
  Sequence Runtween();
  void hide();
};
