#include "game/social/ManagerHeart.h"

#include "engine/draw/Words.h"
#include "engine/storage/Preferences.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameUtils.h"
#include "game/data/DataManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(ManagerHeart, Component);

namespace {
// The last second belongs to the life that comes.
std::string TimeLeft(int seconds) { return GameUtils::GetTimeString("%mm:%ss", std::max(seconds - 1, 0)); }

std::string UtcText() { return Dates::ConvertTimeToString(DateTime::UtcNow()); }

void ReportHeart() { MyFirebaseTracking::SetUserProperties("PlayerHeart", Cat(GameConstan::GetHeart())); }
}  // namespace

void GameConstan::AddHeart(int number, bool refresh) {
  DataCurrency& currency = DataManager::m_DataCurrency;
  if (number < 0) {
    GameSetting::AddScoreDailyTask(23, -number);
    if (currency.TimeHeart.Get().empty()) currency.TimeHeart = UtcText();
  }
  const int hearts = GetHeart() + number;  // also reads maxHeart anew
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
  if (GameSetting::CheckImmortalHeart()) value += Preferences::Int("TIME_INFINITY_HEART");
  else DataManager::m_DataCurrency.TimeHeartInfinity = UtcText();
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
  isActiveinfinityHeart = GameSetting::CheckImmortalHeart();
  isActivetxtHeart = !isActiveinfinityHeart;
  int left = 0;
  if (isActiveinfinityHeart) {
    DateTime start;
    GameSetting::TryParseExactFormat(DataManager::m_DataCurrency.TimeHeartInfinity.Get(), start);
    left = Preferences::Int("TIME_INFINITY_HEART") * 60 - int(DateTime::UtcNow() - start);
  } else {
    left = Refill();
  }
  isActiveBtnAddHeart = !isActiveinfinityHeart && left > 0;
  strNumHeart = ToText((long long)GameConstan::GetHeart());
  strTimeHeart = left > 0 ? TimeLeft(left) : Words::Get("Full");
  Show();
}

int ManagerHeart::Refill() {
  Saved<std::string>& stamp = DataManager::m_DataCurrency.TimeHeart;  // when the running half hour began
  const int missing = DataManager::m_DataCurrency.PlayerMaxHeart - GameConstan::GetHeart();
  const std::string text = stamp.Get();
  if (missing <= 0) {
    if (!text.empty()) stamp = "";
    return 0;
  }
  constexpr int period = GameConstan::timeCoutHeart;
  const DateTime now = DateTime::UtcNow();
  if (text.empty()) {
    stamp = GameSetting::ConvertTimeToString(now);
    return period;
  }
  DateTime since;
  GameSetting::TryParseExactFormat(text, since);
  // A clock that was set back has no way to tell how long it has been.
  const double passed = now - since;
  const int back = passed < 0 || passed >= double(missing) * period ? missing : int(passed) / period;
  if (back > 0) GameConstan::AddHeart(back, true);
  if (back == missing) {
    stamp = "";
    return 0;
  }
  if (back > 0) stamp = GameSetting::ConvertTimeToString(since.AddSeconds(back * period));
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
