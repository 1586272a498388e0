// What the popup shows. Its buttons are in LevelScreenButtons.cpp.
#include "game/levelflow/LevelScreen.h"

#include "engine/draw/Screen.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/level/SeasonPlay.h"
#include "game/levelflow/ResoureMapHandle.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ManageLevel.h"
#include "game/rewards/achievementNotice.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/ui/MapBars.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/popups/UIController.h"

COMPONENT(LevelScreen, BoosterRow);
COMPONENT(ItTimeUpgrade, Component);
COMPONENT(LevelComplete, Component);

namespace {
int Stage() { return DataManager::GetLevelStage(GameSetting::IDWorldMap, GameSetting::Num_Levels); }
}  // namespace

void LevelScreen::OnCreated() {
  BoosterRow::OnCreated();
  EventDispatcher::instance.AddListener(EventName::ShowAchievementNotice,
                                        {this, &LevelScreen::HideForNotice});
}

void LevelScreen::HideForNotice() {
  if (!object().IsShown()) return;
  After("HideForNotice", 0, [this] {
    object().SetActive(false);
    achievementNotice::count = 1;
  });
}

void LevelScreen::OnStarted() {
  GameSetting::isFirstTimeLoginGame = false;
  ManageLevel::isBreakLevelDifferentGroup = false;
}

void LevelScreen::ResetData() {
  _levelStage = std::min(Stage() + 1, 3);
  Tween::Kill(object());
  ScaleThrough(object(), {{1.01f, 0.15f}, {0.995f, 0.1f}, {1, 0.1f}}, Ease::Linear);
  LoadTarget();
  OnSetGoalLevel();
}

void LevelScreen::OnEnabled() {
  MapBars::Hide();
  instance = this;
  onClickPlay = false;
  _levelStage = std::min(Stage() + 1, 3);
  OnFadeBlurShow();
  btnUpgrade->object().SetActive(true);

  objInfoBonus->SetActive(false);
  objRank->SetActive(true);
  if (GameSetting::IsBonusLevel) ShowInfoBonusLevel();
  else GameSetting::NumLastLevelShow = GameSetting::Num_Levels;
  Run(ShowRecommend(4, 46));
  OnSettingButtons();
  ShowMarks();
  LoadStateRank();
  ProcessRank->fillAmount = float(_levelStage - 1) / 2;
  ShowInfoHardLevel();
  StartWobbles();
  ShowContent();
  UpdateUIHardLevel();
  itTime->SetActive(
      ConnectDB::CheckShowItTimeToUp(GameSetting::IDRestaurant, GameSetting::Num_Levels, _levelStage));
  CheckShowTusUpgrade();
}

void LevelScreen::OnDisabled() {
  BoosterRow::OnDisabled();
  instance = nullptr;
  EventDispatcher::instance.Dispatch(EventName::DestroyHand);
}

void LevelScreen::Show() {
  PopupBase::Show();
  ShowContent();
}

void LevelScreen::ShowContent() {
  if (!GameSetting::IsBonusLevel) ShowLabel(isLevelExtra);
  objProgress->SetActive(!isLevelExtra);
  objExtraJob->SetActive(isLevelExtra);
  ShowInfoSSP();
  PanelRight->SetActive(true);
  object().SetLocalPos({});
  Tween::Scale(*PanelRight, 1, 0.2f).RealTime();
  ShowObject();
}

void LevelScreen::ShowObject() {
  ClearChoice();
  if (imgBlack) imgBlack->object().SetActive(true);
  EventDispatcher::instance.Dispatch(EventName::ShowHand, 1.f);
}

void LevelScreen::ClearChoice() {
  for (int slot = 0; slot < int(LstBoost.size()); ++slot) InLevel(slot) = false;
  GameSetting::ResetAddScoreBoost();
  ShowSlots();
}

void LevelScreen::ShowLabel(bool extra) {
  const int level = GameSetting::Num_Levels;
  txtLevel->SetTerm("Level1", {{"", extra ? Cat(level) : Cat(level, "-", _levelStage)}});
}

