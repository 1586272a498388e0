// What the map shows by itself when the player enters it: one tutorial or one popup, or the next level.
#include "engine/objects/Templates.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/TimeUtils.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/events/FullStar.h"
#include "game/events/festival/FoodFest.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/events/tournament/Tournament.h"
#include "game/events/tournament/TournamentRecords.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/MysteryGift.h"
#include "game/map/path/NewRestaurant.h"
#include "game/rewards/DailyBonusController.h"
#include "game/rewards/achievementNotice.h"
#include "game/shop/IAPControler.h"
#include "game/shop/PackLabels.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"

// Picks the one thing that the map opens by itself. CheckShowSomething waits until flights, popups
// and claims are over, then tries an owed gift, a lesson and the popups, in that order.
// InitAutoShowPopup goes through its checks by rank; CheckInitIAP, CheckInitEvent and
// CheckInitPiggy open their popup themselves and return true, which ends the search. If nothing is
// due, waitShowLevelScene hands over to ManageLevel. Values in GameSetting and stored keys keep
// popups that were already shown from coming straight back.
class ConfirmLogin;
class FoodTournament;
class FoodTournamentReward;
class IAPLimitedOffer;
class ThankUpdateVersion;
class UpdateAvailable;
class WelcomeBack;

namespace {

// Whether a stored time lies ahead. False when there is none.
bool IsAhead(const char* key) {
  DateTime end;
  // Times are compared in UTC, and text that can't be parsed counts as no time at all.
  return GameSetting::TryParseExactFormat(Preferences::Text(key), end) && end > DateTime::UtcNow();
}
}  // namespace

Sequence UIMapHandle::CheckShowSomething() {
  // What has to be over first, in this order.
  co_await Until([] { return !GameSetting::isShowKey; });
  // Each wait is passed once and not looked at again, so a state that returns during a later wait
  // no longer holds anything up. Put a new wait where nothing after it can bring its state back.
  co_await Until([] { return !GameSetting::isShowCard; });
  co_await Until([] {
    return !UIController::IsOpen<ConfirmLogin, IAPLimitedOffer, WelcomeBack, FoodTournamentReward,
                                 UpdateAvailable, ThankUpdateVersion, FoodTournament, BoxReward2020>();
  });
  co_await Until([] { return !GameSetting::checkClaimLastEvent; });
  co_await Until([] { return !GameSetting::isCheckUpdateAvailable; });
  co_await Until([] { return !FullStar::IsOwed() && !BoxReward2020::Instance; });
  co_await Until([] { return !GameSetting::CollectPiggy; });
  // A gift that was earned meanwhile comes by itself; one from an earlier run has to be fetched.
  if (MysteryGift::Instance || GameSetting::isTapingLandmark || NewRestaurant::Instance) co_return;
  if (MysteryGift::Owed) UIController::Instance->InitMysteryGift();
  else if (!CheckShowTut()) InitAutoShowPopup();
}

// ---- Tutorials ----

