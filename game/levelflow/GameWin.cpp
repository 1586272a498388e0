/*
 * Pays out a won level and opens its screen. OnEnabled lets Pay book everything first, because the
 * texts, the stars and the rows read what it leaves in _levelStage, isShowKey and isShowCard.
 * After that it resets the rows and starts the sequence that counts them up. OnDisabled takes back
 * the pause and the Instance that OnEnabled has set.
 */
#include "game/levelflow/GameWin.h"

#include "game/app/GameController.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/core/RestaurantFacts.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/ManageLevelExtras.h"
#include "game/events/festival/AddScoreFoodFest.h"
#include "game/events/tournament/PushScoreEvent.h"
#include "game/levelflow/SetKeyPrefsGameWin.h"
#include "game/levelflow/StopSoundClock.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/levelflow/WinEffects.h"
#include "game/map/path/ManageLevel.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/shop/AddScorePiggy.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"

COMPONENT(GameWin, Component);

void GameWin::OnEnabled() {
  Instance = this;
  GameSetting::isOnPause = true;
  StopSoundClock::StopSound();
  // paid_ stays set for the life of the object, so enabling it again shows the rows without paying
  // a second time.
  if (!paid_) Pay();
  paid_ = true;
  // Has to come before SetShowInfos, which asks whether the video button may be shown.
  CheckTimeWatchAds();
  EventDispatcher::instance.Dispatch(EventName::ShowGameWin);
  GameSetting::SetlevelKey();

  const int level = GameSetting::Num_Levels;
  // The second star of level 12 reads "12-2"; an extra job there reads just "12".
  txtLevel->ChangeContent(Words::Get(
      "Level1", {{"", GameSetting::isPlayLevelExtra ? Cat(level) : Cat(level, "-", _levelStage)}}));
  if (stars) stars->numberStar = _levelStage;
  GameSetting::setAlphaBlack(imgBlack->object());
  AudioManage::Play(&AudioManage::PlayGameWin);
  AnimMC->Play("popup gamewin");
  for (const Ref<Particles>& effect : EffectStar) effect->Play();
  SetShowInfos();
  Run(ShowItem());
}

void GameWin::OnDisabled() {
  EventDispatcher::instance.Dispatch(EventName::ChangeActiveCoomingSoon);
  Instance = nullptr;
  GameSetting::isOnPause = false;
}

// ---- What the win brings ----

void GameWin::Pay() {
  // Lives to the end of the method, so that what is written below belongs to one transaction. A
  // reward moved out of Pay would no longer share its fate.
  SaveTransaction together;
  const int world = GameSetting::IDWorldMap, level = GameSetting::Num_Levels;
  GameSetting::Num_LevelsTmp = level;
  GameSetting::isShowChane = GameSetting::isUsedChanceBoost = false;
  ++GameSetting::_showRate;
  ++GameSetting::_showSP;
  Preferences::SetInt("_NumberWinAds", ++GameSetting::_NumberWinAds);
  GameSetting::CountLevelEnd();

  // The win adds one star to those the level already has: 0 becomes 1, and 3 stays 3 when a
  // finished level is won again. What follows uses this new number, so it must be known first.
  _levelStage = std::min(DataManager::GetLevelStage(world, level) + 1, 3);
  // Both answers are kept in members, as Amount later turns them into the 1 or 0 of the card and
  // key rows.
  isShowKey = SetKeyPrefsGameWin::EarnsKey(_levelStage);
  isShowCard = SetKeyPrefsGameWin::EarnsCard(_levelStage);
  if (isShowKey || isShowCard) GameSetting::isEffectKeyCard = true;
  AddScoreFoodFest::AddScore();
  SetKeyPrefsGameWin::SetKeyPrefs(_levelStage);
  AddScorePiggy::AddPiggyBankPoint(_levelStage);
  PushScoreEvent::PushScore();
  AddScoreDailyTaskAndAchievement();
  if (GameSetting::isPlayLevelExtra) ClearListLevelExtra();
  GameConstan::AddCoin("RewardWin", "Win level", "win level", GameSetting::Current_Coins, true);
  GameConstan::AddGem("GameWin", "Bonus_Level", "Bonus_Level", Amount(Gems), true);
  // What is left without combos and tips is the dishes' share: 120 coins with 15 from combos and 5
  // from tips are tracked as 100, 15 and 5.
  MyFirebaseTracking::TrackLevelGamewin(
      GameSetting::Current_Coins - GameSetting::Coins_Combo - GameSetting::Coins_Tip,
      GameSetting::Coins_Combo, GameSetting::Coins_Tip);

  // Level 10 is asked for as 9 and so stays in the first group of ten; 10 itself would already
  // count to the second.
  if (GameSetting::CheckFullStarGroup(world, level - 1)) {  // which begins its groups with a full ten
    ManageLevel::isAutoFullStar = ManageLevel::isBreakLevelDifferentGroup = true;
    ManageLevel::isGateRefused = false;
  }
}

