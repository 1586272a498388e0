/*
 * Puts downloadable content in place for scenarios, or spoils its source. InstallBundle looks a
 * name up in the table, unpacks the archive that lies beside the program and notes its version in
 * the preferences, where a second call finds it and stops. The step `content` instead redirects
 * the address in Settings, which InstallBundle doesn't read, so bundles can still be installed
 * while that content is broken.
 */
#include "tests/play/Bundles.h"

#include <thread>

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/device/Settings.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/app/ListUrl.h"
#include "game/core/Tuning.h"
#include "game/data/ConnectDB.h"

namespace {
const struct {
  const char *name, *address, *key;
  // A reference, so the version is read when a bundle is installed and not when this table is
  // built.
  const std::string& version;
} bundles[] = {
    {"map2", ListUrl::UrlBundleMap2, PrefsKeyDownload::BundleMap2, Tuning::versionBundleMap2},
    {"decorate2", ListUrl::UrlBundleDecorate2, PrefsKeyDownload::BundleDecorate2, Tuning::versionBundleDeco2},
    {"res5", ListUrl::UrlBundleRes5, PrefsKeyDownload::QK_BundleRes5, Tuning::versionBundleRes5},
    {"res6", ListUrl::UrlBundleRes6, PrefsKeyDownload::QK_BundleRes6, Tuning::versionBundleRes6},
    {"res7", ListUrl::UrlBundleRes7, PrefsKeyDownload::QK_BundleRes7, Tuning::versionBundleRes7},
    {"res8", ListUrl::UrlBundleRes8, PrefsKeyDownload::QK_BundleRes8, Tuning::versionBundleRes8}};
}  // namespace

void InstallBundle(const std::string& name) {
  for (const auto& bundle : bundles) {
    if (bundle.name != name) continue;
    ConnectDB::LoadVersionBundle();  // the start-up may have been skipped
    if (Preferences::Text(bundle.key) == bundle.version) return;
    const Unpacking unpacking(Cat(Files::Program(), "/content", bundle.address), Files::Data(),
                              {name, "res5"});  // which the map brings along
    while (!unpacking.Done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    if (!unpacking.Error().empty()) throw std::runtime_error(unpacking.Error());
    // Only after the error check: a failed unpacking throws before this, so the next call tries
    // again.
    Preferences::SetText(bundle.key, bundle.version);
    // Without this, a later "res5" would be unpacked a second time.
    if (name == "map2") Preferences::SetText(PrefsKeyDownload::QK_BundleRes5, Tuning::versionBundleRes5);
  }
}

// installed res6
static const bool added = Scenario::Add("installed", InstallBundle);

// content broken: every archive of the content host is damaged, until `content sound`. After `content gone`
// it has none.
static const bool addedContent = Scenario::Add("content", [](const std::string& state) {
  // Set once, on the first use of this step and before the address is replaced below, so it
  // outlasts repeated calls.
  static const std::string sound = Settings::Get().content;
  const std::string broken = Files::Join(Files::Data(), "broken");
  for (const auto& bundle : bundles) Files::Write(broken + bundle.address, "PK, and nothing more");
  // Nothing is written to "none", so no archive is found there; any other word restores the first
  // address.
  Settings::Get().content = state == "broken" ? broken : state == "gone" ? broken + "/none" : sound;
});
