#include "game/core/Bundles.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Rig.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/PrefsKeyDownload.h"
#include "game/core/Tuning.h"

// A bundle is a folder: templates, skeletons and sounds lie as those of the game do, pictures in a group of
// its name.
namespace {
std::string NameOf(const std::string& folder) { return folder.substr(folder.rfind('/') + 1); }

std::vector<std::string> ClipsOf(const std::string& folder) {
  const std::string sounds = folder + "/sounds";
  return Files::Exists(sounds) ? Files::List(sounds) : std::vector<std::string>();
}

std::string openVersion;  // of the open restaurant: a download may have replaced its files since
std::string InstalledVersion(int idRes) {
  return idRes < 5 ? "" : Preferences::Text(Bundles::VersionOf(idRes).first);
}

std::string Downloaded(std::string_view name) {
  std::string folder = Files::Join(Files::Data(), name);
  return Files::Exists(folder) ? folder : std::string();
}

// The versions travel with the save, the folders do not.
bool IsInstalled(std::string_view name, const char* key, const std::string& version) {
  return Preferences::Has(key) && Preferences::Text(key) == version && !Downloaded(name).empty();
}

// Opens it as `bundle`, in place of what was open there. Without a folder nothing changes.
bool Open(std::string& bundle, const std::string& folder, bool builtIn) {
  if (folder.empty()) return false;
  bundle = folder;
  Templates::AddFolder(folder + "/templates");
  Rig::AddFolder(folder + "/skeletons");
  Sprites::LoadGroup(NameOf(folder), builtIn ? std::string() : folder);
  for (const std::string& clip : ClipsOf(folder))
    Sound::AddClip(clip.substr(0, clip.rfind('.')), folder + "/sounds/" + clip);
  return true;
}

void Close(std::string& bundle) {
  if (bundle.empty()) return;
  Templates::RemoveFolder(bundle + "/templates");
  Rig::RemoveFolder(bundle + "/skeletons");
  Sprites::UnloadGroup(NameOf(bundle));
  for (const std::string& clip : ClipsOf(bundle)) Sound::RemoveClip(clip.substr(0, clip.rfind('.')));
  bundle.clear();
}
}  // namespace

std::string Bundles::GetPath(std::string_view bundleName) {
  return Files::Asset(Cat("bundles/", bundleName));
}

std::pair<const char*, const std::string&> Bundles::VersionOf(int idRes) {
  using Key = PrefsKeyDownload;
  switch (idRes) {
    case 5:
      return {Key::QK_BundleRes5, Tuning::versionBundleRes5};
    case 6:
      return {Key::QK_BundleRes6, Tuning::versionBundleRes6};
    case 7:
      return {Key::QK_BundleRes7, Tuning::versionBundleRes7};
    default:
      return {Key::QK_BundleRes8, Tuning::versionBundleRes8};
  }
}

bool Bundles::HasBundleRes(int idRes) {
  if (idRes < 5 || idRes > 8) return true;
  const auto [key, version] = VersionOf(idRes);
  return IsInstalled(Cat("res", idRes), key, version);
}
bool Bundles::HasMap2() {
  return IsInstalled("map2", PrefsKeyDownload::BundleMap2, Tuning::versionBundleMap2);
}
bool Bundles::HasDecorate2() {
  return IsInstalled("decorate2", PrefsKeyDownload::BundleDecorate2, Tuning::versionBundleDeco2);
}

void Bundles::CheckLoadBundleRes(int idRes) {
  const bool isOpen = !myBundleRes.empty() && Preferences::Int("CurrentBundleRes") == idRes;
  if (!isOpen || openVersion != InstalledVersion(idRes)) LoadBundleRes(idRes);
}

void Bundles::LoadBundleRes(int idRes) {
  Close(myBundleRes);
  openVersion = InstalledVersion(idRes);
  if (idRes == 1) return;  // comes with the game
  const std::string name = Cat("res", idRes);
  const bool builtIn = idRes >= 2 && idRes <= 4;
  if (Open(myBundleRes, builtIn ? GetPath(name) : Downloaded(name), builtIn))
    Preferences::SetInt("CurrentBundleRes", idRes);
  else LogError(Cat("the bundle of restaurant ", idRes, " is missing"));
}

void Bundles::LoadBundleMap2(std::string_view bundlepack) {
  const std::string folder = Downloaded(bundlepack);
  if (folder.empty()) return;
  Close(myBundleMap2);
  Open(myBundleMap2, folder, false);
}

void Bundles::ClearCacheMap2() { Close(myBundleMap2); }

void Bundles::LoadBundleDecorate(int idbundelPack) {
  if (idbundelPack == 1 && myBundleResort1.empty()) Open(myBundleResort1, GetPath("decorate1"), true);
  if (idbundelPack == 2 && myBundleResort2.empty() && !Open(myBundleResort2, Downloaded("decorate2"), false))
    Log("the second decoration bundle has to be downloaded first");
}

void Bundles::ClearCacheResort() {
  Close(myBundleResort2);
  Close(myBundleResort1);
}
