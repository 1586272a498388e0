#pragma once
// Where downloads come from, and which preferences note their installed versions. Addresses are names below
// the content address of the settings.
#include "game/core/PrefsKeyDownload.h"

struct ListUrl {
  static constexpr auto UrlVersionDB = "/zt/zestoria/android/version313/zt_313.json?time=",
                        fileUrlForDownload = "/zt/zestoria/android/version313/Database.zip?time=";
#define BUNDLE "/zt/zestoria/android/version311/bundle/"
  static constexpr auto UrlBundleMap2 = BUNDLE "map/map2.zip",
                        UrlBundleDecorate2 = BUNDLE "decorate/decorate2.zip",
                        UrlBundleRes5 = BUNDLE "restaurant/res5.zip",
                        UrlBundleRes6 = BUNDLE "restaurant/res6.zip",
                        UrlBundleRes7 = BUNDLE "restaurant/res7.zip",
                        UrlBundleRes8 = BUNDLE "restaurant/res8.zip";
#undef BUNDLE
  static constexpr auto UrlBundleMap3 = "";  // there is no such world yet
};
