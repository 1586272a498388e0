/*
 * Lets the player pick a name, an avatar and a frame, previews the pictures and sends the result
 * to the server. A tapped cell reports to ChangeProfile, which clears the other cells of its kind
 * and passes the choice to PreviewProfile. The editor starts from the profile cached for the
 * current user, or from defaults, and the server's answer refreshes it unless the player has
 * edited something by then. Confirming lays the chosen cells over the cached profile, so whatever
 * was left alone keeps its value.
 */
#include "game/net/profile/ChangeProfile.h"

#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/net/APIServerManager.h"
#include "game/net/profile/ProfilePictures.h"
#include "game/net/profile/SettingControler.h"
#include "game/social/SocialDataManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(ItemChangeProfile, Component);
COMPONENT(PreviewProfile, Component);
COMPONENT(ChangeProfile, PopupBase);
COMPONENT(AvatarItem, Component);
COMPONENT(FrameItem, Component);

namespace {
DataCurrency& currency = DataManager::m_DataCurrency;
DataSocial& social = DataManager::m_DataSocial;

// Null until a profile is cached for the current user. The pointer leads into the shared map, so
// it lasts only as long as that entry.
const ChangeProfileParam* StoredProfile() {
  const auto own = SharedCaches::DicProfile.find(DataLoginUtils::SyncUserId);
  return own == SharedCaches::DicProfile.end() ? nullptr : &own->second;
}

// The preference that says that a cell is offered; empty for those that everybody has.
std::string OfferKey(const ItemChangeProfile& cell) {
  if (cell.IsFrame()) return cell.id == 2 ? "Frame_puppy" : "";
  if (cell.id == Avatars::social) return "AvarFacebook";
  // The keys count from 1 while the ids start at firstPuppy: id 4 gives Avartar_puppy_1, id 6
  // gives Avartar_puppy_3.
  return cell.id >= Avatars::firstPuppy ? Cat("Avartar_puppy_", cell.id - Avatars::firstPuppy + 1) : "";
}

bool IsOwned(const ItemChangeProfile& cell) {
  if (OfferKey(cell).empty()) return true;
  if (cell.IsFrame()) return currency.Frame_puppy == "owned";
  return cell.id == Avatars::social ? !social.avatarUrl.empty() : Avatars::IsOwnedPuppy(cell.id);
}
}  // namespace

bool Avatars::IsOwnedPuppy(int id) {
  const Saved<std::string>* flags[] = {&currency.Avartar_puppy_1, &currency.Avartar_puppy_2,
                                       &currency.Avartar_puppy_3};
  // The range is checked before the index is used, so other ids give false instead of reading past
  // the three flags. Id 5 reads flags[1].
  return id >= firstPuppy && id < firstPuppy + 3 && *flags[id - firstPuppy] == "owned";
}

std::string Avatars::DefaultName() {
  const std::string given(Trim(Preferences::Text("NamePlayer")));
  return given.empty() ? Cat("Chef", DataLoginUtils::SyncUserId) : given;
}

// ---- Cells ----

void ItemChangeProfile::ClickItem() {
  Click();
  isSelect = !isSelect;
  UpdateUI();
  // A second tap only takes the choice back. The preview stays as it is, and Chosen finds no cell
  // of this kind unless another is tapped.
  if (!isSelect) return;
  ChangeProfile& editor = *object().GetAbove<ChangeProfile>();
  editor.StatusChooseAllItem(*this);
  if (IsFrame()) editor.ChangeFrameReView(id);
  else if (Type == 1) editor.ChangeAvarReView(id);
  else editor.ChangeAvarFB();
}

// ---- The preview ----

void PreviewProfile::UpdateFrame(int idFrame) {
  // Other ids leave the frame that is already shown.
  if (idFrame != 1 && idFrame != 2) return;
  imgFrame->SetSprite(lstSpriFrame.at(0));
  imgFrame->object().SetActive(idFrame == 1);
  AnimFrame->object().SetActive(idFrame == 2);
}