bool UIMapHandle::CheckShowTut() {
  if (isStoptus) return false;
  using Kind = TypeMoreTutorial;
  // The first row that fits wins, and a row fits only while the player stands at exactly its
  // level. The unlock level of boost 11 counts on from world 1, whose levels are therefore taken
  // off: 60 with 50 levels in world 1 would be level 10 of world 2.
  const struct {
    int world, level;
    const char* key;
    Kind kind;
    // A further condition of the row. The table is built anew on each call, so it is up to date.
    bool more = true;
  } lessons[] = {
      {1, 13, "FREEBOOST_X2_COINS", Kind::TutorialShop},
      {1, 7, "TUTORIAL_BOOST_10", Kind::TutorialCupcake},
      {1, 2, "TUTORIAL_NEXT_LEVEL", Kind::TutorialLevel2},
      {2, GameSetting::lvUnlockBoost_11 - LevelCount(1), "TUTORIAL_BOOST_11", Kind::TutorialBoot11},
      {2, 1, "TUTORIAL_NEW_COIN", Kind::TutorialNewCoin, KeyGates::IsOpen(5)},
      {1, 4, "TUTORIAL_HEART", Kind::TutorialInfinityHeart},
      {1, GameSetting::lvUnlockBoost_3, "TUTORIAL_BOOST_3", Kind::TutorialBoot3},
      {1, GameSetting::lvUnlockBoost_5, "TUTORIAL_BOOST_5", Kind::TutorialBootPatience},
      {1, GameSetting::lvUnlockBoost_1, "TUTORIAL_BOOST_1", Kind::TutorialBoot1},
      {1, GameSetting::lvUnlockBoost_6, "TUTORIAL_BOOST_6", Kind::TutorialFastCooking},
      {1, GameSetting::lvUnlockBoost_26, "TUTORIAL_BOOST_26", Kind::TutorialBoot26},
      {1, GameSetting::LEVEL_UNLOCK_SOCIAL, "TUTORIAL_SOCIAL", Kind::TutorialSocial},
      {1, GameSetting::LEVEL_UNLOCK_DECORATE, "TUTORIAL_DECORATE_MAP", Kind::TutorialDecorate,
       !GameSetting::HasTutorial("TUTORIAL_DECORATE")}};
  for (const auto& lesson : lessons) {
    if (lesson.world != GameSetting::IDWorldMap || lesson.level != GameData::OnGetLevel(lesson.world) ||
        !lesson.more || GameSetting::HasTutorial(lesson.key))
      continue;
    // ShowTut still has its waits ahead. True means that a lesson is on its way, which is enough
    // to keep the popups back.
    Run(ShowTut(lesson.kind));
    return true;
  }
  return false;
}

Sequence UIMapHandle::ShowTut(TypeMoreTutorial type) {
  // Lives in the coroutine's frame, so it spans the waits below and ends after InitStep.
  const TutorialManage::Blocking meanwhile;  // also when its host goes, as the chat may
  co_await EndOfFrame();
  co_await Seconds(0.5);
  co_await Until([] { return !GameSetting::isEffectKeyCard; });
  co_await Until([] { return !GameSetting::isEffect3star; });
  ObjectTut->Add<MoreTutorialBase>().InitStep(type);
}

// ---- Popups: the first that is due opens ----

void UIMapHandle::InitAutoShowPopup() {
  // In world 2, until gate 5 is open, nothing below runs, not even the step to the next level.
  if (GameSetting::IDWorldMap == 2 && !KeyGates::IsOpen(5)) return;
  const int level = GameData::OnGetLevel(1), offered = ConnectDB::_objIAP.LevelUnlock;
  if (level < offered) GameSetting::showNoAds = false;
  if (level >= offered && DataManager::m_DataCurrency.NoAds.empty() && GameSetting::showNoAds &&
      GameSetting::NoAdsCount == 0) {
    UIController::Instance->InitNoAdsIAP();
    // With the count at 1 the next call passes this offer and goes on to the daily bonus.
    GameSetting::NoAdsCount = 1;
    return;
  }
  if (DailyBonusController::IsDue()) return UIController::Instance->InitDailyBonus();
  if (CheckInitIAP() || CheckInitEvent() || CheckInitPiggy()) return;
  // Reads the flag and clears it in one go: the first pass that gets this far opens no level, the
  // next one does.
  if (std::exchange(GameSetting::isFirstTimeLoginGame, false)) return;
  if (!isShowAchie) CheckShowAchievement();
  Run(waitShowLevelScene());
}

bool UIMapHandle::CheckInitIAP() {
  // The order matters: CheckFeaturePack can move on to the next pack and start its time, so it is
  // asked only while FeaturePack is 0.
  if (GameSetting::FeaturePack == 0 && CheckFeaturePack()) {
    UIController::Instance->InitFeaturePack();
    GameSetting::FeaturePack = 1;
    return true;
  }
  if (!achievementNotice::Showing && DataUtils::GetInt("OpenOffer") >= 2) {
    const bool reached = GameData::OnGetLevel() > 9 || GameSetting::IDWorldMap != 1;
    const bool due = GameConstan::HasInternet() && reached && !(DataManager::m_DataCurrency.FPE_CLAIM == "1");
    // Being offline also puts the counter back to 1, so the offer then waits until it has reached
    // 2 again. With internet but too low a level the counter stays, and the offer comes at the
    // first check past level 9.
    if (due || !GameConstan::HasInternet()) DataUtils::SetInt("OpenOffer", 1);
    if (due) {
      UIController::Instance->InitFirstPurchaseEvent();
      return true;
    }
  }
  if (!SeasonPassControl::isUnlockNextLevel || GameData::OnGetLevel(1) < GameSetting::LEVEL_UNLOCK_SSP ||
      FullStar::Instance)
    return false;
  UIController::Instance->InitSSP();
  return true;
}

