/*
 * Shows the goal of a level on a banner, then sends its icons to the top bar and starts the level.
 * Fill sets texts and pictures on creation, and ShowGoal plays the banner when the popup is
 * enabled. At its end Fly sends off the icons and counts them in flying_. The landing of the
 * goal's icon loads the game; the last landing, whichever icon it is, hides the popup.
 */
#include "game/levelflow/GoalController.h"

#include "game/core/EventDispatcher.h"
#include "game/core/GameSetting.h"
#include "game/level/GameManage.h"
#include "game/level/TopBar.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"

COMPONENT(GoalController, PopupBase);

namespace {
// Type_Level counts from 1 and picks from this list, so type 2 is the goal in dishes. The order
// must stay, as in the list of conditions below.
constexpr const char* kGoals[] = {"Gameplay/Goal_coin", "Gameplay/Goal_dish", "Gameplay/Goal_like"};
constexpr const char* kConditions[] = {"Gameplay/Goal_trash", "Gameplay/Goal_burn",
                                       "Gameplay/Goal_cus_leave"};

void Fade(GroupAlpha& group, float to, float seconds, float delay = 0) {
  Tween::Value(group, group.alpha, to, seconds).Delay(delay);
}
}  // namespace

void GoalController::Fill() {
  if (GameSetting::ShowGoal(*imgTypeLevel))
    txtKeyTypeLevel->SetTerm(kGoals[GameSetting::Type_Level - 1], {{"", Cat(GameSetting::GOAL)}});

  const bool timed = GameSetting::Mode_Level == 1;
  imgModeLevel->SetSprite(timed ? "clock" : "customer");
  txtKeyModeLevel->SetTerm(timed ? "Gameplay/Goal_time" : "Gameplay/Goal_cus",
                           {{"", Cat(GameSetting::CacheTarget)}});

  // Without a condition its row and line go, and the list is not read, for which the index would
  // not be valid.
  const bool has = GameSetting::ShowCondition(*ConditionLevel);
  GroupCondition->object().SetActive(has);
  imgLineCondition->SetActive(has);
  if (has) txtKeyCondition->SetTerm(kConditions[GameSetting::Condition_Level - 1]);
}

Sequence GoalController::ShowGoal() {
  Object& banner = imgBG->object();
  Object& mascot = imgMC->object();
  Object& goal = imgTypeLevel->object();
  AudioManage* audio = AudioManage::instance.Get();

  // The tweens up to the first wait are all started at once; their delays place them in time.
  Fade(*imgBG, 1, 0.3f);
  Fade(*imgMC, 1, 0.3f);
  Tween::MoveX(mascot, mascot.pos.x + 185, 0.3f);
  // Nothing has moved yet, so both targets count from the same start: from 100 the mascot runs to
  // 285 and settles at 275.
  Tween::MoveX(mascot, mascot.pos.x + 175, 0.05f).Delay(0.3f);
  Tween::Scale(banner, {1, 1.015f}, 0.1f);
  Tween::Turn(goal, 15, 0.1f).Delay(0.32f);
  Tween::Turn(goal, 0, 0.1f).Delay(0.42f);
  Tween::Scale(*groupScale, {1.1f, 1}, 0.2f).Delay(0.42f);
  Tween::Scale(*groupScale, {1, 1}, 0.1f).Delay(0.62f);
  Fade(*GroupType, 1, 0.05f, 0.3f);
  Fade(*GroupMode, 1, 0.1f, 0.38f);
  Fade(*GroupCondition, 1, 0.1f, 0.45f);

  co_await Seconds(0.2);
  if (audio) audio->PlayGoalSoundOpen();
  Tween::Scale(banner, {1, 1}, 0.05f);

  co_await Seconds(1.8);
  Tween::MoveX(mascot, mascot.pos.x - 10, 0.05f);
  Fade(*imgMC, 0, 0.3f);
  Tween::Scale(banner, {1, 1.015f}, 0.05f);
  Tween::Scale(banner, {1, 0}, 0.15f).Delay(0.05f);
  // All but the icons goes, as these still have to fly.
  for (Object* part : {imgBlack.Get(), imgLineMode.Get(), imgLineCondition.Get(), &txtKeyTypeLevel->object(),
                       &txtKeyModeLevel->object(), &txtKeyCondition->object()})
    part->SetActive(false);
  for (const Ref<Image>& icon : {imgTypeLevel, imgModeLevel, ConditionLevel})
    Tween::Scale(icon->object(), 1.2f, 0.2f);

  co_await Seconds(0.3);
  TopBar& bar = *TopBar::instance;
  // There is no wait between the three calls, so flying_ is 3 before an icon lands. A pause here
  // could let the popup hide too early.
  Fly(*imgTypeLevel, *bar.iconCoins, EventName::ScaleIcontyleTopbar);
  Fly(*imgModeLevel, *bar.IconTypeLevel, EventName::ScaleIconModeTopbar);
  Fly(*ConditionLevel, *bar.iconFinish, EventName::ScaleIconConditionTopbar);
}

void GoalController::Fly(Image& icon, const Image& to, EventName arrived) {
  ++flying_;
  Object& body = icon.object();
  Tween::Scale(body, 0.7f, 0.35f);
  auto land = [this, &body, arrived] {
    body.SetActive(false);
    EventDispatcher::instance.Dispatch(arrived);
    // Three icons land but the game must load once, so the goal's event serves as the mark.
    if (arrived == EventName::ScaleIcontyleTopbar) {
      AudioManage::Play(&AudioManage::PlayGoalSoundFinish);
      GameManage::Instance->LoadGame();
    }
    if (--flying_ == 0) Hide();
  };
  EffectController::Instance->MoveFood(body, body.WorldPos(), to.object().WorldPos(), 0, 0.35f, land, false);
}
