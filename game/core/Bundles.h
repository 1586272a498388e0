#pragma once
// Content that comes in bundles: restaurants 2 to 8, the second map, the decoration scenes. What an open
// bundle holds is found by name like everything else. Part of GameSetting.
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/Fields.h"

struct Bundles {
  // Folders of the open bundles; empty when none is.
  static inline std::string myBundleRes, myBundleMap2, myBundleResort1, myBundleResort2;

  static bool HasBundleRes(int idRes);  // restaurants 5 to 8 are downloaded first, and again when they change
  static bool HasMap2();                // so is the map of world 2,
  static bool HasDecorate2();           // and the second place to decorate
  // Of restaurants 5 to 8: the preference with the installed version, and the version to have.
  static std::pair<const char*, const std::string&> VersionOf(int idRes);
  static void CheckLoadBundleRes(int idRes);  // at most one restaurant's bundle is open
  static void LoadBundleRes(int idRes);
  static void LoadBundleMap2(std::string_view bundlepack);
  static void ClearCacheMap2();
  static void LoadBundleDecorate(int idbundelPack);  // 1 or 2
  static void ClearCacheResort();
  static std::string GetPath(std::string_view bundleName);  // of a bundle that the game has built in

  FIELDS(Bundles, myBundleRes, myBundleMap2, myBundleResort1, myBundleResort2, CheckLoadBundleRes,
         LoadBundleRes, LoadBundleMap2, ClearCacheMap2, LoadBundleDecorate, ClearCacheResort, GetPath)
};
