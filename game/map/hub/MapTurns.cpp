#include "game/map/hub/MapTurns.h"

#include "engine/controls/Taps.h"
#include "engine/draw/Screen.h"
#include "game/app/download/DownloadBundleRestaurant.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/events/FullStar.h"
#include "game/events/UserDataLogin.h"
#include "game/events/festival/FoodFest.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/events/tournament/Tournament.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/MysteryGift.h"
#include "game/map/path/ObjectMap.h"
#include "game/net/APIServerManager.h"
#include "game/rewards/DailyBonusController.h"
#include "game/rewards/SpinPrize.h"
#include "game/rewards/ThankUpdateVersion.h"
#include "game/shop/FirstPurchaseController.h"
#include "game/shop/IAPControler.h"
#include "game/shop/PiggyBankManage.h"
#include "game/shop/TablePacks.h"
#include "game/tutorial/MapLessons.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/popups/UIController.h"

COMPONENT(MapTurns, Component);

namespace {
constexpr double kRest = 0.4;  // seconds of calm before a turn: one popup may lead to the next by then

// What a row waits for, and how it comes.
enum Rule {
  AfterLesson = 1,  // not before the first lesson is over
  AfterLogin = 2,   // pays or offers something: not while the server may bring another save
  Once = 4,         // a day on a visit, since who has closed it has seen it; others come until they are taken
  AfterLevel = 8,   // not when one of those has come since the last level
  InTurn = 16       // after the others of these, when it came last
};
constexpr int Way = 0, Owed = AfterLogin, Onwards = AfterLesson, Daily = AfterLesson | AfterLogin | Once;
constexpr int Passing = Daily | AfterLevel;  // over with the run, so it takes no turns
constexpr int News = Passing | InTurn;

struct Turn {
  int rules;
  const char* name;
  bool (*isDue)();  // changes nothing
  void (*open)();   // with this, or with what it shows, it is due no more
};

template <void (UIController::*popup)()>
void Open() {
  (UIController::Instance.Get()->*popup)();
}
ManageLevel& Path() { return *ManageLevel::Instance; }
using UI = UIController;

const Turn turns[] = {
    {Way, "the choice between two saves", APIServerManager::IsChoiceDue,
     [] { APIServerManager::Instance->InvokeDoChooseData(); }},
    {Owed, "thanks for a late purchase", IAPControler::AreThanksDue, IAPControler::GiveThanks},
    {Owed, "thanks for an update", ThankUpdateVersion::IsDue, Open<&UI::InitThankUpdateVersion>},
    {Owed, "a present after a long absence", UIMapHandle::IsWelcomeBackDue, UIMapHandle::CreateBoxWCB},
    {Owed, "the prize of a spin that was cut short", [] { return SpinPrize::Owed().has_value(); },
     SpinPrize::PayAndShow},
    {Owed, "a newer version", [] { return UserDataLogin::isUpdateOffered; }, UserDataLogin::OfferUpdate},
    {Owed, "the prize of a missed tournament", [] { return !UserDataLogin::missedPrizes.empty(); },
     UserDataLogin::ShowMissedPrizes},
    {Owed, "what an event has paid at its end", [] { return !EventPrizes::missed.empty(); },
     EventPrizes::ShowMissed},
    {Owed, "all stars of a restaurant", FullStar::IsOwed, FullStar::Open},
    {Owed, "the gift of a landmark", [] { return bool(MysteryGift::Owed); }, Open<&UI::InitMysteryGift>},
    {Way, "the first restaurant of world 2", ObjectMap::IsFirstRestaurantDue, ObjectMap::OpenFirstRestaurant},
    {Way, "the level whose restaurant was fetched", DownloadBundleRestaurant::IsLevelDue,
     DownloadBundleRestaurant::OpenLevel},
    {Onwards, "a lesson", MapLessons::IsDue, MapLessons::Start},
    // First, since dishes count for the cup only from then on.
    {Daily, "the invitation to the tournament",
     [] { return !Tournament::HasJoined() && Tournament::NextNews() == Tournament::News::Intro; },
     Tournament::ShowNews},
    {Daily, "the daily bonus", DailyBonusController::IsDue, Open<&UI::InitDailyBonus>},
    {Daily, "a missed lesson", MapLessons::IsOwed, MapLessons::CatchUp},
    {Passing, "a new level of the season pass", SeasonPassControl::HasNews, Open<&UI::InitSSP>},
    {News, "the end of adverts", NoAdsController::IsDue, NoAdsController::Offer},
    {News, "a feature pack", FeaturePackController::IsDue, FeaturePackController::Offer},
    {News, "the first purchase", FirstPurchaseController::IsDue, FirstPurchaseController::Offer},
    {News, "the food festival", FoodFest::HasNews, FoodFest::ShowNews},
    {News, "the piggy bank", PiggyBankManage::HasNews, PiggyBankManage::ShowNews},
    {News, "the tournament", [] { return Tournament::NextNews() != Tournament::News::None; },
     Tournament::ShowNews},
    {Onwards, "an achievement", [] { return DataManager::GetDataAchievement().ShowAchieNotice; },
     Open<&UI::InitNotiAchievement>},
    {Way, "the level that was tapped", [] { return bool(Path().tapped); },
     [] {
       Path().isNextLevelDue = false;
       Path().tapped->ClickButton();
     }},
    {Onwards, "the next level", [] { return Path().isNextLevelDue && !GameSetting::isPlayLevelExtra; },
     [] { Path().CheckSomeStepOrAutoSelectLevel(); }},
};

constexpr auto toldKey = "LastNews";

// News take turns, also across starts: who plays a level a day would meet only the first of them.
std::vector<const Turn*> NewsInTurn() {
  std::vector<const Turn*> news;
  for (const Turn& turn : turns)
    if (turn.rules & InTurn) news.push_back(&turn);
  const auto told = std::ranges::find(news, Preferences::Text(toldKey), &Turn::name);
  if (told != news.end()) std::ranges::rotate(news, told + 1);
  return news;
}

// A popup that only waits for its return has nothing in it that shows.
bool IsAnythingShownIn(const Object& layer) {
  return std::ranges::any_of(layer.Children(), [](const Object* popup) {
    return popup->IsShown() && std::ranges::any_of(popup->Children(), &Object::IsActive);
  });
}

bool IsMapInReach() {
  const std::vector<Ref<Component>> hits = Screen::At(Screen::Size() * 0.5f);
  return !hits.empty() && hits[0]->object().IsBelow(Path().object());
}
}  // namespace

