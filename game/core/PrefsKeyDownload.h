#pragma once
// The preferences that note which version of a bundle is installed.

struct PrefsKeyDownload {
  static constexpr auto QK_BundleRes2 = "QK_BundleRes2_123", QK_BundleRes3 = "QK_BundleRes3_123",
                        QK_BundleRes4 = "QK_BundleRes4_123", QK_BundleRes5 = "QK_BundleRes5_133",
                        QK_BundleRes6 = "QK_BundleRes6_140N", QK_BundleRes7 = "QK_BundleRes7_142",
                        QK_BundleRes8 = "QK_BundleRes8_140", BundleMap2 = "BundleMap2_140",
                        BundleMap3 = "BundleMap3_123", BundleDecorate2 = "BundleDecorate20";
};
