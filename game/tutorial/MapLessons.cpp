// The tutorials of the map, most of which bring a gift.
#include "game/tutorial/MapLessons.h"

#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/Rewards.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/ObjectMap.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"

namespace {
using Focus = UIFocusTypeCT;
constexpr int kBoosters = 3, kMinutes = 30;  // of a gift

// As a tap on the next level, which may lead elsewhere: to more lives, or to a download.
void TapLevel() {
  if (DragSelectLevel* node = ManageLevel::Instance->Node(KeyGates::LevelForKey() - 1)) node->ClickButton();
}

void ShowLevelScene() { ManageLevel::Instance->CheckToShowAuto(); }

// The gift leaves its bubble and flies. Without a marker `then` comes at once.
void Anim(int booster, const Object& to, std::function<void()> then = [] {}) {
  const Ref<Object> marker = ObjectMap::Instance->GetMarker(booster);
  if (!marker || !marker->IsShown()) return then();
  if (Image* bubble = marker->Get<Image>()) bubble->SetAlpha(0);
  Sorting* sorting = marker->Get<Sorting>();
  (sorting ? *sorting : marker->Add<Sorting>()).layer = SortingLayer::Tutorial;
  const auto landed = [then] {
    AudioManage::Play(&AudioManage::PlayRunGem);
    then();
  };
  const Vec2 from = marker->ToWorld() * marker->Bounds().Center();
  marker->pivot = {0.5f, 0.5f};
  marker->SetWorldPos(from);
  EffectController::Instance->MoveFood(*marker, from, to.WorldPos(), 0, 0.5f, landed, true);
}

const Object& Menu() { return ButtonMap::Instance->btnMenu->object(); }

// For those who are past the level of a lesson.
enum Later {
  Never,  // it makes no sense any more, and owes nothing
  Comes,
  First  // since its booster can't be chosen before
};

struct MapLesson {
  int world, level;
  TypeMoreTutorial kind;
  Later later = Comes;
  bool fits = true;  // what else it takes
};

// One that could not go on waits for the next visit.
std::vector<MapLesson> Untaught() {
  using Kind = TypeMoreTutorial;
  using S = GameSetting;
  const bool canMeetTeams = DataManager::m_DataSocial.teamName.empty() && GameConstan::HasInternet();
  const bool knowsResort =
      S::HasTutorial("TUTORIAL_DECORATE_MAP") || S::HasTutorial("TUTORIAL_DECORATE_BUILD");
  std::vector<MapLesson> lessons = {
      {1, 13, Kind::TutorialShop},
      {1, S::LEVEL_UNLOCK_CUPCAKE, Kind::TutorialCupcake},
      {1, 2, Kind::TutorialLevel2, Never},
      {2, S::lvUnlockBoost_11 - LevelCount(1), Kind::TutorialBoot11},
      {2, 1, Kind::TutorialNewCoin, Never, KeyGates::IsOpen(5)},
      {1, 4, Kind::TutorialInfinityHeart},
      {1, S::lvUnlockBoost_3, Kind::TutorialBoot3, First},
      {1, S::lvUnlockBoost_5, Kind::TutorialBootPatience},
      {1, S::lvUnlockBoost_1, Kind::TutorialBoot1, First},
      {1, S::lvUnlockBoost_6, Kind::TutorialFastCooking, First},
      {1, S::lvUnlockBoost_26, Kind::TutorialBoot26, Never},
      {1, S::LEVEL_UNLOCK_SOCIAL, Kind::TutorialSocial, Comes, canMeetTeams},
      {1, S::LEVEL_UNLOCK_DECORATE, Kind::TutorialDecorate, Comes, !knowsResort}};
  std::erase_if(lessons, [](const MapLesson& lesson) {
    return !lesson.fits || S::HasTutorial(MoreTutorialBase::FlagOf(lesson.kind)) ||
           UIMapHandle::Instance->begunLessons.contains(lesson.kind);
  });
  return lessons;
}

TypeMoreTutorial Next() {
  for (const MapLesson& lesson : Untaught())
    if (lesson.world == GameSetting::IDWorldMap && lesson.level == GameData::OnGetLevel()) return lesson.kind;
  return TypeMoreTutorial::NONE;
}

TypeMoreTutorial Missed() {
  std::vector<MapLesson> lessons = Untaught();
  std::erase_if(lessons, [](const MapLesson& lesson) {
    return lesson.later == Never || lesson.level >= GameData::OnGetLevel(lesson.world);
  });
  const auto next = std::ranges::max_element(lessons, {}, &MapLesson::later);
  return next == lessons.end() ? TypeMoreTutorial::NONE : next->kind;
}

void Begin(TypeMoreTutorial kind) {
  UIMapHandle::Instance->begunLessons.insert(kind);
  ManageLevel::Instance->ScrollMap(GameSetting::LevelFindKey - 1, 0.5f);  // the player may look elsewhere
  MoreTutorialBase::Start(kind);
}
}  // namespace

