// What the popup shows. Its buttons are in LevelScreenButtons.cpp.
#include "game/levelflow/LevelScreen.h"

#include "engine/controls/Taps.h"
#include "engine/draw/Screen.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/level/SeasonPlay.h"
#include "game/levelflow/ResoureMapHandle.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/rewards/achievementNotice.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/ui/MapBars.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/popups/UIController.h"

COMPONENT(LevelScreen, BoosterRow);
COMPONENT(ItTimeUpgrade, Component);

void LevelScreen::OnCreated() {
  BoosterRow::OnCreated();
  EventDispatcher::instance.AddListener(EventName::ShowAchievementNotice,
                                        {this, &LevelScreen::HideForNotice});
}

void LevelScreen::HideForNotice() {
  if (!object().IsShown()) return;
  // Hides through SetActive and not through Hide, which would also bring back the map bars while
  // the notice is up.
  After("HideForNotice", 0, [this] {
    object().SetActive(false);
    achievementNotice::count = 1;
  });
}

void LevelScreen::OnStarted() {
  GameSetting::isFirstTimeLoginGame = false;
  ManageLevel::isBreakLevelDifferentGroup = false;
}

int LevelScreen::Stars() const { return DataManager::GetLevelStage(about.world, about.level); }

// Keeps its own copy of the level and looks up the level's terms once. OnEnabled and the pieces it
// calls read only these two, so a popup enabled without this call would show the level before.
void LevelScreen::ResetData(const LevelChoice& level) {
  about = level;
  terms_ = level.Terms();
  // The popup is reused, so a bounce from the last opening may still be running and would pull at
  // the same scale.
  Tween::Kill(object());
  ScaleThrough(object(), {{1.01f, 0.15f}, {0.995f, 0.1f}, {1, 0.1f}}, Ease::Linear);
  LoadTarget();
  OnSetGoalLevel();
}

// Runs at each opening of the same object, so whatever an earlier level switched on, off or over
// has to be set again here. The bonus changes come after the defaults that they override.
void LevelScreen::OnEnabled() {
  MapBars::Hide();
  instance = this;
  onClickPlay = false;
  RestPlay();
  OnFadeBlurShow();
  btnUpgrade->object().SetActive(true);

  objInfoBonus->SetActive(false);
  objRank->SetActive(true);
  ShowInfo(true);
  // A bonus level leaves the number of the last level shown as it was.
  if (about.isBonus) ShowInfoBonusLevel();
  else GameSetting::NumLastLevelShow = about.level;
  Run(ShowRecommend(terms_.Boost, 4, 46));
  OnSettingButtons();
  ShowMarks();
  // LevelToWin gives 0 when no level is wanted. The hint is also left out when the wanted level is
  // this one, since it would lead nowhere.
  const int next = KeyGates::LevelToWin(about.level);
  findKey->SetActive(next && next != about.level);
  LoadStateRank();
  // Shows the stars before the current one as a part of two: star 1 gives 0, star 2 gives 0.5 and
  // star 3 a full bar.
  ProcessRank->fillAmount = float(about.Star() - 1) / 2;
  ShowInfoHardLevel();
  StartWobbles();
  ShowContent();
  UpdateUIHardLevel();
  ShowItTime();
  CheckShowTusUpgrade();
}

// When the board comes by itself, a tap may still be meant for what it has covered.
void LevelScreen::RestPlay() {
  constexpr double answer = 0.3;  // seconds after a tap within which the board that it opens has come
  constexpr float rest = 0.4f;
  // A board that opens 0.1 seconds after a click counts as its answer, and Play works at once.
  // After 2 seconds without a click it counts as having come by itself, and Play rests for 0.4
  // seconds. The timer runs in both cases and changes nothing in the first.
  btnPlay->SetEnabled(Taps::SinceClick() < answer);
  After("RestPlay", rest, [this] { btnPlay->SetEnabled(true); });
}

void LevelScreen::ShowItTime() {
  itTime->SetActive(ConnectDB::CheckShowItTimeToUp(about.Restaurant(), about.level, about.Star()));
}

void LevelScreen::OnDisabled() {
  BoosterRow::OnDisabled();
  instance = nullptr;
  EventDispatcher::instance.Dispatch(EventName::DestroyHand);
}

// Rebuilding the content also undoes HideWhenUpgrade: ShowContent turns PanelRight on again, and
// ShowObject the black ground.
void LevelScreen::Show() {
  PopupBase::Show();
  ShowContent();
}

