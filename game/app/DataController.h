#pragma once
// Starts the game: loads its tables and shows the first scene. A new player begins in the first level, others
// on their map.
#include "engine/draw/Image.h"
#include "game/data/UserRecord.h"

class CheckNewVersion;
class DownloadSceneDownload;
class ProcessLoading;
class WhatNew;

class DataController : public Component {
 public:
  static inline Ref<DataController> Instance;  // in the first scene

  Ref<Text> txtVersion;
  Ref<ProcessLoading> loading;
  Ref<CheckNewVersion> ObjUpdate;
  Ref<WhatNew> Whatnew;
  Ref<DownloadSceneDownload> objDownload;
  bool isStartGame = false;
  FIELDS(DataController, txtVersion, loading, ObjUpdate, Whatnew, objDownload, isStartGame, StartGame,
         CheckUpdateVersion, CheckThanksUpdate, UpdateUISync, OnChoiceAProgressDevice)

  void StartGame();  // once
  void doLoginAndLoadScene() { StartGame(); }
  void CheckUpdateVersion();  // asks for an update if there is one, else starts the game
  void CheckThanksUpdate();
  void CheckDisconnect();  // a download has failed
  void GoOn();             // the player has seen that there is no internet

  // A record of the progress that waits in the preferences decides in which world the game starts.
  void UpdateUISync();
  void clickChoiceProgress();
  void OnChoiceAProgressDevice();

  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override;

 private:
  APIUserDataModel cloudDataModel;

  void PlayGame();
  void CheckOpenTestButton();
  void ShowWorld();
  void ShowFirstLevel();
  void Load(int scene);
};
