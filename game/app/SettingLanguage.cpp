/*
 * Lets the player choose a language and loads the map again in it. SettingLanguage shows the
 * buttons that are offered and marks the current one; a tap leads to ApplyLanguage, which sets and
 * stores the language, announces it, has the popup move its mark and then reloads the map. An ID
 * is a place in lstButtonLanguage, and lstLanguage is filled in the same order.
 */
#include "game/app/SettingLanguage.h"

#include "game/core/GameSetting.h"
#include "game/data/DataUtils.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/social/ManagerHeart.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(SetLanguage, Component);
COMPONENT(SettingLanguage, PopupBase);
COMPONENT(ComingSoonLanguage, Component);

void SetLanguage::ApplyLanguage(int ID) {
  Click();
  // Only a language that Words knows is set and stored; for another one the texts stay as they
  // are.
  if (std::ranges::count(Words::Languages(), _Language)) {
    Words::SetLanguage(_Language);
    DataUtils::SetString("SetCurrentLanguage", _Language);
    EventDispatcher::instance.Dispatch(EventName::ChangeLanguage, _Language == "English");
  }
  // Comes after SetLanguage, because ResetButton also has the hearts write their label, which must
  // be in the new language.
  if (SettingLanguage::Instance) SettingLanguage::Instance->ResetButton(ID);
  GameSetting::isFirstTimeLoginGame = true;  // the map comes back as after a start
  UIController::Instance->LoadingMap(GameSetting::IDWorldMap);
  if (UIMapHandle::Instance) UIMapHandle::Instance->LoadingMap(GameSetting::IDWorldMap);
}

void SettingLanguage::OnEnabled() {
  Instance = this;
  GameSetting::setAlphaBlack(*imgBlack);
  CheckOpenButton();
  std::vector<std::string>& all = GameSetting::lstLanguage;
  all.clear();
  for (const Ref<SetLanguage>& button : lstButtonLanguage) all.push_back(button->_Language);
  // If no button has the current language, the place equals the number of buttons and Mark chooses
  // none: with 5 buttons it is 5, while their places run from 0 to 4.
  Mark(int(std::ranges::find(all, Words::Language()) - all.begin()));
}

void SettingLanguage::CheckOpenButton() {
  // One language that isn't offered is enough to turn this false and bring up the comingSoon
  // object.
  bool all = true;
  for (const Ref<SetLanguage>& button : lstButtonLanguage) {
    const bool offered = GameSetting::Member<int>("Language_" + button->_Language) == 1;
    button->object().SetActive(offered);
    all &= offered;
  }
  comingSoon->SetActive(!all);
}

void SettingLanguage::ResetButton(int ID) {
  if (ManagerHeart::Instance) ManagerHeart::Instance->PlusHeart();  // for the word "Full"
  Mark(ID);
}

void SettingLanguage::Mark(int chosen) {
  for (int i = 0; const Ref<SetLanguage>& button : lstButtonLanguage) {
    // Compares first and counts on afterwards, so 2 marks the third button. The others are set
    // back in the same pass.
    const bool is = i++ == chosen;
    button->object().Need<Image>().SetSprite(is ? sprchoose : sprUnchoose);
    button->object().GetBelow<TextStyle>(true)->ChangeStyleText(is ? TYPE_TEXT::AdsReward
                                                                   : TYPE_TEXT::ContentNumber);
  }
}

void SettingLanguage::Close() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  UIController::Instance->InitSetting();
  Run(IEWaitSeftDestroy());
}

// The dark stays until that of the settings has come.
Sequence SettingLanguage::IEWaitSeftDestroy() {
  main->SetActive(false);
  co_await Seconds(1);
  Hide();
}

Sequence ComingSoonLanguage::Runtween() {
  co_await Tween::Scale(object(), 0, 0.2f).RealTime();
  // Not awaited, so the move runs together with the scaling on the next line; both take 0.4
  // seconds.
  Tween::MoveLocal(object(), {65, 90}, 0.4f).RealTime();
  co_await Tween::Scale(object(), 0.9f, 0.4f).RealTime();
  co_await Seconds(1);
  hide();
}

void ComingSoonLanguage::hide() {
  Tween::MoveLocal(object(), {}, 0.4f).RealTime();
  // Switched off only once it has shrunk. Enabling the badge again plays it from the start.
  Tween::Scale(object(), 0, 0.4f).RealTime().OnEnd([this] { object().SetActive(false); });
}