void LevelScreen::ShowContent() {
  // The bonus level already got its title in ShowInfoBonusLevel, which ShowLabel would overwrite
  // with a number.
  if (!about.isBonus) ShowLabel();
  objProgress->SetActive(!about.IsExtraJob());
  objExtraJob->SetActive(about.IsExtraJob());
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
  // Choices are not carried from one level to the next. The marks are cleared before ShowSlots,
  // which would otherwise draw the old ones.
  for (int slot = 0; slot < int(LstBoost.size()); ++slot) InLevel(slot) = false;
  GameSetting::ResetAddScoreBoost();
  ShowSlots();
}

void LevelScreen::ShowLabel() {
  const int level = about.level;
  // Level 12 at its second star reads "12-2"; as an extra job it reads just "12".
  txtLevel->SetTerm("Level1", {{"", about.IsExtraJob() ? Cat(level) : Cat(level, "-", about.rank)}});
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
  // Five steps of 0.2 seconds make one second. The last one is {1, 1}, so that repeated rounds do
  // not leave the icons out of shape.
  for (Vec2 scale : {Vec2{0.85f, 1.15f}, {1.1f, 0.9f}, {0.95f, 1.05f}, {1.03f, 0.97f}, {1, 1}})
    steps.emplace_back(scale, 0.2f);
  for (int slot = 0; slot < int(LstBoost.size()); ++slot)
    ScaleThrough(View(slot).imgIcon->object(), steps, Ease::Linear);
}

// ---- Goals ----

void LevelScreen::LoadTarget() {
  objCondition->SetActive(true);
  // CusNum is the number shown in both modes; only the picture tells whether it is about time or
  // customers.
  imgTarget->SetSprite(terms_.Mode == 1 ? "clock" : "customer");
  txtTarget->ChangeContent(Cat(terms_.CusNum));
}

void LevelScreen::OnSetGoalLevel() {
  // By the goal's type and the condition, from 1.
  constexpr LEVEL_TYPE goals[] = {LEVEL_TYPE::COIN, LEVEL_TYPE::DISH, LEVEL_TYPE::LIKE};
  constexpr LEVEL_TYPE conditions[] = {LEVEL_TYPE::NO_RECYLE, LEVEL_TYPE::NO_BURN,
                                       LEVEL_TYPE::NO_CUSTOMER_LEAVE};
  // Type and Codition count from 1 and the tables from 0, so a Type of 2 picks DISH and a Codition
  // of 2 picks NO_BURN. ShowGoal and ShowCondition may therefore return true only for 1 to 3; a
  // further kind needs its entry in the table too.
  if (GameSetting::ShowGoal(*imgGoal1, terms_.Type)) {
    txtGoal1->ChangeContent(Cat(terms_.Goal));
    goal1 =
        Words::Fill(GameSetting::OnGetGoalDescription(int(goals[terms_.Type - 1])), {{"", Cat(terms_.Goal)}});
  }
  const bool has = GameSetting::ShowCondition(*imgGoal2, terms_.Codition);
  goal2Parent->SetActive(has);
  if (has) goal3 = GameSetting::OnGetGoalDescription(int(conditions[terms_.Codition - 1]));
}

// ---- Ranks ----

void LevelScreen::LoadStateRank() {
  // The stage is the number of stars won. With stage 1, the first star is lit and the rest are
  // off. Two gem marks stand for ranks 2 and 3: at stage 1 both are shown, at stage 2 only that of
  // rank 3, and at stage 3 neither.
  const int stage = Stars();
  for (int rank = 0; rank < int(LstImgrank.size()); ++rank)
    LstImgrank[size_t(rank)]->SetSprite(rank < stage ? "star_on" : "star_off");
  // The gems that ranks still bring; the last mark belongs to the last rank.
  for (int gem = int(lstGemRank.size()) - 1, rank = 3; gem >= 0; --gem, --rank)
    lstGemRank[size_t(gem)]->SetActive(rank > stage);
}