bool MapLessons::IsDue() { return Next() != TypeMoreTutorial::NONE; }

void MapLessons::Start() { Begin(Next()); }

// One lesson a visit is enough, and a gate that can be opened comes first.
bool MapLessons::IsOwed() {
  return UIMapHandle::Instance->begunLessons.empty() && !KeyGates::HasKeys() &&
         Missed() != TypeMoreTutorial::NONE;
}

void MapLessons::CatchUp() { Begin(Missed()); }

Sequence MoreTutorialBase::TutorialLevel2() {
  co_await RealSeconds(1);
  co_await Press(0, Focus::Circle, PosTarget::Level2);
  TapLevel();
  co_await RealSeconds(0.6);
  co_await Press(1, Focus::Button, PosTarget::ButtonPlay);
  Store();
  LevelScreen::instance->ClickButton();
}

Sequence MoreTutorialBase::TutorialReplay() {
  co_await Press(0, Focus::Circle, PosTarget::LevelReplay);
  Store();
  ShowLevelScene();
}

// ---- Gifts: they are saved at the tap, and their flight is only for the eye ----

Sequence MoreTutorialBase::TutorialInfinityHeart() {
  ObjectMap::Instance->BringMarker(0);
  co_await RealSeconds(0.3);
  co_await Press(0, Focus::Bubble, PosTarget::Level4);
  ClickTutIFStep1();
  co_await RealSeconds(1);
  co_await Explain(1, Focus::Button, PosTarget::TextTimeHeart);
  TapLevel();
}

void MoreTutorialBase::ClickTutIFStep1() const {
  {
    SaveTransaction together;
    GameConstan::AddInfinityHeart(kMinutes);
    Store();
  }
  AudioManage::Play(&AudioManage::PlayClickGem);
  Anim(0, *TopBarMap::Instance->imgHeart,
       [] { EventDispatcher::instance.Dispatch(EventName::FinishFlyHeart); });
}

void MoreTutorialBase::Give(int booster, bool some) const {
  SaveTransaction together;
  if (BOOST_TYPE kind; some && FindBooster(booster, kind))
    DataManager::m_DataCurrency.AddBooster(kind, kBoosters);
  Store();
}

// A booster that is used in the middle of a level.
Sequence MoreTutorialBase::TutoralClaimBootGPinMap(PosTarget posTarget1, int i) {
  ObjectMap::Instance->BringMarker(i);
  co_await Press(0, Focus::Bubble, posTarget1);
  ClaimBoot(i);
}

void MoreTutorialBase::ClaimBoot(int i) const {
  Give(i, i != 4);
  if (i == 5) Anim(i, Menu(), ShowLevelScene);
  if (i == 10) Anim(i, Menu(), TapLevel);
}

// A booster that is chosen before a level.
Sequence MoreTutorialBase::TutorialBoot(int i, PosTarget posTarget1, PosTarget posTarget2) {
  ObjectMap::Instance->BringMarker(i);
  co_await RealSeconds(0.3);
  co_await Press(0, Focus::Bubble, posTarget1);
  Give(i, i != 26);
  ClickTutBOOSTStep1(i);
  co_await RealSeconds(0.6);
  TapLevel();
  co_await RealSeconds(i == 11 ? 1.2 : 0.6);
  if (!LevelScreen::instance) co_return;
  co_await Press(1, Focus::Circle, posTarget2);
  const std::map<int, void (LevelScreen::*)()> choose = {{1, &LevelScreen::UsingBosster1},
                                                         {3, &LevelScreen::UsingBosster3},
                                                         {6, &LevelScreen::UsingBosster6},
                                                         {11, &LevelScreen::UsingBosster11},
                                                         {26, &LevelScreen::UsingBosster26}};
  (*LevelScreen::instance.*choose.at(i))();
}

void MoreTutorialBase::ClickTutBOOSTStep1(int i) const {
  AudioManage::Play(&AudioManage::PlayClickGem);
  if (i == 6) Anim(i, Menu(), ShowLevelScene);
  else Anim(i, Menu());
}

// ---- Teams, and the second world ----

Sequence MoreTutorialBase::TutorialSocial() {
  co_await Press(0, Focus::Circle, PosTarget::ButtonSocial);
  Store();
  ButtonMap::Instance->clickBtnSocial();
}

Sequence MoreTutorialBase::TutorialAskHeartSocial() {
  co_await Press(0, Focus::Button, PosTarget::btnAskHeartSocial);
  Store();
}

Sequence MoreTutorialBase::TutorialNewCoin() {
  co_await RealSeconds(1);
  Store();
  co_await Explain(0, Focus::Button, PosTarget::imgCoinTopbar);
  if (!TutorialTargets::IsInView(PosTarget::btnExchangeCoin)) co_return;  // it closes after an hour
  co_await Press(1, Focus::Circle, PosTarget::btnExchangeCoin);
  ButtonMap::Instance->ClickExChange();
}