void LevelScreen::ShowInfo(bool active) {
  if (objInfo) objInfo->SetActive(active);
}

void LevelScreen::OnFadeBlurShow() {
  if (imgBlack) GameSetting::setAlphaBlack(imgBlack->object());
}

void LevelScreen::StartWobbles() {
  Every("AnimiconBoost", 2, 4, [this] { AnimiconBoost(); });
  Every("AnimRecommend", 2, 4, [this] { AnimRecommend(); });
}

void LevelScreen::AnimiconBoost() {
  std::vector<ScaleStep> steps;
  for (Vec2 scale : {Vec2{0.85f, 1.15f}, {1.1f, 0.9f}, {0.95f, 1.05f}, {1.03f, 0.97f}, {1, 1}})
    steps.emplace_back(scale, 0.2f);
  for (int slot = 0; slot < int(LstBoost.size()); ++slot)
    ScaleThrough(View(slot).imgIcon->object(), steps, Ease::Linear);
}

// ---- Goals ----

void LevelScreen::LoadTarget() {
  objCondition->SetActive(true);
  imgTarget->SetSprite(GameSetting::Mode_Level == 1 ? "clock" : "customer");
  txtTarget->ChangeContent(Cat(GameSetting::CacheTarget));
}

void LevelScreen::OnSetGoalLevel() {
  // By Type_Level and Condition_Level, from 1.
  constexpr LEVEL_TYPE goals[] = {LEVEL_TYPE::COIN, LEVEL_TYPE::DISH, LEVEL_TYPE::LIKE};
  constexpr LEVEL_TYPE conditions[] = {LEVEL_TYPE::NO_RECYLE, LEVEL_TYPE::NO_BURN,
                                       LEVEL_TYPE::NO_CUSTOMER_LEAVE};
  if (GameSetting::ShowGoal(*imgGoal1)) {
    txtGoal1->ChangeContent(Cat(GameSetting::GOAL));
    goal1 = Words::Fill(GameSetting::OnGetGoalDescription(int(goals[GameSetting::Type_Level - 1])),
                        {{"", Cat(GameSetting::GOAL)}});
  }
  const bool has = GameSetting::ShowCondition(*imgGoal2);
  goal2Parent->SetActive(has);
  if (has) goal3 = GameSetting::OnGetGoalDescription(int(conditions[GameSetting::Condition_Level - 1]));
}

// ---- Ranks ----

void LevelScreen::LoadStateRank() {
  const int stage = Stage();
  for (int rank = 0; rank < int(LstImgrank.size()); ++rank)
    LstImgrank[size_t(rank)]->SetSprite(rank < stage ? "star_on" : "star_off");
  // The gems that ranks still bring; the last mark belongs to the last rank.
  for (int gem = int(lstGemRank.size()) - 1, rank = 3; gem >= 0; --gem, --rank)
    lstGemRank[size_t(gem)]->SetActive(rank > stage);
}

void LevelScreen::ShowMarks() {
  const int world = GameSetting::IDWorldMap, level = GameSetting::Num_Levels;
  auto show = [&](const std::vector<Ref<Object>>& marks, int rank, bool done, bool isKey) {
    for (int i = 0; i < int(marks.size()); ++i) {
      const bool shown = i + 1 == rank && !done;
      marks[size_t(i)]->SetActive(shown);
      if (shown) Run(animkeyCard(marks[size_t(i)], isKey));
    }
  };
  show(LstObjKey, ConnectDB::GetKeyLevel(level, world), GameSetting::CheckKeyDone(world, level), true);
  show(lstObjCard, ConnectDB::GetCardLevel(level, world), GameSetting::CheckCardDone(world, level), false);
}

