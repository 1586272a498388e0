/*
 * Decides when a self-starting advert is offered, runs the popup for it and pays out. An offer is
 * an id from 1 to 7 with an amount; Open hands both to the popup right after making it, and
 * ShowTexts waits for the id. Meanwhile CountDown runs towards the advert that OnStarted loads,
 * whose closing leads through Dismissed to Pay and Hide. What is paid follows from the table of
 * offers, how often from the counters of the four families.
 */
#include "game/services/ads/RewardedInterstitialAds.h"

#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/PlayerPrefKey.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/levelflow/GameLost.h"
#include "game/map/hub/TopBarMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/services/ads/AdmobController.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/upgrades/ConvertCoinToGem.h"
#include "game/upgrades/InfoUpgrade.h"

class PopupUpgrade;

COMPONENT(RewardedInterstitialAds, PopupBase);
COMPONENT(RewaredInterAdsError, PopupBase);
COMPONENT(FreeRetryButton, Component);

namespace {
using Key = PlayerPrefKey;
using Table = TableRewardIntertitialAds;
enum { ForCoins = 1, Coins, ForGems, Gems, AfterWin, Retry, AfterLoss };

// What leads to an offer: its switch, and how often a day it pays.
struct Family {
  int Table::* isOn;
  int Table::* limit;
  const char* counter;
  bool HasLeft() const {
    const Table& table = ConnectDB::TableRewardIntertitialAds;
    // With a limit of 3 the counter passes at 0, 1 and 2 and stops at 3.
    return table.*isOn && Preferences::Int(counter) < table.*limit;
  }
};
// The four upgrade offers draw on one counter. Retry and loss share a switch but are counted
// apart, so using up one leaves the other.
constexpr Family upgrade{&Table::OnAdsUpgrade, &Table::UpgradeAdsCount, Key::ADSINTER_UPGRADE},
    win{&Table::OnAdsWin, &Table::WinAdsCount, Key::ADSINTER_GAMEWIN},
    retry{&Table::OnAdsLose, &Table::LoseRetryAdsCount, Key::ADSINTER_GAMELOSE_RETRY},
    loss{&Table::OnAdsLose, &Table::LoseCloseAdsCount, Key::ADSINTER_GAMELOSE_CLOSE};

struct Offer {
  REWARD_TYPE pays;
  int icon;  // of lstIcons; -1 leaves the template's
  const Family& family;
  void (*then)();  // in place of the reward box
};

void PressUpgrade() {
  if (InfoUpgrade::Instance) InfoUpgrade::Instance->OnClickUpgradeButton();
}
void Convert() {
  if (ConvertCoinToGem::Instance) ConvertCoinToGem::Instance->OnUpgrade();
  if (ConvertCoinToGem::Instance) ConvertCoinToGem::Instance->OnHide();
}
void Replay() {
  if (GameLost::Instance) GameLost::Instance->Replay();
}

// Ids count from 1, so ForGems, 3, finds offers[2], gems followed by Convert. The rows must keep
// the order of the enum. An id outside 1 to 7, such as the unset -1, gives null.
const Offer* OfferOf(int id) {
  using enum REWARD_TYPE;
  static constexpr Offer offers[] = {{Coins, 0, upgrade, PressUpgrade}, {Coins, 0, upgrade, nullptr},
                                     {Gems, 1, upgrade, Convert},       {Gems, 1, upgrade, nullptr},
                                     {Coins, -1, win, nullptr},         {Heart, -1, retry, Replay},
                                     {Coins, -1, loss, nullptr}};
  return id >= 1 && id <= int(std::size(offers)) ? &offers[id - 1] : nullptr;
}

void Open(int id, int value) {
  UIController::Instance->InitRewardedInterstitialAds();
  RewardedInterstitialAds::Instance->SetID(id);
  RewardedInterstitialAds::Instance->SetValueReward(value);
}

// Nobody who has paid, or is still learning, meets an advert that starts by itself.
bool MayComeByItself(const Family& family) {
  return family.HasLeft() && DataManager::m_DataCurrency.NoAds.Get().empty() && GameConstan::HasInternet() &&
         GameData::OnGetLevel(1) >= GameSetting::LEVEL_UNLOCK_ADS_INTERTISAL && !TutorialManage::IsRunning();
}
}  // namespace

// ---- The offer ----

void RewardedInterstitialAds::OnCreated() {
  if (!Instance) Instance = this;
  btnNoThanks->onClick.Add(*this, [this] { ClickSkip(); });
  GameSetting::setAlphaBlack(*imgBlack);
  Run(CountDown());
}

Sequence RewardedInterstitialAds::ShowTexts() {
  co_await Until([this] { return ID != -1; });
  MyFirebaseTracking::TrackShowPopupInterRew(ID);
  const Offer* offer = OfferOf(ID);
  if (!offer) co_return;
  const std::string stem = Cat("AdsInterstitialReward/AdsInter", ID);
  txtHeader->SetTerm(stem + "_Title");
  txtContent->SetTerm(stem + "_Content", {{"", Cat(ValueReward)}});
  if (ID == Retry) imgIconreward->SetSprite("heart");
  if (offer->icon < 0) co_return;
  imgIconreward->SetSprite(lstIcons.at(size_t(offer->icon)));
  imgIconreward->object().scale = Vec2{1, 1} * (offer->icon == 1 ? 0.75f : 1);
}

