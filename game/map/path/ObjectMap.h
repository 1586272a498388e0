#pragma once
// The places of a map: its restaurants, each with an upgrade button and the sign of its keys, its landmarks,
// and the ways to the other worlds. A restaurant is a building site until it opens.
#include <map>
#include <vector>

#include "engine/controls/Button.h"
#include "engine/sound/AudioSource.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Names.h"
#include "game/map/path/Khaitruong.h"

class Landmark;
struct RestaurantFacts;

class ObjectMap : public Component {
 public:
  static inline Ref<ObjectMap> Instance;

  // By restaurant of the world.
  std::vector<Ref<Object>> objUpgradeRes, lstDownloadBtn;
  std::vector<Ref<Button>> btnUpgradeRes;
  // By restaurant that opens for keys.
  std::vector<Ref<Button>> btnProgress;
  std::vector<Ref<Text>> txtProgresRes;
  std::vector<Ref<Object>> ParentRes;      // where its building site stands
  std::vector<Ref<Object>> animResUnlock;  // buildings and upgrade signs, see the table in ObjectMap.cpp
  Ref<Object> contrucResTemplate, khaitruongResTemplate;  // the building site and the opening

  std::vector<Ref<Object>> LstLevelOnScene1;  // the levels in their order; when empty, all that the map has
  std::vector<Ref<Object>> lstLandMark;       // in the order of their gates
  Ref<Button> btnPreviousWorld, btnNextWorld;
  Ref<Object> animHandNewWord, AnimCar, objComingSoon, objNewWorld;
  Ref<AudioSource> audioSource;  // the sounds of the landscape
  // Gifts above the levels that bring them, until their tutorials take them.
  Ref<Object> objCupcake, objHeart, objX2Coin, objPatince, objNofire, objEasyCombo, objFastCooking,
      objHelpingHand;
  bool isclickNextWorld = false;
  bool isClick = false;  // a download begins
  FIELDS(ObjectMap, objUpgradeRes, lstDownloadBtn, btnUpgradeRes, btnProgress, txtProgresRes, ParentRes,
         animResUnlock, contrucResTemplate, khaitruongResTemplate, LstLevelOnScene1, lstLandMark,
         btnPreviousWorld, btnNextWorld, animHandNewWord, AnimCar, objComingSoon, objNewWorld, audioSource,
         isclickNextWorld, isClick, OnClickUpgrade, CheckUpgrade, ClickBtnNextWorld, ClickBtnPreviousWorld,
         ResetClickNextWorld, AnimNewRes, CheckShowUpgrade, CheckShowObjectCloneTut)

  static void PauseSounds(bool pause);    // of the landscape, and the music: something is celebrated
  Object* GetLevelOnMap(int indexLevel);  // null when there is none
  Landmark* GetLandmark(int number);      // null when its gate was passed
  // The gift of a booster, or of unlimited lives for 0; null when there is none.
  Object* GetMarker(int booster) const;
  void BringMarker(int booster);  // to the level at which the player stands

  void OnClickUpgrade(int restaurant);
  void OnClickUpgradeRes1() { OnClickUpgrade(1); }
  void CheckUpgrade();
  void ClickBtnNextWorld();
  void ClickBtnPreviousWorld();
  void ResetClickNextWorld() { isclickNextWorld = false; }
  void SetActiveAnimhandNewWord();  // the way to the next world, and whether a hand points there

  void AnimNewRes(int IDRes);  // opens a restaurant
  bool IsOpening() const;      // one, or a landmark
  // World 2 begins with its first restaurant, which opens by itself.
  static bool IsFirstRestaurantDue();
  static void OpenFirstRestaurant();
  void DownloadRes(const std::string& key, const std::string& versionBundle, int IDRes);
  void CheckShowUpgrade();
  void CheckShowObjectCloneTut();  // shows the markers before the next gate

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { StopTimer("RunAnimBoostTutmap"); }
  void OnDestroyed() override;

 private:
  struct Site {
    Ref<Object> building;
    Ref<Khaitruong> opening;
  };
  std::map<int, Site> sites_;  // by restaurant, while it is closed
  Running opening_;

  void BindButtons();
  void SetActionDownLoad();
  void ShowUpgradeButtons();
  void PlaceMarkers();
  void SetActiveTutCupcake();
  void RunAnimBoostTutmap();
  void ShowRestaurant(const RestaurantFacts& slot);
  void MakeSite(const RestaurantFacts& slot);
  void ChangeProgress(EventName restaurant, const Payload& keys);
  Sequence Open(int restaurant);
  Sequence WaitForHub();
};
