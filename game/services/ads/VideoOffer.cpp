/*
 * Carries a video offer from the tap to the payment: Watch asks for the video, waits as long as
 * told once it has been earned, and then calls pay.
 */
#include "game/services/ads/VideoOffer.h"

#include "game/core/DailyTasks.h"
#include "game/services/AllAdsController.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/rewards/BoxReward2020.h"

COMPONENT(VideoOffer, PopupBase);

bool WatchOnMap(Component& owner, std::string_view AdPlace, std::function<void()> earned) {
  if (AllAdsController::PayWithVideo(owner, AdPlace, std::move(earned))) return true;
  TellOffline();
  return false;
}

void CountVideoTasks() { DailyTasks::AddScoreDailyTask(DailyTask::Videos, 1); }

void VideoOffer::Watch(std::string_view AdPlace, float delay, std::function<void()> pay) {
  Click();
  WatchOnMap(*this, AdPlace, [=, this] { Run(DelayRewardAds(delay, pay)); });
}

Sequence VideoOffer::DelayRewardAds(float delay, std::function<void()> pay) {
  co_await (delay > 0 ? Seconds(delay) : EndOfFrame());
  pay();
}

void VideoOffer::CreateDataBoxReward(std::vector<Reward>& rewards) {
  // The exchange leaves the caller's list empty, so the same rewards cannot be presented twice.
  BoxReward2020::Present(std::exchange(rewards, {}));
  Hide();
}

std::string VideoOffer::Message(std::string_view term, int amount, std::string_view plain) {
  const std::string words = Words::Get(term, {{"", Cat(amount)}});
  // A brace left in the words means the amount found no place, so plain is used.
  return words.find_first_of("{}") == std::string::npos ? words : Words::Get(plain);
}