void PreviewProfile::UpdateAvar(int idAvar) {
  if (idAvar == Avatars::social) return UpdateAvarFacebook();
  // A puppy that is not owned falls through to the still pictures below.
  if (Avatars::IsOwnedPuppy(idAvar)) {
    ShowOnly(*AnimAvar, "Profile/PuppyAvatar");
    return AnimAvar->Play(Cat("avt", idAvar - Avatars::firstPuppy + 1), true);
  }
  // The comparison serves as the index: id 2 takes the second sprite, any other id that gets here
  // takes the first.
  imgAvar->SetSprite(lstSprAvar.at(idAvar == 2));
  ShowOnly(*imgAvar, "Profile/DefaultAvatar");
}

void PreviewProfile::UpdateAvarFacebook() {
  // The picture arrives through a callback, so the image may be shown before its new sprite is
  // set.
  object().GetAbove<ChangeProfile>()->LoadFaceBookOrGoogleAvatar(social.avatarUrl, imgAvarFacebook);
  ShowOnly(*imgAvarFacebook, "Profile/SocialAvatar");
}

void PreviewProfile::ShowOnly(const Component& avatar, std::string_view source) {
  for (Object* each : {&AnimAvar->object(), &imgAvar->object(), &imgAvarFacebook->object()})
    each->SetActive(each == &avatar.object());
  txtSourceAvar->ChangeContent(Words::Get(source));
  GameSetting::UseAvarFacebook = imgAvarFacebook.Get() == &avatar;
}

// ---- The editor ----

void ChangeProfile::OnCreated() {
  if (!Instance) Instance = this;
  currency.FrameAvarDefaul = "owned";
  lstItem = Content->AllBelow<ItemChangeProfile>();
  // Owned cells that need an offer get their preference switched on here, so that they count as
  // offered too.
  for (const ItemChangeProfile* cell : lstItem)
    if (const std::string key = OfferKey(*cell); !key.empty() && IsOwned(*cell))
      Preferences::SetText(key, "ON");
  LoadFaceBookOrGoogleAvatar(social.avatarUrl, nullptr);
  InputField->onChanged.Add(*this, [this] { isEdited_ = true; });
  // The answer may come after the popup is gone or the account has changed. Hence self is tested
  // before use, and the user is captured now, so that the profile is filed under the account that
  // asked.
  APIServerManager::Instance->FetchProfile(
      [self = Ref(this), user = DataLoginUtils::SyncUserId.Get()](const std::string& json) {
        ChangeProfileParam selft;
        if (!self || !FromJson(Json::Parse(json), selft)) return;
        SharedCaches::DicProfile[user] = selft;  // what is not chosen anew stays as it is there
        if (!self->isEdited_) self->ShowProfile(selft);
      });
}

void ChangeProfile::OnEnabled() {
  InputField->limit = Avatars::longestName;
  InputField->Focus();
  ClickbtnFrame();
  const ChangeProfileParam* stored = StoredProfile();
  ShowProfile(stored ? *stored
                     : ChangeProfileParam{
                           .avatar_id = 1, .fullname = DataLoginUtils::SyncFullName, .avatar_frame = 1});
}

void ChangeProfile::ShowProfile(const ChangeProfileParam& selft) {
  InputField->SetText(selft.fullname.empty() ? Preferences::Text("NamePlayer") : selft.fullname);
  ChangeFrameReView(selft.avatar_frame);
  ChangeAvarReView(selft.avatar_id);
  for (ItemChangeProfile* cell : lstItem) {
    const bool isCurrent = cell->id == (cell->IsFrame() ? selft.avatar_frame : selft.avatar_id);
    cell->ActiveTick(isCurrent);
    // With a cached profile no cell starts as chosen: the tick alone shows the present state, and
    // saving keeps the cached values. Without one, the cells shown as current are chosen, so that
    // their ids are sent.
    cell->isSelect = isCurrent && !StoredProfile();
    cell->UpdateUI();
  }
}

