/*
 * Finds the achievement tiers that the score has reached since the last look, names one in a
 * banner, and hides it after five seconds, a tap or a press on another button. OnEnabled starts
 * this, and SetConten keeps the record of what was announced. The scene event sets a flag that
 * AskForRoom waits for and that disabling the banner clears.
 */
#include "game/rewards/achievementNotice.h"

#include "engine/controls/Button.h"
#include "engine/controls/Taps.h"
#include "engine/draw/Screen.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/path/ManageLevel.h"
#include "game/rewards/Achievement.h"
#include "game/rewards/AchievementControl.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/MapBars.h"
#include "game/ui/popups/UIController.h"

COMPONENT(achievementNotice, PopupBase);

void achievementNotice::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::SwitchScene, {this, &achievementNotice::SceneHasCome});
}

void achievementNotice::OnEnabled() {
  AudioManage::Play(&AudioManage::PlayCongrat);
  Showing = true;
  SetConten();
  DataManager::GetDataAchievement().ShowAchieNotice = false;
  // SetConten has already marked the tiers as announced, so it doesn't pick them again after a
  // tutorial has hidden the banner.
  if (TutorialManage::IsRunning()) Hide();
  else Run(AutoDestroy());
}

void achievementNotice::SetConten() {
  Preferences::Transaction together;
  for (const auto& [type, row] : ConnectDB::_tableAchievement) {
    const Achievement one(type);
    // With tier 1 announced and a score that reaches tiers 2 and 3, both are marked and the text
    // ends as the name of tier 3.
    for (int tier = one.Announced() + 1; tier <= one.Tiers(); ++tier) {
      if (one.score < one.Target(tier)) continue;
      text = one.Name(tier);
      one.SetAnnounced(tier);
    }
  }
  txtConten->SetText(text);
  txtConten->object().SetActive(!text.empty());
}

void achievementNotice::OnFrame() {
  if (!Taps::IsDown()) return;
  const std::vector<Ref<Component>> hits = Screen::At(Taps::Finger());
  // Only the first hit counts, and a button inside the banner is left to ClickButton.
  if (!hits.empty() && hits[0]->object().GetAbove<Button>() && !hits[0]->object().IsBelow(object())) Hide();
}

Sequence achievementNotice::AutoDestroy() {
  co_await Seconds(5);
  Hide();
}

void achievementNotice::ClickButton() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  if (!AchievementControl::intance) UIController::Instance->InitPopupUIAchievements();
  MapBars::Hide();
  Hide();
}

void achievementNotice::OnDestroyed() { AudioManage::Play(&AudioManage::StopSound); }

Sequence achievementNotice::AskForRoom() {
  co_await EndOfFrame();
  co_await Until([this] { return loadSceneCompleted; });
  co_await EndOfFrame();
  EventDispatcher::instance.Dispatch(EventName::ShowAchievementNotice);
}

Sequence achievementNotice::ShowDecorations() {
  co_await Seconds(0.5);
  Show();
  if (ManageLevel::Instance) ManageLevel::Instance->imgOvelay->object().SetActive(false);
  // The list may close during the waits, so its instance and size are looked up again before each
  // entry.
  for (size_t i = 0; AchievementControl::intance && i < AchievementControl::intance->lstUIAchi.size(); ++i) {
    AchievementControl::intance->lstUIAchi[i]->SetActive(true);
    co_await Seconds(0.06);
  }
}
