/*
 * Runs the wheel's popup: it picks the cheapest way to spin, takes the price, turns the wheel to
 * the prize and sends the prize to its counter. A click leads through ClickSpin to RandomReward,
 * or to a video, which buys a series of spins but does not spin yet. The prize is stored as owed
 * before the wheel moves, the end of the turn opens the result, and Clam pays it. From the roll to
 * the claim, Spin is true, the button is off and the timer leaves the offer alone.
 */
#include "game/rewards/SpinWheel.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/GameController.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/data/Common.h"
#include "game/data/DataManager.h"
#include "game/rewards/Presents.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/motion/LoopAnimations.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(SpinWheel, PopupBase);

namespace {
constexpr float spinSeconds = 6;
constexpr auto freeUsedUp = "FREE_SPIN_DAILY";
constexpr Stamp seriesEnded{"TIME_SPIN_WATCH_ADS", DateTime::UtcNow};
Preference<int> freeUsed{"FREE_SPIN"}, seriesBegun{"ADS_SPIN"}, seriesDone{"FREE_SPIN_ADS"},
    seriesLeft{"ADS_SPIN_QUANTITY"};

// A new video needs the last series to be finished. After the first video begun is 1 and done is
// 0, so no other is offered until the last spin of the series sets done to 1.
bool HasVideosLeft() {
  return GameConstan::HasInternet() && seriesBegun <= seriesDone && seriesDone < Common::adsSpin;
}

AudioSource* Music() { return AudioManage::instance ? AudioManage::instance->Music.Get() : nullptr; }
}  // namespace

void SpinWheel::OnCreated() {
  Instance = this;
  Offer(*this, Rank::InPopup);
  MiniTopbar::Open(true, true, true, true);
  btnSpin->onClick.Add(*this, [this] { ClickSpin(); });
  btnClam->onClick.Add(*this, [this] { Clam(); });
  btnClose->onClick.Add(*this, [this] { Close(); });
}

void SpinWheel::OnEnabled() {
  GameController::CheckLastTimeLogin();
  index = 0;
  UpdateUISpinWheel();
  GameSetting::ChangeUICoin(*imgCoin1);
  for (int slot = 0; slot < SpinPrize::slots; ++slot) {
    txtSpin.at(size_t(slot))->SetText(Presents::Amount(SpinPrize::Of(slot)));
  }
  MapBars::Hide();
  GameSetting::setAlphaBlack(*imgBlack);
}

void SpinWheel::Close() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MiniTopbar::Close();
  Hide();
  MapBars::Show();
}

Object* SpinWheel::CounterOf(REWARD_TYPE type) {
  return RewardFlight::GoesToBackpack(type) ? btnBackPackFake.Get() : nullptr;
}

// ---- What a spin costs ----

SpinOffer SpinWheel::CurrentOffer() {
  // The offers are tried from the cheapest up. The key is written with the last free spin, so
  // while it is missing there are free ones left.
  if (!Preferences::Has(freeUsedUp)) return SpinOffer::Free;
  if (GameConstan::HasInternet() && seriesLeft >= 1) return SpinOffer::Series;  // also one of yesterday
  return HasVideosLeft() && seriesEnded.LeftOf(Common::SpinWheelTime * 60) <= 0 ? SpinOffer::Video
                                                                                : SpinOffer::Gem;
}

void SpinWheel::UpdateUISpinWheel() {
  ShowOffer(CurrentOffer());
  StopTimer("CheckTimeAds");
  // Nothing is cheaper than a free spin, so that offer needs no watching.
  if (offer != SpinOffer::Free) Every("CheckTimeAds", 1, 1, [this] { CheckTimeAds(); });
}

// The pause between two series ends, or a day begins.
void SpinWheel::CheckTimeAds() {
  // Relies on the order of SpinOffer, from Free to Gem: a smaller value is a better offer, as when
  // Gem gives way to Video after the pause.
  if (!Spin && CurrentOffer() < offer) UpdateUISpinWheel();
}

