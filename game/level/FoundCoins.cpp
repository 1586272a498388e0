/*
 * A single countdown, `left_`, drives the coins: first it runs until they appear, then for the 12
 * s they stay. It stands still during pauses and tutorials. Showing the purse sets it to 0, which
 * ends both phases.
 */
#include "game/level/FoundCoins.h"

#include "engine/base/Text.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"

COMPONENT(FoundCoins, Component);

namespace {
constexpr int kFirstRestaurant = 2;
constexpr int kLevels = 3;                   // they lie in one of so many
constexpr int kEarliest = 12, kLatest = 35;  // seconds
constexpr float kStay = 12;
constexpr float kFlight = 0.8f, kPurse = 2.4f;
}  // namespace

void FoundCoins::OnStarted() {
  if (GameSetting::IDRestaurant >= kFirstRestaurant && Random::Range(0, kLevels) == 0)
    left_ = float(Random::Range(kEarliest, kLatest));
}

void FoundCoins::OnFrame() {
  if (left_ <= 0 || !GameSetting::isStartGame || GameSetting::isOnPause || TutorialManage::IsRunning())
    return;
  left_ -= Clock::Delta();
  if (left_ > 0) return;
  // The coins' own state tells which phase has ended. Hiding them leaves `left_` spent, so they do
  // not return.
  if (coins->object().IsActive()) coins->object().SetActive(false);
  else Leave();
}

void FoundCoins::Leave() {
  left_ = kStay;
  GameSetting::ChangeUICoin(coins->object().Need<Image>());
  coins->object().SetActive(true);
}

void FoundCoins::ShowPurse() {
  left_ = 0;
  AudioManage::Play(&AudioManage::PlayGetCoins);
  const int now = GameConstan::GetCoin();
  // `now` already contains the find. With 130 coins, 30 of them found, the purse shows 100 and
  // counts up to 130 after 0.8 s.
  amount->SetText(Cat(now - coins->purse));
  GameSetting::ChangeUICoin(purse->FindDeep("Icon")->Need<Image>());
  purse->SetActive(true);
  purse->scale = {0.7f, 0.7f};
  Tween::Scale(*purse, 1, 0.2f).SetEase(Ease::OutBack);
  After("Count", kFlight,
        [this, now] { GameSupportUI::OnPlayCountEffect(now - coins->purse, now, 0.5f, *amount); });
  After("Close", kPurse, [this] { purse->SetActive(false); });
}
