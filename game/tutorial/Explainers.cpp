/*
 * Plays popups that explain rules with little more than timed animation. When a round explainer is
 * enabled it sets its texts and starts several sequences side by side, whose delays alone put them
 * in order; a subclass supplies just the words and animation names through GetTheme(). The replay
 * popup loops its pictures while it is up, and both ways out of it hand the static levelReShow to
 * ManageLevel, so that must be set before it closes.
 */
#include "game/tutorial/Explainers.h"

#include "engine/draw/Camera.h"
#include "game/core/GameSetting.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/MapBars.h"

COMPONENT(RoundExplainer, PopupBase);
COMPONENT(Tutkey, RoundExplainer);
COMPONENT(Tutcard, RoundExplainer);
COMPONENT(TutorialReplayPopup, PopupBase);
COMPONENT(TutBonusLevel, PopupBase);

// ---- Keys and cards ----

void RoundExplainer::OnEnabled() {
  GameSetting::setAlphaBlack(ImgBlack->object(), 0.8f);
  Settext();
  MapBars::Hide();
  Run(AnimLevel());
  // Each text takes 0.3 s to grow and move. The last of these starts at 0.733 and lands at 1.033,
  // just before txtGo pops in at 1.05.
  Run(animationText(txtlevel, {15, -85}, 0));
  Run(animationText(txtkey, {50, -160}, 0.233f));
  Run(animationText(txtKeepPlaying, {0, -410}, 0.4f));
  Run(animationText(txtComplete, {GetTheme().completeX, -130}, 0.733f));
  Run(animationTextGo());
}

void RoundExplainer::Settext() {
  txtlevel->SetTerm("BeatLevels");
  txtkey->SetTerm(GetTheme().earn);
  txtComplete->SetTerm(GetTheme().complete);
  txtKeepPlaying->SetTerm("KeepPlay");
  txtGo->SetTerm("LetGo");
}

Sequence RoundExplainer::AnimLevel() {
  co_await EndOfFrame();
  const Theme theme = GetTheme();
  // Names are matched to anim by position, so the list there needs six entries in this order:
  // picture, arrow, picture, arrow, picture, arrow.
  for (size_t at = 0;
       const char* name : {"Beat-levels", "Arrow1", theme.earning, "Arrow2", theme.completing, "Arrow3"}) {
    anim[at]->object().SetActive(true);
    anim[at++]->Play(name);
  }
}

Sequence RoundExplainer::animationText(Ref<Text> ob, Vec2 position, float timedelay) {
  co_await Seconds(timedelay);
  Tween::Scale(ob->object(), 1, 0.3f);
  Tween::MoveLocal(ob->object(), position, 0.3f);
}

Sequence RoundExplainer::animationTextGo() {
  co_await Seconds(1.05);
  ScaleAndFadeTatTy();
}

void RoundExplainer::ScaleAndFadeTatTy() {
  Object& go = txtGo->object();
  GroupAlpha& group = go.Need<GroupAlpha>();
  Tween::Scale(go, 1.35f, 0.35f).SetEase(Ease::Linear);
  // The delay equals the length of the first tween, so the two never pull at the scale together.
  Tween::Scale(go, 1, 0.2f).SetEase(Ease::Linear).Delay(0.35f);
  Tween::Value(group, group.alpha, 1, 0.2f).SetEase(Ease::Linear);
}

void RoundExplainer::Hiden() {
  AudioManage::Play(&AudioManage::PlayLvClose);
  MapBars::Show();
  Hide();
}

// ---- Three stars ----

void TutorialReplayPopup::OnCreated() {
  Priority = 1;
  btnClose->onClick.Add(*this, [this] { Hide(); });
}

void TutorialReplayPopup::Show() {
  PopupBase::Show();
  // Stored on showing, not on closing, so it counts as seen however the popup is left.
  GameSetting::SetTutorial("TUTORIAL_REPLAY", 1);
  RunAnimation();
}

void TutorialReplayPopup::RunAnimation() {
  txtTut->object().SetActive(true);
  txtTut->SetTerm("Tus76");
  Run(AnimStar(1));
}

// One round lasts timeDelay plus twice that per reward: with 1 and three rewards, 7 s. The first
// wait also keeps the endless loop from spinning when lstReward is empty.
Sequence TutorialReplayPopup::AnimStar(float timeDelay) {
  constexpr float beat = 0.2f;
  Object& box = BoxReward->object();
  while (true) {
    Level->Play("SuperStar2");
    co_await Seconds(timeDelay);
    for (const std::string& reward : lstReward) {
      BoxReward->SetSprite(reward);
      box.SetActive(true);
      // Four beats start at 0, 0.2, 0.4 and 0.6 s, so the box is at rest after 0.8 s, well within
      // its 2 s.
      for (float beats = 0; float scale : {1.1f, 0.95f, 1.05f, 1.f})
        Tween::Scale(box, scale, beat).Delay(beat * beats++);
      co_await Seconds(timeDelay * 2);
    }
    box.SetActive(false);
  }
}

void TutorialReplayPopup::Hide() {
  if (ManageLevel::Instance) ManageLevel::Instance->ReShowLevel(levelReShow);
  PopupBase::Hide();
}

void TutorialReplayPopup::ReShowSeLectLevel() {
  ManageLevel::Instance->AutoShowLevelRePlay(levelReShow);
  // Calls the base directly, since this class's own Hide() would also call ReShowLevel().
  PopupBase::Hide();
}

// ---- The bonus level ----

void TutBonusLevel::ClickBtnClose() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Hide();
  MapBars::Show();
  if (LevelScreen::instance) LevelScreen::instance->ShowContent();
}
