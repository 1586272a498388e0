/*
 * Runs the settings popup: it shows the profile, flips the sound, music and notification switches,
 * and leads to the login, logout, help and language windows. OnCreated fills in what is known and
 * asks the server for the rest; OnEnabled reads the switches again from the preferences each time
 * the popup opens. Profiles from the cache and from the server take the same path, ShowProfile to
 * LoadUIFrameAndAvar to LoadAvar, so the later one overwrites the earlier. The account buttons are
 * chosen in ShowAccount, which runs on opening and after login events.
 */
#include "game/net/profile/SettingControler.h"

#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "game/app/GameController.h"
#include "game/app/SupportMail.h"
#include "game/data/DataLoginUtils.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIServerManager.h"
#include "game/net/profile/ChangeProfile.h"
#include "game/services/OneSignalManager.h"
#include "game/social/EventManager.h"
#include "game/social/FacebookManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/Offline.h"
#include "game/ui/labels/TipText.h"
#include "game/ui/popups/UIController.h"

COMPONENT(SettingControler, PopupBase);

namespace {
void OpenOnCanvas(std::string_view path) {
  Templates::Create(path, Object::FindAny("Canvas")).SetActive(true);
}
}  // namespace

// Later names overwrite earlier ones: NamePlayer, then SyncFullName, then the cached profile's
// name, and at last the one from the server.
void SettingControler::OnCreated() {
  // What is known here shows until the server has answered, or if it never does.
  for (const std::string& name : {Preferences::Text("NamePlayer"), DataLoginUtils::SyncFullName.Get()})
    if (!name.empty()) txtName->SetText(name);
  if (auto own = SharedCaches::DicProfile.find(DataLoginUtils::SyncUserId);
      own != SharedCaches::DicProfile.end())
    ShowProfile(own->second);
  GetUserData();
  // A login or a choice of save can change the login type, so the buttons are chosen again.
  EventManager::onAfterLoginEvent.Add(*this, [this](bool, bool) { ShowAccount(); });
  EventManager::onAfterChooseDataEvent.Add(*this, [this] { ShowAccount(); });
}

void SettingControler::OnEnabled() {
  // The first live popup keeps the place; another one does not push it out.
  if (!Instance) Instance = this;
  // A switch that was never touched has no stored value and counts as on.
  isOpenNotifi = Preferences::Int("OpenNotifi", 1);
  isSound = Preferences::Int("SoundVol", 1) == 1;
  isMusic = Preferences::Int("MusicVol", 1) == 1;
  ShowSwitches();
  GameSetting::setAlphaBlack(*imgBlack);
  btnRestore->SetActive(false);
  // Only the presence of the key matters, not its text. RateUs writes it.
  btnRate->SetActive(!Preferences::Has("Rate"));
  ShowAccount();
  MapBars::Hide();
}

// Brings back the map bars that OnEnabled hid.
void SettingControler::ClosedPopup() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Hide();
  MapBars::Show();
}

// ---- Switches ----

void SettingControler::ShowSwitches() {
  // The names build the icon sprites: with music off, the row gets "toggle_off" and
  // "setting_music_off".
  for (auto [row, name, isOn] :
       {std::tuple{sound, "sound", isSound}, {music, "music", isMusic}, {bell, "bell", isOpenNotifi == 1}}) {
    row->Find("Switch")->Need<Image>().SetSprite(isOn ? "toggle_on" : "toggle_off");
    row->Find("Icon")->Need<Image>().SetSprite(Cat("setting_", name, isOn ? "_on" : "_off"));
  }
}

void SettingControler::SettingSound() {
  Click();
  isSound = !isSound;
  ShowSwitches();
  AudioManage::instance->SettingSound(isSound);
  // The flag says that sound is on, while mute says the opposite, hence the negation.
  AudioManage::instance->_sound->mute = !isSound;
}

void SettingControler::SettingMusic() {
  Click();
  isMusic = !isMusic;
  ShowSwitches();
  AudioManage::instance->SettingMusic(isMusic);
  AudioManage::instance->Music->mute = !isMusic;
}

void SettingControler::SettingNotifi() {
  Click();
  // Any stored value but 1 is shown as off, so a tap on it turns the switch on.
  isOpenNotifi = isOpenNotifi == 1 ? 0 : 1;
  ShowSwitches();
  OneSignalManager::SendTag("User", isOpenNotifi ? "ON" : "OFF");
  Preferences::SetInt("OpenNotifi", isOpenNotifi);
}

// ---- Buttons ----

void SettingControler::OnSelectLanguage() {
  Click();
  UIController::Instance->InitLanguage();
  Hide();
}

void SettingControler::ComingSoonLanguage() {
  Click();
  UIController::Instance->InitLanguage();
  object().SetActive(false);
}

void SettingControler::OnClickHelp() { UIController::Instance->InitPopupHelp(); }

