/*
 * Finds the pictures of teams, stickers and members, and puts them on views. Drawn pictures are
 * named by number among the game's sprites; those from an address come through callbacks, and the
 * names of members' ones are noted so that ClearAvatarCache can remove them after logout.
 * Portrait::Show resets its views, then lets GetMemberAvatar and GetMemberFrame choose what stays
 * visible.
 */
#include "game/social/SocialResouces.h"

#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/net/profile/ChangeProfile.h"
#include "game/net/profile/ProfilePictures.h"
#include "game/social/EventManager.h"
#include "game/social/FacebookManager.h"
#include "game/social/SocialDataManager.h"
#include "game/ui/popups/UIController.h"

COMPONENT(SocialResouces, Component);
COMPONENT(Portrait, Component);

namespace {
// A name without a sprite becomes an empty text.
std::string IfDrawn(const std::string& sprite) { return Sprites::Has(sprite) ? sprite : ""; }
std::string StillAvatar(int id) { return Cat("UI2020/AvatarMember/avatardefaul", id); }

void SetShown(const Component* view, bool shown) {
  if (view) view->object().SetActive(shown);
}

void Animate(Skeleton* view, Image* inPlaceOf, std::string_view animation) {
  SetShown(inPlaceOf, false);
  SetShown(view, true);
  if (!view) return;
  view->Initialize();
  view->Play(animation, true);
}
}  // namespace

void SocialResouces::OnStarted() {
  EventManager::onLogoutEvent.Add(*this, [this] { Run(ClearWithScene()); });
}

Sequence SocialResouces::ClearWithScene() {
  // Views of the old scene may still show the cached pictures, so these go only after it is gone.
  // The scene is captured at the start, so a new one does not prolong the wait.
  co_await Until([scene = UIController::Instance] { return !scene; });
  ClearAvatarCache();
}

std::string SocialResouces::GetTeamAvatarSprite(int avatarId) {
  return IfDrawn(Cat("UI2020/Social/Avatar/Ui_social_avt_", avatarId));
}

std::string SocialResouces::GetCurrentTeamAvatar() {
  const TeamData* team = SocialDataManager::GetMyTeamData();
  return team ? GetTeamAvatarSprite(team->avatar_id) : "";
}

std::string SocialResouces::GetStickerSprite(int _catagory, int sticker_id) {
  // Category 4 with sticker 7 ends in sticker_4/emoji7, category 2 in sticker_2/sticker_7.
  return IfDrawn(
      Cat("UI2020/Social/stickers/sticker_", _catagory, _catagory == 4 ? "/emoji" : "/sticker_", sticker_id));
}

void SocialResouces::GetMemberAvatar(int user_id, int avatarId, const std::string& avatarUrl,
                                     const OnLoaded& onLoaded, Skeleton* animAvar, Image* imgAvar) {
  const bool isOwn = user_id == DataLoginUtils::SyncUserId;
  // Counts from 1: firstPuppy plays avt1 and firstPuppy + 2 plays avt3. If the player's own puppy
  // is not owned, the next case is tried instead.
  const int puppy = avatarId - Avatars::firstPuppy + 1;
  if (avatarId < 0) {
    onLoaded(StillAvatar(1));
  } else if (puppy >= 1 && puppy <= 3 && (!isOwn || Avatars::IsOwnedPuppy(avatarId))) {
    Animate(animAvar, imgAvar, Cat("avt", puppy));
  } else if (avatarId != Avatars::social) {
    SetShown(animAvar, false);
    SetShown(imgAvar, true);
    onLoaded(StillAvatar(avatarId == 2 ? 2 : 1));
    if (isOwn && avatarId != 1 && avatarId != 2) GameSetting::SendNewProfile();
  }
  // No case above returns, so an address is used whatever the id; without one, the picture chosen
  // above stays.
  if (avatarUrl.empty()) {
    if (!std::exchange(hasMetNoAddress_, true)) Log("Not contai Avar id and Avar url");
    return;
  }
  // onLoaded can run several times for one request: with a still picture first, then with the
  // loaded one.
  onLoaded(StillAvatar(1));
  LoadFaceBookOrGoogleAvatar(avatarUrl, onLoaded);
}

void SocialResouces::GetMemberFrame(int idFrame, Image* imgFrame, Skeleton* animFrame) {
  if (idFrame == 2) return Animate(animFrame, imgFrame, "active");
  if (!imgFrame) return;
  SetShown(animFrame, false);
  // Numbers other than 1 leave the image as visible as it was; Portrait::Show has switched it on
  // before.
  if (idFrame == 1) SetShown(imgFrame, true);
  imgFrame->SetSprite("UI2020/Social/Badge/Ui_badge_item_selected");
}

void SocialResouces::LoadFaceBookOrGoogleAvatar(const std::string& avatarUrl, OnLoaded onLoaded) {
  ProfilePictures::Load(*this, avatarUrl, [this, onLoaded = std::move(onLoaded)](const std::string& sprite) {
    dictUserProfileAvatars.insert(sprite);
    if (onLoaded) onLoaded(sprite);
  });
}

void SocialResouces::ShowFriend(Image& image, const std::string& fbID) {
  image.SetSprite(fbID.empty() ? "avt" : "avata_default");
  ProfilePictures::Load(image, FBUserInfo{fbID}.getAvatarURL(200), [&image](const std::string& sprite) {
    constexpr int blank = 10;  // pixels: the network answers with a speck for those who have no picture
    if (Sprites::Find(sprite)->width > blank) image.SetSprite(sprite);
  });
}

void SocialResouces::ClearAvatarCache() {
  for (const std::string& sprite : std::exchange(dictUserProfileAvatars, {})) Sprites::Remove(sprite);
}

void Portrait::Show(int user_id, int avatarId, const std::string& avatarUrl, int idFrame) {
  imgAvatar->SetSprite(StillAvatar(1));
  SetShown(imgAvatar.Get(), true);
  SetShown(imgFrame.Get(), true);
  SetShown(AnimAvar.Get(), false);
  // A portrait can be shown for somebody else while a picture is still loading. The number drops
  // such late answers, and the Ref those that come after the portrait is destroyed.
  auto show = [self = Ref(this), number = ++shown_](const std::string& sprite) {
    if (self && self->shown_ == number) self->imgAvatar->SetSprite(sprite);
  };
  SocialResouces::Instance->GetMemberAvatar(user_id, avatarId, avatarUrl, show, AnimAvar.Get(),
                                            imgAvatar.Get());
  SocialResouces::GetMemberFrame(idFrame, imgFrame.Get(), AnimFrame.Get());
}
