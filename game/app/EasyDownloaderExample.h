#pragma once
// The first code that runs: prepares what every scene reads, brings the tables up to date where there is a
// connection, and hands over to DataController. Whatever fails on this way, the game starts.
#include <string>

#include "engine/objects/Object.h"

class ArchiveDownload;
class PolycyControl;

class EasyDownloaderExample : public Component {
 public:
  static inline Ref<EasyDownloaderExample> Instance;

  Ref<PolycyControl> policy;  // asks for consent at the first start
  std::string strDBVersion;   // of the tables on the content host
  FIELDS(EasyDownloaderExample, policy, strDBVersion, FirstStartGame, StartDownload, OnSetDefaultLanguage,
         Hurry)

  void OnSetDefaultLanguage();
  void SetLanguage(int LanguageOn, const std::string& language);
  static void OnCheckIPADDevice();  // which layout the screen takes; again before each scene
  void FirstStartGame() { check_ = Run(LoadVersionDB()); }
  void StartDownload() { DownloadDB(); }
  void Hurry();                // the player has seen enough of the title
  std::string GetUrl() const;  // of the tables

  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override;

 private:
  bool hurries_ = false, leaves_ = false;
  Running check_;                // of what is current
  Ref<ArchiveDownload> tables_;  // on their way

  Sequence LoadVersionDB();
  void SetVersionInfo();
  void DownloadDB();
  void OnNextScene();
  Sequence PlesseNextScene();
};

ENUM(ENUM_Device_Type, Tablet, Phone)

struct DeviceTypeChecker {
  static ENUM_Device_Type GetDeviceType();  // by the form of the screen
};
