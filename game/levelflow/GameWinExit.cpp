// The way out of the screen of a won level, and the video that doubles its coins.
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/level/TopBar.h"
#include "game/levelflow/GameWin.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/rewards/MiniTopbar.h"

namespace {
constexpr auto kVideos = "ADS_GAMEWIN";  // of today
constexpr Stamp lastVideo{"ADS_GAMEWIN_TIME_1", DateTime::UtcNow};
}  // namespace

// ---- Twice the coins for a video ----

void GameWin::CheckTimeWatchAds() {
  ConnectDB::LoadFreeBoostAdsData(6);
  // The stamp works as a lock: while it is set the button stays away. It is lifted only here, once
  // the wait is over, so a wait that ends while the screen is open shows at the next opening.
  if (lastVideo.Get() && lastVideo.LeftOf(GameSetting::AdsGamewinTime * 60) <= 0) lastVideo.Clear();
}

bool GameWin::ActivebtnAdsX2Coin() const {
  // A level that was already doubled by the booster gets no second doubling, and the count of
  // videos has to be below its limit.
  return GameData::OnGetLevel(1) >= GameSetting::LEVEL_UNLOCK_X2COIN_GAMEWIN && TopBar::instance &&
         TopBar::instance->levelType == LEVEL_TYPE::COIN && !GameSetting::isDoubleCoin &&
         !lastVideo.IsSet() && Preferences::Int(kVideos) < GameSetting::AdsGameWins;
}

void GameWin::WatchAdsGamewin() {
  // The reward comes through the callback and not from this call. A refusal leads to the notice
  // about the connection.
  if (!AllAdsController::PayWithVideo(*this, "GameWin", [this] { RewardAds(); }))
    return UIGameplayManager::Instance->OnInitNoInternet();
  AudioManage::Play(&AudioManage::PlayButtonClick);
}

void GameWin::RewardAds() {
  // The flag does two jobs: it stops a second reward for the same win, and checkShowPopUp later
  // passes it on, so that no advert follows a watched video.
  if (!std::exchange(CanWhatchAdsInter, false)) return;  // one for each win
  btnAdsX2Coin->object().SetActive(false);
  GameSetting::SetLevelStartEndGroup(GameSetting::Num_LevelsTmp);
  MyFirebaseTracking::TrackAdsDoubleCoin(GameSetting::IDResTracking, GameSetting::LevelStartGroup,
                                         GameSetting::LevelEndGroup, GameSetting::isUserTest);
  // Only the share of the dishes is paid again, not combos or tips.
  const int coins = GameSetting::Coin_New_DW;
  {
    // The block ends the transaction before the display changes. The stamp, the count and the
    // coins belong together, or a video could be paid without being counted.
    SaveTransaction together;
    lastVideo.SetNow();
    Preferences::SetInt(kVideos, Preferences::Int(kVideos) + 1);
    GameConstan::AddCoin("Gamewin_Ads", "Win level", "win level", coins, true);
  }
  // The total has to grow as well, since FlyCoinGem and CompleteRows work from it. With 120 coins,
  // 100 of them from dishes, it becomes 220.
  GameSetting::Current_Coins += coins;
  CountNumcoin(CurrentCountCoin + coins);
}

// ---- On to the map ----

void GameWin::btnGameWin() {
  // Keeps a second tap from repeating the sound; the flag itself is set in Leave, which scenes
  // also reach through HideGamewin.
  if (isclick) return;
  if (GameSetting::isPlayLevelExtra) GameSetting::isShowCard = GameSetting::isShowKey = false;
  Click();
  Leave();
}

void GameWin::Leave() {
  if (std::exchange(isclick, true)) return;
  btnTaptpContinue->object().SetActive(false);
  btnAdsX2Coin->object().SetActive(false);
  // These boosters were chosen for one level. isDoubleCoin has to last until now, because
  // ShowCoins and the check for the video button read it.
  GameSetting::isNofire = GameSetting::isDoubleCoin = GameSetting::isUsingFaskcook = GameSetting::useBoost11 =
      GameSetting::useBoost26 = false;
  GameSetting::ResetAddScoreBoost();
  // Stops running sequences, so it must come before the flight is started, which is one itself.
  CompleteRows();
  Run(FlyCoinGem());
}

