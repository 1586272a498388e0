/*
 * Runs the dialogs around an update: the offer of a newer version, the news of the installed one,
 * and the rewards that thank for it. Those that lead on into the game do so through
 * DataController's StartGame, which ignores a repeated call once the game has begun. Taking a
 * reward also stores the running version as "ThanksVersion", which DataController compares to
 * decide whether the news is due.
 */
#include "game/app/CheckNewVersion.h"

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/objects/Templates.h"
#include "game/app/DataController.h"
#include "game/app/NoInternet.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/net/APIServerManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/rewards/Counters.h"

COMPONENT(CheckNewVersion, Component);
COMPONENT(WhatNew, PopupBase);
COMPONENT(ThanksUpdate, Component);
COMPONENT(RewardNewGame, ThanksUpdate);

namespace {
void NoteThanks() { Preferences::SetText("ThanksVersion", Device::version); }
void StartGame() {
  if (DataController::Instance) DataController::Instance->StartGame();
}
}  // namespace

// ---- There is a newer version ----

void CheckNewVersion::OnEnabled() {
  GameSetting::setAlphaBlack(*imgBlack);
  if (scrollContent) scrollContent->SetPart(1);
}

void CheckNewVersion::ShowInfo(const std::string&, const std::string&, const std::string& button) {
  object().SetActive(true);
  Title->SetTerm("Update1");
  btnOK->object().SetActive(true);
  // With "YES" the player gets no Later button, and so no way from here into the game without
  // updating.
  btnLater->object().SetActive(button != "YES");
}

void CheckNewVersion::OnClick() {
  if (GameConstan::HasInternet()) Device::OpenUrl(GameConstan::URL_UPDATE());
  else Templates::Create("Prefabs/UI/UINoInternetWarning", Object::FindAny("Canvas")).SetActive(true);
}

void CheckNewVersion::ClickLater() {
  if (AudioManage::instance) AudioManage::instance->Music->Stop();
  object().SetActive(false);
  StartGame();
}

// ---- What it brought ----

void WhatNew::OnCreated() {
  btnYes->onClick.Add(*this, [this] { ClickbtnYes(); });
  txtHeader->ChangeContent(Words::Get("What new/Header"));
  // Version 2.5 would look for "What new/Content_2.5" and take the general text if there is none.
  const std::string term = Cat("What new/Content_", Device::version);
  txtContent->ChangeContent(Words::Get(Words::Has(term) ? term : "What new/Content"));
  if (APIForceAvarID::IsForced() && APIServerManager::Instance)
    APIServerManager::Instance->SendPostAPI(APIForceAvarID());
}

void WhatNew::ClickbtnYes() {
  Log("Click btn yes");
  Click();
  // The flag is set before anything is given, so a second tap adds no further lives.
  if (std::exchange(isclick, true)) return;
  GameConstan::AddInfinityHeart(30);
  NoteThanks();
  Hide();
}

// Hiding it by another way than the button also starts the game, but notes no version, so the news
// stays due.
void WhatNew::Hide() {
  StartGame();
  PopupBase::Hide();
}

// ---- Thanks ----

int ThanksUpdate::CheckGemReward() {
  // Level 12 with a ratio of 2 gives 24 gems; the result is kept for both the label and the
  // payment.
  return gemReward = GameData::OnGetLevel() * GameSetting::ratioGemUpdate;
}

void ThanksUpdate::OnStarted() {
  coins_ = GameSetting::coinThanks;
  CheckGemReward();
  if (numberReward) numberReward->SetText(Cat(coins_));
  if (txtGemReward) txtGemReward->SetText(Cat(gemReward));
}

void RewardNewGame::OnStarted() {
  ThanksUpdate::OnStarted();
  txtCoinCuren->SetText(Cat(GameConstan::GetCoin()));
  txtGemCuren->SetText(Cat(GameConstan::GetGem()));
}

void ThanksUpdate::RewardThanks() {
  if (std::exchange(claimed_, true)) return;
  // Coins() is virtual: RewardNewGame answers 0 and so pays gems alone, although coins_ is filled
  // there too.
  if (Coins() > 0) GameConstan::AddCoin("ThankUpdate", "Reward", "Reward_Thank", Coins());
  if (gemReward > 0) GameConstan::AddGem("ThankUpdate", "Reward", "Reward_Thank", gemReward);
  Counters::CountUp();
  NoteThanks();
  if (object().ChildCount() > 0) object().Child(0).SetActive(false);
  // The game starts when the short shrinking ends, in real time, so a game speed of 0 does not
  // hold it up.
  Tween::Scale(object(), 0.7f, 0.1f).RealTime().OnEnd([this] {
    object().SetActive(false);
    StartGame();
  });
}
