// What the game's controller fetches from outside: the player's own profile, pictures, a sign of life.
#include "engine/device/Settings.h"
#include "engine/network/Http.h"
#include "game/app/GameController.h"
#include "game/data/DataLoginUtils.h"
#include "game/net/APIServerManager.h"
#include "game/net/profile/ProfilePictures.h"

// User id 0 counts as nobody being signed in, and then no request is made.
void GameController::GetCurrentUserData() {
  if (DataLoginUtils::SyncUserId != 0 && APIServerManager::Instance)
    APIServerManager::Instance->FetchProfile(ParseResulToObject);
}

// The answer is filed under the user id held when it arrives, not the one held when it was asked
// for.
void GameController::ParseResulToObject(const std::string& json) {
  auto& profiles = SharedCaches::DicProfile;
  const int user = DataLoginUtils::SyncUserId;
  if (profiles.contains(user)) profiles.clear();
  if (ChangeProfileParam profile; FromJson(Json::Parse(json), profile)) profiles[user] = profile;
  else Log("Parse Error");
}

void GameController::LoadFaceBookOrGoogleAvatar(const std::string& avatarUrl,
                                                std::function<void(const std::string&)> onLoaded,
                                                Ref<Image> AvarFBPreview) {
  // The image is tested when the picture is ready, since a download may end long after the call.
  auto show = [AvarFBPreview](const std::string& sprite) {
    if (AvarFBPreview) AvarFBPreview->SetSprite(sprite);
  };
  ProfilePictures::Load(*this, avatarUrl, show, std::move(onLoaded));
}

// Hands `then` at most the first 80 bytes of the page, or an empty text when the request fails.
// The view is good only during the call, so a receiver that needs it later must copy it.
void GameController::GetHtmlFroumUri(const std::string& url, std::function<void(std::string_view)> then) {
  Http::Send(*this, {.address = url, .timeout = 5, .limit = 1 << 20}, [then](const Http& page) {
    const bool isThere = page.Ok() && page.Status() >= 200 && page.Status() < 299;
    then(isThere ? page.Body().substr(0, 80) : "");
  });
}

// A page that arrives but has an empty body counts as no internet too.
void GameController::CheckInterNet(std::function<void(bool)> then) {
  GetHtmlFroumUri(Settings::Get().ProbeAddress(), [then](std::string_view start) { then(!start.empty()); });
}
