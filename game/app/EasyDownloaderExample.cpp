/*
 * Prepares frame rate, layout and language, then compares the installed tables with the version
 * that the host names and downloads them when the two differ. The version check, the download, its
 * failure, a start without internet and an impatient player all lead to OnNextScene, which lets
 * only the first of them through. From there the consent popup takes over if it is still due;
 * otherwise PlesseNextScene hands the player to DataController.
 */
#include "game/app/EasyDownloaderExample.h"

#include "engine/app/App.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Words.h"
#include "engine/network/Http.h"
#include "engine/storage/Preferences.h"
#include "game/app/ArchiveDownload.h"
#include "game/app/DataController.h"
#include "game/app/ListUrl.h"
#include "game/app/VersionFile.h"
#include "game/app/title/LoadingScreen.h"
#include "game/app/title/PolycyControl.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/net/APIServerManager.h"
#include "game/services/MyFirebaseTracking.h"

COMPONENT(EasyDownloaderExample, Component);

namespace {
// The app's version is part of the key, so an updated app finds no note of installed tables and
// fetches them again.
std::string Versioned(const char* key) { return Cat(key, Device::version); }

constexpr float kHurry = 3;  // seconds that are left to a silent host once the player wants to play

bool NeedsConsent() { return !Preferences::Has("FirstInteraction") && GameSetting::Polycy_remote == 1; }

// Long side by short side, so turning the device changes nothing: 2048 x 1536 gives 1.33, a
// tablet, and 2400 x 1080 gives 2.22, which sets isIphoneX.
float ScreenRatio() {
  const Vec2 screen = Camera::ScreenSize();
  return std::max(screen.x, screen.y) / std::min(screen.x, screen.y);
}
}  // namespace

void EasyDownloaderExample::OnEnabled() {
  Instance = this;
  Preferences::SetInt("MaxAdsEndgameTemp", 0);
  if (!Preferences::Has("ThanksVersion")) Preferences::SetText("ThanksVersion", Device::version);
  Preferences::Delete("CheckUpdatAvailable");
}

void EasyDownloaderExample::OnDisabled() {
  if (Instance == this) Instance = nullptr;
}

void EasyDownloaderExample::OnStarted() {
  if (Preferences::Text("ThanksVersion") == "3.0.5") GameSetting::SetNewVersion();
  GameSetting::IDWorldMap = Preferences::Int("WorldMap", 1);
  const int memory = Device::MemoryMb();
  // The limits themselves fall to the lower step: exactly 3072 MB gets 45 frames and exactly 2048
  // MB gets 30.
  App::SetFrameRate(memory > 3072 ? 60 : memory > 2048 ? 45 : 30);
  OnCheckIPADDevice();
  ConnectDB::LoadCoutryLanguage();
  OnSetDefaultLanguage();
  if (ControlLoading::Instance) ControlLoading::Instance->ResetText();

  // Read before the branches below, so the tracking tells what held on entry even if they change
  // the answer.
  const bool asks = NeedsConsent();
  if (GameConstan::HasInternet()) {
    if (APIServerManager::Instance) APIServerManager::Instance->DoLogin();
    VersionFile::ApplyInstalled();
    FirstStartGame();
  } else {
    VersionFile::isMissed = true;
    ConnectDB::LoadVersionBundle();
    VersionFile::ApplyInstalled();
    GameConstan::CheckIDAdmob();
    OnNextScene();
  }
  if (asks) MyFirebaseTracking::TrackDownloadScene_First();
  else MyFirebaseTracking::TrackDownloadScene();
}

void EasyDownloaderExample::OnCheckIPADDevice() {
  GameSetting::isSceneIPAD = ScreenRatio() <= 1.55f;
  GameSetting::isIphoneX = ScreenRatio() > 2;
}

ENUM_Device_Type DeviceTypeChecker::GetDeviceType() {
  return ScreenRatio() <= 1.55f ? ENUM_Device_Type::Tablet : ENUM_Device_Type::Phone;
}

// ---- Language ----