// The open tab stands higher.
void ChangeProfile::OpenTab(bool frames) {
  Click();
  for (auto [tab, isOpen] : {std::pair{btnFrame, frames}, {btnAvatar, !frames}}) {
    tab->pos.y = isOpen ? -21.5f : -30.1f;
    tab->Need<Image>().SetSprite(isOpen ? "tab_on" : "tab_off");
  }
  // Cells of the open tab stay hidden while they are not owned, so they cannot be tapped.
  for (ItemChangeProfile* cell : lstItem)
    cell->object().SetActive(cell->IsFrame() == frames && IsOwned(*cell));
}

void ChangeProfile::StatusChooseAllItem(const ItemChangeProfile& Itemchoose) {
  isEdited_ = true;
  for (ItemChangeProfile* cell : lstItem) {
    // Only cells of the same kind are cleared, so one frame and one avatar can be chosen side by
    // side.
    if (cell->IsFrame() == Itemchoose.IsFrame()) cell->isSelect = cell == &Itemchoose;
    cell->UpdateUI();
  }
}

// Sets the picture in the cell, and also in the preview if one is given; OnCreated passes null to
// fill the cell alone.
void ChangeProfile::LoadFaceBookOrGoogleAvatar(const std::string& avatarUrl, Ref<Image> AvarFBPreview) {
  ProfilePictures::Load(*this, avatarUrl, [this, AvarFBPreview](const std::string& sprite) {
    imgAvarFacebook->SetSprite(sprite);
    if (AvarFBPreview) AvarFBPreview->SetSprite(sprite);
  });
}

const ItemChangeProfile* ChangeProfile::Chosen(bool frame) const {
  for (const ItemChangeProfile* cell : lstItem)
    if (cell->isSelect && cell->IsFrame() == frame) return cell;
  return nullptr;
}

void ChangeProfile::ClickBtnOK() {
  Click();
  CreateNewDataProfile();
  isReshowSetting = true;
  Hide();
}

void ChangeProfile::CreateNewDataProfile() {
  const ChangeProfileParam* stored = StoredProfile();
  const ItemChangeProfile *frame = Chosen(true), *avatar = Chosen(false);
  // Starting from the cached profile also carries over the fields that this editor does not offer.
  newProfile = stored ? *stored : ChangeProfileParam{.avatar_id = 1, .avatar_frame = 1};
  if (frame) newProfile.avatar_frame = frame->id;
  if (avatar) newProfile.avatar_id = avatar->id;
  newProfile.fullname = Trim(InputField->text).empty() ? Avatars::DefaultName() : InputField->text;

  // Others show the picture of an address in place of the avatar, so it is put aside while it is not wanted.
  std::string& address = newProfile.avatar_url;
  const bool byDevice = DataLoginUtils::SyncLoginType == 0;
  // This has to come before the clearing below. If the address is A and avatar 2 is chosen, A
  // moves to the preference and the field is emptied; choosing avatar 3 later brings A back from
  // there.
  if (avatar && !byDevice && !address.empty()) Preferences::SetText("url_avatar", address);
  if (avatar || byDevice) address.clear();
  if (avatar && !byDevice && avatar->id == Avatars::social)
    address = Preferences::Text("url_avatar", social.avatarUrl.Get());

  Json json = ToJson(newProfile);
  if (!stored && !byDevice && address.empty()) json.Set("avatar_url", {});
  social.avatarId = newProfile.avatar_id;
  // Replacing the whole map ends the entry that stored points to, so stored must not be read after
  // this.
  if (stored) SharedCaches::DicProfile = {{DataLoginUtils::SyncUserId, newProfile}};

  APIChangeProfile request;
  request.AddField("new_profile", json.Print());
  APIServerManager::Instance->SendPostAPI(
      request,
      [sent = newProfile, number = ++SocialDataManager::newestProfile](const APIResultBase& result) {
        if (!result.IsSucessRequest() || number != SocialDataManager::newestProfile) return;
        DataLoginUtils::SyncFullName = sent.fullname;
        if (SettingControler::Instance) SettingControler::Instance->ShowProfile(sent);
      },
      [](long, std::string_view) { Log("fail"); });
}

void ChangeProfile::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  // Only ClickBtnOK sets this flag, so closing the editor without confirming does not open the
  // settings.
  if (isReshowSetting) UIController::Instance->InitSetting();
  PopupBase::Hide();
}
