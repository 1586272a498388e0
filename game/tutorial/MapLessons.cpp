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

void TapLevel(int level) {
  if (DragSelectLevel* node = ManageLevel::Instance->Node(level - 1)) node->ClickButton();
}

void ShowLevelScene() { ManageLevel::Instance->CheckToShowAuto(); }

Ref<Object> MarkerOf(int booster) {
  const ObjectMap& map = *ObjectMap::Instance;
  const std::map<int, Ref<Object>> markers = {
      {1, map.objNofire},   {3, map.objX2Coin},     {5, map.objPatince},     {6, map.objFastCooking},
      {10, map.objCupcake}, {11, map.objEasyCombo}, {26, map.objHelpingHand}};
  return markers.contains(booster) ? markers.at(booster) : nullptr;
}

// What is in the marker leaves its bubble and flies. Without a marker `then` comes at once.
void Anim(Ref<Object> marker, const Object& to, std::function<void()> then = [] {}) {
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

// One that could not go on waits for the next visit.
TypeMoreTutorial Next() {
  using Kind = TypeMoreTutorial;
  const struct {
    int world, level;
    const char* key;
    Kind kind;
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
  for (const auto& lesson : lessons)
    if (lesson.world == GameSetting::IDWorldMap && lesson.level == GameData::OnGetLevel(lesson.world) &&
        lesson.more && !GameSetting::HasTutorial(lesson.key) &&
        !UIMapHandle::Instance->begunLessons.contains(lesson.kind))
      return lesson.kind;
  return Kind::NONE;
}
}  // namespace

bool MapLessons::IsDue() {
  return GameSetting::HasTutorial("Tutorial11") && Next() != TypeMoreTutorial::NONE;
}

void MapLessons::Start() {
  const TypeMoreTutorial kind = Next();
  UIMapHandle::Instance->begunLessons.insert(kind);
  ManageLevel::Instance->ScrollMap(GameData::OnGetLevel() - 1, 0.5f);  // the player may look elsewhere
  MoreTutorialBase::Start(kind);
}

Sequence MoreTutorialBase::TutorialLevel2() {
  co_await RealSeconds(1);
  co_await Press(0, Focus::Circle, PosTarget::Level2);
  TapLevel(2);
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
  co_await RealSeconds(0.3);
  co_await Press(0, Focus::Bubble, PosTarget::Level4);
  ClickTutIFStep1();
  co_await RealSeconds(1);
  co_await Explain(1, Focus::Button, PosTarget::TextTimeHeart);
  TapLevel(4);
}

void MoreTutorialBase::ClickTutIFStep1() const {
  {
    SaveTransaction together;
    GameConstan::AddInfinityHeart(kMinutes);
    Store();
  }
  AudioManage::Play(&AudioManage::PlayClickGem);
  Anim(ObjectMap::Instance->objHeart, *TopBarMap::Instance->imgHeart,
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
  co_await Press(0, Focus::Bubble, posTarget1);
  ClaimBoot(i);
}

void MoreTutorialBase::ClaimBoot(int i) const {
  Give(i, i != 4);
  if (i == 5) Anim(MarkerOf(i), Menu(), ShowLevelScene);
  if (i == 10) Anim(MarkerOf(i), Menu(), [] { TapLevel(GameSetting::LEVEL_UNLOCK_CUPCAKE); });
}

// A booster that is chosen before a level.
Sequence MoreTutorialBase::TutorialBoot(int i, PosTarget posTarget1, PosTarget posTarget2) {
  co_await RealSeconds(0.3);
  co_await Press(0, Focus::Bubble, posTarget1);
  Give(i, i != 26);
  ClickTutBOOSTStep1(i);
  co_await RealSeconds(0.6);
  const int level = GameSetting::Member<int>(Cat("lvUnlockBoost_", i));
  TapLevel(i == 11 ? level - LevelCount(1) : level);
  co_await RealSeconds(i == 11 ? 1.2 : 0.6);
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
  if (i == 6) Anim(MarkerOf(i), Menu(), ShowLevelScene);
  else Anim(MarkerOf(i), Menu());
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
  co_await Press(1, Focus::Circle, PosTarget::btnExchangeCoin);
  ButtonMap::Instance->ClickExChange();
}
