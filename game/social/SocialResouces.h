#pragma once
// The pictures of the social screens, as the names of sprites; an empty name where there is none.
#include <set>

#include "engine/controls/Skeleton.h"
#include "game/core/Singleton.h"
#include "game/social/TeamRecords.h"

class SocialResouces : public SingletonPersistent<SocialResouces> {
 public:
  using OnLoaded = std::function<void(const std::string& sprite)>;

  static std::string GetTeamAvatarSprite(int avatarId);  // of teams that have a picture in place of a badge
  static std::string GetCurrentTeamAvatar();
  static std::string GetStickerSprite(int _catagory, int sticker_id);

  // `onLoaded` gets each picture as it comes: the avatar, then that of the address. Avatars that move are
  // shown by `animAvar` in place of `imgAvar`. Both may be null.
  void GetMemberAvatar(int user_id, int avatarId, const std::string& avatarUrl, const OnLoaded& onLoaded,
                       Skeleton* animAvar, Image* imgAvar);
  void GetMemberAvatar(const MemberData& data, const OnLoaded& onLoaded, Skeleton* AnimAvar, Image* imgAvar) {
    GetMemberAvatar(data.id, data.avatar_id, data.avatar_url, onLoaded, AnimAvar, imgAvar);
  }
  static void GetMemberFrame(int idFrame, Image* imgFrame, Skeleton* animFrame);

  void LoadFaceBookOrGoogleAvatar(const std::string& avatarUrl, OnLoaded onLoaded);
  static void ShowFriend(Image& image, const std::string& fbID);  // their picture on the social network
  void ClearAvatarCache();                                        // the files stay

  void OnStarted() override;

 private:
  Sequence ClearWithScene();  // whose screens may still show them

  std::set<std::string> dictUserProfileAvatars;  // the sprites that were made of addresses
  bool hasMetNoAddress_ = false;                 // which is so common that it is logged once
};

// A player's face in its frame: the template Social/Portrait.
class Portrait : public Component {
 public:
  Ref<Image> imgAvatar, imgFrame;
  Ref<Skeleton> AnimAvar, AnimFrame;
  FIELDS(Portrait, imgAvatar, imgFrame, AnimAvar, AnimFrame)

  // A picture that is still on its way for whom it showed before is not shown any more.
  void Show(int user_id, int avatarId, const std::string& avatarUrl, int idFrame = 1);

 private:
  int shown_ = 0;  // how many players it has shown
};