// Three packs follow each other, each for its time; the last one comes again and again.
bool UIMapHandle::CheckFeaturePack() {
  constexpr auto pack = FeatureKey::IDPack, until = FeatureKey::COUNT_DOWN_TIME;
  const DateTime now = DateTime::UtcNow();
  if (!DataUtils::HasKey(pack)) DataUtils::SetInt(pack, 1);
  featureData = ConnectDB::_dicFeatureData[DataUtils::GetInt(pack)];
  if (GameData::OnGetLevel(1) < featureData.LevelUnlock) return false;
  if (PackLabels::EndOf(until, now, featureData.TimeCountDown) > now) return true;
  // The pack's number and its time belong together. A new number beside the old, finished time
  // could count as over at the next check and be skipped.
  Preferences::Transaction together;
  // Pack 1 leads to 2 and 2 to 3; 3 stays 3 and only gets a fresh time.
  DataUtils::SetInt(pack, std::min(DataUtils::GetInt(pack) + 1, 3));
  featureData = ConnectDB::_dicFeatureData[DataUtils::GetInt(pack)];
  PackLabels::Begin(until, now, featureData.TimeCountDown);
  return true;
}

bool UIMapHandle::CheckInitEvent() {
  UIController& popups = *UIController::Instance;
  // When the tournament has news, FoodFest isn't asked, so this pass doesn't take the festival's
  // news.
  if (const Tournament::News news = Tournament::TakeNews(); news != Tournament::News::None) {
    news == Tournament::News::Board ? popups.InitPopupLeaderBroad() : popups.InitPopupTournament();
    return true;
  }
  if (!FoodFest::TakeNews()) return false;
  popups.InitFoodFest();
  return true;
}

bool UIMapHandle::CheckInitPiggy() {
  if (GameData::OnGetLevel(1) < GameSetting::LEVEL_UNLOCK_PIGGY_BANK || Preferences::Has("Buy_piggy_bank") ||
      !IsAhead("COUNT_DOWN_TIMER_PIGGYBANK"))
    return false;
  const int gems = Preferences::Int("GEMPIGGYBANK_COLLECT");
  // Each reason opens the bank once, and one call opens it for one reason at most. A player who
  // already has GemPiggyMax gems and the unlock gets it on three calls: first, min, then max. The
  // keys are stored with the player, so a changed spelling would count as not yet shown.
  const std::pair<const char*, bool> reasons[] = {{"Open_Piggy_fisrt", Preferences::Has("unlock_piggy")},
                                                  {"Open_Piggy_min", gems >= GameSetting::GemPiggyMin},
                                                  {"Open_Piggy_max", gems >= GameSetting::GemPiggyMax}};
  for (auto [key, due] : reasons)
    if (due && !Preferences::Has(key)) {
      DataUtils::SetString(key, "Ok");
      UIController::Instance->InitPiggyBank();
      return true;
    }
  return false;
}

Sequence UIMapHandle::waitShowLevelScene() {
  co_await Until([this] { return !InitPopupAchie || isShowAchie; });  // no level opens under a banner
  co_await Until([] { return !GameSetting::isEffectKeyCard; });
  co_await Until([] { return !GameSetting::isEffect3star; });
  if (ManageLevel::Instance) ManageLevel::Instance->CheckToShowAuto();
}

void UIMapHandle::ReshowLevelSceen() {
  const int last = GameSetting::NumLastLevelShow;
  // Zero means that no level was shown yet, and the player's current one is taken.
  if (ManageLevel::Instance) ManageLevel::Instance->ReShowLevel(last ? last : GameData::OnGetLevel());
}