void LevelScreen::ShowMarks() {
  const int world = about.world, level = about.level;
  // Ranks count from 1 and marks from 0, so a key at rank 2 shows the second mark. A rank of 0
  // matches no mark, and neither does a key or card that has been won.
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
    // A card starts 0.3 seconds later and rests 0.3 seconds less. Both rounds take 2.5 seconds
    // (0.4 + 0.1 + 2 and 0.3 + 0.4 + 0.1 + 1.7), so a card keeps following a key at the same
    // distance instead of drifting.
    if (!isKey) co_await Seconds(0.3);
    Tween::Scale(*mark, 1.45f, 0.2f);
    co_await Seconds(0.4);
    Tween::Scale(*mark, 0.85f, 0.1f);
    co_await Seconds(0.1);
    // Effects lie in front of all popups, also of one that covers this board.
    const auto hits = Screen::At(Screen::Bounds(*mark).Center());
    // The first hit at the middle of the mark has to belong to this popup. If something else is in
    // front there, or nothing is hit at all, the mark still pulses but without the effect.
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
  imgWorld->SetSprite(Cat("world_", about.world));
  ShowInfo(true);
  objInfoBonus->SetActive(true);
  objRank->SetActive(false);
}

void LevelScreen::ShowInfoHardLevel() {
  // ShowTagSelectLevel lets one tag through at a time: 1 is for the hard level here, 2 for the
  // season pass in ShowInfoSSP.
  HardLevelGroup->SetActive(GameSetting::ShowTagSelectLevel == 1 && terms_.IsHard());
  txtRewardHard->SetText(Cat(terms_.GemRewardHard));
}

void LevelScreen::UpdateUIHardLevel() {
  ResoureMapHandle::ChangeUIHardLevelPopup(*imgBGLevel, imgHeader.Get(), terms_.IsHard(),
                                           terms_.IsSuperHard());
}

void LevelScreen::ShowInfoSSP() {
  DataSeasonPass& pass = DataManager::dataModel.dataSeasonPass;
  SSPGroup->SetActive(false);
  // Has to come before the early return. Play passes on any points that are not 0, so those of the
  // level shown before would otherwise count for this one.
  points_ = 0;
  if (GameSetting::ShowTagSelectLevel != 2 || pass.HasEnded()) return;

  // Extra jobs have no stars of their own to look up, so their plays are kept under a fixed stage.
  const DataSeasonPass::Plays plays =
      pass.Of(about.world, about.level, about.IsExtraJob() ? DataSeasonPass::extraStage : Stars());
  const bool first = plays.first, second = plays.second, lost = plays.firstLoss;
  SSPGroup->SetActive((!first || !second) && GameData::OnGetLevel(1) >= GameSetting::LEVEL_UNLOCK_SSP);

  // A second win brings one point less than the first.
  const int extra = terms_.IsSuperHard() ? 3 : terms_.IsHard() ? 2 : 0;
  // The tripling covers the base but not the extra. With a base of 10, a first win on a super hard
  // level brings 10 + 3, or 30 + 3 when tripled, and the second 10 + 3 - 1. After a first loss
  // without a win neither case applies, and the points stay 0.
  if (!first && !lost) points_ = PointSeasonPass::PointGoc * (SeasonPlay::CheckResultX3() ? 3 : 1) + extra;
  else if (first && (!lost || !second)) points_ = PointSeasonPass::PointGoc + extra - 1;
  txtSSpoint->SetText(Cat("+", points_));
}

void LevelScreen::CheckShowTusUpgrade() {
  if (about.world != 1 || !UIMapHandle::Instance) return;
  auto teach = [](const char* key, TypeMoreTutorial kind) {
    if (!GameSetting::HasTutorial(key)) MoreTutorialBase::Start(kind);
  };
  // The first lesson depends on how far the player has come, the second on the level that this
  // board is about. One that is already recorded is skipped, so calling this at each opening does
  // no harm.
  if (GameData::OnGetLevel() == 3) teach("TUTORIAL_UPGRADE", TypeMoreTutorial::TutorialUpgrade);
  if (about.level == 11) teach("TUTORIAL_LEVEL11", TypeMoreTutorial::TutorialLevel11);
}

void ItTimeUpgrade::OnEnabled() {
  ItTimeSkeleton->object().SetActive(false);
  // The skeleton stays hidden until its entrance starts: 0.4 seconds the first time, 0.1 at later
  // showings. OnDisabled stops the timers, so both are set up anew each time.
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

void UIController::InitLevelScreen(const LevelChoice& level) {
  // The order matters: ResetData has to fill in the level while the popup is off, because turning
  // it on runs OnEnabled, which reads it.
  _objLevelScreen->SetActive(false);  // it may show another one
  _objLevelScreen->GetBelow<LevelScreen>(true)->ResetData(level);
  _objLevelScreen->SetActive(true);
}