Sequence GameWin::FlyCoinGem() {
  const int gems = Amount(Gems);
  MiniTopbar::Open(true, gems > 0, false, false);
  // The win is already in the purse, so the bar starts from the amount before it: with 500 coins,
  // 120 of them new, it shows 380 until the first icon arrives.
  MiniTopbar::Instance->SetCurrentCoinGemBoost(GameConstan::GetCoin() - GameSetting::Current_Coins,
                                               gems > 0 ? GameConstan::GetGem() - gems : 0, 0, 0);
  co_await Seconds(0.3);
  Tween::Value(*AnimMC, AnimMC->color.a, 0, 0.2f);
  co_await Seconds(0.5);
  const Ref<Object> gemIcon = Items[Gems]->FindDeep("Icon");
  imgCoinfly->SetWorldPos(imgCoins->object().WorldPos());
  imgCoinfly->SetActive(true);
  imgGemfly->SetWorldPos(gemIcon->WorldPos());
  imgGemfly->SetActive(gems > 0);
  for (const Ref<GroupAlpha>& part : GroupobjHide) Tween::Value(*part, part->alpha, 0, 0.2f);
  co_await Seconds(0.4);
  Run(Fly(imgCoinfly, MiniTopbar::Instance->imgCoin, false));
  if (gems > 0) {
    co_await Seconds(0.4);
    Run(Fly(imgGemfly, MiniTopbar::Instance->imgGem, true));
  }
  // The flights are not awaited, so this pause has to outlast them: the copies of one icon start
  // at 0, 0.1, 0.2 and 0.3 seconds.
  co_await Seconds(1.8);
  MiniTopbar::Close(false);
  checkShowPopUp();
  co_await Seconds(0.5);
  // Comes last, because switching the object off calls OnDisabled, which ends the pause and clears
  // Instance.
  object().SetActive(false);
}

// Four of them one after the other. The counter runs as the first one arrives.
Sequence GameWin::Fly(Ref<Object> icon, Ref<Object> counter, bool gem) {
  AudioManage::Play(gem ? &AudioManage::PlayClickGem : &AudioManage::PlayClickCoin);
  icon->SetActive(false);
  for (int i = 0; i < 4; ++i) {
    Object& one = icon->Copy(icon->Parent());
    one.SetActive(true);
    // Captures by value, as it is called after the loop has moved on.
    EffectController::Action arrived = [=] {
      if (i > 0) return;
      EventDispatcher::instance.Dispatch(gem ? EventName::AnimGemTopbar : EventName::AnimCoinTopbar);
      AudioManage::Play(gem ? &AudioManage::PlayRunGem : &AudioManage::PlayRunCoin);
      MiniTopbar::Instance->UpdateTopbar(true, true, true, true);
    };
    EffectController::Instance->MoveFood(one, icon->WorldPos(), counter->WorldPos(), -3, 0.25f, arrived,
                                         true);
    co_await Seconds(0.1);
  }
}

void GameWin::checkShowPopUp() {
  UIGameplayManager& host = *UIGameplayManager::Instance;
  const int reached = GameData::OnGetLevel(), interval = GameSetting::Rate_Num;
  // With an interval of 5 the fifth win asks. If there is no connection then, the count runs on
  // and the next chance is the tenth. Reaching the unlock level asks whatever the count is, and
  // the test for 0 protects the remainder.
  const bool asks =
      (interval > 0 && GameSetting::_showRate >= interval && GameSetting::_showRate % interval == 0 &&
       GameConstan::HasInternet() && reached > GameSetting::LEVEL_UNLOCK_RATE) ||
      reached == GameSetting::LEVEL_UNLOCK_RATE;
  if (asks) GameSetting::_showRate = 0;
  if (asks && !Preferences::Has("Rate")) return host.onShowRate();
  host.isgamewin = true;
  host.isCanWhatchAdsInter = CanWhatchAdsInter;
  if (asks) host.CheckBackMap();
  else host.CheckShowWelcomePack();
}