void SpinWheel::ShowOffer(SpinOffer what) {
  offer = what;
  // A video also uses the price group, with its own icon and the word for free in place of an
  // amount.
  const bool gems = offer == SpinOffer::Gem, priced = gems || offer == SpinOffer::Video;
  const std::string free = Words::Get("Free");
  objGroupButton->SetActive(true);
  btnSpin->object().Need<Image>().SetSprite(sprButton.at(gems));
  txtFree->object().SetActive(!priced);
  txtFree->SetText(offer == SpinOffer::Free
                       ? Cat(free, " (", Common::maxFreeSpin - freeUsed, "/", Common::maxFreeSpin, ")")
                       : Cat(free, " (", seriesLeft.Get(), "/", Common::QuantitySpinAfterWatchAds, ")"));
  objSpinCoins->SetActive(priced);
  imgIconbtnSpin->SetSprite(sprIconBtn.at(gems));
  txtCoins->SetText(gems ? Cat(Common::SpinWheelGems) : free);
}

// Charges for the offer that the button shows, as ShowOffer stored it, and does not work it out
// again.
void SpinWheel::ClickSpin() {
  if (offer == SpinOffer::Video) return OnclickBtnWatchAds();
  if (offer == SpinOffer::Gem && GameConstan::GetGem() < Common::SpinWheelGems)
    return UIController::Instance->InitShopAI(Common::SpinWheelGems);

  SaveTransaction together;  // the price and the prize
  if (offer == SpinOffer::Free) {
    freeUsed += 1;
    if (freeUsed >= Common::maxFreeSpin) Preferences::SetText(freeUsedUp, "Ok");
  } else if (offer == SpinOffer::Series) {
    seriesLeft -= 1;
    if (seriesLeft < 1) {
      // Catching up with the begun series allows the next video, and the stamp starts the pause
      // before it.
      seriesDone = seriesBegun.Get();
      seriesEnded.SetNow();
    }
  } else {
    GameConstan::AddGem("SPIN_WHEEL", "", "Spin", -Common::SpinWheelGems);
    Counters::CountUp();
  }
  DoSpin();
}

void SpinWheel::OnclickBtnWatchAds() {
  Click();
  auto earned = [this] {
    GameSetting::AppsFlyerLogEvent("reward_ads_dailyspin");
    MyFirebaseTracking::TrackAdsSpinWheel();
    RewardAds();
  };
  auto leftEarly = [this] {
    Log("Watch video fails");
    UpdateUISpinWheel();
  };
  if (!AllAdsController::PayWithVideo(*this, "SpinWheel", earned, leftEarly))
    UIController::Instance->InitUINoInternetEvent();
}

void SpinWheel::RewardAds() {
  // The count is set and not added to, because a video is offered when no spin of a series is
  // left.
  Preferences::Transaction together;
  seriesLeft = Common::QuantitySpinAfterWatchAds;
  seriesBegun += 1;
  UpdateUISpinWheel();
}

// ---- A spin ----

void SpinWheel::DoSpin() {
  Click();
  RandomReward();
}

// The coins, the gems and the prize that DoSpin stores share one transaction. The caller has to
// make sure that the gems suffice, as nothing here checks it.
void SpinWheel::DoSpinConvert(int gemSpin) {
  constexpr auto type = "SPIN_WHEEL", desc = "Quay_Spin", detail = "Quay_Spin_convert_gem";
  SaveTransaction together;
  GameConstan::AddCoin(type, desc, detail, -GameConstan::GetCoin());
  GameConstan::AddGem(type, desc, detail, -gemSpin);
  Counters::CountUp();
  DoSpin();
}