void RewardedInterstitialAds::OnStarted() {
  Advert& advert = rewardedInterstitialAd.emplace(Advert::Kind::RewardedInterstitial, adUnitId);
  // The popup may be gone when the advert answers, so both callbacks check it first.
  advert.loaded = [self = Ref(*this)](bool good) {
    if (self && !good) self->Fail();
  };
  advert.closed = [self = Ref(*this)](bool earned) {
    if (self) self->Run(self->Dismissed(earned));
  };
  advert.Load();
}

// The number is lowered before it is shown: from 6 the player reads 5 down to 0, one second each,
// then the advert starts.
Sequence RewardedInterstitialAds::CountDown() {
  while (time > 0) {
    txtCountTime->SetText(
        Cat(Words::Get("AdsInterstitialReward/Video_Starting_In"), Countdown::Length(--time), "..."));
    co_await RealSeconds(1);
  }
  // Shrunk out of sight instead of closed, because the popup must still be there to pay when the
  // advert ends.
  object().scale = {};
  if (!rewardedInterstitialAd || !rewardedInterstitialAd->Show()) co_return Fail();
  muted_ = bool(AdmobController::Instance);
  if (muted_) AdmobController::Instance->MuteSoundWhenShowAds();
}

// Sound returns however the popup goes away, but only if this popup muted it.
void RewardedInterstitialAds::OnDisabled() {
  if (muted_ && AdmobController::Instance) AdmobController::Instance->UnMuteSoundWhenCloseAds();
}

void RewardedInterstitialAds::Fail() {
  UIController::Instance->InitRewardedInterError();
  Hide();
}

// Goes past its own Hide, as nothing has been paid that a box could show. A refused upgrade offer
// needs no mark here, for OfferForUpgrade set it on opening.
void RewardedInterstitialAds::ClickSkip() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MyFirebaseTracking::TrackClickSkipInterRew(ID);
  PopupBase::Hide();
}

Sequence RewardedInterstitialAds::Dismissed(bool earned) {
  MyFirebaseTracking::TrackCountAdsInterRewDismiss(ID);
  co_await (earned ? EndOfFrame() : RealSeconds(1));
  if (earned) {
    Pay();
    MyFirebaseTracking::TrackAdsInterSuccess(ID);
  }
  Hide();
}

void RewardedInterstitialAds::Pay() {
  const Offer* offer = OfferOf(ID);
  if (!offer) return;
  const Reward reward{offer->pays, ValueReward};
  // Without a follow-up the reward waits in RewardsAds until Hide presents it.
  if (!offer->then) {
    RewardsAds.push_back(reward);
    const bool barShows = TopBarMap::Instance && TopBarMap::Instance->Showing;
    if (!barShows || UIController::IsOpen<PopupUpgrade>()) MiniTopbar::Open(true, true, false, false);
  }
  {
    // Reward and count belong to one transaction, which ends before the follow-up runs.
    SaveTransaction together;
    GrantRewards({reward}, {"RewaredIntertitialAds", "RewaredIntertitialAds", ""});
    const char* counter = offer->family.counter;
    // A retry counts only while the lost popup is there, since otherwise Replay does nothing.
    if (ID != Retry || GameLost::Instance) Preferences::SetInt(counter, Preferences::Int(counter) + 1);
  }
  wasRefused_ = false;
  if (ID == AfterWin) Log("Gamewin . ID 5");
  if (offer->then) offer->then();
}

void RewardedInterstitialAds::Hide() {
  // The exchange empties the list, so a second Hide opens no second box.
  if (!RewardsAds.empty()) BoxReward2020::Present(std::exchange(RewardsAds, {}));
  PopupBase::Hide();
}

void RewaredInterAdsError::OnCreated() {
  if (imgBlack) GameSetting::setAlphaBlack(*imgBlack);
  for (const Ref<Button>& button : {btnClose, btnOk}) {
    button->onClick.Clear();
    button->onClick.Add(*this, [this] { Hide(); });
  }
}

void RewaredInterAdsError::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  PopupBase::Hide();
}

// ---- When they come ----

// In place of what else would open. After a no it is that, until the game starts anew.
bool RewardedInterstitialAds::OfferForUpgrade(int coins, int gems) {
  if (wasRefused_ || !MayComeByItself(upgrade)) return false;
  const Table& table = ConnectDB::TableRewardIntertitialAds;
  // Counts as refused until paid: a skip or a failed advert leaves it set, and Pay clears it.
  wasRefused_ = true;
  // With UpgradeCoin at 500, a lack of 300 is offered in full and the upgrade pressed afterwards;
  // a lack of 800 brings 500 into the reward box. Missing coins go before missing gems.
  if (coins > 0) coins <= table.UpgradeCoin ? Open(ForCoins, coins) : Open(Coins, table.UpgradeCoin);
  else if (ConvertCoinToGem::Instance && gems <= table.UpgradeGem) Open(ForGems, gems);
  else Open(Gems, table.UpgradeGem);
  return true;
}

bool RewardedInterstitialAds::OfferAfterLevel(bool won) {
  if (!MayComeByItself(won ? win : loss)) return false;
  Open(won ? AfterWin : AfterLoss, ConnectDB::TableRewardIntertitialAds.UpgradeCoin);
  return true;
}

void FreeRetryButton::OnEnabled() {
  button->SetActive(retry.HasLeft() && !GameSetting::CheckImmortalHeart());
}

// The player asks for this one, so neither paid removal of adverts nor the level matters. The
// day's limit is not checked here but by FreeRetryButton, which hides its button.
void GameLost::ShowAdsIntertitialReward() {
  if (TutorialManage::IsRunning() || RewardedInterstitialAds::Instance) return;
  AudioManage::Play(&AudioManage::PlayButtonClick);
  Open(Retry, 1);
}
