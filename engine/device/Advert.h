#pragma once
// One place for adverts: load one ahead of need, show it, load the next. Here an advert is a card with a
// countdown; who leaves it early earns no reward.
#include <functional>
#include <string>
#include <string_view>

#include "engine/objects/Ref.h"

class Advert : public Target {
 public:
  enum class Kind { Interstitial, Rewarded, RewardedInterstitial };

  Advert(Kind kind, std::string unit) : kind_(kind), unit_(std::move(unit)) {}

  // Called after the frame in which it happened, while this advert exists.
  std::function<void(bool good)> loaded;
  std::function<void()> opened;
  std::function<void(bool rewarded)> closed;

  void Load();
  bool IsLoaded() const { return loaded_; }
  bool IsShowing() const { return showing_; }
  bool Show();  // false when none is loaded

 private:
  Kind kind_;
  std::string unit_;  // by which the network knows this place
  bool loaded_ = false, showing_ = false;
};

// A network that keeps its video loaded by itself. Its interstitial is loaded when asked to.
class AdvertNetwork {
 public:
  AdvertNetwork(std::string_view key, std::string interstitialUnit, std::string videoUnit);

  Advert interstitial, video;
  void Check();  // makes up for what could not be loaded
  bool ShowVideo();
};
