#pragma once
// One level on the path of a map: its number, its stars, and what can still be won there. A tap is the way
// into the level, or through the gate that stands there.
#include "engine/controls/Button.h"
#include "engine/draw/Image.h"
#include "game/map/hub/OnScreen.h"
#include "game/ui/labels/TextStyle.h"

class LoadAvata;

class DragSelectLevel : public OnScreen {
 public:
  int idLevel = 0;      // from 1
  int numberStar = 0;   // as it is stored, 0 to 3
  bool unlock = false;  // takes taps
  Ref<Image> star, imgIcon;
  Ref<Object> objKey, objCard;  // can still be won
  Ref<TextStyle> txtLevel;
  Ref<Button> btnClick;
  Ref<LoadAvata> _loadFriend;
  Ref<Object> animLevel;      // made when it is first needed,
  Ref<Object> imgSuperStar;   // and so is the badge of a complete level
  bool isLevelExtra = false;  // an extra job of an event
  FIELDS(DragSelectLevel, idLevel, numberStar, unlock, star, imgIcon, objKey, objCard, txtLevel, btnClick,
         _loadFriend, animLevel, imgSuperStar, isLevelExtra, UpdateLevelStatus, ClickButton, UnlockLevel,
         InitStarAnim, SetActiveKey, SetActiveCard, ShowFriendLevel, UnlockCheat)

  void UpdateLevelStatus();  // looks and acts as the save says
  void SetUILevel();
  void SetActionLevel();

  void ClickButton();
  void ClickExtraJob();
  bool OnCheckUnlock();  // true when a gate took the tap
  void Unlock();         // opens the gate that stands here
  void UnlockLevel();    // the gate before it has been opened
  void UnlockCheat() { SetTappable(true); }

  void InitStarAnim(const std::string& nameAnim, bool loop);
  void SupperStarIdle();
  Sequence AnimCompleteLevel();  // it has just got its last star
  void ChangeUILevelExtra();
  void ShowTutorialReplay(int levelReShow);
  void SetActiveKey(bool active) { objKey->SetActive(active); }
  void SetActiveCard(bool active) { objCard->SetActive(active); }
  void ShowFriendLevel(const std::string& _name, const std::string& fbID);

  void OnEnabled() override { UpdateLevelStatus(); }
  void OnDestroyed() override { StopTimers(); }

 private:
  void ShowStage(bool reached);  // its stars
  bool IsGate() const;
  void SetTappable(bool tappable);
  void SetIcon(const char* sprite, bool opaque = true);
  void DropAnimation();
  void AddBadge();
  bool IsBusy() const;  // something else has the player's attention
  bool HasLife() const;
  void OpenLevel(int rank);
};
