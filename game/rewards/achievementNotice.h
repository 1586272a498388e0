#pragma once
// The banner on the map that tells of a new tier of an achievement. A tap opens the list.
#include "game/ui/popups/PopupBase.h"

class achievementNotice : public PopupBase {
 public:
  static inline bool Showing = false;
  static inline int count = 0;  // the number of the popup that last gave way to it

  Ref<Text> txtConten;
  std::string text;
  FIELDS(achievementNotice, txtConten, text, ClickButton, ClosePopupOther, WaitOpen)

  void ClickButton();
  // For a template that wants them.
  void ClosePopupOther() { Run(AskForRoom()); }  // once the scene has come
  void WaitOpen() { Run(ShowDecorations()); }    // of the list, which has to be open

  NamePopups GetNamePopup() const override { return NamePopups::AchievementNotice; }
  int GetPriority() const override { return 2; }
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;  // who presses another button has seen it, and that needs the room
  void OnDisabled() override { loadSceneCompleted = Showing = false; }
  void OnDestroyed() override;

 private:
  bool loadSceneCompleted = false;

  void SetConten();  // all new tiers count as announced; it shows the last one
  void SceneHasCome() { loadSceneCompleted = true; }
  Sequence AutoDestroy();
  Sequence AskForRoom();
  Sequence ShowDecorations();
};