bool MapTurns::IsCalm() {
  const TutorialManage* lessons = TutorialManage::Instance.Get();
  const EffectController* effects = EffectController::Instance.Get();
  return GameSetting::STATUSGAME == STATUSGAME::SceneMap && UIController::Instance && ManageLevel::Instance &&
         ObjectMap::Instance && !(lessons && !lessons->lessons.empty()) &&
         !(effects && effects->IsCarrying()) && !Path().IsCelebrating() &&
         !ObjectMap::Instance->IsOpening() && !UIMapHandle::Instance->DropsLevels() &&
         Taps::FingerCount() == 0 && !IsAnythingShownIn(*UIController::Instance->_parent) && IsMapInReach();
}

void MapTurns::Look() {
  APIServerManager::Instance->KeepUp();
  if (UIMapHandle::Instance && UIMapHandle::Instance->DropsLevels()) hasBegun_ = false;
  if (!IsCalm()) {
    calmSince_ = -1;
    last_ = {};
  } else if (calmSince_ < 0) {
    calmSince_ = Clock::Now();
  } else if (Clock::Now() >= calmSince_ + kRest) {
    calmSince_ = Clock::Now();
    TakeTurn();
  }
}

// Who never waits would meet none of this. The level opens by itself afterwards.
bool MapTurns::ComesFirst() {
  MapTurns* turns = UIMapHandle::Instance ? UIMapHandle::Instance->object().Get<MapTurns>() : nullptr;
  if (!turns || turns->hasBegun_) return false;
  const bool wasDue = std::exchange(Path().isNextLevelDue, false), comes = turns->TakeTurn();
  Path().isNextLevelDue = wasDue;
  return comes;
}

bool MapTurns::TakeTurn() {
  hasBegun_ = true;
  if (const DateTime today = DateTime::Now().Date(); std::exchange(day_, today) != today) resting_.clear();
  const int held = (GameSetting::HasTutorial("Tutorial11") ? 0 : AfterLesson) |
                   (APIServerManager::Instance->IsAsking() ? AfterLogin : 0) |
                   (GameSetting::wasInterrupted ? AfterLevel : 0);
  const std::vector<const Turn*> news = NewsInTurn();
  for (auto next = news.begin(); const Turn& row : turns) {
    const Turn& turn = row.rules & InTurn ? **next++ : row;
    if ((turn.rules & held) || resting_.contains(turn.name)) continue;
    resting_.insert(turn.name);  // it stays there when it fails or shows nothing, so that the others come
    const bool isDue = turn.isDue();
    if (isDue && turn.name == last_) continue;
    if (!isDue || !(turn.rules & Once)) resting_.erase(turn.name);
    if (!isDue) continue;
    last_ = turn.name;
    if (turn.rules & Once) GameSetting::wasInterrupted = true;
    if (turn.rules & InTurn) Preferences::SetText(toldKey, turn.name);
    Log(Cat("by itself: ", turn.name));
    turn.open();
    return true;
  }
  return false;
}
