#pragma once
// Where downloads come from, and which preferences note their installed versions. Addresses are names below
// the content address of the settings.
#include <string>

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
};

struct PrefsKeyDownload {
  static constexpr auto QK_BundleRes2 = "QK_BundleRes2_123", QK_BundleRes3 = "QK_BundleRes3_123",
                        QK_BundleRes4 = "QK_BundleRes4_123", QK_BundleRes5 = "QK_BundleRes5_133",
                        QK_BundleRes6 = "QK_BundleRes6_140N", QK_BundleRes7 = "QK_BundleRes7_142",
                        QK_BundleRes8 = "QK_BundleRes8_140", BundleMap2 = "BundleMap2_140",
                        BundleMap3 = "BundleMap3_123", BundleDecorate2 = "BundleDecorate20";
};
