/*
 * Loads pictures by address and shows them as sprites registered under that address. RemoteImage
 * first shows its original sprite, then a cached picture if there is one, and then what it
 * downloads, which it also caches. RemoteSprite only downloads. Answers arrive later, so both
 * compare the address they asked for with the current one before showing anything.
 */
#include "game/gallery/RemoteImage.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/ui/MyUtils.h"

COMPONENT(RemoteImage, Component);
COMPONENT(RemoteSprite, Component);

namespace {
// 4 << 20 is 4 * 1,048,576 = 4,194,304.
constexpr long long largest = 4 << 20;  // bytes

bool IsWebAddress(const std::string& url) {
  return url.starts_with("http://") || url.starts_with("https://");
}

// Puts a picture among the sprites, under its address, and into an image.
void ShowIn(Image& image, const std::string& url, const PictureFile& picture) {
  Sprites::Add(url, picture.width, picture.height, picture.pixels);
  image.SetSprite(url);
}
}  // namespace

// The original sprite is noted on first use, so this has to run before a picture is put into the
// image. Later calls keep that first value.
Image& RemoteImage::OwnImage() {
  auto& image = object().Need<Image>();
  if (!m_OriginSprite_) m_OriginSprite_ = image.sprite;
  return image;
}

void RemoteImage::LoadImageFromURL(const std::string& url, int minSize) {
  Image& image = OwnImage();
  image.SetSprite(*m_OriginSprite_);
  // Set before the empty check, so that a late answer for the previous address no longer matches
  // and is not shown.
  m_URL = url;
  if (url.empty()) return;
  m_MinSize = minSize;
  // A cached picture does not end the work: a shown object still downloads the address again and
  // replaces it.
  LoadImageFromCache(url);
  Log(Cat("Active? ", object().IsShown()));
  if (!object().IsShown() || !IsWebAddress(url)) return;
  Http::Send(*this, {.address = url, .limit = largest},
             [this, url](const Http& answer) { OnDownloadFinish(url, answer); });
}

void RemoteImage::LoadImageFromCache(const std::string& url) {
  if (auto picture = MyUtils::LoadImageCache(url)) ShowIn(OwnImage(), url, *picture);
}

void RemoteImage::OnDownloadFinish(const std::string& url, const Http& answer) {
  const PictureFile picture(answer.Ok() ? answer.Body() : "");
  // With a minimum of 10, a picture 10 pixels wide is refused and one of 11 is taken.
  if (picture.width <= m_MinSize)
    return Log(Cat("Remote image download fail: ", answer.Error(), " URL: ", url));
  MyUtils::CacheImage(picture, url);
  // A picture that comes too late is still cached, but not shown.
  if (url == m_URL) ShowIn(OwnImage(), url, picture);
}

void RemoteSprite::StartDownloadAgain() {
  if (!IsWebAddress(url)) return;
  Http::Send(*this, {.address = url, .limit = largest}, [this, from = url](const Http& answer) {
    const PictureFile picture(answer.Ok() ? answer.Body() : "");
    if (picture.width && from == url) ShowIn(object().Need<Image>(), from, picture);
  });
}
