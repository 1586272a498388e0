/*
 * Keeps the count of lives in Preferences and gives back those that are due. CountDownTime runs
 * updateHeart every second, which calls Refill unless unlimited lives run, then fills the text and
 * flags and has the top bars take them over. The GameConstan functions change the stored count;
 * AddHeart and AddInfinityHeart can refresh through the same updateHeart. They share the stamp of
 * HalfHour: spending a life or Refill starts it, and Refill moves it on or clears it.
 */
#include "game/social/ManagerHeart.h"

#include <cmath>

#include "engine/draw/Words.h"
#include "engine/storage/Preferences.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameUtils.h"
#include "game/core/Stamp.h"
#include "game/data/DataManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(ManagerHeart, Component);

namespace {
// The last second belongs to the life that comes.
std::string TimeLeft(int seconds) { return Countdown::Short(seconds - 1); }

Stamp HalfHour() { return Stamp(DataManager::m_DataCurrency.TimeHeart, DateTime::UtcNow); }  // that runs

void ReportHeart() { MyFirebaseTracking::SetUserProperties("PlayerHeart", Cat(GameConstan::GetHeart())); }
}  // namespace

void GameConstan::AddHeart(int number, bool refresh) {
  if (number < 0) {
    GameSetting::AddScoreDailyTask(DailyTask::LivesSpent, -number);
    // A wait that already runs goes on, so spending a second life does not delay the return of the
    // first.
    if (!HalfHour().IsSet()) HalfHour().SetNow();
  }
  const int hearts = GetHeart() + number;  // also reads maxHeart anew
  // std::clamp needs a lower bound that is not above the upper one, hence the max with 0.
  Preferences::SetInt("PlayerHeart", std::clamp(hearts, 0, std::max(0, maxHeart)));
  if (!refresh && ManagerHeart::Instance) ManagerHeart::Instance->updateHeart();
  ReportHeart();
}

void GameConstan::SetHeart(int heart) {
  Preferences::SetInt("PlayerHeart",
                      std::clamp(heart, 0, std::max(0, int(DataManager::m_DataCurrency.PlayerMaxHeart))));
  ReportHeart();
}

void GameConstan::AddInfinityHeart(int value) {
  // Time that still runs is extended by raising the total from the same start; otherwise the start
  // is now and value replaces the old total.
  if (GameSetting::CheckImmortalHeart()) value += Preferences::Int("TIME_INFINITY_HEART");
  else Stamp(DataManager::m_DataCurrency.TimeHeartInfinity, DateTime::UtcNow).SetNow();
  Preferences::SetInt("TIME_INFINITY_HEART", value);
  if (ManagerHeart::Instance) ManagerHeart::Instance->updateHeart();
}

void ManagerHeart::OnCreated() {
  SingletonPersistent::OnCreated();
  if (Instance == this)
    EventDispatcher::instance.AddListener(EventName::PlusHeart, {this, &ManagerHeart::PlusHeart});
}
void ManagerHeart::OnDestroyed() {
  EventDispatcher::instance.RemoveListener(EventName::PlusHeart, {this, &ManagerHeart::PlusHeart});
}

Sequence ManagerHeart::CountDownTime() {
  while (true) {
    updateHeart();
    co_await RealSeconds(1);
  }
}

void ManagerHeart::updateHeart() {
  int left = int(std::ceil(GameSetting::ImmortalHeartLeft()));
  isActiveinfinityHeart = left > 0;
  isActivetxtHeart = !isActiveinfinityHeart;
  // Done before the count is read below, so that a life just come back is already in strNumHeart.
  if (!isActiveinfinityHeart) left = Refill();
  isActiveBtnAddHeart = !isActiveinfinityHeart && left > 0;
  strNumHeart = ToText((long long)GameConstan::GetHeart());
  strTimeHeart = left > 0 ? TimeLeft(left) : Words::Get("Full");
  Show();
}

int ManagerHeart::Refill() {
  const Stamp began = HalfHour();
  const int missing = DataManager::m_DataCurrency.PlayerMaxHeart - GameConstan::GetHeart();
  // Lives above the maximum count as full, too. With the stamp cleared, the next loss starts a
  // whole period.
  if (missing <= 0) {
    began.Clear();
    return 0;
  }
  constexpr int period = GameConstan::timeCoutHeart;
  if (!began.IsSet()) {
    began.SetNow();
    return period;
  }
  // Where it cannot be read, the player gets the benefit of the doubt.
  const double all = double(missing) * period, passed = std::min(began.Age().value_or(all), all);
  const int back = int(passed) / period;
  // The true keeps AddHeart from calling updateHeart, which would lead back here.
  if (back > 0) GameConstan::AddHeart(back, true);
  if (back == missing) {
    began.Clear();
    return 0;
  }
  // The part of a period already waited is kept. With a period of 1800, two lives missing and 2000
  // seconds passed, one life comes back, the start moves on by 1800 and 1600 seconds remain.
  if (back > 0) began.Set(began.Get()->AddSeconds(back * period));
  return period - int(passed) % period;
}

void ManagerHeart::PlusHeart() {
  updateHeart();
  if (MiniTopbar::Instance) MiniTopbar::Instance->RunAnimHeart(EventName::NONE, {});
  if (TopBarMap::Instance) TopBarMap::Instance->RunAnimHeart();
}

void ManagerHeart::Show() {
  if (TopBarMap::Instance) TopBarMap::Instance->SetInfoHeart();
  if (MiniTopbar::Instance) MiniTopbar::Instance->SetInfoHeart();
}

void MiniTopbar::SetInfoHeart() {
  if (!ManagerHeart::Instance) return;
  const ManagerHeart& lives = *ManagerHeart::Instance;
  infinityHeart->SetActive(lives.isActiveinfinityHeart);
  txtHeart->object().SetActive(lives.isActivetxtHeart);
  txtHeart->SetText(lives.strNumHeart);
  txtTimeHeart->SetText(lives.strTimeHeart);
}
