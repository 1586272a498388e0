/*
 * Filters prizes down to the kinds that events give, then shows them or gathers them for later.
 * The constructor does the filtering, so a list from Read reaches the preview and the reward box
 * without further checks. NoteMissed and ShowMissed share the `missed` map: the first merges
 * rewards under a title, the second takes one title out per call.
 */
#include "game/events/EventPrizes.h"

#include "game/decoration/ReviewRewardMSB.h"
#include "game/net/EventRecords.h"
#include "game/ui/rewards/BoxReward2020.h"

EventPrizes::EventPrizes(std::vector<Reward> rewards) : Rewards(std::move(rewards)) {
  std::erase_if(Rewards, [](const Reward& reward) {
    using enum REWARD_TYPE;
    const REWARD_TYPE type = reward.type;
    // The range follows the order of the enum, so a kind inserted between its ends is let through.
    const bool known = (type >= HeartIntiny && type <= EasyCombo && type != CookDouble) || type == Coins ||
                       type == Gems || type == Card;
    return !known || reward.amount <= 0;
  });
}

EventPrizes EventPrizes::Read(std::string_view json) {
  std::vector<Reward> rewards;
  if (std::vector<ItemReward> items; FromJson(SoundRewards(Json::Parse(json)), items))
    for (const ItemReward& item : items) rewards.push_back({REWARD_TYPE(item.type), item.quantity});
  return EventPrizes(rewards);
}

void EventPrizes::ShowReviewReward() const {
  ReviewRewardMSB& preview = *ReviewRewardMSB::Instance;
  preview.ClearClone();
  for (const Reward& reward : Rewards) preview.CreateOneItem(reward.type, reward.amount);
}

// `prizes` comes by value because the sequence can outlive its caller. `open` must have created
// the box when it returns, since the loop uses it at once.
Sequence EventPrizes::CreateDataBoxReward(EventPrizes prizes, void (*open)()) {
  if (prizes.Rewards.empty()) co_return;
  if (BoxReward2020::Instance) co_await Until([] { return !BoxReward2020::Instance; });
  open();
  for (const Reward& reward : prizes.Rewards)
    BoxReward2020::Instance->CreateOneItems(reward.type, reward.amount);
}

void EventPrizes::Join(std::vector<Reward>& box, const Reward& reward) {
  const auto same = std::ranges::find(box, reward.type, &Reward::type);
  if (same == box.end()) box.push_back(reward);
  else same->amount += reward.amount;
}

void EventPrizes::NoteMissed(const std::string& title, const std::vector<Reward>& rewards) {
  for (const Reward& reward : rewards) Join(missed[title], reward);
}

void EventPrizes::ShowMissed() {
  // Copied before the erase, which would invalidate a reference into the map. The map must not be
  // empty here.
  const auto [title, rewards] = *missed.begin();
  missed.erase(missed.begin());
  BoxReward2020::Present(rewards);
  BoxReward2020::Instance->imgReward->GetBelow<Text>()->SetTerm(title);
}
