/*
 * Runs two popups: one plays the winning sound over a picture of the place, the other gives cards
 * for a video or takes the player back to the map. The video's reward goes from WatchAds through
 * DelayRewardAds to RewardAds, which books the cards first and then flies a picture of them to the
 * top bar. The popup closes when that picture arrives.
 */
#include "game/decoration/DecoratePopups.h"

#include "game/app/GameController.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/PlayerPrefKey.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/decoration/DecorateCamera.h"
#include "game/decoration/DecorateController.h"
#include "game/map/hub/TopBarMap.h"
#include "game/services/AllAdsController.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/motion/Placing.h"
#include "game/ui/popups/UIController.h"

COMPONENT(CongratDecorate, PopupBase);
COMPONENT(MoreTicket, PopupBase);

namespace {
constexpr Stamp lastCard{PlayerPrefKey::TIME_CARD_WATCH_ADS, DateTime::UtcNow};
}

void CongratDecorate::OnCreated() {
  if (!Instance) Instance = this;
  GameSetting::setAlphaBlack(*imgBlack);
  if (DecorateController::Instance)
    imgPlace->SetSprite(Cat("Decorate/place_", DecorateController::Instance->IDDecorate));
}

void CongratDecorate::Sound() { AudioManage::Play(&AudioManage::PlayGameWin); }

void CongratDecorate::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  PopupBase::Hide();
}

void MoreTicket::OnCreated() {
  if (!Instance) Instance = this;
  ConnectDB::LoadFreeBoostAdsData(8);
  CheckShowButtonAds();
}

void MoreTicket::CheckShowButtonAds() {
  // Both have to hold: the wait since the last card is over, and fewer than AdsCardQuantity have
  // been taken. With a quantity of 3 the button is gone at a count of 3.
  btnAds->object().SetActive(lastCard.LeftOf(GameSetting::AdsCardTime * 60) <= 0 &&
                             Preferences::Int(PlayerPrefKey::ADS_CARD) < GameSetting::AdsCardQuantity);
  btnAds->object().GetBelow<Text>()->SetText(Cat("<sprite=card> +", GameSetting::RewardAdsCard));
}

void MoreTicket::WatchAds() {
  Click();
  // The reward hangs on the callback alone; an answer of false only opens the notice about the
  // connection.
  if (!AllAdsController::PayWithVideo(*this, "SpinWheel", [this] { Run(DelayRewardAds()); }))
    UIController::Instance->InitUINoInternetEvent();
}

Sequence MoreTicket::DelayRewardAds() {
  co_await EndOfFrame();
  RewardAds();
}

void MoreTicket::RewardAds() {
  {
    // Cards, time and count are booked in one block that ends before the effects, so what becomes
    // of the flying picture can't change them.
    SaveTransaction together;
    DataManager::m_DataCurrency.TotalCard += GameSetting::RewardAdsCard;
    lastCard.SetNow();
    Preferences::SetInt(PlayerPrefKey::ADS_CARD, Preferences::Int(PlayerPrefKey::ADS_CARD) + 1);
    GameSetting::AddScoreDailyTask(DailyTask::WheelBoosters, 1);
  }
  btnAds->interactable = false;
  const Vec2 from = btnAds->object().WorldPos();
  Object& cell = rewardTemplate->object().Copy(GameController::Instance->CanvasDecorate.Get());
  Lift(cell, SortingLayer::Popup, 15);
  cell.SetWorldPos(from);
  cell.SetActive(true);
  rewardClone = cell.Need<ItemRewardIAP2020>();
  rewardClone->SetReward(REWARD_TYPE::Card, GameSetting::RewardAdsCard);
  rewardClone->SetColorLine();
  rewardClone->OnActiveEffectLine();
  rewardClone->txtNumber->object().SetActive(false);
  rewardClone->OffEffectSkeleton();
  // Holds a Ref and not the bare pointer, because the popup may be gone when the card lands.
  auto arrive = [popup = Ref<MoreTicket>(this)] {
    if (TopBarMap::Instance) TopBarMap::Instance->PlayAnimationCard();
    if (popup) popup->Hide();
  };
  EffectController::Instance->MoveReward(&cell, from, TopBarMap::Instance->imgCard->WorldPos(), -3, 0.5f,
                                         arrive, true, 1);
}

void MoreTicket::BackMap() {
  Click();
  if (std::exchange(isClickBackmap, true)) return;
  if (PichZoom::instance) PichZoom::instance->blockMove = true;
  const int world = GameSetting::IDWorldMap;
  // From any other scene or world nothing is loaded, and the popup just closes.
  if (GameSetting::STATUSGAME == STATUSGAME::SceneDecorate && (world == 1 || world == 2))
    LoadingNew::Instance->LoadingData(world == 2 ? GameConstan::id_map2 : GameConstan::id_map1);
  Hide();
}

void MoreTicket::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Hide();
}
