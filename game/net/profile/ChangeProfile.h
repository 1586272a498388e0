#pragma once
// The editor of the player's profile: name, avatar and frame.
#include "engine/controls/Skeleton.h"
#include "engine/controls/TextInput.h"
#include "game/core/PlayerProfile.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

// Avatars by number: 1 and 2 everybody has, 3 is the picture from the social network, 4 to 6 are won.
struct Avatars {
  static constexpr int social = 3, firstPuppy = 4, longestName = 12;
  static bool IsOwnedPuppy(int id);
  static std::string DefaultName();
};

// Something to choose.
class ItemChangeProfile : public Component {
 public:
  int id = 0;
  int Type = 0;  // 0 a frame, 1 an avatar, 2 the picture from the social network
  bool isSelect = false;
  Ref<Object> imgTick, imgChoose;  // mark what the profile has now, and what is chosen
  FIELDS(ItemChangeProfile, id, Type, isSelect, imgTick, imgChoose, ClickItem)

  bool IsFrame() const { return Type == 0; }
  void ClickItem();
  void ActiveTick(bool isActive) { imgTick->SetActive(isActive); }
  void UpdateUI() { imgChoose->SetActive(isSelect); }
};

// How the profile would look.
class PreviewProfile : public Component {
 public:
  Ref<Skeleton> AnimFrame, AnimAvar;
  std::vector<std::string> lstSpriFrame, lstSprAvar;
  Ref<Image> imgFrame, imgAvar, imgAvarFacebook;
  Ref<TextStyle> txtSourceAvar;
  FIELDS(PreviewProfile, AnimFrame, AnimAvar, lstSpriFrame, lstSprAvar, imgFrame, imgAvar, imgAvarFacebook,
         txtSourceAvar)

  void UpdateFrame(int idFrame);
  void UpdateAvar(int idAvar);
  void UpdateAvarFacebook();

 private:
  void ShowOnly(const Component& avatar, std::string_view source);
};

class ChangeProfile : public PopupBase {
 public:
  static inline Ref<ChangeProfile> Instance;
  static inline ChangeProfileParam newProfile;  // the last one that was sent

  Ref<TextInput> InputField;
  Ref<Object> btnFrame, btnAvatar;  // the tabs
  Ref<Object> Content;              // holds the cells
  Ref<PreviewProfile> Priview;
  Ref<Image> imgAvarFacebook;  // in its cell
  bool isReshowSetting = false;
  FIELDS(ChangeProfile, InputField, btnFrame, btnAvatar, Content, Priview, imgAvarFacebook, ClickbtnFrame,
         ClickbtnAvar, ClickBtnOK)

  void ClickbtnFrame() { OpenTab(true); }
  void ClickbtnAvar() { OpenTab(false); }
  void StatusChooseAllItem(const ItemChangeProfile& Itemchoose);
  void ChangeFrameReView(int id) { Priview->UpdateFrame(id); }
  void ChangeAvarReView(int id) { Priview->UpdateAvar(id); }
  void ChangeAvarFB() { Priview->UpdateAvarFacebook(); }
  void ClickBtnOK();
  void LoadFaceBookOrGoogleAvatar(const std::string& avatarUrl, Ref<Image> AvarFBPreview);

  NamePopups GetNamePopup() const override { return NamePopups::ChangeProfile; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;

 private:
  std::vector<ItemChangeProfile*> lstItem;
  bool isEdited_ = false;  // a late answer of the server no longer changes what is shown

  void OpenTab(bool frames);
  void ShowProfile(const ChangeProfileParam& selft);
  const ItemChangeProfile* Chosen(bool frame) const;
  void CreateNewDataProfile();
};

// Mark objects in templates.
class AvatarItem : public Component {};
class FrameItem : public Component {};
