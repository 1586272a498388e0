/*
 * Runs several small popups and panels: a mission's congratulation, the social login offer, a data
 * warning, a name form and a panel that scales in and out. They share no state of their own but
 * work on the game's static settings and managers. Two of them change scenes through LoadBehind,
 * which puts a loading screen in front first.
 */
#include "game/gallery/Popups.h"

#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/time/Tween.h"
#include "game/app/ProcessLoading.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/core/LevelActions.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/social/SocialDataManager.h"
#include "game/social/team/TeamForms.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/Offline.h"

COMPONENT(MissionComplete, PopupBase);
COMPONENT(PopupFaceBook, UIPopup);
COMPONENT(WarningSynData, Component);
COMPONENT(SetData, Component);
COMPONENT(EnterYourName, PopupBase);
COMPONENT(UpgradeManage, Component);

namespace {
void LoadBehind(ProcessLoading& screen, int scene) {
  screen.object().SetActive(true);
  screen.StartLoading(scene);
}
}  // namespace

void MissionComplete::OnEnabled() {
  // Only an empty place is filled, so a second popup does not take over from one already noted.
  if (!instance) instance = this;
  txtCongratulation->SetText(Cat(Words::Get("Congrat"), "!"));
  objContent->SetActive(true);
  // OnClickCloseButton is the counterpart that brings the bars back.
  MapBars::Hide();
  GameSetting::setAlphaBlack(*imgBlack);
}

void MissionComplete::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MapBars::Show();
  Hide();
}

void PopupFaceBook::Clam() {
  ShowRewards(false);
  Run(ResetIC(3));
}

Sequence PopupFaceBook::ResetIC(float time) {
  co_await Seconds(time);
  ShowRewards(true);
}

void PopupFaceBook::ShowRewards(bool show) {
  // Icons are switched off as components while their objects stay active; the texts go with their
  // whole objects.
  for (const Ref<Image>& icon : {iconGem, iconHeath}) icon->SetEnabled(show);
  for (const Ref<Text>& text : {txtGem, txtHeath}) text->object().SetActive(show);
}

void WarningSynData::btnOK() {
  Click();
  // The flag is static and would outlive this scene, so it is cleared before the map loads.
  GameSetting::isOnPause = false;
  if (loading) LoadBehind(*loading, GameConstan::id_map2);
  else Scenes::Load(GameConstan::id_map2).Show();
}

void SetData::OnStarted() { Preferences::SetText("deviceID", Device::Name()); }

void SetData::Loading(int nextScene) { LoadBehind(*_loading, nextScene); }

// Takes a copy of the player's own profile, so edits here leave the shared table alone. Without an
// entry for the player, dataProfile stays as it was.
void EnterYourName::OnEnabled() {
  InputField->limit = int(TeamForm::longestName);
  const auto own = GameSetting::DicProfile.find(DataLoginUtils::SyncUserId);
  if (own == GameSetting::DicProfile.end()) return;
  dataProfile = own->second;
  dataProfile.fullname = InputField->text;
}

// A name of nothing but spaces is trimmed to an empty one and ends here, before the connection is
// even asked about. In both refusals the form stays open. The picture's id and address are passed
// on from the current social data, so only the name differs.
void EnterYourName::Confirm() {
  dataProfile.fullname = Trim(InputField->text);
  if (dataProfile.fullname.empty() || !RequireInternet()) return;
  const DataSocial& social = DataManager::m_DataSocial;
  SocialDataManager::Instance->ChangeProfile(social.avatarId, dataProfile.fullname, social.avatarUrl);
  Hide();
}

void EnterYourName::ConnectFB() {
  Hide();
  UIMapHandle::Instance->ShowPopupFB();
}

// Grows from scale zero to startScale, then settles at realScale while the black image fades in.
// The fade reads its starting alpha when the first tween ends, which is why the alpha is set to 0
// beforehand.
void UpgradeManage::ShowUpgrade() {
  using UI = GameSupportUI;
  object().SetLocalPos({});
  object().scale = {};
  imgBlack->object().SetActive(true);
  UI::OnSetAlphaImage(*imgBlack, 0);
  Tween::Scale(object(), UI::startScale, UI::timeStart).SetEase(Ease::OutBack).RealTime().OnEnd([this] {
    Tween::Scale(object(), UI::realScale, UI::timeStart2).RealTime();
    Tween::Value(*imgBlack, imgBlack->color.a, UI::fadeAmount, UI::timeFade).RealTime();
  });
}

void UpgradeManage::HideUpgrade() {
  // After a won level the panel is not scaled down; control goes to the gameplay manager if there
  // is one.
  if (GameSetting::isGamewin) {
    if (UIGameplayManager::Instance) UIGameplayManager::Instance->Loading();
    return;
  }
  imgBlack->object().SetActive(false);
  // The object is switched off only when the tween ends, otherwise the closing movement would not
  // be seen.
  Tween::Scale(object(), GameSupportUI::endScale, GameSupportUI::timeClose).RealTime().OnEnd([this] {
    HideComplete();
  });
}