Sequence LevelScreen::animkeyCard(Ref<Object> mark, bool isKey) {
  while (true) {
    if (!isKey) co_await Seconds(0.3);
    Tween::Scale(*mark, 1.45f, 0.2f);
    co_await Seconds(0.4);
    Tween::Scale(*mark, 0.85f, 0.1f);
    co_await Seconds(0.1);
    // Effects lie in front of all popups, also of one that covers this board.
    const auto hits = Screen::At(Screen::Bounds(*mark).Center());
    if (EffectController::Instance && !hits.empty() && hits[0]->object().IsBelow(object()))
      EffectController::Instance->RunEffectTransForm(
          mark->WorldPos(), isKey ? EffectName::EffectKeyOutline : EffectName::EffectCardOutline);
    ScaleThrough(*mark, {1, 1}, {1.2f, 0.95f, 1}, 0.1f);
    co_await Seconds(isKey ? 2 : 1.7);
  }
}

// ---- Other kinds of levels ----

void LevelScreen::ShowInfoBonusLevel() {
  txtLevel->SetTerm("Levsreen13");
  imgWorld->SetSprite(Cat("world_", GameSetting::IDWorldMap));
  ShowInfo(true);
  objInfoBonus->SetActive(true);
  objRank->SetActive(false);
}

void LevelScreen::ShowInfoHardLevel() {
  HardLevelGroup->SetActive(GameSetting::ShowTagSelectLevel == 1 && GameSetting::isHardLevel);
  txtRewardHard->SetText(Cat(GameSetting::RewardHardLevel));
}

void LevelScreen::UpdateUIHardLevel() {
  ResoureMapHandle::ChangeUIHardLevelPopup(*imgBGLevel, imgHeader.Get());
}

void LevelScreen::ShowInfoSSP() {
  DataSeasonPass& pass = DataManager::dataModel.dataSeasonPass;
  SSPGroup->SetActive(false);
  if (GameSetting::ShowTagSelectLevel != 2 || pass.HasEnded()) return;

  const DataSeasonPass::Plays plays = pass.Of(GameSetting::IDWorldMap, GameSetting::Num_Levels,
                                              isLevelExtra ? DataSeasonPass::extraStage : Stage());
  const bool first = plays.first, second = plays.second, lost = plays.firstLoss;
  SSPGroup->SetActive((!first || !second) && GameData::OnGetLevel(1) >= GameSetting::LEVEL_UNLOCK_SSP);

  // A second win brings one point less than the first.
  int points = 0;
  const int extra = GameSetting::isSuperHard ? 3 : GameSetting::isHardLevel ? 2 : 0;
  if (!first && !lost) points = PointSeasonPass::PointGoc * (SeasonPlay::CheckResultX3() ? 3 : 1) + extra;
  else if (first && (!lost || !second)) points = PointSeasonPass::PointGoc + extra - 1;
  txtSSpoint->SetText(Cat("+", points));
  if (points) GameSetting::PointPlusTag = points;
}

void LevelScreen::CheckShowTusUpgrade() {
  if (GameSetting::IDWorldMap != 1 || !UIMapHandle::Instance) return;
  auto teach = [](const char* key, TypeMoreTutorial kind) {
    if (!GameSetting::HasTutorial(key)) MoreTutorialBase::Start(kind);
  };
  if (GameData::OnGetLevel() == 3) teach("TUTORIAL_UPGRADE", TypeMoreTutorial::TutorialUpgrade);
  if (GameSetting::Num_Levels == 11) teach("TUTORIAL_LEVEL11", TypeMoreTutorial::TutorialLevel11);
}

void ItTimeUpgrade::OnEnabled() {
  ItTimeSkeleton->object().SetActive(false);
  After("in", isInit ? 0.1f : 0.4f, [this] {
    ItTimeSkeleton->object().SetActive(true);
    ItTimeSkeleton->Initialize();
    ItTimeSkeleton->Play("in");
  });
  Every("idle", 4.033f, 3.3f, [this] {
    ItTimeSkeleton->Initialize();
    ItTimeSkeleton->Play("idle");
  });
  isInit = true;
}

void UIController::InitLevelScreen(bool levelExtra) {
  _objLevelScreen->GetBelow<LevelScreen>(true)->ResetData();
  _objLevelScreen->SetActive(true);
}