// The click is answered even when offline; callers simply stop on false, as the player has been
// told by then.
bool SettingControler::ClickOnline() {
  Click();
  return RequireInternet();
}

void SettingControler::RateUs() {
  if (!ClickOnline()) return;
  // The key is written as the store page is opened, whether or not the player then rates. From
  // then on OnEnabled keeps the button hidden.
  Preferences::SetText("Rate", "OK");
  Device::OpenUrl(GameConstan::URL_UPDATE());
  btnRate->SetActive(false);
}

void SettingControler::SendEmail() {
  if (ClickOnline()) SupportMail::WriteFeedback();
}

void SettingControler::open_policy() {
  if (ClickOnline()) Device::OpenUrl(Settings::Get().privacyPage);
}

// ---- The account ----

void SettingControler::ShowAccount() {
  const bool isSocial = DataLoginUtils::SyncLoginType == 1;
  // Login is offered when OpenLoginFb allows it and there is no working social login. With login
  // type 1 but no Facebook session, the player sees the login button and not the logout. With
  // OpenLoginFb off, type 1 still gets the logout. The gift goes along with the login button until
  // RewardLoginFB is stored.
  const bool offersLogin = GameSetting::OpenLoginFb && !(isSocial && FacebookManager::IsLoggedIn());
  btnLike->SetActive(offersLogin);
  loginGift->SetActive(offersLogin && !Preferences::Has("RewardLoginFB"));
  btnLogout->SetActive(isSocial && !offersLogin);
}

void SettingControler::HideLogin() {
  btnLike->SetActive(false);
  loginGift->SetActive(false);
}

void SettingControler::LogoutFB() {
  Click();
  UIMapHandle::Instance->ShowPopupFB();
}

void SettingControler::ClickbtnLogout() {
  Click();
  OpenOnCanvas("Prefabs/WarningLogout");
}

// ---- The profile ----

void SettingControler::ClickbtnChangeprofile() {
  // Without a user id there is no profile to change, so the tip replaces the window. When only the
  // internet is missing, this popup stays open beneath the notice.
  if (DataLoginUtils::SyncUserId == 0)
    return TipText::CreateSocialError(btnChangeProfile.Get(), TipDirection::Up, "Social/UNEXPECTED_ERROR_MSG",
                                      {}, {}, {}, -1, -1, -30, 40);
  Click();
  if (!GameConstan::HasInternet()) return OpenOnCanvas("Prefab/UINoInternetCreateTeam");
  UIController::Instance->InitChangeProfile();
  ClosedPopup();
}

void SettingControler::GetUserData() {
  // The popup may be gone when the answer comes, so the callback holds a reference that it can
  // test instead of a bare `this`.
  APIServerManager::Instance->FetchProfile([self = Ref(this)](const std::string& json) {
    if (self) self->ParseResultToObject(json);
  });
}

// The text is not logged: it also holds the whole save.
void SettingControler::ParseResultToObject(const std::string& json) {
  if (ChangeProfileParam profile; FromJson(Json::Parse(json), profile)) ShowProfile(profile);
  else Log("unreadable profile");
}

// Can run twice in one opening, first with the cached profile and then with the server's. Whatever
// LoadAvar sets off may therefore happen twice as well.
void SettingControler::ShowProfile(const ChangeProfileParam& profile) {
  selft = profile;
  LoadUIFrameAndAvar();
}

void SettingControler::LoadUIFrameAndAvar() {
  if (!selft.fullname.empty()) txtName->SetText(selft.fullname);
  // Frames count from 1. Frame 1 gives index 0, while frame 0 wraps round to a huge number, fails
  // the test and leaves the image as it is.
  if (const size_t frame = size_t(selft.avatar_frame) - 1; frame < cacheFrame.size())
    imgFrame->SetSprite(cacheFrame[frame]);
  LoadAvar(selft.avatar_id);
}

// Avatars 1 and 2 belong to everyone, puppies only to those who own them. An owned id picks its
// sprite by number, so 2 gives index 1; any other id gets the first sprite. An id that is neither
// owned nor social also has a new profile sent, unless IsChooseData is set.
void SettingControler::LoadAvar(int idAvar) {
  const bool isOwned = idAvar == 1 || idAvar == 2 || Avatars::IsOwnedPuppy(idAvar);
  GameSetting::UseAvarFacebook = idAvar == Avatars::social;
  // Set before the download below, so that a picture shows meanwhile and also if none arrives. The
  // list must reach up to the owned id, since `at` throws beyond its end.
  imgAvar->SetSprite(cacheAvar.at(isOwned ? size_t(idAvar) - 1 : 0));
  if (GameSetting::UseAvarFacebook)
    GameController::Instance->LoadFaceBookOrGoogleAvatar(DataManager::m_DataSocial.avatarUrl, {}, imgAvar);
  else if (!isOwned && !APIServerManager::Instance->IsChooseData) GameSetting::SendNewProfile();
}
