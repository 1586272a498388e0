#pragma once
// Pictures from web addresses. Only http and https, at most 4 MB; what is no picture is not shown.
#include <optional>

#include "engine/draw/Image.h"
#include "engine/network/Http.h"

// Shows a picture in the image beside it, and keeps it on the device, so that it is there at once next time.
class RemoteImage : public Component {
 public:
  std::string m_URL;
  int m_MinSize = 10;  // pixels: what is downloaded has to be wider
  FIELDS(RemoteImage, m_URL, m_MinSize, LoadImageFromURL, LoadImageFromCache)

  void LoadImageFromURL(const std::string& url, int minSize);  // an empty one shows the image's own sprite
  void LoadImageFromCache(const std::string& url);

 private:
  std::optional<std::string> m_OriginSprite_;  // what the image shows without a picture
  Image& OwnImage();
  void OnDownloadFinish(const std::string& url, const Http& answer);
};

// Shows the picture of its address as soon as it starts.
class RemoteSprite : public Component {
 public:
  std::string url;
  FIELDS(RemoteSprite, url, StartDownloadAgain)

  void StartDownloadAgain();
  void OnStarted() override { StartDownloadAgain(); }
};
