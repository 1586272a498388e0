/*
 * Runs two popups: a plain notice that just closes, and a panel that takes an address with consent
 * and gives gems for it once. A valid subscription leads either to thanks or to a sequence that
 * opens a box, and the gems are booked only when that reward is closed. A mark in the currency
 * data ties this together: it decides which text shows, which way the subscription goes and
 * whether closing pays.
 */
#include "game/map/hub/ComingSoon.h"

#include <regex>

#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/rewards/Counters.h"
#include "game/ui/rewards/RiseFromBox.h"

COMPONENT(ComingSoon, PopupBase);
COMPONENT(UIComingSoonHandle, SwingingPanel);

namespace {
constexpr int giftGems = 5;
constexpr auto paidMark = "SubscriberPaid";  // in the save, beside the gems

bool IsPaid() { return DataManager::GetDataCurrency().GetInt(paidMark) != 0; }
}  // namespace

void ComingSoon::OnCreated() {
  btnOk->onClick.Add(*this, [this] { Hide(); });
  GameSetting::setAlphaBlack(*imgBlack);
}

void ComingSoon::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  PopupBase::Hide();
}

void UIComingSoonHandle::OnEnabled() {
  imgCheck->SetActive(false);
  gift->SetActive(!IsPaid());
  SwingingPanel::OnEnabled();
}

void UIComingSoonHandle::OnStarted() { inputField->SetText(GameData::userFacebookEmail.Get()); }

bool UIComingSoonHandle::IsAddress(const std::string& text) {
  // The whole text has to match, with spaces allowed at both ends. The last part takes 2 to 5 word
  // characters, so a longer ending is refused. Static, so the pattern is built once.
  static const std::regex address(R"(^\s*([A-Za-z0-9_-]+(\.\w+)*@(\w+\.)+\w{2,5})\s*$)");
  return std::regex_match(text, address);
}

void UIComingSoonHandle::onEndEdited() {
  // Looks at the address alone; consent is checked at the click.
  btnSubcribe->interactable = IsAddress(inputField->text);
  imgCheck->SetActive(!btnSubcribe->interactable);
}

void UIComingSoonHandle::OnClickSubscribe() {
  Click();
  imgCheck->SetActive(!toggleAccept->isOn || !IsAddress(inputField->text));
  // The mark just set doubles as the result of the check.
  if (imgCheck->IsShown()) return;
  if (!RequireInternet()) return;
  GameData::isSubscriber = true;
  btnSubcribe->interactable = false;
  if (IsPaid()) thanks->SetActive(true);
  else Run(ShowReward());
}

Sequence UIComingSoonHandle::ShowReward() {
  boxGroup->Parent()->SetActive(true);
  // Real time, so the box also grows while the game is paused.
  co_await Tween::Scale(*boxGroup, 1, 2.5f).RealTime();
  co_await ShowStep2();
}

Sequence UIComingSoonHandle::ShowStep2() {
  box->Play("open", false, 2);
  groupGem->SetActive(true);
  co_await RiseFromBox(groupReward);
  // Comes last, so the button appears only after the reward has risen.
  btnOK->SetActive(true);
}

void UIComingSoonHandle::CloseReward() {
  Click();
  // Asks again for the mark, so a second call pays nothing. The transaction lasts to the end of
  // this block and holds mark and gems together, so neither is saved without the other.
  if (SaveTransaction together; !IsPaid()) {
    DataManager::GetDataCurrency().SetInt(paidMark, 1);
    AddCoinsGem(0, giftGems);
  }
  object().Destroy();
}

void UIComingSoonHandle::AddCoinsGem(int coins, int gems) {
  GameConstan::AddCoin("Comingsoon", "Reward_Comingsoon", "Reward", coins, false);
  GameConstan::AddGem("Comingsoon", "Reward_Comingsoon", "Reward", gems, false);
  Counters::CountUp();
}

void UIComingSoonHandle::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  // Destroys the panel in the callback, since the closing motion still needs it.
  Close([this] { object().Destroy(); });
}

void UIComingSoonHandle::OnClickSubscribeButton() {
  Click();
  Close([this] {
    Device::OpenUrl(Settings::Get().newsPage);
    object().Destroy();
  });
}
