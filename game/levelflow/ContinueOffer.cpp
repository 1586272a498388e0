/*
 * Takes an offer from its opening to the player's answer. Enabling it pauses the level and fills
 * the board. An owned booster, a bought one or a video leads to Resume, which lifts the pause and
 * lets the derived class change the level in GoOn; a refusal leads to Lose, at once or after a
 * warning. The Kind of each offer refers to flags and counters in GameSetting, so they outlast the
 * popup.
 */
#include "game/levelflow/ContinueOffer.h"

#include "game/app/GameController.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/level/GameManage.h"
#include "game/levelflow/BoosterPurchase.h"
#include "game/levelflow/DontGiveUp.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/shop/ShopAI.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(ContinueOffer, Component);

// The member is looked up by its name: booster 7 costs what PriceBoost_7 holds, so renaming that
// member breaks the lookup.
int ContinueOffer::Price() const { return GameSetting::Member<int>(Cat("PriceBoost_", GetKind().booster)); }
BOOST_TYPE ContinueOffer::Type() const {
  BOOST_TYPE type;
  FindBooster(GetKind().booster, type);
  return type;
}

void ContinueOffer::OnEnabled() {
  GameController::CheckLastTimeLogin();
  GameSetting::setAlphaBlack(imgBlack->object());
  GameSetting::OnPauseGame();
  GameSetting::StopAllAudio();
  MiniTopbar::Open(false, true, true, false);
  Refresh();
  Run(TakeTapsOnceSeen());
}

// It opens over the kitchen, where somebody who cooks fast goes on tapping.
Sequence ContinueOffer::TakeTapsOnceSeen() {
  board->takesTaps = false;
  // Real time, because OnEnabled has just paused the game.
  co_await RealSeconds(0.8);
  board->takesTaps = true;
}

void ContinueOffer::Refresh() {
  if (!object().IsShown()) return;
  const Kind& kind = GetKind();
  // Within this class only Resume and Lose clear it, so it stays set while the gem shop covers the
  // offer.
  kind.isNeeded = true;
  const int owned = DataManager::m_DataCurrency.GetBooster(Type());
  txtContent->ChangeContent(Words::Get(owned ? kind.words : kind.wordsToBuy));
  objQuantity->SetActive(owned);
  txtQuanity->SetText(Cat("x", owned));
  txtPrice1->SetText(Cat("<sprite=gem> ", Price()));
  btnOK->object().SetActive(owned);
  btnBuy1->object().SetActive(!owned);
  btnWatch->object().SetActive(!owned && HasVideo());
  Fill();
}

// ---- Yes ----

void ContinueOffer::OnClickUseBoostItem() {
  Click();
  // The number is not checked again: Refresh shows this button only while a booster is owned.
  DataManager::m_DataCurrency.AddBooster(Type(), -1);
  OnUseBoost();
}

void ContinueOffer::onClickBuy1Button() {
  Click();
  const Kind& kind = GetKind();
  const int price = Price(), gems = GameConstan::GetGem();
  // With 20 gems and a price of 50 the shop is asked for 50 or for the missing 30, depending on
  // the offer. Nothing is paid and the offer stays open.
  if (gems < price) return UIController::Instance->InitShopAI(kind.asksForAll ? price : price - gems);
  GameConstan::AddGem(kind.purchase.changeType, kind.purchase.desc, kind.purchase.detail, -price, true);
  // The booster is used at once and never enters the player's stock, hence 0, 1, 1 and no
  // AddBooster.
  BoosterPurchase{std::string(NameOf(GameSetting::STATUSGAME)), kind.booster, 0, 1, 1, price, true}.Track();
  OnUseBoost();
}

bool ContinueOffer::HasVideo() const {
  const Kind& kind = GetKind();
  ConnectDB::LoadFreeBoostAdsData(kind.videos);
  // With a limit of 3, counts 0 to 2 still allow a video. Restaurants count from 1 and the list
  // from 0.
  return Preferences::Int(kind.videosToday) < GameSetting::FreeBoostAdsQuantity &&
         GameSetting::FreeBoostAdsOnOff.at(size_t(GameSetting::IDRestaurant - 1)) == 1;
}

void ContinueOffer::WatchAds() {
  Click();
  const Kind& kind = GetKind();
  // The callback keeps a reference to the Kind, so GetKind must return one that outlives the call,
  // such as a static.
  const bool shown = AllAdsController::PayWithVideo(*this, kind.place, [this, &kind] {
    if (!object().IsShown()) return;
    Preferences::SetInt(kind.videosToday, Preferences::Int(kind.videosToday) + 1);
    // By way of OnUseBoost the video is counted like a booster, and GoOn then receives false.
    if (kind.videoCounts) OnUseBoost();
    else Resume(true);
  });
  if (!shown) UIController::Instance->InitUINoInternetEvent();
}

void ContinueOffer::OnUseBoost() {
  const Kind& kind = GetKind();
  if (kind.achievement != Award()) DataManager::GetDataAchievement().AddScoreAchiment(kind.achievement, 1);
  GameSetting::UseBoost(kind.booster);
  ++kind.taken;
  MyFirebaseTracking::UseBoost(kind.booster);
  if (kind.booster != 7)
    GameSetting::OnLogEvent(Cat("Use_Boost_", kind.booster, "_v", GameSetting::strVersion),
                            GameSetting::Num_Levels);
  Resume(false);
}

void ContinueOffer::Resume(bool forVideo) {
  MyFirebaseTracking::UserBoost();
  GetKind().isNeeded = false;
  GameSetting::UnPauseGame();
  GoOn(forVideo);
  // Hiding comes last, as it disables the component and so clears the static pointer to the open
  // offer.
  Hide();
}

// ---- No ----

void ContinueOffer::Quit() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  const Stakes stakes = Stakes::Now();
  if (stakes.season || stakes.tournament) UIController::Instance->InitDontGiveUp();
  else if (stakes.festival) UIController::Instance->InitDontGiveUpFF();
  else Lose();
}

void ContinueOffer::Lose() {
  GetKind().isNeeded = false;
  Hide();
  GameManage::Instance->InitGameLose(LoseType());
}

void ContinueOffer::Hide() {
  GameSetting::PlayAllAudio();
  MiniTopbar::Close();
  object().SetActive(false);
}

void ContinueOffer::BuyGem() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  Hide();
  UIController::Instance->InitShopAI(-GameConstan::GetGem());
  // Showing the object again runs OnEnabled, which pauses the game and fills the board with the
  // new balance.
  ShopAI::Instance->afterwards = [offer = Ref(object())] { offer->SetActive(true); };
}
