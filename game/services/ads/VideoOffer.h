#pragma once
// What the map's offers share: a video is watched, its reward is given and shown in the reward box.
#include <string>
#include <string_view>
#include <vector>

#include "game/data/Rewards.h"
#include "game/ui/popups/PopupBase.h"

// As AllAdsController::PayWithVideo, but the player is told when there is no connection.
bool WatchOnMap(Component& owner, std::string_view AdPlace, std::function<void()> earned);
void CountVideoTasks();  // the daily tasks that ask for videos

class VideoOffer : public PopupBase {
 public:
  Ref<Object> imgBlack;
  FIELDS(VideoOffer, imgBlack)

 protected:
  // `pay` comes so many seconds after a whole video; with 0 at the end of its frame.
  void Watch(std::string_view AdPlace, float delay, std::function<void()> pay);
  void CreateDataBoxReward(std::vector<Reward>& rewards);  // moves them into a new box, and closes
  // The term's words with the amount in them, or those of `plain` when they cannot take it.
  static std::string Message(std::string_view term, int amount, std::string_view plain);

 private:
  Sequence DelayRewardAds(float delay, std::function<void()> pay);
};