void EasyDownloaderExample::OnSetDefaultLanguage() {
  if (Preferences::Has("SetCurrentLanguage")) {
    const std::string stored = Preferences::Text("SetCurrentLanguage");
    return Words::SetLanguage(stored == "Indionesia" ? "Indonesian" : stored);  // as older versions wrote it
  }
  const std::string system = Device::Language();
  // Looks for a shared setting named after the device's language, such as Language_French. It must
  // exist, be an int, which makes the cast below valid, and hold 1; otherwise the game starts in
  // English.
  const Field* offered = FindSharedType("GameSetting")->FindField(Cat("Language_", system));
  const bool known = offered && offered->type == &TypeOf<int>();
  SetLanguage(known && *static_cast<int*>(offered->shared) == 1, system);
}

void EasyDownloaderExample::SetLanguage(int LanguageOn, const std::string& language) {
  const std::string name = LanguageOn == 1 ? language : "English";
  Words::SetLanguage(name);
  Preferences::SetText("SetCurrentLanguage", name);
  EventDispatcher::instance.Dispatch(EventName::ChangeLanguage, name == "English");
}

// ---- What is current ----

Sequence EasyDownloaderExample::LoadVersionDB() {
  const Http answer(VersionFile::Newest());
  co_await answer;
  if (VersionFile::Keep(answer)) SetVersionInfo();
  else OnNextScene();
}

void EasyDownloaderExample::SetVersionInfo() {
  const VersionFile::Values values = VersionFile::Read();
  VersionFile::Apply(values);
  strDBVersion = VersionFile::Database(values);
  const std::string key = Versioned("VersionDB");
  // Any difference leads to a download, not just a higher version. Has() keeps a missing note from
  // matching an empty version.
  if (Preferences::Has(key) && Preferences::Text(key) == strDBVersion) OnNextScene();
  else DownloadDB();
}

std::string EasyDownloaderExample::GetUrl() const {
  if (!GameConstan::HasInternet() || GameSetting::DB_URL.empty() || GameSetting::AB_Test != "ON")
    return ListUrl::fileUrlForDownload;
  constexpr long long since1601 = 11644473600;  // seconds until 1970
  // Counts steps of 100 nanoseconds since 1601; the start of 1970 gives 116444736000000000. The
  // number changes with each millisecond, so an address is not repeated.
  return Cat(GameSetting::DB_URL, (DateTime::UtcNow().ms + since1601 * 1000) * 10000);
}

void EasyDownloaderExample::DownloadDB() {
  // Must come before GetUrl below, which chooses the address by this value.
  GameSetting::AB_Test = Preferences::Text("AB_Test", "OFF");
  ArchiveDownload& download = *(tables_ = object().Add<ArchiveDownload>());
  download.onInstalled = download.onFailed = [this] { OnNextScene(); };
  download.Start({.address = GetUrl(),
                  .file = GameConstan::dataName,
                  .location = "Database",
                  .contents = {{"Database", Versioned("VersionDB"), strDBVersion},
                               {"Database", Versioned("dataName"), GameConstan::dataName}},
                  .again = false,
                  .timeout = 15});
}

// ---- On into the game ----

void EasyDownloaderExample::Hurry() {
  // Also ends the one-second wait in PlesseNextScene.
  hurries_ = true;
  After("OnNextScene", kHurry, [this] {
    if (!tables_ || tables_->Received() == 0) OnNextScene();  // else they are coming
  });
}

void EasyDownloaderExample::OnNextScene() {
  // Several callers can arrive, such as the timer of Hurry after a finished download. Without this
  // the game would be started twice.
  if (std::exchange(leaves_, true)) return;
  Stop(check_);
  // leaves_ is already set, so a callback that comes out of this returns at the top.
  if (tables_) tables_->Cancel();
  if (policy && NeedsConsent()) policy->ShowPopUp();
  else Run(PlesseNextScene());
}

Sequence EasyDownloaderExample::PlesseNextScene() {
  co_await Until([this, end = Clock::Now() + 1] { return hurries_ || Clock::Now() >= end; });
  // Only a player with progress in world 1 is asked about an update; a new one goes straight into
  // the game.
  if (GameData::OnGetLevel(1) > 0) DataController::Instance->CheckUpdateVersion();
  else DataController::Instance->StartGame();
}
