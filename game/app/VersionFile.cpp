/*
 * Keeps a JSON file of content versions and feature switches on the device and spreads its values
 * over the game's settings. Keep stores a fetched answer, Read turns the stored file into pairs of
 * name and text, and Apply writes them to GameSetting, GameConstan and Preferences. Apply calls
 * ApplyInstalled first, so that the file's entries win over what is installed; without a file,
 * ApplyInstalled can stand alone.
 */
#include "game/app/VersionFile.h"

#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/app/ListUrl.h"
#include "game/app/tester/CheatForQA.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"

namespace {
// Ties a bundle's name in the file to its preference key and its setting. ApplyInstalled and Apply
// walk the same table, so one row serves both.
struct Bundle {
  const char* name;  // in the file
  const char* key;   // notes what is installed
  std::string* current;
};
const Bundle bundles[] = {
    {"bundleresort2", PrefsKeyDownload::BundleDecorate2, &GameSetting::versionBundleDeco2},
    {"bundleres2", PrefsKeyDownload::QK_BundleRes2, &GameSetting::versionBundleRes2},
    {"bundleres3", PrefsKeyDownload::QK_BundleRes3, &GameSetting::versionBundleRes3},
    {"bundleres4", PrefsKeyDownload::QK_BundleRes4, &GameSetting::versionBundleRes4},
    {"bundleres5", PrefsKeyDownload::QK_BundleRes5, &GameSetting::versionBundleRes5},
    {"bundleres6", PrefsKeyDownload::QK_BundleRes6, &GameSetting::versionBundleRes6},
    {"bundleres7", PrefsKeyDownload::QK_BundleRes7, &GameSetting::versionBundleRes7},
    {"bundleres8", PrefsKeyDownload::QK_BundleRes8, &GameSetting::versionBundleRes8},
    {"bundlemap2", PrefsKeyDownload::BundleMap2, &GameSetting::versionBundleMap2}};

std::string File() { return Files::Data() + "/VersionDB"; }

// A number that the file lacks, or that is none, is the fallback.
int Number(const VersionFile::Values& values, const char* name, int fallback) {
  auto found = values.find(name);
  return found == values.end() ? fallback : IntOf(found->second, fallback);
}
}  // namespace

HttpRequest VersionFile::Newest() {
  return {.address = ListUrl::UrlVersionDB, .timeout = 30, .limit = 1 << 20};
}

bool VersionFile::Keep(const Http& answer) {
  // The order matters: a failed answer never touches the stored file, and Read comes last because
  // it tests what has just been written.
  return answer.Ok() && Files::Write(File(), answer.Body()) && !Read().empty();
}

VersionFile::Values VersionFile::Read() {
  Values values;
  const auto text = Files::Read(File());
  // Without a file this is an empty Json, so the loop adds nothing and the caller gets an empty
  // map.
  const Json file = text ? Json::Parse(*text) : Json();
  for (const auto& [name, value] : file.Members()) values[name] = value.AsText();
  return values;
}

std::string VersionFile::Database(const Values& values) {
  auto found = values.find("db");
  // Without a "db" entry, the version stored under this app version is used, so each app version
  // has a note of its own.
  return found == values.end() ? Preferences::Text(Cat("VersionDB", Device::version)) : found->second;
}

void VersionFile::ApplyInstalled() {
  // With no note of an installed bundle this one counts as "0", while the others in the table keep
  // the value they have.
  if (!Preferences::Has(PrefsKeyDownload::BundleDecorate2)) GameSetting::versionBundleDeco2 = "0";
  for (const Bundle& bundle : bundles)
    if (Preferences::Has(bundle.key)) *bundle.current = Preferences::Text(bundle.key);
  GameSetting::OpenNoel = Preferences::Int("OpenNoel");
  // The first run stores the present value, and later runs read it back from there.
  if (Preferences::Has("OPEN_EVENT")) GameSetting::OpenFoodFest = Preferences::Int("OPEN_EVENT");
  else Preferences::SetInt("OPEN_EVENT", GameSetting::OpenFoodFest);
}

void VersionFile::Apply(const Values& values) {
  isMissed = false;
  ApplyInstalled();
  // A bundle missing in the file keeps what ApplyInstalled gave it.
  for (const Bundle& bundle : bundles)
    if (auto found = values.find(bundle.name); found != values.end()) *bundle.current = found->second;
  GameConstan::CheckIDAdmob(&values);

  GameSetting::OpenLoginFb = Number(values, "login_facbook", 0);
  CheatForQA::Instance()->isFlagTestbtn = Number(values, "flag_testbtn", 0);
  // Falls back to its own present value, so a file without it changes nothing. The switches above
  // fall back to 0 and go off.
  GameSetting::Polycy_remote = Number(values, "Polycy_remote", GameSetting::Polycy_remote);
  auto delay = values.find("TimeDelayCus");
  // Both a missing entry and one that is no number give 1.5.
  GameSetting::_timeDelayInitCus = delay == values.end() ? 1.5f : float(NumberOf(delay->second, 1.5));
  GameSetting::OpenNoel = Number(values, "OpenXmas", 0);
  // Stored so that ApplyInstalled finds the same answer at a start without the file. A file
  // without "OpenXmas" stores 0.
  Preferences::SetInt("OpenNoel", GameSetting::OpenNoel);

  Preferences::SetInt("ModeExtra", Number(values, "modeExtra", 2));
  if (auto mail = values.find("mailsupport"); mail != values.end()) GameConstan::SetMailSupport(mail->second);
  GameSetting::LEVEL_UNLOCK_ADS_INTERTISAL = Number(values, "Lv_UnlockAdsInter", 6);
  GameSetting::LEVEL_UNLOCK_X2COIN_GAMEWIN = Number(values, "Lv_UnlockAdsGamewin", 15);
  GameSetting::OpenFoodTournament = Number(values, "OpenFoodTournament", 0);
  GameSetting::OpenPiggy = Number(values, "OpenPiggy", 0);
}