// The slot is settled and owed here, before the wheel moves; the animation merely travels to it.
void SpinWheel::RandomReward() {
  GameSetting::AddScoreDailyTask(DailyTask::Spins, 1);
  index = SpinPrize::Roll();
  SpinPrize::Owe(SpinPrize::Of(index));
  Tracking(SpinPrize::Key(index));

  // Hiden clears the last result but also shows the close button, so that button has to be hidden
  // after it.
  Hiden();
  AllowSpin(false);
  btnClose->object().SetActive(false);
  UpdateUISpinWheel();
  _audioSource->Play();
  tween.Kill();
  // Dropping whole turns keeps each spin long. After slot 0 the wheel stands at -2812, which
  // becomes -292, so slot 1 at -2992 is 2700 degrees away, seven and a half turns. Without this it
  // would be a mere 180.
  Wheel->turn.z = std::fmod(Wheel->turn.z, 360.f);
  tween = Tween::Spin(*Wheel, spinAray[index] - Wheel->turn.z, spinSeconds)
              .SetEase(Ease::OutExpo)
              .RealTime()
              .OnEnd([this] { ShowStep2(); });
}

void SpinWheel::Tracking(const std::string& key) {
  GameSetting::SetLevelStartEndGroup(GameSetting::Num_LevelsTmp);
  MyFirebaseTracking::TrackRewardSpinWhell(key, GameSetting::LevelStartGroup, GameSetting::LevelEndGroup,
                                           GameSetting::IDMapBeforeSpinWhell, GameSetting::isUserTest);
}

// The music gives way to the sound of the wheel and plays again once the prize is claimed.
void SpinWheel::AllowSpin(bool allowed) {
  Spin = !allowed;
  btnSpin->interactable = allowed;
  btnSpin->object().Need<AnimationButtonScale>().SetEnabled(allowed);
  if (AudioSource* music = Music()) allowed ? music->Play() : music->Stop();
}

// ---- Its prize ----

void SpinWheel::ShowStep2() {
  _audioSource->Stop();
  const Reward prize = SpinPrize::Of(index);
  PopupRewardIAP->SetActive(true);
  // Stays hidden until OnPlayEffect has finished, so the prize cannot be claimed in the middle of
  // its entrance.
  btnOK->SetActive(false);
  rewardClone->object().SetActive(true);
  rewardClone->SetReward(prize.type, prize.amount);
  // A length of time such as 15m goes without the plus sign that amounts have.
  rewardClone->txtNumber->SetText(
      Cat(prize.type == REWARD_TYPE::HeartIntiny ? "" : "+", Presents::Amount(prize)));
  Run(OnPlayEffect());
}

Sequence SpinWheel::OnPlayEffect() {
  AudioManage::Play(&AudioManage::PlayCongrat);
  groupReward->SetActive(true);
  rewardClone->RunEffectStar();
  co_await Tween::MoveY(*groupReward, 69, 0.2f).From(0.f).RealTime();
  co_await Tween::Scale(*groupReward, 1.5f, 0.2f).RealTime();
  co_await Tween::Scale(*groupReward, 1, 0.2f).RealTime();
  btnOK->SetActive(true);
}

// The prize is the player's at once; the counters wait until it has flown to them.
void SpinWheel::Clam() {
  // The first click hides this object, so a second one ends here and does not start another
  // flight.
  if (!btnOK->IsShown()) return;
  Click();
  btnOK->SetActive(false);
  SpinPrize::Pay();
  // Has to come before the flight, since HidenHead closes the result only while Spin is false.
  AllowSpin(true);
  UIEffectRewardSpin();
}

void SpinWheel::UIEffectRewardSpin() {
  // The popup may be gone when the prize lands, so the callback holds a Ref and tests it.
  const bool flies = RewardFlight::Send(*rewardClone, object(), [wheel = Ref(*this)] {
    if (wheel) wheel->HidenHead();
  });
  rewardClone->object().SetActive(false);
  // Without a flight no landing will follow, so the counters catch up and the result closes right
  // away.
  if (!flies) HidenBoot();
}

void SpinWheel::HidenBoot() {
  Counters::CountUp();
  HidenHead();
}

void SpinWheel::HidenHead() {
  if (!Spin) Hiden();  // else the next one has begun meanwhile
}

void SpinWheel::Hiden() {
  groupReward->SetActive(false);
  PopupRewardIAP->SetActive(false);
  btnClose->object().SetActive(true);
}