void GameWin::AddScoreDailyTaskAndAchievement() const {
  // The three tasks add up: a win with the third star and nothing burnt counts for each of them.
  if (_levelStage == 3) {
    GameSetting::AddScoreDailyTask(DailyTask::ThreeStarWins, 1);
    GameSetting::isEffect3star = true;
  }
  if (!GameSetting::BurnDaily) GameSetting::AddScoreDailyTask(DailyTask::CleanWins, 1);
  GameSetting::AddScoreDailyTask(DailyTask::Wins, 1);
  if (const RestaurantFacts* restaurant = RestaurantFacts::Find(GameSetting::IDRestaurant))
    DataManager::GetDataAchievement().AddScoreAchiment(restaurant->wins, 1);
}

// The extra job is done, and the next one can earn points of the season pass.
void GameWin::ClearListLevelExtra() const {
  DataSeasonPass::Plays plays = DataManager::dataModel.dataSeasonPass.Of(
      GameSetting::IDWorldMap, GameSetting::Num_Levels, DataSeasonPass::extraStage);
  for (DataSeasonPass::Mark* mark :
       {&plays.first, &plays.firstLoss, &plays.secondLoss, &plays.second, &plays.firstWin, &plays.secondWin})
    *mark = false;
  // Jobs are kept by restaurant, so those of other restaurants stay.
  ManageLevelExtras::idlevelExtraRes.erase(GameSetting::IDRestaurant);
}

void GameWin::PlayTextDoubleCoins() {
  GameConstan::AddCoin("DOUBLE_COIN", "Watch_double_coin", "Double_coin", GameSetting::Current_Coins, true);
}

// ---- For scenes ----

void GameWin::ShowGamewin() {
  object().SetLocalPos({});
  imgBlack->object().SetActive(true);
  GameSetting::setAlphaBlack(imgBlack->object());
}

void GameWin::HideInfos() {
  for (const auto& rows : {Items, txtCombo_Tips})
    for (const Ref<Object>& row : rows) row->SetActive(false);
}

void GameWin::showInfo(const std::string& words) {
  // While a bubble is up, the words of a further call are dropped.
  if (info->IsActive()) return;
  Text& text = info->Need<Text>();
  text.SetText(words);
  text.SetAlpha(0);
  info->scale = {};
  info->SetLocalPos({0, 40});
  info->SetActive(true);
  // Adds up the delays, so that the two scalings follow each other. With steps of 0.2 and 0.1
  // seconds the second begins at 0.2, and fading out and rising begin 0.3 after its end, at 0.6.
  float start = 0;
  for (auto [scale, seconds, ease] :
       {std::tuple{GameSupportUI::startScale, GameSupportUI::timeStart, Ease::OutBack},
        {GameSupportUI::realScale, GameSupportUI::timeStart2, Ease::OutQuad}}) {
    Tween::Scale(*info, scale, seconds).SetEase(ease).Delay(start).RealTime();
    start += seconds;
  }
  Tween::Value(text, text.color.a, GameSupportUI::fadeAmount1, 0.5f).RealTime();
  start += 0.3f;
  Tween::Value(text, text.color.a, GameSupportUI::fadeAmount0, 0.3f).Delay(start).RealTime();
  // Switching the bubble off at the end is also what lets the next call past the check at the top.
  Tween::MoveLocal(*info, {0, 65}, 0.3f).Delay(start).RealTime().OnEnd([this] { info->SetActive(false); });
}

void GameWin::OnHideStarWin() { UIGameplayManager::Instance->ShowLockClick(false); }
void GameWin::OnInitUpgrade() { UIController::Instance->OnShowUpgrade(); }
void GameWin::ConnectFB() { GameSetting::isClickShowPopupFB = true; }
// Taking one off first keeps level 10 in group 1; level 11 begins group 2.
int GameWin::GetLevelStage() { return (GameSetting::Num_Levels - 1) / 10 + 1; }
